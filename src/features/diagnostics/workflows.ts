import { call, put, select, spawn } from 'typed-redux-saga';
import { clearCurrentBatch, clearLogs } from '@/net/logs/queue';
import { errorSumoMessage } from '@/net/logs/records';
import { crashReporter } from '@/platform/crash-reporter';
import { transfers } from '@/platform/transfers';
import { settingsActions } from '@/store/actions/app/settings';
import { localyticsEnabled } from '@/store/analytics/bridge';
import { hashPersonalData } from '@/store/analytics/digest';
import { namePersonAndBox } from '@/store/analytics/localyticsTagEvent';
import {
  getEolPipStatus,
  getHasConsent,
  getIsEndOfSupport,
  getIsPipEnabled,
  getPreviousIsPipEnabled,
  getSelectedDeviceId,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { ERROR } from '@/store/types/app/diagnostics';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { every, guarded, latest } from '@/store/workflows/watch';
import { isUserReceived } from './state';
import { createLogFileAndEmail } from './supportFile';

const crashReporterSetup = guarded(function* () {
  const userId = yield* select(getUserId);
  const deviceId = yield* select(getSelectedDeviceId);
  if (!userId) throw new Error('The crash reporter has nobody to name');
  yield* call(crashReporter.setUserId, hashPersonalData(userId));
  yield* call(crashReporter.setAttributes, { device: deviceId ? hashPersonalData(deviceId) : '' });
});

/** Lets the crash reporter follow the consent, and tells it the person and the box of the moment. */
export const crashReporterConfig = guarded(function* () {
  yield* call(crashReporter.setCollectionEnabled, yield* select(getHasConsent));
  // Asked again, because the person may have signed out while the reporter was loading.
  if (yield* select(getHasConsent)) yield* spawn(crashReporterSetup);
});

/** Lets everything that depends on the consent follow it. `before` is the answer that held until now. */
export const followConsent = guarded(function* (before?: boolean | null) {
  const hasConsent = !!(yield* select(getIsPipEnabled));
  // What was recorded under a no stays on the phone.
  if (hasConsent && before === false) yield* call(clearLogs);
  yield* call(localyticsEnabled, hasConsent);
  // Whoever was named earlier has been forgotten by a no.
  yield* namePersonAndBox();
  yield* spawn(crashReporterConfig);
  transfers.toggleSumoLogEnabled(hasConsent);
});

function* onAccountRead() {
  const before = yield* select(getPreviousIsPipEnabled);
  if ((yield* select(getIsPipEnabled)) !== before) yield* followConsent(before);
}

/** What the last run recorded under a no must not leave the phone under a yes that was said elsewhere since. */
function* dropRecordsOfNo({ payload: restored }: { readonly payload: unknown }) {
  if (getIsPipEnabled(restored as RootState) === false) yield* call(clearLogs);
}

/** A consent ends with its session. Only the yes saved at the end of support goes on counting views of that notice. */
function* withdrawConsent() {
  yield* call(clearCurrentBatch);
  const isStillCounted = (yield* select(getIsEndOfSupport)) && (yield* select(getEolPipStatus));
  if (!isStillCounted) yield* call(localyticsEnabled, false);
  yield* call(crashReporter.setCollectionEnabled, false);
  transfers.toggleSumoLogEnabled(false);
}

function* sendErrorToSumo({ payload }: { readonly payload: unknown }) {
  try {
    if (payload) yield* call(errorSumoMessage, payload);
  } catch {
    // To report this failure would start the next report.
  }
}

function* sendLogs() {
  yield* put(settingsActions.onSendLogs());
  yield* call(createLogFileAndEmail);
}

export const watchSendErrorToSumo = latest(ERROR.CAUGHT, sendErrorToSumo);
export const watchUserReceivedAndUpdatePip = every(isUserReceived, onAccountRead);

export const diagnosticsWatchers = [
  watchSendErrorToSumo,
  watchUserReceivedAndUpdatePip,
  every(REHYDRATE.DONE, dropRecordsOfNo),
  every(SESSION.LOGOUT_CLEAR_STATE, withdrawConsent),
  latest(SETTINGS.SEND_LOGS_PRESSED, sendLogs),
];
