import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startAlbums } from '@/app/testing/starts/startAlbums';
import { t } from '@/i18n/t';
import { ALBUMS } from '@/store/types/content/albums';
import { owner, partner } from '../../../../simulator/family';

const tiles = () => screen.queryAllByTestId('album-tile').map((tile) => tile.getAttribute('aria-label'));

async function startTab(setting?: Setting) {
  const started = await startAlbums({ screens: true, ...setting });
  const { app } = started;
  await app.controls.addAlbum({ name: 'Imported', photos: 1, cloudProvider: 'googlePhotos' });
  await app.controls.addAlbum({ name: ' Summer\b', photos: 1, hasNoCover: true });
  await app.press('Albums', 'tab');

  async function choose(source: Parameters<typeof app.actions.media.onOpenAlbumsFromSelectMode>[0], ids: string[]) {
    await app.dispatch(started.albums.onSaveSelectedFiles(ids), app.actions.media.onOpenAlbumsFromSelectMode(source));
  }
  return { ...started, choose };
}

test('the tab lists the albums by their plain names, sorts them, and opens one', async () => {
  const { app, shownIds } = await startTab();
  expect(tiles()).toEqual(['Summer', 'Imported']);
  await app.press(/^Sort by/);
  await app.settle(() => app.phone.sheet.choose('Date created'));
  expect(tiles()).toEqual(['Imported', 'Summer']);
  await app.press('Summer');
  expect([app.nav.getCurrentScene(), shownIds().length]).toEqual(['albumPage', 1]);
});

test.each([
  ['an own album', undefined, true],
  ['an imported album', 'googlePhotos', false],
])(
  '%s whose cover somebody has deleted opens under its name, and offers what it did before',
  async (_, cloudProvider, isOwn) => {
    const { app } = await startAlbums({ screens: true });
    await app.controls.addAlbum({ name: 'Lake', photos: 1, hasNoCover: true, cloudProvider });
    await app.press('Albums', 'tab');
    await app.controls.addFault({ match: 'fileGroup', delayMs: 3000 });
    await app.press('Lake');
    for (const ms of [0, 6000]) {
      await app.advance(ms);
      const describe = screen.queryByRole('button', { name: 'Add a description…' });
      expect([screen.queryAllByRole('heading', { name: 'Lake' }).length, !!describe]).toEqual([1, isOwn]);
    }
  },
);

test('a new album of the phone’s pictures stays listed from its making on, also once the first of them has arrived', async () => {
  const { app, albums } = await startAlbums({ screens: true });
  app.phone.disk.put('/library/film.mp4', Buffer.from('A film'));
  await app.press('Albums', 'tab');
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  await app.controls.addFault({ match: '/fileGroup', delayMs: 700 });
  const items = [{ id: 'film', uri: '/library/film.mp4', name: 'film.mp4', timeStamp: 0 }];
  await app.dispatch(albums.onCreateAlbum('Summer\b', undefined, items, 'Albums', '', 'Summer'));
  await app.advance(1000);
  for (let step = 0; step < 60; step++) {
    expect([step, tiles()]).toEqual([step, ['Summer']]);
    // The list is read again, in which the album still holds nothing.
    if (step === 10) await app.press('Albums', 'tab');
    await app.advance(500);
  }
  expect(app.state.albums.albums).toMatchObject([{ count: 1, previewFile: expect.anything() }]);
});

test('who presses "Add to album" twice, and not quickly, adds nothing to the album that comes up under the finger', async () => {
  const { app } = await startTab({ photos: 3 });
  await app.press('Photos', 'tab');
  await app.press(/^select and organize/i);
  await app.settle(() => fireEvent.click(screen.getAllByRole('checkbox').at(-1) as Element));
  await app.settle(() => fireEvent.click(screen.getByRole('button', { name: 'Add to album' })));
  await app.advance(400);
  const press = (detail: number) =>
    app.settle(() => fireEvent.click(screen.getByRole('button', { name: 'Summer' }), { detail }));
  await press(2);
  await app.advance(600);
  expect(screen.getByRole('heading', { name: 'Choose album' })).toBeTruthy();
  await press(1);
  await app.advance(600);
  expect(app.toasts()).toEqual(['Item added to album']);
});

test('the tab fills when it was pressed before the box was known', async () => {
  const { app } = await startAlbums({ screens: true });
  await app.controls.addAlbum({ name: 'Summer', photos: 1 });
  await app.dispatch(app.actions.session.onInitDeviceNotCloudConnected());
  await app.controls.addFault({ match: '/device/v1/user/', delayMs: 4000, times: 1 });
  await app.restart();
  await app.press('Albums', 'tab');
  expect(tiles()).toEqual([]);
  await app.advance(4000);
  expect(tiles()).toEqual(['Summer']);
});

test('an album that changes elsewhere does not pass for all albums before the tab is first opened', async () => {
  const { app } = await startAlbums({ screens: true });
  for (const name of ['Summer', 'Winter']) await app.controls.addAlbum({ name, photos: 1 });
  await app.restart();
  await app.advance(3000);
  await app.controls.addAlbum({ name: 'Lake', photos: 1 });
  await app.controls.addFault({ match: 'fileGroups', delayMs: 4000 });
  await app.advance(30_100);
  await app.press('Albums', 'tab');
  expect(tiles()).toEqual([]);
  await app.advance(4000);
  expect(tiles()).toEqual(['Lake', 'Winter', 'Summer']);
});

test('who makes an album finds it at the top of the list, and then reads on undisturbed while the box is at work', async () => {
  const { app, albums, photoIds } = await startAlbums({ screens: true });
  await app.controls.addAlbum({ name: 'Trip', photos: 1, albums: 40 });
  await app.press('Albums', 'tab');
  const list = screen.getByTestId('albums-list');
  const scrollDown = () =>
    app.settle(() => {
      list.scrollTop = 2000;
      fireEvent.scroll(list);
    });
  await scrollDown();
  await app.settle(() => app.nav.navToScene('settings'));
  const ids = photoIds().slice(0, 2);
  await app.dispatch(albums.onCreateAlbum('Lake', ids[0], ids, 'Photos', ''));
  await app.settle(() => app.nav.navToScene('albumsTab'));
  expect([list.scrollTop, tiles()[0]]).toEqual([0, 'Lake']);

  await app.controls.addFault({ match: 'fileGroups', method: 'POST', delayMs: 6000 });
  await app.dispatch(albums.onCreateAlbum('Sea', ids[0], ids, 'Photos', ''));
  await scrollDown();
  await app.advance(8000);
  expect([list.scrollTop > 0, app.state.albums.albums?.[0]?.name]).toEqual([true, 'Sea']);
});

test('who looks through the albums stays there while an old one gets a photo, and so goes to the top', async () => {
  const { app, refresh } = await startAlbums({ screens: true });
  await app.controls.addAlbum({ name: 'Lake', photos: 1 });
  await app.controls.addAlbum({ name: 'Trip', photos: 1, albums: 60 });
  await app.press('Albums', 'tab');
  await app.press(/^Sort by/);
  await app.settle(() => app.phone.sheet.choose('Date modified'));
  const list = screen.getByTestId('albums-list');
  for (const scrollTop of [100_000, 200]) {
    await app.settle(() => {
      list.scrollTop = scrollTop;
      fireEvent.scroll(list);
    });
    await app.advance(1000);
  }
  await app.controls.changeAlbum({ album: 'Lake', add: 1 });
  await refresh();
  await app.advance(1000);
  expect([app.state.albums.albums?.[0]?.name, list.scrollTop]).toEqual(['Lake', 200]);
});

test('iPhone: who has come to the end of the loaded albums without a network gets the others as soon as there is one', async () => {
  const { app } = await startAlbums({ screens: true, os: 'ios' });
  await app.controls.addAlbum({ name: 'Trip', photos: 1, albums: 80 });
  await app.press('Albums', 'tab');
  await app.controls.setNetwork({ type: 'none' });
  const list = screen.getByTestId('albums-list');
  const scrollTo = (top: number) =>
    app.settle(() => {
      list.scrollTop = top;
      fireEvent.scroll(list);
    });
  await scrollTo(100_000);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(1000);
  expect(app.state.albums.albums).toHaveLength(80);

  const timesAsked = () => app.told.filter(({ type }) => type === ALBUMS.LOAD_MORE).length;
  const before = timesAsked();
  for (const top of [0, 200_000]) {
    await scrollTo(top);
    await app.advance(1000);
  }
  expect(timesAsked()).toBe(before);
});

test('albums whose new order the box has refused are asked for in it again at the end of the list', async () => {
  const { app } = await startTab();
  await app.controls.addFault({ match: 'fileGroups', method: 'GET', status: 500, times: 1 });
  await app.press(/^Sort by/);
  await app.settle(() => app.phone.sheet.choose('Date created'));
  expect(tiles()).toEqual(['Summer', 'Imported']);
  const list = screen.getByTestId('albums-list');
  for (const top of [0, 100_000]) {
    await app.settle(() => {
      list.scrollTop = top;
      fireEvent.scroll(list);
    });
    await app.advance(1000);
  }
  expect(tiles()).toEqual(['Imported', 'Summer']);
});

test('an album that is shared or withdrawn elsewhere changes its badge, and stays', async () => {
  const { app, onBox } = await startTab();
  const PERIOD = 30_100;
  await app.advance(3000);
  // The list was loaded without this one.
  const lake = await app.controls.addAlbum({ name: 'Lake', photos: 1 });
  await app.advance(PERIOD);
  const imported = (await onBox('Imported'))?.id ?? '';
  const [post = ''] = await app.controls.addPosts({ photos: 1 });

  const share = async (right?: string) => {
    for (const item of [lake, imported, post]) await app.controls.shareItem({ item, receiver: partner.id, right });
    await app.advance(PERIOD);
  };
  await share('ReadFileGroup');
  expect(tiles()).toEqual(['Lake, Shared', 'Summer', 'Imported, Shared']);
  await share();
  expect(tiles()).toEqual(['Lake', 'Summer', 'Imported']);
});

test('a list that failed can be tried again', async () => {
  const { app } = await startAlbums({ screens: true });
  await app.controls.addFault({ match: '/fileGroups?', status: 400, times: 1 });
  await app.press('Albums', 'tab');
  await app.press(/retry|try again/i);
  screen.getByRole('heading', { name: 'Create your first album' });
});

test.each([
  ['android', []],
  ['ios', ['Summer', 'Imported']],
] as const)('without a network %s shows %j', async (os, shown) => {
  const { app } = await startTab({ os });
  await app.settle(() => app.phone.connection.set({ type: 'none' }));
  await app.advance(5000);
  expect(tiles()).toEqual(shown);
});

test.each(['fileSlider', 'mediaView', 'mediaViewSelect', 'fileExplorer'] as const)(
  'what was picked in %s goes into the album that is pressed',
  async (source) => {
    const { app, choose, photoIds, onBox, shownIds } = await startTab();
    const { files, media, ui } = app.actions;
    const [held, picked = ''] = photoIds();
    if (source === 'mediaViewSelect') await app.dispatch(media.onSelectMode());
    if (source === 'fileExplorer')
      await app.dispatch(ui.onSelectButtonPressed(), files.onRowSelected(picked, { selectedFileIds: [], files: [] }));
    await choose(source, [picked]);
    expect(tiles()).toEqual(['New album', 'Summer']);

    await app.press('Summer');
    expect((await onBox(' Summer\b'))?.fileIds).toEqual([held, picked]);
    expect([app.nav.getCurrentScene(), shownIds().length]).toEqual(['albumPage', 2]);
    expect(app.state.media).toMatchObject({ selectAlbumFromPage: '', isSelectMode: false });
    expect([app.state.ui.selectModeVisible, app.state.fileExplorer.selected.size]).toEqual([false, 0]);
  },
);

test('what was picked in the files outlives a moment without a network', async () => {
  const { app, choose, photoIds, onBox } = await startTab();
  const { files, ui } = app.actions;
  const [held, picked = ''] = photoIds();
  const pick = async () => {
    await app.dispatch(ui.onSelectButtonPressed(), files.onRowSelected(picked, { selectedFileIds: [], files: [] }));
    await choose('fileExplorer', [picked]);
    await app.controls.setNetwork({ type: 'none' });
    await app.advance(5000);
    await app.controls.setNetwork({ type: 'wifi' });
    await app.advance(15_000);
  };
  await pick();
  await app.pressBack();
  expect([app.state.media.selectAlbumFromPage, app.state.ui.selectModeVisible]).toEqual(['', false]);

  await pick();
  await app.press('Summer');
  expect((await onBox(' Summer\b'))?.fileIds).toEqual([held, picked]);
});

test('an iPhone without a network keeps what was picked for an album', async () => {
  const { app, choose, photoIds, onBox } = await startTab({ os: 'ios' });
  await choose('mediaView', photoIds());
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  await app.press('Summer');
  expect(app.phone.alert.shown?.title).toBe(t('offline-toast-header'));
  await app.settle(() => app.phone.alert.press(t('ok')));
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  await app.press('Summer');
  expect((await onBox(' Summer\b'))?.fileIds).toHaveLength(photoIds().length);
});

test('an addition that takes its time shows, and goes on after the person has left it', async () => {
  const { app, choose, photoIds, onBox, toasts } = await startTab({ os: 'ios' });
  await app.controls.addFault({ match: '/batch', delayMs: 20_000, times: 1 });
  await choose('mediaView', photoIds());
  await app.press('Summer');
  expect([tiles(), screen.queryAllByLabelText('Loading').length]).toEqual([[], 1]);
  await app.press('Cancel');
  expect(tiles()).toEqual(['Summer', 'Imported']);
  await app.advance(21_000);
  expect((await onBox(' Summer\b'))?.fileIds).toHaveLength(photoIds().length);
  expect([app.nav.getCurrentScene(), toasts()]).toEqual(['albumsTab', [expect.stringContaining('added')]]);
});

test('a choice ends when it is closed, is refused, or has nothing to add', async () => {
  const { app, choose, photoIds, toasts } = await startTab();
  const expectBrowsing = () => {
    expect([app.nav.getCurrentScene(), ...tiles()]).toEqual(['albumsTab', 'Summer', 'Imported']);
    expect(app.state.albums.filesToAdd).toEqual([]);
  };
  await choose('fileSlider', photoIds());
  await app.press('Cancel');
  expectBrowsing();

  await choose('shareTab', photoIds());
  await app.press('Summer');
  expectBrowsing();

  await app.controls.addFault({ match: '/files/', status: 403, isPart: true });
  await choose('mediaView', photoIds());
  await app.press('Summer');
  expectBrowsing();
  expect(toasts()).toEqual(['Couldn’t add to album']);
});

test.each(['is refused', 'is left by the back button'])(
  'after an addition that %s a notification still opens its album',
  async (end) => {
    const { app, choose, photoIds, onBox } = await startTab();
    const isRefused = end === 'is refused';
    await app.controls.addFault({ match: '/batch', times: 1, ...(isRefused ? { status: 403 } : { delayMs: 20_000 }) });
    await choose('mediaView', photoIds());
    await app.press('Summer');
    if (!isRefused) await app.pressBack();
    expect(tiles()).toEqual(['Summer', 'Imported']);
    const fileGroupId = (await onBox('Imported'))?.id ?? '';
    await app.dispatch(app.actions.onesignal.onAlbumShareModified({ deviceId: app.box.world.box.id, fileGroupId }));
    await app.advance(1000);
    expect([app.nav.getCurrentScene(), app.state.albums.selectedAlbumId]).toEqual(['albumPage', fileGroupId]);
  },
);

test('the first tile of a choice begins a new album with the picked items', async () => {
  const { app, choose, photoIds } = await startTab();
  await choose('mediaView', photoIds());
  await app.press('New album');
  expect(app.nav.getCurrentScene()).toBe('albumPage');
  expect(app.state.albums).toMatchObject({ creatingAnAlbumMode: true, filesToAdd: photoIds() });
});

test('a place on the page of groups leads to its albums, also after a failure', async () => {
  const { app } = await startAlbums({ screens: true, photos: 60 });
  await app.controls.addAlbum({ name: 'Everything', photos: 60 });
  await app.controls.addFault({ match: '/locationGroups', status: 400, times: 1 });
  await app.dispatch(app.actions.search.onRefreshLocationGroups());
  await app.settle(() => app.nav.navToScene('groupsPage', { isLocationGroups: true }));
  await app.press(/retry|try again/i);

  const [place] = app.state.search.groups.locationGroups ?? [];
  await app.press(`${place?.city}, ${place?.country}`);
  expect(app.nav.getCurrentScene()).toBe('filesByGroupListView');
  await app.settle(() => app.nav.navToScene('albumsByGroupListView'));
  screen.getByRole('heading', { name: `${place?.city} albums` });
  await app.press('Everything');
  expect([app.nav.getCurrentScene(), app.state.albums.selectedAlbumName]).toEqual(['albumPage', 'Everything']);
});

test('places that are still to come are waited for at the end of the list, which is not moved as by a pull', async () => {
  const { app } = await startAlbums({ screens: true, photos: 60 });
  await app.dispatch(app.actions.search.onRefreshLocationGroups());
  await app.settle(() => app.nav.navToScene('groupsPage', { isLocationGroups: true }));
  const [place] = app.state.search.groups.locationGroups ?? [];
  const tile = screen.getByRole('button', { name: `${place?.city}, ${place?.country}` });
  await app.controls.addFault({ match: '/locationGroups', delayMs: 1000 });
  await app.dispatch(app.actions.search.onRefreshLocationGroups());
  const places = screen
    .getAllByRole('progressbar')
    .map((spinner) => tile.compareDocumentPosition(spinner) === Node.DOCUMENT_POSITION_FOLLOWING);
  expect(places).toEqual([true]);
});

test('nobody hears of an album that was shared with them and taken back unseen', async () => {
  const { app } = await startAlbums({ screens: true, person: partner });
  await app.press('Albums', 'tab');
  await app.advance(3000);
  const { id: item } = app.box.world.box.content.createGroup({ ownerId: owner.id, name: 'Lake' });
  const share = { person: owner.id, item, receiver: partner.id };
  await app.controls.shareItem({ ...share, right: 'ReadFileGroup' });
  await app.controls.addFault({ match: '/sdk/v1/changes', trickleMs: 5000, times: 1 });
  await app.advance(30_100);
  await app.dispatch(app.actions.ui.onSelectButtonPressed());
  await app.advance(6000);
  await app.controls.shareItem(share);
  await app.dispatch(app.actions.ui.onSelectButtonPressed());
  await app.advance(4000);
  expect(screen.queryByText(t('share-tab-error-occurred-title'))).toBeNull();
});
