/*
 * Takes the app through a launch, an album, a shared link and a deletion, and compares the event
 * names that reach the analytics receiver with the consent that was set beforehand. A second test
 * moves the clock of the page past a week, and looks for the rating question after one album and
 * for its absence after the next. Both prepare the simulator first, then start through the same
 * launch helper, which returns only when the late request of the launch has gone out.
 */
import type { Page } from '@playwright/test';
import type { Controls } from '../../simulator/controls/table';
import { expectPresentable } from '../support/accessibility';
import { beginAlbum, nameAlbum } from '../support/albums';
import { choose, openApp, openPhotos, photos, press, skipUntil, skipWhile } from '../support/app';
import { expect, test } from '../support/test';

test.use({ env: 'prod' });

const DAY = 86_400_000;

/**
 * Each received text is a JSON document, of which only the name is kept; the order of the list
 * stays as the simulator gives it.
 */
async function counted(controls: Controls): Promise<string[]> {
  return (await controls.readReceived({ receiver: 'analytics' })).map(({ text }) => JSON.parse(text).name);
}

async function makeAlbum(page: Page, name: string) {
  await beginAlbum(page);
  await photos(page).last().click();
  await nameAlbum(page, name);
  await press(page, 'Later');
  await skipUntil(page.getByText('Album created'));
}

/** Opens the app, and skips the pauses of its launch. The last step of that asks for the pop-ups. */
async function launch(page: Page) {
  // The listener has to stand before the app opens, since a request sent earlier would go unseen
  // and leave the flag false.
  let isOver = false;
  page.on('request', (request) => {
    if (request.url().includes('/sci.json')) isOver = true;
  });
  await openApp(page);
  await skipWhile(page, async () => !isOver, 30_000);
}

for (const accepted of [true, false]) {
  test(`a launch, an album, a link and a deletion are ${accepted ? 'counted after a yes' : 'not counted after a no'}`, async ({
    page,
    controls,
  }) => {
    test.slow();
    // Consent is set before the launch, because the launch is itself the first of the counted
    // events.
    await controls.setConsent({ accepted });
    await controls.seedPhotos({ photos: 6 });
    await controls.addItem({ kind: 'photo', name: 'Lake.jpg' });
    await launch(page);

    await makeAlbum(page, 'Summer');
    await press(page, /^Share album$/);
    await choose(page, /^Send link \(/);
    await page.getByRole('alertdialog').getByRole('button').last().click();
    await press(page, 'Back');

    await openPhotos(page);
    await press(page, /^select/i);
    await page.getByRole('checkbox', { name: 'Lake.jpg' }).click();
    await press(page, 'Delete');
    await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
    // The catch turns a rejected lookup into a plain word, so the poll goes on until the file can
    // no longer be found.
    await expect.poll(() => controls.findItem({ item: 'Lake.jpg' }).catch(() => 'gone')).toBe('gone');

    // Arrays are compared item by item, so the order of these four counts. Events of other names
    // are filtered out, but a repeat of one of these would fail the test. After a no nothing is
    // filtered, and a single event of whatever name fails it.
    const own = ['App Launch', 'Action create album', 'Get link for album', 'Action delete file'];
    if (accepted)
      await expect.poll(async () => (await counted(controls)).filter((name) => own.includes(name))).toEqual(own);
    else expect(await counted(controls)).toEqual([]);
  });
}

test('a week after the first launch an album brings the rating question, and the next one does not', async ({
  page,
  controls,
}) => {
  test.slow();
  const question = page.getByRole('alertdialog', { name: /^Do you love/ });
  await controls.seedPhotos({ photos: 6 });
  await launch(page);
  // One day more than the week: 8 times 86,400,000 is 691,200,000 ms. The clock is moved after the
  // launch, so that the launch itself lies on the earlier day.
  await page.clock.setSystemTime(Date.now() + 8 * DAY);

  await makeAlbum(page, 'Summer');
  await skipUntil(question);
  await expectPresentable(page, 'rating-question');
  await press(page, /^yes$/i);
  await expect(page.getByRole('alertdialog', { name: 'Share the love!' })).toBeVisible();
  await press(page, /^no thanks$/i, 'Back');

  await makeAlbum(page, 'Winter');
  // That the question is absent means something only after it has had time to come, so six seconds
  // of the page's timers run first.
  await page.clock.runFor(6000);
  await expect(question).toBeHidden();
});
