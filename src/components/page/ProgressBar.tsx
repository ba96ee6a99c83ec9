/*
 * Slides a short bar from beyond the left edge of the window to beyond the right one, again and
 * again, for as long as it is mounted. A single animated value from 0 to 1 drives the position,
 * and with reduced motion it stays at one half.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { reducesMotion } from '@/platform/appearance';
import { loop } from '../motion/fade';
import { colors } from '../theme/colors';
import { useThemeName } from '../theme/useTheme';

const SWEEP = 1000;
const SHARE = 0.3;

/** A thin line that sweeps across the screen while something loads. It lies over its parent, `top` below its edge. */
export function ProgressBar({ height, top }: { readonly height: number; readonly top: number }) {
  const theme = useThemeName();
  const { width } = useWindowDimensions();
  // The initializer runs once, so later renders keep the same value and do not restart the sweep.
  // On a window 400 wide the bar is 120 wide and travels from -120 to 400; at 0.5 it rests at 140,
  // exactly in the middle.
  const [progress] = useState(() => new Animated.Value(reducesMotion() ? 0.5 : 0));
  useEffect(() => {
    if (reducesMotion()) return undefined;
    const sweeping = loop(progress, SWEEP);
    sweeping.start();
    return () => sweeping.stop();
  }, [progress]);

  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [-SHARE * width, width] });
  const backgroundColor = theme === 'dark' ? colors.default : colors[theme];
  return (
    <View aria-hidden testID="progress-bar" style={[styles.track, { top }]}>
      <Animated.View style={{ width: SHARE * width, height, backgroundColor, transform: [{ translateX }] }} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { position: 'absolute', left: 0, right: 0, overflow: 'hidden', pointerEvents: 'none' },
});
