// The records that wait for the person's consent: ten to a batch, which is then sent or stored.
import { LOG_BATCH_SIZE, ONBOARDING_MSGIDS } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { isOptedInAndOnline, MSGID_PREFIX, makeJson, mayUpload, type SumoMessage, sendToSUMO } from './collector';
import { sendNativeLogsIfDue } from './nativeLogs';
import { clearAsyncStorageLogs, persistLogsForEmail, storeBatch, takeStoredLogs } from './storedLogs';
import { countTowardsRssiCheck } from './wifiSignal';

let batch: SumoMessage[] = [];
let timesCleared = 0;

export const getCurrentBatch = (): readonly SumoMessage[] => batch;

/** What one person left behind must not leave the phone under the next one's consent. */
export function clearCurrentBatch() {
  batch = [];
  timesCleared++;
}

/** Also what is stored. A batch that filled up meanwhile would be stored after the clearing, so that goes first. */
export function clearLogs() {
  clearCurrentBatch();
  return clearAsyncStorageLogs();
}

/** After a factory reset there may be no more requests to fill a batch, so its record goes at once. */
const sendFactoryReset = (record: SumoMessage) =>
  sendToSUMO([
    {
      ...record,
      msgid: MSGID_PREFIX + ONBOARDING_MSGIDS.ONBOARDING,
      options: { ...record.options, operation: 'FACTORY_RESET_DEVICE' },
    },
  ]);

export function persistLogs(record: SumoMessage): void {
  if (record.options?.operation === 'performFactoryResetDevice' && isOptedInAndOnline()) {
    sendFactoryReset(record);
    return;
  }
  // One record that cannot be written would otherwise cost its whole batch.
  batch.push(JSON.parse(makeJson(record)));
  if (IS_ULO) countTowardsRssiCheck();
  sendNativeLogsIfDue();
  if (batch.length < LOG_BATCH_SIZE) return;

  const full = batch;
  batch = [];
  persistLogsForEmail(full);
  if (mayUpload()) {
    sendToSUMO(full);
    takeStoredLogs(sendToSUMO);
  } else storeBatch(full);
}

/** For a record that will be built later. It is dropped if the batch has been cleared by then, as by a sign-out. */
export function persistLater(): typeof persistLogs {
  const asked = timesCleared;
  return (record) => {
    if (asked === timesCleared) persistLogs(record);
  };
}
