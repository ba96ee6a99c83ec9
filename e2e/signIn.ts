import type { Page } from '@playwright/test';

/** Signs in on the page of the identity service, from the page that offers it. */
export async function pressSignIn(page: Page) {
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: /^sign in/i }).click();
  const identity = await opened;
  await identity.getByRole('button', { name: 'Continue' }).click();
}

/** Opens the app for the first time: accepts the licence and signs in. */
export async function signIn(page: Page) {
  await page.goto('/');
  await page.getByRole('button', { name: 'I agree' }).click();
  await pressSignIn(page);
}

export const openPhotos = (page: Page) => page.getByRole('tab', { name: 'Photos' }).click();
