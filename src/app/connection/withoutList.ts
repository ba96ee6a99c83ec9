// What the app does while the registry's list of boxes fails or keeps it waiting. That says nothing of the box: what is
// known of it holds, and its own answer decides whether it can be used.
import { call, delay, put, race, select, spawn, take } from 'typed-redux-saga';
import { devicePingableAccessUrlTypes } from '@/config/constants';
import { checkOverRelay } from '@/net/endpoints/cloud/registry';
import { isTokenExpired } from '@/net/http';
import { statusOf } from '@/net/http/errors';
import { session } from '@/store/actions/app/session';
import { isApproved } from '@/store/deviceAccess';
import { when } from '@/store/match';
import { errored, hasErrored, started, succeeded } from '@/store/requests/outcomes';
import { getAppLaunched, getCurrentDeviceObjectOrFalse, getIsOnline, getToken } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceRecord } from '@/store/state/box/devices';
import { NETWORK } from '@/store/types/app/connection';
import { SESSION } from '@/store/types/app/session';
import { accepts, first, guarded, untilReset } from '@/store/workflows/watch';
import { getPingableUrl, isOnAccessPoint, ONLY_ANSWER_AWAITED } from './addressChoice';
import { updateDevices } from './deviceList';

const LIST = { path: 'devices' };

// In milliseconds.
const LIST_AWAITED = 5000;
const BEFORE_NEXT_LIST = 30_000;

/** The selected box, if the app does not work with it yet or has taken it for offline. */
function getUnusedDevice(state: RootState) {
  const device = getCurrentDeviceObjectOrFalse(state);
  if (!device || !isApproved(device) || !getIsOnline(state) || isTokenExpired() || isOnAccessPoint()) return undefined;
  return getAppLaunched(state) && device.cloudConnected ? undefined : device;
}

const refused = when(errored(LIST), ({ payload }) => statusOf(payload) !== undefined);
const answeredDirectly = when(NETWORK.URL_TYPE_PING_DONE, ({ payload }) => payload.isPingDeviceSuccessful);

/** Asks the box at all of its addresses, and yields whether it is there. A list that comes meanwhile has the last word. */
function* askDevice(device: DeviceRecord, isCloudSilent: boolean) {
  const { deviceId } = device;
  const answeredOverRelay = when(SESSION.DEVICE_PINGED_ONLINE, ({ payload }) => payload[0]?.deviceId === deviceId);
  yield* call(checkOverRelay, device, (yield* select(getToken)) ?? '');
  for (const urlType of devicePingableAccessUrlTypes) yield* spawn(guarded(getPingableUrl), urlType);

  const { isListed, isRelayed, isDirect } = yield* race({
    isListed: take(accepts(succeeded(LIST))),
    isRelayed: take(accepts(answeredOverRelay)),
    isDirect: take(accepts(answeredDirectly)),
    isSilent: delay(ONLY_ANSWER_AWAITED),
  });
  if (isListed) return false;
  if (isDirect) yield* put(session.onDevicePingedOnlineOverProxy([{ ...device, cloudConnected: true }]));
  if (isRelayed || isDirect) return true;
  yield* put(session.onInitDeviceNotCloudConnected(isCloudSilent));
  return false;
}

function* goOnWithoutList() {
  const { isListed, isRefused } = yield* race({
    isListed: take(accepts(succeeded(LIST))),
    isRefused: take(accepts(refused)),
    hasFailed: take(accepts(errored(LIST))),
    isLate: delay(LIST_AWAITED),
  });
  const device = !isListed && (yield* select(getUnusedDevice));
  if (!device || !(yield* askDevice(device, !isRefused))) return;
  do yield* delay(BEFORE_NEXT_LIST);
  while (hasErrored(yield* updateDevices()));
}

export const watchListMissing = first(started(LIST), untilReset(goOnWithoutList));
