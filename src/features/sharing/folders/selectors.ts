import { createSelector } from 'reselect';
import { isFileOwnerPermission, PRIVATE_SHARE_INIT_PATH } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { sortContacts } from '@/store/people/names';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { stillToInvite } from '../people/rows';

export const getIsInitializeSuccessful = (state: RootState) =>
  !Object.keys(select.getErroredRequests(state)).some((path) => path.startsWith(PRIVATE_SHARE_INIT_PATH));

const getSortedContacts = createSelector([select.getPhoneContacts], (contacts) => sortContacts(contacts));

/** The users of the box wait until it is known who of them has access. */
export const getSuggestedContacts = createSelector(
  [
    select.getIsPrivateShareInitializeFinished,
    select.getDeviceUsersInfo,
    getSortedContacts,
    select.getFilePermissionsUsersInfo,
    select.getUserId,
  ],
  (isFinished, users, contacts, people, userId) =>
    stillToInvite([...(isFinished ? sortContacts(users) : []), ...contacts], people, userId),
);

/** One row for each permission, but outside pvo only one for the owner and one for oneself. */
export const getPeopleShown = createSelector(
  [select.getFilePermissionsUsersInfo, select.getUserId],
  (people, userId) => {
    if (IS_PVO) return people;
    const owners = people.find((row) => isFileOwnerPermission(row));
    const own = people.find(({ user_id }) => user_id === userId);
    return people.filter((row) =>
      isFileOwnerPermission(row) ? row === owners : row.user_id !== userId || row === own,
    );
  },
);
