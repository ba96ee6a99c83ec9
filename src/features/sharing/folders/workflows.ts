// Sharing files and folders with people: the box grants the rights, and then the share service tells the people.
import type { SagaReturnType } from 'redux-saga/effects';
import { all, call, fork, put, select } from 'typed-redux-saga';
import { APPTENTIVE_EVENTS, PRIVATE_SHARE_INIT_PATH, SEARCH_FOLDER_ID, SHARE_TYPE } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { isOnBox } from '@/features/files/workflows/browsing';
import { rereadFiles } from '@/features/files/workflows/listing';
import { refreshResults } from '@/features/files/workflows/textSearch';
import { onApptentiveEngageEvent } from '@/features/rating/question';
import { getRequestContext } from '@/net/binder';
import { getFilesByIdsBatch } from '@/net/endpoints/content/files';
import * as endpoints from '@/net/endpoints/content/permissions';
import { inTurn } from '@/storage/inTurn';
import type { ActionOf } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { privateShare } from '@/store/actions/content/sharing';
import { when } from '@/store/match';
import { matchesUser } from '@/store/people/names';
import { hasSucceeded, LINK_PATHS } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import * as selectors from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';
import { REQUEST } from '@/store/types/app/requests';
import { FILE_SYSTEMS } from '@/store/types/content/files';
import { PRIVATE_SHARE } from '@/store/types/content/sharing';
import { every, guarded, latest } from '@/store/workflows/watch';
import {
  ACCESS,
  distinctAddresses,
  type Ending,
  entityOf,
  failure,
  invited,
  lookUpAddresses,
  lookUpUsers,
  tellAddresses,
  withoutRemoved,
} from '../accounts';
import { sendShareAnalytics } from '../analytics';
import { getDeviceContactsForSuggestions, type Loading, loadingApprovedUsers } from '../suggestions/loading';
import { changeFor } from './changes';

const [OK, CREATED, NO_CONTENT, NOT_FOUND] = [200, 201, 204, 404];

/**
 * Puts the activity behind the common prefix, so each of the opening requests has a path of its
 * own.
 */
const ofInit = (activity: string) => ({ activity, path: `${PRIVATE_SHARE_INIT_PATH}.${activity}` });

/**
 * Returns nothing: the folders reach the state through the reducer's rule for the success of this
 * activity.
 */
function* loadFoldersAbove(sharedViaIds: readonly string[]) {
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const firmware = (yield* select(selectors.getDeviceFirmwareVersion)) ?? '';
  const msgid = PRIVATE_SHARE.GET_SHARED_VIA_FOLDERS;
  const meta = { ...ofInit(msgid), sharedViaIds };
  yield* requestSequence([getFilesByIdsBatch, deviceUrl, token, firmware, sharedViaIds, msgid], meta);
}

/**
 * Works for exactly one selected item and ends without a request for none or several. The
 * permissions have to be read first, since both later requests take their ids from them.
 */
function* getUsersWithAccessToFiles() {
  const [selectedFileId, ...more] = yield* select(selectors.getSelectedItemsIDs);
  if (!selectedFileId || more.length > 0) return;
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  const { GET_SHARED_USERS_BY_ID: listing, GET_SHARED_USERS_BY_ID_ATH0: profiles } = PRIVATE_SHARE;
  const meta = { ...ofInit(listing), selectedFileId };
  // Removed people are taken out within the request itself, so the payload that goes to the store
  // lacks them just as the one used below does.
  const read = async () => {
    const list = await endpoints.getFilePermissionInfo(deviceUrl, token, selectedFileId, listing);
    return { ...list, filePerms: withoutRemoved(list.filePerms) };
  };
  const held = yield* requestSequence([read], meta);
  // A failed listing counts as an empty one. Both sets of ids are then empty, and neither of the
  // later requests is made.
  const permissions = (hasSucceeded(held) && held.payload.filePerms) || [];

  // Entries without an id vanish here, because `flatMap` flattens the empty array to nothing.
  const holders = permissions.flatMap(({ entity }) => entity?.id || []);
  // A permission that names another file comes from a folder above. With 'f1' selected and
  // permissions on 'f1', 'd2' and 'd2', the set holds 'd2' alone, so each folder is asked for
  // once.
  const above = new Set(permissions.flatMap(({ fileId }) => (fileId && fileId !== selectedFileId ? fileId : [])));
  yield* all([
    holders.length > 0 && call(lookUpUsers, holders, ofInit(profiles), `${profiles}_V2`),
    above.size > 0 && call(loadFoldersAbove, [...above]),
  ]);
}

const { GET_DEVICE_USERS, GET_USERS_INFO_AUTH0 } = PRIVATE_SHARE;
const getDeviceApprovedUsersEmailsInfo = loadingApprovedUsers(
  GET_DEVICE_USERS,
  GET_USERS_INFO_AUTH0,
  `${GET_USERS_INFO_AUTH0}_V2`,
);

/**
 * The three loads run side by side, as none needs the result of another.
 */
function* initializePrivateShare(loading: Loading) {
  yield* all([
    call(guarded(getUsersWithAccessToFiles)),
    call(getDeviceApprovedUsersEmailsInfo),
    call(getDeviceContactsForSuggestions, loading),
  ]);
  // Comes after `all`, so the page does not count as ready while one of the loads is still
  // running.
  yield* put(privateShare.onPrivateShareInitializeFinished());
}

/** Read once, at the start: the page may be about other items by the time the box answers. */
function* readInvitation() {
  // No `select` here waits for an answer, so all the fields describe the same moment of the store.
  const { deviceId = '', deviceUrl = '', shareUrl = '', token = '', ...user } = yield* select(getRequestContext);
  return {
    deviceId,
    deviceUrl,
    shareUrl,
    token,
    userId: user.userId ?? '',
    userEmail: user.userEmail ?? '',
    sharedFiles: yield* select(selectors.getSelectedItemsIDs),
    emails: distinctAddresses(yield* select(selectors.getEmailsToBeSharedWith)),
    value: yield* select(selectors.getPermissionToBeSharedWith),
    deviceUsers: yield* select(selectors.getDeviceUsersInfo),
  };
}

/**
 * Derived from the generator, so a field added there is known to `grant` and `register` at once.
 */
type Invitation = SagaReturnType<typeof readInvitation>;

/**
 * `every` is true for an empty list, hence the check of the length: no answers must not pass for
 * success. With 201 and 204 allowed, [201, 204] passes, while [201, 404] and [] do not.
 */
const allAnswered = (results: readonly { readonly _status: number }[], ...statuses: readonly number[]) =>
  results.length > 0 && results.every(({ _status }) => statuses.includes(_status));

/** Gives the reason why the box has not granted the rights, or nothing when it has. */
function* grant(invitation: Invitation, people: readonly UserRecord[]) {
  const { deviceUrl, token, userId, userEmail, sharedFiles, emails, value } = invitation;
  const { GET_EXISTING_SHARES_BATCH: reading, CREATE_PRIVATE_SHARE: granting } = PRIVATE_SHARE;
  const metaOf = (activity: string) => ({ activity, path: activity, sharedFiles });

  // Who is about to lose their right does not have it any more.
  const read = () =>
    inTurn(ACCESS, () => endpoints.getFilesPermissionsInfoBatch(deviceUrl, token, sharedFiles, reading));
  // `requestSequence` gives the outcome back as a value, which is why failure is tested below and
  // not caught.
  const held = yield* requestSequence([read], metaOf(reading));
  // One unreadable item stops everything before any right is changed. Going on would treat its
  // permissions as if there were none.
  if (!hasSucceeded(held) || !allAnswered(held.payload.results, OK))
    return failure(held, 'ERROR_ON_FETCH_EXISTING_PERMISSIONS');

  const permissionsOn = new Map(held.payload.results.map(({ itemID, content }) => [itemID, content?.filePerms]));
  // One's own address in the list must never lower or remove one's own right.
  const entities = people.map(entityOf).filter(({ id }) => id !== userId);
  // Looks at every pair of item and person, so two items and three people make six. Pairs for
  // which `changeFor` gives nothing drop out.
  const changes = sharedFiles.flatMap((id) =>
    entities.flatMap((entity) => changeFor(id, entity, value, permissionsOn.get(id) ?? []) ?? []),
  );
  const ids = entities.map(({ id }) => id);
  // Nothing to change means that the rights are there already. They may stem from an earlier run
  // whose registration failed, and then the people still have to be told.
  if (changes.length === 0) {
    const isUntold = yield* call(invited.readUntold, userId);
    // Returning nothing sends the caller on to `register`, although the box was asked for no
    // change this time.
    if (isUntold(sharedFiles, ids)) return undefined;
    return emails.includes(userEmail) ? 'MATCHES_CURRENT_USER' : 'EMAILS_EXIST';
  }

  // Noted before the box is asked, and ended by `registerGroup` only after a successful
  // registration. If the run breaks off in between, the next try finds no changes but does find
  // this note.
  yield* call(invited.begin, userId, sharedFiles, ids);
  const apply = () => endpoints.syncPrivateSharePermissions(deviceUrl, token, changes, granting);
  const applied = yield* requestSequence([apply], metaOf(granting));
  // A failed request leaves an empty list, which `allAnswered` rejects, so it ends in the same
  // `failure` as a refused item.
  const results = hasSucceeded(applied) ? applied.payload.results : [];
  if (allAnswered(results, CREATED, NO_CONTENT)) return undefined;
  // This is put in addition to the ending, which is returned in either case.
  if (IS_PVO && results.some(({ _status }) => _status === NOT_FOUND)) yield* put(action(FILE_SYSTEMS.ERROR_403));
  return failure(applied, 'ERROR_ON_PERMISSIONS');
}

/** The users of the box and all others are registered apart. */
function* register(invitation: Invitation, people: readonly UserRecord[]) {
  const { shareUrl, token, userId, deviceId, sharedFiles, deviceUsers } = invitation;
  const activity = PRIVATE_SHARE.CREATE_AUTH_ID_BY_FILE_IDS;
  const note = { type: 'PRIVATE_SHARE.CREATE_SUCCEEDED', data: { fileIds: sharedFiles.length } };
  // Compares with the users of the box as they were when the invitation was read, so a later
  // reload cannot move anyone from one group to the other.
  const idsOf = (isDeviceUser: boolean) =>
    people.filter((one) => deviceUsers.some(matchesUser(one)) === isDeviceUser).map((one) => entityOf(one).id);

  const nonDeviceUsersIds = idsOf(false);
  // An empty group makes no request. The separate paths keep the two registrations apart, though
  // they share one activity.
  const groups = [
    { ids: idsOf(true).filter((id) => id !== userId), meta: { path: `${activity}.deviceUsers` } },
    { ids: nonDeviceUsersIds, meta: { path: `${activity}.nonDeviceUsers`, nonDeviceUsersIds } },
  ].filter(({ ids }) => ids.length > 0);
  // Ends the note for its own group only. If the other group fails, its people stay noted as
  // untold and can be reached by a second try.
  function* registerGroup({ ids, meta }: (typeof groups)[number]) {
    const share = [shareUrl, token, userId, deviceId, sharedFiles, note, activity, ids] as const;
    const registration = [endpoints.createShareOnDevice, ...share] as const;
    const outcome = yield* requestSequence(registration, { ...meta, activity, sharedFiles });
    if (hasSucceeded(outcome)) yield* call(invited.end, userId, sharedFiles, ids);
    return outcome;
  }

  // A failed registration comes back as an outcome too, so it does not cut off the other one.
  const outcomes = yield* all(groups.map((group) => call(registerGroup, group)));
  const [failed, ...moreFailed] = outcomes.filter((outcome) => !hasSucceeded(outcome));
  if (!failed) return 'SENT';
  // Of two groups with one failure, 1 < 2 gives 'SENT_PARTIALLY'. With both failed, 2 < 2 is
  // false, as is 1 < 1 for a single group, and nobody has been told.
  return failure(failed, moreFailed.length + 1 < outcomes.length ? 'SENT_PARTIALLY' : 'ERROR_ON_CREATE_SHARE');
}

/**
 * Each step runs only if the one before succeeded. `grant` answers with a reason or with nothing,
 * so `??` reaches `register` only when there is no reason to stop.
 */
function* invite(invitation: Invitation) {
  const found = yield* lookUpAddresses(invitation.emails, PRIVATE_SHARE.GET_USER_IDS_BY_EMAILS);
  if (!hasSucceeded(found) || !found.payload.data?.length) return failure(found, 'ERROR_ON_FETCH_USERS');
  return (yield* grant(invitation, found.payload.data)) ?? (yield* register(invitation, found.payload.data));
}

/**
 * The reducer has handled the same action before this runs, so the parsed addresses are already in
 * the state. The raw text serves only for telling the outcome.
 */
function* createPrivateShare({ payload: text }: ActionOf<typeof PRIVATE_SHARE.ADD_EMAILS>) {
  const invitation = yield* readInvitation();
  const { sharedFiles, emails } = invitation;
  const tell = (ending: Ending) => tellAddresses(sharedFiles.join(), text, ending);
  // Nothing was asked of the box, so neither of the closing actions is put and no list is read
  // again.
  if (emails.length === 0 || sharedFiles.length === 0) return yield* tell('ERROR_ON_FETCH_USERS');
  if (yield* select(selectors.getIsPipEnabled))
    yield* fork(sendShareAnalytics, sharedFiles, SHARE_TYPE.private_share, emails.length);

  const ending = yield* invite(invitation);
  // A cancelled run ends silently, without an outcome for the form or the store.
  if (ending === 'CANCELLED') return;
  yield* tell(ending);
  // Both actions match `sharingChanged`, so the lists are read again even after a failure, which
  // may have come after some rights were granted.
  yield* put(ending === 'SENT' ? privateShare.onPrivateShareSent() : privateShare.onPrivateShareNotSent(ending));
  if (ending === 'SENT' || ending === 'SENT_PARTIALLY')
    yield* fork(onApptentiveEngageEvent, APPTENTIVE_EVENTS.private_share_folder);
}

/** Brings the explorer's marks of what is shared up to date. An open viewer would lose its place. */
function* refreshFileLists() {
  // Tests for a number and not for truth, because the index 0 is an open viewer too.
  if (typeof (yield* select(selectors.getSelectedFileIndex)) === 'number') return;
  const history = yield* select(selectors.getFilesHistory);
  // Search results are refreshed only while they are the last entry of the history.
  if (history.last() === SEARCH_FOLDER_ID) yield* refreshResults();
  // Goes through the folders one after another and passes over those that are not on the box.
  for (const folderId of history) if (isOnBox(folderId)) yield* rereadFiles(folderId);
}

const { SENT, NOT_SENT, USER_ACCESS_REMOVED } = PRIVATE_SHARE;
/**
 * Typed as unknown so that `includes` accepts whatever path a request has, even a missing one.
 */
const LINKS: readonly unknown[] = Object.values(LINK_PATHS);

/** The person has shared something, or has taken it back. */
export const sharingChanged = when(
  [SENT, NOT_SENT, USER_ACCESS_REMOVED, REQUEST.SUCCEEDED],
  ({ type, meta }: ActionRecord) =>
    type !== REQUEST.SUCCEEDED || LINKS.includes((meta as RequestMeta | undefined)?.path),
);

/**
 * Only the newest run matters, since an earlier one may be loading for items that are no longer
 * selected.
 */
const watchPrivateShareSceneInitialization = latest(PRIVATE_SHARE.INITIALIZE, initializePrivateShare);
/** A run that was cut off would leave people with rights of which nobody has told them. */
const watchCreatePrivateShare = every(PRIVATE_SHARE.ADD_EMAILS, createPrivateShare);
/**
 * One refresh covers several changes in quick succession, as each run reads the lists afresh.
 */
const watchFileShare = latest(sharingChanged, refreshFileLists);

export const privateShareWatchers = [watchPrivateShareSceneInitialization, watchCreatePrivateShare, watchFileShare];
