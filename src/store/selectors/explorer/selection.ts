import { createSelector } from 'reselect';
import type { RootState } from '../../state';
import type { FileRecord } from '../../state/content/records';
import { getFiles, getFileSystems, getSearchActiveState, getSelectedFileIds } from '../content/files';
import { getValidFilesAndFolders } from './folder';
import { getFilePermissionsObject, isReadOnly, isReadOnlyFolder } from './permissions';

export const getNumberOfSelectedFiles = (state: RootState) => getSelectedFileIds(state).size;
export const getSelectedFileIdsAsJS = createSelector([getSelectedFileIds], (ids) => ids.toArray());

/** In the order of the ids, with a gap for each that the app does not know. */
const getSelectedFiles = createSelector([getSelectedFileIdsAsJS, getFiles], (ids, files) =>
  ids.map((id) => files.get(id)),
);

type Test = (file: FileRecord | undefined) => boolean | undefined;
...
