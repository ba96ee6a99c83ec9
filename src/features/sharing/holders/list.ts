// Who can reach one shared item, whether it lies on the selected box or on somebody else's.
import { select } from 'typed-redux-saga';
import { getAlbumShareId, getFilePermissionInfo } from '@/net/endpoints/content/permissions';
import { getBoxOf } from '@/net/itemBox';
import { anyOf, when } from '@/store/match';
import { getMergedUsers, getPermissionLevel, getSortedUsersInfo } from '@/store/people/permissions';
import { on, reducer } from '@/store/reducer';
import { errored, hasSucceeded, succeeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getCurrentScene } from '@/store/scenes';
import { getPWAItem, getToken, isAlbum } from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';
import type { PermissionRecord } from '@/store/state/content/records';
import { peopleWithAccess as initial, type PeopleWithAccessState } from '@/store/state/content/sharing';
import { PEOPLE_WITH_ACCESS } from '@/store/types/content/sharing';
import { latest } from '@/store/workflows/watch';
import { lookUpUsers } from '../accounts';
import { REMOVAL, removalRules } from '../people/rows';

const { GET_SHARED_USERS_BY_ID: LISTING, GET_SHARED_USERS_BY_ID_ATH0: PROFILES } = PEOPLE_WITH_ACCESS;

interface Listing {
  readonly filePerms?: readonly PermissionRecord[];
  readonly fileGroupPerms?: readonly PermissionRecord[];
  readonly pageToken?: string;
}

const permissionsIn = (listing: Listing, ofAlbum: unknown) =>
  (ofAlbum ? listing.fileGroupPerms : listing.filePerms) ?? [];

/** Of two that allow the same, the first stays. */
function highestOfEach(permissions: readonly PermissionRecord[]) {
  const highest = new Map<string, PermissionRecord>();
  for (const permission of permissions.filter(({ entity }) => entity)) {
    const holder = `${permission.entity.type}|${permission.entity.id}`;
    const kept = highest.get(holder);
    if (!kept || getPermissionLevel(permission.value) > getPermissionLevel(kept.value)) highest.set(holder, permission);
  }
  return [...highest.values()];
}

export const peopleWithAccess = reducer(
  initial,
  on(PEOPLE_WITH_ACCESS.SET_ITEM, (state, { payload }) => (payload ? { ...initial, item: payload } : state)),
  on(PEOPLE_WITH_ACCESS.REFRESH_LIST, (state) => ({ ...state, peopleWithAccessList: [], errored: false })),
  on(PEOPLE_WITH_ACCESS.CLEAR, () => initial),
  on(succeeded<Listing>({ activity: LISTING }), (state, { payload, meta }) => {
    const permissions = permissionsIn(payload, meta.isAlbum);
    if (permissions.length > 0)
      return { ...state, usersWithPermissionEntities: highestOfEach(permissions), errored: false };
    const hasNoList = !payload.filePerms && !payload.fileGroupPerms && payload.pageToken === '';
    return hasNoList ? { ...state, errored: true } : state;
  }),
  on(succeeded<readonly UserRecord[]>({ activity: PROFILES }), (state, { payload }) => {
    if (payload.length === 0) return state;
    const people = getMergedUsers(state.usersWithPermissionEntities ?? [], payload);
    return { ...state, peopleWithAccessList: getSortedUsersInfo(people, state.item.creatorEntity?.id), errored: false };
  }),
  on(errored({ activity: [LISTING, PROFILES] }), ({ item }) => ({ ...initial, item, errored: true })),
  ...removalRules<PeopleWithAccessState>((state, change) => ({
    ...state,
    peopleWithAccessList: change(state.peopleWithAccessList),
  })),
);

function* getUsersWithAccessToItem() {
  const item = yield* select(getPWAItem);
  const { id, mimeType } = item;
  const { url } = (yield* select(getBoxOf))(item);
  const token = (yield* select(getToken)) ?? '';
  if (!id || !url) return;

  const ofAlbum = isAlbum(mimeType);
  const list = (): Promise<Listing> => (ofAlbum ? getAlbumShareId : getFilePermissionInfo)(url, token, id, LISTING);
  const listed = yield* requestSequence([list], { activity: LISTING, path: LISTING, isAlbum: ofAlbum });
  if (!hasSucceeded(listed)) return;
  const holders = new Set(permissionsIn(listed.payload, ofAlbum).flatMap(({ entity }) => entity?.id || []));
  if (holders.size > 0) yield* lookUpUsers([...holders], { activity: PROFILES, path: PROFILES }, `${PROFILES}_V2`);
}

/** After a removal, too: a row stands for a person's highest permission, so they may still have access by another. */
const watchPeopleWithAccess = latest(
  anyOf(
    [PEOPLE_WITH_ACCESS.SET_ITEM, PEOPLE_WITH_ACCESS.REFRESH_LIST],
    when(succeeded(REMOVAL), () => getCurrentScene() === 'peopleWithAccess'),
  ),
  getUsersWithAccessToItem,
);

export const peopleWithAccessWatchers = [watchPeopleWithAccess];
