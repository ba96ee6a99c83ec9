import { expect } from '@playwright/test';
import { button } from '../../../e2e/support/app';
import type { AssetPage } from '../../../src/platform/photo-library/types';
import { type Sheet, sheetOf } from '../../../src/platform/transfers/backup/sheets';
import { bench } from '../support/bench';
import { workOf } from '../support/costs';
import { exactly, under } from '../support/figures';

const ITEMS = 50_000;
const BACKED_UP = 'Photos backed up to';

bench('backup', async ({ page, controls, address, photos, report }) => {
  bench.skip(photos > 1_000, 'The size of the library does not matter to it.');
  const complete = page.getByText(BACKED_UP);
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await controls.fillPhoneLibrary({ photos: 1 });
  await button(page, 'Menu').click();
  await page.getByRole('switch', { name: /backup/i }).click();
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await button(page, 'Menu').click();
  await expect(complete).toBeVisible();

  // To send them all would take an hour, so the ledger is written as if that had been done.
  await controls.setLowPower({ isOn: true });
  await controls.fillPhoneLibrary({ photos: ITEMS });
  const { assets }: AssetPage = await (await fetch(`${address}/simulator/library/photos?first=${ITEMS}`)).json();
  const sheets: Record<number, Sheet> = {};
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
  page.on(
    'request',
    (request) => (request.method() === 'PUT' || /\?original/.test(request.url())) && files.push(request.url()),
  );
  const before = await workOf(page);
  const watching = page.evaluate(watchRun, BACKED_UP);
  await controls.setPhone({ changes: { libraryVersion: -1 } });
  const { time, longTasks } = await watching;
  report('A backup of 50,000 items with nothing new', time, 'ms', under(5000));
  report('Processor time of that run', (await workOf(page)) - before, 'ms');
  report('Its tasks of over 50 ms', longTasks, '', exactly(0));
  report('Files that it read or sent', files.length, '', exactly(0));

  const sending = page.waitForRequest((request) => request.method() === 'PUT');
  const added = Date.now();
  await controls.addPhonePhoto({});
  await sending;
  report('From a new photo to its send', Date.now() - added, 'ms', under(5000));
});

/** Runs in the page. The one sheet that is there tells what the others are called. */
async function writeLedger(sheets: readonly (readonly [string, string])[]) {
  const done = <Result>(request: IDBRequest<Result>) =>
    new Promise<Result>((resolve) => (request.onsuccess = () => resolve(request.result)));
  const database = await done(indexedDB.open('sorelo-texts'));
  const entries = database.transaction('entries', 'readwrite').objectStore('entries');
  const known = (await done(entries.getAllKeys())).map(String).find((key) => key.includes(':ledger:')) ?? '';
  await Promise.all(sheets.map(([number, text]) => done(entries.put(text, known.replace(/\d+$/, number)))));
  database.close();
}

/** Runs in the page, from the moment when the card's text goes until it is back. */
function watchRun(text: string) {
  let longTasks = 0;
  let start = 0;
  new PerformanceObserver((list) => {
    longTasks += list.getEntries().length;
  }).observe({ type: 'longtask' });
  return new Promise<{ time: number; longTasks: number }>((resolve) => {
    const observer = new MutationObserver(() => {
      if (!document.body.textContent.includes(text)) start ||= performance.now();
      else if (start) {
        observer.disconnect();
        resolve({ time: performance.now() - start, longTasks });
      }
    });
    observer.observe(document.body, { subtree: true, childList: true, characterData: true });
  });
}
