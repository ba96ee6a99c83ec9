import { openApp } from '../support/app';
import { expect, test } from '../support/test';

test('a link from outside opens its page, once the box is known', async ({ page, controls }) => {
  await openApp(page);
  await expect(async () => {
    await controls.openLink({ url: 'sorelo://account' });
    await expect(page.getByTestId('sign-out')).toBeVisible({ timeout: 500 });
  }).toPass();
});
