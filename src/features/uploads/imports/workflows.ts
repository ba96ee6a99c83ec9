// Uploads that need more than a folder: those that join an album or a post, and a photo that is yet to be taken.

import { call, fork, put, select } from 'typed-redux-saga';
import { showAlert } from '@/components/prompts/showAlert';
import { isIOS } from '@/config/checks';
import { APPTENTIVE_EVENTS, POSTS_LIMIT, ROOT_FOLDER } from '@/config/constants';
import { onApptentiveEngageEvent } from '@/features/rating/question';
import { t } from '@/i18n/t';
import { createFamilyPost, deleteFamilyPost, getFamilyPosts } from '@/net/endpoints/content/albums';
import { idOfCreated } from '@/net/endpoints/content/records';
import { isRefusal, timeoutWrapper } from '@/net/http/errors';
import { takePhoto } from '@/platform/camera';
import type { Capture } from '@/platform/camera/types';
import { files } from '@/platform/files';
import { randomBytes } from '@/platform/random';
import { newPhotoPath, stagedCopy } from '@/platform/transfers/staging';
import { type ActionOf, actions } from '@/store/actions';
import { requestSequence } from '@/store/requests/requestSequence';
import { getCurrentDeviceID, getShareTabAlbum, getUserId } from '@/store/selectors';
import type { LibraryItem } from '@/store/state/content/uploads';
import { FAMILY_TAB } from '@/store/types/content/family';
import { IMAGE_PICKER, IMPORT } from '@/store/types/content/uploads';
import { first } from '@/store/workflows/watch';
import { fillingWatchers } from './filling';
import type { OwnBox } from './ownBox';
import { getIsFromPhotos, getIsFromShareTab, getUploadTarget } from './selectors';
import { watchOnShowChooseImportSource, watchOnShowSourceImportTo } from './sheets';
import { getFolderForGroups, granting, type Wish, wishWatchers } from './wishes';

const { familyTab, imagePicker, importItems } = actions;

type Upload = Parameters<typeof imagePicker.onLibraryItemsSelected>[0];

/** The files go to the selected box, unless the upload names another. */
function* startUpload(upload: Upload) {
  const usual = { deviceId: yield* select(getCurrentDeviceID), isShared: false, isCamera: false, isPost: false };
  yield* put(imagePicker.onLibraryItemsSelected({ ...usual, ...upload }));
}

interface GroupImport {
  readonly payload: Partial<Pick<Upload, 'items' | 'fileGroupId' | 'deviceId'>>;
}

function* addToAlbumAndSetImport({ payload: { items, fileGroupId } }: GroupImport) {
  if (items) yield* startUpload({ selectedFolder: yield* select(getFolderForGroups), items, fileGroupId });
}

/** The pictures of the phone go into an album or a post that the box has just made. */
export const uploadToNewGroup = ({ uploadFolder, askedAt }: Wish, upload: Omit<Upload, 'selectedFolder'>) =>
  startUpload({ ...upload, selectedFolder: uploadFolder, chosenAt: askedAt });

/** Unless a box is named, it is that of the album on show. */
function* addToSharedAlbumAndSetImport({ payload: { items, fileGroupId, ...payload } }: GroupImport) {
  if (!items) return;
  const deviceId = payload.deviceId ?? (yield* select(getShareTabAlbum))?.deviceId;
  yield* startUpload({ selectedFolder: ROOT_FOLDER, items, fileGroupId, deviceId, isShared: true });
}

const LOOK_LIMIT = 10_000;

/** The person's posts that the box may have made for the wish, newest first; nothing when it does not say. */
function* readOwnPosts({ box, mayBe }: Wish) {
  const answer = yield* box.ask((base, token) =>
    timeoutWrapper(LOOK_LIMIT, getFamilyPosts(base, token, POSTS_LIMIT, 1, '', FAMILY_TAB.CREATE_FAMILY_POST)),
  );
  if (!('result' in answer)) return isRefusal(answer.error) ? [] : undefined;
  return answer.result.fileGroups.filter((post) => post.creatorEntity?.id === box.userId && mayBe(post));
}

/** The box may have made the post though its reply was lost. */
function* findMadePost(wish: Wish) {
  const posts = yield* readOwnPosts(wish);
  return posts && (posts.find(({ count }) => !count)?.id ?? false);
}

/** Makes an empty post on the box. A failure is told here. */
function* makePost(wish: Wish) {
  const { box } = wish;
  const type = FAMILY_TAB.CREATE_FAMILY_POST;
  // Somebody may empty them, or another phone of the person is about to fill them.
  const others = yield* readOwnPosts(wish);
  wish.setAside(others?.map(({ id }) => id) ?? []);
  const answer = yield* box.ask(
    (base, token) => createFamilyPost(base, token, type),
    (send) => requestSequence([send], { activity: type, path: type }),
  );
  const createdId = 'result' in answer ? idOfCreated(answer.result) : undefined;
  // Where the others are not known, what the box may have made could not be told from them.
  const isLost = !!others && 'error' in answer && !isRefusal(answer.error);
  const id = createdId ?? (isLost && (yield* findMadePost(wish)));
  if (!id && box.isHere()) yield* put(familyTab.onPostToFamilyFailed());
  return id || (isLost ? undefined : false);
}

/** What is empty for less long may be another phone's, which is about to fill it. */
const SETTLED = 15_000;

/** Gives the id of an empty post on the box. */
export function obtainPost(wish: Wish) {
  const seen = new Map<string, number>();
  return wish.obtain(
    () => makePost(wish),
    function* () {
      const id = yield* findMadePost(wish);
      if (!id) return id;
      const since = seen.get(id) ?? Date.now();
      seen.set(id, since);
      return Date.now() - since < SETTLED ? undefined : id;
    },
  );
}

export const removePost = (box: OwnBox, id: string) =>
  box.ask((base, token) => deleteFamilyPost(base, token, id, FAMILY_TAB.REMOVE_MEMORY));

function* getNewFileGroupIdAndSetImport(wish: Wish<ActionOf<typeof IMPORT.IMPORT_AND_CREATE_POST>>) {
  const { box } = wish;
  const { items } = wish.action.payload;
  const id = items && (yield* obtainPost(wish));
  if (!id) return;
  // The uploads end with the session, so the post would stay empty.
  if (!box.isHere()) return void (yield* removePost(box, id));

  yield* uploadToNewGroup(wish, { items, fileGroupId: id, isPost: true });
  yield* put(
    importItems.onPostOptimisticCreate({
      id,
      cTime: new Date().toISOString(),
      commentsCount: 0,
      count: items.length,
      estCount: items.length,
      creatorEntity: { id: (yield* select(getUserId)) ?? '', type: 'user' },
      files: items.map((item) => ({ ...item, mimeType: 'image/jpeg' })).reverse(),
      post: true,
      uploading: true,
    }),
  );
  yield* fork(onApptentiveEngageEvent, APPTENTIVE_EVENTS.post_kinfold);
}

const UUID = /[\da-f]{8,}(?:-[\da-f]{4,}){3}-[\da-f]{12,}/i;

function getIdFromUri(path: string) {
  const name = stagedCopy(path)?.name ?? '';
  return isIOS ? name.replace('.jpg', '') : UUID.exec(name)?.[0];
}

const randomId = () => Array.from(randomBytes(12), (byte) => byte.toString(16).padStart(2, '0')).join('');

const makeLibraryItem = ({ path, mimeType }: Capture): LibraryItem => ({
  id: getIdFromUri(path) || randomId(),
  isVideo: mimeType.includes('video'),
  mimeType,
  source: path,
  isCamera: true,
});

/** In bytes, as a large photo has them. */
const ROOM_FOR_PHOTO = 20_000_000;

/** The phone could not keep what its camera has taken, or has no camera that could be opened. */
async function tellLostPhoto() {
  const isFull = (await files.freeSpace().catch(() => ROOM_FOR_PHOTO)) < ROOM_FOR_PHOTO;
  const message = t(isFull ? 'storage-is-full' : 'something-went-wrong');
  showAlert({ title: t('error-uploading'), message, noCancelButton: true });
  return null;
}

/** It ends with an upload or with a cancel: either lets the passcode lock close again. */
function* uploadFromCamera({ payload: { selectedFolder } }: ActionOf<typeof IMAGE_PICKER.STARTED_TAKING_PHOTO>) {
  // The folder that was last open in the files may be one that others see.
  const isFromFiles = !(yield* select(getIsFromShareTab)) && !(yield* select(getIsFromPhotos));
  const target = isFromFiles ? { selectedFolder } : yield* select(getUploadTarget);
  const capture = yield* call(() => takePhoto(newPhotoPath).catch(tellLostPhoto));
  if (!capture) return void (yield* put(imagePicker.onCancelled()));

  yield* startUpload({ ...target, items: [makeLibraryItem(capture)], isCamera: true });
}

const watchOnImportAndAddToAlbum = first(IMPORT.ALBUM_OPTIMISTIC_UPDATE, addToAlbumAndSetImport);
const watchOnImportAndAddToSharedAlbum = first(IMPORT.SHARED_ALBUM_OPTIMISTIC_UPDATE, addToSharedAlbumAndSetImport);
/** A second post, of other photos, may be wanted while the box is still making the first. */
const watchOnImportAndCreatePost = granting(IMPORT.IMPORT_AND_CREATE_POST, {
  nameOf: ({ payload: { items } }) => JSON.stringify(items.map(({ id }) => id).sort()),
  isUnseen: true,
  isOfPhone: () => true,
  grant: getNewFileGroupIdAndSetImport,
});
const watchForStartedTakingPhoto = first(IMAGE_PICKER.STARTED_TAKING_PHOTO, uploadFromCamera);

export const importWatchers = [
  watchOnShowChooseImportSource,
  watchOnShowSourceImportTo,
  watchOnImportAndAddToAlbum,
  watchOnImportAndAddToSharedAlbum,
  watchOnImportAndCreatePost,
  watchForStartedTakingPhoto,
  ...fillingWatchers,
  ...wishWatchers,
];
