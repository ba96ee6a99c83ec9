// Asks for the pages of long lists. How their answers join what is loaded, `rules.ts` tells.
import type { Task } from 'redux-saga';
import { cancel, select, spawn } from 'typed-redux-saga';
import { memory } from '../memory';
import type { RootState } from '../state';
import { guarded, isTaskRunning } from '../workflows/watch';
import type { Ask, Item, Listed, PageToken } from './rules';

interface Options<Wish> {
  /** A list as the store holds it. */
  readonly heldBy: (state: RootState, list: string) => Partial<Listed<Item>> | undefined;
  /**
   * Makes the request and tells the store, and then whether the box has answered, or even with how many items. The reducer
   * joins the page by `ask`.
   */
  readonly load: (list: string, ask: Ask, wish: Partial<Wish>) => Generator<unknown, boolean | number>;
  /** The box pages this list by counting places, so a page would skip as many items as have been removed above it. */
  readonly isCounted?: boolean;
}

interface Running<Wish> {
  /** The request for the first page, and the one for the page that continues the list. */
  readonly first?: Task;
  readonly next?: Task;
  /** How many items lay before the token when the box gave it. */
  readonly mark?: { readonly pageToken: PageToken; readonly length: number };
  /** The list was to begin anew, and has not yet. */
  readonly isAnew?: boolean;
  /** The list was to be read again so far, and has not been yet. */
  readonly reach?: number;
  /** How the page that continues the list was asked for, until it has come. */
  readonly awaited?: Partial<Wish>;
}

function countGone(before: readonly Item[], after: readonly Item[]) {
  const left = new Set(after.map(({ id }) => id));
  return before.filter(({ id }) => !left.has(id)).length;
}

/** The lists of one kind, each under a name of its own. `Wish` is what else their request wants to know. */
export function createPages<Wish extends object>({ heldBy, load, isCounted = false }: Options<Wish>) {
  const lists = memory(() => new Map<string, Running<Wish>>());
  const of = (list: string): Running<Wish> => lists.current.get(list) ?? {};
  const note = (list: string, changes: Running<Wish>) => lists.current.set(list, { ...of(list), ...changes });

  function* read(list: string) {
    const { items = [], pageToken } = (yield* select(heldBy, list)) ?? {};
    return { items, length: items.length, pageToken };
  }

  /** The box would skip as many items as have gone since it has counted them. Then they are read again, and one further. */
  function* askForSkipped(list: string) {
    const { length, pageToken } = yield* read(list);
    const { mark } = of(list);
    const hasShrunk = isCounted && mark && mark.pageToken === pageToken && length < mark.length;
    return hasShrunk ? { reach: mark.length + 1 } : undefined;
  }

  /** Tells whether the list has taken the answer in. */
  function* run(list: string, ask: Ask, wish: Partial<Wish>) {
    const [session, { mark }] = [lists.current, of(list)];
    const isFurther = !!ask.pageToken;
    const before = yield* read(list);
    const answer = yield* load(list, ask, wish);
    if (answer === false || lists.current !== session) return false;
    // A refresh has given the list another end meanwhile.
    if (isFurther && of(list).mark !== mark) return false;

    note(list, { isAnew: false });
    // A further page makes up for nothing above it.
    if (!isFurther) note(list, { reach: undefined });
    const { items, length, pageToken } = yield* read(list);
    // A further page may have come during a refresh, which then leaves the end where it is.
    if (pageToken === of(list).mark?.pageToken) return true;
    // The list may lack some that the box has counted: new ones of which it has not heard, and what went meanwhile.
    const gone = isCounted && isFurther ? countGone(before.items, items) : 0;
    const counted = answer === true ? length + gone : answer + ((isFurther && mark?.length) || 0);
    note(list, { mark: { pageToken, length: counted } });
    return true;
  }

  /**
   * Reads the first page of a list that has yet to begin, or those that continue it, until one brings something. A drive may
   * hold thousands of hidden files in a row, and generators that call each other for each page use up a phone's small stack.
   */
  function* goOn(list: string, wish: Partial<Wish>) {
    let { pageToken } = yield* read(list);
    while (pageToken && !of(list).isAnew) {
      if (!(yield* readFurther(list, pageToken, wish))) return;
      ({ pageToken } = yield* read(list));
    }
    const { first, isAnew } = of(list);
    const hasEnded = pageToken === '' && !isAnew;
    if (!hasEnded && !isTaskRunning(first)) yield* run(list, { isAnew }, wish);
  }

  /** Tells whether the list has to go on by itself, because nobody would reach its end again. */
  function* readFurther(list: string, pageToken: string, wish: Partial<Wish>) {
    const session = lists.current;
    const { length } = yield* read(list);
    note(list, { awaited: wish });
    const hasCome = yield* run(list, (yield* askForSkipped(list)) ?? { pageToken }, wish);
    // The next box knows nothing of this list.
    if (lists.current !== session) return false;
    if (hasCome) note(list, { awaited: undefined });
    const after = yield* read(list);
    // No further page will tell what the last one has skipped.
    const skipped = hasCome && after.pageToken === '' && (yield* askForSkipped(list));
    if (skipped) yield* run(list, skipped, wish);
    // The page belonged to the list as it was before, or held nothing that is shown.
    return after.pageToken !== pageToken && after.length <= length;
  }

  function* next(list: string, wish: Partial<Wish> = {}) {
    if (!isTaskRunning(of(list).next)) note(list, { next: yield* spawn(guarded(goOn), list, wish) });
  }

  /** Whoever is at the end of the list does not reach it again, so a page that has failed there comes with a new beginning. */
  function* readAnew(list: string, ask: Ask, wish: Partial<Wish>) {
    const hasTaken = yield* run(list, ask, wish);
    const { awaited } = of(list);
    if (hasTaken && awaited) yield* next(list, awaited);
    return hasTaken;
  }

  function* begin(list: string, wish: Partial<Wish>) {
    const { first, isAnew, reach } = of(list);
    if (first) yield* cancel(first);
    const task = yield* spawn(guarded(readAnew), list, { isAnew, reach }, wish);
    note(list, { first: task });
    return task;
  }

  /** Gives up what is on its way for one list, or for all. */
  function* cancelPages(list?: string) {
    const names = list === undefined ? [...lists.current.keys()] : [list];
    const tasks = names.flatMap((name) => [of(name).first, of(name).next]);
    for (const name of names) lists.current.delete(name);
    for (const task of tasks) if (task) yield* cancel(task);
  }

  return {
    /** The end of what is loaded was reached. Does nothing while the next page is on its way, or when none is left. */
    next,

    /** Reads the first page again. A page that is on its way below still belongs to the list. */
    *refresh(list: string, wish: Partial<Wish> = {}) {
      return yield* begin(list, wish);
    },

    /** Reads the list again as far as it is loaded, after something in it has changed. */
    *again(list: string, wish: Partial<Wish> = {}) {
      note(list, { reach: (yield* read(list)).length });
      return yield* begin(list, wish);
    },

    /** The list has another order or other contents. The pages of the old one are dropped, and asked for again. */
    *restart(list: string, wish: Partial<Wish> = {}) {
      const { awaited } = of(list);
      yield* cancelPages(list);
      note(list, { isAnew: true, awaited });
      return yield* begin(list, wish);
    },

    cancel: cancelPages,

    /** The lists that stay are to begin anew, and the others when they are opened next. */
    *cancelAllBut(staying: readonly string[]) {
      for (const list of [...lists.current.keys()]) if (!staying.includes(list)) yield* cancelPages(list);
    },
  };
}

/** How often it is looked behind an empty page, as a box may give a token with each. */
const MOST_LOOKS = 10;

/**
 * Reads the page that `ask` wants. With a `reach`, or until `isEnough`, it reads several and joins them to one. A page that
 * fails after the `reach` keeps back none of those before it if they are enough without it.
 */
export async function readPages<Page extends { readonly pageToken?: string }>(
  field: Exclude<keyof Page, 'pageToken'>,
  { pageToken, reach = 0 }: Ask,
  read: (pageToken?: string) => Promise<Page>,
  isEnough: (items: readonly Item[], hasFailed?: boolean) => boolean = () => true,
): Promise<Page> {
  const itemsOf = (page: Page) => (page[field] ?? []) as readonly Item[];
  let first = await read(pageToken);
  // An empty first page says nothing of those behind it. Behind any other `next` goes on.
  for (let looks = 0; !pageToken && first.pageToken && !itemsOf(first).length && looks < MOST_LOOKS; looks++)
    first = await read(first.pageToken);
  let page = first;
  const items = [...itemsOf(page)];
  while (page.pageToken && (items.length < reach || !isEnough(items))) {
    const more = await read(page.pageToken).catch((error) => {
      if (items.length < reach || !isEnough(items, true)) throw error;
    });
    // A box that takes no token for this list gives the same page again, for ever.
    if (!more || more.pageToken === page.pageToken) break;
    page = more;
    items.push(...itemsOf(page));
  }
  return { ...first, pageToken: page.pageToken, [field]: items };
}

/** For changes of one kind, which a list that is being read may not know of. */
export function createChanges() {
  const changes = memory(() => ({ ended: 0 }));
  /** What was read while a change ended may be of before it, so it is read again. */
  async function readSettled<Answer>(read: () => Promise<Answer>): Promise<Answer> {
    const { ended } = changes.current;
    const answer = await read();
    return ended === changes.current.ended ? answer : readSettled(read);
  }
  return { end: () => void changes.current.ended++, readSettled };
}
