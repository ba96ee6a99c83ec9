// Saves a photo or a video of the box to the phone's own library.
import { call, put, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { renewIfExpired } from '@/net/http/tokens';
import { getContentOf } from '@/net/itemBox';
import { startSumo } from '@/net/logs/startSumo';
import { getAppState } from '@/platform/app-state';
import { files } from '@/platform/files';
import { untilInFront } from '@/platform/untilInFront';
import { detailView } from '@/store/actions/content/viewer';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import { getSessionId } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { REHYDRATE } from '@/store/types/app/session';
import { DETAIL_VIEW } from '@/store/types/content/viewer';
import { every } from '@/store/workflows/watch';
import {
  checkFreeSpaceOnDeviceAndCompare,
  deleteLocalCachedFile,
  downloadFileToLocalCache,
  saveFileLocalFileToCameraRoll,
} from './localCache';

const CHARACTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

export const randomString = (length: number) =>
  Array.from({ length }, () => CHARACTERS[Math.floor(Math.random() * CHARACTERS.length)]).join('');

/** Two saves of one file get a name each. What the box says of the file cannot lead out of the directory. */
export const temporaryName = ({ id, extension = '' }: Pick<FileRecord, 'id' | 'extension'>) =>
  `${randomString(5)}-${id}${extension.replace(/\?.*/s, '').toLowerCase()}`.replace(/[/\\]/g, '_');

interface Save {
  readonly id: string;
  /** What it has still to write. Nothing until the phone is known to have room for it. */
  bytes: number;
  /** Told whether the file is on the phone. */
  readonly listeners: Set<(isSaved: boolean) => void>;
}

/** Those under way. */
const saves = new Set<Save>();

/** Only the end of a save makes a film safe on the phone. One that fails can be tried again while the box has the film. */
export async function untilSaved(ids: readonly string[]): Promise<void> {
  const awaited = [...saves].filter(({ id }) => ids.includes(id));
  const ends = awaited.map(({ listeners }) => new Promise<boolean>((resolve) => listeners.add(resolve)));
  if ((await Promise.all(ends)).includes(false)) throw new Error('It has not reached the phone');
}

/** An end of the app may cut a save off. By what that has left the next run knows, and removes it. */
const directory = () => `${files.directories().cache}/saving`;
let tidying: Promise<boolean> | undefined;

/** Tells whether there were any. */
async function removeLeftovers() {
  const left = await files.list(directory());
  await Promise.allSettled(left.map(({ path }) => files.remove(path)));
  return left.length > 0;
}

const tidy = () => (tidying ??= removeLeftovers().catch(() => false));

/** Whoever has seen a save begin takes the film for safe on the phone, and may delete it from the box. */
function* tellOfCutSave() {
  // A start for the backup may end before anybody reads it.
  if (getAppState() === 'background') yield* call(untilInFront);
  if (yield* call(tidy)) yield* put(detailView.onSaveToCameraRollError(new Error('The app has ended')));
}

/** Beside what the saves under way have still to write. */
function* hasRoomFor(size: number) {
  yield* call(tidy);
  const promised = [...saves].reduce((sum, { bytes }) => sum + bytes, 0);
  return yield* call(checkFreeSpaceOnDeviceAndCompare, size, promised);
}

/** Yields whether the file is in the phone's library. */
function* bringToPhone(file: FileRecord, save: Save) {
  const { name, extension = '', size = 0 } = file;
  if (!(yield* hasRoomFor(size))) {
    yield* put(detailView.onSaveToCameraRollError());
    return false;
  }
  save.bytes = 2 * size;
  yield* put(detailView.onSaveToCameraRollStarted());
  const asker = yield* select(getSessionId);
  yield* call(renewIfExpired);
  // What one person asked for is not fetched with the token of the next.
  if ((yield* select(getSessionId)) !== asker) return false;

  const source = { uri: (yield* select(getContentOf))(file).whole() };
  const copy = `${directory()}/${temporaryName(file)}`;
  const log = startSumo(source, {
    method: 'GET',
    operation: 'saveToCameraRoll',
    headers: { msgid: 'SAVE_TO_CAMERA_ROLL' },
  });
  localyticsEventTagWithPayload(EVENT.notification_save_to_camera_roll, { type: extension, size: String(size) });
  try {
    // For the next run, should this one end: an iPhone has nothing there before the whole file has come.
    yield* call(() => files.write(copy, ''));
    yield* call(downloadFileToLocalCache, source, copy, size, (received: number) => {
      save.bytes = 2 * size - received;
    });
    yield* call(saveFileLocalFileToCameraRoll, copy, name);
    yield* put(detailView.onSaveToCameraRollSuccess());
    return true;
  } finally {
    deleteLocalCachedFile(copy);
    log.endSumo();
  }
}

function* saveToCameraRoll({ payload: file }: ReturnType<typeof detailView.onSaveToCameraRoll>) {
  const { id } = file;
  // Of a long save little shows, so somebody may ask for it again. They still want the film on their phone once.
  if ([...saves].some((underWay) => underWay.id === id)) return yield* put(detailView.onSaveToCameraRollStarted());
  const save: Save = { id, bytes: 0, listeners: new Set() };
  saves.add(save);
  let isSaved = false;
  try {
    isSaved = yield* bringToPhone(file, save);
  } catch (failure) {
    yield* put(detailView.onSaveToCameraRollError(failure));
  } finally {
    saves.delete(save);
    for (const tell of save.listeners) tell(isSaved);
  }
}

export const savingWatchers = [
  every(DETAIL_VIEW.SAVED_TO_CAMERA_ROLL, saveToCameraRoll),
  every(REHYDRATE.DONE, tellOfCutSave),
];
