// What others share with the person: the share service names the items, and the box of each tells its details.
import {
  ALBUM_MIME_TYPE,
  DELETE_PERM_BY_ID_FOR_CURR_USER,
  PRIVATE_SHARE_ROOT as ROOT,
  SHARED_WITH_ME_TAB,
} from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import type { Listing } from '@/features/files/state/requests';
import { ROUTER } from '@/navigation/router/actions';
import type { BatchResults } from '@/net/batch';
import type { SharedChanges } from '@/store/actions/content/changes';
import type { Told } from '@/store/lists/rules';
import { carrying, when } from '@/store/match';
import { getPermissionLevel } from '@/store/people/permissions';
import { on, type Rule, reducer } from '@/store/reducer';
import { errored, failed, started, succeeded } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import type { PermissionRecord } from '@/store/state/content/records';
import {
  sharedWithMe as initial,
  type SharedItemRecord,
  type SharedParentRecord,
  type SharedWithMeState as State,
} from '@/store/state/content/shareTab';
import { REQUEST } from '@/store/types/app/requests';
import { CHANGES } from '@/store/types/content/changes';
import { FILES, MULTI_SORT } from '@/store/types/content/files';
import { RENAME_SHARED_ITEM, SHARE_TAB, SWM } from '@/store/types/content/shareTab';
import { albumRules } from '../album/state';
import { cutAfter } from '../byMe/state';
import * as items from './items';

const { changeItem, changeRow, dropRow, idOf, joinRows, mergeItems, openFolderOf } = items;

interface RootPage {
  readonly sharedFiles: readonly SharedParentRecord[];
  readonly pageToken?: string;
}

interface Meta extends Told {
  readonly path?: string;
  readonly folderId: string;
  readonly deviceId: string;
  readonly itemId: string;
  /** The items of the list whose details were asked for. */
  readonly ids?: readonly string[];
}

const isSWMGetParentsFromShareService = ({ meta }: { readonly meta?: Meta }) =>
  !!meta?.path?.startsWith(SWM.GET_PARENTS_FROM_SHARE_SERVICE);

export const isSharedWithMeSucceeded = carrying<RootPage, Meta>(REQUEST.SUCCEEDED, isSWMGetParentsFromShareService);
export const isSharedWithMeErrored = carrying<unknown, Meta>(REQUEST.ERRORED, isSWMGetParentsFromShareService);

const phase = <Payload = unknown>(types: string | readonly string[]) => carrying<Payload, Meta>(types);
/** The folder is looked up before each of its pages, and without that there is no page. */
const folderFailed = phase([
  SWM.FETCH_FILES_ERRORED,
  requestTypes(SWM.GET_FOLDER_METADATA).errored,
  requestTypes(SWM.GET_FOLDER_PERMISSIONS).errored,
]);

const isForDetails = ({ meta }: { readonly meta?: Meta }) =>
  meta?.path === SWM.GET_FILES_FROM_DEVICE || meta?.path === SWM.GET_ALBUMS_FROM_DEVICE;
const detailsReceived = carrying<BatchResults<SharedItemRecord>, Meta>(REQUEST.SUCCEEDED, isForDetails);
const detailsFailed = carrying<unknown, Meta>(REQUEST.ERRORED, isForDetails);

const pick = <Value>(record: Readonly<Record<string, Value>>, isWanted: (id: string) => boolean) =>
  Object.fromEntries(Object.entries(record).filter(([id]) => isWanted(id)));

/** Rows of which their box has told nothing are placeholders. The way to an open folder stays known. */
function withoutDetails(state: State, isUntold: (entry: SharedParentRecord) => boolean): State {
  const isTold = (id: string) => id in state.sharedFilesInfo && !state.history.includes(id);
  const isListed = (id: string) => state.folders[ROOT]?.has(id);
  const untold = state.sharedFiles.filter((entry) => isTold(idOf(entry)) && isUntold(entry) && isListed(idOf(entry)));
  if (untold.length === 0) return state;
  const ids = new Set(untold.map(idOf));
  const sharedFilesInfo = pick(state.sharedFilesInfo, (id) => !ids.has(id));
  return items.mergeRows({ ...state, sharedFilesInfo }, ROOT, untold);
}

/** By box, the way to it as it was told first. One that was off when the rows above came may be back. */
function waysTo(entries: State['sharedFiles'], fresh: State['sharedFiles'], known: State['devicesContext']) {
  const ways: Record<string, SharedParentRecord['deviceNetwork']> = { ...known };
  for (const { deviceID, deviceNetwork } of entries) if (deviceNetwork) ways[deviceID] ??= deviceNetwork;
  for (const { deviceID, deviceNetwork } of fresh)
    if (deviceNetwork?.cloudConnected && !ways[deviceID]?.cloudConnected) ways[deviceID] = deviceNetwork;
  return ways;
}

/** What is known of an item stays until its box, which is asked again, has answered. One that is off is not asked. */
function addRootPage(state: State, { sharedFiles: told, pageToken }: RootPage, meta: Meta): State {
  const fresh = told.filter((entry) => !state.deletedAlbums.includes(idOf(entry)));
  const ids = new Set(fresh.map(idOf));
  const rows = fresh.map((entry) => state.sharedFilesInfo[idOf(entry)] ?? entry);
  const listed = joinRows({ ...state, rootPristine: false }, ROOT, rows, pageToken, meta);
  const others = state.sharedFiles.filter((entry) => !ids.has(idOf(entry)));
  const entries = meta.isRefresh ? [...fresh, ...others] : [...state.sharedFiles, ...fresh];
  const sharedFiles = entries.filter((entry) => listed.folders[ROOT]?.has(idOf(entry)));
  const devicesContext = waysTo(sharedFiles, fresh, meta.isRefresh ? {} : state.devicesContext);
  const isOff = ({ deviceID }: SharedParentRecord) => !devicesContext[deviceID]?.cloudConnected;
  return withoutFailure(withoutDetails({ ...listed, sharedFiles, devicesContext }, isOff), ROOT);
}

/** Each record learns the way to its box. Nothing for a box that a refresh has dropped meanwhile. */
function fromBox(state: State, deviceId: string, records: readonly SharedItemRecord[] = []) {
  const context = state.devicesContext[deviceId];
  return context && records.map((record) => ({ ...record, deviceId, network: context.network }));
}

const withoutAskedFor = (state: State, { ids = [] }: Meta) =>
  withoutDetails(state, (entry) => ids.includes(idOf(entry)));

function addDetails(before: State, { results }: BatchResults<SharedItemRecord>, meta: Meta): State {
  const [state, { path, deviceId, ids }] = [withoutAskedFor(before, meta), meta];
  const kind = path === SWM.GET_ALBUMS_FROM_DEVICE && { mimeType: ALBUM_MIME_TYPE };
  // It may have left the list since its box was asked.
  const hasLeft = (id: string) =>
    state.deletedAlbums.includes(id) || (!state.folders[ROOT]?.has(id) && !!ids?.includes(id));
  const found = results.flatMap(({ _status, content }) =>
    _status === 200 && content?.id && !hasLeft(content.id) ? { ...content, ...kind } : [],
  );
  const told = fromBox(state, deviceId, found);
  if (!told?.length) return state;
  return { ...mergeItems(state, ROOT, told), album: told.find(({ id }) => id === state.album?.id) ?? state.album };
}

function addFiles(state: State, { files, pageToken }: Listing, { folderId, deviceId, ...ask }: Meta): State {
  const told = fromBox(state, deviceId, files);
  if (!told) return state;
  return withoutFailure(joinRows(items.withDetails(state, told), folderId, told, pageToken, ask), folderId);
}

/** Only the failure of the open list is kept: any other is read again when it opens. */
const fail = (state: State, folderId: string): State =>
  folderId === openFolderOf(state) ? { ...state, errored: true } : state;

const withoutFailure = (state: State, folderId: string): State =>
  folderId === openFolderOf(state) ? { ...state, errored: false } : state;

/** A folder can be granted by itself and by the folders above it. The right that allows most counts. */
export const rightOf = (userId: unknown, permissions: readonly PermissionRecord[] = []) =>
  permissions
    .filter(({ entity }) => entity?.id === userId)
    .sort((one, other) => getPermissionLevel(other.value) - getPermissionLevel(one.value))[0];

const permissionsReceived = carrying<
  { readonly filePerms?: readonly PermissionRecord[] },
  { readonly id: string; readonly currentUserId: string }
>(SWM.GET_FOLDER_PERMISSIONS_SUCCEEDED);

function followChanges(state: State, { add, remove }: SharedChanges): State {
  const rest = remove.reduce((before, { folder, id }) => dropRow(before, folder, id), state);
  return add.reduce(
    (before, { folder, file: { file } }) =>
      file?.id && before.folders[folder] ? mergeItems(before, folder, [file]) : before,
    rest,
  );
}

const loadingRules: Rule<State>[] = [
  on(isSharedWithMeSucceeded, (state, { payload, meta }) => addRootPage(state, payload, meta)),
  on(isSharedWithMeErrored, (state) => ({ ...fail(state, ROOT), rootPristine: false })),
  on(detailsReceived, (state, { payload, meta }) => addDetails(state, payload, meta)),
  on(detailsFailed, (state, { meta }) => withoutAskedFor(state, meta)),
  on(phase<Listing>(SWM.FETCH_FILES_SUCCEEDED), (state, { payload, meta }) => addFiles(state, payload, meta)),
  on(folderFailed, (state, { meta }) => fail(state, meta.folderId)),
  on(phase<Listing>(SWM.FETCH_FILE_SUCCEEDED), (state, { payload, meta }) =>
    mergeItems(state, meta.folderId, fromBox(state, meta.deviceId, payload.files) ?? []),
  ),
  // The other folders are sorted when they are opened.
  on([MULTI_SORT.SET_ORDER, MULTI_SORT.SET_ORDER_BY], (state) => ({
    ...state,
    folders: pick(state.folders, (id) => state.history.includes(id)),
  })),
  on(permissionsReceived, (state, { payload, meta }) =>
    items.changeDetails(state, meta.id, { value: rightOf(meta.currentUserId, payload.filePerms)?.value }),
  ),
  on(CHANGES.SHARED_TAB_UPDATED, (state, { payload }) => followChanges(state, payload)),
];

const goTo = (state: State, history: State['history']): State => ({ ...state, history, errored: false });

/** The folders below the top may be out of reach now, and all that was known of them. */
function backToTop(state: State): State {
  const top = state.folders[ROOT];
  return {
    ...goTo(state, initial.history),
    folders: { [ROOT]: top },
    pageTokens: { [ROOT]: state.pageTokens[ROOT] },
    sharedFilesInfo: pick(state.sharedFilesInfo, (id) => !!top?.has(id)),
  };
}

const browsingRules: Rule<State>[] = [
  on(SWM.OPEN_FOLDER, (state, { payload: id }) => goTo(state, [...state.history, id])),
  on(SWM.BACK_TO_PARENT_FOLDER, (state, { payload: id }) =>
    goTo(state, id === ROOT ? initial.history : state.history.slice(0, -1)),
  ),
  // Nobody sees the one under the hood, so a failure stays on show, with its offer to try again, until the box has answered.
  on(SWM.REFRESH, (state, { payload: id, meta }) => ({
    ...goTo(state, id === ROOT ? initial.history : state.history),
    errored: !!meta?.isRefreshUnderTheHood && state.errored,
  })),
  on(
    when(SHARE_TAB.GO_TO_SHARED_ROOT_FOLDER, ({ payload }) => payload.activeSharedTab === SHARED_WITH_ME_TAB),
    (state) => goTo(state, initial.history),
  ),
  on(
    when(FILES.SELECTED_FOLDER, ({ meta }) => IS_PVO && !!meta?.fromNavBar),
    (state, { payload }) => goTo(state, cutAfter(state, payload.folderId).history),
  ),
  on(SWM.NO_FOLDER_NO_PERMISSION, (state) => ({ ...backToTop(state), isErrorDialogVisible: true })),
  on([SWM.HIDE_ERROR_DIALOG, ROUTER.NAVIGATE, ROUTER.PUSH, ROUTER.BACK], (state) =>
    state.isErrorDialogVisible ? { ...state, isErrorDialogVisible: false } : state,
  ),
];

const LEAVING = { activity: SWM.REMOVE_FROM_ACCOUNT };

const parentOf = (state: State, id: string) => state.sharedFilesInfo[id]?.parentID ?? openFolderOf(state);
const marks = (isBeingDeleted: boolean) => ({ trashed: isBeingDeleted, isBeingDeleted });
const markDeleted = (state: State, id: string, isUnderWay: boolean) =>
  changeItem(state, parentOf(state, id), id, marks(isUnderWay));
const markLeft = (state: State, id: unknown, isUnderWay: boolean) => changeRow(state, ROOT, `${id}`, marks(isUnderWay));

/** A change shows at once, and is taken back when the box refuses it. */
const editingRules: Rule<State>[] = [
  on(SWM.DELETE, (state, { payload: id }) => markDeleted(state, id, true)),
  on(phase(SWM.DELETE_SUCCEEDED), (state, { meta }) => items.dropItem(state, meta.folderId, meta.itemId)),
  on(phase([SWM.DELETE_ERRORED, requestTypes(SWM.DELETE).cancelled]), (state, { meta }) =>
    markDeleted(state, meta.itemId, false),
  ),

  on(started(LEAVING), (state, { meta }) => markLeft(state, meta.itemId, true)),
  on(succeeded({ ...LEAVING, path: DELETE_PERM_BY_ID_FOR_CURR_USER }), (state, { meta }) =>
    dropRow(state, ROOT, `${meta.itemId}`),
  ),
  on(failed(LEAVING), (state, { meta }) => markLeft(state, meta.itemId, false)),
  on(SWM.REMOVE_FROM_ACCOUNT_ERRORED, (state, { meta }) => markLeft(state, meta.itemId, false)),

  on(RENAME_SHARED_ITEM.SET_ITEM, (state, { payload }) => ({ ...state, renameItemId: payload })),
  on(RENAME_SHARED_ITEM.CLEAR, (state) => ({ ...state, renameItemId: '' })),
  // The details keep the name that the box knows, which is the one to go back to.
  on(RENAME_SHARED_ITEM.RENAME, (state, { payload: { itemId, newName } }) =>
    changeRow(state, parentOf(state, itemId), itemId, { name: newName }),
  ),
  // An item that has been given yet another name meanwhile keeps that until its own answer comes.
  on(errored({ path: RENAME_SHARED_ITEM.RENAME }), (state, { meta }) => {
    const [parentId, id] = [`${meta.parentID}`, `${meta.itemId}`];
    const row = state.folders[parentId]?.get(id);
    if (!row || !('name' in row) || row.name !== (meta.newName ?? row.name)) return state;
    return changeRow(state, parentId, id, { name: state.sharedFilesInfo[id]?.name ?? `${meta.name}` });
  }),
  on(phase<Listing>(SWM.GET_FILE_METADATA_SUCCEEDED), (state, { payload, meta }) =>
    changeItem(state, meta.folderId, meta.itemId, payload.files?.[0] ?? {}),
  ),
];

export const sharedWithMe = reducer<State>(initial, ...loadingRules, ...browsingRules, ...editingRules, ...albumRules);
