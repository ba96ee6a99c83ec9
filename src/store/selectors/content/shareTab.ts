import { path } from '../path';

export const getActiveSharedTab = path('ui', 'activeShareTab');

// Shared with me.
export const getSWMFiles = path('sharedWithMe', 'sharedFiles');
export const getSWMFilesInfo = path('sharedWithMe', 'sharedFilesInfo');
/** The way to each box that shares something. */
export const getSWMDevicesContext = path('sharedWithMe', 'devicesContext');
export const getSWMHistory = path('sharedWithMe', 'history');
export const getSWMFolders = path('sharedWithMe', 'folders');
export const getSWMPageTokens = path('sharedWithMe', 'pageTokens');
export const getSWMErrored = path('sharedWithMe', 'errored');
export const getSWMRootPristine = path('sharedWithMe', 'rootPristine');
export const getSWMIsErrorDialogVisible = path('sharedWithMe', 'isErrorDialogVisible');
export const getSWMItemIdToRename = path('sharedWithMe', 'renameItemId');
export const getShareTabAlbum = path('sharedWithMe', 'album');
export const getShareTabAlbumId = path('sharedWithMe', 'album', 'id');
export const getShareTabAlbumItems = path('sharedWithMe', 'albumItems');
export const getShareTabAlbumItemsLoadedOnce = path('sharedWithMe', 'albumItemsLoadedOnce');

// Shared by me.
export const getSBMHistory = path('sharedByMe', 'history');
export const getSBMSelected = path('sharedByMe', 'selected');
export const getSBMPageTokens = path('sharedByMe', 'pageTokens');
export const getSBMRequestErrored = path('sharedByMe', 'errored');
