import { call, put, select, take } from 'typed-redux-saga';
import { SBM_ROOT } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { sharingChanged } from '@/features/sharing/folders/workflows';
import { getCurrentScene, isOpen, untilOnShow } from '@/navigation/nav';
import { files } from '@/store/actions/content/files';
import { sharedByMe, sharedWithMe } from '@/store/actions/content/shareTab';
import { appBecomes, type Carried, when } from '@/store/match';
import { connectivityChanged } from '@/store/requests/outcomes';
import { getIsOnline, getIsSharedByMeTab } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { MULTI_SORT } from '@/store/types/content/files';
import { RENAME_SHARED_ITEM, SBM, SHARE_TAB, SWM } from '@/store/types/content/shareTab';
import { accepts, every, latest, untilReset } from '@/store/workflows/watch';
import { refreshOpenAlbum, sharedAlbumWatchers } from './album/workflows';
import { getCurrentSBMFolderId } from './byMe/selectors';
import { getSharedByMeRootItems, onRefreshSBM } from './byMe/workflows';
import { createSharedFolderAndRefresh, deleteSharedItem, renameSharedItem } from './withMe/editing';
import * as loading from './withMe/loading';
import { getCurrentSWMFolderId } from './withMe/selectors';
import { isSharedWithMeSucceeded } from './withMe/state';

/** The action that lists the folder on show anew. */
function getRefresh(state: RootState, isSilent: boolean) {
  if (!getIsSharedByMeTab(state)) {
    return sharedWithMe.onRefreshShareTabFolder(getCurrentSWMFolderId(state), false, isSilent);
  }
  const id = getCurrentSBMFolderId(state);
  return id === SBM_ROOT ? sharedByMe.onRefreshSMBRoot(false, isSilent) : files.onRefreshRequested(id, false, isSilent);
}

function* refreshShareTabOnAppStateActive({ type }: { readonly type: string }) {
  yield* put(yield* select(getRefresh, type === SHARE_TAB.SET_ALLOW_REFRESH));
}

const isRefreshOnAppStateActive = appBecomes('active');

/** Nothing else tells what others have changed meanwhile. The viewer pages through the list beneath it, which waits. */
function* refreshOnReturn(action: Carried<typeof isRefreshOnAppStateActive>) {
  if (getCurrentScene() === 'shareTab') return yield* refreshShareTabOnAppStateActive(action);
  if (!isOpen('shareTab')) return;
  yield* call(() => untilOnShow('shareTab'));
  // Whoever has closed the viewer wants to open the next item, which a refresh that shows would not let them.
  yield* put(yield* select(getRefresh, true));
}

function* refreshAlbumOnReturn() {
  if (!isOpen('sharedAlbumPage')) return;
  // The phone tells its network after each return. Before that a request might fail for want of one.
  do yield* take(accepts(connectivityChanged));
  while (!(yield* select(getIsOnline)));
  yield* call(() => untilOnShow('sharedAlbumPage'));
  yield* refreshOpenAlbum();
}

/** No listing of a folder tells of what the person shares. The viewer and the page of the people lie over that list. */
function* followSharing() {
  if (isOpen('shareTab')) yield* call(() => untilOnShow('shareTab'));
  yield* onRefreshSBM({ payload: { isRefreshUnderTheHood: true } });
}

const isRefreshActiveShareTab = when(SHARE_TAB.SET_ALLOW_REFRESH, ({ payload }) => !!payload.activeSharedTab);

export const shareTabWatchers = [
  every(
    [SWM.BACK_TO_PARENT_FOLDER, SWM.OPEN_FOLDER, SWM.REFRESH, SWM.NO_FOLDER_NO_PERMISSION],
    loading.refreshShareTabOrSpecificFolder,
  ),
  every(SWM.SCROLL_THRESHOLD_REACHED, loading.loadMore),
  latest([MULTI_SORT.SET_ORDER, MULTI_SORT.SET_ORDER_BY], loading.sortOpenFolders),
  latest(isSharedWithMeSucceeded, untilReset(loading.loadSharedWithMeItemsInfo)),
  every(SWM.CREATE_FOLDER, createSharedFolderAndRefresh),
  every(SWM.DELETE, deleteSharedItem),
  every(RENAME_SHARED_ITEM.RENAME, renameSharedItem),
  ...sharedAlbumWatchers,

  every(SBM.ON_REFRESH, onRefreshSBM),
  every(SBM.SCROLL_THRESHOLD_REACHED, () => getSharedByMeRootItems()),
  latest(isRefreshOnAppStateActive, untilReset(refreshOnReturn)),
  latest(isRefreshOnAppStateActive, untilReset(refreshAlbumOnReturn)),
  latest(isRefreshActiveShareTab, refreshShareTabOnAppStateActive),
  ...(IS_PVO ? [latest(sharingChanged, untilReset(followSharing))] : []),
];
