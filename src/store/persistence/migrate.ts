// The migration of what an earlier version has stored.
import { isCollection } from 'immutable';
import { whitelist } from '../slices';
import { initialState, type RootState, type SliceName } from '../state';
import { OLDEST_LAYOUT, type Stored, steps } from '../state/layout';

const isRecord = (value: unknown): value is Stored =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && !isCollection(value);

/** Lays a stored value over its initial one, so that what has been added since is there, in nested records too. */
function completed(initial: unknown, stored: unknown): unknown {
  if (stored === undefined) return initial;
  if (!isRecord(initial) || !isRecord(stored)) return stored;
  const names = new Set([...Object.keys(initial), ...Object.keys(stored)]);
  return Object.fromEntries([...names].map((name) => [name, completed(initial[name], stored[name])]));
}

/** A slice of another kind, which the reducers could not read, would break every start. */
function isReadable(name: SliceName, stored: unknown) {
  if (stored === undefined || stored === null) return false;
  // Earlier versions stored the bare name of the theme, and its reducer still takes that.
  if (name === 'themeColor' && typeof stored === 'string') return true;
  return Object.getPrototypeOf(stored) === Object.getPrototypeOf(initialState[name]);
}

/** A stored state that does not tell its layout is taken as current, so that one unreadable entry signs nobody out. */
export function migrate(stored: Stored): Partial<RootState> {
  const version = typeof stored.version === 'number' ? stored.version : initialState.version;
  if (version < OLDEST_LAYOUT) return initialState;
  const current = steps.slice(version - OLDEST_LAYOUT).reduce((state, step) => step(state), stored);
  const names = (whitelist as readonly SliceName[]).filter((name) => isReadable(name, current[name]));
  const slices = names.map((name) => [name, completed(initialState[name], current[name])]);
  return { ...Object.fromEntries(slices), version: initialState.version };
}
