import { expect, test } from './test';

test('the app opens without a complaint', async ({ page, complaints }) => {
  await page.goto('/');
  await expect(page.getByRole('button').first()).toBeVisible();
  expect(complaints).toEqual([]);
});
