// A deletion first looks which links there are. So it waits for the new links that were wanted before it, which it would
// miss, and those that are wanted after it wait for its end, or it would take them for old.
import { call } from 'typed-redux-saga';
import { memory } from '@/store/memory';

const underWay = memory(() => ({ grants: Promise.resolve<unknown>(0), deletions: Promise.resolve<unknown>(0) }));

export function* deletingLinks(work: () => Generator) {
  const { grants, deletions } = underWay.current;
  let end = () => {};
  const own = new Promise<void>((resolve) => {
    end = resolve;
  });
  underWay.current.deletions = Promise.all([deletions, own]);
  try {
    yield* call(() => grants);
    yield* work();
  } finally {
    end();
  }
}

export function grantLink<Reply>(grant: () => Promise<Reply>) {
  const { grants, deletions } = underWay.current;
  const own = deletions.then(grant);
  underWay.current.grants = Promise.allSettled([grants, own]);
  return own;
}
