// What a person is told when a box cannot join a network, or the phone loses the box.
import { showAlert } from '@/components/prompts/showAlert';
import { DEVICE_NAME_ZEPH } from '@/config/constants';
import { t } from '@/i18n/t';
import type { ConnectionInfoRecord, ZephAccessPoint } from '../link/formats';

export const WRONG_PASSWORD = '-1001';

/** Below this level a network is weak. */
export const MEDIUM_SIGNAL = 3;

const REFUSALS = {
  '-1002': 'zeph.error-invalid-ssid',
  '-1003': 'zeph.error-connection-takes-too-long',
  '-1004': 'zeph.error-failed-to-connect-to-wifi',
  '-1005': 'zeph.error-cloud-unreachable',
} as const;

const productName = DEVICE_NAME_ZEPH;

const tell = (title: string, message: string, action?: () => void) =>
  showAlert({ title, message, action, noCancelButton: true, cancelable: true });

/** A code that is not known gets no alert. */
export function explainRefusal({ errorCode, name }: ConnectionInfoRecord, sentName: string): void {
  if (errorCode === WRONG_PASSWORD) {
    tell(t('zeph.error-wrong-password'), t('zeph.error-wrong-password-didnt-work', { wifiName: sentName }));
  } else if (Object.hasOwn(REFUSALS, errorCode)) {
    const key = REFUSALS[errorCode as keyof typeof REFUSALS];
    const values = { wifiName: name || t('zeph.wifi'), productName };
    tell(t(key), t(`${key}-msg`, values));
  }
}

export const explainUnknownFailure = (contactSupport: () => void) =>
  tell(t('zeph.error-unhandled'), t('zeph.error-unhandled-msg', { productName }), contactSupport);

export const explainLostBox = (searchAgain: () => void) =>
  showAlert({
    title: t('zeph.device-disconnected'),
    message: t('zeph.device-disconnected-msg'),
    approveLabel: t('zeph.device-disconnected-search'),
    action: searchAgain,
    noCancelButton: true,
  });

/** Takes a network, unless the box cannot use it, or it is weak and the person thinks better of it. */
export function confirmNetwork({ notSupported, rssi }: ZephAccessPoint, take: () => void): void {
  if (notSupported) {
    const message = t('zeph.wep-is-not-supported-message', { productName });
    showAlert({ title: t('zeph.wep-is-not-supported-title'), message, cancelable: true });
  } else if (rssi < MEDIUM_SIGNAL) {
    const message = t('zeph.are-you-sure-msg');
    showAlert({ title: t('zeph.are-you-sure-title'), message, cancelable: true, action: take });
  } else take();
}
