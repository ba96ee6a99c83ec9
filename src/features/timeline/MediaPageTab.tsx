import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Page } from '@/components/page/Page';
import { EolCard } from '@/features/remoteConfig/endOfLife/views';
import { RemoteMessageCard } from '@/features/remoteConfig/message/views';
import { getCurrentScene } from '@/navigation/nav';
import { media } from '@/store/actions/content/timeline';
import { getIsMediaSelectMode, getIsOffline } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { MediaList } from './tab/MediaList';
import { MediaListHolder } from './tab/MediaListHolder';
import { MediaPageHeader } from './tab/MediaPageHeader';
import { Place } from './tab/places';

/** The photos run on under the phone's own bar at the bottom. */
const EDGES = ['top', 'left', 'right'] as const;

/** The photos and videos of the box, newest first, by month. */
export function MediaPageTab() {
  const { onSelectMode } = useActions(media);
  const isSelectMode = useSelector(getIsMediaSelectMode);
  const isOffline = useSelector(getIsOffline);

  // The selection goes with the list when the network comes or goes, so select mode ends too.
  const wasOffline = useRef(isOffline);
  useEffect(() => {
    if (wasOffline.current === isOffline) return;
    wasOffline.current = isOffline;
    if (isSelectMode && !['mediaViewSelect', 'mediaTimeLine'].includes(getCurrentScene())) onSelectMode();
  }, [isOffline, isSelectMode, onSelectMode]);

  return (
    <Page edges={EDGES}>
      <EolCard />
      <RemoteMessageCard />
      {!isSelectMode && <Place name="castBar" />}
      {isOffline && isSelectMode && <MediaPageHeader />}
      <View style={styles.list}>
        <MediaListHolder>
          <MediaList />
        </MediaListHolder>
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({ list: { flex: 1 } });
