import { openApp, press, reopenApp, storedState } from '../support/app';
import { expect, test } from '../support/test';

test.use({ edition: 'ulo' });

test('a chosen theme outlives a restart', async ({ page }) => {
  const cyan = page.getByRole('radio', { name: /^Cyan/ });
  await openApp(page);
  await press(page, 'Menu', 'Settings', 'Theme');
  await cyan.click();
  await press(page, 'Choose color');
  await expect.poll(() => storedState(page)).toMatch(/persistedTheme\W+cyan/);

  await reopenApp(page);
  await press(page, 'Menu', 'Settings', 'Theme');
  await expect(cyan).toBeChecked();
});
