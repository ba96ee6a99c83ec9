// The list of albums and their records by id. Whatever arrives, the open album keeps the files that it has loaded.
import type { RequestMeta } from '@/store/actions/app/requests';
import type { AlbumsState } from '@/store/state/content/albums';
import type { FileGroupRecord } from '@/store/state/content/records';
import { isFromPhone, isPost } from '../album';

type Album = FileGroupRecord;

/** A page of the box has `fileGroups`. The change feed brings `add` and `delete` instead. */
export interface AlbumsPage {
  readonly fileGroups?: readonly Album[];
  readonly pageToken?: string;
  readonly add?: readonly Album[];
  readonly delete?: readonly string[];
}

const byId = (albums: readonly Album[]) => new Map(albums.map((album) => [album.id, album]));
const isListable = (album: Album) => (!isPost(album) && !!album.previewFile?.id) || isFromPhone(album);

/** The box always tells the cover, so a record without one has lost it. */
const updated = (held: Album | undefined, fresh: Album): Album => {
  const { previewFile: _cover, previewFileID: _coverId, ...rest } = held ?? fresh;
  return { ...rest, ...fresh };
};

function listAfter(state: AlbumsState, page: AlbumsPage, { isRefresh }: RequestMeta) {
  const isFilled = (album: Album) => !!album.files?.length || !!(state.allAlbums?.[album.id] ?? album).count;
  const held = isRefresh ? [] : (state.albums ?? []);
  const listed = byId(state.creatingAnAlbumMode ? held : held.filter(isFilled));
  for (const album of page.fileGroups ?? []) listed.set(album.id, updated(listed.get(album.id), album));

  const added = byId(page.add ?? []);
  const fresh = [...added.values()].filter(({ id }) => !listed.has(id)).reverse();
  const known = [...listed.values()].map((album) => added.get(album.id) ?? album);
  return [...fresh, ...known].filter(({ id }) => !page.delete?.includes(id));
}

export function mergePage(state: AlbumsState, page: AlbumsPage, meta: RequestMeta): AlbumsState {
  const albums = listAfter(state, page, meta);
  const openId = state.selectedAlbumId;
  const open = state.allAlbums?.[openId];
  const startsAnew = meta.isRefresh && !meta.albumCreation;

  const records = new Map(Object.entries(startsAnew ? {} : (state.allAlbums ?? {})));
  if (open) records.set(openId, open);
  const arrived = new Set([...(page.fileGroups ?? []), ...(page.add ?? [])].map(({ id }) => id));
  for (const album of albums) {
    const held = records.get(album.id);
    if (held && !arrived.has(album.id)) continue;
    const loaded = album.id === openId && held?.files && { files: held.files };
    records.set(album.id, { ...updated(held, album), ...loaded });
  }
  for (const id of page.delete ?? []) records.delete(id);

  const isDelta = !!(page.add || page.delete);
  return {
    ...state,
    albums,
    allAlbums: Object.fromEntries([...records].filter(([id, album]) => album && (id === openId || isListable(album)))),
    pageToken: isDelta ? state.pageToken : page.pageToken,
    albumsTabDataLoading: false,
    albumsErrored: false,
  };
}

/** The files that come with a single record are only its first few, so those that are held stay. */
export function mergeRecord(state: AlbumsState, album: Album): AlbumsState {
  const { files: _first, ...fields } = album;
  const list = state.albums ?? [];
  return {
    ...state,
    albums: list.some(({ id }) => id === album.id)
      ? list.map((each) => (each.id === album.id ? updated(each, album) : each))
      : [album, ...list],
    allAlbums: { ...state.allAlbums, [album.id]: updated(state.allAlbums?.[album.id], fields) },
  };
}

/** An album that is not held gets a record of these fields alone. */
export const withFields = (state: AlbumsState, id: string, fields: Partial<Album>): AlbumsState => ({
  ...state,
  allAlbums: { ...state.allAlbums, [id]: { id, name: '', ...state.allAlbums?.[id], ...fields } },
});

export function withoutAlbum(state: AlbumsState, albumId: string): AlbumsState {
  const { [albumId]: _gone, ...others } = state.allAlbums ?? {};
  return {
    ...state,
    albums: state.albums?.filter(({ id }) => id !== albumId) ?? null,
    allAlbums: state.allAlbums && others,
  };
}
