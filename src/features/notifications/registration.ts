// Tells the cloud which phone is to get a person's notifications. The sign-out takes it back.
import { call, select } from 'typed-redux-saga';
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import { getClientGUID, registerUserIdToClientGUID, setAppBadgeCounter } from '@/net/endpoints/cloud/clients';
import { push } from '@/platform/push';
import { requestSequence } from '@/store/requests/requestSequence';
import * as store from '@/store/selectors';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { toggleOneSignal } from './push';

function* getCredentials() {
  return [(yield* select(store.getClientService)) ?? '', (yield* select(store.getToken)) ?? ''] as const;
}

export function* clientRegistration() {
  toggleOneSignal(true);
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

/** The push service keeps a count of its own, and would go on from there with the next notification. */
export function* onClearNotifications() {
  const subscription = yield* select(store.getOneSignalUserId);
  yield* call(push.setBadgeNumber, 0);
  const meta = { activity: NOTIFICATION_EVENT_TYPE.BADGE_COUNT_SET, path: 'onClearNotifications' };
  if (subscription) yield* requestSequence([setAppBadgeCounter, subscription, 0, 'SetTo'], meta);
}
