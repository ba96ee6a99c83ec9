// Brings a list back to its top, where there is something new that the person is looking for.
import { type RefObject, useLayoutEffect, useSyncExternalStore } from 'react';
import { createListeners } from '@/store/listeners';
import type { RowsHandle } from './types';

type Called = 'feed' | 'albums';

const called = new Set<Called>();
const { subscribe, tell } = createListeners();

/** It waits for a list that is not on show. */
export function callToTop(list: Called) {
  called.add(list);
  tell();
}

/** Whether a list is called. Only then does it matter whether its page is on show. */
export const useIsCalled = (list: Called) => useSyncExternalStore(subscribe, () => called.has(list));

export function useCallToTop<Row>(list: Called, rows: RefObject<RowsHandle<Row> | null>, isDue: boolean) {
  useLayoutEffect(() => {
    if (!isDue) return;
    called.delete(list);
    tell();
    rows.current?.scrollTo({});
  }, [isDue, list, rows]);
}
