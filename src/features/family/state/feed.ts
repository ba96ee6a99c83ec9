// How pages, single posts and the box's changes enter the list of posts. A post that is not concerned stays the same record.
import { refuseDescription } from '@/features/interactions/talk';
import type { RequestMeta } from '@/store/actions/app/requests';
import { type Ask, allPlaced, joined } from '@/store/lists/rules';
import { getObjectKey } from '@/store/selectors';
import type { FamilyTabState } from '@/store/state/content/family';
import type { FileRecord, PostRecord } from '@/store/state/content/records';
import { FAMILY_TAB } from '@/store/types/content/family';

export type FeedState = FamilyTabState['posts'];

/** A post, or an entry of the change feed that holds one. */
type Entry = Partial<PostRecord> & { readonly fileGroupID?: string; readonly fileGroup?: PostRecord };

export interface Fetched {
  readonly results?: readonly { readonly content?: Entry }[];
}

export interface Page extends Fetched {
  readonly fileGroups?: readonly Entry[];
  readonly pageToken?: string;
  readonly remove?: readonly string[];
}

const idOf = ({ id, fileGroupID }: Entry) => id ?? fileGroupID;
const isNewer = (a: PostRecord, b: PostRecord) => Date.parse(a.cTime ?? '') > Date.parse(b.cTime ?? '');
/** A post without files never shows. */
export const isFilled = ({ files }: Entry) => !!files?.length;

const counted = (entry: Entry): PostRecord => {
  const post = entry as PostRecord;
  return { ...post, count: Math.max(post.count ?? 0, post.files?.length ?? 0) };
};

/** Changed posts keep their places. New ones go where their time belongs, as far as the feed is loaded. */
function withChanged(posts: readonly PostRecord[], entries: readonly Entry[], pageToken: FeedState['pageToken']) {
  const fresh = entries.flatMap(({ fileGroup }) => (fileGroup?.count ? fileGroup : []));
  const changed = new Map(fresh.map((post) => [post.id, post]));
  const known = posts.map((post) => {
    const record = changed.get(post.id) ?? post;
    changed.delete(post.id);
    return record;
  });
  return allPlaced(known, [...changed.values()], isNewer, { below: pageToken !== '' });
}

/** Stands for the token that posts are stored without. */
const STORED = 'stored';

/** Stored posts stay below the first page, where somebody may be reading, until the feed is read on. */
function withPage(state: FeedState, page: Page, entries: readonly Entry[], ask: Ask): FeedState {
  const empty = new Set(entries.filter((entry) => !isFilled(entry)).map(idOf));
  const held = state.posts ? { items: state.posts, pageToken: state.pageToken ?? STORED } : undefined;
  const fresh = { items: entries.filter(isFilled).map(counted), pageToken: page.pageToken ?? '' };
  const { items, pageToken = '' } = joined(held, fresh, ask);
  const posts = items.filter(({ id }) => !empty.has(id));
  return { ...state, posts, pageToken: pageToken === STORED ? null : pageToken, errored: false };
}

/** How things stood when the box was asked. */
interface Asked extends RequestMeta, Ask {
  readonly uploadsCount?: number;
  /** The posts whose cards were on show. */
  readonly cards?: readonly string[];
}

/** One post that was just made, or that is empty after all. The change feed may have told of it already. */
function withSingle(state: FeedState, post: Entry): FeedState {
  const fresh = isFilled(post) ? counted(post) : undefined;
  const isKnown = state.posts?.some(({ id }) => id === idOf(post));
  if (isKnown || !fresh) return changePost(state, idOf(post), () => fresh);
  return { ...state, posts: [fresh, ...(state.posts ?? [])] };
}

/** Only a page makes a feed of nothing. A single post or the change feed adds to one that is loaded. */
function withEntries(state: FeedState, page: Page, meta: Asked): FeedState {
  const { fileGroups = [], results } = page;
  if (!meta.delta && meta.activity !== FAMILY_TAB.GET_POST_DATA) return withPage(state, page, fileGroups, meta);
  if (!state.posts) return state;
  if (meta.delta) return { ...state, posts: withChanged(state.posts, fileGroups, state.pageToken) };
  const single = results?.[0]?.content;
  return single ? withSingle(state, single) : state;
}

/**
 * While its files are on their way, the card made on the phone stands in for the box's half-filled post. So does that of a
 * post which was begun after the box had been asked.
 */
function withWaitingCards(state: FeedState, { uploadsCount, cards }: Asked): FeedState {
  const waiting = state.uploadingPosts?.filter(({ id }) => uploadsCount || (cards && !cards.includes(id))) ?? [];
  const ids = new Set(waiting.map(({ id }) => id));
  const posts = state.posts?.filter(({ id }) => !ids.has(id)) ?? null;
  return { ...state, posts, uploadingPosts: waiting.length > 0 ? waiting : null };
}

/** A page of the feed, one post that was just made, or what the change feed tells. */
export function mergePage(state: FeedState, page: Page, meta: Asked): FeedState {
  const gone = new Set(page.remove);
  const merged = withEntries(state, page, meta);
  const left = { ...merged, posts: merged.posts?.filter(({ id }) => !gone.has(id)) ?? null };
  return withRestOfOpenPost(withWaitingCards(left, meta), state);
}

/**
 * The viewer has read all files of its post, and a page brings only the first of them. Which of the others somebody may
 * have removed it does not tell, so all of them stay until the viewer closes.
 */
function withRestOfOpenPost(state: FeedState, before: FeedState): FeedState {
  const known = before.posts?.find(({ id }) => id === before.selectedPost)?.files ?? [];
  return changePost(state, before.selectedPost, (post) => {
    const { files = [], count = 0 } = post;
    const told = new Set(files.map(({ id }) => id));
    const rest = known.slice(known.findLastIndex(({ id }) => told.has(id)) + 1);
    return rest.length > 0 && files.length < count ? { ...post, files: [...files, ...rest] } : post;
  });
}

/** A change that gives nothing takes the post out of the list. */
export function changePost(state: FeedState, id: unknown, change: (post: PostRecord) => PostRecord | undefined) {
  if (!state.posts?.some((post) => post.id === id)) return state;
  return { ...state, posts: state.posts.flatMap((post) => (post.id === id ? (change(post) ?? []) : post)) };
}

export function changeFile(
  state: FeedState,
  postId: unknown,
  fileId: unknown,
  change: (file: FileRecord) => Partial<FileRecord>,
) {
  return changePost(state, postId, (post) => {
    if (!post.files?.some(({ id }) => id === fileId)) return post;
    return { ...post, files: post.files.map((file) => (file.id === fileId ? { ...file, ...change(file) } : file)) };
  });
}

export function withoutFiles(post: PostRecord, ids: ReadonlySet<unknown>): PostRecord {
  const { files: before = [], count = 0 } = post;
  const files = before.filter(({ id }) => !ids.has(id));
  return files.length === before.length ? post : { ...post, files, count: count - (before.length - files.length) };
}

/** Without `hasGone` the box has refused the removal. */
export function withRemoval(state: FeedState, postId: unknown, fileId: unknown, hasGone?: boolean): FeedState {
  const key = getObjectKey(postId as string, fileId as string) ?? '';
  const { [key]: _, ...others } = state.removals;
  return { ...state, removals: hasGone === undefined ? others : { ...others, [key]: hasGone } };
}

/** What was asked for before a removal still holds what has gone. A post goes with its last photo, loaded or not. */
export function withoutRemoved(state: FeedState): FeedState {
  const { posts, removals } = state;
  if (!posts || Object.keys(removals).length === 0) return state;
  const left = posts.flatMap((post) => {
    if (removals[post.id]) return [];
    const removalOf = (file: FileRecord) => removals[getObjectKey(post.id, file.id) ?? ''];
    const gone = post.files?.filter(removalOf) ?? [];
    const rest = withoutFiles(post, new Set(gone.map(({ id }) => id)));
    if (gone.length > 0 && !hasFiles(rest)) return [];
    const isToLeave = (file: FileRecord) => !file.isBeingDeleted && removalOf(file) === false;
    if (!rest.files?.some(isToLeave)) return rest;
    return { ...rest, files: rest.files.map((file) => (isToLeave(file) ? { ...file, isBeingDeleted: true } : file)) };
  });
  return left.length === posts.length && left.every((post, at) => post === posts[at])
    ? state
    : { ...state, posts: left };
}

const withoutNewDescription = <Item extends FileRecord | PostRecord>(item: Item): Item =>
  item.previousDescription === undefined ? item : { ...item, ...refuseDescription(item.description)(item) };

/** Of what was on its way out of a post, or to the box, when the app ended, nobody knows whether it has arrived. */
export const asLastKnown = (post: PostRecord): PostRecord => ({
  ...withoutNewDescription(post),
  files: post.files?.map(({ isBeingDeleted: _, ...file }) => withoutNewDescription(file)),
});

const hasFiles = ({ count = 0 }: PostRecord) => count > 0;

export function withDeletedFiles(state: FeedState, ids: readonly string[]): FeedState {
  const gone = new Set(ids);
  const thinned = state.posts?.map((post) => withoutFiles(post, gone));
  if (!thinned?.some((post, index) => post !== state.posts?.[index])) return state;
  const isSelectedGone = thinned.some((post) => post.id === state.selectedPost && !hasFiles(post));
  return { ...state, posts: thinned.filter(hasFiles), selectedPost: isSelectedGone ? '' : state.selectedPost };
}

export function withRefetched(state: FeedState, { results }: Fetched): FeedState {
  if (!results || !state.posts) return state;
  const fresh = new Map(results.map(({ content }) => [content?.id, content as PostRecord]));
  const posts = state.posts.map((post) => fresh.get(post.id) ?? post).filter(hasFiles);
  return withRestOfOpenPost({ ...state, posts }, state);
}
