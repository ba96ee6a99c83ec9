/*
 * Measures an album of 20,000 photos: blank frames and processor time during a fast scroll, then
 * the time to select a photo. The whole grid is loaded first, by scrolling to its end until it is
 * as high as the number of files demands. Selecting comes last, as it puts the grid into another
 * mode.
 */
import { expect } from '@playwright/test';
import { button } from '../../../e2e/support/app';
import { bench, middle } from '../support/bench';
import { workOf } from '../support/costs';
import { exactly, under } from '../support/figures';
import { blankOf, scrollFast, scrollTo } from '../support/timeline';

const FILES = 20_000;
const TIMES = 9;
const LIST = '[data-testid="album-grid"]';

bench('a long album', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The album brings its own photos.');
  await controls.seedPhotos({ photos: FILES });
  await controls.addAlbum({ name: 'Archive', photos: FILES });
  await page.reload();
  await page.getByRole('tab', { name: 'Albums' }).click();
  await button(page, /Archive/).click();

  const list = page.locator(LIST);
  const { width = 0 } =
    (await list
      .getByTestId(/-thumbnail$/)
      .first()
      .boundingBox()) ?? {};
  // Rounding takes up the gaps between the cells: a cover 1200 pixels wide over thumbnails of 238
  // gives 5.04, so 5 columns.
  const columns = Math.round(
    (await list.getByTestId('album-cover').evaluate(({ clientWidth }) => clientWidth)) / width,
  );
  // A row is taken to be as high as a thumbnail is wide, plus 2 pixels. With 5 columns of 238 that
  // is 4,000 rows of 240, so the scrolling goes on up to 960,000 pixels.
  while ((await list.evaluate(scrollTo, 1)) < (FILES / columns) * (width + 2));
  await list.evaluate(scrollTo, 0.5);
  const before = await workOf(page);
  const frames = await scrollFast(page, { list: LIST, row: `${LIST} > * > * > *`, frames: 300, pixelsPerFrame: 600 });
  const work = (await workOf(page)) - before;
  report('Blank frames, an album of 20,000', blankOf(frames), `of ${frames.length}`, exactly(0));
  report('Processor time a frame in it', work / frames.length, 'ms');

  await list.evaluate(scrollTo, 0);
  await button(page, 'Album options').click();
  await page.getByRole('menuitem', { name: 'Remove items' }).click();
  const cells = list.getByRole('checkbox');
  await expect(cells.first()).toBeVisible();
  const times: number[] = [];
  // Each round takes another cell. A second click on the same one would unmark it, and timeToPaint
  // would wait for a mark that does not come.
  for (let i = 0; i < TIMES; i++) times.push(await cells.nth(i).evaluate(timeToPaint));
  report('Selecting one of its photos', middle(times), 'ms', under(50));
});

/** Runs in the page: from a click until the frame in which the cell is marked is painted. */
async function timeToPaint(cell: HTMLElement) {
  const start = performance.now();
  cell.click();
  do await new Promise(requestAnimationFrame);
  while (cell.ariaChecked !== 'true');
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - start;
}
