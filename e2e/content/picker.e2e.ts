/*
 * Follows photos from the phone through the picker to the box and compares names and SHA-256
 * hashes at both ends. onBox lists what the box holds, arrived counts those with content, and
 * untilArrived moves the app's clock on until enough have come. The tests interrupt this path with
 * a reload, a lost network and a full box, and also check how the picker pages, previews and
 * selects.
 */
import { createHash } from 'node:crypto';
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import type { Controls } from '../../simulator/controls/table';
import { expectPresentable } from '../support/accessibility';
import { button, choose, openApp, press, reopenApp, skipUntil } from '../support/app';
import { openPicker, pickerGrid, pickerMarks, uploadToday } from '../support/picker';
import { expect, test } from '../support/test';

test.beforeEach(({ controls }) => controls.setPermission({ name: 'media_location', status: 'authorized' }));

/**
 * Sorted lines of name and hash, so two lists match whatever their order, while a photo stored
 * twice still shows as a difference.
 */
const byName = (files: readonly { name: string; hash?: string }[]) =>
  files.map(({ name, hash }) => `${name} ${hash}`).sort();

/** The photos in the root of the box, also one that has been begun and is still empty. */
const onBox = async (controls: Controls) =>
  (await controls.readFolder()).filter(({ name }) => /^(IMG|VID)_/.test(name));

const arrived = async (controls: Controls) => (await onBox(controls)).filter(({ size }) => size > 0).length;

/** The app's clock is moved on meanwhile, past the pauses between its tries. */
const untilArrived = (page: Page, controls: Controls, count: number) =>
  expect
    .poll(() => page.clock.fastForward(200).then(() => arrived(controls)), { intervals: [100], timeout: 180_000 })
    .toBeGreaterThanOrEqual(count);

test('200 picked photos are each on the box once and unchanged, through a reload and a loss of the network', async ({
  page,
  controls,
}) => {
  test.setTimeout(300_000);
  await controls.fillPhoneLibrary({ photos: 200, aDay: 200 });
  await openApp(page);
  await openPicker(page);
  await uploadToday(page);

  await untilArrived(page, controls, 10);
  await reopenApp(page);
  // Ten more than are there now, so the uploads must go on after the reload.
  await untilArrived(page, controls, (await arrived(controls)) + 10);
  await controls.setNetwork({ type: 'none' });
  await skipUntil(page.getByRole('heading', { name: 'Connection problems' }));
  // Had all the photos arrived by now, the loss of the network would have tested nothing.
  expect(await arrived(controls)).toBeLessThan(200);
  await controls.setNetwork({ type: 'wifi' });
  await untilArrived(page, controls, 200);

  const onPhone = (await controls.readPhoneLibrary()).map(({ name, sha256 }) => ({ name, hash: sha256 }));
  expect(byName(await onBox(controls))).toEqual(byName(onPhone));
});

test('the picker pages as it is scrolled, previews a held photo and changes its album', async ({ page, controls }) => {
  await controls.fillPhoneLibrary({ photos: 430, aDay: 30 });
  await openApp(page);
  await openPicker(page);
  await expect(pickerMarks(page).first()).toBeVisible();
  await expectPresentable(page, 'picker-long');

  await page
    .getByTestId('picker-photo')
    .first()
    .hover({ position: { x: 15, y: 80 } });
  await page.mouse.down();
  await skipUntil(page.getByTestId('media-preview'));
  await page.mouse.up();
  await expect(page.getByTestId('media-preview')).toBeHidden();
  // Nothing is selected yet, so the long press has only shown the preview.
  await expect(button(page, 'Upload')).toBeDisabled();

  await pickerGrid(page).hover();
  await expect(async () => {
    // One turn goes no further than the rows loaded so far, so it is repeated until the count of
    // all 430 shows.
    await page.mouse.wheel(0, 20_000);
    await expect(page.getByText('Photos: 430')).toBeVisible({ timeout: 500 });
  }).toPass();

  await press(page, /^All photos/, /^Holidays/);
  // Without exact, "Photos: 43" would also match "Photos: 430", the count before the album was
  // changed.
  await expect(page.getByText('Photos: 43', { exact: true })).toBeAttached();
  await pickerMarks(page).first().press('Space');
  await expect(page.getByRole('heading', { name: '1 selected' })).toBeVisible();
});

test('a chosen file joins the library and a taken one goes straight to the box, until that is full', async ({
  page,
  controls,
}) => {
  const photoOf = async (name: string, background: string) => {
    const buffer = await sharp({ create: { width: 40, height: 30, channels: 3, background } })
      .jpeg()
      .toBuffer();
    return { name, mimeType: 'image/jpeg', buffer, hash: createHash('sha256').update(buffer).digest('hex') };
  };
  const photos = [await photoOf('IMG_chosen.jpg', 'teal'), await photoOf('IMG_taken.jpg', 'gold')];
  // The hash is only for the comparison with the box; setFiles gets the name, type and bytes.
  const unchosen = photos.map(({ hash: _, ...file }) => file);
  // Hands out one file per chooser, in order: first IMG_chosen.jpg, then IMG_taken.jpg, and after
  // that none.
  page.on('filechooser', (chooser) => chooser.setFiles(unchosen.splice(0, 1)));
  async function takePhoto() {
    await page.clock.fastForward(500);
    await page.getByTestId('file-explorer-action-button').click();
    await choose(page, /^Take/);
  }

  await controls.fillPhoneLibrary({ photos: 0 });
  await openApp(page);
  await openPicker(page);
  await expect(pickerGrid(page).getByText('No photos')).toBeVisible();
  await page.getByTestId('picker-add-files').click();
  // The width of the generated image shows that the picker has decoded the chosen file itself.
  await expect(pickerGrid(page).locator('img')).toHaveJSProperty('naturalWidth', 40);
  await pickerMarks(page).click();
  await press(page, 'Upload');
  await untilArrived(page, controls, 1);
  await takePhoto();
  await untilArrived(page, controls, 2);
  expect(byName(await onBox(controls))).toEqual(byName(photos));

  // One byte has no room for a photo, so the next upload meets a full box.
  await controls.setCapacity({ bytes: 1 });
  await controls.setNextPhoto();
  await takePhoto();
  await skipUntil(page.getByRole('alertdialog', { name: /is full$/ }));
  await press(page, 'OK');
  await expect(page.getByRole('alertdialog')).toBeHidden();
});
