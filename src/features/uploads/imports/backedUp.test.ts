// What the backup has put on the box joins an album or a post as it is.
import { expect, test } from 'vitest';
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
  ['edited', (library, file, body) => library.write(file, { ...body, hash: 'another' })],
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
