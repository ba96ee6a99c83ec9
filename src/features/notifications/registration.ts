// Tells the cloud which phone is to get a person's notifications. The sign-out takes it back.
import { call, delay, race, select } from 'typed-redux-saga';
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import {
  deRegisterUser,
  getClientGUID,
  registerUserIdToClientGUID,
  setAppBadgeCounter,
} from '@/net/endpoints/cloud/clients';
import { refreshToken as renewToken } from '@/net/endpoints/cloud/identity';
import { statusOf } from '@/net/http/errors';
import { push } from '@/platform/push';
import type { EndedSession } from '@/storage/endedSession';
import { hasErrored } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import * as store from '@/store/selectors';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { toggleOneSignal } from './push';

function* getCredentials() {
  return [(yield* select(store.getClientService)) ?? '', (yield* select(store.getToken)) ?? ''] as const;
}

let leaving: Promise<unknown> = Promise.resolve();
const LEAVING_LIMIT = 10_000;

const leave = (...client: Parameters<typeof deRegisterUser>) => {
  const left = deRegisterUser(...client);
  leaving = left.catch(() => {});
  return left;
};

export function* clientRegistration() {
  toggleOneSignal(true);
  // A sign-out does not wait long for the cloud, which would then take the phone off the next person's notifications.
  yield* race([call(() => leaving), delay(LEAVING_LIMIT)]);
  const pushToken = yield* select(store.getOneSignalPushToken);
  if (!pushToken || !(yield* select(store.getOneSignalUserId))) return;
  const [service, token] = yield* getCredentials();
  const activity = ONESIGNAL.ON_IDS_AVAILABLE;
  yield* requestSequence([getClientGUID, service, token, pushToken, `${activity}_V2`], { activity });
}

/** For whoever has signed in before the phone had its ids, or whose registration has failed. */
export function* catchUpOnRegistration() {
  if ((yield* select(store.getToken)) && !(yield* select(store.getClientId))) yield* clientRegistration();
}

export function* registerPlayerId() {
  const clientGuid = yield* select(store.getClientGuid);
  if (!clientGuid) return;
  const [service, token] = yield* getCredentials();
  const subscription = (yield* select(store.getOneSignalUserId)) ?? '';
  const activity = ONESIGNAL.ON_REGISTER_USER_ID;
  yield* requestSequence([registerUserIdToClientGUID, service, token, subscription, clientGuid, activity], {
    activity,
  });
}

/** Takes the phone off the notifications of somebody who signs out. A token that has run out is renewed once. */
export function* deregister({ clientId, idToken = '', refreshToken }: EndedSession) {
  if (!clientId) return;
  const service = (yield* select(store.getClientService)) ?? '';
  const activity = ONESIGNAL.ON_DEREGISTERED_USER_ID;
  const end = (token: string) => requestSequence([leave, service, token, clientId, activity], { activity });
  const outcome = yield* end(idToken);
  if (!hasErrored(outcome) || statusOf(outcome.payload) !== 401 || !refreshToken) return;
  const renewed = yield* call(() => renewToken(refreshToken).catch(() => undefined));
  if (renewed) yield* end(renewed.id_token);
}

/** The push service keeps a count of its own, and would go on from there with the next notification. */
export function* onClearNotifications() {
  const subscription = yield* select(store.getOneSignalUserId);
  yield* call(push.setBadgeNumber, 0);
  const meta = { activity: NOTIFICATION_EVENT_TYPE.BADGE_COUNT_SET, path: 'onClearNotifications' };
  if (subscription) yield* requestSequence([setAppBadgeCounter, subscription, 0, 'SetTo'], meta);
}
