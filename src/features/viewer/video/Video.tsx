import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { showAlert } from '@/components/prompts/showAlert';
import { t } from '@/i18n/t';
import { generateCorrelationId } from '@/net/logs/collector';
import { videoPlayer } from '@/store/actions/content/viewer';
import { getIsOnline } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { Photo } from '../pages/Photo';
import type { VideoItem } from '../state/items';
import { sendVideoPlayBackLogs } from './logs';
import { PlayButton } from './parts';

/** The viewer's page of a video. It never plays by itself: a press opens the full-screen player. */
export function Video({ item, isShown }: { readonly item: VideoItem; readonly isShown: boolean }) {
  const isOnline = useSelector(getIsOnline);
  const { onFullVideoOpen, onVideoPlay } = useActions(videoPlayer);
  const [videoEventID] = useState(generateCorrelationId);

  function onPressPlayButton() {
    if (!isShown) return;
    if (!isOnline)
      return showAlert({ title: t('no-internet'), message: t('offline-alert-play-video-text'), noCancelButton: true });
    onFullVideoOpen(true);
    onVideoPlay(true);
    sendVideoPlayBackLogs({ videoEventID }, 'ON_PLAY_BUTTON_PRESSED', undefined, item.video);
  }

  return (
    <View style={styles.page}>
      <Photo item={item} />
      <PlayButton onPress={onPressPlayButton} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
});
