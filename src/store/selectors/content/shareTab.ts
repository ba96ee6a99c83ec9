import { PRIVATE_SHARE_ROOT, SBM_ROOT, SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB } from '@/config/constants';
import type { RootState } from '../../state';
import { getCurrentSceneName } from '../app/surroundings';
import { path } from '../path';

export const getActiveSharedTab = path('ui', 'activeShareTab');
export const getIsSharedByMeTab = (state: RootState) => getActiveSharedTab(state) === SHARED_BY_ME_TAB;
/** Which of the two lists is on show; null on any other scene. */
export const getActiveShareTabScene = (state: RootState) =>
  getCurrentSceneName() === 'shareTab' ? getActiveSharedTab(state) : null;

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
export const getNumberOfSBMSelectedFiles = (state: RootState) => getSBMSelected(state).length;

export function getIsShareTabRoot(state: RootState): boolean {
  const tab = getActiveSharedTab(state);
  if (tab === SHARED_WITH_ME_TAB) return getSWMHistory(state).at(-1) === PRIVATE_SHARE_ROOT;
  return tab !== SHARED_BY_ME_TAB || getSBMHistory(state).at(-1) === SBM_ROOT;
}

export const getShareWithMeTabFolderName = (state: RootState) =>
  getSWMFilesInfo(state)[getSWMHistory(state).at(-1) ?? '']?.name ?? '';
