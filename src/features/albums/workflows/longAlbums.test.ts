import { describe, expect, test } from 'vitest';
import { startAlbums } from '@/app/testing/starts/startAlbums';

const POLL = 31_000;

describe('170 albums', () => {
  async function startLibrary() {
    const started = await startAlbums();
    const { app, albums, refresh } = started;
    await app.controls.addAlbum({ name: 'Trip', photos: 1, albums: 170 });
    await refresh();
    const scroll = () => app.dispatch(albums.onMediaAlbumsLoadMore());
    const names = () => app.state.albums.albums?.map(({ name }) => Number(name.replace('Trip ', ''))) ?? [];
    async function scrollToEnd() {
      for (let page = 0; page < 6; page++) await scroll();
      return names();
    }
    return { ...started, scroll, names, scrollToEnd };
  }
  const newestFirst = Array.from({ length: 170 }, (_, index) => 170 - index);

  test.each([
    ['a press on the tab', 'refresh', newestFirst],
    ['another order', 'sort', newestFirst.toReversed()],
  ])('are all listed after %s while a further page is on its way', async (_, meanwhile, expected) => {
    const { app, refresh, scroll, scrollToEnd } = await startLibrary();
    await scroll();
    await app.controls.addFault({ match: 'pageToken=', delayMs: 2000, times: 1 });
    await scroll();
    if (meanwhile === 'refresh') await refresh();
    else await app.dispatch(app.actions.multiSort.onAlbumsOrderByChanged('cTime', 'ALBUM_TAB'));
    await app.advance(3000);
    expect(await scrollToEnd()).toEqual(expected);
  });

  test('stay listed through a refresh, a change elsewhere, a single record and a page that fails', async () => {
    const { app, albums, refresh, scroll, names, scrollToEnd } = await startLibrary();
    for (let page = 0; page < 2; page++) await scroll();
    const loaded = names();
    await refresh();
    expect(names()).toEqual(loaded);
    await app.controls.addFault({ match: 'pageToken=', status: 500, times: 1 });
    await scroll();
    expect(names()).toEqual(loaded);

    await app.controls.deleteAlbum({ album: 'Trip 169' });
    await app.controls.changeAlbum({ album: 'Trip 160', add: 1 });
    await app.advance(POLL);
    await app.dispatch(albums.onGetAlbumData({ id: (await app.controls.readAlbums({}))[0]?.id ?? '' }));
    const left = loaded.filter((name) => name !== 169);
    expect(names().slice(0, left.length)).toEqual(left);
    expect(await scrollToEnd()).toEqual(newestFirst.filter((name) => name !== 169));
  });

  test('are all listed in the order of their last change, also the first once the person has renamed it', async () => {
    const { app, albums, open, refresh, names, scrollToEnd } = await startLibrary();
    for (let press = 0; press < 2; press++)
      await app.dispatch(app.actions.multiSort.onAlbumsOrderByChanged('mTime', 'ALBUM_TAB'));
    const [first, ...others] = await scrollToEnd();
    const id = await open(app.state.albums.albums?.[0]?.id ?? '');
    await app.advance(1000);
    await app.dispatch(albums.onMediaEditAlbum({ id, name: 'Trip 200' }));
    await refresh();
    expect([first, names()]).toEqual([1, [...others, 200]]);
  });
});

describe('an album of 1,700 photos', () => {
  async function openLong() {
    const started = await startAlbums({ photos: 1800 });
    const { app, albums, openNew } = started;
    const id = await openNew('Long', 1700);
    await app.dispatch(albums.onMediaGetMoreAlbumFiles());
    expect(started.shownIds()).toHaveLength(1700);
    return { ...started, id };
  }

  test('stays loaded to its end through a rename, a like and changes from elsewhere', async () => {
    const { app, albums, id, shownIds } = await openLong();
    const before = shownIds();
    await app.dispatch(albums.onMediaEditAlbum({ id, name: 'Longer' }));
    await app.dispatch(albums.onRefreshAlbumData());
    expect(shownIds()).toEqual(before);
    await app.controls.changeAlbum({ album: id, name: 'Longest', add: 1 });
    await app.advance(POLL);
    expect([shownIds().length, app.state.albums.selectedAlbumPageToken]).toEqual([1701, '']);
  }, 30_000);

  test('gives every one of them to the files that the app knows', async () => {
    const { app, shownIds } = await openLong();
    expect(shownIds().filter((id) => !app.state.files.has(id))).toEqual([]);
  }, 30_000);

  test('has got a photo though the answer to its addition is lost', async () => {
    const { app, albums, toasts } = await openLong();
    const { id } = await app.controls.addItem({ kind: 'photo' });
    await app.controls.addFault({ match: '/batch', method: 'POST', isCut: true, times: 1 });
    await app.dispatch(albums.onAddFilesToAlbum([id]));
    await app.advance(5000);
    expect(toasts()).toEqual(['Item added to album']);
  }, 30_000);

  test('shows the new order, though the answer in the old one comes last', async () => {
    const { app, openNew, shownIds } = await startAlbums();
    await app.controls.addFault({ match: '/filesSearch/fileGroup', delayMs: 3000, times: 1 });
    await openNew('Summer', 3);
    await app.dispatch(app.actions.multiSort.onAlbumsOrderByChanged('cTime', 'ALBUM_PAGE'));
    const sorted = shownIds();
    expect(sorted).toHaveLength(3);
    await app.advance(4000);
    expect(shownIds()).toEqual(sorted);
  });
});

test('after a switch to another box, that one is not asked for the album whose next page was on its way', async () => {
  const { app, albums, openNew } = await startAlbums({ photos: 1200 });
  const { id: other } = await app.controls.addBox({});
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  const album = await openNew('Long', 1100);
  await app.controls.addFault({ match: 'pageToken=', delayMs: 3000 });
  await app.dispatch(albums.onMediaGetMoreAlbumFiles());
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: other }));
  await app.advance(1000);
  const asked = app.box.requests(album).map(({ address }) => address.split('/')[2]);
  expect(asked.length).toBeGreaterThan(0);
  expect(asked).not.toContain(other);
});

test('an album that is deleted stays away, though a reload was under way', async () => {
  const { app, albums, openNew, refresh } = await startAlbums();
  await app.controls.addAlbum({ name: 'Other', photos: 1 });
  const id = await openNew('Summer');
  await refresh();
  await app.controls.addFault({ match: '/fileGroups?', trickleMs: 2000, times: 1 });
  await refresh();
  await app.dispatch(albums.onDeleteAlbum());
  for (let second = 0; second < 4; second++) {
    expect(app.state.albums.albums?.map((album) => album.id)).not.toContain(id);
    await app.advance(1000);
  }
});
