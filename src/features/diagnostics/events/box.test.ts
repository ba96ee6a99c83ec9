import { expect, test, vi } from 'vitest';
import { LAUNCH, startCounting } from '@/app/testing/starts/startCounting';
import { digestOf } from '@/app/testing/starts/startLogging';
import { owner, partner } from '../../../../simulator/family';

const DIGITS = expect.stringMatching(/^\d+$/);

test('a launch tells of the app and then of the phone, and names person and box by their digests', async () => {
  const storage = { estimate: async () => ({ quota: 63.7 * 1024 ** 3, usage: 0 }) };
  const { app, events } = await startCounting({ before: () => Object.assign(navigator, { storage }) });
  const all = await events();
  const launch = all.filter(({ name }) => name === 'App Launch' || name === 'Phone Info');
  const identity = { customerId: digestOf(owner.id), dimensions: { 0: 'Owner', 1: digestOf(app.box.world.box.id) } };
  expect(launch).toMatchObject([
    { name: 'App Launch', ...identity, attributes: { 'User Type': 'Owner', Source: 'Direct' } },
    {
      name: 'Phone Info',
      ...identity,
      attributes: { diskTotalSpace: '64 GB', diskUsedSpace: '', 'Auto-Backup': 'OFF' },
    },
  ]);
  for (const raw of [owner.id, owner.email, app.box.world.box.id]) expect(JSON.stringify(all)).not.toContain(raw);

  // A phone that does not tell its storage loses that one event.
  Reflect.deleteProperty(navigator, 'storage');
  await app.controls.clearReceived({});
  await app.restart();
  await app.advance(LAUNCH);
  const names = (await events()).map(({ name }) => name);
  expect([names.includes('App Launch'), names.includes('Phone Info')]).toEqual([true, false]);
});

test('on pvo a switch of box is told, and later events name the new box', async () => {
  const { app, events, countedBy } = await startCounting({
    edition: 'pvo',
    async before({ box }) {
      const { id } = await box.controls.addBox({ owner: partner.id });
      await box.controls.setMember({ box: id, person: owner.id, status: 'APPROVED' });
    },
  });
  const other = app.state.session.devices.find(({ ownerAccess }) => !ownerAccess);
  const deviceId = other?.deviceId ?? '';
  const counted = await countedBy(() => app.dispatch(app.actions.settingsActions.switchDevice({ deviceId })), 10_000);
  expect(counted.filter(([name]) => name === 'Switch NAS')).toMatchObject([
    ['Switch NAS', { 'Number of Devices': '2' }],
  ]);
  await app.dispatch(app.actions.files.onTagSelected('beach'));
  expect((await events()).at(-1)?.dimensions).toEqual({ 0: 'Secondary User', 1: digestOf(deviceId) });
});

test('only a change of the connection is told, and every second one with the time since the last', async () => {
  const { app, events } = await startCounting({ edition: 'ulo' });
  const { session } = app.actions;
  const isChange = ({ name }: { name: string }) => name.endsWith('line State');
  expect((await events()).filter(isChange)).toEqual([]);
  for (const isConnected of [false, false, true, false]) {
    await app.dispatch(isConnected ? session.onDeviceDetectedOnline(true) : session.onDeviceDetectedOffline(false));
    vi.setSystemTime(Date.now() + 700);
  }
  expect((await events()).filter(isChange).map(({ name, attributes }) => [name, attributes.Duration])).toEqual([
    ['Offline State', undefined],
    ['Online State', '1400'],
    ['Offline State', undefined],
  ]);
});

test('a box that is unplugged and comes back is told of, on ulo with its Wi-Fi', async () => {
  const { app, events } = await startCounting({ edition: 'ulo' });
  await app.controls.clearReceived({});
  for (const change of [app.controls.unplug, app.controls.plug]) {
    await change({});
    await app.dispatch(app.actions.media.onRefreshMedia());
    await app.advance(60_000);
  }
  const all = await events();
  expect(all.find(({ name }) => name === 'Offline State')?.attributes).toHaveProperty('RSSI');
  expect(all.find(({ name }) => name === 'Local Ping')?.attributes).toMatchObject({ Success: 'no' });
  const states = all.filter(({ name }) => name.endsWith('line State')).map(({ name }) => name);
  expect(states).toEqual(['Offline State', 'Online State']);

  await app.dispatch(app.actions.session.onDevicePingedOnlineOverProxy(app.state.session.devices));
  expect((await events()).findLast(({ name }) => name === 'Local Ping')?.attributes.Success).toBe('yes');
});

test('a restart is told when it is asked for and when it is over; that of somebody else has no duration', async () => {
  const { app, countedBy } = await startCounting();
  const ask = (change: 'reboot' | 'shutdown') => () =>
    app.dispatch(app.actions.settingsActions.onUpdateDeviceStatus(change));
  const ofPower = async (...step: Parameters<typeof countedBy>) =>
    (await countedBy(...step)).filter(([name]) => /^(Reboot|Shutdown)/.test(name));
  const box = { Firmware: app.box.world.box.firmware, 'Network Type': 'wifi' };

  app.box.answer('fields=boot', { boot: { type: 'reboot', time: new Date().toISOString() } });
  await app.restart();
  await app.advance(3000);
  expect(await ofPower(() => app.controls.clearFaults({}), 10_000)).toMatchObject([
    ['Reboot Status', { Duration: 'n/a' }],
  ]);
  expect(await ofPower(ask('reboot'), 40_000)).toMatchObject([
    ['Reboot Initiated', box],
    ['Reboot Status', { ...box, Duration: DIGITS }],
  ]);
  expect(await ofPower(ask('shutdown'))).toMatchObject([['Shutdown Initiated', box]]);
});
