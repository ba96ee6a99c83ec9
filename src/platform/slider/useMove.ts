import { useEffect, useRef } from 'react';
import type { SliderProps } from './types';

/** Keys and screen readers never let go, so a row of their steps counts as one move that ends this long after the last. */
const STEPS_SETTLE = 400;

/** Tells of a move as long as it lasts, and then once of its end. */
export function useMove({ onChange, onRelease }: Pick<SliderProps, 'onChange' | 'onRelease'>) {
  const move = useRef<{ isHeld?: boolean; value?: number; timer?: ReturnType<typeof setTimeout> }>({}).current;
  useEffect(() => () => clearTimeout(move.timer), [move]);

  /** Without a value, at the last one that was told. */
  function release(reached = move.value) {
    clearTimeout(move.timer);
    Object.assign(move, { isHeld: false, value: undefined });
    if (reached !== undefined) onRelease(reached);
  }

  return {
    /** A finger or the mouse has taken hold. */
    hold() {
      move.isHeld = true;
    },
    change(value: number) {
      move.value = value;
      onChange(value);
      clearTimeout(move.timer);
      if (!move.isHeld) move.timer = setTimeout(release, STEPS_SETTLE);
    },
    release,
  };
}
