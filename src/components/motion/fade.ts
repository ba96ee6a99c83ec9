import { Animated, Easing, Platform } from 'react-native';

/** Browsers have no animation driver outside the page's own thread. */
export const useNativeDriver = Platform.OS !== 'web';

export const fade = (opacity: Animated.Value, toValue: 0 | 1, duration: number) =>
  Animated.timing(opacity, { toValue, duration, easing: Easing.in(Easing.ease), useNativeDriver });

/** Runs to 1 at an even pace, once. */
export const sweep = (progress: Animated.Value, duration: number) =>
  Animated.timing(progress, { toValue: 1, duration, easing: Easing.linear, useNativeDriver });

/** Overshoots 1 a few times before it rests there. */
export const spring = (scale: Animated.Value) => Animated.spring(scale, { toValue: 1, friction: 2, useNativeDriver });

/** Runs from 0 to 1 at an even pace, over and over. */
export const loop = (progress: Animated.Value, duration: number) =>
  Animated.loop(
    Animated.timing(progress, { toValue: 1, duration, easing: Easing.linear, useNativeDriver, isInteraction: false }),
  );
