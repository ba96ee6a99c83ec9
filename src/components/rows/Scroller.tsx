/*
 * Wraps the phone's scroll view, adds what the page puts on top of its content, and reports the
 * scroll position as a plain number. What it does not handle itself, the ref included, goes
 * straight to the scroll view.
 */
import type { ReactNode, Ref } from 'react';
import { type LayoutChangeEvent, RefreshControl, ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { useTopped } from './ListTop';

export interface ScrollerProps {
  readonly ref?: Ref<ScrollView>;
  /** Where it opens. A phone ignores a call to scroll until it has laid out the content. */
  readonly contentOffset?: { readonly x: number; readonly y: number };
  /**
   * Gets the distance from the top of the whole content, header included.
   */
  readonly onPosition?: (y: number) => void;
  readonly onLayout?: (event: LayoutChangeEvent) => void;
  readonly refreshing?: boolean;
  /**
   * Without it there is no refresh control, whatever refreshing says.
   */
  readonly onRefresh?: () => void;
  /** A finger begins to scroll. */
  readonly onScrollBeginDrag?: () => void;
  readonly contentContainerStyle?: StyleProp<ViewStyle>;
  readonly testID?: string;
  readonly children: ReactNode;
}

export function Scroller({
  onPosition,
  refreshing = false,
  onRefresh,
  children,
  contentContainerStyle,
  ...rest
}: ScrollerProps) {
  // The page's top may bring its own container style, so both style and children must be taken
  // from here.
  const content = useTopped({ children, contentContainerStyle });
  return (
    <ScrollView
      {...rest}
      contentContainerStyle={content.contentContainerStyle}
      scrollEventThrottle={1}
      keyboardShouldPersistTaps="handled"
      onScroll={({ nativeEvent }) => onPosition?.(nativeEvent.contentOffset.y)}
      refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
    >
      {content.children}
    </ScrollView>
  );
}
