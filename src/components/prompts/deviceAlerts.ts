// What is said before a switch to another box or a sign-out, and about a box that cannot be reached or used any more.
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import { getIsManualUploadGoingOn, getNameInFront } from '@/store/selectors';
import { type AlertOptions, showAlert } from './showAlert';

/** The box has been erased, or its owner has removed the person. */
export const showAccessEndedAlert = (device: { readonly name?: string } = {}, wasBackedUpTo = false) =>
  showAlert({
    title: t('access-ended', { deviceName: device.name || DEFAULT_DEVICE_NAME }),
    message: wasBackedUpTo ? t('access-ended-backup') : undefined,
    noCancelButton: true,
    cancelable: true,
  });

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

/** Asks about the box of the page. Whoever has several, perhaps far away, reads first which of them is meant. */
export const askAboutBox = (question: AlertOptions) =>
  showAlert({
    ...question,
    title: getNameInFront(store.getState()) + question.title,
    isOfBox: true,
    cancelable: true,
  });
