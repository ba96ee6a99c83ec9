// A photo or video grows out of the list while a finger rests on it.
import { useCallback, useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { t } from '@/i18n/t';
import { feelTap } from '@/platform/haptics';
import { Icon } from '../icons/Icon';
import { fade } from '../motion/fade';
import { Spinner } from '../page/Spinner';
import { Label } from '../text/Label';
import { colors } from '../theme/colors';
import { space } from '../theme/metrics';
import { useTheme } from '../theme/useTheme';
import { UNAUTHORIZED } from './loading/untilRetry';
import type { Preview as Previewed } from './MediaFileThumbnails';
import { LocalImage, Picture } from './Picture';
import { VideoOverlay } from './VideoOverlay';

const FADE_IN = 150;
const FADE_OUT = 200;

interface Size {
  readonly width: number;
  readonly height: number;
}

/** A picture shrinks to 80% of the room's width and 90% of its height. It never grows. */
export function fitPreview({ width, height }: Size, room: Size): Size {
  const scale = Math.min(1, (0.8 * room.width) / width, (0.9 * room.height) / height);
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}

type OnStep = (step: 'opened' | 'loaded' | 'failed') => void;

interface Props extends Previewed {
  readonly isHeld: boolean;
  readonly onStep?: OnStep;
  onGone(): void;
}

/** The two handlers for a list, and the `preview` to draw over it. `onStep` hears how each one fares. */
export function usePreview(onStep?: OnStep) {
  const [shown, setShown] = useState<Previewed & { readonly isHeld: boolean }>();
  const onLongPress = useCallback(
    (item: Previewed) => {
      feelTap();
      onStep?.('opened');
      setShown({ ...item, isHeld: true });
    },
    [onStep],
  );
  const onLongPressOut = useCallback(() => setShown((item) => item && { ...item, isHeld: false }), []);
  const onGone = useCallback(() => setShown(undefined), []);
  return {
    onLongPress,
    onLongPressOut,
    preview: shown && <Preview key={shown.uri} {...shown} onStep={onStep} onGone={onGone} />,
  };
}

function Preview({ uri, cacheKey, modified, isVideo, isLocal, isHeld, onStep, onGone }: Props) {
  const { bgClr, textClr, tintClr } = useTheme();
  const window = useWindowDimensions();
  const [room, setRoom] = useState<Size>(window);
  const [picture, setPicture] = useState<Size | 'failed'>();
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const fading = isHeld ? fade(opacity, 1, FADE_IN) : fade(opacity, 0, FADE_OUT);
    fading.start(({ finished }) => finished && !isHeld && onGone());
    return () => fading.stop();
  }, [isHeld, opacity, onGone]);

  const outcome = picture && (picture === 'failed' ? picture : 'loaded');
  useEffect(() => void (outcome && onStep?.(outcome)), [outcome, onStep]);

  const Image = isLocal ? LocalImage : Picture;
  const size = typeof picture === 'object' ? fitPreview(picture, room) : undefined;
  return (
    <Animated.View
      testID="media-preview"
      // A phone does not tell that a finger lifts if new photos have moved the one beneath it. The next touch does.
      onTouchStart={onGone}
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout)}
      style={[StyleSheet.absoluteFill, styles.veil, !isHeld && styles.fading, { opacity }]}
    >
      <View style={[styles.frame, !size && styles.unseen]}>
        {/* Until its size is known the picture has the whole room, because a phone decodes no more than it shows. */}
        <Image
          uri={uri}
          cacheKey={cacheKey}
          modified={modified}
          fit="contain"
          {...(size ?? { width: room.width, height: room.height })}
          onLoad={(loaded) => setPicture((known) => (typeof known === 'object' ? known : loaded))}
          // A token that has expired is renewed in a moment.
          onError={(status) => status !== UNAUTHORIZED && setPicture('failed')}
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

const styles = StyleSheet.create({
  veil: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.opBlack },
  fading: { pointerEvents: 'none' },
  frame: { borderRadius: 6, overflow: 'hidden' },
  unseen: { position: 'absolute', opacity: 0 },
  failure: { alignItems: 'center', gap: space[2], maxWidth: '80%', padding: space[3], borderRadius: 12, opacity: 0.95 },
  failureText: { fontSize: 18, lineHeight: 24, fontWeight: '700', textAlign: 'center' },
});
