/*
 * Puts two questions about the camera backup to the person and turns their answers into store
 * actions. Neither function waits for an answer or returns it; the watchers in initialState.ts do
 * the work.
 */
import { showAlert } from '@/components/prompts/showAlert';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { action } from '@/store/actions/action';
import { backupActions } from '@/store/actions/content/uploads';
import { BACKUP } from '@/store/types/content/uploads';

/** Offers the backup to somebody who has never let the app see their photos. */
export const showAndroidAbAlert = () =>
  showAlert({
    title: t('ftue.auto-backup-phone'),
    message: t(`ftue.keep-your-memories-safe-text.${PROJECT_TYPE}`, { productName: DEFAULT_PHYSICAL_DEVICE_NAME }),
    approveLabel: upperCase(t('ftue.start-backup')),
    // The watcher starts the offered backup only if the photo permission turns out authorized, so
    // a yes here is not yet a backup.
    action: () => store.dispatch(action(BACKUP.AUTO_BACKUP_ANDROID_CHECK_PERMS)),
    cancelButtonLabel: upperCase(t('import.dismiss-import')),
    cancelAction: () => store.dispatch(action(BACKUP.AUTO_BACKUP_ANDROID_CHECK_PERMS_DISMISSED)),
  });

/**
 * No cancelAction is passed here: who declines leaves the choice as it was, and only a yes is
 * dispatched.
 */
export const askToUseCellData = () =>
  showAlert({
    title: t('cell-data-title'),
    message: t('cell-data-body'),
    approveLabel: t('cell-data-approve'),
    action: () => store.dispatch(backupActions.onUseCellDataForBackupSet(true)),
    cancelable: true,
  });
