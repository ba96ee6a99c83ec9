// The list of albums, an album's record and its files.
import { all, call, delay, fork, put, race, select, take } from 'typed-redux-saga';
import { FILES_FIELDS, GET_ALBUMS_LIMIT, MULTI_SORT_FILE_GROUPS } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { close } from '@/navigation/nav';
import * as box from '@/net/bound';
import { withFields } from '@/net/endpoints/content/records';
import { transfers } from '@/platform/transfers';
import type { ActionOf } from '@/store/actions';
import { action } from '@/store/actions/action';
import { albums } from '@/store/actions/content/albums';
import { request, requestTypes } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import * as store from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileGroupRecord } from '@/store/state/content/records';
import { ALBUMS } from '@/store/types/content/albums';
import type { MULTI_SORT } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { isFromPhone, isPost } from '../album';

/** The album leaves the list at once, and comes back when the box refuses. */
export function* requestDeletion(id: string, deletedAlbum?: FileGroupRecord) {
  const deleteAlbum = yield* select(box.getGetDeleteMediaAlbum);
  const meta = { activity: ALBUMS.DELETE_ALBUM, path: 'deleteAlbum', selectedAlbumId: id, deletedAlbum };
  return yield* requestSequence([deleteAlbum, { id }, ALBUMS.DELETE_ALBUM], meta);
}

const looksEmpty = (album: FileGroupRecord) =>
  !album.count && !album.files?.length && !album.previewFile && !isFromPhone(album) && !isPost(album);

/**
 * An album that waits for uploads is not empty. A record may also be incomplete, or older than the last upload, so
 * the box is asked for the album's files once more.
 */
function* deleteIfEmpty(album: FileGroupRecord) {
  const pending = yield* call(transfers.getPendingFiles);
  if (Object.values(pending).some(({ fileGroupId }) => fileGroupId === album.id)) return;
  const getFiles = yield* select(box.getGetMediaAlbumFiles);
  const page = yield* call(() => getFiles(album, ALBUMS.GET_ALBUM_FILES, FILES_FIELDS).catch(() => undefined));
  const isStillListed = (yield* select(store.getAllAlbums))?.some(({ id }) => id === album.id);
  if (!page || page.files?.length || !isStillListed) return;
  yield* requestDeletion(album.id, album);
}

const getListQuery = (state: RootState) => ({
  limit: GET_ALBUMS_LIMIT,
  isCaptionsAvailable: store.isDescriptionsAvailable(state),
  includeCloudFilesystems: !!store.getIsLinuxDeviceType(state),
  ...(store.getIsFileGroupsSortAvailable(state) && {
    order: store.getOrderOnAlbumsTab(state),
    orderBy: store.getOrderByOnAlbumsTab(state),
  }),
});

type ListWish = Partial<
  Record<'isRefreshing' | 'isManualRefresh' | 'loadMore' | 'albumCreation' | 'showSpinner', boolean>
>;

/** Loads a page of the list with the permissions of its albums, deletes those that hold nothing, and gives a cover to those without. */
export function* pullMediaAlbums({ isRefreshing = false, isManualRefresh, ...wish }: ListWish = {}) {
  if (!(yield* select(store.getIsOnline)) || !(yield* select(store.getSelectedDeviceConnectionStatus))) return;
  const pageToken = isRefreshing ? undefined : yield* select(store.getMediaAlbumsPageToken);
  if (pageToken === '') return;

  const activity = MEDIA.GET_MEDIA_ALBUMS;
  const [getAlbums, query] = [yield* select(box.getGetMediaAlbums), yield* select(getListQuery)];
  const path = isManualRefresh ? 'mediaAlbums.refresh' : 'mediaAlbums';
  const meta = { ...wish, activity, path, pageToken, isRefresh: isRefreshing };
  const { payload } = yield* request(activity, [getAlbums, { ...query, pageToken }, activity], meta);
  if (!payload?.fileGroups?.length) return;

  for (const album of payload.fileGroups.filter(looksEmpty)) yield* fork(deleteIfEmpty, album);
  for (const { id, previewFile, files } of payload.fileGroups) {
    const heroShot = !previewFile && files?.[0]?.id;
    if (heroShot) yield* put(albums.onMediaEditAlbum({ id, heroShot, refresh: false }));
  }
  yield* pullAlbumsShares(payload.fileGroups.map(({ id }) => id));
}

/** Loads the permissions of these albums. */
export function* pullAlbumsShares(ids: readonly string[]) {
  const getShares = yield* select(box.getGetMediaAlbumsSharesBatch);
  const activity = MEDIA.GET_MEDIA_ALBUMS_SHARES;
  yield* requestSequence([getShares, ids, activity], { activity, path: 'mediaAlbums' });
}

const getFileFields = (state: RootState) =>
  withFields(FILES_FIELDS, {
    tags: store.isTaggingAvailable(state),
    privateSharing: store.isPrivateShareAvailable(state),
    hashes: store.isTaggingAvailable(state),
    descriptions: store.isDescriptionsAvailable(state),
    interactions: store.isInteractionsAvailable(state),
    storage: IS_PVO,
  });

const getFileOrder = (state: RootState) =>
  store.getIsFileGroupsSortAvailable(state)
    ? { order: store.getOrderOnAlbumsPage(state), orderBy: store.getOrderByOnAlbumsPage(state) }
    : {};

type FilesWish = Partial<Record<'isRefreshing' | 'isPaginate' | 'showSpinner', boolean>>;

/** Without a network an album shows the files that are held. */
export function* getAlbumFiles(id: string, { isPaginate, ...wish }: FilesWish = {}) {
  if (!(yield* select(store.getIsOnline))) {
    const files = (yield* select(store.getAllAlbumsData))?.[id]?.files ?? [];
    const held = action(ALBUMS.GET_ALBUM_FILES_SUCCEEDED, { files, pageToken: '' }, { path: 'getAlbumFiles', id });
    if (!isPaginate) yield* put(held);
    return;
  }
  const pageToken = isPaginate ? yield* select(store.getSelectedAlbumPageToken) : '';
  if (isPaginate && !pageToken) return;

  const activity = isPaginate ? ALBUMS.GET_MORE_ALBUM_FILES : ALBUMS.GET_ALBUM_FILES;
  const getFiles = yield* select(box.getGetMediaAlbumFiles);
  const query = { id, pageToken, ...(yield* select(getFileOrder)) };
  const meta = { ...wish, activity, path: isPaginate ? 'getMoreAlbumFiles' : 'getAlbumFiles', id, pageToken };
  yield* request(activity, [getFiles, query, activity, yield* select(getFileFields)], meta);
}

/** Loads an album's record. One that the box no longer has is dropped, and its page closes. */
export function* getAlbumDataRequest(id: string, { isRefresh = false, doNotRefresh = false } = {}) {
  if (!(yield* select(store.getIsOnline))) return;
  const activity = ALBUMS.GET_ALBUM_DATA;
  const getAlbum = yield* select(box.getGetAlbumData);
  const meta = { activity, path: 'getAlbumData', id, isRefresh, doNotRefresh };
  const outcome = yield* request(activity, [getAlbum, { id }, activity], meta);
  if (outcome.type === requestTypes(activity).errored && (outcome.meta.error as { status?: number })?.status === 404) {
    if (id === (yield* select(store.getSelectedAlbumId))) close('albumPage');
    yield* put(albums.onUnavailable(id));
  }
  return outcome;
}

export function* refreshAlbum(id: string) {
  yield* all([call(getAlbumDataRequest, id, { isRefresh: true }), call(getAlbumFiles, id, { isRefreshing: true })]);
}

export function* updateFileGroupsOnSort({ meta: list }: ActionOf<typeof MULTI_SORT.FILE_GROUPS_SET_ORDER_BY>) {
  const id = yield* select(store.getSelectedAlbumId);
  if (list === MULTI_SORT_FILE_GROUPS.ALBUM_TAB) yield* pullMediaAlbums({ isRefreshing: true, showSpinner: true });
  else if (id) yield* getAlbumFiles(id, { showSpinner: true });
}

export function* clearAlbumLater({ payload: ms }: ActionOf<typeof ALBUMS.CLEAR_SELECTED_ALBUM_DATA_LATER>) {
  const left = yield* select(store.getSelectedAlbumId);
  const { isDue } = yield* race({ isDue: delay(ms), opened: take(ALBUMS.OPEN_ALBUM) });
  if (isDue && left === (yield* select(store.getSelectedAlbumId))) yield* put(albums.onClearSelectedAlbumData());
}
