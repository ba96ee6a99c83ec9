import { screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { getSelectedDeviceFirmwareVersion } from '@/store/selectors';
import { partner } from '../../../simulator/family';
import { type Facts, nextMove } from './rules';

const CARD = /out of date/;

const startOld = (setting: Setting = {}, version = '2.8.5') =>
  startApp({ photos: 4, ...setting, before: ({ box }) => box.controls.setHardware({ apiVersion: version }) });

test.each<[string, Setting, boolean]>([
  ['2.8.5', {}, true],
  ['', { edition: 'ulo' }, true],
  ['2.9', {}, false],
  ['2.8.5', { edition: 'pvo' }, false],
  ['2.8.5', { person: partner }, false],
])('the card for version "%s" with %j', async (version, setting, isShown) => {
  const app = await startOld(setting, version);
  expect(app.state.firmwareUpgrade.firmwareUpgradeNeededModalVisible).toBe(isShown);
});

test('the card goes once the box has been updated, also after a restart of the app', async () => {
  const app = await startOld({ screens: true });
  screen.getByText(CARD);
  await app.controls.setHardware({ apiVersion: '9.7.0' });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  expect(screen.queryByText(CARD)).toBeNull();
  await app.restart();
  await app.advance(2000);
  expect(screen.queryByText(CARD)).toBeNull();
});

test.each(['crh', 'ulo'] as const)(
  '%s: who reads that their box upgrades itself, and must keep its power, is not offered an update that has it unplugged',
  async (edition) => {
    const app = await startOld({ edition, screens: true });
    screen.getByText(CARD);
    await app.controls.reportTrouble({ key: 'migrating' });
    await app.advance(20_000);
    screen.getByText(/do not unplug/);
    expect(screen.queryByText(CARD)).toBeNull();
    await app.controls.reportTrouble({ key: 'none' });
    await app.advance(70_000);
    screen.getByText(CARD);
  },
);

test.each([
  ['at once', 0],
  ['half a minute late', 30_000],
])(
  'who watches their box upgrade itself is not asked to update it then, though the registry learns of it %s',
  async (_, late) => {
    const app = await startOld({ screens: true });
    await app.controls.reportTrouble({ key: 'migrating' });
    await app.advance(20_000);
    await app.controls.reportTrouble({ key: 'none' });
    await app.advance(late);
    await app.controls.setHardware({ apiVersion: '9.7.0' });
    await app.advance(70_000);
    expect(screen.queryByText(CARD)).toBeNull();
  },
);

test.each([
  ['from the page of files', false],
  ['from the update helper', true],
])('whoever comes back to a box that was updated meanwhile is not asked to update it, %s', async (_, isHelped) => {
  const app = await startOld({ screens: true });
  if (isHelped) await app.press(CARD);
  await app.advance(130_000);
  await app.settle(() => app.phone.appState.set('background'));
  screen.getByText(CARD);
  await app.controls.setHardware({ apiVersion: '9.7.0' });
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(2000);
  if (isHelped) await app.press('Later');
  expect(screen.queryByText(CARD)).toBeNull();
});

test('the log collector hears once that the card has come up, and not at each return and each look at the helper', async () => {
  const app = await startOld({ screens: true });
  await app.advance(60_000);
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(60_000);
  await app.press(CARD);
  await app.press('Later');
  await app.advance(60_000);
  screen.getByText(CARD);
  const sent = app.box.requests('/collector/logs').map(({ body }) => String(body));
  expect(sent.join().split('showFuhBanner')).toHaveLength(2);
});

test('a firmware that is published without a version is newer than the one on the box', async () => {
  const app = await startApp({ screens: true, photos: 4 });
  await app.controls.offerFirmware();
  await app.restart();
  screen.getByText(CARD);
  await app.controls.setUpdateStep({ status: 'updateOk' });
  await app.restart();
  await app.advance(2000);
  expect([app.select(getSelectedDeviceFirmwareVersion), screen.queryByText(CARD)]).toEqual(['10.6.0-104', null]);
});

test('a box is enrolled once after the sign-in, and again when that is asked for', async () => {
  const app = await startApp({ edition: 'ulo', photos: 4 });
  const enrolments = () => app.box.requests('/ota').filter(({ method }) => method === 'POST').length;
  await app.advance(11_000);
  await app.restart();
  await app.advance(11_000);
  expect(enrolments()).toBe(1);
  await app.dispatch(app.actions.settingsActions.onAddDevicesToOtaBucket());
  expect(enrolments()).toBe(2);
});

describe('the page for a status', () => {
  const READING: Facts = {
    otaDetailsSpinner: true,
    otaStatus: undefined,
    deviceNotFound: false,
    deviceStorage: { capacity: 6e9, used: 0 },
    availableStorage: '',
    isDeviceCloudConnected: true,
    isDeviceOtaDetailsRequest: false,
  };
  test.each<[Partial<Facts>, string, string?]>([
    [{}, 'checkDeviceScreen'],
    [{ otaStatus: 'updateOk', isDeviceCloudConnected: false }, 'checkDeviceScreen'],
    [{ otaStatus: 'updateOk' }, 'deviceIsUpdatingScreen'],
    [{ otaStatus: 'updateReboot' }, 'rebootRequiredScreen'],
    [{ otaStatus: 'unzipFail' }, 'rebootRequiredScreen'],
    [{ otaStatus: 'updateFail' }, 'rebootRequiredScreen', 'downloadFail'],
    [{ otaStatus: 'updateFail', deviceStorage: { capacity: 6e9, used: 1e9 } }, 'notEnoughSpaceScreen'],
    [{ otaStatus: 'downloadFail', deviceStorage: { capacity: 6e9 } }, 'notEnoughSpaceScreen'],
    [{ otaStatus: 'downloadFail', deviceStorage: null }, 'customerSupportScreen'],
    [{ otaStatus: 'unheardOf' as never }, 'customerSupportScreen'],
  ])('%j', (facts, page, report?) => {
    const now = { ...READING, otaDetailsSpinner: false, ...facts };
    const move = nextMove(READING, now, { screen: 'updateYourDeviceScreen', wasMissed: false });
    expect([move?.screen, move?.report]).toEqual([page, report]);
  });
});

describe('the helper', () => {
  async function openHelper() {
    const app = await startOld({ screens: true });
    await app.controls.setUpdateStep({ status: 'rebootPending', sentVersion: '9.7.0' });
    await app.press(CARD);
    return app;
  }
  const heading = (name: string | RegExp) => screen.getByRole('heading', { name });

  async function confirmRestart() {
    const app = await openHelper();
    for (const name of ['Let’s start', 'Continue']) await app.press(name);
    await app.settle(() => app.phone.alert.press('YES, I’M SURE'));
    return app;
  }

  test('asks about the light when the box stays away, and gives up the second time', async () => {
    const app = await confirmRestart();
    await app.controls.addFault({ match: `/device/v1/device/${app.state.session.currentDeviceID}`, status: 404 });
    // In leaps, or every frame of the spinner would be drawn.
    const wait = async (pauses: number) => {
      for (let left = pauses; left > 0; left--) await app.settle(() => vi.advanceTimersByTime(10_000));
    };
    await wait(3);
    heading(/^Searching/);
    await wait(1);
    await app.press('Steady light');
    await wait(4);
    heading(/^Can’t find/);
    await app.press('Continue later');
    expect(screen.queryByRole('dialog')).toBeNull();
    screen.getByText(CARD);
  });

  test('leads to support when the restart has changed nothing', async () => {
    const app = await confirmRestart();
    await app.advance(10_000);
    await app.press('Or try again later');
    expect(app.state.firmwareUpgrade).toMatchObject({ showFwUpdateHelper: null, otaStatusDetails: null });
  });

  test('sends nobody to support whose box the restart has updated', async () => {
    const app = await confirmRestart();
    await app.controls.setUpdateStep({ status: 'updateOk' });
    await app.controls.setHardware({ apiVersion: '9.7.0' });
    await app.advance(10_000);
    heading('Update in progress');
    await app.press('Done');
    expect(screen.queryByText(CARD)).toBeNull();
  });

  test('asks to make room though the full box is slow to tell its storage', async () => {
    const app = await startApp({
      screens: true,
      async before({ box: { controls } }) {
        await controls.setHardware({ apiVersion: '2.8.5', capacity: 6e9, used: 5e9 });
        await controls.addFault({ match: '/sdk/v1/device', delayMs: 3000 });
      },
    });
    await app.controls.setUpdateStep({ status: 'downloadFail', sentVersion: '9.7.0' });
    await app.press(CARD);
    await app.press('Let’s start');
    await app.advance(6000);
    heading('Not enough space');
  });

  test('closes when the status cannot be read, and goes on after a reply without one', async () => {
    const app = await openHelper();
    await app.controls.addFault({ match: '/ota/v1/device', status: 404, times: 1 });
    await app.press('Let’s start');
    await app.controls.addFault({ match: '/ota/v1/device', status: 200, body: {} });
    for (const name of [CARD, 'Let’s start']) await app.press(name);
    heading('Is your device on?');
  });

  test('offers no update by itself after a restart of the app, and does not wait for a read that is no more', async () => {
    const app = await openHelper();
    await app.controls.addFault({ match: '/ota/v1/device', isSilent: true, times: 1 });
    await app.press('Let’s start');
    await app.restart();
    expect(screen.queryByRole('dialog')).toBeNull();
    for (const name of [CARD, 'Let’s start']) await app.press(name);
    heading('Restart needed');
  });
});

test('a failed download has the storage read again, and a status is reported with the version that was sent', async () => {
  const app = await startOld();
  const { firmware } = app.actions;
  await app.controls.setUpdateStep({ status: 'unzipFail', sentVersion: '9.7.0' });
  const reads = () => app.box.requests().filter(({ headers }) => headers.msgid?.includes('STORAGE_CAPACITY')).length;
  const before = reads();
  await app.dispatch(firmware.onGetDeviceInfoById());
  expect(reads()).toBe(before + 1);
  await app.dispatch(firmware.onChangeDeviceOtaStatus('downloadFail'));
  const [report] = app.box.requests('/ota/v1/status');
  expect(JSON.parse(String(report?.body))).toEqual({ status: 'downloadFail', toVersion: '9.7.0' });
});

test('a switch to another box ends the watch and the read, and raises no card there', async () => {
  const app = await startOld();
  const { id } = await app.controls.addBox({ photos: 1 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.controls.addFault({ match: '/ota/v1/device', delayMs: 1000, status: 404 });
  await app.dispatch(app.actions.firmware.onGetDeviceInfoById());
  await app.dispatch(app.actions.firmware.onPingDeviceInfoById());
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: id }));
  await app.advance(45_000);
  expect(app.state.firmwareUpgrade).toMatchObject({ firmwareUpgradeNeededModalVisible: false, deviceNotFound: null });
});

test('the family’s page has both cards, and that for the app stays away once it is closed', async () => {
  const app = await startOld({ edition: 'ulo', screens: true });
  await app.dispatch(app.actions.forceUpdate.onToggleUpdateCardVisible(true));
  screen.getByText(/^A new version/);
  await app.press('Cancel');
  expect(screen.queryByText(/^A new version/)).toBeNull();
  await app.press(CARD);
  screen.getByRole('heading', { name: 'Update your device' });
});

test('the helper waits beneath the lock, also for whoever presses "Back" there', async () => {
  const app = await startOld({ screens: true });
  await app.press(CARD);
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  await app.pressBack();
  await app.settle(() => app.phone.appState.set('active'));
  await app.settle(app.nav.unlock);
  screen.getByRole('heading', { name: 'Update your device' });
  await app.pressBack();
  expect(screen.queryByRole('heading', { name: 'Update your device' })).toBeNull();
});
