import { IS_MOSAIC_GRID } from '@/config/flags';
import {
  getCreatingAnAlbumMode,
  getDeviceFirmwareVersion,
  getIsAlbumAddPhotoMode,
  getIsMediaGridMosaicView,
  getIsMediaSelectMode,
  getMediaLoading,
  getMediaRefresh,
  getSelectedMediaType,
  isPrevTokenAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';

/** The list on show. Until it has something, the cached first page of its filters stands in. Unset means not loaded yet. */
export function getShownMedia({ media: { files, mediaCache, selectedMediaType, selectedCreator } }: RootState) {
  const cached = mediaCache[selectedMediaType]?.[selectedCreator];
  return !files?.length && cached?.length ? cached : files;
}

/** The activity of a request for a page ends in the media type that it asks for. */
const isForShownType = (getActivity: (state: RootState) => unknown) => (state: RootState) =>
  String(getActivity(state)).endsWith(`~${getSelectedMediaType(state)}`);

export const getIsMediaLoading = isForShownType(getMediaLoading);
/** The person has pulled the list down. */
export const getIsMediaRefreshing = isForShownType(getMediaRefresh);

export const getIsMosaicGrid = (state: RootState) => IS_MOSAIC_GRID && !!getIsMediaGridMosaicView(state);

/** A jump needs a box that can page upwards from a month. */
export const getCanJumpToMonth = (state: RootState) => !!getDeviceFirmwareVersion(state) && isPrevTokenAvailable(state);

export const getIsPickingForAlbum = (state: RootState) =>
  getIsAlbumAddPhotoMode(state) || !!getCreatingAnAlbumMode(state);

/** Photos are being selected, for whatever purpose. */
export const getIsPicking = (state: RootState) => getIsMediaSelectMode(state) || getIsPickingForAlbum(state);
