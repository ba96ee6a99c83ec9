// The lists that the feed keeps current. Where it cannot tell what has changed, they are read from the box instead.
import { delay, put, select, take } from 'typed-redux-saga';
import { ROOT_FOLDER, SBM_ROOT } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { askRootId } from '@/features/files/workflows/listing';
import type { ActionRecord } from '@/store/actions/action';
import { albums } from '@/store/actions/content/albums';
import { familyTab } from '@/store/actions/content/family';
import { fileSystems, files } from '@/store/actions/content/files';
import { sharedByMe, sharedWithMe } from '@/store/actions/content/shareTab';
import { media } from '@/store/actions/content/timeline';
import { appBecomes } from '@/store/match';
import { succeeded } from '@/store/requests/outcomes';
import {
  getAllAlbums,
  getFamilyPostsSelector,
  getFileSystems,
  getMediaFiles,
  getSelectedAlbumId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { accepts, first, latest, untilReset } from '@/store/workflows/watch';
import { getOpenSharedFolder } from './news';
import { POLLING } from './state';

/** The posts and the open album, whose photos may lie in folders that the person cannot open. */
export function* refreshGroups(state: RootState): Generator<ActionRecord> {
  if (getSelectedAlbumId(state)) yield albums.onRefreshAlbumData();
  if (getFamilyPostsSelector(state)) yield familyTab.onRefreshFamilyTab({ isRefreshUnderTheHood: true });
}

function* refreshActions(state: RootState): Generator<ActionRecord> {
  if (getMediaFiles(state)) yield media.onRefreshMedia();
  for (const id of state.folders.keys()) {
    // Network shares stand in place of the box's own root, which would show instead of them.
    if (IS_PVO && id === ROOT_FOLDER) continue;
    yield id === SBM_ROOT ? sharedByMe.onRefreshSMBRoot(false, true) : files.onRefreshRequested(id, false, true);
  }
  if (getFileSystems(state)) yield fileSystems.onRefreshFileSystems();
  if (getAllAlbums(state)) yield media.onMediaRefreshAlbums(undefined, false, true);
  yield* refreshGroups(state);
  const sharedFolder = getOpenSharedFolder(state);
  if (state.sharedWithMe.folders[sharedFolder]) {
    yield sharedWithMe.onRefreshShareTabFolder(sharedFolder, false, true);
  }
}

export function* refreshLists() {
  // A box that was erased and set up anew has another root, and knows nothing of the old one.
  if (!IS_PVO) yield* askRootId();
  for (const each of refreshActions(yield* select((state: RootState) => state))) yield* put(each);
}

/**
 * The feed is silent about drives that are plugged in or out, and about new names of network shares. It is asked only
 * while the app is in front, and goes first: it leads out of a share that is gone, which must still be listed then.
 */
function* listSharesOnReturn() {
  yield* take(accepts(succeeded(POLLING)));
  if (yield* select(getFileSystems)) yield* put(fileSystems.onRefreshFileSystems(true));
}

const BETWEEN_LOOKS = 60_000;

/** Nor does the feed tell that the box has read one for the first time. Until then a notice says so, in every edition. */
function* awaitFirstScan() {
  const shares = yield* select(getFileSystems);
  if (!shares?.some(({ stats }) => stats?.firstScanStatus === 'in progress')) return;
  yield* put(fileSystems.onRefreshFileSystems(true));
  yield* delay(BETWEEN_LOOKS);
}

export const listsWatchers = [
  first(succeeded(POLLING), untilReset(awaitFirstScan)),
  ...(IS_PVO ? [latest(appBecomes('background'), untilReset(listSharesOnReturn))] : []),
];
