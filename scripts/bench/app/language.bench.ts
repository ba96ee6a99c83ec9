import { button } from '../../../e2e/support/app';
import { expect } from '../../../e2e/support/test';
import { bench } from '../support/bench';
import { under } from '../support/figures';

bench('language', async ({ page, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  const bytes = await page.evaluate(() =>
    (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name }) => name.endsWith('.js'))
      .reduce((sum, { decodedBodySize }) => sum + decodedBodySize, 0),
  );
  report('Scripts of the first page', bytes / 1e3, 'kB');

  await page.getByRole('button', { name: 'Menu', exact: true }).click();
  await expect(async () => {
    await page.getByRole('button', { name: 'Settings', exact: true }).click({ timeout: 1000 });
    await page.getByTestId('settings-list').waitFor({ timeout: 2000 });
  }).toPass();
  await button(page, 'Language').click({ delay: 500 });
  await button(page, 'Deutsch').click({ delay: 500 });
  const time = await button(page, 'Confirm').evaluate(pressUntilShown, 'Sprache');
  report('A change of language', time, 'ms', under(300));
});

/** Runs in the page: how long it takes until a frame with this word has been painted. */
async function pressUntilShown(control: HTMLElement, word: string) {
  await new Promise((resolve) => setTimeout(resolve, 500)); // two presses in a row count as one
  const pressed = performance.now();
  control.click();
  do await new Promise(requestAnimationFrame);
  while (!document.body.textContent.includes(word));
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - pressed;
}
