import { accessibilityFaults, expectPresentable } from '../support/accessibility';
import { button, openApp, openPhotos, press } from '../support/app';
import { expect, test } from '../support/test';

for (const colorScheme of ['light', 'dark'] as const) {
  test(`the photos, the side menu and the languages are accessible in ${colorScheme}`, async ({ page }) => {
    await page.emulateMedia({ colorScheme, reducedMotion: 'reduce' });
    await openApp(page);
    await openPhotos(page);
    await expectPresentable(page, 'photos');
    await press(page, 'Menu');
    await expect(button(page, /^Account/)).toBeInViewport({ ratio: 1 });
    await expectPresentable(page, 'side-menu');
    await press(page, 'Settings', 'Language');
    await expect(button(page, 'Deutsch')).toBeInViewport({ ratio: 1 });
    await expectPresentable(page, 'languages');
  });
}

test('the side menu and the list of months close by a tap in the middle of their button, as VoiceOver does it', async ({
  page,
}) => {
  await openApp(page);
  await press(page, 'Menu');
  const account = button(page, /^Account/);
  await expect(account).toBeInViewport({ ratio: 1 });
  await press(page, 'Close menu');
  await expect(account).not.toBeInViewport();

  await openPhotos(page);
  await press(page, 'Go to a date');
  const panel = page.getByRole('dialog', { name: 'Go to a date' });
  await expect.poll(async () => (await panel.boundingBox())?.x).toBe(120);
  await press(page, 'Cancel');
  await expect(panel).toBeHidden();
});

test('a pale text is found, whatever layers lie over the scene', async ({ page }) => {
  await openApp(page);
  await page.addStyleTag({ content: '[role="heading"] { color: #dddddd !important }' });
  await expect.poll(() => accessibilityFaults(page)).toContainEqual(expect.stringContaining('#dddddd on'));
});

test.describe('on a phone in Arabic', () => {
  test.use({ locale: 'ar-EG' });

  test('the side menu on the right closes by a tap in the middle of its button', async ({ page }) => {
    await openApp(page);
    await press(page, 'Menu');
    const account = button(page, /^Account/);
    await expect(account).toBeInViewport({ ratio: 1 });
    await press(page, 'Close menu');
    await expect(account).not.toBeInViewport();
  });
});
