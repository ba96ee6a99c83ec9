// Keeps the box enrolled for updates, raises the card when its software is too old, and reads for the helper.
import { call, delay, put, race, select, take } from 'typed-redux-saga';
import { isCurrentApiVersionCorrect, MIN_API_VERSION_FW_UPDATE_HELPER } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { getDeviceOtaDetails, setDeviceOtaStatus, setDeviceToOtaBucket } from '@/net/endpoints/cloud/firmware';
import { getDeviceInfoById } from '@/net/endpoints/cloud/registry';
import { sendFuhLogs } from '@/net/logs/records';
import type { ActionOf } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import { settingsActions } from '@/store/actions/app/settings';
import { firmware } from '@/store/actions/box/devices';
import { anyOf } from '@/store/match';
import { RESETS } from '@/store/memory';
import { hasSucceeded, succeeded, wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentDeviceID,
  getDeviceApiVersion,
  getDeviceOwnerAccess,
  getDeviceService,
  getIsDeviceIdSentToOTABucket,
  getIsFirmwareUpgradeNeededModalVisible,
  getIsOnline,
  getOTAUrl,
  getOtaSentVersion,
  getToken,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { FIRMWARE } from '@/store/types/box/devices';
import { latest } from '@/store/workflows/watch';

const PING_PAUSE = 10_000;
const PING_TRIES = 3;

const getAccess = (state: RootState) => ({
  deviceId: getCurrentDeviceID(state) ?? '',
  token: getToken(state) ?? '',
  registry: getDeviceService(state) ?? '',
  ota: getOTAUrl(state) ?? '',
});

function* readDevice(activity: string, path: string) {
  const { registry, deviceId, token } = yield* select(getAccess);
  const meta = { activity, currentDeviceId: deviceId, path };
  return yield* request(activity, [getDeviceInfoById, registry, deviceId, token, activity], meta);
}

function* getOtaDeviceStatus() {
  const { ota, deviceId, token } = yield* select(getAccess);
  const activity = FIRMWARE.GET_DEVICE_OTA_INFO_BY_ID;
  const meta = { activity, deviceId, path: 'getDeviceOtaDetails' };
  return yield* request(activity, [getDeviceOtaDetails, ota, deviceId, token, activity], meta);
}

/** The helper cannot go on without what was to be read. The card comes back in its place. */
function* closeHelper(read: string, step: number, { type, meta }: ActionRecord<string, unknown, object>) {
  sendFuhLogs(`${read}Errored`, { error: 'error' in meta ? meta.error : undefined, type });
  sendFuhLogs(`onHideFirmwareUpgradeHelperFromSubroutine${step}`);
  yield* put(firmware.onHideFirmwareUpgradeHelper());
}

function* getDeviceInfoByIdSubroutine() {
  const device = yield* readDevice(FIRMWARE.GET_DEVICE_INFO_BY_ID, 'getDeviceInfoById');
  sendFuhLogs('getDeviceInfoById', { cloudConnected: device.payload?.cloudConnected, type: device.type });
  if (!hasSucceeded(device)) return yield* closeHelper('getDeviceInfoById', 3, device);

  const update = yield* getOtaDeviceStatus();
  sendFuhLogs('getOtaDeviceStatus', { otaStatus: update.payload?.data, type: update.type });
  if (!hasSucceeded(update)) return yield* closeHelper('getOtaDeviceStatus', 2, update);
  const status = update.payload?.data?.status;
  // A full box is the likeliest reason for these.
  if (status === 'unzipFail' || status === 'downloadFail') yield* put(action(FIRMWARE.GET_STORAGE));
}

/** Waits for the box to come back after its restart. */
function* getPingDeviceInfoByIdSubroutine() {
  for (let tries = 0; tries < PING_TRIES; tries++) {
    yield* delay(PING_PAUSE);
    const { payload: device, type } = yield* readDevice(FIRMWARE.PING_GET_DEVICE_INFO_BY_ID, 'pingGetDeviceInfoById');
    sendFuhLogs('getPingDeviceInfoByIdAfterReboot', { cloudConnected: device?.cloudConnected, type });
    if (device?.cloudConnected !== true) {
      sendFuhLogs(device ? 'retryGetPingDeviceInfoById' : 'retryGetPingDeviceInfoByIdOnError');
      continue;
    }
    const update = yield* getOtaDeviceStatus();
    if (!hasSucceeded(update)) return yield* closeHelper('getPingOtaDeviceStatus', 1, update);
    return sendFuhLogs('getPingOtaDeviceStatus', { otaStatus: update.payload?.data, type: update.type });
  }
  yield* delay(PING_PAUSE);
  sendFuhLogs('onPingDeviceInfoByIdNotFound', { attempts: PING_TRIES });
  yield* put(firmware.onPingDeviceInfoByIdNotFound());
}

/** A read that failed after the helper had gone would raise the card again, perhaps for another box. */
const whileHelperShows = (worker: () => Generator) =>
  function* () {
    yield* race([take([...RESETS, FIRMWARE.HIDE_FW_UPGRADE_HELPER, FIRMWARE.CLEAR_STATE]), call(worker)]);
  };

function* changeDeviceOtaStatus({ payload: { status } }: ActionOf<typeof FIRMWARE.CHANGE_DEVICE_OTA_STATUS>) {
  const { ota, deviceId, token } = yield* select(getAccess);
  if (!deviceId || !status || !token || !(yield* select(getIsOnline))) return;
  const activity = FIRMWARE.CHANGE_DEVICE_OTA_STATUS;
  const toVersion = yield* select(getOtaSentVersion);
  const meta = { activity, deviceId, path: 'setDeviceOtaStatus' };
  const outcome = yield* request(
    activity,
    [setDeviceOtaStatus, ota, deviceId, token, status, toVersion, activity],
    meta,
  );
  if (wasCancelled(outcome)) return;
  const isTaken = (outcome.payload as { error?: unknown } | undefined)?.error === null;
  sendFuhLogs(isTaken ? 'changeDeviceOtaStatusSuccess' : 'changeDeviceOtaStatusError', { status });
}

/** Asked for by an action, it enrols the box even if this phone has done so before. */
export function* addCurrentDeviceToOTA(asked?: ActionRecord) {
  const { registry, deviceId, token } = yield* select(getAccess);
  if (!deviceId || !(yield* select(getDeviceOwnerAccess)) || !(yield* select(getIsOnline))) return;
  if (!asked && (yield* select(getIsDeviceIdSentToOTABucket))[deviceId]) return;
  const activity = FIRMWARE.ADD_DEVICE_TO_OTA_BUCKET;
  const meta = { activity, currentDeviceId: deviceId };
  const outcome = yield* requestSequence([setDeviceToOtaBucket, registry, deviceId, token, activity], meta);
  if (hasSucceeded(outcome)) yield* put(settingsActions.onDeviceIdSentToOTABucket(deviceId));
}

/** The box may have been updated while the person was away or had the helper open. No card comes up while that goes on. */
function* withdrawCard() {
  const isUpdated = isCurrentApiVersionCorrect(yield* select(getDeviceApiVersion), MIN_API_VERSION_FW_UPDATE_HELPER);
  if (isUpdated && (yield* select(getIsFirmwareUpgradeNeededModalVisible)))
    yield* put(firmware.onToggleFirmwareUpgradeNeededCard(false));
}

export function* checkAutoUpdateDeviceStatus() {
  const currentDeviceId = yield* select(getCurrentDeviceID);
  if (IS_PVO || !currentDeviceId || !(yield* select(getDeviceOwnerAccess))) return;
  const deviceApiVersion = yield* select(getDeviceApiVersion);
  if (isCurrentApiVersionCorrect(deviceApiVersion, MIN_API_VERSION_FW_UPDATE_HELPER)) return yield* withdrawCard();
  sendFuhLogs('showFuhBanner', { currentDeviceId, deviceApiVersion, isCurrApiVersionActual: false });
  yield* put(firmware.onToggleFirmwareUpgradeNeededCard(true));
}

export const firmwareWatchers = [
  latest(FIRMWARE.GET_DEVICE_INFO_BY_ID, whileHelperShows(getDeviceInfoByIdSubroutine)),
  latest(FIRMWARE.PING_GET_DEVICE_INFO_BY_ID, whileHelperShows(getPingDeviceInfoByIdSubroutine)),
  latest(FIRMWARE.CHANGE_DEVICE_OTA_STATUS, changeDeviceOtaStatus),
  latest(succeeded({ activity: SETTINGS.REFRESHING, path: 'devices' }), checkAutoUpdateDeviceStatus),
  latest(anyOf(succeeded({ activity: SESSION.UPDATE_DEVICE }), FIRMWARE.HIDE_FW_UPGRADE_HELPER), withdrawCard),
  latest(SETTINGS.ADD_DEVICE_TO_OTA_BUCKET, addCurrentDeviceToOTA),
];
