import { createSelector } from 'reselect';
import type { RootState } from '../../state';
import type { DeviceUser } from '../../state/app/users';
import { getLanguage } from '../app/preferences';
import { getDeviceUsers } from '../app/settings';
import { getNameOrNickname, getNonGeneratedAvatar, inNameOrderOf } from './people';
import { getCurrentStorage, getPercentage, getSizeText } from './storage';

export const getUsersWithProperProfilePicture = createSelector([getDeviceUsers], (users) =>
  users.map((user) => ({ ...user, profile_image: getNonGeneratedAvatar(user) ?? user.profile_image })),
);

/** Those who have joined the box of the moment, its owner first. */
export const getDeviceUsersSorted = createSelector(
  [getUsersWithProperProfilePicture, getCurrentStorage, getLanguage],
  (users, storage, language) => {
    if (!storage) return [];
    return users
      .filter(({ email, status }) => email && status === 'APPROVED')
      .sort((a, b) => Number(!!b.adminFlag) - Number(!!a.adminFlag))
      .map((user) => ({
        ...user,
        fullName: inNameOrderOf(language, getNameOrNickname(user) ?? ''),
        storageUsedString: getSizeText(user.storageUsed ?? 0, 2),
        storageUsedPercent: getPercentage(storage.capacity, user.storageUsed),
      }));
  },
);

export const getDeviceOwner = (state: RootState) => getDeviceUsersSorted(state).find(({ adminFlag }) => adminFlag);

interface Applicant extends DeviceUser {
  /** Names the wish to join in the owner's answer. */
  readonly requestId?: string;
}

export const getDeviceUsersInPending = createSelector(
  [getUsersWithProperProfilePicture, getCurrentStorage],
  (users: readonly Applicant[], storage) => {
    if (!storage?.capacity) return [];
    return users
      .filter(({ user_metadata, status }) => user_metadata && status === 'PENDING_APPROVAL')
      .map((user) => ({
        ...user,
        fullName: getNameOrNickname(user),
        requestorId: user.userId,
        approveId: user.requestId,
        storageUsedString: 0,
        storageUsedPercent: 0,
      }));
  },
);
