import type { Page } from '@playwright/test';
import { owner } from '../../simulator/family';
import { openApp, openPhotos, press, pressSignIn, signInButton, signOut, storedState } from '../support/app';
import { storageOfNobody } from '../support/signedIn';
import { expect, test } from '../support/test';

async function openLanding(page: Page, address: string) {
  // A clock that is moved without being set first begins in 1970 in every further tab, before any photo was taken.
  await page.clock.install();
  await page.goto(address);
  await page.getByRole('button', { name: 'I agree' }).click();
  await expect(signInButton(page)).toBeVisible();
}

test.use({ person: null });

test('a person signs in at 127.0.0.1, and a sign-out reaches their other tab', async ({ page, context, address }) => {
  const byNumber = address.replace('localhost', '127.0.0.1');
  await context.setStorageState(storageOfNobody(byNumber));
  await openLanding(page, byNumber);
  await pressSignIn(page);
  await openPhotos(page);
  await expect.poll(() => storedState(page)).toContain(owner.email);

  const other = await context.newPage();
  await other.goto(byNumber);
  await openPhotos(other);
  await signOut(page);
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

test.describe('somebody who is signed in', () => {
  test.use({ person: owner });

  test('reads the title of a page in the middle of its bar, as on a phone', async ({ page }) => {
    await openApp(page);
    await press(page, 'Menu', 'Settings');
    const middle = async () => {
      const { x = 0, width = 0 } = (await page.getByTestId('Settings').last().boundingBox()) ?? {};
      return Math.round(x + width / 2);
    };
    await expect.poll(middle, { timeout: 5000 }).toBe(390 / 2);
  });
});
