// Lets a function that a workflow calls learn that the workflow was cancelled, without a signal among its arguments.
import { CANCEL, type EffectMiddleware } from 'redux-saga';

type Run = (...args: unknown[]) => unknown;

let caller: { controller?: AbortController } | undefined;

/** The signal of the workflow's `call` that is running now. It is there until the called function first waits. */
export function cancellationOfCaller(): AbortSignal | undefined {
  if (!caller) return undefined;
  caller.controller ??= new AbortController();
  return caller.controller.signal;
}

const cancellable = (run: Run) =>
  function (this: unknown, ...args: unknown[]) {
    const [outer, own]: (typeof caller)[] = [caller, {}];
    caller = own;
    try {
      const result = run.apply(this, args);
      const controller = own?.controller;
      if (controller && result instanceof Promise) Object.assign(result, { [CANCEL]: () => controller.abort() });
      return result;
    } finally {
      caller = outer;
    }
  };

export const withCancellation: EffectMiddleware = (next) => (effect) =>
  next(
    effect?.type === 'CALL'
      ? { ...effect, payload: { ...effect.payload, fn: cancellable(effect.payload.fn) } }
      : effect,
  );
