import type { _MULTI_SORT, MULTI_SORT_FILE_GROUPS } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import type {
  AlbumsSortKey,
  FileSystemRecord,
  FilesSortKey,
  GeoLocationRecord,
  SortOrder,
} from '../../state/content/files';
import type { FileRecord } from '../../state/content/records';
import type { SharedItemRecord } from '../../state/content/shareTab';
import type { UploadedFile } from '../../state/content/uploads';
import { FILE_INFO, FILE_SYSTEMS, FILES, MULTI_SORT } from '../../types/content/files';
import { action } from '../action';

/** How a deletion ended: the outcome of its request, told again under a type of its own. */
export interface DeletionOutcome {
  readonly payload?: unknown;
  readonly meta: {
    readonly ids: readonly string[];
    readonly parentID?: string;
    readonly activity?: string;
    readonly path?: string;
    readonly fileType?: 'file' | 'folder';
    readonly targetScene?: string;
    readonly fromSharedByMeTab?: boolean;
  };
}

/** The list on show, and what was selected in it before. The menu of a row says `selectedIds`, which leaves the details alone. */
export interface SelectionMeta {
  readonly files?: readonly Partial<FileRecord>[];
  readonly selectedFileIds?: readonly string[];
  readonly selectedIds?: readonly string[];
}

export const files = {
  onAutoRefresh: (folderId: string) => action(FILES.FOLDER_AUTO_REFRESHED, { folderId }),
  /** With the ids of folders that are gone, back to above the first of them. */
  onBackSelected: (goneFolderIds?: readonly string[]) => action(FILES.BACK_SELECTED, goneFolderIds),
  onFolderSelected: (folderId: string, fromNavBar?: boolean, prevHistoryPathScene?: SceneKey | null) =>
    action(FILES.SELECTED_FOLDER, { folderId }, { fromNavBar, prevHistoryPathScene }),
  onGoToRootFolder: (historySize: number) => action(FILES.GO_TO_ROOT_FOLDER, historySize),
  onScrollThresholdReached: (folderId: string, isSharedByMe?: boolean) =>
    action(FILES.SCROLL_THRESHOLD_REACHED, { folderId, isSharedByMe }),
  onRefreshRequested: (folderId: string, isManualRefresh?: boolean, isRefreshUnderTheHood?: boolean) =>
    action(FILES.FOLDER_REFRESH_REQUESTED, { folderId, isManualRefresh, isRefreshUnderTheHood }),
  onDeleteSelected: (id: string, parentID?: string, targetScene?: SceneKey | null, fromSharedByMeTab?: boolean) =>
    action(FILES.DELETE_SELECTED, { ids: [id], parentID, targetScene, fromSharedByMeTab }),
  /** The box no longer has the file: it leaves the lists as if it had been deleted. */
  onDeleteSelected404: (id: string, parentID?: string) => action(FILES.DELETE_SELECTED_404, { ids: [id], parentID }),
  onDeleteMultipleSelected: (ids: readonly string[], parentID?: string, isDeltaApi?: boolean) =>
    action(FILES.DELETE_MULTIPLE_SELECTED, { ids, parentID, isDeltaApi }),
  onDeleteErrored: ({ payload, meta }: DeletionOutcome) => action(FILES.DELETE_ERRORED, payload, meta),
  onDeleteSucceeded: ({ payload, meta }: DeletionOutcome) => action(FILES.DELETE_SUCCEEDED, payload, meta),
  onFilesUploaded: (uploaded: readonly UploadedFile[]) => action(FILES.FILES_UPLOADED, uploaded),
  onRowSelected: (id: string, meta?: SelectionMeta) => action(FILES.ROW_SELECTED, { id }, meta),
  onCreateFolder: (parentID: string, name: string, mimeType: string, cTime?: string) =>
    action(FILES.FOLDER_CREATED, { parentID, name, mimeType, cTime }),
  onCreateFolderFailed: (err: unknown) => action(FILES.FOLDER_CREATE_FAILED, { err }),
  onSearchToggled: () => action(FILES.SEARCH_TOGGLED),
  onSearchStringChanged: (text: string) => action(FILES.SEARCH_STRING_CHANGED, text),
  onSearchShowed: (fromScene?: SceneKey | '') => action(FILES.SEARCH_SHOWED, fromScene),
  onSearchHide: () => action(FILES.SEARCH_HIDE),
  onTagSelected: (tag: string) => action(FILES.TAG_SELECTED, tag),
  onCloseActionSheet: () => action(FILES.ACTION_SHEET_OVERLAY_CLOSE),
  onRenameFile: (file: Pick<FileRecord, 'id' | 'mimeType' | 'name'> & { readonly newName: string }) =>
    action(FILES.RENAME, file),
  onRenameFileSelected: (id: string) => action(FILES.RENAME_SELECTED, id),
  onRenameSelectedFileSelected: ([id]: readonly string[]) => action(FILES.RENAME_SELECTED_FILE_SELECTED, id),
  onRenameFileCanceled: () => action(FILES.RENAME_CANCELLED),
  /** `folderId` is the folder from which the choice of a new place begins. */
  onMoveSingleFileSelected: (item: { readonly itemId: string; readonly folderId?: string }) =>
    action(FILES.MOVE_SINGLE_FILE_SELECTED, item),
  onMoveMultiplyFilesSelected: (items: { readonly selectedFileIds: readonly string[]; readonly folderId?: string }) =>
    action(FILES.MOVE_MULTIPLY_FILES_SELECTED, items),
  onMoveFolderSelected: (folderId: string) => action(FILES.MOVE_SELECTED_FOLDER_ROW, { folderId }),
  onMoveBackFolderSelected: () => action(FILES.MOVE_SELECTED_BACK_FOLDER_ROW),
  onMoveCancelled: () => action(FILES.MOVE_CANCELLED),
  onMoveFiles: () => action(FILES.MOVE_FILES),
  onClearFilesHistory: () => action(FILES.CLEAR_FILES_HISTORY),
  onFilesSelectAll: (ids: readonly string[]) => action(FILES.FILES_SELECT_ALL, ids),
};

export const fileSystems = {
  onClearErroredState: () => action(FILE_SYSTEMS.CLEAR_ERRORED_GET_FILE_SYSTEMS),
  onFileSystemCloudAccessDisabled: () => action(FILE_SYSTEMS.CLOUD_ACCESS_DISABLED),
  onFileSystemPermAccessChanged: () => action(FILE_SYSTEMS.PERM_ACCESS_CHANGED),
  onFileSystemError403: () => action(FILE_SYSTEMS.ERROR_403),
  onFileSystemsWithPermsErrored: (isOtherDevice?: boolean) =>
    action(FILE_SYSTEMS.FILE_SYSTEMS_ERRORED, undefined, isOtherDevice ? { isOtherDevice } : undefined),
  /** `isOtherDevice` tells that they lie on another box than the selected one. */
  onFileSystemsWithPermsLoaded: (
    filesystems: readonly FileSystemRecord[],
    pageToken?: string,
    deviceId?: string,
    isOtherDevice?: boolean,
  ) => action(FILE_SYSTEMS.FILE_SYSTEMS_LOADED, { filesystems, pageToken }, { deviceId, isOtherDevice }),
  /** Without an address, those of the selected box. */
  onGetFileSystems: (deviceProxyURL?: string) => action(FILE_SYSTEMS.GET_FILE_SYSTEMS, { deviceProxyURL }),
  onRefreshFileSystems: (isSilent = false) =>
    action(FILE_SYSTEMS.REFRESH_FILE_SYSTEMS, { isRefresh: true, ...(isSilent && { isSilent }) }),
  onSelectFileSystem: (fileSystem: FileSystemRecord, fromNavBar?: boolean) =>
    action(FILE_SYSTEMS.ON_SET_FILE_SYSTEM, fileSystem, { fromNavBar }),
};

type SortedFiles = typeof _MULTI_SORT.FILE_EXPLORER;
type SortedAlbums = (typeof MULTI_SORT_FILE_GROUPS)['ALBUM_PAGE' | 'ALBUM_TAB'];

/** Choosing the key in use reverses the order. */
export const multiSort = {
  onOrderChanged: (order: SortOrder | undefined, list: SortedFiles) => action(MULTI_SORT.SET_ORDER, order, list),
  onOrderByChanged: (key: FilesSortKey, list: SortedFiles) => action(MULTI_SORT.SET_ORDER_BY, key, list),
  onAlbumsOrderByChanged: (key: AlbumsSortKey, list: SortedAlbums) =>
    action(MULTI_SORT.FILE_GROUPS_SET_ORDER_BY, key, list),
  onMultiSortAvailable: () => action(MULTI_SORT.MULTI_SORT_CHECK_SDK_SUCCEEDED),
  onSwitchMediaGridView: () => action(MULTI_SORT.MEDIA_GRID_VIEW),
};

export const fileInfo = {
  onCloseFileInfo: () => action(FILE_INFO.CLOSE),
  onGeoLookup: (place: Partial<GeoLocationRecord>) => action(FILE_INFO.GEO_LOOKUP, place),
  onGetFileInfoPeopleWithAccess: (payload?: unknown) => action(FILE_INFO.PEOPLE_WITH_ACCESS, payload),
  /** `open` is false for an item that somebody else shares, which comes along. */
  onOpenFileInfo: (info: {
    readonly fileId: string;
    readonly open: boolean;
    readonly swmFileInfo?: SharedItemRecord;
  }) => action(FILE_INFO.OPEN, info),
  onOpenFileInfoScene: (fileId: string, swmFileInfo?: SharedItemRecord) =>
    action(FILE_INFO.OPEN_SCENE, { fileId, swmFileInfo }),
};
