import { ScrollView, StyleSheet } from 'react-native';
import type { ScrollerProps } from './Scroller';

export function Scroller({ headerHeight: _, onPosition, refreshing, onRefresh, children, ...rest }: ScrollerProps) {
  return (
    <ScrollView
      {...rest}
      tabIndex={0}
      scrollEventThrottle={1}
      onScroll={({ nativeEvent }) => onPosition(nativeEvent.contentOffset.y)}
      style={styles.scroller}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // The browser's own anchoring would correct what the list has corrected already.
  scroller: { overflowAnchor: 'none', overscrollBehaviorY: 'contain' } as object,
});
