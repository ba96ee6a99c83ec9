/*
 * Builds the store actions for the media timeline: paging and refreshing photos and albums,
 * filtering by creator or type, and selecting items. The creators keep no state; the refreshes
 * differ in whether their flags travel in the payload or in the meta.
 */
import type { SCROLL_DOWN, SCROLL_UP } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import type { MediaCreator, MediaType } from '../../state/content/timeline';
import { MEDIA } from '../../types/content/timeline';
import { action } from '../action';

export const media = {
  onAlbumAddPhotoMode: () => action(MEDIA.ALBUM_ADD_PHOTO_MODE),
  onClearRemovedItems: () => action(MEDIA.CLEAR_REMOVED_ITEMS),
  onMediaGetAlbums: (payload?: unknown) => action(MEDIA.GET_MEDIA_ALBUMS, payload),
  // The first argument is the payload, so a flag alone needs a placeholder: `(undefined, true)`
  // gives an undefined payload and a meta with `isManualRefresh` true.
  onMediaRefreshAlbums: (payload?: 'clearState', isManualRefresh?: boolean, isRefreshUnderTheHood?: boolean) =>
    action(MEDIA.REFRESH_MEDIA_ALBUMS, payload, { isManualRefresh, isRefreshUnderTheHood }),
  /** The scene to return to from the choice of an album; an empty one ends the choice. */
  onOpenAlbumsFromSelectMode: (scene: SceneKey | 'addingToAlbum' | '') =>
    action(MEDIA.OPEN_ALBUMS_FROM_FILE_EXPLORER, scene),
  // Here the flag is in the payload, unlike in `onMediaRefreshAlbums`. The default allows a call
  // without an argument, which leaves the flag undefined.
  onRefreshMedia: ({ isManualRefresh }: { isManualRefresh?: boolean } = {}) =>
    action(MEDIA.REFRESH_MEDIA, { isManualRefresh }),
  onRefreshMTG: () => action(MEDIA.REFRESH_MTG),
  onScrollThresholdReachedMedia: (direction: typeof SCROLL_UP | typeof SCROLL_DOWN) =>
    action(MEDIA.SCROLL_THRESHOLD_REACHED_MEDIA, direction),
  onScrollThresholdReachedMTG: () => action(MEDIA.SCROLL_THRESHOLD_REACHED_MTG),
  onSelectCreator: (creator: MediaCreator) => action(MEDIA.SELECT_CREATOR, creator),
  onSelectMediaItem: (payload?: unknown) => action(MEDIA.SELECT_ITEM, payload),
  // Carries no target state, so the result depends on the mode at the time; dispatching it twice
  // is not the same as once.
  onSelectMode: () => action(MEDIA.SELECT_MODE_TOGGLED),
  onSelectType: (type: MediaType) => action(MEDIA.TYPE_SELECTED, type),
  onSetMtPaginationMonth: ({ month }: { month: string }) => action(MEDIA.ON_SET_MEDIA_PAGINATION_M0NTH, { month }),
};
