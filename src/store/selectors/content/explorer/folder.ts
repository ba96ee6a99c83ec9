import { shallowEqual } from 'react-redux';
import { createSelector } from 'reselect';
import { isAndroid } from '@/config/checks';
import { DEFAULT_DEVICE_NAME, syncExtensions } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import type { RootState } from '../../../state';
import { getDeviceHeight } from '../../app/surroundings';
import { getSelectedDeviceName } from '../../box/devices';
import { getFileSystems, getFiles, getFilesHistory, getFolders, getSelectedFileSystem } from '../files';
import { getFilePermissionsObject, isWritable, permissionsOf } from './permissions';

/** The folder on show. */
export const getSelectedFolder = (state: RootState) => getFilesHistory(state).last('');
export const getIsRoot = (state: RootState) => getFilesHistory(state).size === 1;

const HIDDEN: readonly unknown[] = [syncExtensions.stfolder, syncExtensions.hvsync];

/** In the order of the folder; null until it has been listed. News of files elsewhere leave the very same list. */
export const getValidFilesAndFolders = createSelector(
  [getFolders, getFiles, getSelectedFolder],
  (folders, files, folder) => {
    const ids = folders.get(folder);
    if (!ids) return null;
    return ids.toArray().flatMap((id) => {
      const file = files.get(id);
      return file?.mimeType && !HIDDEN.includes(file.extension) ? [file] : [];
    });
  },
  { memoizeOptions: { resultEqualityCheck: shallowEqual } },
);

const getFolderRecord = (state: RootState) => getFiles(state).get(getSelectedFolder(state));
export const getSelectedFolderName = (state: RootState) => getFolderRecord(state)?.name ?? '';

const asTitle = (name: string) => (isAndroid ? ` ${name} ` : name);

export function getTitle(state: RootState): string | undefined {
  const name = getIsRoot(state) ? getSelectedDeviceName(state) : getSelectedFolderName(state);
  if (name) return asTitle(name);
  return getIsRoot(state) ? DEFAULT_DEVICE_NAME : undefined;
}

/** The root of a network share has the right of the share, any other folder that of its own record. */
const getFolderPermissions = createSelector(
  [getSelectedFileSystem, getFileSystems, getFolderRecord, getSelectedFolder],
  (selected, fileSystems, record, folder) => {
    if (selected?.rootID === folder) return permissionsOf(selected.permValue);
    return record ? getFilePermissionsObject(record, fileSystems) : permissionsOf(undefined);
  },
);

export const getIsCurrentFolderPermWrite = (state: RootState) => !IS_PVO || isWritable(getFolderPermissions(state));

export function getIsCurrentFolderInUSBFileSystem(state: RootState): boolean {
  const { isReadUSB, isWriteUSB } = getFolderPermissions(state);
  return IS_PVO && (isReadUSB || isWriteUSB);
}

/** The folder on show is the root of a network share. */
export const getIsCurrentItemFileShare = (state: RootState) =>
  IS_PVO && !!getFileSystems(state)?.some(({ rootID }) => rootID === getSelectedFolder(state));

// How much of a folder one request lists, reckoned in rows of this height. Lengths are in points.
export const ROW_HEIGHT = 49;
export const N_PAGES_TO_LOAD = 9;
const HEIGHT_OF_BARS = 74;

/** The rows that fit on the screen. */
export const getNRowsPerPage = () => Math.round((getDeviceHeight() - HEIGHT_OF_BARS) / ROW_HEIGHT);

/** The next page is asked for when the end of the list is as near as half of a page. */
export const getThresholdSize = () => Math.round((getNRowsPerPage() * N_PAGES_TO_LOAD * ROW_HEIGHT) / 2);
