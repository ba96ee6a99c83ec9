import { cancelOnGoingRequestAndClearPageTokenByKey } from '@/features/interactions/workflows/loading';
import { unlocked } from '@/navigation/router/actions';
import { signedIn, succeeded } from '@/store/requests/outcomes';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { NOTIFICATIONS, ONESIGNAL } from '@/store/types/content/notifications';
import { debounced, every, latest, untilReset } from '@/store/workflows/watch';
import { onGetNotificationDetailedViewInfo } from './detail/polling';
import * as dots from './dots/workflows';
import {
  catchUpOnRegistration,
  clientRegistration,
  followPhone,
  onClearNotifications,
  registerPlayerId,
} from './registration';
import { dispatchOneSignal, openSavedNotification, parseNotificationFromLocal } from './taps';

/** A language that is on its way back to the phone's own is told of before it is on show. */
const LANGUAGE_SHOWN = 1000;

export const notificationWatchers = [
  latest(signedIn, clientRegistration),
  // A switch to another box ends a registration that is under way, although that is the person's.
  latest([ONESIGNAL.ON_IDS_AVAILABLE, SETTINGS.DEVICE_SWITCHED], catchUpOnRegistration),
  latest(succeeded({ activity: ONESIGNAL.ON_IDS_AVAILABLE }), registerPlayerId),
  // The cloud may have been out of reach before a return to the app.
  debounced(LANGUAGE_SHOWN, [UI.LANGUAGE_SET, SETTINGS.APP_STATE_CHANGED, ONESIGNAL.ON_IDS_AVAILABLE], followPhone),
  every(ONESIGNAL.ON_CLEAR_NOTIFICATIONS, onClearNotifications),

  every(NOTIFICATIONS.RECEIVED, dots.newNotificationReceived),
  latest(NOTIFICATIONS.REFRESH, dots.getNotificationsFromStore),
  latest(NOTIFICATIONS.CLEAR_USB_NOTIFICATION, dots.deleteUSBNotification),
  every(dots.accessRequestAnswered, dots.onAccessRequestAnswered),
  every(dots.VISITS, dots.onRemovePersistNotifications),

  // What an earlier tap still waits for must not cover what the next one opens.
  latest(NOTIFICATIONS.READ, dispatchOneSignal),
  latest(NOTIFICATIONS.LOCAL_RECEIVED, parseNotificationFromLocal),
  latest(unlocked, openSavedNotification),

  latest(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_SHOW, untilReset(onGetNotificationDetailedViewInfo)),
  every(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_HIDE, cancelOnGoingRequestAndClearPageTokenByKey),
];
