import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ada, startSetUp } from '@/app/testing/starts/startSetUp';
import { request } from '@/store/actions/app/requests';
import { onLoadedState } from '@/store/rootReducer';
import { getDeviceIdViaLocalAttachment, getLocalDevicesFound, getMultiDeviceAddDeviceId } from '@/store/selectors';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { owner } from '../../../../simulator/family';

const NOT_FOUND = 'Can’t find your device';

test('only new boxes of this edition that tell their codes are offered, and the chosen one is attached', async () => {
  const { app, search, scene } = await startSetUp({ person: owner });
  await app.controls.setBoxState({ isAtHome: true });
  await app.controls.addNewBox({ name: 'Silent', isSilent: true });
  await app.controls.addNewBox({ name: 'Foreign', model: 'zephplus2' });
  await app.controls.addNewBox({ name: 'Hallway' });
  const cabin = await app.controls.addNewBox({ name: 'Cabin' });
  await app.settle(() => app.nav.navToScene('soreloOnBoarding', { fromSettings: true, showHelpAtStart: true }));
  await search();
  expect(
    app
      .select(getLocalDevicesFound)
      .map(({ name }) => name)
      .sort(),
  ).toEqual(['Cabin', 'Hallway']);

  await app.controls.addFault({ match: '/device/v2/device/', status: 403, times: 1 });
  await app.press('Continue: Cabin');
  await app.press('Continue: Cabin');
  await app.press('Continue: Hallway');
  expect([getDeviceIdViaLocalAttachment, getMultiDeviceAddDeviceId].map(app.select)).toEqual([cabin.id, cabin.id]);
  await app.advance(2000);
  expect([scene(), app.box.requests('/device/v2/device/').length]).toEqual(['productImprovement', 2]);
});

test('a box that has turned the person down can be asked again after an attach that fails, which is told', async () => {
  const { app, search } = await startSetUp();
  const { id } = await app.controls.addNewBox();
  const attachedDevice = { deviceId: id, type: 'arven2' };
  await app.dispatch(onLoadedState({ onboarding: { ...app.state.onboarding, attachedDevice } }));
  await search();
  await app.controls.addFault({ match: '/device/v2/device/', status: 403, times: 1 });
  await app.press('Continue');
  screen.getByText('Something went wrong');
  await app.press('Continue');
  expect(app.box.requests('/device/v2/device/')).toHaveLength(2);
});

test('at most 100 boxes are pinged, and none that has no address', async () => {
  const { app } = await startSetUp({ screens: false });
  const entry = (network: object) => ({ deviceId: 'listed', type: 'arven2', network });
  const reachable = Array.from({ length: 150 }, (_, at) => entry({ localIpAddress: `10.0.0.${at}` }));
  const data = [null, entry({}), entry({ internalURL: 'http://', localIpAddress: '10.9.9.9' }), ...reachable];
  await app.controls.addFault({ match: 'localdevice', status: 200, body: { data } });
  const fetched = vi.spyOn(globalThis, 'fetch');
  await app.dispatch(app.actions.onBoarding.onGetLocalDevices());
  const pings = fetched.mock.calls
    .map(([address]) => String(address))
    .filter((address) => address.endsWith('/sdk/v1/device'));
  expect(pings).toHaveLength(100);
  expect(pings.join()).not.toMatch(/undefined|10\.9/);
});

test.each([{ isSilent: true }, { status: 500 }, { isCut: true }])(
  'a list that fails (%o) offers no box of an earlier search',
  async (fault) => {
    const { app, search, heading } = await startSetUp({ before: ({ box }) => box.controls.addNewBox() });
    await search();
    expect(heading()).toBe('We found your Cirrova Tamsel');
    await app.controls.addFault({ match: 'localdevice', ...fault });
    await app.dispatch(app.actions.onBoarding.onGetLocalDevices());
    await app.advance(10_600);
    expect(heading()).toBe(NOT_FOUND);
  },
);

test('a search that throws still ends', async () => {
  const { app, search, heading } = await startSetUp();
  const data = [{ deviceId: 'odd', type: 'arven2', network: { localIpAddress: { toString: 1 } } }];
  await app.controls.addFault({ match: 'localdevice', status: 200, body: { data } });
  await search();
  expect([heading(), app.takeErrors().length]).toEqual([NOT_FOUND, 1]);
});

test('on Wi-Fi one more search leads to the code entry, and the way back from the checks searches again', async () => {
  const { app, search, send, scene, heading } = await startSetUp();
  await search();
  expect([scene(), heading()]).toEqual(['soreloOnBoarding', NOT_FOUND]);
  await search('Try again');
  expect([scene(), app.box.requests('localdevice').length]).toEqual(['enterDeviceCode', 2]);

  await send('AAAAAAAAA');
  await app.controls.addNewBox();
  for (const button of ['Troubleshooting steps', 'Go to step 2', 'Go to step 3']) await app.press(button);
  await search('Search for your device again');
  expect(heading()).toBe('We found your Cirrova Tamsel');
});

test.each([1000, 10_000])(
  'whom an iPhone asks about the local network is shown the box, also when they answer after %i ms',
  async (thinking) => {
    const { app, heading } = await startSetUp({ os: 'ios', before: ({ box }) => box.controls.addNewBox() });
    await app.controls.addFault({ match: '/sdk/v1/device', isCut: true });
    await app.press('Continue');
    await app.settle(() => app.phone.appState.set('inactive'));
    await app.advance(thinking);
    await app.controls.clearFaults();
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(5000);
    expect(heading()).toBe('We found your Cirrova Tamsel');
  },
);

test('away from Wi-Fi there is no second search', async () => {
  const { app, search, scene } = await startSetUp();
  await app.controls.setNetwork({ type: 'cellular' });
  await search();
  await app.press('Try again');
  expect([scene(), app.box.requests('localdevice').length]).toEqual(['enterDeviceCode', 1]);
});

test('a box that somebody else has set up leads through its reset, step by step and back', async () => {
  const { app, search, heading } = await startSetUp();
  await app.controls.setBoxState({ isAtHome: true, isInvitationOnly: true });
  await search();
  await app.press('Continue');
  await app.press(/^No, /);
  expect(screen.getByText(ada.email)).toBeTruthy();
  await app.press('Back');

  const seen: unknown[] = [];
  for (const button of [/^Yes, /, 'Continue', 'Continue', 'Back', 'Back', 'Back']) {
    await app.press(button);
    seen.push(heading()?.split(' ')[0]);
  }
  expect(seen).toEqual(['Reset', 'Resetting', 'Check', 'Resetting', 'Reset', 'Are']);
  expect(screen.queryByRole('button', { name: 'Back' })).toBeNull();

  for (const button of [/^Yes, /, 'Continue', 'Continue', 'Blinking light']) await app.press(button);
  expect([heading(), !!screen.queryByRole('button', { name: 'Sign out' })]).toEqual(['Customer support', true]);
  await search('Or try again');
  expect(heading()).toBe('We found your Cirrova Tamsel');
});

test('a box whose record has only an id is attached by it, also after the app was closed during an attach', async () => {
  const { app, search, scene } = await startSetUp();
  const { id, localCode, securityCode } = await app.controls.addNewBox({ isAtHome: false });
  await app.controls.addFault({ match: '/device/v2/device/', isSilent: true, times: 1 });
  await app.dispatch(app.actions.onBoarding.onLocalCodeAttachment({ deviceId: id, localCode }));
  await app.restart();
  await search();
  await app.dispatch(request.onSuccess({ id, localCode, securityCode }, { activity: ONBOARDING.PING_LOCAL_DEVICE }));
  await app.press('Continue');
  await app.advance(2000);
  expect(scene()).toBe('productImprovement');
});

test.each([false, true])(
  'a search that goes on after the person has left it takes them nowhere, also when they are back (%s)',
  async (isBack) => {
    const { app, search, scene, heading } = await startSetUp({ person: owner });
    const open = () =>
      app.settle(() => app.nav.navToScene('soreloOnBoarding', { fromSettings: true, showHelpAtStart: true }));
    await app.settle(() => app.nav.navToScene('settings'));
    await open();
    const start = heading();
    await search();
    await app.press('Try again');
    await app.settle(() => app.nav.popTo('settings'));
    if (isBack) await open();
    await app.advance(20_000);
    expect([scene(), app.box.requests('localdevice').length]).toEqual([isBack ? 'soreloOnBoarding' : 'settings', 2]);
    if (isBack) expect(heading()).toBe(start);
  },
);

test('whoever has signed in with the wrong account can sign out at once, and not only once they have asked to join', async () => {
  const { app, scene } = await startSetUp();
  await app.press('Sign out');
  await app.advance(3000);
  expect(scene()).toBe('landing');
});
