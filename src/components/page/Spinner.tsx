import { useEffect, useMemo, useState } from 'react';
import { ActivityIndicator, Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { loop } from '../motion/fade';
import { type ColorName, colors } from '../theme/colors';
import { useTheme, useThemeName } from '../theme/useTheme';
import { Page } from './Page';

const CYCLE = 1200;
const LARGEST = 1.2;
const SMALLEST = 0.4;

/** Only ulo lets the theme colour its spinners. */
function useSpinnerColor(name?: ColorName) {
  const themeName = useThemeName();
  return IS_ULO ? colors[name ?? themeName] : colors.default;
}

interface SpinnerProps {
  readonly size?: 'small' | 'large';
  readonly color?: string;
  readonly style?: StyleProp<ViewStyle>;
}

/** The phone's own sign of waiting, for a list, a row or a button. */
export function Spinner({ size = 'large', color, style }: SpinnerProps) {
  const usualColor = useSpinnerColor();
  return <ActivityIndicator size={size} color={color ?? usualColor} aria-label={t('picker.loading')} style={style} />;
}

/** How a dash grows and shrinks in one cycle. Each is largest one step after the dash before it. */
export function pulseOf(dash: number, count: number) {
  const points = Array.from({ length: count + 1 }, (_, point) => point);
  const stepsSinceLargest = (point: number) => (point - 1 - dash + count) % count;
  return {
    inputRange: points.map((point) => point / (count - 1)),
    outputRange: points.map((point) => LARGEST - ((LARGEST - SMALLEST) * stepsSinceLargest(point)) / (count - 1)),
  };
}

interface UloSpinnerProps {
  readonly size?: number;
  /** How many dashes make the ring. */
  readonly count?: number;
  /** In place of the theme's colour, such as white on a photo. */
  readonly color?: ColorName;
  readonly style?: StyleProp<ViewStyle>;
}

/** The app's own sign of waiting, for a page or a step: a wave that runs around a ring of dashes. It fills its parent. */
export function UloSpinner({ size = 100, count = 20, color, style }: UloSpinnerProps) {
  const backgroundColor = useSpinnerColor(color);
  const [progress] = useState(() => new Animated.Value(0));
  const dashes = useMemo(
    () =>
      Array.from({ length: count }, (_, dash) => ({
        rotate: `${(dash * 360) / count}deg`,
        scale: progress.interpolate(pulseOf(dash, count)),
      })),
    [count, progress],
  );
  useEffect(() => {
    const wave = loop(progress, CYCLE);
    wave.start();
    return () => wave.stop();
  }, [progress]);

  const shape = { margin: size / 10, width: size / 10, height: size / 25, borderRadius: size / 20, backgroundColor };
  return (
    <View role="progressbar" accessible aria-label={t('picker.loading')} style={[styles.area, style]}>
      <View style={{ width: size, height: size }}>
        {dashes.map(({ rotate, scale }) => (
          <View key={rotate} style={[StyleSheet.absoluteFill, styles.arm, { transform: [{ rotate }] }]}>
            <Animated.View style={[shape, { transform: [{ rotate: '135deg' }, { scale }] }]} />
          </View>
        ))}
      </View>
    </View>
  );
}

/** The scene that workflows show while they work. */
export const FullScreenSpinner = () => (
  <Page>
    <UloSpinner />
  </Page>
);

/** Lies over a whole page that is waiting, and takes all touches. */
export function BusyVeil() {
  const { bgClr } = useTheme();
  return (
    <View style={[StyleSheet.absoluteFill, styles.veil]}>
      <View style={[StyleSheet.absoluteFill, bgClr.primary, styles.translucent]} />
      <UloSpinner />
    </View>
  );
}

const styles = StyleSheet.create({
  veil: { alignItems: 'center', justifyContent: 'center' },
  translucent: { opacity: 0.7 },
  area: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  arm: { alignItems: 'flex-start' },
});
