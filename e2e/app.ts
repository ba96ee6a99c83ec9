import { expect, type Locator, type Page } from '@playwright/test';

/**
 * Skips the app's pauses until something is on show. In small steps: a pause may not have begun yet, and one long jump
 * would end a call on its way at its time limit.
 */
export const skipUntil = (shown: Locator) =>
  expect(async () => {
    await shown.page().clock.fastForward(500);
    expect(await shown.isVisible()).toBe(true);
  }).toPass({ intervals: [20], timeout: 15_000 });

/** Opens the app of somebody who is signed in, on a clock that runs by itself and can be moved on. */
export async function openApp(page: Page) {
  await page.clock.install();
  await page.goto('/');
  await skipUntil(page.getByRole('tab').first());
}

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
