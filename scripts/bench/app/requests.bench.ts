/*
 * Times the app's request code outside the running app: the bundle is put into an otherwise unused
 * page, and the middle of each of its two series of timings is reported.
 */
import { buildRecord } from '../../shared/buildRecord.mjs';
import { bench, bundleForPage, middle } from '../support/bench';
import { under } from '../support/figures';

bench('requests', async ({ context, address, photos, report }, { outputDir }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  const requests = await bundleForPage('requests', outputDir);
  const page = await context.newPage();
  await page.goto(`${address}/nothing-here`);
  // The record has to be in place before the bundle is added, as a script may read it while it
  // loads.
  await page.evaluate((record) => {
    globalThis.__BUILD__ = record;
  }, buildRecord('crh'));
  await page.addScriptTag({ content: requests });

  const times = await page.evaluate(() => timeRequests());
  report('Own work on a page of 300 files', middle(times.page), 'ms', under(1));
  report('A batch of 1,000, built and parsed', middle(times.batch), 'ms', under(50));
});
