// The list of months, which comes page by page like the photos.
import { type Ask, allPlaced, joined, type Listed } from '@/store/lists/rules';
import type { MediaState, MediaTimeGroupRecord } from '@/store/state/content/timeline';

type Months = readonly MediaTimeGroupRecord[];
type Month = { readonly id: string; readonly month: MediaTimeGroupRecord };

const itemsOf = (months: Months): readonly Month[] => months.map((month) => ({ id: month.minTime, month }));
const isNewer = (a: Month, b: Month) => a.id > b.id;

export const heldMonths = ({ MTG, mtgTopPaginationDate: pageToken }: MediaState): Listed<Month> | undefined =>
  MTG && { items: itemsOf(MTG), pageToken };

/** The next page ends where the last month begins, and only an empty page is the end. */
export const tokenAfter = (months: Months) => months.at(-1)?.minTime ?? '';

export function withPageOfMonths(state: MediaState, months: Months, ask: Ask, pageToken = tokenAfter(months)) {
  const list = joined(heldMonths(state), { items: itemsOf(months), pageToken }, ask);
  return { MTG: list.items.map(({ month }) => month), mtgTopPaginationDate: list.pageToken ?? '' };
}

/** The months of photos that have come in, where they are not listed yet. */
export function withNewMonths(state: MediaState, months: Months): Months | undefined {
  const held = heldMonths(state);
  if (!held) return undefined;
  const known = new Set(held.items.map(({ id }) => id));
  const fresh = itemsOf(months).filter(({ id }) => !known.has(id));
  if (fresh.length === 0) return state.MTG;
  return allPlaced(held.items, fresh, isNewer, { below: held.pageToken !== '' }).map(({ month }) => month);
}
