/*
 * Follows a neighbour through the folders and the album that the owner shares with him, in a
 * browser context signed in as him, while `controls` acts and looks on the owner's side. He meets
 * three kinds of share in turn: Music, which he may only read, Harvest, which he drops from his
 * account, and Recipes, where he may create, rename and delete. In the end Recipes is taken away
 * while he is inside it.
 */
import type { Page } from '@playwright/test';
import { neighbour } from '../../simulator/family';
import { answerAlert, button, choose, openApp, press, pullDown, skipUntil } from '../support/app';
import { storageOf } from '../support/signedIn';
import { expect, test } from '../support/test';

test.slow();

const row = (page: Page, name: string) => button(page, `Open ${name}`);

async function chooseFrom(page: Page, opener: string | RegExp, entry: string) {
  await press(page, opener);
  await choose(page, entry);
}

test('a neighbour works in what is shared with him, until it is taken away', async ({
  browser,
  controls,
  address,
  baseURL,
}) => {
  await controls.addNeighbours({ withShares: true });
  const album = await controls.addAlbum({ name: 'Harvest', photos: 8 });
  await controls.shareItem({ item: album, receiver: neighbour.id, right: 'FileGroupAll' });
  // A lookup that fails counts as not found, so that the checks below get a plain true or false.
  const ownerSees = (name: string) => controls.findItem({ item: `Recipes/${name}` }).then(Boolean, () => false);
  const phone = await browser.newContext({ baseURL, storageState: await storageOf(neighbour, address) });
  const page = await phone.newPage();
  await openApp(page);

  await press(page, 'Menu', /^Shared/);
  await press(page, 'Open Rowing club', 'Open Regatta 1.jpg', /^Later$/i);
  await expect(page.getByRole('img', { name: 'Regatta 1.jpg' }).first()).toBeVisible();
  await page.goBack();
  await press(page, 'Go up one folder');

  await press(page, 'Open Music', 'Options button for Lullaby.wav');
  // This entry shows that the menu is open. Only then does it mean anything that Rename and Delete
  // are missing, since a count of 0 would also pass before the menu is drawn.
  await expect(page.getByRole('menuitem', { name: 'People with access' })).toBeVisible();
  await expect(page.getByRole('menuitem', { name: /Rename|Delete/ })).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(button(page, 'Add to this folder')).toBeHidden();
  await press(page, 'Go up one folder', 'Open Harvest');
  await expect(page.getByTestId('album-grid').getByText('8 items')).toBeVisible();
  await press(page, /^Back/);
  await chooseFrom(page, 'Options button for Harvest', 'Remove from my account');
  await expect(row(page, 'Harvest')).toBeHidden();

  await press(page, 'Open Recipes');
  await chooseFrom(page, 'Add to this folder', 'Create folder');
  await page.getByRole('textbox').fill('Jams');
  await page.keyboard.press('Enter');
  await skipUntil(page.getByRole('heading', { name: 'Jams' }));
  await press(page, 'Go up one folder');
  await chooseFrom(page, 'Options button for Jams', 'Rename');
  await page.getByTestId('input-for-rename').fill('Pickles');
  await page.keyboard.press('Enter');
  // Polled, because the field closes on the page without telling whether the box has the new name
  // yet.
  await expect.poll(() => ownerSees('Pickles')).toBe(true);
  await chooseFrom(page, 'Options button for Pickles', 'Delete');
  await answerAlert(page, /^Delete$/i);
  await expect(row(page, 'Pickles')).toBeHidden();
  // Asked once and not polled: when the row has gone, the folder must be gone from the box too.
  expect(await ownerSees('Pickles')).toBe(false);

  // Shared again without a right, which takes away the one he had. He is still inside Recipes, and
  // the pull makes the page ask for it again.
  await controls.shareItem({ item: 'Recipes', receiver: neighbour.id });
  await pullDown(page);
  await expect(page.getByText('This can’t be opened')).toBeVisible();
  await press(page, /^OK$/i);
  // Music shows that the list is there and usable, so the missing Recipes is not just a list still
  // loading.
  await expect(row(page, 'Music')).toBeEnabled();
  await expect(row(page, 'Recipes')).toBeHidden();
  await phone.close();
});
