// What a page costs the machine.
import { readFileSync } from 'node:fs';
import type { BrowserContext, CDPSession, Page } from '@playwright/test';

const sessions = new WeakMap<Page, CDPSession>();

/** The milliseconds for which the page's thread has had the processor. Unlike the clock, a busy machine adds little to it. */
export async function workOf(page: Page) {
  const session = sessions.get(page) ?? (await page.context().newCDPSession(page));
  if (!sessions.has(page)) await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  sessions.set(page, session);
  const { metrics } = await session.send('Performance.getMetrics');
  return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0);
}

/** The megabytes that a page's process holds: its own memory, and its share of what it has in common with others. */
export async function pageMemory(page: Page) {
  await page.requestGC();
  return (await watchPageMemory(page))();
}

/** Yields a way to read them at any moment, with the garbage that there is then. */
export async function watchPageMemory(page: Page, sizeOf = proportionalSize) {
  const browser = await page.context().browser()?.newBrowserCDPSession();
  const { processInfo = [] } = (await browser?.send('SystemInfo.getProcessInfo')) ?? {};
  // Chromium keeps a spare renderer at hand: the page's is the larger one.
  const renderers = processInfo.filter(({ type }) => type === 'renderer');
  return () => Math.max(...renderers.map(({ id }) => sizeOf(id)));
}

/** Yields a way to read the megabytes that all processes of a browser hold together. */
export async function browserMemory(context: BrowserContext) {
  const browser = await context.browser()?.newBrowserCDPSession();
  const { processInfo = [] } = (await browser?.send('SystemInfo.getProcessInfo')) ?? {};
  return () => processInfo.reduce((sum, { id }) => sum + proportionalSize(id), 0);
}

function megabytes(process: number, ...lines: readonly string[]) {
  const sizes = readFileSync(`/proc/${process}/smaps_rollup`, 'utf8');
  return lines.reduce((sum, line) => sum + Number(sizes.match(new RegExp(`^${line}:\\s+(\\d+)`, 'm'))?.[1]) / 1024, 0);
}

const proportionalSize = (process: number) => megabytes(process, 'Pss');

/** Without the share of Chromium's own code, which jumps by 20 MB when another Chromium starts or ends. */
export const sizeOfData = (process: number) => megabytes(process, 'Pss_Anon', 'Pss_Shmem');

/** Runs in the page: from a click until the frame in which a checkbox has changed is painted. */
export async function timeToPaint(control: HTMLElement, checkbox: string) {
  const mark = () => document.querySelector(checkbox)?.ariaChecked;
  const [before, start] = [mark(), performance.now()];
  control.click();
  do await new Promise(requestAnimationFrame);
  while (mark() === before);
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - start;
}
