import type { Page } from '@playwright/test';
import { button, openApp, openPhotos, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

/** The clock stands still meanwhile: on a busy machine the halves would lie too far apart. */
async function twice(page: Page, tap: () => Promise<void>) {
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
  await tap();
  await page.clock.resume();
  await page.clock.fastForward(1000);
}

test('a double tap does what one tap does, and presses nothing that has come under the finger', async ({ page }) => {
  await openApp(page);
  const double = (name: string | RegExp) => twice(page, () => button(page, name).dblclick());
  const inMenu = button(page, 'Settings');
  await double('Menu');
  await expect(inMenu).toBeVisible();
  await twice(page, () => page.mouse.dblclick(380, 400));
  await expect(inMenu).toBeHidden();
  await expect(button(page, 'Menu')).toBeVisible();

  await openPhotos(page);
  await double('Go to a date');
  const months = page.getByRole('dialog', { name: 'Go to a date' });
  await page.clock.fastForward(2000);
  await expect(months).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(months).toBeHidden();

  await double('Select and organize');
  await expect(page.getByText('0 items selected')).toBeVisible();
  await press(page, 'Cancel', 'Menu', 'Settings');

  await double(/^Language/);
  await skipUntil(button(page, /^Deutsch/));
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});
