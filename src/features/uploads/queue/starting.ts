// The three ways in which files come to the engine: picked, tried again, or left over from the last run.
import type { Task } from 'redux-saga';
import { all, call, delay, join, put, race, select, take } from 'typed-redux-saga';
import { showAlert } from '@/components/prompts/showAlert';
import { isAndroid, isIOS } from '@/config/checks';
import { UPLOAD_EVENT_TYPES } from '@/config/constants';
import { t } from '@/i18n/t';
import { getGetAlbumData } from '@/net/bound';
import { statusOf } from '@/net/http';
import { transfers } from '@/platform/transfers';
import { discardStaged } from '@/platform/transfers/staging';
import type { PendingUpload, UploadFile } from '@/platform/transfers/types';
import { handOverWish } from '@/storage/fillings';
import { error } from '@/store/actions/app/diagnostics';
import { media } from '@/store/actions/content/timeline';
import { type imagePicker, uploads } from '@/store/actions/content/uploads';
import { when } from '@/store/match';
import { RESETS } from '@/store/memory';
import { getMediaAlbums, getSelectedDeviceId, getUploads, getUserId } from '@/store/selectors';
import type { LibraryItem, UploadEntry, UploadQueueItem } from '@/store/state/content/uploads';
import { UPLOADS } from '@/store/types/content/uploads';
import { accepts } from '@/store/workflows/watch';
import { driver, onUploadProgress } from './driver';
import { setManualUploadDeviceId, untilBoxIsKnown } from './signIn';
import { pathOf } from './state';

/** Lets the picker close first. */
const START_PAUSE = 1500;
const ENDS_ALL = [UPLOADS.ALL_CANCELLED, ...RESETS];

let preparations = 0;

/** For a worker that ends in uploads: until then, who would leave the box is warned of them as if they ran. */
export const preparing = <Args extends unknown[], Result>(worker: (...args: Args) => Generator<unknown, Result>) =>
  function* (...args: Args): Generator<unknown, Result> {
    const id = ++preparations;
    yield* put(uploads.onPreparing(id, true));
    try {
      return yield* worker(...args);
    } finally {
      yield* put(uploads.onPreparing(id, false));
    }
  };

/** The rest only the engine needs. */
function queueItemOf(record: UploadFile): UploadQueueItem {
  const { name, mimeType, timeStamp, isVideo, isAnywhere, fileUploadId, ...item } = record;
  return { ...item, path: pathOf(item.fileId) };
}

/** The entries are made first, so that no outcome can come before its entry. */
function* handOver(records: readonly UploadFile[], { replacesEntries = false } = {}) {
  const state = driver.current;
  // A box that was switched to a moment ago has not been named to the engine yet.
  yield* setManualUploadDeviceId();
  for (const record of records) state.queue.set(record.fileId, queueItemOf(record));
  const taken = transfers.setUploadFiles(records).then(
    () => undefined,
    (refusal: unknown) => ({ refusal }),
  );
  state.handOvers.add(taken);
  taken.then(() => state.handOvers.delete(taken));
  const started = replacesEntries ? uploads.onUploadRestoredMultiplyFilesStarted : uploads.onUploadMultiplyFilesStarted;
  yield* put(started([...state.queue.values()]));

  const refused = yield* call(() => taken);
  state.handOverTime = Date.now();
  if (!refused) return;
  yield* put(error.onCatch(refused.refusal));
  for (const record of records) yield* onUploadProgress({ ...record, type: UPLOAD_EVENT_TYPES.ERROR });
}

const uriOf = ({ uri, source }: LibraryItem) => uri || source || '';

type Selection = ReturnType<typeof imagePicker.onLibraryItemsSelected>;
type Chosen = Selection['payload'];
type Destination = Pick<UploadFile, 'folderId' | 'isAnywhere' | 'sharedDeviceId'>;

/** Of what the engine does not hold. */
function* discardCopies({ items, isCamera }: Chosen) {
  for (const item of items) yield* call(discardStaged, uriOf(item), { isToBeSaved: isCamera });
}

function newRecords(payload: Chosen, destination: Destination): UploadFile[] {
  const { fileGroupId, fileGroupName, isCamera, isPost, isShared, isCirrovaExtension = false } = payload;
  const start = payload.chosenAt ?? Date.now();
  return payload.items.map((item, index) => ({
    fileId: `${item.id}±${start}`,
    fileUri: uriOf(item),
    name: item.name,
    mimeType: item.mimeType,
    timeStamp: item.timeStamp,
    // Another app tells only the type.
    isVideo: item.isVideo ?? item.mimeType?.startsWith('video/'),
    fileGroupId,
    fileGroupName: isAndroid || index === 0 ? fileGroupName : '',
    isCamera,
    isPost,
    isShared,
    isCirrovaExtension,
    ...destination,
  }));
}

export function* startUploads({ payload, meta }: Selection) {
  const { selectedFolder, items, isShared, deviceId, fileGroupId, isCirrovaExtension } = payload;
  if (!items?.length) return;
  if (!selectedFolder) return yield* discardCopies(payload);
  const sharedDeviceId = (isShared && deviceId) || '';
  const records = newRecords(payload, { folderId: selectedFolder, isAnywhere: meta?.isAnywhere, sharedDeviceId });

  // The app may be ended during the pause, and a photo just taken exists nowhere else.
  yield* setManualUploadDeviceId();
  const userId = (yield* select(getUserId)) ?? '';
  const isStored = transfers.announceUploadFiles(records).then(
    () => {
      if (fileGroupId) handOverWish(userId, fileGroupId);
      return true;
    },
    () => false,
  );
  const box = sharedDeviceId || (yield* select(getSelectedDeviceId));
  const hasNoRoom = when(UPLOADS.ENDED, ({ meta }) => meta.deviceId === box && !meta.isOfShare);
  const { cancel } = yield* race({
    ready: all([delay(START_PAUSE), call(untilBoxIsKnown)]),
    cancel: take([...ENDS_ALL, isCirrovaExtension ? UPLOADS.CANCELLED_FROM_EXTENSION : accepts(hasNoRoom)]),
  });
  if (!cancel) return yield* handOver(records);

  transfers.cancelUpload(records.map(({ fileId }) => fileId));
  if (!(yield* call(() => isStored))) yield* discardCopies(payload);
}

function recordOf(known: PendingUpload | UploadEntry): UploadFile {
  const { fileId, uri = '', folderId, fileGroupId, isCamera, isCirrovaExtension, isPost, sharedDeviceId } = known;
  const flags = { isCamera, isCirrovaExtension, isPost, isShared: !!sharedDeviceId };
  return { fileId, fileUri: uri, folderId, fileGroupId, sharedDeviceId, ...flags };
}

/** It takes the slice's entries, because the engine does not hold those that it once refused. */
export function* restartUploads() {
  const waiting = (yield* select(getUploads)).filter(({ status }) => status === 'PENDING');
  if (waiting.size > 0) yield* handOver([...waiting.values()].map(recordOf));
}

/** Only a 404 says so. Without a network, or a box that answers, the album may well be there. */
function* isAlbumGone(id: string) {
  try {
    yield* call(yield* select(getGetAlbumData), { id }, 'RESTORE_UPLOADS');
  } catch (failure) {
    return statusOf(failure) === 404;
  }
  yield* put(media.onMediaRefreshAlbums());
  return false;
}

function* readPendingUploads(signIn: Task) {
  yield* join(signIn);
  const records = Object.values(yield* call(transfers.getPendingFiles)).map(recordOf);
  const albumId = records[0]?.isShared ? undefined : records[0]?.fileGroupId;
  if (!albumId || (yield* select(getMediaAlbums)) || !(yield* isAlbumGone(albumId))) return records;

  const lost = records.filter(({ fileGroupId }) => fileGroupId === albumId).map(({ fileId }) => fileId);
  transfers.cancelUpload(lost);
  showAlert({
    title: t('import.import-failed'),
    message: t('import.destination-album-not-found'),
    noCancelButton: true,
  });
  return records.filter(({ fileGroupId }) => fileGroupId !== albumId);
}

const restoreUploads = preparing(function* (signIn: Task) {
  const { records } = yield* race({ records: call(readPendingUploads, signIn), cancel: take(ENDS_ALL) });
  if (records?.length) yield* handOver(records, { replacesEntries: isIOS });
});

/** Takes up what the last run of the app left unfinished, once the sign-in is over, which may take long. */
export function* restoreOrRestartUploads(signIn: Task) {
  const pending = yield* call(transfers.getPendingFiles);
  if (Object.keys(pending).length > 0) yield* restoreUploads(signIn);
}
