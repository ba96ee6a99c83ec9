import type { BackupFolder } from '../../state/app/settings';
import type { BackupProgress, DuplicateFolders } from '../../state/content/uploads';
import { AUTO_BACKUP_NOTIFICATION, AUTO_BACKUP_TIPS, BACKUP, DD } from '../../types/uploads';
import { action } from '../action';

/** What is asked for ends in "Set", what the phone has stored in "Received". */
export const backupActions = {
  onAutoBackupSet: (isOn: boolean) => action(BACKUP.AUTO_BACKUP_SET, isOn),
  onAutoBackupStatusReceived: (isOn: boolean) => action(BACKUP.AUTO_BACKUP_STATUS_RECEIVED, isOn),
  onClearBackupToDevice: () => action(BACKUP.AUTO_BACKUP_TO_CLEAR),
  onErrorStateWasShown: (wasShown: boolean) => action(BACKUP.SOME_ITEMS_FAILED_STATE_WAS_SHOWN, wasShown),
  onSetAutoBackupFolder: (storage: string, title: string, path: string) =>
    action(BACKUP.AUTO_BACKUP_SET_FOLDER, { storage, title, path }),
  /** By the storage of the phone that holds them. */
  onSetAutoBackupFolders: (data: Readonly<Record<string, readonly BackupFolder[]>>) =>
    action(BACKUP.AUTO_BACKUP_SET_FOLDERS, { data }),
  onSetBackupFolderAccessDenied: () => action(BACKUP.SET_BACKUP_FOLDER_ACCESS_DENIED),
  onSetBackupFolderAccessEnabled: () => action(BACKUP.SET_BACKUP_FOLDER_ACCESS_ENABLED),
  onSetBackupToDevice: ({ deviceId, rootId }: { deviceId: string; rootId?: string }) =>
    action(BACKUP.AUTO_BACKUP_TO, { deviceId, rootId }),
  onUseCellDataForBackupSet: (isOn: boolean) => action(BACKUP.CELL_DATA_FOR_BACKUP_SET, isOn),
  onUseCellDataForBackupStatusReceived: (isOn: boolean) => action(BACKUP.CELL_DATA_FOR_BACKUP_STATUS_RECEIVED, isOn),
  onUseLocationServicesForBackupSet: (isOn: boolean) => action(BACKUP.LOCATION_SERVICES_FOR_BACKUP_SET, isOn),
  onUseLocationServicesForBackupStatusReceived: (isOn: boolean) =>
    action(BACKUP.LOCATION_SERVICES_FOR_BACKUP_STATUS_RECEIVED, isOn),
  onAutoBackupToggle: (payload?: unknown) => action(BACKUP.AUTO_BACKUP_TOGGLE, payload),
  /** The dot of the drawer's button, or that and the dot of the card. */
  onAutoBackupToggleBreadcrumbs: (breadcrumb: 'drawer' | 'all', status: boolean) =>
    action(BACKUP.TOGGLE_BREADCRUMBS, { breadcrumb, status }),
  onAutoBackupCardHide: () => action(BACKUP.AUTO_BACKUP_CARD_HIDE),
};

export const autoBackupNotification = {
  onAutoBackupCompleteReceived: (hadItems: boolean) =>
    action(AUTO_BACKUP_NOTIFICATION.AUTOBACKUP_COMPLETE_RECEIVED, hadItems),
  onAutoBackupProgress: (progress?: BackupProgress) => action(AUTO_BACKUP_NOTIFICATION.PROGRESS, progress),
};

export const autoBackupTips = {
  onAutoBackupTipsShow: () => action(AUTO_BACKUP_TIPS.SHOW),
  onAutoBackupTipsHide: () => action(AUTO_BACKUP_TIPS.HIDE),
};

/** Folders with the same pictures: the dot, the pop-up ("toast") and the card that tell of them. */
export const dd = {
  onDDFoldersRetrieved: (found: DuplicateFolders) => action(DD.FOLDERS_RETRIEVED, found),
  onDDBrdcrmbShow: (payload?: unknown) => action(DD.BRDCRMB_SHOW, payload),
  onDDBrdcrmbHide: (payload?: unknown) => action(DD.BRDCRMB_HIDE, payload),
  onDDToastShow: (payload?: unknown) => action(DD.TST_SHOW, payload),
  onDDToastHide: (payload?: unknown) => action(DD.TST_HIDE, payload),
  onHideDrawerDDCard: (payload?: unknown) => action(DD.DD_CARD_HIDE, payload),
  onRestartDdInit: () => action(DD.RESTART_DD_INIT),
};
