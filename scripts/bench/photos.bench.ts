import { openPhotos } from '../../e2e/signIn';
import { bench } from './bench';
import { loadPhotos } from './loadPhotos';
import { middle } from './middle';
import { pageMemory } from './pageMemory';
import { scrollFast } from './scrollFast';
import { PHOTO, ROW, TIMELINE } from './selectors';

const RELOADS = 5;
const LOADED = 10_000;

bench('photos', async ({ page, photos, report }) => {
  const starts: number[] = [];
  for (let i = 0; i < RELOADS; i++) {
    await page.reload({ waitUntil: 'commit' });
    await openPhotos(page);
    starts.push(await timeOfFirstPhoto());
  }
  report('From navigation to the first photo', `${Math.round(middle(starts))} ms`);

  await loadPhotos(page, Math.min(photos, LOADED));
  const frames = await scrollFast(page, { list: TIMELINE, row: ROW, frames: 300, pixelsPerFrame: 600 });
  const times = frames.map(({ milliseconds }) => milliseconds);
  report('Frame of a fast scroll, middle', `${middle(times).toFixed(1)} ms`);
  report('Frame of a fast scroll, longest', `${Math.max(...times).toFixed(1)} ms`);
  report('Blank frames', `${frames.filter(({ isBlank }) => isBlank).length} of ${frames.length}`);
  report('Memory of the page', `${Math.round(await pageMemory(page))} MB`);

  async function timeOfFirstPhoto() {
    const shown = await page.waitForFunction((photo) => document.querySelector(photo) && performance.now(), PHOTO);
    return Number(await shown.jsonValue());
  }
});
