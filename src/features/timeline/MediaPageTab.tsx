import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { ListTop } from '@/components/rows/ListTop';
import { PULL_TO_REFRESH_TOAST_MEDIA } from '@/config/constants';
import { HINT_HEIGHT, IndexingFilesystemsBar, PullToRefreshToast } from '@/features/files/listNotices';
import { setSelectMode } from '@/features/files/selectMode';
import { MAKERS_CARDS } from '@/features/remoteConfig/cards';
import { isOpen } from '@/navigation/nav';
import { TabLeft, useIsFocused } from '@/navigation/screens';
import { getIsMediaSelectMode, getIsOffline, getPullToRefreshToastVisibilityMedia } from '@/store/selectors';
import { getIsPicking } from './selectors';
import { MediaListHolder } from './tab/MediaListHolder';
import { Place } from './tab/places';

const endSelectMode = () => setSelectMode('photos', false);

/** The photos and videos of the box, newest first, by month. */
export function MediaPageTab() {
  const hasHint = useSelector(getPullToRefreshToastVisibilityMedia);
  const isPicking = useSelector(getIsPicking);
  const hasRoomForHint = hasHint && !isPicking;
  const showsHint = useIsFocused(hasRoomForHint);
  const isSelectMode = useSelector(getIsMediaSelectMode);
  const isOffline = useSelector(getIsOffline);

  // Select mode ends when the network comes or goes, unless photos are being picked on a page of their own.
  const wasOffline = useRef(isOffline);
  useEffect(() => {
    if (wasOffline.current === isOffline) return;
    wasOffline.current = isOffline;
    if (!isOpen('mediaViewSelect') && !isOpen('mediaTimeLine')) endSelectMode();
  }, [isOffline]);

  return (
    <Page edges={OPEN_BOTTOM}>
      <TabLeft onLeft={endSelectMode} />
      <IndexingFilesystemsBar />
      {!isSelectMode && <Place name="castBar" />}
      {hasRoomForHint && (
        <View style={styles.hint}>
          {showsHint && <PullToRefreshToast currentScene={PULL_TO_REFRESH_TOAST_MEDIA} />}
        </View>
      )}
      <View style={styles.list}>
        <ListTop value={MAKERS_CARDS}>
          <MediaListHolder />
        </ListTop>
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  hint: { minHeight: HINT_HEIGHT },
  list: { flex: 1 },
});
