// What is said before a switch to another box or a sign-out, and about a box that cannot be reached.
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import { getIsManualUploadGoingOn } from '@/store/selectors';
import { showAlert } from './showAlert';

/** For when `getIsManualUploadGoingOn`: the switch would end those uploads, so it waits for a yes. */
export const showSwitchDevicePrompt = (deviceId: string, navToSettings?: boolean) =>
  showAlert({
    title: t('upload-device-title', { productName: DEFAULT_DEVICE_NAME }),
    message: t('upload-device-message'),
    approveLabel: t('upload-device-approve'),
    cancelButtonLabel: t('upload-device-cancel'),
    action: () => store.dispatch(settingsActions.switchDevice({ deviceId }, navToSettings)),
    cancelable: true,
  });

/** What a question about signing out says: that would end those uploads too. */
export const withUploadWarning = (question: string) =>
  getIsManualUploadGoingOn(store.getState()) ? `${question}\n\n${t('sign-out-upload-message')}` : question;

export const showCannotConnectAlert = () =>
  showAlert({
    title: t('zeph.error-connection-takes-too-long'),
    message: t('cannot-connect-to-device-text1'),
    noCancelButton: true,
  });
