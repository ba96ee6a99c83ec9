// A deletion first looks which links an item has. So it waits for the new ones that were wanted before it, which it would
// miss, and those that are wanted after it wait for its end, or it would take them for old.
import { call } from 'typed-redux-saga';
import { messageOf, NO_REPLY } from '@/net/http/errors';
import { wait } from '@/platform/clock';
import { memory } from '@/store/memory';

type Ids = readonly string[];

interface Work {
  readonly ids: Ids;
  readonly hasEnded: Promise<void>;
}

const underWay = memory(() => ({
  links: new Set<Work>(),
  deletions: new Set<Work>(),
  sheets: new Map<string, object>(),
}));

export type Grant = <Reply>(send: () => Promise<Reply>) => Promise<Reply>;

/** Adds work to one of the two, which counts from now on until the function it returns is called. */
function begin(works: Set<Work>, ids: Ids) {
  let end = () => {};
  const hasEnded = new Promise<void>((resolve) => {
    end = resolve;
  });
  const work = { ids, hasEnded };
  works.add(work);
  return () => {
    works.delete(work);
    end();
  };
}

/** The links of other items may take their time. */
const endOf = (works: ReadonlySet<Work>, ids: Ids) =>
  Promise.all([...works].filter((work) => work.ids.some((id) => ids.includes(id))).map(({ hasEnded }) => hasEnded));

/** In ms, before each time that the box is asked again because the line was gone. */
const PAUSES = [3000, 6000, 12_000, 24_000];

/** The person is sending the link to somebody by now, for whom it opens nothing until the box has granted it. */
async function insist<Reply>(send: () => Promise<Reply>) {
  for (const pause of PAUSES) {
    try {
      return await send();
    } catch (failure) {
      if (messageOf(failure) !== NO_REPLY) throw failure;
    }
    await wait(pause);
  }
  return send();
}

/** Whoever sees nothing of their link for seconds asks for it again. The sheet that opens first is for both presses. */
export interface Sheet {
  readonly hasOpened: () => boolean;
  readonly open: () => void;
}

function sheetFor(sheets: Map<string, object>, link: string): Sheet {
  const last = sheets.get(link);
  return { hasOpened: () => sheets.get(link) !== last, open: () => void sheets.set(link, {}) };
}

/**
 * A link is wanted from the press on, though it has no address yet. `grant` opens it on the box. One in the theme of the season
 * is another link.
 */
export function* makingLink(ids: Ids, work: (grant: Grant, sheet: Sheet) => Generator, isThemed = false) {
  const { links, deletions, sheets } = underWay.current;
  const sheet = sheetFor(sheets, `${ids} ${isThemed}`);
  // A deletion that is wanted later waits for this link.
  const deleted = endOf(deletions, ids);
  const end = begin(links, ids);
  try {
    yield* work((send) => deleted.then(() => insist(send)), sheet);
  } finally {
    end();
  }
}

/** One that still waits at a sign-out or a switch is dropped: the next box does not know its links. */
export function* deletingLinks(ids: Ids, work: () => Generator) {
  const session = underWay.current;
  const made = endOf(session.links, ids);
  const end = begin(session.deletions, ids);
  // A link that is wanted from now on outlives those before it, so it opens a sheet of its own.
  session.sheets = new Map();
  try {
    yield* call(() => made);
    if (session === underWay.current) yield* work();
  } finally {
    end();
  }
}
