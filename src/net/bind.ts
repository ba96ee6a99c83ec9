import { createSelector } from 'reselect';
import {
  getSelectedDeviceProxyUrl,
  getSelectedDeviceURL,
  getToken,
  isFixedSizeThumbnailsAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { getMedia, getOriginalURI, getThumbnailSource } from './media';

/** The address in use, else the box's relay. */
export const getDeviceUri = createSelector(
  [getSelectedDeviceURL, getSelectedDeviceProxyUrl],
  (url, proxy) => url || proxy,
);

/**
 * Turns a call to the box into a selector of the same call with the address and token of this moment filled in.
 * Select it anew before each request; it stays the same function while neither changes.
 */
export const partializeFunctionToSelector = <Rest extends unknown[], Result>(
  endpoint: (base: string, token: string, ...rest: Rest) => Result,
) =>
  createSelector(
    [getDeviceUri, getToken],
    (base = '', token = '') =>
      (...rest: Rest) =>
        endpoint(base, token, ...rest),
  );

export const getGetMedia = partializeFunctionToSelector(getMedia);
export const getGetThumbnailSource = createSelector(
  [getDeviceUri],
  (base = '') =>
    (id: string) =>
      getThumbnailSource(base, id),
);

export const getGetOriginalSource = createSelector(
  [getDeviceUri, getToken, (state: RootState) => isFixedSizeThumbnailsAvailable(state)],
  (base = '', token = '', hasFixedSizes) =>
    (id: string, _?: unknown, size?: number) =>
      getOriginalURI(base, token, hasFixedSizes, id, size),
);
