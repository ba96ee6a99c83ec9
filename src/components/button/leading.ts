import type { GestureResponderEvent } from 'react-native';

const DEFAULT_INTERVAL = 300;

// A clock that cannot be set back, or every button would stay dead until the old time had come round again.
let lastPress = Number.NEGATIVE_INFINITY;

/** A finger does not come down twice on the very same point. */
const SAME_PLACE = 40;

let lastTap = { at: Number.NEGATIVE_INFINITY, pageX: 0, pageY: 0, isOnGround: false };
let isOtherHalf = false;
let isKey = false;

interface Tap {
  readonly detail?: number;
  readonly pageX?: number;
  readonly pageY?: number;
}

/** A browser counts the taps. On a phone the place tells; the press of a screen reader has none. */
const followsLastTap = ({ detail, pageX = Number.NaN, pageY = Number.NaN }: Tap): boolean =>
  performance.now() - lastTap.at <= DEFAULT_INTERVAL &&
  (detail === undefined ? Math.hypot(pageX - lastTap.pageX, pageY - lastTap.pageY) <= SAME_PLACE : detail > 1);

function endsDoubleTap(tap: Tap): boolean {
  const endsOne = followsLastTap(tap);
  const { pageX = Number.NaN, pageY = Number.NaN } = tap;
  // A third tap begins anew.
  lastTap = { at: endsOne ? Number.NEGATIVE_INFINITY : performance.now(), pageX, pageY, isOnGround: false };
  return endsOne;
}

/**
 * Every control hands its presses over here, so that `leading` and `ownTap` know the other half of a double tap. That of
 * one beside a menu, which has closed it, presses nothing that lay beneath.
 */
export function passPress(event: GestureResponderEvent, onPress: (event: GestureResponderEvent) => void) {
  const wasOnGround = lastTap.isOnGround;
  const endsOne = endsDoubleTap(event?.nativeEvent ?? {});
  if (endsOne && wasOnGround) return;
  isOtherHalf = endsOne;
  try {
    onPress(event);
  } finally {
    isOtherHalf = false;
  }
}

/** For the phone's back button, which does what a control does. It is no tap, so no tap holds it back, nor it any tap. */
export function passKey(onPress: () => void) {
  isKey = true;
  try {
    onPress();
  } finally {
    isKey = false;
  }
}

/**
 * Drops a press that follows too soon on another, on the same control or on any other one, so that a double tap acts once:
 * `onPress={leading(openAlbum)}`.
 */
export const leading =
  <Args extends unknown[], Result>(handler: (...args: Args) => Result, ms = DEFAULT_INTERVAL) =>
  (...args: Args): Result | undefined => {
    if (isKey) return handler(...args);
    const now = performance.now();
    if (isOtherHalf || now - lastPress <= ms) return undefined;
    lastPress = now;
    return handler(...args);
  };

/**
 * For a control that may come up under the finger, such as the next question or a row of the page that has just opened:
 * the other half of a double tap must choose nothing there. Who is quick, but has a tap for each, is not held back.
 */
export const ownTap =
  <Args extends unknown[]>(handler: (...args: Args) => void) =>
  (...args: Args): void => {
    if (!isOtherHalf) handler(...args);
  };

/**
 * For what lies around the controls, such as the shade beside a menu or the photo in the viewer: the other half of the
 * double tap that has opened it must not close or change it. Its own taps may be as quick as they like.
 */
export const groundTap =
  (handler: () => void) =>
  (event?: GestureResponderEvent): void => {
    const tap: Tap = event?.nativeEvent ?? {};
    if (!lastTap.isOnGround && followsLastTap(tap)) return;
    const { pageX = Number.NaN, pageY = Number.NaN } = tap;
    lastTap = { at: performance.now(), pageX, pageY, isOnGround: true };
    handler();
  };
