import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { partner } from '../../../../simulator/family';

const WIZARD = 'zephWifiTroubleshooting';
const WAITING = /Waiting for your ulo/;

const has = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
const button = (name: string) => screen.queryByRole('button', { name });

async function start(setting?: Setting) {
  const app = await startApp({ edition: 'ulo', screens: true, photos: 0, ...setting });
  await app.settle(() => app.nav.navToScene('zephWifiInfo'));
  const press = async (...names: string[]) => {
    for (const name of names) await app.press(name);
  };
  async function shutDown() {
    await press('Troubleshooting', 'Get started', 'Shut down');
    await app.advance(16_000);
    expect([has(/^shutting down…/i), button('Next')]).toEqual([true, null]);
    await app.advance(1000);
  }
  return { app, press, shutDown, passAdvice: () => press('Next', 'Next', 'Next', 'Next') };
}

test('levels are cut and not rounded, and a record may lack any part', async () => {
  await startApp({ edition: 'ulo', person: null, photos: 0 });
  const { bandOf, describeLevel, shownLevel, wifiLevelLabel } = await import('./level');
  const cases = [
    [undefined, '', '(0 out of 1.0)'],
    [0.05, '', 'Weak (0.0 out of 1.0)'],
    [0.59, 'Weak', 'Weak (0.5 out of 1.0)'],
    [0.6, 'Good', 'Good (0.6 out of 1.0)'],
    [0.89, 'Good', 'Good (0.8 out of 1.0)'],
    [0.99, 'Great', 'Great (0.9 out of 1.0)'],
    [1, 'Great', 'Great (1.0 out of 1.0)'],
  ] as const;
  for (const [signalLevel, ...texts] of cases) {
    expect([wifiLevelLabel(shownLevel({ signalLevel })), describeLevel({ signalLevel })]).toEqual(texts);
  }
  expect([undefined, { frequency: 4000 }, { frequency: '5180' }].map(bandOf)).toEqual(['2.4 GHz', '2.4 GHz', '5 GHz']);
});

test('a member sees the values and refreshes them, but cannot shut the box down', async () => {
  const { app, press } = await start({ person: partner });
  expect([has('Great'), button('Troubleshooting')]).toEqual([true, null]);
  await press('Advanced information');
  await app.controls.setHardware({ signal: 35, frequency: 2412 });
  await press('Refresh');
  expect(['Weak (0.3 out of 1.0)', '2.4 GHz', '-75 dBm'].map(has)).toEqual([true, true, true]);

  // A run that was given up leaves the box marked as off.
  await app.dispatch(app.actions.settingsActions.onTroubleshootingDeviceTurnedOff());
  await app.settle(() => app.nav.navToScene(WIZARD));
  await press('Get started', 'Shut down');
  expect([button('Shut down')?.ariaDisabled, has(/^shutting down…/i)]).toEqual(['true', false]);
});

test('the wizard ends well, and the next one waits for the box again and comes to the light', async () => {
  const { app, press, shutDown, passAdvice } = await start();
  await shutDown();
  await app.controls.setHardware({ signal: 45 });
  await passAdvice();
  expect(has(WAITING)).toBe(true);
  await app.controls.plug({});
  await app.advance(7000);
  expect(has(/is now: Weak$/)).toBe(true);
  await press('OK');
  expect(app.nav.getCurrentScene()).toBe('zephWifiInfo');

  await shutDown();
  await passAdvice();
  await app.advance(119_000);
  expect(has(WAITING)).toBe(true);
  await app.advance(8000);
  await app.press(/blinking/i);
  await press('Back');
  await app.press('Steady light');
  expect(has(WAITING)).toBe(true);

  await app.controls.setHardware({ signal: 40 });
  await app.controls.plug({});
  await app.advance(7000);
  expect(has(/didn’t go quite right/)).toBe(true);
  await press('Later');
  expect(app.nav.getCurrentScene()).toBe('zephWifiInfo');
});

test.each([
  ['refuses to shut down', { status: 500, times: 1 }],
  ['upgrades itself', { method: undefined, status: 503, body: { key: 'migrating' } }],
  ['repairs its database', { method: undefined, status: 503, body: { key: 'recovering' } }],
  ['does not hear that it is to shut down', { isSilent: true, times: 2 }],
  ['is out of reach like everything else', { match: '/', method: undefined, isSilent: true }],
])('a box that %s is not called off, and can be asked again', async (_, fault) => {
  const { app, press, shutDown } = await start();
  await app.controls.addFault({ match: '/sdk/v1/device', method: 'PUT', ...fault });
  await press('Troubleshooting', 'Get started', 'Shut down');
  await app.advance(30_000);
  expect([has(/^shutting down…/i), has('Something went wrong'), button('Next')]).toEqual([false, false, null]);
  await app.controls.clearFaults();
  await press('Back', 'Back');
  await shutDown();
  expect(button('Next')).not.toBeNull();
});

test('a box that has left its address at home is shut down over the relay before it is called off', async () => {
  const { app, press } = await start();
  await app.controls.addFault({ match: '/name/', isSilent: true });
  await press('Troubleshooting', 'Get started', 'Shut down');
  await app.advance(23_000);
  expect([button('Next') !== null, app.box.world.box.isPlugged]).toEqual([true, false]);
});

test('a run that was given up leads to support and back, and the next wizard still shuts the box down', async () => {
  const { app, press, shutDown, passAdvice } = await start();
  await shutDown();
  await passAdvice();
  await app.advance(127_000);
  await app.press(/need help/i);
  expect(app.nav.getCurrentScene()).toBe('contactSupport');
  // The settings are not open, as after a notification.
  await press('Back');
  expect(app.nav.getCurrentScene()).toBe('zephWifiInfo');

  await app.controls.plug({});
  await shutDown();
  expect(app.box.requests('/sdk/v1/device').filter(({ method }) => method === 'PUT')).toHaveLength(2);
});

test('the wizard for a box that has gone does not shut down the next one', async () => {
  const { app, press } = await start();
  await app.controls.addBox({ name: 'Cabin' });
  await press('Troubleshooting', 'Get started');
  // Another phone of the owner has erased it.
  app.box.world.box.members.clear();
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(3000);
  expect([app.nav.getCurrentScene(), button('Shut down')]).toEqual(['activity', null]);
});
