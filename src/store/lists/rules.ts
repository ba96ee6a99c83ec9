// The rules by which every long list takes in what arrives, so that nothing that the box holds seems to be gone.

/** Nothing before the first page, and empty once the box has said that no page follows. Only the box ends a list. */
export type PageToken = string | null | undefined;

export interface Item {
  readonly id: string;
}

/** What a page was asked for. */
export interface Ask {
  /** It continues the list behind this token. Without one it is a first page. */
  readonly pageToken?: string;
  /** The answer begins the list anew, in another order or with other contents. */
  readonly isAnew?: boolean;
  /** The first page and as many further ones as bring so many items. */
  readonly reach?: number;
}

/** A list as far as it is loaded; a page of the box has the same shape. */
export interface Listed<T extends Item> {
  readonly items: readonly T[];
  readonly pageToken?: PageToken;
}

const byId = <T extends Item>(items: readonly T[]) => new Map(items.map((item) => [item.id, item]));

/** A further page. What the list knows already keeps its place, with the record that has come now. */
export function continued<T extends Item>(held: Listed<T>, page: Listed<T>): Listed<T> {
  const fresh = byId(page.items);
  const known = held.items.map((item) => {
    const record = fresh.get(item.id) ?? item;
    fresh.delete(item.id);
    return record;
  });
  return { items: [...known, ...fresh.values()], pageToken: page.pageToken };
}

/**
 * How far down the loaded list a new first page reaches. What lies above is in that page, or gone. An item that has
 * moved into the page from far below does not count: too much of what it has passed would be missing.
 */
function reachOf<T extends Item>(held: readonly T[], page: Listed<T>, { reach = 0 }: Ask) {
  const end = page.items.at(-1)?.id;
  // What was read as far as it was loaded, and ends with something new, goes beyond the end of the list.
  const isBeyond = reach >= held.length && held.every(({ id }) => id !== end);
  if (!page.pageToken || isBeyond) return held.length;

  const fresh = byId(page.items);
  let [balance, best, last] = [0, 0, 0];
  for (const [place, { id }] of held.entries()) {
    balance += fresh.has(id) ? 1 : -1;
    if (fresh.has(id) && balance >= best) [best, last] = [balance, place + 1];
  }
  return last;
}

/**
 * A refresh: a new first page, with what was loaded below it. Where the two no longer meet, the list starts anew. So does
 * one without a token, of which nobody knows how it goes on: it was stored so, or news came before its first page.
 */
function refreshed<T extends Item>(held: Listed<T> | undefined, page: Listed<T>, ask: Ask): Listed<T> {
  const fresh = byId(page.items);
  const first = { items: [...fresh.values()], pageToken: page.pageToken };
  const reach = held && held.pageToken != null ? reachOf(held.items, page, ask) : 0;
  if (!held || reach === 0) return first;
  const below = held.items.slice(reach).filter(({ id }) => !fresh.has(id));
  return below.length > 0 ? { items: [...first.items, ...below], pageToken: held.pageToken } : first;
}

/** What a refresh shows to be gone. Of the items below those that it shares with the list it tells nothing. */
export function goneWith<T extends Item>(held: Listed<T> | undefined, page: Listed<T>, ask: Ask): readonly T[] {
  if (!held || ask.isAnew || ask.pageToken) return [];
  const fresh = byId(page.items);
  return held.items.slice(0, reachOf(held.items, page, ask)).filter(({ id }) => !fresh.has(id));
}

/** What a list becomes with the answer to `ask`. A page that continues what the list no longer is has no place in it. */
export function joined<T extends Item>(held: Listed<T> | undefined, page: Listed<T>, ask: Ask): Listed<T> {
  if (ask.isAnew) return refreshed(undefined, page, ask);
  if (!ask.pageToken || !held) return refreshed(held, page, ask);
  return ask.pageToken === held.pageToken ? continued(held, page) : held;
}

/** What a request tells of the page that it has brought. */
export interface Told extends Ask {
  /** It is a first page, or several from there. */
  readonly isRefresh?: boolean;
}

/** A page that neither begins the list nor names its own token comes at the end of what is loaded. */
export const isNext = ({ isRefresh, isAnew, pageToken }: Told) => !isRefresh && !isAnew && !pageToken;

export const joinedAsTold = <T extends Item>(held: Listed<T> | undefined, page: Listed<T>, told: Told): Listed<T> =>
  held && isNext(told) ? continued(held, page) : joined(held, page, told);

/** The list goes on beyond what is loaded: above after a jump into its middle, below until its last page. */
export interface Open {
  readonly above?: boolean;
  readonly below?: boolean;
}

/**
 * New and changed records take their places if these lie among what is loaded, or at an end behind which nothing is left
 * to load. Otherwise their pages will bring them. A whole batch makes one new list.
 */
export function allPlaced<T extends Item>(
  items: readonly T[],
  records: readonly T[],
  isBefore: (a: T, b: T) => boolean,
  { above = false, below = false }: Open = {},
): readonly T[] {
  const fresh = byId(records);
  const isKnown = ({ id }: Item) => fresh.has(id);
  const others = items.some(isKnown) ? items.filter((item) => !isKnown(item)) : items;
  const parts: (readonly T[])[] = [];
  let start = 0;
  for (const record of [...fresh.values()].sort((a, b) => (isBefore(a, b) ? -1 : 1))) {
    let [low, high] = [start, others.length];
    while (low < high) {
      const middle = (low + high) >>> 1;
      if (isBefore(record, others[middle] as T)) high = middle;
      else low = middle + 1;
    }
    if ((above && low === 0) || (below && low === others.length)) continue;
    parts.push(others.slice(start, low), [record]);
    start = low;
  }
  return ([] as readonly T[]).concat(...parts, others.slice(start));
}

export const placed = <T extends Item>(
  items: readonly T[],
  record: T,
  isBefore: (a: T, b: T) => boolean,
  open?: Open,
): readonly T[] => allPlaced(items, [record], isBefore, open);

/** What a screen shows: "nothing here yet" needs an answer that was empty, and a failure hides nothing that is there. */
export function shownOf(
  { items, pageToken }: { readonly items?: readonly unknown[] | null; readonly pageToken?: PageToken },
  hasFailed: boolean,
) {
  if (items?.length) return 'items';
  if (hasFailed) return 'failure';
  return items && pageToken === '' ? 'nothing' : 'loading';
}
