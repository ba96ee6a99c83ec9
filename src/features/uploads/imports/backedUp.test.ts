// What joins an album or a post is on the box once, whether the backup has sent it before or comes to it later.
import { expect, test, vi } from 'vitest';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { SETTLED, startBackup } from '@/app/testing/starts/startBackup';
import { START_PAUSE } from '@/app/testing/starts/startUploading';
import { homeOf } from '../../../../simulator/controls/content/content';
import { owner } from '../../../../simulator/family';
import type { Body, Group, Item } from '../../../../simulator/library/items';
import type { Library } from '../../../../simulator/library/library';

/** A phone whose two photos are backed up, and an album on its box. */
async function startBackedUp(setting: Setting = {}) {
  const { app, switchOn, onBox, sends } = await startBackup({ onPhone: 2, ...setting });
  const { photoLibrary } = await import('@/platform/photo-library');
  if (setting.os === 'ios') {
    const takeMovingHalf = async (uri: string, placeFor: (extension: string) => string) => {
      const path = placeFor('.mov');
      app.phone.disk.put(path, Buffer.from(`${uri} moves`));
      return path;
    };
    Object.assign(photoLibrary, { livePhotos: { has: async () => true, takeMovingHalf } });
  }
  const { box } = app.box.world;
  const { content } = box;
  await switchOn(setting.edition === 'pvo' ? homeOf(box, owner).id : undefined);
  const { assets: items } = await photoLibrary.getPhotos({ first: 2 });
  const [backedUp, sent] = [onBox(), sends()];
  return {
    app,
    items,
    content,
    home: homeOf(box, owner),
    album: content.createGroup({ ownerId: owner.id, name: 'Summer' }),
    isBackupWhole: () => JSON.stringify(onBox()) === JSON.stringify(backedUp),
    sends: () => sends() - sent,
  };
}

const namesIn = (group?: Group) => [...(group?.files.keys() ?? [])].map(({ name }) => name);

test.each([
  ['ulo', 'android'],
  ['ulo', 'ios'],
  ['crh', 'ios'],
] as const)('%s, %s: photos that are backed up are not sent again for an album or a post', async (edition, os) => {
  const { app, items, content, album, sends } = await startBackedUp({ edition, os });
  const { onAlbumOptimisticUpdate, onImportAndCreatePost } = app.actions.importItems;
  await app.dispatch(onAlbumOptimisticUpdate(items, album.id));
  await app.advance(START_PAUSE + SETTLED);
  if (edition === 'ulo') await app.dispatch(onImportAndCreatePost({ items }));
  await app.advance(START_PAUSE + SETTLED);

  const names = items.map(({ fileName }) => fileName);
  expect([...content.groups.values()].map(namesIn)).toEqual(edition === 'ulo' ? [names, names] : [names]);
  expect([sends(), app.state.uploads.uploadFiles.size]).toEqual([0, 0]);
});

test('photos that are backed up are not sent again for the side menu’s "Import only"', async () => {
  const { app, items, content, sends } = await startBackedUp({ edition: 'ulo' });
  await app.dispatch(app.actions.importItems.onShowImportToSource({ items, isFromCameraRoll: true }));
  await app.settle(() => app.phone.sheet.choose('Import only'));
  await app.advance(START_PAUSE + SETTLED);
  expect([sends(), content.tree.timeline.length, app.state.uploads.uploadFiles.size]).toEqual([0, 2, 0]);
});

const JOIN = { match: '/fileGroups/', method: 'PUT' };

test.each<[string, object, (app: TestApp, remove: () => void) => unknown]>([
  ['is cancelled', { isSilent: true }, (app) => app.dispatch(app.actions.uploads.onCancelUploads(true))],
  ['ends with a sign-out', { isSilent: true }, (app) => app.dispatch(app.actions.session.onLogout())],
  ['is refused', { status: 403 }, () => {}],
  ['has lost its album', { status: 500, times: 1 }, (_, remove) => remove()],
])('the backup keeps its file when an upload that was to use it %s', async (_, fault, act) => {
  const { app, items, content, album, isBackupWhole, sends } = await startBackedUp({ os: 'ios' });
  await app.controls.addFault({ ...JOIN, ...fault });
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items.slice(0, 1), album.id));
  await app.advance(START_PAUSE + 500);
  expect(app.box.requests(JOIN.match).filter(({ method }) => method === JOIN.method)).toHaveLength(1);
  await act(app, () => content.remove(album));
  await app.advance(60_000);
  expect([isBackupWhole(), sends()]).toEqual([true, 0]);
});

test.each<[string, (library: Library, file: Item, body: Body) => void]>([
  ['edited', (library, file, body) => library.write(file, { ...body, hash: 'a'.repeat(64) })],
  ['emptied', (library, file, body) => library.write(file, { ...body, size: 0 })],
  ['deleted', (library, file) => library.remove(file)],
])('what was %s on the box since its backup is sent', async (_, change) => {
  const { app, items, content, album, sends } = await startBackedUp();
  const backedUp = [...content.tree.timeline];
  for (const file of backedUp) if (file.body) change(content, file, file.body);
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, album.id));
  await app.advance(START_PAUSE + SETTLED);
  expect([sends(), album.files.size, backedUp.some((file) => album.files.has(file))]).toEqual([2, 2, false]);
});

test.each<[string, (library: Library, file: Item, app: TestApp) => unknown]>([
  ['it was cropped on the phone', (_, { name }, app) => app.controls.editPhonePhoto({ name })],
  ['it was renamed on the box', (library, file) => library.change(file, { name: 'Lake.jpg' })],
  ['it was moved on the box', (library, file) => library.change(file, { parentID: library.rootOf(owner.id).id })],
  ['the backup was switched off', (_, __, app) => app.dispatch(app.actions.backupActions.onAutoBackupSet(false))],
])('what is backed up is not sent again, though %s since', async (_, change) => {
  const { app, content, album, sends } = await startBackedUp();
  const [file] = content.tree.timeline;
  if (file) await change(content, file, app);
  await app.advance(SETTLED);
  const sent = sends();
  const { photoLibrary } = await import('@/platform/photo-library');
  const { assets: items } = await photoLibrary.getPhotos({ first: 2 });
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, album.id));
  await app.advance(START_PAUSE + SETTLED);
  expect([album.files.size, sends() - sent]).toEqual([2, 0]);
});

test.each<[string, Setting, { match: string; method?: string; status?: number; isCut?: boolean }?]>([
  ['on mobile data', {}],
  ['as a live photo', { os: 'ios' }],
  ['over a line that breaks', {}, { match: 'parentAndName', isCut: true }],
  ['while the relay does not find the box', {}, { match: 'parentAndName', status: 503 }],
  ['while the folder of the backup is cleared away', {}, { match: '/sdk/v2/files?', method: 'POST', status: 404 }],
])('what joins an album before it is backed up is on the box once: %s', async (_, setting, fault) => {
  const { app, content, home, album, sends } = await startBackedUp(setting);
  await app.controls.setNetwork({ type: 'cellular' });
  const { name } = await app.controls.addPhonePhoto({});
  const { photoLibrary } = await import('@/platform/photo-library');
  const { assets: items } = await photoLibrary.getPhotos({ first: 1 });
  if (fault) await app.controls.addFault({ ...fault, times: 1 });
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, album.id));
  await app.advance(START_PAUSE + SETTLED);
  expect([namesIn(album), sends()]).toEqual([[name], 1]);

  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(SETTLED);
  const { transfers } = await import('@/platform/transfers');
  expect(await transfers.getBackupProgress()).toMatchObject({ isCompleted: true, ImagesLeft: 0 });
  // Only the backup sends the moving half of a live photo.
  expect([content.tree.children(home).length, sends()]).toEqual([1, setting.os === 'ios' ? 2 : 1]);
});

test.each([
  ['the backup is just sending it', 'wifi'],
  ['the app is ended in the middle and the backup is there first', 'cellular'],
] as const)('what joins an album is on the box once, though %s', async (_, type) => {
  const { app, content, album } = await startBackedUp();
  await app.controls.setNetwork({ type });
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 5000 });
  await app.controls.addPhonePhoto({});
  const { photoLibrary } = await import('@/platform/photo-library');
  const { assets: items } = await photoLibrary.getPhotos({ first: 1 });
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, album.id));
  await app.advance(START_PAUSE + 1000);
  await app.controls.setNetwork({ type: 'wifi' });
  if (type === 'cellular') await app.restart({ atOnce: true });
  await app.advance(60_000);
  expect([content.tree.timeline.length, album.files.size]).toEqual([3, 1]);
});

test('what joins an album, is cropped and joins another before its backup is on the box once in each form', async () => {
  const { app, content, album } = await startBackedUp();
  await app.controls.setNetwork({ type: 'cellular' });
  const { name } = await app.controls.addPhonePhoto({});
  const { photoLibrary } = await import('@/platform/photo-library');
  for (const { id } of [album, content.createGroup({ ownerId: owner.id, name: 'Winter' })]) {
    const { assets: items } = await photoLibrary.getPhotos({ first: 1 });
    await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, id));
    await app.advance(START_PAUSE + SETTLED);
    if (id === album.id) await app.controls.editPhonePhoto({ name });
  }
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(SETTLED);
  expect(content.tree.timeline).toHaveLength(4);
});

test.each([
  ['the backup is off', false, 0],
  ['it lies in a folder that is not backed up', true, 3],
])('what joins two albums is on the box once, though %s', async (_, isBackupOn, at) => {
  const { app, switchOn, sends } = await startBackup({ onPhone: 4 });
  if (isBackupOn) await switchOn();
  const { photoLibrary } = await import('@/platform/photo-library');
  const { assets } = await photoLibrary.getPhotos({ first: 4 });
  const sent = sends();
  const { content } = app.box.world.box;
  const albums = ['Summer', 'Winter'].map((name) => content.createGroup({ ownerId: owner.id, name }));
  for (const { id } of albums) {
    await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(assets.slice(at, at + 1), id));
    await app.advance(START_PAUSE + SETTLED);
  }
  expect([...albums.map(({ files }) => files.size), sends() - sent]).toEqual([1, 1, 1]);
});

test.each([
  ['the backup has sent it to another one', true],
  ['it has joined an album on another one', false],
])('what joins two albums of a box weeks apart is there once, though %s meanwhile', async (_, isBackup) => {
  const { app, switchOn } = await startBackup({
    onPhone: 1,
    before: ({ box }) => box.controls.addBox({ owner: owner.email, photos: 0 }),
  });
  const [home, cabin] = [...app.box.world.boxes.values()];
  const { photoLibrary } = await import('@/platform/photo-library');
  const { assets: items } = await photoLibrary.getPhotos({ first: 1 });
  async function goTo(box = home) {
    await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: box?.id }));
    await app.advance(SETTLED);
  }
  async function joinOn(box = home) {
    await goTo(box);
    const album = box?.content.createGroup({ ownerId: owner.id, name: 'Summer' });
    await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, album?.id ?? ''));
    await app.advance(START_PAUSE + SETTLED);
    return album?.files.size;
  }
  await joinOn(cabin);
  if (isBackup) await goTo(home).then(() => switchOn());
  else await joinOn(home);
  vi.setSystemTime(Date.now() + 14 * 24 * 3_600_000);
  await app.restart();
  expect([await joinOn(cabin), cabin?.content.tree.timeline.length, home?.content.tree.timeline.length]).toEqual([
    1, 1, 1,
  ]);
});

test.each([
  ['what has joined an album meanwhile', -1, 0],
  ['what an album waits for, as its upload was cut off', 2, 2],
])('a first backup makes no second file of %s', async (_, at, cuts) => {
  const { app, switchOn, onBox } = await startBackup({ onPhone: 30, os: 'ios' });
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 1000 });
  await switchOn();
  const { photoLibrary } = await import('@/platform/photo-library');
  const { assets } = await photoLibrary.getPhotos({ first: 30 });
  const album = app.box.world.box.content.createGroup({ ownerId: owner.id, name: 'Summer' });
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(assets.slice(at).slice(0, 1), album.id));
  await app.advance(START_PAUSE);
  if (cuts) await app.controls.spoilUploads({ how: 'cut', times: cuts });
  await app.advance(60_000);
  expect([album.files.size, onBox().length]).toEqual([1, 30]);
});

test('a first backup does not read all that was uploaded before for each of its photos', async () => {
  const { app, switchOn, onBox } = await startBackup({ onPhone: 22, os: 'ios' });
  const { photoLibrary } = await import('@/platform/photo-library');
  const { assets } = await photoLibrary.getPhotos({ first: 20 });
  const album = app.box.world.box.content.createGroup({ ownerId: owner.id, name: 'Summer' });
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(assets, album.id));
  await app.advance(60_000);

  const { keyValue } = await import('@/platform/key-value');
  const read = vi.spyOn(keyValue, 'get');
  await switchOn();
  await app.advance(60_000);
  const ofUploads = read.mock.calls.filter(([key]) => key.includes(':job:'));
  expect([album.files.size, onBox().length, ofUploads.length < 50]).toEqual([20, 22, true]);
});

test('a live photo that joins two albums is on the box once, though its moving half fails at first', async () => {
  const { app, content, home, album } = await startBackedUp({ os: 'ios' });
  await app.dispatch(app.actions.backupActions.onAutoBackupSet(false));
  await app.controls.addPhonePhoto({});
  const { photoLibrary } = await import('@/platform/photo-library');
  const { assets: items } = await photoLibrary.getPhotos({ first: 1 });
  const { livePhotos } = photoLibrary;
  if (livePhotos) vi.spyOn(livePhotos, 'takeMovingHalf').mockRejectedValueOnce(new Error('It did not come'));
  const albums = [album, content.createGroup({ ownerId: owner.id, name: 'Winter' })];
  for (const { id } of albums) {
    await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, id));
    await app.advance(500);
  }
  await app.advance(60_000);
  const halves = [...content.tree.within(home)].filter(({ name }) => name.endsWith('.mov'));
  expect([...albums.map(({ files }) => files.size), content.tree.timeline.length, halves.length]).toEqual([1, 1, 3, 3]);
});

test('a live photo whose first upload was cancelled before its moving half came gets that with the next', async () => {
  const { app, items, content, home, album } = await startBackedUp({ os: 'ios' });
  for (const file of [...content.tree.within(home)]) if (file.body) content.remove(file);
  await app.dispatch(app.actions.backupActions.onAutoBackupSet(false));
  const { photoLibrary } = await import('@/platform/photo-library');
  const { livePhotos } = photoLibrary;
  const join = () => app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items.slice(0, 1), album.id));
  Object.assign(photoLibrary, { livePhotos: { ...livePhotos, takeMovingHalf: () => new Promise(() => {}) } });
  await join();
  await app.advance(START_PAUSE + SETTLED);
  await app.dispatch(app.actions.uploads.onCancelUploads(true));
  Object.assign(photoLibrary, { livePhotos });
  await join();
  await app.advance(START_PAUSE + SETTLED);
  expect([...content.tree.within(home)].filter(({ name }) => name.endsWith('.mov'))).toHaveLength(1);
});

test('what joins an album while the backup, too, waits for the iPhone’s cloud is on the box once', async () => {
  const { app, content, album, sends } = await startBackedUp({ os: 'ios' });
  const { photoLibrary } = await import('@/platform/photo-library');
  const { fileOf } = photoLibrary;
  const isThere = new Promise((resolve) => setTimeout(resolve, 20_000));
  Object.assign(photoLibrary, { livePhotos: undefined, fileOf: (uri: string) => isThere.then(() => fileOf(uri)) });
  await app.controls.addPhonePhoto({});
  const { assets: items } = await photoLibrary.getPhotos({ first: 1 });
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, album.id));
  await app.advance(60_000);
  expect([album.files.size, content.tree.timeline.length, sends()]).toEqual([1, 3, 1]);
});

test.each([
  ['on', true],
  ['off', false],
])('backup %s: what joins two albums at once is on the box once, though it is cut off at first', async (_, isOn) => {
  const { app, content, album } = await startBackedUp();
  await app.dispatch(app.actions.backupActions.onAutoBackupSet(isOn));
  await app.controls.setNetwork({ type: 'cellular' });
  await app.controls.addPhonePhoto({});
  const { photoLibrary } = await import('@/platform/photo-library');
  const { assets: items } = await photoLibrary.getPhotos({ first: 1 });
  await app.controls.spoilUploads({ how: 'cut', times: 1 });
  const albums = [album, content.createGroup({ ownerId: owner.id, name: 'Winter' })];
  for (const { id } of albums) {
    await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, id));
    await app.advance(500);
  }
  await app.advance(60_000);
  expect([...albums.map(({ files }) => files.size), content.tree.timeline.length]).toEqual([1, 1, 3]);
});

test('the moving half of a live photo that is backed up is left to the backup', async () => {
  const { app, items, content, home, album, sends } = await startBackedUp({ os: 'ios' });
  // It is still to come, or lies in one file with the picture.
  for (const file of [...content.tree.within(home)]) if (file.name.endsWith('.mov')) content.remove(file);
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, album.id));
  await app.advance(START_PAUSE + SETTLED);
  expect([namesIn(album), sends()]).toEqual([items.map(({ fileName }) => fileName), 0]);
});

test.each([
  ['crh', 'a folder', false],
  ['pvo', 'the folder of an album’s pictures', true],
] as const)('%s: whoever chooses %s gets the photos there, too', async (edition, _, isForAlbum) => {
  const { app, items, content, home, album } = await startBackedUp({ edition });
  const folder = content.create({ name: 'Lake', ownerId: owner.id, parentID: home.id });
  const fileGroupId = isForAlbum ? album.id : undefined;
  await app.dispatch(app.actions.imagePicker.onLibraryItemsSelected({ selectedFolder: folder.id, items, fileGroupId }));
  await app.advance(START_PAUSE + SETTLED);
  expect([content.tree.children(folder).length, album.files.size]).toEqual([2, isForAlbum ? 2 : 0]);
});
