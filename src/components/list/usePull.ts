import { useState } from 'react';

/** For a list that loads by itself too: on an iPhone the spinner of a pull moves the rows, so only a pull shows it. */
export function usePull(isLoading: boolean, refresh: () => void) {
  const [isPulled, setIsPulled] = useState(false);
  if (isPulled && !isLoading) setIsPulled(false);
  return {
    isPulled,
    pull() {
      refresh();
      setIsPulled(true);
    },
  };
}
