import { accessibilityFaults, expectAccessible } from '../support/accessibility';
import { button, openApp, openPhotos, press } from '../support/app';
import { expect, test } from '../support/test';

for (const colorScheme of ['light', 'dark'] as const) {
  test(`the photos, the side menu and the languages are accessible in ${colorScheme}`, async ({ page }) => {
    await page.emulateMedia({ colorScheme, reducedMotion: 'reduce' });
    await openApp(page);
    await openPhotos(page);
    await expectAccessible(page);
    await press(page, 'Menu');
    await expect(button(page, /^Account/)).toBeInViewport({ ratio: 1 });
    await expectAccessible(page);
    await press(page, 'Settings', 'Language');
    await expect(button(page, 'Deutsch')).toBeInViewport({ ratio: 1 });
    await expectAccessible(page);
  });
}

test('a pale text is found, whatever layers lie over the scene', async ({ page }) => {
  await openApp(page);
  await page.addStyleTag({ content: '[role="heading"] { color: #dddddd !important }' });
  await expect.poll(() => accessibilityFaults(page)).toContainEqual(expect.stringContaining('#dddddd on'));
});
