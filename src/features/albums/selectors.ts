import { ALBUM_FIELDS } from '@/config/constants';
import { summarizeKinds, yesOrNo } from '@/store/analytics/kinds';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileGroupRecord, FileRecord } from '@/store/state/content/records';
import { isLink } from './album';

const NONE: readonly never[] = [];
const NO_ALBUM: Partial<FileGroupRecord> = {};

export function inRows<Item>(items: readonly Item[], length: number): Item[][] {
  return Array.from({ length: Math.ceil(items.length / length) }, (_, row) =>
    items.slice(row * length, (row + 1) * length),
  );
}

/** The open album with all that is known of it; an empty record while there is none. */
export const getOpenAlbum = (state: RootState): Partial<FileGroupRecord> =>
  select.getAllAlbumsData(state)?.[select.getSelectedAlbumId(state)] ?? NO_ALBUM;

// For analytics. By the time that the box has answered, the person may have left the album, or opened another.

/** An album as the list has it. */
export const getListedAlbum = (state: RootState, albumId: string): Partial<FileGroupRecord> =>
  select.getAllAlbums(state)?.find(({ id }) => id === albumId) ?? NO_ALBUM;

/** What is loaded of an album. */
export const getFilesIn = (state: RootState, albumId: string): readonly FileRecord[] =>
  select.getAllAlbumsData(state)?.[albumId]?.files ?? NONE;

const getPermissions = (state: RootState, albumId: string) => select.getMediaAlbumsShares(state)[albumId] ?? NONE;

export const getIsFirstAlbum = (state: RootState) => yesOrNo(select.getAllAlbums(state)?.length === 1);

/** How many hold a right on the open album, its maker included. */
export const getExistingUsersCount = (state: RootState) => {
  const permissions = getPermissions(state, select.getSelectedAlbumId(state));
  return new Set(permissions.flatMap((each) => (each.entity && !isLink(each) ? each.entity.id : []))).size;
};

/** How many links an album has. */
export const getIsPubliclyShared = (state: RootState, albumId: string) =>
  getPermissions(state, albumId).filter(isLink).length;

export function getAlbumAnalyticsAttributes(state: RootState, files: readonly FileRecord[]) {
  const albums = select.getAllAlbums(state);
  const kinds = summarizeKinds(files.map(({ mimeType }) => mimeType));
  return {
    [ALBUM_FIELDS.isPhotos]: kinds.photos,
    [ALBUM_FIELDS.isVideos]: kinds.videos,
    [ALBUM_FIELDS.isPhotosAndVideos]: kinds.photosAndVideos,
    [ALBUM_FIELDS.countExistingAlbums]: String(albums && albums.length - 1),
    [ALBUM_FIELDS.numberOfFiles]: String(files.length || ''),
  };
}
