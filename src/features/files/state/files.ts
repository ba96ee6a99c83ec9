// One record for each file and folder, whichever request brought it. Lists elsewhere hold ids and look them up here.
import { createSelector } from 'reselect';
import { confirmDescription, describe, refuseDescription } from '@/features/interactions/talk';
import type { BatchResults } from '@/net/batch';
import { carrying, when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { errored, linksDeleted, linksMade, started, succeeded } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import { isFolder } from '@/store/selectors';
import { files as initial } from '@/store/state/content/files';
import type { FileGroupRecord, FileRecord } from '@/store/state/content/records';
import { ALBUMS } from '@/store/types/content/albums';
import { CHANGES } from '@/store/types/content/changes';
import { FAMILY_TAB } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { SEARCH } from '@/store/types/content/search';
import { SBM } from '@/store/types/content/shareTab';
import { MEDIA } from '@/store/types/content/timeline';
import { described, FETCHED, type Listing, MOVING, movedWith } from './requests';

type Files = typeof initial;

/** The activity of a deletion's request. */
export const DELETING = 'onDeleteFiles';

/** By folder, the known items in it. */
const getChildren = createSelector([(files: Files) => files], (records) => {
  const children = new Map<string | undefined, string[]>();
  records.forEach(({ parentID }, id) => {
    if (!children.get(parentID)?.push(id)) children.set(parentID, [id]);
  });
  return children;
});

/** The ids, then all that is known below them at any depth. An id without a record may be a folder's. */
export function withAllBelow(files: Files, ids: readonly string[]): string[] {
  const found = new Set(ids);
  for (const id of found) {
    const record = files.get(id);
    if (record && !isFolder(record.mimeType)) continue;
    for (const child of getChildren(files).get(id) ?? []) found.add(child);
  }
  return [...found];
}

const DOOMED = { trashed: true, isBeingDeleted: true };

/** What a request did not ask for keeps its known value. What it asked for stands in the record, with a value or without. */
const store = (files: Files, records: readonly (FileRecord | undefined)[] | null | undefined) =>
  files.withMutations((map) => {
    for (const record of records ?? []) {
      const known = record?.id ? map.get(record.id) : undefined;
      if (record?.id) map.set(record.id, { ...known, ...record, ...(known?.isBeingDeleted && DOOMED) });
    }
  });

/** Changes those of the records that are known. */
const change = (files: Files, ids: unknown, changed: (record: FileRecord) => FileRecord) =>
  files.withMutations((map) => {
    for (const id of Array.isArray(ids) ? ids : [ids]) {
      const record = map.get(id);
      if (record) map.set(id, changed(record));
    }
  });

const mark = (files: Files, ids: unknown, marks: Partial<FileRecord>) =>
  change(files, ids, (record) => ({ ...record, ...marks }));

const PAGES = [
  ...FETCHED,
  MEDIA.GET_MEDIA_SUCCEEDED,
  MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED,
  MEDIA.GET_MEDIA_SCROLL_UP_SUCCEEDED,
  ALBUMS.GET_ALBUM_FILES_SUCCEEDED,
  requestTypes(ALBUMS.GET_MORE_ALBUM_FILES).succeeded,
  SBM.GET_FILES_SUCCEEDED,
  SEARCH.GET_FILES_FROM_GROUP_SUCCEEDED,
];

const postsReceived = succeeded<{ readonly fileGroups?: readonly FileGroupRecord[] } | undefined>({
  activity: FAMILY_TAB.GET_POSTS,
});

export const files = reducer<Files>(
  initial,
  on(carrying<Listing | undefined>(PAGES), (state, { payload }) => store(state, payload?.files)),
  on(CHANGES.FILES_UPDATED, (state, { payload }) =>
    store(
      state,
      payload.map(({ file }) => file),
    ),
  ),
  on(linksMade, (state, { meta }) => mark(state, meta.ids, { publiclyShared: true })),
  on(linksDeleted, (state, { meta }) => mark(state, meta.ids, { publiclyShared: false })),
  on(postsReceived, (state, { payload }) =>
    store(
      state,
      payload?.fileGroups?.flatMap((post) => post.files ?? []),
    ),
  ),
  // A page of the feed has only the first files of a post, and a new post may have come without a page.
  on(succeeded<FileGroupRecord>({ activity: FAMILY_TAB.GET_FAMILY_POST_FILES }), (state, { payload }) =>
    store(state, payload.files),
  ),

  // A new description or name shows at once, and is taken back when the box refuses it.
  on(INTERACTIONS.SET_FILE_DESCRIPTION, (state, { payload }) =>
    change(state, payload.fileID, (record) => ({ ...record, ...describe(payload.description)(record) })),
  ),
  on(described(INTERACTIONS.SET_FILE_DESCRIPTION_SUCCEEDED), (state, { meta }) =>
    change(state, meta.fileID, (record) => ({ ...record, ...confirmDescription(meta.description)(record) })),
  ),
  on(described(INTERACTIONS.SET_FILE_DESCRIPTION_ERRORED), (state, { meta }) =>
    change(state, meta.fileID, (record) => ({ ...record, ...refuseDescription(meta.description)(record) })),
  ),
  on(FILES.RENAME, (state, { payload }) => mark(state, payload.id, { name: payload.newName })),
  // A listing may have brought the old name back meanwhile.
  on(succeeded({ activity: FILES.RENAME }), (state, { meta }) =>
    change(state, meta.id, (record) => (record.name === meta.name ? { ...record, name: `${meta.newName}` } : record)),
  ),
  // When the item has been given yet another name meanwhile, that one stays until its own answer comes.
  on(errored({ activity: FILES.RENAME }), (state, { meta }) =>
    change(state, meta.id, (record) =>
      record.name === (meta.newName ?? record.name) ? { ...record, name: `${meta.name}` } : record,
    ),
  ),

  // The destination may list only some of them yet, and what counts as left behind goes with its old folder.
  on(succeeded<BatchResults>(MOVING), (state, { payload, meta }) =>
    mark(state, movedWith(payload, meta), { parentID: String(meta.parentFolderId) }),
  ),

  on(started({ activity: DELETING }), (state, { meta }) => mark(state, meta.ids, DOOMED)),
  on(
    when(
      [FILES.DELETE_ERRORED, SBM.DELETE_ERRORED],
      ({ type, meta }) => type === SBM.DELETE_ERRORED || meta.activity === DELETING,
    ),
    (state, { meta }) => change(state, meta.ids, ({ isBeingDeleted: _, ...record }) => ({ ...record, trashed: false })),
  ),
  on(FILES.DELETE_SUCCEEDED, (state, { meta }) => state.deleteAll(withAllBelow(state, meta.ids))),
);
