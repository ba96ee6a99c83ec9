// While the app is away, owners may let the person into a box, take theirs from them or hand one over. Others may join it.
import { call, delay, put, select, spawn } from 'typed-redux-saga';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { isOpen } from '@/navigation/nav';
import { getAppState } from '@/platform/app-state';
import { untilInFront } from '@/platform/untilInFront';
import { network } from '@/store/actions/app/connection';
import { appBecomes } from '@/store/match';
import { connectivityChanged, hasErrored, hasSucceeded } from '@/store/requests/outcomes';
import { getDevices, getIsOnline, hasApprovedDevice } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { REHYDRATE } from '@/store/types/app/session';
import { every, first, guarded, untilReset } from '@/store/workflows/watch';
import { updateDevices } from '../connection/deviceList';
import { refreshUsers } from '../device/users';
import { loggedIn } from '../session/signIn';
import { DELAYED_LOGIN } from '../session/state';

/** In milliseconds. The network of a phone that wakes up may carry nothing for the first seconds. */
const BEFORE_TRIES = [0, 2000, 10_000];

/** They read the people as they open. Of a notification that comes while the app is away it hears only if that is tapped. */
const PAGES_OF_PEOPLE: readonly SceneKey[] = [sceneKeys.familyDetails, sceneKeys.users];

/** The app has been away since the boxes were read. */
let isOutdated = false;

function getStanding(state: RootState) {
  if (hasApprovedDevice(state)) return 'let in';
  return getDevices(state).length > 0 ? 'waiting' : 'without a box';
}

function* readAgain() {
  for (const pause of BEFORE_TRIES) {
    yield* delay(pause);
    if (!isOutdated || getAppState() !== 'active' || !(yield* select(getIsOnline))) return;
    const before = yield* select(getStanding);
    isOutdated = false;
    const list = yield* updateDevices();
    isOutdated ||= hasErrored(list);
    // The update leads nowhere. Whoever is let in now, or waits for that, is led on as after a sign-in.
    const hasChanged = before !== (yield* select(getStanding));
    if (hasSucceeded(list) && list.payload.length > 0 && hasChanged) yield* loggedIn(DELAYED_LOGIN);
    if (hasSucceeded(list) && PAGES_OF_PEOPLE.some(isOpen)) yield* spawn(guarded(refreshUsers));
  }
}

export const boxesAfterAbsenceWatchers = [
  every(appBecomes('background'), function* () {
    isOutdated = true;
  }),
  // The phone may start the app for the backup, hours or days before anybody opens it, which then is no return.
  every(REHYDRATE.DONE, function* () {
    if (getAppState() !== 'background') return;
    isOutdated = true;
    yield* call(untilInFront);
    yield* put(network.requestInternetConnectivityInfo());
  }),
  // The phone tells its network on each return.
  first(connectivityChanged, untilReset(readAgain)),
];
