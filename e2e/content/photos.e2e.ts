/*
 * Walks through the photos tab as a person with a phone would: jumping by month, swiping the month
 * panel away, holding a photo and meeting an empty box. The mouse stands in for the finger.
 * Positions are polled and not read once, because panels and lists may still be moving.
 */
import { button, openApp, openPhotos, photos, press, skipUntil, skipWhile } from '../support/app';
import { expect, test } from '../support/test';

test('the list of months leads to an old month, and back to the newest', async ({ page, controls }) => {
  await controls.seedPhotos({ photos: 3000 });
  await openApp(page);
  await openPhotos(page);
  const newest = await photos(page).first().getAttribute('aria-label');
  const panel = page.getByRole('dialog', { name: 'Go to a date' });
  const months = panel.getByRole('button');

  await press(page, 'Go to a date');
  // Read before the click, after which the panel goes away.
  const old = await months.nth(9).innerText();
  await months.nth(9).click();
  await skipWhile(page, () => panel.isVisible());
  // The title over the list shortens the name of the month.
  await skipUntil(page.getByRole('heading', { name: old.replace(/^(...)\S*/, '$1') }).first());
  await expect(photos(page).first()).toBeVisible();
  // The newest photo is gone, so the list has really moved to the old month.
  await expect(button(page, newest ?? '')).toBeHidden();

  await press(page, 'Go to a date');
  await months.first().click();
  await skipUntil(button(page, newest ?? ''));
});

test('the oldest month can be pressed above the buttons of the phone', async ({ page }) => {
  const { height } = page.viewportSize() ?? { height: 0 };
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: 48 } });
  await openApp(page);
  await openPhotos(page);
  await press(page, 'Go to a date');
  const months = page.getByTestId('timeline-months');
  await expect(months.getByRole('button').first()).toBeVisible();
  const endOfMonths = () =>
    months.evaluate((list) => {
      // Scrolled anew at each poll, in case months came in since. The lowest button must then end
      // exactly 48 pixels above the bottom of the window, where the inset begins.
      list.scrollTop = list.scrollHeight;
      return Math.max(...[...list.querySelectorAll('button')].map((one) => one.getBoundingClientRect().bottom));
    });
  await expect.poll(endOfMonths).toBe(height - 48);
});

test('the list of months follows a swipe, and closes only when it is pushed nearly out', async ({ page }) => {
  await openApp(page);
  await openPhotos(page);
  await press(page, 'Go to a date');
  const panel = page.getByRole('dialog', { name: 'Go to a date' });
  const edge = async () => (await panel.boundingBox())?.x;
  const swipeTo = async (x: number) => {
    // The panel rests at 120. For the second swipe this wait also proves that the first, to 250,
    // let it spring back and did not close it.
    await expect.poll(edge).toBe(120);
    await page.mouse.move(80, 400);
    await page.mouse.down();
    await page.mouse.move(x, 400, { steps: 20 });
    // The edge meets the pointer and does not copy its travel: from 80 to 250 is 170, which would
    // put the edge at 290.
    await expect.poll(edge).toBe(x);
    await page.mouse.up();
  };

  await swipeTo(250);
  await swipeTo(340);
  await expect(panel).toBeHidden();
});

test('a long press shows the photo large until the finger lifts', async ({ page }) => {
  await openApp(page);
  await openPhotos(page);
  const preview = page.getByTestId('media-preview');
  await photos(page).first().hover();
  await page.mouse.down();
  await expect(preview.locator('canvas')).toBeVisible();
  await page.mouse.up();
  await expect(preview).toBeHidden();
});

test('a box without photos says all its words above the floating button, on a low phone too', async ({
  page,
  controls,
}) => {
  await controls.seedPhotos({ photos: 0 });
  await page.setViewportSize({ width: 360, height: 592 });
  await openApp(page);
  await page.getByRole('tab', { name: 'Photos' }).click();
  const words = page.getByText(/^Keep your memories/);
  await skipUntil(words);
  async function room() {
    const [above, floating] = [await words.boundingBox(), await button(page, 'Add photos').boundingBox()];
    // The gap from the end of the words to the top of the button: words at 300 with a height of 40
    // and a button at 500 leave 160. NaN, when either is not drawn, keeps the poll going.
    return above && floating ? floating.y - above.y - above.height : Number.NaN;
  }
  await expect.poll(room).toBeGreaterThanOrEqual(0);
});
