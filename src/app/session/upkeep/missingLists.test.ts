import { expect, test } from 'vitest';
import { startApp, type TestApp } from '../../testing/startApp';
import { startAlbums } from '../../testing/starts/startAlbums';

interface Long {
  readonly app: TestApp;
  /** Comes to the end of what is loaded. */
  readonly goOn: () => unknown;
  readonly count: () => number | undefined;
}

const LISTS: Readonly<Record<string, () => Promise<Long>>> = {
  async albums() {
    const { app, albums, refresh } = await startAlbums();
    await app.controls.addAlbum({ name: 'Trip', photos: 1, albums: 80 });
    await refresh();
    const goOn = () => app.dispatch(albums.onMediaAlbumsLoadMore());
    return { app, goOn, count: () => app.state.albums.albums?.length };
  },
  async 'photos of an album'() {
    const { app, albums, openNew, shownIds } = await startAlbums({ photos: 1200 });
    await openNew('Long', 1100);
    return { app, goOn: () => app.dispatch(albums.onMediaGetMoreAlbumFiles()), count: () => shownIds().length };
  },
  async posts() {
    const app = await startApp({ edition: 'ulo', before: ({ box }) => box.controls.addPosts({ posts: 30 }) });
    const { onScrollThresholdReachedFamily } = app.actions.familyTab;
    return {
      app,
      goOn: () => app.dispatch(onScrollThresholdReachedFamily()),
      count: () => app.state.familyTab.posts.posts?.length,
    };
  },
};

test.each(Object.keys(LISTS).flatMap((list) => [[list, 'restarts'] as const, [list, 'is off'] as const]))(
  'further %s that did not come, because the box %s, come by themselves once it is back',
  async (list, trouble) => {
    const { app, goOn, count } = await (LISTS[list] as () => Promise<Long>)();
    await app.advance(15_000);
    const loaded = count();
    if (trouble === 'is off') await app.controls.unplug();
    else await app.controls.addFault({ match: '/box/', status: 503 });
    await goOn();
    await app.advance(30_000);
    expect(count()).toBe(loaded);

    await app.controls.clearFaults({});
    await app.controls.plug();
    await app.advance(15_000);
    expect(count()).toBeGreaterThan(loaded ?? 0);
  },
);
