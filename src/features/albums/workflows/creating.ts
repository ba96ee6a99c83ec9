import { call, delay, put, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT, INTERACTIONS_SOURCE } from '@/config/constants';
import { addToAlbumAndSetImport } from '@/features/uploads/imports/workflows';
import { close, getSceneBeneathLock, popTo } from '@/navigation/nav';
import { getGetAddFilesToAlbum, getGetCreateMediaAlbum } from '@/net/bound';
import { getFileGroupIdFromLocation } from '@/net/endpoints/content/records';
import { isSuccess } from '@/net/http';
import { headerOf } from '@/net/http/send';
import { getCreateAlbumModalStatusByUserId, setCreateAlbumModalStatusByUserId } from '@/storage/person';
import { type ActionOf, actions } from '@/store/actions';
import { action } from '@/store/actions/action';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import { getFiles, getSelectedAlbumId, getUserId } from '@/store/selectors';
import type { LibraryItem } from '@/store/state/content/uploads';
import { REQUEST } from '@/store/types/app/requests';
import { ALBUMS } from '@/store/types/content/albums';
import { IMPORT } from '@/store/types/content/uploads';
import { localyticsAlbum } from './analytics';
import { deleteMediaAlbum } from './editing';
import { getAlbumDataRequest, refreshMediaAlbums } from './loading';

const { albums, interactions } = actions;

type Draft = ActionOf<typeof ALBUMS.CREATE_ALBUM>['payload'];

const CREATED = 201;
const CHUNK = 1000;
/** An album of the phone's pictures stays on show for a moment, while its uploads begin. */
const FAREWELL = 1000;
const DRAFT_SCENES: readonly string[] = ['albumPage', 'albumPageCameraRoll', 'selectUploadFolderPage'];
const ADDING = { activity: ALBUMS.ADD_FILES_TO_ALBUM, path: 'addFilesToAlbum' };

function* endDraft() {
  yield* put(albums.onCreatingAlbumMode(false));
  yield* put(albums.onSaveSelectedFiles([]));
  yield* put(albums.onAlbumCreationStarted(false));
}

/** The person may have left the draft, and opened an album, while the box was at work. */
function* returnToAlbums(openBefore: string) {
  if ((yield* select(getSelectedAlbumId)) !== openBefore && (yield* select(getSelectedAlbumId))) return;
  if (DRAFT_SCENES.includes(getSceneBeneathLock())) popTo('albumsTab');
  yield* put(albums.onClearSelectedAlbumData());
}

/** Yields the ids that arrived, or nothing after a sign-out or a switch of box. */
function* addChunk(albumId: string, fileIds: readonly string[]) {
  const addFiles = yield* select(getGetAddFilesToAlbum);
  const meta = { ...ADDING, albumId, fileIds, onCreateAlbum: true };
  const outcome = yield* requestSequence([addFiles, albumId, fileIds, ADDING.activity], meta);
  if (outcome.type === REQUEST.CANCELLED) return undefined;
  const results = outcome.type === REQUEST.SUCCEEDED ? outcome.payload.results : [];
  return fileIds.filter((_, index) => isSuccess(results[index]?._status ?? 0));
}

/** A chunk of which nothing arrived is sent once more. */
function* addInChunks(albumId: string, fileIds: readonly string[]) {
  const added: string[] = [];
  for (let start = 0; start < fileIds.length; start += CHUNK) {
    const chunk = fileIds.slice(start, start + CHUNK);
    let arrived = yield* addChunk(albumId, chunk);
    if (arrived?.length === 0) arrived = yield* addChunk(albumId, chunk);
    if (!arrived) return undefined;
    added.push(...arrived);
  }
  return added;
}

function* onFilesAddedToAlbum(fileIds: readonly string[], source: string, id: string) {
  const records = yield* select(getFiles);
  const files = fileIds.flatMap((fileId) => records.get(fileId) ?? []);
  yield* put(action(ALBUMS.GET_ALBUM_FILES_SUCCEEDED, { files, pageToken: '' }, { path: 'getAlbumFiles', id }));
  yield* endDraft();
  yield* getAlbumDataRequest(id, { isRefresh: true });
  yield* refreshMediaAlbums({ albumCreation: true });
  yield* put(action(ALBUMS.ALBUM_CREATED, true));
  yield* localyticsAlbum(EVENT.notification_create_album, { source });
}

function* fillFromBox(id: string, { name, previewFileID = '', fileIDs, source, description }: Draft) {
  const previewFile = (yield* select(getFiles)).get(previewFileID);
  const album = { id, name, previewFile, count: fileIDs.length, maxTime: '', minTime: '' };
  yield* put(action(ALBUMS.GET_ALBUM_DATA_SUCCEEDED, album));
  yield* put(albums.onCreatingAlbumMode(false));

  const added = yield* addInChunks(id, fileIDs as readonly string[]);
  if (!added) return;
  if (added.length === 0) {
    const isOpen = () => select((state) => getSelectedAlbumId(state) === id);
    if (yield* isOpen()) close('albumPage');
    yield* deleteMediaAlbum(id);
    if (yield* isOpen()) yield* put(albums.onClearSelectedAlbumData());
    yield* put(action(ALBUMS.ALBUM_CREATED, false));
    return yield* endDraft();
  }
  if (description)
    yield* put(interactions.onSetFileGroupDescription(id, description, album, INTERACTIONS_SOURCE.ALBUMS));
  yield* onFilesAddedToAlbum(added, source, id);
  if (added.length < fileIDs.length) yield* put(actions.request.onError(undefined, { ...ADDING, albumId: id }));
}

function* fillFromPhone(id: string, { name, fileIDs, description, originalName = '' }: Draft) {
  const items = fileIDs as readonly LibraryItem[];
  yield* put(albums.onCreatingAlbumMode(false));
  yield* addToAlbumAndSetImport({ payload: { items, fileGroupId: id, fileGroupName: originalName } });
  if (description) {
    const album = { id, name, cTime: new Date().toISOString(), count: items.length, maxTime: '', minTime: '' };
    yield* put(interactions.onSetFileGroupDescription(id, description, album, INTERACTIONS_SOURCE.ALBUMS));
  }
  yield* put(action(IMPORT.ALBUM_OPTIMISTIC_CREATE, { album: { id, name } }));
  yield* delay(FAREWELL);
}

/** With a cover the album is made of files on the box, without one of pictures that are still on the phone. */
export function* createAlbum({ payload: draft }: ActionOf<typeof ALBUMS.CREATE_ALBUM>) {
  const { name = '', previewFileID } = draft;
  const activity = ALBUMS.CREATE_ALBUM;
  const [create, openBefore] = [yield* select(getGetCreateMediaAlbum), yield* select(getSelectedAlbumId)];
  const meta = { activity, path: 'createAlbum', name, previewFileID };
  const { payload: reply, __request__ } = yield* request(activity, [create, { name, previewFileID }, activity], meta);
  if (__request__ === 'CANCELLED') return;

  const id = reply?.status === CREATED && getFileGroupIdFromLocation(headerOf(reply, 'location'));
  if (id && previewFileID) return yield* fillFromBox(id, draft);
  if (id) yield* fillFromPhone(id, draft);
  yield* returnToAlbums(openBefore);
  yield* endDraft();
  if (id) return;
  yield* put(action(ALBUMS.ALBUM_CREATED, false));
  yield* put(albums.onAlbumCreationError());
}

/** The hints about naming an album and picking its cover are shown to each person once. */
export function* isAlbumFtueModalSeen() {
  const userId = yield* select(getUserId);
  if (userId && (yield* call(getCreateAlbumModalStatusByUserId, userId))) yield* put(albums.onSeenAlbumFtueModal());
}

export function* saveAlbumFtueModalSeen({ payload: hasSeen }: ActionOf<typeof ALBUMS.SEEN_ALBUM_FTUE_MODAL>) {
  const userId = yield* select(getUserId);
  if (hasSeen && userId) yield* call(setCreateAlbumModalStatusByUserId, userId);
}
