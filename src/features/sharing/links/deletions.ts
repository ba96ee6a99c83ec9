// A deletion first looks which links there are, and would take a new one for an old. So new links wait for its end.
import { memory } from '@/store/memory';

const underWay = memory(() => new Set<Promise<void>>());

export function* deletingLinks(work: () => Generator) {
  let end = () => {};
  const own = new Promise<void>((resolve) => {
    end = resolve;
  });
  underWay.current.add(own);
  try {
    yield* work();
  } finally {
    underWay.current.delete(own);
    end();
  }
}

export async function grantLink<Reply>(grant: () => Promise<Reply>) {
  await Promise.all(underWay.current);
  return grant();
}
