import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { fade } from '@/components/motion/fade';
import { reducesMotion } from '@/platform/appearance';
import { getAreActionsVisible } from '@/store/selectors';

export const TOP_BAR_HEIGHT = 64;
const FADE = 150;

/** A translucent band along an edge of the viewer. It fades with a tap on the item, and is then out of reach. */
export function Bar({ edge, children }: { readonly edge: 'top' | 'bottom'; readonly children: ReactNode }) {
  const isVisible = useSelector(getAreActionsVisible);
  const { top, right, bottom, left } = useSafeAreaInsets();
  const [opacity] = useState(() => new Animated.Value(isVisible ? 1 : 0));
  const [isGone, setIsGone] = useState(!isVisible);
  if (isVisible && isGone) setIsGone(false);

  useEffect(() => {
    const change = fade(opacity, isVisible ? 1 : 0, reducesMotion() ? 0 : FADE);
    change.start(({ finished }) => setIsGone(finished && !isVisible));
    return () => change.stop();
  }, [opacity, isVisible]);

  if (isGone) return null;
  const place = edge === 'top' ? { top: 0, paddingTop: top } : { bottom: 0, paddingBottom: bottom };
  return (
    <Animated.View style={[styles.bar, place, { paddingLeft: left, paddingRight: right, opacity }]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Dark enough for white text over a white photo.
  bar: { position: 'absolute', left: 0, right: 0, backgroundColor: 'rgba(0, 0, 0, 0.62)' },
});
