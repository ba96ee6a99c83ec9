// What a list tells the things inside it.
import { createContext, use, useRef } from 'react';

/** The list is in a fast scroll. */
export const Rushing = createContext(false);

/**
 * False for what came into a list during a fast scroll, until the list first rests. Most of that is gone again by then,
 * and nobody can press it meanwhile, so it can leave out what takes time to build.
 */
export function useHasRested() {
  const hasRested = useRef(false);
  // Once it is true the context is no longer read, so that the next fast scroll does not draw everything again.
  hasRested.current ||= !use(Rushing);
  return hasRested.current;
}

/** For how many milliseconds the list has stood still. */
export const StillFor = createContext(() => Number.POSITIVE_INFINITY);
