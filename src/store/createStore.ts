import { applyMiddleware, legacy_createStore as createReduxStore, type Store } from 'redux';
import createSagaMiddleware, { type Task } from 'redux-saga';
import { bindStore } from './access';
import type { ActionRecord } from './actions/action';
import { forgetOnReset } from './memory';
import { type Persistor, persist, type StoredSlices } from './persistence/persistor';
import { createRootReducer, type SliceReducers } from './rootReducer';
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
  const redux = createReduxStore(createRootReducer(reducers), applyMiddleware(forgetOnReset, runner));
  const runSaga = (workflow: () => Generator) => runner.run(workflow);
  const store = Object.assign(redux, { runSaga, persistor: persist(redux, storage) });
  bindStore(store);
  return store;
}
