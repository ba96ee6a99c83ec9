/*
 * Moves a section's title down by as much as the list has scrolled past it, until it meets the end
 * of the section. The shift is derived from the shared animated position, so no new draw is
 * needed.
 */
import { type ReactNode, useContext } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { Position } from './contexts';

export interface StickyLineProps {
  readonly top: number;
  readonly height: number;
  readonly sectionEnd: number;
  readonly onFocus: () => void;
  readonly children: ReactNode;
}

/** A row that stays at the top of the list while its section scrolls by. */
export function StickyLine({ top, height, sectionEnd, onFocus, children }: StickyLineProps) {
  // A section that holds nothing but its title leaves no way to go, and the 1 keeps the input
  // range rising.
  const way = Math.max(1, sectionEnd - top - height);
  const translateY = useContext(Position).interpolate({
    inputRange: [top, top + way],
    outputRange: [0, way],
    extrapolate: 'clamp',
  });
  return (
    <Animated.View onFocus={onFocus} style={[styles.title, { top, height, transform: [{ translateY }] }]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  title: { position: 'absolute', left: 0, right: 0, zIndex: 1 },
});
