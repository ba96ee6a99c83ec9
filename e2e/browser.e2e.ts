import type { Page } from '@playwright/test';
import { openPhotos, pressSignIn } from './app';
import { expect, test } from './test';

const signInButton = (page: Page) => page.getByRole('button', { name: /^sign in/i });

async function openLanding(page: Page, address: string) {
  await page.goto(address);
  await page.getByRole('button', { name: 'I agree' }).click();
  await expect(signInButton(page)).toBeVisible();
}

test.use({ person: undefined });

test('a person signs in at 127.0.0.1, and a sign-out reaches their other tab', async ({ page, context, address }) => {
  const byNumber = address.replace('localhost', '127.0.0.1');
  await openLanding(page, byNumber);
  // The tabs tell each other of a session once it is stored.
  const stored = page.evaluate(
    () =>
      new Promise((resolve) => new BroadcastChannel('sorelo-session').addEventListener('message', () => resolve(0))),
  );
  await pressSignIn(page);
  await openPhotos(page);
  await expect(page.getByTestId('timeline').getByRole('img').first()).toBeVisible();
  await stored;

  const other = await context.newPage();
  await other.goto(byNumber);
  await openPhotos(other);
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Sign out' }).click();
  await expect(signInButton(other)).toBeVisible();
  await other.reload();
  await expect(signInButton(other)).toBeVisible();
});

for (const stores of [['localStorage'], ['localStorage', 'sessionStorage', 'indexedDB']])
  test(`the app opens where the browser denies ${stores.join(', ')}`, async ({ page, address }) => {
    await page.addInitScript((names) => {
      const get = () => {
        throw new DOMException('Access is denied', 'SecurityError');
      };
      for (const name of names) Object.defineProperty(window, name, { get });
    }, stores);
    await openLanding(page, address);
  });
