/*
 * Builds the store actions for push messages: `notifications` covers the list and its entries,
 * `onesignal` the events that a push reports and the answers to a request for access. A creator
 * passes its argument on unchanged as the payload, or sends a bare type when the event says
 * enough. The action types come from several groups, so one creator object does not match one
 * family of types.
 */
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import type { RawPush } from '@/platform/push/types';
import type {
  OnesignalState,
  PushData,
  PushNotification,
  PushPayload,
  StoredNotification,
} from '../../state/content/notifications';
import { USB } from '../../types/box/usb';
import { NOTIFICATIONS, ONESIGNAL } from '../../types/content/notifications';
import { action } from '../action';

export const notifications = {
  appLaunched: (notification: PushNotification) => action(NOTIFICATIONS.APP_LAUNCHED, notification),
  onPushNotificationsReceived: (payload: PushPayload) => action(NOTIFICATIONS.RECEIVED, payload),
  // The list itself is the payload and ownership goes into the meta. When `isOwner` is left out,
  // the meta still exists and holds undefined, which a handler should not take for a stated false.
  onDataAsyncReceived: (stored: readonly StoredNotification[], isOwner?: boolean) =>
    action(NOTIFICATIONS.LISTED, stored, { isOwner }),
  onMessageRead: (notification: PushNotification) => action(NOTIFICATIONS.READ, notification),
  refreshNotificationList: () => action(NOTIFICATIONS.REFRESH),
  // The whole launch object is handed on. Its notification is optional, so a start without one is
  // a valid call with `{}`.
  parseLocalNotifications: (launch: { readonly initialNotification?: RawPush }) =>
    action(NOTIFICATIONS.LOCAL_RECEIVED, launch),
};

/**
 * Picking from `PushData` ties the narrow arguments to the full message: a field renamed there
 * fails to compile here. A whole `PushData` object is accepted too and goes on with its other
 * fields.
 */
type About<Field extends keyof PushData> = Pick<PushData, Field>;
type DeviceEvent = About<'deviceId' | 'deviceName' | 'eventType'>;

export const onesignal = {
  onAlbumShareModified: (album: About<'deviceId' | 'fileGroupId'>) => action(ONESIGNAL.ON_ALBUM_SHARE_MODIFIED, album),
  onClearNotifications: () => action(ONESIGNAL.ON_CLEAR_NOTIFICATIONS),
  onFamilyShareModified: (feed: About<'deviceId'>) => action(ONESIGNAL.ON_FAMILY_SHARE_MODIFIED, feed),
  // Picked from the stored state, so payload and state keep the same field types.
  onIdsAvailable: (ids: Pick<OnesignalState, 'userId' | 'pushToken'>) => action(ONESIGNAL.ON_IDS_AVAILABLE, ids),
  // This type is taken from the event names in the constants, not from `ONESIGNAL`, so a handler
  // has to listen for that name.
  onPoorConnectionNotification: (event: DeviceEvent) => action(NOTIFICATION_EVENT_TYPE.POOR_CONNECTIVITY, event),
  onPrivateShareModified: (folder: About<'deviceId' | 'parentId'>) =>
    action(ONESIGNAL.ON_PRIVATE_SHARE_MODIFIED, folder),
  onShareNotification: () => action(ONESIGNAL.ON_SHARE_NOTIFICATION),
  onShareAuthorizationRequest: (request: PushData) => action(ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST, request),
  // Accepting, clearing and rejecting carry no payload. Which request is meant must be known from
  // elsewhere, such as an earlier `onShareAuthorizationRequest`.
  onShareAuthorizationRequestAccept: () => action(ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST_ACCEPT),
  onShareAuthorizationRequestClear: () => action(ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST_CLEAR),
  onShareAuthorizationRequestReject: () => action(ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST_REJECT),
  // Null is ruled out by the type, although the state's field may allow it. Emptying that field
  // needs a different action.
  onUserRequest: (request: NonNullable<OnesignalState['notification']>) =>
    action(ONESIGNAL.ON_USER_ACCESS_REQUEST, request),
  onUsbDetected: (event: DeviceEvent) => action(USB.OPENED, event),
  onUsbStatus: (event: DeviceEvent) => action(USB.OPENED, event),
  onUserRejected: () => action(ONESIGNAL.ON_OWNER_REJECTS),
  onUserApproved: () => action(ONESIGNAL.ON_OWNER_APPROVES),
  onUserAttached: () => action(ONESIGNAL.ON_USER_ATTACHED_TO_DEVICE),
  /** An empty record forgets the one that was kept. */
  onSaveNotification: (notification?: PushNotification) => action(ONESIGNAL.ON_SAVE_NOTIFICATION, notification),
};
