import { button, openApp, press } from '../support/app';
import { expect, test } from '../support/test';

test.use({ edition: 'pvo' });

test('a share that can only be read offers nothing that writes', async ({ page }) => {
  const entries = page.getByRole('menuitem');
  await openApp(page);
  await expect(button(page, 'Open Archive')).toContainText('Read only');
  await press(page, 'Open Archive', 'Options button for Manuals');
  await expect(entries).toHaveText(['Info']);
  await page.keyboard.press('Escape');

  await press(page, 'Open Manuals', 'Options button for Dishwasher.pdf');
  await expect(entries).toHaveText(['Info', 'Open in another app']);
  await page.keyboard.press('Escape');
  await button(page, 'Open Dishwasher.pdf').click({ delay: 900 });
  await expect(page.getByRole('checkbox')).toHaveCount(0);
  await expect(button(page, 'Add a photo or folder')).toBeHidden();
});
