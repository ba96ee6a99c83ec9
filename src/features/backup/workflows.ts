// Keeps the engine and the phone's store in step with the person's choices, and answers what the backup reports.
import { put, select } from 'typed-redux-saga';
import { isAndroid } from '@/config/checks';
import { ROOT_FOLDER } from '@/config/constants';
import { getUploadsTo } from '@/features/uploads/queue/selectors';
import { endUploadsTo } from '@/features/uploads/queue/watchers';
import { transfers } from '@/platform/transfers';
import type { BackupProgress } from '@/platform/transfers/types';
import { setCameraBackFoldersStorage, setCameraBackUpToStorage } from '@/storage/cameraBackup';
import { nav } from '@/store/actions/app/navigation';
import { backupActions } from '@/store/actions/content/uploads';
import * as selectors from '@/store/selectors';
import { AUTO_BACKUP_NOTIFICATION, BACKUP } from '@/store/types/content/uploads';
import { keep } from './keeping';

/** Progress alone brings the dots back no more often than this. */
const BETWEEN_BREADCRUMBS = 3_600_000;

/**
 * Tells the engine first and then stores the same pair, so both hold one destination. The values
 * come from the store, which must already carry the new choice when this runs.
 */
export function* setAutoBackupDeviceId() {
  const userId = yield* select(selectors.getUserId);
  const deviceId = yield* select(selectors.getCameraDeviceIdAutoBackupTo);
  const rootId = (yield* select(selectors.getCameraRootIdAutoBackupTo)) || ROOT_FOLDER;
  // The root has a fallback, so only the two ids can be missing. Without either, neither the
  // engine nor the storage is touched.
  if (!userId || !deviceId) return;
  transfers.setAutoBackupDeviceId(deviceId, rootId);
  // The key carries the user id, so the choices of two people on one phone do not share a key.
  yield* keep(`place ${userId}`, { deviceId, rootId }, () => setCameraBackUpToStorage(userId, deviceId, rootId));
}

/**
 * Flattens the folders of all storages into one list of paths and drops empty ones: '/a' in one
 * storage with '/b' and '' in another become ['/a', '/b']. Outside Android the engine is told
 * nothing.
 */
export function handOverFolders(folders: ReturnType<typeof selectors.getCameraAutoBackupFolders>) {
  const paths = Object.values(folders).flatMap((ofStorage) => ofStorage.map(({ path }) => path));
  if (isAndroid) transfers.setAutoBackupFolders(paths.filter(Boolean));
}

/**
 * The engine gets bare paths, while storage keeps the whole folders object grouped by storage. An
 * empty choice is passed on as an empty list.
 */
export function* setAutoBackupFolders() {
  const userId = yield* select(selectors.getUserId);
  const folders = yield* select(selectors.getCameraAutoBackupFolders);
  if (!userId) return;
  handOverFolders(folders);
  yield* keep(`folders ${userId}`, folders, () => setCameraBackFoldersStorage(userId, folders));
}

/**
 * The setting is read when the quiet period is over, so a backup switched off in the meantime is
 * not restarted.
 */
export function* restartAutoBackup() {
  if (isAndroid && (yield* select(selectors.getAutoBackupSettings))) transfers.restartCameraRollBackup();
}

/**
 * Decides whether an action puts the dots out, lights them or leaves them alone. Lighting them
 * makes the reducer note the time, which starts the next hour for progress reports.
 */
export function* autoBackupBreadcrumbsHandlerSaga({
  type,
  payload,
}: {
  readonly type: string;
  readonly payload?: unknown;
}) {
  if (type === BACKUP.AUTO_BACKUP_TOGGLE || (type === BACKUP.AUTO_BACKUP_SET && !payload))
    return yield* put(backupActions.onAutoBackupToggleBreadcrumbs('all', false));
  // With no time stored, 0 makes the gap longer than an hour, so the first progress lights the
  // dots.
  const lastShown = (yield* select(selectors.getBreadcrumbsAutoBackupCardLastShown)) ?? 0;
  // If the dots were lit at 12:00, progress at 12:40 changes nothing and progress at 13:01 lights
  // them again. A refused folder counts as news without needing a payload.
  const isNews =
    type === AUTO_BACKUP_NOTIFICATION.PROGRESS
      ? Date.now() - lastShown > BETWEEN_BREADCRUMBS
      : payload || type === BACKUP.SET_BACKUP_FOLDER_ACCESS_DENIED;
  // The setting has the last word: even a refused folder lights nothing while the backup is off.
  if (isNews && (yield* select(selectors.getAutoBackupSettings)))
    yield* put(backupActions.onAutoBackupToggleBreadcrumbs('all', true));
}

/** Uploads to a box that is full would only fail, one after the other. Where films alone have no room, photos may fit. */
export function* autoBackupDeviceFullSaga({ payload }: { readonly payload?: BackupProgress }) {
  if (!payload?.isDeviceFull || payload.ImagesLeft === 0) return;
  // Read once, so that the check of the queue, the page and the ending of uploads all concern the
  // same box, even if the destination changes in between.
  const full = yield* select(selectors.getCameraDeviceIdAutoBackupTo);
  // With nothing queued for that box, further reports of a full box do not open the page.
  if ((yield* select(getUploadsTo, full)).isEmpty()) return;
  yield* put(nav.toOutOfSpace(undefined, full));
  yield* endUploadsTo(full);
}

/** The app may have found it half a minute before the engine's next look. */
export function* lookForBox() {
  const isInReach = yield* select(selectors.getSelectedDeviceConnectionStatus);
  const destination = yield* select(selectors.getCameraDeviceIdAutoBackupTo);
  // The connection status speaks of the selected box only, so it says nothing about a destination
  // that is a different one.
  if (isInReach && destination === (yield* select(selectors.getCurrentDeviceID))) transfers.lookForBox();
}
