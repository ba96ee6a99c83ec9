import { describe, expect, test } from 'vitest';
import { startApp, type TestApp } from '@/app/testing/startApp';
import { startPushes } from '@/app/testing/starts/startPushes';
import { owner, partner } from '../../../simulator/family';

const bindings = async (app: TestApp) => (await app.controls.readClients()).map(({ binding }) => binding?.userId);

async function signOut(app: TestApp) {
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(1000);
}

test('a phone is bound to whoever is signed in, and to nobody after a switch of boxes and a sign-out', async () => {
  const { app } = await startPushes();
  expect(await app.controls.readClients()).toMatchObject([
    { phone: { pushId: 'token', deviceType: 1, language: 'en' }, binding: { notificationId: 'subscription' } },
  ]);
  expect(await bindings(app)).toEqual([owner.id]);

  const { id: deviceId } = await app.controls.addBox({ photos: 1 });
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
  await signOut(app);
  expect(await bindings(app)).toEqual([undefined]);
  expect(app.box.phone.record.push.isOptedIn).toBe(false);

  await app.signIn(partner);
  expect(await bindings(app)).toEqual([partner.id]);
  expect(app.box.phone.record.push.isOptedIn).toBe(true);
});

test('a phone is bound to a member who comes in by the page for new accounts, also after somebody else', async () => {
  const { app } = await startPushes();
  await signOut(app);
  app.phone.signInPage = (page) => app.box.passSignIn(page, partner.email);
  await app.settle(() => app.nav.navToScene('createAccountA0'));
  await app.dispatch(app.actions.onCreateAccount.onSignUpPressed());
  await app.advance(2000);
  expect(await bindings(app)).toEqual([partner.id]);
  expect(app.box.phone.record.push.isOptedIn).toBe(true);
});

test('a registration that lacked the ids or has failed is made up for at the next start, once', async () => {
  const app = await startApp({
    photos: 1,
    screens: true,
    before: ({ box }) => box.controls.withholdPushIds({ areWithheld: true }),
  });
  async function startAgain() {
    await app.restart();
    await app.advance(5000);
  }
  await app.advance(5000);
  expect(app.box.requests('/client/')).toEqual([]);

  await app.controls.withholdPushIds({ areWithheld: false });
  await app.controls.addFault({ match: '/client/v1/', status: 500, times: 2 });
  await startAgain();
  expect(await bindings(app)).toEqual([undefined]);
  await startAgain();
  expect(await bindings(app)).toEqual([owner.id]);
  await startAgain();
  expect(app.box.requests('/client/v2/')).toHaveLength(2);
});

test('ids that come late are read on a return to the app', async () => {
  const app = await startApp({
    photos: 1,
    screens: true,
    before: ({ box }) => box.controls.withholdPushIds({ areWithheld: true }),
  });
  await app.advance(6000);
  await app.controls.withholdPushIds({ areWithheld: false });
  for (const state of ['background', 'active', 'background', 'active'] as const)
    await app.settle(() => app.phone.appState.set(state));
  expect(await bindings(app)).toEqual([owner.id]);
  expect(app.box.requests('/client/v2/')).toHaveLength(1);
});

test.each(['/client/v2/', '/client/v1/'])(
  'a registration that has failed at the sign-in (%s) is made up for on a return to the app, once',
  async (match) => {
    const app = await startApp({
      photos: 1,
      screens: true,
      before: ({ box }) => box.controls.addFault({ match, status: 503 }),
    });
    await app.advance(6000);
    await app.controls.clearFaults();
    for (const state of ['background', 'active', 'background', 'active'] as const)
      await app.settle(() => app.phone.appState.set(state));
    expect(await bindings(app)).toEqual([owner.id]);
    const asked = app.box.requests('/client/').length;
    await app.settle(() => app.phone.appState.set('background'));
    await app.settle(() => app.phone.appState.set('active'));
    expect(app.box.requests('/client/')).toHaveLength(asked);
  },
);

test('notifications come in the language of the app, also if the cloud could not be told of a new one at once', async () => {
  const { app } = await startPushes();
  const phones = async () => (await app.controls.readClients()).map(({ phone }) => phone);
  async function speak(language: string) {
    await app.dispatch(app.actions.settingsActions.onSetAppLang(language));
    await app.advance(2000);
  }
  await speak('de');
  expect(await phones()).toMatchObject([{ language: 'de' }]);

  await app.controls.addFault({ match: '/client/', status: 502 });
  await speak('fr');
  await app.controls.clearFaults();
  await app.restart();
  await app.advance(2000);
  expect(await phones()).toMatchObject([{ language: 'fr' }]);

  const asked = app.box.requests('/client/').length;
  await app.restart();
  await app.advance(2000);
  expect(app.box.requests('/client/')).toHaveLength(asked);
  await signOut(app);
  expect(await bindings(app)).toEqual([undefined]);
});

test.each([
  ['address', { userId: 'subscription', pushToken: 'another' }],
  ['subscription', { userId: 'another', pushToken: 'token' }],
])('a phone that has got another %s for them tells the cloud once, and stays bound', async (_, ids) => {
  const { app } = await startPushes();
  await app.dispatch(app.actions.onesignal.onIdsAvailable(ids));
  await app.advance(2000);
  expect(await app.controls.readClients()).toMatchObject([
    { phone: { pushId: ids.pushToken }, binding: { userId: owner.id, notificationId: ids.userId } },
  ]);
  const asked = app.box.requests('/client/').length;
  await app.dispatch(app.actions.onesignal.onIdsAvailable(ids));
  await app.advance(2000);
  expect(app.box.requests('/client/')).toHaveLength(asked);
  await signOut(app);
  expect(await bindings(app)).toEqual([undefined]);
});

describe('nor do they stay in the language of before for somebody', () => {
  const speak = async (app: TestApp, language: string) => {
    await app.dispatch(app.actions.settingsActions.onSetAppLang(language));
    await app.advance(2000);
  };
  const phones = async (app: TestApp) => (await app.controls.readClients()).map(({ phone }) => phone);

  test('who takes a new one back before the cloud has heard of it', async () => {
    const { app } = await startPushes();
    await app.controls.addFault({ match: '/client/', delayMs: 6000, times: 1 });
    await speak(app, 'fr');
    await speak(app, 'en');
    await app.advance(6000);
    expect(await phones(app)).toMatchObject([{ language: 'en' }]);
  });

  test('who comes back to the app after the cloud was out of reach', async () => {
    const { app } = await startPushes({ screens: true });
    await app.controls.addFault({ match: '/client/', status: 502 });
    await speak(app, 'de');
    await app.controls.clearFaults();
    for (const state of ['background', 'active'] as const) await app.settle(() => app.phone.appState.set(state));
    await app.advance(2000);
    expect(await phones(app)).toMatchObject([{ language: 'de' }]);
  });

  test('whose phone could not name its address for them at first, and is still reached by them', async () => {
    const { app } = await startPushes();
    await app.dispatch(app.actions.onesignal.onIdsAvailable({}));
    await speak(app, 'fr');
    expect(await phones(app)).toMatchObject([{ pushId: 'token', language: 'en' }]);
    await app.dispatch(app.actions.onesignal.onIdsAvailable({ userId: 'subscription', pushToken: 'token' }));
    await app.dispatch(app.actions.settingsActions.onAppStateChange('active'));
    await app.advance(2000);
    expect(await phones(app)).toMatchObject([{ pushId: 'token', language: 'fr' }]);
  });
});

describe('somebody who signs out without the cloud', () => {
  /** The cloud goes on sending what is theirs to this phone. */
  async function startBound(status?: number) {
    const { app } = await startPushes({ screens: true });
    if (status) for (const match of ['/client/', '/oauth/token']) await app.controls.addFault({ match, status });
    else await app.controls.setNetwork({ type: 'none' });
    await signOut(app);
    await app.restart();
    await app.advance(6000);
    app.takeErrors(); // The maker's published files cannot be had without a network.
    return app;
  }
  const isOptedIn = (app: TestApp) => app.box.phone.record.push.isOptedIn;
  const keptOf = (app: TestApp) => JSON.parse(app.phone.storage.get('vault:endedSession') ?? 'null');
  const passcode = () => import('@/storage/passcode');

  test.each([
    ['is out of reach', undefined],
    ['fails', 502],
    ['refuses their tokens', 401],
  ])('gets nothing there from a cloud that %s, and is taken off once it can be', async (_, status) => {
    const app = await startBound(status);
    expect([isOptedIn(app), await bindings(app)]).toEqual([false, [owner.id]]);

    await app.controls.clearFaults();
    await app.controls.setNetwork({ type: 'cellular' });
    const isLost = status === 401;
    // No token is kept that is of no use.
    expect([await bindings(app), keptOf(app)]).toEqual(
      isLost ? [[owner.id], { clientId: expect.any(String) }] : [[undefined], null],
    );
    await app.restart();
    expect(isOptedIn(app)).toBe(!isLost);

    await app.signIn(partner);
    expect([isOptedIn(app), await bindings(app), keptOf(app)]).toEqual([true, [partner.id], null]);
  });

  test('leaves the next person their passcode and their registration', async () => {
    const app = await startBound(502);
    await app.controls.clearFaults();
    await app.controls.addFault({ match: '/client/', status: 502 });
    await app.signIn(partner);
    await (await passcode()).savePasscode('1234');
    expect([isOptedIn(app), await bindings(app)]).toEqual([false, [owner.id]]);
    await app.controls.clearFaults();
    await app.restart();
    await app.advance(6000);
    expect([isOptedIn(app), await bindings(app), keptOf(app)]).toEqual([true, [partner.id], null]);
    expect(await (await passcode()).getPasscode()).toBe('1234');
  });
});

test('a phone whose registration has lost its reply is taken off by the sign-out all the same', async () => {
  const app = await startApp({
    photos: 1,
    screens: true,
    before: ({ box }) => box.controls.addFault({ match: '/user', method: 'POST', isCut: true, times: 1 }),
  });
  await app.advance(6000);
  expect(await bindings(app)).toEqual([owner.id]);
  await signOut(app);
  expect(await bindings(app)).toEqual([undefined]);
});

test('the cloud hears nothing of a phone that gets its ids in the moment of the sign-out', async () => {
  const app = await startApp({ photos: 1, screens: true });
  await app.dispatch(
    app.actions.onesignal.onIdsAvailable({ userId: 'subscription', pushToken: 'token' }),
    app.actions.session.onLogout(),
  );
  await app.advance(6000);
  expect(app.box.requests('/client/')).toEqual([]);
});

test('a phone that the cloud knows by a number is taken off by the sign-out, too', async () => {
  const app = await startApp({
    photos: 1,
    screens: true,
    before: ({ box }) => box.answer('/client/v1/', { data: { clientId: 4711 } }),
  });
  await app.advance(6000);
  await signOut(app);
  expect(app.box.requests('/client/v1/client/4711/user')[0]?.method).toBe('DELETE');
});

describe('a phone whose registration takes long', () => {
  async function startLate(delayMs: number) {
    const app = await startApp({
      photos: 1,
      screens: true,
      before: ({ box }) => box.controls.addFault({ match: '/user', method: 'POST', delayMs, times: 1 }),
    });
    await app.advance(6000);
    await signOut(app);
    return app;
  }

  test.each([4000, 12_000])('of %i ms is bound to nobody who has signed out meanwhile', async (delayMs) => {
    const app = await startLate(delayMs);
    await app.advance(20_000);
    expect([app.box.phone.record.push.isOptedIn, await bindings(app)]).toEqual([false, [undefined]]);
  });

  test('is registered once, however often the person comes back to the app meanwhile', async () => {
    const app = await startApp({
      photos: 1,
      screens: true,
      before: ({ box }) => box.controls.addFault({ match: '/client/', delayMs: 8000 }),
    });
    await app.advance(6000);
    for (let times = 0; times < 6; times++) {
      for (const state of ['background', 'active'] as const) await app.settle(() => app.phone.appState.set(state));
      await app.advance(3000);
    }
    expect(await bindings(app)).toEqual([owner.id]);
    expect(app.box.requests('/client/')).toHaveLength(2);
  });

  test.each([
    ['the same person', owner],
    ['the next person', partner],
  ])('is bound to %s, who signs in meanwhile', async (_, person) => {
    const app = await startLate(12_000);
    await app.signIn(person);
    await app.advance(20_000);
    expect([app.box.phone.record.push.isOptedIn, await bindings(app)]).toEqual([true, [person.id]]);
  });
});

test.each([
  ['its ids', '/client/v2/'],
  ['its person', '/user'],
])('a switch of boxes while the phone is being registered with %s leaves it registered', async (_, match) => {
  const app = await startApp({
    edition: 'ulo',
    photos: 1,
    screens: true,
    before: ({ box }) => box.controls.addFault({ match, method: 'POST', delayMs: 5000, times: 1 }),
  });
  const { id: deviceId } = await app.controls.addBox({ photos: 1 });
  await app.advance(6000);
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
  await app.advance(15_000);
  expect(await bindings(app)).toContain(owner.id);
  await signOut(app);
  expect(await bindings(app)).not.toContain(owner.id);
});

test.each(['android', 'ios'] as const)('on %s a sign-out leaves no notification in the tray', async (os) => {
  const { app } = await startPushes({ os });
  await app.controls.pushNotification({ title: 'Jonas has commented on your photo' });
  expect(await app.controls.readTray({})).toHaveLength(1);
  await signOut(app);
  expect(await app.controls.readTray({})).toEqual([]);
});

test('the badge is reset on the phone and at the push service, which gets no token', async () => {
  const { app } = await startPushes({ os: 'ios' });
  await app.controls.setPhone({ changes: { badgeNumber: 3 } });
  await app.dispatch(app.actions.onesignal.onClearNotifications());
  expect(app.box.phone.record.badgeNumber).toBe(0);
  expect(await app.controls.readPushRequests()).toMatchObject([
    { include_player_ids: ['subscription'], ios_badgeType: 'SetTo', ios_badgeCount: 0 },
  ]);
  expect(app.box.requests('/api/v1/notifications')[0]?.headers).not.toHaveProperty('authorization');
});
