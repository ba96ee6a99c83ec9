import { useState } from 'react';

/** On an iPhone the spinner of a pull moves the list. So only a pull shows it, and not what reads the list again by itself. */
export function usePulled(isLoading: boolean, refresh: () => void) {
  const [refreshing, setRefreshing] = useState(false);
  if (refreshing && !isLoading) setRefreshing(false);
  function onRefresh() {
    refresh();
    setRefreshing(true);
  }
  return { refreshing, onRefresh };
}
