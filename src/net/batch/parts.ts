import { isRefusal, UNAVAILABLE } from '../http/errors';
import type { BatchResponseItem, BatchResults } from './replies';

/** How many things a box is asked for at once. A longer batch would be refused for its length, or not be answered in time. */
export const MOST_AT_ONCE = 1000;

/**
 * Sends what is about many things in parts, in their order. What the box has answered by then counts although a later part
 * fails: that one, and all that would have followed, stand in the results as not answered.
 */
export async function inParts<Item, Content = unknown>(
  items: readonly Item[],
  send: (some: readonly Item[]) => Promise<BatchResults<Content>>,
): Promise<BatchResults<Content>> {
  const results: BatchResponseItem<Content>[] = [];
  /** Thousands of things take minutes, in which the network may be gone for a moment. */
  const insist = (some: readonly Item[]) =>
    send(some).catch((failure) => (isRefusal(failure) ? undefined : send(some).catch(() => undefined)));
  do {
    const some = items.slice(results.length, results.length + MOST_AT_ONCE);
    const answer = await (results.length === 0 ? send(some) : insist(some));
    if (!answer) break;
    results.push(...answer.results);
  } while (results.length < items.length);
  // Not the failure itself: it may be one that, told of a single thing, would say that this is gone.
  while (results.length < items.length) results.push({ _status: UNAVAILABLE });
  return { success: true, results };
}
