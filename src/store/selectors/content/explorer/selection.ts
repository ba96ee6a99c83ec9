import { createSelector } from 'reselect';
import type { RootState } from '../../../state';
import type { FileRecord } from '../../../state/content/records';
import { getFileSystems, getFiles, getSearchActiveState, getSelectedFileIds } from '../files';
import { getValidFilesAndFolders } from './lists';
import { getFilePermissionsObject, isReadOnly } from './permissions';

export const getNumberOfSelectedFiles = (state: RootState) => getSelectedFileIds(state).size;
export const getSelectedFileIdsAsJS = createSelector([getSelectedFileIds], (ids) => ids.toArray());

const unknown: Partial<FileRecord> = {};

/** In the order of their ids. Of a file that the app does not know the record is empty. */
const getSelectedFiles = createSelector([getSelectedFileIdsAsJS, getFiles], (ids, files) =>
  ids.map((id) => files.get(id) ?? unknown),
);

export const isShared = ({ publiclyShared, privatelyShared }: Partial<FileRecord>) =>
  !!publiclyShared || !!privatelyShared;
const isImageOrVideo = ({ mimeType = '' }: Partial<FileRecord>) => /image|video/.test(mimeType);

export const getItemsAreShared = (state: RootState) => getSelectedFiles(state).some(isShared);
export const getItemsArePrivatelyShared = (state: RootState) =>
  getSelectedFiles(state).some(({ privatelyShared }) => privatelyShared);
export const getSelectedItemsIDPubliclyShared = createSelector([getSelectedFiles], (files) =>
  files.flatMap(({ id, publiclyShared }) => (id && publiclyShared ? [id] : [])),
);
export const getSomeSelectedFilesAreImageOrVideo = (state: RootState) => getSelectedFiles(state).some(isImageOrVideo);
export const getSelectedFilesAreImageOrVideo = (state: RootState) =>
  getNumberOfSelectedFiles(state) > 0 && getSelectedFiles(state).every(isImageOrVideo);
export const getSelectModeSingleFileSelected = (state: RootState) => getSelectedFiles(state)[0] ?? unknown;

/** The results of a search may lie on several network shares, each with a right of its own. In a folder one holds for all. */
export const getSomeSelectedFilesAreReadOnly = createSelector(
  [getSearchActiveState, getValidFilesAndFolders, getFileSystems, getSelectedFileIds],
  (isSearching, items, fileSystems, selected) =>
    isSearching &&
    !!items?.some((item) => selected.has(item.id) && isReadOnly(getFilePermissionsObject(item, fileSystems))),
);
