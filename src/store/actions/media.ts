/*
 * Builds the actions that ask for fresh media or report a scroll threshold.
 */
import { MEDIA } from '../types/files';
import { action } from './action';

export const media = {
  // The default lets callers pass nothing; `isManualRefresh` is then undefined.
  onRefreshMedia: ({ isManualRefresh }: { isManualRefresh?: boolean } = {}) =>
    action(MEDIA.REFRESH_MEDIA, { isManualRefresh }),
  onScrollThresholdReachedMedia: (direction: 'down') => action(MEDIA.SCROLL_THRESHOLD_REACHED_MEDIA, direction),
};
