import type { ActionRecord } from './actions/action';
import { type Carried, type Matcher, type Pattern, testOf, typesOf } from './match';

export type Reducer<S> = (state: S | undefined, action: ActionRecord) => S;

export interface Rule<S> {
  readonly types: readonly string[];
  readonly test: Matcher['test'];
  readonly handle: (state: S, action: ActionRecord) => S;
}

/** One rule of a reducer: `on(ALBUMS.AVAILABLE, (state, { payload }) => ({ ...state, available: payload }))`. */
export function on<S, const P extends Pattern>(
  pattern: P,
  handle: (state: S, action: Carried<P>) => NoInfer<S>,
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
  return (state = initial, action) => {
    const rule = byType.get(action.type)?.find(({ test }) => test(action, state));
    return rule ? rule.handle(state, action) : state;
  };
}

/** A record whose fields each have a reducer of their own; fields without one are dropped. */
export function record<S extends object>(fields: { readonly [K in keyof S]: Reducer<S[K]> }): Reducer<S> {
  const names = Object.keys(fields) as (keyof S)[];
  return (state, action) => {
    const next = {} as S;
    let changed = state === undefined || Object.keys(state).length !== names.length;
    for (const name of names) {
      next[name] = fields[name](state?.[name], action);
      changed ||= next[name] !== state?.[name];
    }
    return changed ? next : (state as S);
  };
}
