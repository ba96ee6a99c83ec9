import { Animated, Easing, Platform } from 'react-native';

/** Browsers have no animation driver outside the page's own thread. */
const useNativeDriver = Platform.OS !== 'web';

export const fade = (opacity: Animated.Value, toValue: 0 | 1, duration: number) =>
  Animated.timing(opacity, { toValue, duration, easing: Easing.in(Easing.ease), useNativeDriver });
