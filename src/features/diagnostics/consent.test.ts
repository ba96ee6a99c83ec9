import { runSaga } from 'redux-saga';
import { expect, test } from 'vitest';
import { digestOf, startLogging } from '@/app/testing/starts/startLogging';
import { owner, partner } from '../../../simulator/family';

const bridge = () => import('@/store/analytics/bridge');

test('with a yes, events arrive, and the crash reporter knows the person and the box by their digests', async () => {
  const { app, events } = await startLogging(true, { os: 'ios' });
  const { localyticsTagEvent } = await import('@/store/analytics/localyticsTagEvent');
  const { localyticsSetCustomDimension, localyticsSetCustomerId } = await bridge();
  const tag = (...event: Parameters<typeof localyticsTagEvent>) =>
    app.settle(() => runSaga({ getState: () => app.state }, localyticsTagEvent, ...event));
  localyticsSetCustomerId('customer');
  localyticsSetCustomDimension(0, 'Owner');
  localyticsSetCustomDimension(1, '');
  await tag('Select all', { Source: 'Photos' });
  await tag(undefined);
  const reporter = { ...app.phone.crashReporter };
  await app.dispatch(app.actions.settingsActions.onPipToggled());
  await tag('Skip');

  const dimensions = { 0: 'Owner', 1: digestOf(app.box.world.box.id) };
  expect(await events()).toEqual([
    { name: 'Select all', attributes: { Source: 'Photos' }, customerId: 'customer', dimensions },
  ]);
  expect(app.box.requests('/collector/analytics')[0]?.headers.authorization).toBe('Key analytics-key');
  expect(app.phone.crashReporter.isEnabled).toBe(false);
  expect(reporter).toEqual({
    isEnabled: true,
    userId: digestOf(owner.id),
    attributes: { device: digestOf(app.box.world.box.id) },
  });
});

test.each([false, undefined])('with the answer %s even an event that asks nobody stays here', async (answer) => {
  const { app, events } = await startLogging(answer);
  const { localyticsSingleEventTag, localyticsEnabled } = await bridge();
  localyticsSingleEventTag('Select all');
  localyticsEnabled(true);
  await app.settle();
  expect(await events()).toEqual([]);
  expect(app.phone.crashReporter).toEqual({ isEnabled: false });
});

test('the yes of the last run counts for nothing until the account has told it again', async () => {
  const { app, events, posts } = await startLogging(true);
  await app.controls.addFault({ match: '/userinfo', isSilent: true });
  await app.restart();
  const { persistLogs } = await import('@/net/logs/queue');
  (await bridge()).localyticsSingleEventTag('Select all');
  await app.settle(() => Array(10).fill({}).map(persistLogs));
  expect([await events(), await posts()]).toEqual([[], []]);
});

test("one person's yes does not hold for the next, who has not answered", async () => {
  const { app, events } = await startLogging(true);
  await app.controls.setConsent({ person: partner.id });
  await app.dispatch(app.actions.session.onLogout());
  expect(app.phone.crashReporter.isEnabled).toBe(false);
  await app.signIn(partner);
  (await bridge()).localyticsSingleEventTag('Select all');
  await app.settle();
  expect(await events()).toEqual([]);
  const uploadLog = app.phone.transfers.calls.filter(([name]) => name === 'toggleSumoLogEnabled');
  expect(uploadLog.at(-1)).toEqual(['toggleSumoLogEnabled', false]);
});

test("the records of a person who said no do not leave under the next one's yes", async () => {
  const { app, queue, posts } = await startLogging(false);
  await queue(15);
  await app.controls.setConsent({ person: partner.id, accepted: true });
  await app.dispatch(app.actions.session.onLogout());
  await app.signIn(partner);
  await queue(10);
  const numbers = (await posts()).flat().flatMap(({ message }) => (typeof message === 'number' ? [message] : []));
  expect(Math.min(...numbers)).toBe(15);
});

test('nor if the app was closed during the sign-out, and the cloud is slow to answer the next start', async () => {
  const { app, queue, posts } = await startLogging(false);
  await app.dispatch(app.actions.onesignal.onIdsAvailable({ userId: 'subscription', pushToken: 'token' }));
  await queue(15);
  await app.controls.setConsent({ person: partner.id, accepted: true });
  await app.controls.addFault({ match: '/client/', isSilent: true });
  await app.dispatch(app.actions.session.onLogout());
  await app.restart({ atOnce: true });
  await app.signIn(partner);
  const { persistLogs } = await import('@/net/logs/queue');
  await app.settle(() => Array(10).fill({ message: 15 }).map(persistLogs));
  const messages = (await posts()).flat().map(({ message }) => message);
  expect([messages.includes(15), messages.includes(0)]).toEqual([true, false]);
});

test('nor do they leave once that person says yes', async () => {
  const { app, queue, posts } = await startLogging(false);
  await queue(15);
  await app.dispatch(app.actions.settingsActions.onPipToggled());
  await queue(10);
  const numbers = (await posts()).flat().flatMap(({ message }) => (typeof message === 'number' ? [message] : []));
  expect(Math.min(...numbers)).toBe(15);
});

test('nor once they have said yes on another phone while the app was closed', async () => {
  const { app, queue, posts } = await startLogging(false);
  await queue(15);
  await app.controls.setConsent({ accepted: true });
  await app.restart();
  await app.advance(2000);
  const { persistLogs } = await import('@/net/logs/queue');
  await app.settle(() => Array(10).fill({ message: 15 }).map(persistLogs));
  const messages = (await posts()).flat().map(({ message }) => message);
  expect([messages.includes(15), messages.includes(0)]).toEqual([true, false]);
});

test.each([true, false])('every start hands the answer "%s" on to all that depends on it', async (accepted) => {
  const { app } = await startLogging(accepted);
  app.phone.crashReporter.isEnabled = undefined;
  app.phone.transfers.calls.splice(0);
  await app.restart();
  const [uploadLog] = app.phone.transfers.calls.filter(([name]) => name === 'toggleSumoLogEnabled');
  expect([app.phone.crashReporter.isEnabled, uploadLog]).toEqual([accepted, ['toggleSumoLogEnabled', accepted]]);
});

test('neither do the records of their requests that were waiting or under way at the sign-out', async () => {
  const { app, logs, queue, posts } = await startLogging(false);
  const start = (msgid: string) => logs.startSumo('https://box', { operation: 'getFiles', headers: { msgid } });
  const underWay = start('EARLIER');
  await app.controls.setConsent({ person: partner.id, accepted: true });
  start('EARLIER').endSumo({ status: 200 });
  await app.dispatch(app.actions.session.onLogout());
  await app.signIn(partner);
  for (const { endSumo } of [underWay, start('LATER')]) endSumo({ status: 200 });
  await app.advance(20_000);
  await queue(10);
  const tags = (await posts()).flat().map(({ msgid }) => msgid);
  expect(tags).toContain('ANDROID_RN: LATER');
  expect(tags).not.toContain('ANDROID_RN: EARLIER');
});

test('the yes that was saved at the end of support counts the views of that notice', async () => {
  const { app, events } = await startLogging(true, { edition: 'ulo' });
  app.box.answer('eol.json', { isEndOfSupport: true, showEndOfLife: true });
  await app.dispatch(app.actions.eol.onFetchEolConfig());
  (await bridge()).localyticsSingleEventTag('EOL KBA Viewed');
  await app.restart();
  expect((await events()).map(({ name, attributes }) => [name, attributes])).toEqual([
    ['EOL Blocking Screen Viewed', { 'Number of views': '1' }],
    ['EOL KBA Viewed', {}],
    ['EOL Blocking Screen Viewed', { 'Number of views': '2' }],
  ]);
  expect(app.phone.crashReporter.isEnabled).toBe(false);
});

test('a choice of language is tagged, and again if it could not be kept', async () => {
  const { app, events } = await startLogging(true);
  const { saveLanguageState, clearLanguageState } = await import('@/storage/appLanguage');
  await saveLanguageState('de');
  app.phone.storage.delete = () => {
    throw new Error('The store is locked');
  };
  await clearLanguageState();
  await app.settle();
  expect((await events()).map(({ name }) => name)).toEqual([
    'Set preferred app language',
    'Remove preferred app language',
    'Error removing preferred app language',
  ]);
});
