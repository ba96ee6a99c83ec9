/*
 * Checks the ways into and out of the app: a link that opens one of its pages, and a page outside
 * it that opens in a new window.
 */
import { choose, openApp, press } from '../support/app';
import { expect, test } from '../support/test';

test('a link from outside opens its page, once the box is known', async ({ page, controls }) => {
  await openApp(page);
  // A link that comes too early may lead nowhere, so every try sends it again, and the short
  // timeout soon makes room for the next.
  await expect(async () => {
    await controls.openLink({ url: 'sorelo://account' });
    await expect(page.getByTestId('sign-out')).toBeVisible({ timeout: 500 });
  }).toPass();
});

test('a page outside the app says what would stand there', async ({ page }) => {
  await openApp(page);
  await press(page, 'Menu', 'Help and feedback');
  // The wait begins before the press that opens the window, or the event could be missed.
  const opened = page.waitForEvent('popup');
  await choose(page, /help$/);
  await expect((await opened).getByRole('heading', { name: 'Support' })).toBeVisible();
});
