/*
 * Measures selecting in a place's group of photos once 20,000 of them are loaded. A listener adds
 * up the files in the group's responses while the list is scrolled to its end, and the presses
 * start only when the sum is reached. Both controls are timed by the group's checkboxes.
 */
import { button } from '../../../e2e/support/app';
import { bench, middle } from '../support/bench';
import { timeToPaint } from '../support/costs';
import { under } from '../support/figures';
import { scrollTo } from '../support/timeline';

const LOADED = 20_000;
const TIMES = 6;
const MARK = '[data-testid="group-files"] [role="checkbox"]';

bench('a large group', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'It brings a library of its own.');
  // The library of 60,000 has to leave at least 20,000 photos in the group, or the loop below
  // would not end.
  await controls.seedPhotos({ photos: 3 * LOADED, lastMonth: 2_000 });
  let loaded = 0;
  page.on('response', async (response) => {
    if (response.url().includes('/filesSearch/locationGroup')) loaded += (await response.json()).files.length;
  });
  await page.reload();
  await page.getByRole('tab').first().click();
  await page.getByTestId('search-button').click();
  await button(page, 'Uppsala, Sweden').click();

  const list = page.getByTestId('group-files');
  while (loaded < LOADED) await list.evaluate(scrollTo, 1);
  await button(page, /^select/i).click();
  const presses = {
    'Selecting a month among 20,000 photos': button(page, /^(de)?select all/i).first(),
    'Selecting one of those photos': list.getByRole('checkbox').first(),
  };
  await list.evaluate(scrollTo, 0);
  for (const [figure, control] of Object.entries(presses)) {
    const times: number[] = [];
    // The element is looked up once and kept, so that all six presses go to the same one and no
    // search is timed, even where the button's name changes between selecting and deselecting.
    const element = await control.elementHandle();
    for (let i = 0; i < TIMES; i++) times.push((await element?.evaluate(timeToPaint, MARK)) ?? Number.NaN);
    report(figure, middle(times), 'ms', under(50));
  }
});
