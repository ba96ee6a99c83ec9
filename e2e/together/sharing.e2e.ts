/*
 * Checks sharing from both ends: the owner goes through the menus and forms, and requests from
 * outside her page show whom the box lets in. Three tests cover invitations by address, a link for
 * anybody, and a request for access to an album. The first two compare the answers of the box
 * before and after each change, so a page that only looks right does not pass.
 */
import type { Page } from '@playwright/test';
import { neighbour, partner, stranger } from '../../simulator/family';
import { button, choose, openApp, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

const GUEST = 'guest@example.com';
/** As long as the names that phones give, and without a blank at which it could break. */
const FOLDER = 'Trip_20261227_Mountains';

const field = (page: Page) => page.getByTestId('input-share-with-emails');
const person = (page: Page, email: string) => page.getByTestId(`person-${email}`);

/** Goes through the menus of the folder by these entries. */
async function chooseForFolder(page: Page, ...entries: (string | RegExp)[]) {
  await page.clock.fastForward(500);
  await page.getByTestId(`button-to-open-options-for-${FOLDER}`).click();
  await choose(page, ...entries);
}

async function openSharePage(page: Page) {
  await chooseForFolder(page, 'Share folder', 'Invite to collaborate');
  await skipUntil(page.getByText('(you)'));
}

/** Also on a phone that is set to show everything larger. */
async function expectRoomForContacts(page: Page) {
  // Put back at the end, since the caller goes on with the same page. It is null when the page has
  // no fixed size, and then there is nothing to put back.
  const sizeBefore = page.viewportSize();
  await page.setViewportSize({ width: 320, height: 640 });
  await expect(button(page, 'Choose from your contacts')).toBeInViewport({ ratio: 1 });
  // What the keyboard leaves of a small phone.
  await page.setViewportSize({ width: 360, height: 356 });
  await expect(button(page, new RegExp(partner.email))).toBeInViewport({ ratio: 1 });
  if (sizeBefore) await page.setViewportSize(sizeBefore);
}

test('the box serves a folder to those invited, until they are removed', async ({ page, address, controls }) => {
  const { id } = await controls.addItem({ kind: 'folder', name: FOLDER });
  // Asks for the folder with a token of that person, past the page, so that the status is the
  // box's own decision.
  async function answerTo(email: string) {
    const headers = { authorization: `Bearer ${await controls.tokenFor({ person: email })}` };
    return (await fetch(`${address}/box/crh-box-0001/relay/sdk/v2/files/${id}`, { headers })).status;
  }
  // The answers come in the order partner, neighbour, guest, stranger. [200, 403, 200, 403] thus
  // means that only the neighbour has lost access. The stranger is never invited, and his 403
  // throughout shows that the folder is not simply open to all.
  const answers = () => Promise.all([partner.email, neighbour.email, GUEST, stranger.email].map(answerTo));
  await controls.addNeighbours({});
  await controls.seedContacts({ contacts: 3 });
  await controls.setPermission({ name: 'contacts', status: 'authorized' });
  await openApp(page);
  await openSharePage(page);

  await field(page).fill('jon');
  await expectRoomForContacts(page);
  await button(page, new RegExp(partner.email)).click();
  // Choosing a suggestion must leave the focus in the field, because the next lines type on the
  // keyboard without pressing the field again.
  await expect(field(page)).toBeFocused();
  await page.keyboard.type('alv');
  // The second suggestion is chosen by the keyboard alone, where the first was pressed.
  await button(page, /Alva Berg/).focus();
  await page.keyboard.press('Enter');
  await page.keyboard.type(`${neighbour.email} ${GUEST}`);
  await page.keyboard.press('Enter');
  // The pieces “jon” and “alv” have given way to whole addresses, and a blank follows each
  // address, the last one too.
  await expect(field(page)).toHaveValue(`${partner.email} alva.berg0@example.com ${neighbour.email} ${GUEST} `);
  // Nobody may get in while the addresses are only typed and not yet sent.
  expect(await answers()).toEqual([403, 403, 403, 403]);
  await page.getByTestId('share-button').click();
  await skipUntil(page.getByText(/Invit\w+ sent/i));
  expect(await answers()).toEqual([200, 200, 200, 403]);

  await openSharePage(page);
  await expect(person(page, GUEST)).toBeVisible();
  await person(page, neighbour.email).getByRole('button').click();
  await press(page, /^Remove$/i);
  await expect(person(page, neighbour.email)).toBeHidden();
  expect(await answers()).toEqual([200, 403, 200, 403]);
});

test('a link is copied, and opens without a sign-in until the box has deleted it', async ({
  page,
  controls,
  browser,
}) => {
  const folder = await controls.addItem({ kind: 'folder', name: FOLDER });
  await controls.addItem({ kind: 'photo', name: 'Summit.jpg', folder: folder.id });
  // Without these rights the browser would refuse the readText() below.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await openApp(page);
  await chooseForFolder(page, 'Share folder', /^Send link/);
  const link = await page.getByRole('alertdialog').getByText(/^http/).innerText();
  const opening = async () => (await fetch(link)).status;
  await expect.poll(opening).toBe(200);
  await press(page, /^Copy link$/i);
  await expect(page.getByRole('alertdialog')).toBeHidden();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(link);

  // A page straight from the browser has a context of its own, so the owner's sign-in does not
  // come along.
  const guest = await browser.newPage({ viewport: { width: 360, height: 640 } });
  await guest.goto(link);
  await expect(guest.getByRole('heading', { name: FOLDER })).toBeVisible();
  // The page must be no wider than its window of 360 pixels, although the name of the folder has
  // no blank to break at.
  expect(await guest.evaluate(() => document.documentElement.scrollWidth)).toBe(360);
  const picture = guest.getByRole('img', { name: 'Summit.jpg' });
  // A picture that has not loaded has a natural height of 0, so this shows that the link serves
  // the file itself and not just its name.
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalHeight)).toBe(1080);
  await guest.close();

  async function deleteLink() {
    await chooseForFolder(page, 'Delete shared link');
    await page.clock.fastForward(500);
    await page.getByTestId('button-confirm-modal').click();
  }
  // Only the first deletion is refused, so the second call of deleteLink() gets through. In
  // between, the link must still open: the page may not report as gone what the box has kept.
  await controls.addFault({ match: '/filePerms/', method: 'DELETE', status: 403, isPart: true, times: 1 });
  await deleteLink();
  await skipUntil(page.getByText('Something went wrong'));
  expect(await opening()).toBe(200);

  // The menu offers the deletion only for an item that is still marked.
  await deleteLink();
  await skipUntil(page.getByText(`Deleted link to “${FOLDER}”`));
  expect(await opening()).toBe(404);
});

test('the maker of an album approves a request for access', async ({ page, controls }) => {
  const item = await controls.addAlbum({ name: 'Kayaking', photos: 3 });
  await controls.requestAccess({ person: partner.email, item });
  await openApp(page);
  await page.getByRole('tab', { name: 'Albums' }).click();
  await skipUntil(button(page, /Kayaking/));
  await button(page, /Kayaking/).click();
  await skipUntil(page.getByTestId('album-grid').getByRole('heading', { name: 'Kayaking' }));
  await press(page, /^Share album$/);
  await choose(page, 'Invite to collaborate');

  // The button must be wholly in view on a low screen, before Playwright's click would scroll to
  // it.
  await page.setViewportSize({ width: 360, height: 544 });
  await expect(page.getByTestId('button-confirm-access')).toBeInViewport({ ratio: 1 });
  await page.getByTestId('button-confirm-access').click();
  // Approval does both: it puts the partner among the people with access and takes the request
  // away.
  await expect(person(page, partner.email)).toBeVisible();
  await expect(page.getByTestId('button-confirm-access')).toBeHidden();
});
