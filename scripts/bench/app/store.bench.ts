/*
 * Measures what the app's state code costs outside the running app. The constants bundle is loaded
 * five times, each time into a freshly opened page, and the last of these pages then takes the
 * whole store as well. The timings after that run one after the other in this same page.
 */
import { buildRecord } from '../../shared/buildRecord.mjs';
import { bench, bundleForPage, middle } from '../support/bench';
import { exactly, under } from '../support/figures';

bench('store', async ({ context, address, photos, report }, { outputDir }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  const vocabulary = await bundleForPage('vocabulary', outputDir);
  const store = await bundleForPage('wholeStore', outputDir);
  const page = await context.newPage();
  const record = buildRecord('crh');

  const loading: number[] = [];
  for (let i = 0; i < 5; i++) {
    await page.goto(`${address}/nothing-here`);
    loading.push(await page.evaluate(timeOfLoading, { record, script: vocabulary }));
  }
  report('Loading constants, creators, selectors', middle(loading), 'ms', under(50));

  // The build record that the last round of loading has set is still in this page, so it is not
  // set again.
  await page.addScriptTag({ content: store });
  const dispatches = await page.evaluate(() => timeDispatches(50));
  report('One dispatch, reducers and watchers', middle(dispatches), 'ms', under(0.2));
  const news = await page.evaluate(() => timeNews(20));
  report('News of 100 photos in a folder of 20,000', middle(news), 'ms', under(50));
  const { recomputed, of } = await page.evaluate(() => countRecomputed());
  report('Selectors that an unrelated action recomputes', recomputed, `of ${of}`, exactly(0));

  const holds = await page.evaluate(() => timeLogBatches(20));
  report('One batch of logs onto a full queue', middle(holds.next), 'ms', under(10));
  report('The first such batch of a run', middle(holds.first), 'ms');
});

/**
 * Runs in the page. An inline script is compiled and run within the call that appends it, so the
 * clock covers both, and no download.
 */
function timeOfLoading({ record, script }: { record: ReturnType<typeof buildRecord>; script: string }) {
  globalThis.__BUILD__ = record;
  const element = document.createElement('script');
  element.textContent = script;
  const start = performance.now();
  document.head.append(element); // runs it
  return performance.now() - start;
}
