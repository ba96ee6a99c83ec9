// Hands the shared files to the upload queue, and follows them until it is clear how they have fared.
import { call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { UPLOAD_STATES } from '@/config/constants';
import { isLocked } from '@/navigation/nav';
import { getAppState } from '@/platform/app-state';
import { shareExtension } from '@/platform/share-extension';
import type { SharedItem } from '@/platform/share-extension/types';
import { store } from '@/store/access';
import { imagePicker, uploads } from '@/store/actions/content/uploads';
import { appBecomes, type Carried, when } from '@/store/match';
import { memory } from '@/store/memory';
import { getSXEChosenDeviceId, getToken, getUploads } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { UI } from '@/store/types/app/ui';
import { IMAGE_PICKER, UPLOADS } from '@/store/types/content/uploads';
import { accepts, every, latest } from '@/store/workflows/watch';
import { filesUploaded, uploadFailed } from '../queue/state';
import { ALERT } from './alerts';
import { getScreen } from './state';

export function isLoggedIn() {
  const hasToken = !!getToken(store.getState());
  if (!hasToken) ALERT.NOT_LOGGED_IN();
  return hasToken;
}

export function isOnlineCheck(isOnline: boolean) {
  if (!isOnline) ALERT.NO_INTERNET();
  return isOnline;
}

export function uploadFiles(items: readonly SharedItem[]) {
  if (!isLoggedIn()) return false;
  const state = store.getState();
  const destination = { selectedFolder: getScreen(state), deviceId: getSXEChosenDeviceId(state), isShared: true };
  shareExtension.keepCopies();
  store.dispatch(
    imagePicker.onLibraryItemsSelected({ ...destination, items, isCamera: false, isCirrovaExtension: true }),
  );
  return true;
}

type Items = readonly { readonly id: string }[];

/** The queue may still hold what an earlier share has left, which says nothing about this one. */
const isOneOf = (items: Items, fileId: string) => items.some(({ id }) => fileId.startsWith(`${id}±`));
const entriesOf = (state: RootState, items: Items) => getUploads(state).filter((_, fileId) => isOneOf(items, fileId));

const UNDER_WAY: readonly unknown[] = [UPLOAD_STATES.IN_PROGRESS, UPLOAD_STATES.PENDING];

export const countUnderWay = (state: RootState, items: Items) =>
  entriesOf(state, items).count(({ status }) => UNDER_WAY.includes(status));

/** The files of the open share, from the choice of a folder on. Its page tells how they fare. */
const followed = memory<Items>(() => []);
export const hasBegun = () => followed.current.length > 0;
export const isFollowed = (fileId: string) => isOneOf(followed.current, fileId);

/** Nobody waits on the page for a share of more than this. */
const LONG = 60_000;

/** Whoever looks at the page over the lock would see nothing of the app's bar. */
const isWatchedOverLock = () => isLocked() && getAppState() === 'active';

/** Follows the files until all have arrived, or it is clear that they will not. */
function* fateOf(items: Items): SagaGenerator<'arrived' | 'tooLarge' | 'failed' | 'leftToApp'> {
  const begunAt = performance.now();
  // A file that is handed over again reports its arrival again.
  const arrived = new Set<string>();
  while (arrived.size < items.length) {
    const { batch } = yield* race({
      failure: take(accepts(uploadFailed({ isFull: false }))),
      batch: take<Carried<typeof filesUploaded>>(accepts(filesUploaded)),
    });
    const own = yield* select(entriesOf, items);
    if (own.some(({ status }) => status === 'ERRORED')) {
      // A box that is away for half a minute would end hundreds of photos, or a film of an hour. The app tries them again.
      const hasGotSomewhere = arrived.size > 0 || performance.now() - begunAt > LONG;
      return hasGotSomewhere && !isWatchedOverLock() ? 'leftToApp' : 'failed';
    }

    const finished = batch?.payload.filter(({ fileId }) => isOneOf(items, fileId)) ?? [];
    // On a return to the front the queue clears away the files that were too large, as if they had arrived.
    const isAnyLost = finished.some((file) => 'status' in file && file.status === 'EXCEEDED');
    const isRestTooLarge = own.size > 0 && own.every(({ status }) => status === 'EXCEEDED');
    if (isAnyLost || isRestTooLarge) return 'tooLarge';
    for (const { fileId } of finished) arrived.add(fileId);
  }
  return 'arrived';
}

/** Yields the alert that ends the extension, or nothing where it has ended or another alert says it all. */
function* outcomeOf(items: Items, folderId?: string) {
  const isOwnFolderLost = when(UPLOADS.DESTINATION_FOLDER_NOT_FOUND, ({ payload }) => payload.folderId === folderId);
  // A full box ends all uploads of shares to it, also when it had no room for a file of an earlier one.
  const hadNoRoom = when(UPLOADS.ENDED, ({ payload }) => !!payload?.some((fileId) => isOneOf(items, fileId)));
  const { ended, full, fate } = yield* race({
    ended: take([UI.CIRROVA_EXTENSION_WAS_OPENED, UPLOADS.CANCELLED_FROM_EXTENSION, accepts(isOwnFolderLost)]),
    full: take(accepts(hadNoRoom)),
    cancelled: take(UPLOADS.ALL_CANCELLED),
    fate: call(fateOf, items),
  });
  if (ended) return undefined;
  if (full) return ALERT.DEVICE_FULL;
  if (fate === 'arrived') return ALERT.UPLOAD_COMPLETED;
  if (fate === 'leftToApp') {
    shareExtension.close(true);
    return undefined;
  }
  if (fate === 'failed') {
    const own = yield* select(entriesOf, items);
    yield* put(uploads.onCancelUploadsFromExtension([...own.keys()]));
  }
  return ALERT.UPLOAD_ERROR;
}

/** The app works on beneath the page, and may have uploads of its own to begin. */
const shareBegun = when(IMAGE_PICKER.LIBRARY_ITEMS_SELECTED, ({ payload }) => !!payload.isCirrovaExtension);

function* tellOutcome({ payload }: Carried<typeof shareBegun>) {
  followed.current = payload.items;
  const alert = yield* outcomeOf(payload.items, payload.selectedFolder);
  alert?.();
}

/** In which the page tells of a share that has arrived while the app was away. */
const TELLING = 1000;

/**
 * Hundreds of photos take an hour. Whoever comes back to the app meanwhile wants to use it, and on the page there is only a way
 * to stop them. The app's own bar tells of the rest.
 */
function* giveWayToApp() {
  yield* take(accepts(appBecomes('active')));
  yield* delay(TELLING);
  if ((yield* select(countUnderWay, followed.current)) > 0) shareExtension.close(true);
}

export const sharedFileWatchers = [
  every(UI.CIRROVA_EXTENSION_WAS_OPENED, function* followNone() {
    yield* call(followed.forget);
  }),
  latest(shareBegun, tellOutcome),
  latest(appBecomes('background'), giveWayToApp),
];
