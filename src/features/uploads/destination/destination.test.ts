import { screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { startApp, type TestApp } from '@/app/testing/startApp';
import { startAlbumPage } from '@/app/testing/starts/startAlbumPage';
import { t } from '@/i18n/t';
import { action } from '@/store/actions/action';
import { UI } from '@/store/types/app/ui';

const PICKED = [{ id: 'a', uri: '/library/a.jpg' }];

async function startChoosing(origin: 'albumsTab' | 'albumPage') {
  const app = await startApp({ edition: 'pvo', screens: true, photos: 0 });
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.settle(() => app.nav.navToScene('albumsTab'));
  await app.settle(() => app.nav.navToScene(origin));
  await app.dispatch(app.actions.imagePicker.onStartedPickingImages());
  await app.dispatch(app.actions.albums.onSaveSelectedFiles(PICKED));
  await app.settle(() => app.nav.navToScene('selectUploadFolderPage'));
  await app.advance(3000);
  await app.press('On it');
  return app;
}

test('the way leads from the shares into a folder and back, and stays for the new album', async () => {
  const app = await startChoosing('albumsTab');
  const { content, name } = app.box.world.box;
  const share = app.state.fileSystems.fileSystemsList?.find((each) => each.name === 'Family');
  const folder = content.create({ name: 'Summer', ownerId: app.box.world.box.owner.id, parentID: share?.rootID });
  expect(screen.queryByRole('button', { name: 'UPLOAD HERE' })).toBeNull();

  for (const button of ['Open Family', 'Go up one folder', 'Open Family', 'Open Summer']) await app.press(button);
  expect(screen.getByText(`${name}/Family/Summer`)).toBeTruthy();
  expect(screen.getByText('No folders')).toBeTruthy();

  await app.press('UPLOAD HERE');
  expect(app.nav.getCurrentScene()).toBe('albumPageCameraRoll');
  expect(app.state.selectUploadFolderHistory).toEqual([share?.rootID, folder.id]);
});

test('whoever is led away from the choice for a new album can go on to any tab', async () => {
  const app = await startChoosing('albumsTab');
  await app.dispatch(app.actions.albums.onCreatingAlbumMode(true));
  await app.controls.openLink({ url: 'sorelo://activity' });
  await app.advance(1000);
  await app.press('Photos', 'tab');
  expect(app.nav.getCurrentScene()).toBe('mediaView');
});

test('a folder that could not be listed is not called empty, and is listed to its end', async () => {
  const app = await startChoosing('albumPage');
  const { content, owner } = app.box.world.box;
  const parentID = app.state.fileSystems.fileSystemsList?.find(({ name }) => name === 'Family')?.rootID;
  for (let at = 0; at < 200; at++) content.create({ name: `Year ${at}`, parentID, ownerId: owner.id });
  await app.controls.addFault({ match: `ids=${parentID}`, status: 500, times: 1 });
  await app.press('Open Family');
  expect(screen.queryByText('No folders')).toBeNull();
  await app.controls.addFault({ match: 'pageToken=', status: 500, times: 1 });
  await app.press(t('zeph.retry'));
  await app.press(t('zeph.retry'));
  expect(app.state.folders.get(parentID ?? '')?.size).toBe(200);
});

test('photos for an open album are uploaded into the chosen folder', async () => {
  const app = await startChoosing('albumPage');
  app.phone.disk.put('/library/a.jpg', Buffer.from('A photo'));
  await app.press('Open USB');
  await app.press('UPLOAD HERE');
  await app.advance(10_000);

  expect(app.nav.getCurrentScene()).toBe('albumPage');
  const folder = app.state.fileSystems.fileSystemsList?.find(({ name }) => name === 'USB')?.rootID;
  expect(await app.controls.readFolder({ folder })).toContainEqual(expect.objectContaining({ name: 'a.jpg', size: 7 }));
});

test('photos picked for an album join it, though the app forgets the album while their folder is chosen', async () => {
  const { app, makeAlbum, open } = await startAlbumPage({ edition: 'pvo' });
  await app.controls.fillPhoneLibrary({ photos: 3, aDay: 3 });
  const album = makeAlbum(2);
  await app.settle(() => app.nav.navToScene('albumsTab'));
  await open(album);
  await app.dispatch(app.actions.imagePicker.onStartedPickingImages());
  for (const button of ['Select all, Today', 'Upload', 'On it', 'Open Family']) await app.press(button);
  await app.dispatch(app.actions.albums.onClearSelectedAlbumData());
  await app.press('UPLOAD HERE');
  await app.advance(3000);
  expect(album.files.size).toBe(5);
});

test('after photos were sent to an album, a notification opens another one', async () => {
  const { app, makeAlbum, open } = await startAlbumPage({ edition: 'pvo' });
  await app.controls.fillPhoneLibrary({ photos: 3, aDay: 3 });
  const [album, other] = [makeAlbum(2), makeAlbum(3, { name: 'Garden' })];
  await app.settle(() => app.nav.navToScene('albumsTab'));
  await open(album);
  await app.dispatch(app.actions.imagePicker.onStartedPickingImages());
  for (const button of ['Select all, Today', 'Upload', 'On it', 'Open Family', 'UPLOAD HERE']) await app.press(button);
  await app.pressBack();
  await app.advance(3000);
  const news = { deviceId: app.box.world.box.id, fileGroupId: other.id };
  await app.dispatch(app.actions.onesignal.onAlbumShareModified(news));
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), app.state.albums.selectedAlbumId]).toEqual(['albumPage', other.id]);
});

test('a share that is read-only cannot be opened', async () => {
  const app = await startChoosing('albumPage');
  await app.press(/^Archive, Read.only$/i);
  expect(app.state.selectUploadFolderHistory).toEqual(['fileSystemsRoot']);
});

describe.each(['albumsTab', 'albumPage'] as const)('opened from %s', (origin) => {
  const forgotten = [origin, ['fileSystemsRoot'], []];
  const standing = ({ nav, state }: TestApp) => [
    nav.getCurrentScene(),
    state.selectUploadFolderHistory,
    state.albums.filesToAdd,
  ];

  test('Cancel forgets the way and returns there', async () => {
    const app = await startChoosing(origin);
    await app.press('Open Family');
    await app.press('Cancel');
    expect(standing(app)).toEqual(forgotten);
  });

  test.each([
    ['Cancel', (app: TestApp) => app.press('Cancel')],
    ["the phone's back button", (app: TestApp) => app.pressBack()],
  ])('so does %s after other photos were picked on a page that a notification has opened', async (_, leave) => {
    const app = await startChoosing(origin);
    await app.settle(() => app.nav.navToScene('shareTab'));
    await app.dispatch(app.actions.imagePicker.onStartedPickingImages());
    expect(app.nav.getCurrentScene()).toBe('imagePicker');
    await app.settle(app.nav.pop);
    await app.settle(app.nav.pop);
    await leave(app);
    expect(standing(app)).toEqual(forgotten);
  });

  test('the back button goes up to the shares, and then returns there', async () => {
    const app = await startChoosing(origin);
    await app.press('Open Family');
    for (const expected of [['selectUploadFolderPage', ['fileSystemsRoot'], PICKED], forgotten]) {
      await app.dispatch(action(UI.ANDROID_BACK_BUTTON));
      await app.advance(600);
      expect(standing(app)).toEqual(expected);
    }
  });
});
