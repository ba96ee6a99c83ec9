// Lists folders page by page. At most one listing of a folder is under way.
import type { Task } from 'redux-saga';
import { cancel, fork, put, select } from 'typed-redux-saga';
import { ROOT_FOLDER } from '@/config/constants';
import * as box from '@/net/bound';
import { action } from '@/store/actions/action';
import { memory } from '@/store/memory';
import { request } from '@/store/requests/request';
import {
  getIsMultiSortAvailable,
  getListingLimit,
  getMultiSortOrderByOnFileExplorer,
  getMultiSortOrderOnFileExplorer,
  getRootFolderId,
  isDescriptionsAvailable,
  isDocumentFieldAvailable,
  isPrivateShareAvailable,
  isTaggingAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { FILES } from '@/store/types/content/files';
import { guarded, isTaskRunning } from '@/store/workflows/watch';
import { folderListed } from '../state/requests';

/** The first page of the root is asked for during the start, so it is kept small. */
const ROOT_LIMIT = 50;

interface NextPage {
  /** Empty once the last page has come. */
  readonly pageToken: string;
  /** A list that was begun before the box was known to sort goes on unsorted, or its pages would not fit together. */
  readonly isSorted: boolean;
}

const nextPageTokens = memory(() => new Map<string, NextPage>());
const folderListingTasks = memory(() => new Map<string, Task>());

interface ListingOptions {
  readonly folderId: string;
  readonly pageToken?: string;
  /** The reply replaces the folder's list. */
  readonly isRefresh?: boolean;
  readonly isSharedByMe?: boolean;
  readonly isManualRefresh?: boolean;
  readonly isRefreshUnderTheHood?: boolean;
}

export type FolderOptions = Partial<Omit<ListingOptions, 'pageToken' | 'isRefresh'>>;

export const statusPathOf = (folderId: string) => `fileExplorer.folders.${folderId}`;

/** Screens choose their spinner by the end of a request's path. */
export function spinnerOf({ isManualRefresh, pageToken, isRefreshUnderTheHood }: Partial<ListingOptions>) {
  if (isManualRefresh) return '.refresh';
  if (pageToken) return '.pagination';
  return isRefreshUnderTheHood ? '.refreshUnderTheHood' : '';
}

export const getSortOrder = (state: RootState, isSorted: boolean) =>
  [
    isSorted ? getMultiSortOrderOnFileExplorer(state) : undefined,
    isSorted ? getMultiSortOrderByOnFileExplorer(state) : undefined,
  ] as const;

/** The order and the fields that this box can be asked for. */
function getWishes(state: RootState, isSorted: boolean) {
  return [
    ...getSortOrder(state, isSorted),
    isTaggingAvailable(state),
    isPrivateShareAvailable(state),
    isDescriptionsAvailable(state),
    isDocumentFieldAvailable(state),
  ] as const;
}

export function* pullFiles(options: ListingOptions) {
  const { folderId, pageToken, isRefresh, isSharedByMe } = options;
  const isRoot = folderId === ROOT_FOLDER;
  const searchFiles = yield* select(box.getSearchFiles);
  const begun = pageToken ? nextPageTokens.current.get(folderId) : undefined;
  const isSorted = begun?.isSorted ?? !!(yield* select(getIsMultiSortAvailable));
  const wishes = yield* select(getWishes, isSorted);
  const limit = isRoot ? ROOT_LIMIT : getListingLimit();
  const msgid = `FILE_EXPLORER_MULTIPLE_FILE${isRefresh ? '' : '_NOT'}_REFRESHING`;
  const rootId = isRoot ? yield* select(getRootFolderId) : undefined;
  const path = statusPathOf(folderId) + spinnerOf(options);
  const meta = { folderId, rootId, path, pageToken, isRefresh, isSharedByMe };
  const list = () => searchFiles(folderId, undefined, limit, pageToken, msgid, ...wishes);

  const { payload: page } = yield* request(FILES.FETCH_FILES, [list], meta);
  if (page) nextPageTokens.current.set(folderListed(page, meta), { pageToken: page.pageToken ?? '', isSorted });
}

/** One item, such as a folder that was just made. It joins the end of its folder's list. */
export function* pullFile({ folderId, id }: { readonly folderId: string; readonly id: string }) {
  const getFile = yield* select(box.getGetFile);
  const meta = { folderId, path: statusPathOf(folderId) };
  yield* request(FILES.FETCH_FILE, [getFile, id, 'FILE_EXPLORER_SINGLE_FILE'], meta);
}

/** Takes the place of the folder's listing that is under way. The caller's run lasts until it has ended. */
export function* startListing(options: ListingOptions) {
  const running = folderListingTasks.current.get(options.folderId);
  if (running?.isRunning()) yield* cancel(running);
  folderListingTasks.current.set(options.folderId, yield* fork(guarded(pullFiles), options));
}

/** The id to list the root by; nothing when the session or the box has changed meanwhile. */
function* resolveRoot() {
  const known = yield* select(getRootFolderId);
  if (known !== ROOT_FOLDER) {
    // An id that outlived a restart is told to the move picker, and the listing of "root" confirms it.
    yield* put(action(FILES.GET_ROOT_ID_SUCCEEDED, { id: known }));
    return ROOT_FOLDER;
  }
  const askRootId = yield* select(box.getRootFolderId);
  const meta = { action: FILES.GET_ROOT_ID, path: 'GET_ROOT_ID' };
  const outcome = yield* request(FILES.GET_ROOT_ID, [askRootId, 'GET_ROOT_ID'], meta);
  return outcome.__request__ === 'CANCELLED' ? undefined : outcome.payload?.id || ROOT_FOLDER;
}

/** Lists a folder anew from its first page. */
export function* refreshFiles({ folderId = ROOT_FOLDER, isManualRefresh, isRefreshUnderTheHood }: FolderOptions = {}) {
  const key = folderId === ROOT_FOLDER ? yield* resolveRoot() : folderId;
  if (key) yield* startListing({ folderId: key, isRefresh: true, isManualRefresh, isRefreshUnderTheHood });
}

/** Lists the next page of a folder, unless one is under way or none is left. */
export function* loadFiles({ folderId = ROOT_FOLDER, ...options }: FolderOptions = {}) {
  const pageToken = nextPageTokens.current.get(folderId)?.pageToken;
  if (pageToken === '' || isTaskRunning(folderListingTasks.current.get(folderId))) return;
  yield* startListing({ ...options, folderId, pageToken });
}

/** For when the store drops its lists: a token or a late page of the old ones would begin a new list in its middle. */
export function* forgetListings() {
  const tasks = [...folderListingTasks.current.values()];
  nextPageTokens.forget();
  folderListingTasks.forget();
  yield* cancel(tasks);
}
