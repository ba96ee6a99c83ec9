/*
 * Checks that lists whose requests have failed are filled without any further action of the person
 * once the box answers again. Each entry of LISTS starts an app, and hands back a way to trigger
 * one load and a way to count what has arrived. The first test runs every entry through the same
 * course: note the count, break the box, trigger the load, see that nothing came, repair the box
 * and wait. The last test takes two of the entries to look at the contacts permission, while those
 * between start their own app and deal with network shares.
 */
import { expect, test } from 'vitest';
import { getApps, getFileSystems, getUsbFiles, getUsbID } from '@/store/selectors';
import { type Setting, startApp, type TestApp } from '../../testing/startApp';
import { startAlbums } from '../../testing/starts/startAlbums';

/**
 * What a test needs to know of a list. The load must not have happened before goOn is called, or
 * there would be nothing left to fail.
 */
interface Long {
  readonly app: TestApp;
  /** Comes to the end of what is loaded, or to the page that lists it. */
  readonly goOn: () => unknown;
  /**
   * Reads the state anew at each call, so the same function serves before the trouble, during it
   * and after it.
   */
  readonly count: () => number | undefined;
}

/**
 * Functions and not ready apps, so that each test starts its own and no fault is carried over to
 * the next. The keys are also the titles of the tests.
 */
const LISTS: Readonly<Record<string, () => Promise<Long>>> = {
  // The 80 albums have to be more than the refresh brings, because goOn asks only for what comes
  // after those already loaded.
  async 'further albums'() {
    const { app, albums, refresh } = await startAlbums();
    await app.controls.addAlbum({ name: 'Trip', photos: 1, albums: 80 });
    await refresh();
    const goOn = () => app.dispatch(albums.onMediaAlbumsLoadMore());
    return { app, goOn, count: () => app.state.albums.albums?.length };
  },
  async 'the photos of an album'() {
    const { app, open, shownIds } = await startAlbums();
    const id = await app.controls.addAlbum({ name: 'Trip', photos: 3 });
    return { app, goOn: () => open(id), count: () => shownIds().length };
  },
  // The album has to be longer than what opening it loads, so that a further part is left for
  // goOn.
  async 'further photos of an album'() {
    const { app, albums, openNew, shownIds } = await startAlbums({ photos: 1200 });
    await openNew('Long', 1100);
    return { app, goOn: () => app.dispatch(albums.onMediaGetMoreAlbumFiles()), count: () => shownIds().length };
  },
  // The posts are put on the box before the app starts, so that the start can read the first of
  // them and goOn the rest.
  async 'further posts'() {
    const app = await startApp({ edition: 'ulo', before: ({ box }) => box.controls.addPosts({ posts: 30 }) });
    const { onScrollThresholdReachedFamily } = app.actions.familyTab;
    return {
      app,
      goOn: () => app.dispatch(onScrollThresholdReachedFamily()),
      count: () => app.state.familyTab.posts.posts?.length,
    };
  },
  // The fault is there before the start, so that the places cannot have been read by then. It has
  // no number of times and lasts until the test clears all faults.
  async 'the places in the search'() {
    const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: 'locationGroup', status: 503 });
    const app = await startApp({ before });
    const goOn = () => app.dispatch(app.actions.files.onSearchShowed());
    return { app, goOn, count: () => app.state.search.groups.locationGroups?.length ?? 0 };
  },
  async 'the photos of a place'() {
    const app = await startApp();
    // The place is taken from the store only when this is called, after the app has had time to
    // read the places.
    function goOn() {
      const { city, country, province } = app.state.search.groups.locationGroups?.[0] ?? {};
      return app.dispatch(app.actions.search.onGetFilesFromGroup({ city, country, province }));
    }
    return { app, goOn, count: () => app.state.search.filesByGroup.files?.length ?? 0 };
  },
  async 'the files on a USB drive'() {
    const app = await startApp({ before: ({ box }) => box.controls.setDrive({ isPlugged: true }) });
    // The id of the drive is looked up at the call too, which is why the drive is plugged in
    // before the start.
    async function goOn() {
      await app.settle(() => app.nav.navToScene('copyFromUSB'));
      await app.dispatch(app.actions.usb.onUsbPulFiles(app.select(getUsbID) ?? ''));
    }
    return { app, goOn, count: () => app.select(getUsbFiles).size };
  },
  async 'the months to go to'() {
    // Blocks the months from the start, as with the places, so that opening the page is a request
    // that fails and not a look at what is already there.
    const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: 'mediaTimeGroup', status: 503 });
    const app = await startApp({ before });
    const goOn = () => app.settle(() => app.nav.navToScene('mediaTimeLine'));
    return { app, goOn, count: () => app.state.media.MTG?.length ?? 0 };
  },
  async 'the apps'() {
    const app = await startApp({ edition: 'ulo' });
    async function goOn() {
      await app.settle(() => app.nav.navToScene('apps'));
      await app.dispatch(app.actions.appsActions.onGetAppCatalog());
    }
    return { app, goOn, count: () => app.select(getApps).length };
  },
  async 'the people on the page for an invitation'() {
    const app = await startApp({ photos: 1 });
    const { onSetPrivateShareIDs, onPrivateShareInitialize } = app.actions.privateShare;
    const id = await app.controls.findItem({ item: 'Recipes' });
    async function goOn() {
      await app.settle(() => app.nav.navToScene('createPrivateShare'));
      // The second action carries no id, so the first has to be handled before it.
      await app.dispatch(onSetPrivateShareIDs(id), onPrivateShareInitialize());
    }
    return { app, goOn, count: () => app.state.privateShare.sharedWithUsersInfo.filePermissionsUsersInfo.length };
  },
  async 'the people with access to a folder'() {
    const app = await startApp({ photos: 1 });
    const id = await app.controls.findItem({ item: 'Recipes' });
    async function goOn() {
      await app.settle(() => app.nav.navToScene('peopleWithAccess'));
      // The cast lets a bare id pass for a whole item.
      await app.dispatch(app.actions.peopleWithAccess.onPWASetItem({ id } as never));
    }
    return { app, goOn, count: () => app.state.peopleWithAccess.peopleWithAccessList.length };
  },
  async 'the people on a page that the lock covers'() {
    // Builds on another entry by its name. The cast hides a missing key from the compiler, so a
    // renamed entry shows only when the test runs.
    const page = await (LISTS['the people with access to a folder'] as () => Promise<Long>)();
    async function goOn() {
      await page.goOn();
      // The lock becomes the current scene after the load has failed, so the list has to be filled
      // although its own page is no longer in front.
      await page.app.settle(() => page.app.nav.navToScene('passcodeVerify'));
    }
    return { ...page, goOn };
  },
  async 'the people of an album'() {
    const { app, openNew } = await startAlbums();
    const id = await openNew('Trip', 2);
    async function goOn() {
      await app.settle(() => app.nav.navToScene('albumShare'));
      await app.dispatch(app.actions.albumShare.onAlbumShareInit(id));
    }
    return { app, goOn, count: () => Object.keys(app.state.albumShare.sharedWithUsersInfo.usersWithAccess).length };
  },
};

// Each list gives two rows, such as ['the apps', 'restarts'] and ['the apps', 'is off'], so the 13
// lists make 26 tests.
test.each(Object.keys(LISTS).flatMap((list) => [[list, 'restarts'] as const, [list, 'is off'] as const]))(
  '%s that did not come, because the box %s, come by themselves once it is back',
  async (list, trouble) => {
    const { app, goOn, count } = await (LISTS[list] as () => Promise<Long>)();
    // Past the news of what the test has made, with which an album would be read anew.
    await app.advance(60_000);
    const loaded = count();
    // Two kinds of failure: a box that is off gives no answer, while one that restarts answers
    // with an error.
    if (trouble === 'is off') await app.controls.unplug();
    else await app.controls.addFault({ match: '/box/', status: 503 });
    await goOn();
    await app.advance(30_000);
    // Shows that the load has really failed. Without this, the last check could pass on an answer
    // that came during the trouble.
    expect(count()).toBe(loaded);

    // Both repairs are made for either trouble, because some lists bring a fault of their own that
    // would outlast the plugging in.
    await app.controls.clearFaults({});
    await app.controls.plug();
    await app.advance(15_000);
    // More than before is enough, not the whole list. An undefined count from before is taken as
    // 0.
    expect(count()).toBeGreaterThan(loaded ?? 0);
  },
);

test.each(['filesystems', 'volumes', '/batch'])(
  'the network shares come by themselves when one answer was lost on the way to them (%s)',
  async (match) => {
    const app = await startApp({
      edition: 'pvo',
      photos: 1,
      // Only the first matching request is lost, so nothing has to be repaired and the next
      // attempt gets through.
      before: ({ box }) => box.controls.addFault({ match, status: 503, times: 1 }),
    });
    await app.advance(10_000);
    expect(app.select(getFileSystems)).toHaveLength(3);
  },
);

test.each([
  ['ulo', '8.11.0', '', 1],
  ['crh', '8.11.0', '', 1],
  ['ulo', '8.12.0', '', 2],
  ['crh', '8.3.0', '2.14.0-1645', 2],
] as const)(
  'after a lost answer a box is asked again for its shares if it may know any (%s, firmware %s, API %s)',
  async (edition, firmware, apiVersion, times) => {
    // The last column counts all requests for the shares, the lost one included: 1 means that it
    // was not repeated, 2 that it was repeated once.
    const app = await startApp({
      edition,
      photos: 1,
      async before({ box }) {
        await box.controls.setHardware({ firmware, apiVersion });
        await box.controls.addFault({ match: 'filesystems', status: 503, times: 1 });
      },
    });
    await app.controls.addFault({ match: 'changes', status: 504, times: 1 });
    // Ten minutes, so that a count of 1 means no second request at all and not one that was merely
    // late.
    await app.advance(600_000);
    expect(app.box.requests('filesystems')).toHaveLength(times);
  },
);

test.each(['the people on the page for an invitation', 'the people of an album'])(
  'who has refused their contacts is not asked again when %s come by themselves',
  async (list) => {
    const { app, goOn, count } = await (LISTS[list] as () => Promise<Long>)();
    const { permissions } = await import('@/platform/permissions');
    await app.controls.unplug();
    await goOn();
    // Another question would be answered with yes.
    await app.controls.setPermission({ name: 'contacts', status: 'denied' });
    // The permission has to be withdrawn between goOn and this line: goOn may still ask for it,
    // but what follows by itself must not.
    await app.controls.plug();
    await app.advance(15_000);
    // The people have to come even without the contacts.
    expect(count()).toBeGreaterThan(0);
    expect(await permissions.check('contacts')).toBe('denied');
  },
);
