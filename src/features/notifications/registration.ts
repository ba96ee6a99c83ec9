// Tells the cloud which phone is to get a person's notifications. The sign-out takes it back.
import { call, delay, race, type SagaGenerator, select } from 'typed-redux-saga';
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import { getLocalInitials } from '@/i18n/currentLanguage';
import {
  deRegisterUser,
  getClientGUID,
  registerUserIdToClientGUID,
  setAppBadgeCounter,
} from '@/net/endpoints/cloud/clients';
import { refreshToken as renewToken } from '@/net/endpoints/cloud/identity';
import { statusOf } from '@/net/http/errors';
import { isGone, writeOrLook } from '@/net/http/lostAnswers';
import { push } from '@/platform/push';
import { getToldPhone, saveToldPhone } from '@/storage/appLanguage';
import {
  type EndedSession,
  forgetEndedSession,
  getEndedSession,
  keepEndedSession,
  reduceEndedSession,
} from '@/storage/endedSession';
import { inTurn } from '@/storage/inTurn';
import { store } from '@/store/access';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import * as selectors from '@/store/selectors';
import { UI } from '@/store/types/app/ui';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { guarded } from '@/store/workflows/watch';
import { optInIfFree, toggleOneSignal } from './push';

function* getCredentials() {
  return [(yield* select(selectors.getClientService)) ?? '', (yield* select(selectors.getToken)) ?? ''] as const;
}

const LEAVING_LIMIT = 10_000;

/** A token that has run out is renewed once. */
async function leave(service: string, { clientId = '', idToken = '', refreshToken }: EndedSession) {
  const end = (token: string) =>
    deRegisterUser(service, token, clientId, ONESIGNAL.ON_DEREGISTERED_USER_ID).catch(isGone);
  try {
    await end(idToken);
  } catch (failure) {
    if (statusOf(failure) !== 401 || !refreshToken) throw failure;
    await end((await renewToken(refreshToken)).id_token);
  }
}

/** The cloud takes neither token any more, and will not take them later. */
const REFUSALS: readonly unknown[] = [400, 401, 403];

const canLeave = (ended: EndedSession | null): ended is EndedSession =>
  !!ended?.clientId && !!(ended.idToken || ended.refreshToken);

/** The cloud keeps what it hears last. Each call goes on after the sign-out, which does not wait long for it. */
const afterEarlierOnes = <Result>(call: () => Promise<Result>) => inTurn('binding', call);

async function unbind(service: string, known?: EndedSession) {
  const ended = known ?? (await getEndedSession());
  if (!canLeave(ended)) return;
  try {
    await leave(service, ended);
    await reduceEndedSession(ended);
  } catch (failure) {
    if (REFUSALS.includes(statusOf(failure))) await reduceEndedSession(ended, { clientId: ended.clientId });
    throw failure;
  }
}

/** Takes the phone off the notifications of whoever signs out now, or did so while the cloud was out of reach. */
export function* deregister(known?: EndedSession) {
  if (!canLeave(known ?? (yield* call(getEndedSession)))) return;
  const service = (yield* select(selectors.getClientService)) ?? '';
  const leaving = () => afterEarlierOnes(() => unbind(service, known));
  yield* requestSequence([leaving], { activity: ONESIGNAL.ON_DEREGISTERED_USER_ID });
}

/** Both calls of a registration are noted under it, so that it is known whether one has failed. */
const path = ONESIGNAL.ON_REGISTER_USER_ID;

const toTell = (pushToken = '') => `${getLocalInitials()} ${pushToken}`;

/** Tells the cloud of this phone, and so in which language it is to word the notifications. */
function* describePhone(activity: string): SagaGenerator<void> {
  const [service, token] = yield* getCredentials();
  const pushToken = yield* select(selectors.getOneSignalPushToken);
  // The cloud would take an empty one for the phone's new address. The next return to the app tries again.
  if (!pushToken || !token) return;
  const told = toTell(pushToken);
  const description = [getClientGUID, service, token, pushToken, `${ONESIGNAL.ON_IDS_AVAILABLE}_V2`] as const;
  if (!hasSucceeded(yield* requestSequence(description, { activity, path }))) return;
  yield* call(saveToldPhone, told);
  // Whoever has chosen another one meanwhile was not heard.
  if (told !== toTell(pushToken)) yield* describePhone(UI.LANGUAGE_SET);
}

export function* clientRegistration() {
  // Whoever was here before goes first: later, the cloud would take the phone off the notifications of the next person.
  yield* race([call(guarded(deregister)), delay(LEAVING_LIMIT)]);
  yield* call(optInIfFree);
  if (!(yield* select(selectors.getOneSignalPushToken)) || !(yield* select(selectors.getOneSignalUserId))) return;
  yield* describePhone(ONESIGNAL.ON_IDS_AVAILABLE);
}

/**
 * Tells the cloud when a registered phone speaks another language or has another address, as after an update of its system.
 * It stays bound to the person, so nothing else begins anew.
 */
export function* followPhone() {
  const isRegistered = !!(yield* select(selectors.getClientId));
  const pushToken = yield* select(selectors.getOneSignalPushToken);
  if (isRegistered && (yield* call(getToldPhone)) !== toTell(pushToken)) yield* describePhone(UI.LANGUAGE_SET);
}

/** For whoever has signed in before the phone had its ids, or whose registration has failed or was cut short. */
export function* catchUpOnRegistration() {
  if ((yield* select(selectors.getToken)) && !(yield* select(selectors.getClientId))) yield* clientRegistration();
}

const isSignedIn = (refreshToken?: string) => {
  const state = store.getState();
  return !selectors.getIsSigningOut(state) && selectors.getRefreshToken(state) === refreshToken;
};

/** Whoever has signed out before the cloud answers is taken off again. */
async function bind(service: string, session: EndedSession, subscription: string, clientGuid: string) {
  const { idToken = '', refreshToken } = session;
  const activity = ONESIGNAL.ON_REGISTER_USER_ID;
  const register = () => registerUserIdToClientGUID(service, idToken, subscription, clientGuid, activity);
  // Without its reply the phone would be bound, and nobody could take it off again.
  const client = await writeOrLook(register, register);
  if (isSignedIn(refreshToken)) {
    // The phone is this person's now, whatever was left of the one before.
    await forgetEndedSession();
    toggleOneSignal(true);
  } else {
    const ended = { ...session, clientId: client.clientId };
    await keepEndedSession(ended);
    await unbind(service, ended);
  }
  return client;
}

export function* registerPlayerId() {
  const clientGuid = yield* select(selectors.getClientGuid);
  if (!clientGuid) return;
  const [service, idToken] = yield* getCredentials();
  const subscription = (yield* select(selectors.getOneSignalUserId)) ?? '';
  const session = { idToken, refreshToken: yield* select(selectors.getRefreshToken) };
  const binding = () => afterEarlierOnes(() => bind(service, session, subscription, clientGuid));
  yield* requestSequence([binding], { activity: ONESIGNAL.ON_REGISTER_USER_ID, path });
}

/** The push service keeps a count of its own, and would go on from there with the next notification. */
export function* onClearNotifications() {
  const subscription = yield* select(selectors.getOneSignalUserId);
  yield* call(push.setBadgeNumber, 0);
  const meta = { activity: NOTIFICATION_EVENT_TYPE.BADGE_COUNT_SET, path: 'onClearNotifications' };
  if (subscription) yield* requestSequence([setAppBadgeCounter, subscription, 0, 'SetTo'], meta);
}
