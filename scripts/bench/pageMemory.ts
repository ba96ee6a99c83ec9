import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';

/** The megabytes that a page's process holds: its own memory, and its share of what it has in common with others. */
export async function pageMemory(page: Page) {
  await page.requestGC();
  const browser = await page.context().browser()?.newBrowserCDPSession();
  const { processInfo = [] } = (await browser?.send('SystemInfo.getProcessInfo')) ?? {};
  // Chromium keeps a spare renderer at hand: the page's is the larger one.
  const renderers = processInfo.filter(({ type }) => type === 'renderer');
  return Math.max(...renderers.map(({ id }) => proportionalSize(id)));
}

function proportionalSize(process: number) {
  const [, kilobytes] = readFileSync(`/proc/${process}/smaps_rollup`, 'utf8').match(/^Pss:\s+(\d+)/m) ?? [];
  return Number(kilobytes) / 1024;
}
