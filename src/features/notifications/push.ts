// The phone's subscription to notifications, and what the store is told when one arrives or is tapped.
import { isAndroid, isIOS } from '@/config/checks';
import { NOTIFICATION_EVENT_TYPE, ONE_SIGNAL_APP_ID } from '@/config/constants';
import { type AppState, getAppState, onAppStateChange } from '@/platform/app-state';
import { push } from '@/platform/push';
import type { PushEvent, PushNotification } from '@/platform/push/types';
import { getEndedSession } from '@/storage/endedSession';
import { store } from '@/store/access';
import { error } from '@/store/actions/app/diagnostics';
import { notifications, onesignal } from '@/store/actions/content/notifications';
import { getClientId, getErroredRequests, getOneSignalPushToken, getOneSignalUserId } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { addNewNotification } from './dots/storedList';
import { askOnIPhone } from './permission';
import { readPayload } from './records';

/** The push service takes a while to give a new phone its ids. */
const IDS_DELAY = 5000;
/** How long a tap waits for an app that is coming back, and for one that it has started. */
export const RETURN_DELAY = 700;
const LAUNCH_DELAY = 2700;

function service() {
  push.initialize(ONE_SIGNAL_APP_ID);
  return push;
}

export const toggleOneSignal = (isOn: boolean) => service().setOptedIn(isOn);

/** The phone stays silent while the cloud still sends it what is meant for somebody who has signed out. */
export async function optInIfFree() {
  if (!(await getEndedSession())?.clientId) toggleOneSignal(true);
}

export const loginOneSignal = (externalId: string) => service().login(externalId);
export const logoutOneSignal = () => service().logout();

/** For a sign-out, after which nobody else may read the names in them. */
export const emptyTray = () => service().clearNotifications();

/** iOS keeps its notifications until the person removes them. */
export function clearOneSignalNotifications(): void {
  if (isAndroid) emptyTray();
}

function onNotificationReceived({ notification }: PushEvent) {
  const payload = readPayload(notification.payload ?? notification);
  if (payload.additionalData?.eventType === NOTIFICATION_EVENT_TYPE.BADGE_COUNT_SET) return;
  store.dispatch(notifications.onPushNotificationsReceived(payload));
}

let listeningSince = 0;

/** When a tap is answered: at once, or when the app is back or has started. Else the notification waits in the stored list. */
function momentFor({ isAppInFocus }: PushNotification): 'now' | 'return' | 'launch' | undefined {
  const state = getAppState();
  // Over an open app, too, an iPhone shows a banner that asks to be tapped.
  if (isIOS) return state === 'active' && !isAppInFocus ? 'launch' : 'now';
  // Android may have kept the process, but a new view is led to the first tab, away from what is open by then.
  if (Date.now() - listeningSince < LAUNCH_DELAY) return 'launch';
  if (state === 'background') return 'return';
  if (!isAppInFocus) return 'launch';
  return state === 'active' ? 'return' : undefined;
}

function onNotificationOpened({ notification }: PushEvent) {
  const payload = readPayload(notification.payload ?? notification);
  if (!payload.additionalData) return;
  const tapped = { ...notification, payload };
  const read = () => store.dispatch(notifications.onMessageRead(tapped));
  const moment = momentFor(notification);
  if (moment === 'now') read();
  else if (moment === 'return') setTimeout(read, RETURN_DELAY);
  else if (moment === 'launch') {
    setTimeout(() => {
      read();
      store.dispatch(notifications.appLaunched(tapped));
    }, LAUNCH_DELAY);
  } else addNewNotification({ payload }).catch((caught) => store.dispatch(error.onCatch(caught)));
}

const hasIds = (state: RootState) => !!getOneSignalUserId(state) && !!getOneSignalPushToken(state);
/** Whoever reads the ids anew also makes up for it. One that is still under way would only begin from the start. */
const hasRegistrationFailed = (state: RootState) => ONESIGNAL.ON_REGISTER_USER_ID in getErroredRequests(state);

/** The service keeps the tap that has started the app until then. */
export function listenToTaps() {
  listeningSince = Date.now();
  return push.on('click', onNotificationOpened);
}

/** Opts a free phone in, and listens once it has its ids, until the returned function is called. */
export function startPush(): () => void {
  let isStopped = false;
  const stops: (() => void)[] = [];
  const readIds = async () => {
    const ids = await push.getIds();
    if (!isStopped) store.dispatch(onesignal.onIdsAvailable(ids));
  };
  const onReturn = (next: AppState) => {
    const state = store.getState();
    if (next === 'active' && (!hasIds(state) || hasRegistrationFailed(state))) readIds().catch(() => {});
  };

  service();
  // A registered phone is opted in. To an iPhone that refuses notifications the service would offer its settings again.
  if (!getClientId(store.getState())) void optInIfFree();
  const timer = setTimeout(async () => {
    // A phone that is registered already goes on getting notifications, also when its ids cannot be read.
    await (isIOS ? askOnIPhone().then(readIds) : readIds()).catch(() => {});
    if (isStopped) return;
    stops.push(push.on('foregroundWillDisplay', onNotificationReceived), onAppStateChange(onReturn));
  }, IDS_DELAY);

  return () => {
    isStopped = true;
    clearTimeout(timer);
    for (const stop of stops) stop();
  };
}
