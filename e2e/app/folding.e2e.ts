import type { Locator } from '@playwright/test';
import { openApp, press } from '../support/app';
import { expect, test } from '../support/test';

const OUTER_SCREEN = { width: 360, height: 780 };

const widthOf = async (shown: Locator) => (await shown.boundingBox())?.width;

test.use({ viewport: { width: 820, height: 1180 } });

test('an app that was opened on the large screen of a folding phone fits the small one', async ({ page }) => {
  await openApp(page);
  await page.setViewportSize(OUTER_SCREEN);
  await press(page, 'Add a photo or folder');
  await page.getByRole('menuitem', { name: 'Create folder' }).click();
  await expect.poll(() => widthOf(page.getByTestId('input-for-name-edit'))).toBeGreaterThan(240);
  await press(page, 'Cancel');

  await press(page, 'Menu');
  await expect(page.getByText('Settings')).toBeInViewport({ ratio: 1 });
  await page.mouse.click(OUTER_SCREEN.width - 20, 400);
  await expect(page.getByText('Settings')).not.toBeInViewport();
});
