import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { PULL_TO_REFRESH_TOAST_MEDIA } from '@/config/constants';
import { IndexingFilesystemsBar, PullToRefreshToast } from '@/features/files/listNotices';
import { setSelectMode } from '@/features/files/selectMode';
import { EolCard } from '@/features/remoteConfig/endOfLife/views';
import { RemoteMessageCard } from '@/features/remoteConfig/message/views';
import { getCurrentScene } from '@/navigation/nav';
import { useIsFocused } from '@/navigation/screens';
import { getIsMediaSelectMode, getIsOffline, getPullToRefreshToastVisibilityMedia } from '@/store/selectors';
import { getIsPicking } from './selectors';
import { MediaList } from './tab/MediaList';
import { MediaListHolder } from './tab/MediaListHolder';
import { Place } from './tab/places';

/** The photos and videos of the box, newest first, by month. */
export function MediaPageTab() {
  const hasHint = useSelector(getPullToRefreshToastVisibilityMedia);
  const isPicking = useSelector(getIsPicking);
  const isInFront = useIsFocused();
  const isSelectMode = useSelector(getIsMediaSelectMode);
  const isOffline = useSelector(getIsOffline);

  // The selection goes with the list when the network comes or goes, so select mode ends too.
  const wasOffline = useRef(isOffline);
  useEffect(() => {
    if (wasOffline.current === isOffline) return;
    wasOffline.current = isOffline;
    if (!['mediaViewSelect', 'mediaTimeLine'].includes(getCurrentScene())) setSelectMode('photos', false);
  }, [isOffline]);

  return (
    <Page edges={OPEN_BOTTOM}>
      <EolCard />
      <RemoteMessageCard />
      <IndexingFilesystemsBar />
      {!isSelectMode && <Place name="castBar" />}
      {hasHint && !isPicking && isInFront && <PullToRefreshToast currentScene={PULL_TO_REFRESH_TOAST_MEDIA} />}
      <View style={styles.list}>
        <MediaListHolder>
          <MediaList />
        </MediaListHolder>
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({ list: { flex: 1 } });
