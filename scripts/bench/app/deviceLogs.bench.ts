import { chromium } from '@playwright/test';
import { press, signIn } from '../../../e2e/support/app';
import { heading, joinBox, openDeviceLogs, returnUntil } from '../../../e2e/support/setup';
import { storageOfNobody } from '../../../e2e/support/signedIn';
import { expect } from '../../../e2e/support/test';
import { bench } from '../support/bench';
import { sizeOfData, watchPageMemory } from '../support/costs';
import { under } from '../support/figures';

const SIZE = 200 * 1024 ** 2;
/** What the sign-in has started is over by then, and does not count. */
const SETTLING = 8000;

bench.use({ edition: 'ulo', person: null });

bench('device logs', async ({ baseURL, controls, launchOptions, photos, report }, { outputDir }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  // The usual context keeps its files in memory.
  const context = await chromium.launchPersistentContext(`${outputDir}/profile`, { ...launchOptions, baseURL });
  await context.setStorageState(storageOfNobody(baseURL ?? ''));
  const page = await context.newPage();
  await controls.setBoxLogs({ size: SIZE });
  await signIn(page);
  await openDeviceLogs(page);
  await joinBox(page, controls);

  const atRest = (await page.evaluate(() => performance.now())) + SETTLING;
  await page.waitForFunction((ms) => performance.now() > ms, atRest, { polling: 500 });
  await page.requestGC();
  const memory = await watchPageMemory(page, sizeOfData);
  const before = memory();
  let most = before;
  const watch = setInterval(() => (most = Math.max(most, memory())), 100);
  try {
    await press(page, /^Download$/);
    await heading(page, 'All done').waitFor({ timeout: 120_000 });
    await press(page, 'Continue');
    await controls.setNetwork({ type: 'wifi' });
    await returnUntil(page, 'Uploading…');
    await page.getByText('The device logs have been uploaded.').waitFor({ timeout: 120_000 });
  } finally {
    clearInterval(watch);
  }
  expect(await controls.readStoredArchives()).toMatchObject([await controls.readBoxLogs()]);
  report('Most memory that 200 MB of a box’s logs add', most - before, 'MB', under(50));
  await context.close();
});
