// The pages of the feed. Each is asked for once, and a refresh cancels those under way.
import type { Task } from 'redux-saga';
import { all, call, cancel, fork, join, put, select } from 'typed-redux-saga';
import { POST_FILE_LIMIT, POSTS_LIMIT } from '@/config/constants';
import { getGetFamilyPosts } from '@/net/bound';
import { isTokenExpired } from '@/net/http';
import { keyValue } from '@/platform/key-value';
import { familyTab } from '@/store/actions/content/family';
import { memory } from '@/store/memory';
import { isJsonString } from '@/store/requests/request';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentDeviceID,
  getDeviceOwnerAccess,
  getFamilyTabPageToken,
  getFDHeaderUsers,
  getIsOnline,
  getUploads,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { REQUEST } from '@/store/types/app/requests';
import { FAMILY_TAB } from '@/store/types/content/family';
import type { Page } from '../state/feed';
import { auth0DeviceUserDataFamilyTab, getInvitationsList, getUsersByDeviceFamilyTab } from './members';

export const PAGE_PATH = 'familyTabPagination';
export const REFRESH_PATH = 'familyTabPagination.refresh';

interface Load {
  readonly isRefresh?: boolean;
  /** The person has pulled the list, which then stays in view. */
  readonly isManualRefresh?: boolean;
  readonly uploadsCount?: number;
}

const pages = memory(() => ({ askedTokens: new Set<string>(), tasks: [] as Task[] }));

function* cancelGetPostsTasks() {
  const { tasks } = pages.current;
  pages.forget();
  yield* cancel(tasks);
}

/** Gives the task of the request, if one was started. */
export function* getFamilyPostsPage({ isRefresh = false, isManualRefresh, uploadsCount }: Load = {}) {
  if (isTokenExpired() || !(yield* select(getCurrentDeviceID))) return undefined;
  const pageToken = isRefresh ? '' : yield* select(getFamilyTabPageToken);
  const { askedTokens, tasks } = pages.current;
  if (!isRefresh && askedTokens.has(pageToken)) return undefined;
  // After the last page the token is empty again, and must not bring the first one a second time.
  askedTokens.add('').add(pageToken);

  const activity = FAMILY_TAB.GET_POSTS;
  const getFamilyPosts = yield* select(getGetFamilyPosts);
  const meta = {
    activity,
    path: isManualRefresh ? REFRESH_PATH : PAGE_PATH,
    isRefresh,
    postsLimit: POSTS_LIMIT,
    uploadsCount: uploadsCount ?? (yield* select(getUploads)).size,
  };
  const task = yield* fork(function* () {
    return yield* requestSequence([getFamilyPosts, POSTS_LIMIT, POST_FILE_LIMIT, pageToken, activity], meta);
  });
  tasks.push(task);
  return task;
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
  yield* cancelGetPostsTasks();
  if (!(yield* select(getIsOnline))) return;
  const task = yield* getFamilyPostsPage(payload);
  if (!task || (yield* join(task)).type !== REQUEST.SUCCEEDED) return;

  yield* readFTFPassed();
  const isOwner = yield* select(getDeviceOwnerAccess);
  yield* all([call(getUsersByDeviceFamilyTab, true), ...(isOwner ? [call(getInvitationsList, true)] : [])]);
}

/** Reads the accounts of the creators that are not known yet. */
export function* onGotFamilyPosts({ payload }: { readonly payload?: Page }) {
  const known = new Set((yield* select(getFDHeaderUsers)).map(({ user_id }) => user_id));
  const creators = (payload?.fileGroups ?? []).flatMap((post) => (post.files?.length && post.creatorEntity?.id) || []);
  const unknown = [...new Set(creators)].filter((id) => !known.has(id));
  yield* auth0DeviceUserDataFamilyTab(unknown, { isCreatorsLookUp: true });
}
