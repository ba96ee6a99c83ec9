import { useRef, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

/** Pulled so far, a list refreshes when the finger lets go. */
export const FULL_PULL = 64;
/** The finger moves this much further than what it pulls. */
const RESISTANCE = 2;

/** Pulling a list down beyond its top. Browsers tell of the fingers alone. */
export function usePull(isAtTop: () => boolean, onRefresh: (() => void) | undefined) {
  const [pulled, setPulled] = useState(0);
  const start = useRef<number>(undefined);
  const heightOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.touches[0]?.pageY ?? 0;

  return {
    pulled,
    handlers: onRefresh && {
      onTouchStart(event: GestureResponderEvent) {
        start.current = isAtTop() ? heightOf(event) : undefined;
      },
      onTouchMove(event: GestureResponderEvent) {
        if (start.current === undefined) return;
        setPulled(Math.max(0, Math.min((heightOf(event) - start.current) / RESISTANCE, FULL_PULL)));
      },
      onTouchEnd() {
        start.current = undefined;
        setPulled(0);
        if (pulled === FULL_PULL) onRefresh();
      },
    },
  };
}
