// What the family's page shows.
import { createSelector } from 'reselect';
import { IS_OFFLINE_ENABLED } from '@/config/flags';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { OptimisticPostRecord } from '@/store/state/content/family';
import type { PostRecord } from '@/store/state/content/records';
import { withoutFiles } from '../state/feed';
import { PAGE_PATH, REFRESH_PATH } from '../workflows/paging';

export type ShownPost = PostRecord | OptimisticPostRecord;

export const isUploaded = (post: ShownPost): post is PostRecord => !('uploading' in post);

/** What is on its way out of a post is out of sight, and so is a post that it leaves empty. */
function withoutLeaving(post: PostRecord) {
  const leaving = post.files?.filter(({ isBeingDeleted }) => isBeingDeleted) ?? [];
  const rest = withoutFiles(post, new Set(leaving.map(({ id }) => id)));
  return leaving.length > 0 && !rest.count ? [] : rest;
}

const getRemovals = (state: RootState) => state.familyTab.posts.removals;

export const getShownPosts = createSelector(
  [select.getFamilyUploadingPosts, select.getFamilyPostsSelector, getRemovals],
  (uploading, posts, removals): readonly ShownPost[] => [
    ...((posts && uploading) ?? []),
    ...(posts ?? []).filter(({ id }) => !(id in removals)).flatMap(withoutLeaving),
  ],
);

/** The post whose description and comments are open. */
export const getTalkedOfPost = (state: RootState) =>
  select.getFamilyPostsSelector(state)?.find(({ id }) => id === select.getActiveFileGroupID(state));

export const getIsLoadingPage = (state: RootState) => !!select.getOnGoingRequests(state)[PAGE_PATH];
export const getIsRefreshingFeed = (state: RootState) => !!select.getOnGoingRequests(state)[REFRESH_PATH];

const BUSY = [select.getIsDeviceRebootingSelector, select.getIsDeviceShuttingDown, select.getIsDbRecovering];

/** Why the box cannot serve the feed; nothing while it can. On iOS, loaded posts stay without a network. */
export function getFeedTrouble(state: RootState) {
  if (select.getIsDeviceMigrating(state)) return 'migrating';
  if (IS_OFFLINE_ENABLED && select.getIsCutOff(state) && getShownPosts(state).length > 0) return undefined;
  if (select.getIsOffline(state) || select.getIsKeptOut(state)) return 'offline';
  const isOff = select.getIsBoxOff(state);
  if (BUSY.some((isBusy) => isBusy(state)) && (!isOff || IS_OFFLINE_ENABLED)) return 'offline';
  return isOff ? 'unreachable' : undefined;
}

export function getFeedContent(state: RootState) {
  if (getShownPosts(state).length > 0) return 'posts';
  if (getIsLoadingPage(state)) return 'loading';
  if (select.getFamilyTabErrored(state)) return 'errored';
  if (!select.getFamilyPostsSelector(state)) return 'loading';

  const users = select.getFamilyTabDeviceUsersCount(state);
  const hasCompany = (users ?? 0) > 1 || select.getFamilyTabInvitesCount(state) > 0;
  if (hasCompany || select.getIsFTFPassed(state) || !select.getDeviceOwnerAccess(state)) return 'empty';
  // Whether an owner without posts is alone decides what they see.
  if (users === null) return 'errored';
  return users === 1 ? 'firstTime' : 'loading';
}

/** The box has not told what is new, though the posts that the phone had stored may be on show. */
export const getIsFeedToRetry = (state: RootState) =>
  getFeedContent(state) === 'errored' ||
  (select.getFamilyTabErrored(state) && select.getFamilyTabPageToken(state) === null && !getIsLoadingPage(state));
