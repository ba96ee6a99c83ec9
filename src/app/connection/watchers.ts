import { put, select, spawn } from 'typed-redux-saga';
import {
  CONNECTION,
  CONNECTION_TYPE,
  LOCALYTICS_EVENT_TYPE as EVENT,
  NETWORK_CONNECTIVITY_CHANGED_MSG,
} from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { checkSoftApWiFiName } from '@/features/setup/accessPoint/notice';
import { getCurrentScene, refresh } from '@/navigation/nav';
import { ROUTER } from '@/navigation/router/actions';
import { getConnectionInfo, onConnectionChange } from '@/platform/network-info';
import { network } from '@/store/actions/app/connection';
import type { RequestMeta } from '@/store/actions/app/requests';
import { uploads } from '@/store/actions/content/uploads';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { anyOf, carrying, when } from '@/store/match';
import { connectivityChanged, succeeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getDevices,
  getIsOnline,
  getSelectedDeviceConnectionStatus,
  getSelectedDeviceConnectionType,
} from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { NETWORK } from '@/store/types/app/connection';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { everyEvent, first, guarded, latest, throttled } from '@/store/workflows/watch';
import { logInComplete } from '../session/tryingAgain';
import { checkConfigURLExpiration } from '../start/serviceUrls';
import { startPing } from './addressChoice';
import { checkCurrentDeviceOffline, deviceUpdate, pingDevice, updateDevices } from './deviceList';
import { watchListMissing } from './withoutList';

const wentOffline = when(connectivityChanged, ({ payload }) => payload.type === CONNECTION.NONE_CONNECTION);

const pingWanted = anyOf(connectivityChanged, NETWORK.START_DEVICE_PING);

const isShouldPingDeviceAction = anyOf(
  succeeded({ path: 'devices' }),
  SETTINGS.REFRESH_DEVICES_REQUESTED,
  SETTINGS.DEVICE_SWITCHED,
);

/** Where all boxes of the person are listed, with those that cannot be reached. */
const boxesShown = when([ROUTER.OPEN_DRAWER, ROUTER.NAVIGATE, ROUTER.PUSH], (told) =>
  told.type === ROUTER.OPEN_DRAWER ? IS_PVO : told.payload.routeName === sceneKeys.settings,
);

/** The calls that `requestTimedOut` itself leads to. Were their silence to start it again, it would never rest. */
const OWN_OPERATIONS: readonly unknown[] = ['getDevices', 'pingDeviceOverProxy'];

const gotNoReply = carrying<unknown, { readonly options?: { readonly operation?: string } } | undefined>(
  NETWORK.REQUEST_GOT_TIMEDOUT,
  ({ meta }) => !OWN_OPERATIONS.includes(meta?.options?.operation),
);

/** Reads which network the phone is on. All that depends on it follows from the outcome. */
export function* onGetNetInfo({ isColdStart }: { readonly isColdStart?: boolean } = {}) {
  yield* spawn(guarded(checkConfigURLExpiration));
  const meta = { activity: NETWORK.CONNECTIVITY_CHANGED, path: NETWORK_CONNECTIVITY_CHANGED_MSG, isColdStart };
  yield* requestSequence([getConnectionInfo], meta);
}

function* requestTimedOut() {
  if (!(yield* select(getIsOnline))) return;
  if ((yield* select(getSelectedDeviceConnectionType)) !== CONNECTION_TYPE.INTERNAL) yield* updateDevices();
  yield* put(network.pingDeviceConnection());
}

/** While the app works with one box, nothing else tells that another is back. */
function* askForOtherBoxes() {
  if ((yield* select(getDevices)).length > 1 && (yield* select(getIsOnline))) yield* updateDevices();
}

/** Whoever comes home, or back to the app, where the wait for the box has stood still, may find it there. */
function* askForOfflineBox({ meta }: { readonly meta: RequestMeta }) {
  // A start asks for all boxes anyway.
  const isAwaited = !meta.isColdStart && (yield* select(getSelectedDeviceConnectionStatus)) === false;
  if (isAwaited) yield* checkCurrentDeviceOffline();
}

/** Without a network the photos give back the tab bar that they hide, so that the person can go elsewhere. */
function* shouldWeShowTabBar() {
  if (getCurrentScene() === sceneKeys.mediaView) refresh({ hideTabBarProp: false });
}

const watchPhoneNetwork = everyEvent(onConnectionChange, function* () {
  yield* put(network.requestInternetConnectivityInfo());
});
export const watchConnectionRequested = latest(NETWORK.CONNECTIVITY_REQUEST, () => onGetNetInfo());

export const watchAppLaunched = latest(connectivityChanged, logInComplete);
export const watchConnectionChanged = latest(pingWanted, startPing);
export const watchConnectionChangedCheckZephSoftAp = latest(connectivityChanged, checkSoftApWiFiName);
export const watchConnectionChangedToNone = latest(wentOffline, shouldWeShowTabBar);
export const watchForRequestTimedOut = latest(gotNoReply, requestTimedOut);

export const watchDeviceUpdate = latest(succeeded<DeviceRecord[]>({ activity: SESSION.UPDATE_DEVICE }), deviceUpdate);
/** The check reads the list of boxes, which starts the next check: a box that is offline is asked after until it is back. */
export const watchForOfflineDevice = throttled(10_000, isShouldPingDeviceAction, pingDevice);
export const watchReturnToOfflineBox = first(connectivityChanged, askForOfflineBox);
export const watchForUserApprovedOrReject = latest(
  [ONESIGNAL.ON_OWNER_APPROVES, ONESIGNAL.ON_OWNER_REJECTS],
  checkCurrentDeviceOffline,
);
export const watchDevicesOnlineStatus = latest(SESSION.UPDATE_DEVICES_STATUS, updateDevices);
export const watchBoxesShown = throttled(5000, boxesShown, askForOtherBoxes);

export const watchIsDeviceConnected = latest(
  [SESSION.DEVICE_DETECTED_OFFLINE, SESSION.DEVICE_DETECTED_ONLINE],
  function* ({ payload }) {
    if (payload === false) yield* put(uploads.onCloudConnectedFalse());
    yield* spawn(localyticsTagEvent, EVENT.notification_offline_state, payload);
  },
);

export const watchIsDevicePingedConnected = latest(
  [SESSION.DEVICE_PINGED_ONLINE, SESSION.DEVICE_PINGED_OFFLINE],
  function* ({ type }) {
    yield* spawn(localyticsTagEvent, EVENT.notification_local_ping, type === SESSION.DEVICE_PINGED_ONLINE);
  },
);

export const connectionWatchers = [
  watchPhoneNetwork,
  watchConnectionRequested,
  watchAppLaunched,
  watchConnectionChanged,
  watchConnectionChangedCheckZephSoftAp,
  watchConnectionChangedToNone,
  watchForRequestTimedOut,
  watchDeviceUpdate,
  watchListMissing,
  watchForOfflineDevice,
  watchReturnToOfflineBox,
  watchForUserApprovedOrReject,
  watchDevicesOnlineStatus,
  watchBoxesShown,
  watchIsDeviceConnected,
  watchIsDevicePingedConnected,
];
