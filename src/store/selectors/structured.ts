import { createSelectorCreator, createStructuredSelector, lruMemoize } from 'reselect';
import type { RootState } from '../state';

type Selectors = Readonly<Record<string, (state: RootState) => unknown>>;

/** It asks its inputs at every call: the scene on show and the window change while the store stays as it is. */
const createSelector = createSelectorCreator({
  memoize: lruMemoize,
  argsMemoize: (ask) => Object.assign(ask, { clearCache() {} }),
});

/** The values of several selectors under names of the caller's own: the same record until one of them changes. */
export const structured = <S extends Selectors>(selectors: S) =>
  createStructuredSelector(selectors as Selectors, createSelector) as (state: RootState) => {
    readonly [Name in keyof S]: ReturnType<S[Name]>;
  };
