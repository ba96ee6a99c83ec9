// What the family's page shows.
import { createSelector } from 'reselect';
import { IS_OFFLINE_ENABLED } from '@/config/flags';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { OptimisticPostRecord } from '@/store/state/content/family';
import type { PostRecord } from '@/store/state/content/records';
import { PAGE_PATH, REFRESH_PATH } from '../workflows/paging';

export type ShownPost = PostRecord | OptimisticPostRecord;

export const isUploaded = (post: ShownPost): post is PostRecord => !('uploading' in post);

const NO_POSTS: readonly ShownPost[] = [];

export const getShownPosts = createSelector(
  [select.getFamilyUploadingPosts, select.getFamilyPostsSelector],
  (uploading, posts): readonly ShownPost[] => (uploading && posts ? [...uploading, ...posts] : (posts ?? NO_POSTS)),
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
  if (select.getIsOffline(state)) return IS_OFFLINE_ENABLED && getShownPosts(state).length > 0 ? undefined : 'offline';
  if (select.getIsKeptOut(state)) return 'offline';
  const isConnected = select.getDeviceCloudConnectedStatus(state);
  if (BUSY.some((isBusy) => isBusy(state)) && (isConnected || IS_OFFLINE_ENABLED)) return 'offline';
  return isConnected ? undefined : 'unreachable';
}

/** Nothing while an owner without posts waits to learn whether they are alone. */
export function getFeedContent(state: RootState) {
  const isLoadingPage = getIsLoadingPage(state);
  if (select.getFamilyTabErrored(state)) return isLoadingPage ? 'loading' : 'errored';
  if (getShownPosts(state).length > 0) return 'posts';
  if (isLoadingPage || !select.getFamilyPostsSelector(state)) return 'loading';

  const users = select.getFamilyTabDeviceUsersCount(state);
  const hasCompany = users > 1 || select.getFamilyTabInvitesCount(state) > 0;
  if (hasCompany || select.getIsFTFPassed(state) || !select.getDeviceOwnerAccess(state)) return 'empty';
  return users === 1 ? 'firstTime' : undefined;
}
