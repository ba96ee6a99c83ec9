/*
 * Unplugs the box while the timeline is open and expects an alert beside the photos already shown.
 */
import { openApp, openPhotos, photos, skipUntil, skipWhile } from './app';
import { expect, test } from './test';

test('the app says that the box is not answering, and goes on by itself when it does again', async ({
  page,
  controls,
}) => {
  const alert = page.getByRole('alert');
  await openApp(page);
  await openPhotos(page);

  await controls.unplug();
  await page.getByTestId('timeline').press('End');
  await skipUntil(alert);
  await expect(alert).toContainText('is not answering');
  await expect(photos(page).first()).toBeVisible();

  await controls.plug();
  // Nothing is pressed or reloaded here, so the alert has to go by the app's own retry.
  await skipWhile(page, () => alert.isVisible());
});
