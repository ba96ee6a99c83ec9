import { describe, expect, test } from 'vitest';
import { actions } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import { albums as initial } from '@/store/state/content/albums';
import { ALBUM_SHARE, ALBUMS } from '@/store/types/content/albums';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { NOTIFICATIONS } from '@/store/types/content/notifications';
import { MEDIA } from '@/store/types/content/timeline';
import { albumShare } from './albumShare';
import { albums as reduce } from './albums';

const { albums, interactions, request } = actions;

const file = (id: string) => ({ id, name: id, mimeType: 'image/jpeg' });
const album = (id: string, more = {}) => ({ id, name: id, count: 3, previewFile: file('cover'), ...more });
const page = (payload: object, meta = {}) => action(MEDIA.GET_MEDIA_ALBUMS_SUCCEEDED, payload, meta);
const filesOf = (id: string, ...ids: string[]) =>
  action(ALBUMS.GET_ALBUM_FILES_SUCCEEDED, { files: ids.map(file), pageToken: 'next' }, { id });
const moreOf = (id: string, pageToken: string, ...ids: string[]) =>
  action(`${ALBUMS.GET_MORE_ALBUM_FILES}_SUCCEEDED`, { files: ids.map(file), pageToken: '' }, { id, pageToken });
const after = (...told: ActionRecord[]) => told.reduce(reduce, initial);
const ids = (list?: readonly { id: string }[] | null) => list?.map(({ id }) => id).join('');

const LISTED = page({ fileGroups: [album('a'), album('b')], pageToken: 'more' }, { isRefresh: true });
const OPEN = [LISTED, albums.onOpenAlbum('a'), filesOf('a', 'x', 'y', 'z')];

test.each([
  ['a further page lists no album twice', page({ fileGroups: [album('b'), album('c')] }, { pageToken: 'more' }), 'abc'],
  ['a refresh keeps what lies below it', page({ fileGroups: [album('c'), album('a')], pageToken: 'new' }), 'cab'],
  ['a refresh without a further page is all there is', page({ fileGroups: [album('c')] }), 'c'],
  ['changes stay in place, and what is not listed waits for its page', page({ add: [album('c'), album('b')] }), 'ab'],
  ['the feed deletes', page({ delete: ['a'] }), 'b'],
  ['a record that is not listed comes first', action(ALBUMS.GET_ALBUM_DATA_SUCCEEDED, album('c'), { id: 'c' }), 'cab'],
  [
    'a deletion that failed brings the album back',
    request.onError(null, { activity: ALBUMS.DELETE_ALBUM, deletedAlbum: album('a') }),
    'ab',
  ],
])('%s', (_, told, listed) => expect(ids(after(LISTED, told).albums)).toBe(listed));

test('a single album takes its place by its age, or waits for its page', () => {
  const made = (id: string, month: number) => album(id, { cTime: `2026-0${month}-01T00:00:00Z` });
  const list = { fileGroups: [made('a', 6), made('c', 4)], pageToken: 'more' };
  const records = [made('b', 5), made('d', 3)].map((each) => action(ALBUMS.GET_ALBUM_DATA_SUCCEEDED, each, each));
  expect(ids(after(page(list), ...records).albums)).toBe('abc');
  expect(ids(after(page({ ...list, pageToken: '' }), ...records).albums)).toBe('abcd');
  const oldestFirst = page({ fileGroups: list.fileGroups.toReversed() }, { order: 'asc' });
  expect(ids(after(oldestFirst, ...records, page({ add: [album('e')] })).albums)).toBe('dcbae');
});

test('news keep the way to the next page, and the albums without a cover', () => {
  const first = page({ fileGroups: [album('a', { previewFile: undefined }), album('b')], pageToken: 'more' });
  const state = after(first, page({ add: [album('b')] }));
  expect([state.pageToken, ids(state.albums)]).toEqual(['more', 'ab']);
});

describe('the open album', () => {
  const renamed = album('a', { name: 'New', files: [file('x')] });
  test.each([
    ['a refresh', page({ fileGroups: [renamed] }, { isRefresh: true }), 'New'],
    ['a refresh that does not reach it', page({ fileGroups: [album('b')] }, { isRefresh: true }), 'a'],
    ['news', page({ add: [renamed] }), 'New'],
    ['the loss of its cover', page({ add: [{ ...renamed, previewFile: undefined }] }), 'New'],
    ['its own record', action(ALBUMS.GET_ALBUM_DATA_SUCCEEDED, renamed, { id: 'a' }), 'New'],
  ])('keeps its files through %s', (_, told, name) => {
    const held = after(...OPEN, told).allAlbums?.a;
    expect([held?.name, ids(held?.files)]).toEqual([name, 'xyz']);
  });

  const link = { id: 'p', fileGroupID: 'b', entity: { id: 'link', type: 'cloudShare' } };
  const ofOther = (activity: string, path?: string) => ({ activity, path, fileGroupID: 'b' });
  test.each([
    action(ALBUMS.GET_ALBUM_DATA_STARTED, undefined, { id: 'b' }),
    action(ALBUMS.GET_ALBUM_DATA_ERRORED, undefined, { id: 'b' }),
    action(ALBUMS.GET_ALBUM_DATA_SUCCEEDED, album('b'), { id: 'b' }),
    action(ALBUMS.GET_ALBUM_FILES_ERRORED, undefined, { id: 'b' }),
    filesOf('b', 'q'),
    moreOf('b', 'next', 'q'),
    albums.onUnavailable('b'),
    request.onSuccess({ fileGroupPerms: [link] }, ofOther(ALBUMS.GET_ALBUM_SHARE_IDS, 'getAlbumShared')),
    request.onSuccess([{ user_id: 'u' }], ofOther(ALBUMS.GET_ALBUM_SHARE_USERS)),
    request.onSuccess({ invitations: [{}] }, ofOther(ALBUMS.GET_ALBUM_ACCESS_REQUESTS)),
  ])('is left alone by $type about another', (told) => {
    const records = { albums: null, allAlbums: null, albumsShares: null };
    expect({ ...after(...OPEN, told), ...records }).toEqual({ ...after(...OPEN), ...records });
  });

  test('takes a further page once, and only for the list that it continues', () => {
    expect(ids(after(...OPEN, moreOf('a', 'next', 'z', 'w')).selectedAlbumFiles)).toBe('xyzw');
    expect(ids(after(...OPEN, moreOf('a', 'older', 'w')).selectedAlbumFiles)).toBe('xyz');
  });

  test('inherits nothing from the one before, nor from a creation that failed', () => {
    const linked = request.onSuccess(null, { activity: ALBUMS.GET_ALBUM_SHARE_LINK, fileGroupID: 'a' });
    const loading = action(ALBUMS.GET_ALBUM_FILES_STARTED, undefined, { id: 'a' });
    const before = [...OPEN, linked, loading, albums.onAlbumCreationError()];
    expect(after(...before, albums.onOpenAlbum('b'))).toMatchObject({
      selectedAlbumFiles: [],
      albumShared: false,
      albumsFilesLoading: false,
      albumCreationErrored: false,
    });
    expect(after(...before, albums.onCreatingAlbumMode(true)).albumCreationErrored).toBe(false);
  });
});

test('links that are about to be removed count until they are, and those that are gone do not', () => {
  const link = { id: 'p', fileGroupID: 'a', entity: { id: 'link', type: 'cloudShare' } };
  const made = request.onSuccess(null, { activity: ALBUMS.GET_ALBUM_SHARE_LINK, fileGroupID: 'a' });
  const found = (...fileGroupPerms: object[]) =>
    request.onSuccess(
      { fileGroupPerms },
      { activity: ALBUMS.GET_ALBUM_SHARE_IDS, path: 'getAlbumSharedId', fileGroupID: 'a' },
    );
  const before = after(...OPEN, made);
  expect(reduce(before, found(link))).toBe(before);
  expect(reduce(before, found()).albumShared).toBe(false);
});

test('an answer that names no album is about the open one, whose people are unknown while they are looked up', () => {
  const told = (activity: string, payload?: object) => request.onSuccess(payload, { activity, path: '' });
  const people = [{ user_id: 'u' }];
  const shared = after(...OPEN, told(ALBUMS.GET_ALBUM_SHARE_USERS, people), told(ALBUMS.GET_ALBUM_SHARE_LINK));
  expect(shared).toMatchObject({ albumSharedWithUsers: people, albumShared: true });
  const asked = [told(ALBUMS.REMOVE_ALBUM_SHARE_LINKS), albums.onGetAlbumShared()].reduce(reduce, shared);
  expect(asked).toMatchObject({ albumSharedWithUsers: null, albumShared: false });
});

test('an addition of files is told by a flag, whichever album is open', () => {
  const adding = { activity: ALBUMS.ADD_FILES_TO_ALBUM, path: 'addFilesToAlbum', albumId: 'b' };
  const begun = after(...OPEN, request.onStart(adding));
  expect(begun.addFilesStarted).toBe(true);
  expect(reduce(begun, request.onError(null, adding)).addFilesStarted).toBe(false);
});

test('a permission that the feed tells again is held once', () => {
  const own = { fileGroupPerm: { id: 'p', fileGroupID: 'a' } };
  const news = request.onSuccess([own], { activity: MEDIA.GET_MEDIA_ALBUMS_SHARES, path: 'mediaAlbumsDelta' });
  expect(after(news, news).albumsShares.a).toHaveLength(1);
});

test('an unread request for access marks its album until that is opened', () => {
  const asking = (fileGroupId: string, read: boolean) => ({
    read,
    payload: { additionalData: { eventType: 'PRIVATE_SHARE_AUTHORIZATION_REQUEST', fileGroupId } },
  });
  const listed = action(NOTIFICATIONS.LISTED, [asking('a', false), asking('b', true), asking('c', false)]);
  expect(after(listed, albums.onOpenAlbum('c')).albumsBreadcrumbs).toEqual({ a: true });
});

test('descriptions, reactions and comments show at once and are taken back when refused', () => {
  const love = interactions.onCreateFileInFileGroupReaction('a', 'y', 'love', 'albumPage', 'me');
  const said = [
    ...OPEN,
    interactions.onSetFileGroupDescription('a', 'Summer'),
    love,
    interactions.onCreateFileGroupReaction('a', 'love', 'activity', 'me'),
    action(INTERACTIONS.DELETE_COMMENT_SUCCEEDED, null, { fileGroupID: 'a' }),
    action(INTERACTIONS.CREATE_COMMENT_SUCCEEDED, null, { fileGroupID: 'a' }),
  ];
  const shown = after(...said).allAlbums?.a;
  expect(shown).toMatchObject({ description: 'Summer', commentsCount: 1 });
  expect(shown?.reactions).toBeUndefined();
  expect(shown?.files?.[1]).toMatchObject({
    myReactions: ['love'],
    reactions: [{ count: 1, entities: [{ id: 'me' }] }],
  });

  const refused = after(
    ...said,
    action(INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_ERRORED, undefined, { fileGroupID: 'a', description: 'Summer' }),
    action(INTERACTIONS.CREATE_FILE_REACTION_ERRORED, undefined, love.payload),
  );
  expect(refused.allAlbums?.a?.description).toBe('');
  expect(refused.selectedAlbumFiles[1]).toMatchObject({ myReactions: [], reactions: [{ count: 0, entities: [] }] });
});

test.each([
  ['one of their requests is answered alone', { requestAccessUrl: 'first' }, ['second', 'third']],
  ['an answer that names only them is for all of them', {}, ['third']],
])('of somebody who has asked twice for an album, %s', (_, named, left) => {
  const requests = { first: 'bo', second: 'bo', third: 'cy' };
  const accessRequestors = Object.entries(requests).map(([requestAccessUrl, requestorId]) => ({
    requestAccessUrl,
    requestorId,
  }));
  const listed = request.onSuccess([{ user_id: 'bo' }], {
    activity: ALBUM_SHARE.GET_USERS_WITH_ACCESS,
    accessRequestors,
  });
  const answered = action(ALBUM_SHARE.ACCESS_REQUEST_SUCCEEDED, {}, { requestorId: 'bo', ...named });
  const { sharedWithUsersInfo } = albumShare(albumShare(undefined, listed), answered);
  expect(sharedWithUsersInfo.accessRequestors.map(({ requestAccessUrl }) => requestAccessUrl)).toEqual(left);
});
