import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStore } from '@/store/createStore';
import type { SliceReducers } from '@/store/rootReducer';
import { onLoadedState } from '@/store/rootReducer';
import type { RootState } from '@/store/state';

interface Behind {
  readonly state?: Partial<RootState>;
  readonly reducers?: SliceReducers;
}

/** For tests: an element to draw with a real store behind it. */
export function withStore(children: ReactNode, { state = {}, reducers = {} }: Behind = {}) {
  const store = createStore(reducers, { read: async () => ({}), write: async () => {} });
  store.dispatch(onLoadedState(state));
  return { store, element: <Provider store={store}>{children}</Provider> };
}
