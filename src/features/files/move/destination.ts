// Where the picker begins, and where items may be moved to.
import { createSelector } from 'reselect';
import { IS_PVO } from '@/config/flags';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';

/** Items stay on their network share, which a search or the share tab may have found from another one. */
export function getMoveRoot(state: RootState, firstId: string): string | undefined {
  if (!IS_PVO) return undefined;
  const storageID = select.getFiles(state).get(firstId)?.storageID;
  return select.getFileSystems(state)?.find(({ id }) => id === storageID)?.rootID ?? select.getRootFolderId(state);
}

/** Not to where all of them are already, and not to where every one of their names is taken. */
const getValidMoveDirectory = createSelector(
  [select.getMoveFilesArr, select.getMoveFilesHistory, select.getFiles, select.getFolders],
  (ids, history, files, folders) => {
    const destination = history.at(-1);
    const moved = ids.map((id) => files.get(id));
    // An item that was deleted from another list may have left its id behind.
    const children = (folders.get(destination ?? '')?.toArray() ?? []).flatMap((id) => files.get(id) ?? []);
    if (!destination || [...moved, ...children].some((file) => !file?.name)) return false;

    const names = new Set(moved.map((file) => file?.name?.toLowerCase()));
    const taken = children.filter(({ name }) => names.has(name?.toLowerCase())).length;
    return taken !== ids.length && moved.some((file) => file?.parentID !== destination);
  },
);

/** Nor while a part of the folder could not be read, which may hold the names. */
export const getCanMoveHere = (state: RootState) =>
  getValidMoveDirectory(state) && !select.getHasListingFailed(state, select.getMoveFilesHistory(state).at(-1) ?? '');

export const getPickerRows = createSelector(
  [select.getValidFilesAndFoldersMove, select.getMoveFilesArr],
  (items, ids) => {
    const moved = new Set(ids);
    return items.filter(({ id }) => !moved.has(id));
  },
);

const isBelow = (files: RootState['files'], id: string, folderId: string): boolean => {
  const parentID = files.get(id)?.parentID;
  return !!parentID && parentID !== id && (parentID === folderId || isBelow(files, parentID, folderId));
};

/**
 * Whether all that is moved is known to lie below this folder. The folder on show does not tell: a search finds items
 * elsewhere, and also some whose own folders were never listed.
 */
export const comesFromBelow = (state: RootState, folderId: string) =>
  select.getMoveFilesArr(state).every((id) => isBelow(select.getFiles(state), id, folderId));
