// The list of albums, an album's record and its files.
import { all, call, delay, fork, put, race, select, spawn, take } from 'typed-redux-saga';
import { FILES_FIELDS, GET_ALBUMS_LIMIT, MULTI_SORT_FILE_GROUPS } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { readListing } from '@/features/files/workflows/listing';
import { readWithOwn, withOwn, withOwnInFiles, withOwnInGroups } from '@/features/interactions/workflows/own';
import { isBeingMade } from '@/features/uploads/imports/wishes';
import { close, getSceneBeneathLock } from '@/navigation/nav';
import * as box from '@/net/bound';
import { withFields } from '@/net/endpoints/content/records';
import type { ActionOf } from '@/store/actions';
import { action } from '@/store/actions/action';
import { albums } from '@/store/actions/content/albums';
import { createChanges, createPages, readPages } from '@/store/lists/pages';
import type { Ask } from '@/store/lists/rules';
import { hasErrored, refusedWith } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { AlbumsState } from '@/store/state/content/albums';
import type { FileGroupRecord } from '@/store/state/content/records';
import { ALBUMS } from '@/store/types/content/albums';
import type { MULTI_SORT } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { guarded } from '@/store/workflows/watch';
import { getOpenFiles } from '../state/albums';
import { deleteEmpty } from './deletion';

const getListQuery = (state: RootState) => ({
  limit: GET_ALBUMS_LIMIT,
  isCaptionsAvailable: selectors.isDescriptionsAvailable(state),
  includeCloudFilesystems: !!selectors.getIsLinuxDeviceType(state),
  ...(selectors.getIsFileGroupsSortAvailable(state) && {
    order: selectors.getOrderOnAlbumsTab(state),
    orderBy: selectors.getOrderByOnAlbumsTab(state),
  }),
});

interface ListWish {
  readonly isRefresh: boolean;
  readonly isManualRefresh: boolean;
  readonly albumCreation: boolean;
  readonly showSpinner: boolean;
}

/** Deletes the albums of a page that hold nothing, gives a cover to those without, and loads the permissions of all. */
function* tendAlbums(page: readonly FileGroupRecord[]) {
  yield* fork(deleteEmpty, page);
  for (const { id, previewFile, files } of page) {
    const heroShot = !previewFile && files?.[0]?.id;
    if (heroShot) yield* put(albums.onMediaEditAlbum({ id, heroShot, refresh: false }));
  }
  yield* pullAlbumsShares(page.map(({ id }) => id));
}

function* loadAlbums(_: string, ask: Ask, { isManualRefresh, ...wish }: Partial<ListWish>) {
  const activity = MEDIA.GET_MEDIA_ALBUMS;
  const [getAlbums, query] = [yield* select(box.getGetMediaAlbums), yield* select(getListQuery)];
  const read = (pageToken?: string) => readWithOwn(() => getAlbums({ ...query, pageToken }, activity), withOwnInGroups);
  const path = isManualRefresh ? 'mediaAlbums.refresh' : 'mediaAlbums';
  const { order, orderBy }: AlbumsState['sorting'] = query;
  const meta = { ...wish, ...ask, activity, path, loadMore: !!ask.pageToken, order, orderBy };
  const { payload } = yield* request(activity, [() => readPages('fileGroups', ask, read)], meta);
  if (payload?.fileGroups?.length) yield* spawn(guarded(tendAlbums), payload.fileGroups);
  return !!payload;
}

const albumPages = createPages<ListWish>({
  heldBy: ({ albums: { albums, pageToken } }) => ({ items: albums ?? [], pageToken }),
  load: loadAlbums,
  isCounted: true,
});

/** The list has no name of its own, as there is one. */
const ALL = '';

export const canListAlbums = (state: RootState) =>
  !!selectors.getIsOnline(state) && !!selectors.getSelectedDeviceConnectionStatus(state);

/** Loads the albums that follow the loaded ones. */
export function* pullMediaAlbums() {
  if (yield* select(canListAlbums)) yield* albumPages.next(ALL);
}

/** In this order an album that changes leaves the first page for the end of the list, and would seem to be gone. */
const endsWithLastChanged = (state: RootState) =>
  selectors.getOrderByOnAlbumsTab(state) === 'mTime' && selectors.getOrderOnAlbumsTab(state) === 'asc';

/**
 * Returns when the box has answered, or a newer reading has begun. The change feed tells of the albums below the first
 * page; where it cannot, `isWhole` reads all that are loaded.
 */
export function* refreshMediaAlbums(wish: Partial<ListWish> = {}, isWhole = false) {
  if (!(yield* select(canListAlbums))) return;
  const read = isWhole || (yield* select(endsWithLastChanged)) ? albumPages.again : albumPages.refresh;
  const task = yield* read(ALL, { ...wish, isRefresh: true });
  // What a cancelled task leaves would cancel whoever waits for it, and with them the watcher of all later refreshes.
  yield* call(() => task.toPromise().then(() => undefined));
}

/** Loads the permissions of these albums, page by page: a box takes long to answer for thousands at once. */
export function* pullAlbumsShares(ids: readonly string[]) {
  const getShares = yield* select(box.getGetMediaAlbumsSharesBatch);
  const activity = MEDIA.GET_MEDIA_ALBUMS_SHARES;
  for (let start = 0; start < ids.length; start += GET_ALBUMS_LIMIT) {
    const page = ids.slice(start, start + GET_ALBUMS_LIMIT);
    yield* requestSequence([getShares, page, activity], { activity, path: 'mediaAlbums' });
  }
}

const getFileFields = (state: RootState) =>
  withFields(FILES_FIELDS, {
    tags: selectors.isTaggingAvailable(state),
    hashes: selectors.isTaggingAvailable(state),
    descriptions: selectors.isDescriptionsAvailable(state),
    interactions: selectors.isInteractionsAvailable(state),
    storage: IS_PVO,
  });

const getFileOrder = (state: RootState) =>
  selectors.getIsFileGroupsSortAvailable(state)
    ? { order: selectors.getOrderOnAlbumsPage(state), orderBy: selectors.getOrderByOnAlbumsPage(state) }
    : {};

/** Those of photos from an album. */
export const removals = createChanges();

interface FilesWish {
  readonly isRefreshing: boolean;
  /** The files load behind a spinner over the whole screen. */
  readonly showSpinner: boolean;
}

function* loadFiles(id: string, ask: Ask, wish: Partial<FilesWish>) {
  const isFurther = !!ask.pageToken;
  const activity = isFurther ? ALBUMS.GET_MORE_ALBUM_FILES : ALBUMS.GET_ALBUM_FILES;
  const [getFiles, fields] = [yield* select(box.getGetMediaAlbumFiles), yield* select(getFileFields)];
  const query = { id, ...(yield* select(getFileOrder)) };
  const read = (pageToken = '') =>
    removals.readSettled(() =>
      readWithOwn(() => getFiles({ ...query, pageToken }, activity, fields), withOwnInFiles(id)),
    );
  const meta = { ...wish, ...ask, activity, path: isFurther ? 'getMoreAlbumFiles' : 'getAlbumFiles', id };
  return !!(yield* request(activity, [() => readListing('files', ask, read)], meta)).payload;
}

/** Until its files have come, an open album shows those of its last opening. */
const getFilesOf = ({ albums }: RootState, id: string) => {
  const open = getOpenFiles(albums, id);
  return open?.items.length ? open : { ...open, items: albums.allAlbums?.[id]?.files ?? [] };
};

const filePages = createPages<FilesWish>({ heldBy: getFilesOf, load: loadFiles, isCounted: true });

/** Without a network an album shows the files that are held. They end its list no more than they did before. */
function* showHeldFiles(id: string) {
  const { items: files, pageToken = null } = yield* select(getFilesOf, id);
  yield* put(action(ALBUMS.GET_ALBUM_FILES_SUCCEEDED, { files, pageToken }, { path: 'getAlbumFiles', id }));
}

/** Loads an album's files, and those that are loaded already anew. One that is being filled shows what is to come. */
export function* getAlbumFiles(id: string, wish: Partial<FilesWish> = {}) {
  if (isBeingMade({ id })) return;
  if (yield* select(selectors.getIsOnline)) yield* filePages.again(id, wish);
  else yield* showHeldFiles(id);
}

/**
 * Loads an album's files again after a change that may have left others than are shown. Without a network that fails, and is
 * made up for once there is one.
 */
export function* rereadAlbumFiles(id: string) {
  if (!isBeingMade({ id })) yield* filePages.again(id);
}

export function* getMoreAlbumFiles(id: string) {
  if (!isBeingMade({ id }) && (yield* select(selectors.getIsOnline))) yield* filePages.next(id);
}

/** Only these show a dialog about an album that is gone. */
const WITH_DIALOG = ['albumsTab', 'shareTab'];

/** Closes the album's page, and says why. Whoever has never tried to open the album hears nothing. */
function* dropAlbum(id: string) {
  if (id !== (yield* select(selectors.getSelectedAlbumId))) return yield* put(albums.onUnavailable(id, false));
  const isInFront = getSceneBeneathLock() === 'albumPage';
  if (isInFront) close('albumPage');
  // A notification may have opened the album over any page. There the dialog would wait for another day.
  const needsToast = isInFront && !WITH_DIALOG.includes(getSceneBeneathLock());
  yield* put(albums.onUnavailable(id, !needsToast, needsToast));
}

/** Loads an album's record. One that is gone, or no longer shared with the person, is dropped, and its page closes. */
export function* getAlbumDataRequest(id: string, { isRefresh = false, doNotRefresh = false } = {}) {
  if (!(yield* select(selectors.getIsOnline))) return;
  const activity = ALBUMS.GET_ALBUM_DATA;
  const getAlbum = yield* select(box.getReadSharedAlbum);
  const meta = { activity, path: 'getAlbumData', id, isRefresh, doNotRefresh };
  const read = () => readWithOwn(() => getAlbum({ id }, activity), withOwn);
  const outcome = yield* request(activity, [read], meta);
  if (hasErrored(outcome) && refusedWith(outcome.meta) === 404) yield* dropAlbum(id);
  return outcome;
}

/** After the person has pulled the album down, which shows the spinner of a pull. */
export function* refreshAlbum(id: string) {
  yield* all([call(getAlbumDataRequest, id, { isRefresh: true }), call(getAlbumFiles, id, { isRefreshing: true })]);
}

/** After news of the album. On an iPhone the spinner of a pull would move what the person is looking at. */
export function* rereadAlbum(id: string) {
  yield* all([call(getAlbumDataRequest, id), call(getAlbumFiles, id)]);
}

export function* updateFileGroupsOnSort({ meta: list }: ActionOf<typeof MULTI_SORT.FILE_GROUPS_SET_ORDER_BY>) {
  const id = yield* select(selectors.getSelectedAlbumId);
  if (list !== MULTI_SORT_FILE_GROUPS.ALBUM_TAB) {
    if (id) yield* filePages.restart(id, { showSpinner: true });
  } else if (yield* select(canListAlbums)) {
    yield* albumPages.restart(ALL, { isRefresh: true, showSpinner: true });
  }
}

export function* clearAlbumLater({ payload: ms }: ActionOf<typeof ALBUMS.CLEAR_SELECTED_ALBUM_DATA_LATER>) {
  const left = yield* select(selectors.getSelectedAlbumId);
  const { isDue } = yield* race({ isDue: delay(ms), opened: take(ALBUMS.OPEN_ALBUM) });
  if (isDue && left === (yield* select(selectors.getSelectedAlbumId))) yield* put(albums.onClearSelectedAlbumData());
}
