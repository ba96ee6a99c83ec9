/*
 * Checks the app in several languages: that a change of language takes effect without a new page
 * and outlasts a restart, that longer wording is not cut off on narrow phones, and that the
 * licence text falls back to English. The tests set the locale and the size of the phone first and
 * then compare the scroll width of an element with its client width, where a surplus means hidden
 * text. The first test also records what the page has shown, to catch words that stood there only
 * briefly.
 */
import type { Locator, Page } from '@playwright/test';
import { owner } from '../../simulator/family';
import { findFile, openApp, openPhotos, press, reopenApp, skipUntil, storedState } from '../support/app';
import { expect, test } from '../support/test';

declare global {
  /** Every text that has stood in the page since it was loaded. */
  var texts: string[];
}

/**
 * Searches every recorded text and not just the present one, so a word that has already vanished
 * still counts.
 */
const hasShown = (page: Page, word: string) => page.evaluate((part) => texts.some((text) => text.includes(part)), word);

/**
 * Takes a shortened month with its full stop, or one of the four names written out. "Okt. 2024"
 * matches, and "Oct 2024" does not.
 */
const GERMAN_MONTH = /(\p{L}+\.|März|Mai|Juni|Juli) 20\d\d/u;
const germanMonth = (page: Page) => page.getByRole('heading', { name: GERMAN_MONTH }).first();

test('the app changes its language in place, comes back in it, and returns to the language of the phone', async ({
  page,
  complaints,
}) => {
  // An init script runs before the scripts of the page at every load, so the record begins empty
  // after each one.
  await page.addInitScript(() => {
    globalThis.texts = [];
    // The body does not exist yet when the first changes are observed, hence the fallback.
    const note = () => texts.push(document.body?.textContent ?? '');
    new MutationObserver(note).observe(document, { childList: true, subtree: true, characterData: true });
  });
  await openApp(page);
  await openPhotos(page);
  await press(page, 'Menu', 'Settings', 'Language', 'Deutsch', 'Confirm', 'Zurück', 'Zurück');
  await expect(page.getByRole('tab', { name: 'Fotos' })).toBeVisible();
  await expect(germanMonth(page)).toBeVisible();
  // The greeting was recorded before the change of language. A new load would have emptied the
  // record, so finding it proves that the page stayed.
  expect(await hasShown(page, 'Welcome'), 'without loading the page anew').toBe(true);

  // The app may be reopened only when its state has reached the storage, or there would be nothing
  // to come back to.
  await expect.poll(() => storedState(page)).toContain(owner.email);
  // Holding back the script gives the app a second of page time in which it could show English.
  // The check for "Hello" below would find that.
  await page.route(/\/de-\w+\.js/, async (texts) => {
    await page.clock.runFor(1000); // the German texts are late
    await texts.continue();
  });
  await reopenApp(page);
  await page.getByRole('tab', { name: 'Fotos' }).click();
  await expect(germanMonth(page)).toBeVisible();
  expect(await hasShown(page, 'Hallo')).toBe(true);
  expect(await hasShown(page, 'Hello'), 'not even for a moment').toBe(false);

  // The confirmation switches the labels at once, so the last two buttons already have their
  // English name.
  await press(
    page,
    'Menü',
    'Einstellungen',
    'Sprache',
    'Systemeinstellung verwenden',
    'Bestätigen',
    /^Back$/,
    /^Back$/,
  );
  await expect(germanMonth(page)).toBeHidden();
  await reopenApp(page);
  await expect(page.getByRole('tab', { name: 'Photos' })).toBeVisible();
  expect(complaints).toEqual([]);
});

test.describe('a narrow Brazilian phone', () => {
  test.use({ locale: 'pt-BR', viewport: { width: 360, height: 740 } });

  test('shows the whole day and time of a video beside the cast button', async ({ page, controls }) => {
    await controls.addSamples();
    await (await findFile(page, 'Samples', 'Stored.mp4')).click();
    const date = page.getByTestId('detailed-view-date').last();
    // Waits for the time at the end of the text, so that the width below is not measured on a
    // shorter one.
    await expect(date).toHaveText(/ às \d+:\d\d$/);
    expect(await date.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
  });
});

test.describe('a German phone with large letters', () => {
  test.use({ locale: 'de-DE', viewport: { width: 320, height: 570 } });

  test('tells how much room the box has, and how much of it its owner uses, to the last word', async ({ page }) => {
    // The line must be on show before it is measured; equal widths mean that nothing is hidden.
    const isWhole = async (line: Locator) => {
      await skipUntil(line);
      return line.evaluate(({ scrollWidth, clientWidth }) => scrollWidth <= clientWidth);
    };
    await openApp(page);
    await press(page, 'Menü', 'Einstellungen', /^Einstellungen für/);
    expect(await isWhole(page.getByText(/ GB von \d+ GB$/))).toBe(true);
    await press(page, 'Anzeigen, wer dieses Gerät nutzt', 'Seite des Besitzers öffnen');
    expect(await isWhole(page.getByText(/ GB belegt$/).last())).toBe(true);
  });

  for (const [phone, height, insets] of [
    ['a low screen', 570, {}],
    ['bars of its own', 693, { top: 24, bottom: 48 }],
  ] as const)
    test(`with ${phone} has the button that tries the folders again clear of the one that adds to them`, async ({
      page,
      controls,
    }) => {
      // The size and the insets are in place before the app opens. In the second case, bars of 24
      // and 48 px leave 621 of the 693 px.
      await page.setViewportSize({ width: 320, height });
      // The insets can be set only through the DevTools protocol, which ties this test to
      // Chromium.
      const session = await page.context().newCDPSession(page);
      await session.send('Emulation.setSafeAreaInsetsOverride', { insets });
      // The failing search is what brings up the button for trying again.
      await controls.addFault({ match: 'filesSearch/parents', status: 500 });
      await openApp(page);
      const [retry, add] = [page.getByTestId('zeph.retry'), page.getByTestId('file-explorer-action-button')];
      await skipUntil(retry);
      const [above, below] = [await retry.boundingBox(), await add.boundingBox()];
      // The lower edge of one button must lie above the top of the other: with a top of 400 and a
      // height of 48, the second has to begin below 448.
      expect((above?.y ?? 0) + (above?.height ?? 0)).toBeLessThan(below?.y ?? 0);
    });
});

test.describe('a French phone with large letters', () => {
  test.use({ locale: 'fr-FR', viewport: { width: 320, height: 570 } });

  test('tells to the last word what can be searched for', async ({ page }) => {
    await openApp(page);
    await press(page, 'Rechercher');
    // A browser tells only of typed text that it is cut off.
    const cut = (field: HTMLInputElement) => {
      field.value = field.placeholder;
      return field.scrollWidth - field.clientWidth;
    };
    expect(await page.getByTestId('search-input').evaluate(cut)).toBe(0);
  });
});

test.describe('a Japanese phone with nothing stored', () => {
  test.use({ locale: 'ja-JP', person: null });

  test('reads the whole licence agreement in Japanese', async ({ page }) => {
    await openApp(page, page.getByTestId('link-to-sign-in-page'));
    // Three sections far apart are sampled, and each must have at least one Japanese character in
    // it.
    for (const section of [1, 19, 39])
      await expect(page.getByText(new RegExp(`^${section}\\. `))).toHaveText(/[ぁ-んァ-ン一-龯]/);
  });

  test('reads it in English when the Japanese text cannot be loaded', async ({ page }) => {
    // The pattern stops only the script with the Japanese texts, so the rest of the app still
    // loads.
    await page.route(/\/ja-\w+\.js/, (script) => script.abort());
    await openApp(page, page.getByTestId('link-to-sign-in-page'));
    await expect(page.getByRole('heading', { name: 'END-USER LICENSE AGREEMENT' })).toBeVisible();
  });
});

test('the open-source notices name the packages of this build', async ({ page }) => {
  await openApp(page);
  await press(page, 'Menu', 'Settings', /about/i, /open.source/i);
  await expect(page.getByText(/^Copyright © .*Package: @babel\/runtime/s)).toBeVisible();
});
