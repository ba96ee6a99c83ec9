// What the app knows of the camera backup's runs, and the dots that lead to its card.
import type { BackupProgress } from '@/platform/transfers/types';
import { on, reducer } from '@/store/reducer';
import { autoBackupProgress as initial, autoBackupTips as initialTips } from '@/store/state/content/uploads';
import { NAV } from '@/store/types/app/navigation';
import { SETTINGS } from '@/store/types/app/settings';
import { AUTO_BACKUP_NOTIFICATION, AUTO_BACKUP_TIPS, BACKUP } from '@/store/types/content/uploads';

/**
 * A record without counts is never through, since undefined is not 0. An empty payload {}
 * therefore counts as a run under way.
 */
const isThrough = ({ ImagesLeft, VideosLeft, isScanning, isCompleted }: BackupProgress) =>
  ImagesLeft === 0 && VideosLeft === 0 && !isScanning && isCompleted;

/**
 * Switching on clears only the error flag, while switching off returns the initial state whole. A
 * progress record is copied in only once it is through; until then it changes just isStarted and
 * isDeviceFull. With ImagesLeft 3, for example, the 3 is not stored.
 */
export const autoBackupProgress = reducer(
  initial,
  on(BACKUP.AUTO_BACKUP_SET, (state, { payload: isOn = true }) =>
    isOn ? { ...state, isErrorStateWasShown: false } : initial,
  ),
  on(BACKUP.TOGGLE_BREADCRUMBS, (state, { payload: { breadcrumb, status } }) => {
    // The drawer's dot can change alone, leaving the card's dot and its time as they were.
    if (breadcrumb === 'drawer') return { ...state, breadcrumbsDrawerIsEnabled: status };
    // Other names return the same state object, so nothing that compares by reference sees a
    // change.
    if (breadcrumb !== 'all') return state;
    // Spreading false adds nothing, so putting the dots out keeps the time they were last lit. The
    // breadcrumbs workflow measures its hour from that time.
    return {
      ...state,
      breadcrumbsAutoBackupCardIsEnabled: status,
      breadcrumbsDrawerIsEnabled: status,
      ...(status && { breadcrumbsAutoBackupCardLastShown: Date.now() }),
    };
  }),
  on(AUTO_BACKUP_NOTIFICATION.AUTOBACKUP_COMPLETE_RECEIVED, (state) => ({
    ...state,
    isStarted: false,
    isDeviceFull: false,
    isCompleted: true,
  })),
  on(AUTO_BACKUP_NOTIFICATION.PROGRESS, (state, { payload: record = {} }) => ({
    ...state,
    ...(isThrough(record) ? { ...record, isCompleted: true } : { isStarted: true }),
    isDeviceFull: !!record.isDeviceFull,
  })),
  on(NAV.TO_OUT_OF_SPACE, (state) => ({ ...state, isDeviceFull: true })),
  on(BACKUP.SOME_ITEMS_FAILED_STATE_WAS_SHOWN, (state, { payload: wasShown = true }) => ({
    ...state,
    isErrorStateWasShown: !!wasShown,
  })),
  on(SETTINGS.DEVICE_SWITCHED, (state) => ({ ...state, isErrorStateWasShown: false })),
  on(BACKUP.SET_BACKUP_FOLDER_ACCESS_DENIED, (state) => ({ ...state, isAccessDeniedError: true })),
  on([BACKUP.AUTO_BACKUP_TO, BACKUP.SET_BACKUP_FOLDER_ACCESS_ENABLED], (state) => ({
    ...state,
    isAccessDeniedError: false,
  })),
);

/**
 * Hiding goes back to the initial object instead of writing a flag of its own, so the initial
 * value decides what hidden means.
 */
export const autoBackupTips = reducer(
  initialTips,
  on(AUTO_BACKUP_TIPS.SHOW, () => ({ autoBackupTipsVisibility: true })),
  on(AUTO_BACKUP_TIPS.HIDE, () => initialTips),
);
