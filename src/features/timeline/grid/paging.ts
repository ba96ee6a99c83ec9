import { useEffect, useRef, useState } from 'react';
import type { Place } from '@/components/rows/types';

/** Each is given while there is such a page. */
export interface Pages {
  readonly onNewer?: () => void;
  readonly onOlder?: () => void;
  /** So many windows before the end `onOlder` is called, for a list that is scrolled less fast than the timeline. */
  readonly olderAhead?: number;
}

/** So many windows before an end the page beyond it is asked for, so that it is there before anybody arrives. */
const AHEAD = { newer: 3, older: 30, olderAfterJump: 8 };
/** A page that has not come after so long may have failed: the next scroll asks again. */
const ASK_AGAIN = 1500;
const AT_THE_END = { newer: 0.25, older: 0.25, olderAfterJump: 0.25 };
const WHILE_WAITING = 4000;

function createAsking() {
  let last: { readonly data: unknown; readonly time: number } | undefined;
  return (ask: () => void, data: unknown) => {
    if (last && last.data === data && Date.now() - last.time < ASK_AGAIN) return;
    last = { data, time: Date.now() };
    ask();
  };
}

/** Gives a function to be told each place of the list. It asks for the pages above and below `data` near their ends. */
export function usePaging(data: unknown, pages: Pages) {
  const [[askNewer, askOlder]] = useState(() => [createAsking(), createAsking()] as const);
  const last = useRef<Place>(undefined);

  const turnPages = (place: Place, ahead = { ...AHEAD, older: pages.olderAhead ?? AHEAD.older }) => {
    last.current = place;
    const { offset, height, contentHeight } = place;
    const { onNewer, onOlder } = pages;
    if (onNewer && offset <= ahead.newer * height) askNewer(onNewer, data);
    const left = contentHeight - offset - height;
    if (onOlder && left <= (onNewer ? ahead.olderAfterJump : ahead.older) * height) askOlder(onOlder, data);
  };

  // Who waits at the very end cannot scroll any further, and would wait for ever for a page that has failed.
  useEffect(() => {
    const timer = setInterval(() => last.current && turnPages(last.current, AT_THE_END), WHILE_WAITING);
    return () => clearInterval(timer);
  });

  return turnPages;
}
