/*
 * Measures a PDF of 300 pages: the wait from its last byte to the first drawn page, then how many
 * pages are drawn at once while paging. Both go by the canvas elements in the page.
 */
import { bench } from '../support/bench';
import { under } from '../support/figures';

const PAGES = 300;
const TURNS = 30;

bench('pdf', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  await controls.addPdfs({ pages: PAGES });
  await page.reload();
  await page.getByTestId('link-to-open-PDFs').click();
  // Rows take no second press within a second.
  await page.waitForFunction((until) => Date.now() > until, Date.now() + 1100);

  const wait = await page.getByTestId('link-to-open-Long.pdf').evaluate(
    (row: HTMLElement) =>
      new Promise<number>((resolve) => {
        // Taken from the browser's own record of the download, whose start plus duration is its
        // end. The observer is set up before the click, so that it sees the request.
        let lastByteAt = Number.NaN;
        new PerformanceObserver((entries) => {
          for (const { name, startTime, duration } of entries.getEntries())
            if (name.includes('/content?access_token')) lastByteAt = startTime + duration;
        }).observe({ type: 'resource' });
        const look = () =>
          document.querySelector('[data-page="1"] canvas')
            ? resolve(performance.now() - lastByteAt)
            : requestAnimationFrame(look);
        row.click();
        look();
      }),
  );
  report(`From the last byte to the first of a PDF’s ${PAGES} pages`, wait, 'ms', under(1000));

  let most = 0;
  for (let number = 2; number <= TURNS; number++) {
    await page.keyboard.press('ArrowRight');
    // The first press leads to page 2, and the wait is for page 3, so each count is made when the
    // page after the current one is drawn as well.
    await page.locator(`[data-page="${number + 1}"] canvas`).waitFor();
    most = Math.max(most, await page.locator('[data-page] canvas').count());
  }
  report('Most pages drawn at once while paging', most, '', under(10));
});
