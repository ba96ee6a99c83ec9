// An item is held twice, as its details and as a row of its folder. These change either, and pass over what is not held.
import { OrderedMap } from 'immutable';
import { PRIVATE_SHARE_ROOT } from '@/config/constants';
import { joinedAsTold, type Told } from '@/store/lists/rules';
import type { SharedItemRecord, SharedParentRecord, SharedWithMeState as State } from '@/store/state/content/shareTab';

export type Row = SharedItemRecord | SharedParentRecord;

const DOOMED = { trashed: true, isBeingDeleted: true };

/** The item's box has told of it. Until then its row is what the share service knows, a placeholder. */
export const isTold = (row: Row): row is SharedItemRecord => 'id' in row && !('deviceID' in row);

export const idOf = (row: Row) => (isTold(row) ? row.id : (row.fileID ?? row.fileGroupID ?? ''));

export const openFolderOf = ({ history }: State) => history.at(-1) ?? PRIVATE_SHARE_ROOT;

const withRows = (state: State, folderId: string, rows: State['folders'][string]): State => ({
  ...state,
  folders: { ...state.folders, [folderId]: rows },
});

export const withPageToken = (state: State, id: string, pageToken: string | null): State => ({
  ...state,
  pageTokens: { ...state.pageTokens, [id]: pageToken },
});

/** A row whose deletion is under way stays marked, whatever its box tells of it meanwhile. */
const follow = (held: Row | undefined, row: Row): Row =>
  held && 'isBeingDeleted' in held && held.isBeingDeleted ? { ...row, ...DOOMED } : row;

/** A row that is there keeps its place, and new ones join the end. */
export function mergeRows(state: State, folderId: string, rows: readonly Row[]): State {
  const held = state.folders[folderId] ?? OrderedMap<string, Row>();
  return withRows(
    state,
    folderId,
    held.merge(rows.map((row): [string, Row] => [idOf(row), follow(held.get(idOf(row)), row)])),
  );
}

const asItem = (row: Row) => ({ id: idOf(row), row });

/** The folder as the rules for long lists take it. */
export const getSharedListing = ({ folders, pageTokens }: State, folderId: string) => {
  const rows = folders[folderId];
  return rows ? { items: [...rows.values()].map(asItem), pageToken: pageTokens[folderId] } : undefined;
};

/** Takes in the page of a folder, of which the request has told this. */
export function joinRows(state: State, folderId: string, rows: readonly Row[], pageToken = '', told: Told): State {
  const held = state.folders[folderId];
  const after = joinedAsTold(getSharedListing(state, folderId), { items: rows.map(asItem), pageToken }, told);
  const followed = after.items.map(({ id, row }): [string, Row] => [id, follow(held?.get(id), row)]);
  return withRows(withPageToken(state, folderId, after.pageToken ?? ''), folderId, OrderedMap(followed));
}

/** Stores what a box has told. No listing tells the person's right on a folder, so one that is known stays. */
export function withDetails(state: State, items: readonly SharedItemRecord[]): State {
  const sharedFilesInfo = { ...state.sharedFilesInfo };
  for (const item of items) {
    const value = sharedFilesInfo[item.id]?.value;
    sharedFilesInfo[item.id] = value ? { ...item, value } : item;
  }
  return { ...state, sharedFilesInfo };
}

export const mergeItems = (state: State, folderId: string, items: readonly SharedItemRecord[]) =>
  mergeRows(withDetails(state, items), folderId, items);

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
