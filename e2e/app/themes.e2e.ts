/*
 * Checks that a chosen theme is still chosen after a restart, and that the hint for a new person
 * stays clear of the photos in dark colours. The first test waits for the stored state before it
 * reopens the app; the second starts from a prepared storage.
 */
import { owner } from '../../simulator/family';
import { HINTED } from '../../src/app/testing/introduced';
import { expectPresentable } from '../support/accessibility';
import { openApp, openPhotos, photos, press, reopenApp, skipUntil, storedState } from '../support/app';
import { storageOf } from '../support/signedIn';
import { expect, test } from '../support/test';

test.use({ edition: 'ulo' });

test('a chosen theme outlives a restart', async ({ page }) => {
  const cyan = page.getByRole('radio', { name: /^Cyan/ });
  await openApp(page);
  await press(page, 'Menu', 'Settings', 'Theme');
  await cyan.click();
  await press(page, 'Choose color');
  // The \W+ spans the quotes and the colon between key and value, even when they are escaped
  // inside another string.
  await expect.poll(() => storedState(page)).toMatch(/persistedTheme\W+cyan/);

  await reopenApp(page);
  await press(page, 'Menu', 'Settings', 'Theme');
  await expect(cyan).toBeChecked();
});

test.describe('somebody new in the dark', () => {
  test.use({
    colorScheme: 'dark',
    // An empty list under this key means that no hint has been seen yet, so the hint comes up.
    storageState: async ({ address, baseURL: _ }, use) =>
      use(await storageOf(owner, address, { values: { [HINTED]: '[]' } })),
  });

  test('reads the hint about pulling, which covers no photo, moves none when something opens over it, and goes at a tap', async ({
    page,
  }) => {
    await openApp(page);
    await openPhotos(page);
    const hint = page.getByTestId('dismiss-toast');
    await skipUntil(hint);
    await expectPresentable(page, 'hint');
    // The place of the first photo is kept, to be compared again once the dialog lies over the
    // page.
    const [first, pill] = [await photos(page).first().boundingBox(), await hint.boundingBox()];
    // The lower edge of the hint may touch the top of the photo, but not pass it.
    expect((pill?.y ?? 0) + (pill?.height ?? 0)).toBeLessThanOrEqual(first?.y ?? 0);
    await press(page, 'Go to a date');
    await expect(page.getByRole('dialog', { name: 'Go to a date' })).toBeVisible();
    await expect(hint).toBeHidden();
    expect(await photos(page).first().boundingBox()).toEqual(first);
    // Going back closes the dialog, and the hint must return, since the next line clicks it.
    await page.goBack();
    await hint.click();
    await expect(hint).toBeHidden();
  });
});
