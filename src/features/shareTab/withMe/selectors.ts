/*
 * Works out from the store what the page of the open folder shows. All of it hangs on the last id
 * in the history, or the top list when there is none: that id picks the rows, the page token, the
 * right to edit and the request paths. Loading has no flag of its own but is read off the requests
 * under way. getSharedWithMePageInputs gathers the results for the page.
 */
import { createSelector } from 'reselect';
import { PRIVATE_SHARE_ROOT } from '@/config/constants';
import { sharedWithMe } from '@/store/actions/content/shareTab';
import { getPermissionLevel } from '@/store/people/permissions';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import { SWM } from '@/store/types/content/shareTab';
import { openFolderOf } from './items';

export const getCurrentSWMFolderId = (state: RootState) => openFolderOf(state.sharedWithMe);

const getRows = (state: RootState) => select.getSWMFolders(state)[getCurrentSWMFolderId(state)];

/** Nothing for a folder that is empty or has not been listed. */
export const getSWMFolderItems = createSelector([getRows], (rows) => (rows?.size ? [...rows.values()] : undefined));

export const getIsSWMRoot = (state: RootState) => getCurrentSWMFolderId(state) === PRIVATE_SHARE_ROOT;

/**
 * The right is that on the open folder itself. It comes with the answer about the folder's
 * permissions, and later listings leave it in place.
 */
export const getIsEditingAllowed = (state: RootState) =>
  getPermissionLevel(select.getSWMFilesInfo(state)[getCurrentSWMFolderId(state)]?.value) > 1;

const FOLDER_REQUESTS = [SWM.GET_FOLDER_METADATA, SWM.GET_FOLDER_PERMISSIONS, SWM.FETCH_FILES];

/** A page of the open list is on its way with this spinner. */
export const isLoading = (spinner: string) => (state: RootState) => {
  // These paths must be spelled as the loading sagas spell them. For folder f and '.pagination'
  // the last one is SWM.FETCH_FILES followed by '_f.pagination'.
  const folderId = getCurrentSWMFolderId(state);
  const ofFolder = FOLDER_REQUESTS.map((base) => `${base}_${folderId}${spinner}`);
  const paths = folderId === PRIVATE_SHARE_ROOT ? [SWM.GET_PARENTS_FROM_SHARE_SERVICE + spinner] : ofFolder;
  return select.isAnyOf(select.getOnGoingRequests(state), ...paths);
};

const isAskedAnew = isLoading('.refreshUnderTheHood');

/** What asks anew for the open list, and for a page that did not come. */
export const getFailedSharedListing = (state: RootState) =>
  !select.getIsSharedByMeTab(state) &&
  !!select.getSWMErrored(state) &&
  !isAskedAnew(state) &&
  sharedWithMe.onRefreshShareTabFolder(getCurrentSWMFolderId(state), false, true);

export const getSharedWithMePageInputs = structured({
  folder: getSWMFolderItems,
  folderID: getCurrentSWMFolderId,
  history: select.getSWMHistory,
  isRoot: getIsSWMRoot,
  pageToken: (state) => select.getSWMPageTokens(state)[getCurrentSWMFolderId(state)],
  // One flag serves whichever list is open; the reducer clears it when the person goes to another.
  hasFailed: (state) => !!select.getSWMErrored(state),
  currentFolderIsUpdating: isLoading(''),
  paginationInProcess: isLoading('.pagination'),
  refreshing: isLoading('.refresh'),
  isEditingAllowed: getIsEditingAllowed,
});

export type PageInputs = ReturnType<typeof getSharedWithMePageInputs>;
