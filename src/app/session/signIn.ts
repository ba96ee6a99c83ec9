// From the hosted sign-in page, or a stored session, to the list of the person's boxes.
import { call, cancel, delay, fork, put, race, type SagaGenerator, select, spawn, take } from 'typed-redux-saga';
import { AUTH0_MSGS, LOGGED_OUT } from '@/config/constants';
import { IS_CRH } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { readAccount } from '@/features/diagnostics/agreements';
import { isOpen, navToScene } from '@/navigation/nav';
import { isOnTheWayIn, SETUP_SCENES } from '@/navigation/setUp';
import { authorize } from '@/net/endpoints/cloud/identity';
import { getUserCountryRegion } from '@/net/endpoints/cloud/registry';
import { messageOf, timeoutWrapper } from '@/net/http/errors';
import { isTokenExpired } from '@/net/http/tokens';
import { logSignIn } from '@/net/logs/records';
import { saveUserName } from '@/storage/person';
import { type RequestMeta, request } from '@/store/actions/app/requests';
import { session } from '@/store/actions/app/session';
import { memory } from '@/store/memory';
import { connectivityChanged, hasErrored, hasSucceeded, succeeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getAuthRedirectUrl,
  getAuthService,
  getConnectionType,
  getDeviceService,
  getDevices,
  getIsOnline,
  getIsSigningOut,
  getLanguage,
  getRefreshToken,
  getSessionId,
  getToken,
  getUserId,
  getUserMetadata,
  getUserName,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { UserRecord } from '@/store/state/app/users';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { accepts, latest, throttled } from '@/store/workflows/watch';
import { isOnAccessPoint } from '../connection/addressChoice';
import { checkNewDeviceUrl, readDevices } from '../connection/deviceList';
import { checkContext } from '../start/serviceUrls';
import { getNewToken } from './upkeep/refreshToken';

const SIGN_IN = { activity: SESSION.LOGIN_PRESSED, path: 'session', auth0UiLogin: true };

const knowsServices = (state: RootState) => !!getAuthService(state) && !!getDeviceService(state);

/** Without the addresses of the cloud a token leads nowhere, so they are fetched before anybody types a password. */
function* requireServices() {
  if (!(yield* select(knowsServices))) yield* checkContext();
  if (!(yield* select(knowsServices))) throw new Error('The addresses of the cloud cannot be fetched');
}

/** Yields the tokens of whoever gets past the hosted page, and null when they close it. `wait` is shown meanwhile. */
export function* passHostedPage(wait: RequestMeta, language: string, hint?: 'signup') {
  yield* requireServices();
  const redeem = yield* call(authorize, language, yield* select(getAuthRedirectUrl), hint);
  // On an iPhone the wait has ended: a question of the phone over the page, such as for a password, counts as a return.
  if (redeem) yield* put(request.onStart(wait));
  return redeem && (yield* call(redeem));
}

function* signIn() {
  logSignIn('userSelectLogin', { action: 'userLogIn' });
  yield* put(request.onStart(SIGN_IN));
  try {
    const credentials = yield* passHostedPage(SIGN_IN, yield* select(getLanguage));
    if (credentials) logSignIn('tokenReceived', { action: 'userLoggedIn' });
    else logSignIn('loginCancelledByUser', { action: AUTH0_MSGS.a0SessionUserCancelled });
    yield* put(credentials ? request.onSuccess(credentials, SIGN_IN) : request.onCancel(SIGN_IN));
  } catch (error) {
    const isStray = messageOf(error) === 'a0.state.invalid';
    logSignIn(isStray ? 'loginFailedInvalidState' : 'loginFailed', { error: messageOf(error) });
    if (!isStray) navToScene(sceneKeys.createAccountA0Failed);
    yield* put(request.onError(error, { ...SIGN_IN, error }));
  }
}

/** A session that has lost its token is ended, and one that is ending has none to give. */
export function* tokenOrSignOut() {
  if (yield* select(getIsSigningOut)) return undefined;
  const token = yield* select(getToken);
  if (!token && (yield* select(getSessionId)) !== LOGGED_OUT) yield* put(session.onLogout());
  return token;
}

function leaveFor(scene: SceneKey, why: string) {
  // There every read fails, which says nothing about the person, and they would lose their set-up.
  if (isOnAccessPoint()) return;
  logSignIn(scene, { action: `${why} on loggedIn, navToScene(${scene})`, source: 'loggedIn' });
  navToScene(scene);
}

/** With what is stored of a person the app reaches their box, and a slow identity service must not hold up the photos. */
const KNOWN_USER_LIMIT = 10_000;
/** A sign-in has nothing else to go on with, but says within half a minute how things stand. */
const NEW_USER_LIMIT = 25_000;
const readWithin =
  (limit: number): typeof readAccount =>
  (...call) =>
    timeoutWrapper(limit, readAccount(...call));

function* readRegion() {
  const activity = SESSION.GET_USER_COUNTRY_REGION;
  yield* requestSequence([getUserCountryRegion, (yield* select(getDeviceService)) ?? '', activity], { activity });
}

/** Until then a set-up that is open may be the wrong page: a start without a network cannot know who has a box. */
export const hasReadBoxes = memory(() => false);

function* readList(msgid: string, meta: RequestMeta) {
  const list = yield* readDevices(msgid, meta);
  if (hasSucceeded(list)) hasReadBoxes.current = true;
  return list;
}

/** The list of boxes for somebody whose account has just been made or completed. */
export function* devices() {
  return yield* readList(`${SESSION.LOGIN}_devices`, { activity: SESSION.LOGIN, path: 'devices', hasName: true });
}

/**
 * Opens the page that tells of the failure. Its only button signs out, so it is for those alone who can do nothing but wait for
 * their boxes. Anybody else is led on by the list that comes at last.
 */
function* leaveForFailure(why: string, isCloudReached = false) {
  if (hasReadBoxes.current) return;
  // A start opens the set-up for whoever has no box stored. In the Wi-Fi of a new box, from which no cloud is reached, they
  // are right there. Anywhere else they may have had a box for years, which the set-up would have them reset.
  const isMisled = isCloudReached && SETUP_SCENES.some(isOpen);
  if (isOnTheWayIn() && !isMisled) return;
  if ((yield* select(getDevices)).length === 0) leaveFor(sceneKeys.createAccountA0Failed, why);
}

/** Yields whether the identity service has told their name. */
function* checkName(record: UserRecord | undefined) {
  // A failed read says nothing about the person. What is stored of them is enough to reach their box.
  const name = record ? record.user_metadata?.first_name : yield* select(getUserName);
  if (!name) leaveFor(sceneKeys.addUserNameA0, 'NO first_name detected');
  else if (record) void saveUserName((yield* select(getUserName)) ?? name);
  return !!record && !!name;
}

/** A registry that has failed is asked once more. */
function* readBoxes(msgid: string, meta: RequestMeta) {
  const list = yield* readList(msgid, meta);
  if (hasErrored(list)) return yield* readList(msgid, meta);
  if (hasSucceeded(list)) yield* checkNewDeviceUrl(list.payload);
  return list;
}

/** Yields whether a service has failed, and nothing when a request was cut short. */
function* readPerson(auth: string, token: string, activity: string | undefined) {
  const label = activity ?? 'COLD_START';
  const shown = yield* select(getUserMetadata);
  const readUser = readWithin((yield* select(getUserId)) ? KNOWN_USER_LIMIT : NEW_USER_LIMIT);
  const user = yield* requestSequence([readUser, auth, token, `${label}_user`], { activity, path: 'user', shown });
  if (wasCancelled(user)) return undefined;
  const hasName = yield* checkName(hasSucceeded(user) ? user.payload : undefined);
  if (!(yield* select(getUserId))) return true;

  const list = yield* readBoxes(`${label}_devices`, { activity, path: 'devices', hasName });
  if (wasCancelled(list)) return undefined;
  // Whoever is asked for their name is led on by no list that was read without their account.
  if (!hasErrored(list)) return hasErrored(user) && isOpen(sceneKeys.addUserNameA0);
  yield* leaveForFailure('device req failed', hasSucceeded(user));
  return true;
}

/**
 * Reads who the person is and which boxes they have. Without an activity it is the start of an app already signed in.
 * Yields true when a service failed, so that another try may get further.
 */
export function* loggedIn(activity?: string): SagaGenerator<boolean> {
  if (!(yield* tokenOrSignOut())) return false;
  const isOnline = yield* select(getIsOnline);
  if (isOnline && !(yield* select(knowsServices))) yield* checkContext();
  const auth = yield* select(getAuthService);
  const token = yield* select(getToken);
  if (!isOnline || !auth || !token) {
    // Whoever shows a spinner for this read must learn that it will not come.
    yield* put(request.onCancel({ activity, path: 'user' }));
    return !!isOnline && !!token;
  }
  if (IS_CRH) yield* spawn(readRegion);
  // A switch to another box cuts every request short, and this begins anew. After a sign-out it goes no further.
  return (yield* readPerson(auth, token, activity)) ?? (yield* loggedIn(activity));
}

/** After this long a sign-in has failed for whoever waits. A late answer still leads on, from the page that says so. */
const SIGN_IN_LIMIT = 30_000;

function* goOnAfterHostedPage() {
  const complaint = yield* fork(function* () {
    yield* delay(SIGN_IN_LIMIT);
    yield* leaveForFailure('no answer');
  });
  yield* loggedIn(SESSION.LOGIN);
  yield* cancel(complaint);
}

/** How long the phone may take to tell its network. After that the app tries as if there were one. */
const NETWORK_TOLD = 3000;

function* untilNetworkIsTold() {
  if ((yield* select(getConnectionType)) !== null) return;
  yield* race([take(accepts(connectivityChanged)), delay(NETWORK_TOLD)]);
}

/** The start of the app: the cloud's addresses, and for somebody signed in a fresh token, the person and their boxes. */
export function* continueSession() {
  const isSignedIn = !!(yield* tokenOrSignOut());
  if (isSignedIn) yield* untilNetworkIsTold();
  yield* checkContext();
  if (!isSignedIn) return;
  if (isTokenExpired()) yield* getNewToken(yield* select(getRefreshToken), 'appStart');
  yield* loggedIn();
}

export const watchLoginPressed = latest(SESSION.LOGIN_PRESSED, signIn);
export const watchAuth0LoginSuccess = latest(succeeded({ activity: SESSION.LOGIN_PRESSED }), goOnAfterHostedPage);
export const watchRequestRefreshSettings = throttled(5000, SETTINGS.REFRESH_REQUESTED, () =>
  loggedIn(SETTINGS.REFRESHING),
);
