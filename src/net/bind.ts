/*
 * Binds three media endpoints to the state: each selector yields a function that already holds the
 * box's address, so callers pass only what concerns the picture. A missing address or token
 * becomes an empty text.
 */
import { createSelector } from 'reselect';
import { getToken, isFixedSizeThumbnailsAvailable } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { getDeviceUri, partializeFunctionToSelector } from './binder';
import { getMedia, getOriginalURI, getThumbnailSource } from './media';

export const getGetMedia = partializeFunctionToSelector(getMedia);
export const getGetThumbnailSource = createSelector(
  [getDeviceUri],
  (base = '') =>
    (id: string) =>
      getThumbnailSource(base, id),
);

/**
 * The second argument only holds a place and is not passed on; a size must come third.
 */
export const getGetOriginalSource = createSelector(
  [getDeviceUri, getToken, (state: RootState) => isFixedSizeThumbnailsAvailable(state)],
  (base = '', token = '', hasFixedSizes) =>
    (id: string, _?: unknown, size?: number) =>
      getOriginalURI(base, token, hasFixedSizes, id, size),
);
