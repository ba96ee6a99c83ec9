import { fork, put } from 'typed-redux-saga';
import { getConnection, onConnectionChange } from '@/platform/network-info';
import { network } from '@/store/actions/app/connection';
import { requestSequence } from '@/store/requests/requestSequence';
import { NETWORK } from '@/store/types/app/connection';
import { everyEvent, guarded, latest } from '@/store/workflows/watch';
import { checkConfigURLExpiration } from '../start/serviceUrls';

export const watchConnectionRequested = latest(NETWORK.CONNECTIVITY_REQUEST, function* () {
  yield* fork(guarded(checkConfigURLExpiration));
  yield* requestSequence([getConnection], { activity: NETWORK.CONNECTIVITY_CHANGED, path: 'connection' });
});

/** Asks for the connection anew whenever the phone reports a change of it. */
export const watchConnectionChanged = everyEvent(onConnectionChange, function* () {
  yield* put(network.requestInternetConnectivityInfo());
});

export const connectionWatchers = [watchConnectionRequested, watchConnectionChanged];
