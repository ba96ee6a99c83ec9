import { Children, type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { readChange, reducesMotion } from '@/platform/appearance';
import { PaginationDots } from '../kit/marks';
import { MIN_TOUCH_SIZE } from '../theme/metrics';
import { useOnChange } from '../useOnChange';

interface PagerProps {
  /** The page on show, from 0. */
  readonly index: number;
  /** What that page says. Who cannot see it turn would hear nothing, as the button that turns it stays. */
  readonly says: string;
  /** Without it only buttons turn the pages. */
  readonly onSwipe?: (index: number) => void;
  /** Stands at the end of the row of dots. */
  readonly next?: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
  /** One child for each page. */
  readonly children: ReactNode;
}

/** A few pages side by side, over a row of dots. */
export function Pager({ index, says, onSwipe, next, style, children }: PagerProps) {
  const strip = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const shownWidth = useRef(0);
  const count = Children.count(children);
  useOnChange(index, () => readChange(says));

  useEffect(() => {
    // After a change of width the same page stays in view, without sliding.
    const animated = shownWidth.current === width && !reducesMotion();
    shownWidth.current = width;
    if (width) strip.current?.scrollTo({ x: index * width, animated });
  }, [index, width]);

  // An iPhone also tells of a slide that was cut short between two pages, as by another press of the button.
  const settle: ScrollViewProps['onMomentumScrollEnd'] = ({ nativeEvent }) => {
    const place = nativeEvent.contentOffset.x / width;
    const page = Math.round(place);
    if (Math.abs(place - page) < 0.01) onSwipe?.(page);
  };

  return (
    <View style={style}>
      <ScrollView
        ref={strip}
        horizontal
        pagingEnabled={!!onSwipe}
        scrollEnabled={!!onSwipe}
        showsHorizontalScrollIndicator={false}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        onMomentumScrollEnd={settle}
        style={!width && styles.unmeasured}
      >
        {Children.map(children, (page, at) => (
          <View collapsable={false} aria-hidden={at !== index} style={{ width }}>
            {page}
          </View>
        ))}
      </ScrollView>
      {count > 1 && (
        <View style={styles.row}>
          <View style={styles.side} />
          <PaginationDots stepIndex={index} count={count} containerStyle={styles.dots} />
          <View style={styles.side}>{next}</View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  unmeasured: { opacity: 0 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: MIN_TOUCH_SIZE + 12 },
  side: { flex: 1, alignItems: 'flex-end' },
  dots: { gap: 10 },
});
