import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startWifiSetUp } from '@/app/testing/starts/startWifiSetUp';
import { owner } from '../../../../simulator/family';
import { HOME_PASSWORD } from '../../../../simulator/wifi/station';

const SCENE = 'zephWiFiSettings';
const SEARCHING = 'Searching for your ulo…';
const CONNECTED = 'Wi-Fi connected';
const JOINING = 'Connecting to Wi-Fi…';
const LIST = 'Now connect your ulo to Wi-Fi';
const LOST = 'Let’s try again';
const OTHER = 'Bergström 5G';
const OTHER_PASSWORD = 'not-for-you';

type Setting = NonNullable<Parameters<typeof startWifiSetUp>[0]>;
type Before = NonNullable<Setting['before']>;

/** The owner of the family's box is in the settings. A stranger's box, `box`, stands beside it. */
async function start(setting: Setting = {}) {
  const { app, heading, enterPassword, ...others } = await startWifiSetUp({ person: owner, ...setting });
  await app.settle(() => app.nav.navToScene('settings'));

  async function open() {
    await app.settle(() => app.nav.navToScene(SCENE));
    await app.advance(1000);
  }
  async function send(password = OTHER_PASSWORD) {
    await app.press(/^Bergström/);
    await enterPassword(password);
    await app.advance(500);
  }
  return {
    ...others,
    app,
    heading,
    enterPassword,
    open,
    send,
    async move(password?: string) {
      await open();
      await app.press('Continue');
      await send(password);
    },
    answer: (button: string) => app.settle(() => app.phone.alert.press(button)),
    wifiOf: (at = 0) => app.state.session.devices?.[at]?.wifi,
    logs: async () => JSON.stringify(await app.controls.readReceived({ receiver: 'logs' })),
  };
}

const shows = (text: string | RegExp) => expect(screen.getByRole('heading').parentElement?.textContent).toMatch(text);
const mute: Before = (controls) => controls.setPeripheral({ isMute: true });

test.each(['android', 'ios'] as const)('on %s the box moves, with a wrong password first', async (os) => {
  const { app, heading, open, send, enterPassword, answer, wifiOf, logs } = await start({
    os,
    build: { PROJECT_ENV: 'prod' },
  });
  expect(app.state.network.urlType).not.toBe('proxyURL');
  await open();
  shows('now connected to Lindholm');
  expect((await app.controls.readPeripheral({})).received).toEqual([]);

  await app.press('Continue');
  await app.controls.notifyConnection({});
  expect(heading()).toBe(LIST);
  await send('not the one');
  expect([app.phone.alert.shown?.title, wifiOf()?.ssid]).toEqual(['Wrong password', 'Lindholm']);
  await answer('OK');
  await enterPassword(OTHER_PASSWORD);
  expect([heading(), wifiOf()?.ssid]).toEqual([JOINING, 'Lindholm']);
  await app.advance(500);
  shows(`now connected to ${OTHER}`);
  expect([app.state.network.urlType, wifiOf()?.ssid]).toEqual(['proxyURL', OTHER]);

  await app.controls.notifyConnection({});
  // Whoever goes away or turns Bluetooth off by now has nothing to try again.
  await app.controls.dropLink({});
  await app.controls.setBluetooth({ state: 'off' });
  expect([heading(), app.phone.alert.shown]).toEqual([CONNECTED, undefined]);
  await app.press('Continue');
  await app.advance(2000);
  expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['settings', undefined]);
  expect(wifiOf()).toMatchObject({ ssid: OTHER, frequency: 5500, signalLevel: 0.7 });
  expect(app.box.requests('fields=wifi').map(({ address }) => address)).toEqual([expect.stringContaining('/relay/')]);
  expect(app.told.filter(({ type }) => type.includes('WIFI_NAME'))).toHaveLength(1);
  expect(await app.controls.readPeripheral({})).toMatchObject({ joined: OTHER, isConnected: false });

  expect(await logs()).toMatch(/bleScanWifiSettings.*zephWiFiSetup/);
  expect(await logs()).not.toMatch(/Bergstr|radio-/);
  expect(JSON.stringify([await logs(), app.told, [...app.phone.storage]])).not.toContain(OTHER_PASSWORD);
});

test('another box that has lost its network is brought back, and the current one is left alone', async () => {
  let cabin = '';
  const { app, send, answer, wifiOf } = await start({
    async before(controls) {
      cabin = (await controls.addBox({ name: 'Cabin', photos: 0 })).id;
      await controls.removeWifiNetwork({ box: cabin, name: 'Lindholm' });
    },
  });
  const { urlType } = app.state.network;
  await app.press(/Cabin/);
  await answer('Continue');
  await app.advance(1000);
  shows('isn’t connected to Wi-Fi');
  await app.press('Switch Wi-Fi');
  await send();
  expect(app.state.session.devices?.[1]).toMatchObject({ deviceId: cabin, cloudConnected: true });
  expect([wifiOf(0)?.ssid, wifiOf(1)?.ssid, app.state.network.urlType]).toEqual(['Lindholm', OTHER, urlType]);
});

test('a box that is nameless, too far or somebody else’s is never taken, and three scans lead to support', async () => {
  const { app, box, heading, open } = await start({
    async before(controls, box) {
      await controls.unpackBox();
      await controls.setPeripheral({ box, isNameless: true });
      await controls.setPeripheral({ signal: -81 });
    },
  });
  await open();
  await app.advance(73_000);
  expect([heading(), (await app.controls.readPeripheral({ box })).isConnected]).toEqual([SEARCHING, false]);
  await app.advance(2000);
  expect(heading()).toBe('Customer support');

  await app.controls.setPeripheral({ signal: -80 });
  await app.press(/try again/i);
  await app.advance(1000);
  expect(heading()).toBe(CONNECTED);
});

test.each(['android', 'ios'] as const)('on %s a failed connection is tried again', async (os) => {
  const { heading, open } = await start({
    os,
    before: (controls) => controls.addRadioFault({ operation: 'connect', mishap: 'fail', times: 1 }),
  });
  await open();
  expect(heading()).toBe(CONNECTED);
});

test('a box that lacks a characteristic closes the page, and leaving ends even an attempt to connect', async () => {
  const { app, heading, open } = await start({ before: (controls) => controls.setPeripheral({ omitted: 'key' }) });
  await open();
  expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['settings', undefined]);
  expect((await app.controls.readPeripheral({})).isConnected).toBe(false);

  await app.controls.addRadioFault({ operation: 'connect', mishap: 'hold' });
  await open();
  expect(heading()).toBe('Connecting…');
  const disconnects = async () =>
    JSON.stringify(await app.controls.readReceived({ receiver: 'logs' })).split('bleDisconnectHandler').length;
  const before = await disconnects();
  await app.settle(() => app.nav.pop());
  await app.advance(1000);
  expect(await disconnects()).toBeGreaterThan(before);
});

test.each([
  ['android', 'settings', undefined],
  ['ios', SCENE, LOST],
] as const)('on %s a box that lists no services ends on %s with the alert %s', async (os, scene, title) => {
  const { app, open } = await start({
    os,
    before: (controls) => controls.addRadioFault({ operation: 'retrieveServices', mishap: 'fail' }),
  });
  await open();
  expect([app.nav.getCurrentScene(), app.phone.alert.shown?.title]).toEqual([scene, title]);
  expect((await app.controls.readPeripheral({})).isConnected).toBe(false);
});

test('a connection whose end the phone has never told does not hide the loss of the next', async () => {
  const { app, move, answer } = await start({
    async before(controls) {
      await controls.scriptReads({ characteristic: 'key', answers: [['no key']] });
      await controls.addRadioFault({ operation: 'disconnect', mishap: 'hold', times: 1 });
    },
  });
  await move();
  await answer('Search again');
  await app.advance(1000);
  await app.controls.dropLink({});
  expect(app.phone.alert.shown?.title).toBe(LOST);
});

test.each([
  [['10.0.0.7', 'Shed', '-50', '0'], 'connected to “Shed”, but'],
  [['10.0.0.7', '', '-50', '0'], 'has no internet connection'],
  [['0.0.0.0', '', '', '1'], 'isn’t connected to Wi-Fi'],
  [[''], 'isn’t connected to Wi-Fi'],
])('the first record %j leads to “%s”', async (fields, text) => {
  const { app, heading, open } = await start({
    before: (controls) => controls.scriptReads({ characteristic: 'connection', answers: [fields] }),
  });
  await open();
  shows(text);
  await app.press('Switch Wi-Fi');
  expect(heading()).toBe(LIST);
});

test.each([
  ['with', '1'],
  ['without', '0'],
])('a box that tells of its old network %s internet once more has not moved yet', async (_, cloudConnected) => {
  const { app, heading, move } = await start({ before: mute });
  await move();
  await app.controls.notifyConnection({ fields: ['10.0.0.7', 'Lindholm', '-50', cloudConnected, ''] });
  expect(heading()).toBe(JOINING);
  await app.controls.notifyConnection({ fields: ['10.0.0.8', OTHER, '-50', '1', ''] });
  shows(`now connected to ${OTHER}`);
});

test.each([
  [`"${OTHER}"`, [OTHER], 'settings'],
  ['Lindholm', [], SCENE],
])('a silent box that names %s after 90 s', async (name, stored, sceneAfter) => {
  const { app, heading, move } = await start({ before: mute });
  await move();
  await app.controls.scriptReads({ characteristic: 'connection', answers: [['10.0.0.7', name, '-50', '1']] });
  await app.advance(88_000);
  expect(heading()).toBe(JOINING);
  await app.advance(1000);
  shows(`now connected to ${name}`);
  const names = app.told.filter(({ type }) => type.includes('WIFI_NAME')).map(({ payload }) => payload);
  expect(names).toEqual(stored);
  await app.press('Continue');
  expect(app.nav.getCurrentScene()).toBe(sceneAfter);
});

test.each<[string, Before]>([
  ['the key is broken', (all) => all.scriptReads({ characteristic: 'key', answers: [['no key']] })],
  ['the write fails', (all) => all.addRadioFault({ operation: 'write', after: 1, mishap: 'fail' })],
])('when %s, the box is let go and searched again', async (_, before) => {
  const { app, heading, move, answer } = await start({ before });
  await move();
  const { isConnected, attempt } = await app.controls.readPeripheral({});
  expect([app.phone.alert.shown?.title, isConnected, attempt]).toEqual([LOST, false, undefined]);
  await answer('Search again');
  await app.advance(1000);
  expect([heading(), app.phone.alert.shown]).toEqual([CONNECTED, undefined]);
});

test('a failed read of the list waits for the watchdog', async () => {
  const { app, open } = await start({
    before: (all) => all.addRadioFault({ operation: 'read', characteristic: 'networks', mishap: 'fail', after: 1 }),
  });
  await open();
  await app.press('Continue');
  await app.advance(29_000);
  expect(screen.queryByTestId('networks')).toBeNull();
  await app.advance(1000);
  expect(screen.getByTestId('networks').textContent).toBe(OTHER);
});

test('support after a failed join closes the link without an alert, and leads back to the settings', async () => {
  const { app, heading, move, answer } = await start({ before: mute });
  await move();
  await app.controls.notifyConnection({ fields: ['0.0.0.0', '', '', '0', ''] });
  await answer('OK');
  expect([heading(), app.phone.alert.shown]).toEqual(['Customer support', undefined]);
  expect((await app.controls.readPeripheral({})).isConnected).toBe(false);
  await app.advance(500);
  await app.press('Back');
  expect(app.nav.getCurrentScene()).toBe('settings');
});

test('a box that joins after all stays connected for whoever answers the alert only then', async () => {
  const { app, move, answer } = await start({ before: mute });
  await move();
  await app.controls.notifyConnection({ fields: ['0.0.0.0', OTHER, '0', '0', ''] });
  await app.controls.notifyConnection({ fields: ['10.0.0.8', OTHER, '-50', '1', ''] });
  await answer('OK');
  shows(`now connected to ${OTHER}`);
});

test('a lost link is told once the lock has gone, and not at all while Bluetooth is off', async () => {
  const { app, heading, open, answer } = await start();
  await open();
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  await app.controls.dropLink({});
  expect(app.phone.alert.shown).toBeUndefined();
  await app.settle(() => app.nav.unlock());
  await answer('Search again');
  await app.advance(1000);
  expect(heading()).toBe(CONNECTED);

  await app.controls.setBluetooth({ state: 'off' });
  expect([heading(), app.phone.alert.shown]).toEqual([expect.stringMatching(/Bluetooth/), undefined]);
  await app.controls.setBluetooth({ state: 'on' });
  await app.advance(2000);
  expect(heading()).toBe(CONNECTED);
});

test.each([
  ['', 'Something unexpected happened'],
  ['-1003', 'Can’t connect'],
])('a join that fails with the code "%s" on a locked app is explained once the lock has gone', async (code, title) => {
  const { app, move } = await start({ before: mute });
  await move();
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  await app.controls.notifyConnection({ fields: ['0.0.0.0', '', '', '0', code] });
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(100_000);
  expect(app.phone.alert.shown).toBeUndefined();
  await app.settle(() => app.nav.unlock());
  expect(app.phone.alert.shown?.title).toBe(title);
});

test('what was typed survives a moment without a network', async () => {
  const { app, heading, open, type } = await start();
  await open();
  await app.press('Continue');
  await app.press(/^Lindholm/);
  await type('Password', HOME_PASSWORD);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  expect(heading()).not.toMatch(/password/);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(3000);
  expect(screen.getByLabelText<HTMLInputElement>('Password').value).toBe(HOME_PASSWORD);
});
