// All that the share extension has to say. Whatever the answer, the extension ends with it.
import { type AlertOptions, showAlert } from '@/components/prompts/showAlert';
import { DEFAULT_DEVICE_NAME } from '@/config/constants';
import { t } from '@/i18n/t';
import { permissions } from '@/platform/permissions';
import { shareExtension } from '@/platform/share-extension';

/**
 * Keeps the part of a key after the prefix: 'cirrova-extension.ok' gives 'ok', and keys without
 * the prefix drop out of the union. A misspelt name thus fails to compile.
 */
type Below<Key> = Key extends `cirrova-extension.${infer Name}` ? Name : never;
type Text = Exclude<Below<Parameters<typeof t>[0]>, 'uploading-left'>;

const text = (key: Text) => t(`cirrova-extension.${key}`, { productName: DEFAULT_DEVICE_NAME });

/** For the answer to an alert, which may come late: ends the share that is open now, and none that has come since. */
export function endOfShare() {
  // Remembered when the alert appears, not when it is answered. If share 1 raised it and share 2
  // is open by the answer, the two differ and nothing closes.
  const share = shareExtension.current();
  return () => {
    if (shareExtension.current() === share) shareExtension.close();
  };
}

/**
 * Works in two steps: the table below fixes the keys once, and the texts and the open share are
 * read only when the alert is raised. The extra buttons are spread last, so they override the
 * defaults.
 */
const ending = (title: Text, message?: Text, buttons?: (end: () => void) => AlertOptions) => () => {
  const end = endOfShare();
  showAlert({
    title: text(title),
    message: message && text(message),
    approveLabel: text('ok'),
    noCancelButton: true,
    isOfShare: true,
    action: end,
    ...buttons?.(end),
  });
};

const wayToSettings = (end: () => void): AlertOptions => ({
  approveLabel: t('go-to-settings'),
  cancelAction: end,
  action() {
    // A failure to open the settings is swallowed, and the share ends without waiting for them.
    permissions.openSettings().catch(() => {});
    end();
  },
});

export const ALERT = {
  NOT_LOGGED_IN: ending('upload-sign-in-required-title', 'upload-error-not-logged-in'),
  NO_INTERNET: ending('offline-title', 'offline'),
  DEVICE_OFFLINE: ending('device-offline-title', 'device-offline'),
  PERMISSION_DENIED: ending('permission-denied-title', 'permission-denied', wayToSettings),
  PHONE_FULL: ending('upload-error-title', undefined, () => ({ message: t('storage-is-full') })),
  APP_NOT_SUPPORTED: ending('upload-error-title', 'app-not-supported'),
  DEVICE_FULL: ending('device-full-title', 'device-full-message'),
  UPLOAD_ERROR: ending('upload-error-title', 'upload-error'),
  ERROR_OCCURRED: ending('error-occurred-title', 'error-occurred'),
  UPLOAD_COMPLETED: ending('upload-complete'),
};
