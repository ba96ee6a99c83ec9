/*
 * Measures the timeline of photos: its start, a fast scroll and the memory it holds. Five reloads
 * give the times to the first photo. After that the timeline is loaded once, and the same frames
 * of one scroll yield the frame lengths and the blank ones. Memory is read last, so it includes
 * what loading and scrolling left behind.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { bench, middle } from './bench';
import { loadPhotos, PHOTO, ROW, scrollFast, TIMELINE } from './timeline';

const RELOADS = 5;
const LOADED = 10_000;

bench('photos', async ({ page, photos, report }) => {
  const starts: number[] = [];
  for (let i = 0; i < RELOADS; i++) {
    // Waiting for the commit alone lets the tab be pressed while the page is still loading.
    await page.reload({ waitUntil: 'commit' });
    await page.getByRole('tab', { name: 'Photos' }).click();
    starts.push(await timeOfFirstPhoto());
  }
  report('From navigation to the first photo', `${Math.round(middle(starts))} ms`);

  // A library of 1,000 is loaded whole, one of 500,000 as far as 10,000.
  await loadPhotos(page, Math.min(photos, LOADED));
  const frames = await scrollFast(page, { list: TIMELINE, row: ROW, frames: 300, pixelsPerFrame: 600 });
  const times = frames.map(({ milliseconds }) => milliseconds);
  report('Frame of a fast scroll, middle', `${middle(times).toFixed(1)} ms`);
  report('Frame of a fast scroll, longest', `${Math.max(...times).toFixed(1)} ms`);
  report('Blank frames', `${frames.filter(({ isBlank }) => isBlank).length} of ${frames.length}`);
  report('Memory of the page', `${Math.round(await pageMemory(page))} MB`);

  async function timeOfFirstPhoto() {
    // Gives null until a photo is there, which keeps the wait going, and then the page's clock.
    // That counts from the navigation, so it is the figure itself.
    const shown = await page.waitForFunction((photo) => document.querySelector(photo) && performance.now(), PHOTO);
    return Number(await shown.jsonValue());
  }
});

/** The megabytes that a page's process holds: its own memory, and its share of what it has in common with others. */
async function pageMemory(page: Page) {
  // Garbage is collected first, so that the figure shows what the page still holds on to.
  await page.requestGC();
  const browser = await page.context().browser()?.newBrowserCDPSession();
  const { processInfo = [] } = (await browser?.send('SystemInfo.getProcessInfo')) ?? {};
  // Chromium keeps a spare renderer at hand: the page's is the larger one.
  const renderers = processInfo.filter(({ type }) => type === 'renderer');
  return Math.max(...renderers.map(({ id }) => proportionalSize(id)));
}

function proportionalSize(process: number) {
  // The colon keeps lines such as Pss_Anon out. The kernel counts in kilobytes: 204,800 become 200
  // MB.
  const [, kilobytes] = readFileSync(`/proc/${process}/smaps_rollup`, 'utf8').match(/^Pss:\s+(\d+)/m) ?? [];
  return Number(kilobytes) / 1024;
}
