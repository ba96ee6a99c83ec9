// For tests: the whole app against the simulator, in this process and on a clock that the test moves.
import { Blob, File } from 'node:buffer';
import { setImmediate as realTurn } from 'node:timers/promises';
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, onTestFinished, vi } from 'vitest';
import type { BuildConfig, Edition } from '@/config/build';
import { EULA_VERSION } from '@/config/legal';
import { loadAs } from '@/config/loadAs';
import type { Device } from '@/platform/device/types';
import type { ActionRecord } from '@/store/actions/action';
import { error } from '@/store/actions/app/diagnostics';
import type { RootState } from '@/store/state';
import { owner, type Person } from '../../../simulator/family';
import { type InProcess, startInProcess } from '../../../simulator/inProcess';
import { answeredPrompts, HINTED } from './introduced';
import { dropTimers, launch } from './launch';
import { createPhone, type Phone } from './phone/phone';

const TODAY = new Date('2026-06-15T10:00:00Z');
/** The greeting, and the move to the first scene. */
const START = 1800;
/** From the list of boxes to the first calls to the box. */
const LOGIN_PAUSE = 100;
/** Time enough for a scene to arrive, for a second tap to count, and for a change to be stored. */
const MOMENT = 500;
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

/** Node's own kinds of body, because those of jsdom lose their bytes in a request. */
const BODIES = { Blob, File, FormData: (await new Response(new URLSearchParams()).formData()).constructor };

const IPHONE: Partial<Device> = {
  os: 'ios',
  systemVersion: '18.1',
  apiLevel: 0,
  manufacturer: 'Apple',
  model: 'iPhone 16',
  modelId: 'iPhone17,3',
  name: 'iPhone of Ada',
};

/** What `vi.dynamicImportSettled` looks at. That waits a millisecond each time, which made every test half as long again. */
declare const __vitest_worker__: {
  readonly resolvingModules: ReadonlySet<string>;
  readonly evaluatedModules: {
    readonly idToModuleMap: ReadonlyMap<string, { promise?: unknown; evaluated?: boolean }>;
  };
};

function isImporting() {
  const { resolvingModules, evaluatedModules } = __vitest_worker__;
  if (resolvingModules.size) return true;
  for (const { promise, evaluated } of evaluatedModules.idToModuleMap.values()) if (promise && !evaluated) return true;
  return false;
}

export interface Setting {
  readonly edition?: Edition;
  readonly os?: 'android' | 'ios';
  /** Who signs in; null for nobody. */
  readonly person?: Person | null;
  /** How many the box has. */
  readonly photos?: number;
  /** Draws the app, which takes about a second more. */
  readonly screens?: boolean;
  readonly now?: Date | number;
  /** Those who sign in have not accepted the privacy statement on this phone yet. */
  readonly asksPrivacy?: boolean;
  /** Those who sign in have not passed the first run on this phone yet. */
  readonly isFirstRun?: boolean;
  /** No prompt has been answered on this phone yet, and nobody has been given a hint. */
  readonly showsPrompts?: boolean;
  /** Slices that the app wakes up with. */
  readonly state?: Partial<RootState>;
  /** Where the build or the phone differ from the usual ones. */
  readonly build?: Partial<BuildConfig>;
  readonly device?: Partial<Device>;
  /** Arranges the world before the app is launched. */
  readonly before?: (world: { box: InProcess; phone: Phone }) => unknown;
  /** Is handed what ends the app, for a test that launches one after the other. Else the end of the test does it. */
  readonly ending?: (end: () => void) => void;
}

export type TestApp = Awaited<ReturnType<typeof startApp>>;

/** Launches the app on a phone that has agreed to the licence, and signs the owner of the box in. One for each test. */
export async function startApp(setting: Setting = {}) {
  const { edition = 'crh', os, person = owner, photos = 40, screens = false, now = TODAY } = setting;
  vi.useFakeTimers({ now, toFake: [...FAKED] });
  const box = await startInProcess({ edition, photos });
  for (const [name, value] of Object.entries({ fetch: box.fetch, WebSocket: box.WebSocket, ...BODIES }))
    vi.stubGlobal(name, value);
  const passSignIn = (who: Person) => (page: string) => box.passSignIn(page, who.email);
  const phone = createPhone(box.phone, passSignIn(person ?? owner), os === 'ios');
  phone.storage.set('EULAAgreed', EULA_VERSION);

  const told: ActionRecord[] = [];
  const errors: unknown[] = [];
  const tell = (action: ActionRecord) => {
    told.push(action);
    if (action.type === error.onCatch(null).type) errors.push(action.payload);
  };

  let run: Awaited<ReturnType<typeof launch>>;
  (setting.ending ?? onTestFinished)(() => {
    run?.end();
    vi.useRealTimers();
    vi.unstubAllGlobals();
    expect(errors, 'what was thrown').toEqual([]);
  });

  async function settle(begin: () => unknown = () => {}) {
    const progress = () => told.length + box.countRequests();
    let step = begin;
    let seen: number;
    do {
      seen = progress();
      await act(async () => {
        step();
        do await realTurn();
        while (box.isAtWork() || isImporting());
      });
      step = () => {};
    } while (seen !== progress() || box.isAtWork());
  }

  async function advance(ms: number) {
    await settle();
    let isOver = false;
    setTimeout(() => (isOver = true), ms);
    // One timer after the other, so that a call is answered before its time limit comes.
    while (!isOver) await settle(() => vi.advanceTimersToNextTimer());
    await settle(() => vi.advanceTimersByTime(0));
  }

  async function open(state?: Partial<RootState>) {
    const build = { ...(box.build as Partial<BuildConfig>), ...setting.build };
    const device = { ...(os === 'ios' && IPHONE), ...setting.device };
    run = await loadAs({ build, phone: device }, () => launch({ screens, state, tell }));
    await advance(START);
  }

  const controls = Object.fromEntries(
    Object.entries(box.controls).map(([name, control]) => [
      name,
      async (input: never) => {
        const result = await act<unknown>(() => control(input));
        await settle();
        return result;
      },
    ]),
  ) as unknown as InProcess['controls'];

  const app = {
    /** The box and its cloud: what they were asked, and what is to go wrong. */
    box,
    phone,
    /** The simulator's controls. Each returns when all has happened that needs no time. */
    controls,
    /** Every action so far, the earliest first. */
    told: told as readonly ActionRecord[],
    get state() {
      return run.store.getState();
    },
    get actions() {
      return run.actions;
    },
    get nav() {
      return run.nav;
    },
    select: <Value>(selector: (state: RootState) => Value) => run.select(selector),
    /** The texts of the toasts on show and in the queue, the earliest first. */
    toasts: () => [...run.store.getState().ui.notifications].map(({ message }) => message),
    /** What workers have thrown. An error that no test takes fails it. */
    takeErrors: () => errors.splice(0),

    /** Does something, if given, and lets everything happen that needs no time to pass. */
    settle,
    /** Lets time pass. For hours and days `vi.setSystemTime` is quicker, but runs no timer. */
    advance,
    /** Several actions are dispatched before the box answers any of them. */
    dispatch: (...actions: ActionRecord[]) => settle(() => actions.map((action) => run.store.dispatch(action))),
    /** Taps what a screen reader would call by this name, and waits a moment. */
    async press(name: string | RegExp, role = 'button') {
      await settle(() => fireEvent.click(screen.getByRole(role, { name })));
      await advance(MOMENT);
    },
    /** Presses the phone's back button, which takes screens, and waits until it counts again. */
    async pressBack() {
      await settle(() => {
        dispatchEvent(new PopStateEvent('popstate', { state: { spare: 1 } }));
        dispatchEvent(new PopStateEvent('popstate'));
      });
      await advance(MOMENT + 100);
    },
    /** Presses the Escape key, which takes screens, where the keyboard is. */
    async pressEscape() {
      await settle(() => fireEvent.keyDown(document.activeElement ?? document.body, { key: 'Escape' }));
      await advance(MOMENT);
    },
    /** Without a person, `phone.signInPage` answers as it was left. */
    async signIn(who?: Person) {
      if (who) phone.signInPage = passSignIn(who);
      const { id } = who ?? person ?? owner;
      if (!setting.asksPrivacy) await app.dispatch(run.actions.privacyStatement.onPrivacyStatementSave(id));
      if (!setting.isFirstRun) await app.dispatch(run.actions.onBoarding.onFtueFinished(id));
      if (!setting.showsPrompts) phone.storage.set(HINTED, JSON.stringify([id]));
      await app.dispatch(run.actions.session.onLoginPressed());
    },
    /** Ends the app a moment later, or at once, and launches it again on what it has stored. */
    async restart({ atOnce = false } = {}) {
      if (!atOnce) await advance(MOMENT);
      const stored = [...phone.storage];
      run.end();
      phone.dropListeners();
      // Its workflows run on for a moment, in which a phone would have ended them. What they ask, plan and store is lost.
      vi.stubGlobal('fetch', () => new Promise(() => {}));
      await settle();
      dropTimers();
      vi.stubGlobal('fetch', box.fetch);
      phone.storage.clear();
      for (const [key, text] of stored) phone.storage.set(key, text);
      await open();
    },
  };

  await setting.before?.({ box, phone });
  await open({ ...(!setting.showsPrompts && { engagements: answeredPrompts }), ...setting.state });
  if (person) {
    await app.signIn();
    await advance(LOGIN_PAUSE);
  }
  return app;
}
