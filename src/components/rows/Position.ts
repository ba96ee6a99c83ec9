import { createContext } from 'react';
import { Animated } from 'react-native';

/** How far the rows are scrolled. The phone moves what follows it without waiting for the app. */
export const Position = createContext<Animated.AnimatedSubtraction<number> | Animated.Value>(new Animated.Value(0));
