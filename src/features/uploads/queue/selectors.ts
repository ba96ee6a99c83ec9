import { createSelector } from 'reselect';
import { DEFAULT_DEVICE_NAME } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { t } from '@/i18n/t';
import {
  getAllAlbums,
  getNameAmongSeveral,
  getSelectedDeviceId,
  getShareTabAlbum,
  getSWMFilesInfo,
  getUploads,
  shownName,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { UploadEntry } from '@/store/state/content/uploads';

const countOf = (...states: UploadEntry['status'][]) =>
  createSelector([getUploads], (uploads) => uploads.count(({ status }) => states.includes(status)));

export const getNumberOfInProgressFiles = countOf('IN_PROGRESS', 'PENDING');
export const getNumberOfErroredFiles = countOf('ERRORED');
/** All that stand still while the phone is offline. */
export const getNumberOfConnectivityErroredFiles = countOf('ERRORED', 'IN_PROGRESS');

export type BoxAndKind = [deviceId: string | null | undefined, isOfShare?: boolean];

/** The app's own uploads to a box, or those of a share, whose page finds out for itself how they fare. */
export const getUploadsTo = (state: RootState, ...[deviceId, isOfShare = false]: BoxAndKind) =>
  getUploads(state).filter(
    ({ sharedDeviceId, isCirrovaExtension }) =>
      (sharedDeviceId || getSelectedDeviceId(state)) === deviceId && !!isCirrovaExtension === isOfShare,
  );

const getFirstRunning = createSelector([getUploads], (uploads) =>
  uploads.find(({ status }) => status === 'IN_PROGRESS' || status === 'PENDING'),
);

const nameOfBox = (state: RootState, deviceId?: string) => getNameAmongSeveral(state, deviceId) || DEFAULT_DEVICE_NAME;

/** The name of the place where the first running upload goes, or of the box when none runs. */
export function getUploadDestination(state: RootState): string {
  const entry = getFirstRunning(state);
  const boxName = nameOfBox(state, (entry ?? getUploads(state).first())?.sharedDeviceId || undefined);
  if (!entry) return boxName;
  const { isPost, isShared, folderId, fileGroupId } = entry;
  if (isPost) return t('activity-page-title');
  if (isShared && IS_PVO) return getSWMFilesInfo(state)[folderId]?.name || boxName;
  const sharedAlbum = isShared && fileGroupId && shownName(getShareTabAlbum(state)?.name);
  if (sharedAlbum) return sharedAlbum;
  const albums = getAllAlbums(state);
  // What is still to come for an album that was removed goes to the library.
  if (!fileGroupId || !albums || state.albums.deletedAlbums.includes(fileGroupId)) return boxName;
  return shownName(albums.find(({ id }) => id === fileGroupId)?.name) || t('import.album');
}
