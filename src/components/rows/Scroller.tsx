import { type ReactNode, type Ref, useMemo, useState } from 'react';
import {
  Animated,
  type LayoutChangeEvent,
  RefreshControl,
  type ScrollView,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Position } from './contexts';
import { useTopped } from './ListTop';

export interface ScrollerProps {
  readonly ref?: Ref<ScrollView>;
  /** Height of what stands above the rows. */
  readonly headerHeight?: number;
  /** Where it opens. A phone ignores a call to scroll until it has laid out the content. */
  readonly contentOffset?: { readonly x: number; readonly y: number };
  readonly onPosition?: (y: number) => void;
  readonly onLayout?: (event: LayoutChangeEvent) => void;
  readonly refreshing?: boolean;
  readonly onRefresh?: () => void;
  /** A finger begins to scroll. */
  readonly onScrollBeginDrag?: () => void;
  readonly contentContainerStyle?: StyleProp<ViewStyle>;
  readonly testID?: string;
  readonly children: ReactNode;
}

export function Scroller({
  headerHeight = 0,
  onPosition,
  refreshing = false,
  onRefresh,
  children,
  contentContainerStyle,
  ...rest
}: ScrollerProps) {
  const content = useTopped({ children, contentContainerStyle });
  const [y] = useState(() => new Animated.Value(0));
  const position = useMemo(() => Animated.subtract(y, headerHeight), [y, headerHeight]);
  const follow = useMemo(
    () =>
      Animated.event<{ contentOffset: { y: number } }>([{ nativeEvent: { contentOffset: { y } } }], {
        useNativeDriver: true,
        listener: ({ nativeEvent }) => onPosition?.(nativeEvent.contentOffset.y),
      }),
    [y, onPosition],
  );
  return (
    <Animated.ScrollView
      {...rest}
      contentContainerStyle={content.contentContainerStyle}
      scrollEventThrottle={1}
      keyboardShouldPersistTaps="handled"
      onScroll={follow}
      refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
    >
      <Position value={position}>{content.children}</Position>
    </Animated.ScrollView>
  );
}
