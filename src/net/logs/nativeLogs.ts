// The log files that the transfer manager writes. They have no timer: only a queued record starts their upload.
import { isIOS } from '@/config/checks';
import { APP_BUNDLE_ID, LOG_SENDING_INTERVAL } from '@/config/constants';
import { wait } from '@/platform/clock';
import { files } from '@/platform/files';
import type { Entry } from '@/platform/files/types';
import { mayUpload, sendToSUMO } from './collector';

const { documents, library } = files.directories();

export const SUMO_LOGS_PATH = isIOS
  ? `${library}/Application Support/${APP_BUNDLE_ID}/SumoLogs/`
  : `${documents}/SumoLogs/`;

const FILES_PER_RUN = 5;
/** Between the starts of two runs; the short one holds while files are left over. */
const INTERVAL = 180_000;
const SHORT_INTERVAL = 10_000;
/** The start of the app has better things to do. */
const FIRST_RUN_AFTER = 60_000;

const run = { isBusy: false, start: Date.now() + FIRST_RUN_AFTER - INTERVAL, interval: INTERVAL };

export const readLogFile = ({ path }: Entry) => files.read(path).catch(() => '');

function oldestFirst(a: Entry, b: Entry) {
  if (a.created && b.created) return a.created - b.created;
  return a.modified && b.modified ? a.modified - b.modified : 0;
}

async function sendNativeLogs() {
  const entries = await files.list(SUMO_LOGS_PATH);
  run.interval = entries.length > FILES_PER_RUN ? SHORT_INTERVAL : INTERVAL;
  const logs = entries.filter(({ isFile, name }) => isFile && name.includes('.log')).sort(oldestFirst);
  for (const file of logs.slice(0, FILES_PER_RUN)) {
    const text = await readLogFile(file);
    // A run takes seconds, in which the person may sign out or leave the Wi-Fi.
    if (!mayUpload()) return;
    const answer = await sendToSUMO(text, true);
    if (answer === false || answer.status !== 200) continue;
    await files.remove(file.path).catch(() => {});
    await wait(LOG_SENDING_INTERVAL);
  }
}

export function sendNativeLogsIfDue(): void {
  if (run.isBusy || Date.now() - run.start < run.interval || !mayUpload()) return;
  run.start = Date.now();
  run.isBusy = true;
  sendNativeLogs()
    .catch(() => {})
    .finally(() => {
      run.isBusy = false;
    });
}
