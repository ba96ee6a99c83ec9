// The app's picture of the uploads that it has handed to the engine. One that has arrived leaves it.
import { Map as ImmutableMap, OrderedMap } from 'immutable';
import type { RequestMeta } from '@/store/actions/app/requests';
import { when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { isUploadUnderWay } from '@/store/selectors';
import {
  uploads as initial,
  type UploadEntry,
  type UploadedFile,
  type UploadQueueItem,
  type UploadsState,
} from '@/store/state/content/uploads';
import { NAV } from '@/store/types/app/navigation';
import { REQUEST } from '@/store/types/app/requests';
import { FILES } from '@/store/types/content/files';
import { IMAGE_PICKER, UPLOADS } from '@/store/types/content/uploads';

/**
 * An upload's failure is told from those of other requests by this prefix alone: idIn gives
 * undefined for a path without it, and uploadFailed then does not match.
 */
const PATH = 'uploads.';
/**
 * uploadFailed compares the payload with this whole text, so only an exact match counts as a full
 * box.
 */
export const BOX_FULL = 'File Upload Error 507';
/** The faults of a file itself. */
const EXCEEDING: readonly unknown[] = ['ErrorFileLimit', 'ErrorCompositeFile', 'ErrorOpenFile'];

/**
 * The reverse of idIn: 'a.b' becomes 'uploads.a.b', and idIn cuts the prefix off again to get
 * 'a.b'.
 */
export const pathOf = (fileId: string) => PATH + fileId;
/** All that follows the prefix, since an id may hold full stops. */
const idIn = (path?: string) => (path?.startsWith(PATH) ? path.slice(PATH.length) : undefined);

export const filesUploaded = succeeded<readonly UploadedFile[]>({ activity: FILES.FILES_UPLOADED });

/** Any failed upload, or only those that did or did not fail for a full box. */
export const uploadFailed = ({ isFull }: { readonly isFull?: boolean } = {}) =>
  when(
    REQUEST.ERRORED,
    ({ payload, meta }) => !!idIn(meta?.path) && (isFull === undefined || isFull === (payload === BOX_FULL)),
  );

export type Destination = Partial<Pick<UploadQueueItem, 'folderId' | 'fileGroupId'>>;

/**
 * A group outranks the folder: if fileGroupId is given, uploads of that group match whatever
 * folder they name. The folder is compared only without a group.
 */
export const goesTo =
  ({ folderId, fileGroupId }: Destination) =>
  (upload: Destination) =>
    fileGroupId ? upload.fileGroupId === fileGroupId : upload.folderId === folderId;

type Entries = UploadsState['uploadFiles'];

/**
 * Keeps the order of the items. Each entry begins afresh as IN_PROGRESS with code 0, so merging it
 * over an entry with the same id also wipes out an earlier failure.
 */
const entriesOf = (items: readonly UploadQueueItem[]): Entries =>
  OrderedMap(
    items.map(({ path: _, fileGroupName: __, fileUri, ...item }): [string, UploadEntry] => [
      item.fileId,
      { ...item, uri: fileUri, status: 'IN_PROGRESS', responseCode: 0 },
    ]),
  );

/**
 * Blank strings are ruled out first, because Number(' ') is 0. The message itself is not
 * converted: '507' passes and stays a string.
 */
const isNumeric = (message: unknown): message is number | string =>
  (typeof message === 'number' || (typeof message === 'string' && message.trim() !== '')) &&
  Number.isFinite(Number(message));

/**
 * A failure that comes after its upload has left the map finds no entry, and the same map goes
 * back, so it cannot bring the upload back.
 */
function withFailure(entries: Entries, { path, message }: RequestMeta) {
  const entry = entries.get(idIn(path) ?? '');
  if (!entry) return entries;
  const responseCode = isNumeric(message) ? message : entry.responseCode;
  // 'ErrorOpenFile' gives EXCEEDED and keeps the old code, while '413' gives ERRORED with code
  // '413'. RESTARTED_ALL_ERRORED passes over EXCEEDED, so a faulty file is not sent again with the
  // rest.
  return entries.set(entry.fileId, {
    ...entry,
    responseCode,
    isWaiting: false,
    status: EXCEEDING.includes(message) ? 'EXCEEDED' : 'ERRORED',
  });
}

const withStatus = (entries: Entries, status: UploadEntry['status'], isMeant: (entry: UploadEntry) => boolean) =>
  entries.map((entry) => (isMeant(entry) ? { ...entry, status } : entry));

/**
 * Uploads with a sharedDeviceId are left alone. The others become ERRORED but carry isWaiting,
 * which withFailure sets back to false when an upload fails by itself.
 */
const withBoxAway = (entry: UploadEntry): UploadEntry =>
  !entry.sharedDeviceId && isUploadUnderWay(entry) ? { ...entry, status: 'ERRORED', isWaiting: true } : entry;

const changing =
  <Action>(change: (entries: Entries, action: Action) => Entries) =>
  (state: UploadsState, action: Action): UploadsState => {
    const uploadFiles = change(state.uploadFiles, action);
    // Handing back the same state when the map is the same spares subscribers a needless update.
    return uploadFiles === state.uploadFiles ? state : { ...state, uploadFiles };
  };

/**
 * A normal start merges into what is there, while a restored one replaces the whole map.
 * ALL_CANCELLED leaves a plain Map, so the start calls toOrderedMap before merging, or the order
 * of the files would be lost.
 */
export const uploads = reducer(
  initial,
  on(IMAGE_PICKER.ADD_BUTTON_DISABLED, (state, { payload }) => ({ ...state, isAddButtonDisabled: payload.inProgress })),
  on(NAV.TO_OUT_OF_SPACE, (state, { payload, meta }) => ({
    ...state,
    isUploadToAnotherDevice: payload ?? null,
    fullDeviceId: meta,
  })),
  on(UPLOADS.PREPARING, (state, { payload: { id, isUnderWay } }) => {
    // Taking the id out first keeps it from being listed twice: with [1, 2], starting 1 gives [2,
    // 1], and ending it gives [2].
    const others = state.preparations.filter((each) => each !== id);
    return { ...state, preparations: isUnderWay ? [...others, id] : others };
  }),
  on(
    UPLOADS.MULTIPLY_FILES_STARTED,
    changing((entries, { payload }) => entries.toOrderedMap().merge(entriesOf(payload))),
  ),
  on(
    UPLOADS.MULTIPLY_FILES_RESTORE_STARTED,
    changing((_, { payload }) => entriesOf(payload)),
  ),
  on(
    uploadFailed(),
    changing((entries, { meta }) => withFailure(entries, meta)),
  ),
  on(
    filesUploaded,
    changing((entries, { payload }) => entries.deleteAll(payload.map(({ path, fileId }) => idIn(path) ?? fileId))),
  ),
  on(
    UPLOADS.RESTARTED_ALL_ERRORED,
    changing((entries) =>
      withStatus(entries, 'PENDING', ({ status }) => status === 'ERRORED' || status === 'IN_PROGRESS'),
    ),
  ),
  on(
    UPLOADS.SET_ALL_ERRORED,
    changing((entries) => entries.map(withBoxAway)),
  ),
  on(
    UPLOADS.DESTINATION_FOLDER_NOT_FOUND,
    changing((entries, { payload }) => entries.filterNot(goesTo(payload))),
  ),
  on(
    UPLOADS.ALL_CANCELLED,
    changing(() => ImmutableMap()),
  ),
  on(
    [UPLOADS.CANCELLED_FROM_EXTENSION, UPLOADS.ENDED],
    changing((entries, { payload = [] }) => entries.deleteAll(payload)),
  ),
);
