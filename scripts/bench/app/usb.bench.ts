/*
 * Measures a list of 20,000 files on a USB drive, first while it is loaded page by page and then
 * while it is scrolled fast. Each turn of the loop reads the page's work before and after one
 * further page, and the middle of the last ten differences is reported. The scroll starts from the
 * middle of the list, so it comes after the loading.
 */
import { expect } from '@playwright/test';
import { bench, middle } from '../support/bench';
import { workOf } from '../support/costs';
import { exactly, under } from '../support/figures';
import { blankOf, scrollFast, scrollTo } from '../support/timeline';

const FILES = 20_000;
const ROW_HEIGHT = 68.7;
const LIST = '[data-testid="usb-files-list"]';
/** The pages whose cost is told are the last ones, which join the longest list. */
const LAST_PAGES = 10;

/** Runs in the page: goes to the end of the list, and waits until it has grown and that is painted. */
async function turnPage(list: Element) {
  // The height from before tells whether a page has come. Growth of 1000 pixels is more than 14
  // rows of 68.7, so a small shift of the layout does not pass for one.
  const before = list.scrollHeight;
  list.scrollTop = before;
  do await new Promise(requestAnimationFrame);
  while (list.scrollHeight < before + 1000);
  await new Promise((resolve) => setTimeout(resolve));
  return list.scrollHeight;
}

bench('a full USB drive', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The number of photos makes no difference to a drive.');
  await controls.setDrive({ isPlugged: true });
  await controls.fillDrive({ files: FILES });
  await page.reload();
  const button = (name: string) => page.getByRole('button', { name });
  await button('Menu').click();
  // Both steps are tried again together, so a press that has not led to the next screen is
  // repeated.
  await expect(async () => {
    await button('USB copy').click({ timeout: 1000 });
    await expect(button('Copy from drive')).toBeVisible({ timeout: 3000 });
  }).toPass();
  await button('Copy from drive').click();
  await button('Choose files or folders').click();
  const list = page.locator(LIST);
  await expect(list.getByRole('checkbox').first()).toBeVisible();

  const costs: number[] = [];
  // Ends within 100 rows of the last file, at 19,900 × 68.7 = 1,367,130 pixels, because turnPage
  // would never return from a list that has stopped growing.
  for (let height = 0; height < (FILES - 100) * ROW_HEIGHT; ) {
    const before = await workOf(page);
    height = await list.evaluate(turnPage);
    costs.push((await workOf(page)) - before);
  }
  report('A further page of 20,000 files on a drive', middle(costs.slice(-LAST_PAGES)), 'ms', under(50));

  await list.evaluate(scrollTo, 0.5);
  const frames = await scrollFast(page, { list: LIST, row: `${LIST} > * > * > *`, frames: 300, pixelsPerFrame: 600 });
  report('Blank frames, 20,000 files on a drive', blankOf(frames), `of ${frames.length}`, exactly(0));
});
