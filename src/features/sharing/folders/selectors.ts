import { createSelector } from 'reselect';
import { isFileOwnerPermission, PRIVATE_SHARE_INIT_PATH } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { sortContacts } from '@/store/people/names';
import * as store from '@/store/selectors';
import type { RootState } from '@/store/state';
import { stillToInvite } from '../people/rows';

export const getIsInitializeSuccessful = (state: RootState) =>
  !Object.keys(store.getErroredRequests(state)).some((path) => path.startsWith(PRIVATE_SHARE_INIT_PATH));

const getSortedContacts = createSelector([store.getPhoneContacts], (contacts) => sortContacts(contacts));

/** The users of the box wait until it is known who of them has access. */
export const getSuggestedContacts = createSelector(
  [
    store.getIsPrivateShareInitializeFinished,
    store.getDeviceUsersInfo,
    getSortedContacts,
    store.getFilePermissionsUsersInfo,
    store.getUserId,
  ],
  (isFinished, users, contacts, people, userId) =>
    stillToInvite([...(isFinished ? sortContacts(users) : []), ...contacts], people, userId),
);

/** One row for each permission, but outside pvo only one for the owner and one for oneself. */
export const getPeopleShown = createSelector([store.getFilePermissionsUsersInfo, store.getUserId], (people, userId) => {
  if (IS_PVO) return people;
  const owners = people.find((row) => isFileOwnerPermission(row));
  const own = people.find(({ user_id }) => user_id === userId);
  return people.filter((row) => (isFileOwnerPermission(row) ? row === owners : row.user_id !== userId || row === own));
});
