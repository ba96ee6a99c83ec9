// A write may have happened though its answer is lost. Who is told that it has failed does it again, and then it is there twice.
import { wait } from '@/platform/clock';
import { store } from '@/store/access';
import { getIsOffline } from '@/store/selectors';
import { cancellationOfCaller } from '@/store/workflows/cancellation';
import { isRefusal, messageOf, statusOf, TIMED_OUT, within } from './errors';
import { isSuccess } from './send';

/** In ms, before each time that the box is asked. */
const PAUSES = [0, 5000, 10_000, 20_000, 30_000];
/** The longest that a person waits for what the looks find, also when the box answers none of them. */
const LOOKING_LIMIT = 70_000;

/** The status with which the relay gives up waiting for the box. */
const GATEWAY_TIMEOUT = 504;

export const hasTimedOut = (failure: unknown) =>
  typeof failure === 'string' || !!messageOf(failure)?.startsWith(TIMED_OUT) || statusOf(failure) === GATEWAY_TIMEOUT;

/** Looks until the box has a result, has answered as often as needed that there is none, or the time is over. */
async function findResult<Result>(look: () => Promise<Result | undefined>, answersNeeded: number, limit: number) {
  const end = performance.now() + limit;
  const timeLeft = () => end - performance.now();
  let answers = 0;
  for (const pause of PAUSES) {
    if (answers === answersNeeded || pause >= timeLeft()) break;
    if (pause) await wait(pause);
    try {
      const result = await within(timeLeft(), look(), () => new Error(TIMED_OUT));
      if (result !== undefined) return result;
      answers++;
    } catch (error) {
      // A reply that has come only in part tells no more than none.
      if (!isSuccess(statusOf(error) ?? 200)) answers++;
    }
  }
  return undefined;
}

/** Writes, and when the answer is lost, `look` asks the box what has happened: the result, or nothing if there is none. */
export async function writeOrLook<Result>(
  write: () => Promise<Result>,
  look: () => Promise<Result | undefined>,
  limit = LOOKING_LIMIT,
): Promise<Result> {
  const wasOffline = getIsOffline(store.getState());
  try {
    return await write();
  } catch (failure) {
    // Without a network nothing has left the phone.
    if (wasOffline || isRefusal(failure)) throw failure;
    // After a time-out the box may still be at work.
    const result = await findResult(look, hasTimedOut(failure) ? 3 : 1, limit);
    if (result === undefined) throw failure;
    return result;
  }
}

const READ_SOON = 10_000;

/** Reads once more when the answer is lost: for what the person could not try to load again. */
export const readTwice =
  <Args extends readonly unknown[], Result>(read: (...args: Args) => Promise<Result>) =>
  async (...args: Args): Promise<Result> => {
    const cancelled = cancellationOfCaller();
    const begunAt = performance.now();
    try {
      return await read(...args);
    } catch (failure) {
      // Who has waited for a silent box is not to wait as long again.
      const isLate = performance.now() - begunAt > READ_SOON;
      if (cancelled?.aborted || isLate || isRefusal(failure)) throw failure;
      return read(...args);
    }
  };

/** For a removal: what the box no longer has is removed. Any other failure stays one. */
export function isGone(failure: unknown): true {
  if (statusOf(failure) !== 404) throw failure;
  return true;
}

/** Deletes something by its id. When the answer is lost it is sent again, and finds gone what the first time deleted. */
export function sendDeletion(send: () => Promise<unknown>): Promise<true> {
  const once = () => send().then(() => true as const, isGone);
  return writeOrLook(once, once);
}
