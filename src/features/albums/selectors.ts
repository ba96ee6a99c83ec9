import { createSelector } from 'reselect';
import { ALBUM_FIELDS } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { typeFromMimeType } from '@/store/mediaKinds';
import * as store from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import type { FileGroupRecord, FileRecord } from '@/store/state/content/records';
import { isLink } from './album';

const NONE: readonly never[] = [];
const NO_ALBUM: Partial<FileGroupRecord> = {};

export const yesOrNo = (flag: unknown) => (flag ? 'YES' : 'NO');

export function inRows<Item>(items: readonly Item[], length: number): Item[][] {
  return Array.from({ length: Math.ceil(items.length / length) }, (_, row) =>
    items.slice(row * length, (row + 1) * length),
  );
}

/** The open album with all that is known of it; an empty record while there is none. */
export const getOpenAlbum = (state: RootState): Partial<FileGroupRecord> =>
  store.getAllAlbumsData(state)?.[store.getSelectedAlbumId(state)] ?? NO_ALBUM;

/** The open album as the list has it. */
export const getSelectedAlbum = (state: RootState): Partial<FileGroupRecord> =>
  store.getAllAlbums(state)?.find(({ id }) => id === store.getSelectedAlbumId(state)) ?? NO_ALBUM;

/** Since the album was opened, the box has told its files to the last page. Until then it may hold more than shows. */
export const getAreAllAlbumFilesLoaded = (state: RootState) => store.getSelectedAlbumPageToken(state) === '';

/** The picked files stand in for an album that is being made, or whose own files are not there yet. */
const getShowsPicked = (state: RootState) =>
  store.getCreatingAnAlbumMode(state) || (!getOpenAlbum(state).files && store.getSelectedMediaFiles(state).length > 0);

const getPicked = createSelector([store.getSelectedMediaFiles, store.getFiles], (picked, files) =>
  picked.map((id) => (typeof id === 'string' ? files.get(id) : undefined)),
);

/** A file without a record leaves its row shorter, and no later one moves up. */
const splitAlbumFiles = (files: readonly (FileRecord | undefined)[]) =>
  inRows(files, isTablet ? 4 : 3).map((row) => row.filter((file) => !!file));

/** The rows of the album page. */
export const getAlbumData = createSelector(
  [(state: RootState) => (getShowsPicked(state) ? getPicked(state) : (getOpenAlbum(state).files ?? NONE))],
  splitAlbumFiles,
);

function getAlbumHeroShot(state: RootState): FileRecord | undefined {
  const id = store.getSelectedMediaFiles(state)[0] ?? getOpenAlbum(state).previewFile?.id;
  return typeof id === 'string' ? store.getFiles(state).get(id) : undefined;
}

/** Something other than the grid is to be shown. */
const getLoadingState = (state: RootState) =>
  store.getAlbumFilesLoading(state) ||
  store.getAlbumFilesErrored(state) ||
  !store.getDeviceCloudConnectedStatus(state) ||
  store.getAlbumsDataLoading(state) ||
  store.getAlbumsDataLoadingErrored(state) ||
  store.getAddFilesStarted(state);

/** What the album page shows that is not a plain field of the store. */
export const getAlbumPageState = structured({
  albumData: getAlbumData,
  albumHeroShot: getAlbumHeroShot,
  selectedAlbumFiles: store.getSelectedAlbumFiles,
  loadingState: getLoadingState,
  selectedAlbumInfo: getOpenAlbum,
  selectedAlbumName: (state) => getOpenAlbum(state).name ?? '',
  selectedAlbumPreviewID: (state) => getOpenAlbum(state).previewFile?.id ?? '',
  selectedAlbumDescription: (state) => getOpenAlbum(state).description ?? '',
  creatorUserId: (state) => getOpenAlbum(state).creatorEntity?.id ?? '',
  albumReactions: (state) => getOpenAlbum(state).reactions ?? NONE,
  albumMyReactions: (state) => getOpenAlbum(state).myReactions ?? NONE,
  isOffline: store.getIsOffline,
});

// For analytics.

const getPermissions = (state: RootState) => store.getMediaAlbumsShares(state)[store.getSelectedAlbumId(state)] ?? NONE;

export const getIsFirstAlbum = (state: RootState) => yesOrNo(store.getAllAlbums(state)?.length === 1);

export const getIsShared = (state: RootState) =>
  yesOrNo(store.getSelectedAlbumFiles(state).some((file) => file.publiclyShared));

/** How many hold a right on the open album, its maker included. */
export const getExistingUsersCount = (state: RootState) =>
  new Set(getPermissions(state).flatMap((each) => (each.entity && !isLink(each) ? each.entity.id : []))).size;

/** How many links the open album has. */
export const getIsPubliclyShared = (state: RootState) => getPermissions(state).filter(isLink).length;

export const getAlbumAnalyticsAttributes = createSelector(
  [store.getSelectedAlbumFiles, store.getAllAlbums],
  (files, albums) => {
    const kinds = new Set(files.map(({ mimeType }) => typeFromMimeType(mimeType)));
    return {
      [ALBUM_FIELDS.isPhotos]: yesOrNo(kinds.has('image')),
      [ALBUM_FIELDS.isVideos]: yesOrNo(kinds.has('video')),
      [ALBUM_FIELDS.isPhotosAndVideos]: yesOrNo(kinds.has('image') && kinds.has('video')),
      [ALBUM_FIELDS.countExistingAlbums]: String(albums && albums.length - 1),
      [ALBUM_FIELDS.numberOfFiles]: String(files.length || ''),
    };
  },
);
