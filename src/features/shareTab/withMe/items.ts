// An item is held twice, as its details and as a row of its folder. These change either, and pass over what is not held.
import { OrderedMap } from 'immutable';
import { PRIVATE_SHARE_ROOT } from '@/config/constants';
import type { SharedItemRecord, SharedParentRecord, SharedWithMeState as State } from '@/store/state/content/shareTab';

export type Row = SharedItemRecord | SharedParentRecord;

/** The item's box has told of it. Until then its row is what the share service knows, a placeholder. */
export const isTold = (row: Row): row is SharedItemRecord => 'id' in row && !('deviceID' in row);

export const idOf = (row: Row) => (isTold(row) ? row.id : (row.fileID ?? row.fileGroupID ?? ''));

export const openFolderOf = ({ history }: State) => history.at(-1) ?? PRIVATE_SHARE_ROOT;

export const withRows = (state: State, folderId: string, rows: State['folders'][string]): State => ({
  ...state,
  folders: { ...state.folders, [folderId]: rows },
});

export const withPageToken = (state: State, id: string, pageToken: string | null): State => ({
  ...state,
  pageTokens: { ...state.pageTokens, [id]: pageToken },
});

/** A row that is there keeps its place, and new ones join the end. */
export function mergeRows(state: State, folderId: string, rows: readonly Row[], replaces = false): State {
  const held = (!replaces && state.folders[folderId]) || OrderedMap<string, Row>();
  return withRows(state, folderId, held.merge(rows.map((row): [string, Row] => [idOf(row), row])));
}

/** Stores what a box has told. No listing tells the person's right on a folder, so one that is known stays. */
export function mergeItems(state: State, folderId: string, items: readonly SharedItemRecord[], replaces = false) {
  const sharedFilesInfo = { ...state.sharedFilesInfo };
  for (const item of items) {
    const value = sharedFilesInfo[item.id]?.value;
    sharedFilesInfo[item.id] = value ? { ...item, value } : item;
  }
  return mergeRows({ ...state, sharedFilesInfo }, folderId, items, replaces);
}

export function changeRow(state: State, folderId: string, id: string, fields: Partial<SharedItemRecord>): State {
  const rows = state.folders[folderId];
  const row = rows?.get(id);
  return rows && row ? withRows(state, folderId, rows.set(id, { ...row, ...fields })) : state;
}

export function changeDetails(state: State, id: string, fields: Partial<SharedItemRecord>): State {
  const item = state.sharedFilesInfo[id];
  return item ? { ...state, sharedFilesInfo: { ...state.sharedFilesInfo, [id]: { ...item, ...fields } } } : state;
}

export const changeItem = (state: State, folderId: string, id: string, fields: Partial<SharedItemRecord>) =>
  changeRow(changeDetails(state, id, fields), folderId, id, fields);

export function dropRow(state: State, folderId: string, id: string): State {
  const rows = state.folders[folderId];
  return rows?.has(id) ? withRows(state, folderId, rows.delete(id)) : state;
}

export function dropItem(state: State, folderId: string, id: string): State {
  const { [id]: _, ...sharedFilesInfo } = state.sharedFilesInfo;
  return dropRow({ ...state, sharedFilesInfo }, folderId, id);
}
