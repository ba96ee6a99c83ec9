// Brings a list back to its top, where there is something new that the person is looking for.
import { type RefObject, useLayoutEffect, useSyncExternalStore } from 'react';
import type { RowsHandle } from './types';

type Called = 'feed' | 'albums';

const called = new Set<Called>();
const readers = new Set<() => void>();

function subscribe(reader: () => void) {
  readers.add(reader);
  return () => void readers.delete(reader);
}

const tell = () => readers.forEach((reader) => void reader());

/** It waits for a list that is not on show. */
export function callToTop(list: Called) {
  called.add(list);
  tell();
}

export function useCallToTop<Row>(list: Called, rows: RefObject<RowsHandle<Row> | null>, isOnShow: boolean) {
  const isDue = useSyncExternalStore(subscribe, () => called.has(list)) && isOnShow;
  useLayoutEffect(() => {
    if (!isDue) return;
    called.delete(list);
    tell();
    rows.current?.scrollTo({});
  }, [isDue, list, rows]);
}
