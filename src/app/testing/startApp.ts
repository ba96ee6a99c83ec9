// For tests: the whole app against the simulator, in this process and on a clock that the test moves.
import { createHash, randomBytes } from 'node:crypto';
import { setImmediate as realTurn } from 'node:timers/promises';
import { act, cleanup, render } from '@testing-library/react';
import { createElement } from 'react';
import { expect, onTestFinished, vi } from 'vitest';
import type { Edition } from '@/config/build';
import { EULA_VERSION } from '@/config/legal';
import type { ActionRecord } from '@/store/actions/action';
import * as importedSelectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import { owner, type Person } from '../../../simulator/family';
import { startInProcess } from '../../../simulator/inProcess';
import '../Root'; // compiled now, and not within the time limit of the first test
import '../start/root';

const TODAY = new Date('2026-06-15T10:00:00Z');
/** The greeting, and the move to the first scene. */
const START = 1750;
/** Not setImmediate: React and `settle` live on it. Buttons tell a double tap by `performance`. */
const FAKED = [
  'setTimeout',
  'clearTimeout',
  'setInterval',
  'clearInterval',
  'requestAnimationFrame',
  'cancelAnimationFrame',
  'Date',
  'performance',
] as const;

interface Setting {
  readonly edition?: Edition;
  /** Who signs in; null for nobody. */
  readonly person?: Person | null;
  readonly photos?: number;
  readonly screens?: boolean;
}

/** Facilities that would wait for real time get stand-ins that answer at once. */
function replaceFacilities(stored: Map<string, string>, webLogin: (page: string) => Promise<string | null>) {
  vi.doMock('@/platform/key-value', () => ({
    keyValue: {
      get: async (key: string) => stored.get(key) ?? null,
      set: async (key: string, text: string) => void stored.set(key, text),
      remove: async (key: string) => void stored.delete(key),
      keys: async () => [...stored.keys()],
    },
  }));
  vi.doMock('@/platform/sealing', () => ({ seal: async (text: string) => text, unseal: async (text: string) => text }));
  vi.doMock('@/platform/random', () => ({
    randomBytes,
    sha256: async (text: string) => createHash('sha256').update(text).digest(),
  }));
  vi.doMock('@/components/pictures/loadPicture', () => ({ loadPicture: async () => undefined })); // none is drawn
  vi.doMock('@/platform/web-login', () => ({ redirectAddress: () => 'sorelo://auth', webLogin }));
}

export async function startApp({ edition = 'crh', person = owner, photos = 40, screens = false }: Setting = {}) {
  vi.useFakeTimers({ now: TODAY, toFake: [...FAKED] });
  const box = await startInProcess({ edition, photos });
  vi.stubGlobal('fetch', box.fetch);
  vi.stubGlobal('__BUILD__', box.build);
  replaceFacilities(new Map([['EULAAgreed', EULA_VERSION]]), (page) => box.passSignIn(page, person?.email ?? ''));

  // Every start has modules of its own: the edition, the router, the language and the bound store live in them.
  vi.resetModules();
  const { store } = await import('../store');
  const { root } = await import('../start/root');
  const { actions } = await import('@/store/actions');
  const selectors: Record<string, unknown> = await import('@/store/selectors');
  const nav = await import('@/navigation/nav');
  const { startLocalisation } = await import('@/i18n/localisation');
  const { Root } = screens ? await import('../Root') : {};

  const told: ActionRecord[] = [];
  const { END } = await import('redux-saga');
  const { takeEvery } = await import('redux-saga/effects');
  store.runSaga(function* () {
    yield takeEvery('*', (action: ActionRecord) => told.push(action));
  });
  onTestFinished(() => {
    cleanup();
    store.dispatch(END as never); // ends the watchers, and with them their listeners on the window
    vi.clearAllTimers();
    vi.useRealTimers();
    vi.unstubAllGlobals();
    const caught = told.filter(({ type }) => type === actions.error.onCatch(null).type);
    expect(caught, 'what workers threw').toEqual([]);
  });

  /** Lets everything happen that needs no time to pass. */
  async function settle(begin = () => {}) {
    let seen: number;
    do {
      seen = told.length + box.requests().length;
      await act(async () => {
        begin();
        begin = () => {};
        do await realTurn();
        while (box.isAtWork());
        await vi.dynamicImportSettled();
      });
    } while (seen !== told.length + box.requests().length || box.isAtWork());
  }

  /** One timer after the other, so that a call is answered before its time limit comes. */
  async function advance(ms: number) {
    await settle();
    let isOver = false;
    setTimeout(() => (isOver = true), ms);
    while (!isOver) await settle(() => vi.advanceTimersToNextTimer());
    await settle(() => vi.advanceTimersByTime(0));
  }

  const dispatch = (action: ActionRecord) => settle(() => store.dispatch(action));

  /** A selector that the test has imported belongs to other modules: this start's own of that name answers. */
  function select<Value>(selector: (state: RootState) => Value): Value {
    const [name = ''] = Object.entries(importedSelectors).find(([, known]) => known === selector) ?? [];
    return ((selectors[name] as typeof selector | undefined) ?? selector)(store.getState());
  }

  store.runSaga(root);
  startLocalisation();
  if (Root) render(createElement(Root));
  await advance(START + 50);
  if (person) await dispatch(actions.session.onLoginPressed());
  return { box, actions, nav, told, dispatch, select, settle, advance };
}
