// Makes up for what a sign-in could not read: when the network is back, and until a list of boxes has come.
import type { Task } from 'redux-saga';
import { call, delay, race, select, spawn, take } from 'typed-redux-saga';
import { getCurrentScene } from '@/navigation/nav';
import { isOnTheWayIn, SETUP_SCENES } from '@/navigation/setUp';
import type { Connection } from '@/platform/network-info/types';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { when } from '@/store/match';
import { memory } from '@/store/memory';
import { connectivityChanged, succeeded } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import { getAppLaunched, getIsOnline, getSelectedDeviceConnectionStatus, getToken } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { REQUEST } from '@/store/types/app/requests';
import { SESSION } from '@/store/types/app/session';
import { accepts, first, guarded } from '@/store/workflows/watch';
import { hasReadBoxes, loggedIn } from './signIn';
import { DELAYED_LOGIN } from './state';
import { readMissingLists } from './upkeep/missingLists';
import { tokenRenewed } from './upkeep/refreshToken';

/** A network that has just come up is given this long to hold. */
const NETWORK_SETTLED = 10_000;
/** Any other may be waking up with the phone. */
const NETWORK_AWAKE = 2000;

interface Network {
  readonly type: string;
  readonly since: number;
  /** What is under way there, which the next news of the same network must not cut short: answers may take long. */
  signIn?: Task;
  lists?: readonly ActionRecord[];
}

const network = memory<Network>(() => ({ type: '', since: 0 }));

/** A phone with a weak signal tells of its network every few seconds, which must not put everything off for ever. */
function timeToSettle(type: string) {
  if (type !== network.current.type) network.current = { type, since: performance.now() };
  return Math.max(NETWORK_AWAKE, network.current.since + NETWORK_SETTLED - performance.now());
}

function* untilEnded(requests: readonly ActionRecord[] = []) {
  while (requests.some((each) => underWay.has(each))) yield* take('*');
}

/** Makes up, once the network is back, for what could not be read without it. */
export function* logInComplete({ payload, meta }: { readonly payload: Connection; readonly meta: RequestMeta }) {
  const left = timeToSettle(payload.type);
  const here = network.current;
  if (meta.isColdStart || (hasReadBoxes.current && SETUP_SCENES.includes(getCurrentScene()))) return;
  // Whoever has opened the app without a network waits for it. A sign-in that comes too early is tried again by itself.
  const soon = (yield* select(getAppLaunched)) ? left : NETWORK_AWAKE;
  // A phone that wakes up may tell of a network that carries nothing for the first seconds.
  for (const pause of [soon, NETWORK_SETTLED]) {
    yield* delay(pause);
    if (!(yield* select(getIsOnline))) return;
    if (!(yield* select(getAppLaunched))) {
      if (!here.signIn?.isRunning()) here.signIn = yield* spawn(guarded(loggedIn), DELAYED_LOGIN);
      return;
    }
    yield* race([call(untilEnded, here.lists), delay(NETWORK_SETTLED)]);
    const others = new Set(underWay);
    yield* readMissingLists();
    here.lists = [...underWay].filter((each) => !others.has(each));
  }
}

/** Two tries fit into the five seconds after which a box that has not answered is called offline. */
const FIRST_PAUSE = 1500;
const LONGEST_PAUSE = 30_000;

const NEEDED_TO_START: readonly unknown[] = ['context', 'user', 'devices'];
const readFailed = when(REQUEST.ERRORED, ({ meta }) => NEEDED_TO_START.includes(meta?.path));

/**
 * The app has not reached the box yet, or has given it up because the list of boxes could not be read. On the way in, often
 * only that list leads on.
 */
const isStranded = (state: RootState) =>
  !!getToken(state) && (!getAppLaunched(state) || getSelectedDeviceConnectionStatus(state) === false || isOnTheWayIn());

/** Asks again until a list of boxes has come: ever more seldom, but at once with a fresh token or another network. */
function* retryLoggedIn() {
  for (let pause = FIRST_PAUSE; ; pause = Math.min(2 * pause, LONGEST_PAUSE)) {
    const { paused, renewed, connected } = yield* race({
      paused: delay(pause),
      renewed: take(accepts(tokenRenewed)),
      connected: take(accepts(connectivityChanged)),
      isOver: take([SESSION.LOGOUT_CLEAR_STATE, accepts(succeeded({ path: 'devices' }))]),
    });
    // With the end of the store, none of them comes.
    const isDue = paused || renewed || connected;
    if (!isDue || !(yield* select(isStranded))) return;
    if (!(yield* select(getIsOnline))) continue;
    const hasFailed = yield* loggedIn(DELAYED_LOGIN);
    if (!hasFailed) return;
  }
}

export const watchReadFailed = first(readFailed, retryLoggedIn);
