import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { startApp } from '@/app/testing/startApp';
import { startScreens } from '@/app/testing/startScreens';
import { startShareTab } from '@/app/testing/starts/startShareTab';
import type { Edition } from '@/config/build';
import { action } from '@/store/actions/action';
import { IMAGE_PICKER } from '@/store/types/content/uploads';
import { owner, partner } from '../../../../simulator/family';
import { drawnItem, itemsOf, phoneLibraryOf } from '../../../../simulator/phones/library';
import { getPickerTarget } from '../imports/selectors';

const ITEMS = [{ id: 'a', uri: '/a.jpg' }];
const HANDED_ON = /LIBRARY_ITEMS|IMPORT_TO|CREATE_POST|ALBUM_OPTIMISTIC|SAVE_SELECTED/;

/** By the scene that opened the picker: the first action that is given the photos, and the scene on show after it. */
const ROUTES: Record<Edition, Record<string, [RegExp, string?]>> = {
  ulo: {
    activity: [/IMPORT_AND_CREATE_POST/],
    albumPage: [/(?<!SHARED_)ALBUM_OPTIMISTIC/],
    sharedAlbumPage: [/SHARED_ALBUM_OPTIMISTIC/],
    albumsTab: [/SAVE_SELECTED/, 'albumPageCameraRoll'],
  },
  crh: {
    activity: [/LIBRARY_ITEMS/],
    shareTab: [/LIBRARY_ITEMS/],
    DrawerOpen: [/IMPORT_TO/, 'imagePicker'],
  },
  pvo: {
    albumPage: [/SAVE_SELECTED/, 'selectUploadFolderPage'],
    albumsTab: [/SAVE_SELECTED/, 'selectUploadFolderPage'],
  },
};

test.each(['ulo', 'crh', 'pvo'] as const)('%s hands the photos on by where the picker was opened', async (edition) => {
  const app = await startApp({ edition, photos: 0 });
  const { completePicking, releaseAddButton } = await import('./completion');
  const target = { ...app.select(getPickerTarget), selectedFolder: 'root' };
  await app.advance(1000);
  const home = app.nav.getCurrentScene();

  for (const [from, [type, scene = home]] of Object.entries(ROUTES[edition])) {
    await app.dispatch(action(IMAGE_PICKER.STARTED_PICKING_IMAGES, from));
    const before = app.told.length;
    await app.settle(() => completePicking(ITEMS, target, { opened: 0, loaded: 0, failed: 0 }));
    const handed = app.told.slice(before).find((told) => HANDED_ON.test(told.type));
    expect([from, handed?.type, app.nav.getCurrentScene()]).toEqual([from, expect.stringMatching(type), scene]);
    await app.settle(() => {
      app.nav.popTo(home);
      releaseAddButton();
    });
  }
});

async function openPicker(setting?: Parameters<typeof startScreens>[0]) {
  const started = await startScreens(setting);
  await started.app.controls.fillPhoneLibrary({ photos: 10, aDay: 3 });
  return { ...started, open: () => started.app.dispatch(started.app.actions.imagePicker.onStartedPickingImages()) };
}

test('an iPhone starts with all photos and finds back to them, and a page that answers an album that was left is dropped', async () => {
  const { app, open } = await openPicker({ os: 'ios' });
  const { photoLibrary } = await import('@/platform/photo-library');
  const { getPhotos } = photoLibrary;
  await open();
  screen.getByText('Photos: 10');

  vi.spyOn(photoLibrary, 'getPhotos').mockImplementationOnce(async (request) => {
    await new Promise((resolve) => setTimeout(resolve, 3000));
    return getPhotos(request);
  });
  await app.press(/^All photos/);
  await app.press(/^Camera/);
  await app.press(/^Camera/);
  await app.press(/^Messages/);
  await app.advance(3000);
  screen.getByText('Photos: 2');

  await app.press(/^Messages/);
  expect(screen.getByTestId('picker-albums').textContent).toMatch(/^All photosCamera/);
  await app.press(/^All photos/);
  screen.getByText('Photos: 10');
  await app.press(/^All photos/);
  await app.press(/^Messages/);

  vi.mocked(photoLibrary.getPhotos).mockRejectedValueOnce(new Error('The library is locked'));
  await app.press(/^Messages/);
  await app.press(/^Holidays/);
  screen.getByText('The library is locked');
});

test('photos that an iPhone shows the app only now come into the open picker, and those that are marked stay so', async () => {
  const { app, open } = await openPicker({ os: 'ios' });
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.controls.setPhone({ changes: { sharesOnlySomePhotos: true } });
  await open();
  screen.getByText('Photos: 10');
  await app.controls.fillPhoneLibrary({ photos: 12, aDay: 3 });
  screen.getByText('Photos: 12');

  await app.press(/^All photos/);
  await app.press(/^Messages/);
  await app.controls.fillPhoneLibrary({ photos: 30, aDay: 3 });
  screen.getByText('Photos: 6');
  await app.press(/^Messages/);
  await app.press(/^All photos/);

  await app.press('Select all, Yesterday');
  await app.controls.fillPhoneLibrary({ photos: 14, aDay: 3 });
  screen.getByRole('heading', { name: '3 selected' });
  screen.getByText('Photos: 14');
});

test('whoever leaves the open picker to take a photo finds it there, and all that was marked but for what is deleted', async () => {
  const { app, open } = await openPicker();
  await open();
  await app.press('Select all, Yesterday');
  await app.settle(() => app.phone.appState.set('background'));
  const [, , , ofYesterday] = itemsOf(app.box.world);
  const { name } = await app.controls.addPhonePhoto({});
  phoneLibraryOf(app.box.world).items = itemsOf(app.box.world).filter((item) => item !== ofYesterday);
  await app.settle(() => app.phone.appState.set('active'));
  screen.getByRole('heading', { name: '2 selected' });
  expect(screen.getByRole('checkbox', { name }).getAttribute('aria-checked')).toBe('false');
});

test('photos stay marked however many newer ones have come while the app was left', async () => {
  const { app, open } = await openPicker();
  await open();
  await app.press('Select all, Yesterday');
  await app.settle(() => app.phone.appState.set('background'));
  const { world } = app.box;
  const taken = Array.from({ length: 450 }, (_, number) => drawnItem(world, number, Date.now() - number));
  phoneLibraryOf(world).items = [...taken, ...itemsOf(world)];
  await app.settle(() => app.phone.appState.set('active'));
  screen.getByText('Photos: 460');
  screen.getByRole('heading', { name: '3 selected' });
});

test('photos that lie in no folder go by the name of their storage', async () => {
  const { app, open } = await openPicker();
  const { photoLibrary } = await import('@/platform/photo-library');
  const atTop = (title: string, path: string) => ({ id: path, title, path, assetCount: 1, previewAssets: [] });
  vi.spyOn(photoLibrary, 'getAlbums').mockResolvedValue([
    atTop('storage1', '/storage/emulated/0'),
    atTop('1A2B-3C4D', '/storage/1A2B-3C4D'),
  ]);
  await open();
  await app.press(/^All photos/);
  expect(screen.getByTestId('picker-albums').textContent).toBe('All photosInternal Storage1Removable Storage1');
});

test('a double tap on Upload sends the photos once, to the folder that was on show when the picker opened', async () => {
  const { app, open } = await openPicker();
  const root = app.state.history.first();
  await open();
  await app.press('Select all, Yesterday');
  screen.getByRole('heading', { name: '3 selected' });
  const upload = screen.getByRole('button', { name: 'Upload' });
  await app.settle(() => [fireEvent.click(upload), fireEvent.click(upload)]);
  await app.advance(2000);

  const starts = app.told.filter(({ type }) => type === IMAGE_PICKER.LIBRARY_ITEMS_SELECTED);
  expect(starts).toMatchObject([{ payload: { selectedFolder: root, isShared: false } }]);
  const yesterday = (await app.controls.readPhoneLibrary()).slice(3, 6);
  const onBox = await app.controls.readFolder();
  for (const { name, sha256 } of yesterday)
    expect(onBox).toContainEqual(expect.objectContaining({ name, hash: sha256 }));
});

test('photos picked for an album that goes meanwhile still come to the library', async () => {
  const { app, open } = await openPicker();
  const { content } = app.box.world.box;
  const album = content.createGroup({ ownerId: owner.id, name: 'Summer' });
  await app.dispatch(app.actions.albums.onOpenAlbum(album.id));
  await app.settle(() => app.nav.navToScene('albumPage'));
  await open();
  await app.press('Select all, Yesterday');
  const before = content.tree.timeline.length;
  content.remove(album);
  await app.dispatch(app.actions.albums.onUnavailable(album.id));
  await app.press('Upload');
  await app.advance(3000);
  expect(content.tree.timeline.length).toBe(before + 3);
});

test('photos picked for a friend’s album join it, though the app forgets an album of its own meanwhile', async () => {
  const { app, next, idOf } = await startShareTab();
  await app.controls.fillPhoneLibrary({ photos: 3, aDay: 3 });
  const name = 'A weekend at the lake';
  const album = next.content.groups.get(idOf(name));
  await app.press(`Open ${name}`);
  const before = album?.files.size ?? 0;
  await app.dispatch(app.actions.imagePicker.onStartedPickingImages());
  await app.press('Select all, Today');
  await app.dispatch(app.actions.albums.onClearSelectedAlbumData());
  await app.press('Upload');
  await app.advance(3000);
  expect(album?.files.size).toBe(before + 3);
});

test('a day that goes on beyond what the list has read is uploaded whole', async () => {
  const { app, open } = await openPicker();
  await app.controls.fillPhoneLibrary({ photos: 430, aDay: 420 });
  const { photoLibrary } = await import('@/platform/photo-library');
  const { getPhotos } = photoLibrary;
  vi.spyOn(photoLibrary, 'getPhotos').mockImplementation(async (request) => {
    if (request.after) await new Promise((resolve) => setTimeout(resolve, 1000));
    return getPhotos(request);
  });
  await open();
  await app.press('Select all, Today');
  await app.press('Upload');
  expect(app.nav.getCurrentScene()).toBe('imagePicker');
  await app.advance(2000);
  screen.getByRole('heading', { name: '420 selected' });
  await app.press('Upload');
  const start = app.told.find(({ type }) => type === IMAGE_PICKER.LIBRARY_ITEMS_SELECTED);
  expect(start).toMatchObject({ payload: { items: { length: 420 } } });
});

test('a day that cannot be read to its end is not selected, and can be tried again', async () => {
  const { app, open } = await openPicker();
  await app.controls.fillPhoneLibrary({ photos: 430, aDay: 420 });
  const { photoLibrary } = await import('@/platform/photo-library');
  await open();
  vi.spyOn(photoLibrary, 'getPhotos').mockRejectedValueOnce(new Error('The library is locked'));
  await app.press('Select all, Today');
  await app.press('Upload');
  expect([app.nav.getCurrentScene(), screen.queryByText(/selected$/)]).toEqual(['imagePicker', null]);
  await app.press('Select all, Today');
  await app.advance(1000);
  screen.getByRole('heading', { name: '420 selected' });
});

test('with consent, a cancel tells how the previews fared', async () => {
  const { app, change, open } = await openPicker();
  const tagEvent = vi.spyOn((await import('@/platform/analytics')).analytics, 'tagEvent');
  await change({ settings: { pip: { ...app.state.settings.pip, accepted: true } } });
  await open();
  for (const [at, outcome] of [fireEvent.load, fireEvent.error].entries()) {
    const mark = screen.getAllByRole('checkbox')[at] as HTMLElement;
    await app.settle(() => fireEvent.mouseDown(mark));
    await app.advance(1000);
    await app.settle(() => outcome(screen.getByTestId('media-preview').querySelector('img') as HTMLElement));
    await app.settle(() => fireEvent.mouseUp(mark));
    await app.advance(1000);
  }
  await app.press('Cancel');
  const attributes = { Count: '2', 'Success loaded': '1', 'Error loading': '1', Upload: 'NO' };
  expect(tagEvent).toHaveBeenCalledWith('Image picker preview media', attributes);
  expect(app.nav.getCurrentScene()).not.toBe('imagePicker');
});

test('who changes their mind can cancel at once, and begin anew', async () => {
  const { app } = await openPicker({ edition: 'ulo', person: partner });
  const begin = async (source: string) => {
    await app.settle(() => fireEvent.click(screen.getByTestId('family-tab-add-a-memory')));
    await app.settle(() => app.phone.sheet.choose(source));
    if (app.phone.alert.shown) await app.settle(() => app.phone.alert.press('OK'));
    await app.advance(500);
  };
  await begin('Cancel');
  for (const source of ['From your phone', 'From your ulo']) {
    await begin(source);
    expect(app.nav.getCurrentScene()).not.toBe('activity');
    await app.press('Cancel');
    expect(app.nav.getCurrentScene()).toBe('activity');
  }
});
