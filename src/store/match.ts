import type { AppState } from '@/platform/app-state';
import type { ActionOf } from './actions';
import type { ActionRecord } from './actions/action';
import { SETTINGS } from './types/app/settings';

/** Picks actions by more than their type: a succeeded request of one path, a payload that holds something. */
export interface Matcher<A extends ActionRecord = ActionRecord, S = unknown> {
  readonly types: readonly string[];
  readonly test: (action: A, state: S) => boolean;
}

/** What reducers and watchers wait for: one type, any of several, or a matcher. */
// biome-ignore lint/suspicious/noExplicitAny: a matcher of any action and slice; what it carries is read out by Carried.
export type Pattern = string | readonly string[] | Matcher<any, any>;

/** The actions that a pattern lets through. */
export type Carried<P extends Pattern> =
  P extends Matcher<infer A, never>
    ? A
    : P extends string
      ? ActionOf<P>
      : P extends readonly (infer T extends string)[]
        ? ActionOf<T>
        : never;

export const typesOf = (pattern: Pattern): readonly string[] => {
  if (typeof pattern === 'string') return [pattern];
  return 'types' in pattern ? pattern.types : pattern;
};

const always = () => true;

export const testOf = (pattern: Pattern): Matcher['test'] =>
  typeof pattern === 'object' && 'test' in pattern ? pattern.test : always;

/** Narrows a pattern: `when(FILES.BACK_SELECTED, (action, scene) => scene !== 'fileExplorer')` */
export function when<const P extends Pattern, S = unknown>(
  pattern: P,
  test: (action: NoInfer<Carried<P>>, state: S) => boolean,
): Matcher<Carried<P>, S> {
  const fits = testOf(pattern);
  return { types: typesOf(pattern), test: (action, state) => fits(action, state) && test(action, state) };
}

/** The person comes back to the app, or leaves it: `every(appBecomes('active'), lookAgain)` */
export const appBecomes = (state: AppState) => when(SETTINGS.APP_STATE_CHANGED, ({ payload }) => payload === state);

/** Joins patterns: `anyOf(SETTINGS.DEVICE_SWITCHED, succeeded({ path: 'devices' }))` */
export function anyOf<const P extends readonly Pattern[]>(...patterns: P): Matcher<Carried<P[number]>> {
  return {
    types: [...new Set(patterns.flatMap(typesOf))],
    test: (action, state) =>
      patterns.some((pattern) => typesOf(pattern).includes(action.type) && testOf(pattern)(action, state)),
  };
}

/** Actions without a creator, such as the phases of a request, and what their senders put into them. */
export const carrying = <Payload, Meta = unknown>(
  type: string | readonly string[],
  test: (action: ActionRecord<string, Payload, Meta>) => boolean = always,
): Matcher<ActionRecord<string, Payload, Meta>> => ({ types: typesOf(type), test });
