import { expect, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startAlbumPage } from '@/app/testing/starts/startAlbumPage';
import { t } from '@/i18n/t';

const HOUR = 3_600_000;

/** The phone's questions cover the app, which is therefore left for as long as one is open. */
async function startAsking(os: 'android' | 'ios', setting?: Setting) {
  const started = await startAlbumPage({ os, ...setting });
  const { app } = started;
  await app.settle(() => app.phone.appState.set('active'));
  await app.controls.fillPhoneLibrary({ photos: 10, aDay: 3 });
  const { permissions } = await import('@/platform/permissions');
  vi.spyOn(permissions, 'check').mockImplementation(async (name) => (name === 'photo' ? 'undetermined' : 'authorized'));
  vi.spyOn(permissions, 'request').mockImplementation(async () => {
    app.phone.appState.set(os === 'android' ? 'background' : 'inactive');
    app.phone.appState.set('active');
    return 'authorized';
  });
  return started;
}

test.each(['android', 'ios'] as const)(
  '%s: photos join their album although the lock has closed over it while the phone asked for them',
  async (os) => {
    const { app, makeAlbum, open, choose } = await startAsking(os);
    const album = makeAlbum(2);
    await open(album);
    await app.dispatch(app.actions.settingsActions.onPassCodeSet());
    vi.setSystemTime(Date.now() + HOUR);
    await choose('Add photos', t('import.from-mobile-device'));
    await app.advance(500);
    expect(app.nav.getCurrentScene()).toBe('passcodeVerify');
    await app.settle(app.nav.unlock);
    await app.press('Select all, Yesterday');
    await app.press(/^upload$/i);
    await app.advance(20_000);
    expect(album.files.size).toBe(5);
  },
);

test('Android: photos from the side menu are not posted to the family unasked, though the phone has asked for them', async () => {
  const { app } = await startAsking('android', { edition: 'ulo' });
  await app.settle(() => app.nav.navToScene('activity'));
  await app.settle(() => app.nav.drawerOpen());
  await app.press(t('import-photo.ulo'));
  await app.advance(500);
  await app.press('Select all, Yesterday');
  await app.press(/^upload$/i);
  const asked = app.phone.sheet.shown?.options;
  await app.advance(10_000);
  expect([asked?.length, app.box.world.box.content.groups.size]).toEqual([4, 0]);
});

test('photos join the album they were last wanted for, though Android has lost an earlier question', async () => {
  const { app, makeAlbum, open, choose } = await startAlbumPage();
  const { alert, appState } = app.phone;
  await app.controls.fillPhoneLibrary({ photos: 10, aDay: 3 });
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.press('Menu');
  await app.press(t('import-photo.crh'));
  await app.settle(() => appState.set('background'));
  alert.lose();
  await app.settle(() => appState.set('active'));
  await app.advance(1000);

  const album = makeAlbum(2);
  await open(album);
  await choose('Add photos', t('import.from-mobile-device'));
  await app.settle(() => alert.press('OK'));
  await app.advance(500);
  await app.press('Select all, Yesterday');
  await app.press(/^upload$/i);
  await app.advance(20_000);
  expect(album.files.size).toBe(5);
});

test('photos join the album that somebody was led to while they picked others, and the album is still there', async () => {
  const { app, makeAlbum, open, choose } = await startAlbumPage();
  await app.controls.fillPhoneLibrary({ photos: 10, aDay: 3 });
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.dispatch(app.actions.imagePicker.onStartedPickingImages());
  const album = makeAlbum(2);
  await open(album);
  await choose('Add photos', t('import.from-mobile-device'));
  await app.settle(() => app.phone.alert.press('OK'));
  await app.advance(500);
  await app.press('Select all, Yesterday');
  await app.press(/^upload$/i);
  await app.advance(20_000);
  expect([album.files.size, app.nav.getCurrentScene()]).toEqual([5, 'albumPage']);
});
