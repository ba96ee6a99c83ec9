import type { Locator } from '@playwright/test';
import { bench, middle } from '../support/bench';
import { exactly, under } from '../support/figures';

const ROUNDS = 5;
/** As long as the side menu slides, and a little more. */
const FRAMES = 30;
/** At sixty frames a second, one that takes this many milliseconds has missed its turn. */
const DROPPED = 25;

bench('navigation', async ({ page, report }) => {
  const switches: number[] = [];
  for (let round = 0; round < ROUNDS; round++)
    for (const name of ['Albums', 'Home', 'Photos'])
      switches.push((await pressAndWatch(page.getByRole('tab', { name }))).untilPainted);
  report('From the press of a tab to its first frame', middle(switches), 'ms', under(50));
  report('The longest such press', Math.max(...switches), 'ms', under(33));

  const frames: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    frames.push(...(await pressAndWatch(page.getByRole('button', { name: 'Menu', exact: true }))).frames);
    await pressAndWatch(page.getByRole('button', { name: 'Close menu' }));
  }
  const dropped = frames.filter((ms) => ms > DROPPED).length;
  report('Frames dropped while the side menu opens', dropped, `of ${frames.length}`, exactly(0));
});

/** Presses a control, and tells how long the next frame took to be painted and how long each of the following took. */
const pressAndWatch = (control: Locator) =>
  control.evaluate(async (element: HTMLElement, count) => {
    const nextFrame = () => new Promise<number>(requestAnimationFrame);
    const nextTask = () => new Promise((resolve) => setTimeout(resolve));
    const times = [await nextFrame()];
    await nextTask();
    const pressed = performance.now();
    element.click();
    times.push(await nextFrame());
    await nextTask(); // the first after the painting
    const untilPainted = performance.now() - pressed;
    while (times.length <= count) times.push(await nextFrame());
    return { untilPainted, frames: times.slice(1).map((time, at) => time - (times[at] ?? time)) };
  }, FRAMES);
