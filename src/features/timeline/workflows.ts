import { delay, put, select } from 'typed-redux-saga';
import { SCROLL_DOWN } from '@/config/constants';
import { getGetMedia } from '@/net/bound';
import { media } from '@/store/actions/content/timeline';
import { request } from '@/store/requests/request';
import { getMediaPageToken } from '@/store/selectors';
import { MEDIA } from '@/store/types/content/timeline';
import { first, latest } from '@/store/workflows/watch';

/** How long the timeline waits before it asks an unreachable box again. */
const RETRY_DELAY = 4000;

export function* pullNewestMedia({ isManualRefresh = false } = {}) {
  const getMedia = yield* select(getGetMedia);
  const path = isManualRefresh ? 'mediaFiles.refresh' : 'mediaFiles';
  yield* request(MEDIA.GET_MEDIA, [getMedia, { msgid: MEDIA.GET_MEDIA }], { path });
}

function* pullOlderMedia() {
  const pageToken = yield* select(getMediaPageToken);
  if (!pageToken) return;
  const getMedia = yield* select(getGetMedia);
  const page = { pageToken, msgid: MEDIA.GET_MEDIA };
  yield* request(`${MEDIA.GET_MEDIA}_SCROLL_DOWN`, [getMedia, page], { path: 'mediaFiles' });
}

export const watchRefreshMedia = latest(MEDIA.REFRESH_MEDIA, ({ payload }) => pullNewestMedia(payload));

export const watchSrollThreshholdReachedMediaBottom = first(MEDIA.SCROLL_THRESHOLD_REACHED_MEDIA, pullOlderMedia);

export const watchMediaRequestErred = latest(MEDIA.GET_MEDIA_ERRORED, function* () {
  yield* delay(RETRY_DELAY);
  yield* put(media.onRefreshMedia());
});

export const watchOlderMediaRequestErred = latest(MEDIA.GET_MEDIA_SCROLL_DOWN_ERRORED, function* () {
  yield* delay(RETRY_DELAY);
  yield* put(media.onScrollThresholdReachedMedia(SCROLL_DOWN));
});

export const timelineWatchers = [
  watchRefreshMedia,
  watchSrollThreshholdReachedMediaBottom,
  watchMediaRequestErred,
  watchOlderMediaRequestErred,
];
