import { useEffect, useMemo, useState } from 'react';
import { Animated, Easing, PanResponder, useWindowDimensions } from 'react-native';
import { useNativeDriver } from '@/components/motion/fade';
import { close } from '@/navigation/nav';
import { reducesMotion } from '@/platform/appearance';

export const PANEL_WIDTH = 270;
const SLIDE = 300;
/** The strip left of the panel on which a swipe takes hold of it. */
const GRIP = 50;
/** A swipe that leaves no more than this of the panel closes it. */
const REST = 90;
/** A finger that taps moves a little too. */
const TAP_SLOP = 8;

/** Slides the panel in, lets a finger push it out, and closes the scene once it has left. */
export function useSlide() {
  const { width } = useWindowDimensions();
  const [slide] = useState(() => {
    const shift = new Animated.Value(PANEL_WIDTH);
    const to = (toValue: number) =>
      Animated.timing(shift, {
        toValue,
        duration: reducesMotion() ? 0 : SLIDE,
        easing: Easing.out(Easing.cubic),
        useNativeDriver,
      });
    const leave = () => close('mediaTimeLine');
    return {
      shift,
      leave,
      open: () => to(0).start(),
      close: () => to(PANEL_WIDTH).start(({ finished }) => finished && leave()),
    };
  });
  useEffect(() => {
    slide.open();
    return () => slide.shift.stopAnimation();
  }, [slide]);

  const { panHandlers } = useMemo(() => {
    const edge = width - PANEL_WIDTH;
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { moveX, dx }) =>
        Math.abs(dx) > TAP_SLOP && moveX >= edge - GRIP && moveX <= edge,
      onPanResponderMove: (_, { moveX }) => slide.shift.setValue(Math.max(0, moveX - edge)),
      onPanResponderRelease: (_, { moveX }) => (moveX >= width - REST ? slide.close() : slide.open()),
      onPanResponderTerminate: slide.open,
    });
  }, [width, slide]);

  return { shift: slide.shift, close: slide.close, leave: slide.leave, panHandlers };
}
