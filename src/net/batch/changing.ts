import { timeoutWrapper, writeOrLook } from '../http';
import type { BatchResults } from './replies';

const [CHANGED, UNCHANGED] = [204, 409];
/** In ms, between two looks at a box that is still at work. */
const STEP = 10_000;
const LOOK_LIMIT = 20_000;
/** So many looks in a row may be lost, or find a box that is busy with one big thing. */
const MISSES = 3;

/**
 * Changes many things by one batch. When its answer is lost, `findChanged` tells which of these have changed. For as long as
 * the looks find more, the box is still at work, and has refused none of the others.
 */
export async function changeMany(
  ids: readonly string[],
  change: () => Promise<BatchResults>,
  findChanged: (ids: readonly string[]) => Promise<readonly string[]>,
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
