// The pages of the feed, and what an empty one depends on.
import { all, call, join, put, select } from 'typed-redux-saga';
import { POST_FILE_LIMIT, POSTS_LIMIT } from '@/config/constants';
import { readWithOwn, withOwnInGroups } from '@/features/interactions/workflows/own';
import { getGetFamilyPosts } from '@/net/bound';
import { keyValue } from '@/platform/key-value';
import { familyTab } from '@/store/actions/content/family';
import { createChanges, createPages, readPages } from '@/store/lists/pages';
import type { Ask, Item } from '@/store/lists/rules';
import { memory } from '@/store/memory';
import { hasSucceeded } from '@/store/requests/outcomes';
import { isJsonString } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentDeviceID,
  getDeviceOwnerAccess,
  getFamilyPostsSelector,
  getFamilyTabPageToken,
  getIsOnline,
  getPostsCreatorsInfo,
  getPostUploadsCount,
  getUploadingPostIds,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { FAMILY_TAB } from '@/store/types/content/family';
import { isFilled } from '../state/feed';
import { auth0DeviceUserDataFamilyTab, getInvitationsList, getUsersByDeviceFamilyTab } from './members';

export const PAGE_PATH = 'familyTabPagination';
export const REFRESH_PATH = 'familyTabPagination.refresh';

interface Load {
  readonly isRefresh?: boolean;
  /** The person has pulled the list, which then stays in view. */
  readonly isManualRefresh?: boolean;
  /** The change feed cannot tell what has changed, which may lie anywhere in what is loaded. */
  readonly isRefreshUnderTheHood?: boolean;
  readonly uploadsCount?: number;
}

const FEED = 'feed';

/** Posts that are made while the feed is read. */
export const postings = createChanges();

/** Among so many of the newest posts a refresh looks for those that are loaded. Without any of them the feed begins anew. */
const MOST_NEW = 3 * POSTS_LIMIT;

/** The feed was read to its end, and no news of a removal has come since. */
const hasJustEnded = memory(() => false);

/** Stored posts have no token by which they would go on, so they are read again with what follows. */
function getAsk(state: RootState, wanted: Ask, isRefresh: boolean): Ask {
  const isStored = getFamilyTabPageToken(state) === null;
  if (isRefresh || !isStored) return wanted;
  return { ...wanted, reach: (getFamilyPostsSelector(state)?.length ?? 0) + 1 };
}

/** Whoever reads further down, or has opened a post, would lose their place in a list that does not reach down to it. */
function reachingTo(loaded: readonly Item[]) {
  const known = new Set(loaded.map(({ id }) => id));
  return (posts: readonly Item[], hasFailed = false) =>
    hasFailed || known.size === 0 || posts.length >= MOST_NEW || posts.some(({ id }) => known.has(id));
}

/** Tells how many posts have come. A page that is kept from being asked for counts as one without an answer. */
function* loadPosts(_: string, wanted: Ask, { isRefresh = false, isManualRefresh, uploadsCount }: Load) {
  if (!(yield* select(getCurrentDeviceID)) || !(yield* select(getIsOnline))) return false;
  const activity = FAMILY_TAB.GET_POSTS;
  const ask = yield* select(getAsk, wanted, isRefresh);
  const isEnough = isRefresh ? reachingTo((yield* select(getFamilyPostsSelector)) ?? []) : undefined;
  const getFamilyPosts = yield* select(getGetFamilyPosts);
  const meta = {
    ...ask,
    activity,
    path: isManualRefresh ? REFRESH_PATH : PAGE_PATH,
    isRefresh,
    postsLimit: POSTS_LIMIT,
    uploadsCount: uploadsCount ?? (yield* select(getPostUploadsCount)),
    cards: yield* select(getUploadingPostIds),
  };
  const readPage = (pageToken = '') =>
    readWithOwn(() => getFamilyPosts(POSTS_LIMIT, POST_FILE_LIMIT, pageToken, activity), withOwnInGroups);
  const read = () => postings.readSettled(() => readPages('fileGroups', ask, readPage, isEnough));
  const outcome = yield* requestSequence([read], meta);
  if (ask.pageToken && hasSucceeded(outcome) && !outcome.payload.pageToken) hasJustEnded.current = true;
  return hasSucceeded(outcome) && outcome.payload.fileGroups.filter(isFilled).length;
}

const pages = createPages<Load>({
  // A card stands for a post that the box counts already.
  heldBy: ({ familyTab: { posts } }) => ({
    items: posts.posts ? [...(posts.uploadingPosts ?? []), ...posts.posts] : undefined,
    pageToken: posts.posts && posts.pageToken,
  }),
  load: loadPosts,
  isCounted: true,
});

export const getFamilyPostsPage = () => pages.next(FEED);

/** The post may have gone before the last page was read. Then that page lacks the one that had moved up from it. */
export function* onRemovalTold() {
  if (!hasJustEnded.current) return;
  hasJustEnded.current = false;
  yield* join(yield* pages.again(FEED, { isRefresh: true }));
  // With that one back, the last of them may lie on a page more.
  yield* getFamilyPostsPage();
}

const getFirstTimeKey = (state: RootState) => `FTFPassedForPair::${getCurrentDeviceID(state)}::${getUserId(state)}`;

function* readFTFPassed() {
  const key = yield* select(getFirstTimeKey);
  const stored = yield* call(() => keyValue.get(key).catch(() => null));
  yield* put(familyTab.onGetFTFPassed(isJsonString(stored ?? '') === true));
}

export function* setFTFPassed() {
  const key = yield* select(getFirstTimeKey);
  yield* call(() => keyValue.set(key, JSON.stringify(true)).catch(() => {}));
  yield* readFTFPassed();
}

/** Loads the first page, and then all that decides what an empty feed shows. */
export function* initFamilyTab({ payload }: { readonly payload: Load }) {
  if (!(yield* select(getIsOnline))) return;
  const read = payload.isRefreshUnderTheHood ? pages.again : pages.refresh;
  if (!(yield* join(yield* read(FEED, { ...payload, isRefresh: true })))) return;

  yield* readFTFPassed();
  const isOwner = yield* select(getDeviceOwnerAccess);
  yield* all([call(getUsersByDeviceFamilyTab, true), ...(isOwner ? [call(getInvitationsList, true)] : [])]);
}

/** Reads the accounts of those who made the loaded posts and are not known yet, such as somebody who has just joined. */
export function* onGotFamilyPosts() {
  const known = yield* select(getPostsCreatorsInfo);
  const creators = ((yield* select(getFamilyPostsSelector)) ?? []).flatMap(
    ({ creatorEntity }) => creatorEntity?.id || [],
  );
  const unknown = [...new Set(creators)].filter((id) => !known[id]);
  yield* auth0DeviceUserDataFamilyTab(unknown, { isCreatorsLookUp: true });
}
