// What the pages of a box ask for: its name, its details, and to be erased.
import { all, call, delay, fork, put, race, select, take } from 'typed-redux-saga';
import { showAccessEndedAlert } from '@/components/prompts/deviceAlerts';
import { showAlert } from '@/components/prompts/showAlert';
import { SWITCH_DEVICE } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { getUserDevices, performUpdateDeviceName } from '@/net/endpoints/cloud/registry';
import {
  fetchDeviceStorageCapacity,
  getDeviceInfo,
  performFactoryResetDevice,
  performUpdateDeviceDiskMode,
} from '@/net/endpoints/deviceState';
import { statusOf, writeOrLook } from '@/net/http';
import { NO_REPLY } from '@/net/http/errors';
import { bleLogs } from '@/net/logs/records';
import { inTurn } from '@/storage/inTurn';
import { type ActionOf, actions } from '@/store/actions';
import { hasErrored, hasSucceeded, succeeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentDeviceID,
  getCurrentDeviceObject,
  getDeviceId,
  getDeviceServiceCredentials,
  getDevices,
  getIsPipEnabled,
  getSelectedDeviceConnectionStatus,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { FIRMWARE } from '@/store/types/box/devices';
import { every, latest } from '@/store/workflows/watch';
import { ONLY_ANSWER_AWAITED } from '../connection/addressChoice';
import { updateDevices } from '../connection/deviceList';
import { endBackupTo } from '../session/selection';
import { getBoxAccess } from './power';

// In milliseconds.
const WIFI_CHANGE = 2_000;
const SWITCH_SHOWN = 6_000;
const BEFORE_DEVICE_PAGE = 2_000;

const FACTORY_RESET = { activity: SETTINGS.UPDATE_DEVICE_STATUS, path: 'factoryReset' };
const FACTORY_RESET_ID = `${FACTORY_RESET.activity}_${FACTORY_RESET.path}`;

const { drafts, onBoarding, session, ui } = actions;

/** The current box goes first, because the one chosen in the settings stays behind when the person switches boxes. */
export const getManagedDeviceId = (state: RootState) => getCurrentDeviceID(state) || getDeviceId(state) || '';

function* updateDeviceName({ payload: name }: { readonly payload: string }) {
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const deviceId = yield* select(getManagedDeviceId);
  const activity = SETTINGS.DEVICE_NAME_UPDATED;
  const rename = () => performUpdateDeviceName(deviceUrl, deviceId, idToken, name, activity);
  // A slow first name would else win over the second.
  const renameInTurn = () => inTurn(`name ${deviceId}`, () => writeOrLook(rename, rename));
  const outcome = yield* requestSequence([renameInTurn], { activity });
  if (!wasCancelled(outcome)) yield* put(drafts.onAnswer(`name ${deviceId}`, name, hasSucceeded(outcome)));
}

/**
 * An erased box belongs to nobody, so the registry lists it no longer. It restarts at once, and the registry may learn of
 * it later: only a box that still runs has not begun. Where nothing tells, the failure is that of a box without an answer.
 */
function* getErasing(erase: () => Promise<unknown>) {
  const { deviceUrl = '', idToken = '', userId = '' } = yield* select(getDeviceServiceCredentials);
  const { base, token } = yield* select(getBoxAccess);
  const erased = yield* select(getCurrentDeviceID);
  const isListed = async () => {
    const boxes = await getUserDevices(deviceUrl, userId, idToken, FACTORY_RESET_ID);
    return boxes.some(({ deviceId }) => deviceId === erased);
  };
  const isRunning = () =>
    getDeviceInfo(base, token, FACTORY_RESET_ID).then(
      ({ boot }) => boot?.type === 'none',
      (failure) => statusOf(failure) === 500,
    );

  let mayHaveBegun = false;
  async function look() {
    mayHaveBegun = true;
    if (!(await isListed())) return true;
    if (!(await isRunning())) throw new Error(NO_REPLY);
    mayHaveBegun = false;
  }
  return () =>
    writeOrLook<unknown>(erase, look).catch((failure) => {
      throw mayHaveBegun ? new Error(NO_REPLY) : failure;
    });
}

function* factoryResetDevice({ payload: diskMode }: ActionOf<typeof SETTINGS.FACTORY_RESET_DEVICE>) {
  const { base, token } = yield* select(getBoxAccess);
  const hasConsent = !!(yield* select(getIsPipEnabled));
  const erase = () =>
    diskMode
      ? performUpdateDeviceDiskMode(base, token, diskMode, FACTORY_RESET_ID)
      : performFactoryResetDevice(base, token, FACTORY_RESET_ID);
  const outcome = yield* requestSequence([yield* getErasing(erase)], FACTORY_RESET);
  if (!diskMode && hasSucceeded(outcome)) yield* call(bleLogs, 'FACTORY_RESET_DEVICE', {}, -1, hasConsent);
}

function* logoutOnFactoryReset() {
  const userId = (yield* select(getUserId)) ?? '';
  const erased = yield* select(getCurrentDeviceObject);
  const isOnly = (yield* select(getDevices)).length === 1;
  if (isOnly) yield* put(onBoarding.onClearFtueForUser(userId));
  const wasBackedUpTo = yield* endBackupTo(yield* select(getCurrentDeviceID));
  yield* all([take(SESSION.LOGOUT_CLEAR_STATE), put(session.onLogout())]);
  // Without another box the first run comes again, and offers the backup.
  if (wasBackedUpTo && !isOnly) showAccessEndedAlert(erased, true);
}

const showLostConnectionToast = () =>
  showAlert({
    title: t('zeph.error-connect-cirrova-wireless-toast-title'),
    message: t('zeph.error-connect-cirrova-wireless-toast-message'),
    approveLabel: t('okay'),
    noCancelButton: true,
    cancelable: true,
  });

function* getDeviceDetailedSettings({ type }: { readonly type: string }) {
  const hasChangedWifi = type === SESSION.UPDATE_CURRENT_DEVICE_WIFI_NAME;
  if (hasChangedWifi) {
    yield* fork(updateDevices);
    yield* delay(WIFI_CHANGE);
  }
  const { base, token } = yield* select(getBoxAccess);
  if (!token) return;
  const activity = SETTINGS.GET_DEVICE_DETAILED_INFO;
  const outcome = yield* requestSequence([fetchDeviceStorageCapacity, base, token, activity, true], {
    activity,
    path: activity,
  });
  // A box that is joining another network is expected to be silent.
  if (hasErrored(outcome) && !hasChangedWifi) yield* call(showLostConnectionToast);
}

export function* getDeviceStorageCapacity() {
  const { base, token } = yield* select(getBoxAccess);
  const activity = SETTINGS.GET_DEVICE_STORAGE_CAPACITY;
  return yield* requestSequence([fetchDeviceStorageCapacity, base, token, activity], {
    activity,
    path: 'getDeviceStorageCapacity',
  });
}

function* getCapacityForUpgrade() {
  if (yield* select(getSelectedDeviceConnectionStatus)) yield* getDeviceStorageCapacity();
}

/** The registry may still call a box connected that has just fallen silent. */
function* isAnswering() {
  const { answer } = yield* race({ answer: call(getDeviceStorageCapacity), isLate: delay(ONLY_ANSWER_AWAITED) });
  return !!answer && hasSucceeded(answer);
}

function* onDeviceSwitchedMassage({ payload }: ActionOf<typeof SETTINGS.DEVICE_SWITCHED>) {
  const { navToSettings } = payload;
  yield* put(ui.onDeviceSwitched(SWITCH_DEVICE.SPINNER));
  yield* delay(SWITCH_SHOWN + (navToSettings ? BEFORE_DEVICE_PAGE : 0));
  if (!(yield* select(getUserId))) return;
  const isCelebrated = !navToSettings && !IS_PVO && (yield* isAnswering());
  yield* put(ui.onDeviceSwitched(isCelebrated ? SWITCH_DEVICE.DIALOG : SWITCH_DEVICE.DONE));
  if (navToSettings) navToScene('device', { fromDrawerMenu: true });
}

export const deviceSettingsWatchers = [
  every(SETTINGS.DEVICE_NAME_UPDATED, updateDeviceName),
  latest(SETTINGS.FACTORY_RESET_DEVICE, factoryResetDevice),
  every(succeeded(FACTORY_RESET), logoutOnFactoryReset),
  latest([SETTINGS.GET_DEVICE_DETAILED_INFO, SESSION.UPDATE_CURRENT_DEVICE_WIFI_NAME], getDeviceDetailedSettings),
  latest([FIRMWARE.SHOW_FW_UPGRADE_HELPER, FIRMWARE.GET_STORAGE], getCapacityForUpgrade),
  latest(SETTINGS.DEVICE_SWITCHED, onDeviceSwitchedMassage),
];
