/*
 * Binds store actions to the workflows that answer them and gathers the bindings in one list. An
 * action may feed several watchers: progress reaches both the dots and the check for a full box,
 * and a change of folders is stored by one watcher while another restarts the backup later. Most
 * workflows read what they need from the store when they run, so little besides the action itself
 * is passed on.
 */
import { APPTENTIVE_EVENTS } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { deletedByPerson } from '@/features/files/workflows/deletion';
import { onApptentiveEngageEvent } from '@/features/rating/question';
import { boxFound } from '@/features/uploads/queue/watchers';
import { transfers } from '@/platform/transfers';
import { when } from '@/store/match';
import { AUTO_BACKUP_NOTIFICATION, BACKUP } from '@/store/types/content/uploads';
import { debounced, every, latest } from '@/store/workflows/watch';
import {
  watchAutoBackupAndroidPermsCheck,
  watchAutoBackupStatusReceiveAction,
  watchForCameraBackupSet,
  watchForUseCellDataForBackupSet,
  watchPlaceUnknown,
} from './initialState';
import {
  autoBackupBreadcrumbsHandlerSaga,
  autoBackupDeviceFullSaga,
  lookForBox,
  restartAutoBackup,
  setAutoBackupDeviceId,
  setAutoBackupFolders,
} from './workflows';

const { AUTO_BACKUP_SET, AUTO_BACKUP_SET_FOLDER, AUTO_BACKUP_TOGGLE, SET_BACKUP_FOLDER_ACCESS_DENIED } = BACKUP;
const { AUTOBACKUP_COMPLETE_RECEIVED, PROGRESS } = AUTO_BACKUP_NOTIFICATION;

/** The person has finished choosing folders. */
const QUIET_PERIOD = 10_000;

/**
 * The handler tells these actions apart by type and lights the dots for a truthy payload on types
 * it does not name. Check its conditions before adding an action to this list.
 */
const watchEventsForHandleBreadcrumbs = latest(
  [AUTOBACKUP_COMPLETE_RECEIVED, PROGRESS, AUTO_BACKUP_SET, AUTO_BACKUP_TOGGLE, SET_BACKUP_FOLDER_ACCESS_DENIED],
  autoBackupBreadcrumbsHandlerSaga,
);
/**
 * A completion with a falsy payload does not match here, though the reducer still marks the backup
 * completed.
 */
const isAutoBackupCompleteHV = when(AUTOBACKUP_COMPLETE_RECEIVED, ({ payload: hadItems }) => !IS_ULO && hadItems);
const watchForAutoBackupCompleted = latest(isAutoBackupCompleteHV, () =>
  onApptentiveEngageEvent(APPTENTIVE_EVENTS.notification_auto_backup_completed),
);
/**
 * Runs for each kind of progress report; the workflow itself returns early unless the report says
 * the box is full.
 */
const watchForDeviceFullOnAutoBackup = latest(PROGRESS, autoBackupDeviceFullSaga);
/** The box's news also tell of files that the backup has taken back for want of room. */
const watchRoomMade = debounced(1000, deletedByPerson, function* () {
  // Several deletions in quick succession lead to one look, a second after the last.
  transfers.lookForRoom();
});
const watchBoxFound = every(boxFound, lookForBox);
/**
 * Storing does not wait for the quiet period, so a choice is handed over even while the restart is
 * still pending.
 */
const watchAutoBackupFolderChanged = latest(AUTO_BACKUP_SET_FOLDER, setAutoBackupFolders);
/**
 * Each new choice starts the wait again: changes at 0, 4 and 9 seconds give one restart, at 19
 * seconds.
 */
const watchAutoBackupFolderChangedRestartAutobackup = debounced(
  QUIET_PERIOD,
  AUTO_BACKUP_SET_FOLDER,
  restartAutoBackup,
);
const watchAutoBackupDestinationDeviceChanged = every(BACKUP.AUTO_BACKUP_TO, setAutoBackupDeviceId);

export const backupWatchers = [
  // Ahead of the switch, so that switching on lights no dot before there is any progress.
  watchEventsForHandleBreadcrumbs,
  watchForAutoBackupCompleted,
  watchForDeviceFullOnAutoBackup,
  watchRoomMade,
  watchBoxFound,
  watchAutoBackupFolderChanged,
  watchAutoBackupFolderChangedRestartAutobackup,
  watchAutoBackupDestinationDeviceChanged,
  watchAutoBackupAndroidPermsCheck,
  watchAutoBackupStatusReceiveAction,
  watchForCameraBackupSet,
  watchForUseCellDataForBackupSet,
  watchPlaceUnknown,
];
