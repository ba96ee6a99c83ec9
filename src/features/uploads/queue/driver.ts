// What the workflows of the upload queue share, and what they make of the engine's events.
import { delay, put, select } from 'typed-redux-saga';
import { openURL } from '@/components/links/openURL';
import { showAlert } from '@/components/prompts/showAlert';
import { isAndroid } from '@/config/checks';
import {
  CLOUD_PHOTOS_HELP_URL,
  UPLOAD_EVENT_TYPES as EVENT,
  FS_ROOT,
  LOCALYTICS_EVENT_TYPE,
  SAVE_TO_DEVICE,
} from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { t } from '@/i18n/t';
import { transfers } from '@/platform/transfers';
import type { UploadProgress } from '@/platform/transfers/types';
import { request } from '@/store/actions/app/requests';
import { files } from '@/store/actions/content/files';
import { uploads } from '@/store/actions/content/uploads';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import { memory } from '@/store/memory';
import { getCirrovaExtensionWasOpen, getUploads } from '@/store/selectors';
import type { UploadedFile, UploadQueueItem } from '@/store/state/content/uploads';
import { FILES } from '@/store/types/content/files';
import { endOfShare } from '../extension/alerts';
import { isFollowed } from '../extension/uploading';
import { BOX_FULL, type Destination, goesTo } from './state';

/** The longer uploads have been running, the more seldom the lists are told of them: up to this time, this delay. */
const DELAYS = [
  [60_000, 10_000],
  [180_000, 20_000],
  [360_000, 30_000],
  [600_000, 60_000],
] as const;
const LONGEST_DELAY = 90_000;

export const getUploadsActionsDispatchDelay = (handOverTime: number): number =>
  DELAYS.find(([upTo]) => Date.now() - handOverTime <= upTo)?.[1] ?? LONGEST_DELAY;

export const driver = memory(() => ({
  /** The uploads of which an outcome is still expected. */
  queue: new Map<string, UploadQueueItem>(),
  /** Those that have arrived, and of which the store has not been told yet. */
  completed: new Map<string, UploadedFile>(),
  handOvers: new Set<Promise<unknown>>(),
  /** The destinations whose loss has been told, each with the start that met it, and the files that lie only in the cloud. */
  alerted: new Set<string>(),
  /** How often the app has tried again by itself since the network has last changed. */
  retries: 0,
  lastDispatchTime: 0,
  handOverTime: 0,
  dispatchDelay: DELAYS[0][1] as number,
}));

export function* tellCompleted() {
  const state = driver.current;
  if (state.completed.size === 0) return;
  const batch = [...state.completed.values()];
  state.completed.clear();
  state.lastDispatchTime = Date.now();
  yield* put(request.onSuccess(batch, { activity: FILES.FILES_UPLOADED }));
}

export function* tellCompletedIfDue() {
  const state = driver.current;
  const isDue = state.queue.size === 0 || Date.now() - state.lastDispatchTime > state.dispatchDelay;
  state.dispatchDelay = getUploadsActionsDispatchDelay(state.handOverTime);
  if (isDue) yield* tellCompleted();
}

function* sendLocalytics(type: string) {
  if (!isAndroid || !(yield* select(getCirrovaExtensionWasOpen))) return;
  const hasSucceeded = type === EVENT.COMPLETE;
  localyticsEventTagWithPayload(LOCALYTICS_EVENT_TYPE.save_to_device, {
    [SAVE_TO_DEVICE.event]: type,
    [SAVE_TO_DEVICE.failure]: hasSucceeded ? 'NO' : 'YES',
    [SAVE_TO_DEVICE.platform]: 'Android',
    [SAVE_TO_DEVICE.successful]: hasSucceeded ? 'YES' : 'NO',
  });
}

/** The other uploads to that place are stopped too, or they would go on where nobody sees them. */
function* giveUpDestination({ fileId, ...destination }: Destination & { readonly fileId: string }) {
  const lost = (yield* select(getUploads)).filter(goesTo(destination));
  // Every box has a folder "root", and only this box's has failed.
  const box = lost.get(fileId)?.sharedDeviceId ?? '';
  const onSameBox = lost.filter(({ sharedDeviceId = '' }) => sharedDeviceId === box);
  transfers.cancelUpload([...onSameBox.keys()]);
  for (const id of lost.keys()) driver.current.queue.delete(id);
  yield* put(uploads.onDestinationFolderNotFound(destination));
}

function* onDestinationLost({ type, fileId, folderId, fileGroupId }: UploadProgress) {
  const activity = EVENT.DESTINATION_UPLOAD_FOLDER_NOT_FOUND;
  const loss = JSON.stringify([folderId, fileGroupId, fileId.split('±').at(-1)]);
  const isNews = !driver.current.alerted.has(loss);
  driver.current.alerted.add(loss);
  const lost = (yield* select(getUploads)).filter(goesTo({ folderId, fileGroupId }));
  const isOfOpenShare = [fileId, ...lost.keys()].some(isFollowed);
  yield* put(request.onError(`File Upload Error ${type}`, { id: fileId, activity }));
  if (isNews || driver.current.queue.has(fileId)) yield* giveUpDestination({ fileId, folderId, fileGroupId });
  yield* tellCompletedIfDue();
  if (!isNews) return;

  yield* sendLocalytics(type);
  const isGone = type === EVENT.ERROR_404;
  showAlert({
    title: t(isGone ? 'error-uploading' : 'upload-403-alert-title'),
    message: t(isGone ? 'destination-folder-not-found' : 'upload-403-alert-message'),
    noCancelButton: true,
    isOfShare: isOfOpenShare,
    action: isOfOpenShare ? endOfShare() : undefined,
  });
  if (!isGone && IS_PVO) yield* put(files.onRefreshRequested(FS_ROOT));
}

const showCloudLibraryAlert = () =>
  showAlert({
    title: t('error-uploading'),
    message: t('icloud-library-issues'),
    approveLabel: t('services-card-learn-more'),
    action: () => openURL(CLOUD_PHOTOS_HELP_URL),
  });

const FAILURES: Readonly<Record<string, string | undefined>> = {
  [EVENT.ERROR]: 'File Upload Error',
  [EVENT.ERROR_507]: BOX_FULL,
  [EVENT.ERROR_ICLOUD]: 'File Upload Error ICloud',
};

export function* onUploadProgress(event: UploadProgress) {
  const { type, fileId, fileGroupId, remoteFileId = '', messageCode: message } = event;
  if (type === EVENT.ERROR_403 || type === EVENT.ERROR_404) return yield* onDestinationLost(event);
  const { queue, completed } = driver.current;
  const failure = FAILURES[type];
  if (!failure && type !== EVENT.COMPLETE) return;
  // What has failed may arrive after all, in the time that Android grants the app in the background.
  const item = queue.get(fileId) ?? (failure ? undefined : (yield* select(getUploads)).get(fileId));
  if (!item) return;

  queue.delete(fileId);
  // Its album may have gone meanwhile.
  if (!failure) completed.set(fileId, { ...item, fileGroupId, id: remoteFileId, message: message?.toString() });
  yield* sendLocalytics(type);
  if (failure) yield* put(request.onError(failure, { ...item, message }));
  // An iPhone tries again by itself, which is not to interrupt anybody again.
  if (type === EVENT.ERROR_ICLOUD && !driver.current.alerted.has(fileId)) {
    driver.current.alerted.add(fileId);
    showCloudLibraryAlert();
  }
  yield* tellCompletedIfDue();
}

/** The next file may take an hour, and what has arrived does not wait for its outcome. */
export function* followUpload(event: UploadProgress) {
  yield* onUploadProgress(event);
  const isUntold = () => driver.current.completed.has(event.fileId);
  if (!isUntold()) return;
  yield* delay(driver.current.dispatchDelay);
  if (isUntold()) yield* tellCompleted();
}
