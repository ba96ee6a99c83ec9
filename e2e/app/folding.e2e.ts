/*
 * Opens the app on a wide viewport, narrows it to 360 px while the page stays loaded, and then
 * walks through the file list, a sheet, a dialog, the albums, the menu and the apps. At most stops
 * it measures the width of one element, which shows whether the layout has followed the change.
 */
import type { Locator } from '@playwright/test';
import { choose, openApp, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

const OUTER_SCREEN = { width: 360, height: 780 };

/**
 * The width is polled, because the layout may still be moving after a resize or while a sheet
 * opens.
 */
const expectWiderThan = (least: number, shown: Locator) =>
  expect.poll(async () => (await shown.boundingBox())?.width).toBeGreaterThan(least);

test.use({ viewport: { width: 820, height: 1180 } });

test('an app that was opened on the large screen of a folding phone fits the small one', async ({ page }) => {
  await openApp(page);
  // The size changes only after the opening, so a width that the app worked out for 820 px and
  // kept would show below.
  await page.setViewportSize(OUTER_SCREEN);
  await expectWiderThan(170, page.getByText('Sync from desktop (laptop)'));
  await press(page, 'Options button for Packing list.txt');
  await choose(page, 'Info');
  // "Zmodyfikowano:" takes 116, and 8 lie beside it.
  await expectWiderThan(124, page.getByText('Modified:'));
  await press(page, 'Close');
  await press(page, 'Add a photo or folder');
  await choose(page, 'Create folder');
  await expectWiderThan(240, page.getByTestId('input-for-name-edit'));
  await press(page, 'Cancel');

  await page.getByRole('tab').last().click();
  await expectWiderThan(120, page.getByTestId('album-tile').first());

  await press(page, 'Menu');
  await expect(page.getByText('Settings')).toBeInViewport({ ratio: 1 });
  // The point lies at x = 340, 20 px from the right edge, where a click has to close the open
  // menu.
  await page.mouse.click(OUTER_SCREEN.width - 20, 400);
  await expect(page.getByText('Settings')).not.toBeInViewport();

  await press(page, 'Menu', 'Farrowind', /agree/i);
  await skipUntil(page.getByText('Hearthboard'));
  await press(page, /^Hearthboard/);
  await expectWiderThan(100, page.getByRole('heading', { name: 'Hearthboard' }));
});
