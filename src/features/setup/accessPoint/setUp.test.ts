import { screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { goHome, HELLO, joinBox, recordsOf, visitSettings } from '@/app/testing/starts/accessPoint';
import { startWifiSetUp } from '@/app/testing/starts/startWifiSetUp';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { owner, partner } from '../../../../simulator/family';
import { UUIDS } from '../../../../simulator/wifi/peripheral';
import { HOME_PASSWORD } from '../../../../simulator/wifi/station';

const RESET = 'Let’s try resetting your ulo';
const FAILED = 'Connection failed';
const NETWORKS = 'Now connect your ulo to Wi-Fi';
const FOUND = 'We found your ulo';

async function start(setting: Parameters<typeof startWifiSetUp>[0] = {}) {
  const setUp = await startWifiSetUp({ person: owner, ...setting });
  const { app, box } = setUp;
  await app.settle(() => app.nav.navToScene('zephSoftApOnboarding'));
  await app.advance(500);
  const { t } = await import('@/i18n/t');

  async function openNetworks() {
    await joinBox(app, box);
    await app.press('Continue');
  }

  async function sendPassword(password?: string) {
    await openNetworks();
    await app.press(/^Lindholm/);
    await setUp.enterPassword(password);
  }

  async function search(light: 'solid' | 'blinking' = 'solid') {
    await app.advance(40_000);
    await app.press(t(`zeph.${light}-light`));
    await app.advance(25_000);
  }

  return { ...setUp, t, openNetworks, sendPassword, search, read: () => app.controls.readAccessPoint({ box }) };
}

test.each(['android', 'ios'] as const)('on %s a box gets its network and is attached', async (os) => {
  const { app, box, serialNumber, heading, enterPassword, search, read } = await start({ os });
  await joinBox(app, box);
  expect(screen.getByText(new RegExp(`^XXXX-.{4}-${serialNumber.slice(-4)}$`, 'i'))).toBeTruthy();
  expect([app.box.phone.record.isBoundToWifi, app.phone.notices.size]).toEqual([true, os === 'ios' ? 1 : 0]);
  const posts = app.box.requests('/collector/logs').length;
  await app.press('Continue');
  expect(within(screen.getByTestId('networks')).getAllByRole('button')).toHaveLength(5);
  await app.press(/^Lindholm/);
  expect(
    app.box
      .requests('/collector/logs')
      .slice(posts)
      .filter(({ body }) => body.includes('softAp')),
  ).toEqual([]);
  await enterPassword();

  expect(await read()).toEqual({
    frames: [
      HELLO,
      expect.stringMatching(`^${UUIDS.time}&\\d{10}$`),
      UUIDS.key,
      UUIDS.networks,
      expect.stringMatching(`^${UUIDS.credentials}&Lindholm\b[\\w+/]{171}=$`),
    ],
    openSockets: 0,
    attempt: { name: 'Lindholm', password: HOME_PASSWORD },
  });
  expect([heading(), app.box.phone.record.isBoundToWifi]).toEqual(['Joining the network…', false]);

  await search();
  await app.press(FOUND);
  expect([app.nav.getCurrentScene(), app.state.onboarding.attachedDevice.deviceId]).toEqual([
    'productImprovement',
    box,
  ]);

  const records = await recordsOf(app, 'softAp');
  const milestones = ['Enter', 'OpenWSConnection', 'EncryptedMessageDetails', 'DiscoveredDevices', 'Exit'];
  const logged = records.map(({ operation }) => operation.replace('softAp', ''));
  expect(logged.filter((name) => milestones.includes(name))).toEqual(milestones);
  expect(JSON.stringify([records, app.told, [...app.phone.storage]])).not.toContain(HOME_PASSWORD);
});

test('no record reaches a slow collector twice, and those that come meanwhile go together', async () => {
  const { app, sendPassword, search } = await start();
  await app.controls.clearReceived();
  await app.controls.addFault({ match: '/collector/logs', delayMs: 300 });
  await sendPassword();
  await search();
  await app.advance(1000);
  const posts = (await app.controls.readReceived({ receiver: 'logs' })).filter(({ text }) => text.includes('softAp'));
  const lines = posts.flatMap(({ text }) => text.split('\n'));
  expect([lines.length, posts.length < lines.length]).toEqual([new Set(lines).size, true]);
});

test.each([
  ['solid', 'Customer support'],
  ['blinking', FAILED],
] as const)('after a wrong password no box is found, and a %s light leads to “%s”', async (light, title) => {
  const { heading, sendPassword, search } = await start();
  await sendPassword('cardamom-buns');
  await search(light);
  expect(heading()).toBe(title);
});

test('who turns to support during the search stays there', async () => {
  const { app, t, heading, sendPassword } = await start({ person: undefined });
  await sendPassword();
  await app.advance(40_000);
  await app.press(t('zeph.solid-light'));
  await app.press('Back');
  await app.advance(25_000);
  expect(heading()).toBe('Customer support');
});

test('an open network is sent without a password, and the phone is asked to follow the box there', async () => {
  const { app, t, heading, openNetworks, read } = await start();
  await openNetworks();
  await app.press(/^Café Solsidan/);
  await app.settle(() => app.phone.alert.press('OK'));
  expect((await read()).frames.at(-1)).toBe(`${UUIDS.credentials}&Café Solsidan`);

  await app.advance(39_000);
  expect(heading()).toBe('Joining the network…');
  await app.advance(1000);
  await visitSettings(app);
  expect(heading()).toMatch(/again: “Café Solsidan”$/);
  await goHome(app, 'café solsidan 5G');
  expect(heading()).toBe(t('zeph.check-light'));
});

test('a phone that joins a Wi-Fi only once the person is back goes on by itself, at the box and at home', async () => {
  const { app, box, t, heading, enterPassword } = await start();
  await app.press('Continue');
  await app.press('Continue');
  await visitSettings(app);
  await app.controls.joinAccessPoint({ box });
  await app.advance(6000);
  expect(heading()).toBe('Device connected');

  await app.press('Continue');
  await app.press(/^Lindholm/);
  await enterPassword();
  await app.controls.setNetwork({ type: 'wifi', name: 'Neighbour' });
  await app.advance(40_000);
  expect(heading()).toMatch(/again: “Lindholm”$/);
  await app.controls.setNetwork({ type: 'wifi', name: 'Lindholm' });
  await app.advance(6000);
  expect(heading()).toBe(t('zeph.check-light'));
});

test('who leaves while the phone is asked for its Wi-Fi is not kept to that of the box', async () => {
  const { app, box } = await start();
  await app.press('Continue');
  await app.press('Continue');
  await visitSettings(app);
  await app.controls.joinAccessPoint({ box });
  const phone = await import('@/platform/network-info');
  const name = phone.getSSID();
  const late = () => new Promise<string>((resolve) => setTimeout(() => resolve(name), 1900));
  vi.spyOn(phone, 'getSSID').mockImplementation(late);
  await app.advance(4000);
  await app.settle(() => app.nav.pop());
  await app.advance(5000);
  expect(app.box.phone.record.isBoundToWifi).toBe(false);
});

test.each([{ isRefusing: true }, { isSilent: true }])('a box that %j fails, and can be tried again', async (how) => {
  const { app, box, heading, read } = await start();
  await app.controls.setAccessPoint({ box, ...how });
  await joinBox(app, box);
  await app.advance(3000);
  expect([heading(), (await read()).openSockets, app.box.phone.record.isBoundToWifi]).toEqual([FAILED, 0, false]);

  await app.controls.setAccessPoint({ box });
  await app.press('Or try again');
  expect(heading()).toBe(RESET);
  await joinBox(app, box);
  expect(heading()).toBe('Device connected');
});

test('one close is forgiven and only the key is asked for again, without which nothing is sent', async () => {
  const { app, box, heading, type, openNetworks, read } = await start();
  await openNetworks();
  await app.press(/^Lindholm/);
  await type('Password', HOME_PASSWORD);
  await app.controls.setAccessPoint({ box, isSilent: true });
  await app.controls.dropSocket({ box, reason: 'Stream end encountered' });
  await app.press('Connect');
  expect((await read()).frames.slice(3)).toEqual([UUIDS.networks, UUIDS.key]);
  expect(screen.getByRole('button', { name: 'Connect' }).getAttribute('aria-disabled')).toBe('true');

  await app.controls.dropSocket({ box });
  expect(heading()).toBe(FAILED);
});

test('whom an iPhone asks about the local network gets to the box once they have answered', async () => {
  const { app, box, heading } = await start({ os: 'ios' });
  await app.controls.setAccessPoint({ box, isRefusing: true });
  await joinBox(app, box);
  await app.settle(() => app.phone.appState.set('inactive'));
  await app.advance(1000);
  expect(heading()).toBe(FAILED);
  await app.controls.setAccessPoint({ box });
  await visitSettings(app);
  await app.press('Continue');
  expect(heading()).toBe(NETWORKS);
});

test('a connection that breaks fails at once', async () => {
  const { app, box, heading, openNetworks, read } = await start();
  await openNetworks();
  await app.controls.dropSocket({ box, reason: 'Connection reset', code: 1006 });
  expect([heading(), (await read()).openSockets]).toEqual([FAILED, 0]);
});

test('a password that is too long for the key is not sent, and does not count as sent', async () => {
  const { heading, sendPassword, read } = await start();
  await sendPassword('å'.repeat(60));
  expect([heading(), await read()]).toEqual([FAILED, expect.objectContaining({ attempt: undefined, openSockets: 0 })]);
});

test('frames that make no sense change nothing, and a list that never comes gives the old one back', async () => {
  const { app, box, heading, openNetworks } = await start();
  await openNetworks();
  await app.controls.setAccessPoint({ box, isSilent: true });
  await app.press('Refresh');
  for (const text of ['no JSON', 'null', '{"type":"apList","payload":7}', '{"type":"apList","payload":[null]}'])
    await app.controls.sendFrame({ box, text });
  expect([heading(), screen.queryByText('Lindholm')]).toEqual([NETWORKS, null]);
  await app.advance(5000);
  expect(screen.getByText('Lindholm')).toBeTruthy();
});

test('a person who turns the box down gets back to Bluetooth, with the socket closed and the Wi-Fi let go', async () => {
  const { app, box, read } = await start({ person: undefined });
  await joinBox(app, box);
  await app.press('This isn’t my device');
  expect([(await read()).openSockets, screen.queryByRole('button', { name: 'Back' })]).toEqual([0, null]);
  await app.press('Try again');
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), app.box.phone.record.isBoundToWifi]).toEqual(['zephOnBoarding', false]);
});

test('an attachment that fails can be asked for again, but not while it is under way', async () => {
  const { app, box, sendPassword, search } = await start();
  await sendPassword();
  await search();
  await app.controls.addFault({ match: `device/${box}/user`, status: 400, delayMs: 2000, times: 1 });
  await app.press(FOUND);
  await app.press(FOUND);
  await app.advance(2000);
  expect(app.told.filter(({ type }) => type === ONBOARDING.CONNECT_ZEPH_TO_CLOUD)).toHaveLength(1);
  screen.getByText('Something went wrong');
  await app.press(FOUND);
  expect(app.nav.getCurrentScene()).toBe('productImprovement');
});

test.each([
  [{ isBlocked: true }, 'fw-1'],
  [{ isInvitationOnly: true }, 'factory-reset-during-onboarding.select-type-heading'],
] as const)('a box that turns out to be %j is not attached, and the page says why', async (state, title) => {
  const { app, box, t, heading, sendPassword, search } = await start();
  await sendPassword();
  await search();
  if ('isInvitationOnly' in state) await app.controls.setMember({ box, person: partner.id, status: 'APPROVED' });
  await app.controls.setBoxState({ box, ...state });
  await app.press(FOUND);
  expect([app.nav.getCurrentScene(), heading()]).toEqual(['zephSoftApOnboarding', t(title, { productName: 'ulo' })]);
});

test('when iOS withholds the name of the network, the page asks for location access and offers help', async () => {
  const { app, heading } = await start({ os: 'ios' });
  await app.press('Continue');
  await app.press('Continue');
  await visitSettings(app, async () => {
    await app.controls.setPermission({ name: 'location', status: 'denied', answer: 'denied' });
    await app.controls.setNetwork({ type: 'cellular' });
  });
  expect(heading()).toBe('We need location access to continue');
  await app.press(/need help/i);
  expect(heading()).toBe('Customer support');
});

test('iOS asks for location access first, and goes on once the settings have given it', async () => {
  const { app, heading } = await start({
    os: 'ios',
    before: (controls) => controls.setPermission({ name: 'location', status: 'undetermined', answer: 'denied' }),
  });
  await app.press('Allow location access');
  expect(heading()).toBe('We need location access to continue');
  await visitSettings(app, () => app.controls.setPermission({ name: 'location', status: 'authorized' }));
  expect(heading()).toBe(RESET);
});

test.each([
  [27, 'Location access needed'],
  [26, undefined],
])('Android of level %i without location access raises the alert %s', async (apiLevel, title) => {
  const { app, heading } = await start({
    device: { apiLevel },
    before: (controls) => controls.setPermission({ name: 'location', status: 'denied', answer: 'denied' }),
  });
  expect([heading(), app.phone.alert.shown?.title]).toEqual([RESET, title]);
});
