// The lists of the explorer and of its pickers. Null is a folder that has not been listed; an empty list is an empty folder.
import { shallowEqual } from 'react-redux';
import { createSelector } from 'reselect';
import { ALBUM_MIME_TYPE, ALBUM_MIME_TYPE_1, syncExtensions } from '@/config/constants';
import type { RootState } from '../../../state';
import type { FileRecord } from '../../../state/content/records';
import { getUsbFiles, getUsbFilesCopyHistory } from '../../box/usb';
import { getFiles, getFolders, getMoveFilesHistory } from '../files';
import { getSelectUploadFolderHistory } from '../uploads';
import { getRootFolderId, getSelectedFolder } from './folder';
import { isFolder } from './permissions';

/**
 * Albums come under two types, and both have to be asked for wherever an album is told from a
 * file.
 */
export const isAlbum = (mimeType: string | undefined): boolean =>
  mimeType === ALBUM_MIME_TYPE || mimeType === ALBUM_MIME_TYPE_1;

/**
 * Told by exclusion, so no list of file types has to be kept.
 */
export const isFile = (item?: { readonly mimeType?: string } | null): boolean =>
  !isFolder(item?.mimeType) && !isAlbum(item?.mimeType);

/**
 * An empty history gives 0, which `listOf` takes as no folder and answers with null.
 */
export const getSelectedFolderMove = (state: RootState) => getMoveFilesHistory(state).at(-1) ?? 0;
export const getSelectedFolderUSB = (state: RootState) => getUsbFilesCopyHistory(state).at(-1) ?? 0;
export const getSelectedUploadFolder = (state: RootState) => getSelectUploadFolderHistory(state).at(-1);

/** In the order of the folder. News of files elsewhere leave the very same list. */
export const listOf = (
  getFolder: (state: RootState) => string | 0 | undefined,
  isShown: (file: FileRecord) => boolean,
) =>
  createSelector(
    [getFolders, getFiles, getFolder],
    (folders, files, folder) => {
      // An empty id, 0 or undefined is never looked up. An empty folder still passes the check
      // below, since an empty List is an object, and yields an empty array.
      const ids = folder && folders.get(folder);
      if (!ids) return null;
      return ids.toArray().flatMap((id) => {
        const file = files.get(id);
        return file?.mimeType && isShown(file) ? [file] : [];
      });
    },
    { memoizeOptions: { resultEqualityCheck: shallowEqual } },
  );

/**
 * Typed as unknown so that `includes` accepts any extension, even one that is not set.
 */
const SYNC_MARKERS: readonly unknown[] = [syncExtensions.stfolder, syncExtensions.hvsync];
const isNoMarker = ({ extension }: FileRecord) => !SYNC_MARKERS.includes(extension);
/**
 * One shared array: a new one at each call would look like a change to whoever compares by
 * reference.
 */
const NONE: readonly FileRecord[] = [];

export const getValidFilesAndFolders = listOf(getSelectedFolder, isNoMarker);
/**
 * Starts from the first folder of the history, wherever the explorer stands now.
 */
export const getValidFilesAndFoldersForCopyToUsb = listOf(getRootFolderId, isNoMarker);
export const getValidFilesAndFoldersUploadFolder = listOf(getSelectedUploadFolder, ({ mimeType }) =>
  isFolder(mimeType),
);

/**
 * Lets the markers through, but files without a type are still dropped by `listOf`.
 */
const getMoveListing = listOf(getSelectedFolderMove, () => true);
export const getValidFilesAndFoldersMove = (state: RootState) => getMoveListing(state) ?? NONE;

/**
 * The copy is made anew only when the collection itself changes; nothing is filtered out.
 */
export const getValidFilesAndFoldersUsb = createSelector([getUsbFiles], (files) => [...files.values()]);

/** What the viewer pages through when it is opened from the explorer. */
export const getFileExplorerFileSliderFiles = createSelector(
  [getValidFilesAndFolders],
  (items) => items?.filter(isFile) ?? NONE,
);
