import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { generateCorrelationId } from '@/net/logs/collector';
import { videoPlayer } from '@/store/actions/content/viewer';
import { getChromecastConnected, getChromecastStarting } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { Still, useHasLingered } from '../pages/FinerPreview';
import { places } from '../places';
import type { VideoItem } from '../state/items';
import { sendVideoPlayBackLogs } from './logs';
import { PlayButton, playIfOnline, useIsLow } from './parts';

/** The viewer's page of a video. It never plays by itself: a press opens the full-screen player, or casts. */
export function Video({ item, isShown }: { readonly item: VideoItem; readonly isShown: boolean }) {
  const isCasting = useSelector(getChromecastConnected);
  const isStarting = useSelector(getChromecastStarting);
  const { onFullVideoOpen, onVideoPlay } = useActions(videoPlayer);
  const hasLingered = useHasLingered(isShown);
  const isLow = useIsLow();
  const [videoEventID] = useState(generateCorrelationId);

  function onPressPlayButton() {
    onFullVideoOpen(true);
    onVideoPlay(true);
    sendVideoPlayBackLogs({ videoEventID }, 'ON_PLAY_BUTTON_PRESSED', undefined, item.video);
  }

  return (
    <View style={styles.page}>
      <Still {...{ item, isShown, hasLingered }} />
      <View style={[styles.signs, isLow && styles.raised]}>
        {!(isCasting && isShown) && (
          <PlayButton
            onPress={() => isShown && !isStarting && playIfOnline(onPressPlayButton)}
            chromecastStarting={isStarting}
          />
        )}
        {isShown && places.CastPage && <places.CastPage file={item.video} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  signs: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  // By what the toolbar is higher than the top bar: the middle then is that between them. All of the page still takes taps.
  raised: { top: -114 },
});
