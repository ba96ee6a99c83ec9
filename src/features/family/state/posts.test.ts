import { expect, test } from 'vitest';
import { type ActionRecord, action } from '@/store/actions/action';
import { request } from '@/store/actions/app/requests';
import { interactions } from '@/store/actions/content/interactions';
import { familyTab } from '@/store/state/content/family';
import type { PostRecord } from '@/store/state/content/records';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { FAMILY_TAB } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import type { FeedState } from './feed';
import { posts } from './posts';

/** The post of a day in January, with so many files that are named after it. */
const post = (day: number, files = 1, more: Partial<PostRecord> = {}): PostRecord => ({
  id: String(day),
  name: ' ',
  post: true,
  cTime: new Date(2026, 0, day).toISOString(),
  count: files,
  files: Array.from({ length: files }, (_, at) => ({ id: `${day}.${at}`, name: 'a.jpg', mimeType: 'image/jpeg' })),
  ...more,
});

const LOADED: FeedState = { ...familyTab.posts, posts: [post(9, 2), post(5)], pageToken: 'next', selectedPost: '5' };
const after = (...actions: ActionRecord[]) => actions.reduce(posts, LOADED);
const idsOf = (state: FeedState) => state.posts?.map(({ id }) => id).join(' ');

const answer = (activity: string, payload: unknown, meta?: object) => request.onSuccess(payload, { activity, ...meta });
const page = (fileGroups: PostRecord[], meta?: object) =>
  answer(FAMILY_TAB.GET_POSTS, { fileGroups, pageToken: 'further' }, { postsLimit: 2, ...meta });
const delta = (changed: PostRecord[], remove?: string[]) => {
  const fileGroups = changed.map((fileGroup) => ({ fileGroupID: fileGroup.id, fileGroup }));
  return answer(FAMILY_TAB.GET_POSTS, { fileGroups, remove }, { delta: true });
};

// biome-ignore format: one case a line.
test.each<[string, ActionRecord, string, string]>([
  ['a further page follows', page([post(4)], { pageToken: 'next' }), '9 5 4', 'further'],
  ['the last page says so', answer(FAMILY_TAB.GET_POSTS, { fileGroups: [post(4)] }, { pageToken: 'next' }), '9 5 4', ''],
  ['a repeated post stays in place, one without files leaves', page([post(9, 3), post(5, 0)], { pageToken: 'next' }), '9', 'further'],
  ['a refresh keeps what is loaded below it', page([post(12), post(9)], { isRefresh: true }), '12 9 5', 'next'],
  ['a new post goes first', answer(FAMILY_TAB.GET_POST_DATA, { results: [{ content: post(1) }] }), '1 9 5', 'next'],
  ['one that the feed has told of keeps its place', answer(FAMILY_TAB.GET_POST_DATA, { results: [{ content: post(5, 2) }] }), '9 5', 'next'],
  ['changes enter by their time', delta([post(7), post(12), post(2), post(9, 1, { id: 'twin' })]), '12 9 twin 7 5', 'next'],
  ['a change without files is ignored', delta([post(9, 0)], ['5']), '9', 'next'],
  ['a post goes with its last file', answer(FAMILY_TAB.REMOVE_FILE_FROM_FAMILY_POST, null, { postId: '5', itemId: '5.0' }), '9', 'next'],
  ['a post that comes back empty goes', answer(FAMILY_TAB.POSTS_DATA_REFETCH, { results: [{ content: post(9, 0) }] }), '5', 'next'],
  ['so does one that opens empty', answer(FAMILY_TAB.GET_FAMILY_POST_FILES, {}, { postId: '9', limit: 9 }), '5', 'next'],
])('%s', (_, told, ids, pageToken) => {
  expect([idsOf(after(told)), after(told).pageToken]).toEqual([ids, pageToken]);
});

test.each([
  ['a part of its files', 2, 5],
  ['all of them', 3, 2],
])('a post that opens with %s is counted accordingly', (_, limit, count) => {
  const opened = [
    delta([post(9, 2, { count: 5 })]),
    answer(FAMILY_TAB.GET_FAMILY_POST_FILES, post(9, 2), { postId: '9', limit }),
  ];
  expect(after(...opened).posts?.[0]?.count).toBe(count);
});

test('deleted files leave their posts, and others change nothing', () => {
  const deleted = (...ids: string[]) => after(action(FILES.DELETE_SUCCEEDED, null, { ids }));
  expect(deleted('9.1', '5.0')).toMatchObject({ posts: [{ id: '9', count: 1 }], selectedPost: '' });
  expect(deleted('elsewhere')).toBe(LOADED);
});

test('a post that is being removed goes with the answer, and stays when the box refuses', () => {
  const answered = (answer: ActionRecord) => after(action(FAMILY_TAB.REMOVE_MEMORY, '5'), answer);
  const removal = { activity: FAMILY_TAB.REMOVE_MEMORY, path: FAMILY_TAB.REMOVE_MEMORY };
  expect(answered(request.onSuccess(null, removal))).toMatchObject({ posts: [{ id: '9' }], deletingPost: '' });
  expect(answered(request.onError(null, removal))).toEqual({ ...LOADED, deletingPost: '5' });
});

test('who was to leave the box is listed again when that fails', () => {
  const user = { userId: 'u', status: 'APPROVED' };
  const removal = request.onError(null, { activity: SETTINGS.USER_REMOVED_FROM_DEVICE, name: 'Uma' });
  const state = after(action(SETTINGS.REMOVE_USER_FROM_DEVICE, user), removal);
  expect(state).toMatchObject({ deviceUsersArray: [{ user_id: 'u' }], userToRemoveFromDevice: null });
});

test('a restart shows the newest stored page, and no empty feed', () => {
  const restored = (stored: PostRecord[]) =>
    after(action(REHYDRATE.DONE, { familyTab: { posts: { ...LOADED, posts: stored } } }));
  const many = Array.from({ length: 25 }, (_, day) => post(day));
  expect(restored(many)).toMatchObject({ posts: many.slice(0, 20), pageToken: null });
  expect(restored([]).posts).toBeNull();
  const leaving = { id: 'x', name: 'a.jpg', mimeType: 'image/jpeg', isBeingDeleted: true };
  expect(restored([post(1, 0, { files: [leaving] })]).posts?.[0]?.files?.[0]?.isBeingDeleted).toBeUndefined();
});

test('a description can be cleared, and comes back when the box refuses', () => {
  const answer = (type: string, description: string) => action(type, null, { fileGroupID: '9', description });
  const described = [
    interactions.onSetFileGroupDescription('9', 'Summer'),
    answer(INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_SUCCEEDED, 'Summer'),
    interactions.onSetFileGroupDescription('9', ''),
  ];
  const refused = answer(INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_ERRORED, '');
  expect(after(...described).posts?.[0]?.description).toBe('');
  expect(after(...described, refused).posts?.[0]?.description).toBe('Summer');
  expect(after(interactions.onSetFileDescription('5.0', 'Mine')).posts?.[1]?.files?.[0]?.description).toBe('Mine');
});

test('a like changes its post alone, only from the feed, and is taken back when refused', () => {
  const like = interactions.onCreateFileGroupReaction('9', 'love', 'activity', 'me');
  const [liked, other] = after(like).posts ?? [];
  expect(liked).toMatchObject({ myReactions: ['love'], reactions: [{ count: 1, entities: [{ id: 'me' }] }] });
  expect(other).toBe(LOADED.posts?.[1]);
  expect(after(interactions.onCreateFileGroupReaction('9', 'love', 'albumPage', 'me'))).toBe(LOADED);
  const refused = action(INTERACTIONS.CREATE_FILE_GROUP_REACTION_ERRORED, null, like.payload);
  expect(after(like, refused).posts?.[0]).toMatchObject({ myReactions: [], reactions: [{ count: 0 }] });
});

test('a press counts also where the box names only some of those who like a post, and a refusal what still stands', () => {
  const reactions = [{ name: 'love', count: 40, entities: [{ id: 'other', type: 'user' as const }] }];
  const like = interactions.onCreateFileGroupReaction('9', 'love', 'activity', 'me');
  const dislike = interactions.onDeleteFileGroupReaction('9', 'love', 'activity', 'me');
  const refused = (type: string) => action(type, null, like.payload);
  const countAfter = (...told: ActionRecord[]) =>
    after(delta([post(9, 2, { reactions })]), ...told).posts?.[0]?.reactions?.[0]?.count;
  expect([countAfter(dislike), countAfter(like, like)]).toEqual([39, 42]);
  expect(countAfter(like, dislike, refused(INTERACTIONS.CREATE_FILE_GROUP_REACTION_ERRORED))).toBe(40);
  expect(countAfter(like, dislike, like, refused(INTERACTIONS.DELETE_FILE_GROUP_REACTION_ERRORED))).toBe(41);
});

test('comments are counted for a post or its file, and a link marks the file', () => {
  const ofFile = { fileGroupID: '9', fileID: '9.1' };
  const state = after(
    action(INTERACTIONS.CREATE_COMMENT_SUCCEEDED, null, { fileGroupID: '9' }),
    action(INTERACTIONS.GET_COMMENTS_SUCCEEDED, { comments: [] }, { fileGroupID: '9' }),
    action(INTERACTIONS.GET_COMMENTS_SUCCEEDED, { comments: [{ id: 'a' }, { id: 'b' }, { id: 'c' }] }, ofFile),
    action(INTERACTIONS.DELETE_COMMENT_SUCCEEDED, null, ofFile),
    answer(UI.GET_LINK_PRESSED, null, { path: 'share.url', fileGroupId: '9', ids: ['9.0'] }),
  );
  expect(state.posts?.[0]).toMatchObject({ commentsCount: 0, files: [{ publiclyShared: true }, { commentsCount: 2 }] });
});
