import { createSelector } from 'reselect';
import { ALBUM_FIELDS } from '@/config/constants';
import { summarizeKinds, yesOrNo } from '@/store/analytics/kinds';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileGroupRecord } from '@/store/state/content/records';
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

/** The open album as the list has it. */
export const getSelectedAlbum = (state: RootState): Partial<FileGroupRecord> =>
  select.getAllAlbums(state)?.find(({ id }) => id === select.getSelectedAlbumId(state)) ?? NO_ALBUM;

// For analytics.

const getPermissions = (state: RootState) =>
  select.getMediaAlbumsShares(state)[select.getSelectedAlbumId(state)] ?? NONE;

export const getIsFirstAlbum = (state: RootState) => yesOrNo(select.getAllAlbums(state)?.length === 1);

export const getIsShared = (state: RootState) =>
  yesOrNo(select.getSelectedAlbumFiles(state).some((file) => file.publiclyShared));

/** How many hold a right on the open album, its maker included. */
export const getExistingUsersCount = (state: RootState) =>
  new Set(getPermissions(state).flatMap((each) => (each.entity && !isLink(each) ? each.entity.id : []))).size;

/** How many links the open album has. */
export const getIsPubliclyShared = (state: RootState) => getPermissions(state).filter(isLink).length;

export const getAlbumAnalyticsAttributes = createSelector(
  [select.getSelectedAlbumFiles, select.getAllAlbums],
  (files, albums) => {
    const kinds = summarizeKinds(files.map(({ mimeType }) => mimeType));
    return {
      [ALBUM_FIELDS.isPhotos]: kinds.photos,
      [ALBUM_FIELDS.isVideos]: kinds.videos,
      [ALBUM_FIELDS.isPhotosAndVideos]: kinds.photosAndVideos,
      [ALBUM_FIELDS.countExistingAlbums]: String(albums && albums.length - 1),
      [ALBUM_FIELDS.numberOfFiles]: String(files.length || ''),
    };
  },
);
