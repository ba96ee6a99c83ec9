import { expect, test, vi } from 'vitest';
import { type Setting, startApp, type TestApp } from '@/app/testing/startApp';
import { startScreens } from '@/app/testing/startScreens';
import { START_PAUSE, startUploading, whole } from '@/app/testing/starts/startUploading';
import { SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB } from '@/config/constants';
import { t } from '@/i18n/t';
import { action } from '@/store/actions/action';
import { IMAGE_PICKER, IMPORT } from '@/store/types/content/uploads';
import { owner } from '../../../../simulator/family';
import { getImagePickerContext, getUploadTarget } from './selectors';

const [POST, ALBUM, ONLY] = ['Post to Kinfold', 'Add to album', 'Import only'];
const payloads = (app: TestApp, wanted: string) =>
  app.told.filter(({ type }) => type === wanted).map(({ payload }) => payload);
const starts = (app: TestApp) => payloads(app, IMAGE_PICKER.LIBRARY_ITEMS_SELECTED);

async function optionsAfter(app: TestApp, request: Parameters<TestApp['dispatch']>[0]) {
  await app.dispatch(request);
  const options = app.phone.sheet.shown?.options;
  await app.settle(() => app.phone.sheet.close());
  return options;
}

test.each<[Setting, string[], string[]]>([
  [{ edition: 'ulo' }, [POST, ALBUM, ONLY], [POST, ALBUM]],
  [{ edition: 'crh', os: 'ios' }, [ONLY, ALBUM], [ALBUM]],
  [{ edition: 'ulo', build: { FEATURE_FLAGS: { IS_IMPORT_DISABLED: true } } }, [ONLY], [POST, ALBUM]],
  [{ edition: 'crh', build: { FEATURE_FLAGS: { ALBUMS_ENABLED: false } } }, [ONLY], []],
])('%j offers %j for photos of the phone and %j for those of the box', async (setting, ofPhone, ofBox) => {
  const app = await startApp({ photos: 0, ...setting });
  const { onShowImportToSource } = app.actions.importItems;
  expect(await optionsAfter(app, onShowImportToSource({ isFromCameraRoll: true }))).toEqual([...ofPhone, 'Cancel']);
  expect(await optionsAfter(app, onShowImportToSource({ items: ['id'] }))).toEqual([...ofBox, 'Cancel']);
});

test('the sources lead to their pickers, but not once the network has gone', async () => {
  const app = await startApp({ photos: 2 });
  await app.advance(1000);
  const ask = () => app.dispatch(app.actions.importItems.onShowChooseImportSource({ isImportAndCreateAlbum: true }));
  const choose = (at: number) => app.settle(() => app.phone.sheet.choose(app.phone.sheet.shown?.options[at] ?? ''));
  await app.controls.setPermission({ name: 'media_location', status: 'authorized' });
  await app.dispatch(app.actions.media.onSelectMode());

  await ask();
  await choose(0);
  const { getIsMediaSelectMode } = await import('@/store/selectors');
  expect([app.nav.getCurrentScene(), getIsMediaSelectMode(app.state)]).toEqual(['mediaViewSelect', true]);
  await ask();
  await choose(1);
  expect(app.nav.getCurrentScene()).toBe('imagePicker');

  await ask();
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(1000);
  await choose(0);
  expect([app.phone.alert.shown?.title, app.nav.getCurrentScene()]).toEqual(['No internet connection', 'imagePicker']);
  await ask();
  expect(app.phone.sheet.shown).toBeUndefined();
});

test('pvo offers the phone as a source only while some share can be written to', async () => {
  const { app, change } = await startScreens({ edition: 'pvo', screens: false });
  const ask = () => optionsAfter(app, app.actions.importItems.onShowChooseImportSource({}));
  const [ofBox, ofPhone] = (await ask()) ?? [];
  const fileSystemsList = app.state.fileSystems.fileSystemsList?.filter(({ name }) => name === 'Archive');
  await change({ fileSystems: { fileSystemsList } });
  expect([ofPhone, await ask()]).toEqual([t('import.from-mobile-device'), [ofBox, 'Cancel']]);
});

test.each([POST, ALBUM])('"%s" brings the picked photos to the box, and into their group', async (entry) => {
  const { app, library, upload } = await startUploading({ edition: 'ulo', screens: true });
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  const album = library.createGroup({ ownerId: owner.id, name: 'Summer' });
  // An empty album is not on offer.
  await upload(['old.jpg'], { fileGroupId: album.id });
  const items = [{ id: 'a', uri: '/library/a.jpg' }];
  app.phone.disk.put('/library/a.jpg', Buffer.from('The bytes of a.jpg'));
  await app.dispatch(action(IMAGE_PICKER.STARTED_PICKING_IMAGES, 'DrawerOpen'));
  await app.dispatch(app.actions.importItems.onShowImportToSource({ items, isFromCameraRoll: true }));
  await app.settle(() => app.phone.sheet.choose(entry));
  if (entry === ALBUM) await app.press(/Summer/);
  await app.advance(START_PAUSE);

  expect(await app.controls.readFolder()).toContainEqual(expect.objectContaining(whole('a.jpg')));
  const joins = app.box.requests('/fileGroups/').filter(({ method }) => method === 'PUT');
  expect([joins.length, album.files.size]).toEqual([2, entry === ALBUM ? 2 : 1]);
  expect(app.nav.getCurrentScene()).not.toBe('imagePicker');
});

const LIBRARY_PHOTO = { id: 'a', uri: '/library/a.jpg' };

/** As the side menu does, over the tab on show. */
async function importOnly(app: TestApp) {
  app.phone.disk.put(LIBRARY_PHOTO.uri, Buffer.from('The bytes of a.jpg'));
  await app.dispatch(action(IMAGE_PICKER.STARTED_PICKING_IMAGES, 'DrawerOpen'));
  const items = [LIBRARY_PHOTO];
  await app.dispatch(app.actions.importItems.onShowImportToSource({ items, isFromCameraRoll: true }));
  await app.settle(() => app.phone.sheet.choose(ONLY));
  await app.advance(START_PAUSE);
}

test('what the menu imports while a search is open lands in the folder beneath its results', async () => {
  const { app } = await startUploading({ edition: 'crh', screens: true });
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.settle(() => app.nav.jump('activity'));
  await app.dispatch(app.actions.files.onSearchToggled(), app.actions.files.onSearchStringChanged('Inbox'));
  await app.advance(1000);
  expect(app.state.history.last()).toBe('search');

  await importOnly(app);
  expect(await app.controls.readFolder()).toContainEqual(expect.objectContaining(whole('a.jpg')));
});

/** On ulo the files are a page, which a tapped notification or the choice of an album closes with a folder open. */
test.each([
  ['crh', 'activity', 'activity'],
  ['crh', 'activity', 'mediaView'],
  ['crh', 'activity', 'albumsTab'],
  ['ulo', 'fileExplorer', 'activity'],
] as const)(
  '%s: after a folder was open on "%s", what the menu imports over "%s" goes there only if it is still on show',
  async (edition, files, tab) => {
    const { app, folder, onBox } = await startUploading({ edition, screens: true });
    await app.controls.setPermission({ name: 'photo', status: 'authorized' });
    await app.settle(() => app.nav.navToScene(files));
    await app.dispatch(app.actions.files.onFolderSelected(folder.id));
    await app.settle(() => app.nav.navToScene(tab));
    await importOnly(app);
    const isInFolder = (await onBox()).length > 0;
    const isAtTop = (await app.controls.readFolder()).some(({ name }) => name === 'a.jpg');
    expect({ isInFolder, isAtTop }).toEqual({ isInFolder: tab === files, isAtTop: tab !== files });

    const place = { selectedFolder: isInFolder ? folder.id : app.state.history.first(), isShared: false };
    const deviceId = app.state.session.currentDeviceID;
    expect(starts(app)).toEqual([{ ...place, deviceId, items: [LIBRARY_PHOTO], isCamera: false }]);
  },
);

test('on the share tab, photos and shots go to the box that holds the folder on show', async () => {
  const { app, change } = await startScreens({ edition: 'pvo', screens: false });
  const own = app.state.session.currentDeviceID;
  const theirs = { id: 'theirs', name: 'Theirs', deviceId: 'their-box' };
  await change({
    sharedWithMe: { history: ['top', 'theirs'], sharedFilesInfo: { theirs } },
    sharedByMe: { history: ['top', 'mine'] },
  } as never);

  for (const [activeShareTab, target] of [
    [SHARED_WITH_ME_TAB, { selectedFolder: 'theirs', deviceId: 'their-box', isShared: true }],
    [SHARED_BY_ME_TAB, { selectedFolder: 'mine', deviceId: own, isShared: false }],
  ] as const) {
    await change({ ui: { activeShareTab } });
    await app.controls.setNextPhoto();
    await app.dispatch(action(IMAGE_PICKER.STARTED_TAKING_PHOTO, { selectedFolder: 'other' }, 'shareTab'));
    expect(app.select(getUploadTarget)).toEqual(target);
    expect(app.select(getImagePickerContext)).toMatchObject({ ...target, activeShareTab });
    expect(starts(app).at(-1)).toMatchObject({ ...target, isCamera: true });
  }
});

test('a shot goes to the folder that was on show when the camera opened, though a friend takes it back meanwhile', async () => {
  const { app, change } = await startScreens({ edition: 'pvo', screens: false });
  const theirs = { id: 'theirs', name: 'Theirs', deviceId: 'their-box' };
  const show = (...history: string[]) =>
    change({
      sharedWithMe: { history, sharedFilesInfo: { theirs } },
      ui: { activeShareTab: SHARED_WITH_ME_TAB },
    } as never);
  await show('top', 'theirs');
  await app.controls.setNextPhoto();
  const { files } = app.phone.disk;
  const { download } = files;
  vi.spyOn(files, 'download').mockImplementation(async (...how) => {
    await new Promise((resolve) => setTimeout(resolve, 5000));
    return download(...how);
  });
  await app.dispatch(action(IMAGE_PICKER.STARTED_TAKING_PHOTO, { selectedFolder: 'theirs' }, 'shareTab'));
  await show('top');
  await app.advance(5000);
  expect(starts(app)).toMatchObject([{ selectedFolder: 'theirs', deviceId: 'their-box', isShared: true }]);
});

test('a shot arrives under its own name and leaves no copy; without one the lock is armed again', async () => {
  const { app, folder, onBox } = await startUploading();
  const take = () => app.dispatch(app.actions.imagePicker.onStartedTakingPhoto(folder.id));
  const shot = await app.controls.setNextPhoto();
  await take();
  await app.advance(START_PAUSE);
  expect(await onBox()).toEqual([{ name: shot?.name, size: shot?.size, hash: shot?.sha256 }]);
  expect([...app.phone.disk.stored.keys()].filter((path) => path.endsWith('.jpg'))).toEqual([]);

  await app.controls.setNextPhoto({ isCancelled: true });
  await take();
  expect([starts(app).length, payloads(app, IMAGE_PICKER.CANCELLED).length]).toEqual([1, 1]);
});

test('a photo that is taken over the photos tab does not go to the folder that was last open in the files', async () => {
  const { app, folder, onBox } = await startUploading({ edition: 'crh', screens: true });
  await app.dispatch(app.actions.files.onFolderSelected(folder.id));
  await app.settle(() => app.nav.navToScene('mediaView'));
  const shot = await app.controls.setNextPhoto();
  await app.dispatch(app.actions.imagePicker.onStartedTakingPhoto(folder.id));
  await app.advance(START_PAUSE);
  const top = await app.controls.readFolder();
  expect([await onBox(), top.some(({ name }) => name === shot?.name)]).toEqual([[], true]);
});

test('a phone without room for a photo that was just taken says so', async () => {
  const { app, folder } = await startUploading();
  await app.controls.setPhone({ changes: { freeSpace: 10 } });
  await app.controls.setNextPhoto();
  vi.spyOn(app.phone.disk.files, 'download').mockRejectedValueOnce(new Error('No space left on device'));
  await app.dispatch(app.actions.imagePicker.onStartedTakingPhoto(folder.id));
  expect(app.phone.alert.shown?.message).toBe('Your phone’s storage is full');
});

test('photos for a post are sent only once it exists, and a post that cannot be made says so', async () => {
  const { app } = await startUploading({ edition: 'ulo' });
  const items = ['a.jpg', 'b.jpg'].map((id) => ({ id, uri: `/library/${id}` }));
  for (const { id, uri } of items) app.phone.disk.put(uri, Buffer.from(`The bytes of ${id}`));
  const post = () => app.dispatch(app.actions.importItems.onImportAndCreatePost({ items }));

  for (const status of [500, 200]) {
    app.box.faults.add({ match: '/fileGroups', method: 'POST', status, times: 1 });
    await post();
  }
  expect(starts(app)).toEqual([]);
  expect(app.toasts().at(-1)).toMatch(/^Your post wasn’t added/);

  await post();
  await app.advance(START_PAUSE);
  const [shown] = payloads(app, IMPORT.POST_OPTIMISTIC_CREATE) as [{ id: string }];
  expect(shown).toMatchObject({ count: 2, uploading: true, files: [{ id: 'b.jpg' }, { id: 'a.jpg' }] });
  expect(app.box.requests(`/fileGroups/${shown.id}/files/`).filter(({ method }) => method === 'PUT')).toHaveLength(2);
  expect(await app.controls.readFolder()).toContainEqual(expect.objectContaining(whole('a.jpg')));
});

test('a second post is made too, though the box is still making the first, unless it is of the same photos', async () => {
  const { app, library, stage } = await startUploading({ edition: 'ulo' });
  const names = () =>
    [...library.groups.values()].filter(({ isPost }) => isPost).map(({ files }) => [...files.keys()].map(nameOf));
  const nameOf = ({ name }: { readonly name: string }) => name;
  const before = names().length;
  await app.controls.addFault({ match: '/fileGroups', method: 'POST', delayMs: 3000, times: 2 });
  for (const name of ['a.jpg', 'b.jpg']) {
    const items = [await stage(name)];
    await app.dispatch(app.actions.importItems.onImportAndCreatePost({ items }));
    await app.dispatch(app.actions.importItems.onImportAndCreatePost({ items }));
  }
  await app.advance(20_000);
  expect(names().slice(before)).toEqual([['a.jpg'], ['b.jpg']]);
});

test('photos for an album go to the root, and those for a shared one to the root of its owner', async () => {
  const { app, change } = await startScreens({ screens: false });
  const { importItems, files } = app.actions;
  const items = [{ id: 'a', uri: '/a.jpg' }];
  const root = app.state.history.first();
  await app.dispatch(files.onFolderSelected('elsewhere'));
  await change({ sharedWithMe: { album: { id: 'theirs', deviceId: 'their-box' } } } as never);
  await app.dispatch(importItems.onAlbumOptimisticUpdate(items, 'mine'));
  await app.dispatch(importItems.onSharedAlbumOptimisticUpdate({ items, fileGroupId: 'theirs' }));
  expect(starts(app)).toMatchObject([
    { selectedFolder: root, fileGroupId: 'mine', isShared: false },
    { selectedFolder: 'root', fileGroupId: 'theirs', isShared: true, deviceId: 'their-box' },
  ]);
});
