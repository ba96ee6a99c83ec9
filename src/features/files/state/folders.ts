// The ids in each folder, in the order in which the box lists them.
import { List } from 'immutable';
import { ROOT_FOLDER, SBM_ROOT, SEARCH_FOLDER_ID } from '@/config/constants';
import type { BatchResults } from '@/net/batch';
import type { DeletionOutcome } from '@/store/actions/content/files';
import { carrying, when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import type { RootState } from '@/store/state';
import type { ChangeRecord } from '@/store/state/content/changes';
import { folders as initial } from '@/store/state/content/files';
import type { FileRecord } from '@/store/state/content/records';
import { CHANGES } from '@/store/types/content/changes';
import { FILES, MULTI_SORT } from '@/store/types/content/files';
import { SEARCH } from '@/store/types/content/search';
import { SBM } from '@/store/types/content/shareTab';
import { withAllBelow } from './files';
import { listedAfter } from './listings';
import { folderListed, listing, MOVING, movedWith } from './requests';

type Folders = typeof initial;
type Ids = readonly string[];
type FolderIds = readonly (string | undefined)[];

/** Changes the lists of those folders that have been listed. */
const change = (folders: Folders, folderIds: FolderIds, changed: (list: List<string>) => List<string>) =>
  folders.withMutations((map) => {
    for (const folderId of folderIds) {
      const list = folderId && map.get(folderId);
      if (list) map.set(folderId, changed(list));
    }
  });

const append = (folders: Folders, folderIds: FolderIds, ids: Ids) =>
  change(folders, folderIds, (list) => {
    const fresh = new Set(ids);
    list.forEach((id) => void fresh.delete(id));
    return list.concat([...fresh]);
  });

function remove(folders: Folders, folderIds: FolderIds, ids: Ids) {
  const gone = new Set(ids);
  return change(folders, folderIds, (list) => {
    const rest = list.filter((id) => !gone.has(id));
    return rest.size === list.size ? list : rest;
  });
}

/** A result of a search stays one, wherever it lies, and so does an item that is shared. */
function staysIn(folderId: string, file: FileRecord) {
  if (folderId === SBM_ROOT) return file.publiclyShared || file.privatelyShared || file.sharedWithDeviceEntity;
  return folderId === SEARCH_FOLDER_ID || folderId === file.parentID;
}

/**
 * Items that are new or have moved go to the end of their folder. Those that have only changed keep their place. All are
 * taken in at once: a backup lies in one folder, and to go through its thousands for each of them would hold up the app.
 */
function followChanges(folders: Folders, changes: readonly ChangeRecord[], known: RootState['files']): Folders {
  // The feed need not tell of each way in which an item is shared.
  const told = changes.flatMap(({ file }) => (file?.id && file.parentID ? { ...known.get(file.id), ...file } : []));
  const files = [...new Map(told.map((file) => [file.id, file])).values()];
  const idsOf = (chosen: (file: FileRecord) => unknown) => files.filter(chosen).map(({ id }) => id);
  return folders.withMutations((map) => {
    for (const folderId of folders.keys()) {
      const leaving = idsOf((file) => !staysIn(folderId, file));
      remove(map, [folderId], leaving);
    }
    for (const parentID of new Set(files.map((file) => file.parentID))) {
      const arriving = idsOf((file) => file.parentID === parentID);
      append(map, [parentID], arriving);
    }
  });
}

const deletion = carrying<unknown, DeletionOutcome['meta']>;

export const folders = reducer<Folders>(
  initial,
  on([FILES.SEARCH_STRING_CHANGED, SEARCH.AUTO_SEARCH_STRING_CHANGED], (state) => state.delete(SEARCH_FOLDER_ID)),
  on(listing([FILES.FETCH_FILES_SUCCEEDED, SBM.GET_FILES_SUCCEEDED]), (state, { payload, meta }, before) => {
    const folderId = folderListed(payload, meta);
    const rest = folderId === meta.folderId ? state : state.delete(ROOT_FOLDER);
    return rest.set(folderId, List(listedAfter(before, payload, meta).items.map(({ id }) => id)));
  }),
  on(listing(FILES.FETCH_FILE_SUCCEEDED), (state, { payload, meta }) => {
    const file = payload.files?.[0];
    return file ? append(state, [meta.folderId], [file.id]) : state;
  }),
  on(FILES.SELECTED_FOLDER, (state, { payload: { folderId } }) =>
    state.get(folderId) ? state : state.set(folderId, List()),
  ),
  // To read the old folder again takes seconds, in which "Select all" and "Delete" would take what has moved along.
  on(succeeded<BatchResults>(MOVING), (state, { payload, meta }) => {
    const keeping = [meta.parentFolderId, SEARCH_FOLDER_ID, SBM_ROOT];
    return remove(
      state,
      [...state.keys()].filter((id) => !keeping.includes(id)),
      movedWith(payload, meta),
    );
  }),
  // The timeline and a search delete without naming the folder, which would be left with an id that has no record.
  on(FILES.DELETE_SUCCEEDED, (state, { meta }, { files }) =>
    remove(state, [...state.keys()], withAllBelow(files, meta.ids)),
  ),
  on(
    when(FILES.DELETE_MULTIPLE_SELECTED, ({ payload }) => !!payload.isDeltaApi),
    (state, { payload }) => remove(state, [payload.parentID, SBM_ROOT], payload.ids),
  ),
  on(deletion(FILES.SEARCH_ITEM_FROM_OVERLAY_DELETED), (state, { meta }) =>
    remove(state, [SEARCH_FOLDER_ID], meta.ids),
  ),
  on(deletion([FILES.DELETE_ERRORED, FILES.DELETE_CANCELLED]), (state, { meta }) =>
    append(state, [meta.parentID], meta.ids),
  ),
  on(SBM.DELETE_ERRORED, (state, { meta }) => append(state, [SBM_ROOT, meta.parentID], meta.ids)),
  // The results of a search, and the top of what the person shares, have an order of their own.
  on([MULTI_SORT.SET_ORDER, MULTI_SORT.SET_ORDER_BY], (state) =>
    initial.merge(state.filter((_, id) => id === SEARCH_FOLDER_ID || id === SBM_ROOT)),
  ),
  on(CHANGES.FILES_UPDATED, (state, { payload }, { files }) => followChanges(state, payload, files)),
);
