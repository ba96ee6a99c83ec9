// Whom each operation talks to, and the addresses at which the selected box may be reached.
import { OPERATIONS, REST_SDK, UNKNOWN } from '@/config/constants';
import { store } from '@/store/access';
import {
  getSelectedDeviceConnectionType,
  getSelectedDeviceId,
  getSelectedDeviceInternalDNSName,
  getSelectedDeviceInternalUrl,
  getSelectedDevicePortForwardUrl,
  getSelectedDeviceProxyUrl,
} from '@/store/selectors';
import { structured } from '@/store/selectors/structured';

const routes: Readonly<Record<string, string>> = OPERATIONS;

/** The route of an operation. For the box that is the type of the address in use, or "rest_sdk" with `asKind`. */
export function addSelectedConnection(operation = '', asKind = false): string {
  const route = routes[operation] ?? UNKNOWN;
  return route === REST_SDK && !asKind ? (getSelectedDeviceConnectionType(store.getState()) ?? '') : route;
}

/** The operation is about what a box holds or does, and not one of the cloud's. */
export const isForBox = (operation?: string) => addSelectedConnection(operation, true) === REST_SDK;

export const getDeviceId = getSelectedDeviceId;
export const getProxyURL = getSelectedDeviceProxyUrl;
export const getLocalURL = getSelectedDeviceInternalUrl;
export const getPortForwardURL = getSelectedDevicePortForwardUrl;
export const getInternalDNSName = getSelectedDeviceInternalDNSName;

export const getDeviceUrls = structured({
  internalDNSName: getInternalDNSName,
  internalURL: getLocalURL,
  portForwardURL: getPortForwardURL,
  proxyURL: getProxyURL,
});
