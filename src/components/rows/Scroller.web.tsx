/*
 * The browser's scroller, with a pull to refresh made by hand. Scroll events keep the last
 * position for the pull to look at and pass it on to the list. The spinner fades in and moves down
 * as the pull grows.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Spinner } from '../page/Spinner';
import { useTheme, useThemeName } from '../theme/useTheme';
import { useTopped } from './ListTop';
import type { ScrollerProps } from './Scroller';
import { FULL_PULL, usePull } from './usePull.web';

export function Scroller({ onPosition, refreshing, onRefresh, ...rest }: ScrollerProps) {
  // The rest still holds the untopped children and style. Those given after it below take their
  // place.
  const { children, contentContainerStyle } = useTopped(rest);
  const { bgClr } = useTheme();
  const colorScheme = useThemeName() === 'dark' ? 'dark' : 'light';
  // A ref, so that scrolling alone does not draw this again.
  const y = useRef(0);
  // Whether the list is at its top is asked through a function, which reads the position of that
  // moment.
  const { pulled, handlers } = usePull(() => y.current <= 0, onRefresh);
  // A running refresh holds the spinner at a full pull: opacity 1, moved down by half of
  // FULL_PULL.
  const shown = refreshing ? FULL_PULL : pulled;
  return (
    <ScrollView
      {...rest}
      {...handlers}
      contentContainerStyle={contentContainerStyle}
      tabIndex={0}
      scrollEventThrottle={1}
      onScroll={({ nativeEvent }) => {
        y.current = nativeEvent.contentOffset.y;
        onPosition?.(y.current);
      }}
      style={[styles.scroller, rest.onLayout && styles.measured, { colorScheme } as object]}
    >
      {shown > 0 && (
        <View style={styles.top}>
          <Spinner
            size="small"
            style={[
              styles.spinner,
              bgClr.primary,
              { opacity: shown / FULL_PULL, transform: [{ translateY: shown / 2 }] },
            ]}
          />
        </View>
      )}
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // The browser's own anchoring would correct what the list has corrected already.
  scroller: { overflowAnchor: 'none', overscrollBehaviorY: 'contain' } as object,
  // Rows are laid out for one width, so a browser that gives scrollbars room of their own always shows this one.
  measured: { overflowY: 'scroll' } as object,
  top: { position: 'sticky', top: 0, height: 0, zIndex: 2 } as object,
  spinner: { position: 'absolute', alignSelf: 'center', padding: 8, borderRadius: 18 },
});
