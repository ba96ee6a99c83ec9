import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ProgressBar } from '@/components/page/ProgressBar';
import { Scroller } from '@/components/rows/Scroller';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { isIOS } from '@/config/checks';
import { MEDIA_TAB_HEIGHT, PULL_TO_REFRESH_TOAST_MEDIA, SCROLL_DOWN } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { isLowResolutionTablet, isTablet } from '@/config/phone';
import { ui } from '@/store/actions/app/ui';
import { media } from '@/store/actions/content/timeline';
import {
  getAppLaunched,
  getIsMediaSelectMode,
  getMediaErrored,
  getMediaPageToken,
  getMediaRequestCancelled,
  getPrepareToExport,
  getPullToRefreshToastVisibilityMedia,
  getRemovedItems,
  getSelectedMediaType,
} from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { getIsAndroidSwitchModeLocked } from '../grid/controls';
import { MediaListView } from '../grid/MediaListView';
import { getIsMediaLoading, getIsMediaRefreshing, getIsPicking, getShownMedia } from '../selectors';
import { ListStateEmpty, ListStateErrored, ListStateLoading } from './listStates';
import { MediaPageHeader } from './MediaPageHeader';
import { MediaTabActionButton } from './MediaTabActionButton';
import { MediaTabBar } from './MediaTabBar';
import { Place } from './places';
import { usePreview } from './preview';

const ROOM_FOR_BUTTON = isIOS ? 96 : 110;
const NONE = [] as const;
const TAB_BAR = <MediaTabBar />;

/** The list on show. Once all that was loaded has been deleted it is empty, or waits for its next page. */
function useMediaLeft() {
  const { onScrollThresholdReachedMedia } = useActions(media);
  const shown = useSelector(getShownMedia);
  const removedItems = useSelector(getRemovedItems);
  const pageToken = useSelector(getMediaPageToken);
  const isUsedUp = useMemo(() => {
    const removed = new Set(removedItems);
    return !!shown?.every(({ id }) => removed.has(id));
  }, [shown, removedItems]);

  useEffect(() => {
    if (isUsedUp && pageToken) onScrollThresholdReachedMedia(SCROLL_DOWN);
  }, [isUsedUp, pageToken, onScrollThresholdReachedMedia]);
  return isUsedUp ? NONE : shown;
}

/** True until the first load has ended. Later ones leave on show what is there. */
function useIsFirstLoad(isLoading: boolean) {
  const [isFirst, setIsFirst] = useState(isLoading);
  if (isFirst && !isLoading) setIsFirst(false);
  return isFirst && isLoading;
}

/** The timeline, or what stands in for it while it loads, is empty or has failed. */
export function MediaList() {
  const { onRefreshMedia, onSelectMode } = useActions(media);
  const { onLongPress, onLongPressOut, preview } = usePreview();
  const data = useMediaLeft();
  const isLoading = useSelector(getIsMediaLoading);
  const isRefreshing = useSelector(getIsMediaRefreshing);
  const isErrored = useSelector(getMediaErrored);
  const isCancelled = useSelector(getMediaRequestCancelled);
  const hasMore = !!useSelector(getMediaPageToken);
  const isSelectMode = useSelector(getIsMediaSelectMode);
  const isPicking = useSelector(getIsPicking);
  const isExporting = useSelector(getPrepareToExport);
  const isFirstLoad = useIsFirstLoad(!useSelector(getAppLaunched) || isLoading);
  const [isCollapsed, setIsCollapsed] = useState(false);
  const refresh = useCallback(() => onRefreshMedia({ isManualRefresh: true }), [onRefreshMedia]);

  const isEmpty = !data?.length;
  const isWaiting = isFirstLoad || (data ? hasMore && isLoading : !isCancelled);
  const hasButton = !isPicking && !isErrored && !!data && !(IS_PVO && isEmpty);
  return (
    <View style={styles.fill}>
      {isSelectMode ? (
        <MediaPageHeader hideBar getIsAndroidSwitchModeLocked={getIsAndroidSwitchModeLocked} />
      ) : (
        <Place name="uploadBar" />
      )}
      <View style={styles.fill}>
        {!isErrored && (
          <MediaListView
            data={data}
            tabBar={TAB_BAR}
            refreshing={isRefreshing}
            onRefresh={refresh}
            onCollapse={setIsCollapsed}
            onLongPress={onLongPress}
            onLongPressOut={onLongPressOut}
          />
        )}
        {(isEmpty || isErrored) && (
          <InPlaceOfList {...{ isErrored, isWaiting, isRefreshing, hasButton }} onRefresh={refresh} />
        )}
        {isLoading && !isErrored && <ProgressBar height={2} top={MEDIA_TAB_HEIGHT - 2} />}
      </View>
      <MediaTabActionButton
        isVisible={hasButton}
        isEmpty={isEmpty}
        isCollapsed={isCollapsed}
        onSelectMode={onSelectMode}
      />
      {preview}
      {isExporting && <Place name="exportOverlay" />}
    </View>
  );
}

interface StateProps {
  readonly isErrored: boolean;
  readonly isWaiting: boolean;
  readonly isRefreshing: boolean;
  readonly hasButton: boolean;
  readonly onRefresh: () => void;
}

function InPlaceOfList({ isErrored, isWaiting, isRefreshing, hasButton, onRefresh }: StateProps) {
  const { onPullToRefreshToastClose } = useActions(ui);
  const { width, height } = useWindowDimensions();
  const type = useSelector(getSelectedMediaType);
  const hasHint = useSelector(getPullToRefreshToastVisibilityMedia);

  const pull = () => {
    if (hasHint) onPullToRefreshToastClose(PULL_TO_REFRESH_TOAST_MEDIA);
    onRefresh();
  };
  const shared = { mediaList: true, onRefresh, squeezeImage: isTablet && isLowResolutionTablet(height, width) };
  const loaded = isWaiting ? <ListStateLoading /> : <ListStateEmpty {...shared} type={type} />;
  return (
    <Scroller
      refreshing={isRefreshing}
      onRefresh={pull}
      contentContainerStyle={[
        styles.state,
        isTablet && styleAtoms.tabletLandscapeWidth,
        shared.squeezeImage && styles.squeezed,
        hasButton && !isWaiting && { paddingBottom: ROOM_FOR_BUTTON },
      ]}
    >
      {isErrored ? <ListStateErrored {...shared} /> : loaded}
    </Scroller>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  state: { flexGrow: 1, width: '100%', alignSelf: 'center' },
  squeezed: { paddingTop: space[4] },
});
