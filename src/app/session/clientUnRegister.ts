import { call, delay, race } from 'typed-redux-saga';
import { deregister } from '@/features/notifications/registration';
import { clearLogs } from '@/net/logs/queue';
import { type EndedSession, reduceEndedSession } from '@/storage/endedSession';
import { connectivityChanged } from '@/store/requests/outcomes';
import { guarded, latest } from '@/store/workflows/watch';

/** Whatever the cloud does, nobody stays signed in longer than this. */
export const PATIENCE = 10_000;

/** Ends with what the person leaves in the cloud and in the logs. */
export function* clientUnRegister(ended: EndedSession) {
  yield* race([call(guarded(deregister), ended), delay(PATIENCE)]);
  yield* call(clearLogs);
  if (!ended.clientId) yield* call(reduceEndedSession, ended);
}

/** The phone tells its network also at a start and on a return to the app. */
export const watchPhoneStillBound = latest(connectivityChanged, () => deregister());
