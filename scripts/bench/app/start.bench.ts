import type { Page } from '@playwright/test';
import type { Controls } from '../../../simulator/controls/table';
import { bench, middle } from '../support/bench';
import { under } from '../support/figures';
import { loadPhotos, loadWhole } from '../support/timeline';

const STARTS = 5;
/** How much has been on show before the start, where the box holds as many photos. */
const SEEN = { photos: 100_000, albums: 500 };
/** The pause of the splash, which is the only one before the first scene of somebody signed in. */
const GREETING = 1500;
/** The pauses of the login sequence add up to ten seconds. */
const LOGIN_SEQUENCE = 11_500;

interface Noted {
  greeted?: number;
  shown?: number;
}

declare const noted: Noted;

/** Runs in the page before the app does. */
function noteStart(greeting: number) {
  const noted: Noted = {};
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
    requestAnimationFrame(() => setTimeout(() => Object.assign(noted, { shown: performance.mark('shown').startTime })));
  });
  scenes.observe(document, { childList: true, subtree: true });
}

/** Times are in microseconds. `tdur` leaves out what the thread has waited for a busy machine. */
interface TraceEvent {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  readonly ts: number;
  readonly dur?: number;
  readonly tdur?: number;
}

function tasksAfterFirstScene(trace: Buffer) {
  const events: TraceEvent[] = JSON.parse(trace.toString()).traceEvents;
  const shown = events.find(({ name }) => name === 'shown');
  if (!shown) throw new Error('The trace does not hold the first scene');
  return events.filter(
    ({ name, pid, tid, ts }) => name === 'RunTask' && pid === shown.pid && tid === shown.tid && ts > shown.ts,
  );
}

/** The app starts on what it has stored of all that it has shown. */
async function seeMuch(page: Page, controls: Controls) {
  bench.setTimeout(1_200_000);
  await controls.addAlbum({ name: 'Album', photos: 20, albums: SEEN.albums });
  await page.getByRole('tab', { name: 'Albums' }).click();
  await page.getByTestId('albums-list').evaluate(loadWhole);
  await loadPhotos(page, SEEN.photos);
}

bench('start', async ({ browser, controls, page, photos, report }) => {
  if (photos > SEEN.photos) await seeMuch(page, controls);
  await page.addInitScript(noteStart, GREETING);
  const delays: number[] = [];
  for (let i = 0; i < STARTS; i++) {
    await page.reload({ waitUntil: 'commit' });
    await page.waitForFunction(() => noted.shown);
    delays.push(await page.evaluate(() => Number(noted.shown) - Number(noted.greeted)));
  }
  report('First scene after the splash is due to end', middle(delays), 'ms', under(300));

  await browser.startTracing(page, { categories: ['blink.user_timing', 'disabled-by-default-devtools.timeline'] });
  await page.reload({ waitUntil: 'commit' });
  // Clearing away what the starts before have left is no work of this one.
  await page.requestGC();
  await page.waitForFunction((ms) => performance.now() > Number(noted.shown) + ms, LOGIN_SEQUENCE, { polling: 500 });
  const tasks = tasksAfterFirstScene(await browser.stopTracing());
  const longest = (time: 'dur' | 'tdur') => Math.max(...tasks.map((task) => task[time] ?? 0)) / 1000;
  report('Longest task of the login sequence', longest('dur'), 'ms', under(50));
  report('Longest task of the login sequence, in processor time', longest('tdur'), 'ms');
});
