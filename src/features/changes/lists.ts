// The lists that the feed keeps current. Where it cannot tell what has changed, they are read from the box instead.
import { put, select } from 'typed-redux-saga';
import { SBM_ROOT } from '@/config/constants';
import type { ActionRecord } from '@/store/actions/action';
import { albums } from '@/store/actions/content/albums';
import { familyTab } from '@/store/actions/content/family';
import { fileSystems, files } from '@/store/actions/content/files';
import { sharedByMe, sharedWithMe } from '@/store/actions/content/shareTab';
import { media } from '@/store/actions/content/timeline';
import {
  getAllAlbums,
  getFamilyPostsSelector,
  getFileSystems,
  getMediaFiles,
  getSelectedAlbumId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { getOpenSharedFolder } from './news';

function* refreshActions(state: RootState): Generator<ActionRecord> {
  if (getMediaFiles(state)) yield media.onRefreshMedia();
  for (const id of state.folders.keys()) {
    yield id === SBM_ROOT ? sharedByMe.onRefreshSMBRoot(false, true) : files.onRefreshRequested(id, false, true);
  }
  if (getFileSystems(state)) yield fileSystems.onRefreshFileSystems();
  if (getAllAlbums(state)) yield media.onMediaRefreshAlbums(undefined, false, true);
  if (getSelectedAlbumId(state)) yield albums.onRefreshAlbumData();
  if (getFamilyPostsSelector(state)) yield familyTab.onRefreshFamilyTab({ isRefreshUnderTheHood: true });
  const sharedFolder = getOpenSharedFolder(state);
  if (state.sharedWithMe.folders[sharedFolder]) {
    yield sharedWithMe.onRefreshShareTabFolder(sharedFolder, false, true);
  }
}

export function* refreshLists() {
  for (const each of refreshActions(yield* select((state: RootState) => state))) yield* put(each);
}
