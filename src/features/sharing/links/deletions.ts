// A deletion first looks which links there are. So it waits for the new links that were wanted before it, which it would
// miss, and those that are wanted after it wait for its end, or it would take them for old.
import { call } from 'typed-redux-saga';
import { memory } from '@/store/memory';

const underWay = memory(() => ({ links: Promise.resolve<unknown>(0), deletions: Promise.resolve<unknown>(0) }));

export type Grant = <Reply>(send: () => Promise<Reply>) => Promise<Reply>;

/** Adds work to one of the two, which counts from now on until the function it returns is called. */
function begin(kind: 'links' | 'deletions') {
  let end = () => {};
  const own = new Promise<void>((resolve) => {
    end = resolve;
  });
  underWay.current[kind] = Promise.all([underWay.current[kind], own]);
  return end;
}

/** A link is wanted from the press on, though it has no address yet. `grant` opens it on the box. */
export function* makingLink(work: (grant: Grant) => Generator) {
  // A deletion that is wanted later waits for this link.
  const { deletions } = underWay.current;
  const end = begin('links');
  try {
    yield* work((send) => deletions.then(send));
  } finally {
    end();
  }
}

/** One that still waits at a sign-out or a switch is dropped: the next box does not know its links. */
export function* deletingLinks(work: () => Generator) {
  const session = underWay.current;
  const { links } = session;
  const end = begin('deletions');
  try {
    yield* call(() => links);
    if (session === underWay.current) yield* work();
  } finally {
    end();
  }
}
