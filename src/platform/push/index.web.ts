/*
 * Keeps the push service's state in the simulated phone's record: the subscription, the badge
 * number, the tray and the last tap are fields there. After initialize, a push that arrives in
 * front goes both to the app's listeners and to show. A click on the notice writes the tap field,
 * and from there onTap hands it to the app.
 */
import type { Notification as Pushed, PushSubscription } from '../../../simulator/phones/record';
import { getAppState } from '../app-state';
import { onPhoneChange, onPhoneEvent, readPhone, writePhone } from '../simulatedPhone';
import type { Push, PushEvent } from './types';

/**
 * Merges with what is stored, because writePhone replaces the whole field. The undefined that
 * logout passes overwrites the earlier id.
 */
const change = (changes: PushSubscription) => writePhone('push', { ...readPhone('push'), ...changes });

let isInitialized = false;
const shown: Notification[] = [];

/** Only where the person has allowed it in the browser: the app never asks. */
function show(pushed: Pushed) {
  if (globalThis.Notification?.permission !== 'granted') return;
  // Read when the push is shown: by the time of a click, the window has been focused.
  const isAppInFocus = getAppState() === 'active';
  try {
    const notice = new Notification(pushed.title, { body: pushed.body, tag: pushed.notificationID });
    notice.onclick = () => {
      window.focus();
      notice.close();
      writePhone('tap', { ...pushed, isAppInFocus });
    };
    shown.push(notice);
  } catch {
    // The browsers of phones show notices only for a service worker.
  }
}

function onTap(listener: (event: PushEvent) => void) {
  const take = (notification?: Pushed | null) => {
    if (!notification) return;
    // Emptied before the listener runs, so that no later listener gets the same tap. When a change
    // has led here, this write calls take again with null, which returns at once.
    writePhone('tap', null);
    listener({ notification });
  };
  // A tap may have been written before anybody listened, and onPhoneChange tells only of later
  // ones.
  take(readPhone('tap'));
  return onPhoneChange('tap', take);
}

/** The simulator plays the push service. */
export const push: Push = {
  initialize(appId) {
    if (isInitialized) return;
    isInitialized = true;
    change({ appId });
    onPhoneEvent('foregroundWillDisplay', show);
  },
  setOptedIn: (isOptedIn) => change({ isOptedIn }),
  login: (externalId) => change({ externalId }),
  logout: () => change({ externalId: undefined }),
  requestPermission: async () => true,
  getIds: async () => ({ userId: readPhone('push')?.id, pushToken: readPhone('push')?.token }),
  getBadgeNumber: async () => readPhone('badgeNumber') ?? 0,
  setBadgeNumber: async (count) => writePhone('badgeNumber', count),
  getDelivered: async () =>
    (readPhone('tray') ?? []).map(({ notificationID, title, body, additionalData }) => ({
      userInfo: { custom: { a: additionalData, i: notificationID }, aps: { alert: { title, body } } },
    })),
  clearNotifications() {
    // Taking the notices out as they are closed leaves the list empty for those that follow.
    for (const notice of shown.splice(0)) notice.close();
    if (readPhone('tray')?.length) writePhone('tray', []);
  },
  on: (name, listener) =>
    name === 'click' ? onTap(listener) : onPhoneEvent(name, (notification) => listener({ notification })),
};
