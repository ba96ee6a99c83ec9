import { useRef } from 'react';
import type { Place } from '@/components/rows/types';

/** How many windows before an end the page beyond it is asked for, so that it is there before anybody arrives. */
export const AHEAD = { newer: 3, older: 30, olderAfterJump: 8 };

/**
 * Does for the upper end of a list what `Rows` does for the lower one. The function that it gives is told each place of
 * the list, and asks for the page above `data` once, and again when the person comes back to the very top.
 */
export function useNewerPages(data: unknown, onNewer: (() => void) | undefined) {
  const last = useRef({ nearData: data, wasAtTop: true });
  return ({ offset, height }: Place) => {
    const { nearData, wasAtTop } = last.current;
    const isNear = offset <= AHEAD.newer * height;
    const isAtTop = offset < 1;
    last.current = { nearData: isNear ? data : undefined, wasAtTop: isAtTop };
    if (isNear && (data !== nearData || (isAtTop && !wasAtTop))) onNewer?.();
  };
}
