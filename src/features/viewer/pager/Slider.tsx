import { type ReactNode, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { Animated, PanResponder, Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { usePageName } from '@/components/dialogs/layers';
import { useDragWithoutClick, useKeys } from './desk';
import { Glide } from './glide';
import { draggedTo, restingPage } from './paging';
import { SLOP } from './zoom';

interface SliderProps<Item> {
  readonly media: readonly Item[];
  readonly page: number;
  readonly enabled: boolean;
  readonly hasKeys: boolean;
  /** Called as soon as it is clear where the pages come to rest, so that the next neighbour can begin to load. */
  readonly onPageChanged: (page: number) => void;
  readonly renderItem: (item: Item, isShown: boolean) => ReactNode;
}

/** The dark strip between two pages. */
const GAP = 16;
/** How long the page that was opened has the phone and the connection to itself. */
const HEAD_START = 250;

/** Pages through a list of any length. Only the page on show and its two neighbours exist. */
export function Slider<Item extends { readonly id: string; readonly name?: string }>(props: SliderProps<Item>) {
  const { media, page, enabled, onPageChanged } = props;
  const stride = useWindowDimensions().width + GAP;
  const latest = useRef({ ...props, stride });
  latest.current = { ...props, stride };
  const [position] = useState(() => new Glide(page));

  const [hasNeighbours, setHasNeighbours] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setHasNeighbours(true), HEAD_START);
    return () => clearTimeout(timer);
  }, []);

  const id = media[page]?.id;
  const before = useRef({ page, id });
  useLayoutEffect(() => {
    const steps = page - before.current.page;
    const isSame = id === before.current.id;
    before.current = { page, id };
    if (steps === 0) return;
    // The list has grown before the page on show, which stays where a finger holds it.
    if (isSame) position.shift(steps);
    else position[Math.abs(steps) === 1 ? 'to' : 'set'](page);
  }, [position, page, id]);

  const [{ panHandlers }] = useState(() => {
    /** How far from its place the page on show was caught. */
    let caughtAt = 0;
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy, numberActiveTouches }) =>
        latest.current.enabled && numberActiveTouches === 1 && Math.abs(dx) > Math.max(Math.abs(dy), SLOP),
      onPanResponderGrant() {
        position.set(position.now);
        caughtAt = position.now - latest.current.page;
      },
      onPanResponderMove(_, { dx }) {
        const { page, media, stride } = latest.current;
        position.set(draggedTo(page + caughtAt - dx / stride, page, media.length));
      },
      onPanResponderRelease(_, { vx }) {
        const { page, media, onPageChanged } = latest.current;
        const next = restingPage(position.now, vx, page, media.length);
        position.to(next);
        if (next !== page) onPageChanged(next);
      },
      onPanResponderTerminationRequest: () => false,
      onPanResponderTerminate: () => position.to(latest.current.page),
    });
  });

  const surface = useRef<View>(null);
  useDragWithoutClick(surface);
  const turnTo = (next: number) => () => media[next] && onPageChanged(next);
  useKeys(enabled && props.hasKeys && { ArrowLeft: turnTo(page - 1), ArrowRight: turnTo(page + 1) });

  return (
    <View ref={surface} testID="slider" style={styles.slider} {...panHandlers}>
      {Platform.OS !== 'web' && (
        <ReaderControl name={media[page]?.name} turnBy={(steps) => enabled && turnTo(page + steps)()} />
      )}
      {(hasNeighbours ? [page - 1, page, page + 1] : [page]).map((index) => {
        const item = media[index];
        return (
          item && (
            <Sheet key={item.id} index={index} position={position.value} stride={stride} isShown={index === page}>
              {props.renderItem(item, index === page)}
            </Sheet>
          )
        );
      })}
    </View>
  );
}

interface ReaderControlProps {
  readonly name?: string;
  readonly turnBy: (steps: number) => void;
}

const STEPS = [{ name: 'increment' }, { name: 'decrement' }];

/**
 * A phone's screen reader keeps all drags to itself. Here it finds a value to change with its own gesture, which turns the
 * page, and so comes to the next item without losing its place.
 */
function ReaderControl({ name, turnBy }: ReaderControlProps) {
  // A live region would tell the next item, but not the one that is opened.
  usePageName(name);
  return (
    <View
      accessible
      accessibilityRole="adjustable"
      accessibilityValue={{ text: name }}
      // An iPhone has the gesture without them, and would offer them beside it, in English.
      accessibilityActions={Platform.OS === 'ios' ? undefined : STEPS}
      onAccessibilityAction={({ nativeEvent }) => turnBy(nativeEvent.actionName === 'increment' ? 1 : -1)}
      style={StyleSheet.absoluteFill}
    />
  );
}

interface SheetProps {
  readonly index: number;
  readonly position: Animated.Value;
  readonly stride: number;
  readonly isShown: boolean;
  readonly children: ReactNode;
}

/** Each page moves by itself: one strip of 50,000 pages would be wider than a screen can place exactly. */
function Sheet({ index, position, stride, isShown, children }: SheetProps) {
  const moved = useMemo(() => {
    const translateX = position.interpolate({ inputRange: [index, index + 1], outputRange: [0, -stride] });
    return { transform: [{ translateX }] };
  }, [position, index, stride]);

  return (
    <Animated.View
      testID={isShown ? 'shown-page' : 'neighbour-page'}
      aria-hidden={!isShown}
      // A browser would scroll a neighbour into view when the keyboard reaches a button on it.
      {...Platform.select({ web: { inert: !isShown } })}
      style={[styles.sheet, moved]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  slider: {
    flex: 1,
    overflow: 'hidden',
    ...Platform.select<object>({ web: { touchAction: 'none', userSelect: 'none' }, default: {} }),
  },
  sheet: {
    position: 'absolute',
    inset: 0,
    ...Platform.select<object>({ web: { willChange: 'transform' }, default: {} }),
  },
});
