// An album or a post of the phone's pictures is made before they arrive. When none of them ever does, it is taken back.
import { call, delay, put, select } from 'typed-redux-saga';
import { ID_FIELDS } from '@/config/constants';
import { deleteMediaAlbum, getMediaAlbumFiles } from '@/net/endpoints/content/albums';
import { isRefusal } from '@/net/http/errors';
import { transfers } from '@/platform/transfers';
import { fulfilWish, type StoredWish, wishes } from '@/storage/fillings';
import { albums } from '@/store/actions/content/albums';
import { getIsSigningOut, getUploads } from '@/store/selectors';
import { ALBUMS } from '@/store/types/content/albums';
import { UPLOADS } from '@/store/types/content/uploads';
import { latest, untilReset } from '@/store/workflows/watch';
import { BOX_REACHED, getOwnBox, type OwnBox } from './ownBox';

/** Lets the engine end what it is at. */
const PAUSE = 5000;

/**
 * Tells whether the box has said what the group holds, of which an empty first page may lead on to more. Somebody may come
 * to want it while the box takes its time.
 */
export function* removeIfEmpty(box: OwnBox, id: string, isWanted: () => Generator<unknown, boolean>) {
  const held = yield* box.ask((base, token) =>
    getMediaAlbumFiles(base, token, { id }, ALBUMS.GET_ALBUM_FILES, ID_FIELDS),
  );
  if (!('result' in held)) return isRefusal(held.error);
  const { files, pageToken } = held.result;
  if (files?.length || pageToken || (yield* isWanted())) return true;
  const removal = yield* box.ask((base, token) => deleteMediaAlbum(base, token, { id }, ALBUMS.DELETE_ALBUM));
  if ('error' in removal) return isRefusal(removal.error);
  if (box.isHere()) yield* put(albums.onUnavailable(id, false));
  return true;
}

/** The groups of which no picture is on its way any more, and into which the person has put nothing else. */
function* readLeftovers({ userId, deviceId }: OwnBox) {
  const pending = Object.values(yield* call(transfers.getPendingFiles));
  const awaited = new Set([...pending, ...(yield* select(getUploads)).values()].map(({ fileGroupId }) => fileGroupId));
  const isLeft = (wish: StoredWish) => wish.isHandedOver && wish.deviceId === deviceId && !awaited.has(wish.groupId);
  return Object.values(yield* call(wishes.of, userId)).flatMap((wish) => (isLeft(wish) && wish.groupId) || []);
}

const ENDS = [UPLOADS.DESTINATION_FOLDER_NOT_FOUND, UPLOADS.ENDED, UPLOADS.ALL_CANCELLED];

function* removeLeftovers() {
  yield* delay(PAUSE);
  // A sign-out ends the uploads, too, and the engine with them. The next sign-in sees to what is left.
  if (yield* select(getIsSigningOut)) return;
  const box = yield* getOwnBox();
  for (const id of yield* readLeftovers(box)) {
    const isWanted = function* () {
      return !(yield* readLeftovers(box)).includes(id);
    };
    if (yield* removeIfEmpty(box, id, isWanted)) yield* call(fulfilWish, box.userId, id);
  }
}

export const watchUploadsEnded = latest([BOX_REACHED, ...ENDS], untilReset(removeLeftovers));
