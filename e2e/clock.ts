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
