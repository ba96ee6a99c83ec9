import type { Page } from '@playwright/test';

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

/** Scrolls a list by the same way in every frame, turning round at its ends. */
export const scrollFast = (page: Page, way: Way) => page.evaluate(scrollInPage, way);

async function scrollInPage({ list, row, frames, pixelsPerFrame }: Way): Promise<Frame[]> {
  const gap = 4; // what a list may leave between two rows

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
    return covered < area.bottom - gap;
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
