import { useEffect } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { useRoomForActionButton } from '@/components/button/ActionButton';
import { ListEnd } from '@/components/list/ListState';
import type { Bookmark } from '@/components/rows/types';
import { PULL_TO_REFRESH_TOAST_MEDIA, SCROLL_DOWN, SCROLL_UP } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { useIsFocused } from '@/navigation/screens';
import { ui } from '@/store/actions/app/ui';
import { media } from '@/store/actions/content/timeline';
import { detailView } from '@/store/actions/content/viewer';
import { getCurrentScene } from '@/store/scenes';
import {
  getCreatingAnAlbumMode,
  getCurrentDeviceID,
  getIsAlbumAddPhotoMode,
  getMediaErrored,
  getMediaImagesDensity,
  getMediaPageToken,
  getMediaPrevToken,
  getPullToRefreshToastVisibilityMedia,
  getRemovedItems,
  getSelectedCreator,
  getSelectedMediaType,
  getTimeLineJumpTimeStamp,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { endOfMonth } from '../position';
import {
  getHasNewerMediaFailed,
  getHasOlderMediaFailed,
  getIsMediaLoading,
  getIsMediaRefreshing,
  getIsMosaicGrid,
  getIsOlderMediaLoading,
} from '../selectors';
import { useControls } from './controls';
import { MonthGrid, type MonthGridProps } from './MonthGrid';

type Passed = 'data' | 'selection' | 'tabBar' | 'bottomSpace' | 'refreshing' | 'onRefresh';

/** Where a list stood. Its page keeps this, because without a network it draws no list. */
export interface LastPlace {
  key?: string;
  bookmark?: Bookmark;
}

interface Props extends Pick<MonthGridProps, Passed | 'onLongPress' | 'onLongPressOut'> {
  /** In place of the person's choice. */
  readonly isMosaicGrid?: boolean;
  readonly lastPlace: LastPlace;
  /** Tells the action button to make way, or to come back. */
  readonly onCollapse?: (isCollapsed: boolean) => void;
}

const getListKey = (state: RootState) =>
  [getCurrentDeviceID, getSelectedMediaType, getSelectedCreator, getTimeLineJumpTimeStamp]
    .map((select) => select(state))
    .join(' ');

export function bookmarkOf(last: LastPlace, key: string) {
  if (last.key !== key) Object.assign(last, { key, bookmark: {} });
  return last.bookmark;
}

const getStartMonth = ({ media }: RootState) => endOfMonth(media)?.slice(0, 7);

/** Tells of a refresh that has failed, and of the page above a month that was jumped to. */
function NewerEnd({ onRefresh }: { readonly onRefresh?: () => void }) {
  const { onScrollThresholdReachedMedia } = useActions(media);
  const hasRefreshFailed = useSelector(getMediaErrored);
  const hasFailed = useSelector(getHasNewerMediaFailed) || hasRefreshFailed;
  const isRefreshing = useSelector(getIsMediaRefreshing);
  const isLoading = useSelector(getIsMediaLoading) || isRefreshing;
  const retry = (hasRefreshFailed && onRefresh) || (() => onScrollThresholdReachedMedia(SCROLL_UP));
  // Always there, because the list measures it.
  return <View>{hasFailed && <ListEnd hasFailed isLoading={isLoading} onRetry={retry} />}</View>;
}

function OlderEnd({ onRetry }: { readonly onRetry: () => void }) {
  const isLoading = useSelector(getIsOlderMediaLoading);
  return <ListEnd isLoading={isLoading} hasFailed={useSelector(getHasOlderMediaFailed)} onRetry={onRetry} />;
}

/** The grid of the timeline: it pages both ways from the month that the store has, and opens the viewer. */
export function MediaListView({ isMosaicGrid, bottomSpace, lastPlace, onRefresh, onCollapse, ...passed }: Props) {
  const { onScrollThresholdReachedMedia, onClearRemovedItems } = useActions(media);
  const { onItemSelectedById } = useActions(detailView);
  const { onPullToRefreshToastClose } = useActions(ui);
  const listKey = useSelector(getListKey);
  const prefersMosaic = useSelector(getIsMosaicGrid);
  const density = useSelector(getMediaImagesDensity);
  const removedItems = useSelector(getRemovedItems);
  const startMonth = useSelector(getStartMonth);
  const hasOlder = !!useSelector(getMediaPageToken);
  const hasNewer = !!useSelector(getMediaPrevToken);
  const isAddingToAlbum = useSelector(getIsAlbumAddPhotoMode);
  const isCreatingAlbum = useSelector(getCreatingAnAlbumMode);
  const isHintVisible = useSelector(getPullToRefreshToastVisibilityMedia);
  const roomForButton = useRoomForActionButton();

  const isSelectMode = !!passed.selection;
  const followScroll = useControls({ listKey, isEmpty: !passed.data?.length, isSelectMode, onCollapse });

  // Once the list is gone, so are the deleted files that it still showed.
  const isUnset = !passed.data;
  const hasRemoved = removedItems.length > 0;
  useEffect(() => {
    if (isUnset && hasRemoved) onClearRemovedItems();
  }, [isUnset, hasRemoved, onClearRemovedItems]);

  const isInFront = useIsFocused(hasOlder);
  const loadOlder = () => onScrollThresholdReachedMedia(SCROLL_DOWN);
  const open = (id: string) => {
    // A second tap may come while the viewer is already on its way in.
    if (getCurrentScene(true) === sceneKeys.mediaView) onItemSelectedById(id);
  };
  const pull = () => {
    if (hasNewer || isSelectMode || isAddingToAlbum) return;
    if (isHintVisible) onPullToRefreshToastClose(PULL_TO_REFRESH_TOAST_MEDIA);
    onRefresh?.();
  };

  return (
    <MonthGrid
      {...passed}
      testID="timeline"
      listKey={listKey}
      startMonth={startMonth}
      bookmark={bookmarkOf(lastPlace, listKey)}
      isMosaicGrid={isMosaicGrid ?? prefersMosaic}
      density={density}
      removedItems={removedItems}
      bottomSpace={bottomSpace ?? (isSelectMode || isAddingToAlbum || isCreatingAlbum ? 0 : roomForButton)}
      onNewer={hasNewer ? () => onScrollThresholdReachedMedia(SCROLL_UP) : undefined}
      onOlder={isInFront ? loadOlder : undefined}
      newerEnd={<NewerEnd onRefresh={onRefresh} />}
      olderEnd={<OlderEnd onRetry={loadOlder} />}
      onItemSelected={open}
      onScroll={followScroll}
      onRefresh={onRefresh && pull}
    />
  );
}
