import type { Page } from '@playwright/test';
import { openPhotos, signIn } from './app';
import { expect, test } from './test';

declare global {
  /** Every text that has stood in the page since it was loaded. */
  var texts: string[];
}

const hasShown = (page: Page, word: string) => page.evaluate((part) => texts.some((text) => text.includes(part)), word);

async function press(page: Page, ...names: string[]) {
  for (const name of names) await page.getByRole('button', { name }).click();
}

const GERMAN_MONTH = /(\p{L}+\.|März|Mai|Juni|Juli) 20\d\d/u;

test('the app changes its language in place, comes back in it, and returns to the language of the phone', async ({
  page,
  complaints,
}) => {
  await page.addInitScript(() => {
    globalThis.texts = [];
    const note = () => texts.push(document.body?.textContent ?? '');
    new MutationObserver(note).observe(document, { childList: true, subtree: true, characterData: true });
  });
  await signIn(page);
  await openPhotos(page);
  await press(page, 'Menu', 'Language', 'Deutsch', 'Confirm', 'Zurück');
  await expect(page.getByRole('tab', { name: 'Fotos' })).toBeVisible();
  await expect(page.getByTestId('timeline')).toContainText(GERMAN_MONTH);
  expect(await hasShown(page, 'Welcome'), 'without loading the page anew').toBe(true);

  await page.waitForTimeout(1000); // who is signed in is stored a moment later
  await page.route(/\/de-\w+\.js/, async (texts) => {
    await page.waitForTimeout(1000);
    await texts.continue();
  });
  await page.reload();
  await page.getByRole('tab', { name: 'Fotos' }).click();
  await expect(page.getByTestId('timeline')).toContainText(GERMAN_MONTH);
  expect(await hasShown(page, 'Hallo')).toBe(true);
  expect(await hasShown(page, 'Hello'), 'not even for a moment').toBe(false);

  await press(page, 'Menü', 'Sprache', 'Systemeinstellung verwenden', 'Bestätigen', 'Back');
  await expect(page.getByTestId('timeline')).not.toContainText(GERMAN_MONTH);
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Photos' })).toBeVisible();
  expect(complaints).toEqual([]);
});
