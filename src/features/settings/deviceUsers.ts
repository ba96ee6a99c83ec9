import type { EntityStorage } from '@/net/endpoints/deviceState';
import { on, reducer } from '@/store/reducer';
import { errored, succeeded } from '@/store/requests/outcomes';
import { settings } from '@/store/state/app/settings';
import type { DeviceUser, DeviceUserRecord, UserMetadata } from '@/store/state/app/users';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { changed, refused, saved } from './accountChanges';

type DeviceUsers = typeof settings.deviceUsers;

const withEach = (state: DeviceUsers, change: (user: DeviceUser) => DeviceUser): DeviceUsers => ({
  ...state,
  deviceUsers: state.deviceUsers.map(change),
});

const refreshEnded = (state: DeviceUsers): DeviceUsers => ({ ...state, showSpinner: false });

/** Only an owner sees the list, so the owner's entry is that of the person who changes their account. */
const withOwnAccount = (state: DeviceUsers, change: (metadata: UserMetadata) => UserMetadata) =>
  withEach(state, (user) =>
    user.adminFlag && user.user_metadata ? { ...user, user_metadata: change(user.user_metadata) } : user,
  );

/** The people who use the box, as the pages of its owner show them. */
export const deviceUsers = reducer<DeviceUsers>(
  settings.deviceUsers,
  on(
    succeeded<readonly DeviceUserRecord[] | undefined>({ activity: SETTINGS.GET_DEVICE_USERS_DONE }),
    (state, { payload }) => {
      const known = new Map(state.deviceUsers.map((user) => [user.userId, user]));
      return { ...state, deviceUsers: (payload ?? []).map((user) => ({ ...known.get(user.userId), ...user })) };
    },
  ),
  on(SETTINGS.UPDATED_DEVICE_USER, (state, { payload }) =>
    withEach(state, (user) => (payload as Record<string, DeviceUser> | undefined)?.[user.userId] ?? user),
  ),
  on(SESSION.ACCOUNT_CHANGED, (state, { payload: { type, data } }) =>
    withOwnAccount(state, (metadata) => changed(metadata, type, data)),
  ),
  on(succeeded({ activity: SESSION.UPDATE_USER }), (state, { meta }) =>
    withOwnAccount(state, (metadata) => saved(metadata, meta)),
  ),
  on(errored({ activity: SESSION.UPDATE_USER }), (state, { meta }) =>
    withOwnAccount(state, (metadata) => refused(metadata, meta)),
  ),
  on(
    succeeded<{ entities?: readonly EntityStorage[] } | undefined>({
      activity: SETTINGS.GET_DEVICE_USERS_STORAGE_CAPACITY,
    }),
    (state, { payload }) => {
      if (!payload?.entities?.length) return state;
      const used = new Map(payload.entities.map(({ extID, storage }) => [extID, storage?.used]));
      return withEach(state, (user) => ({ ...user, storageUsed: used.get(user.userId) ?? 0 }));
    },
  ),
  on(SETTINGS.USERS_DETAIL_FETCHED, (state) => ({ ...state, usersDetailsUpdated: true })),

  on(SETTINGS.REFRESH_USERS_REQUESTED, (state) => ({ ...state, showSpinner: true })),
  on(succeeded({ activity: SETTINGS.DEVICE_USER_DATA_RECEIVED_SUCCESS }), refreshEnded),
  on(errored({ activity: [SETTINGS.GET_DEVICE_USERS_DONE, SETTINGS.DEVICE_USER_DATA_RECEIVED_SUCCESS] }), refreshEnded),
  on(REHYDRATE.DONE, refreshEnded),
  // The settings outlive a switch, but these people belong to the old box.
  on(SETTINGS.DEVICE_SWITCHED, (state) => {
    const { deviceUsers, selectedUserDetails, usersDetailsUpdated, showSpinner, userToRemoveFromDevice } =
      settings.deviceUsers;
    return { ...state, deviceUsers, selectedUserDetails, usersDetailsUpdated, showSpinner, userToRemoveFromDevice };
  }),

  on(SETTINGS.SELECT_DEVICE, (state, { payload: { device } }) => ({
    ...state,
    selectedDevice: device.deviceId ?? null,
    selectedDeviceExternalURI: device.network?.proxyURL,
  })),
  on(SETTINGS.SELECT_USER_DETAIL, (state, { payload }) => ({ ...state, selectedUserDetails: payload })),

  on(SETTINGS.REMOVE_USER_FROM_DEVICE, (state, { payload }) => ({
    ...state,
    userToRemoveFromDevice: payload,
    deviceUsers: state.deviceUsers.filter(({ userId }) => userId !== payload.userId),
  })),
  on(succeeded({ activity: SETTINGS.USER_REMOVED_FROM_DEVICE }), (state) => ({
    ...state,
    userToRemoveFromDevice: null,
  })),
  on(errored({ activity: SETTINGS.USER_REMOVED_FROM_DEVICE }), (state, { meta }) => {
    const user = (meta.user as DeviceUser | undefined) ?? state.userToRemoveFromDevice;
    if (!user) return state;
    // A refresh may have listed the person again in the meantime.
    const isListed = state.deviceUsers.some(({ userId }) => userId === user.userId);
    return { ...state, userToRemoveFromDevice: null, deviceUsers: [...state.deviceUsers, ...(isListed ? [] : [user])] };
  }),
);
