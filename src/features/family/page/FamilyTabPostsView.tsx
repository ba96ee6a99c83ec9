import { useCallback, useContext, useEffect, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ActionButton } from '@/components/button/ActionButton';
import { leading } from '@/components/button/leading';
import { ListEnd } from '@/components/list/ListState';
import { usePull } from '@/components/list/usePull';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { useCallToTop, useIsCalled } from '@/components/rows/callToTop';
import { Rows, useRowsWidth } from '@/components/rows/Rows';
import type { Bookmark, Place as ListPlace, RowsHandle } from '@/components/rows/types';
import { ACTION_BUTTON_IMAGE } from '@/config/constants';
import { ANIMATE_FAMILY_POST } from '@/config/flags';
import { isIPadPro, isIPhoneX, isTablet } from '@/config/phone';
import { useCollapseOnTab } from '@/features/files/list/useCollapse';
import { t } from '@/i18n/t';
import { RouteContext, useIsFocused } from '@/navigation/screens';
import { getShowsFamilyComments } from '@/navigation/tabs/selectors';
import { RoomOfBars } from '@/navigation/tabs/TabBar';
import {
  getFamilyTabErrored,
  getInteractionsViewVisibilityFamilyTab,
  getIsOffline,
  isDescriptionsAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { askForNextPage, closeTalk, describe, isFeedOnShow, pullFeed, retry, retryPage, startPost } from './commands';
import { FamilyTabPost } from './FamilyTabPost';
import { cardDimensions, cardWidthOf } from './geometry';
import { Place } from './places';
import { getIsLoadingPage, getIsRefreshingFeed, getShownPosts, getTalkedOfPost, type ShownPost } from './selectors';
import { useViewedPost } from './viewedPost';

/** How many windows before its end the list asks for more. */
const NEAR_END = 5;
const NEW_POST_FADE = 300;

const keyOf = ({ id }: ShownPost) => id;

/** The posts as cards, newest first, and over them the comments of the one that is open. */
export function FamilyTabPostsView({ bookmark }: { readonly bookmark: Bookmark }) {
  const posts = useSelector(getShownPosts);
  const isOffline = useSelector(getIsOffline);
  const hasDescription = useSelector((state: RootState) => !!isDescriptionsAvailable(state));
  const isTalking = useSelector(getInteractionsViewVisibilityFamilyTab) && hasDescription;
  const route = useContext(RouteContext);
  const hasNoBars = useSelector(getShowsFamilyComments);
  const width = cardWidthOf({ width: useRowsWidth(), height: useWindowDimensions().height }, isTablet);
  const rows = useRef<RowsHandle<ShownPost>>(null);
  useCallToTop('feed', rows, useIsFocused(useIsCalled('feed')));
  useFadeOfChanges(posts);

  const heightOf = useCallback(
    ({ count = 0 }: ShownPost) => cardDimensions(width, count, hasDescription).rowHeight,
    [width, hasDescription],
  );
  const { isPulled, pull } = usePull(useSelector(getIsRefreshingFeed), () => !isOffline && pullFeed());
  const { isCollapsed, onScroll, expand } = useCollapseOnTab('activity');
  // Whatever takes the list's place cannot be scrolled to bring the tab bar back.
  useEffect(() => expand, [expand]);
  const { viewedId, followView } = useViewedPost(posts, heightOf);
  const renderRow = useCallback(
    (post: ShownPost) => (
      <FamilyTabPost post={post} width={width} hasDescription={hasDescription} isActive={post.id === viewedId} />
    ),
    [width, hasDescription, viewedId],
  );

  function follow(place: ListPlace) {
    onScroll(place);
    followView(place);
    if (place.contentHeight - place.offset - place.height < NEAR_END * place.height) askForNextPage();
  }

  return (
    <>
      <View collapsable={false} aria-hidden={!!isTalking} style={styles.list}>
        {hasNoBars && <RoomOfBars tab={route} />}
        <Rows
          ref={rows}
          testID="family-posts"
          rows={posts}
          keyOf={keyOf}
          heightOf={heightOf}
          renderRow={renderRow}
          staysAtTop
          bookmark={bookmark}
          header={<View style={styles.top} />}
          footer={<End />}
          onScroll={follow}
          nearEnd={0.1}
          onNearEnd={retryPage}
          refreshing={isPulled}
          onRefresh={pull}
        />
      </View>
      {isTalking && <Talk />}
      {!isTalking && (
        <ActionButton
          src={ACTION_BUTTON_IMAGE}
          text={t('family-tab.post-to-kinfold')}
          accessibilityLabel={t('family-tab-action-button')}
          testID="family-tab-action-button"
          isCollapsed={isCollapsed}
          onPress={leading(startPost)}
        />
      )}
    </>
  );
}

function End() {
  const hasFailed = useSelector(getFamilyTabErrored);
  const isLoading = useSelector(getIsLoadingPage);
  return (
    <View style={styles.bottom}>
      <ListEnd isLoading={hasFailed && isLoading} hasFailed={hasFailed} onRetry={retry} />
    </View>
  );
}

/** The post stays on show as it last was if it leaves the list, until the box says that it is gone. */
function Talk() {
  const listed = useSelector(getTalkedOfPost);
  const last = useRef(listed);
  last.current = listed ?? last.current;
  const post = last.current;
  if (!post) return null;
  return (
    <Place
      name="comments"
      itemInfo={post}
      onCloseInteractionsView={() => closeTalk(post.id)}
      onDescriptionSet={(text) => describe(post, text)}
    />
  );
}

/** It runs while the list is drawn, because an animation must be asked for before the change. */
function useFadeOfChanges(posts: readonly ShownPost[]) {
  const before = useRef<readonly ShownPost[]>([]);
  const hasChanged = posts[0]?.id !== before.current[0]?.id || posts.length !== before.current.length;
  before.current = posts;
  if (ANIMATE_FAMILY_POST && hasChanged && isFeedOnShow()) configureNextLayoutAnimation(NEW_POST_FADE, 'opacity');
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  top: { height: 8 },
  bottom: { minHeight: isIPhoneX || isIPadPro ? 88 : 73 },
});
