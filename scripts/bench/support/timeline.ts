import type { Page, Response } from '@playwright/test';
import { openPhotos } from '../../../e2e/support/app';

/** Where the figures find the app's photos. */
export const TIMELINE = '[data-testid="timeline"]';
/** The list draws its rows on a track inside its scroller. */
export const ROW = `${TIMELINE} > * > * > *`;
/** What a picture draws into its frame once it has arrived. */
export const PHOTO = `${TIMELINE} canvas`;

/** Opens the app anew and scrolls to the end of the timeline until so many photos are loaded. */
export async function loadPhotos(page: Page, wanted: number) {
  let loaded = 0;
  const count = async (response: Response) => {
    if (response.url().includes('/filesSearch/mediaTime')) loaded += (await response.json()).files.length;
  };
  page.on('response', count);
  await page.reload();
  await openPhotos(page);
  while (loaded < wanted) {
    await page.locator(TIMELINE).evaluate(scrollToEnd);
  }
  page.off('response', count);
}

function scrollToEnd(list: Element) {
  list.scrollTop = list.scrollHeight;
  return new Promise(requestAnimationFrame);
}

interface Frame {
  readonly milliseconds: number;
  /** Some part of the list's window had no row under it. */
  readonly isBlank: boolean;
}

interface Way {
  readonly list: string;
  readonly row: string;
  readonly frames: number;
  readonly pixelsPerFrame: number;
}

export const blankOf = (frames: readonly Frame[]) => frames.filter(({ isBlank }) => isBlank).length;

/** Scrolls a list by the same way in every frame, turning round at its ends. */
export const scrollFast = (page: Page, way: Way) => page.evaluate(scrollInPage, way);

async function scrollInPage({ list, row, frames, pixelsPerFrame }: Way): Promise<Frame[]> {
  const gap = 4; // what a list may leave between two rows
  const foot = 120; // and below its last one, for the button that floats there

  const scroller = document.querySelector(list);
  if (!scroller) throw new Error(`There is no ${list}`);

  const nextFrame = () => new Promise<number>(requestAnimationFrame);
  const isBlank = () => {
    const area = scroller.getBoundingClientRect();
    const rows = [...document.querySelectorAll(row)].map((element) => element.getBoundingClientRect());
    let covered = area.top;
    for (const { top, bottom } of rows.sort((a, b) => a.top - b.top)) {
      if (top <= covered + gap) covered = Math.max(covered, bottom);
    }
    const endOfRows = area.top - scroller.scrollTop + scroller.scrollHeight - foot;
    return covered < Math.min(area.bottom - gap, endOfRows);
  };

  const seen: Frame[] = [];
  let step = pixelsPerFrame;
  let last = await nextFrame();
  while (seen.length < frames) {
    const before = scroller.scrollTop;
    scroller.scrollTop += step;
    if (scroller.scrollTop === before) step = -step;
    // Asked before the list hears of the scroll: this is what the frame will show.
    const blank = isBlank();
    const now = await nextFrame();
    seen.push({ milliseconds: now - last, isBlank: blank });
    last = now;
  }
  return seen;
}

/** Runs in the page: goes to the end of a list until that is the end of all that the box holds. */
export async function loadWhole(list: Element) {
  for (let height = 0; height < list.scrollHeight; await new Promise((resolve) => setTimeout(resolve, 500))) {
    height = list.scrollHeight;
    list.scrollTop = height;
  }
}

/** Runs in the page: goes to a share of a list's height, and tells that height a frame later. */
export async function scrollTo(list: Element, share: number) {
  list.scrollTop = share * list.scrollHeight;
  await new Promise(requestAnimationFrame);
  return list.scrollHeight;
}
