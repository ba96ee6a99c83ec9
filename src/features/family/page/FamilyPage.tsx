import { type ComponentType, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { ToastNoInternet } from '@/components/connection/toasts';
import { FamilyTabLoader } from '@/components/list/ListState';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { ListTop } from '@/components/rows/ListTop';
import type { Bookmark } from '@/components/rows/types';
import { MAKERS_CARDS } from '@/features/remoteConfig/cards';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { refreshFeed } from './commands';
import { FamilyTabPostsView } from './FamilyTabPostsView';
import { Place } from './places';
import { getFeedContent, getFeedTrouble } from './selectors';
import { FamilyTabEmptyState, FamilyTabErroredState, FamilyTabFirstTimeFlow } from './states';

type Content = ComponentType<{ readonly bookmark: Bookmark }>;

const CONTENTS: Record<ReturnType<typeof getFeedContent>, Content> = {
  loading: FamilyTabLoader,
  errored: FamilyTabErroredState,
  firstTime: FamilyTabFirstTimeFlow,
  empty: FamilyTabEmptyState,
  posts: FamilyTabPostsView,
};

const TROUBLES = { migrating: Offline, offline: Offline, unreachable: CannotConnectToDeviceScreen };

type Bar = 'castBar' | 'uploadBar' | 'updateCard' | 'firmwareCard' | 'noInternet';

/** What may lie above the feed, above its comments, and above what shows in its place. */
const BARS: Record<'feed' | 'comments' | keyof typeof TROUBLES, readonly Bar[]> = {
  feed: ['castBar', 'uploadBar', 'updateCard', 'firmwareCard', 'noInternet'],
  comments: ['castBar'],
  unreachable: ['castBar', 'uploadBar', 'firmwareCard'],
  offline: ['uploadBar'],
  migrating: [],
};

/** The family's feed, in the first tab. */
export function FamilyPage() {
  const trouble = useSelector(getFeedTrouble);
  const content = useSelector(getFeedContent);
  const isCutOff = useSelector(select.getIsCutOff);
  const isTalking = useSelector(select.getInteractionsViewVisibilityFamilyTab);
  const [bookmark] = useState<Bookmark>({});
  const hasUpdate = useSelector(select.getIsUpdateAvailableCardVisible);
  const needsFirmware = useSelector(select.getIsFirmwareUpgradeNeededModalVisible);
  useRefreshAfterUploads();

  const Content: Content = trouble ? TROUBLES[trouble] : CONTENTS[content];
  const isDue = {
    castBar: true,
    uploadBar: true,
    updateCard: hasUpdate,
    firmwareCard: needsFirmware,
    noInternet: isCutOff,
  };
  const bars = BARS[trouble ?? (isTalking ? 'comments' : 'feed')].filter((bar) => isDue[bar]);
  return (
    <Page edges={OPEN_BOTTOM}>
      {bars.map((bar) => (bar === 'noInternet' ? <ToastNoInternet key={bar} /> : <Place key={bar} name={bar} />))}
      <View style={styles.content}>
        <ListTop value={MAKERS_CARDS}>
          <Content bookmark={bookmark} />
        </ListTop>
      </View>
    </Page>
  );
}

/**
 * Once no file for a post is on its way any more, the box's post takes the place of the waiting card. Uploads that the
 * person stops without a network end before the box can be asked.
 */
function useRefreshAfterUploads() {
  const isUploading = useSelector((state: RootState) => select.getPostUploadsCount(state) > 0);
  const isOnline = useSelector(select.getIsOnline);
  const isDue = useRef(false);
  useEffect(() => {
    if (!isUploading && isOnline && isDue.current) refreshFeed();
    isDue.current = isUploading || (isDue.current && !isOnline);
  }, [isUploading, isOnline]);
}

const styles = StyleSheet.create({
  content: { flex: 1 },
});
