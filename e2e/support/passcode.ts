import type { Page } from '@playwright/test';

export const lock = (page: Page) => page.getByText('Enter your passcode').filter({ visible: true }).last();

export async function typeCode(page: Page, digits: string) {
  for (const name of digits) await page.getByRole('button', { name, exact: true }).click();
}

/** From the settings page, and back to it. */
export async function setPasscode(page: Page, digits: string) {
  await page.getByRole('switch', { name: 'Set passcode' }).click();
  await typeCode(page, digits);
  await page.getByText('Confirm your passcode').waitFor();
  await typeCode(page, digits);
  await page.getByRole('switch', { name: 'Set passcode', checked: true }).waitFor();
}

const become = (page: Page, state: DocumentVisibilityState) =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

/** As when the person looks at another tab and comes back, after so many milliseconds by the page's clock. */
export async function leaveAndReturn(page: Page, ms = 0) {
  await become(page, 'hidden');
  if (ms) await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + ms);
  await become(page, 'visible');
}
