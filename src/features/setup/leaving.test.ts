import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { joinBox } from '@/app/testing/starts/accessPoint';
import { startWifiSetUp } from '@/app/testing/starts/startWifiSetUp';
import { owner, partner } from '../../../simulator/family';
import { HOME_PASSWORD } from '../../../simulator/wifi/station';

const NETWORKS = 'Now connect your ulo to Wi-Fi';
const SUPPORT = 'Customer support';

type Started = Awaited<ReturnType<typeof startWifiSetUp>>;

/** The owner adds a further box from the settings. */
async function addBox(setting: Parameters<typeof startWifiSetUp>[0] = {}) {
  const setUp = await startWifiSetUp({ person: owner, ...setting });
  await setUp.app.settle(() => setUp.app.nav.navToScene('settings'));
  await setUp.app.settle(() => setUp.app.nav.navToScene('zephOnBoarding', { fromSettings: true }));
  return setUp;
}

const steps: [step: string, reach: (setUp: Started) => unknown][] = [
  ['the search', () => {}],
  ['the box that was found', ({ scan }) => scan()],
  ['the list of networks', ({ connect }) => connect()],
  [
    'the wait for the box to join',
    ({ connect, app, enterPassword }) =>
      connect()
        .then(() => app.press(/^Lindholm/))
        .then(() => enterPassword()),
  ],
  ['the wait for the box to get ready', ({ join, app }) => join().then(() => app.advance(1000))],
  ['the missing network', ({ app }) => app.controls.setNetwork({ type: 'none' }).then(() => app.advance(3000))],
];

test.each(steps)('the set-up of a further box can be left at %s, and lets the box go', async (_, reach) => {
  const setUp = await addBox();
  const { app, box } = setUp;
  await reach(setUp);
  await app.press('Back');
  expect(app.nav.getCurrentScene()).toBe('settings');
  await app.advance(60_000);
  expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['settings', undefined]);
  expect((await app.controls.readPeripheral({ box })).isConnected).toBe(false);
});

test('it can be left by the phone’s button too, which first closes the form of a network', async () => {
  const { app, heading, connect } = await addBox();
  await connect();
  await app.press(/^Lindholm/);
  await app.pressBack();
  expect(heading()).toBe(NETWORKS);
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('settings');
});

test('it can be left on the box’s own Wi-Fi, which the phone lets go', async () => {
  const { app, box, heading } = await addBox();
  await app.settle(() => app.nav.navToScene('zephSoftApOnboarding'));
  await app.advance(500);
  await joinBox(app, box);
  await app.press('Continue');
  expect(heading()).toBe(NETWORKS);
  await app.press('Back');
  expect(app.nav.getCurrentScene()).toBe('settings');
  expect([(await app.controls.readAccessPoint({ box })).openSockets, app.box.phone.record.isBoundToWifi]).toEqual([
    0,
    false,
  ]);
});

test('a further box that takes only invited people leads back to the settings', async () => {
  const setUp = await addBox({
    async before(controls, box) {
      await controls.setMember({ box, person: partner.id, status: 'APPROVED' });
      await controls.setBoxState({ box, isInvitationOnly: true });
    },
  });
  const { app, join, heading } = setUp;
  await join();
  await app.advance(6000);
  expect(heading()).toMatch(/^Are you/);
  await app.press(/^No, /);
  await app.press('Back');
  await app.press('Back');
  expect(app.nav.getCurrentScene()).toBe('settings');
});

test.each(['Bluetooth', 'its own Wi-Fi'])(
  'over %s somebody without a box gets from the networks to support, and signs out',
  async (way) => {
    const { app, box, heading, connect } = await startWifiSetUp();
    if (way === 'Bluetooth') await connect();
    else {
      await app.settle(() => app.nav.navToScene('zephSoftApOnboarding'));
      await app.advance(500);
      await joinBox(app, box);
      await app.press('Continue');
    }
    expect(heading()).toBe(NETWORKS);
    await app.press('Back');
    expect([heading(), screen.queryByRole('button', { name: 'Back' })]).toEqual([SUPPORT, null]);
    if (way !== 'Bluetooth') await app.controls.setNetwork({ type: 'wifi' });
    await app.press('Sign out');
    await app.advance(3000);
    expect(app.nav.getCurrentScene()).toBe('landing');
  },
);

test('without a network and without a box no back button ends the step that waits beneath', async () => {
  const { app, heading, connect, type } = await startWifiSetUp();
  await connect();
  await app.press(/^Lindholm/);
  await type('Password', HOME_PASSWORD);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  expect(heading()).toBe('Connection problems');
  expect(screen.queryByRole('button', { name: 'Back' })).toBeNull();
  await app.pressBack();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(3000);
  expect(screen.getByLabelText<HTMLInputElement>('Password').value).toBe(HOME_PASSWORD);
});

test('a box that is attached after all is listed, and draws the person nowhere', async () => {
  const { app, box, join } = await addBox();
  await app.controls.addFault({ match: `device/${box}/user`, delayMs: 5000 });
  await join();
  await app.advance(3500);
  await app.press('Back');
  await app.advance(10_000);
  expect(app.nav.getCurrentScene()).toBe('settings');
  await app.dispatch(app.actions.session.onUpdateDevicesStatus());
  expect(screen.getByText('ulo 2')).toBeTruthy();
});

test('a sign-out that the app does by itself lets the box go too', async () => {
  const { app, box, connect } = await startWifiSetUp();
  await connect();
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(3000);
  expect((await app.controls.readPeripheral({ box })).isConnected).toBe(false);
});

test.each([
  [0, 'productImprovement', 'How we use it'],
  [1, 'zephOnBoarding', 'Something went wrong'],
])(
  'a request for the first box that is answered meanwhile leaves the second its end (%i failures)',
  async (times, scene, title) => {
    const { app, box, join, heading } = await addBox();
    if (times) await app.controls.addFault({ match: box, status: 400, times });
    await join();
    await app.settle(() => app.nav.navToScene('userApproval', { user: null }));
    await app.advance(10_000);
    expect(app.nav.getCurrentScene()).toBe('userApproval');
    await app.settle(() => app.nav.pop());
    await app.advance(1000);
    expect([app.nav.getCurrentScene(), heading()]).toEqual([scene, title]);
  },
);

test('a box that is lost beneath a question about the first one is looked for once that is answered', async () => {
  const { app, box, connect, enterPassword, heading } = await addBox();
  await connect();
  await app.press(/^Lindholm/);
  await enterPassword();
  await app.settle(() => app.nav.navToScene('userApproval', { user: null }));
  await app.controls.dropLink({ box });
  await app.advance(1000);
  await app.settle(() => app.nav.pop());
  await app.advance(1000);
  expect([heading(), app.phone.alert.shown]).toEqual(['Searching for your ulo…', undefined]);
});
