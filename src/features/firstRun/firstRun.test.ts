import { fireEvent, screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import type { Phone } from '@/app/testing/phone/phone';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { startBackup } from '@/app/testing/starts/startBackup';
import { t } from '@/i18n/t';
import { getCurrentDeviceID } from '@/store/selectors';
import { SETTINGS } from '@/store/types/app/settings';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { owner, partner } from '../../../simulator/family';
import type { InProcess } from '../../../simulator/inProcess';

const TURN_ON = 'Turn on auto backup';
const NEEDS_ACCESS = 'Open settings';

type Arrange = (controls: InProcess['controls'], phone: Phone) => unknown;

/** Photos and notifications are allowed, unless the test arranges otherwise. */
async function startFirstRun({ arrange, ...setting }: Setting & { readonly arrange?: Arrange } = {}) {
  const started = await startBackup({
    screens: true,
    isFirstRun: true,
    ...setting,
    async before({ box: { controls }, phone }) {
      await controls.setPermission({ name: 'notification', status: 'authorized' });
      await arrange?.(controls, phone);
    },
  });
  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names) await started.app.press(name);
  };
  const answer = (label: string) => started.app.settle(() => started.app.phone.alert.press(label));
  return { ...started, press, answer, scene: () => started.app.nav.getCurrentScene() };
}

const heading = () => screen.getAllByRole('heading')[0]?.textContent;
const offers = (name: string) => !!screen.queryByRole('button', { name });
const isBackupOn = (app: TestApp) => !!app.state.settings.cameraAutoBackup;
const count = (app: TestApp, type: string) => app.told.filter((action) => action.type === type).length;

/** As the end of a set-up opens it. */
async function reopenAfterSetUp(app: TestApp) {
  await app.settle(() => app.nav.close('ftue'));
  await app.settle(() => app.nav.navToScene('ftue'));
  await app.advance(500);
}

describe('ulo and crh', () => {
  test.each([
    ['crh', 'android'],
    ['ulo', 'ios'],
  ] as const)('%s on %s: the photos reach the box, and nothing is asked again after a restart', async (edition, os) => {
    const { app, press, scene, onBox } = await startFirstRun({ edition, os });
    await press(TURN_ON);
    if (os === 'android') await press('Continue');
    await app.advance(5000);
    expect([scene(), onBox().length]).toEqual(['mediaView', 3]);

    await app.restart();
    await app.advance(8000);
    expect(scene()).toBe('activity');
    const cameraAutoBackupTo = { deviceId: app.select(getCurrentDeviceID), rootId: 'root' };
    expect(app.state.settings).toMatchObject({ cameraAutoBackup: true, cameraAutoBackupTo });
  });

  test.each([
    [34, { status: 'undetermined', answer: 'denied' }, true],
    [34, { status: 'denied' }, false],
    [34, { status: 'undetermined', fails: true }, false],
    [32, { status: 'undetermined' }, false],
  ] as const)('Android %i with notifications %j asks about them: %s', async (apiLevel, permission, asks) => {
    const { press } = await startFirstRun({
      device: { apiLevel },
      arrange: (controls) => controls.setPermission({ name: 'notification', ...permission }),
    });
    expect(offers(TURN_ON)).toBe(!asks);
    if (asks) await press('Continue');
    expect(offers(TURN_ON)).toBe(true);
  });

  test('notifications that are refused are not brought up again by the next start', async () => {
    const { app, press, scene } = await startFirstRun({
      arrange: (controls) => controls.setPermission({ name: 'notification', status: 'undetermined', answer: 'denied' }),
    });
    await press('Continue', TURN_ON, 'Continue');
    expect(scene()).toBe('mediaView');
    await app.restart();
    await app.advance(8000);
    expect(app.phone.alert.shown).toBeUndefined();
  });

  test('refused photos, and then only some, hold the person up until all are granted in the settings', async () => {
    const { app, press, comeBack } = await startFirstRun({
      async arrange(controls) {
        await controls.setPermission({ name: 'photo', status: 'undetermined', answer: 'denied' });
        await controls.setPermission({ name: 'media_location', status: 'undetermined', fails: true });
      },
    });
    await press(TURN_ON, 'Continue', NEEDS_ACCESS);
    expect(await app.controls.readReports({ kind: 'settings' })).toEqual(['app']);

    await app.controls.setPermission({ name: 'photo', status: 'authorized' });
    await app.controls.setPhone({ changes: { sharesOnlySomePhotos: true } });
    await comeBack();
    expect([offers(NEEDS_ACCESS), isBackupOn(app)]).toEqual([true, false]);

    await app.controls.setPhone({ changes: { sharesOnlySomePhotos: false } });
    await comeBack();
    expect([offers('Continue'), isBackupOn(app)]).toEqual([true, true]);
  });

  test.each([
    ['Use Wi-Fi and cellular data', ['Turn on'], true],
    ['Use Wi-Fi and cellular data', ['Cancel', 'OK'], false],
    ['Use Wi-Fi only', ['OK'], false],
  ])('away from Wi-Fi, "%s" and %j overrule an earlier choice', async (choice, answers, useCellData) => {
    const { app, press, answer, scene } = await startFirstRun({ os: 'ios' });
    await app.dispatch(app.actions.backupActions.onUseCellDataForBackupSet(!useCellData));
    await app.controls.setNetwork({ type: 'cellular' });
    await press(TURN_ON, choice);
    for (const label of answers) await answer(label);
    expect([scene(), app.state.settings.useCellData]).toEqual(['mediaView', useCellData]);
  });

  test('before iOS 11 a refused location leads to the question about mobile data, even on Wi-Fi', async () => {
    const { press } = await startFirstRun({
      os: 'ios',
      device: { systemVersion: '10.3' },
      arrange: (controls) => controls.setPermission({ name: 'location', status: 'undetermined', answer: 'denied' }),
    });
    await press(TURN_ON, 'Continue', 'Next', 'Next', 'Allow');
    expect(heading()).toBe('Access recommended');
    await press(t('ftue.backup-refuse'));
    expect(heading()).toBe('Cellular data');
  });

  test.each([
    ['ulo', owner, 'a sign-in', 'mediaView', 1],
    ['ulo', owner, 'a set-up', 'ftue', 0],
    ['ulo', partner, 'a set-up', 'onboardingAllDone', 1],
    ['crh', owner, 'a set-up', 'onboardingAllDone', 1],
  ] as const)(
    '%s, ending %#: a refusal ends once, and leaves the backup off',
    async (edition, person, after, end, marks) => {
      const { app, press, scene } = await startFirstRun({ edition, person });
      if (after === 'a set-up') await reopenAfterSetUp(app);
      await press('Later');
      const refuse = screen.getByRole('button', { name: t('ftue.backup-refuse') });
      const refreshes = count(app, SETTINGS.REFRESH_REQUESTED);
      await app.settle(() => {
        fireEvent.click(refuse);
        vi.advanceTimersByTime(400);
        fireEvent.click(refuse);
      });
      expect([scene(), count(app, ONBOARDING.FTUE_FINISHED)]).toEqual([end, marks]);
      expect([count(app, SETTINGS.REFRESH_REQUESTED) - refreshes, isBackupOn(app)]).toEqual([1, false]);
    },
  );
});

test('a refusal switches off the backup that a first run had begun before the app was closed', async () => {
  const { app, press, scene } = await startFirstRun();
  await press(TURN_ON);
  expect(isBackupOn(app)).toBe(true);
  await app.restart();
  await app.advance(8000);
  await press('Later', t('ftue.backup-refuse'));
  expect([scene(), isBackupOn(app)]).toEqual(['mediaView', false]);
});

test.each([
  ['crh', [], [t('ftue.backup-refuse')], 'mediaView'],
  ['pvo', ['Continue', 'Don’t share'], [], 'onboardingAllDone'],
] as const)('%s: who refuses the photos can do without the backup after all', async (edition, before, after, end) => {
  const { app, press, scene } = await startFirstRun({
    edition,
    arrange: (controls) => controls.setPermission({ name: 'photo', status: 'undetermined', answer: 'denied' }),
  });
  await press(...before, TURN_ON, 'Continue');
  expect(offers(NEEDS_ACCESS)).toBe(true);
  await press('Back', 'Later', ...after);
  expect([scene(), isBackupOn(app)]).toEqual([end, false]);
});

test.each([
  ['crh', ['Later', t('ftue.backup-refuse')]],
  ['pvo', ['Continue', 'Don’t share', 'Later']],
] as const)(
  '%s: a new iPhone that knows the choice of the old one asks for the photos only when the person wants the backup',
  async (edition, refusal) => {
    const { app, press } = await startFirstRun({
      edition,
      os: 'ios',
      arrange(controls, phone) {
        phone.storage.set('camera_auto_backup', JSON.stringify([owner.id]));
        return controls.setPermission({ name: 'photo', status: 'undetermined', answer: 'denied' });
      },
    });
    const outcome = () => [app.box.phone.record.permissions.photo, isBackupOn(app)];
    expect(outcome()).toEqual(['undetermined', false]);
    await press(...refusal);
    await app.restart();
    await app.advance(8000);
    expect(outcome()).toEqual(['undetermined', false]);
  },
);

describe('the family introduction', () => {
  async function startIntroduction() {
    const started = await startFirstRun({ edition: 'ulo' });
    await reopenAfterSetUp(started.app);
    await started.press('Later', t('ftue.backup-refuse'));
    return started;
  }
  const toLastSlide = Array<string>(5).fill('Next');

  test('plays one clip after the other, goes on past one that fails, and is back after a restart', async () => {
    const { app, press, answer, scene, comeBack } = await startIntroduction();
    const { player } = app.phone;
    await app.settle(() => player.current?.onProgress({ currentTime: 2, playableDuration: 4, duration: 4 }));
    await comeBack();
    await app.settle(() => player.current?.onError('Broken'));
    expect(app.phone.alert.shown).toMatchObject({ title: t('video-error'), message: 'Broken' });
    await answer('OK');
    await press('Next');
    expect(player.loads.map(({ uri }) => /clip-(\d)/.exec(uri)?.[1])).toEqual(['1', '1', '2']);

    await app.restart();
    await app.advance(8000);
    expect([scene(), heading()]).toEqual(['ftue', t('onboarding-kinfold.title-1')]);
    await press(...toLastSlide, 'Later');
    expect([scene(), app.state.finishedFtue[owner.id]]).toEqual(['onboardingAllDone', true]);
  });

  test('ends with an invitation, from which there is a way back', async () => {
    const { app, press, scene } = await startIntroduction();
    await press(...toLastSlide, 'Invite someone', 'Back', 'Invite someone');
    await app.pressBack();
    await press('Invite someone');
    await app.settle(() => fireEvent.change(screen.getByRole('textbox'), { target: { value: 'gran@example.com' } }));
    await press('Invite');
    expect(JSON.stringify(await app.controls.readInvitations({}))).toContain('gran@example.com');
    await app.advance(4000);
    expect([scene(), count(app, SETTINGS.ADD_DEVICE_TO_OTA_BUCKET)]).toEqual(['mediaView', 1]);
  });
});

describe('the page that ends a set-up', () => {
  async function openAllDone() {
    const started = await startFirstRun({ isFirstRun: false });
    await started.app.settle(() => started.app.nav.navToScene('onboardingAllDone'));
    return started;
  }

  test('leaves a dialog alone that covers it, and opens the tabs once that has gone', async () => {
    const { app, press, scene } = await openAllDone();
    await app.settle(() => app.nav.navToScene('getDesktopApp'));
    await app.advance(5000);
    expect(scene()).toBe('getDesktopApp');
    await press(/^later$/i);
    expect([scene(), app.phone.haptics]).toEqual(['mediaView', 1]);
  });

  test('opens no tabs after a sign-out', async () => {
    const { app, scene } = await openAllDone();
    await app.dispatch(app.actions.session.onLogout());
    await app.advance(15_000);
    expect(scene()).toBe('landing');
  });
});

describe('pvo', () => {
  const RETRY = 'Connect again';
  const RETRY_ALL = t('ftue.retry-connections');
  const DECLINE = 'Don’t share';

  test('an offline box is passed with one retry that gets through, and not without', async () => {
    const { app, press } = await startFirstRun({ edition: 'pvo', arrange: (controls) => controls.unplug({}) });
    await press('Continue', RETRY);
    await app.controls.plug({});
    await app.dispatch(app.actions.session.onUpdateDevicesStatus());
    await app.controls.addFault({ match: '/device/v1/user/', status: 400 });
    await press(RETRY);
    expect(heading()).toBe('Your device is offline');

    await app.controls.clearFaults({});
    await press(RETRY);
    expect(offers(DECLINE)).toBe(true);
  });

  test('access that is granted in the settings leads to the choice of a share', async () => {
    const { app, press, scene, comeBack, onBox } = await startFirstRun({
      edition: 'pvo',
      arrange: (controls) => controls.setPermission({ name: 'photo', status: 'denied' }),
    });
    await press('Continue', DECLINE, TURN_ON, 'Continue');
    await app.controls.setPermission({ name: 'photo', status: 'authorized' });
    await comeBack();
    expect(isBackupOn(app)).toBe(false);

    await app.press('Family', 'radio');
    await press('Continue', 'Continue', 'Continue');
    expect(scene()).toBe('onboardingAllDone');
    await app.advance(8000);
    expect([scene(), onBox().length, app.state.finishedFtue[owner.id]]).toEqual(['activity', 3, true]);
  });

  test('who goes back once the backup is on, and then skips, keeps it', async () => {
    const { app, press, scene } = await startFirstRun({ edition: 'pvo' });
    await press('Continue', DECLINE, TURN_ON);
    await app.press('Family', 'radio');
    await press('Continue');
    expect(isBackupOn(app)).toBe(true);
    await press('Back', 'Later');
    expect([scene(), isBackupOn(app)]).toEqual(['onboardingAllDone', true]);
  });

  test('the back button leaves the choice of a share, and no other step', async () => {
    const { app, press, scene } = await startFirstRun({ edition: 'pvo' });
    await press('Continue', DECLINE, TURN_ON);
    expect(offers(TURN_ON)).toBe(false);
    for (const _time of [1, 2]) {
      await app.pressBack();
      expect([scene(), offers(TURN_ON), app.phone.appState.get()]).toEqual(['ftue', true, 'active']);
    }
  });

  test('a box that goes off on the way to the choice of a share is asked again from there', async () => {
    const { app, press } = await startFirstRun({ edition: 'pvo' });
    await press('Continue', DECLINE);
    await app.controls.unplug({});
    await app.dispatch(app.actions.session.onUpdateDevicesStatus());
    await press(TURN_ON);
    await app.advance(30_000);
    expect(heading()).toBe(t('ftue.unable-to-connect-to-device-header'));

    await app.controls.plug({});
    await press(t('ftue.retry'));
    await app.press('Family', 'radio');
  });

  test('a second box that turns up is listed, and the one that is chosen at the end is opened', async () => {
    const { app, press, scene } = await startFirstRun({ edition: 'pvo' });
    const cabin = await app.controls.addBox({ name: 'Cabin' });
    await app.dispatch(app.actions.session.onUpdateDevicesStatus());
    expect(heading()).toMatch(/here are the devices/);

    await press('Continue', DECLINE, TURN_ON);
    expect(heading()).toBe(t('ftue.where-backup-phone'));
    await press('Back', 'Later', t('ftue.view-files'));
    expect([heading(), offers('Back')]).toEqual([t('ftue.select-device-header'), false]);
    await app.press(/^Cabin/, 'radio');
    await press('Continue');
    await app.advance(15_000);
    expect([scene(), app.select(getCurrentDeviceID)]).toEqual(['activity', cabin.id]);
  });

  test('a box that is taken away while one is being chosen leaves the others to choose from', async () => {
    const { app, press, scene } = await startFirstRun({ edition: 'pvo' });
    const home = app.select(getCurrentDeviceID);
    const cabin = await app.controls.addBox({ name: 'Cabin', owner: partner.id });
    const setCabin = async (status: 'APPROVED' | 'NONE') => {
      await app.controls.setMember({ box: cabin.id, person: owner.id, status });
      await app.dispatch(app.actions.session.onUpdateDevicesStatus());
    };
    await setCabin('APPROVED');
    await press('Continue', DECLINE, TURN_ON);
    await app.press(/^Cabin/, 'radio');
    await press('Continue');
    expect(heading()).toBe(t('ftue.no-shared-folders'));
    await setCabin('NONE');
    expect(heading()).toBe(t('ftue.where-backup-phone'));

    await press('Back');
    await setCabin('APPROVED');
    await press('Later', t('ftue.view-files'));
    await app.press(/^Cabin/, 'radio');
    await setCabin('NONE');
    await app.press(/^(?!Cabin)/, 'radio');
    await press('Continue');
    await app.advance(15_000);
    expect([scene(), app.select(getCurrentDeviceID)]).toEqual(['activity', home]);
  });

  test('with all boxes off at the end, the app can be opened as it is', async () => {
    const { app, press, scene } = await startFirstRun({ edition: 'pvo' });
    const cabin = await app.controls.addBox({ name: 'Cabin' });
    await app.dispatch(app.actions.session.onUpdateDevicesStatus());
    await press('Continue', DECLINE, 'Later', t('ftue.view-files'));
    expect(offers('Skip')).toBe(false);
    const current = app.select(getCurrentDeviceID);
    for (const box of [undefined, cabin.id]) await app.controls.unplug({ box });
    await app.dispatch(app.actions.session.onUpdateDevicesStatus());
    expect(offers(RETRY_ALL)).toBe(true);
    await press('Skip');
    await app.advance(15_000);
    expect([scene(), app.select(getCurrentDeviceID)]).toEqual(['activity', current]);

    await app.restart();
    await app.advance(8000);
    expect(scene()).toBe('activity');
  });

  test('somebody without a box can only sign out', async () => {
    const { app, press, scene } = await startFirstRun({
      edition: 'pvo',
      person: partner,
      arrange: (controls) => controls.setMember({ person: partner.id, status: 'NONE' }),
    });
    expect(heading()).toBe('No device on your account');
    await press('Back to sign-in');
    await app.advance(2000);
    expect(scene()).toBe('landing');
  });
});
