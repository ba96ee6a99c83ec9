/*
 * Drives the backup screens of a running app against a simulated phone and box, and checks what
 * the screen shows together with what the store and the box then hold. The tests get their app
 * from startBackup, in all but one of them by way of openPage, which also goes to the backup page.
 * They press controls by their accessible names, change the phone or the box through app.controls,
 * and let simulated time pass with app.advance or app.settle before they look. That order matters,
 * as effects of a press such as finished uploads come only with the time that is let pass after
 * it.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { startBackup } from '@/app/testing/starts/startBackup';
import { t } from '@/i18n/t';
import { getCurrentDeviceID } from '@/store/selectors';
import { FILE_SYSTEMS } from '@/store/types/content/files';

const TURN_ON = 'Turn auto backup ON';
const TURN_OFF = 'Turn auto backup OFF';
/**
 * Milliseconds let pass before the backup switch is pressed again, and once before a notice on the
 * page is looked for.
 */
const THROTTLE = 2500;

/**
 * Uses queryAllByText because it returns an empty list instead of throwing, so absence can be
 * asserted too, and because a text that stands on the page twice is no failure. A plain string has
 * to match the whole text of an element, a pattern only a part of it.
 */
const shows = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
/**
 * getByRole throws unless exactly one control matches, so false means that the control is there
 * and can be used. A missing aria-disabled counts as enabled.
 */
const isDisabled = (name: string | RegExp, role = 'button') =>
  screen.getByRole(role, { name }).getAttribute('aria-disabled') === 'true';

/**
 * The setting is spread after the default, so a test can add to it or override it. Its type is
 * taken from startBackup and follows any change there.
 */
async function openPage(setting?: Parameters<typeof startBackup>[0]) {
  const backup = await startBackup({ screens: true, ...setting });
  await backup.app.settle(() => backup.app.nav.navToScene('backup'));
  await backup.app.advance(500);
  return backup;
}

// Of the seven photos five are in the camera roll and one is in Holidays, so six arrive; the
// seventh lies in a folder that was not chosen. Choosing Attic afterwards has to bring the same
// six to that box as well.
test('the page switches the backup on, leads through the folders, and switches it off with cellular data', async () => {
  const { app, onBox } = await openPage({ onPhone: 7, before: ({ box }) => box.controls.addBox({ name: 'Attic' }) });
  await app.press(TURN_ON, 'switch');
  await app.press('Holidays', 'switch');
  await app.press('Continue');
  expect([app.nav.getCurrentScene(), shows('Removable Storage / Holidays')]).toEqual(['backup', true]);
  expect(isDisabled(TURN_OFF, 'switch')).toBe(true);
  await app.advance(10_000);
  expect(onBox()).toHaveLength(6);

  await app.press(/^Back up to/);
  await app.press('Attic', 'radio');
  // A Map keeps the order of insertion, so the last box is the Attic that was added in `before`.
  expect(onBox([...app.box.world.boxes.values()].at(-1))).toHaveLength(6);
  await app.press('Back');

  await app.press('Use cellular data for backup', 'switch');
  // The press alone changes nothing yet: the setting follows only once the question is answered
  // with "Turn on". Switching the backup off at the end takes this permission back with it.
  expect(app.state.settings.useCellData).toBe(false);
  await app.settle(() => app.phone.alert.press('Turn on'));
  expect(app.state.settings.useCellData).toBe(true);
  await app.advance(THROTTLE);
  await app.press(TURN_OFF, 'switch');
  expect(app.state.settings).toMatchObject({ cameraAutoBackup: false, useCellData: false });
});

test('the page names the chosen folders at once, though the phone takes its time to list its own', async () => {
  const { app } = await openPage({ onPhone: 7 });
  await app.press(TURN_ON, 'switch');
  await app.press('Holidays', 'switch');
  await app.press('Continue');
  await app.settle(app.nav.pop);
  const { photoLibrary } = await import('@/platform/photo-library');
  // Held before the spy takes its place; read inside the mock, it would be the mock itself and
  // call itself without end.
  const { getAlbums } = photoLibrary;
  vi.spyOn(photoLibrary, 'getAlbums').mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 3000));
    return getAlbums();
  });
  // Settling does not wait for the three seconds of the slow list, so the name has to come from
  // the settings. getBackupFolders does that: without a found list it drops none of the chosen
  // folders.
  await app.settle(() => app.nav.navToScene('backup'));
  expect(shows('Removable Storage / Holidays')).toBe(true);
});

test('photos that lie in no folder go by the name of their storage', async () => {
  const { app } = await openPage();
  const { photoLibrary } = await import('@/platform/photo-library');
  // The path is the root of the storage and no folder below it, while the title is only the
  // storage's key. The list must show "Internal Storage" instead, and the choice is still kept
  // under storage1 with the root as its path.
  const top = { id: 'top', title: 'storage1', path: '/storage/emulated/0', assetCount: 1, previewAssets: [] };
  vi.spyOn(photoLibrary, 'getAlbums').mockResolvedValue([top]);
  await app.settle(() => app.nav.navToScene('autoBackupFolders'));
  await app.press('Internal Storage', 'switch');
  expect(app.state.settings.cameraAutoBackupFolders).toMatchObject({ storage1: [{ path: top.path }] });
});

test('the backup stays off when the app may see no photos, or only some', async () => {
  const { app } = await openPage();
  for (const changes of [
    { permissions: { photo: 'denied' } },
    { permissions: { photo: 'authorized' }, sharesOnlySomePhotos: true },
  ] as const) {
    // Both cases run on the same open page, so each round ends with a pause that lets the switch
    // be pressed again in the next one.
    await app.controls.setPhone({ changes });
    await app.press(TURN_ON, 'switch');
    await app.settle(() => app.phone.alert.press(t('go-to-settings')));
    await app.advance(THROTTLE);
    expect(app.state.settings.cameraAutoBackup).toBe(false);
  }
});

test('whoever is sent to the phone’s settings and allows all photos there comes back to a backup that is on', async () => {
  const { app, onBox, comeBack } = await openPage();
  await app.controls.setPhone({ changes: { sharesOnlySomePhotos: true } });
  const goToSettings = async () => {
    await app.advance(THROTTLE);
    await app.press(TURN_ON, 'switch');
    await app.settle(() => app.phone.alert.press(t('go-to-settings')));
  };
  // The first visit to the settings changes nothing there, which shows that coming back alone does
  // not switch the backup on. Only the second visit, with all photos allowed, does.
  await goToSettings();
  await comeBack();
  expect(app.state.settings.cameraAutoBackup).toBe(false);

  await goToSettings();
  await app.controls.setPhone({ changes: { sharesOnlySomePhotos: false } });
  await comeBack();
  await app.press('Continue');
  expect([app.state.settings.cameraAutoBackup, onBox().length]).toEqual([true, 3]);
});

test('the card says "backed up" only while that is true, and its dots return once an hour', async () => {
  const { app, onPhone } = await startBackup({ screens: true });
  const dots = () => app.state.autoBackupProgress.breadcrumbsAutoBackupCardIsEnabled;
  const complete = /backed up to/i;
  await app.press('Menu');
  await app.press(t('auto-backup-card.backup-is-off.title-a11y'), 'switch');
  await app.press('Back');
  await app.press('Menu');
  expect([shows(complete), dots()]).toEqual([true, true]);

  // Puts the dots away by hand. The full box and the new photo that follow must take away the
  // words "backed up" without bringing the dots back within the hour.
  await app.dispatch(app.actions.backupActions.onAutoBackupToggleBreadcrumbs('all', false));
  await app.settle(app.nav.drawerClose);
  await app.controls.setCapacity({ bytes: 0 });
  await app.controls.addPhonePhoto({});
  await app.press('Menu');
  expect([shows(complete), shows(/is full/i), dots()]).toEqual([false, true, false]);

  // One millisecond past the hour. Setting the clock runs no timers, so a change to a photo
  // follows to make the app look again.
  vi.setSystemTime(Date.now() + 3_600_001);
  await app.controls.spoilPhonePhoto({ name: (await onPhone())[0]?.name ?? '', isSpoiled: true });
  expect(dots()).toBe(true);
});

test.each(['android', 'ios'] as const)('pvo on %s: a share that can be written to is chosen first', async (os) => {
  const { app, onBox } = await openPage({ edition: 'pvo', os });
  await app.press(TURN_ON, 'switch');
  expect([isDisabled('Continue'), isDisabled(/^Archive/, 'radio')]).toEqual([true, true]);

  const share = app.state.fileSystems.fileSystemsList?.find(({ name }) => name === 'Family');
  await app.press('Family', 'radio');
  await app.press('Continue');
  // Only Android has a second step here, for the folders of the phone.
  if (os === 'android') await app.press('Continue');
  const destination = { deviceId: app.select(getCurrentDeviceID), rootId: share?.rootID };
  expect(app.state.settings).toMatchObject({ cameraAutoBackup: true, cameraAutoBackupTo: destination });
  expect(onBox()).toHaveLength(3);

  await app.controls.setShareRight({ share: 'Family', right: 'ReadFile_ReadFilePerms' });
  await app.controls.addPhonePhoto({});
  await app.advance(THROTTLE);
  expect(shows(t('backup-read-only-error-description'))).toBe(true);
  await app.press(/^Back up to/);
  // With its right to write gone, the share loses its mark and Continue is locked. The choice
  // itself is kept: once the right is back, the same share is marked without another press.
  expect([isDisabled('Continue'), screen.queryByRole('radio', { checked: true })]).toEqual([true, null]);
  await app.press('Back');
  await app.controls.setShareRight({ share: 'Family', right: 'FileAll' });
  await app.controls.addPhonePhoto({});
  await app.press(/^Back up to/);
  expect(screen.getByRole('radio', { checked: true }).getAttribute('aria-label')).toBe('Family');
});

test('pvo: the flow offers another try after a failure, and gives the explorer its shares back', async () => {
  const { app } = await openPage({ edition: 'pvo', before: ({ box }) => box.controls.addBox({ name: 'Attic' }) });
  await app.press(TURN_ON, 'switch');
  await app.press('Attic', 'radio');
  await app.controls.addFault({ match: '/filesystems', status: 400 });
  await app.press('Continue');
  expect(shows(t('ftue.unable-to-connect-to-device-header'))).toBe(true);
  await app.controls.clearFaults({});
  await app.press(t('ftue.retry'));
  expect(shows(t('ftue.select-share'))).toBe(true);

  await app.settle(app.nav.pop);
  await app.advance(1000);
  // The flow asks for the shares of the chosen box through that box's own address. Leaving it must
  // end with a request without an address, or the explorer would go on showing the shares of
  // Attic.
  const asked = app.told.filter(({ type }) => type === FILE_SYSTEMS.GET_FILE_SYSTEMS).map(({ payload }) => payload);
  expect(asked.slice(-2)).toEqual([{ deviceProxyURL: expect.any(String) }, { deviceProxyURL: undefined }]);
});

test('pvo: whoever returns to the app finds the choice as they left it, though the box then fails', async () => {
  const { app } = await openPage({ edition: 'pvo' });
  await app.press(TURN_ON, 'switch');
  await app.press('Family', 'radio');
  await app.advance(3000);
  // Counted beforehand so that the test can prove that the box really was asked again on return.
  // Without that the kept choice would prove nothing.
  const asked = app.box.requests('/volumes').length;
  await app.controls.addFault({ match: '/volumes', status: 500 });
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 3_600_000);
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(5000);
  expect(app.box.requests('/volumes').length).toBeGreaterThan(asked);
  expect(screen.getByRole('radio', { checked: true }).getAttribute('aria-label')).toBe('Family');
});

test('pvo: the shares of the chosen box stay, though the selected one answers late, and the page names that box', async () => {
  const { app, onBox } = await openPage({
    edition: 'pvo',
    before: ({ box }) => box.controls.addBox({ name: 'Attic' }),
  });
  // Only the first request is slow, the one for the selected box. Attic's shares come at once, and
  // the late answer arrives during the six seconds below, when it must not replace them.
  await app.controls.addFault({ match: '/filesystems', delayMs: 5000, times: 1 });
  await app.dispatch(app.actions.fileSystems.onRefreshFileSystems());
  await app.press(TURN_ON, 'switch');
  await app.press('Attic', 'radio');
  await app.press('Continue');
  await app.advance(6000);
  await app.press('Family', 'radio');
  for (let step = 0; step < 2; step++) await app.press('Continue');
  await app.advance(10_000);
  expect(onBox([...app.box.world.boxes.values()].at(-1))).toHaveLength(3);
  expect(screen.getByRole('button', { name: /^Back up to/ }).textContent).toContain('Attic');
  await app.press(/^Back up to/);
  expect(screen.getByRole('radio', { checked: true }).getAttribute('aria-label')).toBe('Attic');
});
