import { expect, type Page } from '@playwright/test';
import { openApp, press, skipUntil } from './app';
import { heading } from './setup';

export const codeInput = (page: Page) => page.getByRole('textbox', { name: 'Enter your security code' });

/** Opens the app for somebody without a box, and waits until it knows the cloud that is to look for one. */
export async function openSearch(page: Page) {
  const isCloudKnown = page.waitForResponse(/\/device\/v1\/user\//);
  await openApp(page, heading(page, 'Before you proceed'));
  await isCloudKnown;
}

/** The clock stands still until every box has answered, so that no ping runs out of time on a busy machine. */
export async function search(page: Page, result: string | RegExp, pings: number) {
  let answers = 0;
  page.on('requestfinished', (request) => {
    if (/localdevice|\/sdk\/v1\/device$/.test(request.url()) && request.method() === 'GET') answers++;
  });
  await press(page, 'Continue');
  await expect.poll(() => answers).toBeGreaterThan(pings);
  await skipUntil(heading(page, result));
}

export async function openCodeEntry(page: Page) {
  await search(page, 'Can’t find your device', 0);
  await press(page, 'Connect manually');
  await expect(codeInput(page)).toBeFocused();
}

export async function answerAnalytics(page: Page, answer: 'Agree to share' | 'Don’t share') {
  await skipUntil(heading(page, 'Share analytics?'));
  await press(page, answer);
}
