// A box on Wi-Fi has its signal checked now and then, while the app is in use. The queued records are the clock for it.
import { PERSIST_LOGS_COUNT_TO_CHECK_RSSI } from '@/config/constants';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import { getWifiData } from '@/store/selectors';

let records = 0;
let memo = { checkDeviceRssiTimestamp: 0, minRssiAlertTimeout: 0 };

export function getWifiDataAndMemoize() {
  if (!memo.checkDeviceRssiTimestamp || !memo.minRssiAlertTimeout) {
    const { checkDeviceRssiTimestamp, minRssiAlertTimeout } = getWifiData(store.getState());
    memo = { checkDeviceRssiTimestamp, minRssiAlertTimeout };
  }
  return memo;
}

/** Whoever checks the signal calls this first, which keeps the trigger quiet until the next check is due. */
export function updateMemoizedCheckRssiTimestamp() {
  memo = { ...memo, checkDeviceRssiTimestamp: getWifiData(store.getState()).checkDeviceRssiTimestamp };
}

export function checkRssiLevel() {
  const { checkDeviceRssiTimestamp, minRssiAlertTimeout } = getWifiDataAndMemoize();
  if (Date.now() - checkDeviceRssiTimestamp > minRssiAlertTimeout)
    store.dispatch(settingsActions.onCheckDeviceRssiLevel());
}

export function countTowardsRssiCheck() {
  records = (records + 1) % PERSIST_LOGS_COUNT_TO_CHECK_RSSI;
  if (records === 0) checkRssiLevel();
}

/** The name of a network without the band that routers append to it. */
const removeSuffix = (name: string) => name.toLowerCase().replace(/(.)(5g|2\.4g|5|2\.4)$/, '$1');

/** Whether two names are likely to be those of one router. */
export const isSsidMatch = (first?: string | null, second?: string | null) =>
  !!first &&
  !!second &&
  (first.startsWith(second) || second.startsWith(first) || removeSuffix(first) === removeSuffix(second));
