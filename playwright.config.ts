import { resolve } from 'node:path';
import { defineConfig } from '@playwright/test';
import type { World } from './e2e/support/test';
import { findChromium } from './scripts/shared/install.mjs';

process.env.TEST_RUN ??= String(process.pid);
process.env.TZ = 'UTC'; // for the browser, too
// Workers do not see the command line.
if (process.argv.some((word) => ['--headed', '--debug', '--ui'].includes(word))) process.env.TEST_WINDOW = '1';

export default defineConfig<object, World>({
  testDir: 'e2e',
  testMatch: '**/*.e2e.ts',
  // Most tours of the scenes take too long for every run.
  grepInvert: process.env.PICTURES ? undefined : /@pictures/,
  globalSetup: resolve('scripts/shared/buildForBrowser.mjs'),
  // A run empties its folder first, so each has its own. Workers read this file anew, and inherit the name.
  outputDir: `test-results/${process.env.TEST_RUN}`,
  fullyParallel: true,
  workers: '75%',
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  // For a machine that is busy with other things: a page that works does not wait so long.
  timeout: process.env.PICTURES ? 600_000 : 120_000,
  expect: { timeout: 30_000 },
  use: {
    // The app finds out at its launch whether it runs on a tablet, so a window that grows later would not do.
    viewport: process.env.TABLET ? { width: 820, height: 1180 } : { width: 390, height: 844 },
    launchOptions: { executablePath: findChromium({ hasWindow: Boolean(process.env.TEST_WINDOW) }) },
    screenshot: 'only-on-failure',
  },
});
