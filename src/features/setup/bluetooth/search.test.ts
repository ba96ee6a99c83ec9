import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { startWifiSetUp } from '@/app/testing/starts/startWifiSetUp';
import { owner } from '../../../../simulator/family';

const SEARCHING = 'Searching for your ulo…';
const FOUND = 'We found your ulo';
const LOST = 'Let’s try again';

test('Android asks for location services and three permissions, one after the other', async () => {
  const { app, heading } = await startWifiSetUp({
    async before(controls) {
      await controls.setPhone({ changes: { hasLocationServices: false, permissions: {} } });
      await controls.setPermission({ name: 'bluetooth_scan', status: 'denied', answer: 'restricted' });
    },
  });
  const comeBack = async () => {
    await app.settle(() => app.phone.appState.set('background'));
    await app.settle(() => app.phone.appState.set('active'));
  };
  await app.press('Open settings');
  await app.controls.setLocationServices({ areOn: true });
  await comeBack();

  // The question for the place stays, whatever the adapter does meanwhile.
  await app.controls.setBluetooth({ state: 'off' });
  await app.press('Allow location access');
  expect(heading()).toBe('Bluetooth is off');
  await app.controls.setBluetooth({ state: 'on' });
  await app.press('Allow connection');
  await app.press('Allow search');
  expect(heading()).toBe('Allow the Bluetooth search');
  expect(await app.controls.readReports({ kind: 'settings' })).toEqual(['location', 'app']);

  await app.controls.setPermission({ phone: 'test', name: 'bluetooth_scan', status: 'authorized' });
  await comeBack();
  expect(heading()).toBe(SEARCHING);
});

test('iOS needs only the adapter, and calls back a person who has switched it on in the settings', async () => {
  const { app, heading } = await startWifiSetUp({
    os: 'ios',
    before: (controls) => controls.setPhone({ changes: { bluetooth: 'unauthorized', permissions: {} } }),
  });
  expect(heading()).toBe('We need Bluetooth access to continue');
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.setBluetooth({ state: 'on' });
  expect(heading()).toBe(SEARCHING);
  expect(app.phone.notices.get('100')?.title).toBe('Continue the setup');
});

test('an adapter that does not answer counts as off', async () => {
  const { app, heading } = await startWifiSetUp({
    before: (controls) => controls.addRadioFault({ operation: 'checkState', mishap: 'hold' }),
  });
  await app.advance(9000);
  expect(heading()).toBeUndefined();
  await app.advance(1000);
  expect(heading()).toBe('Bluetooth is off');
});

test('a phone that cannot speak to the box over Bluetooth goes on to the access point', async () => {
  const { app } = await startWifiSetUp({
    before: (controls) => controls.setPhone({ changes: { bluetooth: 'unsupported' } }),
  });
  expect(app.nav.getCurrentScene()).toBe('zephSoftApOnboarding');
});

test('two scans, the power, the light and a third scan lead to the access point, from which it can start anew', async () => {
  const { app, box, heading, scan } = await startWifiSetUp({
    before: (controls, box) => controls.setPeripheral({ box, signal: -81 }),
  });
  await scan();
  expect(screen.getByText(/Still searching/)).toBeTruthy();
  await scan();
  await app.press('Continue');
  await app.press('Steady light');
  expect([heading(), app.nav.getCurrentScene()]).toEqual([SEARCHING, 'zephOnBoarding']);
  await scan();
  expect(app.nav.getCurrentScene()).toBe('zephSoftApOnboarding');

  await app.controls.setPeripheral({ box, signal: -80 });
  await app.settle(() => app.nav.navToScene('zephOnBoarding', { refresh: true }));
  expect([heading(), screen.queryByText(/Still searching/)]).toEqual([SEARCHING, null]);
  await scan();
  expect(heading()).toBe(FOUND);
});

test('a scan that ends early asks to reset Bluetooth, and the next one to restart the phone', async () => {
  const { app, heading } = await startWifiSetUp({
    before: (controls, box) => controls.setPeripheral({ box, isAdvertising: false }),
  });
  await app.controls.endScan();
  expect(screen.getByText(/Turn Bluetooth off and on again/)).toBeTruthy();
  await app.controls.setBluetooth({ state: 'off' });
  await app.controls.setBluetooth({ state: 'on' });
  await app.advance(1000);
  expect(heading()).toBe(SEARCHING);
  await app.controls.endScan();
  expect(screen.getByText(/Press and hold the power button/)).toBeTruthy();
});

test('who turns to support during a scan stays there, and can begin a new one at once', async () => {
  const { app, heading, scan } = await startWifiSetUp();
  await app.press('Back');
  await scan();
  expect(heading()).toBe('Customer support');
  await app.press('Try again');
  await app.press('Back');
  await app.press('Try again');
  expect(heading()).toBe(SEARCHING);
  await scan();
  expect(heading()).toBe(FOUND);
});

test('a clock that is put back during a scan does not make it end early', async () => {
  const { heading, scan } = await startWifiSetUp({
    before: (controls, box) => controls.setPeripheral({ box, isAdvertising: false }),
  });
  vi.setSystemTime(Date.now() - 3_600_000);
  await scan();
  expect(heading()).toBe(SEARCHING);
});

test('an owner who adds a box is offered every box but their own, and can go back to the settings', async () => {
  const { app, box, heading, scan, serialNumber } = await startWifiSetUp({
    person: owner,
    before: (controls) => controls.unpackBox(),
  });
  await app.settle(() => app.nav.navToScene('settings'));
  await app.settle(() => app.nav.navToScene('zephOnBoarding', { fromSettings: true }));
  await scan();
  expect(heading()).toBe('Which ulo do you want to set up?');
  expect(screen.getAllByText(/^XXXX-/)).toHaveLength(2);

  await app.press(new RegExp(`${serialNumber.slice(-4)}$`));
  for (const button of screen.getAllByRole('button', { name: /We found|I don’t see/ })) {
    expect(button.getAttribute('aria-disabled')).toBe('true');
  }
  await app.press('Back');
  await app.advance(5000);
  expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['settings', undefined]);
  expect(await app.controls.readPeripheral({ box })).toMatchObject({ isConnected: false, received: [] });
});

test.each([
  ['android', { operation: 'connect', mishap: 'hold' }, 'zephSoftApOnboarding'],
  ['android', { operation: 'retrieveServices', mishap: 'hold' }, 'zephSoftApOnboarding'],
  ['android', { operation: 'connect', mishap: 'fail' }, FOUND],
  ['android', { operation: 'requestMTU', mishap: 'fail' }, 'Now connect your ulo to Wi-Fi'],
  ['android', { operation: 'write', characteristic: 'time', mishap: 'fail' }, LOST],
  ['ios', { operation: 'connect', mishap: 'hold' }, LOST],
  ['ios', { operation: 'retrieveServices', mishap: 'fail' }, LOST],
  ['ios', { operation: 'read', characteristic: 'connection', mishap: 'fail' }, LOST],
] as const)('on %s %j ends on "%s"', async (os, fault, end) => {
  const { app, heading, connect } = await startWifiSetUp({ os, before: (controls) => controls.addRadioFault(fault) });
  await connect();
  await app.advance(30_000);
  const scene = app.nav.getCurrentScene();
  expect(app.phone.alert.shown?.title ?? (scene === 'zephOnBoarding' ? heading() : scene)).toBe(end);
  if (fault.operation === 'connect' && fault.mishap === 'fail') expect(app.phone.alert.shown).toBeUndefined();
  // A box that was connected is chosen anew, so its button is alive again.
  if (end === FOUND) expect(screen.getByRole('button', { name: FOUND }).getAttribute('aria-disabled')).toBeNull();
});

test.each([
  [{ omitted: 'id' }, 'zephSoftApOnboarding', false],
  [{ service: '0000180a-0000-1000-8000-00805f9b34fb' }, 'zephOnBoarding', true],
] as const)('Android looks at the characteristics of a box with %j', async (changes, scene, isConnected) => {
  const { app, box, connect } = await startWifiSetUp({
    before: (controls, box) => controls.setPeripheral({ box, ...changes }),
  });
  await connect();
  expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual([scene, undefined]);
  expect(await app.controls.readPeripheral({ box })).toMatchObject({ isConnected });
});

test('the end of a connection that a retry has asked for raises no alert, however late; the next one does', async () => {
  const { app, box, join, connect } = await startWifiSetUp({
    before: (controls) => controls.addRadioFault({ operation: 'disconnect', mishap: 'delay', delayMs: 9000, times: 1 }),
  });
  await join(/^Garden shed/);
  await app.press('Need help?');
  expect(screen.getByText(`Session code: ${app.state.session.sessionId?.slice(-8)}`)).toBeTruthy();
  await app.press('Try again');
  await connect();
  expect(app.phone.alert.shown).toBeUndefined();
  await app.controls.dropLink({ box });
  expect(app.phone.alert.shown?.title).toBe(LOST);
});

test.each([
  ['android', 'requestMTU'],
  ['ios', 'retrieveServices'],
  ['android', 'write'],
  ['ios', 'read'],
] as const)('on %s a box whose first %s is never answered is told as lost, and found again', async (os, operation) => {
  const { app, heading, connect } = await startWifiSetUp({
    os,
    before: (controls) => controls.addRadioFault({ operation, mishap: 'hold', times: 1 }),
  });
  await connect();
  await app.advance(60_000);
  expect(app.phone.alert.shown?.title).toBe(LOST);
  await app.settle(() => app.phone.alert.press('Search again'));
  await connect();
  expect(heading()).toBe('Now connect your ulo to Wi-Fi');
});
