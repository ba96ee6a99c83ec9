import type { ActionRecord } from './actions/action';
import { type Carried, type Matcher, type Pattern, testOf, typesOf } from './match';
import { initialState, type RootState } from './state';

export type Reducer<S> = (state: S | undefined, action: ActionRecord) => S;

/** A part of the store is also handed all of it as it was before the action, for what lies in several slices. */
export type PartReducer<S> = (state: S | undefined, action: ActionRecord, before?: RootState) => S;

export interface Rule<S> {
  readonly types: readonly string[];
  readonly test: Matcher['test'];
  readonly handle: (state: S, action: ActionRecord, before: RootState) => S;
}

/** One rule of a reducer: `on(ALBUMS.AVAILABLE, (state, { payload }) => ({ ...state, available: payload }))`. */
export function on<S, const P extends Pattern>(
  pattern: P,
  handle: (state: S, action: Carried<P>, before: RootState) => NoInfer<S>,
): Rule<S> {
  return {
    types: typesOf(pattern),
    test: testOf(pattern),
    handle: handle as Rule<S>['handle'],
  };
}

/**
 * A reducer out of rules: the first that fits an action gives the new state, and no rule leaves it as it is.
 * Rules are found by the action's type, so an action costs nothing in the slices that it does not concern.
 */
export function reducer<S>(initial: S, ...rules: Rule<S>[]): Reducer<S> {
  const byType = new Map<string, Rule<S>[]>();
  for (const rule of rules) {
    for (const type of rule.types) byType.set(type, [...(byType.get(type) ?? []), rule]);
  }
  return (state = initial, action, before?: RootState) => {
    const rule = byType.get(action.type)?.find(({ test }) => test(action, state));
    // Asked by itself, a slice takes the others for new. A list that is reduced hands on the place of the action.
    return rule ? rule.handle(state, action, typeof before === 'object' ? before : initialState) : state;
  };
}

/** A record whose fields each have a reducer of their own; fields without one are dropped. */
export function record<S extends object>(fields: { readonly [K in keyof S]: Reducer<S[K]> }): Reducer<S> {
  const parts: { readonly [K in keyof S]: PartReducer<S[K]> } = fields;
  const names = Object.keys(fields) as (keyof S)[];
  return (state, action, before?: RootState) => {
    const next = {} as S;
    let changed = state === undefined || Object.keys(state).length !== names.length;
    for (const name of names) {
      next[name] = parts[name](state?.[name], action, before);
      changed ||= next[name] !== state?.[name];
    }
    return changed ? next : (state as S);
  };
}

/** The same record when these fields hold nothing new: a slice that changes is stored anew. */
export const changed = <T extends object>(record: T, fields: Partial<T>): T =>
  Object.entries(fields).every(([name, value]) => record[name as keyof T] === value)
    ? record
    : { ...record, ...fields };
