import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  PanResponder,
  type PanResponderGestureState,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { groundTap } from '@/components/button/leading';
import { useKeys, useWheel } from './desk';
import { Glide } from './glide';
import { clamp } from './paging';
import {
  bounded,
  distance,
  followed,
  type Grip,
  gripOf,
  isZoomedIn,
  MAX_SCALE,
  type Point,
  refitted,
  type Size,
  SLOP,
  scaled,
  WHOLE,
  type Zoom,
} from './zoom';

interface ZoomViewProps {
  /** The size of the picture, once it is known. Until then there is nothing to zoom. */
  readonly picture?: Size;
  /** When this turns false, the whole picture comes back. */
  readonly isZoomed: boolean;
  readonly hasKeys: boolean;
  /** Told once on the way in and once on the way out. */
  readonly onZoomed: (isZoomed: boolean) => void;
  readonly onTap: () => void;
  /** The whole picture has been pulled down. */
  readonly onClose: () => void;
  readonly children: ReactNode;
}

/** `within` is the pause between the two, in ms: from one finger up to the next one down. */
const DOUBLE_TAP = { within: 250, reach: 40, scale: 2.5 };
/** Fingers that go back to the whole picture stop about there. While it counts as zoomed, no swipe turns the page. */
const NEARLY_WHOLE = 1.1;
/** A picture pulled down so far closes. */
const CLOSING_PULL = 120;
/** A picture that is let go moves on as far as the finger would have in so many milliseconds. */
const MOMENTUM = 160;
const KEY_STEP = { scale: 1.5, pan: 120 };

/** What is remembered from the first finger down to the last one up. */
interface Touching {
  grip: Grip;
  readonly start: Point;
  kind: 'tap' | 'drag' | 'pinch';
}

/** Fills the window with a picture that fingers, a mouse and keys can zoom and move. */
export function ZoomView(props: ZoomViewProps) {
  const page = useWindowDimensions();
  const latest = useRef({ ...props, page });
  latest.current = { ...props, page };
  const [zoom] = useState(() => createZoom(latest));

  const surface = useRef<View>(null);
  useWheel(surface, zoom.wheel);
  useKeys(
    props.hasKeys && {
      '+': () => zoom.scaleBy(KEY_STEP.scale),
      '=': () => zoom.scaleBy(KEY_STEP.scale),
      '-': () => zoom.scaleBy(1 / KEY_STEP.scale),
      '0': zoom.reset,
      ArrowLeft: () => zoom.moveBy(KEY_STEP.pan, 0),
      ArrowRight: () => zoom.moveBy(-KEY_STEP.pan, 0),
      ArrowUp: () => zoom.moveBy(0, KEY_STEP.pan),
      ArrowDown: () => zoom.moveBy(0, -KEY_STEP.pan),
    },
  );

  useEffect(() => {
    if (!props.isZoomed) zoom.reset();
  }, [zoom, props.isZoomed]);
  const pageBefore = useRef(page);
  useEffect(() => {
    zoom.refit(pageBefore.current);
    pageBefore.current = page;
  }, [zoom, page]);
  useEffect(() => zoom.end, [zoom]);

  return (
    <View ref={surface} style={styles.surface} {...zoom.handlers}>
      <Animated.View testID="zoom-view" style={[styles.content, zoom.style]}>
        {props.children}
      </Animated.View>
    </View>
  );
}

function createZoom(latest: { readonly current: ZoomViewProps & { readonly page: Size } }) {
  const glides = { x: new Glide(0), y: new Glide(0), scale: new Glide(1) };
  let zoom = WHOLE;
  /** Where the person has moved it. A page that is turned may have no room for that until it is turned back. */
  let wanted = WHOLE;
  let touching: Touching | undefined;
  let lastTap: { readonly at: Point; readonly timer: ReturnType<typeof setTimeout> } | undefined;

  function show(next: Zoom, how: 'set' | 'to') {
    const wasZoomed = isZoomedIn(zoom);
    zoom = wanted = next;
    for (const part of ['x', 'y', 'scale'] as const) glides[part][how](next[part]);
    if (isZoomedIn(next) !== wasZoomed) latest.current.onZoomed(!wasZoomed);
  }

  const inBounds = (next: Zoom) => bounded(next, latest.current.page, latest.current.picture);
  const fromMiddle = ({ x, y }: Point) => ({
    x: x - latest.current.page.width / 2,
    y: y - latest.current.page.height / 2,
  });

  function scaleTo(scale: number, at: Point, how: 'set' | 'to' = 'to') {
    if (!latest.current.picture) return;
    const next = scaled(zoom, clamp(scale, 1, MAX_SCALE), at);
    show(isZoomedIn(next) ? inBounds(next) : WHOLE, how);
  }

  const moveBy = (x: number, y: number) => show(inBounds({ ...zoom, x: zoom.x + x, y: zoom.y + y }), 'to');

  /** A tap counts only once it is clear that no second one follows. The finger may be down for that already. */
  function awaitSecond(at: Point) {
    const timer = setTimeout(() => {
      if (touching) return awaitSecond(at);
      lastTap = undefined;
      latest.current.onTap();
    }, DOUBLE_TAP.within);
    lastTap = { at, timer };
  }

  function tap(at: Point) {
    const isSecond = lastTap && distance(lastTap.at, at) < DOUBLE_TAP.reach;
    clearTimeout(lastTap?.timer);
    lastTap = undefined;
    if (isSecond) scaleTo(isZoomedIn(zoom) ? 1 : DOUBLE_TAP.scale, at);
    else awaitSecond(at);
  }

  function read({ nativeEvent }: GestureResponderEvent) {
    const [first = nativeEvent, second] = nativeEvent.touches;
    const pointOf = ({ pageX: x, pageY: y }: typeof first) => fromMiddle({ x, y });
    return gripOf(pointOf(first), second && pointOf(second));
  }

  /** When a finger joins or leaves, the middle jumps although nothing has moved. */
  function regrip(event: GestureResponderEvent) {
    const fingers = event.nativeEvent.touches.length;
    if (touching && fingers > 0) touching.grip = read(event);
    if (touching && fingers > 1) touching.kind = 'pinch';
  }

  function move(event: GestureResponderEvent) {
    if (!touching) return;
    const [from, grip] = [touching.grip, read(event)];
    touching.grip = grip;
    if (touching.kind === 'tap' && distance(touching.start, grip) > SLOP) touching.kind = 'drag';
    if (touching.kind === 'tap') return;

    const next = followed(zoom, from, grip);
    if (touching.kind === 'pinch') return latest.current.picture && show(next, 'set');
    show(isZoomedIn(zoom) ? inBounds(next) : { ...WHOLE, y: Math.max(grip.y - touching.start.y - SLOP, 0) }, 'set');
  }

  function release(event: GestureResponderEvent, { vx, vy }: PanResponderGestureState) {
    const ended = touching;
    touching = undefined;
    if (ended?.kind === 'tap') groundTap(() => tap(ended.start))(event);
    else if (ended?.kind === 'pinch') scaleTo(zoom.scale < NEARLY_WHOLE ? 1 : zoom.scale, ended.grip);
    else if (isZoomedIn(zoom)) moveBy(vx * MOMENTUM, vy * MOMENTUM);
    else if (zoom.y > SLOP && zoom.y + vy * MOMENTUM > CLOSING_PULL) latest.current.onClose();
    else show(WHOLE, 'to');
  }

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderGrant(event) {
      const grip = read(event);
      touching = { grip, start: grip, kind: 'tap' };
    },
    onPanResponderStart: regrip,
    onPanResponderEnd: regrip,
    onPanResponderMove: move,
    onPanResponderRelease: release,
    // The pager may take over a finger that has done nothing here yet.
    onPanResponderTerminationRequest: () => touching?.kind !== 'pinch' && !isZoomedIn(zoom) && zoom.y < SLOP,
    onPanResponderTerminate() {
      touching = undefined;
      show(isZoomedIn(zoom) ? inBounds(zoom) : WHOLE, 'to');
    },
  });

  return {
    handlers: panHandlers,
    style: {
      transform: [{ translateX: glides.x.value }, { translateY: glides.y.value }, { scale: glides.scale.value }],
    },
    moveBy,
    refit(from: Size) {
      const { page, picture } = latest.current;
      if (!picture || !isZoomedIn(zoom)) return;
      const spot = refitted(wanted, from, page, picture);
      show(inBounds(spot), 'set');
      wanted = spot;
    },
    scaleBy: (factor: number) => scaleTo(zoom.scale * factor, WHOLE),
    wheel: (factor: number, at: Point) => scaleTo(zoom.scale * factor, fromMiddle(at), 'set'),
    reset: () => isZoomedIn(zoom) && show(WHOLE, 'to'),
    end() {
      clearTimeout(lastTap?.timer);
      if (isZoomedIn(zoom)) latest.current.onZoomed(false);
    },
  };
}

const styles = StyleSheet.create({
  surface: { flex: 1, overflow: 'hidden' },
  content: { flex: 1, pointerEvents: 'none' },
});
