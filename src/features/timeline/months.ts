// The list of months, which comes page by page like the photos.
import { type Ask, allPlaced, continued, type Item, joined, type Listed } from '@/store/lists/rules';
import type { MediaState, MediaTimeGroupRecord } from '@/store/state/content/timeline';
import { monthOf } from './grid/rows';
import { heldFiles } from './position';

type Months = readonly MediaTimeGroupRecord[];
type Month = { readonly id: string; readonly month: MediaTimeGroupRecord };

const itemsOf = (months: Months): readonly Month[] => months.map((month) => ({ id: month.minTime, month }));
const isNewer = (a: Month, b: Month) => a.id > b.id;

export const heldMonths = ({ MTG, mtgTopPaginationDate: pageToken = '' }: MediaState): Listed<Month> | undefined =>
  MTG && { items: itemsOf(MTG), pageToken };

/** The next page ends where the last month begins, and only an empty page is the end. */
export const tokenAfter = (months: Months) => months.at(-1)?.minTime ?? '';

/** A further page. One that does not name its own token comes at the end of what is loaded. */
export const further = <T extends Item>(held: Listed<T>, page: Listed<T>, ask: Ask) =>
  ask.pageToken ? joined(held, page, ask) : continued(held, page);

/** A month in which a page ends may begin the next one too, which tells only of what is left of it. */
export function withPageOfMonths(
  state: MediaState,
  months: Months,
  { isRefresh, ...ask }: Ask & { readonly isRefresh?: boolean } = {},
  pageToken = tokenAfter(months),
) {
  const held = heldMonths(state);
  const before = isRefresh ? undefined : held;
  const known = new Set(before?.items.map(({ id }) => id));
  const page = { items: itemsOf(months).filter(({ id }) => !known.has(id) && known.add(id)), pageToken };
  const list = before ? further(before, page, ask) : joined(held, page, ask);
  return { MTG: list.items.map(({ month }) => month), mtgTopPaginationDate: list.pageToken || undefined };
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

/** Once the last photo of a month is gone, so is the month. At an open end of the list more of it may follow. */
export function withoutEmptied(state: MediaState, gone: ReadonlySet<string>): Months | undefined {
  const held = heldFiles(state) ?? [];
  const left = held.filter(({ id, trashed }) => !trashed && !gone.has(id));
  if (state.prevToken !== '') left.push(...held.slice(0, 1));
  if (state.pageToken !== '') left.push(...held.slice(-1));
  const emptied = new Set(held.map(monthOf));
  for (const file of left) emptied.delete(monthOf(file));
  return emptied.size > 0 ? state.MTG?.filter(({ minTime }) => !emptied.has(minTime.slice(0, 7))) : state.MTG;
}
