// The way from the list of network shares to the folder into which the photos of an album are uploaded.
import { createSelector } from 'reselect';
import { isAndroid } from '@/config/checks';
import { FS_ROOT } from '@/config/constants';
import { iconOf } from '@/features/files/icons/fileTypes';
import { dateOf } from '@/features/files/list/ItemRow';
import { t } from '@/i18n/t';
import { on, reducer } from '@/store/reducer';
import {
  getFileSystems,
  getFiles,
  getSelectUploadFolderHistory as getHistory,
  getSelectedDeviceName,
  getValidFilesAndFoldersUploadFolder,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { selectUploadFolderHistory as initial } from '@/store/state/content/uploads';
import { SELECT_UPLOAD_FOLDER } from '@/store/types/content/uploads';
import { rowOfFolder, rowOfShare } from './FolderList';

export const selectUploadFolderHistory = reducer(
  initial,
  on(SELECT_UPLOAD_FOLDER.FILE_SYSTEM_SELECTED, (way, { payload }) => [...way.slice(0, -1), payload.rootID]),
  on(SELECT_UPLOAD_FOLDER.FOLDER_SELECTED, (way, { payload }) => [...way, payload.folderId]),
  on(SELECT_UPLOAD_FOLDER.BACK_FROM_FOLDER, (way) => (way.length === 1 ? initial : way.slice(0, -1))),
  on(SELECT_UPLOAD_FOLDER.CLEAR_HISTORY, () => initial),
);

const getIsRoot = (state: RootState) => getHistory(state).length === 1;
export const getIsFileSystemsRoot = (state: RootState) => getIsRoot(state) && getHistory(state)[0] === FS_ROOT;

const getShare = (state: RootState) => getFileSystems(state)?.find(({ rootID }) => rootID === getHistory(state)[0]);

/** Null until they have been listed. */
export const getDestinations = createSelector(
  [getIsFileSystemsRoot, getIsRoot, getFileSystems, getValidFilesAndFoldersUploadFolder],
  (isFileSystemsRoot, isRoot, shares, folders) => {
    if (isFileSystemsRoot) return shares?.map(rowOfShare) ?? null;
    const rows = folders?.map((folder) =>
      rowOfFolder(folder, {
        icon: iconOf(folder, { isRoot }),
        note: dateOf(folder),
        isShared: !!(folder.publiclyShared || folder.privatelyShared),
      }),
    );
    return rows ?? null;
  },
);

export function getTitle(state: RootState) {
  if (getIsFileSystemsRoot(state)) return t('import.select-share');
  if (getIsRoot(state)) return getShare(state)?.name ?? '';
  const name = getFiles(state).get(getHistory(state).at(-1) ?? '')?.name;
  return name && isAndroid ? ` ${name} ` : name;
}

/** There is no path to show as long as no share is open. */
export function getHistoryPath(state: RootState) {
  const share = getShare(state);
  const below = getHistory(state).slice(1);
  if (!share && below.length === 0) return undefined;
  return [getSelectedDeviceName(state), share?.name, ...below.map((id) => getFiles(state).get(id)?.name)].join('/');
}
