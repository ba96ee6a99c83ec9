import { eventChannel } from 'redux-saga';
import { call, fork, put, takeEvery } from 'typed-redux-saga';
import { getConnection, onConnectionChange } from '@/platform/network-info';
import { network } from '@/store/actions/app/connection';
import { requestSequence } from '@/store/requests/requestSequence';
import { NETWORK } from '@/store/types/session';
import { guarded, latest } from '@/store/workflows/watch';
import { checkConfigURLExpiration } from '../start/serviceUrls';

export const watchConnectionRequested = latest(NETWORK.CONNECTIVITY_REQUEST, function* () {
  yield* fork(guarded(checkConfigURLExpiration));
  yield* requestSequence([getConnection], { activity: NETWORK.CONNECTIVITY_CHANGED, path: 'connection' });
});

const connectionChanges = () => eventChannel<true>((emit) => onConnectionChange(() => emit(true)));

/** Asks for the connection anew whenever the phone reports a change of it. */
export function* watchConnectionChanged() {
  const changes = yield* call(connectionChanges);
  yield* takeEvery(changes, function* () {
    yield* put(network.requestInternetConnectivityInfo());
  });
}
