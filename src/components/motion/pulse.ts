// The wave that runs around the spinner's ring of dashes.
import type { ViewStyle } from 'react-native';

export const CYCLE = 1200;
export const LARGEST = 1.2;
export const SMALLEST = 0.4;
/** Turns a dash towards the middle of the ring. */
export const TILT = '135deg';

export interface DashesProps {
  readonly count: number;
  /** Of one dash. */
  readonly shape: ViewStyle;
}

/** A dash lies in the corner of an arm, which is as large as the ring and turned to its place. */
export const armOf = (dash: number, count: number): ViewStyle => ({
  position: 'absolute',
  width: '100%',
  height: '100%',
  alignItems: 'flex-start',
  transform: [{ rotate: `${(dash * 360) / count}deg` }],
});

/** How a dash grows and shrinks in one cycle. Each is largest one step after the dash before it. */
export function pulseOf(dash: number, count: number) {
  const points = Array.from({ length: count + 1 }, (_, point) => point);
  const stepsSinceLargest = (point: number) => (point - 1 - dash + count) % count;
  return {
    inputRange: points.map((point) => point / (count - 1)),
    outputRange: points.map((point) => LARGEST - ((LARGEST - SMALLEST) * stepsSinceLargest(point)) / (count - 1)),
  };
}
