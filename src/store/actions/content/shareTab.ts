/*
 * Builds the store actions for the sharing tab: its two lists, the folders and albums reached from
 * them, and the renaming of a shared item. Payload shapes differ between the groups, from a bare
 * id to a wrapped one to an id in the meta, so a handler must follow the creator of its own type.
 * Deleting a shared album adds a meta only when a list of last files is given; an empty list
 * counts as given, since an empty array is truthy.
 */
import { PRIVATE_SHARE_ROOT } from '@/config/constants';
import type { ShareTab } from '../../state/app/ui';
import type { SharedItemRecord } from '../../state/content/shareTab';
import { RENAME_SHARED_ITEM, SBM, SHARE_TAB, SHARED_ALBUM, SWM } from '../../types/content/shareTab';
import { action } from '../action';
import type { DeletionOutcome, SelectionMeta } from './files';

export const shareTab = {
  onGoToSharedRootFolder: (activeSharedTab: ShareTab) =>
    action(SHARE_TAB.GO_TO_SHARED_ROOT_FOLDER, { activeSharedTab }),
  // The refresh is marked as one under the hood by a fixed flag, so the caller chooses the tab and
  // nothing else.
  onSetAllowRefresh: (activeSharedTab: ShareTab) =>
    action(SHARE_TAB.SET_ALLOW_REFRESH, { activeSharedTab, isRefreshUnderTheHood: true }),
  onSetSBM: () => action(SHARE_TAB.SET_SBM_VISIBLE),
  onSetSWM: () => action(SHARE_TAB.SET_SWM_VISIBLE),
};

/** What the person shares. */
export const sharedByMe = {
  // Takes apart the outcome of a deletion and puts its two halves back in the same places of a new
  // action. The failure therefore keeps its details and its context under a type of this list.
  onDeleteErrored: ({ payload, meta }: DeletionOutcome) => action(SBM.DELETE_ERRORED, payload, meta),
  onGetSharedByMeFiles: () => action(SBM.GET_FILES),
  onGoBack: () => action(SBM.ON_GO_BACK),
  onOpenFolder: (folderId: string) => action(SBM.OPEN_FOLDER, { folderId }),
  // Both flags sit in the payload here. `onRefreshShareTabFolder` has its folder as the payload
  // and puts the same flags into the meta, so one handler cannot read both alike.
  onRefreshSMBRoot: (isManualRefresh?: boolean, isRefreshUnderTheHood?: boolean) =>
    action(SBM.ON_REFRESH, { isManualRefresh, isRefreshUnderTheHood }),
  // The id is wrapped in an object while the meta is passed on as given, undefined included.
  onSBMRowSelected: (id: string, meta?: SelectionMeta) => action(SBM.ROW_SELECTED, { id }, meta),
  onSBMSelectAll: (ids: readonly string[]) => action(SBM.SELECT_ALL, { ids }),
  onScrollThresholdReachedSBMRoot: () => action(SBM.SCROLL_THRESHOLD_REACHED),
};

/** What others share with the person. */
export const sharedWithMe = {
  onBackToParentFolder: (folderId: string) => action(SWM.BACK_TO_PARENT_FOLDER, folderId),
  onClearSharedItemId: () => action(RENAME_SHARED_ITEM.CLEAR),
  onCreateSharedFolder: (parentID: string, name: string, mimeType: string) =>
    action(SWM.CREATE_FOLDER, { parentID, name, mimeType }),
  onCreateSharedFolderFailed: (err: unknown) => action(SWM.FOLDER_CREATE_FAILED, { err }),
  onDeleteSharedItem: (itemId: string) => action(SWM.DELETE, itemId),
  // The failed id is in the meta and the payload is an empty object, unlike `onDeleteSharedItem`,
  // where the id is the payload. A handler that reads the payload for both would miss it here.
  onDeleteSharedItemErrored: (itemId: string) => action(SWM.DELETE_ERRORED, {}, { itemId }),
  /** True or an album's id asks for the first page, nothing for the next one. */
  onGetAlbumItems: (refresh?: true | string) => action(SWM.GET_ALBUM_ITEMS_FROM_DEVICE, refresh),
  onHideErrorDialog: () => action(SWM.HIDE_ERROR_DIALOG),
  // The payload is the root of the private shares and not the folder that could not be opened.
  onNoFolderNoPermission: () => action(SWM.NO_FOLDER_NO_PERMISSION, PRIVATE_SHARE_ROOT),
  onOpenAlbum: (albumId: string) => action(SWM.OPEN_ALBUM, albumId),
  onOpenFolder: (folderId: string) => action(SWM.OPEN_FOLDER, folderId),
  onRefreshShareTabFolder: (folderId: string, isManualRefresh?: boolean, isRefreshUnderTheHood?: boolean) =>
    action(SWM.REFRESH, folderId, { isManualRefresh, isRefreshUnderTheHood }),
  onRemoveFromAccount: ({ itemId, mimeType, proxyURL }: { itemId: string; mimeType: string; proxyURL: string }) =>
    action(SWM.REMOVE_FROM_ACCOUNT, { itemId, mimeType, proxyURL }),
  // The payload is explicitly undefined so that the id can take the third place, the meta.
  onRemoveFromAccountErrored: (itemId: string) => action(SWM.REMOVE_FROM_ACCOUNT_ERRORED, undefined, { itemId }),
  onRenameSharedItem: ({ itemId, newName }: { itemId: string; newName: string }) =>
    action(RENAME_SHARED_ITEM.RENAME, { itemId, newName }),
  onScrollThresholdReachedShareTab: (folderId: string) => action(SWM.SCROLL_THRESHOLD_REACHED, folderId),
  // Renaming takes separate actions: this one names the item, `onRenameSharedItem` carries id and
  // new name together, and `onClearSharedItemId` carries nothing. The rename does not depend on
  // the payload of this one.
  onSetSharedItemIdToRename: (itemId: string) => action(RENAME_SHARED_ITEM.SET_ITEM, itemId),
};

/** The open album of somebody else. */
export const sharedAlbum = {
  onSharedAlbumRefreshData: (albumId: string) => action(SHARED_ALBUM.REFRESH, albumId),
  // The ids are the payload as they come; an empty list still makes an action.
  onSharedAlbumRemoveItems: (fileIds: readonly string[]) => action(SHARED_ALBUM.REMOVE_ITEMS, fileIds),
  onSharedAlbumSetTitle: (name: string) => action(SHARED_ALBUM.SET_NAME, name),
  onSharedAlbumSetCover: (fileId: string) => action(SHARED_ALBUM.SET_COVER, fileId),
  /** The album goes with its last files, if nothing else is in it by then. */
  onSharedAlbumDelete: (album: Partial<SharedItemRecord>, lastFileIds?: readonly string[]) =>
    action(SHARED_ALBUM.DELETE, album, lastFileIds && { lastFileIds }),
};
