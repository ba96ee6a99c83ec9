/// <reference types="vite/types/importMeta.d.ts" />
// For tests: one run of the app, from its launch to its end.
import { cleanup, render } from '@testing-library/react';
import { createElement } from 'react';
import { END } from 'redux-saga';
import { actionChannel, takeEvery } from 'redux-saga/effects';
import { vi } from 'vitest';
import { type ActionRecord, action } from '@/store/actions/action';
import { HYDRATE } from '@/store/rootReducer';
import type { RootState } from '@/store/state';
import '../start/root'; // compiled now, and not within the time limit of the first test

type Exports = Readonly<Record<string, unknown>>;

const selectorFiles = import.meta.glob<Exports>(['/src/store/selectors/index.ts', '/src/**/selectors.ts']);
const loadSelectors = () => Promise.all(Object.values(selectorFiles).map((load) => load()));

/** The selectors as a test imports them. They know neither the edition nor the language of any run. */
const imported = await loadSelectors();

/** Gives for each selector that a test has imported the one of the modules that are loaded now. */
async function twinSelectors() {
  const own = await loadSelectors();
  const pairs = imported.flatMap((file, at) => Object.keys(file).map((name) => [file[name], own[at]?.[name]] as const));
  return new Map(pairs);
}

interface Launch {
  readonly screens: boolean;
  readonly state?: Partial<RootState>;
  readonly tell: (action: ActionRecord) => void;
}

export function dropTimers() {
  const now = Date.now();
  vi.clearAllTimers(); // also turns the clock back
  vi.setSystemTime(now);
}

/** Notes what the app listens to on the page, which outlives it, and gives what ends that. Else no app would ever be freed. */
function noteListeners() {
  const ends: (() => void)[] = [];
  for (const target of [window, document]) {
    const { addEventListener, removeEventListener }: EventTarget = target;
    target.addEventListener = (...listener: Parameters<EventTarget['addEventListener']>) => {
      addEventListener.apply(target, listener);
      ends.push(() => removeEventListener.apply(target, listener));
    };
    ends.push(() => Object.assign(target, { addEventListener }));
  }
  // Only the first app in a window would listen to fingers and the mouse otherwise.
  ends.push(() => Reflect.deleteProperty(window, '__reactResponderSystemActive'));
  return () => ends.forEach((end) => void end());
}

/** Does what `index.ts` does. The modules must be fresh: the edition, the router and the language live in them. */
export async function launch({ screens, state, tell }: Launch) {
  const endListening = noteListeners();
  const { store } = await import('../store');
  const { root } = await import('../start/root');
  const { startLocalisation } = await import('@/i18n/localisation');
  const { actions } = await import('@/store/actions');
  const nav = await import('@/navigation/nav');
  const { Root } = screens ? await import('../Root') : {};
  const twins = await twinSelectors();

  if (state) store.persistor.restored.then(() => store.dispatch(action(HYDRATE, state)));
  store.runSaga(function* (): Generator {
    // Without a channel of its own, an action would be missed when a watcher answers it by navigating at once.
    yield takeEvery(yield actionChannel('*'), tell);
  });
  store.runSaga(root);
  startLocalisation();
  if (Root) render(createElement(Root));

  return {
    store,
    actions,
    nav,
    select: <Value>(selector: (state: RootState) => Value): Value =>
      ((twins.get(selector) as typeof selector | undefined) ?? selector)(store.getState()),
    end() {
      cleanup();
      store.dispatch(END as never);
      dropTimers();
      endListening();
    },
  };
}
