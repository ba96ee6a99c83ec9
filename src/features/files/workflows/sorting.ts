// The box sorts, never the app: a list that is only partly loaded could not be sorted here.
import { delay, select } from 'typed-redux-saga';
import { _MULTI_SORT, MULTI_SORT_FILE_GROUPS, ROOT_FOLDER } from '@/config/constants';
import { ALLOW_FILE_GROUPS_SORT, ALLOW_MULTI_SORT } from '@/config/flags';
import { getGetMediaAlbums, getSearchFiles } from '@/net/bound';
import { isRefusedForGood } from '@/net/http/errors';
import { hasErrored, refusedWith, wasCancelled } from '@/store/requests/outcomes';
import { request } from '@/store/requests/request';
import {
  getFilesHistory,
  getIsFileGroupsSortAvailable,
  getIsLinuxDeviceType,
  getIsMultiSortAvailable,
  getSBMHistory,
  isDescriptionsAvailable,
} from '@/store/selectors';
import { MULTI_SORT } from '@/store/types/content/files';
import { latest, untilReset } from '@/store/workflows/watch';
import { isOnBox } from './browsing';
import { folderPages, statusPathOf } from './listing';

const { ORDER_ASC, ORDER_BY_NAME } = _MULTI_SORT;

function* probeFiles() {
  const searchFiles = yield* select(getSearchFiles);
  const msgid = 'CHECK_MULTI_SORT_STATUS_ON_DEVICE';
  const probe = () => searchFiles(ROOT_FOLDER, { limit: 5, msgid, order: ORDER_ASC, orderBy: ORDER_BY_NAME });
  return yield* request(MULTI_SORT.MULTI_SORT_CHECK_SDK, [probe], { path: statusPathOf(ROOT_FOLDER) });
}

function* probeAlbums() {
  const getMediaAlbums = yield* select(getGetMediaAlbums);
  const query = {
    limit: 50,
    order: ORDER_ASC,
    orderBy: MULTI_SORT_FILE_GROUPS.ORDER_BY_CREATION_DATE,
    isCaptionsAvailable: yield* select(isDescriptionsAvailable),
    includeCloudFilesystems: !!(yield* select(getIsLinuxDeviceType)),
  };
  const probe = () => getMediaAlbums(query, 'CHECK_FILE_GROUPS_STATUS_ON_DEVICE');
  return yield* request(MULTI_SORT.FILE_GROUPS_SORT_CHECK_SDK, [probe], { path: 'mediaAlbums' });
}

/** Tells whether the box has not been heard. */
function* probe() {
  const outcomes = [];
  if (ALLOW_MULTI_SORT && !(yield* select(getIsMultiSortAvailable))) outcomes.push(yield* probeFiles());
  if (outcomes.some(wasCancelled)) return false;
  if (ALLOW_FILE_GROUPS_SORT && !(yield* select(getIsFileGroupsSortAvailable))) outcomes.push(yield* probeAlbums());
  const failures = outcomes.filter((outcome) => hasErrored(outcome));
  // A refused listing of files tells no status, but an old box refuses the albums, too.
  return failures.length > 0 && failures.every(({ meta }) => !isRefusedForGood(refusedWith(meta)));
}

/** In ms. A phone whose network has only just woken up, or a box that restarts, is heard a little later. */
const BEFORE_TRIES = [5000, 30_000, 120_000];

/**
 * An old box refuses a request that names an order, so none is sent until the box has accepted one. A box that was not
 * heard is asked again, or nobody could sort its files until the next start.
 */
export const checkMultiSortOnDevice = untilReset(function* () {
  for (const pause of BEFORE_TRIES) {
    if (!(yield* probe())) return;
    yield* delay(pause);
  }
  yield* probe();
});

const deepestFirst = (path: Iterable<string>) => [...path].filter(isOnBox).reverse();

/** The store has dropped its lists. Every folder that is open is listed again, those on show first. */
function* updateHistoryOnMultiSort() {
  const own = deepestFirst(yield* select(getFilesHistory));
  const sharedByMe = deepestFirst(yield* select(getSBMHistory));
  yield* folderPages.cancelAllBut([...own, ...sharedByMe]);
  for (const folderId of own) yield* folderPages.restart(folderId, { isRefresh: true });
  for (const folderId of sharedByMe) yield* folderPages.restart(folderId, { isRefresh: true, isSharedByMe: true });
}

export const watchMultiSortOrderChanged = latest(
  [MULTI_SORT.SET_ORDER, MULTI_SORT.SET_ORDER_BY],
  updateHistoryOnMultiSort,
);
