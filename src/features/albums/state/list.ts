// The list of albums and their records by id. Whatever arrives, an album keeps the files that it has loaded.
import type { RequestMeta } from '@/store/actions/app/requests';
import { type Ask, joined, placed } from '@/store/lists/rules';
import type { AlbumsState } from '@/store/state/content/albums';
import type { FileGroupRecord } from '@/store/state/content/records';
import { isFromPhone, isListedTo, isPost } from '../album';

type Album = FileGroupRecord;

/** A page of the box has `fileGroups`. The change feed brings `add` and `delete` instead. */
export interface AlbumsPage {
  readonly fileGroups?: readonly Album[];
  readonly pageToken?: string;
  readonly add?: readonly Album[];
  readonly delete?: readonly string[];
}

export type AlbumsAsk = RequestMeta & Ask & AlbumsState['sorting'];

const isListable = (album: Album) => (!isPost(album) && !!album.previewFile?.id) || isFromPhone(album);

/** The box always tells the cover, so a record without one has lost it. */
export const updated = (held: Album | undefined, fresh: Album): Album => {
  const { previewFile: _cover, previewFileID: _coverId, ...rest } = held ?? fresh;
  return { ...rest, ...fresh };
};

/** The files that come with a record are only its first few, so those that are held stay. */
const recordOf = (held: Album | undefined, album: Album): Album => ({
  ...updated(held, album),
  ...(held?.files && { files: held.files }),
});

/** An album that is being made has no time yet, and of its last change the time is not told. Both are the latest. */
const isBeforeIn =
  ({ order, orderBy }: AlbumsState['sorting']) =>
  (a: Album, b: Album) => {
    const isNewest = orderBy === 'mTime' || !a.cTime;
    if (order === 'asc') return !isNewest && !!b.cTime && a.cTime < b.cTime;
    return isNewest || (!!b.cTime && a.cTime > b.cTime);
  };

/** A single album changes where it is listed, or else takes its place if the list has one for it. */
export function withListed(state: AlbumsState, album: Album, userId?: string): AlbumsState {
  const { albums, pageToken, sorting } = state;
  const list = albums ?? [];
  if (list.some(({ id }) => id === album.id))
    return { ...state, albums: list.map((each) => (each.id === album.id ? updated(each, album) : each)) };
  if (!isListedTo(userId, album)) return state;
  return { ...state, albums: placed(list, album, isBeforeIn(sorting), { below: !!pageToken }) };
}

export function mergePage(state: AlbumsState, page: AlbumsPage, meta: AlbumsAsk): AlbumsState {
  const { selectedAlbumId: openId, deletedAlbums } = state;
  const arrived = (page.fileGroups ?? []).filter(({ id }) => !deletedAlbums.includes(id));
  const held = { items: state.albums ?? [], pageToken: state.pageToken };
  const { items: albums, pageToken } = joined(held, { items: arrived, pageToken: page.pageToken ?? '' }, meta);

  const listed = new Set(albums.map(({ id }) => id));
  const records = new Map(Object.entries(state.allAlbums ?? {}));
  for (const album of arrived) records.set(album.id, recordOf(records.get(album.id), album));
  // A refresh shows which albums are gone. A new one may not be listed yet.
  const areOthersGone = !meta.pageToken && !meta.albumCreation;
  const isKept = (album: Album) => isListable(album) && (listed.has(album.id) || !areOthersGone);

  return {
    ...state,
    albums,
    allAlbums: Object.fromEntries([...records].filter(([id, album]) => album && (id === openId || isKept(album)))),
    pageToken,
    sorting: { order: meta.order, orderBy: meta.orderBy },
    albumsTabDataLoading: false,
    albumsErrored: false,
  };
}

/**
 * The change feed leaves out how old an album is, so one that is not listed is new for certain only where the list has
 * ended.
 */
function withNews(state: AlbumsState, album: Album, userId?: string): AlbumsState {
  if (state.ownDeletions.includes(album.id)) return state;
  const isPlaced = !state.pageToken || state.albums?.some(({ id }) => id === album.id);
  const record = recordOf(state.allAlbums?.[album.id], album);
  const isKept = isListable(record) || album.id === state.selectedAlbumId;
  return {
    ...(isPlaced ? withListed(state, album, userId) : state),
    allAlbums: { ...state.allAlbums, ...(isKept && { [album.id]: record }) },
    deletedAlbums: state.deletedAlbums.filter((id) => id !== album.id),
  };
}

/** What the change feed tells of albums. It says nothing of the list's pages. */
export const mergeNews = (
  state: AlbumsState,
  { add = [], delete: gone = [] }: AlbumsPage,
  userId?: string,
): AlbumsState =>
  gone.reduce(
    withDeleted,
    add.reduce((next, album) => withNews(next, album, userId), state),
  );

/** A single record, which may come after its album has gone. */
export function mergeRecord(state: AlbumsState, album: Album, userId?: string): AlbumsState {
  if (state.deletedAlbums.includes(album.id)) return state;
  const { files: _first, ...fields } = album;
  return {
    ...withListed(state, album, userId),
    allAlbums: { ...state.allAlbums, [album.id]: updated(state.allAlbums?.[album.id], fields) },
  };
}

/** An album that is not held gets a record of these fields alone. */
export const withFields = (state: AlbumsState, id: string, fields: Partial<Album>): AlbumsState => ({
  ...state,
  allAlbums: { ...state.allAlbums, [id]: { id, name: '', ...state.allAlbums?.[id], ...fields } },
});

/** Wherever the album is held. */
export function withLook(state: AlbumsState, albumId: string, look: Partial<Album>): AlbumsState {
  const held = state.allAlbums?.[albumId];
  return {
    ...(held ? withFields(state, albumId, look) : state),
    albums: state.albums?.map((album) => (album.id === albumId ? { ...album, ...look } : album)) ?? null,
  };
}

export function withoutAlbum(state: AlbumsState, albumId: string): AlbumsState {
  const { [albumId]: _gone, ...others } = state.allAlbums ?? {};
  return {
    ...state,
    albums: state.albums?.filter(({ id }) => id !== albumId) ?? null,
    allAlbums: state.allAlbums && others,
  };
}

/** An answer that was on its way meanwhile does not bring the album back. */
export const withDeleted = (state: AlbumsState, albumId: string): AlbumsState => ({
  ...withoutAlbum(state, albumId),
  deletedAlbums: [...state.deletedAlbums, albumId],
});

/** The change feed may name the album until the box has deleted it. */
export const withOwnDeletion = (state: AlbumsState, albumId: string): AlbumsState => ({
  ...withDeleted(state, albumId),
  ownDeletions: [...state.ownDeletions, albumId],
});

export const withoutOwnDeletion = (state: AlbumsState, albumId: string): AlbumsState => ({
  ...state,
  ownDeletions: state.ownDeletions.filter((id) => id !== albumId),
});

/** The box has kept an album that was to be deleted. */
export function withRestored(state: AlbumsState, album: Album, userId?: string): AlbumsState {
  const deletedAlbums = state.deletedAlbums.filter((id) => id !== album.id);
  return { ...withListed(state, album, userId), deletedAlbums, allAlbums: { ...state.allAlbums, [album.id]: album } };
}
