import { call, cancel, put, race, take } from 'typed-redux-saga';
import type { ActionRecord } from '../actions/action';
import type { RequestMeta } from '../actions/app/requests';
import { RESETS } from '../memory';

/** The function to call, then its arguments. */
export type Call<Args extends readonly unknown[], Result> = readonly [
  run: (...args: Args) => Result | Promise<Result>,
  ...args: Args,
];

export interface Phases<Result, Succeeded, Errored, Cancelled> {
  readonly start: (meta: RequestMeta) => ActionRecord;
  readonly success: (result: Result, meta: RequestMeta) => Succeeded;
  readonly error: (error: unknown, meta: RequestMeta) => Errored;
  readonly cancel: (meta: RequestMeta) => Cancelled;
}

/** The requests under way, each as the action that has told of its start. */
export const underWay = new Set<ActionRecord>();

async function answerOf<Args extends readonly unknown[], Result>([run, ...args]: Call<Args, Result>) {
  try {
    return { result: await run(...args) };
  } catch (error) {
    return { error };
  }
}

/**
 * Makes a call and tells the store of its phases. The outcome is dispatched and returned, and no error escapes.
 * When the workflow is cancelled, or the store is reset under way, the request ends as cancelled and its answer is dropped.
 */
export function* inPhases<
  Args extends readonly unknown[],
  Result,
  Succeeded extends ActionRecord,
  Errored extends ActionRecord,
  Cancelled extends ActionRecord,
>(phases: Phases<Result, Succeeded, Errored, Cancelled>, request: Call<Args, Result>, meta: RequestMeta) {
  const start = phases.start(meta);
  let outcome: Succeeded | Errored | Cancelled = phases.cancel(meta);
  // In a task of its own: a cancelled caller would otherwise go on after the `finally`, as if it had an answer.
  const end = yield* call(function* () {
    try {
      underWay.add(start);
      yield* put(start);
      const { answer, reset } = yield* race({ answer: call(answerOf<Args, Result>, request), reset: take(RESETS) });
      if (answer)
        outcome = 'result' in answer ? phases.success(answer.result as Result, meta) : phases.error(answer.error, meta);
      return answer ?? reset;
    } finally {
      yield* put(outcome);
      underWay.delete(start);
    }
  });
  // The store itself has ended, and the workflow with it.
  if (!end) yield* cancel();
  return outcome as Succeeded | Errored | Cancelled;
}
