import type { ActionRecord } from './actions/action';
import type { Persistor } from './persistence/persistor';
import type { RootState } from './state';

interface StoreAccess {
  getState(): RootState;
  dispatch(action: ActionRecord): unknown;
  readonly persistor: Persistor;
}

let bound: StoreAccess | undefined;

const current = () => {
  if (!bound) throw new Error('The store is not there yet');
  return bound;
};

/** The store for code that is neither a screen nor a workflow: the HTTP wrapper, the router, native events. */
export const store: StoreAccess = {
  getState: () => current().getState(),
  dispatch: (action) => current().dispatch(action),
  get persistor() {
    return current().persistor;
  },
};

/** Called once, when the store has been made. Late, so that nothing here has to import the features. */
export const bindStore = (made: StoreAccess) => {
  bound = made;
};
