/*
 * Selects photos in the timeline, saves one as a real download and deletes a month, then looks at
 * the question that comes before a deletion. The first test builds its own three photos, because
 * the counts it expects depend on exactly two of them lying in June.
 */
import { readFile } from 'node:fs/promises';
import { button, openApp, openPhotos, photos, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

test('a photo is saved, and a month deleted', async ({ page, controls, complaints }) => {
  const lastYear = new Date().getFullYear() - 1;
  await controls.seedPhotos({ photos: 0 });
  for (const [name, day] of [
    ['Lake.jpg', '06-20'],
    ['Tent.jpg', '06-19'],
    ['Snow.jpg', '01-05'],
  ]) {
    // Noon in UTC keeps the day, and so the month, the same in nearly every time zone.
    await controls.addItem({ kind: 'photo', name, takenAt: `${lastYear}-${day}T12:00:00Z` });
  }
  const photo = (name: string) => page.getByRole('checkbox', { name });
  await openApp(page);
  await openPhotos(page);

  await press(page, /^select/i);
  await photo('Snow.jpg').click();
  // Listening starts before the press, or a quick download could be missed.
  const download = page.waitForEvent('download');
  await press(page, /^Save/);
  const saved = await download;
  const bytes = await readFile(await saved.path());
  // A JPEG begins with the bytes ff d8, so this tells a picture from an error page saved under its
  // name.
  expect([saved.suggestedFilename(), bytes.toString('hex', 0, 2)]).toEqual(['Snow.jpg', 'ffd8']);
  await skipUntil(page.getByText(/^Saved to/));

  // The second click takes Snow.jpg out of the selection again; with it the question would speak
  // of 3 items.
  await photo('Snow.jpg').click();
  await press(page, /^Select all, Jun/);
  await expect(photo('Tent.jpg')).toBeChecked();
  await press(page, 'Delete');
  await page.getByRole('alertdialog', { name: 'Delete 2 items?' }).getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByTestId('media-deleted-item')).toHaveCount(2);
  await expect.poll(() => controls.findItem({ item: 'Lake.jpg' }).catch(() => 'gone')).toBe('gone');
  await expect(button(page, 'Snow.jpg')).toBeEnabled();
  expect(complaints).toEqual([]);
});

test('the question before a deletion dims the whole screen, what lies beneath the clock of the phone too', async ({
  page,
}) => {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 59 } });
  await openApp(page);
  await openPhotos(page);
  await press(page, /^select/i);
  await photos(page).first().click();
  await press(page, 'Delete');
  await expect(page.getByRole('alertdialog')).toBeVisible();
  // A dialog laid out inside the safe area would begin at 59.
  expect((await page.getByRole('alertdialog').boundingBox())?.y).toBe(0);
});
