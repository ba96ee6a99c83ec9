// Turns an endpoint into a selector of the same call with the address and token of this moment filled in. Select it
// anew before each request. It stays the same function until one of its inputs changes, which lists rely on.
import { createSelector } from 'reselect';
import {
  getDeviceFirmwareVersion,
  getDeviceNetworkUrl,
  getSelectedDeviceProxyUrl,
  getSelectedDeviceURL,
  getSharedFilesUrl,
  getShareService,
  getToken,
  getUserEmail,
  getUserId,
} from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import { getDeviceId } from './routes';

/** The address in use, else the box's relay. */
export const getDeviceUri = (state: RootState) => getSelectedDeviceURL(state) || getSelectedDeviceProxyUrl(state);

export const partializeFunctionToSelector = <Rest extends unknown[], Result>(
  endpoint: (base: string, token: string, ...rest: Rest) => Result,
) =>
  createSelector(
    [getDeviceUri, getToken],
    (base = '', token = '') =>
      (...rest: Rest) =>
        endpoint(base, token, ...rest),
  );

export const partializeFunctionToSelectorWithFmVersion = <Rest extends unknown[], Result>(
  endpoint: (base: string, token: string, firmware: string, ...rest: Rest) => Result,
) =>
  createSelector(
    [getDeviceUri, getToken, getDeviceFirmwareVersion],
    (base = '', token = '', firmware) =>
      (...rest: Rest) =>
        endpoint(base, token, firmware, ...rest),
  );

/** For calls that are given the address of another box or of a cloud service. */
export const partializeFunctionToTokenSelector = <Rest extends unknown[], Result>(
  endpoint: (token: string, ...rest: Rest) => Result,
) =>
  createSelector(
    [getToken],
    (token = '') =>
      (...rest: Rest) =>
        endpoint(token, ...rest),
  );

type Endpoint = (base: string, token: string, ...rest: never[]) => unknown;

type Selectors<Module> = {
  readonly [Name in keyof Module as Module[Name] extends Endpoint ? Name : never]: Module[Name] extends (
    base: string,
    token: string,
    ...rest: infer Rest
  ) => infer Result
    ? (state: RootState) => (...rest: Rest) => Result
    : never;
};

/** A selector for each function of a module, under the function's own name. */
export const partializeFunctionsToSelectors = <Module extends object>(module: Module) =>
  Object.fromEntries(
    Object.entries(module)
      .filter(([, member]) => typeof member === 'function')
      .map(([name, endpoint]) => [name, partializeFunctionToSelector(endpoint)]),
  ) as unknown as Selectors<Module>;

/** What a workflow needs to call endpoints that are not bound. */
export const getRequestContext = structured({
  deviceId: getDeviceId,
  deviceNetworkUrl: getDeviceNetworkUrl,
  deviceUrl: getDeviceUri,
  shareFilesUrl: getSharedFilesUrl,
  shareUrl: getShareService,
  token: getToken,
  userId: getUserId,
  userEmail: getUserEmail,
});
