import { useEffect, useRef } from 'react';

/** Asks for the next page when nothing of what was loaded is left to show, but the list goes on. */
export function useUsedUp(isUsedUp: boolean, ask: () => void) {
  const latest = useRef(ask);
  latest.current = ask;
  useEffect(() => {
    if (isUsedUp) latest.current();
  }, [isUsedUp]);
}
