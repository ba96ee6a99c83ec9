import type { Page } from '@playwright/test';

/** Opens the app for the first time: accepts the licence and signs in on the page of the identity service. */
export async function signIn(page: Page) {
  await page.goto('/');
  await page.getByRole('button', { name: 'I agree' }).click();
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: /^sign in/i }).click();
  const identity = await opened;
  await identity.getByRole('button', { name: 'Continue' }).click();
}

export const openPhotos = (page: Page) => page.getByRole('tab', { name: 'Photos' }).click();
