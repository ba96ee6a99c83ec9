import type { Task } from 'redux-saga';
import { call, delay, join, put, race, select, spawn, take } from 'typed-redux-saga';
import {
  APP_STATE,
  DELAY_AFTER_REFRESH_TOKEN_UPDATED_TO_CHECK_NETWORK,
  TIMEOUT_TOKEN_REFRESH,
} from '@/config/constants';
import { refreshToken as askForToken } from '@/net/endpoints/cloud/identity';
import { messageOf, RefusedByPage, statusOf, timeoutWrapper } from '@/net/http/errors';
import { isTokenExpired, refreshEnded } from '@/net/http/tokens';
import { logSignIn } from '@/net/logs/records';
import { isRecent } from '@/platform/clock';
import { action } from '@/store/actions/action';
import { network } from '@/store/actions/app/connection';
import { request } from '@/store/actions/app/requests';
import { session } from '@/store/actions/app/session';
import { memory } from '@/store/memory';
import { connectivityChanged, errored, succeeded } from '@/store/requests/outcomes';
import { getCurrentAppState, getIsOnline, getIsSigningOut, getRefreshToken, getToken } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { NAV } from '@/store/types/app/navigation';
import { SESSION } from '@/store/types/app/session';
import { accepts, guarded, latest } from '@/store/workflows/watch';
import { runSequence } from '../steps';

const META = { activity: SESSION.REFRESH_TOKEN, auth0UiLogin: true, path: 'token' };
const UNKNOWN_TOKEN = 'Unknown or invalid refresh token.';
const REFUSING: readonly unknown[] = [400, 401, 403];
const REFUSALS_BORNE = 2;
/** How long a service that is down, busy or out of reach is left alone. */
const REST = 30_000;

export const tokenRenewed = succeeded(META);

const refusals = memory(() => 0);
/** The grant that is under way serves everybody who asks meanwhile. */
let granting: { readonly refreshToken: string; readonly task: Task } | undefined;
/** The refresh token for which the service is being left alone. */
let resting: string | undefined;

/** A session that is ending gets no new token, and no refusal ends it once more. */
const getLiveRefreshToken = (state: RootState) => (getIsSigningOut(state) ? undefined : getRefreshToken(state));

function* untilConnected(isConnected: boolean) {
  while ((yield* select(getIsOnline)) !== isConnected) yield* take(accepts(connectivityChanged));
}

type Asked = ReturnType<typeof askForToken>;

const outcomeOf = (asked: Asked) =>
  asked.then(
    (credentials) => ({ credentials, error: undefined }),
    (error: unknown) => ({ credentials: undefined, error }),
  );

/** Takes the new token however late it comes, because the service may have replaced the refresh token with it. */
function* takeToken(refreshToken: string, asked: Asked) {
  const { credentials } = yield* call(outcomeOf, asked);
  if (!credentials || (yield* select(getLiveRefreshToken)) !== refreshToken) return;
  const former = yield* select(getToken);
  yield* put(request.onSuccess(credentials, META));
  refreshEnded(credentials.id_token, former);
}

function* renew(refreshToken: string, source: string) {
  const asked = askForToken(refreshToken);
  const { answer } = yield* race({
    answer: call(outcomeOf, timeoutWrapper(TIMEOUT_TOKEN_REFRESH, asked)),
    isOffline: call(untilConnected, false),
  });
  if (granting?.refreshToken === refreshToken) granting = undefined;
  const taking = yield* spawn(guarded(takeToken), refreshToken, asked);
  // After a sign-out the answer, good or bad, belongs to nobody.
  if (!answer || (yield* select(getLiveRefreshToken)) !== refreshToken) return refreshEnded();
  const { credentials, error } = answer;
  if (credentials) return yield* join(taking);

  const message = messageOf(error) ?? String(error);
  logSignIn('tokenRefreshFailed', { error: message, source, isTokenExpired: isTokenExpired() });
  if (message.includes(UNKNOWN_TOKEN)) {
    yield* put(action(NAV.TO_FORCED_SIGN_OUT));
    yield* put(session.onLogout());
  } else yield* put(request.onError(error, { ...META, error: message }));
  refreshEnded();
}

/** Trades a refresh token for a fresh token. The outcome reaches the store even if the caller is cancelled. */
export function* getNewToken(refreshToken: string | undefined, source: string) {
  const isLive = refreshToken && refreshToken === (yield* select(getLiveRefreshToken));
  if (!isLive || refreshToken === resting || !(yield* select(getIsOnline))) return refreshEnded();
  if (granting?.refreshToken !== refreshToken) {
    granting = { refreshToken, task: yield* spawn(guarded(renew), refreshToken, source) };
  }
  yield* join(granting.task);
}

/** Requests that find the token expired come in bursts; one refresh serves them all. */
function* getNewTokenOnUnauthorized() {
  if (yield* select(getIsSigningOut)) return refreshEnded();
  const refused = yield* select(getToken);
  // Android runs no timer while the app is away.
  if ((yield* select(getCurrentAppState)) === APP_STATE.ACTIVE) yield* delay(1000);
  if ((yield* select(getToken)) !== refused) return refreshEnded();
  yield* getNewToken(yield* select(getRefreshToken), 'getNewTokenOnUnauthorized');
}

/** For so long after the phone has told its network, as on each return, that may still carry nothing. */
const UNTIL_AWAKE = 10_000;
/** The box refuses everything until there is a token, so a network that wakes up is tried again this soon. */
const WHILE_WAKING = 1000;

/** When the phone has last told its network, and when it last did so after a pause. */
let networkToldAt = 0;
let networkWokeAt = 0;

/** A phone with a weak signal tells its network every few seconds, and would else be taken to wake up for ever. */
function noteNetwork() {
  if (!isRecent(networkToldAt, REST)) networkWokeAt = Date.now();
  networkToldAt = Date.now();
}

/** A phone without a network has asked nobody, and asks as soon as it has one again. */
function* restAfter(failure: unknown, refreshToken?: string) {
  resting = refreshToken;
  try {
    if (statusOf(failure) !== undefined) yield* race([delay(REST), call(untilConnected, false)]);
    else {
      // No reply came at all: the network may carry nothing yet, and the next one may do.
      const pause = isRecent(networkWokeAt, UNTIL_AWAKE) ? WHILE_WAKING : REST;
      yield* race([delay(pause), take(accepts(connectivityChanged))]);
    }
  } finally {
    resting = undefined;
  }
  yield* untilConnected(true);
}

/** Any other failure is the network's or the service's. */
const isAboutSession = (failure: unknown) =>
  REFUSING.includes(statusOf(failure)) && !(failure instanceof RefusedByPage);

function* waitAndForRefreshTokenAndLogout({ payload: failure }: { readonly payload: unknown }) {
  const source = 'waitAndForRefreshTokenAndLogout';
  const refreshToken = yield* select(getRefreshToken);
  if (!isAboutSession(failure)) {
    const { isOver } = yield* race({
      rested: call(restAfter, failure, refreshToken),
      isOver: take([SESSION.LOGOUT_CLEAR_STATE, accepts(tokenRenewed)]),
    });
    if (isOver) return;
  } else if (++refusals.current > REFUSALS_BORNE) {
    logSignIn('forceLogOutOnTokenRefreshError', { source, isTokenExpired: isTokenExpired() });
    return yield* put(session.onLogout());
  }
  yield* getNewToken(refreshToken, source);
}

/** Makes up for the refreshes that were not even tried without a network. */
function* renewOnceConnected() {
  noteNetwork();
  if (isTokenExpired()) yield* getNewToken(yield* select(getRefreshToken), 'connected');
}

function* refreshNetworkInfo() {
  yield* delay(DELAY_AFTER_REFRESH_TOKEN_UPDATED_TO_CHECK_NETWORK);
  yield* put(network.requestInternetConnectivityInfo());
}

export const watchForUnauthorizedAndGetNewToken = latest(SESSION.REFRESH_TOKEN, getNewTokenOnUnauthorized);
export const watchConnectedWithOldToken = latest(connectivityChanged, renewOnceConnected);
export const watchForRefreshTokenError = latest(errored(META), waitAndForRefreshTokenAndLogout);
export const watchForNewTokenRefreshed = latest(tokenRenewed, refreshNetworkInfo);
export const watchForNewTokenRenewAllData = latest(tokenRenewed, () => runSequence(['getUSBInfo']));
