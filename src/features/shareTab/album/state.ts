// The rules of `sharedWithMe` for albums. An answer may come late, so the open album changes only when it is the one named.
import { PATH, PRIVATE_SHARE_ROOT as ROOT } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import type { Listing } from '@/features/files/state/requests';
import * as talk from '@/features/interactions/talk';
import { joinedAsTold, type Told } from '@/store/lists/rules';
import { carrying } from '@/store/match';
import { on, type Rule } from '@/store/reducer';
import { errored, started, succeeded } from '@/store/requests/outcomes';
import { getSelectedAlbumId } from '@/store/selectors';
import type { FileGroupRecord, FileRecord } from '@/store/state/content/records';
import type { SharedItemRecord, SharedWithMeState as State } from '@/store/state/content/shareTab';
import { REQUEST } from '@/store/types/app/requests';
import { ALBUMS } from '@/store/types/content/albums';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { SHARED_ALBUM, SWM } from '@/store/types/content/shareTab';
import { changeItem, dropItem, mergeItems, openFolderOf, withPageToken } from '../withMe/items';

type Album = Partial<SharedItemRecord>;

interface Meta {
  readonly activity?: string;
  /** As it was before the change. */
  readonly album: SharedItemRecord;
  readonly patch: Album;
  readonly fileIds: readonly string[];
  /** The files of the album, as they were before the change. */
  readonly listed?: readonly FileRecord[];
}

/** Phases of the requests that change an album, if they name it. */
export const changing = (phases: string | readonly string[], ...activities: string[]) =>
  carrying<unknown, Meta>(phases, ({ meta }) => !!meta?.album && activities.includes(meta.activity ?? ''));

function changeAlbum(state: State, id: string, change: (album: Album) => Album): State {
  const { album, sharedFilesInfo } = state;
  const details = sharedFilesInfo[id];
  const changed = details ? changeItem(state, ROOT, id, change(details)) : state;
  return album?.id === id ? { ...changed, album: { ...album, ...change(album) } } : changed;
}

const changeFile = (state: State, id: unknown, change: talk.Change): State => ({
  ...state,
  albumItems: state.albumItems.map((file) => (file.id === id ? { ...file, ...change(file) } : file)),
});

const apply: talk.Apply<State> = (state, { groupId, fileId }, change) => {
  if (!fileId) return changeAlbum(state, groupId, change);
  return state.album?.id === groupId ? changeFile(state, fileId, change) : state;
};

const dropAlbum = (state: State, id: string): State => ({
  ...dropItem(state, ROOT, id),
  sharedFiles: state.sharedFiles.filter(({ fileGroupID }) => fileGroupID !== id),
});

const deleteAlbum = (state: State, id: string): State => ({
  ...dropAlbum(state, id),
  deletedAlbums: [...state.deletedAlbums, id],
});

/** With an entry as the share service gives them, by which the album is found when it is read again. */
function restoreAlbum(state: State, album: SharedItemRecord): State {
  const { id: fileGroupID, deviceId: deviceID = '' } = album;
  const entry = { fileGroupID, deviceID, deviceNetwork: state.devicesContext[deviceID] };
  const deletedAlbums = state.deletedAlbums.filter((id) => id !== fileGroupID);
  return { ...mergeItems(state, ROOT, [album]), sharedFiles: [...state.sharedFiles, entry], deletedAlbums };
}

const countItems = (state: State, { album }: Meta, added: number) =>
  changeAlbum(state, album.id, ({ count = 0 }) => ({ count: Math.max(0, count + added) }));

function dropItems(state: State, { album, fileIds }: Meta): State {
  if (state.album?.id !== album.id) return state;
  return { ...state, albumItems: state.albumItems.filter(({ id }) => !fileIds.includes(id)) };
}

/** What the box has refused to remove returns to its place. */
function restoreItems(state: State, { album, fileIds, listed = [] }: Meta): State {
  if (state.album?.id !== album.id) return state;
  const shown = new Map(state.albumItems.map((file) => [file.id, file]));
  const known = listed.flatMap((file) => shown.get(file.id) ?? (fileIds.includes(file.id) ? file : []));
  const albumItems = [...new Map([...known, ...state.albumItems].map((file) => [file.id, file])).values()];
  return { ...state, albumItems };
}

/** The open album as the rules for long lists take it. */
export const getAlbumListing = ({ album, albumItems, pageTokens }: State, id: string) =>
  album?.id === id ? { items: albumItems, pageToken: pageTokens[id] } : undefined;

interface ItemsMeta extends Told {
  readonly activity?: string;
  readonly albumId: string;
}

const itemsReceived = carrying<Listing, ItemsMeta>(
  REQUEST.SUCCEEDED,
  ({ meta }) => meta?.activity === SWM.GET_ALBUM_ITEMS_FROM_DEVICE,
);

function addItems(state: State, { files = [], pageToken = '' }: Listing, { albumId, ...told }: ItemsMeta): State {
  const held = getAlbumListing(state, albumId);
  if (!held) return state;
  const { deviceId, network } = state.album ?? {};
  const after = joinedAsTold(held, { items: files.map((file) => ({ ...file, deviceId, network })), pageToken }, told);
  return {
    ...withPageToken(state, albumId, after.pageToken ?? ''),
    albumItems: after.items,
    albumItemsLoadedOnce: true,
  };
}

const onDescription = (
  phase: typeof started | typeof succeeded | typeof errored,
  change: (description?: string) => talk.Change,
): Rule<State>[] => [
  on(phase({ path: INTERACTIONS.SET_SHARED_FILE_GROUP_DESCRIPTION }), (state, { meta }) =>
    changeAlbum(state, `${meta.fileGroupID}`, change(`${meta.description}`)),
  ),
  on(phase({ path: INTERACTIONS.SET_SHARED_FILE_DESCRIPTION }), (state, { meta }) => {
    const [id, described] = [`${meta.fileID}`, change(`${meta.description}`)];
    if (meta.targetScene === sceneKeys.sharedAlbumPage) return changeFile(state, id, described);
    return changeItem(state, openFolderOf(state), id, described(state.sharedFilesInfo[id] ?? {}));
  }),
];

export const albumRules: Rule<State>[] = [
  on(SWM.OPEN_ALBUM, (state, { payload: id }) => ({
    ...withPageToken(state, id, null),
    album: state.sharedFilesInfo[id] ?? null,
    albumItems: [],
    albumItemsLoadedOnce: false,
  })),
  on(itemsReceived, (state, { payload, meta }) => addItems(state, payload, meta)),
  // The page of the selected box's albums forgets its own a moment after it has closed, when another may be open here.
  on(ALBUMS.CLEAR_SELECTED_ALBUM_DATA, (state, _, before) => {
    const left = getSelectedAlbumId(before);
    return left && state.album?.id && left !== state.album.id ? state : { ...state, album: null };
  }),
  on(ALBUMS.UNAVAILABLE, (state, { payload: id, meta: { isTold } = { isTold: true } }) => ({
    ...dropAlbum(state, id),
    isErrorDialogVisible: state.isErrorDialogVisible || isTold,
  })),

  // An album of the selected box is changed and deleted on the albums' own page, which reads it again after each change.
  on(carrying<FileGroupRecord | undefined>(ALBUMS.GET_ALBUM_DATA_SUCCEEDED), (state, { payload }) => {
    if (!payload) return state;
    const { id, name, previewFile, count, minTime, maxTime } = payload;
    return changeAlbum(state, id, () => ({ name, previewFile, count, minTime, maxTime }));
  }),
  on(succeeded({ activity: ALBUMS.DELETE_ALBUM }), (state, { meta }) => deleteAlbum(state, `${meta.selectedAlbumId}`)),

  on(changing(REQUEST.STARTED, SHARED_ALBUM.EDIT), (state, { meta: { album, patch } }) =>
    changeAlbum(state, album.id, ({ name, previewFileID, onBox = { name, previewFileID } }) => ({ ...patch, onBox })),
  ),
  on(changing(REQUEST.SUCCEEDED, SHARED_ALBUM.EDIT), (state, { meta: { album, patch } }) =>
    changeAlbum(state, album.id, ({ onBox }) => ({ ...patch, onBox: { ...onBox, ...patch } })),
  ),
  on(changing(REQUEST.ERRORED, SHARED_ALBUM.EDIT), (state, { meta }) =>
    changeAlbum(state, meta.album.id, ({ onBox }) => ({ ...onBox })),
  ),
  on(changing(REQUEST.STARTED, SHARED_ALBUM.DELETE), (state, { meta }) => deleteAlbum(state, meta.album.id)),
  on(changing(REQUEST.ERRORED, SHARED_ALBUM.DELETE), (state, { meta }) => restoreAlbum(state, meta.album)),
  on(changing(REQUEST.STARTED, SHARED_ALBUM.REMOVE_ITEMS), (state, { meta }) =>
    dropItems(countItems(state, meta, -meta.fileIds.length), meta),
  ),
  // The album may have been read meanwhile, with these files.
  on(changing(REQUEST.SUCCEEDED, SHARED_ALBUM.REMOVE_ITEMS), (state, { meta }) => dropItems(state, meta)),
  on(changing(REQUEST.ERRORED, SHARED_ALBUM.REMOVE_ITEMS), (state, { meta }) =>
    restoreItems(countItems(state, meta, meta.fileIds.length), meta),
  ),

  ...onDescription(started, talk.describe),
  ...onDescription(succeeded, talk.confirmDescription),
  ...onDescription(errored, talk.refuseDescription),
  ...talk.conversationRules(apply, PATH.sharedAlbums),
];
