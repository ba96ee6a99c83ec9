// What a failed request does about the address of the box: it moves to the relay, and follows a relay that has moved.
import { type ConnectionType, LOGGED_OUT } from '@/config/constants';
import { store } from '@/store/access';
import { action } from '@/store/actions/action';
import { network } from '@/store/actions/app/connection';
import { session } from '@/store/actions/app/session';
import {
  getCurrentDeviceID,
  getDeviceService,
  getInternalNetworkSSID,
  getIsOnline,
  getSelectedDeviceConnectionType,
  getSelectedDeviceURL,
  getSessionId,
  getToken,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceNetwork } from '@/store/state/box/devices';
import { DEVICE } from '@/store/types/app/connection';
import { SETTINGS } from '@/store/types/app/settings';
import { listOf, partial, record, text } from '../readers';
import { getDeviceUrls, isForBox } from '../routes';
import { isRequestError, messageOf, statusOf } from './errors';
import { noteLeft } from './following';
import { isSuccess, JSON_TYPE, type RawResponse, type Request, send } from './send';
import { bearer } from './tokens';
import { isUnder, url } from './urls';

type When = 'always' | 'never' | 'unexplained';

/** When a failure moves the app to the relay, by the address in use and the kind of request. */
const MOVES: Record<ConnectionType | 'none', Record<'ping' | 'box' | 'other', When>> = {
  internalURL: { ping: 'unexplained', box: 'always', other: 'unexplained' },
  internalDNSName: { ping: 'never', box: 'always', other: 'unexplained' },
  portForwardURL: { ping: 'never', box: 'always', other: 'always' },
  proxyURL: { ping: 'never', box: 'never', other: 'never' },
  none: { ping: 'never', box: 'unexplained', other: 'unexplained' },
};
const ADDRESSES = ['proxyURL', 'internalURL', 'internalDNSName', 'portForwardURL'] as const;

/** A refresh makes some of these calls itself, so their failure must not ask for the next. */
const WITHOUT_REFRESH = ['pingDeviceOverProxy', 'getUserDevices', 'getUserDevicesUSB', 'openApp', 'getDeviceState'];

function kindOf(operation: string) {
  if (operation === 'pingDeviceUrlType') return 'ping';
  return isForBox(operation) ? 'box' : 'other';
}

/** The request went to a box, but to none of the addresses of the selected one: to a shared item's relay, for one. */
export function isForAnotherBox({ url: address }: Request): boolean {
  const state = store.getState();
  const urls = getDeviceUrls(state);
  // The address in use may be one that the box has left.
  const own = [getSelectedDeviceURL(state), ...ADDRESSES.map((type) => urls[type])].filter((base) => !!base);
  return address.includes('/sdk/') && own.length > 0 && !own.some((base) => isUnder(address, base as string));
}

/** The address that is left may still be the best, so the search for it begins anew. On the relay it is never over. */
function goOverTo(relay: string, how: 'onSwitchDeviceToProxy' | 'onUpdateDeviceUrl') {
  const state = store.getState();
  const wasRelayed = getSelectedDeviceConnectionType(state) === 'proxyURL';
  if (wasRelayed) noteLeft(getSelectedDeviceURL(state) ?? '');
  store.dispatch(network[how]({ currentUrl: relay, urlType: 'proxyURL', internalNetworkSSID: '' }));
  if (!wasRelayed) store.dispatch(network.pingDeviceConnection());
}

/** Runs once for every failed request. The caller still gets the failure. */
export function fallBack(request: Request, failure: unknown) {
  if (isForAnotherBox(request)) return;
  const { url: address, options } = request;
  const { operation } = options;
  const status = statusOf(failure);
  // That no file has this name is an answer of the box. A backup may get it for each of thousands of photos.
  if (operation === 'getFileByParentAndName' && status === 404) return;
  // The list of imports is asked for anew at each new address. Its refusal would lead to the relay and back without end.
  if (operation === 'cloudFilesystems' && status) return;
  const state = store.getState();
  const urls = getDeviceUrls(state);
  const relay = urls.proxyURL;
  if (!relay) return;

  const selected = getSelectedDeviceURL(state);
  const inUse = ADDRESSES.find((type) => urls[type] && urls[type] === selected) ?? 'none';
  const when = MOVES[inUse][kindOf(operation)];
  if (when === 'always' || (when === 'unexplained' && !isRequestError(messageOf(failure)))) {
    goOverTo(relay, 'onSwitchDeviceToProxy');
    // The owner may have removed the person, which only the registry can tell.
    if (status === 403) store.dispatch(session.onUpdateDevicesStatus());
  }
  if (isUnder(address, relay) && !WITHOUT_REFRESH.includes(operation)) {
    store.dispatch(action(SETTINGS.REFRESH_REQUESTED, undefined, { activity: DEVICE.PROXY_URL_CHANGED }));
  }
}

/** Where a network is known by the phone's own address in it, the name that the registry tells says nothing. */
const isAddress = (network: string) => /^[\d.]+$|:/.test(network);

/** Goes over to the relay when the address in use is not where the registry has the box. */
export function leaveOutdatedAddress({ proxyURL, internalURL, lastSSID }: DeviceNetwork): void {
  const state = store.getState();
  const selected = getSelectedDeviceURL(state);
  const chosenOn = getInternalNetworkSSID(state) ?? '';
  const isOutdated: Readonly<Record<string, boolean>> = {
    proxyURL: proxyURL !== selected,
    internalURL: !!internalURL && internalURL !== selected,
    internalDNSName: !!lastSSID && lastSSID !== chosenOn && !isAddress(chosenOn),
  };
  if (proxyURL && isOutdated[getSelectedDeviceConnectionType(state)]) goOverTo(proxyURL, 'onUpdateDeviceUrl');
}

const deviceList = record({
  data: listOf(record({ deviceId: text, network: partial({ proxyURL: text, internalURL: text, lastSSID: text }) })),
});

const goodReply = (request: Request) =>
  send(request).then(
    (reply) => (isSuccess(reply.status) ? reply : undefined),
    () => undefined,
  );

async function readDevices(state: RootState) {
  const reply = await goodReply({
    url: url`${getDeviceService(state) ?? ''}/device/v1/user/${getUserId(state) ?? ''}`,
    contentType: JSON_TYPE,
    options: {
      method: 'GET',
      operation: 'getDevicesForRetryLogic503',
      headers: { Authorization: bearer(getToken(state) ?? ''), Accept: JSON_TYPE, msgid: 'devices' },
    },
  });
  return deviceList(reply?.body)?.data ?? [];
}

const KEPT = 30_000;
const KEPT_AFTER_RETRY = 3000;

let shared: { sessionId?: string; devices: ReturnType<typeof readDevices>; until: number } | undefined;

/** Failures come in bursts while a box restarts, and the cloud is asked once for each burst. */
function getNewDeviceProxyURL(state: RootState) {
  const sessionId = getSessionId(state);
  if (shared && shared.sessionId === sessionId && Date.now() < shared.until) return shared;
  const list = { sessionId, devices: readDevices(state), until: Number.POSITIVE_INFINITY };
  list.devices.then(() => (list.until = Date.now() + KEPT));
  shared = list;
  return list;
}

/** Asks the cloud where the box is now. Yields the good reply of one retry when its relay has moved, else nothing. */
export async function getNewProxyUrl(request: Request): Promise<RawResponse | undefined> {
  const state = store.getState();
  if (!getToken(state)) {
    if (getSessionId(state) !== LOGGED_OUT) store.dispatch(session.onLogout());
    return;
  }
  if (!getIsOnline(state) || !getDeviceService(state)) return;

  const list = getNewDeviceProxyURL(state);
  const id = getCurrentDeviceID(state);
  const place = (await list.devices).find(({ deviceId }) => deviceId === id)?.network;
  // After a switch or a sign-out, the address in the store is no longer this box's.
  if (!place?.proxyURL || getCurrentDeviceID(store.getState()) !== id) return;

  leaveOutdatedAddress(place);

  const relay = getSelectedDeviceConnectionType(state) === 'proxyURL' && getSelectedDeviceURL(state);
  if (!relay || relay === place.proxyURL || !isUnder(request.url, relay)) return;
  const reply = await goodReply({ ...request, url: place.proxyURL + request.url.slice(relay.length) });
  if (reply) list.until = Math.min(list.until, Date.now() + KEPT_AFTER_RETRY);
  return reply;
}
