/*
 * Runs the timeline's workflows in a whole app against a simulated box. The tests dispatch
 * timeline actions, change photos on the box through `app.controls`, move the clock on with
 * `advance`, and then read `app.state.media` or the requests that the box has received. A fault
 * has to be added before the request that it is meant for, and one with `times: 1` is used up by
 * it. The expected lists depend on order: photos and months both run from newest to oldest, and a
 * full page holds 102 photos.
 */
import { expect, test } from 'vitest';
import { type Setting, startApp, type TestApp } from '@/app/testing/startApp';
import { media } from '@/store/actions/content/timeline';
import { MEDIA } from '@/store/types/content/timeline';
import { owner, partner } from '../../../simulator/family';

/**
 * Parts of addresses, by which the tests both count requests and aim faults.
 */
const PAGES = 'filesSearch/mediaTime';
const MONTHS = 'mediaTimeGroups';

const older = (app: TestApp) => app.dispatch(media.onScrollThresholdReachedMedia('SCROLL_DOWN'));
/**
 * The index counts from the newest month, so a negative one counts from the oldest: -1 is the last
 * month of the timeline. The month is named by the time of its newest photo.
 */
const jumpTo = (app: TestApp, index: number) =>
  app.dispatch(media.onSetMtPaginationMonth({ month: app.state.media.MTG?.at(index)?.maxTime ?? '' }));
const idsOf = ({ state }: TestApp) => state.media.files?.map(({ id }) => id) ?? [];
const namesOf = ({ state }: TestApp) => state.media.files?.map(({ name }) => name) ?? [];
const monthsOf = ({ state }: TestApp) => state.media.MTG?.map(({ minTime }) => minTime.slice(0, 7)) ?? [];

/** The app learns within this time what others have changed on the box. */
const POLL = 30_100;
const DAY = 86_400_000;

/**
 * Three seconds pass before the test goes on. What it adds after that is on the box alone, until a
 * poll, a refresh or a page brings it to the app.
 */
async function startFollowing(setting: Setting) {
  const app = await startApp(setting);
  await app.advance(3000);
  return {
    app,
    poll: () => app.advance(POLL),
    // The default date is worked out at each call, so a photo that is added without one is taken
    // at that moment and belongs at the top.
    addPhoto: (name: string, takenAt: string | number = Date.now()) =>
      app.controls.addItem({ kind: 'photo', name, takenAt: new Date(takenAt).toISOString() }),
  };
}

/**
 * Goes on until the state has no token for a page above, so it relies on those pages coming: a
 * fault that lasts would keep it from ending.
 */
async function toTop(app: TestApp) {
  while (app.state.media.prevToken) await app.dispatch(media.onScrollThresholdReachedMedia('SCROLL_UP'));
}

async function loadAll(app: TestApp) {
  while (app.state.media.pageToken) await older(app);
  return idsOf(app);
}

test.each([
  ['ulo', ['me', 'all']],
  ['crh', ['me', 'me']],
  ['pvo', ['all']],
] as const)('%s: signing in loads the months, and the first pages of %j', async (edition, creators) => {
  const app = await startApp({ edition });
  // Keeps the order in which the box was asked. A request without a creator would give undefined
  // and fail the comparison.
  const asked = app.box.requests(PAGES).map(({ address }) => /createdBy=(\w+)/.exec(address)?.[1]);
  expect(asked).toEqual(creators);
  expect(app.state.media.MTG?.length).toBeGreaterThan(0);
});

test('each older page is asked for once, and one that failed leaves the list and can be asked for again', async () => {
  const app = await startApp({ photos: 250 });
  const before = app.box.requests(PAGES).length;
  app.box.faults.add({ match: PAGES, status: 500, times: 1 });
  await older(app);
  // The failed page leaves both the 102 photos of the first page and `mediaErrored` as they were,
  // since that flag would stand for the list as a whole.
  expect([idsOf(app).length, app.state.media.mediaErrored]).toEqual([102, false]);

  app.box.faults.add({ match: PAGES, delayMs: 1000, times: 1 });
  await older(app);
  // Asked while the page before is still held back for a second, so it must not lead to a request
  // of its own.
  await older(app);
  await app.advance(1000);
  const counted = app.state.media.MTG?.reduce((sum, { count }) => sum + count, 0);
  expect(new Set(await loadAll(app)).size).toBe(counted);
  await older(app);
  // The three are the page that failed, the one that was held back, and the last one with 250 -
  // 204 = 46 photos. The call just above finds no token and asks for nothing.
  expect(app.box.requests(PAGES)).toHaveLength(before + 3);
});

test.each([
  ['has restarted', (app: TestApp) => app.controls.addFault({ match: '/box/', status: 503 })],
  ['was off', (app: TestApp) => app.controls.unplug()],
])('an older page that did not come, because the box %s, comes by itself once that is back', async (_, end) => {
  const app = await startApp({ photos: 250 });
  await app.advance(15_000);
  await end(app);
  await older(app);
  await app.advance(30_000);
  expect(idsOf(app)).toHaveLength(102);
  // Both remedies are applied in both cases, so that the test needs no branch.
  await app.controls.clearFaults({});
  await app.controls.plug();
  await app.advance(15_000);
  expect(idsOf(app).length).toBeGreaterThan(102);
});

test('a jump loads around its month, and paging both ways from there gives the whole timeline', async () => {
  const app = await startApp({ photos: 900 });
  const whole = await loadAll(app);
  await jumpTo(app, -4);
  // The list is replaced by a jump, not added to: the newest photo is gone until the pages above
  // have come.
  expect(idsOf(app)).not.toContain(whole[0]);
  await toTop(app);
  // Compares order as well as content, so a gap, or a photo that comes twice where two pages meet,
  // would show.
  expect(await loadAll(app)).toEqual(whole);

  await jumpTo(app, 0);
  expect(idsOf(app)).toEqual(whole.slice(0, 102));
});

test('new photos come in after a jump, also when the box tells with an empty newer page how the list goes on below', async () => {
  const { app, addPhoto, poll } = await startFollowing({ photos: 900 });
  // The token is read before the jump, so it tells how the list goes on below its first page, far
  // above the month that is jumped to. `prevToken` claims that there is still more above.
  const body = { files: [], pageToken: app.state.media.pageToken, prevToken: 'endless' };
  // Only a page above is asked for with a limit, so this meets the one that follows the jump by
  // itself, not the page of the month.
  app.box.faults.add({ match: 'limit=306', status: 200, body, times: 1 });
  await jumpTo(app, -4);
  await addPhoto('New.jpg');
  await poll();
  expect(namesOf(app)[0]).toBe('New.jpg');
});

test("the first page has no end, neither from the phone's clock nor from a year that the app takes for the last", async () => {
  const app = await startApp({ photos: 900 });
  // The pattern lets the start time be followed directly by the types. An end time or a limit
  // between the two would break the match.
  expect(app.box.requests(PAGES)[0]?.address).toMatch(/\?startTime=\d[^&]+&mimeGroups=/);
});

test('an empty box shows the whole first backup, although it comes newest first, and its months', async () => {
  const { app, addPhoto, poll } = await startFollowing({ photos: 0 });
  const names = Array.from({ length: 60 }, (_, index) => `${index}.jpg`);
  // Each photo is a day older than the one before, so each has to be put at the end of the list.
  // Sixty days back from June take in the whole of May and end in April.
  for (const [index, name] of names.entries()) await addPhoto(name, Date.now() - index * DAY);
  await poll();
  expect(namesOf(app)).toEqual(names);
  expect(monthsOf(app)).toEqual(['2026-06', '2026-05', '2026-04']);
});

test('a month is listed though a page has brought its photos before the feed tells of them', async () => {
  const { app, addPhoto, poll } = await startFollowing({ photos: 0 });
  // The answer is held for a second and then takes in the photo that is added meanwhile. So the
  // list has the photo before the feed names it, and the months must still count it as new to
  // them.
  app.box.faults.add({ match: `${PAGES}?`, delayMs: 1000, times: 1 });
  await app.dispatch(media.onRefreshMedia());
  await addPhoto('First.jpg');
  await app.advance(1000);
  expect(namesOf(app)).toEqual(['First.jpg']);
  await poll();
  expect(monthsOf(app)).toEqual(['2026-06']);
});

test('after a jump photos join their month at once, and the newest ones when nothing above is left to load', async () => {
  const { app, addPhoto, poll } = await startFollowing({ photos: 900 });
  await jumpTo(app, -4);
  const [first] = idsOf(app);
  // A month such as "2026-02" is read as its first instant in UTC, which puts the photo inside the
  // month that was jumped to.
  await addPhoto('Found.jpg', monthsOf(app).at(-4) ?? '');
  await addPhoto('New.jpg');
  await poll();
  // New.jpg belongs above pages that are not loaded yet. Put at the top now, it would hide the gap
  // between, so the first photo has to stay the same.
  expect([namesOf(app).includes('Found.jpg'), idsOf(app)[0]]).toEqual([true, first]);

  await toTop(app);
  expect(namesOf(app)[0]).toBe('New.jpg');
  await addPhoto('Newest.jpg');
  await poll();
  expect(namesOf(app)[0]).toBe('Newest.jpg');
});

test('photos from before 1970 and from the future show, stay and can be jumped to, whatever the phone takes for today', async () => {
  // Written from newest to oldest, as the keys and values below serve as the expected order. With
  // the phone's clock in 2024, both of the first two lie in its future.
  const dated = { 'Future.jpg': '2031-01-01', 'Today.jpg': '2026-06-15', 'Wedding.jpg': '1899-05-05' };
  const { app } = await startFollowing({
    photos: 0,
    now: new Date('2024-03-01T10:00:00Z'),
    async before({ box }) {
      for (const [name, takenAt] of Object.entries(dated)) await box.controls.addItem({ kind: 'photo', name, takenAt });
    },
  });
  const [names, months] = [Object.keys(dated), Object.values(dated).map((date) => date.slice(0, 7))];
  expect([namesOf(app), monthsOf(app)]).toEqual([names, months]);
  await app.dispatch(media.onRefreshMedia());
  expect([namesOf(app), monthsOf(app)]).toEqual([names, months]);
  // The jump goes to 1899, yet all three photos are expected, because the page of a month is
  // followed by the one above it.
  await jumpTo(app, -1);
  expect(namesOf(app)).toEqual(names);
});

test('a refresh keeps what is loaded, also in the middle of the timeline and while a page is on its way', async () => {
  const { app, addPhoto } = await startFollowing({ photos: 900 });
  const whole = await loadAll(app);
  await addPhoto('New.jpg');
  await app.dispatch(media.onRefreshMedia());
  expect([namesOf(app)[0], idsOf(app).slice(1)]).toEqual(['New.jpg', whole]);

  await jumpTo(app, -8);
  const loaded = idsOf(app);
  // The refresh begins at the first page and sends no token, so the delay falls on the older page
  // alone.
  app.box.faults.add({ match: 'pageToken=', delayMs: 1000, times: 1 });
  await older(app);
  await app.dispatch(media.onRefreshMedia());
  expect(idsOf(app)).toEqual(loaded);
  await app.advance(1000);
  const below = whole.slice(whole.indexOf(loaded.at(-1) ?? '') + 1);
  // The page that was on its way when the refresh ran still joins the list, right below its end
  // and without a gap.
  expect(idsOf(app)).toEqual([...loaded, ...below.slice(0, 102)]);
});

test('a photo that is added while its page is on the way is not lost between the two', async () => {
  const { app, addPhoto, poll } = await startFollowing({ photos: 900 });
  // A photo one day older than the last one loaded belongs to the next page, which is the one on
  // its way below.
  const oldest = Date.parse(app.state.media.files?.at(-1)?.image?.date ?? '');
  await app.advance(POLL - 5000);
  // The page is made up before the photo is added but takes five seconds to arrive, about when the
  // next poll is due. So the page lacks the photo, and the feed may tell of it while the list does
  // not yet reach that far.
  app.box.faults.add({ match: 'pageToken=', trickleMs: 5000, times: 1 });
  await older(app);
  await addPhoto('Late.jpg', oldest - DAY);
  await poll();
  await poll();
  expect(namesOf(app)).toContain('Late.jpg');
});

test('when the feed has lost its place, an old photo that has come meanwhile shows too', async () => {
  const { app, addPhoto, poll } = await startFollowing({ photos: 400 });
  const whole = await loadAll(app);
  const at = app.state.media.files?.[250]?.image?.date ?? '';
  // One second newer than the photo at index 250, so it takes that place and moves the other to
  // 251.
  await addPhoto('Found.jpg', Date.parse(at) + 1000);
  // The feed's request is refused once, so the photo cannot be learned of as a change: the loaded
  // list has to be read again down to where it lies.
  await app.controls.addFault({ match: '/changes', status: 400, times: 1 });
  await poll();
  expect([namesOf(app).indexOf('Found.jpg'), idsOf(app).length]).toEqual([250, whole.length + 1]);
});

test('the photos of a network share go with the right to see it, and come with it', async () => {
  const { app, poll } = await startFollowing({ edition: 'pvo', person: partner, photos: 20 });
  const item = await app.controls.findItem({ item: '' });
  const before = idsOf(app);
  expect(before).toHaveLength(20);

  // Leaves a change to one of the photos waiting in the feed when the share goes. It must not
  // bring that photo back into the emptied list.
  await app.controls.changeItem({ item: before[3] ?? '', name: 'Changed just before.jpg' });
  await app.controls.shareItem({ item, receiver: partner.id });
  await poll();
  expect([idsOf(app), monthsOf(app)]).toEqual([[], []]);

  await app.controls.setShareRight({ person: partner.id, share: 'Family', right: 'ReadFile' });
  await poll();
  // The photos were out of sight, not deleted. None may stay noted as removed once the share is
  // back.
  expect([idsOf(app), app.state.media.removedItems]).toEqual([before, []]);
});

test.each([false, true])(
  'none of the photos of a new share is missing (a page fails at first: %s)',
  async (hasFailed) => {
    const { app, poll } = await startFollowing({ edition: 'pvo', person: partner, photos: 600 });
    const { content } = app.box.world.box;
    const parentID = content.fileSystems.find(({ name }) => name === 'Archive')?.root.id ?? '';
    await app.controls.shareItem({ item: parentID, receiver: partner.id });
    await poll();
    const photo = { parentID, ownerId: owner.id, name: 'Old.jpg', body: content.drawn('city', 0) };
    // 379 and 1000 have no common factor, so the hundred photos fall on different days, out of
    // order: 0, 379, 758, 137 and so on. They lie scattered among the photos already loaded rather
    // than on top of them.
    for (let at = 0; at < 100; at++) content.create({ ...photo, takenAt: Date.now() - ((at * 379) % 1000) * DAY });
    await poll();
    await older(app);
    await older(app);

    // As many pages as were loaded come, and the next does not.
    if (hasFailed) {
      // The first page and two older ones are loaded, which makes three. This fault lets three
      // requests through almost at once, so that the error meets the fourth.
      await app.controls.addFault({ match: PAGES, delayMs: 1, times: 3 });
      await app.controls.addFault({ match: PAGES, status: 500, times: 1 });
    }
    await app.controls.setShareRight({ person: partner.id, share: 'Archive', right: 'ReadFile' });
    await poll();
    if (hasFailed) await app.dispatch(media.onRefreshMedia({ isManualRefresh: true }));
    // The set counts different photos, so one that came twice cannot make up for one that is
    // missing: 600 + 100.
    expect(new Set(await loadAll(app)).size).toBe(700);
  },
);

test.each([2, 600])('who has %i photos sees those of a large new share soon, and all in the end', async (own) => {
  const { app, poll } = await startFollowing({ edition: 'pvo', person: partner, photos: 0 });
  const { content } = app.box.world.box;
  const addTo = (share: string, takenAt: number) => {
    const parentID = content.fileSystems.find(({ name }) => name === share)?.root.id;
    content.create({ parentID, ownerId: owner.id, name: 'Photo.jpg', body: content.drawn('city', 0), takenAt });
  };
  await app.controls.shareItem({ item: content.fileSystems[1]?.root.id ?? '', receiver: partner.id });
  // Spreads the person's own photos evenly over twelve years, the first today and the last at the
  // far end. With 2 there is nothing between them, with 600 there is one about every 7 days. A
  // single photo would divide by zero.
  for (let at = 0; at < own; at++) addTo('Family', Date.now() - (at / (own - 1)) * 12 * 365 * DAY);
  // One a day for 3000 days, a little over eight years, so all of them fall between the newest and
  // the oldest own photo. Reading on to the old end would take far more than the 500 extra photos
  // that the workflow allows, so the list has to end at a new photo and be paged on from there.
  for (let at = 1; at <= 3000; at++) addTo('Archive', Date.now() - at * DAY);
  await poll();
  await app.dispatch(media.onRefreshMedia({ isManualRefresh: true }));
  const before = idsOf(app).length;

  await app.controls.addFault({ match: PAGES, delayMs: 300 });
  await app.controls.setShareRight({ person: partner.id, share: 'Archive', right: 'ReadFile' });
  const asked = app.box.requests(PAGES).length;
  // Waits for the first request of the new reading, so that the older page below is asked for
  // while that is under way.
  while (app.box.requests(PAGES).length === asked) await app.advance(100);
  await older(app);
  await app.advance(5000);
  expect(idsOf(app).length).toBeGreaterThan(before + 200);
  await app.controls.clearFaults({});
  expect(new Set(await loadAll(app)).size).toBe(3000 + own);
});

test.each([false, true])(
  'a month whose photos are gone leads to the top (its first page fails at first: %s)',
  async (hasFailed) => {
    const { app } = await startFollowing({
      photos: 3,
      before: ({ box }) => box.controls.addItem({ kind: 'photo', name: 'Old.jpg', takenAt: '2001-01-01' }),
    });
    // `namesOf` makes a new array, so turning it round leaves the state alone. The photo from 2001
    // comes first now.
    const [old, ...others] = namesOf(app).reverse();
    // No poll follows, so the app still lists the month of 2001 although its one photo is gone.
    // The jump then gets an empty page, which the workflow answers by going to the top.
    await app.controls.deleteItem({ item: old ?? '' });
    if (hasFailed) app.box.faults.add({ match: PAGES, status: 500, times: 1 });
    await jumpTo(app, -1);
    // Where the page failed there is no empty answer to act on; opening the tab is what asks for
    // it again.
    await app.settle(() => app.nav.jump('mediaView'));
    expect(namesOf(app)).toEqual(others.reverse());
  },
);

test('of two jumps, and of two filters, the later one wins', async () => {
  const app = await startApp({ photos: 900 });
  const [newest] = idsOf(app);
  // Holds back the answer to the first jump alone, so it would come after that of the second and
  // replace its list if it were not dropped.
  app.box.faults.add({ match: PAGES, delayMs: 2000, times: 1 });
  await jumpTo(app, -1);
  await jumpTo(app, 0);
  await app.advance(3000);
  expect([idsOf(app)[0], idsOf(app).length]).toEqual([newest, 102]);

  app.box.faults.add({ match: PAGES, delayMs: 2000, times: 1 });
  await app.dispatch(media.onSelectType('PHOTOS'));
  await app.dispatch(media.onSelectType('VIDEOS'));
  await app.advance(3000);
  expect(new Set(app.state.media.files?.map(({ mimeType }) => mimeType.split('/')[0]))).toEqual(new Set(['video']));
});

test('choosing a creator loads the list and the months anew', async () => {
  const app = await startApp({ edition: 'ulo' });
  await app.dispatch(media.onSelectCreator('all'));
  // The workflow waits 100 ms after the choice before it loads, so earlier than this there would
  // be no request to look at.
  await app.advance(100);
  for (const route of [PAGES, MONTHS]) expect(app.box.requests(route).at(-1)?.address).toContain('createdBy=all');
  for (const list of [MEDIA.GET_MEDIA, MEDIA.GET_MEDIA_TIME_GROUPS])
    expect(app.told.findLast(({ type }) => type === `${list}_STARTED`)?.meta).toMatchObject({ isRefresh: true });
  expect(idsOf(app).length).toBeGreaterThan(0);
});

test('the months are paged until a page comes empty', async () => {
  const app = await startApp();
  for (let times = 0; times < 3; times++) await app.dispatch(media.onScrollThresholdReachedMTG());
  // One request comes from the start and one from the first scroll. That page is empty and leaves
  // no token, so the other two scrolls ask for nothing.
  expect(app.box.requests(MONTHS)).toHaveLength(2);
});

test('a first list of months that comes after that of a refresh puts no month at its end', async () => {
  const { app } = await startFollowing({
    photos: 0,
    async before({ box }) {
      for (const takenAt of ['2026-05-01', '2026-06-01'])
        await box.controls.addItem({ kind: 'photo', name: takenAt, takenAt });
      // Meets the very first request for months. Its answer still has June but needs eight
      // seconds, of which three pass at the start, so the list of the refresh overtakes it.
      box.faults.add({ match: MONTHS, trickleMs: 8000, times: 1 });
    },
  });
  await app.controls.deleteItem({ item: await app.controls.findItem({ item: '2026-06-01' }) });
  await app.dispatch(media.onRefreshMedia({ isManualRefresh: true }));
  expect(monthsOf(app)).toEqual(['2026-05']);
  await app.advance(8000);
  expect(monthsOf(app).at(-1)).toBe('2026-05');
});

test('a failed timeline is not asked for again by itself, but at the next visit to the tab', async () => {
  const app = await startApp();
  app.box.faults.add({ match: PAGES, status: 500, times: 1 });
  await app.dispatch(media.onRefreshMedia());
  await app.advance(20_000);
  expect(app.state.media.mediaErrored).toBe(true);

  // The retry hangs on navigation to the tab, so the test has to leave it and come back.
  await app.settle(() => app.nav.jump('albumsTab'));
  await app.settle(() => app.nav.jump('mediaView'));
  expect(app.state.media).toMatchObject({ mediaErrored: false, mtgErrored: false });
  expect(idsOf(app)).toHaveLength(40);
});

test('an answer that comes after signing out is dropped, and the next sign-in loads afresh', async () => {
  const app = await startApp();
  app.box.faults.add({ match: PAGES, delayMs: 5000, times: 1 });
  await app.dispatch(media.onRefreshMedia());
  await app.dispatch(app.actions.session.onLogout());
  // Outlasts the five seconds of the delay, so the answer would have arrived by now. The files
  // must be undefined, not an empty list, or the next sign-in would not count them as still to be
  // loaded.
  await app.advance(6000);
  expect(app.state.media.files).toBeUndefined();

  await app.signIn();
  await app.advance(500);
  expect(idsOf(app)).toHaveLength(40);
});

test.each([{}, { isCut: true }, { status: 503 }])(
  'a deletion has not failed while the box is still at work on it, also when a look at it meets %j',
  async (fault) => {
    const app = await startApp();
    // One after another, the 40 deletions take 40 × 3 = 120 seconds. That is longer than the first
    // wait of 65 seconds and shorter than both together, 130.
    await app.controls.addFault({ match: '/sdk/v2/files/', method: 'DELETE', isPart: true, delayMs: 3000 });
    await app.dispatch(app.actions.files.onDeleteMultipleSelected(idsOf(app), ''));
    await app.advance(65_000);
    // Added midway, so that it meets a look at the running deletion and not the request that began
    // it. The empty case adds no failure and serves for comparison.
    await app.controls.addFault({ match: '/batch', times: 1, ...fault });
    await app.advance(65_000);
    expect(app.box.world.box.content.tree.timeline).toEqual([]);
    expect(app.toasts()).toEqual([]);
  },
);
