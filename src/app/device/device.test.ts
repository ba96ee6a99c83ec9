import { screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { SWITCH_DEVICE } from '@/config/constants';
import { t } from '@/i18n/t';
import { getCurrentDeviceID, getMediaFiles, getSelectedDeviceName, getToken } from '@/store/selectors';
import { UI } from '@/store/types/app/ui';
import { owner, partner } from '../../../simulator/family';
import { finishedBy } from '../testing/introduced';
import { type Setting, startApp, type TestApp } from '../testing/startApp';

const BOOT = 'fields=boot';

async function start(setting?: Setting) {
  const app = await startApp({ photos: 3, ...setting });
  return { app, settings: app.actions.settingsActions, box: app.box.world.box };
}

test('a restart is followed by one poll until the box is back', async () => {
  const { app, settings } = await start();
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  expect(app.state.deviceReboot).toMatchObject({ rebootInProgress: true, userIdStartedReboot: owner.id });

  await app.dispatch(app.actions.session.onDevicePingedOnlineOverProxy(app.state.session.devices));
  const before = app.box.requests(BOOT).length;
  await app.advance(10_000);
  expect(app.box.requests(BOOT).length - before).toBe(5);

  await app.advance(22_000);
  expect(app.state.deviceReboot).toMatchObject({ rebootInProgress: true, rebootDone: true });
  await app.advance(6000);
  expect(app.state.deviceReboot).toMatchObject({ rebootInProgress: false, rebootDone: false });
});

test.each(['reboot', 'shutdown'] as const)(
  'who asks for a %s of a box that upgrades itself is told that it refuses, before they pull its plug',
  async (change) => {
    const { app, settings } = await start({ screens: true });
    await app.controls.reportTrouble({ key: 'migrating' });
    await app.dispatch(settings.onUpdateDeviceStatus(change));
    await app.advance(500);
    screen.getByText(t('something-went-wrong'));
  },
);

test('a restart shows also when the reply of the box is lost', async () => {
  const { app, settings } = await start({ screens: true });
  await app.controls.addFault({ match: '/sdk/v1/device', method: 'PUT', isCut: true, times: 1 });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.advance(1000);
  expect(screen.getByText('Rebooting')).toBeTruthy();
});

test.each([
  ['signs in', (app: TestApp) => app.signIn(partner)],
  [
    'comes in by the page for new accounts',
    async (app: TestApp) => {
      app.phone.signInPage = (page) => app.box.passSignIn(page, partner.email);
      await app.dispatch(app.actions.onCreateAccount.onSignUpPressed());
    },
  ],
])('the next person, who %s, is not told that their box shuts down as the last one’s did', async (_, comeIn) => {
  const { app, settings } = await start({ screens: true, state: { finishedFtue: finishedBy([partner.id]) } });
  await app.controls.addBox({ owner: partner.email });
  await app.controls.setMember({ person: partner.email, status: 'NONE' });
  const isTold = () => screen.queryByText('Shutting down') !== null;
  await app.dispatch(settings.onUpdateDeviceStatus('shutdown'));
  await app.advance(1000);
  expect(isTold()).toBe(true);
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(3000);
  await comeIn(app);
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), isTold()]).toEqual(['activity', false]);
});

test.each([
  ['ulo', 'Start sharing'],
  ['crh', 'Documents'],
  ['pvo', 'Family'],
] as const)(
  '%s: an app that was opened during a restart has all its lists once the box is back',
  async (edition, shown) => {
    const { app, settings } = await start({ edition, screens: true });
    await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
    await app.advance(10_000);
    await app.restart();
    for (const tab of ['Albums', 'Photos']) await app.press(tab, 'tab');
    await app.advance(60_000);
    expect(screen.getAllByText(shown)).toHaveLength(1);
    expect(screen.queryByText('Please try again')).toBeNull();
  },
);

test.each<[string, (app: TestApp) => unknown, (app: TestApp) => unknown, number]>([
  [
    'somebody else restarts the box',
    ({ box }) => box.world.box.reboot(new Date().toISOString()),
    (app) => app.advance(10_000),
    8000,
  ],
  [
    'the box is upgraded',
    (app) => app.controls.reportTrouble({ key: 'migrating' }),
    (app) => app.controls.reportTrouble({ key: 'none' }),
    3500,
  ],
  [
    'the relay has lost the box',
    (app) => app.controls.addFault({ match: '/sdk/', status: 503 }),
    (app) => app.controls.clearFaults({}),
    3500,
  ],
  [
    'the relay has given up on the box',
    (app) => app.controls.addFault({ match: '/sdk/', status: 504 }),
    (app) => app.controls.clearFaults({}),
    3500,
  ],
])('a new album that is looked for while %s comes as soon as it is back', async (_, begin, end, within) => {
  const { app } = await start({ screens: true });
  await app.press('Albums', 'tab');
  // A box without a change feed, which would tell of its return.
  await app.controls.addFault({ match: '/changes', status: 404 });
  await app.controls.addAlbum({ person: owner.email, name: 'Hills', photos: 3 });
  await begin(app);
  await app.advance(11_000);
  await app.dispatch(app.actions.media.onMediaRefreshAlbums());
  await app.advance(9000);
  expect(screen.queryByText('Hills')).toBeNull();
  await end(app);
  await app.advance(within);
  screen.getByText('Hills');
});

test.each([
  ['is not found by its relay', '/sdk/', 503],
  ['is too old to tell how it is', 'fields=boot', 404],
])('a box that %s is asked after ever more seldom', async (_, match, status) => {
  const { app } = await start({ screens: true });
  await app.controls.addFault({ match, status });
  await app.controls.addFault({ match: 'mediaTime', status: 503 });
  await app.dispatch(app.actions.media.onRefreshMedia());
  await app.advance(600_000);
  const before = app.box.requests(BOOT).length;
  await app.advance(600_000);
  expect(app.box.requests(BOOT).length - before).toBeLessThan(10);
});

test('who comes back after a night to a box that is still in trouble does not wait for long once it is over', async () => {
  const { app } = await start({ screens: true });
  await app.controls.addFault({ match: '/sdk/', status: 503 });
  await app.dispatch(app.actions.media.onRefreshMedia());
  await app.advance(10_000);
  await app.settle(() => app.phone.appState.set('background'));
  // Android runs no timer until the return.
  const now = performance.now.bind(performance);
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => now() + 8 * 3_600_000);
  onTestFinished(() => clock.mockRestore());
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(60_000);
  await app.controls.clearFaults({});
  const before = app.box.requests('mediaTime').length;
  await app.advance(10_000);
  expect(app.box.requests('mediaTime').length).toBeGreaterThan(before);
});

test.each(['migrating', 'recovering'] as const)(
  'an app that was opened while the box was %s has all its lists afterwards',
  async (key) => {
    const { app } = await start({ edition: 'ulo', screens: true });
    // A box without a change feed, which would tell of its return.
    await app.controls.addFault({ match: '/changes', status: 404 });
    await app.controls.reportTrouble({ key, stepProgress: 40 });
    await app.restart();
    for (const tab of ['Albums', 'Photos']) await app.press(tab, 'tab');
    await app.advance(5000);
    await app.controls.reportTrouble({ key: 'none' });
    await app.advance(130_000);
    expect(app.select(getMediaFiles)).toHaveLength(3);
    expect(screen.queryByText('Please try again')).toBeNull();
  },
);

test.each([
  ['apps', /^Tunewell/],
  ['sci', /^Choose a provider below, and your files/],
  ['dd', /^Tap “Continue”/],
] as const)('the page "%s" says that the box repairs itself, and is there afterwards', async (scene, content) => {
  const { app, settings } = await start({ screens: true });
  const { appsActions, sci } = app.actions;
  await app.controls.reportTrouble({ key: 'recovering' });
  await app.dispatch(settings.onTermsOfServiceShow(false), sci.onInfoPopupShown(), appsActions.onGetAppCatalog());
  await app.settle(() => app.nav.navToScene(scene));
  await app.advance(10_000);
  screen.getByRole('heading', { name: /recovering$/ });
  await app.controls.reportTrouble({ key: 'none' });
  await app.advance(30_000);
  screen.getByText(content);
});

test.each(['ulo', 'crh'] as const)(
  '%s: a box that is unplugged amid its upgrade is found again by whoever waits for it with the app open',
  async (edition) => {
    const { app } = await start({ edition, screens: true });
    const isAway = () => screen.queryAllByRole('heading', { name: /offline$|^Upgrading/ }).length > 0;
    await app.controls.reportTrouble({ key: 'migrating' });
    await app.dispatch(app.actions.media.onRefreshMedia());
    await app.advance(10_000);
    await app.controls.unplug({});
    await app.advance(60_000);
    expect(isAway()).toBe(true);
    await app.controls.reportTrouble({ key: 'none' });
    await app.controls.plug({});
    await app.advance(40_000);
    expect(isAway()).toBe(false);
  },
);

test('an album that a notification has opened during a restart is there once the box is back', async () => {
  const { app, settings } = await start({ screens: true });
  const id = await app.controls.addAlbum({ person: owner.email, name: 'Lake', photos: 3 });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.advance(11_000);
  const deviceId = app.select(getCurrentDeviceID);
  await app.dispatch(app.actions.onesignal.onAlbumShareModified({ deviceId, fileGroupId: id }));
  await app.advance(26_000);
  expect(screen.queryByText('Please try again')).toBeNull();
  expect(screen.getAllByText('Lake')).not.toEqual([]);
});

test('a restart that takes too long is marked, and a 503 meanwhile does not end the poll', async () => {
  const { app, settings } = await start();
  const time = new Date(Date.now() - 85_000).toISOString();
  app.box.answer(BOOT, { boot: { type: 'reboot', time } });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.advance(4000);
  expect(app.state.deviceReboot.rebootTimedOut).toBe(false);
  await app.advance(2000);
  expect(app.state.deviceReboot.rebootTimedOut).toBe(true);

  await app.controls.clearFaults({});
  await app.controls.addFault({ match: BOOT, status: 503, times: 4 });
  await app.advance(40_000);
  expect(app.state.deviceReboot).toMatchObject({ rebootInProgress: false, rebootTimedOut: false });
});

test('whoever waits for a box that hangs in its restart is told what to do', async () => {
  const { app, settings } = await start({ screens: true });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.advance(1000);
  await app.controls.addFault({ match: BOOT, isCut: true });
  // An ordinary restart takes some minutes.
  await app.advance(180_000);
  expect(screen.queryByText(/taking longer than expected/)).toBeNull();
  vi.setSystemTime(Date.now() + 480_000);
  await app.advance(20_000);
  screen.getByText(/taking longer than expected/);
});

test.each(['crh', 'ulo'] as const)(
  '%s: a box that the owner restarts is not called offline when the cloud has lost touch with it',
  async (edition) => {
    const { app, settings } = await start({ edition, screens: true });
    await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
    await app.advance(5000);
    await app.controls.unplug({});
    const isCalled = (state: RegExp) => screen.queryAllByRole('heading', { name: state }).length > 0;
    const expectRestart = () => expect([isCalled(/^Rebooting$/), isCalled(/offline/)]).toEqual([true, false]);
    for (let minutes = 0; minutes < 2; minutes++) {
      await app.advance(60_000);
      expectRestart();
    }
    await app.restart();
    await app.advance(15_000);
    expectRestart();

    await app.controls.setHardware({ restartTime: 1 });
    await app.controls.plug({});
    await app.advance(20_000);
    expect([isCalled(/^Rebooting$/), isCalled(/offline/), !!getMediaFiles(app.state)]).toEqual([false, false, true]);

    await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
    await app.controls.unplug({});
    await app.advance(60_000);
    vi.setSystemTime(Date.now() + 600_000);
    await app.advance(20_000);
    expect(isCalled(/offline/)).toBe(true);
  },
);

test('nobody is told to unplug a box that repairs its database after a restart', async () => {
  const { app, settings } = await start({ screens: true });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.advance(1000);
  await app.controls.reportTrouble({ key: 'recovering' });
  const begun = screen.getByText(/^Your device is rebooting.* started on/).textContent ?? '';
  vi.setSystemTime(Date.now() + 660_000);
  await app.advance(20_000);
  screen.getByText('Rebooting');
  screen.getByText(begun);
  expect(screen.queryByText(/taking longer than expected/)).toBeNull();
});

test.each(['without a word', 'and says so'])(
  'nobody is told to unplug a box that restarts once more after a long upgrade %s, nor to look for its plug',
  async (how) => {
    const { app, box, settings } = await start({ screens: true });
    await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
    await app.advance(1000);
    await app.controls.reportTrouble({ key: 'migrating' });
    for (let minutes = 0; minutes < 15; minutes++) await app.advance(60_000);
    const expectPatience = async () => {
      for (let seconds = 0; seconds < 60; seconds += 5) {
        await app.advance(5000);
        expect(screen.queryByText(/taking longer than expected/)).toBeNull();
        expect(screen.queryByRole('heading', { name: /offline/ })).toBeNull();
      }
    };
    if (how === 'and says so') {
      await app.controls.setHardware({ restartTime: 240_000 });
      await app.controls.reportTrouble({ key: 'none' });
      box.reboot(new Date().toISOString());
      await expectPatience();
    }
    await app.controls.unplug({});
    await expectPatience();
    await app.controls.reportTrouble({ key: 'none' });
    await app.controls.plug({});
    await expectPatience();
    screen.getByText('Documents');
  },
);

test('a box that loses its power in the upgrade after its restart is called offline in the end', async () => {
  const { app, settings } = await start({ screens: true });
  await app.controls.setNetwork({ type: 'cellular' });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.controls.reportTrouble({ key: 'migrating' });
  await app.advance(130_000);
  await app.controls.unplug({});
  for (let minutes = 0; minutes < 12; minutes++) await app.advance(60_000);
  screen.getByRole('heading', { name: /offline/ });
});

test.each([-3_600_000, 3_600_000])(
  'nobody is told to unplug a box at once, nor never, because a clock is %i ms off',
  async (off) => {
    const { app, settings } = await start({ screens: true });
    app.box.answer(BOOT, { boot: { type: 'reboot', time: new Date(Date.now() + off).toISOString() } });
    await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
    await app.advance(80_000);
    expect(screen.queryByText(/taking longer than expected/)).toBeNull();
    await app.advance(20_000);
    screen.getByText(/taking longer than expected/);
  },
);

test('nobody is told to unplug a box that was back while the app was left, whatever answers the phone misses', async () => {
  const { app, settings } = await start({ screens: true });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.advance(6000);
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 660_000);
  await app.controls.addFault({ match: BOOT, isCut: true, times: 2 });
  await app.settle(() => app.phone.appState.set('active'));
  for (let seconds = 0; seconds < 8; seconds++) {
    await app.advance(1000);
    expect(screen.queryByText(/taking longer than expected/)).toBeNull();
  }
  expect(app.state.deviceReboot.rebootDone).toBe(true);
});

test('nor in the morning, while the token that has run out cannot be renewed', async () => {
  const { app, settings } = await start({ screens: true });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.advance(1000);
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.controls.expireTokens();
  await app.controls.addFault({ match: '/oauth/token', status: 503, times: 1 });
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(28_000);
  expect(screen.queryByText(/taking longer than expected/)).toBeNull();
});

test.each([
  ['closed', 5],
  ['left', 5],
  ['closed', 120],
])('a restart is no news the next day, when the app was %s after %i s', async (how, seconds) => {
  const { app, settings } = await start({ screens: true });
  await app.controls.setHardware({ restartTime: 300_000 });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.advance(seconds * 1000);
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 36_000_000);
  if (how === 'closed') await app.restart();
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(3000);
  expect(screen.queryByText(/reboot/i)).toBeNull();
});

test('a box that refuses to say whether it restarts is asked once a minute after a while', async () => {
  const { app } = await start();
  await app.controls.addFault({ match: BOOT, status: 500 });
  await app.restart();
  await app.advance(100_000);
  const before = app.box.requests(BOOT).length;
  await app.advance(600_000);
  expect(app.box.requests(BOOT).length - before).toBe(10);
});

test('a box that was shut down before the app was closed can be given another Wi-Fi', async () => {
  const { app, settings, box } = await start({ edition: 'ulo', screens: true });
  await app.dispatch(settings.onUpdateDeviceStatus('shutdown'));
  await app.advance(2000);
  vi.setSystemTime(Date.now() + 60_000);
  await app.restart();
  await app.advance(15_000);
  await app.settle(() => app.nav.navToScene('settings'));
  await app.press(`Open the settings for ${box.name}`);
  expect(app.phone.alert.shown?.title).toBe('Switch to another network');
});

test('a box that has not come back from a restart can be given another Wi-Fi by whoever opens the app later', async () => {
  const { app, settings, box } = await start({ edition: 'ulo', screens: true });
  await app.dispatch(settings.onUpdateDeviceStatus('reboot'));
  await app.advance(1000);
  await app.controls.unplug({});
  vi.setSystemTime(Date.now() + 660_000);
  await app.restart();
  await app.advance(40_000);
  const before = app.box.requests(BOOT).length;
  await app.advance(60_000);
  expect(app.box.requests(BOOT).length - before).toBe(6);
  await app.settle(() => app.nav.navToScene('settings'));
  await app.press(`Open the settings for ${box.name}`);
  expect(app.phone.alert.shown?.title).toBe('Switch to another network');
});

test('a box that shuts down is followed until the registry calls it offline', async () => {
  const { app, settings } = await start();
  await app.dispatch(settings.onUpdateDeviceStatus('shutdown'));
  expect(app.state.deviceReboot.shuttingDown).toBe(true);
  await app.advance(30_000);
  expect(app.state.deviceReboot.shuttingDown).toBe(false);
});

test('troubleshooting switches the box off, gives up after two minutes, and succeeds once the box answers', async () => {
  const { app, settings, box } = await start({ edition: 'ulo' });
  await app.dispatch(settings.onTroubleshootingShutDownDevice());
  await app.advance(17_000);
  expect(box.isPlugged).toBe(false);
  expect(app.state.settings.troubleShooting.shutDownDevice).toBe(true);

  await app.dispatch(settings.onTroubleShootingPingZephStart());
  await app.advance(127_000);
  expect(app.state.settings.troubleShooting).toMatchObject({ timeoutReached: true, pingDeviceSuccess: false });

  await app.dispatch(settings.onTroubleShootingPingZephStart());
  await app.controls.plug({});
  await app.advance(14_000);
  expect(app.state.settings.troubleShooting).toMatchObject({ pingDeviceSuccess: true, troubleShootingComplete: true });
});

async function readUsers(app: TestApp) {
  await app.dispatch(app.actions.settingsActions.onRefreshUsersRequested());
  expect(app.state.settings.deviceUsers.showSpinner).toBe(false);
  return app.state.settings.deviceUsers.deviceUsers;
}

test('renaming and removing act on the current box, whichever was last chosen in the settings', async () => {
  const { app, settings, box } = await start();
  await app.dispatch(settings.selectDevice({ deviceId: 'another-box' }, app.state.session.user));
  await app.dispatch(settings.onUpdateDeviceName('Attic'));
  expect([box.name, app.select(getSelectedDeviceName)]).toEqual(['Attic', 'Attic']);

  const users = await readUsers(app);
  const jonas = users.find(({ userId }) => userId === partner.id);
  expect(jonas).toMatchObject({ user_metadata: { first_name: 'Jonas' }, storageUsed: expect.any(Number) });

  await app.controls.addFault({ match: `/user/${partner.id}`, status: 500, times: 1 });
  await app.dispatch(settings.onRemoveUserFromDevice(jonas as never));
  expect(app.state.settings.deviceUsers.deviceUsers).toContainEqual(jonas);
  await app.dispatch(settings.onRemoveUserFromDevice(jonas as never));
  expect(app.state.settings.deviceUsers.deviceUsers).not.toContainEqual(jonas);
  expect(box.admits(partner.id)).toBe(false);
});

test('each of two people whose removal fails is on the list again, though it cannot be read', async () => {
  const { app, settings } = await start({ before: ({ box }) => box.controls.addNeighbours({}) });
  const before = await readUsers(app);
  await app.controls.addFault({ match: '/user', status: 503, delayMs: 1000 });
  await app.dispatch(...before.slice(1).map((user) => settings.onRemoveUserFromDevice(user)));
  await app.advance(60_000);
  const { deviceUsers } = app.state.settings.deviceUsers;
  expect(deviceUsers.map(({ userId }) => userId).sort()).toEqual(before.map(({ userId }) => userId).sort());
});

test('the feed names a person once whose removal fails, though it was read meanwhile and cannot be again', async () => {
  const { app, settings } = await start({ edition: 'ulo' });
  const [user] = (await readUsers(app)).filter(({ userId }) => userId === partner.id);
  const readFeed = () => app.dispatch(app.actions.familyTab.onRefreshFamilyTab({ isManualRefresh: false }));
  const named = () => app.state.familyTab.posts.deviceUsersArray.map(({ user_id }) => user_id).sort();
  await readFeed();
  const before = named();
  await app.controls.addFault({ match: '/user', method: 'DELETE', status: 503, delayMs: 4000 });
  if (user) await app.dispatch(settings.onRemoveUserFromDevice(user));
  await readFeed();
  await app.controls.addFault({ match: '/user', status: 503 });
  await app.advance(60_000);
  expect(named()).toEqual(before);
});

test.each(['', 'mirror'] as const)(
  'erasing the box (mode "%s") signs out, but not when it is refused',
  async (mode) => {
    const { app, settings, box } = await start();
    const { getCameraBackUpToIds, setCameraBackUpToStorage } = await import('@/storage/cameraBackup');
    await setCameraBackUpToStorage(owner.id, box.id);
    await app.dispatch(app.actions.backupActions.onSetBackupToDevice({ deviceId: box.id }));
    await app.controls.addFault({ match: '/sdk/v1/device', method: mode ? 'PUT' : 'DELETE', status: 500, times: 1 });
    await app.dispatch(settings.onFactoryResetDevice(mode));
    expect(app.select(getToken)).toBeTruthy();

    await app.dispatch(settings.onFactoryResetDevice(mode));
    await app.advance(1000);
    expect(app.select(getToken)).toBeUndefined();
    expect(await getCameraBackUpToIds(owner.id)).not.toMatchObject({ deviceId: box.id });
    expect(box.admits(owner.id)).toBe(false);
  },
);

test.each([
  ['', true, { method: 'DELETE', isCut: true }],
  ['mirror', true, { method: 'PUT', isCut: true }],
  ['', false, { method: 'DELETE', status: 502 }],
  ['', false, { status: 500 }],
] as const)('a box (mode "%s") whose reply is lost counts as erased if it was: %s', async (mode, wasErased, fault) => {
  const { app, settings, box } = await start({ screens: true });
  await app.controls.addFault({ match: '/sdk/v1/device', ...fault });
  await app.dispatch(settings.onFactoryResetDevice(mode));
  await app.advance(1000);
  expect(box.admits(owner.id)).toBe(!wasErased);
  expect(!!app.select(getToken)).toBe(!wasErased);
  expect(!!screen.queryByText(t('factory-reset-errored'))).toBe(!wasErased);
});

test.each([
  [true, 503],
  [false, 502],
  [false, undefined],
])(
  'nobody is told to restart a box that erases itself without an answer, whether the registry soon knows (%s) or not, and the relay says %s',
  async (isKnown, status) => {
    const { app, settings, box } = await start({ screens: true });
    if (status) await app.controls.addFault({ match: '/sdk/', status });
    else await app.controls.unplug({});
    await app.dispatch(settings.onFactoryResetDevice(''));
    const told = new Set<string>();
    for (let seconds = 0; seconds < 80; seconds++) {
      await app.advance(1000);
      if (isKnown && seconds === 15) box.members.clear();
      for (const text of [t('factory-reset-errored'), t('something-went-wrong')])
        if (screen.queryByText(text)) told.add(text);
    }
    expect([[...told], !!app.select(getToken)]).toEqual(isKnown ? [[], false] : [[t('something-went-wrong')], true]);
  },
);

test('a box that keeps its details to itself raises an alert, unless it is changing its Wi-Fi', async () => {
  const { app, settings } = await start();
  await app.controls.addFault({ match: 'fields=wifi', status: 500 });
  await app.dispatch(app.actions.session.onUpdateWifiName('Garden'));
  await app.advance(2000);
  expect(app.box.requests('fields=wifi')).toHaveLength(1);
  expect(app.phone.alert.shown).toBeUndefined();

  await app.dispatch(settings.onUpdateDeviceDetailedSettings());
  expect(app.phone.alert.shown?.buttons).toHaveLength(1);
});

test.each([
  ['crh', false, SWITCH_DEVICE.DIALOG],
  ['pvo', false, SWITCH_DEVICE.DONE],
  ['crh', true, SWITCH_DEVICE.DONE],
] as const)('in %s a switch of box (to its page: %s) spins, then ends in phase %s', async (edition, toPage, end) => {
  const { app, settings, box } = await start({ edition });
  const phases = () => app.told.filter(({ type }) => type === UI.DEVICE_SWITCHED).map(({ payload }) => payload);
  await app.dispatch(settings.switchDevice({ deviceId: box.id }, toPage));
  await app.advance(toPage ? 7900 : 5900);
  expect(phases()).toEqual([SWITCH_DEVICE.SPINNER]);
  await app.advance(100);
  expect(phases()).toEqual([SWITCH_DEVICE.SPINNER, end]);
  expect(app.nav.getCurrentScene() === 'device').toBe(toPage);
});

test('nobody is told that they are connected to a box that keeps silent', async () => {
  const { app, settings } = await start();
  const { id: deviceId } = await app.controls.addBox({ name: 'Cabin' });
  await app.dispatch(app.actions.session.onUpdateDevicesStatus());
  await app.controls.addFault({ match: deviceId, isSilent: true });
  await app.dispatch(settings.switchDevice({ deviceId }));
  await app.advance(11_500);
  expect(app.state.ui.deviceSwitched).toBe(SWITCH_DEVICE.DONE);
});

test('each box that the person owns has its own agreement follow the account, and none follows no answer', async () => {
  const { app, settings, box } = await start({
    before: ({ box }) =>
      Promise.all([box.controls.addBox({ owner: owner.id }), box.controls.addBox({ owner: partner.id })]),
  });
  const patched = () => app.box.requests('/device/v1/agreement/').map(({ address }) => address.split('pip-')[1]);
  expect(new Set(app.box.requests('/agreement').map(({ address }) => address)).size).toBe(2);
  expect(patched()).toEqual([]);

  await app.dispatch(settings.onPipToggled());
  const owned = app.state.session.devices.filter(({ ownerAccess }) => ownerAccess).map(({ deviceId }) => deviceId);
  expect(owned).toContain(box.id);
  expect(patched()).toEqual(owned);
  expect(app.phone.transfers.calls).toContainEqual(['toggleSumoLogEnabled', true]);

  await app.restart();
  expect(app.state.settings.pip.accepted).toBe(true);
  expect(patched()).toHaveLength(2);

  await app.controls.setConsent({ person: owner.id, accepted: false });
  await app.restart();
  expect(patched()).toEqual([...owned, ...owned]);
});
