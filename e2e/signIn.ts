import type { Page } from '@playwright/test';

/** Opens the app for the first time: accepts the licence, and signs in on the page of the identity service. */
export async function signIn(page: Page, email = 'someone@example.com') {
  await page.goto('/');
  await page.getByRole('button', { name: 'I agree' }).click();
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'sign in' }).click();
  const identity = await opened;
  await identity.getByLabel('E-mail').fill(email);
  await identity.getByRole('button', { name: 'Continue' }).click();
}
