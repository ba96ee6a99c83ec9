import type { GestureResponderEvent } from 'react-native';

const DEFAULT_INTERVAL = 300;

// A clock that cannot be set back, or every button would stay dead until the old time had come round again.
let lastPress = Number.NEGATIVE_INFINITY;

/**
 * Drops a press that follows too soon on another, on the same control or on any other one, so that a double tap acts once:
 * `onPress={leading(openAlbum)}`.
 */
export const leading =
  <Args extends unknown[], Result>(handler: (...args: Args) => Result, ms = DEFAULT_INTERVAL) =>
  (...args: Args): Result | undefined => {
    const now = performance.now();
    if (now - lastPress <= ms) return undefined;
    lastPress = now;
    return handler(...args);
  };

/** A finger does not come down twice on the very same point. */
const SAME_PLACE = 40;

let lastAnswer = { at: Number.NEGATIVE_INFINITY, pageX: 0, pageY: 0 };

interface Tap {
  readonly detail?: number;
  readonly pageX?: number;
  readonly pageY?: number;
}

/** A browser counts the taps. On a phone, time and place tell; the press of a screen reader has no place. */
function isOtherHalf({ detail, pageX = Number.NaN, pageY = Number.NaN }: Tap): boolean {
  if (detail !== undefined) return detail > 1;
  const { at, ...last } = lastAnswer;
  lastAnswer = { at: performance.now(), pageX, pageY };
  return lastAnswer.at - at <= DEFAULT_INTERVAL && Math.hypot(pageX - last.pageX, pageY - last.pageY) <= SAME_PLACE;
}

/**
 * For an answer that may put the next question or menu in its own place, where the other half of a double tap must choose
 * nothing. Who answers quickly, but with a tap of its own for each, is not held back.
 */
export const answering = (answer: () => void) => (event?: GestureResponderEvent) => {
  if (!isOtherHalf(event?.nativeEvent ?? {})) answer();
};
