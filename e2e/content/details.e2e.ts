import type { Page } from '@playwright/test';
import {
  button,
  choose,
  findFile,
  openApp,
  openPhotos,
  openRow,
  openViewer,
  photos,
  press,
  skipUntil,
} from '../support/app';
import { expect, test } from '../support/test';

const pageOf = (page: Page, text: string) => page.locator('canvas', { hasText: text });

test('PDFs are read, unlocked and exported, and one that cannot be fetched stays in its folder', async ({
  page,
  controls,
}) => {
  await controls.addPdfs();
  await (await findFile(page, 'PDFs', 'Boat manual.pdf')).click();
  await expect(pageOf(page, 'Page 1 of 5')).toBeInViewport();
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 700);
  await expect(pageOf(page, 'Page 2 of 5')).toBeInViewport({ ratio: 0.5 });
  await page.keyboard.press('End');
  await expect(pageOf(page, 'Page 5 of 5')).toBeInViewport();
  await expect(pageOf(page, 'Page 1 of 5')).toHaveCount(0);

  const manual = await controls.findItem({ item: 'PDFs/Boat manual.pdf' });
  await controls.addFault({ match: `${manual}/content`, trickleMs: 60_000, times: 1 });
  const download = page.waitForRequest(/\/content/);
  await press(page, 'Open in another app');
  const request = await download;
  await skipUntil(button(page, 'Cancel export'));
  await press(page, 'Cancel export');
  await expect.poll(() => request.failure()?.errorText).toMatch(/ABORTED/);
  await press(page, /^Close$/);

  await openRow(page, 'Locked.pdf');
  const field = page.getByLabel('Password for this PDF');
  await field.fill('rose');
  await field.press('Enter');
  await expect(page.getByText('Wrong password')).toBeVisible();
  await field.fill('lilac');
  await field.press('Enter');
  await expect(pageOf(page, 'Page 1 of 2')).toBeInViewport();
  await press(page, /^Close$/);

  await openRow(page, 'Broken.pdf');
  await expect(page.getByTestId('open-in')).toBeVisible();
  await press(page, /^Close$/);

  await controls.addFault({ match: `${manual}/content`, status: 500 });
  await openRow(page, 'Boat manual.pdf');
  await expect(page.getByRole('alertdialog')).toContainText('went wrong');
  await press(page, /^OK$/i, /^Close$/);
  await expect(page.getByTestId('link-to-open-Boat manual.pdf')).toBeVisible();
});

test('the details of a photo show its place on a map that moves, and lead to a search by tag', async ({ page }) => {
  await openApp(page);
  await openPhotos(page);
  await openViewer(page, photos(page).first());
  await press(page, /^More$/);
  await choose(page, 'Info');

  const tile = (zoom: number) => page.waitForResponse((reply) => reply.url().includes(`/tiles/${zoom}/`) && reply.ok());
  await Promise.all([tile(14), press(page, 'Location')]);
  const map = page.getByTestId('map');
  const marker = map.frameLocator('iframe').locator('#marker');
  await map.scrollIntoViewIfNeeded();
  await expect(marker).toBeVisible();
  const [frame, pin] = [await map.boundingBox(), await marker.boundingBox()];
  if (!frame || !pin) throw new Error('The map has no size');
  const [x, y] = [frame.x + frame.width / 2, frame.y + frame.height / 2];
  expect(Math.hypot(pin.x + pin.width / 2 - x, pin.y + pin.height - y)).toBeLessThan(2);

  await page.mouse.move(x, y + 40);
  await page.mouse.down();
  await page.mouse.move(x + 60, y + 40, { steps: 6 });
  await page.mouse.up();
  await expect.poll(async () => (await marker.boundingBox())?.x).toBeGreaterThan(pin.x + 20);
  await Promise.all([tile(13), map.frameLocator('iframe').getByTitle('Zoom out').click()]);

  await press(page, 'Tags');
  const tag = page.getByRole('dialog').getByRole('link').first();
  const name = await tag.innerText();
  const search = page.waitForRequest((request) => request.url().includes('filesSearch/text'));
  await page.clock.fastForward(500);
  await tag.click();
  expect(decodeURIComponent((await search).url())).toContain(name);
});
