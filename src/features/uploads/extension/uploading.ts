// Hands the shared files to the upload queue, and follows them until it is clear how they have fared.
import { buffers } from 'redux-saga';
import { actionChannel, put, select, take } from 'typed-redux-saga';
import { shareExtension } from '@/platform/share-extension';
import type { SharedItem } from '@/platform/share-extension/types';
import { store } from '@/store/access';
import type { ActionRecord } from '@/store/actions/action';
import { imagePicker, uploads } from '@/store/actions/content/uploads';
import { getCirrovaExtensionWasOpen, getIsDeviceFull, getSXEChosenDeviceId, getToken, getUploads } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { UploadedFile } from '@/store/state/content/uploads';
import { REQUEST } from '@/store/types/app/requests';
import { UI } from '@/store/types/app/ui';
import { IMAGE_PICKER, UPLOADS } from '@/store/types/content/uploads';
import { latest } from '@/store/workflows/watch';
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
  const destination = { selectedFolder: getScreen(state), deviceId: getSXEChosenDeviceId(state) };
  shareExtension.keepCopies();
  store.dispatch(imagePicker.onLibraryItemsSelected({ ...destination, items, isCamera: false, isShared: true }));
  return true;
}

type Items = readonly { readonly id: string }[];

/** The queue may still hold what an earlier share has left, which says nothing about this one. */
const isOneOf = (items: Items, fileId: string) => items.some(({ id }) => fileId.startsWith(`${id}±`));
const entriesOf = (state: RootState, items: Items) => getUploads(state).filter((_, fileId) => isOneOf(items, fileId));

export const countUnderWay = (state: RootState, items: Items) =>
  entriesOf(state, items).count(({ status }) => status === 'IN_PROGRESS' || status === 'PENDING');

const ENDS: readonly string[] = [UI.CIRROVA_EXTENSION_WAS_OPENED, UPLOADS.CANCELLED_FROM_EXTENSION];
const NEWS = [...ENDS, UPLOADS.ALL_CANCELLED, UPLOADS.DESTINATION_FOLDER_NOT_FOUND, REQUEST.SUCCEEDED, REQUEST.ERRORED];
const is = (action: ActionRecord, { types, test }: typeof filesUploaded | ReturnType<typeof uploadFailed>) =>
  types.includes(action.type) && test(action, undefined);

/** Yields the alert that ends the extension, or nothing where it has ended or the queue has raised its own. */
function* outcomeOf(items: Items, folderId?: string) {
  const news = yield* actionChannel<ActionRecord>(NEWS, buffers.expanding());
  let arrived = 0;
  try {
    while (arrived < items.length) {
      const action = yield* take(news);
      const state = yield* select((all: RootState) => all);
      const own = entriesOf(state, items);
      const { type, payload, meta } = action as { type: string; payload?: { folderId?: string }; meta?: { fileId?: string } };

      if (ENDS.includes(type)) return undefined;
      if (type === UPLOADS.DESTINATION_FOLDER_NOT_FOUND && payload?.folderId === folderId) return undefined;
      if (is(action, uploadFailed({ isFull: true })) && isOneOf(items, meta?.fileId ?? '')) return ALERT.DEVICE_FULL;
      // A full box that has stopped the backup stops these too, and the page says so.
      if (type === UPLOADS.ALL_CANCELLED) return getIsDeviceFull(state) ? undefined : ALERT.UPLOAD_ERROR;
      if (own.some(({ status }) => status === 'ERRORED')) {
        if (getIsDeviceFull(state)) return ALERT.DEVICE_FULL;
        yield* put(uploads.onCancelUploadsFromExtension([...own.keys()]));
        return ALERT.UPLOAD_ERROR;
      }

      if (is(action, filesUploaded)) {
        // After a return to the front, the queue also clears away files that were too large in this way.
        const batch = (action.payload as readonly (UploadedFile & { status?: string })[]).filter(({ fileId }) => isOneOf(items, fileId));
        if (batch.some(({ status }) => status === 'EXCEEDED')) return ALERT.UPLOAD_ERROR;
        arrived += batch.length;
      }
      if (own.size > 0 && own.every(({ status }) => status === 'EXCEEDED')) return ALERT.UPLOAD_ERROR;
    }
    return ALERT.UPLOAD_COMPLETED;
  } finally {
    news.close();
  }
}

export const watchSharedFiles = latest(IMAGE_PICKER.LIBRARY_ITEMS_SELECTED, function* tellOutcome({ payload }) {
  if (!(yield* select(getCirrovaExtensionWasOpen))) return;
  const alert = yield* outcomeOf(payload.items, payload.selectedFolder);
  alert?.();
});
