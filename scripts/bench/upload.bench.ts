import { chromium } from '@playwright/test';
import { reopenApp, signIn } from '../../e2e/app';
import { leaveUploads } from '../../e2e/leftUploads';
import { expect } from '../../e2e/test';
import { bench } from './bench';
import { browserMemory } from './costs';

const VIDEO = { name: 'Long.mp4', size: 2 * 1024 ** 3 };

bench.use({ person: null });

bench('upload', async ({ baseURL, controls, launchOptions, photos }, { annotations, outputDir }) => {
  bench.skip(photos > 1000, 'The size of the library does not matter to it');
  // The usual context keeps its files in memory.
  const context = await chromium.launchPersistentContext(`${outputDir}/profile`, { ...launchOptions, baseURL });
  const page = await context.newPage();
  await signIn(page);
  await leaveUploads(page, [VIDEO]);
  await reopenApp(page);

  const memory = await browserMemory(context);
  const before = memory();
  let most = before;
  const arrived = async () => {
    most = Math.max(most, memory());
    return (await controls.readFolder()).find(({ name }) => name === VIDEO.name)?.size;
  };
  await expect.poll(arrived, { intervals: [100], timeout: 300_000 }).toBe(VIDEO.size);
  annotations.push({ type: 'Memory that uploading 2 GB adds at most', description: `${Math.round(most - before)} MB` });
  await context.close();
});
