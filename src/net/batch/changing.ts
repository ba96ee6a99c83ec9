import { wait } from '@/platform/clock';
import { memory } from '@/store/memory';
import { hasTimedOut, timeoutWrapper, writeOrLook } from '../http';
import { isSilence } from '../http/errors';
import { inParts } from './parts';
import type { BatchResults } from './replies';

const [CHANGED, UNCHANGED] = [204, 409];
/** In ms, between two looks at a box that is still at work. */
const STEP = 10_000;
const LOOK_LIMIT = 20_000;
/** How many looks in a row may be lost, or find nothing more. */
const MISSES = 3;
/** The same while one thing takes the box minutes by itself, as a folder of thousands of files does. */
const MISSES_OF_LONG = 60;
/** In ms. A phone that was put away tells of a lost answer only hours later, when others may have filled a folder. */
const RESEND_LIMIT = 600_000;

type Ids = readonly string[];

/** What a look at the box has found. */
interface Progress {
  readonly changed: Ids;
  /** One of the others may take so long by itself. It can be asked for twice. */
  readonly hasLong?: boolean;
}

type Look = (ids: Ids) => Promise<Progress>;

/** Who has signed out, or gone over to another box, waits no longer. */
const session = memory(() => ({}));

async function changeAtOnce(ids: Ids, change: () => Promise<BatchResults>, lookAt: Look): Promise<BatchResults> {
  const [begunIn, begunAt] = [session.current, Date.now()];
  const changed = new Set<string>();
  let hasLong = false;

  /** Yields whether more has changed since the last look. */
  async function look() {
    const found = await lookAt(ids.filter((id) => !changed.has(id)));
    for (const id of found.changed) changed.add(id);
    hasLong = !!found.hasLong;
    return found.changed.length > 0 || undefined;
  }

  /** What takes long may never have reached the box. Whatever the answer, the looks tell what has become of it. */
  async function sendAgain(failure: unknown) {
    if (!hasLong || !(isSilence(failure) || hasTimedOut(failure))) throw failure;
    if (Date.now() - begunAt < RESEND_LIMIT) await change().catch(() => {});
    return true as const;
  }

  async function lookToTheEnd() {
    const isPatient = (misses: number) => misses < (hasLong ? MISSES_OF_LONG : MISSES);
    for (let misses = 0; isPatient(misses) && changed.size < ids.length && session.current === begunIn; ) {
      await wait(STEP);
      const hasFound = await timeoutWrapper(LOOK_LIMIT, look()).catch(() => undefined);
      misses = hasFound ? 0 : misses + 1;
    }
  }

  const answer = await writeOrLook<BatchResults | true>(change, look).catch(sendAgain);
  const isLost = answer === true;
  if (!isLost) return answer;
  await lookToTheEnd();
  return { success: true, results: ids.map((id) => ({ _status: changed.has(id) ? CHANGED : UNCHANGED })) };
}

/**
 * Changes many things by batches. When the answer to one is lost, `lookAt` tells which of its things have changed. For as
 * long as the looks find more, the box is still at work, and has refused none of the others.
 */
export const changeMany = (
  ids: Ids,
  change: (ids: Ids) => Promise<BatchResults>,
  lookAt: Look,
): Promise<BatchResults> => inParts(ids, (some) => changeAtOnce(some, () => change(some), lookAt));
