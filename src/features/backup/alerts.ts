import { goToSettings } from '@/components/prompts/permissionSteps';
import { showAlert } from '@/components/prompts/showAlert';
import { isAndroidSdk34OrAbove } from '@/config/checks';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME, DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { action } from '@/store/actions/action';
import { BACKUP } from '@/store/types/content/uploads';

/** Offers the backup to somebody who has never let the app see their photos. */
export const showAndroidAbAlert = () =>
  showAlert({
    title: t('ftue.auto-backup-phone'),
    message: t(`ftue.keep-your-memories-safe-text.${PROJECT_TYPE}`, { productName: DEFAULT_PHYSICAL_DEVICE_NAME }),
    approveLabel: upperCase(t('ftue.start-backup')),
    action: () => store.dispatch(action(BACKUP.AUTO_BACKUP_ANDROID_CHECK_PERMS)),
    cancelButtonLabel: upperCase(t('import.dismiss-import')),
    cancelAction: () => store.dispatch(action(BACKUP.AUTO_BACKUP_ANDROID_CHECK_PERMS_DISMISSED)),
  });

/** Only the phone's settings can let the backup see the photos now. */
export const showPermissionsAlert = () =>
  showAlert({
    title: t('photo-access-needed'),
    message: t(
      isAndroidSdk34OrAbove ? 'photo-access-needed-messaging-android-sdk-34' : 'photo-access-needed-messaging',
      {
        productName: DEFAULT_DEVICE_NAME,
      },
    ),
    approveLabel: t('go-to-settings'),
    action: goToSettings,
  });
