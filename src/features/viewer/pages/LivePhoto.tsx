// A live photo has a short video beside its picture. Its badge plays that once.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { currentToken } from '@/components/pictures/loading/untilRetry';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { withAccessToken } from '@/net/endpoints/content/bytes/sources';
import { VideoSurface } from '@/platform/playback';
import { getAreActionsVisible } from '@/store/selectors';
import { TOP_BAR_HEIGHT } from '../bars/Bar';
import type { ImageItem } from '../state/items';

/**
 * One function for every render, so the handlers that have nothing to do here keep their identity.
 */
const ignore = () => {};

/** The picture stays until the video can play, and comes back whatever ends it. */
export function Motion({ item, onOver }: { readonly item: ImageItem; readonly onOver: () => void }) {
  // Built once for each mount, so a token that is renewed while the clip plays does not change the
  // source and start it over. The next play mounts anew and takes the token of that moment.
  const [source] = useState(() => ({
    uri: withAccessToken(item.originalSource.baseVideoUri, currentToken() ?? ''),
    startAt: 0,
  }));
  const [isLoaded, setIsLoaded] = useState(false);
  // The surface is mounted but transparent at first, since it must be there to load. End, error
  // and a pause from outside all call `onOver`, on which ImageView unmounts this; a report that
  // playback goes on is passed over.
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, !isLoaded && styles.unseen]}>
      <VideoSurface
        mixes
        source={source}
        paused={false}
        onLoad={() => setIsLoaded(true)}
        onProgress={ignore}
        onBuffer={ignore}
        onPausedOutside={(isPaused) => isPaused && onOver()}
        onEnd={onOver}
        onError={onOver}
      />
    </View>
  );
}

/**
 * ImageView places this outside its ZoomView, so it does not grow with the photo. A second press
 * while the clip plays ends it early.
 */
export function LiveBadge({ onPress }: { readonly onPress: () => void }) {
  const { top, left } = useSafeAreaInsets();
  // Both hooks run before this return, which keeps their order the same whether or not the badge
  // shows.
  if (!useSelector(getAreActionsVisible)) return null;
  return (
    <Touchable testID="live-photo" onPress={onPress} style={[styles.badge, { top: top + TOP_BAR_HEIGHT, left }]}>
      <Icon name="live-photo" size={18} color={colors.white} />
      <BaseText text="LIVE" style={styles.live} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
  badge: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 32,
    margin: space[1],
    paddingHorizontal: 10,
    borderRadius: 3,
    backgroundColor: 'rgba(34, 34, 34, 0.6)',
  },
  live: { color: colors.white, fontSize: 13, fontWeight: '600' },
});
