import { OneSignal, type OSNotification } from 'react-native-onesignal';
import type { Push, PushData, PushNotification, RawPush } from './types';

const { Notifications, User } = OneSignal;
const system = () => import('expo-notifications');

let isInitialized = false;
/** As the service was last told. To an iPhone that refuses notifications it offers the phone's settings at each opt-in. */
let isOptedIn: boolean | undefined;
/** The service does not say of a tapped notification whether the app was in front when it came. */
const shownInFront = new Set<string>();

interface Heard {
  readonly notification: OSNotification;
}

/**
 * The service keeps a tap for its first listener, and later tells of each one at once. Android may take the app's view away
 * by then and keep its process, so what is tapped meanwhile waits here for the next view.
 */
let missedTap: Heard | undefined;
const keepTap = (tap: Heard) => {
  missedTap = tap;
};
let tapListeners = 0;

/** The service's own record has methods and a raw copy of itself, and could not be stored. */
const recordOf = ({ notificationId, title, body, additionalData }: OSNotification): PushNotification => ({
  notificationID: notificationId,
  title,
  body,
  additionalData: additionalData as PushData | undefined,
  isAppInFocus: shownInFront.has(notificationId),
});

export const push: Push = {
  initialize(appId) {
    if (!isInitialized) OneSignal.initialize(appId);
    isInitialized = true;
  },
  setOptedIn(isOn) {
    if (isOn === isOptedIn) return;
    if (isOn) User.pushSubscription.optIn();
    else User.pushSubscription.optOut();
    isOptedIn = isOn;
  },
  login: (externalId) => OneSignal.login(externalId),
  logout: () => OneSignal.logout(),
  requestPermission: (offersSettings) => Notifications.requestPermission(offersSettings),
  async getIds() {
    const [id, token] = await Promise.all([User.pushSubscription.getIdAsync(), User.pushSubscription.getTokenAsync()]);
    return { userId: id || undefined, pushToken: token || undefined };
  },
  getBadgeNumber: async () => (await system()).getBadgeCountAsync(),
  setBadgeNumber: async (count) => void (await (await system()).setBadgeCountAsync(count)),
  getDelivered: async () =>
    (await (await system()).getPresentedNotificationsAsync()).map(({ request: { trigger } }) => ({
      userInfo: (trigger as { readonly payload?: RawPush } | null)?.payload,
    })),
  clearNotifications: () => Notifications.clearAll(),
  on(name, listener) {
    const hear = ({ notification }: Heard) => {
      if (name === 'foregroundWillDisplay') shownInFront.add(notification.notificationId);
      listener({ notification: recordOf(notification) });
    };
    Notifications.addEventListener(name as 'click', hear);
    if (name !== 'click') return () => Notifications.removeEventListener(name, hear);

    tapListeners++;
    Notifications.removeEventListener(name, keepTap);
    if (missedTap) hear(missedTap);
    missedTap = undefined;
    return () => {
      Notifications.removeEventListener(name, hear);
      // The old view may go only once the new one has come.
      if (--tapListeners === 0) Notifications.addEventListener(name, keepTap);
    };
  },
};
