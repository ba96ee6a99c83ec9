// Stopping, trying again and repairing the upload queue, and all that it listens to.
import { buffers, eventChannel } from 'redux-saga';
import { call, delay, put, race, select, take, takeEvery } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { deletedByPerson } from '@/features/files/workflows/deletion';
import { shareExtension } from '@/platform/share-extension';
import { transfers } from '@/platform/transfers';
import type { PendingUpload, UploadProgress } from '@/platform/transfers/types';
import { nav } from '@/store/actions/app/navigation';
import { files } from '@/store/actions/content/files';
import { uploads } from '@/store/actions/content/uploads';
import { anyOf, carrying, when } from '@/store/match';
import { connectivityChanged } from '@/store/requests/outcomes';
import {
  getCirrovaExtensionWasOpen,
  getIsBoxAtWork,
  getIsOnline,
  getSelectedDeviceConnectionStatus,
  getSelectedDeviceId,
  getSWMFilesInfo,
  getUploads,
} from '@/store/selectors';
import { NETWORK } from '@/store/types/app/connection';
import { REQUEST } from '@/store/types/app/requests';
import { SESSION } from '@/store/types/app/session';
import { SWM } from '@/store/types/content/shareTab';
import { IMAGE_PICKER, UPLOADS } from '@/store/types/content/uploads';
import { accepts, every, first, guarded, latest, throttled, untilReset, type Workflow } from '@/store/workflows/watch';
import { isFollowed } from '../extension/uploading';
import { driver, followUpload, tellCompleted, tellCompletedIfDue } from './driver';
import {
  type BoxAndKind,
  getNumberOfConnectivityErroredFiles,
  getNumberOfErroredFiles,
  getUploadsTo,
} from './selectors';
import { preparing, restartUploads, startUploads } from './starting';
import { filesUploaded, uploadFailed } from './state';

/** The payload is set when the person has asked to stop: then an open share ends, and only its own uploads with it. */
export function* uploadCancelStart({ payload }: { readonly payload?: boolean } = {}) {
  const isLimited = payload && (yield* select(getCirrovaExtensionWasOpen));
  if (!isLimited) return yield* put(uploads.onCancelUploadsStarted());
  // An earlier share may still be on its way. Once the page has closed, nobody knows which files are its own.
  const own = (yield* select(getUploads)).filter((_, fileId) => isFollowed(fileId));
  shareExtension.close();
  yield* put(uploads.onCancelUploadsFromExtension([...own.keys()]));
}

/** A full box has no room for the others either. Those to another box go on, also what is about to begin. */
export function* endUploadsTo(...box: BoxAndKind) {
  const ended = yield* select(getUploadsTo, ...box);
  yield* put(uploads.onUploadsEnded([...ended.keys()], ...box));
}

/** The engine removes the staged copies, as it alone knows when a photo has to be saved first. */
function* uploadsCancel() {
  driver.current.queue.clear();
  transfers.cancelAllUploads();
  yield* tellCompleted();
}

function* uploadsEnded({ payload: fileIds = [] }: { readonly payload?: readonly string[] }) {
  for (const fileId of fileIds) driver.current.queue.delete(fileId);
  transfers.cancelUpload(fileIds);
  yield* tellCompletedIfDue();
}

/**
 * The engine makes anew what has vanished from the box, as somebody else may have cleared it away by mistake. What the person
 * has deleted is not to come back. Of what was on its way into a deleted folder they are told that it has not arrived.
 */
function* endDeleted(deviceId: string | null | undefined, ids: readonly string[]) {
  const deleted = new Set(ids);
  const isUnwanted = ({ folderId, remoteIds, ...upload }: PendingUpload) =>
    upload.deviceId === deviceId && !deleted.has(folderId) && remoteIds.some((id) => deleted.has(id));
  const unwanted = Object.values(yield* call(transfers.getPendingFiles)).filter(isUnwanted);
  if (unwanted.length > 0) yield* put(uploads.onUploadsEnded(unwanted.map(({ fileId }) => fileId)));
}

const deletedInShare = carrying<unknown, { readonly itemId: string; readonly folderId: string }>(SWM.DELETE_SUCCEEDED);

function* manualRetryUploads() {
  const isReachable = (yield* select(getIsOnline)) && (yield* select(getSelectedDeviceConnectionStatus)) === true;
  if (isReachable && (yield* select(getNumberOfErroredFiles)) > 0) yield* put(uploads.onRetryUploads());
}

function* retryByHand() {
  for (const fileId of (yield* select(getUploads)).keys()) driver.current.alerted.delete(fileId);
  yield* manualRetryUploads();
}

const AT_ONCE = 1000;
const LONGEST_PAUSE = 1_800_000;
/** About as long as the trouble has lasted, so that a short one keeps no photo waiting for long. */
const pauseAfter = (retries: number) => (retries === 0 ? AT_ONCE : Math.min(30_000 * 2 ** retries, LONGEST_PAUSE));

function* retryUploads() {
  driver.current.retries = 0;
  yield* delay(AT_ONCE);
  yield* manualRetryUploads();
}

/** What the engine no longer holds has ended while the app was not listening. */
function* checkUploadsAfterBackground() {
  while (driver.current.handOvers.size > 0) yield* call(() => Promise.all(driver.current.handOvers));
  const asked = yield* select(getUploads);
  if (asked.size === 0) return;
  const pending = yield* call(transfers.getPendingFiles);
  const finished = (yield* select(getUploads)).filter(
    ({ status }, fileId) => asked.has(fileId) && status !== 'ERRORED' && !pending[fileId],
  );
  if (finished.size === 0) return;
  const { queue, completed } = driver.current;
  for (const [fileId, entry] of finished) {
    queue.delete(fileId);
    if (!completed.has(fileId)) completed.set(fileId, entry);
  }
  yield* tellCompleted();
}

/** A box that is away fails all uploads in the bar, but the engine has only waited for it. */
function* showRunning() {
  const running = [...driver.current.queue.values()];
  const isBack = yield* select(getSelectedDeviceConnectionStatus);
  if (isBack && running.length > 0) yield* put(uploads.onUploadMultiplyFilesStarted(running));
}

function* checkCurrentUploadsOn404() {
  yield* delay(5000);
  yield* checkUploadsAfterBackground();
}

/** The list of boxes tells of the selected one as reachable, which it was not before. */
const backInList = when(REQUEST.SUCCEEDED, ({ meta }) => !!meta?.wasOffline);
export const boxFound = anyOf(SESSION.DEVICE_DETECTED_ONLINE, SESSION.DEVICE_PINGED_ONLINE, backInList);
const cameOnline = anyOf(connectivityChanged, SESSION.DEVICE_PINGED_ONLINE, backInList);

/**
 * The app looks for its box again and again, also because an upload has failed. So what fails every time is tried ever less
 * often, or an iPhone would send the same film without end. Not even its next sending makes the pauses short again.
 */
const retryWithBox = untilReset(function* () {
  const state = driver.current;
  if ((yield* select(getNumberOfConnectivityErroredFiles)) === 0) state.retries = 0;
  if ((yield* select(getNumberOfErroredFiles)) === 0) return;
  const { isOver } = yield* race({
    isOver: delay(pauseAfter(state.retries++)),
    isTriedAnyway: take(accepts(cameOnline)),
  });
  if (isOver) yield* manualRetryUploads();
});

const OUTAGES = [UPLOADS.SET_ALL_ERRORED, SESSION.DEVICE_MIGRATING_ERROR, SESSION.DB_RECOVERY_ERROR] as const;
/** Half an hour in all. */
const TRIES_AFTER_OUTAGE = 6;
/** How often it is looked whether the box has put its data in order, which takes hours at times. */
const WORK_STEP = 30_000;

/**
 * A box that restarts fails all that waits for it, within half a minute. An Android phone tries that again once the box is
 * back, and nothing else by itself. The box is found before its services have started, so one try may come too early.
 */
const retryAfterOutage = untilReset(function* () {
  while (!(yield* select(getSelectedDeviceConnectionStatus))) yield* take(accepts(boxFound));
  const foundAt = Date.now();
  let isReady = false;
  for (let retries = 0; retries < TRIES_AFTER_OUTAGE && !isReady; retries++) {
    yield* delay(pauseAfter(retries));
    while (yield* select(getIsBoxAtWork)) yield* delay(WORK_STEP);
    // What then still fails has another reason, and is not sent again and again.
    isReady = driver.current.lastDispatchTime > foundAt;
    yield* manualRetryUploads();
  }
});

const cameToFront = when(UPLOADS.CHECK_APP_FOREGROUND_STATUS, ({ payload }) => payload.appState === 'active');

/** The one listener, for as long as the app runs. */
function* watchUploadProgress() {
  const events = eventChannel<UploadProgress>((emit) => transfers.on('UploadProgress', emit), buffers.expanding());
  yield* takeEvery(events, guarded(followUpload));
}

export const uploadQueueWatchers: readonly Workflow[] = [
  watchUploadProgress,
  every(IMAGE_PICKER.LIBRARY_ITEMS_SELECTED, preparing(startUploads)),
  every(UPLOADS.RESTARTED_ALL_ERRORED, restartUploads),
  latest(filesUploaded, function* retrieveUploadedFiles({ payload }) {
    yield* put(files.onFilesUploaded(payload));
  }),
  every(UPLOADS.START_ALL_CANCEL, uploadCancelStart),
  every(UPLOADS.ALL_CANCELLED, uploadsCancel),
  every([UPLOADS.CANCELLED_FROM_EXTENSION, UPLOADS.ENDED], uploadsEnded),
  every(deletedByPerson, function* ({ meta }) {
    yield* endDeleted(yield* select(getSelectedDeviceId), meta.ids);
  }),
  every(deletedInShare, function* ({ meta }) {
    yield* endDeleted((yield* select(getSWMFilesInfo))[meta.folderId]?.deviceId, [meta.itemId]);
  }),
  latest(UPLOADS.RESTARTED_ALL_ERRORED_UPLOADS_PUSHED, retryByHand),
  ...(isIOS
    ? [
        throttled(3000, cameOnline, retryUploads),
        first([NETWORK.START_DEVICE_PING, SESSION.DEVICE_DETECTED_ONLINE], retryWithBox),
      ]
    : [latest(OUTAGES, retryAfterOutage)]),
  latest(boxFound, showRunning),
  latest(cameToFront, checkUploadsAfterBackground),
  latest(UPLOADS.DESTINATION_FOLDER_NOT_FOUND, checkCurrentUploadsOn404),
  latest(uploadFailed({ isFull: true }), function* onShow507ErrorMessage({ meta }) {
    const selected = yield* select(getSelectedDeviceId);
    const deviceId = (meta.sharedDeviceId as string) || selected;
    const box: BoxAndKind = [deviceId, !!meta.isCirrovaExtension];
    const isToldByShare = (yield* select(getUploadsTo, ...box)).some((_, fileId) => isFollowed(fileId));
    // Every share names a box, also the person's own.
    if (!isToldByShare) yield* put(nav.toOutOfSpace(deviceId !== selected, deviceId));
    yield* endUploadsTo(...box);
  }),
];
