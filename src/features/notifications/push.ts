// The phone's subscription to notifications, and what the store is told when one arrives or is tapped.
import { isAndroid, isIOS } from '@/config/checks';
import { NOTIFICATION_EVENT_TYPE, ONE_SIGNAL_APP_ID } from '@/config/constants';
import { getAppState } from '@/platform/app-state';
import { push } from '@/platform/push';
import type { PushEvent } from '@/platform/push/types';
import { store } from '@/store/access';
import { error } from '@/store/actions/app/diagnostics';
import { notifications, onesignal } from '@/store/actions/content/notifications';
import { addNewNotification } from './dots/storedList';
import { readPayload } from './records';

/** The push service takes a while to give a new phone its ids. */
const IDS_DELAY = 5000;
/** How long a tap waits for an app that is coming back, and for one that it has started. */
const RETURN_DELAY = 700;
const LAUNCH_DELAY = 2700;

function service() {
  push.initialize(ONE_SIGNAL_APP_ID);
  return push;
}

export const toggleOneSignal = (isOn: boolean) => service().setOptedIn(isOn);
export const loginOneSignal = (externalId: string) => service().login(externalId);
export const logoutOneSignal = () => service().logout();

/** iOS keeps its notifications until the person removes them. */
export function clearOneSignalNotifications(): void {
  if (isAndroid) service().clearNotifications();
}

function onNotificationReceived({ notification }: PushEvent) {
  const payload = readPayload(notification.payload ?? notification);
  if (payload.additionalData?.eventType === NOTIFICATION_EVENT_TYPE.BADGE_COUNT_SET) return;
  store.dispatch(notifications.onPushNotificationsReceived(payload));
}

function onNotificationOpened({ notification }: PushEvent) {
  const payload = readPayload(notification.payload ?? notification);
  if (!payload.additionalData) return;
  const tapped = { ...notification, payload };
  const state = getAppState();
  const read = () => store.dispatch(notifications.onMessageRead(tapped));

  if (isIOS && state !== 'active') read();
  else if (isAndroid && (state === 'background' || (tapped.isAppInFocus && state === 'active'))) {
    setTimeout(read, RETURN_DELAY);
  } else if (!tapped.isAppInFocus) {
    setTimeout(() => {
      read();
      store.dispatch(notifications.appLaunched(tapped));
    }, LAUNCH_DELAY);
  } else if (isAndroid) addNewNotification({ payload }).catch((caught) => store.dispatch(error.onCatch(caught)));
}

async function readIds() {
  if (isIOS) await push.requestPermission();
  return push.getIds();
}

/** Opts the phone in, and listens once it has its ids, until the returned function is called. */
export function startPush(): () => void {
  let isStopped = false;
  const stops: (() => void)[] = [];
  toggleOneSignal(true);
  const timer = setTimeout(async () => {
    const ids = await readIds().catch(() => undefined);
    if (isStopped) return;
    // A phone that is registered already goes on getting notifications, also when its ids cannot be read.
    if (ids) store.dispatch(onesignal.onIdsAvailable(ids));
    stops.push(push.on('foregroundWillDisplay', onNotificationReceived), push.on('click', onNotificationOpened));
  }, IDS_DELAY);

  return () => {
    isStopped = true;
    clearTimeout(timer);
    for (const stop of stops) stop();
  };
}
