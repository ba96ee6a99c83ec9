// The page on which files and folders are shared with people.
import { CAN_EDIT, CAN_VIEW, FILE_PERMISSION } from '@/config/constants';
import { parseMultipleEmailsPrivateShare } from '@/store/people/emails';
import { extendUserWithFullName, extendWithIsDeviceUser, inLocaleOrder } from '@/store/people/names';
import { getMergedUsers, getSortedUsersInfo } from '@/store/people/permissions';
import { on, reducer } from '@/store/reducer';
import { errored, succeeded } from '@/store/requests/outcomes';
import type { UserRecord } from '@/store/state/app/users';
import type { FileRecord, PermissionRecord } from '@/store/state/content/records';
import { privateShare as initial, type PrivateShareState } from '@/store/state/content/sharing';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { PRIVATE_SHARE } from '@/store/types/content/sharing';
import { type Change, type People, removalRules, withRow } from '../people/rows';

/**
 * Merges one level deep, so setting `pageToken` alone leaves the permissions, the people and the
 * folders above as they were.
 */
const withAccess = (state: PrivateShareState, fields: Partial<PrivateShareState['sharedWithUsersInfo']>) => ({
  ...state,
  sharedWithUsersInfo: { ...state.sharedWithUsersInfo, ...fields },
});

/**
 * Touches the joined people only. That is enough for marking and ordering, which change no
 * permission.
 */
const changePeople = (state: PrivateShareState, change: (people: People) => People) =>
  withAccess(state, { filePermissionsUsersInfo: change(state.sharedWithUsersInfo.filePermissionsUsersInfo) });

/** The people and the users of the box arrive in either order, so each of the two marks and orders the rows anew. */
const ordered = (state: PrivateShareState) =>
  changePeople(state, (people) => getSortedUsersInfo(extendWithIsDeviceUser(people, state.deviceUsersInfo)));

/** Changes the permissions as well: the names may be on their way, and will be joined to them. */
const changeRows = (state: PrivateShareState, change: Change) =>
  withAccess(changePeople(state, change), {
    usersWithPermissionEntities: change(state.sharedWithUsersInfo.usersWithPermissionEntities),
  });

/**
 * A value that is no string gives back the very same state, so a request whose meta lacks the
 * value cannot blank a row.
 */
const withValue = (state: PrivateShareState, id: unknown, value: unknown) =>
  typeof value === 'string' ? changeRows(state, (rows) => withRow(rows, id, { value })) : state;

/**
 * Both outcomes of the same request are matched with this. The row was set to ongoing when the
 * change was asked for, then takes `meta.value` on success and goes back to `meta.prevValue` on
 * failure.
 */
const CHANGE = { activity: PRIVATE_SHARE.CHANGE_PERSONAL_PERMISSION_TYPE_CALL };

/**
 * Choosing items starts again from the initial state, so no people, addresses or folders of the
 * former items remain. One id and a list are both taken: 'a' becomes ['a'], and ['a', 'b'] stays
 * as it is. Rules that get an empty payload mostly return the state itself, which spares the page
 * a new rendering.
 */
export const privateShare = reducer(
  initial,
  on(PRIVATE_SHARE.SET_ITEMS_IDS, (state, { payload }) =>
    payload ? { ...initial, selectedItemsIDs: [payload].flat() } : state,
  ),
  on(PRIVATE_SHARE.INITIALIZE, (state) => ({ ...state, isInitializeFinished: false })),
  on(PRIVATE_SHARE.INITIALIZE_FINISHED, (state) => ({ ...state, isInitializeFinished: true })),
  on(PRIVATE_SHARE.ADD_EMAILS, (state, { payload }) =>
    payload ? { ...state, toBeSharedWithEmails: parseMultipleEmailsPrivateShare(payload) } : state,
  ),
  on(PRIVATE_SHARE.SET_PERMISSION, (state, { payload }) =>
    [CAN_VIEW, CAN_EDIT].includes(payload) ? { ...state, toBeSharedWithPermission: payload } : state,
  ),

  on(PRIVATE_SHARE.ON_RECEIVE_PHONE_CONTACTS, (state, { payload }) =>
    payload.length > 0 ? { ...state, phoneContacts: payload } : state,
  ),
  on(succeeded<readonly UserRecord[]>({ activity: PRIVATE_SHARE.GET_USERS_INFO_AUTH0 }), (state, { payload }) => {
    // An empty answer keeps the users already held.
    if (payload.length === 0) return state;
    // The names must be added before the sort, which compares them. `map` also makes a new array,
    // so sorting in place leaves the payload of the action alone.
    const users = payload.map(extendUserWithFullName);
    users.sort((one, other) => inLocaleOrder(one.userFullName, other.userFullName));
    // The new users go into the state first, because `ordered` reads them from there to mark the
    // rows.
    return ordered({ ...state, deviceUsersInfo: users });
  }),
  on(
    succeeded<{ filePerms?: readonly PermissionRecord[]; pageToken?: string }>({
      activity: PRIVATE_SHARE.GET_SHARED_USERS_BY_ID,
    }),
    (state, { payload: { filePerms, pageToken = '' } }) =>
      filePerms?.length ? withAccess(state, { pageToken, usersWithPermissionEntities: filePerms }) : state,
  ),
  on(
    succeeded<readonly UserRecord[]>({ activity: PRIVATE_SHARE.GET_SHARED_USERS_BY_ID_ATH0 }),
    (state, { payload }) => {
      // Without profiles there is nothing to join, and the rows held so far stay.
      if (payload.length === 0) return state;
      // Joins the profiles to the permissions in the state, not to those first listed: a row
      // changed or removed in the meantime keeps that change.
      const people = getMergedUsers(state.sharedWithUsersInfo.usersWithPermissionEntities, payload);
      return ordered(withAccess(state, { filePermissionsUsersInfo: people }));
    },
  ),
  on(succeeded<readonly FileRecord[]>({ activity: PRIVATE_SHARE.GET_SHARED_VIA_FOLDERS }), (state, { payload }) => {
    // Records without an id are dropped, so [{ id: '7' }, null] becomes an object with the one key
    // '7'. Of two records with the same id the later one stays.
    const folders = payload.filter((folder) => folder?.id).map((folder) => [folder.id, folder]);
    return payload.length > 0 ? withAccess(state, { sharedViaFolders: Object.fromEntries(folders) }) : state;
  }),

  on(
    [PRIVATE_SHARE.CHANGE_PERSONAL_PERMISSION_TYPE, PRIVATE_SHARE.REMOVE_PERSONAL_PERMISSION_TYPE],
    (state, { payload }) => (payload.itemID ? withValue(state, payload.userInfo.id, FILE_PERMISSION.ONGOING) : state),
  ),
  on(succeeded(CHANGE), (state, { meta }) => withValue(state, meta.id, meta.value)),
  on(errored(CHANGE), (state, { meta }) => withValue(state, meta.id, meta.prevValue)),
  ...removalRules(changeRows),

  on(ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST, (state, { payload }) =>
    payload ? { ...state, authorizationRequestData: payload } : state,
  ),
  on(ONESIGNAL.ON_SHARE_AUTHORIZATION_REQUEST_CLEAR, (state) => ({ ...state, authorizationRequestData: {} })),
);
