// Makes albums, several side by side if need be. A creation ends only its own draft.
import type { SagaReturnType } from 'redux-saga/effects';
import { call, delay, put, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT, INTERACTIONS_SOURCE } from '@/config/constants';
import { fillGroup } from '@/features/uploads/imports/filling';
import type { OwnBox } from '@/features/uploads/imports/ownBox';
import { granting, type Wish } from '@/features/uploads/imports/wishes';
import { uploadToNewGroup } from '@/features/uploads/imports/workflows';
import { close, getSceneBeneathLock, popTo } from '@/navigation/nav';
import { getGetCreateMediaAlbum } from '@/net/bound';
import {
  addFilesToAlbum,
  deleteMediaAlbum as deleteMediaAlbumOnBox,
  getMediaAlbums,
} from '@/net/endpoints/content/albums';
import { setFileGroupDescriptionPatchCall } from '@/net/endpoints/content/interactions';
import { idOfCreated } from '@/net/endpoints/content/records';
import type { RawResponse } from '@/net/http';
import { isRefusal } from '@/net/http/errors';
import { awaitCover } from '@/storage/albumCovers';
import { getCreateAlbumModalStatusByUserId, setCreateAlbumModalStatusByUserId } from '@/storage/person';
import { type ActionOf, actions } from '@/store/actions';
import { action } from '@/store/actions/action';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getAllAlbumsData,
  getCreatingAnAlbumMode,
  getFiles,
  getSelectedAlbumId,
  getSelectedMediaFiles,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { NEW_ALBUM_DESCRIPTION, NEW_ALBUM_NAME } from '@/store/state/content/drafts';
import type { FileGroupRecord, FileRecord } from '@/store/state/content/records';
import type { LibraryItem } from '@/store/state/content/uploads';
import { ALBUMS } from '@/store/types/content/albums';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { IMPORT } from '@/store/types/content/uploads';
import { localyticsAlbum } from './analytics';
import { deleteMediaAlbum } from './deletion';
import { getAlbumDataRequest, getAlbumFiles, refreshMediaAlbums } from './loading';

const { albums, drafts, interactions } = actions;

type Asked = ActionOf<typeof ALBUMS.CREATE_ALBUM>;
type Draft = Asked['payload'];

/** An album of the phone's pictures stays on show for a moment, while its uploads begin. */
const FAREWELL = 1000;
const DRAFT_SCENES: readonly string[] = ['albumPage', 'albumPageCameraRoll', 'selectUploadFolderPage'];
const ADDING = { activity: ALBUMS.ADD_FILES_TO_ALBUM, path: 'addFilesToAlbum' };

/** The page on which the album is made. The person may leave it, and begin another, while the box is at work. */
function* getDraftPage({ isTakenUp }: Wish) {
  const items = yield* select(getSelectedMediaFiles);
  const openBefore = yield* select(getSelectedAlbumId);
  const isOnShow = (state: RootState) =>
    !isTakenUp && getCreatingAnAlbumMode(state) && getSelectedMediaFiles(state) === items;

  function* end() {
    yield* put(albums.onCreatingAlbumMode(false));
    yield* put(albums.onSaveSelectedFiles([]));
    yield* put(albums.onAlbumCreationStarted(false));
  }
  /** Unless an album has been opened, or another draft begun. */
  function* leave() {
    const openId = yield* select(getSelectedAlbumId);
    if ((openId && openId !== openBefore) || (yield* select(getCreatingAnAlbumMode))) return;
    if (DRAFT_SCENES.includes(getSceneBeneathLock())) popTo('albumsTab');
    yield* put(albums.onClearSelectedAlbumData());
  }
  return { isOnShow, end, leave };
}

type DraftPage = SagaReturnType<typeof getDraftPage>;

interface Work {
  readonly id: string;
  readonly draft: Draft;
  readonly page: DraftPage;
  readonly box: OwnBox;
  readonly wish: Wish;
}

function* describe({ id, draft: { description }, box }: Work, album: FileGroupRecord) {
  if (!description) return;
  if (box.isHere())
    yield* put(interactions.onSetFileGroupDescription(id, description, album, INTERACTIONS_SOURCE.ALBUMS));
  else
    yield* box.ask((base, token) =>
      setFileGroupDescriptionPatchCall(base, token, id, description, INTERACTIONS.SET_FILE_GROUP_DESCRIPTION),
    );
}

function* remove({ id, box }: Pick<Work, 'id' | 'box'>) {
  if (box.isHere()) yield* deleteMediaAlbum(id);
  else yield* box.ask((base, token) => deleteMediaAlbumOnBox(base, token, { id }, ALBUMS.DELETE_ALBUM));
}

/** What has been typed for an album that could not be made waits for the next try. */
function* tellTexts({ name = '', originalName = name, description }: Draft, isMade: boolean) {
  yield* put(drafts.onAnswer(NEW_ALBUM_NAME, originalName, isMade));
  if (description) yield* put(drafts.onAnswer(NEW_ALBUM_DESCRIPTION, description, isMade));
}

/** None of its files has been accepted, so an album that nobody wants would stay. */
function* withdraw(work: Work) {
  const { id, box } = work;
  const isOpen = (state: RootState) => getSelectedAlbumId(state) === id;
  const isDeleted = (state: RootState) => state.albums.deletedAlbums.includes(id);
  if (!box.isHere()) return yield* remove(work);
  if (yield* select(isDeleted)) return;
  if (yield* select(isOpen)) close('albumPage');
  yield* remove(work);
  // The person may have left meanwhile.
  if (!box.isHere()) return;
  if (yield* select(isOpen)) yield* put(albums.onClearSelectedAlbumData());
  yield* tellTexts(work.draft, false);
  yield* put(action(ALBUMS.ALBUM_CREATED, false));
}

/** The draft gives way to the album. Its files are those that were chosen, until the box tells what it holds. */
function* showChosen({ id, page }: Work, album: FileGroupRecord, files: readonly FileRecord[]) {
  const isOnShow = yield* select(page.isOnShow);
  yield* put(action(ALBUMS.GET_ALBUM_DATA_SUCCEEDED, album, isOnShow ? undefined : { id }));
  yield* put(action(ALBUMS.GET_ALBUM_FILES_SUCCEEDED, { files, pageToken: null }, { path: 'getAlbumFiles', id }));
  if (isOnShow) yield* page.end();
}

/** The box gets the chosen files one thousand after the other. */
function* fillFromBox(work: Work) {
  const { id, draft, box } = work;
  const { name, previewFileID = '' } = draft;
  const fileIds = draft.fileIDs as readonly string[];
  const records = yield* select(getFiles);
  const album = { id, name, previewFile: records.get(previewFileID), count: fileIds.length, maxTime: '', minTime: '' };
  const chosen = fileIds.flatMap((fileId) => records.get(fileId) ?? []);
  if (box.isHere()) yield* showChosen(work, album, chosen);
  yield* describe(work, album);
  const add = (ids: readonly string[]) =>
    box.ask(
      (base, token) => addFilesToAlbum(base, token, id, ids, ADDING.activity),
      (send) => requestSequence([send], { ...ADDING, albumId: id, fileIds: ids, onCreateAlbum: true }),
    );
  const added = yield* fillGroup({ box, groupId: id, add }, fileIds);
  // From now on the album is as the box tells.
  work.wish.end();
  if (added?.length === 0) return yield* withdraw(work);
  if (box.isHere()) yield* showFilled(work, added);
}

function* showFilled({ id, draft: { source, fileIDs } }: Work, added?: readonly string[]) {
  yield* getAlbumDataRequest(id, { isRefresh: true });
  yield* getAlbumFiles(id, { isRefreshing: true });
  yield* refreshMediaAlbums({ albumCreation: true });
  // Where the box has never answered, the album may have stayed empty.
  if (added || (yield* select(getAllAlbumsData))?.[id]?.count) {
    yield* put(action(ALBUMS.ALBUM_CREATED, true));
    yield* localyticsAlbum(EVENT.notification_create_album, id, { source });
  }
  if (added?.length !== fileIDs.length) yield* put(actions.request.onError(undefined, { ...ADDING, albumId: id }));
}

/** The uploads end with the session, so an album that is made after it would stay empty. */
function* fillFromPhone(work: Work) {
  const { id, draft, page, box, wish } = work;
  const { name, fileIDs, originalName = '' } = draft;
  if (!box.isHere()) return yield* remove(work);
  const items = fileIDs as readonly LibraryItem[];
  const isOnShow = yield* select(page.isOnShow);
  if (isOnShow) yield* put(albums.onCreatingAlbumMode(false));
  const cover = items.find(({ isPreview }) => isPreview);
  if (cover) yield* call(awaitCover, (yield* select(getUserId)) ?? '', id, cover.id);
  yield* uploadToNewGroup(wish, { items, fileGroupId: id, fileGroupName: originalName });
  yield* describe(work, { id, name, cTime: new Date().toISOString(), count: items.length, maxTime: '', minTime: '' });
  yield* put(action(IMPORT.ALBUM_OPTIMISTIC_CREATE, { album: { id, name, count: items.length } }));
  if (!isOnShow) return;
  yield* delay(FAREWELL);
  yield* page.leave();
  if (!(yield* select(getCreatingAnAlbumMode))) yield* page.end();
}

/** The box may have made the album though its reply was lost. Then that is the newest of its name, and empty. */
function* findMade({ box, mayBe }: Wish, name: string, known: ReadonlySet<string>) {
  const answer = yield* box.ask((base, token) => getMediaAlbums(base, token, {}, ALBUMS.CREATE_ALBUM));
  if (!('result' in answer)) return isRefusal(answer.error) ? false : undefined;
  const isOwn = (album: FileGroupRecord) => album.name === name && !album.count && !known.has(album.id) && mayBe(album);
  const made = answer.result.fileGroups?.find(isOwn);
  return made?.id ?? false;
}

function* tellFailure(draft: Draft, page: DraftPage) {
  const isOnShow = yield* select(page.isOnShow);
  if (isOnShow) {
    yield* page.end();
    yield* page.leave();
  }
  yield* tellTexts(draft, false);
  yield* put(action(ALBUMS.ALBUM_CREATED, false));
  if (isOnShow) yield* put(albums.onAlbumCreationError());
}

/** The box's reply to a creation. It may come after the request has been given up, or not at all. */
function createReply() {
  let reply = Promise.resolve<RawResponse | undefined>(undefined);
  let isOver = false;
  return {
    keep(sent: Promise<RawResponse>) {
      reply = sent
        .catch(() => undefined)
        .finally(() => {
          isOver = true;
        });
    },
    isOver: () => isOver,
    hear: () => reply.then(idOfCreated),
  };
}

/** With a cover the album is made of files on the box, without one of pictures that are still on the phone. */
function* createAlbum(wish: Wish<Asked>) {
  const { box } = wish;
  const draft = wish.action.payload;
  const { name = '', previewFileID } = draft;
  const page = yield* getDraftPage(wish);
  const known = new Set(wish.isTakenUp ? [] : Object.keys((yield* select(getAllAlbumsData)) ?? {}));
  const reply = createReply();
  const find = () => findMade(wish, name, known);

  function* ask() {
    const activity = ALBUMS.CREATE_ALBUM;
    const meta = { activity, path: 'createAlbum', name, previewFileID };
    const send = yield* select(getGetCreateMediaAlbum);
    const { payload } = yield* request(activity, [send, { name, previewFileID }, activity, reply.keep], meta);
    // A reply without an id is a refusal.
    if (payload) return idOfCreated(payload) ?? false;
    // As long as one may still come, nothing is looked for.
    return (reply.isOver() && (yield* find())) || undefined;
  }
  function* create() {
    const id = yield* ask();
    if (!id && box.isHere()) yield* tellFailure(draft, page);
    return id;
  }

  const id = yield* wish.obtain(create, find, reply.hear);
  if (!id) return;
  if (box.isHere()) yield* tellTexts(draft, true);
  const work = { id, draft, page, box, wish };
  yield* previewFileID ? fillFromBox(work) : fillFromPhone(work);
}

export const watchCreateAlbum = granting(ALBUMS.CREATE_ALBUM, {
  nameOf: ({ payload: { name = '' } }) => name,
  isOfPhone: ({ payload: { previewFileID } }) => !previewFileID,
  grant: createAlbum,
});

/** The hints about naming an album and picking its cover are shown to each person once. */
export function* isAlbumFtueModalSeen() {
  const userId = yield* select(getUserId);
  if (userId && (yield* call(getCreateAlbumModalStatusByUserId, userId))) yield* put(albums.onSeenAlbumFtueModal());
}

export function* saveAlbumFtueModalSeen({ payload: hasSeen }: ActionOf<typeof ALBUMS.SEEN_ALBUM_FTUE_MODAL>) {
  const userId = yield* select(getUserId);
  if (hasSeen && userId) yield* call(setCreateAlbumModalStatusByUserId, userId);
}
