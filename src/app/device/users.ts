// The people who use a box. The registry knows who they are, the account service their names, the box what they store.
import { delay, put, select } from 'typed-redux-saga';
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { isOpen, popToOrBack } from '@/navigation/nav';
import { opened } from '@/navigation/router/actions';
import { getDeviceUsers, removeUserFromDevice } from '@/net/endpoints/cloud/registry';
import { getDeviceUsersStorageCapacity } from '@/net/endpoints/deviceState';
import { getReadPeople } from '@/net/people';
import type { ActionOf } from '@/store/actions';
import { action } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { familyTab } from '@/store/actions/content/family';
import { anyOf, carrying } from '@/store/match';
import { memory } from '@/store/memory';
import { hasErrored, hasSucceeded, refusedWith, succeeded, wasCancelled } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getDeviceOwnerAccess,
  getDeviceServiceCredentials,
  getDeviceUsersSelector,
  getOneSignalNotificationRequestorId,
  getSelectedDeviceId,
  isGetUsersStorageCapacity,
} from '@/store/selectors';
import type { DeviceUser, DeviceUserRecord, UserRecord } from '@/store/state/app/users';
import { REQUEST } from '@/store/types/app/requests';
import { SETTINGS } from '@/store/types/app/settings';
import { USER_APPROVAL } from '@/store/types/box/devices';
import { FAMILY_TAB } from '@/store/types/content/family';
import { NOTIFICATIONS, ONESIGNAL } from '@/store/types/content/notifications';
import { every, latest, untilReset } from '@/store/workflows/watch';
import { isDeviceList } from '../connection/state';
import { getBoxAccess } from './power';
import { getManagedDeviceId } from './settings';

/** Reads the list, which only the owner of a box may. */
export function* getUsersByDevice() {
  const { deviceUrl, idToken = '' } = yield* select(getDeviceServiceCredentials);
  if (IS_PVO || !deviceUrl) return;
  const deviceId = yield* select(getSelectedDeviceId);
  if (!deviceId || !(yield* select(getDeviceOwnerAccess))) {
    yield* put(action(SETTINGS.USERS_DETAIL_FETCHED));
    return;
  }

  const activity = SETTINGS.GET_DEVICE_USERS_DONE;
  const list = yield* requestSequence([getDeviceUsers, deviceUrl, deviceId, idToken, activity], {
    activity,
    path: activity,
  });
  if (wasCancelled(list)) return;
  const users = hasSucceeded(list) ? (list.payload ?? []) : undefined;
  if (users) yield* put(action(SETTINGS.GET_ALL_USER_DETAILS, users));
  yield* put(action(SETTINGS.USERS_DETAIL_FETCHED));

  if (users?.length && (yield* select(isGetUsersStorageCapacity))) {
    const { base, token } = yield* select(getBoxAccess);
    yield* requestSequence([getDeviceUsersStorageCapacity, base, token, activity], {
      activity: SETTINGS.GET_DEVICE_USERS_STORAGE_CAPACITY,
    });
  }
  return users;
}

function* readAccounts(userIds: readonly string[], activity: string) {
  const readPeople = yield* select(getReadPeople);
  return yield* requestSequence([readPeople, userIds, `${activity}_V2`], { activity, path: activity });
}

/** In milliseconds. A phone that the notification has woken up may find its network only now. */
const BEFORE_TRIES = [0, 2000, 5000, 10_000];

/** Reads the account of the person who asks to use the box, unless the owner has answered them on the list by now. */
function* auth0UserData() {
  const userId = yield* select(getOneSignalNotificationRequestorId);
  if (!userId) return;
  for (const pause of BEFORE_TRIES) {
    yield* delay(pause);
    if (!hasErrored(yield* readAccounts([userId], ONESIGNAL.ON_USER_ACCESS_REQUEST_FETCH_USER))) return;
  }
}

function* getAllUserDetails({ payload }: { readonly payload?: unknown }) {
  const admitted = (payload as readonly DeviceUserRecord[]).filter(({ status }) => status !== 'DENIED');
  const ids = admitted.map(({ userId }) => userId);
  yield* readAccounts(ids, SETTINGS.DEVICE_USER_DATA_RECEIVED_SUCCESS);
}

function* transformUserData({ payload: accounts = [] }: { readonly payload?: readonly UserRecord[] }) {
  const merged = (yield* select(getDeviceUsersSelector)).flatMap((user) => {
    const account = accounts.find(({ user_id }) => user_id === user.userId);
    return account ? [[user.userId, { ...user, ...account }] as const] : [];
  });
  yield* put(action(SETTINGS.UPDATED_DEVICE_USER, Object.fromEntries(merged)));
}

/** The family's page keeps a list of its own, which also holds the invitations. */
export function* refreshUsers() {
  yield* put(familyTab.onFamilyTabDetailsInit(true));
  return yield* getUsersByDevice();
}

/** A reply may be lost, and one removal overtake another, so the list is read again to tell who is left. */
function* userRemoveFromDevice({ payload: user }: { readonly payload: DeviceUser }) {
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const deviceId = yield* select(getManagedDeviceId);
  const activity = SETTINGS.USER_REMOVED_FROM_DEVICE;
  const outcome = yield* requestSequence(
    [removeUserFromDevice, deviceUrl, idToken, deviceId, user.user_id ?? user.userId, activity],
    { activity, name: user.user_metadata?.first_name, user },
  );
  if (!wasCancelled(outcome)) yield* refreshUsers();
}

const OWNERS_PAGES: readonly SceneKey[] = ['users', 'userDetail', 'verifyAction', 'driveConfiguration'];

/** Whoever has handed their box on would look after it there in vain. */
function* leaveOwnersPages() {
  if (!OWNERS_PAGES.some(isOpen) || (yield* select(getDeviceOwnerAccess))) return;
  popToOrBack('device');
}

const OF_PEOPLE: readonly unknown[] = [NOTIFICATION_EVENT_TYPE.USER_ATTACHED, NOTIFICATION_EVENT_TYPE.USER_REQUEST];

/** The newest news of people among the notifications that were listed last. */
const listed = memory(() => ({ news: undefined as string | undefined }));

/**
 * The phone lists its notifications at the start, when the people are read anyway, and on each return to the app. Only what
 * has come since is a reason to read them again, as the cloud sends the pictures of them all each time.
 */
function* refreshOnNews({ payload: entries = [] }: ActionOf<typeof NOTIFICATIONS.LISTED>) {
  const newest = entries.find(({ payload }) => OF_PEOPLE.includes(payload?.additionalData?.eventType));
  const known = listed.current.news;
  const news = JSON.stringify(newest?.payload ?? null);
  listed.current.news = news;
  if (newest && known !== undefined && known !== news) yield* refreshUsers();
}

/** Whoever has followed the invitation before it was taken back must not be thought gone. */
const isInvitationUnknown = carrying<unknown, RequestMeta>(
  requestTypes(FAMILY_TAB.REMOVE_INVITE).errored,
  ({ meta }) => refusedWith(meta) === 404,
);

const isUsersOutdated = anyOf(
  SETTINGS.REFRESH_USERS_REQUESTED,
  ONESIGNAL.ON_USER_ATTACHED_TO_DEVICE,
  ONESIGNAL.ON_USER_ACCESS_REQUEST,
  isInvitationUnknown,
);

const isAccountsReceived = succeeded<readonly UserRecord[] | undefined>({
  activity: SETTINGS.DEVICE_USER_DATA_RECEIVED_SUCCESS,
});

export const deviceUserWatchers = [
  every(isAccountsReceived, transformUserData),
  latest([ONESIGNAL.ON_USER_ACCESS_REQUEST, USER_APPROVAL.CLEAR_USER_ACCESS_REQUEST_INFO], untilReset(auth0UserData)),
  latest(isUsersOutdated, refreshUsers),
  every(NOTIFICATIONS.LISTED, refreshOnNews),
  // Their page shows members and invitations side by side. Somebody who has just joined must not be missing among both.
  every(opened(sceneKeys.users), refreshUsers),
  every(carrying(REQUEST.SUCCEEDED, isDeviceList), leaveOwnersPages),
  latest(SETTINGS.GET_ALL_USER_DETAILS, getAllUserDetails),
  every(SETTINGS.REMOVE_USER_FROM_DEVICE, userRemoveFromDevice),
];
