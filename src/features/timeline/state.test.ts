/*
 * Checks the timeline's reducer by folding store actions over prepared states and comparing the
 * result. The states build on one another: `loaded` has a first page and two months, `jumped` has
 * left it for January, and `arrived` holds that month's photo while the page above it is awaited.
 * Tests share these objects, so the reducer must return new states and leave the old ones as they
 * are. The current scene lives outside the state and has to be set before the action that reads
 * it.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import type { SceneKey } from '@/config/sceneKeys';
import { ROUTER } from '@/navigation/router/actions';
import { actions } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import { bindScenes } from '@/store/scenes';
import type { FileRecord } from '@/store/state/content/records';
import { media as initialState, type MediaState } from '@/store/state/content/timeline';
import { FILES } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { media as reduce } from './state';

const { changes, files, media, request } = actions;

/**
 * The default creator has the id that the checks below pass as `currentUserID`, so these photos
 * count as the person's own under the filter 'me'.
 */
const photo = (id: string, day: string, by = 'ada'): FileRecord => ({
  id,
  name: id,
  mimeType: 'image/jpeg',
  image: { date: `${day}T10:00:00Z` },
  creatorEntity: { id: by, type: 'user' },
});
/**
 * Day 28 exists in every month, so any name gives a valid end: '2024-01' ends at
 * 2024-01-28T23:59:59Z.
 */
const month = (name: string) => ({ count: 1, minTime: `${name}-01T00:00:00Z`, maxTime: `${name}-28T23:59:59Z` });
/**
 * Newest first, as the list is kept. February stays empty, so that a photo from it has to land
 * between b and c.
 */
const [a, b, c, d] = [
  photo('a', '2024-03-09'),
  photo('b', '2024-03-05'),
  photo('c', '2024-01-02'),
  photo('d', '2023-12-01'),
];

/**
 * Hands back the very same object when no action changes anything, which the `toBe` check below
 * relies on.
 */
const after = (state: MediaState, ...told: ActionRecord[]) => told.reduce(reduce, state);
/**
 * A list that is missing gives undefined and an empty one gives '', so the two stay distinct in
 * the expectations.
 */
const idsOf = (list?: readonly FileRecord[]) => list?.map(({ id }) => id).join(' ');
const showScene = (scene: SceneKey | '') => bindScenes(() => scene);
const FILTERS = { mediaType: 'ALL', createdBy: 'me' };
/**
 * Carries the filters of the list on show. A test overrides them through `meta` to make a page
 * belong elsewhere.
 */
const page = (type: string, payload?: object, meta?: object) => action(type, payload, { ...FILTERS, ...meta });
const months = (names: string[], meta?: object) =>
  page(MEDIA.GET_MEDIA_TIME_GROUPS_SUCCEEDED, { mediaTimeGroups: names.map(month) }, meta);
const account = (time_zone_name?: string) => request.onSuccess({ user_metadata: { time_zone_name } }, { path: 'user' });

const loaded = after(
  { ...initialState, selectedCreator: 'me' },
  page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [a, b, c], pageToken: 'older', prevToken: 'newer' }),
  months(['2024-03', '2024-01']),
);
const endTime = month('2024-01').maxTime;
/**
 * The jump empties the list and the cache but keeps the months. The page that follows must name
 * the same `endTime`, or the reducer drops it as belonging to another place.
 */
const jumped = after(loaded, media.onSetMtPaginationMonth({ month: endTime }));
const arrived = after(
  jumped,
  page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [c], pageToken: 'older', prevToken: 'newer' }, { endTime }),
);

afterEach(() => {
  // A scene left at 'fileSlider' would make later deletions of a single file hide it at once and
  // change their results.
  showScene('');
  vi.useRealTimers();
});

describe('pages', () => {
  test('the first page at the top is cached and has nothing above it', () => {
    expect(loaded).toMatchObject({ prevToken: '', pageToken: 'older', mediaCache: { ALL: { me: [a, b, c] } } });
  });

  test('a month that was jumped to shows with the page above it, or alone where there is none or it has failed', () => {
    // The page came with a `prevToken`, so c waits in `bottomFiles` until the photos above it are
    // there.
    expect(arrived.files).toBeUndefined();
    const newer = { pageToken: 'newer' };
    const whole = after(arrived, page(MEDIA.GET_MEDIA_SCROLL_UP_SUCCEEDED, { files: [a, b], prevToken: '' }, newer));
    expect([idsOf(whole.files), whole.bottomFiles]).toEqual(['a b c', undefined]);
    // The failure moves c into `files` and leaves the token 'newer' in place, with which the page
    // can be asked for again.
    const failed = after(arrived, page(MEDIA.GET_MEDIA_SCROLL_UP_ERRORED, undefined, newer));
    expect([idsOf(failed.files), failed.prevToken]).toEqual(['c', 'newer']);
    // No `prevToken` means nothing is to come from above, so c is shown without waiting.
    expect(after(jumped, page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [c] }, { endTime })).files).toEqual([c]);
  });

  test('a page that tells nothing but its photos goes on from what is loaded', () => {
    // There is no `meta` here, so the reducer takes the filters on show. The repeated c must be
    // listed once.
    const older = action(MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED, { files: [c, d], pageToken: 'oldest' });
    const newer = action(MEDIA.GET_MEDIA_SCROLL_UP_SUCCEEDED, { files: [a, b], prevToken: '' });
    expect(after(loaded, older)).toMatchObject({ files: [a, b, c, d], pageToken: 'oldest' });
    expect(after(arrived, newer)).toMatchObject({ files: [a, b, c], prevToken: '' });
    expect(after(loaded, action(MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED)).files).toEqual([a, b, c]);
  });

  test('an empty newer page is the last, and older ones go on from the month', () => {
    // The newer page has a token but no photos, and the token is dropped, or paging upwards would
    // never end. The older page then continues below c and leaves the month of the jump as it was.
    const top = after(
      arrived,
      page(MEDIA.GET_MEDIA_SCROLL_UP_SUCCEEDED, { prevToken: 'endless' }, { pageToken: 'newer' }),
      page(MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED, { files: [d] }, { pageToken: 'older' }),
    );
    expect(top).toMatchObject({ files: [c, d], prevToken: '', pageToken: '', mediaTopPaginationMonth: endTime });
  });

  test.each([
    ['a failed page for the cache', loaded, page(MEDIA.GET_MEDIA_ERRORED, undefined, { cacheOnly: true })],
    ['a page for the cache after a jump', jumped, page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [a] }, { cacheOnly: true })],
    ['a page of another filter', loaded, page(MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED, {}, { createdBy: 'all' })],
    ['months of another filter', loaded, months(['2020-01'], { createdBy: 'all' })],
    ['an account without a zone', loaded, account()],
    ['an unknown zone', loaded, account('Atlantis/Harbour')],
  ])('%s changes nothing', (_, state, told) => {
    // Identity is checked, not equality: a copy with the same content would fail here, as it would
    // make whatever compares states by reference run again.
    expect(after(state, told)).toBe(state);
  });

  test.each([MEDIA.GET_MEDIA_ERRORED, MEDIA.GET_MEDIA_SCROLL_DOWN_ERRORED, MEDIA.GET_MEDIA_TIME_GROUPS_ERRORED])(
    'after %s all is there that was there',
    (type) => {
      // The three fields taken out are those that a failure itself writes. Select mode is switched
      // on first to show that an error does not end it.
      const { mediaErrored: _, mtgErrored: __, prevRequestType: ___, ...kept } = after(loaded, media.onSelectMode());
      expect(after(loaded, media.onSelectMode(), page(type))).toMatchObject(kept);
    },
  );
});

test('months are listed once, and end with an empty page', () => {
  // The page begins with January, which is already listed, and is asked for with the date at which
  // the list of months stands.
  const longer = after(loaded, months(['2024-01', '2023-12'], { pageToken: loaded.mtgTopPaginationDate }));
  expect(longer.MTG).toEqual(['2024-03', '2024-01', '2023-12'].map(month));
  const ended = after(longer, months([], { pageToken: month('2023-12').minTime }));
  expect(ended).toMatchObject({ MTG: longer.MTG, mtgTopPaginationDate: undefined });
});

test('a month that ends one page and begins the next keeps the count and the end that it came with first', () => {
  const [whole, rest] = [
    { ...month('2023-12'), count: 7 },
    { ...month('2023-12'), maxTime: '2023-12-01T08:00:00Z' },
  ];
  // Both parts of December share their `minTime`. The first has a count of 7 and ends on the 28th,
  // the second has a count of 1 and ends on the 1st at 08:00. The first must win whether the two
  // come in one page or in two.
  const next = (pageToken: string, ...mediaTimeGroups: object[]) =>
    page(MEDIA.GET_MEDIA_TIME_GROUPS_SUCCEEDED, { mediaTimeGroups }, { pageToken });
  const { minTime } = month('2024-01');
  const expected = [...(loaded.MTG ?? []), whole];
  expect(after(loaded, next(minTime, whole, rest)).MTG).toEqual(expected);
  expect(after(loaded, next(minTime, whole), next(whole.minTime, rest)).MTG).toEqual(expected);
  const bare = action(MEDIA.GET_MEDIA_TIME_GROUPS_SUCCEEDED, { mediaTimeGroups: [month('2024-01'), whole] });
  expect(after(loaded, bare).MTG).toEqual(expected);
});

describe('deletions', () => {
  // The ids travel in `meta`, since the reducer reads them there and skips an outcome that has
  // none.
  const ended = (type: string, ...ids: string[]) => action(type, undefined, { ids });
  const selection = files.onDeleteMultipleSelected(['a', 'b'], '');
  const check = changes.onMTGCheck([a], { selectedMediaType: 'ALL', currentUserID: 'ada' });

  // Each row gives the actions, the ids then hidden and the ids then listed. A photo hidden
  // beforehand keeps its place when its deletion is done, so 'a b c' stays. One that was not
  // hidden leaves the list at that moment, as in 'a b' hidden and 'c' listed.
  test.each([
    ['a selection on the timeline', [selection], 'a b', 'a b c'],
    [
      'one of which is refused',
      [selection, ended(FILES.DELETE_SUCCEEDED, 'a'), ended(FILES.DELETE_ERRORED, 'b')],
      'a',
      'a b c',
    ],
    ['a cancelled one', [selection, ended(FILES.DELETE_CANCELLED, 'a', 'b')], '', 'a b c'],
    ['one that is restored', [selection, check], 'b', 'a b c'],
    ['a selection in a folder', [files.onDeleteMultipleSelected(['a', 'b'], 'folder')], '', 'a b c'],
    ['the same once it is done', [ended(FILES.DELETE_SUCCEEDED, 'a', 'b')], 'a b', 'c'],
    ['a single file', [files.onDeleteSelected('b')], '', 'a b c'],
    ['the same once it is done', [files.onDeleteSelected('b'), ended(FILES.DELETE_SUCCEEDED, 'b')], 'b', 'a c'],
  ])('%s', (_, told, removed, listed) => {
    const state = after(loaded, ...told);
    expect([state.removedItems.join(' '), idsOf(state.files)]).toEqual([removed, listed]);
  });

  test('it does not come back with the cached page of another filter', () => {
    // The list keeps a and b in their places as trashed, but the cache has to lose them outright.
    const { mediaCache } = after(loaded, selection, ended(FILES.DELETE_SUCCEEDED, 'a', 'b'));
    expect(mediaCache).toEqual({ ALL: { me: [c] } });
  });

  test('what the viewer deletes keeps its place until the next refresh', () => {
    showScene('fileSlider');
    const state = after(loaded, files.onDeleteSelected('b'), ended(FILES.DELETE_SUCCEEDED, 'b'));
    expect([state.removedItems, idsOf(state.files)]).toEqual([['b'], 'a b c']);
    const refresh = page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [a], pageToken: 'newer' });
    // The fresh page holds just a, yet c stays in both results. So b is missing from the first
    // because it was marked as trashed, not because the page lacks it.
    expect([state, loaded].map((before) => idsOf(after(before, refresh).files))).toEqual(['a c', 'a b c']);
  });
});

describe('changes on the box', () => {
  const check = (changed: FileRecord[], selectedMediaType: 'ALL' | 'VIDEOS' = 'ALL') =>
    changes.onMTGCheck(changed, { selectedMediaType, currentUserID: 'ada' });
  const update = (file: FileRecord) => changes.onFilesUpdated([{ fileID: file.id, file }]);
  const fresh = photo('new', '2024-02-10');
  // An older page without photos or token leaves no token behind, so the list now counts as
  // complete down to its end.
  const whole = after(loaded, page(MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED, {}, { pageToken: 'older' }));

  // A photo goes in by its date: c, moved to 7 March, stands between a of the 9th and b of the
  // 5th. Photo d is older than c and is left to its own page while there is still a token, but
  // joins at the end of `whole`.
  test.each([
    ['a new photo', loaded, check([fresh]), 'a b new c'],
    [
      'beside one without details',
      loaded,
      check([{ ...photo('raw', '2024-02-11'), image: undefined }, fresh]),
      'a b new c',
    ],
    ['a known one with another date', loaded, check([photo('c', '2024-03-07')]), 'a c b'],
    ['the same told as an update', loaded, update(photo('c', '2024-03-07')), 'a c b'],
    ["somebody else's", loaded, check([photo('new', '2024-02-10', 'ben')]), 'a b c'],
    ['a photo among videos', loaded, check([fresh], 'VIDEOS'), 'a b c'],
    ['an old one, whose page is still to come', loaded, check([d]), 'a b c'],
    ['an old one, when no page is left', whole, check([d]), 'a b c d'],
    ['a new one after a jump', arrived, check([fresh]), 'c'],
    ['before the first page', jumped, check([fresh]), undefined],
  ])('%s', (_, state, told, listed) => {
    const { files, bottomFiles } = after(state, told);
    // After a jump the photo is still in `bottomFiles`, and before the first page both are
    // undefined.
    expect(idsOf(files ?? bottomFiles)).toBe(listed);
  });

  test('a new month is listed, and the cache of everybody gets what the filter leaves out', () => {
    const cached = after(
      loaded,
      page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [a, c] }, { createdBy: 'all', cacheOnly: true }),
    );
    // Ben's photo of the 11th goes above the new one of the 10th in the cache of 'all', and stays
    // out of that of 'me'.
    const { MTG, mediaCache } = after(cached, check([fresh, photo('his', '2024-02-11', 'ben')]));
    expect(MTG?.map(({ minTime }) => minTime.slice(0, 7))).toEqual(['2024-03', '2024-02', '2024-01']);
    expect([idsOf(mediaCache.ALL?.all), idsOf(mediaCache.ALL?.me)]).toEqual(['a his new c', 'a b new c']);
    // The jump has cleared photos and cache but not the months, so February is added there as
    // well.
    expect(after(jumped, check([fresh])).MTG, 'while a jump is under way').toEqual(MTG);
  });

  test('a new name and a new link show', () => {
    // The entry for c names no file, and c must come out unchanged.
    const renamed = changes.onFilesUpdated([{ fileID: 'b', file: { ...b, name: 'Lake' } }, { fileID: 'c' }]);
    const linked = request.onSuccess(null, { path: 'share.url', ids: ['a'] });
    expect(after(loaded, renamed, linked).files).toEqual([{ ...a, publiclyShared: true }, { ...b, name: 'Lake' }, c]);
  });
});

test('going on to the files ends select mode', () => {
  showScene('mediaView');
  // Select mode ends if it is on, the route is 'fileExplorer' and the scene is still 'mediaView',
  // so the scene is set first.
  const state = after(loaded, media.onSelectMode(), action(ROUTER.PUSH, { routeName: 'fileExplorer' }));
  expect(state.isSelectMode).toBe(false);
});
