/*
 * Turns the stored people of a box into the lists that screens show. Pictures are settled first,
 * and both lists start from that result: one keeps approved people and adds name and storage
 * share, the other keeps applicants and adds the ids for the answer. `createSelector` hands out
 * the same arrays until an input changes.
 */
import { createSelector } from 'reselect';
import { getNonGeneratedAvatar } from '../../people/avatars';
import { inNameOrderOf } from '../../people/names';
import type { RootState } from '../../state';
import type { DeviceUser, UserRecord } from '../../state/app/users';
import { getDeviceUsers, getLanguage } from '../app/settings';
import { getCurrentStorage, getPercentage, getSizeText } from './storage';

/**
 * Spreads each person into a new object, because the records belong to the store.
 */
export const getUsersWithProperProfilePicture = createSelector([getDeviceUsers], (users) =>
  users.map((user) => ({ ...user, profile_image: getNonGeneratedAvatar(user) ?? user.profile_image })),
);

/** Those who have joined the box of the moment, its owner first. */
export const getDeviceUsersSorted = createSelector(
  [getUsersWithProperProfilePicture, getCurrentStorage, getLanguage],
  (users, storage, language) => {
    if (!storage) return [];
    // `filter` makes a new array, so the sort in place leaves the memoized input alone. The sort
    // is stable: behind the owner, people keep their stored order.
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

/**
 * Searches the finished list, so there is no owner while the storage is unknown.
 */
export const getDeviceOwner = (state: RootState) => getDeviceUsersSorted(state).find(({ adminFlag }) => adminFlag);

interface Applicant extends DeviceUser {
  /** Names the wish to join in the owner's answer. */
  readonly requestId?: string;
}

export const getDeviceUsersInPending = createSelector(
  [getUsersWithProperProfilePicture, getCurrentStorage],
  (users: readonly Applicant[], storage) => {
    // Stricter than the list above: a capacity that is missing or 0 also empties this one.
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

/** The first and the last name, the first name alone, or else the nickname. */
export function getNameOrNickname({ user_metadata, nickname }: Partial<UserRecord>): string | undefined {
  const { first_name, last_name } = user_metadata ?? {};
  if (!first_name) return nickname;
  return last_name ? `${first_name} ${last_name}` : first_name;
}
