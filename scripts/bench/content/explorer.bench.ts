/*
 * Measures a folder of 20,000 files: blank frames while it is scrolled fast, then the time until a
 * selection is painted. The list is loaded to its end before the scroll. For the selection it goes
 * back to the top, where the first file is on show, whose checkmark tells for both figures that a
 * press has taken effect.
 */
import { expect } from '@playwright/test';
import { bench, middle } from '../support/bench';
import { timeToPaint } from '../support/costs';
import { exactly, under } from '../support/figures';
import { blankOf, scrollFast, scrollTo } from '../support/timeline';

const FILES = 20_000;
const ROW_HEIGHT = 68.7;
/**
 * An even number, so that each figure ends with the selection taken back and the next one starts
 * as the first did.
 */
const TIMES = 6;
const MARK = '[data-testid="checkmark-icon-for-File 1.txt"]';
const LIST = '[data-testid="file-explorer-list"]';

bench('a long folder', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The number of photos makes no difference to a folder.');
  await controls.fillFolder({ name: 'Archive', files: FILES });
  await page.reload();
  await page.getByRole('tab').first().click();
  await page.getByTestId('link-to-open-Archive').click();
  await expect(page.getByTestId('link-to-open-File 1.txt')).toBeVisible();

  const list = page.locator(LIST);
  // All rows are loaded once the list is 20,000 × 68.7 = 1,374,000 pixels high.
  while ((await list.evaluate(scrollTo, 1)) < FILES * ROW_HEIGHT);
  await list.evaluate(scrollTo, 0.5);
  const frames = await scrollFast(page, { list: LIST, row: `${LIST} > * > * > *`, frames: 300, pixelsPerFrame: 600 });
  report('Blank frames, 20,000 files', blankOf(frames), `of ${frames.length}`, exactly(0));

  await list.evaluate(scrollTo, 0);
  await page.getByTestId('link-to-open-File 1.txt').click({ delay: 900 });
  const presses = {
    'Selecting all of 20,000 files': 'select-all',
    'Selecting one of those files': 'link-to-open-File 1.txt',
  };
  // Takes back the selection that the long press has made, so that presses 0, 2 and 4 of each
  // figure are the ones that select.
  await page.getByTestId('link-to-open-File 1.txt').click();
  for (const [figure, testID] of Object.entries(presses)) {
    const times: number[] = [];
    for (let i = 0; i < TIMES; i++) times.push(await page.getByTestId(testID).evaluate(timeToPaint, MARK));
    // Every second press takes the selection back.
    report(figure, middle(times.filter((_, at) => at % 2 === 0)), 'ms', under(100));
  }
});
