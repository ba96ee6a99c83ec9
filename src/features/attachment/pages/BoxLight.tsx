import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { loop } from '@/components/motion/fade';
import { colors } from '@/components/theme/colors';
import { useTheme } from '@/components/theme/useTheme';
import { reducesMotion } from '@/platform/appearance';

const BLINK = 1200;
const PHASES = { inputRange: [0, 0.4, 0.5, 0.9, 1], outputRange: [1, 1, 0.08, 0.08, 1] };
const BREATH = 3600;
const BREATH_PHASES = { inputRange: [0, 0.5, 1], outputRange: [1, 0.15, 1] };

interface BoxLightProps {
  readonly isBlinking?: boolean;
  /** It fades in and out slowly, as while the box's own Wi-Fi is open. */
  readonly isBreathing?: boolean;
}

/** The front of a box with its light. Where nothing may move, a blinking light is drawn as a broken line. */
export function BoxLight({ isBlinking = false, isBreathing = false }: BoxLightProps) {
  const { bgClr, borderClr } = useTheme();
  const [time] = useState(() => new Animated.Value(0));
  const isMoving = (isBlinking || isBreathing) && !reducesMotion();
  useEffect(() => {
    if (!isMoving) return;
    const blinking = loop(time, isBreathing ? BREATH : BLINK);
    blinking.start();
    return () => blinking.stop();
  }, [isMoving, isBreathing, time]);

  return (
    <View aria-hidden style={[styles.front, bgClr.quaternary, borderClr.quaternary]}>
      <Animated.View style={[styles.lights, { opacity: time.interpolate(isBreathing ? BREATH_PHASES : PHASES) }]}>
        {(isBlinking && !isMoving ? [1, 2, 3] : [1]).map((piece) => (
          <View key={piece} style={styles.light} />
        ))}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  front: { width: 200, height: 72, alignItems: 'center', justifyContent: 'center', borderRadius: 18, borderWidth: 2 },
  lights: { flexDirection: 'row', gap: 12, width: 96 },
  light: {
    flex: 1,
    height: 8,
    borderRadius: 4,
    backgroundColor: colors.default,
    boxShadow: `0 0 14px 3px ${colors.default}88`,
  },
});
