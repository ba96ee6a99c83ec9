/*
 * Derives from the store what the page for sharing an album shows: the album itself, its maker,
 * contacts that can still be invited and the people who hold access. Both list selectors give an
 * empty list until initialization has finished, so half-loaded people and permissions do not
 * appear. They are memoized by reselect and compute anew only when an input result changes.
 */
import { createSelector } from 'reselect';
import { stillToInvite } from '@/features/sharing/people/rows';
import { inLocaleOrder, matchesUser } from '@/store/people/names';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { AlbumPerson } from '@/store/state/content/albums';
import type { PermissionRecord } from '@/store/state/content/records';
import { ALBUM_SHARE } from '@/store/types/content/albums';

export const getAlbumToShare = (state: RootState) =>
  select.getAllAlbumsData(state)?.[select.getSelectedFileGroupID(state)];
export const getCreatorId = (state: RootState) => getAlbumToShare(state)?.creatorEntity?.id;

/**
 * Errored requests are keyed by path, and one key that begins with the INITIALIZE type is enough.
 */
export const getIsInitializeFailed = (state: RootState) =>
  Object.keys(select.getErroredRequests(state)).some((path) => path.startsWith(ALBUM_SHARE.INITIALIZE));

export const getSuggestedContacts = createSelector(
  [
    select.getAlbumShareIsInitializeFinished,
    select.getContactsSuggestions,
    select.getAlbumShareUsersWithAccess,
    select.getUserId,
  ],
  (isFinished, suggestions, people, userId) =>
    isFinished
      ? stillToInvite(
          suggestions,
          Object.values(people).flatMap((person) => person ?? []),
          userId,
        )
      : [],
);

export interface Holder {
  /**
   * The id of the permission, not of the person, who is found through permission.entity.id.
   */
  readonly id: string;
  readonly permission: PermissionRecord;
  readonly person: AlbumPerson;
}

/** The album's maker, the users of the box, and then the others. Whoever has no profile is left out. */
export const getHolders = createSelector(
  [
    select.getAlbumShareIsInitializeFinished,
    select.getAlbumSharePermissions,
    select.getAlbumShareUsersWithAccess,
    select.getSuggestionsDeviceUsersInfo,
    getCreatorId,
  ],
  (isFinished, permissions, people, deviceUsers, creatorId) => {
    // The maker is tested first and so gets 0 even when they are also a user of the box.
    const rank = (person: AlbumPerson) =>
      person.user_id === creatorId ? 0 : deviceUsers.some(matchesUser(person)) ? 1 : 2;
    const holders = (isFinished ? permissions : []).flatMap((permission): Holder[] => {
      const person = people[permission.entity.id];
      return person ? [{ id: permission.id, permission, person }] : [];
    });
    // The sort works in place, which is harmless because flatMap has just made this array.
    return holders.sort(
      ({ person: one }, { person: other }) =>
        rank(one) - rank(other) ||
        (one.userFullName && other.userFullName ? inLocaleOrder(one.userFullName, other.userFullName) : 0) ||
        inLocaleOrder(one.email, other.email),
    );
  },
);
