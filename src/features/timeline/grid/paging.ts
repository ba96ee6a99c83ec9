import type { Place } from '@/components/rows/types';

/** Each is given while there is such a page. */
export interface Pages {
  readonly onNewer?: () => void;
  readonly onOlder?: () => void;
}

/** So many windows before an end the page beyond it is asked for, so that it is there before anybody arrives. */
const AHEAD = { newer: 3, older: 30, olderAfterJump: 8 };
/** A page that has not come after so long may have failed: the next scroll asks again. */
const ASK_AGAIN = 1500;

function createAsking() {
  let last: { readonly data: unknown; readonly time: number } | undefined;
  return (ask: () => void, data: unknown) => {
    if (last && last.data === data && Date.now() - last.time < ASK_AGAIN) return;
    last = { data, time: Date.now() };
    ask();
  };
}

/** Asks for the pages above and below `data` when the list comes near its ends. */
export function createPaging() {
  const [askNewer, askOlder] = [createAsking(), createAsking()];
  return ({ offset, height, contentHeight }: Place, data: unknown, { onNewer, onOlder }: Pages) => {
    if (onNewer && offset <= AHEAD.newer * height) askNewer(onNewer, data);
    const left = contentHeight - offset - height;
    if (onOlder && left <= (onNewer ? AHEAD.olderAfterJump : AHEAD.older) * height) askOlder(onOlder, data);
  };
}
