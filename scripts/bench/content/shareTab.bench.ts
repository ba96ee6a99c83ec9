/*
 * Measures two long lists of shared things. The first bench loads the sharedList bundle into a
 * bare page and lets its timeSharedPages do the timing, without the app around it. The second
 * shares an album of 10,000 photos with a neighbour, opens it in that person's own browser
 * context, loads it to the end and counts blank frames during a fast scroll.
 */
import { button } from '../../../e2e/support/app';
import { storageOf } from '../../../e2e/support/signedIn';
import { neighbour } from '../../../simulator/family';
import { buildRecord } from '../../shared/buildRecord.mjs';
import { bench, bundleForPage, middle } from '../support/bench';
import { exactly, under } from '../support/figures';
import { blankOf, scrollFast, scrollTo } from '../support/timeline';

const FILES = 10_000;
const ROW_HEIGHT = 120;
const LIST = '[data-testid="album-grid"]';

bench('a long list of shares', async ({ context, address, photos, report }, { outputDir }) => {
  bench.skip(photos > 1_000, 'The number of photos makes no difference to the list.');
  const script = await bundleForPage('sharedList', outputDir);
  const page = await context.newPage();
  await page.goto(`${address}/nothing-here`);
  // The record stands ahead of the bundle in the same script, so it is set before any module that
  // reads it runs.
  await page.addScriptTag({ content: `globalThis.__BUILD__ = ${JSON.stringify(buildRecord('crh'))};\n${script}` });
  // Of the times that come back, the last five count, and the report takes the third smallest of
  // them.
  const times = await page.evaluate(() => timeSharedPages(2000, 10));
  report('A page and its details, 2,000 shares on 10 boxes', middle(times.slice(-5)), 'ms', under(16));
});

bench('a long shared album', async ({ browser, controls, address, photos, report }) => {
  bench.skip(photos > 1_000, 'The album brings its own photos.');
  await controls.seedPhotos({ photos: FILES });
  await controls.addNeighbours({});
  const item = await controls.addAlbum({ name: 'Archive', photos: FILES });
  await controls.shareItem({ item, receiver: neighbour.id, right: 'FileGroupAll' });
  // A context of its own keeps the neighbour's session apart from the one the controls' owner is
  // signed in with.
  const phone = await browser.newContext({ baseURL: address, storageState: await storageOf(neighbour, address) });
  const page = await phone.newPage();
  await page.goto('/');
  await button(page, 'Menu').click();
  // A press that follows another at once would count as a double tap.
  for (const name of [/^Shared/, 'Open Archive']) await button(page, name).click({ delay: 350 });

  const list = page.locator(LIST);
  // Scrolls to the end again and again, as more rows arrive, until the offset reaches 10,000 / 3 *
  // 120 = 400,000 pixels.
  while ((await list.evaluate(scrollTo, 1)) < (FILES / 3) * ROW_HEIGHT);
  await list.evaluate(scrollTo, 0.2);
  // The way adds up to 300 * 600 = 180,000 pixels, well within the 400,000 loaded above.
  const frames = await scrollFast(page, { list: LIST, row: `${LIST} > * > * > *`, frames: 300, pixelsPerFrame: 600 });
  report('Blank frames, a shared album of 10,000', blankOf(frames), `of ${frames.length}`, exactly(0));
  await phone.close();
});
