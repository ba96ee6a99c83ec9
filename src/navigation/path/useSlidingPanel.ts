import { useEffect, useMemo, useRef, useState } from 'react';
import { Animated, PanResponder, useWindowDimensions } from 'react-native';
import { useNativeDriver } from '@/components/motion/fade';
import { reducesMotion } from '@/platform/appearance';

const SLIDE = 300;
/** How far below its edge a finger still takes hold of the panel. */
const GRIP = 50;
/** A finger that taps moves a little too. */
const TAP_SLOP = 8;

function slide(offset: Animated.Value, toValue: number, onArrived?: () => void) {
  const timing = { toValue, duration: reducesMotion() ? 0 : SLIDE, useNativeDriver };
  Animated.timing(offset, timing).start(({ finished }) => finished && onArrived?.());
}

/** A panel that slides down from the top of the window when it is first drawn, and can be pushed back by its edge. */
export function useSlidingPanel(height: number, onClosed: () => void) {
  const windowHeight = useWindowDimensions().height;
  const hidden = -Math.max(0.7 * windowHeight, height);
  const [offset] = useState(() => new Animated.Value(hidden));
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    slide(offset, 0);
    return () => clearTimeout(closing.current);
  }, [offset]);

  return useMemo(() => {
    const open = () => slide(offset, 0);
    const close = () => slide(offset, hidden, onClosed);
    const { panHandlers } = PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_, { moveY, dy }) =>
        Math.abs(dy) > TAP_SLOP && moveY >= height && moveY <= height + GRIP,
      onPanResponderMove: (_, { moveY }) => offset.setValue(Math.min(0, moveY - height)),
      onPanResponderRelease: (_, { moveY }) => (Math.floor(moveY) <= 0.4 * windowHeight ? close() : open()),
      onPanResponderTerminate: open,
    });
    return {
      offset,
      /** The opacity of what darkens the scene behind it. */
      shade: offset.interpolate({ inputRange: [-height, 0], outputRange: [0, 0.7], extrapolate: 'clamp' }),
      dragHandlers: panHandlers,
      close,
      /** Leaves a moment to see what a press has changed. */
      closeSoon() {
        closing.current ??= setTimeout(close, SLIDE);
      },
    };
  }, [offset, height, hidden, windowHeight, onClosed]);
}
