// A photo or video grows out of the list while a finger rests on it.
import { useCallback, useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { fade } from '@/components/motion/fade';
import { Spinner } from '@/components/page/Spinner';
import type { Preview as Previewed } from '@/components/pictures/MediaFileThumbnails';
import { Picture } from '@/components/pictures/Picture';
import { VideoOverlay } from '@/components/pictures/VideoOverlay';
import { Label } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';
import { feelTap } from '@/platform/haptics';

const FADE_IN = 150;
const FADE_OUT = 200;

interface Size {
  readonly width: number;
  readonly height: number;
}

/** A picture shrinks to 80% of the room's width and 90% of its height. It never grows. */
export function fitPreview({ width, height }: Size, room: Size): Size {
  // The tightest of three limits wins, which keeps the proportions. In a room of 400 by 800 a
  // picture of 1000 by 1000 has the limits 1, 0.32 and 0.72, and becomes 320 by 320. One of 200 by
  // 100 keeps its size, as the 1 is smallest.
  const scale = Math.min(1, (0.8 * room.width) / width, (0.9 * room.height) / height);
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}

/** The two handlers for a list, and the `preview` to draw over it. */
export function usePreview() {
  // Letting go clears `isHeld` but keeps the item, because the preview must stay mounted to fade
  // out.
  const [shown, setShown] = useState<Previewed & { readonly isHeld: boolean }>();
  const onLongPress = useCallback((item: Previewed) => {
    feelTap();
    setShown({ ...item, isHeld: true });
  }, []);
  // A release with nothing on show leaves the state undefined.
  const onLongPressOut = useCallback(() => setShown((item) => item && { ...item, isHeld: false }), []);
  // Has to keep its identity, as the fading effect depends on it and would start over with a new
  // function.
  const onGone = useCallback(() => setShown(undefined), []);
  // The key gives another picture a fresh preview, with no opacity and no known size. Pressing the
  // same one again while it fades keeps the instance, and it fades back in.
  return { onLongPress, onLongPressOut, preview: shown && <Preview key={shown.uri} {...shown} onGone={onGone} /> };
}

function Preview({ uri, isVideo, isHeld, onGone }: Previewed & { readonly isHeld: boolean; onGone(): void }) {
  const { bgClr, textClr, tintClr } = useTheme();
  const window = useWindowDimensions();
  // The window serves as a first guess until the layout reports the real room.
  const [room, setRoom] = useState<Size>(window);
  // Undefined while loading, which is when the spinner shows.
  const [picture, setPicture] = useState<Size | 'failed'>();
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const fading = isHeld ? fade(opacity, 1, FADE_IN) : fade(opacity, 0, FADE_OUT);
    // Stopping an animation calls back with `finished` false. A fade-out cut short by a new press
    // therefore doesn't remove the preview.
    fading.start(({ finished }) => finished && !isHeld && onGone());
    return () => fading.stop();
  }, [isHeld, opacity, onGone]);

  // Without a size, while loading or after a failure, the frame stays mounted but unseen.
  const size = typeof picture === 'object' ? fitPreview(picture, room) : undefined;
  return (
    <Animated.View
      testID="media-preview"
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout)}
      style={[StyleSheet.absoluteFill, styles.veil, { opacity }]}
    >
      <View style={[styles.frame, !size && styles.unseen]}>
        {/* Until its size is known the picture has the whole room, because a phone decodes no more than it shows. */}
        <Picture
          uri={uri}
          fit="contain"
          {...(size ?? { width: room.width, height: room.height })}
          onLoad={(loaded) => setPicture((known) => (typeof known === 'object' ? known : loaded))}
          onError={() => setPicture('failed')}
        />
        {isVideo && <VideoOverlay forceTouchPreview />}
      </View>
      {!picture && <Spinner color={colors.white} />}
      {picture === 'failed' && (
        <View style={[styles.failure, bgClr.primary]}>
          <Icon name="image-broken" size={80} style={tintClr.error} />
          <Label text={t('image-preview-upload-error')} style={[styles.failureText, textClr.error]} />
        </View>
      )}
    </Animated.View>
  );
}

/**
 * The veil takes no touches, so it doesn't come between the finger and the list below.
 */
const styles = StyleSheet.create({
  veil: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.opBlack, pointerEvents: 'none' },
  frame: { borderRadius: 6, overflow: 'hidden' },
  unseen: { position: 'absolute', opacity: 0 },
  failure: { alignItems: 'center', gap: space[2], maxWidth: '80%', padding: space[3], borderRadius: 12, opacity: 0.95 },
  failureText: { fontSize: 18, lineHeight: 24, fontWeight: '700', textAlign: 'center' },
});
