import type { Page } from '@playwright/test';
import { button, openApp, photos, press, skipUntil } from './app';
import { expect, test } from './test';

const grid = (page: Page) => page.getByTestId('album-grid');
const cells = (page: Page) => grid(page).getByRole('checkbox');
const tile = (page: Page, name: string) => button(page, new RegExp(name));

async function choose(page: Page, ...entries: (string | RegExp)[]) {
  for (const name of entries) {
    await page.clock.fastForward(500);
    await page.getByRole('menuitem', { name }).click();
  }
}

async function confirm(page: Page) {
  await page.clock.fastForward(500);
  await page.getByTestId('button-confirm-modal').click();
}

async function openAlbum(page: Page, name: string) {
  await page.getByRole('tab', { name: 'Albums' }).click();
  await tile(page, name).click();
  await skipUntil(grid(page).getByRole('heading', { name }));
}

/** From the albums tab to the box's photos, which are then to be selected. */
async function beginAlbum(page: Page) {
  await page.getByRole('tab', { name: 'Albums' }).click();
  await press(page, /^Create an album/i);
  await choose(page, /^From your (?!phone)/);
}

async function nameAlbum(page: Page, name: string) {
  await press(page, 'Create album');
  await page.getByRole('textbox').fill(name);
  await confirm(page);
}

test('a box that refuses is told of, and what it holds stays on show', async ({ page, controls }) => {
  await controls.seedPhotos({ photos: 6 });
  await controls.addAlbum({ name: 'Summer', photos: 3 });
  const before = await controls.readAlbums({});
  const shown = grid(page).getByTestId(/-thumbnail$/);
  await openApp(page);
  await openAlbum(page, 'Summer');
  await controls.addFault({ match: '/files/', isPart: true, status: 403 });

  await press(page, 'Album options');
  await choose(page, 'Add photos', /^From your (?!phone)/);
  await photos(page).last().click();
  await press(page, 'Add photos');
  await skipUntil(page.getByText('Couldn’t add to album'));
  await expect(shown).toHaveCount(3);

  await press(page, 'Album options');
  await choose(page, 'Remove items');
  await cells(page).last().click();
  await press(page, /^Remove$/);
  await confirm(page);
  await skipUntil(page.getByText('Couldn’t remove from album'));
  await expect(shown).toHaveCount(3);

  await press(page, 'Back');
  await beginAlbum(page);
  await photos(page).last().click();
  await nameAlbum(page, 'Winter');
  await press(page, 'Later');
  await skipUntil(page.getByText('Couldn’t create the album'));
  await expect(tile(page, 'Summer')).toBeVisible();
  expect(await controls.readAlbums({})).toEqual(before);
});
