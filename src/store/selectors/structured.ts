import { createSelectorCreator, createStructuredSelector, lruMemoize } from 'reselect';
import type { RootState } from '../state';

type Selectors = Readonly<Record<string, (state: RootState) => unknown>>;

/** A selector that asks its inputs at every call: the scene on show and the window change while the store stays as it is. */
const createSelector = createSelectorCreator({
  memoize: lruMemoize,
  argsMemoize: (ask) => Object.assign(ask, { clearCache() {} }),
});

export const structured = <S extends Selectors>(selectors: S) => createStructuredSelector(selectors, createSelector);
