import { createSelector } from 'reselect';
import { PRIVATE_SHARE_ROOT, SWM_GPFSS_PAGINATION, SWM_GPFSS_REFRESH } from '@/config/constants';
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

export const getIsEditingAllowed = (state: RootState) =>
  getPermissionLevel(select.getSWMFilesInfo(state)[getCurrentSWMFolderId(state)]?.value) > 1;

const FOLDER_REQUESTS = [SWM.GET_FOLDER_METADATA, SWM.GET_FOLDER_PERMISSIONS, SWM.FETCH_FILES];

/** A page of the open folder is on its way with this spinner, or one of the other requests runs. */
export const isLoading =
  (spinner: string, ...others: string[]) =>
  (state: RootState) => {
    const ofFolder = FOLDER_REQUESTS.map((base) => `${base}_${getCurrentSWMFolderId(state)}${spinner}`);
    return select.isAnyOf(select.getOnGoingRequests(state), ...ofFolder, ...others);
  };

export const getSharedWithMePageInputs = structured({
  folder: getSWMFolderItems,
  folderID: getCurrentSWMFolderId,
  history: select.getSWMHistory,
  isRoot: getIsSWMRoot,
  isRootPristine: select.getSWMRootPristine,
  isPageToken: (state) => !!select.getSWMPageTokens(state)[getCurrentSWMFolderId(state)],
  errored: select.getSWMErrored,
  currentFolderIsUpdating: isLoading(
    '',
    SWM.GET_PARENTS_FROM_SHARE_SERVICE,
    SWM.GET_FILES_FROM_DEVICE,
    SWM.GET_ALBUMS_FROM_DEVICE,
  ),
  paginationInProcess: isLoading('.pagination', SWM_GPFSS_PAGINATION),
  refreshing: isLoading('.refresh', SWM_GPFSS_REFRESH),
  isEditingAllowed: getIsEditingAllowed,
});

export type PageInputs = ReturnType<typeof getSharedWithMePageInputs>;
