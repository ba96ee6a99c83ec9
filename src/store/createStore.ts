import { applyMiddleware, legacy_createStore as createReduxStore, type Store } from 'redux';
import createSagaMiddleware, { type Task } from 'redux-saga';
import { bindStore } from './access';
import type { ActionRecord } from './actions/action';
import { session } from './actions/app/session';
import { forgetOnReset } from './memory';
import { type Persistor, persist, type StoredSlices } from './persistence/persistor';
import { createRootReducer, type SliceReducers } from './rootReducer';
import { getIsSigningOut } from './selectors/app/session';
import type { RootState } from './state';
import { withCancellation } from './workflows/cancellation';

interface AppStore extends Store<RootState, ActionRecord> {
  /** Starts a workflow on this store. A workflow woken by an action reads the state that the action produced. */
  runSaga(workflow: () => Generator): Task;
  readonly persistor: Persistor;
}

/** The one store of the app, made before any screen. Restoring the stored slices begins at once. */
export function createStore(reducers: SliceReducers, storage: StoredSlices): AppStore {
  const runner = createSagaMiddleware({ effectMiddlewares: [withCancellation] });
  const reduce = createRootReducer(reducers);
  const redux = createReduxStore(reduce, applyMiddleware(forgetOnReset, runner));
  const runSaga = (workflow: () => Generator) => runner.run(workflow);
  /** Of a session that is ending only what it will leave behind: the app may be closed before it has ended. */
  const getStorable = () => {
    const state = redux.getState();
    return getIsSigningOut(state) ? reduce(state, session.onLogoutClearState()) : state;
  };
  const persistor = persist({ ...redux, getState: getStorable }, storage);
  const store = Object.assign(redux, { runSaga, persistor });
  bindStore(store);
  return store;
}
