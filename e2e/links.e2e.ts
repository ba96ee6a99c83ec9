import { openApp } from './app';
import { expect, test } from './test';

test('a link from outside opens its tab, once the box is known', async ({ page, controls }) => {
  await openApp(page);
  await expect(async () => {
    await controls.openLink({ url: 'sorelo://fileExplorer' });
    await expect(page.getByRole('tab', { name: 'Files' })).toHaveAttribute('aria-selected', 'true', { timeout: 500 });
  }).toPass();
});
