// The page on which an album is shared with people.
import type { RequestMeta } from '@/store/actions/app/requests';
import { carrying } from '@/store/match';
import { parseMultipleEmailsPrivateShare } from '@/store/people/emails';
import { extendUserWithFullName } from '@/store/people/names';
import { on, reducer } from '@/store/reducer';
import { errored, started, succeeded } from '@/store/requests/outcomes';
import type { UserRecord } from '@/store/state/app/users';
import { type AlbumShareState, albumShare as initial } from '@/store/state/content/albums';
import type { AccessRequestRecord } from '@/store/state/content/people';
import type { PermissionRecord } from '@/store/state/content/records';
import { ALBUM_SHARE } from '@/store/types/content/albums';

/**
 * Merges the fields one level down. Spreading them over the page's state itself would leave
 * sharedWithUsersInfo as it was.
 */
const withPeople = (state: AlbumShareState, fields: Partial<AlbumShareState['sharedWithUsersInfo']>) => ({
  ...state,
  sharedWithUsersInfo: { ...state.sharedWithUsersInfo, ...fields },
});

/** The reload after a removal or an answer may arrive when the page is about another album. */
const isStale = (state: AlbumShareState, { fileGroupID }: RequestMeta) =>
  !!fileGroupID && fileGroupID !== state.selectedFileGroupID;

/**
 * Drops a permission that has no entity id or whose entity is of another type, so whoever joins
 * the kept ones to people can read entity.id.
 */
const isOfPerson = ({ entity }: PermissionRecord) => !!entity?.id && ['user', 'preUser'].includes(entity.type);

const REMOVAL = { activity: ALBUM_SHARE.REMOVE_PERMISSION };
/**
 * The cast relies on each removal request putting the permission into its meta. The rules for its
 * start, failure and success all read it there.
 */
const permissionOf = (meta: RequestMeta) => meta.permission as PermissionRecord;

/**
 * Builds the rule for both the start and the failure of a removal. The person stays listed until
 * the removal succeeds, so a failure has only this flag to undo. Someone who is not listed leaves
 * the state as it is, instead of gaining an entry with nothing but the flag.
 */
const marking =
  (permissionRemoved: boolean) =>
  (state: AlbumShareState, { meta }: { readonly meta: RequestMeta }) => {
    const { usersWithAccess: users } = state.sharedWithUsersInfo;
    const { id } = permissionOf(meta).entity;
    const user = users[id];
    return user ? withPeople(state, { usersWithAccess: { ...users, [id]: { ...user, permissionRemoved } } }) : state;
  };

/**
 * INITIALIZE goes back to the initial state and keeps just the album's id, the former one when the
 * payload is empty. Later answers are compared with that id.
 */
export const albumShare = reducer(
  initial,
  on(ALBUM_SHARE.INITIALIZE, (state, { payload }) => ({
    ...initial,
    selectedFileGroupID: payload || state.selectedFileGroupID,
  })),
  on(ALBUM_SHARE.INITIALIZE_FINISHED, (state) => ({ ...state, isInitializeFinished: true })),
  on(ALBUM_SHARE.ADD_EMAILS, (state, { payload }) => ({
    ...state,
    toBeSharedWithEmails: parseMultipleEmailsPrivateShare(payload),
  })),
  on(
    succeeded<{ fileGroupPerms?: readonly PermissionRecord[] }>({ activity: ALBUM_SHARE.GET_FILE_GROUP_PERMS }),
    (state, { payload: { fileGroupPerms }, meta }) =>
      fileGroupPerms?.length && !isStale(state, meta)
        ? withPeople(state, { fileGroupPermissions: fileGroupPerms.filter(isOfPerson) })
        : state,
  ),
  on(succeeded<readonly UserRecord[]>({ activity: ALBUM_SHARE.GET_USERS_WITH_ACCESS }), (state, { payload, meta }) => {
    if (payload.length === 0 || isStale(state, meta)) return state;
    // The requests for access come along in the meta, not in the answer, and must be an array, as
    // they are searched for each user.
    const accessRequestors = meta.accessRequestors as readonly AccessRequestRecord[];
    const { usersWithAccess: held } = state.sharedWithUsersInfo;
    const people = payload.map((user) => {
      const requestAccessUrl = accessRequestors.find(
        ({ requestorId }) => requestorId === user.user_id,
      )?.requestAccessUrl;
      // The list is read after each removal, and others may be under way.
      const permissionRemoved = held[user.user_id ?? '']?.permissionRemoved;
      // The held mark is written after the user's fields. For somebody new to the list it is
      // undefined.
      const person = { ...extendUserWithFullName(user), permissionRemoved };
      return [user.user_id, { ...person, ...(requestAccessUrl && { requestAccessUrl }) }];
    });
    // The map is built anew, so whoever is missing from the answer is gone from it. Of two records
    // with the same user_id the later one stays.
    return withPeople(state, { usersWithAccess: Object.fromEntries(people), accessRequestors });
  }),

  on(started(REMOVAL), marking(true)),
  on(errored(REMOVAL), marking(false)),
  on(succeeded(REMOVAL), (state, { meta }) => {
    // The album's id comes from the permission itself, so the check below asks where the removed
    // permission belonged.
    const { id, entity, fileGroupID } = permissionOf(meta);
    if (isStale(state, { fileGroupID })) return state;
    // The person goes by entity id, and the permission below by its own id. Both lists must change
    // together, since the list of holders joins them.
    const { [entity.id]: _gone, ...usersWithAccess } = state.sharedWithUsersInfo.usersWithAccess;
    const fileGroupPermissions = state.sharedWithUsersInfo.fileGroupPermissions.filter((each) => each.id !== id);
    return withPeople(state, { usersWithAccess, fileGroupPermissions });
  }),

  on(ALBUM_SHARE.ACCESS_REQUEST, (state) => withPeople(state, { isAccessRequestOnGoing: true })),
  on(carrying<unknown, RequestMeta>(ALBUM_SHARE.ACCESS_REQUEST_SUCCEEDED), (state, { meta }) =>
    withPeople(state, {
      isAccessRequestOnGoing: false,
      // Somebody may have asked twice. An answer that does not name its request is for all of theirs.
      accessRequestors: state.sharedWithUsersInfo.accessRequestors.filter(
        ({ requestorId, requestAccessUrl: url }) =>
          requestorId !== meta.requestorId || url !== (meta.requestAccessUrl ?? url),
      ),
    }),
  ),
  on(ALBUM_SHARE.ACCESS_REQUEST_ERRORED, (state) => withPeople(state, { isAccessRequestOnGoing: false })),
);
