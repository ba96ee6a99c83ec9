// Chooses among the up to four addresses of a box. The relay is what remains when no other answers.
import { call, delay, fork, put, race, select, take } from 'typed-redux-saga';
import { ios13Device, isAndroid } from '@/config/checks';
import { CONNECTION_TYPE, type ConnectionType, devicePingableAccessUrlTypes, PING_URL_DELAY } from '@/config/constants';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { getSceneBeneathLock } from '@/navigation/nav';
import { askWhoIsThere, pingDeviceUrls } from '@/net/endpoints/deviceState';
import { holdWrites, isSuccess, isTokenExpired, type RawResponse, readElsewhere } from '@/net/http';
import { getDeviceUrls } from '@/net/routes';
import { getIPAddress, getSSID } from '@/platform/network-info';
import { network } from '@/store/actions/app/connection';
import { memory } from '@/store/memory';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getAvailableDeviceConnections,
  getCurrentDeviceID,
  getInternalNetworkSSID,
  getIsOnline,
  getSelectedDeviceConnectionStatus,
  getSelectedDeviceConnectionType,
  getSelectedDeviceId,
  getSelectedDeviceProxyUrl,
  getSelectedDeviceURL,
  getToken,
  isConnectedOverWifi,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { NETWORK } from '@/store/types/app/connection';
import { guarded } from '@/store/workflows/watch';

const { INTERNAL, INTERNAL_DNS, PF, PROXY } = CONNECTION_TYPE;

/** The best address first. */
const PREFERENCE: readonly ConnectionType[] = [INTERNAL_DNS, INTERNAL, PF, PROXY];

const ACCESS_POINT_SCENES: readonly SceneKey[] = [sceneKeys.zephSoftApOnboarding, sceneKeys.uploadDeviceLogs];

/** These scenes keep the phone in the box's own Wi-Fi, from which nothing else can be reached. */
export const isOnAccessPoint = () => ACCESS_POINT_SCENES.includes(getSceneBeneathLock());

/** Requests of this name leave no log record: a box that is off is looked for every few seconds. */
export const PING = 'PING_DEVICE_URL';

/** What Android says of a Wi-Fi whose name the app may not read. */
const UNREADABLE_NAMES = ['<unknown ssid>', 'Unavailable'];

/** Tells one network from another: by its name, or by the phone's address in it where the name is kept from apps. */
export async function getSsidOrIp(): Promise<string> {
  if (ios13Device) return getIPAddress();
  const name = await getSSID();
  return isAndroid && UNREADABLE_NAMES.includes(name) ? getIPAddress() : name;
}

const isLocal = (type: string) => type === INTERNAL || type === INTERNAL_DNS;

export const canLeadToBox = (state: RootState, type: ConnectionType) => !isLocal(type) || isConnectedOverWifi(state);

/** The box is called at the best address it has, and that answered, so there is nothing left to look for. */
function isAtBestAddress(state: RootState) {
  const best = getDeviceUrls(state).internalDNSName ? INTERNAL_DNS : INTERNAL;
  return (
    isConnectedOverWifi(state) &&
    getSelectedDeviceConnectionType(state) === best &&
    getAvailableDeviceConnections(state)[best]
  );
}

/** The address in use has answered since the app was started. Nothing else vouches for it. */
const hasAnswered = (state: RootState) =>
  getAvailableDeviceConnections(state)[getSelectedDeviceConnectionType(state) || PROXY];

function* switchToRelay() {
  const currentUrl = (yield* select(getSelectedDeviceProxyUrl)) ?? '';
  yield* put(network.onSwitchDeviceToProxy({ currentUrl, urlType: PROXY, internalNetworkSSID: '' }));
}

/** For an address at which the box is no longer. */
function* leaveForRelay() {
  const left = (yield* select(getSelectedDeviceURL)) ?? '';
  yield* switchToRelay();
  yield* call(readElsewhere, left);
}

/** Takes an address that has answered into use, unless one that is as good still holds. */
export function* checkAndSetCurrentDeviceUrl(urlType: ConnectionType, currentUrl: string) {
  // Asked first: another ping may be answered meanwhile, and its choice must be seen below.
  const identity = yield* call(getSsidOrIp);
  if (!(yield* select(getCurrentDeviceID))) return;
  const inUse = (yield* select(getSelectedDeviceConnectionType)) || PROXY;
  const isSameWifi = (yield* select(isConnectedOverWifi)) && identity === (yield* select(getInternalNetworkSSID));
  const holds = !isLocal(inUse) || (isSameWifi && (yield* select(hasAnswered)));
  const isBetter = PREFERENCE.indexOf(urlType) < PREFERENCE.indexOf(inUse);
  if (holds && !isBetter) return;

  const internalNetworkSSID = isLocal(urlType) ? identity : '';
  yield* put(network.onUpdateDeviceUrl({ currentUrl, urlType, internalNetworkSSID }));
}

/** Asks who answers at one address of the box. In another home, a stranger's box may have the same local address. */
export function* getPingableUrl(urlType: ConnectionType) {
  const url = (yield* select(getDeviceUrls))[urlType];
  if (!url || !(yield* select(getIsOnline))) return;
  if (!(yield* select(canLeadToBox, urlType))) return;
  if (isOnAccessPoint() || isTokenExpired()) return;

  const token = (yield* select(getToken)) ?? '';
  const meta = { path: `ping ${urlType} device URL`, url };
  const ping = yield* requestSequence([pingDeviceUrls, url, token, PING], meta);
  if (wasCancelled(ping)) return;

  const deviceId = yield* select(getSelectedDeviceId);
  const isPingDeviceSuccessful = hasSucceeded(ping) && ping.payload?.id === deviceId;
  yield* put(network.onUrlTypePingDone({ urlType, isPingDeviceSuccessful }));
  if (isPingDeviceSuccessful) yield* checkAndSetCurrentDeviceUrl(urlType, url);
}

/** In ms. Whatever is asked at an address that swallows it waits for half a minute and more. */
export const ANSWER_AWAITED = 1000;
/** Of a box for which there is nothing to go over to, such as one that only answers at home. It may be slow. */
export const ONLY_ANSWER_AWAITED = 5000;

export const getTimeToAnswer = (state: RootState) =>
  getAvailableDeviceConnections(state)[PROXY] ? ANSWER_AWAITED : ONLY_ANSWER_AWAITED;

function* untilAnswered() {
  const news = [NETWORK.URL_TYPE_PING_DONE, NETWORK.UPDATE_DEVICE_URL, NETWORK.SWITCH_TO_PROXY_DEVICE_URL];
  while (!(yield* select(hasAnswered))) yield* take(news);
}

/** Ours may be in trouble, or refuse a token that has run out overnight. Any other refusal comes from somebody else's. */
const isOurs = ({ status, body }: RawResponse<{ readonly id?: string } | null>, id?: string) =>
  isSuccess(status) ? body?.id === id : status >= 500 || isTokenExpired();

/** The box may have left the address in use while the app was away. */
function* leaveIfSilent() {
  const urlType = yield* select(getSelectedDeviceConnectionType);
  if (!urlType || urlType === PROXY || !(yield* select(hasAnswered)) || isOnAccessPoint()) return;
  const url = (yield* select(getSelectedDeviceURL)) ?? '';
  const token = (yield* select(getToken)) ?? '';
  const isSilent = delay(yield* select(getTimeToAnswer));
  const { reply } = yield* race({ reply: call(askWhoIsThere, url, token, PING), isSilent });
  const isHere = reply && isOurs(reply, yield* select(getSelectedDeviceId));
  if (isHere || url !== (yield* select(getSelectedDeviceURL))) return;
  yield* put(network.onUrlTypePingDone({ urlType, isPingDeviceSuccessful: false }));
  yield* leaveForRelay();
}

/** The phone has told its network, as on each return to the app, and the address in use has not been asked since. */
const mayHaveLeft = memory(() => false);

/** A phone that is in another network has left the box behind. In one that looks like the last it has to ask. */
function* leaveIfLost() {
  const chosenOn = yield* select(getInternalNetworkSSID);
  if (chosenOn && chosenOn !== (yield* call(getSsidOrIp))) yield* leaveForRelay();
  if (mayHaveLeft.current) yield* leaveIfSilent();
  mayHaveLeft.current = false;
}

function* passAgainLater() {
  yield* delay(PING_URL_DELAY);
  yield* put(network.pingDeviceConnection());
}

/**
 * One pass over the addresses of the box. It asks for the next pass for as long as a better address may turn up. Nothing is
 * changed at the box before it is known to be where it is called. Where it answers, that takes a few ms.
 */
export function* startPing({ type }: { readonly type: string }) {
  // A failed call may start the next pass before the box has had its time to answer, and then that pass asks anew.
  mayHaveLeft.current ||= type !== NETWORK.START_DEVICE_PING;
  if (!(yield* select(getCurrentDeviceID))) return;
  const isReachable = (yield* select(getIsOnline)) && (yield* select(getSelectedDeviceConnectionStatus));
  if (!isReachable || !(yield* select(getSelectedDeviceURL))) return yield* switchToRelay();

  const goOn = holdWrites();
  try {
    yield* leaveIfLost();
    if (yield* select(isAtBestAddress)) return;

    for (const urlType of devicePingableAccessUrlTypes) yield* fork(guarded(getPingableUrl), urlType);
    yield* fork(passAgainLater);
    yield* race([call(untilAnswered), delay(ONLY_ANSWER_AWAITED)]);
  } finally {
    goOn();
  }
}

/** Before anything is loaded: the address of the last run of the app has to answer, or the relay takes its place. */
export function* settleOnAddress() {
  if (yield* select(hasAnswered)) return;
  yield* chooseDeviceAddress();
  yield* race([call(untilAnswered), delay(yield* select(getTimeToAnswer))]);
  if (!(yield* select(hasAnswered))) yield* switchToRelay();
}

/**
 * Starts the choice for a box that has just come into use. Without an address a pass only settles on the relay, so
 * that is done here; the passes themselves run in their watcher, which keeps them to one at a time.
 */
export function* chooseDeviceAddress() {
  if (!(yield* select(getSelectedDeviceURL))) yield* switchToRelay();
  yield* put(network.pingDeviceConnection());
}
