import { setImmediate as realTurn } from 'node:timers/promises';
import { fireEvent, screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { startPushes } from '@/app/testing/starts/startPushes';
import { t } from '@/i18n/t';

const CODE = '0417';
const STORED = 'vault:passcode_cirrova';

interface Lock {
  readonly hasCode?: boolean;
  readonly hasFinger?: boolean;
}

async function start({ hasCode = true, hasFinger = false, ...setting }: Setting & Lock = {}) {
  const app = await startApp({
    screens: true,
    photos: 2,
    ...setting,
    async before({ box, phone }) {
      await box.controls.setPermission({ name: 'photo', status: 'authorized' });
      if (hasFinger) await box.controls.setSensor({ sensor: 'finger' });
      if (hasFinger) phone.storage.set('touchID', 'true');
    },
  });
  await app.advance(1000);
  if (hasCode) {
    app.phone.storage.set(STORED, CODE);
    await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  }
  const keys = (digits: string) => [...digits].map((name) => screen.getByRole('button', { name }));

  return Object.assign(app, {
    scene: () => app.nav.getCurrentScene(),
    typed: () => Number(screen.getByRole('progressbar', { name: /passcode/ }).getAttribute('aria-valuenow')),
    async type(digits: string, times = 1) {
      const pressed = keys(digits);
      for (let round = 0; round < times; round++) {
        for (const key of pressed) await app.settle(() => fireEvent.click(key));
        await app.advance(500);
      }
    },
    async leaveAndReturn() {
      await app.settle(() => app.phone.appState.set('background'));
      await app.settle(() => app.phone.appState.set('active'));
      await app.advance(400);
    },
    async togglePasscode() {
      await app.settle(() => app.nav.navToScene('settings'));
      await app.press('Set passcode', 'switch');
    },
    async failOnce(call: 'get' | 'set' | 'remove') {
      const { vault } = await import('@/platform/vault');
      const own = vault[call] as (key: string, text: string) => Promise<void>;
      const spy = vi.spyOn(vault, call).mockImplementation(async (key: string, text = '') => {
        if (!key.startsWith('passcode')) return own(key, text as string);
        spy.mockRestore();
        throw new Error('The keystore is locked');
      });
    },
  });
}

const shows = (text: string | RegExp) => !!screen.queryByText(text);

test('a code is typed twice, counts only once it is stored, and is in no action', async () => {
  const app = await start({ hasCode: false });
  await app.togglePasscode();
  await app.type(CODE);
  await app.type('0471');
  expect([shows('Confirm your passcode'), app.typed(), app.phone.storage.has(STORED)]).toEqual([true, 0, false]);
  expect(screen.getByText('Confirm your passcode').getAttribute('aria-live')).toBe('polite');

  await app.failOnce('set');
  await app.type(CODE);
  expect(app.phone.alert.shown?.title).toBe('Something went wrong');
  expect([app.scene(), app.typed(), app.state.settings.passcode.set]).toEqual(['setPasscode', 0, false]);

  await app.type(CODE);
  expect([app.scene(), app.phone.storage.get(STORED)]).toEqual(['settings', CODE]);
  expect(app.state.settings.passcode).toMatchObject({ set: true, passNeedConfirm: false });
  expect(JSON.stringify(app.told)).not.toContain(`"${CODE}"`);
});

test('turning the code off takes the finger with it, unless the phone keeps the code', async () => {
  const app = await start({ hasFinger: true });
  await app.togglePasscode();
  await app.failOnce('remove');
  await app.type(CODE);
  expect([app.scene(), app.phone.alert.shown?.title]).toEqual(['passcodeDisable', 'Something went wrong']);
  expect(app.state.settings).toMatchObject({ passcode: { set: true }, touchID: { enabled: true } });

  await app.type(CODE);
  expect([app.scene(), app.phone.storage.has(STORED), app.phone.storage.get('touchID')]).toEqual([
    'settings',
    false,
    'false',
  ]);
  expect(app.state.settings).toMatchObject({
    passcode: { set: false },
    touchID: { enabled: false, turnOffPasscode: false },
  });
});

test('a lock whose code has gone from the phone can be turned off', async () => {
  const app = await start();
  app.phone.storage.delete(STORED);
  await app.togglePasscode();
  await app.type(CODE);
  expect([app.scene(), app.state.settings.passcode.set]).toEqual(['settings', false]);
});

test('the page that turns the code off leaves the phone’s keyboard to what is opened over it, and the lock does not', async () => {
  const { app, tap } = await startPushes({ screens: true });
  const { Keyboard } = await import('react-native');
  const listeners = new Set<(event: never) => void>();
  // A browser tells of no keyboard.
  vi.spyOn(Keyboard, 'addListener').mockImplementation((_, listener) => {
    listeners.add(listener);
    return { remove: () => listeners.delete(listener) } as never;
  });
  async function canWriteIn(field: HTMLElement) {
    await app.settle(() => field.focus());
    await app.settle(() => {
      for (const tell of [...listeners]) tell(undefined as never);
    });
    return document.activeElement === field;
  }

  await app.settle(() => app.nav.navToScene('passcodeDisable'));
  const [fileGroupId] = await app.controls.addPosts({ photos: 1 });
  await tap('COMMENT_ADDED', { fileGroupId, isPost: true });
  const comment = screen.getByLabelText(t('comment-text-field-a11y'));
  expect(await canWriteIn(comment)).toBe(true);
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  expect(await canWriteIn(comment)).toBe(false);
  await app.settle(app.nav.unlock);

  await app.dispatch(app.actions.interactions.onNotificationDetailedViewHide());
  await app.settle(() => app.nav.navToScene('account'));
  await app.advance(1000);
  await app.press(/^First name/i);
  expect(await canWriteIn(screen.getByTestId('input-for-name-edit'))).toBe(true);
});

test('a code that was turned off on a phone without room does not lock the next start', async () => {
  const app = await start();
  await app.togglePasscode();
  const full = vi.spyOn(app.phone.storage, 'set').mockImplementation(() => {
    throw new Error('No space left');
  });
  await app.type(CODE);
  full.mockRestore();
  await app.restart({ atOnce: true });
  expect([app.scene(), app.state.settings.passcode.set]).toEqual(['activity', false]);
  app.takeErrors();
});

test.each([
  ['code', STORED],
  ['session', 'vault:tokens'],
])('a sign-out that ends with the app once the %s has gone lets nobody in, and locks nobody out', async (_, gone) => {
  const app = await start();
  await app.leaveAndReturn();
  const { storage } = app.phone;
  const remove = storage.delete.bind(storage);
  let left: [string, string][] = [];
  const spy = vi.spyOn(storage, 'delete').mockImplementation((key) => {
    const wasThere = remove(key);
    if (key === gone && wasThere) left = [...storage];
    return wasThere;
  });
  await app.press('Sign out');
  await app.settle(() => app.phone.alert.press('OK'));
  spy.mockRestore();
  storage.clear();
  for (const entry of left) storage.set(...entry);
  await app.restart({ atOnce: true });
  expect(app.scene()).toBe('landing');
  await app.signIn();
  await app.advance(1000);
  await app.leaveAndReturn();
  expect(app.scene()).toBe('activity');
});

test.each([
  ['returns', 'landing', () => {}],
  ['signs in there', 'activity', (app: Awaited<ReturnType<typeof start>>) => app.signIn()],
])('whoever signs out, leaves the app at once and %s is asked for no code: %s', async (_, scene, act) => {
  const app = await start();
  const { vault } = await import('@/platform/vault');
  const { remove } = vault;
  // The phone has much to store then, and the first page opens before the code has gone.
  vi.spyOn(vault, 'remove').mockImplementation(async (name) => {
    if (name.startsWith('passcode')) await new Promise((resolve) => setTimeout(resolve, 1000));
    return remove(name);
  });
  await app.dispatch(app.actions.session.onLogout());
  await app.settle(() => app.phone.appState.set('background'));
  await act(app);
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(2000);
  expect(app.scene()).toBe(scene);

  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  await app.leaveAndReturn();
  expect(app.scene()).toBe('passcodeVerify');
});

test('a sign-out without a network has taken the code along half a second later, on a slow phone too', async () => {
  const app = await start({ hasCode: false });
  const sealing = await import('@/platform/sealing');
  const seal = (text: string) =>
    new Promise((resolve) => setTimeout(resolve, 20 + text.length / 1000, sealing.seal(text)));
  vi.doMock('@/platform/sealing', () => ({ ...sealing, seal }));
  await app.restart();
  await app.advance(5000);
  app.phone.storage.set(STORED, CODE);
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(100);
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(500);
  await app.settle(() => app.phone.appState.set('background'));
  expect(app.scene()).toBe('landing');
});

describe('a start stays locked', () => {
  type Entries = Awaited<ReturnType<typeof start>>['phone']['storage'];

  function failing(storage: Entries, call: 'get' | 'set' | 'delete', fails: (key: string) => boolean) {
    const own = storage[call].bind(storage) as (key: string, text: string) => never;
    return vi.spyOn(storage, call).mockImplementation((key: string, text = '') => {
      if (fails(key)) throw new Error('The store is busy');
      return own(key, text as string);
    });
  }

  test('when the digits cannot be unsealed', async () => {
    const app = await start();
    const sealing = await import('@/platform/sealing');
    vi.doMock('@/platform/sealing', () => ({
      ...sealing,
      unseal: async (text: string) => (text === CODE ? null : text),
    }));
    await app.restart();
    expect(app.scene()).toBe('passcodeVerify');
  });

  test('after a sign-out of which the phone could store nothing, until it can', async () => {
    const app = await start();
    await app.advance(1000);
    async function signOut() {
      const faults = [
        failing(app.phone.storage, 'set', () => true),
        failing(app.phone.storage, 'delete', (key) => key !== STORED),
      ];
      await app.dispatch(app.actions.session.onLogout());
      for (const fault of faults) fault.mockRestore();
    }
    await signOut();
    await app.restart({ atOnce: true });
    expect(app.scene()).toBe('passcodeVerify');

    await signOut();
    await app.advance(6000);
    await app.signIn();
    await app.restart();
    expect(app.scene()).toBe('activity');
    app.takeErrors();
  });

  test('after one that could not read the session, and was signed out of at the lock', async () => {
    const app = await start();
    await app.advance(1000);
    const fault = failing(app.phone.storage, 'get', (key) => key === 'vault:root');
    await app.restart();
    await app.advance(5000);
    await app.leaveAndReturn();
    fault.mockRestore();
    await app.press('Sign out');
    await app.settle(() => app.phone.alert.press('OK'));
    await app.restart();
    expect(app.scene()).toBe('passcodeVerify');
  });

  test('after one that could not read the session, but for nobody who signs out at the lock and in again', async () => {
    const app = await start();
    await app.advance(1000);
    const fault = failing(app.phone.storage, 'get', (key) => key === 'vault:root');
    await app.restart();
    await app.advance(5000);
    await app.leaveAndReturn();
    fault.mockRestore();
    await app.press('Sign out');
    await app.settle(() => app.phone.alert.press('OK'));
    await app.signIn();
    await app.advance(1000);
    await app.leaveAndReturn();
    expect(app.scene()).toBe('activity');
    await app.restart();
    expect(app.scene()).toBe('activity');
  });

  test('after one that could not read the session, and made up for an earlier sign-out', async () => {
    const app = await start();
    await app.advance(1000);
    app.phone.storage.set('vault:endedSession', JSON.stringify({ clientId: 'left behind' }));
    const fault = failing(app.phone.storage, 'get', (key) => key === 'vault:root');
    await app.restart();
    await app.advance(5000);
    expect(app.scene()).toBe('landing');
    fault.mockRestore();
    await app.restart();
    expect(app.scene()).toBe('passcodeVerify');
  });
});

describe('the lock', () => {
  test('counts one miss for each full entry, warns at nine and signs out at ten', async () => {
    const app = await start();
    await app.leaveAndReturn();
    await app.type('111111', 8);
    expect(shows(/10 wrong passcodes/)).toBe(false);
    await app.type('1111');
    expect([app.scene(), shows(/10 wrong passcodes/)]).toEqual(['passcodeVerify', true]);
    await app.type('1111');
    await app.advance(3000);
    expect([app.scene(), app.phone.storage.has(STORED)]).toEqual(['landing', false]);

    // The next code has ten tries of its own.
    await app.signIn();
    app.phone.storage.set(STORED, CODE);
    await app.dispatch(app.actions.settingsActions.onPassCodeSet());
    await app.leaveAndReturn();
    await app.type('1111');
    expect([app.scene(), shows(/10 wrong passcodes/)]).toEqual(['passcodeVerify', false]);
  });

  test('goes on counting after a restart and where it is turned off, until a right code or a finger', async () => {
    const app = await start({ hasFinger: true });
    await app.leaveAndReturn();
    await app.press('Use passcode');
    await app.type('1111', 9);
    await app.restart();
    expect([app.scene(), shows(/10 wrong passcodes/)]).toEqual(['passcodeVerify', true]);
    await app.leaveAndReturn();
    await app.controls.touchSensor({ outcome: 'SUCCESS' });
    await app.advance(2500);

    await app.togglePasscode();
    await app.type('1111', 9);
    await app.press('Back');
    expect([app.scene(), app.phone.storage.has(STORED)]).toEqual(['settings', true]);
    await app.togglePasscode();
    await app.type('1111');
    await app.advance(3000);
    expect([app.scene(), app.phone.storage.has(STORED)]).toEqual(['landing', false]);
  });

  test('counts the earlier misses also on a slow phone, where the next code is typed before it has told of them', async () => {
    const app = await start();
    const { saveMisses } = await import('@/storage/passcode');
    await saveMisses(9);
    const { keyValue } = await import('@/platform/key-value');
    const { get } = keyValue;
    vi.spyOn(keyValue, 'get').mockImplementation(async (key) => {
      await new Promise((resolve) => setTimeout(resolve, 1000));
      return get(key);
    });
    await app.leaveAndReturn();
    await app.type('1111');
    await app.advance(15_000);
    expect(app.scene()).toBe('landing');
  });

  test.each(['nothing is stored', 'the person asks'])('signs out when %s', async (reason) => {
    const app = await start();
    await app.leaveAndReturn();
    if (reason === 'nothing is stored') {
      app.phone.storage.delete(STORED);
      await app.type(CODE);
    } else {
      await app.press('Sign out');
      await app.settle(() => app.phone.alert.press('OK'));
    }
    await app.advance(3000);
    expect(app.scene()).toBe('landing');
  });

  test('signs nobody out because the phone could not read the code, and takes the next try', async () => {
    const app = await start();
    await app.leaveAndReturn();
    await app.failOnce('get');
    await app.type(CODE);
    await app.advance(3000);
    expect([app.scene(), app.typed()]).toEqual(['passcodeVerify', 0]);
    await app.type(CODE);
    expect(app.scene()).toBe('activity');
  });

  test.each([
    ['android', 'settings', 'settings'],
    ['ios', 'settings', 'settings'],
    ['android', 'about', 'about'],
    ['android', 'albumPage', 'activity'],
    ['ios', 'multiDeviceSwitchSpinner', 'activity'],
  ] as const)('on %s after a restart on %s leads to %s', async (os, left, reached) => {
    const app = await start({ os });
    await app.settle(() => app.nav.navToScene(left));
    for (const state of ['inactive', 'background'] as const) await app.settle(() => app.phone.appState.set(state));
    await app.advance(2000);
    await app.restart();
    await app.settle(() => app.phone.appState.set('active'));
    await app.type(CODE);
    expect(app.scene()).toBe(reached);
  });

  test.each(['android', 'ios'] as const)('on %s holds a turned phone upright over the viewer alone', async (os) => {
    const app = await start({ os });
    const isHeld = () => app.box.phone.record.isHeldUpright;
    await app.settle(() => app.phone.appState.set('active'));
    await app.settle(() => app.nav.jump('mediaView'));
    await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
    expect(isHeld()).toBe(false);
    for (const state of ['inactive', 'background', 'active'] as const)
      await app.settle(() => app.phone.appState.set(state));
    expect([app.scene(), isHeld()]).toEqual(['passcodeVerify', true]);
    await app.type(CODE);
    expect([app.scene(), isHeld()]).toEqual(['fileSlider', false]);
  });

  test('leaves everybody where they are, whatever has ended and whatever was pressed meanwhile', async () => {
    const app = await start();
    await app.leaveAndReturn();
    await app.type(CODE);
    await app.settle(() => app.nav.navToScene('settings'));
    await app.settle(() => app.nav.navToScene('multiDeviceSwitchSpinner'));
    await app.settle(() => app.phone.appState.set('background'));
    await app.settle(app.nav.pop);
    vi.setSystemTime(Date.now() + 3_600_000);
    await app.settle(() => app.phone.appState.set('active'));
    await app.pressBack();
    expect(app.scene()).toBe('passcodeVerify');
    await app.leaveAndReturn();
    await app.type(CODE);
    await app.advance(2000);
    expect(app.scene()).toBe('settings');
  });

  test('keeps toasts, notices and menus from whoever holds the phone', async () => {
    const app = await start();
    const { showOverflowSheet } = await import('@/components/prompts/showOverflowSheet');
    await app.leaveAndReturn();
    await app.dispatch(app.actions.eol.onSetEolConfig({ eolPopUp: { title: 'Retiring' } }));
    await app.dispatch(app.actions.eol.onShowEolPopUp());
    await app.dispatch(app.actions.ui.onUnsupportedVideoOrAudio('Diary.mp4'));
    await app.settle(() => showOverflowSheet('multiSort'));
    const onShow = () => ['Diary.mp4', 'Retiring', 'Sort by'].filter(shows);
    expect([onShow(), app.phone.sheet.shown]).toEqual([[], undefined]);
    await app.advance(10_000);

    await app.type(CODE);
    expect(onShow()).toEqual(['Diary.mp4', 'Retiring']);
    await app.advance(4000);
    expect(onShow()).toEqual(['Retiring']);
  });

  test.each(['android', 'ios'] as const)('hides an alert on %s until it has gone, and asks its own', async (os) => {
    const app = await start({ os });
    const { showAlert } = await import('@/components/prompts/showAlert');
    const action = vi.fn();
    await app.settle(() => showAlert({ title: 'Forget Farmhouse?', action }));
    expect(shows('Forget Farmhouse?')).toBe(true);
    await app.leaveAndReturn();
    expect([shows('Forget Farmhouse?'), app.phone.alert.shown]).toEqual([false, undefined]);

    await app.press('Sign out');
    expect(app.phone.alert.shown?.title).toBe('Cancel passcode entry');
    await app.settle(() => app.phone.alert.press('Cancel'));
    await app.advance(2000);
    expect(shows('Forget Farmhouse?')).toBe(false);

    await app.type(CODE);
    expect(shows('Forget Farmhouse?')).toBe(true);
    await app.settle(() => app.phone.alert.press('OK'));
    expect(action).toHaveBeenCalledOnce();
  });

  test('is not passed by a link that comes while the app starts', async () => {
    const app = await start();
    await app.advance(2000);
    const restarted = app.restart({ atOnce: true });
    // The end of the app takes its timers along, also those of this test.
    while (app.scene() !== 'splash') await realTurn();
    let sceneAtLink = '';
    setTimeout(async () => {
      await app.box.controls.openLink({ url: 'sorelo://fileExplorer' });
      sceneAtLink = app.scene();
    }, 1000);
    await restarted;
    expect([sceneAtLink, app.scene()]).toEqual(['splash', 'passcodeVerify']);
  });

  test('still comes after a link was asked for and no sheet has opened', async () => {
    const app = await start();
    await app.dispatch(app.actions.ui.onGetLinkPressed([], 'root'));
    await app.leaveAndReturn();
    expect(app.scene()).toBe('passcodeVerify');
  });
});

describe('a finger', () => {
  test('on Android is scanned again after a miss, not after a lock-out, and opens the lock once', async () => {
    const app = await start({ hasFinger: true });
    const status = () => screen.queryByRole('dialog')?.querySelector('[aria-live]')?.textContent;
    await app.settle(() => app.nav.navToScene('settings'));
    await app.leaveAndReturn();
    await app.controls.touchSensor({ outcome: 'AUTHENTICATION_FAILED' });
    expect(status()).toMatch(/not recognized/);
    await app.advance(2500);
    expect(status()).toMatch(/Put your finger/);

    await app.controls.touchSensor({ outcome: 'LOCKED_OUT' });
    expect(status()).toMatch(/Attempts failed/);
    await app.advance(3000);
    expect(status()).toBeUndefined();

    await app.leaveAndReturn();
    await app.press('Use passcode');
    await app.controls.touchSensor({ outcome: 'SUCCESS' });
    await app.advance(3000);
    expect([app.scene(), status()]).toEqual(['passcodeVerify', undefined]);

    await app.leaveAndReturn();
    expect(status()).toBe('Fingerprint recognized');
    await app.press('Use passcode');
    await app.type(CODE);
    await app.advance(3000);
    expect(app.scene()).toBe('settings');
  });

  test('is asked for at the next return, also when the app was left during a scan after a lock-out', async () => {
    const app = await start({ hasFinger: true });
    await app.leaveAndReturn();
    await app.controls.touchSensor({ outcome: 'LOCKED_OUT' });
    await app.leaveAndReturn();
    await app.settle(() => app.phone.appState.set('background'));
    await app.advance(30_000);
    expect(shows(/Put your finger/)).toBe(true);

    await app.leaveAndReturn();
    await app.controls.touchSensor({ outcome: 'SUCCESS' });
    await app.advance(2500);
    expect(app.scene()).toBe('activity');
  });

  test('that was recognized as the app was left opens nothing for whoever returns', async () => {
    const app = await start({ hasFinger: true });
    await app.leaveAndReturn();
    await app.controls.touchSensor({ outcome: 'SUCCESS' });
    await app.settle(() => app.phone.appState.set('background'));
    vi.setSystemTime(Date.now() + 86_400_000);
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(3000);
    expect(app.scene()).toBe('passcodeVerify');
  });

  test('is turned off when the sensor has gone', async () => {
    const app = await start({ hasFinger: true });
    await app.controls.setSensor({ sensor: 'none' });
    await app.leaveAndReturn();
    expect([app.scene(), app.state.settings.touchID.enabled, app.phone.storage.has('touchID')]).toEqual([
      'passcodeVerify',
      false,
      false,
    ]);
  });

  test.each(['android', 'ios'] as const)('on %s is asked for once a share has ended, and not above it', async (os) => {
    const app = await start({ hasFinger: true, os });
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.shareFiles({ files: [{ name: 'a.txt', text: 'A' }] });
    await app.settle(() => app.phone.appState.set('active'));
    await app.controls.touchSensor({ outcome: 'SUCCESS' });
    await app.advance(3000);
    expect(app.nav.isLocked()).toBe(true);
    await app.press('Cancel');
    await app.advance(3000);
    expect(app.nav.isLocked()).toBe(false);
  });

  test('on iOS is asked for once with each return', async () => {
    const app = await start({ hasFinger: true, os: 'ios' });
    await app.leaveAndReturn();
    await app.controls.touchSensor({ outcome: 'UNKNOWN' });
    await app.controls.touchSensor({ outcome: 'SUCCESS' });
    for (const state of ['inactive', 'active'] as const) await app.settle(() => app.phone.appState.set(state));
    expect(app.scene()).toBe('passcodeVerify');
    await app.leaveAndReturn();
    expect(app.scene()).toBe('activity');
  });
});
