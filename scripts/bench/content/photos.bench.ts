/*
 * Measures the photo timeline: opening its tab, scrolling it in both layouts, jumping to a month,
 * and its memory after much has been loaded. Opening and jumping work alike: watchForPhoto is
 * placed in the page, a click follows, and seenPhoto waits for the promise that the watcher has
 * left in a global. For a jump, the network entries also tell which part of the wait is the app's
 * own. The jump bench ends by checking that the oldest photo can be reached.
 */
import { expect, type Page } from '@playwright/test';
import { button } from '../../../e2e/support/app';
import { bench, middle } from '../support/bench';
import { pageMemory, workOf } from '../support/costs';
import { atLeast, exactly, under } from '../support/figures';
import { blankOf, loadPhotos, loadWhole, PHOTO, ROW, scrollFast, TIMELINE } from '../support/timeline';

const TIMES = 5;
/** Enough rows for a fast scroll of five seconds. */
const LOADED = 3_000;
/**
 * A frame takes 16.7 ms at 60 a second, so one under 20 ms has not missed its turn.
 */
const SMOOTH = 20;

bench('opening', async ({ page, report }) => {
  const times: number[] = [];
  for (let i = 0; i < TIMES; i++) {
    // Returns as soon as the new document is there, so that the watcher is in place before the tab
    // can be clicked.
    await page.reload({ waitUntil: 'commit' });
    await page.evaluate(watchForPhoto, PHOTO);
    await page.getByRole('tab', { name: 'Photos' }).click();
    const { clickedAt, shownAt } = await seenPhoto(page);
    times.push(shownAt - clickedAt);
  }
  report('From the tab to the first photo', middle(times), 'ms', under(50));
});

bench('scrolling', async ({ page, photos, report }) => {
  // A small library is loaded by half, a large one up to the limit: 1,000 photos give 500, and
  // 100,000 give 3,000.
  await loadPhotos(page, Math.min(photos / 2, LOADED));
  for (const layout of ['mosaic', 'grid']) {
    // The first round keeps the layout that the app starts with, and only the second one switches.
    if (layout === 'grid') await button(page, 'Change the layout').click();
    await page.locator(TIMELINE).evaluate(scrollToShare, 0);
    await expect(page.locator(PHOTO).first()).toBeVisible();
    const before = await workOf(page);
    const frames = await scrollFast(page, { list: TIMELINE, row: ROW, frames: 300, pixelsPerFrame: 600 });
    const work = (await workOf(page)) - before;
    const smooth = frames.filter(({ milliseconds }) => milliseconds < SMOOTH).length;
    report(`Frames under ${SMOOTH} ms, ${layout}`, (100 * smooth) / frames.length, '%', atLeast(95));
    report(`Processor time a frame, ${layout}`, work / frames.length, 'ms');
    report(`Blank frames, ${layout}`, blankOf(frames), `of ${frames.length}`, exactly(0));
  }
});

bench('jumping', async ({ page, report }) => {
  const months = page.getByTestId('timeline-months');
  const times: number[] = [];
  const ownTimes: number[] = [];
  for (let i = 1; i <= TIMES; i++) {
    await openMonths(page);
    const height = await months.evaluate(async (list, share) => {
      // The share goes from 0.2 to 1 in five steps of what can be scrolled, so the last round
      // stands at the very end.
      list.scrollTop = share * (list.scrollHeight - list.clientHeight);
      await new Promise(requestAnimationFrame);
      return list.clientHeight;
    }, i / TIMES);
    // Has to come after openMonths, which clicks too: the watcher takes the first click that it
    // sees.
    await page.evaluate(watchForPhoto, PHOTO);
    // The lowest month on show, which is another each time and at last the oldest.
    await months.click({ position: { x: 20, y: height - 20 } });
    const { answeredAt, askedAt, shownAt } = await seenPhoto(page);
    ownTimes.push(askedAt - answeredAt);
    times.push(shownAt - answeredAt);
  }
  report('From the answer to a jump to a photo', middle(times), 'ms', under(50));
  report('Of that, until it is asked for', middle(ownTimes), 'ms');

  const { name } = await oldestOf(page);
  // A failure is turned into false, so that a photo out of reach is reported as 0 of 1 instead of
  // breaking off the bench.
  const isReached = await expect(async () => {
    await page.locator(TIMELINE).evaluate(scrollToShare, 1);
    await expect(button(page, name)).toBeInViewport({ timeout: 100 });
  })
    .toPass({ timeout: 60_000 })
    .then(
      () => true,
      () => false,
    );
  report('The oldest photo is reached', Number(isReached), 'of 1', exactly(1));
});

bench('memory', async ({ page, photos, report }) => {
  await loadPhotos(page, photos / 10);
  await expect(page.locator(PHOTO).first()).toBeVisible();
  // The negative step scrolls back up through what has been loaded, 60,000 pixels in all.
  await scrollFast(page, { list: TIMELINE, row: ROW, frames: 600, pixelsPerFrame: -100 });
  report('Memory after a tenth of the photos', await pageMemory(page), 'MB', under(400));
});

/**
 * All times are in milliseconds on the page's own clock, which events, network entries and
 * performance.now() share, so they can be subtracted from each other.
 */
interface Seen {
  clickedAt: number;
  /** When the pages of photos had come, and when the first picture was asked for. */
  answeredAt: number;
  askedAt: number;
  shownAt: number;
}

declare global {
  var seen: Promise<Seen>;
}

/**
 * The promise settles in the page, and evaluate waits for it and hands over its result.
 */
const seenPhoto = (page: Page) => page.evaluate(() => globalThis.seen);

/** Runs in the page: waits for a click, and then for a photo on screen that was not there before. */
function watchForPhoto(photo: string) {
  const requests: PerformanceEntry[] = [];
  new PerformanceObserver((entries) => requests.push(...entries.getEntries())).observe({ type: 'resource' });
  const timesOf = (clickedAt: number): Seen => {
    const since = (part: string) =>
      requests.filter(({ name, startTime }) => name.includes(part) && startTime > clickedAt);
    const askedAt = Math.min(...since('/content').map(({ startTime }) => startTime));
    const answers = since('/filesSearch/mediaTime').map(({ startTime, duration }) => startTime + duration);
    // Only answers from before the first picture request count, and the click stands in where
    // there are none. With a click at 1000, answers at 1040 and 1090 and a picture asked for at
    // 1060, this gives 1040.
    const answeredAt = Math.max(clickedAt, ...answers.filter((time) => time < askedAt));
    return { clickedAt, answeredAt, askedAt, shownAt: performance.now() };
  };

  globalThis.seen = new Promise((resolve) => {
    const begin = ({ timeStamp: clickedAt }: Event) => {
      // Photos that are in the page at the click do not count, even if they scroll into view
      // later.
      const before = new Set(document.querySelectorAll(photo));
      const isNew = (element: Element) => {
        const { top, bottom } = element.getBoundingClientRect();
        return !before.has(element) && bottom > 0 && top < innerHeight;
      };
      const look = () => {
        if ([...document.querySelectorAll(photo)].some(isNew)) resolve(timesOf(clickedAt));
        else requestAnimationFrame(look);
      };
      look();
    };
    // Capturing at the window comes before the handlers of the elements, so the set is taken
    // before the app reacts to the click.
    addEventListener('click', begin, { capture: true, once: true });
  });
}

/** Opens the list of months, and scrolls until all of them are loaded. */
async function openMonths(page: Page) {
  const months = page.getByTestId('timeline-months');
  await expect(months).toBeHidden();
  await button(page, 'Go to a date').click();
  await months.evaluate(loadWhole);
}

function scrollToShare(list: Element, share: number) {
  // A share of 1 asks for more than can be scrolled, and the browser stops at the end.
  list.scrollTop = share * list.scrollHeight;
  return list.scrollHeight;
}

/** Scrolls to the end until the box says that there is no further page, and gives the last file of that page. */
async function oldestOf(page: Page) {
  let oldest: { name: string } | undefined;
  page.on('response', async (response) => {
    if (!response.url().includes('startTime=1800')) return;
    const { files, pageToken } = await response.json();
    // A response without a token is the last page. Should it be empty, what was found before is
    // kept.
    if (!pageToken) oldest = files.at(-1) ?? oldest;
  });
  await openMonths(page);
  const months = page.getByTestId('timeline-months');
  await months.evaluate(scrollToShare, 1);
  await months.getByRole('button').last().click();
  await expect(months).toBeHidden();
  // Nothing but the listener sets the result. Each call lets it run, and each scroll to the end
  // makes the timeline load further.
  while (!oldest) await page.locator(TIMELINE).evaluate(scrollToShare, 1);
  return oldest;
}
