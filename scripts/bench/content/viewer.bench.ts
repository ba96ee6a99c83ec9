import { expect } from '@playwright/test';
import { button } from '../../../e2e/support/app';
import { bench, middle } from '../support/bench';
import { pageMemory, workOf } from '../support/costs';
import { atLeast, under } from '../support/figures';
import { loadPhotos, TIMELINE } from '../support/timeline';

const TIMES = 5;
const SMOOTH = 20;
/** The viewer stops at the last photo that the timeline has loaded. */
const ENOUGH = 600;
const SHOWN = '[data-testid="shown-page"] canvas';

bench('viewer', async ({ page, photos, report }) => {
  await loadPhotos(page, Math.max(photos / 10, ENOUGH));
  // There it shows the same number of photos whatever their shapes.
  await button(page, 'Change the layout').click();
  await page.locator(TIMELINE).evaluate((list) => Object.assign(list, { scrollTop: 0 }).scrollTop);
  const thumbnails = page.getByTestId('image-thumbnail');
  await thumbnails.first().click();
  await button(page, /^Later$/i).click();
  await page.keyboard.press('Escape');

  const openings: Opening[] = [];
  for (let i = 1; i <= TIMES; i++) {
    await page.evaluate(watchOpening, SHOWN);
    // Far enough from the last one not to have been its neighbour.
    await thumbnails.nth(3 * i).click();
    openings.push(await page.evaluate(() => globalThis.opening));
    if (i < TIMES) await page.keyboard.press('Escape');
  }
  report('From the answer to a photo in the viewer', middle(openings.map((one) => one.sinceAnswer)), 'ms', under(150));
  report('From the tap to a photo in the viewer', middle(openings.map((one) => one.sinceTap)), 'ms');

  const before = await workOf(page);
  const frames = await page.evaluate(swipe, { times: 20, restFrames: 20 });
  const smooth = frames.filter((ms) => ms < SMOOTH).length;
  report(`Frames under ${SMOOTH} ms, swiping`, (100 * smooth) / frames.length, '%', atLeast(95));
  report('Processor time a frame, swiping', ((await workOf(page)) - before) / frames.length, 'ms');

  async function memoryAfter(times: number) {
    await page.evaluate(swipe, { times, restFrames: 4 });
    await expect(page.locator(SHOWN)).toBeVisible();
    return pageMemory(page);
  }
  const early = await memoryAfter(80);
  report('Memory after 100 swipes', early, 'MB');
  // No more than two readings of a page at rest may differ by.
  report('What 400 more add to it', Math.max(0, (await memoryAfter(400)) - early), 'MB', under(20));
});

interface Opening {
  sinceTap: number;
  sinceAnswer: number;
}

declare global {
  var opening: Promise<Opening>;
}

/** Runs in the page: waits for a click, and then for the photo. Its picture is the first to be asked for. */
function watchOpening(shown: string) {
  globalThis.opening = new Promise((resolve) => {
    const begin = ({ timeStamp: tappedAt }: Event) => {
      performance.clearResourceTimings();
      const look = () => {
        if (!document.querySelector(shown)) return void requestAnimationFrame(look);
        const answer = performance.getEntriesByType('resource').find(({ name }) => /size=(720|1080)h/.test(name));
        const answeredAt = answer ? answer.startTime + answer.duration : tappedAt;
        const now = performance.now();
        resolve({ sinceTap: now - tappedAt, sinceAnswer: now - answeredAt });
      };
      look();
    };
    addEventListener('click', begin, { capture: true, once: true });
  });
}

/** Runs in the page: drags to the next item with a step in every frame, and gives the length of each frame. */
async function swipe({ times, restFrames }: { times: number; restFrames: number }) {
  const frames: number[] = [];
  let last = await new Promise<number>(requestAnimationFrame);
  const nextFrame = async () => {
    const now = await new Promise<number>(requestAnimationFrame);
    frames.push(now - last);
    last = now;
  };
  const steps = 6;
  const slider = document.querySelector('[data-testid="slider"]');
  const send = (type: string, step: number) => {
    const at = { clientX: innerWidth * (0.95 - (0.9 * step) / steps), clientY: innerHeight / 2 };
    slider?.dispatchEvent(new MouseEvent(type, { ...at, bubbles: true, buttons: type === 'mouseup' ? 0 : 1 }));
  };

  for (let i = 0; i < times; i++) {
    const from = document.querySelector('[data-testid="shown-page"]');
    send('mousedown', 0);
    for (let step = 1; step <= steps; step++) {
      send('mousemove', step);
      await nextFrame();
    }
    send('mouseup', steps);
    for (let frame = 0; frame < restFrames; frame++) await nextFrame();
    if (from === document.querySelector('[data-testid="shown-page"]')) throw new Error(`Swipe ${i} turned no page`);
  }
  return frames;
}
