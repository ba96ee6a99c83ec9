import { HYDRATE } from '../rootReducer';
import { whitelist } from '../slices';
import type { RootState } from '../state';
import { migrate } from './migrate';
import { immutableTransform } from './serializer';

/** Where the stored slices rest: each under its name, as the text of `immutableTransform`. */
export interface StoredSlices {
  read(): Promise<Readonly<Record<string, string>>>;
  write(slices: Readonly<Record<string, string>>): Promise<void>;
}

export interface Persistor {
  /** Fulfilled once the stored slices are in the store, also when there were none or they could not be read. */
  readonly restored: Promise<void>;
  /** Writes what is pending at once. */
  flush(): Promise<void>;
}

interface PersistedStore {
  getState(): RootState;
  dispatch(action: { type: string; payload: unknown; meta: undefined }): unknown;
  subscribe(listener: () => void): unknown;
}

const REDUX_PERSIST_INTERVAL = 500;

const decode = (stored: Readonly<Record<string, string>>) => {
  const slices: Record<string, unknown> = {};
  for (const name of whitelist) {
    if (stored[name] === undefined) continue;
    try {
      slices[name] = immutableTransform.out(stored[name]);
    } catch {
      // A slice that cannot be decoded keeps its initial value.
    }
  }
  return slices as Partial<RootState>;
};

/** Brings the stored slices back and from then on stores every change of them, at most once in 500 ms. */
export function persist(store: PersistedStore, storage: StoredSlices): Persistor {
  const texts: Record<string, string> = {};
  let written: Partial<RootState> = {};
  let timer: ReturnType<typeof setTimeout> | undefined;
  let writing = Promise.resolve();

  const write = () => {
    clearTimeout(timer);
    timer = undefined;
    const state = store.getState();
    if (state === written) return writing;
    for (const name of whitelist as readonly (keyof RootState)[]) {
      if (state[name] !== undefined && state[name] !== written[name]) texts[name] = immutableTransform.in(state[name]);
    }
    written = state;
    writing = writing.then(() => storage.write({ ...texts })).catch(() => {});
    return writing;
  };

  const hasNews = () =>
    whitelist.some((name) => store.getState()[name as keyof RootState] !== written[name as keyof RootState]);

  const restored = storage
    .read()
    .then((stored) => store.dispatch({ type: HYDRATE, payload: migrate(decode(stored)), meta: undefined }))
    .catch(() => {})
    .then(() => {
      store.subscribe(() => {
        if (!timer && hasNews()) timer = setTimeout(write, REDUX_PERSIST_INTERVAL);
      });
    });

  return { restored, flush: () => restored.then(write) };
}
