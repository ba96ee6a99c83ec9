import { bench } from '../support/bench';
import { workOf } from '../support/costs';
import { exactly } from '../support/figures';

/** The login sequence, and what it starts, is over by then. */
const SETTLING = 25_000;
/** Long enough for the slowest of the frequent polls to come round. */
const WATCHED = 60_000;
/** What the app asks for again and again while it is in front. */
const POLLS = [/\/changes/];

declare const idle: { frames: number; changes: number; timers: number };

/** Runs in the page before the app does. */
function countWork() {
  const idle = { frames: 0, changes: 0, timers: 0 };
  const counted =
    (start: (run: () => void, ...rest: never[]) => unknown, kind: keyof typeof idle) =>
    (run: (...args: unknown[]) => void, ...rest: never[]) =>
      start(
        (...args) => {
          idle[kind]++;
          run(...args);
        },
        ...rest,
      );
  Object.assign(window, {
    idle,
    requestAnimationFrame: counted(requestAnimationFrame, 'frames'),
    setTimeout: counted(setTimeout, 'timers'),
    setInterval: counted(setInterval, 'timers'),
  });
  const everything = { subtree: true, childList: true, attributes: true, characterData: true };
  new MutationObserver(({ length }) => (idle.changes += length)).observe(document, everything);
}

bench('idle', async ({ page, photos, report }) => {
  bench.skip(photos > 1_000, 'The number of photos makes no difference to an app at rest.');
  const pass = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
  await page.addInitScript(countWork);
  await page.reload();
  await page.getByRole('tab', { name: 'Photos' }).click();
  await pass(SETTLING);

  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await page.evaluate(() => Object.assign(idle, { frames: 0, changes: 0, timers: 0 }));
  const before = await workOf(page);
  await pass(WATCHED);
  const work = (await workOf(page)) - before;
  const { frames, changes, timers } = await page.evaluate(() => idle);
  const others = asked.filter((path) => !POLLS.some((poll) => poll.test(path)));

  report('A minute at rest: polls', asked.length - others.length, '');
  report('A minute at rest: other requests', others.length, '', exactly(0));
  report('A minute at rest: frames asked for', frames, '', exactly(0));
  report('A minute at rest: changes to the page', changes, '', exactly(0));
  report('A minute at rest: timers', timers, '');
  report('A minute at rest: processor time', work, 'ms');
});
