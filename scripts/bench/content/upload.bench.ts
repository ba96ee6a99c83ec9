/*
 * Measures how much memory the browser gains while it uploads a 2 GB video. The upload is first
 * left unfinished, then the app is reopened while a second tab holds the transfer lock, which
 * gives a reading at rest. Letting go of the lock starts the transfer, and the highest reading
 * until the whole file has arrived is set against the first.
 */
import { chromium } from '@playwright/test';
import { button, reopenApp, signIn } from '../../../e2e/support/app';
import { leaveUploads } from '../../../e2e/support/leftUploads';
import { storageOfNobody } from '../../../e2e/support/signedIn';
import { expect } from '../../../e2e/support/test';
import { bench } from '../support/bench';
import { browserMemory } from '../support/costs';
import { under } from '../support/figures';

const VIDEO = { name: 'Long.mp4', size: 2 * 1024 ** 3 };
/** The login sequence is over by then. */
const SETTLING = 15_000;

bench.use({ person: null });

bench('upload', async ({ baseURL, controls, launchOptions, photos, report }, { outputDir }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  // The usual context keeps its files in memory.
  const context = await chromium.launchPersistentContext(`${outputDir}/profile`, { ...launchOptions, baseURL });
  await context.setStorageState(storageOfNobody(baseURL ?? ''));
  const page = await context.newPage();
  await signIn(page);
  await leaveUploads(page, [VIDEO]);
  // Another tab keeps the engine waiting, so that the memory can be read while the app is at rest.
  const other = await context.newPage();
  await other.goto('/nothing-here');
  // Resolves once the lock is held, not when it is given back. The inner promise keeps it held
  // until the release event, so the app must not be reopened before this line is through.
  await other.evaluate(
    () =>
      new Promise<void>((isHeld) => {
        navigator.locks.request('sorelo-transfers', () => {
          isHeld();
          return new Promise((resolve) => addEventListener('release', resolve));
        });
      }),
  );
  await reopenApp(page, button(page, /^Importing/));
  // The page's clock starts at its navigation, so time already spent on reopening counts towards
  // the 15 seconds.
  await page.waitForFunction((ms) => performance.now() > ms, SETTLING, { polling: 500 });
  await page.requestGC();

  // The list of processes is taken here, once, and later readings go through the same ones. Both
  // tabs have to be open by now.
  const memory = await browserMemory(context);
  const before = memory();
  let most = before;
  await other.evaluate(() => dispatchEvent(new Event('release')));
  // Polling for the file doubles as sampling: every try, some 100 ms apart, first raises the peak.
  // The size is undefined until the folder lists the video, which keeps the poll going.
  const arrived = async () => {
    most = Math.max(most, memory());
    return (await controls.readFolder()).find(({ name }) => name === VIDEO.name)?.size;
  };
  await expect.poll(arrived, { intervals: [100], timeout: 300_000 }).toBe(VIDEO.size);
  report('Most memory that an upload of 2 GB adds', most - before, 'MB', under(100));
  await context.close();
});
