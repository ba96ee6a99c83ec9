// How pages, single posts and the box's changes enter the list of posts. A post that is not concerned stays the same record.
import type { RequestMeta } from '@/store/actions/app/requests';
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

const placeOf = (posts: readonly PostRecord[], { id, fileGroupID }: Entry) =>
  posts.findIndex((post) => post.id === (id ?? fileGroupID));

const timeOf = ({ cTime = '' }: PostRecord) => Date.parse(cTime);

function putChanged(posts: PostRecord[], entry: Entry) {
  const post = entry.fileGroup;
  if (!post?.count) return;
  const place = placeOf(posts, entry);
  if (place >= 0) return void posts.splice(place, 1, post);
  const older = posts.findIndex((each) => timeOf(each) < timeOf(post));
  posts.splice(older < 0 ? posts.length : older, 0, post);
}

function putFetched(posts: PostRecord[], entry: Entry, isNew: boolean) {
  const place = placeOf(posts, entry);
  if (!entry.files?.length) return void (place >= 0 && posts.splice(place, 1));
  const post = { ...entry, count: Math.max(entry.count ?? 0, entry.files.length) } as PostRecord;
  if (place >= 0) posts[place] = post;
  else if (isNew) posts.unshift(post);
  else posts.push(post);
}

export function mergePage(state: FeedState, page: Page, meta: RequestMeta): FeedState {
  const single = page.results?.[0]?.content;
  const entries = page.fileGroups ?? (single ? [single] : []);
  const isSingle = meta.activity === FAMILY_TAB.GET_POST_DATA;

  const merged = meta.isRefresh ? [] : [...(state.posts ?? [])];
  for (const entry of entries) {
    if (meta.delta) putChanged(merged, entry);
    else putFetched(merged, entry, isSingle);
  }

  // While its files are on their way, the card made on the phone stands in for the box's half-filled post.
  const uploadingPosts = meta.uploadsCount && state.uploadingPosts?.length ? state.uploadingPosts : null;
  const leftOut = new Set([...(page.remove ?? []), ...(uploadingPosts ?? []).map(({ id }) => id)]);
  const nextPage = entries.length === meta.postsLimit ? (page.pageToken ?? '') : '';
  return {
    ...state,
    posts: merged.filter(({ id }) => !leftOut.has(id)),
    uploadingPosts,
    errored: false,
    pageToken: meta.delta || isSingle ? state.pageToken : nextPage,
  };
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
  return { ...state, posts: state.posts.map((post) => fresh.get(post.id) ?? post).filter(hasFiles) };
}
