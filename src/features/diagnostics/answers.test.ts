import { describe, expect, test, vi } from 'vitest';
import type { TestApp } from '@/app/testing/startApp';
import { digestOf, startLogging } from '@/app/testing/starts/startLogging';
import { getIsPipEnabled } from '@/store/selectors';
import { owner, partner } from '../../../simulator/family';

const ACCOUNT = '/auth0/users/';
const HOUR = 3_600_000;

const toggle = (app: TestApp) => app.dispatch(app.actions.settingsActions.onPipToggled());
const inAccount = async (app: TestApp) => (await app.controls.readAccount({ person: owner.id }))?.client_pip_accepted;

/** The owner, who had given this answer. `leaves` tells what goes out by itself, and clears it. */
async function start(accepted: boolean) {
  const run = await startLogging(accepted);
  const { app, events, queue, posts } = run;
  async function leaves() {
    await app.controls.clearReceived();
    (await import('@/store/analytics/bridge')).localyticsSingleEventTag('Select all');
    const { persistLogs } = await import('@/net/logs/queue');
    await app.settle(() => Array(10).fill({ message: 'queued' }).map(persistLogs));
    const records = (await posts()).flat().filter(({ message }) => message === 'queued');
    return { events: (await events()).length, records: records.length, crashes: app.phone.crashReporter.isEnabled };
  }
  return { ...run, queue, leaves };
}
const NOTHING = { events: 0, records: 0, crashes: false };

describe('a no holds at once, and for good,', () => {
  test.each<[string, (app: TestApp) => Promise<unknown>, (app: TestApp) => Promise<unknown>]>([
    [
      'when the app is closed before the account has answered',
      (app) => app.controls.addFault({ match: ACCOUNT, method: 'PUT', isSilent: true }),
      (app) => app.restart({ atOnce: true }),
    ],
    [
      'when a box never answers',
      (app) => app.controls.addFault({ match: '/agreement', isSilent: true }),
      (app) => app.restart({ atOnce: true }),
    ],
    [
      'when the account refuses it, and is read again',
      (app) => app.controls.addFault({ match: ACCOUNT, method: 'PUT', status: 400 }),
      (app) => app.dispatch(app.actions.settingsActions.onRefreshRequested()),
    ],
    [
      'when the account is read while it is told',
      (app) => app.controls.addFault({ match: ACCOUNT, method: 'PUT', delayMs: 3000, times: 1 }),
      (app) => app.dispatch(app.actions.settingsActions.onRefreshRequested()),
    ],
    [
      'when the account was read before, and that arrives late',
      async (app) => {
        const body = app.state.session.user;
        await app.controls.addFault({ match: '/userinfo', status: 200, body, delayMs: 3000, times: 1 });
        await app.dispatch(app.actions.settingsActions.onRefreshRequested());
      },
      (app) => app.advance(4000),
    ],
  ])('%s', async (_, harm, goOn) => {
    const { app, leaves } = await start(true);
    expect(await leaves()).toEqual({ events: 1, records: 10, crashes: true });
    await harm(app);
    await toggle(app);
    expect(await leaves()).toEqual(NOTHING);
    await goOn(app);
    expect(await leaves()).toEqual(NOTHING);

    await app.controls.clearFaults();
    await app.advance(5000);
    await app.restart();
    expect([await leaves(), await inAccount(app)]).toEqual([NOTHING, false]);
  });

  test('when it follows soon after a yes that is still on its way', async () => {
    const { app, leaves } = await start(false);
    await app.controls.addFault({ match: ACCOUNT, method: 'PUT', delayMs: 3000, times: 1 });
    await toggle(app);
    await toggle(app);
    expect([await leaves(), app.box.requests(ACCOUNT)]).toEqual([NOTHING, [expect.anything()]]);
    await app.advance(4000);
    await app.restart();
    expect([await inAccount(app), await leaves()]).toEqual([false, NOTHING]);
  });

  test('for its own person alone', async () => {
    const { app, leaves } = await start(true);
    await app.controls.addFault({ match: ACCOUNT, method: 'PUT', status: 400, times: 1 });
    await toggle(app);
    await app.controls.setConsent({ person: partner.id, accepted: true });
    await app.dispatch(app.actions.session.onLogout());
    await app.signIn(partner);
    expect(await leaves()).toMatchObject({ events: 1, crashes: true });
    await app.dispatch(app.actions.session.onLogout());
    await app.signIn(owner);
    expect([await leaves(), await inAccount(app)]).toEqual([NOTHING, false]);
  });
});

test('an answer given without a network reaches the account and the boxes as soon as there is one', async () => {
  const { app } = await startLogging(true);
  await app.controls.setNetwork({ type: 'none' });
  await toggle(app);
  const told = async () => [await inAccount(app), (await app.controls.readAgreements()).pip];
  expect(await told()).toEqual([true, true]);
  await app.controls.setNetwork({ type: 'cellular' });
  expect(await told()).toEqual([false, false]);
});

test('a yes that the account could not be told counts from the next start on', async () => {
  const { app, leaves } = await start(false);
  await app.controls.addFault({ match: ACCOUNT, method: 'PUT', status: 400, times: 1 });
  await toggle(app);
  await app.restart();
  expect(await leaves()).toMatchObject({ events: 1, crashes: true });
});

test('a no on another phone is heard on the first return of a day, also when the network comes late', async () => {
  const { app } = await startLogging(true, { screens: true });
  const awayFor = async (ms: number) => {
    await app.settle(() => app.phone.appState.set('background'));
    vi.setSystemTime(Date.now() + ms);
    await app.settle(() => app.phone.appState.set('active'));
    return app.select(getIsPipEnabled);
  };
  const reads = () => app.box.requests('/userinfo').length;
  await app.controls.setConsent({ person: owner.id, accepted: false });
  const before = reads();
  expect([await awayFor(HOUR), reads()]).toEqual([true, before]);

  await app.controls.setNetwork({ type: 'none' });
  expect(await awayFor(16 * HOUR)).toBe(true);
  app.takeErrors(); // what else the return could not read
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(1000);
  expect([app.select(getIsPipEnabled), reads()]).toEqual([false, before + 1]);
  expect([await awayFor(60_000), reads()]).toEqual([false, before + 1]);
});

test('it is heard the next day too, when the app was put away while it still waited for today’s answers', async () => {
  const { app } = await startLogging(true, { screens: true });
  const returnNextDay = async () => {
    await app.settle(() => app.phone.appState.set('background'));
    vi.setSystemTime(Date.now() + 24 * HOUR);
    await app.settle(() => app.phone.appState.set('active'));
  };
  await app.controls.addFault({ match: '/agreement', isSilent: true, times: 1 });
  await returnNextDay();
  await app.controls.setConsent({ person: owner.id, accepted: false });
  await returnNextDay();
  expect(app.select(getIsPipEnabled)).toBe(false);
});

test('so is one that was given after the phone had started the app for the backup', async () => {
  const { app } = await startLogging(true);
  app.phone.appState.set('background');
  await app.restart();
  await app.advance(15_000);
  await app.controls.setConsent({ person: owner.id, accepted: false });
  expect(app.select(getIsPipEnabled)).toBe(true);
  await app.controls.addFault({ match: '/userinfo', delayMs: 2000, times: 1 });
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(10_000);
  // The return also brings the box into line, by what the account says and not by what the phone knew before.
  expect([app.select(getIsPipEnabled), (await app.controls.readAgreements()).pip]).toEqual([false, false]);
});

test.each([
  ['from a silent service', (app: TestApp) => app.controls.addFault({ match: '/userinfo', isSilent: true, times: 1 })],
  ['without a network', (app: TestApp) => app.controls.setNetwork({ type: 'none' })],
])('an answer that the start could not read %s is read on the next return', async (_, hinder) => {
  const { app } = await startLogging(true, { screens: true });
  await hinder(app);
  await app.restart();
  await app.advance(15_000);
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.setNetwork({ type: 'wifi' });
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(5000);
  app.takeErrors(); // what else the start could not read
  expect(app.select(getIsPipEnabled)).toBe(true);
});

test('after a no and a new yes, events name the person and the box again', async () => {
  const { app, events } = await startLogging(true);
  await toggle(app);
  await toggle(app);
  (await import('@/store/analytics/bridge')).localyticsSingleEventTag('Select all');
  await app.settle();
  expect(await events()).toEqual([
    expect.objectContaining({
      customerId: digestOf(owner.id),
      dimensions: { 0: 'Owner', 1: digestOf(app.box.world.box.id) },
    }),
  ]);
});
