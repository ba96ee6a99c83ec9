import { defineConfig } from '@playwright/test';
import app from '../../playwright.config';
import type { Bench } from './support/bench';

/** One column of the table for each size of the box's library. */
const PHOTOS = [1_000, 500_000];

export default defineConfig<Bench>(app as object, {
  testDir: '.',
  testMatch: '*.bench.ts',
  workers: 1,
  timeout: 600_000,
  reporter: './support/table.ts',
  projects: PHOTOS.map((photos) => ({ name: `${photos.toLocaleString('en')} photos`, use: { photos } })),
});
