// The registry's list tells where a box is and whether it is online, so it is read again when either is in doubt.
import { call, delay, put, select } from 'typed-redux-saga';
import { CONNECTION_TYPE, devicePingableAccessUrlTypes } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { isOpen } from '@/navigation/nav';
import { getUserDevices, relayAnswers } from '@/net/endpoints/cloud/registry';
import { pingDeviceUrls } from '@/net/endpoints/deviceState';
import { statusOf, timeoutWrapper, UNAVAILABLE } from '@/net/http/errors';
import { leaveOutdatedAddress } from '@/net/http/relay';
import { store } from '@/store/access';
import { network } from '@/store/actions/app/connection';
import type { RequestMeta } from '@/store/actions/app/requests';
import { session } from '@/store/actions/app/session';
import { chooseDevice, isApproved } from '@/store/deviceAccess';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getAvailableDeviceConnections,
  getCurrentDeviceID,
  getCurrentDeviceObjectOrFalse,
  getDeviceIdViaLocalAttachment,
  getDeviceServiceCredentials,
  getDevices,
  getIsBoxAtWork,
  getIsDeviceMigrating,
  getSelectedDeviceConnectionStatus,
  getSessionId,
  getToken,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceRecord } from '@/store/state/box/devices';
import { SESSION } from '@/store/types/app/session';
import {
  ANSWER_AWAITED,
  canLeadToBox,
  getTimeToAnswer,
  isOnAccessPoint,
  ONLY_ANSWER_AWAITED,
  PING,
} from './addressChoice';

const OFFLINE_RECHECK = 10_000;

const findDevice = (devices: readonly DeviceRecord[], id: string) => devices.find(({ deviceId }) => deviceId === id);

/** A box at work refuses, and tells no id. Whoever does so at an address of the selected one is taken for it. */
const isSelectedAtWork = (state: RootState, id: string) => id === getCurrentDeviceID(state) && getIsBoxAtWork(state);

/** True as soon as one of them says so, and false once all have said no. */
function isAny(answers: readonly (Promise<boolean> | undefined)[]) {
  const atLast = Promise.all(answers).then((all) => all.includes(true));
  return Promise.race([atLast, ...answers.map(async (answer) => (await answer) || atLast)]);
}

/** Whether a box answers at one of its own addresses, or over the relay after all. */
function answersAnywhere(device: DeviceRecord) {
  const { deviceId, network: addresses } = device;
  const state = store.getState();
  const token = getToken(state) ?? '';
  const isThere = async (address: string) => {
    try {
      return (await pingDeviceUrls(address, token, PING)).id === deviceId;
    } catch (failure) {
      return statusOf(failure) === UNAVAILABLE && isSelectedAtWork(store.getState(), deviceId);
    }
  };
  const directly = devicePingableAccessUrlTypes
    .filter((urlType) => canLeadToBox(state, urlType))
    .flatMap((urlType) => addresses?.[urlType] ?? [])
    .map(isThere);
  return timeoutWrapper(ONLY_ANSWER_AWAITED, isAny([...directly, relayAnswers.get(device)])).catch(() => false);
}

function noteRelay(isPingDeviceSuccessful: boolean) {
  if (getAvailableDeviceConnections(store.getState()).proxyURL === isPingDeviceSuccessful) return;
  store.dispatch(network.onUrlTypePingDone({ urlType: CONNECTION_TYPE.PROXY, isPingDeviceSuccessful }));
}

/** The box has been called offline meanwhile. */
function tellLate(device: DeviceRecord, asker?: string) {
  const state = store.getState();
  if (getSessionId(state) !== asker || findDevice(getDevices(state), device.deviceId)?.cloudConnected !== false) return;
  if (device.deviceId === getCurrentDeviceID(state)) noteRelay(false);
  store.dispatch(session.onDevicePingedOnlineOverProxy([device]));
}

async function findAnywhere(device: DeviceRecord, limit: number) {
  if (device.cloudConnected || !isApproved(device)) return device;
  const state = store.getState();
  const found = { ...device, cloudConnected: true };
  const answer = answersAnywhere(device);
  const isThere = await timeoutWrapper(limit, answer).catch(() => undefined);
  if (isThere === undefined) void answer.then((isLate) => isLate && tellLate(found, getSessionId(state)));
  return isThere ? found : device;
}

/**
 * The registry only knows whether a box is at its relay, and learns that late. One that answers is there all the same, and so
 * may be the others when the home is cut off.
 */
const readReachable: typeof getUserDevices = async (...call) => {
  const devices = await getUserDevices(...call);
  const used = chooseDevice(devices, getCurrentDeviceID(store.getState()));
  if (!used) return devices;
  if (used.cloudConnected) {
    noteRelay(true);
    return devices;
  }
  const limit = getTimeToAnswer(store.getState());
  // The others may really be off, and nobody is to wait long for that.
  const found = await Promise.all(devices.map((each) => findAnywhere(each, each === used ? limit : ANSWER_AWAITED)));
  // What the relay has answered so far.
  const isRelayed = await Promise.race([relayAnswers.get(used), false]);
  if (findDevice(found, used.deviceId)?.cloudConnected) noteRelay(!!isRelayed);
  return found;
};

/** Asks for the boxes of the signed-in person. The meta decides what follows from the answer. */
export function* readDevices(msgid: string, meta: RequestMeta) {
  const { deviceUrl = '', idToken, userId } = yield* select(getDeviceServiceCredentials);
  if (!idToken || !userId) return undefined;
  const newDeviceId = yield* select(getDeviceIdViaLocalAttachment);
  const wasOffline = (yield* select(getSelectedDeviceConnectionStatus)) === false;
  const call = [readReachable, deviceUrl, userId, idToken, msgid] as const;
  return yield* requestSequence(call, { ...meta, newDeviceId, wasOffline });
}

/** Brings the stored list up to date, and does none of what a sign-in does with it. */
export function* updateDevices() {
  if (isOnAccessPoint()) return;
  const meta = { activity: SESSION.UPDATE_DEVICE, path: 'updateDevice' };
  return yield* readDevices(SESSION.UPDATE_DEVICE, meta);
}

/** A box may have moved since its address was chosen. */
export function* checkNewDeviceUrl(devices: readonly DeviceRecord[]) {
  const device = findDevice(devices, yield* select(getCurrentDeviceID));
  if (device) yield* call(leaveOutdatedAddress, device.network);
}

/** Asks the registry whether the selected box is online, and says which it is. */
export function* checkCurrentDeviceOffline() {
  // One within reach says itself when it is done. One that has gone off meanwhile is looked for like any other.
  const isWithinReach = (yield* select(getSelectedDeviceConnectionStatus)) !== false;
  if (isWithinReach && (yield* select(getIsDeviceMigrating))) return false;
  const activity = SESSION.CHECK_ONLINE_DEVICE;
  const list = yield* readDevices(`${activity}_devices`, { activity, path: 'devices' });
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
