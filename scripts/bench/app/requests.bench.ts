import { buildRecord } from '../../shared/buildRecord.mjs';
import { bench, bundleForPage, middle } from '../support/bench';

bench('requests', async ({ context, address, report }, { outputDir }) => {
  const requests = await bundleForPage('requests', outputDir);
  const page = await context.newPage();
  await page.goto(`${address}/nothing-here`);
  await page.evaluate((record) => {
    globalThis.__BUILD__ = record;
  }, buildRecord('crh'));
  await page.addScriptTag({ content: requests });

  const times = await page.evaluate(() => timeRequests());
  report('Own work on a page of 300 files', `${middle(times.page).toFixed(2)} ms`);
  report('A batch of 1,000, built and parsed', `${middle(times.batch).toFixed(1)} ms`);
});
