import { screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { onCreateAccount, session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { immutableTransform } from '@/store/persistence/serializer';
import { succeeded } from '@/store/requests/outcomes';
import { onLoadedState } from '@/store/rootReducer';
import { getCurrentDeviceID, getIsSigningIn, getMediaFiles, getToken, getUserId } from '@/store/selectors';
import { initialState } from '@/store/state';
import type { Credentials } from '@/store/state/app/session';
import { SESSION } from '@/store/types/app/session';
import { accepts } from '@/store/workflows/watch';
import { owner, partner } from '../../../simulator/family';
import { startApp, type TestApp } from '../testing/startApp';
import { SETTLED, startBackup } from '../testing/starts/startBackup';
import { startPushes } from '../testing/starts/startPushes';

test('a person signs in, sees their photos, and signs out', async () => {
  const app = await startApp({ person: null, photos: 1 });
  const { getUserName } = await import('@/storage/person');
  expect(app.nav.getCurrentScene()).toBe('landing');

  app.box.faults.add({ match: '/oauth/token', delayMs: 100 });
  await app.signIn(owner);
  expect(app.select(getIsSigningIn)).toBe(true);
  await app.advance(500);

  expect(app.select(getIsSigningIn)).toBe(false);
  expect(app.select(getCurrentDeviceID)).toBe('crh-box-0001');
  expect(app.select(getMediaFiles)).toEqual([expect.objectContaining({ mimeType: 'image/jpeg' })]);
  expect(app.nav.getCurrentScene()).toBe('activity');
  expect(await getUserName()).toBe('Mira');

  await app.dispatch(session.onLogout());
  await app.advance(500);
  expect(app.state.session).toEqual(initialState.session);
  expect(app.select(getMediaFiles)).toBeNull();
  expect(app.nav.getCurrentScene()).toBe('landing');
  expect(await getUserName()).toBeNull();
});

test('an owner who signs in on a new phone is not offered to do so again before the first run opens', async () => {
  const app = await startApp({ person: null, isFirstRun: true, screens: true, photos: 1 });
  const isFree = () =>
    screen.queryAllByRole('button', { name: /^(Sign in|Get started)/ }).some((button) => !button.ariaDisabled);
  expect(isFree()).toBe(true);
  await app.controls.addFault({ match: '/agreement', delayMs: 3000 });
  await app.signIn(owner);
  await app.advance(2000);
  expect([app.nav.getCurrentScene(), isFree()]).toEqual(['landing', false]);
  await app.advance(2000);
  expect([app.nav.getCurrentScene(), app.select(getIsSigningIn)]).toEqual(['ftue', false]);
});

test('who has agreed to the licence is not asked again when the stored state does not know it', async () => {
  const record = JSON.stringify({ eula: immutableTransform.in(initialState.eula) });
  const app = await startApp({
    person: null,
    // The record comes back later than the agreement does.
    before: ({ phone }) =>
      phone.storage.set('vault:root', new Promise((resolve) => setTimeout(resolve, 1000, record)) as never),
  });
  expect(app.state.nav.scene).toBe('landing');
});

test.each([
  ['was closed', () => null, undefined],
  ['came back to another request than ours', () => 'com.example.crh://auth?code=42&state=forged', expect.anything()],
  [
    'refused',
    (page: URLSearchParams) => `com.example.crh://auth?error=access_denied&state=${page.get('state')}`,
    expect.anything(),
  ],
])('nobody is signed in when the sign-in page %s', async (_, answer, errored) => {
  const app = await startApp({ person: null });
  app.phone.signInPage = async (page) => answer(new URL(page).searchParams);
  await app.signIn();
  expect(app.select(getToken)).toBeUndefined();
  expect(app.select(getIsSigningIn)).toBe(false);
  expect(app.state.requests.errored.session).toEqual(errored);
  expect(app.box.requests('/oauth/token')).toEqual([]);
});

test('a start with an expired token renews it before anything else is asked', async () => {
  const app = await startApp();
  const { sessionId, token } = app.state.session;
  const earlier = app.box.requests().length;
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.restart();

  const asked = app.box
    .requests()
    .slice(earlier)
    .filter(({ address }) => !/remote-config|geo|agreement|\/sdk\/v1\/device/.test(address));
  // Every new token has the app look for a USB drive.
  const order = [
    '/config/v1/config',
    '/oauth/token',
    'storageType',
    '/userinfo',
    `/device/v1/user/${owner.id}`,
    '/sdk/',
  ];
  const first = asked.slice(0, order.length).map(({ address }) => address);
  expect(first).toEqual(order.map((part) => expect.stringContaining(part)));
  expect(app.select(getToken)).not.toBe(token?.idToken);
  expect(app.state.session).toMatchObject({ sessionId, token: { refreshToken: token?.refreshToken } });
});

test('a sign-in and a renewal hand over each token under both of its names', async () => {
  const app = await startApp({ photos: 1 });
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.restart();
  for (const activity of [SESSION.LOGIN_PRESSED, SESSION.REFRESH_TOKEN]) {
    const tokens = app.told.find(accepts(succeeded({ activity })))?.payload as Credentials | undefined;
    const byProvider = [tokens?.accessToken, tokens?.refreshToken];
    expect(byProvider).toEqual([expect.any(String), expect.any(String)]);
    expect([tokens?.id_token, tokens?.refresh_token]).toEqual(byProvider);
  }
});

test.each([
  ['android', 10_000],
  ['ios', 13_000],
] as const)('on %s the last steps of a sign-in come after %i ms, and a refresh repeats none', async (os, pauses) => {
  const app = await startApp({ os });
  const popUps = () => app.told.filter(({ type }) => /POP_?UP.*STARTED/.test(type));
  const launched = app.state.appLaunched;
  await app.advance(pauses - 1);
  expect(popUps()).toEqual([]);
  await app.advance(1);
  expect(popUps()).toHaveLength(1);

  await app.dispatch(settingsActions.onRefreshRequested());
  await app.advance(1000);
  expect(app.box.requests('/userinfo')).toHaveLength(2);
  expect(app.state.appLaunched).toBe(launched);
});

describe('a sign-out', () => {
  const register = (app: TestApp) =>
    app.dispatch(onLoadedState({ onesignal: { ...app.state.onesignal, clientDetails: { clientId: 'phone-1' } } }));

  test('deregisters the phone with the old token, and leaves the next person nothing of the first', async () => {
    const app = await startApp();
    const { getPasscode, savePasscode } = await import('@/storage/passcode');
    await savePasscode('1234');
    await register(app);
    const token = app.select(getToken);
    await app.dispatch(session.onLogout());
    expect(app.box.requests('/client/phone-1/user')).toMatchObject([
      { method: 'DELETE', headers: { authorization: `Bearer ${token}` } },
    ]);

    await app.signIn(partner);
    expect(await getPasscode()).toBeNull();
    expect(JSON.stringify(app.state.session)).not.toMatch(/Mira|mira/);
  });

  test.each([
    ['sign in', () => session.onLoginPressed()],
    ['create an account', () => onCreateAccount.onSignUpPressed()],
  ])('leaves a browser that lets nobody in as the last person when they %s', async (_, press) => {
    const app = await startApp();
    await app.dispatch(session.onLogout());
    await app.advance(500);
    // A page comes back by itself only if it asks nothing.
    app.phone.signInPage = async (page) => (await app.box.fetch(page)).headers.get('location');
    await app.dispatch(press());
    await app.advance(2000);
    expect([app.select(getToken), app.state.createAccountA0.preSession]).toEqual([undefined, null]);
  });

  test('waits ten seconds at most for the cloud, and says so, however often it is asked for', async () => {
    const app = await startApp({ screens: true });
    await register(app);
    app.box.faults.add({ match: '/client/', delayMs: 15_000 });
    await app.dispatch(session.onLogout());
    await app.advance(6000);
    expect(screen.getByText('Signing out…')).toBeTruthy();
    await app.dispatch(session.onLogout());
    await app.advance(4000);
    expect([app.select(getToken), app.nav.getCurrentScene()]).toEqual([undefined, 'landing']);
    expect(screen.queryByText('Signing out…')).toBeNull();
  });

  test('whose call to the cloud is late does not take the next session off the notifications', async () => {
    const { app } = await startPushes();
    app.box.faults.add({ match: '/client/', method: 'DELETE', delayMs: 15_000 });
    await app.dispatch(session.onLogout());
    await app.advance(11_000);
    await app.signIn();
    await app.advance(10_000);
    expect(app.select(getUserId)).toBe(owner.id);
    expect(await app.controls.readClients()).toMatchObject([{ binding: { userId: owner.id } }]);
  });

  test('that the end of the app cuts short is made up for at the next start, with nobody signed in', async () => {
    const { app } = await startPushes();
    const { savePasscode } = await import('@/storage/passcode');
    await savePasscode('1234');
    app.box.faults.add({ match: '/client/', method: 'DELETE', isSilent: true });
    await app.dispatch(session.onLogout());
    await app.restart({ atOnce: true });
    expect([app.nav.getCurrentScene(), app.state.session]).toEqual(['landing', initialState.session]);
    expect(await app.controls.readClients()).toMatchObject([{ binding: { userId: owner.id } }]);

    // The token has run out overnight.
    await app.controls.clearFaults();
    await app.controls.expireTokens();
    await app.restart({ atOnce: true });
    expect(await app.controls.readClients()).toMatchObject([{ binding: undefined }]);
    expect([...app.phone.storage.keys()].filter((key) => /vault:(ended|pass|tokens)/.test(key))).toEqual([]);
  });

  test.each([
    ['stores nothing', ['set'], 0],
    ['removes nothing', ['delete'], 0],
    ['does neither for a while', ['set', 'delete'], 3000],
  ] as const)('holds on a phone that %s', async (_, failing, recovery) => {
    const app = await startApp();
    await app.advance(500);
    const spies = failing.map((name) =>
      vi.spyOn(app.phone.storage, name).mockImplementation(() => {
        throw new Error('The disk is full');
      }),
    );
    await app.dispatch(session.onLogout());
    await app.advance(1000);
    for (const spy of spies) spy.mockRestore();
    await app.advance(recovery);
    await app.restart({ atOnce: true });
    expect([app.nav.getCurrentScene(), app.state.session]).toEqual(['landing', initialState.session]);
  });

  test('holds where the phone had no room for the sign-in before', async () => {
    const app = await startApp({ person: null });
    await app.advance(500);
    const { storage } = app.phone;
    const store = storage.set.bind(storage);
    const nearlyFull = vi.spyOn(storage, 'set').mockImplementation((key, text) => {
      if (key === 'vault:root') throw new Error('The disk is full');
      return store(key, text);
    });
    await app.signIn(owner);
    await app.advance(1000);
    nearlyFull.mockRestore();
    app.takeErrors();
    await app.dispatch(session.onLogout());
    await app.restart();
    expect([app.nav.getCurrentScene(), app.state.session]).toEqual(['landing', initialState.session]);
  });

  test('takes back what a sign-in has begun again while the cloud was waited for', async () => {
    const app = await startApp();
    const { getUserName } = await import('@/storage/person');
    await register(app);
    app.box.faults.add({ match: '/client/', delayMs: 8000 });
    app.box.faults.add({ match: '/userinfo', delayMs: 3000 });
    await app.restart();
    await app.dispatch(session.onLogout());
    await app.advance(9000);
    const engine = app.phone.transfers.calls.map(([name]) => name).filter((name) => /^log(in|out)$/.test(name));
    expect([app.select(getToken), engine.at(-1), await getUserName()]).toEqual([undefined, 'logout', null]);
    expect(app.box.phone.record.push.externalId).toBeFalsy();
  });

  test('does not hand the backup of one person to the next', async () => {
    const { app, switchOn, sends } = await startBackup({ onPhone: 1 });
    await switchOn();
    await register(app);
    app.box.faults.add({ match: '/client/', delayMs: 8000 });
    await app.restart();
    await app.dispatch(session.onLogout());
    await app.advance(9000);
    const sent = sends();
    await app.signIn(partner);
    await app.advance(SETTLED);
    expect(sends()).toBe(sent);
  });

  test('leaves the next passcode no grace from the last', async () => {
    const app = await startApp();
    const { pushToPasscodeVerifyPageThrottle: lock } = await import('@/navigation/passcodeLock');
    await app.settle(lock);
    await app.dispatch(session.onLogout());
    await app.signIn();
    await app.settle(lock);
    expect(app.nav.getCurrentScene()).toBe('passcodeVerify');
  });

  test('writes each slice in the older form, which a start without the record reads', async () => {
    const app = await startApp();
    const { finishedFtue } = app.state;
    await app.dispatch(session.onLogout());
    await app.advance(1000);
    expect([...app.phone.storage.keys()]).toContain('vault:reduxPersist:firmwareUpgrade');
    app.phone.storage.delete('vault:root');
    await app.restart({ atOnce: true });
    expect(app.state).toMatchObject({ finishedFtue: { ...finishedFtue, [owner.id]: true } });
    expect(app.state.session).toEqual(initialState.session);
  });
});

test('slices that an earlier version left in the clear are read, and then protected', async () => {
  const entry = (slice: object) => JSON.stringify(immutableTransform.in(slice));
  const app = await startApp({
    person: null,
    before: ({ phone }) => {
      phone.storage.set('reduxPersist:finishedFtue', entry({ ada: true }));
      phone.storage.set('reduxPersist:files', entry({ stale: true }));
    },
  });
  await app.restart();
  expect([app.state.finishedFtue.ada, app.state.files.size]).toEqual([true, 0]);
  expect([...app.phone.storage.keys()].filter((key) => key.startsWith('reduxPersist:'))).toEqual([]);
});

test.each([
  [['name'], -80, 'owner', 'poorConnectionEducation'],
  [['name'], -80, 'member', 'activity'],
  [['name'], -80, 'owner at the first run', 'ftue'],
  [['name'], -55, 'owner', 'activity'],
  [['name', 'local', 'forwarded'], -80, 'owner', 'activity'],
] as const)('without %j a signal of %i leads the %s to %s', async (closed, rssiAverage, who, scene) => {
  const app = await startApp({
    person: who === 'member' ? partner : owner,
    isFirstRun: who === 'owner at the first run',
    before: ({ box }) => Promise.all(closed.map((way) => box.controls.closeWay({ way }))),
  });
  app.box.answer('/sdk/v1/device', { id: 'crh-box-0001', wifi: { rssi: -40, rssiAverage } });
  await app.dispatch(settingsActions.onCheckDeviceRssiLevel());
  expect(app.nav.getCurrentScene()).toBe(scene);
});

test.each([
  ['5.0.0-100', 1],
  ['5.1.0-100', 0],
])('with the firmware %s a return to the app reads the boxes %i times', async (firmware, times) => {
  const app = await startApp({ before: ({ box }) => Object.assign(box.world.box, { firmware }) });
  const earlier = app.box.requests('/device/v1/user/').length;
  await app.dispatch(settingsActions.onCheckDeviceFw());
  expect(app.box.requests('/device/v1/user/')).toHaveLength(earlier + times);
});
