// What follows when a person opens a folder, scrolls, steps back or selects from an item's menu.
import { delay, put, select } from 'typed-redux-saga';
import { FS_ROOT, PRIVATE_SHARE_ROOT, SBM_ROOT, SEARCH_FOLDER_ID } from '@/config/constants';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { opened, ROUTER } from '@/navigation/router/actions';
import type { ActionRecord } from '@/store/actions/action';
import { fileSystems, files } from '@/store/actions/content/files';
import { sharedByMe } from '@/store/actions/content/shareTab';
import { type Carried, carrying } from '@/store/match';
import { memory } from '@/store/memory';
import { succeeded } from '@/store/requests/outcomes';
import { getCurrentScene } from '@/store/scenes';
import {
  getFileExplorerOverflowItemData,
  getFileSystems,
  getFileSystemsErrored,
  getFiles,
  getFilesHistory,
  getFolderPageToken,
  getFolders,
  getHasListingFailed,
  getMoveFilesHistory,
  getSBMHistory,
  getSearchActiveState,
  getSearchFromPage,
  getSelectedFileIdsAsJS,
  getSelectedFolder,
  getSelectModeVisible,
  getSelectUploadFolderHistory,
  isLiveSystemsAvailable,
  isReadOnlyFolder,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { UploadedFile } from '@/store/state/content/uploads';
import { UI } from '@/store/types/app/ui';
import { CHANGES } from '@/store/types/content/changes';
import { FILE_SYSTEMS, FILES } from '@/store/types/content/files';
import { SBM } from '@/store/types/content/shareTab';
import { SELECT_UPLOAD_FOLDER } from '@/store/types/content/uploads';
import { every, latest, throttled } from '@/store/workflows/watch';
import { type FolderOptions, folderPages, loadFiles, refreshFiles, rereadFiles } from './listing';

const PSEUDO_FOLDERS = [SEARCH_FOLDER_ID, FS_ROOT, SBM_ROOT, PRIVATE_SHARE_ROOT];

/** Search results, the list of network shares and the tops of the share tab are no folders that the box could list. */
export const isOnBox = (folderId: string) => !PSEUDO_FOLDERS.includes(folderId);

/** The folder that was opened last. */
const openedLast = memory<string | undefined>(() => undefined);

/** Nobody waits for the listing of a folder that was left before it came. */
export const watchBackFolderSelected = every(FILES.BACK_SELECTED, function* cancelListing() {
  const left = openedLast.current;
  if (left && !(yield* select(getFilesHistory)).includes(left)) yield* folderPages.cancel(left);
});

/** These read the first page of a folder again. */
const RELOADING: readonly string[] = [
  FILES.SELECTED_FOLDER,
  FILES.FOLDER_AUTO_REFRESHED,
  FILES.FOLDER_REFRESH_REQUESTED,
  FILES.MOVE_SELECTED_FOLDER_ROW,
];

/** These go on from where the folder's list ends. */
const CONTINUING = [
  FILES.SCROLL_THRESHOLD_REACHED,
  FILE_SYSTEMS.ON_SET_FILE_SYSTEM,
  SELECT_UPLOAD_FOLDER.FILE_SYSTEM_SELECTED,
  SELECT_UPLOAD_FOLDER.FOLDER_SELECTED,
  SBM.OPEN_FOLDER,
];

const naming = carrying<(FolderOptions & { readonly rootID?: string }) | undefined>;

function* fileExplorerFilesRefresh({ type, payload = {} }: Carried<ReturnType<typeof naming>>) {
  const { rootID, folderId = rootID, isManualRefresh, isRefreshUnderTheHood } = payload;
  if (!folderId || !isOnBox(folderId)) return;
  if (type === FILES.SELECTED_FOLDER) openedLast.current = folderId;
  const isSharedByMe = payload.isSharedByMe || type === SBM.OPEN_FOLDER;
  const load = RELOADING.includes(type) ? refreshFiles : loadFiles;
  yield* load({ folderId, isSharedByMe, isManualRefresh, isRefreshUnderTheHood });
}

export const watchFileExplorer = every(naming([...RELOADING, ...CONTINUING]), fileExplorerFilesRefresh);

/** A step back onto the results of a search shows the search bar again. */
export const watchFilesBackSelected = latest(FILES.BACK_SELECTED, function* backFileMenu() {
  if ((yield* select(getSelectedFolder)) !== SEARCH_FOLDER_ID) return;
  yield* put(files.onSearchShowed(yield* select(getSearchFromPage)));
});

export const watchVisibleSearch = latest(ROUTER.JUMP, function* visibleSearch({ payload }) {
  if (!IS_ULO || payload.routeName === sceneKeys.fileExplorer) return;
  if (yield* select(getSearchActiveState)) yield* put(files.onSearchHide());
});

/** Another screen may open the explorer at a folder. */
export const watchForGoingToFolder = every(opened(sceneKeys.fileExplorer), function* onGoToFolder({ payload }) {
  const { folder, deviceSwitch } = payload.params ?? {};
  if (folder && typeof folder === 'string' && !deviceSwitch) yield* put(files.onFolderSelected(folder));
});

/** "Select" in an item's menu begins the selection with that item. */
export const watchForSelectButton = latest(UI.SELECT_BUTTON, function* onSelectedBy3Dots({ payload }) {
  const item = yield* select(getFileExplorerOverflowItemData);
  if (!payload || !item?.id || isReadOnlyFolder(item, yield* select(getFileSystems))) return;
  const isShareTab = IS_PVO && getCurrentScene() === sceneKeys.shareTab;
  const selectRow = isShareTab ? sharedByMe.onSBMRowSelected : files.onRowSelected;
  yield* put(selectRow(item.id, { selectedIds: yield* select(getSelectedFileIdsAsJS) }));
});

const UPLOADS_PAUSE = 5000;
const uploaded = succeeded<readonly UploadedFile[]>({ activity: FILES.FILES_UPLOADED });

/** Uploads refresh the folder, but not while the viewer is open, whose list would shift. */
export const watchFileUploaded = throttled(UPLOADS_PAUSE, uploaded, function* loadFilesOnUploadComplete({ payload }) {
  const folderId = payload.find(({ isShared }) => !isShared)?.folderId;
  if (folderId && getCurrentScene() !== sceneKeys.fileSlider) yield* refreshFiles({ folderId });
});

/** How long nothing must have changed before a folder is read again, as far as it is loaded. */
const REST = 5000;
/** What has come to these, or has another name there, stands out of order until then. */
const changedFolders = memory(() => new Set<string>());

const getOpenFolders = (state: RootState) => [...getFilesHistory(state), ...getSBMHistory(state)];
const getChangedFolders = (state: RootState) => getOpenFolders(state).filter((id) => changedFolders.current.has(id));
const mustHoldStill = (state: RootState) => getSelectModeVisible(state) || getCurrentScene() === sceneKeys.fileSlider;

/** Of a folder that was opened by a notification there may be no record, nor is there one of a root. */
function isStillThere(state: RootState, id: string) {
  const record = getFiles(state).get(id);
  return record ? !record.trashed : getOpenFolders(state).includes(id);
}

/** A closed folder has time until it is opened. */
function* rereadWhenAtRest() {
  if ((yield* select(getChangedFolders)).length === 0) return;
  do yield* delay(REST);
  while (yield* select(mustHoldStill));
  for (const id of yield* select(getChangedFolders)) {
    changedFolders.current.delete(id);
    if (yield* select(isStillThere, id)) yield* rereadFiles(id);
  }
}

function* followChanges(folderIds: readonly (string | undefined)[]) {
  const listed = yield* select(getFolders);
  for (const id of folderIds) if (id && listed.has(id)) changedFolders.current.add(id);
  yield* rereadWhenAtRest();
}

export const watchFilesUpdated = latest(CHANGES.FILES_UPDATED, ({ payload }) =>
  followChanges(payload.map(({ file }) => file?.parentID)),
);
export const watchUploadsRest = latest(uploaded, ({ payload }) =>
  followChanges(payload.map(({ folderId }) => folderId)),
);
export const watchChangedFolderOpened = latest(
  [FILES.SELECTED_FOLDER, FILE_SYSTEMS.ON_SET_FILE_SYSTEM, SBM.OPEN_FOLDER],
  rereadWhenAtRest,
);

/** On ulo and crh an older box may know none. Those of a newer one tell there that it still gets its files ready. */
const knowsShares = (state: RootState) => IS_PVO || isLiveSystemsAvailable(state);

/** What asks anew for the listings that have failed while the box was out of reach. */
export function getFailedListings(state: RootState): readonly ActionRecord[] {
  const inPickers = [...getMoveFilesHistory(state), ...getSelectUploadFolderHistory(state)];
  const open = new Set([...getOpenFolders(state), ...inPickers]);
  const failed = [...open].filter((id) => isOnBox(id) && getHasListingFailed(state, id));
  return [
    // It may have been a page further down.
    ...failed.map((id) =>
      getFolderPageToken(state, id) ? files.onScrollThresholdReached(id) : files.onRefreshRequested(id),
    ),
    ...(getHasListingFailed(state, SBM_ROOT) ? [sharedByMe.onRefreshSMBRoot(false, true)] : []),
    ...(getSearchActiveState(state) && getHasListingFailed(state, SEARCH_FOLDER_ID)
      ? [files.onRefreshRequested(SEARCH_FOLDER_ID)]
      : []),
    ...(knowsShares(state) && getFileSystemsErrored(state) ? [fileSystems.onRefreshFileSystems()] : []),
  ];
}
