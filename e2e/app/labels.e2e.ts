/*
 * Shows the specimens of the gallery at two narrow widths, in each edition and each language that
 * it offers, and gathers the labels that do not fit. The measuring happens inside the page, on the
 * laid-out text, so every change of language has to be finished before it starts. The findings are
 * compared with an empty list at the very end, so one failing run names them all.
 */
import type { Page } from '@playwright/test';
import { test } from '../support/gallery';
import { expect } from '../support/test';

test.use({ person: null });

/** The labels on show that are cut off, or that break in the middle of a word. The name of a box may be cut. */
function misfits(page: Page) {
  const shown = page
    .locator('[data-testid="specimens"]')
    .locator('[dir="auto"], input')
    .filter({ hasNotText: 'Living room' });
  return shown.evaluateAll((labels) => {
    const isBroken = (label: Element) => {
      const text = label.firstChild;
      // Only the first child node is examined. An input has none, and a label lower than 20 px has
      // no room for a second line, so neither counts as broken.
      if (!text || label.clientHeight < 20) return false;
      const range = document.createRange();
      // Phones break Chinese, Japanese and Korean anywhere.
      const words = (text.textContent ?? '').matchAll(
        /[^\s\p{Script=Han}\p{Script=Kana}\p{Script=Hira}\p{Script=Hangul}\u2010-\u2014/-]+/gu,
      );
      // A range over one word gives a rectangle for each line that it touches. Tops of 10.2 and
      // 10.4 round to the same line, while 10 and 30 make two and mean a broken word. Hyphens,
      // dashes and slashes end a word in the pattern, so a break beside them is allowed.
      return [...words].some(({ 0: word, index }) => {
        range.setStart(text, index);
        range.setEnd(text, index + word.length);
        return new Set([...range.getClientRects()].map(({ top }) => Math.round(top))).size > 1;
      });
    };
    // One pixel of width and eight of height are tolerated: 101 px of content in a label of 100
    // passes, and 102 counts as cut.
    const isCut = (label: Element) =>
      label.scrollWidth > label.clientWidth + 1 || label.scrollHeight > label.clientHeight + 8;
    return labels
      .filter((label) => isCut(label) || isBroken(label))
      .map((label) => label.textContent || label.getAttribute('value'));
  });
}

for (const width of [360, 320])
  test(`every button, caption and title fits on a phone of ${width} px, in every language and edition`, async ({
    page,
  }) => {
    await page.setViewportSize({ width, height: 740 });
    const found: string[] = [];
    for (const edition of ['ulo', 'crh', 'pvo']) {
      await page.goto(`/?shelf=Labels&edition=${edition}`);
      const languages = page.getByRole('radiogroup', { name: 'language' }).getByRole('radio');
      // The call to all() does not wait, so without this line a page still loading could give an
      // empty loop that finds no fault.
      await expect(languages).not.toHaveCount(0);
      // Text measured before its font has loaded would have the widths of a substitute.
      await page.evaluate(() => document.fonts.ready);
      for (const language of await languages.all()) {
        const code = await language.innerText();
        await language.dispatchEvent('click');
        // Both waits keep the labels of the previous language from being measured under the new
        // code.
        await expect(page.locator('html')).toHaveAttribute('lang', code);
        await expect(language).toBeChecked();
        for (const label of await misfits(page)) found.push(`${edition} ${code}: ${label}`);
      }
    }
    expect(found).toEqual([]);
  });
