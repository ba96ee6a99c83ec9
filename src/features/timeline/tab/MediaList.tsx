import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useRoomForActionButton } from '@/components/button/ActionButton';
import { ProgressBar } from '@/components/page/ProgressBar';
import { usePreview } from '@/components/pictures/preview';
import { Scroller } from '@/components/rows/Scroller';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import {
  FAMILY_SHARE_SOURCE,
  MEDIA_TAB_HEIGHT,
  PULL_TO_REFRESH_TOAST_MEDIA,
  SCROLL_DOWN,
  SCROLL_UP,
} from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { isLowResolutionTablet, isTablet } from '@/config/phone';
import { setSelectMode } from '@/features/files/selectMode';
import { refresh as refreshScene } from '@/navigation/nav';
import { ui } from '@/store/actions/app/ui';
import { media } from '@/store/actions/content/timeline';
import { shownOf } from '@/store/lists/rules';
import {
  getMediaPageToken,
  getMediaPrevToken,
  getPrepareToExport,
  getPullToRefreshToastVisibilityMedia,
  getRemovedItems,
  getSelectedMediaType,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { getIsAndroidSwitchModeLocked } from '../grid/controls';
import { type LastPlace, MediaListView } from '../grid/MediaListView';
import { MediaListViewSelectButton } from '../selection/MediaListViewSelectButton';
import { SelectionFooter } from '../selection/SelectionFooter';
import type { SelectionHost } from '../selection/shareEntries';
import type { useSelection } from '../selection/useSelection';
import {
  getHasMediaFailed,
  getIsMediaLoading,
  getIsMediaRefreshing,
  getIsPicking,
  getIsPickingForAlbum,
  getShownMedia,
} from '../selectors';
import { ListStateEmpty, ListStateErrored, ListStateLoading } from './listStates';
import { MediaPageHeader } from './MediaPageHeader';
import { MediaTabActionButton } from './MediaTabActionButton';
import { MediaTabBar } from './MediaTabBar';
import { Place } from './places';

/**
 * One shared array, so the list view gets the same reference on each render while everything
 * loaded is deleted.
 */
const NONE = [] as const;
/**
 * Made once for the module, so a render of `MediaList` doesn't hand the list view a new element.
 */
const TAB_BAR = <MediaTabBar />;
const ROOM_FOR_FOOTER = 110;

const enterSelectMode = () => setSelectMode('photos', true);

/**
 * Tells the selection footer which scene it serves and how to end select mode there. The page for
 * picking doesn't use it.
 */
const PHOTOS_TAB: SelectionHost = {
  scene: 'mediaView',
  postSource: FAMILY_SHARE_SOURCE.PHOTOS,
  leaveSelectMode() {
    setSelectMode('photos', false);
    refreshScene();
  },
};

/** Leads on from what is loaded, to older photos or else to newer ones. Empty once the box has told all. */
const getNextToken = (state: RootState) => getMediaPageToken(state) || getMediaPrevToken(state);

/** The list on show. Once all that was loaded has been deleted it is empty, or waits for its next page. */
function useMediaLeft() {
  const { onScrollThresholdReachedMedia } = useActions(media);
  const shown = useSelector(getShownMedia);
  const removedItems = useSelector(getRemovedItems);
  const hasOlder = !!useSelector(getMediaPageToken);
  const hasMore = !!useSelector(getNextToken);
  // True when each loaded item is among the deleted ones: with a and b loaded and a, b and c
  // deleted it holds, with just a deleted it doesn't. An empty list passes too, as `every` has
  // nothing to refute it, while a list not yet loaded gives false. The set keeps this to one pass
  // over each array.
  const isUsedUp = useMemo(() => {
    const removed = new Set(removedItems);
    return !!shown?.every(({ id }) => removed.has(id));
  }, [shown, removedItems]);

  // Holds the list itself and not a flag. If the next page turns out to be wholly deleted as well,
  // the new list changes the dependency and the effect asks again, where a flag would stay true
  // and stop after one page.
  const usedUp = isUsedUp && hasMore ? shown : undefined;
  useEffect(() => {
    // Older items come first. Newer ones are asked for when no older page is left, and without
    // either token `usedUp` is undefined and nothing is requested.
    if (usedUp) onScrollThresholdReachedMedia(hasOlder ? SCROLL_DOWN : SCROLL_UP);
  }, [usedUp, hasOlder, onScrollThresholdReachedMedia]);
  // While at least one item is left the list comes back whole, deleted items included. Undefined
  // passes through as it is, so `shownOf` can tell a list that hasn't loaded from an empty one.
  return isUsedUp ? NONE : shown;
}

interface Props extends ReturnType<typeof useSelection> {
  /** On the page for picking photos, the scene from which that was opened. */
  readonly pickingFor?: string;
  /**
   * On the page for picking the holder passes true whatever the store says.
   */
  readonly isSelectMode: boolean;
  /**
   * The holder creates this object once and keeps it, so it outlives this component when a
   * connection screen takes its place.
   */
  readonly lastPlace: LastPlace;
}

/** The timeline, or what stands in for it while it loads, is empty or has failed. */
export function MediaList({ pickingFor, isSelectMode, lastPlace, selection, selected, isReading }: Props) {
  const { onRefreshMedia } = useActions(media);
  const { onLongPress, onLongPressOut, preview } = usePreview();
  const data = useMediaLeft();
  const isLoading = useSelector(getIsMediaLoading);
  const isRefreshing = useSelector(getIsMediaRefreshing);
  const hasFailed = useSelector(getHasMediaFailed);
  const pageToken = useSelector(getNextToken);
  const isPicking = useSelector(getIsPicking);
  const isExporting = useSelector(getPrepareToExport);
  // Reported by the list view and read by the floating button, which is its sibling, so the state
  // has to live here.
  const [isCollapsed, setIsCollapsed] = useState(false);
  const refresh = useCallback(() => onRefreshMedia({ isManualRefresh: true }), [onRefreshMedia]);

  // A failure counts once neither a load nor a refresh is running, so trying again takes the error
  // off the screen.
  const shown = shownOf({ items: data, pageToken }, hasFailed && !isLoading && !isRefreshing);
  const isEmpty = shown === 'nothing';
  const isTab = pickingFor === undefined;
  // The footer also goes away while a month is being read, because the selection is still growing
  // then. Its room at the bottom of the list depends on the same flag.
  const hasFooter = selected.length > 0 && shown === 'items' && !isReading;
  // With items the button offers selecting, on an empty timeline adding. An empty timeline under
  // `IS_PVO` gets no button, nor does one that is loading or has failed.
  const hasButton = isTab && !isPicking && (shown === 'items' || (isEmpty && !IS_PVO));
  return (
    <View style={styles.fill}>
      {isSelectMode ? (
        <MediaPageHeader
          hideBar
          isReading={isReading}
          count={selected.length}
          getIsAndroidSwitchModeLocked={isTab ? getIsAndroidSwitchModeLocked : undefined}
        />
      ) : (
        <Place name="uploadBar" />
      )}
      <View style={styles.fill}>
        <MediaListView
          data={data}
          selection={selection}
          isMosaicGrid={isTab ? undefined : false}
          bottomSpace={hasFooter ? ROOM_FOR_FOOTER : undefined}
          tabBar={isTab && TAB_BAR}
          lastPlace={lastPlace}
          refreshing={isRefreshing}
          onRefresh={refresh}
          onCollapse={setIsCollapsed}
          onLongPress={onLongPress}
          onLongPressOut={onLongPressOut}
        />
        {shown !== 'items' && <InPlaceOfList {...{ shown, isRefreshing, hasButton }} onRefresh={refresh} />}
        {isLoading && <ProgressBar height={2} top={MEDIA_TAB_HEIGHT - 2} />}
      </View>
      <MediaTabActionButton
        isVisible={hasButton}
        isEmpty={isEmpty}
        isCollapsed={isCollapsed}
        onSelectMode={enterSelectMode}
      />
      {hasFooter && <Footer {...{ pickingFor, selected }} />}
      {preview}
      {isExporting && <Place name="exportOverlay" />}
    </View>
  );
}

/** What can be done with the selected photos. */
function Footer({ pickingFor, selected }: Pick<Props, 'pickingFor' | 'selected'>) {
  // Read before the early return, because hooks must run in the same order on each render.
  const isForAlbum = useSelector(getIsPickingForAlbum);
  if (pickingFor !== undefined) {
    return <MediaListViewSelectButton sceneName={pickingFor} ids={selected.map(({ id }) => id)} />;
  }
  // While the tab serves to pick photos for an album this gives false, which React draws as
  // nothing.
  return !isForAlbum && <SelectionFooter selected={selected} host={PHOTOS_TAB} />;
}

interface StateProps {
  readonly shown: 'loading' | 'failure' | 'nothing';
  readonly isRefreshing: boolean;
  readonly hasButton: boolean;
  readonly onRefresh: () => void;
}

/**
 * A scroller of its own lets the user pull to refresh although there are no rows to pull.
 */
function InPlaceOfList({ shown, isRefreshing, hasButton, onRefresh }: StateProps) {
  const { onPullToRefreshToastClose } = useActions(ui);
  const { width, height } = useWindowDimensions();
  const paddingBottom = useRoomForActionButton();
  const type = useSelector(getSelectedMediaType);
  const hasHint = useSelector(getPullToRefreshToastVisibilityMedia);

  const pull = () => {
    if (hasHint) onPullToRefreshToastClose(PULL_TO_REFRESH_TOAST_MEDIA);
    onRefresh();
  };
  const shared = { mediaList: true, onRefresh, squeezeImage: isTablet && isLowResolutionTablet(height, width) };
  return (
    <Scroller
      refreshing={isRefreshing}
      onRefresh={pull}
      contentContainerStyle={[
        styles.state,
        isTablet && styleAtoms.tabletLandscapeWidth,
        shared.squeezeImage && styles.squeezed,
        hasButton && { paddingBottom },
      ]}
    >
      {shown === 'loading' && <ListStateLoading />}
      {shown === 'failure' && <ListStateErrored {...shared} />}
      {shown === 'nothing' && <ListStateEmpty {...shared} type={type} />}
    </Scroller>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  state: { flexGrow: 1, width: '100%', alignSelf: 'center' },
  squeezed: { paddingTop: space[4] },
});
