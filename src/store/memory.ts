// What workflows and lists remember beside the store: page tokens, running tasks, built rows. All of it belongs to one
// person's session, and nearly all to one box, so it is forgotten together with the slices.
import type { Middleware } from 'redux';
import type { ActionRecord } from './actions/action';
import { SESSION } from './types/app/session';
import { SETTINGS } from './types/app/settings';

/** After these, what was known belongs to a session or a box that is no longer the one on show. */
export const RESETS = [SESSION.LOGOUT_CLEAR_STATE, SETTINGS.DEVICE_SWITCHED];

export interface Memory<Value> {
  current: Value;
  /** Goes back to a fresh value. */
  forget(): void;
}

const memories: (readonly [Memory<unknown>, resets: readonly string[]])[] = [];

/**
 * Made once, at the top of a module: `const pageTokens = memory(() => new Map<string, string>())`. What is the same on each
 * box names only the sign-out.
 */
export function memory<Value>(fresh: () => Value, resets: readonly string[] = RESETS): Memory<Value> {
  const made = {
    current: fresh(),
    forget() {
      made.current = fresh();
    },
  };
  memories.push([made, resets]);
  return made;
}

/** Forgets ahead of the reducers, so that no screen or workflow meets the reset store with an old memory. */
export const forgetOnReset: Middleware = () => (next) => (action) => {
  const { type } = action as ActionRecord;
  for (const [each, resets] of memories) if (resets.includes(type)) each.forget();
  return next(action);
};
