import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startWifiSetUp } from '@/app/testing/starts/startWifiSetUp';
import { HOME_PASSWORD } from '../../../../simulator/wifi/station';

const LIST = 'Now connect your ulo to Wi-Fi';
const JOINING = 'Connecting to Wi-Fi…';
const CONNECTED = 'Wi-Fi connected';
const LOST = 'Let’s try again';
const ONLINE = ['10.0.0.7', 'Lindholm', '-50', '1', ''];

const rows = () => [...screen.getByTestId('networks').querySelectorAll('[role="button"]')].map((row) => row.ariaLabel);
const isDisabled = (name: string) => screen.getByRole('button', { name }).getAttribute('aria-disabled') === 'true';
const valueOf = (label: string) => screen.getByLabelText<HTMLInputElement>(label).value;

test.each([
  ['android', false, /^Lindholm[\b][\w+/]{171}=\0$/],
  ['ios', true, /^Lindholm&[\w+/]{171}=$/],
] as const)('on %s a box is set up, with a wrong password first', async (os, hasOldFirmware, record) => {
  const { app, box, heading, join, enterPassword, written } = await startWifiSetUp({
    os,
    build: { PROJECT_ENV: 'prod' },
    before: (controls, box) => controls.setPeripheral({ box, hasOldFirmware }),
  });
  await join(/^Lindholm/, 'blåbærsyltetøy');
  expect(app.phone.alert.shown?.message).toContain('The password for “Lindholm” didn’t work');
  expect((await app.controls.readPeripheral({ box })).attempt?.password).toBe('blåbærsyltetøy');
  app.phone.alert.press('OK');
  expect(valueOf('Password')).toBe('');

  await enterPassword();
  expect(heading()).toBe(JOINING);
  await app.advance(500);
  expect(heading()).toBe(CONNECTED);
  await app.advance(6000);
  expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['productImprovement', undefined]);
  expect(app.state.onboarding.attachedDevice).toMatchObject({ deviceId: box, adminFlag: true });
  expect(await app.controls.readPeripheral({ box })).toMatchObject({ joined: 'Lindholm', isConnected: false });
  expect(await written('credentials')).toEqual([expect.stringMatching(record), expect.stringMatching(record)]);
  expect(await written('reset')).toEqual(['reset']);
  expect(Date.now() / 1000 - Number((await written('time'))[0])).toBeLessThan(30);

  const logs = JSON.stringify(await app.controls.readReceived({ receiver: 'logs' }));
  expect(logs).toContain('bleSuccessWriteWifiToDevice');
  expect(logs).not.toMatch(new RegExp(`Lindholm|${box}|${(await app.controls.readCodes({ box })).localCode}`));
  expect(JSON.stringify([logs, app.told, [...app.phone.storage]])).not.toContain(HOME_PASSWORD);
});

test('the list puts the own network first, refuses one, asks about a weak one, and joins an open one at once', async () => {
  const { app, heading, connect, type, written } = await startWifiSetUp();
  await connect();
  expect(rows()).toEqual([
    'Lindholm, Your phone is connected to it now, Protected by a password, Great',
    'Bergström 5G, Protected by a password, Good',
    'Garden shed, Protected by a password, Good',
    'Café Solsidan, Weak',
    'Old printer, Protected by a password, This Wi-Fi isn’t supported',
  ]);
  await app.press(/^Old printer/);
  await app.settle(() => app.phone.alert.press('OK'));
  await app.press(/^Bergström/);
  await type('Password', '1234567');
  expect(isDisabled('Connect')).toBe(true);
  await app.press('Back');

  await app.press(/^Café/);
  expect([heading(), app.phone.alert.shown?.title]).toEqual([LIST, 'Are you sure?']);
  await app.settle(() => app.phone.alert.press('OK'));
  expect(await written('credentials')).toEqual(['Café Solsidan\0']);
});

test('a network that reaches the box from several routers is as strong as the strongest of them', async () => {
  const wpa = '[WPA2-PSK-CCMP][ESS]';
  const networks = [
    { name: 'Lindholm', capabilities: wpa, level: 1 },
    { name: 'Lindholm', capabilities: `${wpa}[WPS]`, level: 4 },
    { name: 'Cabin', capabilities: wpa, level: 1 },
    { name: 'Cabin', capabilities: wpa, level: 4 },
    { name: 'Cabin', capabilities: wpa, level: 2 },
  ];
  const { connect } = await startWifiSetUp({
    before: (controls, box) => controls.setWifiNetworks({ box, networks }),
  });
  await connect();
  expect(rows()).toEqual([
    'Lindholm, Your phone is connected to it now, Protected by a password, Great',
    'Cabin, Protected by a password, Great',
  ]);
});

test('a refusal reopens the form that the attempt came from', async () => {
  const { app, heading, connect, type, enterPassword } = await startWifiSetUp();
  const refused = async () => {
    await app.advance(500);
    const title = app.phone.alert.shown?.title;
    app.phone.alert.press('OK');
    return [title, heading()];
  };
  await connect();
  await app.press('Connect manually');
  await type('Network name', 'Cellar');
  await app.press('Connect');
  expect(await refused()).toEqual(['Wrong network name', LIST]);

  await app.press('Connect manually');
  await type('Network name', 'Attic');
  await app.press(/^Security/);
  await app.press('WPA2', 'radio');
  await app.press('Back');
  expect(isDisabled('Connect')).toBe(true);
  await enterPassword('not the one');
  expect(await refused()).toEqual(['Wrong password', 'Enter the details of another network']);
  expect([valueOf('Network name'), valueOf('Password')]).toEqual(['Attic', '']);

  await app.press('Back');
  await app.press(/^Lindholm/);
  await enterPassword('not the one');
  expect(await refused()).toEqual(['Wrong password', 'What’s the password for “Lindholm”?']);
});

test('a listing keeps 200 different networks, and its watchdog also guards a refresh', async () => {
  const networks = [0, 0, ...Array(250).keys()].map((at) => ({ name: `Net ${at}`, capabilities: '[ESS]', level: 4 }));
  const { app, connect, written } = await startWifiSetUp({
    before: (controls, box) => controls.setWifiNetworks({ box, networks }),
  });
  await connect();
  expect(JSON.stringify(await app.controls.readReceived({ receiver: 'logs' }))).toMatch(/apListLength\W+200\b/);
  expect(rows().slice(0, 2)).toEqual(['Net 0, Great', 'Net 1, Great']);

  await app.controls.addRadioFault({ operation: 'read', mishap: 'delay', delayMs: 31_000, after: 4, times: 1 });
  await app.press('Refresh');
  await app.advance(29_000);
  expect(screen.getByText('Searching for networks…')).toBeTruthy();
  await app.advance(5000);
  expect(rows()).toEqual(['Net 0, Great', 'Net 1, Great']);
  expect(await written('reset')).toHaveLength(2);
});

test('the list also shows when the box never answers its reset', async () => {
  const { app, connect } = await startWifiSetUp({
    before: (controls) => controls.addRadioFault({ operation: 'write', characteristic: 'reset', mishap: 'hold' }),
  });
  await connect();
  expect(screen.queryByTestId('networks')).toBeNull();
  await app.advance(31_000);
  expect(rows()).toHaveLength(5);
});

test('a box that goes wrong is told as lost, even when the phone refuses to disconnect it', async () => {
  const { app, connect } = await startWifiSetUp({
    async before(controls) {
      await controls.addRadioFault({ operation: 'write', characteristic: 'time', mishap: 'fail' });
      await controls.addRadioFault({ operation: 'disconnect', mishap: 'fail' });
    },
  });
  await connect();
  await app.advance(1000);
  expect(app.phone.alert.shown?.title).toBe(LOST);
  const logged = await app.controls.readReceived({ receiver: 'logs' });
  expect(logged.map(({ text }) => /failure: [^"]*/.exec(text)?.[0]).filter(Boolean)).toEqual([
    'failure: [id]',
    'failure: [id]',
  ]);
});

type Before = NonNullable<NonNullable<Parameters<typeof startWifiSetUp>[0]>['before']>;

test.each<[string, Before, string?]>([
  ['the reset fails', (all) => all.addRadioFault({ operation: 'write', characteristic: 'reset', mishap: 'fail' })],
  ['the key is broken', (all, box) => all.scriptReads({ box, characteristic: 'key', answers: [['no key']] })],
  [
    'the write fails',
    (all) => all.addRadioFault({ operation: 'write', characteristic: 'credentials', mishap: 'fail' }),
  ],
  ['the password is too long for the key', () => {}, '€'.repeat(40)],
])('when %s, no password is sent and a new search is offered', async (_, before, password) => {
  const { app, box, heading, join, written } = await startWifiSetUp({ before });
  await join(/^Lindholm/, password);
  expect([app.phone.alert.shown?.title, await written('credentials')]).toEqual([LOST, []]);
  await app.settle(() => app.phone.alert.press('Search again'));
  expect([heading(), app.phone.alert.shown]).toEqual(['Searching for your ulo…', undefined]);
  // A real one can only be found once it is let go.
  expect(await app.controls.readPeripheral({ box })).toMatchObject({ isConnected: false });
});

test.each([
  ['goes on with a box that is slow to tell its key', { mishap: 'delay', delayMs: 2000 }, ['How we use it', undefined]],
  ['is offered a new search where it never does', { mishap: 'hold' }, [JOINING, LOST]],
] as const)('whoever is quick with their password %s', async (_, fault, shown) => {
  const { app, heading, join } = await startWifiSetUp({
    before: (all) => all.addRadioFault({ operation: 'read', characteristic: 'key', ...fault }),
  });
  await join(/^Lindholm/);
  expect([heading(), app.phone.alert.shown]).toEqual([JOINING, undefined]);
  await app.advance(10_000);
  expect([heading(), app.phone.alert.shown?.title]).toEqual(shown);
});

test('a record that tells nothing leads to the list, where notifications count only after a write', async () => {
  const { app, box, heading, connect, enterPassword } = await startWifiSetUp({
    before: (controls, box) => controls.scriptReads({ box, characteristic: 'connection', answers: [['', '']] }),
  });
  await connect();
  await app.controls.notifyConnection({ box, fields: ONLINE });
  expect(heading()).toBe(LIST);

  await app.press(/^Garden shed/);
  await enterPassword();
  await app.advance(500);
  expect(screen.getByText(/connected to “Garden shed”, but/)).toBeTruthy();
  await app.controls.notifyConnection({ box, fields: ['0.0.0.0', '', '', '0', '-1003'] });
  expect([heading(), app.phone.alert.shown?.title]).toEqual([LIST, 'Can’t connect']);
  await app.controls.notifyConnection({ box });
  expect(heading()).toBe(LIST);
  await app.controls.notifyConnection({ box, fields: ONLINE });
  expect(heading()).toBe(CONNECTED);
});

test('a silent box is asked again 90 s after the write, and the person learns why it has not joined', async () => {
  const { app, heading, join } = await startWifiSetUp({
    before: (controls, box) => controls.setPeripheral({ box, isMute: true }),
  });
  await join(/^Lindholm/, 'not the one');
  await app.advance(88_000);
  expect(heading()).toBe(JOINING);
  await app.advance(1000);
  expect([heading(), app.phone.alert.shown?.title]).toEqual([LIST, 'Wrong password']);
});

test('a return while the box joins says so, and its later read disturbs nobody who has moved on', async () => {
  const { app, box, heading, join } = await startWifiSetUp({
    before: (controls, box) => controls.setPeripheral({ box, isMute: true }),
  });
  await join(/^Lindholm/, 'not the one');
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
  expect(screen.getByText('Reconnecting to your ulo…')).toBeTruthy();
  await app.controls.notifyConnection({ box });
  await app.advance(95_000);
  expect(heading()).toBe('What’s the password for “Lindholm”?');
});
