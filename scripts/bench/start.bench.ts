import { bench, middle } from './bench';

const STARTS = 5;
/** The pause of the splash, which is the only one before the first scene of somebody signed in. */
const GREETING = 1500;
/** The pauses of the login sequence add up to ten seconds. */
const LOGIN_SEQUENCE = 11_500;

interface Noted {
  greeted?: number;
  shown?: number;
  readonly longTasks: { readonly startTime: number; readonly duration: number }[];
}

declare const noted: Noted;

/** Runs in the page before the app does. */
function noteStart(greeting: number) {
  const noted: Noted = { longTasks: [] };
  const { setTimeout } = window;
  const noticeGreeting = (run: () => void, ms?: number, ...args: unknown[]) => {
    if (ms === greeting) noted.greeted ??= performance.now() + ms;
    return setTimeout(run, ms, ...args);
  };
  Object.assign(window, { noted, setTimeout: noticeGreeting });

  const scenes = new MutationObserver(() => {
    if (!document.querySelector('[role=tab]')) return;
    scenes.disconnect();
    // A timer that is set in a frame runs once that frame is painted.
    requestAnimationFrame(() => setTimeout(() => Object.assign(noted, { shown: performance.now() })));
  });
  scenes.observe(document, { childList: true, subtree: true });
  new PerformanceObserver((list) => noted.longTasks.push(...list.getEntries())).observe({ type: 'longtask' });
}

bench('start', async ({ page, report }) => {
  await page.addInitScript(noteStart, GREETING);
  const delays: number[] = [];
  for (let i = 0; i < STARTS; i++) {
    await page.reload({ waitUntil: 'commit' });
    await page.waitForFunction(() => noted.shown);
    delays.push(await page.evaluate(() => Number(noted.shown) - Number(noted.greeted)));
  }
  report('First scene after the splash is due to end', `${Math.round(middle(delays))} ms`);

  await page.waitForFunction((ms) => performance.now() > Number(noted.shown) + ms, LOGIN_SEQUENCE, { polling: 500 });
  const blocked = await page.evaluate(() =>
    noted.longTasks.filter(({ startTime }) => startTime > Number(noted.shown)).map(({ duration }) => duration),
  );
  // The browser reports no task that is shorter.
  report('Longest task of the login sequence', blocked.length ? `${Math.max(...blocked)} ms` : 'under 50 ms');
});
