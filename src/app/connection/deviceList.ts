// The registry's list tells where a box is and whether it is online, so it is read again when either is in doubt.
import { call, delay, put, select } from 'typed-redux-saga';
import { CONNECTION_TYPE } from '@/config/constants';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { getSceneBeneathLock, isOpen } from '@/navigation/nav';
import { getUserDevices } from '@/net/endpoints/cloud/registry';
import { pingDeviceUrls } from '@/net/endpoints/deviceState';
import { timeoutWrapper } from '@/net/http/errors';
import { leaveOutdatedAddress } from '@/net/http/relay';
import { store } from '@/store/access';
import type { RequestMeta } from '@/store/actions/app/requests';
import { session } from '@/store/actions/app/session';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentDeviceID,
  getCurrentDeviceObjectOrFalse,
  getDeviceIdViaLocalAttachment,
  getDeviceServiceCredentials,
  getIsDeviceMigrating,
  getSelectedDeviceConnectionStatus,
  getSelectedDeviceConnectionType,
  getSelectedDeviceURL,
  getToken,
} from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { SESSION } from '@/store/types/app/session';

const OFFLINE_RECHECK = 10_000;

const ACCESS_POINT_SCENES: readonly SceneKey[] = [sceneKeys.zephSoftApOnboarding, sceneKeys.uploadDeviceLogs];

/** These scenes keep the phone in the box's own Wi-Fi, from which nothing else can be reached. */
export const isOnAccessPoint = () => ACCESS_POINT_SCENES.includes(getSceneBeneathLock());

const findDevice = (devices: readonly DeviceRecord[], id: string) => devices.find(({ deviceId }) => deviceId === id);

/** Asks for the boxes of the signed-in person. The meta decides what follows from the answer. */
export function* readDevices(msgid: string, meta: RequestMeta, read = getUserDevices) {
  const { deviceUrl = '', idToken, userId } = yield* select(getDeviceServiceCredentials);
  if (!idToken || !userId) return undefined;
  const newDeviceId = yield* select(getDeviceIdViaLocalAttachment);
  const wasOffline = (yield* select(getSelectedDeviceConnectionStatus)) === false;
  const call = [read, deviceUrl, userId, idToken, msgid] as const;
  return yield* requestSequence(call, { ...meta, newDeviceId, wasOffline });
}

/** In ms. Whatever is asked at an address that swallows it waits for half a minute and more. */
const ANSWER_AWAITED = 1000;

async function answersDirectly(deviceId: string) {
  const state = store.getState();
  const [url, urlType] = [getSelectedDeviceURL(state), getSelectedDeviceConnectionType(state)];
  if (!url || !urlType || urlType === CONNECTION_TYPE.PROXY) return false;
  const ping = pingDeviceUrls(url, getToken(state) ?? '', SESSION.UPDATE_DEVICE);
  return (await timeoutWrapper(ANSWER_AWAITED, ping).catch(() => undefined))?.id === deviceId;
}

/** A box that answers at home is there, also while its way to the relay is cut. */
const readReachable: typeof getUserDevices = async (...call) => {
  const devices = await getUserDevices(...call);
  const selected = findDevice(devices, getCurrentDeviceID(store.getState()));
  if (!selected || selected.cloudConnected || !(await answersDirectly(selected.deviceId))) return devices;
  return devices.map((device) => (device === selected ? { ...device, cloudConnected: true } : device));
};

/** Brings the stored list up to date, and does none of what a sign-in does with it. */
export function* updateDevices() {
  if (isOnAccessPoint()) return;
  const meta = { activity: SESSION.UPDATE_DEVICE, path: 'updateDevice' };
  return yield* readDevices(SESSION.UPDATE_DEVICE, meta, readReachable);
}

/** A box may have moved since its address was chosen. */
export function* checkNewDeviceUrl(devices: readonly DeviceRecord[]) {
  const device = findDevice(devices, yield* select(getCurrentDeviceID));
  if (device) yield* call(leaveOutdatedAddress, device.network);
}

/** Asks the registry whether the selected box is online, and says which it is. */
export function* checkCurrentDeviceOffline() {
  if (yield* select(getIsDeviceMigrating)) return false;
  const activity = SESSION.CHECK_ONLINE_DEVICE;
  const list = yield* readDevices(`${activity}_devices`, { activity, path: 'devices' }, readReachable);
  if (!hasSucceeded(list) || list.payload.length === 0) return false;

  const cloudConnected = findDevice(list.payload, yield* select(getCurrentDeviceID))?.cloudConnected;
  if (cloudConnected === false) yield* put(session.onDeviceDetectedOffline(false));
  if (cloudConnected) {
    yield* checkNewDeviceUrl(list.payload);
    yield* put(session.onDeviceDetectedOnline(true));
  }
  return list.payload;
}

/** Gives a box that seems offline a moment to come back, and then asks. So does whoever waits to be let into another. */
export function* pingDevice() {
  yield* delay(OFFLINE_RECHECK);
  const device = yield* select(getCurrentDeviceObjectOrFalse);
  const isOffline = device && !device.cloudConnected;
  if (isOffline || isOpen(sceneKeys.attachmentStatus)) yield* checkCurrentDeviceOffline();
}

export function* deviceUpdate({ payload = [] }: { readonly payload?: readonly DeviceRecord[] }) {
  const device = findDevice(payload, yield* select(getCurrentDeviceID));
  if (device && !device.cloudConnected) yield* pingDevice();
}
