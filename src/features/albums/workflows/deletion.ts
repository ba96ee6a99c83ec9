// Deletes an album: one that the person gives up, or that is found empty.
import { all, call, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT, FILES_FIELDS } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { isBeingMade } from '@/features/uploads/imports/wishes';
import * as box from '@/net/bound';
import { transfers } from '@/platform/transfers';
import { fillings } from '@/storage/fillings';
import type { ActionOf } from '@/store/actions';
import { wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import * as selectors from '@/store/selectors';
import type { FileGroupRecord } from '@/store/state/content/records';
import { ALBUMS } from '@/store/types/content/albums';
import { isFromPhone, isPost } from '../album';
import { localyticsAlbum } from './analytics';
import { afterEarlierChanges } from './turns';

/** The album leaves the list at once, and comes back when the box refuses. */
function* requestDeletion(
  id: string,
  deletedAlbum: FileGroupRecord | undefined,
  { isTidying = false, lastFileIds }: { readonly isTidying?: boolean; readonly lastFileIds?: readonly string[] },
) {
  const deleteAlbum = yield* select(box.getGetDeleteMediaAlbum);
  const meta = { activity: ALBUMS.DELETE_ALBUM, path: 'deleteAlbum', selectedAlbumId: id, deletedAlbum, isTidying };
  return yield* requestSequence([deleteAlbum, { id, lastFileIds }, ALBUMS.DELETE_ALBUM], meta);
}

/** The photos of a drive that is unplugged are back with it, so until then no album of a box with such drives is empty. */
function* mayLackDrive() {
  if (!IS_PVO) return false;
  const getVolumes = yield* select(box.getGetVolumes);
  const read = yield* call(() => getVolumes(ALBUMS.DELETE_ALBUM).catch(() => undefined));
  return !read?.volumes.every(({ connected }) => connected);
}

export function* deleteMediaAlbum(id: string, wish?: ActionOf<typeof ALBUMS.DELETE_ALBUM>) {
  if (wish?.meta?.isEmptied && (yield* mayLackDrive())) return;
  const listed = (yield* select(selectors.getAllAlbums))?.find((album) => album.id === id);
  const album = (yield* select(selectors.getAllAlbumsData))?.[id] ?? listed;
  const outcome = yield* requestDeletion(id, album, { lastFileIds: wish?.meta?.lastFileIds });
  if (!wasCancelled(outcome)) yield* localyticsAlbum(EVENT.notification_delete_album, id, { files: album?.files });
}

const looksEmpty = (album: FileGroupRecord) =>
  !album.count && !album.files?.length && !album.previewFile && !isFromPhone(album) && !isPost(album);

/**
 * An album that waits for uploads is not empty. A record may also be incomplete, or older than the last upload, so
 * the box is asked for the album's files once more.
 */
function* deleteIfEmpty(album: FileGroupRecord) {
  if (isBeingMade(album)) return;
  const pending = yield* call(transfers.getPendingFiles);
  if (Object.values(pending).some(({ fileGroupId }) => fileGroupId === album.id)) return;
  if (album.id in (yield* call(fillings.of, (yield* select(selectors.getUserId)) ?? ''))) return;
  const getFiles = yield* select(box.getGetMediaAlbumFiles);
  const page = yield* call(() => getFiles(album, ALBUMS.GET_ALBUM_FILES, FILES_FIELDS).catch(() => undefined));
  const isStillListed = (yield* select(selectors.getAllAlbums))?.some(({ id }) => id === album.id);
  if (!page || page.files?.length || page.pageToken || !isStillListed || isBeingMade(album)) return;
  yield* requestDeletion(album.id, album, { isTidying: true });
}

/** Deletes those of a page of the list that hold nothing. */
export function* deleteEmpty(page: readonly FileGroupRecord[]) {
  const suspects = page.filter(looksEmpty);
  if (suspects.length === 0 || (yield* mayLackDrive())) return;
  // Photos may be on their way into one of them. All share a turn, as whatever the person changes next waits behind it.
  yield* afterEarlierChanges(function* () {
    yield* all(suspects.map((album) => call(deleteIfEmpty, album)));
  });
}
