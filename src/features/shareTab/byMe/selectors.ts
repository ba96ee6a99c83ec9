import { createSelector } from 'reselect';
import { SBM_ROOT } from '@/config/constants';
import { statusPathOf } from '@/features/files/workflows/listing';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';

export const SBM_ROOT_PATH = `sharedByMe.folders.${SBM_ROOT}`;

export const getCurrentSBMFolderId = (state: RootState) => select.getSBMHistory(state).at(-1) ?? SBM_ROOT;
export const getIsRoot = (state: RootState) => select.getSBMHistory(state).length === 1;
export const getFilesAndFoldersList = select.listOf(getCurrentSBMFolderId, () => true);

/** In the order in which they were selected. */
export const getSelectedItems = createSelector([select.getSBMSelected, select.getFiles], (ids, files) =>
  ids.flatMap((id) => files.get(id) ?? []),
);

/** Whether the person may write to the open folder. The top of the list is no folder, so there they may not. */
export function getIsFolderPermWrite(state: RootState) {
  const folder = select.getFiles(state).get(getCurrentSBMFolderId(state));
  return !!folder && select.getIsWriteFilePermission(folder, select.getFileSystems(state));
}

const folderPathOf = (state: RootState) => statusPathOf(getCurrentSBMFolderId(state));

/** The top or the open folder is being listed with this spinner. */
export const isListing = (spinner: string) => (state: RootState) =>
  select.isAnyOf(select.getOnGoingRequests(state), SBM_ROOT_PATH + spinner, folderPathOf(state) + spinner);

/** As the explorer's list takes it. */
export const getSharedByMeList = structured({
  folderId: getCurrentSBMFolderId,
  historySize: (state) => select.getSBMHistory(state).length,
  isRoot: getIsRoot,
  filesAndFolders: getFilesAndFoldersList,
  loading: (state) => !select.getAppLaunched(state) || isListing('')(state),
  refreshing: isListing('.refresh'),
  paginationInProcess: isListing('.pagination'),
  hasFailed: (state) => select.getHasListingFailed(state, getCurrentSBMFolderId(state)),
  pageToken: (state) => select.getFolderPageToken(state, getCurrentSBMFolderId(state)),
  selectModeVisible: select.getSelectModeVisible,
  selected: createSelector([select.getSBMSelected], (ids) => new Set(ids)),
});
