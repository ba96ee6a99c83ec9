import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { currentToken } from './loading/untilRetry';

export interface LiveClipProps {
  /** The address at the box, without a token. */
  readonly uri: string;
}

/** Plays the clip of a live photo once over its picture, without a sound. Before and after that, it cannot be seen. */
export function LiveClip({ uri }: LiveClipProps) {
  const [source] = useState(() => ({ uri, headers: { Authorization: `Bearer ${currentToken()}` } }));
  const [isPlaying, setIsPlaying] = useState(false);
  const player = useVideoPlayer(source, (made) => {
    made.muted = true;
    // The person's music goes on.
    made.audioMixingMode = 'mixWithOthers';
    made.play();
  });
  useEventListener(player, 'playingChange', (now) => setIsPlaying(now.isPlaying));
  return (
    <VideoView
      player={player}
      nativeControls={false}
      contentFit="cover"
      accessibilityIgnoresInvertColors
      style={[styles.clip, { opacity: isPlaying ? 1 : 0 }]}
    />
  );
}

const styles = StyleSheet.create({
  clip: { position: 'absolute', width: '100%', height: '100%', pointerEvents: 'none' },
});
