/*
 * Gives the app two long notices from its maker and checks that they take little room in each of
 * three lists, scroll away with the content, and can be read whole in a dialog. The notices are
 * set up as prepared answers before the app opens.
 */
import { editions } from '../../simulator/editions';
import { button, openApp, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

const LONG = 'Support for this product ends in the autumn of next year. '.repeat(4).trim();
const NEWS = 'A new version of the backup is on its way, and it needs a minute of your time. '.repeat(3).trim();

test.use({ edition: 'ulo', viewport: { width: 360, height: 640 } });

test('on a small phone the maker’s cards scroll away with every list, and lead to their whole texts', async ({
  page,
  controls,
}) => {
  // With a status of 200, the fault mechanism serves as a way to hand the app a chosen answer.
  const answer = (match: string, body: object) => controls.addFault({ match, status: 200, body });
  await answer('eol.json', {
    showEndOfLife: true,
    en: { eolCard: { title: 'Retiring', text: LONG }, eolPopUp: { title: 'Retiring', footerText: LONG } },
  });
  const data = { en: { title: 'News', text: NEWS, popup: { title: 'News', footerText: NEWS } } };
  const remoteMessageCard = { id: 1, clickAction: 'popup', dismissible: true, data };
  // The message is filed under the version of the edition in use here, so this key and the edition
  // set above must change together.
  await answer('remote-message.json', {
    [editions.ulo.appVersion]: { showRemoteMessageCard: true, remoteMessageCard },
  });
  await openApp(page);

  for (const [tab, id] of [
    ['Photos', 'timeline'],
    ['Albums', 'albums-list'],
    ['Home', 'family-posts'],
  ] as const) {
    await page.getByRole('tab', { name: tab }).click();
    const list = page.getByTestId(id);
    await skipUntil(list);
    // The list has to keep more than half of the 640 px of the screen.
    expect((await list.boundingBox())?.height).toBeGreaterThan(320);
    for (const text of [LONG, NEWS]) {
      const shown = list.getByText(text);
      await expect(shown).toBeInViewport();
      // Less than 50 px is room for a few lines only, so the text must be shortened on the card,
      // though the document still holds all of it.
      expect((await shown.boundingBox())?.height).toBeLessThan(50);
    }
    await list.evaluate((scroller) => scroller.scrollBy(0, 500));
    await expect(list.getByText(NEWS)).not.toBeInViewport();
    // Brings the cards back into view; those of Home, the last tab, are pressed next.
    await list.evaluate((scroller) => scroller.scrollTo(0, 0));
  }
  for (const [name, text] of [
    [/^Retiring/, LONG],
    [/^News/, NEWS],
  ] as const) {
    await press(page, name);
    await expect(page.getByRole('dialog').getByText(text)).toBeInViewport({ ratio: 1 });
    await press(page, /^Back$/);
  }
  // Reading the whole text must not dismiss the card.
  await expect(button(page, /^Retiring/)).toBeVisible();
});
