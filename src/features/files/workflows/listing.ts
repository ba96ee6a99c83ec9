// Lists folders page by page, each as a long list of its own.
import { put, select } from 'typed-redux-saga';
import { ROOT_FOLDER } from '@/config/constants';
import * as box from '@/net/bound';
import { action } from '@/store/actions/action';
import { createPages, readPages } from '@/store/lists/pages';
import type { Ask, Item } from '@/store/lists/rules';
import { memory } from '@/store/memory';
import { wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import {
  getFolderListing,
  getFolderListings,
  getIsMultiSortAvailable,
  getListingLimit,
  getMultiSortOrderByOnFileExplorer,
  getMultiSortOrderOnFileExplorer,
  getRootFolderId,
  isChangesAPIAvailable,
  isDescriptionsAvailable,
  isDocumentFieldAvailable,
  isPrivateShareAvailable,
  isTaggingAvailable,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { FILES } from '@/store/types/content/files';

/** The first page of the root is asked for during the start, so it is kept small. */
const ROOT_LIMIT = 50;

/** What a request for a page wants beside the page. */
export interface PageWish {
  /** The first page is read again, or all that is loaded. Without it the list goes on. */
  readonly isRefresh: boolean;
  readonly isManualRefresh?: boolean;
  readonly isRefreshUnderTheHood?: boolean;
}

interface FolderWish extends PageWish {
  readonly isSharedByMe?: boolean;
  /** It is asked for as "root". */
  readonly isRoot?: boolean;
}

export type FolderOptions = Partial<FolderWish> & { readonly folderId?: string };

export const statusPathOf = (folderId: string) => `fileExplorer.folders.${folderId}`;

/** Screens choose their spinner by the end of a request's path. */
export function spinnerOf({ pageToken, reach }: Ask, wish: Partial<PageWish>) {
  if (pageToken || (reach && !wish.isRefresh)) return '.pagination';
  if (wish.isManualRefresh) return '.refresh';
  return wish.isRefreshUnderTheHood ? '.refreshUnderTheHood' : '';
}

export const getSortOrder = (state: RootState, isSorted: boolean) =>
  isSorted ? { order: getMultiSortOrderOnFileExplorer(state), orderBy: getMultiSortOrderByOnFileExplorer(state) } : {};

/** The order and the fields that this box can be asked for. */
function getWishes(state: RootState, isSorted: boolean) {
  return {
    ...getSortOrder(state, isSorted),
    tags: isTaggingAvailable(state),
    privateSharing: isPrivateShareAvailable(state),
    descriptions: isDescriptionsAvailable(state),
    document: isDocumentFieldAvailable(state),
  };
}

/** The ids of all that was deleted, the latest last. */
const deleted = memory<readonly string[]>(() => []);

export function noteDeleted(ids: readonly string[]) {
  deleted.current = deleted.current.concat(ids);
}

/**
 * What is deleted while a list is being read must not come back with it, as the box may have put it together before. To
 * read it again instead would keep a long folder from whoever deletes one photo after the other. `counted` tells how many
 * items the box has counted, if the list may lack some of them.
 */
export async function readListing<Page extends { readonly pageToken?: string }>(
  field: Exclude<keyof Page, 'pageToken'>,
  ask: Ask,
  read: (pageToken?: string) => Promise<Page>,
): Promise<Page & { readonly counted?: number }> {
  const before = deleted.current.length;
  const page = await readPages(field, ask, read);
  const gone = new Set(deleted.current.slice(before));
  if (gone.size === 0) return page;
  const items = (page[field] ?? []) as readonly Item[];
  return { ...page, [field]: items.filter(({ id }) => !gone.has(id)), counted: items.length };
}

function* loadPage(list: string, ask: Ask, wish: Partial<FolderWish>) {
  const folderId = wish.isRoot ? ROOT_FOLDER : list;
  const searchFiles = yield* select(box.getSearchFiles);
  // A list that was begun before the box was known to sort goes on unsorted, and is sorted by its next refresh.
  const held = (yield* select(getFolderListings)).get(list);
  const isSorted = (ask.pageToken ? held?.isSorted : undefined) ?? !!(yield* select(getIsMultiSortAvailable));
  const isAnew = ask.isAnew || (held?.isSorted ?? isSorted) !== isSorted;

  const isRefresh = !!wish.isRefresh && !ask.pageToken;
  const limit = folderId === ROOT_FOLDER ? ROOT_LIMIT : getListingLimit();
  const msgid = `FILE_EXPLORER_MULTIPLE_FILE${isRefresh ? '' : '_NOT'}_REFRESHING`;
  const wishes = yield* select(getWishes, isSorted);
  const read = (pageToken?: string) => searchFiles(folderId, { ...wishes, limit, pageToken, msgid });

  const { payload } = yield* request(FILES.FETCH_FILES, [() => readListing('files', ask, read)], {
    ...ask,
    isAnew,
    folderId,
    isRefresh,
    isSorted,
    isSharedByMe: wish.isSharedByMe,
    path: statusPathOf(folderId) + spinnerOf(ask, wish),
    rootId: wish.isRoot ? list : undefined,
  });
  return !!payload;
}

export const folderPages = createPages<FolderWish>({ heldBy: getFolderListing, load: loadPage });

/** One item, such as a folder that was just made. It joins the end of its folder's list. */
export function* pullFile({ folderId, id }: { readonly folderId: string; readonly id: string }) {
  const getFile = yield* select(box.getGetFile);
  const meta = { folderId, path: statusPathOf(folderId) };
  yield* request(FILES.FETCH_FILE, [getFile, id, 'FILE_EXPLORER_SINGLE_FILE'], meta);
}

/** Asks the box for the id of its root. Nothing when the session or the box has changed meanwhile. */
export function* askRootId() {
  const getRootFolderId = yield* select(box.getRootFolderId);
  const meta = { action: FILES.GET_ROOT_ID, path: 'GET_ROOT_ID' };
  const outcome = yield* request(FILES.GET_ROOT_ID, [getRootFolderId, 'GET_ROOT_ID'], meta);
  return wasCancelled(outcome) ? undefined : outcome.payload?.id || ROOT_FOLDER;
}

/** The list of the root, if there still is one. */
function* findRoot() {
  const known = yield* select(getRootFolderId);
  if (known !== ROOT_FOLDER) {
    // An id that outlived a restart is told to the move picker, and the listing of "root" confirms it.
    yield* put(action(FILES.GET_ROOT_ID_SUCCEEDED, { id: known }));
    return { list: known, isRoot: true };
  }
  const list = yield* askRootId();
  return list ? { list, isRoot: false } : undefined;
}

/**
 * Reads the first page of a folder again. The change feed tells of the others, and where it does not, as on an old box and
 * for a silent refresh, all that is loaded is read.
 */
export function* refreshFiles({ folderId = ROOT_FOLDER, ...wish }: FolderOptions = {}) {
  const { list, isRoot } = folderId === ROOT_FOLDER ? ((yield* findRoot()) ?? {}) : { list: folderId };
  const isFollowed = !wish.isRefreshUnderTheHood && (yield* select(isChangesAPIAvailable));
  const read = isFollowed ? folderPages.refresh : folderPages.again;
  if (list) yield* read(list, { ...wish, isRoot, isRefresh: true });
}

/** Reads a folder again as far as it is loaded, after something in it has changed. */
export const rereadFiles = (folderId: string) => folderPages.again(folderId, { isRefresh: true });

/** Lists the next page of a folder, unless it is on its way or none is left. */
export const loadFiles = ({ folderId = ROOT_FOLDER, ...wish }: FolderOptions = {}) => folderPages.next(folderId, wish);
