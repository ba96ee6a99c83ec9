import { readFileSync } from 'node:fs';
import { expect, test } from '../support/test';

test.use({ edition: 'pvo' });

test("the browser's tab has the name and the icon of the edition", async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveTitle('Cirrova Tarnis');
  const icon = await page.request.get((await page.locator('link[rel=icon]').getAttribute('href')) ?? '');
  expect((await icon.body()).equals(readFileSync('src/assets/pvo/logo.png'))).toBe(true);
});
