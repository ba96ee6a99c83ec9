import { call, select } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { DEFAULT_DEVICE_NAME as productName } from '@/config/products';
import { sceneKeys } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { getSceneBeneathLock } from '@/navigation/nav';
import { getSSID } from '@/platform/network-info';
import { transfers } from '@/platform/transfers';
import { getCurrentAppState, isConnectedOverWifi } from '@/store/selectors';
import { isBoxNetwork } from './approach';

const BOX_FOUND_NOTICE = 400;

/** Calls a person back from the settings of iOS once they have joined the box's own Wi-Fi there. */
export function* checkSoftApWiFiName() {
  if (!isIOS || !(yield* select(isConnectedOverWifi)) || getSceneBeneathLock() !== sceneKeys.zephSoftApOnboarding)
    return;
  if (!isBoxNetwork(yield* call(getSSID)) || (yield* select(getCurrentAppState)) === 'active') return;
  const title = t('zeph.zeph-soft-ap-device-found-notif-title', { productName });
  const message = t('zeph.zeph-soft-ap-device-found-notif-msg', { productName });
  transfers.scheduleLocalNotification(title, message, { productName }, BOX_FOUND_NOTICE);
}
