import type { RootState } from '../../state';
import { path } from '../path';

/** What is there once the box has answered, and null until then. */
const answered =
  <T>(read: (state: RootState) => T) =>
  (state: RootState) =>
    read(state) ?? null;

export const getMediaFiles = answered(path('media', 'files'));
export const getMediaPageToken = answered(path('media', 'pageToken'));
export const getMediaPrevToken = answered(path('media', 'prevToken'));
/** The months. */
export const getMTG = answered(path('media', 'MTG'));
export const getMediaTopPaginationMonth = path('media', 'mediaTopPaginationMonth');
export const getMediaCache = path('media', 'mediaCache');
export const getMediaErrored = path('media', 'mediaErrored');
export const getMediaRequestCancelled = path('media', 'requestCancelled');
export const getPrevRequestType = path('media', 'prevRequestType');

export const getMTGTopPaginationDate = path('media', 'mtgTopPaginationDate');
export const getMTGErrored = path('media', 'mtgErrored');
export const getMTGRefreshing = path('media', 'mtgRefreshing');

export const getMediaLoading = path('requests', 'onGoing', 'mediaFiles');
export const getMediaRefresh = path('requests', 'onGoing', 'mediaFiles.refresh');
export const getMediaRefreshing = (state: RootState) => !!getMediaRefresh(state);
export const getMTGMediaLoading = path('requests', 'onGoing', 'mtg');

export const getMediaImagesDensity = path('media', 'imagesDensity');
export const getSelectedMediaType = path('media', 'selectedMediaType');
export const getSelectedCreator = path('media', 'selectedCreator');
export const getIsMediaSelectMode = path('media', 'isSelectMode');
export const getIsAlbumAddPhotoMode = path('media', 'albumAddPhotoMode');
/** The scene to return to from the choice of an album. */
export const getSelectAlbumMode = path('media', 'selectAlbumFromPage');
export const getRemovedItems = path('media', 'removedItems');
export const getTimeZone = path('media', 'timeZoneGMT');
export const getTimeLineJumpTimeStamp = path('media', 'timeLineJumpTimeStamp');
