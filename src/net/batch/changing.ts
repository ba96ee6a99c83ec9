import { timeoutWrapper, writeOrLook } from '../http';
import { inParts } from './parts';
import type { BatchResults } from './replies';

const [CHANGED, UNCHANGED] = [204, 409];
/** In ms, between two looks at a box that is still at work. */
const STEP = 10_000;
const LOOK_LIMIT = 20_000;
/** So many looks in a row may be lost, or find a box that is busy with one big thing. */
const MISSES = 3;

type Ids = readonly string[];

async function changeAtOnce(
  ids: Ids,
  change: () => Promise<BatchResults>,
  findChanged: (ids: Ids) => Promise<Ids>,
): Promise<BatchResults> {
  const changed = new Set<string>();
  const look = async () => {
    const found = await findChanged(ids.filter((id) => !changed.has(id)));
    for (const id of found) changed.add(id);
    return found.length > 0 || undefined;
  };
  const answer = await writeOrLook<BatchResults | true>(change, look);
  if (answer !== true) return answer;

  for (let misses = 0; misses < MISSES && changed.size < ids.length; ) {
    await new Promise((resolve) => setTimeout(resolve, STEP));
    const hasFound = await timeoutWrapper(LOOK_LIMIT, look()).catch(() => undefined);
    misses = hasFound ? 0 : misses + 1;
  }
  return { success: true, results: ids.map((id) => ({ _status: changed.has(id) ? CHANGED : UNCHANGED })) };
}

/**
 * Changes many things by batches. When the answer to one is lost, `findChanged` tells which of its things have changed. For
 * as long as the looks find more, the box is still at work, and has refused none of the others.
 */
export const changeMany = (
  ids: Ids,
  change: (ids: Ids) => Promise<BatchResults>,
  findChanged: (ids: Ids) => Promise<Ids>,
): Promise<BatchResults> => inParts(ids, (some) => changeAtOnce(some, () => change(some), findChanged));
