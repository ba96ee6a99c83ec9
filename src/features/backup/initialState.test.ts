/*
 * Runs the whole app against a simulated phone and box, and checks what becomes of the camera
 * backup after sign-ins, restarts, sign-outs, refused permissions and a full storage. A test lays
 * out stored choices and permissions, starts the app, and lets enough time pass for its delayed
 * questions to come up. It then compares what the store believes with the last call made to the
 * phone's transfers, since the two are set by separate steps and can drift apart. A restart within
 * a test shows whether a result rests on storage or only on memory.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { type Setting, startApp, type TestApp } from '@/app/testing/startApp';
import { t } from '@/i18n/t';
import { getAutoBackupSettings, getUseCellDataSettings } from '@/store/selectors';
import { owner } from '../../../simulator/family';
import type { PhoneRecord } from '../../../simulator/phones/record';

/** Long enough for all that follows a sign-in. */
const SETTLED = 20_000;

/**
 * Each key holds a list of the ids of those who have it switched on, so several people can share
 * one phone.
 */
const IS_ON = { camera_auto_backup: [owner.id], use_cell_data: [owner.id] };
/**
 * The second element maps a person to their place. A bare box id stands for its root folder: the
 * tests expect it to reach the transfers as 'crh-box-0001' with 'root'.
 */
const TARGET = { camera_auto_backup_to: [{}, { [owner.id]: 'crh-box-0001' }] };
const ALLOWED = { permissions: { photo: 'authorized', media_location: 'authorized' } } as const;

async function signIn(stored: object, changes: Partial<PhoneRecord>, setting?: Setting) {
  const app = await startApp({
    ...setting,
    // This comes after the spread, so a `before` given in `setting` would be replaced. Values pass
    // through JSON.stringify, so tests hand over plain objects.
    before({ box, phone }) {
      for (const [key, value] of Object.entries(stored)) phone.storage.set(key, JSON.stringify(value));
      return box.controls.setPhone({ changes });
    },
  });
  // The questions after a sign-in wait 5000 ms, well within these 20 000, so an offer is already
  // on the screen when this returns.
  await app.advance(SETTLED);
  return app;
}

async function startAgain(app: TestApp) {
  await app.restart();
  await app.advance(SETTLED);
}

/**
 * Gives the arguments of the latest call without its name. Undefined means that the call was never
 * made, which the tests keep apart from a call with false.
 */
const last = (app: TestApp, name: string) => app.phone.transfers.calls.findLast(([call]) => call === name)?.slice(1);

test.each([
  ['android', [['/DCIM']], undefined],
  ['ios', undefined, [true]],
] as const)('%s: a backup that was on goes on as it was chosen', async (os, folders, cellular) => {
  // Both folders must stay in the state, but only the one with a path may reach the transfers: ''
  // is dropped, which leaves ['/DCIM']. On iOS no folders are handed over at all, while the
  // cellular switch is told there and not on Android.
  const chosen = { storage1: [{ title: 'Camera', path: '/DCIM' }], storage2: [{ title: 'Gone', path: '' }] };
  const app = await signIn({ ...IS_ON, ...TARGET, camera_auto_backup_folders: { [owner.id]: chosen } }, ALLOWED, {
    os,
  });
  expect(last(app, 'setAutoBackupDeviceId')).toEqual(['crh-box-0001', 'root']);
  expect(last(app, 'toggleCameraRollBackup')).toEqual([true]);
  expect(last(app, 'setAutoBackupFolders')).toEqual(folders);
  expect(last(app, 'toggleUseCellularDataForBackup')).toEqual(cellular);
  expect(app.state.settings).toMatchObject({ cameraAutoBackup: true, cameraAutoBackupFolders: chosen });
});

test.each([
  ['', 'authorized'],
  [', though they are asked about the places in their photos until it does', 'undetermined'],
] as const)('who switches the backup on before the app knows their box has one there%s', async (_, places) => {
  const app = await startApp({
    screens: true,
    async before({ box }) {
      await box.controls.setPhone({ changes: { permissions: { ...ALLOWED.permissions, media_location: places } } });
      // Holding back the answer for five seconds keeps the list of boxes empty while the switch is
      // pressed. The place can then be chosen only by choosePlaceOnceKnown, which waits for the
      // list and takes the current box with its root folder.
      await box.controls.addFault({ match: '/device/v1/user/', delayMs: 5000 });
    },
  });
  await app.restart();
  await app.press('Menu');
  await app.press('Turn auto backup ON', 'switch');
  expect(app.state.session.devices).toEqual([]);
  await app.advance(SETTLED);
  if (places === 'undetermined') await app.settle(() => app.phone.alert.press('OK'));
  const situation = () => [app.select(getAutoBackupSettings), last(app, 'setAutoBackupDeviceId')];
  expect(situation()).toEqual([true, [app.box.world.box.id, 'root']]);
  // The same result after a restart shows that the place was stored, and not merely held in the
  // state.
  await startAgain(app);
  expect(situation()).toEqual([true, [app.box.world.box.id, 'root']]);
});

test('a sign-out during the question about places leaves the backup off for whoever signs in next', async () => {
  const app = await startApp({
    screens: true,
    // The permission for places is left out on purpose, so that its question is still open when
    // the person signs out.
    before: ({ box }) => box.controls.setPhone({ changes: { permissions: { photo: 'authorized' } } }),
  });
  await app.press('Menu');
  await app.press('Turn auto backup ON', 'switch');
  expect(app.phone.alert.shown?.title).toBe(t('media-location'));
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(SETTLED);
  expect(app.nav.getCurrentScene()).toBe('landing');
  await app.signIn();
  await app.advance(SETTLED);
  expect([app.select(getAutoBackupSettings), last(app, 'toggleCameraRollBackup')]).toEqual([false, [false]]);
});

test.each([
  ['crh', 'menu'],
  ['pvo', 'menu'],
  ['crh', 'offer'],
] as const)(
  'so does one while the phone itself asks for the photos: %s, after a yes in the %s',
  async (edition, way) => {
    const app = await startApp({ edition, screens: true });
    const { permissions } = await import('@/platform/permissions');
    let allow = () => {};
    // Stays pending until `allow` is called, like a system question that nobody has answered yet.
    // That leaves room for the sign-out in between.
    const answer = new Promise<'authorized'>((resolve) => {
      allow = () => resolve('authorized');
    });
    vi.spyOn(permissions, 'request').mockImplementation(async (name) => (name === 'photo' ? answer : 'denied'));
    if (way === 'menu') {
      await app.press('Menu');
      await app.press('Turn auto backup ON', 'switch');
    } else {
      await app.advance(SETTLED);
      await app.settle(() => app.phone.alert.press(t('ftue.start-backup')));
    }
    await app.dispatch(app.actions.session.onLogout());
    await app.advance(SETTLED);
    // The permission is really granted before the answer arrives, so a check of the status would
    // let the backup start. After the offer, what stops it is that askForPhotos compares the user
    // from before the question with the one after it.
    await app.controls.setPermission({ name: 'photo', status: 'authorized' });
    await app.settle(allow);
    expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['landing', undefined]);
    // Null and not false: nobody is signed in, so the state of the backup is unknown.
    expect([app.select(getAutoBackupSettings), last(app, 'toggleCameraRollBackup')]).toEqual([null, [false]]);
  },
);

test("somebody else's backup is not this person's", async () => {
  // The owner is missing from the first list, so their backup counts as off. As the photos are
  // allowed, no offer is made; the backup is switched off and cellular data with it, which takes
  // the owner's id out of the second list and leaves ["other"].
  const app = await signIn({ camera_auto_backup: ['other'], use_cell_data: ['other', owner.id] }, ALLOWED);
  expect(last(app, 'toggleCameraRollBackup')).toEqual([false]);
  expect(app.select(getAutoBackupSettings)).toBe(false);
  expect(app.phone.storage.get('use_cell_data')).toBe('["other"]');
});

test.each([
  ['authorized', true],
  ['denied', false],
] as const)('a backup that has lost its permission asks again: %s', async (photo, isOn) => {
  // The stored switch is on but the phone says denied, so the app has to ask, and
  // `permissionAnswers` is what the person replies. A new refusal also removes their id from
  // storage; a yes resumes the backup at its old place.
  const phone = {
    permissions: { photo: 'denied', media_location: 'authorized' },
    permissionAnswers: { photo },
  } as const;
  const app = await signIn({ ...IS_ON, ...TARGET }, phone);
  expect(last(app, 'toggleCameraRollBackup')).toEqual([isOn]);
  expect(app.phone.storage.get('camera_auto_backup')?.includes(owner.id)).toBe(isOn);
});

// offerBackup stops once the count reaches MAX_OFFERS, which is 2. The sign-in makes the first
// offer, the next start the second, and the third start must stay silent, so the count has to
// outlive a restart.
test('Android offers the backup twice', async () => {
  const app = await signIn({}, { permissions: { media_location: 'authorized' } });
  await app.settle(() => app.phone.alert.press(t('import.dismiss-import')));
  await startAgain(app);
  await app.settle(() => app.phone.alert.press(t('import.dismiss-import')));
  await startAgain(app);
  expect(app.phone.alert.shown).toBeUndefined();
});

// The last column is what the transfers are told. On pvo without a known place startOfferedBackup
// falls back to startAutoBackup, which reports the backup as off and opens the page without
// calling the transfers, hence undefined.
test.each([
  ['ulo', 'has a backup', [true]],
  ['crh', 'has a backup to the selected box', [true]],
  ['pvo', 'has to choose a share', undefined],
] as const)('%s: who accepts the offer %s', async (edition, _, switched) => {
  const app = await signIn({}, { permissions: { media_location: 'authorized' } }, { edition });
  await app.settle(() => app.phone.alert.press(t('ftue.start-backup')));
  expect([app.nav.getCurrentScene(), last(app, 'toggleCameraRollBackup')]).toEqual(['backup', switched]);
  expect(last(app, 'setAutoBackupDeviceId')).toEqual(switched && [app.box.world.box.id, 'root']);
});

test('who accepts the offer and has chosen a place before has a backup there, also after the next start', async () => {
  // The photo permission is missing, so the offer comes up. That branch returns before the step
  // that switches cellular data off, which is why the stored choice for it is still there when the
  // person says yes.
  const app = await signIn({ ...TARGET, use_cell_data: [owner.id] }, { permissions: { media_location: 'authorized' } });
  await app.settle(() => app.phone.alert.press(t('ftue.start-backup')));
  const situation = () => [
    app.select(getAutoBackupSettings),
    app.select(getUseCellDataSettings),
    last(app, 'setAutoBackupDeviceId'),
  ];
  expect(situation()).toEqual([true, true, [app.box.world.box.id, 'root']]);
  await startAgain(app);
  expect(situation()).toEqual([true, true, [app.box.world.box.id, 'root']]);
});

test('who accepts the offer, and has to allow the photos in the phone’s settings, comes back to a backup', async () => {
  // Authorized for some photos only does not count as allowed: askForPhotos answers 'denied' and
  // shows the alert that leads to the settings. Its onAllowed dispatches the permission check once
  // more, and the backup starts from there.
  const phone = {
    permissions: { photo: 'authorized', media_location: 'authorized' },
    sharesOnlySomePhotos: true,
  } as const;
  const app = await signIn(TARGET, phone, { screens: true });
  await app.settle(() => app.phone.alert.press(t('ftue.start-backup')));
  await app.settle(() => app.phone.alert.press(t('go-to-settings')));
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.setPhone({ changes: { sharesOnlySomePhotos: false } });
  await app.settle(() => app.phone.appState.set('active'));
  expect([app.select(getAutoBackupSettings), last(app, 'toggleCameraRollBackup')]).toEqual([true, [true]]);
});

// The wish for a backup has to survive the end of the app, but not for long: after one minute it
// is still honoured, after sixty it has lapsed.
test.each([
  ['at once', 60_000, true],
  ['an hour later', 3_600_000, false],
] as const)(
  'who allows all photos in the settings of an iPhone, which ends the app, and returns %s',
  async (_, ms, isOn) => {
    const phone = { permissions: { photo: 'authorized' }, sharesOnlySomePhotos: true } as const;
    const app = await signIn({}, phone, { os: 'ios', screens: true });
    await app.press('Menu');
    await app.press('Turn auto backup ON', 'switch');
    // Some they have allowed already.
    expect(app.phone.alert.shown?.message).toContain('all your photos');
    await app.settle(() => app.phone.alert.press(t('go-to-settings')));
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.setPhone({ changes: { sharesOnlySomePhotos: false } });
    // The clock moves while the app is in the background, so the new start sees the wish as that
    // old.
    vi.setSystemTime(Date.now() + ms);
    await app.restart();
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(SETTLED);
    expect([app.select(getAutoBackupSettings), last(app, 'toggleCameraRollBackup')]).toEqual([isOn, [isOn]]);
    // One more start must not change the outcome: a backup that came from the wish has been
    // stored, and a lapsed wish does not come back.
    await startAgain(app);
    expect(app.select(getAutoBackupSettings)).toBe(isOn);
  },
);

test('whoever has taken their photos away from an iPhone’s backup is told, and has it back with them', async () => {
  const phone = { permissions: { photo: 'denied' }, permissionAnswers: { photo: 'denied' } } as const;
  const app = await signIn({ ...IS_ON, ...TARGET }, phone, { os: 'ios', screens: true });
  expect([app.phone.alert.shown?.title, app.select(getAutoBackupSettings)]).toEqual([t('photo-access-needed'), false]);
  await app.settle(() => app.phone.alert.press(t('go-to-settings')));
  await app.settle(() => app.phone.appState.set('background'));
  // By now the refusal has switched the stored backup off, so IS_ON no longer helps. The backup
  // returns because the wish noted on the way to the settings is found at the next start, together
  // with the allowed photos.
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.restart();
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(SETTLED);
  expect([app.select(getAutoBackupSettings), last(app, 'toggleCameraRollBackup')]).toEqual([true, [true]]);
});

test('who has just said no to the question of a new iPhone hears no more of it', async () => {
  // Unlike in the test before, no `permissions` are set: the phone has yet to ask, and the refusal
  // is fresh. An alert right after it would put the same question twice.
  const phone = { permissionAnswers: { photo: 'denied' } } as const;
  const app = await signIn({ ...IS_ON, ...TARGET }, phone, { os: 'ios' });
  expect([app.phone.alert.shown, app.select(getAutoBackupSettings)]).toEqual([undefined, false]);
});

test('on pvo they are asked again for the share, as an earlier one may be other people’s', async () => {
  const phone = { permissions: { photo: 'authorized' }, sharesOnlySomePhotos: true } as const;
  // The long form of a place, with a folder of its own besides the box. Although it can be read,
  // the test expects the backup page and a backup that is still off.
  const place = { deviceId: 'pvo-box-0001', rootId: 'earlier' };
  const app = await signIn({ camera_auto_backup_to: [{}, { [owner.id]: place }] }, phone, {
    edition: 'pvo',
    os: 'ios',
    screens: true,
  });
  await app.press('Menu');
  await app.press('Turn auto backup ON', 'switch');
  await app.settle(() => app.phone.alert.press(t('go-to-settings')));
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.setPhone({ changes: { sharesOnlySomePhotos: false } });
  await app.restart();
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(SETTLED);
  expect([app.nav.getCurrentScene(), last(app, 'toggleCameraRollBackup')]).toEqual(['backup', [false]]);
});

// At 0 ms the delayed questions have not begun, so the menu depends on tellWhatIsOff, which
// reports the backup as off before the wait. After 20 000 ms the second offer is up and has to be
// dismissed first.
test.each([0, SETTLED])(
  'who has refused the backup reads in the menu that it is off, %i ms after a start',
  async (ms) => {
    const app = await signIn({}, { permissions: { media_location: 'authorized' } }, { screens: true });
    await app.settle(() => app.phone.alert.press(t('import.dismiss-import')));
    await app.restart();
    await app.advance(ms);
    if (app.phone.alert.shown) await app.settle(() => app.phone.alert.press(t('import.dismiss-import')));
    await app.press('Menu');
    // This is a check too, as getByRole throws if there is no such switch.
    screen.getByRole('switch', { name: 'Turn auto backup ON' });
    expect(screen.queryByText(/^Preparing/)).toBeNull();
  },
);

test('refused notifications are brought up again after thirty days', async () => {
  const app = await signIn({}, { ...ALLOWED, permissionAnswers: { notification: 'denied' } });
  await startAgain(app);
  expect(app.phone.alert.shown).toBeUndefined();

  // A day has 86 400 000 ms, so this is 31 days on, just past the thirty. The restart before it
  // shows that nothing is asked sooner.
  vi.setSystemTime(Date.now() + 31 * 86_400_000);
  await startAgain(app);
  await app.settle(() => app.phone.alert.press(t('go-to-settings')));
  expect(await app.controls.readReports({ kind: 'settings' })).toEqual(['app']);
});

test('a choice that the phone has no room for is told, and holds after a restart once there is some', async () => {
  const app = await signIn({}, ALLOWED);
  const { onAutoBackupSet, onSetAutoBackupFolder, onSetBackupToDevice } = app.actions.backupActions;
  const write = app.phone.storage.set;
  // From here on every write fails, so the choices made below live only in memory.
  app.phone.storage.set = () => {
    throw new Error('No space left');
  };
  await app.dispatch(onSetBackupToDevice({ deviceId: 'crh-box-0001' }), onAutoBackupSet(true));
  await app.dispatch(onSetAutoBackupFolder('storage1', 'Chats', '/Chats'));
  expect(app.toasts().at(-1)).toBe(t('storage-is-full'));
  const atWork = () => [
    app.select(getAutoBackupSettings),
    ...['toggleCameraRollBackup', 'setAutoBackupDeviceId', 'setAutoBackupFolders'].map((name) => last(app, name)),
  ];
  const chosen = [true, [true], ['crh-box-0001', 'root'], [['/Chats']]];
  // The box goes away and comes back while storage still holds nothing of the new choices. What
  // was chosen last must win over what can be read.
  await app.controls.unplug({});
  await app.dispatch(app.actions.session.onUpdateDevicesStatus());
  await app.advance(10_500);
  await app.controls.plug({});
  await app.advance(SETTLED);
  expect(atWork()).toEqual(chosen);
  // The stored notifications have found no room either.
  app.takeErrors();
  // There is room again. No choice is repeated: the waiting ones must reach storage by themselves
  // within the next 40 000 ms, and the restart then drops whatever was only in memory.
  app.phone.storage.set = write;
  await app.advance(2 * SETTLED);

  await startAgain(app);
  expect(atWork()).toEqual(chosen);
});

test('a full phone is not told anew whenever the box is back, though nothing was chosen', async () => {
  const app = await signIn({ ...IS_ON, ...TARGET }, ALLOWED);
  const told = app.toasts;
  app.phone.storage.set = () => {
    throw new Error('No space left');
  };
  // A place that is read back and told as a new choice would be stored anew, fail here and raise
  // the toast. getCameraAutoBackupToInitState prevents that by comparing it with the state first.
  await app.dispatch(app.actions.session.onDevicePingedOnlineOverProxy(app.state.session.devices));
  await app.advance(SETTLED);
  expect(told()).toEqual([]);
  app.takeErrors();
});

test('a folder that the phone has no room to note is backed up all the same, and noted once there is some', async () => {
  const app = await signIn({ ...IS_ON, ...TARGET }, ALLOWED);
  const write = app.phone.storage.set;
  app.phone.storage.set = () => {
    throw new Error('No space left');
  };
  await app.dispatch(app.actions.backupActions.onSetAutoBackupFolder('storage1', 'Chats', '/Chats'));
  // The transfers have the folder although the write failed, so the backup does not depend on
  // storage.
  expect(last(app, 'setAutoBackupFolders')).toEqual([['/Chats']]);
  expect(app.toasts().at(-1)).toBe(t('storage-is-full'));
  app.phone.storage.set = write;
  await app.advance(2 * SETTLED);
  expect(app.phone.storage.get('camera_auto_backup_folders')).toContain('/Chats');
});

test.each(['camera_auto_backup', 'camera_auto_backup_to'])(
  'who has a "%s" that cannot be read switches the backup on by hand, and nothing is lost before',
  async (key) => {
    // Through JSON.stringify this becomes "torn" with its quotes: it parses, but is neither the
    // list nor the pair that belongs there.
    const app = await signIn({ ...IS_ON, ...TARGET, [key]: 'torn' }, ALLOWED, { screens: true });
    const stored = () =>
      ['camera_auto_backup', 'camera_auto_backup_to', 'use_cell_data'].map((each) => app.phone.storage.get(each));
    const before = stored();
    await startAgain(app);
    // A start must not overwrite what it cannot read, or the choices of others on this phone would
    // go with it.
    expect(stored()).toEqual(before);
    // With an unreadable place the switch still reads as on, so startAutoBackup finds nowhere to
    // send the photos and opens this page. With an unreadable switch it does not open.
    if (app.nav.getCurrentScene() === 'backup') await app.press('Back');

    await app.press('Menu');
    expect(screen.queryByText(/^Preparing/)).toBeNull();
    await app.settle(() => fireEvent.click(screen.getByRole('switch', { name: 'Turn auto backup ON' })));
    await app.advance(1000);
    await startAgain(app);
    expect([app.select(getAutoBackupSettings), last(app, 'toggleCameraRollBackup')]).toEqual([true, [true]]);
  },
);
