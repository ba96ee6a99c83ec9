// The open album of somebody else. The app asks for no right: the album's box accepts a change or refuses it.
import { call, fork, put, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT, FILES_FIELDS } from '@/config/constants';
import { renamed } from '@/features/albums/album';
import { openAlbum } from '@/features/albums/opening';
import { tellNameDraft } from '@/features/albums/workflows/editing';
import { sendDeleteAnalytics } from '@/features/files/workflows/deletion';
import { readWithOwn, withOwnInFiles } from '@/features/interactions/workflows/own';
import { whenFilled } from '@/features/uploads/queue/arrivals';
import { close, getCurrentScene, isOpen, navToScene } from '@/navigation/nav';
import * as calls from '@/net/endpoints/content/albums';
import { withFields } from '@/net/endpoints/content/records';
import { statusOf } from '@/net/http';
import { inTurn } from '@/storage/inTurn';
import type { ActionOf } from '@/store/actions';
import type { RequestMeta } from '@/store/actions/app/requests';
import { albums } from '@/store/actions/content/albums';
import { sharedAlbum, sharedWithMe } from '@/store/actions/content/shareTab';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { createChanges, createPages, readPages } from '@/store/lists/pages';
import type { Ask, Item } from '@/store/lists/rules';
import { anyOf } from '@/store/match';
import { hasErrored, hasSucceeded } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import { requestSequence } from '@/store/requests/requestSequence';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { SharedItemRecord } from '@/store/state/content/shareTab';
import { REQUEST } from '@/store/types/app/requests';
import { SHARED_ALBUM, SWM } from '@/store/types/content/shareTab';
import { every, latest } from '@/store/workflows/watch';
import { getRelay, isOutOfReach, pullDetails } from '../withMe/loading';
import { getCurrentSWMFolderId } from '../withMe/selectors';
import { changing, getAlbumListing } from './state';

/** An album, by default the open one, with the way to its box. */
function getTarget(state: RootState, album = selectors.getShareTabAlbum(state)) {
  const box = getRelay(state, album);
  return album?.id && box ? { ...box, album: album as SharedItemRecord } : undefined;
}

/** An album whose page has closed counts as selected for a moment longer, and one to which the box is adding has no page. */
const getIsAlbumWorkUnderWay = (state: RootState) =>
  (!!selectors.getSelectedAlbumId(state) && (isOpen('albumPage') || !!selectors.getSelectAlbumMode(state))) ||
  selectors.getCreatingAnAlbumMode(state) ||
  selectors.getSelectedMediaFiles(state).length > 0;

/** An album of the selected box has the albums' own page, unless that is in use. */
function* openSharedAlbum() {
  const album = (yield* select(getTarget))?.album;
  if (!album) return;
  const isOnSelectedBox = album.deviceId === (yield* select(selectors.getCurrentDeviceID));
  if (isOnSelectedBox && !(yield* select(getIsAlbumWorkUnderWay))) return yield* call(openAlbum, album);

  yield* put(sharedAlbum.onSharedAlbumRefreshData(album.id));
  yield* put(sharedWithMe.onGetAlbumItems(album.id));
  navToScene('sharedAlbumPage');
}

function* giveUp(albumId: string) {
  // The page closes first, because going back hides the dialog.
  if ((yield* select(selectors.getShareTabAlbumId)) === albumId) close('sharedAlbumPage');
  yield* put(albums.onUnavailable(albumId));
}

const getItemFields = (state: RootState) =>
  withFields(FILES_FIELDS, {
    tags: true,
    hashes: true,
    descriptions: selectors.isDescriptionsAvailable(state),
    interactions: selectors.isInteractionsAvailable(state),
  });

const removals = createChanges();

function* loadPage(id: string, ask: Ask) {
  const target = yield* select(getTarget);
  if (target?.album.id !== id) return false;
  const { relay, token } = target;
  const type = SWM.GET_ALBUM_ITEMS_FROM_DEVICE;
  const fields = yield* select(getItemFields);
  const read = (pageToken = '') =>
    removals.readSettled(() =>
      readWithOwn(() => calls.getMediaAlbumFiles(relay, token, { id, pageToken }, type, fields), withOwnInFiles(id)),
    );
  const readStaying = async () => withoutLeaving(id, await readPages('files', ask, read));
  const outcome = yield* requestSequence([readStaying], {
    ...ask,
    activity: type,
    path: type,
    albumId: id,
    isRefresh: !ask.pageToken,
  });
  const status = hasErrored(outcome) ? statusOf(outcome.payload) : undefined;
  if (status === 404) yield* giveUp(id);
  // Its record tells whether the album is still shared.
  if (status === 403) yield* whenOnSharedAlbumRefreshData({ payload: id });
  return hasSucceeded(outcome);
}

const pages = createPages({
  heldBy: ({ sharedWithMe }, id) => getAlbumListing(sharedWithMe, id),
  load: loadPage,
  isCounted: true,
});

/** An album's id begins it anew, true reads again what is loaded, and nothing asks for the next page. */
function* loadSharedAlbumItems({ payload }: ActionOf<typeof SWM.GET_ALBUM_ITEMS_FROM_DEVICE>) {
  const id = yield* select(selectors.getShareTabAlbumId);
  if (!id) return;
  if (!payload) yield* pages.next(id);
  else yield* payload === true ? pages.again(id) : pages.restart(id);
}

function* whenOnSharedAlbumRefreshData({ payload: id }: { readonly payload: string }) {
  const entry = (yield* select(selectors.getSWMFiles)).find(({ fileGroupID }) => fileGroupID === id);
  const outcome = entry && (yield* pullDetails('fileGroupID', entry.deviceID, [id]));
  if (hasSucceeded(outcome) && isOutOfReach(outcome.payload.results[0]?._status)) yield* giveUp(id);
}

/** Its files and its record, which tells whether it is still shared. */
export function* refreshOpenAlbum() {
  const id = yield* select(selectors.getShareTabAlbumId);
  if (!id) return;
  yield* put(sharedWithMe.onGetAlbumItems(true));
  yield* put(sharedAlbum.onSharedAlbumRefreshData(id));
}

function* editSharedAlbum(patch: { readonly name?: string; readonly previewFileID?: string }) {
  const target = yield* select(getTarget);
  if (!target) return;
  const { relay, token, album } = target;
  if (patch.name) yield* localyticsTagEvent(EVENT.notification_rename_shared_album);
  const activity = SHARED_ALBUM.EDIT;
  const meta = { activity, path: 'sharedAlbumEdit', album, patch };
  // A slow first change must not win over the second, and what is sent may be the older name of an album that others have
  // renamed, so the box gets the change alone.
  const body = { id: album.id, ...patch, name: patch.name && renamed(album, patch.name) };
  const edit = () => inTurn(`album ${album.id}`, () => calls.editAlbum(relay, token, body, activity));
  const outcome = yield* requestSequence([edit], meta);
  yield* tellNameDraft({ id: album.id, name: patch.name }, outcome);
  if (hasSucceeded(outcome)) yield* whenOnSharedAlbumRefreshData({ payload: album.id });
}

interface Removal extends RequestMeta {
  readonly album: SharedItemRecord;
  readonly fileIds: readonly string[];
}

/** The files that the person has taken out of an album, which its box may still hold. */
const leavingIds = (albumId: string) =>
  [...underWay].flatMap(({ meta }) => {
    const { activity, album, fileIds } = (meta ?? {}) as Partial<Removal>;
    return (activity === SHARED_ALBUM.REMOVE_ITEMS && album?.id === albumId && fileIds) || [];
  });

/** Until its box has answered, no page that it sends brings them back. */
function withoutLeaving<Page extends { readonly files?: readonly Item[] }>(albumId: string, page: Page): Page {
  const leaving = new Set(leavingIds(albumId));
  return { ...page, files: page.files?.filter(({ id }) => !leaving.has(id)) };
}

function* whenOnSharedAlbumDelete({ type: activity, payload, meta: wish }: ActionOf<typeof SHARED_ALBUM.DELETE>) {
  const target = yield* select(getTarget, payload);
  if (!target) return;
  const { relay, token, album } = target;
  yield* localyticsTagEvent(EVENT.notification_delete_shared_album);
  const meta = { activity, path: 'sharedAlbumDelete', album };
  const lastFileIds = wish?.lastFileIds && [...wish.lastFileIds, ...leavingIds(album.id)];
  yield* requestSequence([calls.deleteMediaAlbum, relay, token, { id: album.id, lastFileIds }, activity], meta);
}

function* whenOnSharedAlbumRemoveItems({
  type: activity,
  payload: fileIds,
}: ActionOf<typeof SHARED_ALBUM.REMOVE_ITEMS>) {
  const target = yield* select(getTarget);
  if (!target || fileIds.length === 0) return;
  const { relay, token, album } = target;
  yield* fork(sendDeleteAnalytics, fileIds, undefined, getCurrentScene());
  const listed = yield* select(selectors.getShareTabAlbumItems);
  const meta = { activity, path: 'sharedAlbumRemoveItems', album, fileIds, listed };
  const outcome = yield* requestSequence([calls.deleteFilesFromAlbum, relay, token, album.id, fileIds, activity], meta);
  removals.end();
  // Some of the items may have gone and others not, which only the box can tell.
  const isStillOpen = (yield* select(selectors.getShareTabAlbumId)) === album.id;
  if (hasErrored(outcome) && isStillOpen) yield* pages.again(album.id);
}

const removed = changing([REQUEST.SUCCEEDED, REQUEST.ERRORED], SHARED_ALBUM.REMOVE_ITEMS);
const refused = changing(REQUEST.ERRORED, SHARED_ALBUM.EDIT, SHARED_ALBUM.DELETE);

/** A refusal may mean that the album is gone, and so may the removal of its last items. */
const isSharedAlbumPossiblyUnavailable = anyOf(removed, refused);

function* showUploads(places: ReadonlySet<string>) {
  const [albumId, folderId] = [yield* select(selectors.getShareTabAlbumId), yield* select(getCurrentSWMFolderId)];
  if (albumId && places.has(albumId)) {
    yield* pages.again(albumId);
    yield* put(sharedAlbum.onSharedAlbumRefreshData(albumId));
  }
  // The other folders are read when they are opened.
  if (places.has(folderId)) yield* put(sharedWithMe.onRefreshShareTabFolder(folderId));
}

export const sharedAlbumWatchers = [
  latest(SWM.OPEN_ALBUM, openSharedAlbum),
  every(SWM.GET_ALBUM_ITEMS_FROM_DEVICE, loadSharedAlbumItems),
  latest(SHARED_ALBUM.REFRESH, whenOnSharedAlbumRefreshData),
  // A second change must not cut off the first, whose failure would go unseen.
  every(SHARED_ALBUM.SET_NAME, ({ payload: name }) => editSharedAlbum({ name })),
  every(SHARED_ALBUM.SET_COVER, ({ payload: previewFileID }) => editSharedAlbum({ previewFileID })),
  whenFilled(showUploads),
  every(SHARED_ALBUM.REMOVE_ITEMS, whenOnSharedAlbumRemoveItems),
  every(SHARED_ALBUM.DELETE, whenOnSharedAlbumDelete),
  latest(isSharedAlbumPossiblyUnavailable, ({ meta }) => whenOnSharedAlbumRefreshData({ payload: meta.album.id })),
];
