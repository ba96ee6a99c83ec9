// Keeps the stored list, and the dots that come from it, up to date.
import { call, put, race, select, take } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { NOTIFICATION_EVENT_TYPE as EVENT } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { push } from '@/platform/push';
import type { ActionOf } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { notifications } from '@/store/actions/content/notifications';
import { succeeded } from '@/store/requests/outcomes';
import { getBreadcrumbs, getCurrentDeviceID, getDeviceOwnerAccess, getUserId } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { PushNotification } from '@/store/state/content/notifications';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { ALBUMS } from '@/store/types/content/albums';
import { ACCESS_ANSWERS, type NOTIFICATIONS } from '@/store/types/content/notifications';
import { accepts } from '@/store/workflows/watch';
import { clearOneSignalNotifications } from '../push';
import { parseDeliveredNotification } from '../records';
import { eventsAnsweredBy } from './dots';
import * as list from './storedList';

export const VISITS = [SETTINGS.REMOVE_BREADCRUMBS, ALBUMS.OPEN_ALBUM] as const;
export const accessRequestAnswered = succeeded({ activity: ACCESS_ANSWERS });

export function* newNotificationReceived({ type, payload }: ActionOf<typeof NOTIFICATIONS.RECEIVED>) {
  yield* call(list.addNewNotification, { type, payload }, yield* select(getUserId));
  yield* put(notifications.refreshNotificationList());
}

async function readEntries(userId: string, withDelivered: boolean) {
  list.setCurrentUserId(userId).catch(() => {});
  const stored = await list.getNotificationsArray();
  const shown = withDelivered ? await push.getDelivered().catch(() => []) : [];
  const delivered = shown.flatMap((each) => parseDeliveredNotification(each, userId) ?? []).filter(list.eventOf);
  return [...stored.filter((entry) => entry.userId === userId), ...delivered];
}

/** The sign-in starts it without an action. On iOS it then also lists what has arrived while the app was closed. */
export function* getNotificationsFromStore(trigger?: ActionRecord) {
  const userId = yield* select(getUserId);
  if (!userId) return;
  // What was read before a visit or a sign-out would bring its dots back.
  const { entries } = yield* race({
    entries: call(readEntries, userId, isIOS && !trigger),
    outdated: take([...VISITS, accepts(accessRequestAnswered), SESSION.LOGOUT_CLEAR_STATE]),
  });
  if (entries) yield* put(notifications.onDataAsyncReceived(entries, yield* select(getDeviceOwnerAccess)));
}

function* emptyTrayAndRefreshList() {
  clearOneSignalNotifications();
  yield* put(notifications.refreshNotificationList());
}

function* remove(removal: (userId: string) => Promise<void>) {
  const userId = yield* select(getUserId);
  if (!userId) return;
  yield* call(removal, userId);
  yield* emptyTrayAndRefreshList();
}

const removeAll = (events: readonly string[], deviceId?: string, albumId?: string) =>
  remove((userId) => list.findMultipleNotificationByTypeAndDelete(events, userId, deviceId, albumId));

export const clearSingleNotification = (notification: PushNotification) =>
  remove((userId) => list.removeSingleNotification(notification, userId));

export const onAboutNotitfications = () =>
  remove((userId) => list.findSingleNotifycationByType(EVENT.WHATS_NEW, userId));

/** The tray stays: on Android nothing else tells of those who have asked while the app was away. */
export function* onAccessRequestAnswered({ meta }: { readonly meta: RequestMeta }) {
  yield* call(list.removeAnsweredRequest, meta.accessPushLink, (yield* select(getUserId)) ?? '');
  yield* put(notifications.refreshNotificationList());
}

export function* deleteUSBNotification() {
  yield* removeAll([EVENT.USB_DETECTED], yield* select(getCurrentDeviceID));
}

type Visit = ActionOf<typeof SETTINGS.REMOVE_BREADCRUMBS> | ActionOf<typeof ALBUMS.OPEN_ALBUM>;

function answersOf(state: RootState, visit: Visit) {
  if (visit.type === ALBUMS.OPEN_ALBUM) {
    const isFromTab = visit.meta?.breadcrumbs === sceneKeys.albumsTab;
    const events = isFromTab ? [EVENT.PRIVATE_SHARE_AUTHORIZATION_REQUEST] : [];
    return [events, visit.meta?.deviceId, visit.payload] as const;
  }
  const { breadcrumbs, deviceId } = visit.payload;
  // Whoever does not own the box has no row for its people, where a request could be answered.
  const isStranded =
    breadcrumbs === 'firmware' && !getDeviceOwnerAccess(state) && getBreadcrumbs(state)[deviceId]?.users;
  return [[...(isStranded ? [EVENT.USER_REQUEST] : []), ...eventsAnsweredBy(breadcrumbs)], deviceId] as const;
}

export function* onRemovePersistNotifications(visit: Visit) {
  const [events, ...source] = yield* select(answersOf, visit);
  if (events.length > 0) yield* removeAll(events, ...source);
  else yield* put(notifications.refreshNotificationList());
}
