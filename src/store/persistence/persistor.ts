import { LOGGED_OUT } from '@/config/constants';
import { getAppState } from '@/platform/app-state';
import { wait } from '@/platform/clock';
import { HYDRATE } from '../rootReducer';
import { isToStore, storedPartOf, whitelist } from '../slices';
import type { RootState, SliceName } from '../state';
import type { Stored } from '../state/layout';
import { migrate } from './migrate';
import { immutableTransform } from './serializer';

/** Each slice under its name, as the text of `immutableTransform`. */
export type SliceTexts = Readonly<Record<string, string>>;

/** Where the stored slices rest. */
export interface StoredSlices {
  read(): Promise<SliceTexts>;
  write(slices: SliceTexts): Promise<void>;
  /** Whether another tab has ended or replaced this session. A storage that nobody shares need not say. */
  isOvertaken?(sessionId: string): Promise<boolean>;
}

export interface Persistor {
  /** Fulfilled once the stored slices are in the store, also when there were none or they could not be read. */
  readonly restored: Promise<void>;
  /** Writes what is pending at once, and fails when it cannot be written. */
  flush(): Promise<void>;
  /** Whether another tab has ended or replaced the session of this one, or this one could not read what is stored. */
  isOvertaken(): Promise<boolean>;
}

interface PersistedStore {
  getState(): RootState;
  dispatch(action: { type: string; payload: unknown; meta: undefined }): unknown;
  subscribe(listener: () => void): unknown;
}

const REDUX_PERSIST_INTERVAL = 500;
/** Before a failed write is tried again. Each failure doubles it. */
const REWRITE_PAUSE = { first: 1000, longest: 60_000 };
const READ_ATTEMPTS = 5;

const slices = whitelist as readonly SliceName[];

/**
 * The phone's storage may fail and work again a moment later. An iPhone that was switched on keeps it closed until it is
 * unlocked, and may start the app in the background before. Undefined when it never worked for somebody who waits.
 */
async function readStored(storage: StoredSlices, attempts = READ_ATTEMPTS): Promise<SliceTexts | undefined> {
  try {
    return await storage.read();
  } catch {
    const left = getAppState() === 'active' ? attempts - 1 : READ_ATTEMPTS;
    if (left === 0) return undefined;
    await wait(REDUX_PERSIST_INTERVAL);
    return readStored(storage, left);
  }
}

function decode(stored: SliceTexts): Stored {
  const decoded: Record<string, unknown> = {};
  for (const [name, text] of Object.entries(stored)) {
    try {
      decoded[name] = immutableTransform.out(text);
    } catch {
      // A slice that cannot be decoded keeps its initial value.
    }
  }
  return decoded;
}

/** Brings the stored slices back and from then on stores every change of them: in front at most once in 500 ms. */
export function persist(store: PersistedStore, storage: StoredSlices): Persistor {
  /** What is stored, and the state that it was. Neither is known after a failed write, which may have stored some. */
  let texts: SliceTexts = {};
  let written: Partial<RootState> = {};
  let timer: ReturnType<typeof setTimeout> | undefined;
  let rewriteTimer: ReturnType<typeof setTimeout> | undefined;
  let pause = REWRITE_PAUSE.first;
  let writing = Promise.resolve();
  let isUnread = true;

  /** What could not be read may still be there, and a start without it must not wipe it out. A new sign-in may. */
  const isSpared = (state: RootState) => isUnread && state.session.sessionId === LOGGED_OUT;

  const changesIn = (state: RootState) =>
    isSpared(state) ? [] : slices.filter((name) => isToStore(name, state, written));

  async function writeChanges() {
    const state = store.getState();
    const changed = changesIn(state);
    if (!changed.length) return;
    const part = storedPartOf(state);
    const next: Record<string, string> = { ...texts };
    for (const name of changed) next[name] = immutableTransform.in(part[name]);
    // Whatever is asked for every few seconds, such as where the box is, mostly brings the same once more.
    if (changed.some((name) => next[name] !== texts[name])) await storage.write(next);
    texts = next;
    written = state;
    isUnread = false;
    pause = REWRITE_PAUSE.first;
  }

  const rewriteLater = () => {
    texts = {};
    written = {};
    clearTimeout(rewriteTimer);
    rewriteTimer = setTimeout(scheduleWrite, pause);
    pause = Math.min(2 * pause, REWRITE_PAUSE.longest);
  };

  /**
   * One write after the other, each of the state of its own moment. What a failed one leaves, the next one takes, which
   * comes by itself: after a sign-out nothing else may change.
   */
  const write = () => {
    clearTimeout(timer);
    timer = undefined;
    writing = writing.catch(() => {}).then(writeChanges);
    writing.catch(rewriteLater);
    return writing;
  };

  const scheduleWrite = () => {
    // Android runs no timer while the app is away, and may end it there.
    const isAway = getAppState() === 'background';
    if ((timer && !isAway) || !changesIn(store.getState()).length) return;
    if (isAway) write().catch(() => {});
    else timer = setTimeout(() => write().catch(() => {}), REDUX_PERSIST_INTERVAL);
  };

  const restored = readStored(storage)
    .then((stored) => {
      if (!stored) return;
      store.dispatch({ type: HYDRATE, payload: migrate(decode(stored)), meta: undefined });
      isUnread = false;
    })
    .catch(() => {})
    .then(() => {
      store.subscribe(scheduleWrite);
    });

  const isOvertaken = async () => {
    const state = store.getState();
    return isSpared(state) || ((await storage.isOvertaken?.(state.session.sessionId)) ?? false);
  };

  return { restored, flush: () => restored.then(write), isOvertaken };
}
