/*
 * Measures the photo backup in two situations: a phone whose 50,000 items are already recorded as
 * sent, and the first minute of a new backup. The first bench lets one photo through for real,
 * then writes the records of the others into the page's database in the same form. It then times a
 * run that finds nothing new, and after it the way of a single new photo. The second bench scrolls
 * the timeline while photos are being sent, and compares the time of each send with the time at
 * which the change feed names the file.
 */
import { expect, type Page, type Response } from '@playwright/test';
import { button } from '../../../e2e/support/app';
import type { AssetPage } from '../../../src/platform/photo-library/types';
import { type Sheet, sheetOf } from '../../../src/platform/transfers/backup/sheets';
import { bench } from '../support/bench';
import { workOf } from '../support/costs';
import { exactly, under } from '../support/figures';
import { blankOf, ROW, scrollFast, TIMELINE } from '../support/timeline';

const ITEMS = 50_000;
/** A first backup of so many is watched for its first minute. */
const FIRST_ITEMS = 5_000;
/**
 * Counted in frames: 60 seconds at 60 frames a second.
 */
const A_MINUTE = 3_600;
const BACKED_UP = 'Photos backed up to';

bench('backup', async ({ page, controls, address, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  const complete = page.getByText(BACKED_UP);
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  // One photo has to be backed up by the app itself, since writeLedger needs the key of an
  // existing sheet to derive the others from.
  await controls.fillPhoneLibrary({ photos: 1 });
  await switchOn(page);
  await button(page, 'Menu').click();
  await expect(complete).toBeVisible();

  // To send them all would take an hour, so the ledger is written as if that had been done.
  await controls.setLowPower({ isOn: true });
  await controls.fillPhoneLibrary({ photos: ITEMS });
  const { assets }: AssetPage = await (await fetch(`${address}/simulator/library/photos?first=${ITEMS}`)).json();
  const sheets: Record<number, Sheet> = {};
  // Items are grouped by the sheet that the app's own sheetOf assigns to them, so that the app
  // finds each one where it looks for it.
  for (const { id, modified, size = 0 } of assets) {
    const sheet = sheets[sheetOf(id)] ?? {};
    sheet[id] = [modified, size, '0'.repeat(64)];
    sheets[sheetOf(id)] = sheet;
  }
  const texts = Object.entries(sheets).map(([number, sheet]) => [number, JSON.stringify(sheet)] as const);
  await page.evaluate(writeLedger, texts);
  await controls.setLowPower({ isOn: false });
  await expect(complete).toBeVisible({ timeout: 60_000 });

  const files: string[] = [];
  // Listens only from here on, so the sending of the first photo is not counted. Either a PUT or a
  // read of an original counts as a file.
  page.on(
    'request',
    (request) => (request.method() === 'PUT' || /\?original/.test(request.url())) && files.push(request.url()),
  );
  const before = await workOf(page);
  // Not awaited yet: the watcher has to be in the page before the changed library version sets off
  // the run, or it could miss the moment when the text goes.
  const watching = page.evaluate(watchRun, BACKED_UP);
  await controls.setPhone({ changes: { libraryVersion: -1 } });
  const { time, longTasks } = await watching;
  report('A backup of 50,000 items with nothing new', time, 'ms', under(5000));
  report('Processor time of that run', (await workOf(page)) - before, 'ms');
  report('Its tasks of over 50 ms', longTasks, '', exactly(0));
  report('Files that it read or sent', files.length, '', exactly(0));

  // The wait is set up before the photo is added, so that a quick send is not missed. The earlier
  // PUT requests are over and cannot satisfy it.
  const sending = page.waitForRequest((request) => request.method() === 'PUT');
  const added = Date.now();
  await controls.addPhonePhoto({});
  await sending;
  report('From a new photo to its send', Date.now() - added, 'ms', under(5000));
});

bench('first backup', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await controls.fillPhoneLibrary({ photos: FIRST_ITEMS });
  // Listens before the backup is switched on, so that the first sends are noted too. The array
  // goes on filling during the scroll and is read after it.
  const waits = timeArrivals(page);
  await switchOn(page);
  const frames = await scrollFast(page, { list: TIMELINE, row: ROW, frames: A_MINUTE, pixelsPerFrame: 20 });
  report('Photos of a first backup that show in its first minute', waits.length, '');
  report('The longest from arrival to the photos tab', Math.max(...waits), 'ms', under(5000));
  report('Blank frames meanwhile', blankOf(frames), `of ${frames.length}`, exactly(0));
});

async function switchOn(page: Page) {
  await button(page, 'Menu').click();
  await page.getByRole('switch', { name: /backup/i }).click();
  await page.getByRole('button', { name: 'Back', exact: true }).click();
}

/** For each photo that the page has sent, the milliseconds until the box's change feed has told the page of it. */
function timeArrivals(page: Page) {
  const arrived = new Map<string, number>();
  const waits: number[] = [];
  page.on('response', async (response: Response) => {
    // A PUT to a path such as /files/42/content notes the time for file 42. Other paths leave
    // `sent` undefined.
    const { pathname } = new URL(response.url());
    const [, sent] = /\/files\/([^/]+)\/content$/.exec(pathname) ?? [];
    if (sent && response.request().method() === 'PUT') arrived.set(sent, Date.now());
    if (!pathname.endsWith('/changes')) return;
    for (const { file } of (await response.json()).changes) {
      // Deleting the entry as it is used counts a file once, even if the feed names it again.
      // Changes without an image, or of files that this page did not send, are passed over.
      const since = file?.image && arrived.get(file.id);
      if (since && arrived.delete(file.id)) waits.push(Date.now() - since);
    }
  });
  return waits;
}

/** Runs in the page. The one sheet that is there tells what the others are called. */
async function writeLedger(sheets: readonly (readonly [string, string])[]) {
  const done = <Result>(request: IDBRequest<Result>) =>
    new Promise<Result>((resolve) => (request.onsuccess = () => resolve(request.result)));
  const database = await done(indexedDB.open('sorelo-texts'));
  // The transaction stays open only while requests on it are pending or being answered, so nothing
  // but its own requests may be awaited before the last put.
  const entries = database.transaction('entries', 'readwrite').objectStore('entries');
  const known = (await done(entries.getAllKeys())).map(String).find((key) => key.includes(':ledger:')) ?? '';
  // Only the digits at the end of the key are exchanged: from a key ending in `:ledger:7`, sheet
  // 12 gets the same key ending in `:ledger:12`.
  await Promise.all(sheets.map(([number, text]) => done(entries.put(text, known.replace(/\d+$/, number)))));
  database.close();
}

/** Runs in the page, from the moment when the card's text goes until it is back. On a busy machine it has gone already. */
function watchRun(text: string) {
  let longTasks = 0;
  // Zero means that the text is still there and the run has not begun.
  let start = document.body.textContent.includes(text) ? 0 : performance.now();
  new PerformanceObserver((list) => {
    longTasks += list.getEntries().length;
  }).observe({ type: 'longtask' });
  return new Promise<{ time: number; longTasks: number }>((resolve) => {
    const observer = new MutationObserver(() => {
      // The first change without the text sets the start, and `||=` keeps it through later ones.
      // While start is zero, changes with the text on show end nothing.
      if (!document.body.textContent.includes(text)) start ||= performance.now();
      else if (start) {
        observer.disconnect();
        resolve({ time: performance.now() - start, longTasks });
      }
    });
    observer.observe(document.body, { subtree: true, childList: true, characterData: true });
  });
}
