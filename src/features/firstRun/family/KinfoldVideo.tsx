import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { showAlert } from '@/components/prompts/showAlert';
import { t } from '@/i18n/t';
import { addressOfClip, VideoSurface } from '@/platform/playback';
import type { BundledClip } from '@/platform/playback/types';
import { useOnReturn } from '../sharedSteps';

const ignore = () => {};
const tellFailure = (message: string) => showAlert({ title: t('video-error'), message, noCancelButton: true });

/** A silent clip that fills its parent once it has loaded. It starts again when the person returns to the app. */
export function KinfoldVideo({ clip, paused }: { readonly clip: BundledClip; readonly paused: boolean }) {
  const [source, setSource] = useState(() => ({ uri: addressOfClip(clip), startAt: 0 }));
  const [isLoaded, setIsLoaded] = useState(false);
  const position = useRef(0);

  // A new source plays even when the last one has run to its end, which a seek would not.
  useOnReturn(() => !paused && position.current > 0 && setSource({ ...source }));

  return (
    <View collapsable={false} style={[StyleSheet.absoluteFill, !isLoaded && styles.unseen]}>
      <VideoSurface
        muted
        source={source}
        paused={paused}
        onLoad={() => setIsLoaded(true)}
        onProgress={({ currentTime }) => {
          position.current = Math.round(currentTime);
        }}
        onError={tellFailure}
        onBuffer={ignore}
        onPausedOutside={ignore}
        onEnd={ignore}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
});
