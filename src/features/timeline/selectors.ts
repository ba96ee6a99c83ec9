import { SCROLL_DOWN, SCROLL_UP } from '@/config/constants';
import { IS_MOSAIC_GRID } from '@/config/flags';
import type { ActionRecord } from '@/store/actions/action';
import { media } from '@/store/actions/content/timeline';
import {
  getCreatingAnAlbumMode,
  getDeviceFirmwareVersion,
  getIsAlbumAddPhotoMode,
  getIsMediaGridMosaicView,
  getIsMediaSelectMode,
  getMediaErrored,
  getMediaLoading,
  getMediaRefresh,
  getPrevRequestType,
  getSelectedMediaType,
  isPrevTokenAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { MEDIA } from '@/store/types/content/timeline';

/** The list on show. Until it has come, the cached first page of its filters stands in. */
export const getShownMedia = ({ media }: RootState) =>
  media.files ?? media.mediaCache[media.selectedMediaType]?.[media.selectedCreator];

/** The activity of a request for a page ends in the media type that it asks for. */
const isForShownType = (getActivity: (state: RootState) => unknown) => (state: RootState) =>
  String(getActivity(state)).endsWith(`~${getSelectedMediaType(state)}`);

export const getIsMediaLoading = isForShownType(getMediaLoading);
/** The person has pulled the list down. */
export const getIsMediaRefreshing = isForShownType(getMediaRefresh);

const isOlderPage = (activity: unknown) => String(activity).startsWith(`${MEDIA.GET_MEDIA}_${SCROLL_DOWN}~`);

/** What becomes of the pages beyond the two ends of the list. */
export const getIsOlderMediaLoading = (state: RootState) => isOlderPage(getMediaLoading(state));
export const getHasOlderMediaFailed = (state: RootState) =>
  getPrevRequestType(state) === MEDIA.GET_MEDIA_SCROLL_DOWN_ERRORED;
export const getHasNewerMediaFailed = (state: RootState) =>
  getPrevRequestType(state) === MEDIA.GET_MEDIA_SCROLL_UP_ERRORED;

/** Some page of the list did not come, be it the first or one beyond its ends. */
export const getHasMediaFailed = (state: RootState) =>
  getMediaErrored(state) || getHasOlderMediaFailed(state) || getHasNewerMediaFailed(state);

/** What asks anew for the page that has failed while the box was out of reach. */
export function getFailedMediaPages(state: RootState): readonly ActionRecord[] {
  if (getMediaErrored(state)) return [media.onRefreshMedia()];
  if (getHasOlderMediaFailed(state)) return [media.onScrollThresholdReachedMedia(SCROLL_DOWN)];
  return getHasNewerMediaFailed(state) ? [media.onScrollThresholdReachedMedia(SCROLL_UP)] : [];
}

export const getIsMosaicGrid = (state: RootState) => IS_MOSAIC_GRID && !!getIsMediaGridMosaicView(state);

/** A jump needs a box that can page upwards from a month. */
export const getCanJumpToMonth = (state: RootState) => !!getDeviceFirmwareVersion(state) && isPrevTokenAvailable(state);

export const getIsPickingForAlbum = (state: RootState) =>
  getIsAlbumAddPhotoMode(state) || !!getCreatingAnAlbumMode(state);

/** Photos are being selected, for whatever purpose. */
export const getIsPicking = (state: RootState) => getIsMediaSelectMode(state) || getIsPickingForAlbum(state);
