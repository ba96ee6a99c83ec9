/*
 * Spoils the names in the cloud's answer about boxes, and checks that the settings page shows a
 * failure with a way back and that the app can still be reopened.
 */
import { expectPresentable } from '../support/accessibility';
import { openApp, press, reopenApp } from '../support/app';
import { expect, test } from '../support/test';

test('pages that cannot show what the cloud tells of a box have a way back, and the app opens again', async ({
  page,
  complaints,
}) => {
  // The true answer is fetched and changed on its way: "name":"Cabin" becomes "name":7, a number
  // where text is expected. The route stays in force during the reopening too.
  await page.route('**/device/v1/user/*', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replace(/"name":"[^"]*"/g, '"name":7') });
  });
  await openApp(page);
  await press(page, 'Menu', 'Settings', /^Open the settings for/);
  await expect(page.getByRole('heading', { name: 'Something went wrong' })).toBeInViewport();
  await expectPresentable(page, 'failure');
  // The error has to be reported as well as shown, so the complaints are expected to hold it.
  expect(complaints.join()).toContain('TypeError');
  await press(page, /^Back$/, /^Back$/);
  await page.getByRole('tab', { name: 'Photos' }).click();
  await reopenApp(page);
  // The list of boxes may still be on its way, and would be cut off with the page.
  await page.unrouteAll({ behavior: 'wait' });
});
