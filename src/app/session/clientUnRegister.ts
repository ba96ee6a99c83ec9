import { all, call, delay, put, race, select } from 'typed-redux-saga';
import { deRegisterUser } from '@/net/endpoints/cloud/clients';
import { clearCurrentBatch } from '@/net/logs/queue';
import { clearAsyncStorageLogs } from '@/net/logs/storedLogs';
import { transfers } from '@/platform/transfers';
import { session } from '@/store/actions/app/session';
import { requestSequence } from '@/store/requests/requestSequence';
import { getClientId, getClientService, getToken } from '@/store/selectors';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { guarded } from '@/store/workflows/watch';

/** Whatever the cloud does, nobody stays signed in longer than this. */
const PATIENCE = 10_000;

function* deregister() {
  const clientId = yield* select(getClientId);
  if (!clientId) return;
  const service = (yield* select(getClientService)) ?? '';
  const token = (yield* select(getToken)) ?? '';
  const activity = ONESIGNAL.ON_DEREGISTERED_USER_ID;
  yield* requestSequence([deRegisterUser, service, token, clientId, activity], { activity });
}

function* clearLogs() {
  // A batch that filled up meanwhile would be stored after the clearing, and leave under the next person's consent.
  yield* call(clearCurrentBatch);
  yield* call(clearAsyncStorageLogs);
}

/**
 * Stops the person's notifications to this phone, and removes unfinished uploads from their boxes, while their token is
 * still there. Then it ends the session.
 */
export function* clientUnRegister() {
  yield* race([all([call(guarded(deregister)), call(transfers.logout)]), delay(PATIENCE)]);
  yield* guarded(clearLogs)();
  yield* put(session.onLogoutClearState());
}
