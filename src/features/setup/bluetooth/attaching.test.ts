import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startWifiSetUp } from '@/app/testing/starts/startWifiSetUp';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { owner } from '../../../../simulator/family';

const GETTING_READY = 'Getting ready';

/** The box has just come online, and gives these answers before its id. */
async function startOnline(answers: readonly string[] = [], setting: Parameters<typeof startWifiSetUp>[0] = {}) {
  const setUp = await startWifiSetUp(setting);
  const { app, box } = setUp;
  if (setting.person) await app.settle(() => app.nav.navToScene('zephOnBoarding', { fromSettings: true }));
  await app.controls.scriptReads({ box, characteristic: 'id', answers: answers.map((answer) => [answer]) });
  await setUp.join();
  const count = (type: string) => app.told.filter((action) => action.type === type).length;
  return { ...setUp, count };
}

test('a box that says "connected" again and again is attached once, as a further box of its owner', async () => {
  const { app, box, count } = await startOnline(['0001', '0000'], { person: owner });
  await app.controls.notifyConnection({ box });
  await app.advance(2000);
  expect(screen.getByText('Setting up for first use…')).toBeTruthy();
  await app.controls.notifyConnection({ box });
  await app.advance(2000);
  expect(screen.getByText('Adding your account to your ulo…')).toBeTruthy();
  await app.advance(6000);
  expect([count(ONBOARDING.CONNECT_ZEPH_TO_CLOUD), app.nav.getCurrentScene()]).toEqual([1, 'productImprovement']);
  expect(app.state.onboarding.attachedDevice.deviceId).toBe(box);
});

test.each([
  [['0010', '0010', '0010'], /reaching the internet through “Lindholm”/, 'Switch Wi-Fi'],
  [['0010', '0010', '0011', '0011', '0011'], /trouble reaching our servers/, 'Contact support'],
  [['an-id-without-code'], /^Try again later/, 'Contact support'],
])('the answers %j end on the retry screen, which offers one retry', async (answers, text, exit) => {
  const { app, heading, count } = await startOnline([...answers, ...answers]);
  await app.advance(answers.length * 2000);
  expect([screen.getByText(text), count(ONBOARDING.SEND_DEVICE_LOGS)]).toEqual([expect.anything(), 1]);

  await app.press('Try again');
  await app.advance((answers.length - 1) * 2000);
  expect([screen.getByText(text), screen.queryByRole('button', { name: 'Try again' })]).toEqual([
    expect.anything(),
    null,
  ]);
  await app.press(exit);
  expect(heading()).toBe(exit === 'Switch Wi-Fi' ? 'Now connect your ulo to Wi-Fi' : 'Customer support');
});

test('a box that does not get ready is asked for its logs after one minute, and given up after two', async () => {
  const { app, heading, count } = await startOnline(Array(70).fill('0001'));
  await app.advance(59_000);
  expect(count(ONBOARDING.SEND_DEVICE_LOGS)).toBe(0);
  await app.advance(60_000);
  expect([heading(), count(ONBOARDING.SEND_DEVICE_LOGS)]).toEqual([GETTING_READY, 1]);
  await app.advance(4000);
  expect([heading(), count(ONBOARDING.SEND_DEVICE_LOGS)]).toEqual(['Something went wrong', 1]);
});

test('the screen stays on while there is only to wait, and no longer', async () => {
  const held = new Set();
  const request = async () => {
    const lock = { release: async () => void held.delete(lock) };
    return held.add(lock) && lock;
  };
  Object.assign(navigator, { wakeLock: { request } });
  const { app, heading, connect, enterPassword } = await startWifiSetUp({
    before: (controls, box) => controls.scriptReads({ box, characteristic: 'id', answers: Array(70).fill(['0001']) }),
  });
  const seen: unknown[] = [];
  const look = () => seen.push([heading(), held.size]);
  await app.advance(1000);
  look();
  await connect();
  look();
  await app.press(/^Lindholm/);
  await enterPassword();
  look();
  await app.advance(100_000);
  look();
  await app.advance(30_000);
  look();
  expect(seen).toEqual([
    ['Searching for your ulo…', 1],
    ['Now connect your ulo to Wi-Fi', 0],
    ['Connecting to Wi-Fi…', 1],
    [GETTING_READY, 1],
    ['Something went wrong', 0],
  ]);
});

test.each([
  ['android', 'hold', 'Connect over Wi-Fi'],
  ['ios', 'hold', undefined],
  ['ios', 'fail', 'Let’s try again'],
] as const)('on %s a read of the id that is made to %s raises the alert %s', async (os, mishap, title) => {
  const { app } = await startOnline([], { os });
  await app.controls.addRadioFault({ operation: 'read', characteristic: 'id', mishap });
  await app.advance(22_000);
  expect(app.phone.alert.shown?.title).toBe(title);
  if (os === 'ios') return;
  await app.settle(() => app.phone.alert.press('OK'));
  expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['zephSoftApOnboarding', undefined]);
});

test.each([
  [1, 'productImprovement'],
  [2, 'zephOnBoarding'],
])('an attach that fails %i times is tried once more', async (times, scene) => {
  const { app, box, heading } = await startOnline();
  await app.controls.addFault({ match: box, status: 400, times });
  await app.advance(2000);
  expect(screen.getByText(/trouble reaching our servers/)).toBeTruthy();
  expect(screen.getAllByText('Something went wrong')).toHaveLength(1);
  await app.press('Try again');
  expect(app.nav.getCurrentScene()).toBe(scene);
  if (times > 1) expect(heading()).toBe('Something went wrong');
});

test.each([
  ['succeeds', undefined, 'productImprovement', undefined],
  ['fails', 400, 'zephOnBoarding', 'Let’s try again'],
])(
  'a box that lets go while it is being attached is not missed before that ends, and that %s',
  async (_, status, scene, title) => {
    const { app, box, heading } = await startOnline();
    await app.controls.addFault({ match: `/device/v2/device/${box}`, delayMs: 8000, status });
    await app.advance(3000);
    await app.controls.dropLink({ box });
    expect([heading(), app.phone.alert.shown]).toEqual([GETTING_READY, undefined]);
    await app.advance(9000);
    expect([app.nav.getCurrentScene(), app.phone.alert.shown?.title]).toEqual([scene, title]);
    if (!status) return;
    await app.settle(() => app.phone.alert.press('Search again'));
    await app.advance(16_000);
    expect(heading()).toBe('We found your ulo');
  },
);

test('a box whose firmware takes no owner shows that, and no alert when it lets go', async () => {
  const { app, box, heading } = await startOnline();
  await app.controls.setBoxState({ box, isBlocked: true });
  await app.advance(2000);
  const { t } = await import('@/i18n/t');
  await app.controls.dropLink({ box });
  expect([heading(), app.phone.alert.shown]).toEqual([t('fw-1'), undefined]);
  await app.press('Sign out');
  await app.advance(3000);
  expect(app.nav.getCurrentScene()).toBe('landing');
});

test('a box that is online already is asked for no network, and may turn out to be somebody else’s', async () => {
  const { app, heading, connect } = await startWifiSetUp({
    async before(controls, box) {
      await controls.unplug({ box });
      await controls.setPeripheral({ isAdvertising: true });
      await controls.setBoxState({ isInvitationOnly: true });
    },
  });
  await connect();
  expect(heading()).toBe('Wi-Fi connected');
  await app.advance(2000);
  const { t } = await import('@/i18n/t');
  await app.controls.dropLink();
  expect(heading()).toBe(t('factory-reset-during-onboarding.select-type-heading', { productName: 'ulo' }));
  expect(app.phone.alert.shown).toBeUndefined();
});
