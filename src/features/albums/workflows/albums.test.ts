import { describe, expect, test } from 'vitest';
import { startAlbums } from '@/app/testing/starts/startAlbums';
import { shownName } from '@/store/selectors';
import { owner, partner } from '../../../../simulator/family';

const POLL = 31_000;
const unplugged = {
  volumes: [
    { volID: 'volume-1', connected: true },
    { volID: 'volume-usb', connected: false },
  ],
};
const sorted = (ids?: readonly string[]) => [...(ids ?? [])].sort();

test('a load of the list deletes only what is surely empty, and pages on to the end', async () => {
  const { app, albums, refresh, onBox } = await startAlbums();
  await app.controls.addAlbum({ name: 'Trip', photos: 1, albums: 60 });
  await app.advance(1000);
  for (const name of ['Empty', 'Uploading\b']) await app.controls.addAlbum({ name, photos: 0 });
  await refresh();
  await app.dispatch(albums.onMediaAlbumsLoadMore());
  expect([await onBox('Empty'), (await onBox('Uploading\b'))?.fileIds]).toEqual([undefined, []]);
  expect(app.state.albums.pageToken).toBe('');

  const id = await app.controls.addAlbum({ name: 'Full', photos: 2 });
  const body = { fileGroups: [{ id, name: 'Full' }], pageToken: '' };
  await app.controls.addFault({ match: '/fileGroups?', status: 200, body });
  await refresh();
  expect(app.state.albums.albums).toHaveLength(1);
  expect((await onBox('Full'))?.fileIds).toHaveLength(2);

  // A page may hold nothing, and yet lead on to one that does.
  const page = { files: [], pageToken: 'more' };
  await app.controls.addFault({ match: 'filesSearch/fileGroup', status: 200, body: page, times: 1 });
  await refresh();
  expect((await onBox('Full'))?.fileIds).toHaveLength(2);
});

test.each([
  ['ulo', 'description,commentsCount,myReactions,reactions'],
  ['pvo', 'description,storageType,storageID'],
] as const)('%s: the box is asked for what the page of an album shows of its photos', async (edition, ofFeatures) => {
  const { app, open } = await startAlbums({ edition });
  await open(await app.controls.addAlbum({ name: 'Holiday', photos: 1 }));
  const { address = '' } = app.box.requests('filesSearch/fileGroup').at(-1) ?? {};
  expect(new URL(address, 'https://box').searchParams.get('fields')).toBe(
    'pageToken,audio,cTime,eTag,extension,id,image,mimeType,mTime,name,parentID,publiclyShared,size,video,' +
      `autoTags,tags,custom,mimeTypes,${ofFeatures}`,
  );
});

test.each([false, true])(
  'pvo: an album outlives a drive that is unplugged with its photos (open: %s)',
  async (isOpen) => {
    const { app, open, refresh, onBox } = await startAlbums({ edition: 'pvo', screens: isOpen });
    const { content } = app.box.world.box;
    const parentID = content.fileSystems.find(({ name }) => name === 'USB')?.root.id ?? '';
    const body = content.drawn('city', 0);
    content.create({ parentID, ownerId: owner.id, name: 'Beach.jpg', body, takenAt: Date.now() });
    const id = await app.controls.addAlbum({ name: 'Holiday', photos: 1 });
    await refresh();
    if (isOpen) {
      await open(id);
      await app.settle(() => app.nav.navToScene('albumPage'));
      await app.advance(1000);
    }
    await app.controls.addFault({ match: '/sdk/v1/volumes', status: 200, body: unplugged });
    await app.controls.removeShares({ share: 'USB' });
    await app.advance(POLL);
    await refresh();
    await app.advance(1000);
    expect((await onBox('Holiday'))?.fileIds).toEqual([]);

    await app.controls.clearFaults({});
    await refresh();
    expect(await onBox('Holiday')).toBeUndefined();
  },
);

test('a photo for an album waits no longer for many empty ones that go than for one', async () => {
  const { app, albums, photoIds, refresh, onBox } = await startAlbums();
  const id = await app.controls.addAlbum({ name: 'Summer', photos: 1 });
  await app.controls.addAlbum({ name: 'Trip', photos: 0, albums: 10 });
  await app.controls.addFault({ match: 'filesSearch/fileGroup', delayMs: 3000 });
  await refresh();
  await app.dispatch(albums.onAddFilesToExistingAlbum([photoIds()[5] ?? ''], { id, name: 'Summer' }));
  await app.advance(4000);
  expect((await onBox('Summer'))?.fileIds).toHaveLength(2);
});

test('pvo: a box whose drive is unplugged is asked about it once for all albums that are empty without it', async () => {
  const { app, refresh } = await startAlbums({ edition: 'pvo' });
  await app.controls.addFault({ match: '/sdk/v1/volumes', status: 200, body: unplugged });
  await app.controls.addAlbum({ name: 'Trip', photos: 0, albums: 40 });
  const before = app.box.requests('/sdk/v1/volumes').length;
  await refresh();
  await app.advance(1000);
  expect(app.box.requests('/sdk/v1/volumes')).toHaveLength(before + 1);
  expect(await app.controls.readAlbums({})).toHaveLength(40);
});

test('an album that waits for the pictures of another phone outlives a new name', async () => {
  const { app, albums, refresh } = await startAlbums();
  const id = await app.controls.addAlbum({ name: 'Uploading\b', photos: 0 });
  await refresh();
  await app.dispatch(albums.onMediaEditAlbum({ id, name: 'Summer' }));
  await refresh();
  await app.advance(1000);
  expect((await app.controls.readAlbums({})).map((album) => [album.id, shownName(album.name)])).toEqual([
    [id, 'Summer'],
  ]);
});

test('a missing cover is sent once for each load of the list, however often it is refused', async () => {
  const { app, refresh } = await startAlbums();
  const id = await app.controls.addAlbum({ name: 'Bare', photos: 2, hasNoCover: true });
  const body = { fileGroups: [{ id, name: 'Bare', count: 2, files: [{ id: 'first' }] }], pageToken: '' };
  await app.controls.addFault({ match: '/fileGroups?', status: 200, body });
  await app.controls.addFault({ match: '/patch', status: 403 });
  await refresh();
  await app.advance(10_000);
  expect(app.box.requests('/patch')).toHaveLength(1);
});

test('the open album follows the feed, and only its own deletion closes it', async () => {
  const { app, openNew, shownIds } = await startAlbums();
  await app.controls.addAlbum({ name: 'Other', photos: 1 });
  const id = await openNew('Summer');
  await app.settle(() => app.nav.navToScene('albumPage'));
  await app.controls.changeAlbum({ album: id, name: 'Autumn', add: 2 });
  await app.controls.deleteAlbum({ album: 'Other' });
  await app.advance(POLL);
  expect([app.state.albums.selectedAlbumName, shownIds().length]).toEqual(['Autumn', 5]);
  expect(app.nav.getCurrentScene()).toBe('albumPage');

  await app.controls.deleteAlbum({ album: id });
  await app.advance(POLL);
  expect(app.nav.getCurrentScene()).not.toBe('albumPage');
  expect(app.state.albums).toMatchObject({ selectedAlbumId: '', albums: [] });
});

test('a deleted album stays away while the box takes its time and the feed still names it', async () => {
  const { app, albums, openNew } = await startAlbums();
  const id = await openNew('Summer');
  const names = () => app.state.albums.albums?.map(({ name }) => name);
  await app.advance(POLL);
  await app.controls.addFault({ match: id, method: 'DELETE', delayMs: 50_000, status: 403, times: 1 });
  await app.dispatch(albums.onDeleteAlbum());
  await app.controls.changeAlbum({ album: id, name: 'Autumn' });
  await app.advance(POLL + 5000);
  expect(names()).toEqual([]);
  // The box has refused.
  await app.advance(20_000);
  await app.controls.changeAlbum({ album: id, name: 'Winter' });
  await app.advance(POLL);
  expect(names()).toEqual(['Winter']);
});

test('the list can be read again after an album was deleted while it was being read', async () => {
  const { app, albums, openNew, refresh } = await startAlbums();
  await openNew('Lake');
  await app.controls.addFault({ match: '/sdk/v1/fileGroups?fields', delayMs: 3000, times: 1 });
  await refresh();
  await app.dispatch(albums.onDeleteAlbum());
  await app.advance(4000);
  await app.controls.addAlbum({ name: 'Summer', photos: 2 });
  await refresh();
  expect(app.state.albums.albums?.map(({ name }) => name)).toEqual(['Summer']);
});

test("an album that somebody else shares is none of the person's own, also when it changes", async () => {
  const { app, openNew, refresh } = await startAlbums();
  await openNew('Summer');
  await refresh();
  const names = () => app.state.albums.albums?.map(({ name }) => name);
  await app.advance(POLL);
  const theirs = await app.controls.addAlbum({ person: partner.id, name: 'Theirs', photos: 2 });
  await app.controls.addAlbum({ name: 'Made elsewhere', photos: 1 });
  await app.controls.shareItem({
    person: partner.id,
    item: theirs,
    receiver: owner.id,
    right: 'ReadFile_ReadFilePerms',
  });
  await app.advance(POLL);
  expect(names()).toEqual(['Made elsewhere', 'Summer']);
  await app.controls.changeAlbum({ album: theirs, name: 'Still theirs' });
  await app.advance(POLL);
  expect(names()).toEqual(['Made elsewhere', 'Summer']);
});

test('an album loads while the one before still does, and a delayed clear spares it', async () => {
  const { app, albums, open, openNew, shownIds } = await startAlbums();
  await app.controls.addFault({ match: '/filesSearch/fileGroup', isSilent: true, times: 1 });
  await openNew('Slow', 5);
  await app.dispatch(albums.onClearSelectedAlbumDataLater(300));
  const id = await openNew('Quick', 2);
  await app.advance(1000);
  expect(shownIds()).toHaveLength(2);

  await app.dispatch(albums.onClearSelectedAlbumDataLater(300));
  await app.advance(1000);
  expect(app.state.albums.selectedAlbumId).toBe('');
  await open(id);
  const before = shownIds();
  await app.dispatch(app.actions.multiSort.onAlbumsOrderByChanged('cTime', 'ALBUM_PAGE'));
  expect(shownIds()).toEqual(before.reverse());
});

test('changes made in a rush all reach the album that was open for each', async () => {
  const { app, albums, openNew, photoIds, onBox } = await startAlbums();
  const [a = '', b = '', c = '', d = ''] = photoIds();
  const other = await app.controls.addAlbum({ name: 'Other', photos: 3 });
  await openNew('Summer');
  await app.controls.addFault({ match: '/batch', isSilent: true, times: 1 });
  for (const each of [
    albums.onAddFilesToAlbum([d]),
    albums.onDeleteFilesFromAlbum([a]),
    albums.onDeleteFilesFromAlbum([b]),
    albums.onMediaEditAlbum({ name: 'Autumn', heroShot: c }),
    albums.onOpenAlbum(other),
    albums.onAddFilesToAlbum([d]),
  ])
    await app.dispatch(each);
  await app.advance(80_000);
  expect(await onBox('Autumn')).toMatchObject({ fileIds: [c], coverId: c });
  expect((await onBox('Other'))?.fileIds).toEqual([a, b, c, d]);
});

test('a photo stays away that is taken out of an album while its files are read', async () => {
  const { app, albums, openNew, shownIds } = await startAlbums();
  const id = await openNew('Lake', 4);
  const [first = '', ...rest] = shownIds();
  await app.controls.addFault({ match: id, method: 'GET', trickleMs: 3000, times: 1 });
  await app.dispatch(albums.onMediaGetAlbumFiles({ id }));
  await app.dispatch(albums.onDeleteFilesFromAlbum([first]));
  await app.advance(4000);
  expect(shownIds()).toEqual(rest);
});

test.each([false, true])(
  'an album that is left while the box still takes out its last photos goes with them, unless it is filled again (%s)',
  async (isFilledAgain) => {
    const { app, albums, openNew, photoIds, shownIds, onBox } = await startAlbums();
    const id = await openNew('Summer', 2);
    const [other = ''] = photoIds().filter((photoId) => !shownIds().includes(photoId));
    await app.controls.addFault({ match: '/files/', isPart: true, delayMs: 5000 });
    for (const photoId of shownIds()) await app.dispatch(albums.onDeleteFilesFromAlbum([photoId]));
    await app.dispatch(albums.onClearSelectedAlbumData());
    if (isFilledAgain) await app.dispatch(albums.onAddFilesToExistingAlbum([other], { id, name: 'Summer' }));
    await app.advance(17_000);
    expect((await onBox('Summer'))?.fileIds).toEqual(isFilledAgain ? [other] : undefined);
    expect(app.state.albums.albums).toHaveLength(isFilledAgain ? 1 : 0);
  },
);

test('photos stay away whose removal takes long, and those that are deleted from the box leave their album', async () => {
  const { app, albums, openNew, shownIds } = await startAlbums();
  const id = await openNew('Lake', 4);
  const [first = '', second = '', third = '', last] = shownIds();
  await app.controls.addFault({ match: '/files/', method: 'DELETE', isPart: true, delayMs: 3000 });
  for (const each of [first, second]) await app.dispatch(albums.onDeleteFilesFromAlbum([each]));
  await app.dispatch(albums.onMediaGetAlbumFiles({ id }));
  expect(shownIds()).toEqual([third, last]);
  await app.advance(7000);
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([third], ''));
  await app.advance(4000);
  expect(shownIds()).toEqual([last]);
});

test('a new name and new descriptions stay while older answers arrive, and the old ones return when refused', async () => {
  const { app, albums, openNew, shownIds, refresh } = await startAlbums({ edition: 'ulo' });
  const id = await openNew('Lake', 2);
  const [photo = ''] = shownIds();
  const { interactions } = app.actions;
  const shown = () => {
    const { allAlbums, selectedAlbumFiles } = app.state.albums;
    return [allAlbums?.[id]?.name, allAlbums?.[id]?.description, selectedAlbumFiles[0]?.description];
  };
  async function write(text: string) {
    await app.controls.addFault({ match: '/fileGroup', method: 'GET', trickleMs: 3000, times: 2 });
    await refresh();
    await app.dispatch(albums.onMediaGetAlbumFiles({ id }));
    await app.dispatch(albums.onMediaEditAlbum({ id, name: text }));
    await app.dispatch(interactions.onSetFileGroupDescription(id, text));
    await app.dispatch(interactions.onSetFileDescription(photo, text));
  }
  await write('Sea');
  await app.advance(5000);
  expect(shown()).toEqual(['Sea', 'Sea', 'Sea']);

  await app.controls.addFault({ match: '/patch', delayMs: 5000, status: 403 });
  await app.controls.addFault({ match: '/sdk/', method: 'PATCH', delayMs: 5000, status: 403 });
  await write('Hill');
  await app.advance(4000);
  expect(shown().slice(1)).toEqual(['Hill', 'Hill']);
  await app.advance(10_000);
  expect(shown()).toEqual(['Sea', 'Sea', 'Sea']);
});

test('a new name shows while a slow box still takes it, and the old one returns when that is refused', async () => {
  const { app, albums, openNew, refresh } = await startAlbums();
  const id = await openNew('Lake', 2);
  await refresh();
  const shown = () => [app.state.albums.allAlbums?.[id], app.state.albums.albums?.[0]].map((album) => album?.name);
  for (const [status, name, left] of [
    [undefined, 'Sea', 'Sea'],
    [403, 'Hill', 'Sea'],
  ] as const) {
    await app.controls.addFault({ match: '/patch', delayMs: 6000, status, times: 1 });
    await app.dispatch(albums.onMediaEditAlbum({ id, name }));
    expect(shown()).toEqual([name, name]);
    await app.controls.addFault({ match: '/fileGroups/', method: 'GET', delayMs: 4000, times: 1 });
    await app.advance(6500);
    expect(shown()).toEqual([left, left]);
    await app.advance(5000);
    expect(shown()).toEqual([left, left]);
  }
});

test('a new cover shows on the album’s tile, too, while a slow box still takes it, and goes when that is refused', async () => {
  const { app, albums, openNew, refresh } = await startAlbums();
  const id = await openNew('Lake', 3);
  await refresh();
  const shown = () =>
    [app.state.albums.allAlbums?.[id], app.state.albums.albums?.[0]].map((one) => one?.previewFile?.id);
  const [, second, third] = app.state.albums.selectedAlbumFiles.map((file) => file.id);
  for (const [status, heroShot, left] of [
    [undefined, second, second],
    [403, third, second],
  ] as const) {
    await app.controls.addFault({ match: '/patch', delayMs: 6000, status, times: 1 });
    await app.dispatch(albums.onMediaEditAlbum({ id, heroShot }));
    expect(shown()).toEqual([heroShot, heroShot]);
    await app.controls.addFault({ match: '/fileGroups/', method: 'GET', delayMs: 4000, times: 1 });
    await app.advance(6500);
    expect(shown()).toEqual([left, left]);
    await app.advance(5000);
    expect(shown()).toEqual([left, left]);
  }
});

test('a name that another person gives right after shows', async () => {
  const { app, albums, openNew, refresh } = await startAlbums();
  const id = await openNew('Lake', 2);
  await refresh();
  await app.advance(POLL);
  await app.dispatch(albums.onMediaEditAlbum({ id, name: 'Sea' }));
  await app.controls.changeAlbum({ album: id, name: 'Hill' });
  await app.advance(POLL);
  expect([app.state.albums.selectedAlbumName, app.state.albums.albums?.[0]?.name]).toEqual(['Hill', 'Hill']);
});

const REFUSED = { status: 403 };

test.each([
  ['the second', [{}, REFUSED], 'Sea'],
  ['the first', [REFUSED, {}], 'Hill'],
  ['both', [REFUSED, REFUSED], 'Lake'],
])('of two descriptions under way of which the box refuses %s, the right one shows', async (_, answers, left) => {
  const { app, openNew, shownIds } = await startAlbums({ edition: 'ulo' });
  const id = await openNew('Lake', 2);
  const [photo = ''] = shownIds();
  const { interactions } = app.actions;
  async function write(text: string) {
    await app.dispatch(interactions.onSetFileGroupDescription(id, text));
    await app.dispatch(interactions.onSetFileDescription(photo, text));
  }
  const shown = () => {
    const { allAlbums, selectedAlbumFiles } = app.state.albums;
    return [allAlbums?.[id], selectedAlbumFiles[0], app.state.files.get(photo)].map((item) => item?.description);
  };
  await write('Lake');
  for (const match of ['/fileGroups/', '/files/'])
    for (const answer of answers)
      await app.controls.addFault({ match, method: 'PATCH', delayMs: 2000, times: 1, ...answer });
  for (const text of ['Sea', 'Hill']) await write(text);
  await app.advance(3000);
  expect(shown()).toEqual(['Hill', 'Hill', 'Hill']);
  await app.advance(3000);
  expect(shown()).toEqual([left, left, left]);
});

test('a refused part of an addition or a removal is told, and the grid shows what the box holds', async () => {
  const { app, albums, openNew, photoIds, shownIds, toasts } = await startAlbums();
  const [a = '', b = '', c = '', d = '', e = ''] = photoIds();
  await openNew('Summer');
  for (const id of [a, e]) await app.controls.addFault({ match: `/files/${id}`, status: 403, isPart: true });
  await app.dispatch(albums.onAddFilesToAlbum([d, e]));
  expect(sorted(shownIds())).toEqual(sorted([a, b, c, d]));
  await app.dispatch(albums.onDeleteFilesFromAlbum([a, b]));
  expect(sorted(shownIds())).toEqual(sorted([a, c, d]));
  expect(toasts()).toEqual(['Couldn’t add to album', 'Couldn’t remove from album']);
});

test('photos that somebody deletes while they are being chosen are not missed by their album', async () => {
  const { app, albums, openNew, photoIds, shownIds, toasts } = await startAlbums();
  const [, , , d = '', e = '', f = ''] = photoIds();
  const id = await openNew('Summer');
  await app.controls.deleteItem({ item: e });
  await app.dispatch(albums.onAddFilesToAlbum([d, e, f]));
  expect([shownIds().length, toasts()]).toEqual([5, ['Items added to album']]);
  await app.controls.deleteAlbum({ album: id });
  await app.dispatch(albums.onAddFilesToAlbum([d, f]));
  expect(toasts()).toEqual(['Items added to album', 'Couldn’t add to album']);
});

test('what could not be changed for want of a network is as before once that is back', async () => {
  const { app, albums, openNew, photoIds, shownIds } = await startAlbums({ screens: true });
  const [a = '', b = '', c = ''] = photoIds();
  await openNew('Summer');
  await app.settle(() => app.nav.navToScene('albumPage'));
  await app.controls.setNetwork({ type: 'none' });
  await app.dispatch(albums.onDeleteFilesFromAlbum([a]));
  await app.advance(90_000);
  expect(sorted(shownIds())).toEqual(sorted([b, c]));
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  expect(sorted(shownIds())).toEqual(sorted([a, b, c]));
});

test.each([{ isCut: true }, { trickleMs: 70_000 }])(
  'a change whose answer is lost (%j) has not failed',
  async (fault) => {
    const { app, albums, openNew, photoIds, onBox, toasts } = await startAlbums();
    const [a = '', b = '', c = '', d = ''] = photoIds();
    await openNew('Summer');
    async function change(match: string, method: string, action: Parameters<typeof app.dispatch>[0]) {
      await app.controls.addFault({ match, method, times: 1, ...fault });
      await app.dispatch(action);
      await app.advance(80_000);
    }
    await change('/batch', 'POST', albums.onAddFilesToAlbum([d]));
    await change('/batch', 'POST', albums.onDeleteFilesFromAlbum([a, b]));
    await change('/patch', 'POST', albums.onMediaEditAlbum({ name: 'Autumn' }));
    expect(sorted((await onBox('Autumn'))?.fileIds)).toEqual(sorted([c, d]));
    await change('/fileGroups/', 'DELETE', albums.onDeleteAlbum());
    expect([app.state.albums.albums, await onBox('Autumn')]).toEqual([[], undefined]);
    expect(toasts()).toEqual(['Item added to album', 'Items removed']);
  },
);

test('an addition has not failed while the box is still at work on it', async () => {
  const { app, albums, openNew, photoIds, shownIds, toasts } = await startAlbums({ photos: 40 });
  await openNew('Summer');
  await app.controls.addFault({ match: '/files/', method: 'PUT', isPart: true, delayMs: 3000 });
  await app.dispatch(albums.onAddFilesToAlbum(photoIds()));
  await app.advance(130_000);
  expect([sorted(shownIds()), toasts()]).toEqual([sorted(photoIds()), ['Items added to album']]);
});

describe('making an album', () => {
  async function startDraft(photos = 12) {
    const started = await startAlbums({ photos });
    const { app, albums } = started;
    async function create(ids: readonly string[], cover = ids[0]) {
      await app.dispatch(albums.onSaveSelectedFiles(ids));
      await app.dispatch(albums.onCreatingAlbumMode(true));
      await app.settle(() => app.nav.navToScene('albumsTab'));
      await app.settle(() => app.nav.navToScene('albumPage'));
      await app.dispatch(albums.onAlbumCreationStarted(true));
      await app.dispatch(albums.onCreateAlbum('New', cover, ids, 'Albums'));
    }
    return { ...started, create };
  }
  const OVER = { creatingAnAlbumMode: false, albumCreationStarted: false, filesToAdd: [] };

  test('2,500 photos go in three requests, of which one that fails is sent again', async () => {
    const { app, create, onBox, toasts } = await startDraft(2500);
    await app.controls.addAlbum({ name: 'All', photos: 2500 });
    const ids = (await onBox('All'))?.fileIds ?? [];
    await app.controls.addFault({ match: '/batch', status: 400, times: 1 });
    await create(ids, ids[7]);
    const additions = app.box.requests('/batch').map(({ body }) => `${body}`.split('PUT /').length - 1);
    expect(additions.filter(Boolean)).toEqual([1000, 1000, 1000, 500]);
    expect(await onBox('New')).toMatchObject({ fileIds: ids, coverId: ids[7] });
    expect(app.state.albums).toMatchObject({ ...OVER, selectedAlbumName: 'New' });
    expect(toasts()).toEqual(['Album created']);
  }, 60_000);

  test('a failure in the midst of many photos costs the album none of them', async () => {
    const { app, create, onBox, toasts } = await startDraft(1200);
    await app.controls.addAlbum({ name: 'All', photos: 1200 });
    const ids = (await onBox('All'))?.fileIds ?? [];
    await app.controls.addFault({ match: '/batch', times: 1 });
    await app.controls.addFault({ match: '/batch', status: 500, times: 2 });
    await create(ids);
    await app.advance(60_000);
    expect([(await onBox('New'))?.fileIds, toasts()]).toEqual([ids, ['Album created']]);
  });

  test('when some photos are refused the album keeps the others, and says so', async () => {
    const { app, create, photoIds, shownIds, toasts } = await startDraft();
    const [a = '', b = '', c = ''] = photoIds();
    await app.controls.addFault({ match: `/files/${b}`, status: 403, isPart: true });
    await create([a, b, c]);
    expect(shownIds()).toEqual([a, c]);
    expect(toasts()).toEqual(['Album created', 'Couldn’t add to album']);
  });

  test('a photo that somebody deletes while it is being chosen is not missed', async () => {
    const { app, create, photoIds, shownIds, toasts } = await startDraft();
    const [a = '', b = '', c = ''] = photoIds();
    await app.controls.deleteItem({ item: b });
    await create([a, b, c]);
    expect([shownIds(), toasts()]).toEqual([[a, c], ['Album created']]);
  });

  test.each([
    ['the album', { match: '/fileGroups', method: 'POST', status: 403 }],
    ['every photo', { match: '/files/', status: 403, isPart: true }],
  ])('when the box refuses %s nothing is left', async (_, fault) => {
    const { app, create, photoIds, onBox, toasts } = await startDraft();
    await app.controls.addFault(fault);
    await create(photoIds());
    expect([await onBox('New'), app.nav.getCurrentScene()]).toEqual([undefined, 'albumsTab']);
    expect(app.state.albums).toMatchObject({ ...OVER, selectedAlbumId: '' });
    expect(toasts()).toEqual(['Couldn’t create the album']);
  });

  test('the hints are remembered over a restart, and each time that they were read is noted', async () => {
    const { app, albums } = await startAlbums();
    expect(app.state.albums.seenFtueModal).toBe(false);
    for (let times = 0; times < 2; times++) await app.dispatch(albums.onSeenAlbumFtueModal(true));
    expect(app.phone.storage.get('seenAlbumFtueModal')).toBe(JSON.stringify([owner.id, owner.id]));
    await app.restart();
    await app.advance(15_000);
    expect(app.state.albums.seenFtueModal).toBe(true);
  });
});

test('on a phone without room photos go into an album', async () => {
  const { app, albums, openNew, photoIds, onBox } = await startAlbums();
  const id = await openNew('Lake', 1);
  app.phone.storage.set = () => {
    throw new Error('No space left');
  };
  await app.dispatch(albums.onAddFilesToAlbum(photoIds().slice(0, 3), id));
  await app.advance(1000);
  expect((await onBox('Lake'))?.fileIds).toHaveLength(3);
  // Nor is there room for notes that nothing waits for.
  app.takeErrors();
});
