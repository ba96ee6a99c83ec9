import { createSelector } from 'reselect';
import { isAndroid } from '@/config/checks';
import { DEFAULT_DEVICE_NAME, ROOT_FOLDER } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import type { RootState } from '../../../state';
import { getDeviceHeight } from '../../app/surroundings';
import { getSelectedDeviceName } from '../../box/devices';
import { getFileSystems, getFiles, getFilesHistory, getSelectedFileSystem } from '../files';
import { getFilePermissionsObject, isReadOnly, isWritable, permissionsOf } from './permissions';

export const getRootFolderId = (state: RootState) => getFilesHistory(state).first(ROOT_FOLDER);
/** The folder on show. */
export const getSelectedFolder = (state: RootState) => getFilesHistory(state).last('');
export const getIsRoot = (state: RootState) => getFilesHistory(state).size === 1;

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

export const getIsCurrentFolderReadOnly = (state: RootState) => IS_PVO && isReadOnly(getFolderPermissions(state));

/** The folder on show is the root of a network share. */
export const getIsCurrentItemFileShare = (state: RootState) =>
  IS_PVO && !!getFileSystems(state)?.some(({ rootID }) => rootID === getSelectedFolder(state));

// How much of a folder one request lists, reckoned in rows of this height. Lengths are in points.
export const ROW_HEIGHT = 49;
export const N_PAGES_TO_LOAD = 9;
const HEIGHT_OF_BARS = 74;

/** The rows that fit on the screen. */
export const getNRowsPerPage = () => Math.round((getDeviceHeight() - HEIGHT_OF_BARS) / ROW_HEIGHT);

/** How many items one request asks for. */
export const getListingLimit = () => getNRowsPerPage() * N_PAGES_TO_LOAD;
