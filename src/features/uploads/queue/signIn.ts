// Tells the engine who is signed in, and which box their uploads go to.
import { select, take } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { AUTH0_CLIENT_ID, AUTH0_DOMAIN, CLOUD_CONFIG_SERVICE_URL, DEFAULT_DEVICE_NAME } from '@/config/constants';
import { IS_DEV_OR_QA, IS_QA } from '@/config/flags';
import { getDeviceInfo } from '@/config/phone';
import { t } from '@/i18n/t';
import { sendToSumo } from '@/net/logs/collector';
import { transfers } from '@/platform/transfers';
import { succeeded } from '@/store/requests/outcomes';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import { accepts } from '@/store/workflows/watch';

export const getNoticeTexts = () => ({
  notificationTitle: t('notification-title', { productName: DEFAULT_DEVICE_NAME }),
  stoppedNotificationTitle: t('backup-read-only-alert-title'),
  stoppedNotificationBody: t('backup-read-only-alert-message'),
  stoppedManualNotificationTitle: t('upload-403-alert-title'),
  stoppedManualNotificationBody: t('upload-403-alert-message'),
  failedManualNotificationTitle: t('error-uploading'),
  folderNotFoundNotificationBody: t('destination-folder-not-found'),
  deviceFullNotificationBody: t('cirrova-extension.device-full-message'),
  stoppedNotificationOk: t('ok'),
  rootNotFoundNotificationTitle: t('backup-root-not-found-alert-title'),
  rootNotFoundNotificationBody: t('backup-root-not-found-alert-message'),
});

/** Of a credential the record tells only whether it was there. */
function logMissing(parentFnName: string, phase: 0 | 1, values: Readonly<Record<string, unknown>>) {
  if (!IS_DEV_OR_QA) return;
  const flags = Object.fromEntries(Object.entries(values).map(([name, value]) => [name, !!value]));
  const told = phase === 0 || IS_QA ? flags : values;
  sendToSumo({ operation: 'HVTransferManager.failed', parentFnName, phase, ...told })?.catch(() => {});
}

export function* setConfigHVTransferManager(parentFnName: string) {
  const state = yield* select((all: RootState) => all);
  const deviceInfo = getDeviceInfo();
  const clientUUID = deviceInfo.uniqueId;
  const userID = selectors.getUserId(state);
  const token = selectors.getToken(state);
  const refreshToken = selectors.getRefreshToken(state);
  if (!clientUUID || !userID || !token || !refreshToken)
    return logMissing(parentFnName, 0, { clientUUID, deviceInfo, refreshToken, token, userID });

  const common = {
    auth0Domain: AUTH0_DOMAIN,
    clientId: AUTH0_CLIENT_ID,
    configServiceUrl: CLOUD_CONFIG_SERVICE_URL,
    refreshToken,
    userID,
  };
  if (isIOS) return transfers.login({ ...common, auth0IdToken: token, clientUUID }, {});

  const addresses = {
    authUrl: selectors.getAuthService(state),
    deviceId: selectors.getSelectedDeviceId(state),
    deviceNetworkUrl: selectors.getDeviceNetworkUrl(state),
    deviceServiceUrl: selectors.getDeviceService(state),
  };
  if (!Object.values(addresses).every(Boolean)) return logMissing(parentFnName, 1, addresses);
  transfers.login(
    { ...common, ...addresses, isDeviceHashSupported: selectors.isDeviceHashAvailable(state) },
    deviceInfo,
  );
  transfers.setNotificationOptions(getNoticeTexts());
}

export function* setManualUploadDeviceId() {
  const deviceId = yield* select(selectors.getSelectedDeviceId);
  if (deviceId) transfers.setManualUploadDeviceId(deviceId);
}

/** Who is quicker than the list of their boxes means the one that it tells of. */
export function* untilBoxIsKnown() {
  if (!(yield* select(selectors.getSelectedDeviceId))) yield* take(accepts(succeeded({ path: 'devices' })));
}
