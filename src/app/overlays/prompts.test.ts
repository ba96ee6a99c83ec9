/*
 * Checks, against a simulated phone, when alerts and sheets show, what their buttons set off, and
 * what becomes of them when the app is locked, goes to the background, changes box or signs out.
 * Each case gets a fresh app from `start`, steers it through its controls and then reads what is
 * on show, which scene is current and which actions were told. Time moves only where a case
 * advances it, so the waits have to cover the delays in the overlay watchers. The later groups go
 * through the permission questions and the built-in menus, which rest on the same alerts and
 * sheets.
 */
import { describe, expect, it, vi } from 'vitest';
import { t } from '@/i18n/t';
import type { PermissionStatus } from '@/platform/permissions/types';
import { SESSION } from '@/store/types/app/session';
import { IMAGE_PICKER } from '@/store/types/content/uploads';
import { type Setting, startApp } from '../testing/startApp';

/**
 * The prompt modules are imported here, after `startApp` has settled, and not at the top. A static
 * import would load them before the app has started with its setting.
 */
async function start(setting?: Setting) {
  const app = await startApp(setting);
  const own = {
    ...(await import('@/components/prompts/showAlert')),
    ...(await import('@/components/prompts/showOverflowSheet')),
    ...(await import('@/components/prompts/permissionSteps')),
  };
  // `alert` and `sheet` are taken out as objects, so that a later `alert.shown` reads what is on
  // show at that moment. Taking out `shown` itself would freeze its first value.
  const { alert, sheet } = app.phone;
  // Opens a built-in sheet and picks the option by its visible text, both within one `settle`, so
  // that the work the option starts is given time as well.
  const choose = (kind: 'actionSheet' | 'accountPage', option: string) =>
    app.settle(() => {
      own.showOverflowSheet(kind);
      sheet.choose(option);
    });
  // Compares the type alone, whatever the payload, and looks through the whole list. It answers
  // whether something was told, not when or how often.
  const wasTold = (type: string) => app.told.some((told) => told.type === type);
  return { app, alert, sheet, choose, wasTold, ...own };
}

describe('alerts', () => {
  it('choose their buttons, and decode their texts', async () => {
    const { alert, showAlert } = await start();
    // The plain alert has both buttons, and `noCancelButton` leaves OK alone. The third case sets
    // the same flag, yet its cancel action and label together bring the button back, and 'Later'
    // comes out in capitals.
    const cases = [
      [{}, ['CANCEL', 'OK']],
      [{ noCancelButton: true }, ['OK']],
      [{ noCancelButton: true, cancelAction() {}, cancelButtonLabel: 'Later' }, ['LATER', 'OK']],
    ] as const;
    for (const [options, labels] of cases) {
      // The texts hold two named entities and a numeric one. As `toMatchObject` also compares the
      // length of an array, a button too many fails the case just as a missing one does.
      showAlert({ title: 'Tom &amp; Zo&euml;', message: 'It&#39;s', ...options });
      expect(alert.shown).toMatchObject({
        title: 'Tom & Zoë',
        message: "It's",
        buttons: labels.map((text) => ({ text })),
      });
      alert.press('OK');
    }
  });

  it("that are pressed over the lock are asked again once it has gone, except for the lock screen's own", async () => {
    const { app, alert, showAlert, alertMediaLocationPermission } = await start();
    const [action, signOut] = [vi.fn(), vi.fn()];
    showAlert({ title: 'Delete?', action });
    showAlert({ action: signOut, passcodeSignOutAction: true });
    // The promise is kept and not awaited here, because it settles only when its alert is
    // answered. An await at this point would hang, with the lock not even up.
    const answer = alertMediaLocationPermission();
    await app.settle(() => app.nav.navToScene('passcodeVerify'));
    // Three alerts are pressed away over the lock. Only the one marked `passcodeSignOutAction` may
    // act, which gives the counts 0 and 1. The others have to return after the unlock with their
    // actions still to run.
    while (alert.shown) alert.press('OK');
    expect([action, signOut].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);

    await app.settle(app.nav.unlock);
    expect(alert.shown).toMatchObject({ title: 'Delete?' });
    while (alert.shown) alert.press('OK');
    expect(action).toHaveBeenCalledOnce();
    expect(await answer).toBe(true);
  });

  it.each(['android', 'ios'] as const)('on %s wait for the unlock, one at a time, and never pile up', async (os) => {
    const { app, alert, showAlert } = await start({ os });
    await app.settle(() => app.nav.navToScene('passcodeVerify'));
    const actions = [vi.fn(), vi.fn(), vi.fn()];
    // Three alerts with the same title differ only in their action. One of them is shown in the
    // end, and it carries the latest action: the counts are 0, 0 and 1.
    for (const action of actions) showAlert({ title: 'Offline', action });
    showAlert({ title: 'Turn on the backup?' });
    expect(alert.shown).toBeUndefined();

    await app.settle(app.nav.unlock);
    const titles: (string | undefined)[] = [];
    // The loop needs the next alert to be on show as soon as the last is pressed. If it came only
    // after a wait, the loop would end early and the list of titles would be too short.
    while (alert.shown) {
      titles.push(alert.shown.title);
      alert.press('OK');
    }
    expect(titles).toEqual(['Offline', 'Turn on the backup?']);
    expect(actions.map(({ mock }) => mock.calls.length)).toEqual([0, 0, 1]);
  });

  it('such as the offer of a backup do what they say after a start on a locked app', async () => {
    const { app, alert } = await start({
      // The phone's permissions are emptied before the start, so that the 'authorized' found at
      // the end can only come from what the button set off.
      before: ({ box }) => box.controls.setPhone({ changes: { permissions: {} } }),
    });
    const { savePasscode } = await import('@/storage/passcode');
    await savePasscode('1234');
    await app.restart();
    // The offer has twenty seconds to fall due while the passcode page is up. It must still be
    // held back then, and come after the unlock.
    await app.advance(20_000);
    expect([app.nav.getCurrentScene(), alert.shown]).toEqual(['passcodeVerify', undefined]);

    await app.settle(app.nav.unlock);
    await app.settle(() => alert.press(t('ftue.start-backup')));
    expect(app.box.phone.record.permissions.photo).toBe('authorized');
  });

  it('that were for one person are not put to the next, and nobody waits for their answer', async () => {
    const { app, alert, alertMediaLocationPermission } = await start();
    await app.settle(() => app.nav.navToScene('passcodeVerify'));
    const answer = alertMediaLocationPermission();
    await app.dispatch(app.actions.session.onLogout());
    expect([app.nav.getCurrentScene(), alert.shown]).toEqual(['landing', undefined]);
    // Dropping the alert has to settle its promise, here with false. Were it merely forgotten,
    // this await would never end and the case would run into its timeout.
    expect(await answer).toBe(false);
  });

  it.each(['android', 'ios'] as const)('wait on %s until the app is back in front', async (os) => {
    const { app, alert, showAlert } = await start({ os });
    await app.settle(() => app.phone.appState.set('background'));
    showAlert({ title: 'Upload complete' });
    expect(alert.shown).toBeUndefined();
    await app.settle(() => app.phone.appState.set('active'));
    // The watcher waits 1000 ms after the return before it calls on the alerts. This wait covers
    // just that, so a longer delay there needs a longer one here.
    await app.advance(1000);
    expect(alert.shown?.title).toBe('Upload complete');
  });

  it('are not lost by Android, which may close one without a word while the app is away', async () => {
    const { app, alert, showAlert } = await start();
    showAlert({ title: 'First' });
    await app.settle(() => app.phone.appState.set('background'));
    // This takes the alert off the screen without any button being pressed, so the app still
    // believes it open until it is back in front.
    alert.lose();
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(1000);
    // 'First' must be visible once more, and a single press must finish it. A copy left in the
    // queue would show up in place of 'Second'.
    for (const title of ['First', 'Second']) {
      showAlert({ title });
      expect(alert.shown?.title).toBe(title);
      alert.press('OK');
    }
  });
});

describe.each(['android', 'ios'] as const)('a sheet on %s', (os) => {
  it('finds entries by their place, shows alone, and is free again after any answer', async () => {
    const { sheet, showOverflowSheet, overflowVisible, dismissOverflowSheet } = await start({ os });
    const chosen: string[] = [];
    const entry = (text: string, condition = true) => ({ text, condition, action: () => chosen.push(text) });
    const entries = [entry('Hidden', false), entry('Cancel'), entry('Delete')];

    showOverflowSheet('fileExplorer', entries);
    // A second sheet asked for while one is open changes nothing: the entries checked below are
    // still those of the first.
    showOverflowSheet('multiSort');
    // The hidden entry is dropped before places are counted, so 'Delete' is at 1 and not 2. iOS
    // gets its own 'Cancel' behind the entries, at 2. Android has two options only, and the same
    // index points past their end.
    expect(sheet.shown).toMatchObject({
      options: os === 'ios' ? ['Cancel', 'Delete', 'Cancel'] : ['Cancel', 'Delete'],
      cancelButtonIndex: 2,
      destructiveButtonIndex: 1,
    });
    // Each round opens the sheet and ends it in another way. Only the last picks something, so one
    // text is recorded, and it comes from the entry named 'Cancel', not from the button iOS adds.
    for (const end of [sheet.close, dismissOverflowSheet, () => sheet.choose('Cancel')]) {
      showOverflowSheet('fileExplorer', entries);
      end();
      expect([overflowVisible(), sheet.shown]).toEqual([false, undefined]);
    }
    expect(chosen).toEqual(['Cancel']);
  });

  it('goes with the box and with the person whose things it is about', async () => {
    const { app, sheet, showOverflowSheet } = await start({ os });
    const { id: deviceId } = await app.controls.addBox({ name: 'Cabin' });
    await app.dispatch(app.actions.settingsActions.onRefreshRequested());
    // Signing out has to be the last of the two, since the switch needs somebody signed in. The
    // second box is added and the list refreshed beforehand, so that there is a box to switch to.
    for (const leave of [app.actions.settingsActions.switchDevice({ deviceId }), app.actions.session.onLogout()]) {
      showOverflowSheet('fileExplorer', [{ text: 'Delete', action() {} }]);
      expect(sheet.shown).toBeDefined();
      await app.dispatch(leave);
      await app.advance(10_000);
      expect(sheet.shown, leave.type).toBeUndefined();
    }
  });
});

describe('taking a photo', () => {
  // The status before the question, and what the person answers if asked. Without an answer, an
  // undetermined permission ends up granted, as the seventh case shows.
  type Permission = readonly [status: PermissionStatus, answer?: PermissionStatus];
  const [CAMERA, PHOTOS] = [t('camera-access-needed'), t('photos-access-needed')];

  it('goes on, says nothing, or leads to the settings', async () => {
    const { app, alert, withCameraPermission } = await start();
    const cases: [camera: Permission, photo: Permission, outcome: string][] = [
      [['authorized'], ['authorized'], 'granted'],
      [['denied'], ['authorized'], CAMERA],
      [['authorized'], ['denied'], CAMERA],
      [['undetermined'], ['authorized'], 'granted'],
      [['undetermined', 'denied'], ['authorized'], 'refused'],
      [['undetermined'], ['denied'], PHOTOS],
      [['undetermined'], ['undetermined'], 'granted'],
      [['undetermined', 'denied'], ['undetermined'], CAMERA],
      [['authorized'], ['undetermined', 'denied'], 'refused'],
      [['authorized'], ['undetermined', 'undetermined'], PHOTOS],
      [['restricted'], ['authorized'], CAMERA],
    ];
    for (const [camera, photo, outcome] of cases) {
      await app.controls.setPermission({ name: 'camera', status: camera[0], answer: camera[1] });
      await app.controls.setPermission({ name: 'photo', status: photo[0], answer: photo[1] });
      const result = await withCameraPermission({ onGranted: () => 'granted', onRefused: () => 'refused' });
      // With either callback the result is its word. When an alert leads to the settings there is
      // no result, and the title of the alert stands in for it.
      expect(result ?? alert.shown?.title, `camera ${camera}, photo ${photo}`).toBe(outcome);
      if (alert.shown) alert.press(t('go-to-settings'));
    }
    // Six of the eleven cases expect the title of an alert, four about the camera and two about
    // the photos. Each is left through the button to the settings, which files one report.
    expect(await app.controls.readReports({ kind: 'settings' })).toHaveLength(6);
  });
});

describe('the built-in menus', () => {
  it('open the picker only when the question about places is answered, whatever the answer', async () => {
    const { app, alert, choose, wasTold } = await start();
    await choose('actionSheet', t('action-upload-photos-videos'));
    expect([alert.shown?.title, wasTold(IMAGE_PICKER.STARTED_PICKING_IMAGES)]).toEqual([t('media-location'), false]);
    // Closing the question without a button counts as an answer too, and the picker opens all the
    // same.
    await app.settle(alert.dismiss);
    expect(wasTold(IMAGE_PICKER.STARTED_PICKING_IMAGES)).toBe(true);
  });

  it('lead to the landing page whoever signs out during the question about places', async () => {
    const { app, alert, choose } = await start();
    await choose('actionSheet', t('action-upload-photos-videos'));
    expect(alert.shown?.title).toBe(t('media-location'));
    await app.dispatch(app.actions.session.onLogout());
    // The question is closed only after the sign-out. Its late answer must not carry anybody from
    // the landing page into the picker.
    await app.settle(alert.dismiss);
    await app.advance(5000);
    expect(app.nav.getCurrentScene()).toBe('landing');
  });

  it('leave the question about places open when the way to the photos is pressed twice', async () => {
    const { app, alert, wasTold } = await start();
    const { pickPhotosToUpload } = await import('@/components/prompts/menus');
    await app.settle(() => app.nav.navToScene('albumsTab'));
    // Both calls start while the array is built, and both then wait for an answer. The plain
    // `undefined` wins the race at once, so that `settle` is not held up by them.
    await app.settle(() => Promise.race([pickPhotosToUpload(), pickPhotosToUpload(), undefined]));
    expect([alert.shown?.title, wasTold(IMAGE_PICKER.STARTED_PICKING_IMAGES)]).toEqual([t('media-location'), false]);
    await app.settle(() => alert.press('OK'));
    expect(alert.shown).toBeUndefined();
    // By this scene the photos find their place.
    expect([app.nav.getCurrentScene(), app.state.nav.prevImagePickerScene]).toEqual(['imagePicker', 'albumsTab']);
  });

  it.each([
    ['android', true, 1],
    ['android', false, 0],
    ['ios', true, 1],
    ['ios', false, 0],
  ] as const)('on %s, offer other photos where the app sees only some: %s', async (os, isSome, times) => {
    const { app } = await start({ os });
    // With both permissions granted beforehand, no question stands before the picker. The one
    // request counted is then the offer to choose other photos.
    await app.controls.setPermission({ name: 'photo', status: 'authorized' });
    await app.controls.setPermission({ name: 'media_location', status: 'authorized' });
    await app.controls.setPhone({ changes: { sharesOnlySomePhotos: isSome } });
    const { permissions } = await import('@/platform/permissions');
    const ask = vi.spyOn(permissions, 'request');
    const { pickPhotosToUpload } = await import('@/components/prompts/menus');
    await app.settle(() => void pickPhotosToUpload());
    expect([ask.mock.calls.length, app.nav.getCurrentScene()]).toEqual([times, 'imagePicker']);
  });

  it('ask about places again where Android has lost the question', async () => {
    const { app, alert } = await start();
    const { pickPhotosToUpload } = await import('@/components/prompts/menus');
    const press = () => app.settle(() => void pickPhotosToUpload());
    await press();
    await app.settle(() => app.phone.appState.set('background'));
    alert.lose();
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(1000);
    // The first press left a question that vanished unanswered. The second must show it again and
    // reach the picker with one OK, not wait for the lost one.
    await press();
    expect(alert.shown?.title).toBe(t('media-location'));
    await app.settle(() => alert.press('OK'));
    expect(app.nav.getCurrentScene()).toBe('imagePicker');
  });

  it.each([
    ['ulo', false],
    ['crh', true],
  ] as const)('on the first tab of %s, offer a new folder: %s', async (edition, isOffered) => {
    const { sheet, showOverflowSheet } = await start({ edition });
    showOverflowSheet('actionSheet');
    expect(sheet.shown?.options.includes(t('create-folder'))).toBe(isOffered);
  });

  it.each(['android', 'ios'] as const)('%s: change the profile picture, and tell when it is none', async (os) => {
    const { app, choose, wasTold } = await start({ os });
    const { NoImageDataError } = await import('@/platform/crop-picker/types');
    // The picker first fails for want of image data. That must give a toast and leave the account
    // alone; the picture that follows is sent as a data URL made of its type and data.
    app.phone.cropPicker.next = new NoImageDataError();
    await choose('accountPage', t('choose-photo'));
    expect(app.toasts()[0]).toBe(t('error-on-changing-profile-photo'));
    expect(wasTold(SESSION.UPDATE_USER_ACCOUNT)).toBe(false);

    app.phone.cropPicker.next = { mime: 'image/jpeg', data: 'AAAA' };
    await choose('accountPage', t('take-photo'));
    // The account's page shows it on 80 points, which are 240 pixels of an iPhone.
    expect(app.phone.cropPicker.opened.at(-1)).toEqual(['camera', 400]);
    expect(app.told).toContainEqual(
      app.actions.session.onUpdateUserAccount('profile_picture_data', 'data:image/jpeg;base64,AAAA'),
    );
  });
});
