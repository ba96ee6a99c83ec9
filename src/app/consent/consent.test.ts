import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { request } from '@/store/actions/app/requests';
import { getAnalyticsOptIn, getCurrentDeviceID, getIsPipEnabled } from '@/store/selectors';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { owner, partner } from '../../../simulator/family';
import { startApp, type TestApp } from '../testing/startApp';
import { startLogging } from '../testing/starts/startLogging';
import { ada, startSetUp } from '../testing/starts/startSetUp';

const [AGREE, DECLINE] = ['Agree to share analytics', 'Don’t share'];
const switches = (app: TestApp) => app.told.filter(({ type }) => type === SETTINGS.DEVICE_SWITCHED);

async function answer(app: TestApp, button: string) {
  await app.advance(2000);
  await app.press(button);
  await app.advance(2000);
}

test('an answer reaches the account and the new box, and nobody goes on until the account has it', async () => {
  const { app, send, scene } = await startSetUp();
  const box = await app.controls.addNewBox();
  await send(box.securityCode);
  await app.controls.addFault({ match: '/authservice/v2/auth0/users', status: 400, times: 1 });
  await answer(app, AGREE);
  expect([scene(), app.toasts()[0], app.select(getAnalyticsOptIn)]).toEqual([
    'productImprovement',
    'Something went wrong',
    {},
  ]);

  await answer(app, DECLINE);
  expect([scene(), app.select(getCurrentDeviceID), app.select(getAnalyticsOptIn)]).toEqual([
    'ftue',
    box.id,
    { [ada.id]: '1' },
  ]);
  expect(await app.controls.readAgreements({ box: box.id })).toEqual({ pip: false, autoupdate: true });
  expect(await app.controls.readAccount({ person: ada.id })).toMatchObject({ client_pip_accepted: false });
});

test('a new owner stays at the first run while the list of boxes fails', async () => {
  const { app, send, scene } = await startSetUp();
  const box = await app.controls.addNewBox();
  await send(box.securityCode);
  await app.advance(2000);
  await app.controls.addFault({ match: '/device/v1/user/', method: 'GET', status: 503 });
  await answer(app, AGREE);
  await app.advance(10_000);
  expect(scene()).toBe('ftue');
  await app.controls.clearFaults();
  await app.advance(30_000);
  expect([scene(), app.select(getCurrentDeviceID)]).toEqual(['ftue', box.id]);
});

test('a sign-in that is still reading holds back no first answer', async () => {
  const { app, send, scene } = await startSetUp();
  await send((await app.controls.addNewBox()).securityCode);
  await app.advance(2000);
  await app.dispatch(request.onStart({ activity: SESSION.LOGIN, path: 'user' }));
  await app.press(DECLINE);
  await app.advance(2000);
  expect(scene()).toBe('ftue');
});

test('a further box is moved to once, and the answer reaches the earlier box too', async () => {
  const { app, send, scene } = await startSetUp({ person: owner });
  const box = await app.controls.addNewBox();
  await send(box.securityCode);
  await answer(app, AGREE);
  expect(scene()).toBe('multiDeviceSwitchSpinner');
  await app.advance(13_000);
  expect([scene(), app.select(getCurrentDeviceID), switches(app).length]).toEqual(['mediaView', box.id, 1]);
  expect(await app.controls.readAgreements()).toEqual({ pip: true });
  expect(app.phone.transfers.calls).toContainEqual(['toggleSumoLogEnabled', true]);
});

test('whoever answers for a further box is led on although the list of boxes has failed once', async () => {
  const { app, send, scene } = await startSetUp({ person: owner });
  const box = await app.controls.addNewBox();
  await send(box.securityCode);
  await app.advance(2000);
  await app.controls.addFault({ match: '/device/v1/user/', method: 'GET', status: 503, times: 1 });
  await app.press(AGREE);
  await app.advance(20_000);
  expect([scene(), app.select(getCurrentDeviceID), switches(app).length]).toEqual(['mediaView', box.id, 1]);
});

test('the owner of one box who asks to join another waits at the gate, and agrees to nothing for it', async () => {
  const { app, search, send, scene } = await startSetUp({ before: ({ box }) => box.controls.addNewBox() });
  await search();
  await app.press('Continue');
  await answer(app, AGREE);
  for (const button of ['Continue', 'Later', 'I don’t want this']) await app.press(button);
  await app.advance(3000);
  expect(scene()).toBe('mediaView');

  const family = await app.controls.readCodes();
  await send(family.securityCode);
  await answer(app, AGREE);
  expect([scene(), switches(app), app.box.requests(`${family.id}/agreement`)]).toEqual(['attachmentStatus', [], []]);
});

test('a changed question is asked over all scenes, and again if the answer was lost', async () => {
  const app = await startApp({ screens: true, state: { analyticsOptIn: { [owner.id]: '0' } } });
  expect(app.phone.alert.shown?.title).toBe('Analytics');
  await app.controls.addFault({ match: '/authservice/v2/auth0/users', status: 400, times: 1 });
  await app.press(DECLINE);
  expect([screen.queryByText('Share analytics?'), app.toasts()[0]]).toEqual([null, 'Something went wrong']);

  await app.restart();
  await app.advance(500);
  await answer(app, DECLINE);
  expect([screen.queryByText('Share analytics?'), app.nav.getCurrentScene()]).toEqual([null, 'activity']);
  expect(app.select(getAnalyticsOptIn)).toEqual({ [owner.id]: '1' });
});

test('a changed question waits until the lock has gone', async () => {
  const app = await startApp({ state: { analyticsOptIn: { [owner.id]: '0' } } });
  const isAsked = () => app.state.settings.pip.showUpdatedAnalyticsScreen;
  const { savePasscode } = await import('@/storage/passcode');
  await savePasscode('1234');
  await app.restart();
  await app.advance(3000);
  expect([app.nav.getCurrentScene(), isAsked()]).toEqual(['passcodeVerify', false]);
  await app.settle(app.nav.unlock);
  expect(isAsked()).toBe(true);
});

test.each([
  [true, AGREE, [{ existing: 'YES', changed: 'YES' }]],
  [true, DECLINE, [{ existing: 'YES', changed: 'NO' }]],
  [false, AGREE, [{ existing: 'NO', changed: 'YES' }]],
  [false, DECLINE, []],
])('analytics hear how the answer has changed, unless it stays a no: %s, then "%s"', async (before, button, told) => {
  const { app, events } = await startLogging(before, { screens: true, state: { analyticsOptIn: { [owner.id]: '0' } } });
  await answer(app, button);
  const updates = (await events()).filter(({ name }) => name === 'Analytics Update');
  expect(updates.map(({ attributes }) => attributes)).toEqual(told);
});

test.each(['is silent', 'refuses'])(
  'a no on the page of the question stops everything while the account %s',
  async (how) => {
    const { app, events } = await startLogging(true, { screens: true, state: { analyticsOptIn: { [owner.id]: '0' } } });
    const fault = how === 'is silent' ? { isSilent: true } : { status: 400 };
    await app.controls.addFault({ match: '/authservice/v2/auth0/users', ...fault });
    await app.press(DECLINE);
    await app.controls.clearReceived();
    const { localyticsSingleEventTag } = await import('@/store/analytics/bridge');
    await app.settle(() => localyticsSingleEventTag('Select all'));
    expect([await events(), app.phone.crashReporter.isEnabled, app.select(getIsPipEnabled)]).toEqual([
      [],
      false,
      false,
    ]);
  },
);

test('the switch asks before off, and stays there when the account cannot be told', async () => {
  const { app } = await startLogging(true, {
    screens: true,
    edition: 'ulo',
    before: ({ box }) => box.controls.setPhone({ changes: { permissions: { photo: 'authorized' } } }),
  });
  const isOn = () => screen.getByRole('switch').getAttribute('aria-checked');
  async function turnOff(button: string) {
    await app.press('Share analytics', 'switch');
    expect(isOn()).toBe('false');
    await app.settle(() => app.phone.alert.press(button));
  }
  await app.settle(() => app.nav.navToScene('pip'));
  await turnOff('Cancel');
  expect([isOn(), app.box.requests('/auth0/users')]).toEqual(['true', []]);

  await app.controls.addFault({ match: '/auth0/users', status: 400, times: 1 });
  await turnOff('Turn off');
  expect([isOn(), app.toasts()[0]]).toEqual(['false', 'Something went wrong']);
  expect([app.select(getIsPipEnabled), await app.controls.readAgreements()]).toEqual([false, { pip: false }]);
  await app.press('Share analytics', 'switch');
  expect([isOn(), app.phone.alert.shown]).toEqual(['true', undefined]);
});

test('the privacy statement is shown to each person until they continue, also after a restart', async () => {
  const app = await startApp({ screens: true, asksPrivacy: true });
  const isShown = () => !!screen.queryByRole('dialog', { name: 'Privacy statement' });
  async function changeTo(person: typeof owner) {
    await app.dispatch(app.actions.session.onLogout());
    await app.advance(3000);
    await app.signIn(person);
    await app.advance(500);
  }
  await app.press('Read the privacy statement');
  await app.restart();
  expect(isShown()).toBe(true);
  await app.press('Continue');
  await changeTo(owner);
  expect(isShown()).toBe(false);
  await changeTo(partner);
  expect(isShown()).toBe(true);
});

test('the privacy statement outlives a sign-out, and nobody signed out can accept it', async () => {
  const app = await startApp({ screens: true, asksPrivacy: true });
  const isShown = () => !!screen.queryByRole('dialog', { name: 'Privacy statement' });
  expect(isShown()).toBe(true);
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(3000);
  expect([app.nav.getCurrentScene(), isShown()]).toEqual(['landing', true]);
  await app.press('Continue');
  expect(isShown()).toBe(false);
  await app.signIn(owner);
  await app.advance(500);
  expect(isShown()).toBe(true);
});
