import { afterEach, describe, expect, test, vi } from 'vitest';
import type { SceneKey } from '@/config/sceneKeys';
import { ROUTER } from '@/navigation/router/actions';
import { actions } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import { bindScenes } from '@/store/scenes';
import type { FileRecord } from '@/store/state/content/records';
import type { MediaState } from '@/store/state/content/timeline';
import { FILES } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { isAtTop, offsetOfZone, topMarker } from './position';
import { initialState, media as reduce } from './state';

const { changes, files, media, request } = actions;

const photo = (id: string, day: string, by = 'ada'): FileRecord => ({
  id,
  name: id,
  mimeType: 'image/jpeg',
  image: { date: `${day}T10:00:00Z` },
  creatorEntity: { id: by, type: 'user' },
});
const month = (name: string) => ({ count: 1, minTime: `${name}-01T00:00:00Z`, maxTime: `${name}-28T23:59:59Z` });
const [a, b, c] = [photo('a', '2024-03-09'), photo('b', '2024-03-05'), photo('c', '2024-01-02')];

const after = (state: MediaState, ...told: ActionRecord[]) => told.reduce(reduce, state);
const idsOf = (list?: readonly FileRecord[]) => list?.map(({ id }) => id).join(' ');
const showScene = (scene: SceneKey | '') => bindScenes(() => scene);
const FILTERS = { mediaType: 'ALL', createdBy: 'me' };
const page = (type: string, payload?: object, meta?: object) => action(type, payload, { ...FILTERS, ...meta });
const months = (names: string[], isRefresh = false) =>
  action(MEDIA.GET_MEDIA_TIME_GROUPS_SUCCEEDED, { mediaTimeGroups: names.map(month) }, { isRefresh });
const account = (time_zone_name?: string) => request.onSuccess({ user_metadata: { time_zone_name } }, { path: 'user' });

const loaded = after(
  { ...initialState, selectedCreator: 'me' },
  page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [a, b, c], pageToken: 'older', prevToken: 'newer' }),
  months(['2024-03', '2024-01']),
);
const jumped = after(loaded, media.onSetMtPaginationMonth({ month: month('2024-01').maxTime }));

afterEach(() => {
  showScene('');
  vi.useRealTimers();
});

describe('pages', () => {
  test('the first page at the top is cached and has nothing above it', () => {
    expect(loaded).toMatchObject({ prevToken: '', pageToken: 'older', mediaCache: { ALL: { me: [a, b, c] } } });
  });

  test('a month that was jumped to shows with the page above it, or at once where there is none', () => {
    const held = after(
      jumped,
      page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [c], prevToken: 'newer' }, { isRefresh: true }),
    );
    expect(held.files).toBeUndefined();
    const joined = after(held, page(MEDIA.GET_MEDIA_SCROLL_UP_SUCCEEDED, { files: [a, b, c], prevToken: '' }));
    expect([idsOf(joined.files), joined.bottomFiles]).toEqual(['a b c', undefined]);
    expect(after(jumped, page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [c] })).files).toEqual([c]);
  });

  test.each([
    ['a failed older page', loaded, page(MEDIA.GET_MEDIA_SCROLL_DOWN_ERRORED)],
    ['a failed newer page', loaded, page(MEDIA.GET_MEDIA_SCROLL_UP_ERRORED)],
    ['a failed page for the cache', loaded, page(MEDIA.GET_MEDIA_ERRORED, undefined, { cacheOnly: true })],
    ['a page for the cache after a jump', jumped, page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [a] }, { cacheOnly: true })],
    ['a page of another filter', loaded, page(MEDIA.GET_MEDIA_SCROLL_DOWN_SUCCEEDED, {}, { createdBy: 'all' })],
    ['failed months while some show', loaded, action(MEDIA.GET_MEDIA_TIME_GROUPS_ERRORED)],
    ['a change after a jump', jumped, changes.onMTGCheck([a], { selectedMediaType: 'ALL', currentUserID: 'ada' })],
    ['an account without a zone', loaded, account()],
    ['an unknown zone', loaded, account('Atlantis/Harbour')],
  ])('%s changes nothing', (_, state, told) => {
    expect(after(state, told)).toBe(state);
  });

  test.each([
    ['mediaView', false],
    ['mediaViewSelect', true],
  ] as const)('a failed first page on %s resets the filters, and leaves select mode %s', (scene, isSelectMode) => {
    showScene(scene);
    const state = after(loaded, media.onSelectMode(), media.onSelectType('VIDEOS'), page(MEDIA.GET_MEDIA_ERRORED));
    expect(state).toMatchObject({ files: [], mediaErrored: true, selectedMediaType: 'ALL', isSelectMode });
    const cached = after(state, page(MEDIA.GET_MEDIA_SUCCEEDED, { files: [a] }, { cacheOnly: true }));
    expect(cached.mediaErrored).toBe(true);
  });
});

test('months are listed once, begin at the top, and end with an empty page', () => {
  const longer = after(loaded, media.onRefreshMedia(), months(['2024-01', '2023-12']));
  expect(longer.MTG).toEqual([{ ...month('2024-03'), maxTime: topMarker('Z') }, month('2024-01'), month('2023-12')]);
  expect(longer.mtgTopPaginationDate).toBe(month('2023-12').minTime);
  expect(after(longer, months([]))).toMatchObject({ MTG: longer.MTG, mtgTopPaginationDate: undefined });
  expect(after(longer, months(['2024-01'], true)).MTG).toHaveLength(1);
});

test('the time zone moves the top, and keeps a jump and the place among the months', () => {
  expect(isAtTop(after(loaded, account('Asia/Kolkata')))).toBe(true);
  expect(after(jumped, account('Asia/Kolkata'))).toMatchObject({
    mediaTopPaginationMonth: jumped.mediaTopPaginationMonth,
    mtgTopPaginationDate: jumped.mtgTopPaginationDate,
    MTG: [{ maxTime: topMarker('+05:30') }, month('2024-01')],
  });
});

test.each([
  ['UTC', '00:00', '+00:00'],
  ['Europe/Berlin', '23:30', '+02:00'],
  ['America/St_Johns', '01:00', '-02:30'],
  ['Pacific/Kiritimati', '12:00', '+14:00'],
])('%s at %s UTC in June is %s', (zone, time, offset) => {
  vi.useFakeTimers({ now: new Date(`2026-06-15T${time}:00Z`) });
  expect(offsetOfZone(zone)).toBe(offset);
});

describe('deletions', () => {
  const ended = (type: string, ...ids: string[]) => action(type, undefined, { ids });
  const selection = files.onDeleteMultipleSelected(['a', 'b'], '');
  const check = changes.onMTGCheck([a], { selectedMediaType: 'ALL', currentUserID: 'ada' });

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
    ['the same once it is done', [ended(FILES.DELETE_SUCCEEDED, 'a', 'b')], 'a b', 'a b c'],
    ['a single file', [files.onDeleteSelected('b')], '', 'a b c'],
    ['the same once it is done', [files.onDeleteSelected('b'), ended(FILES.DELETE_SUCCEEDED, 'b')], 'b', 'a c'],
  ])('%s', (_, told, removed, listed) => {
    const state = after(loaded, ...told);
    expect([state.removedItems.join(' '), idsOf(state.files)]).toEqual([removed, listed]);
  });

  test('what the viewer deletes keeps its place', () => {
    showScene('fileSlider');
    const state = after(loaded, files.onDeleteSelected('b'), ended(FILES.DELETE_SUCCEEDED, 'b'));
    expect([state.removedItems, idsOf(state.files)]).toEqual([['b'], 'a b c']);
  });
});

describe('changes on the box', () => {
  const check = (changed: FileRecord[], selectedMediaType: 'ALL' | 'VIDEOS' = 'ALL') =>
    changes.onMTGCheck(changed, { selectedMediaType, currentUserID: 'ada' });
  const fresh = photo('new', '2024-02-10');

  test.each([
    ['a new photo', check([fresh]), 'a b new c'],
    ['beside one without details', check([{ ...photo('raw', '2024-02-11'), image: undefined }, fresh]), 'a b new c'],
    ['a known one with another date', check([photo('c', '2024-03-07')]), 'a c b'],
    ["somebody else's", check([photo('new', '2024-02-10', 'ben')]), 'a b c'],
    ['a photo among videos', check([fresh], 'VIDEOS'), 'a b c'],
    ['an old one in a short list', check([photo('old', '2001-01-01')]), 'a b c old'],
  ])('%s', (_, told, listed) => {
    expect(idsOf(after(loaded, told).files)).toBe(listed);
  });

  test('a new month is listed, and the cache of everybody gets what the filter leaves out', () => {
    const { MTG, mediaCache } = after(loaded, check([photo('new', '2024-02-10', 'ben')]));
    expect(MTG?.map(({ minTime }) => minTime.slice(0, 7))).toEqual(['2024-03', '2024-02', '2024-01']);
    expect([idsOf(mediaCache.ALL?.all), idsOf(mediaCache.ALL?.me)]).toEqual(['new', 'a b c']);
  });

  test('an old photo waits for its page when the list is long', () => {
    const long = { ...loaded, files: Array.from({ length: 25 }, (_, index) => photo(`${index}`, '2024-03-01')) };
    expect(after(long, check([photo('old', '2001-01-01')]))).toBe(long);
  });

  test('a new name and a new link show', () => {
    const renamed = changes.onFilesUpdated([{ fileID: 'b', file: { ...b, name: 'Lake' } }, { fileID: 'c' }]);
    const linked = request.onSuccess(null, { path: 'share.url', ids: ['a'] });
    expect(after(loaded, renamed, linked).files).toEqual([{ ...a, publiclyShared: true }, { ...b, name: 'Lake' }, c]);
  });
});

test('going on to the files ends select mode', () => {
  showScene('mediaView');
  const state = after(loaded, media.onSelectMode(), action(ROUTER.PUSH, { routeName: 'fileExplorer' }));
  expect(state.isSelectMode).toBe(false);
});
