/*
 * Searches by typing and checks what the results allow: opening a suggested place, deleting one
 * month of it and going back to the same search, and in a wide window the layout of found files.
 * The first test reads the names of the month and of a photo from the page, since the seeded
 * photos are not named here, and uses them to check the deletion both on the server and on screen.
 */
import { expectPresentable } from '../support/accessibility';
import { button, openApp, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

test('two letters lead to a place, of which a month is deleted', async ({ page, controls, complaints }) => {
  await controls.seedPhotos({ photos: 300 });
  await openApp(page);
  await page.getByTestId('search-button').click();
  await skipUntil(button(page, 'Uppsala, Sweden'));
  await expectPresentable(page, 'search');

  await expect(page.getByTestId('search-input')).toBeFocused();
  await page.keyboard.type('up');
  // The page's clock is moved by hand, so half a second is passed here before a suggestion is
  // chosen.
  await page.clock.fastForward(500);
  await page.getByTestId('search-suggestions').getByRole('button', { name: 'Uppsala' }).click();
  await press(page, /^select/i);
  const month = button(page, /^Select all/).first();
  const label = (await month.getAttribute('aria-label')) ?? '';
  await month.click();
  const photo = page.getByRole('checkbox', { checked: true }).first();
  const name = (await photo.getAttribute('aria-label')) ?? '';
  // `findItem` rejects for an item that does not exist. This call proves that the name is known
  // before the deletion; otherwise "gone" below would also be true of a misread name.
  await controls.findItem({ item: name });
  await press(page, 'Delete');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();

  await expect.poll(() => controls.findItem({ item: name }).catch(() => 'gone')).toBe('gone');
  // The label "Select all, June 2024" would leave "June 2024", the heading of the month.
  await expect(page.getByRole('heading', { name: label.replace('Select all, ', '') })).toBeHidden();
  await expect(page.getByTestId('group-files').getByRole('button').first()).toBeVisible();
  await page.goBack();
  await expect(page.getByTestId('search-input')).toHaveValue('up');
  expect(complaints).toEqual([]);
});

test.describe('in the window of a computer', () => {
  test.use({ viewport: { width: 1440, height: 900 } });

  test('found files stand in the column of the search field', async ({ page }) => {
    await openApp(page);
    await page.getByTestId('search-button').click();
    await page.getByTestId('search-input').fill('cinnamon');
    await page.getByTestId('search-input').press('Enter');
    const found = page.getByTestId('link-to-open-Cinnamon buns.pdf');
    await skipUntil(found);
    expect((await found.boundingBox())?.width).toBeLessThan(820);
  });
});
