// The four kinds of copy. Each prepares its call in its own way; all are started and followed alike.
import { put, select } from 'typed-redux-saga';
import { ROOT_FOLDER } from '@/config/constants';
import { usbFunctionsSelectors as calls, getSearchFiles } from '@/net/bound';
import type { CopiesStatus } from '@/net/endpoints/content/usb';
import { writeOrLook } from '@/net/http';
import { action } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getMoveFilesHistory,
  getSelectedFileIdsAsJS,
  getUsbCopySelectAll,
  getUsbFilesCopyHistory,
  getUsbID,
  getUsbSelectedFilesIds,
} from '@/store/selectors';
import { USB, USB_COPY_STARTS } from '@/store/types/box/usb';
import { latest, untilReset } from '@/store/workflows/watch';
import { driveAmong } from '../state';
import { type Direction, getNewJobReader, isCopyStarting, readDirectly, startPoll } from './status';

const ROOT_PAGE_SIZE = 500;

interface Start {
  readonly send: () => Promise<unknown>;
  readonly meta: RequestMeta;
}

interface Kind {
  readonly direction: Direction;
  /** Yields nothing when there is nothing to start, and has then said why. */
  readonly prepare: (msgid: string) => Generator<unknown, Start | undefined>;
}

function* giveUp(reason: string) {
  yield* put(action(reason));
  return undefined;
}

/** The id of the known drive, if it is still plugged in. Of another the dialog tells before anything is copied. */
function* findDrive(msgid: string) {
  const getVolumes = yield* select(calls.getUserDevices);
  const volumes = yield* readDirectly(() => getVolumes(msgid));
  if (!volumes) return undefined;
  const driveId = yield* select(getUsbID);
  const found = driveAmong(volumes);
  if (!driveId || !found) return yield* giveUp(USB.NOT_FOUND);
  return found.id === driveId ? driveId : yield* giveUp(USB.OPENED);
}

/** The explorer holds only the pages that somebody has scrolled to, so the root is read here to its end. */
function* readRoot(msgid: string) {
  const [rootId = ROOT_FOLDER] = yield* select(getMoveFilesHistory);
  const ids: string[] = [];
  let pageToken: string | undefined;
  do {
    const searchFiles = yield* select(getSearchFiles);
    const page = yield* readDirectly(() => searchFiles(rootId, { limit: ROOT_PAGE_SIZE, pageToken, msgid }));
    if (!page) return undefined;
    ids.push(...page.files.map(({ id }) => id));
    pageToken = page.pageToken;
  } while (pageToken);
  return ids;
}

function* copyAllFiles(msgid: string) {
  const driveId = yield* findDrive(msgid);
  if (!driveId) return undefined;
  const activity = USB.READ_STORAGE_FILES;
  const listDrive = yield* select(calls.getUsbStorageFiles);
  const listed = yield* requestSequence([listDrive, driveId, activity], { activity });
  if (!hasSucceeded(listed) || !listed.payload.files.length) return yield* giveUp(USB.IMPORT_READ_ERROR);
  const start = yield* select(calls.startUSBCopy);
  return { send: () => start(driveId, msgid), meta: { path: 'usb' } };
}

function* copySelectedFiles(msgid: string) {
  const ids = (yield* select(getUsbSelectedFilesIds)).toArray();
  const [driveId] = yield* select(getUsbFilesCopyHistory);
  const source = ((yield* select(getUsbCopySelectAll)) && driveId) || ids[0];
  if (!source) return yield* giveUp(USB.NOTHING_TO_FOLLOW);
  const destinationId = (yield* select(getMoveFilesHistory)).slice(1).at(-1);
  const start = yield* select(calls.startUSBCopyFiles);
  return { send: () => start(source, { ids, destinationId, msgid }), meta: { path: 'usb' } };
}

function* copyAllFilesToUSB(msgid: string) {
  const folderItems = yield* readRoot(msgid);
  if (!folderItems) return undefined;
  const [source] = folderItems;
  if (!source) return yield* giveUp(USB.EXPORT_READ_ERROR);
  const usbDeviceID = yield* findDrive(msgid);
  if (!usbDeviceID) return undefined;
  const start = yield* select(calls.startCopyAllToUsb);
  const meta = { path: USB.COPY_TO_USB, usbDeviceID, folderItems };
  return { send: () => start(source, { ids: folderItems, destinationId: usbDeviceID, msgid }), meta };
}

function* copySelectedFilesToUSB(msgid: string) {
  const selectedIds = yield* select(getSelectedFileIdsAsJS);
  const usbID = yield* select(getUsbID);
  const [selectedId] = selectedIds;
  if (!selectedId) return yield* giveUp(USB.NOTHING_TO_FOLLOW);
  // Without the drive as their destination the files would be copied into the root, beside themselves.
  if (!usbID) return yield* giveUp(USB.NOT_FOUND);
  const start = yield* select(calls.startCopyToUSB);
  const meta = { path: USB.COPY_TO_USB, selectedId, selectedIds, usbID };
  const ids = selectedIds.length > 1 ? selectedIds : undefined;
  return { send: () => start(selectedId, { ids, destinationId: usbID, msgid }), meta };
}

const KINDS: Record<(typeof USB_COPY_STARTS)[number], Kind> = {
  [USB.COPY]: { direction: USB.COPY_FROM_USB, prepare: copyAllFiles },
  [USB.COPY_SELECTED_FILES_FROM_USB]: { direction: USB.COPY_FROM_USB, prepare: copySelectedFiles },
  [USB.COPY_ALL_TO_USB]: { direction: USB.COPY_TO_USB, prepare: copyAllFilesToUSB },
  [USB.COPY_TO_USB]: { direction: USB.COPY_TO_USB, prepare: copySelectedFilesToUSB },
};

/** Yields nothing unless the box copies, and the job itself where it had to be looked for. */
function* sendStart(activity: keyof typeof KINDS) {
  isCopyStarting.current = true;
  try {
    const start = yield* KINDS[activity].prepare(`${activity}_usb`);
    if (!start) return undefined;
    const readNewJob = yield* getNewJobReader();
    let job: CopiesStatus | undefined;
    const look = async () => {
      job = await readNewJob();
      return job;
    };
    const send = () => writeOrLook(start.send, look);
    const outcome = yield* requestSequence([send], { activity, ...start.meta });
    return hasSucceeded(outcome) ? { job } : undefined;
  } finally {
    isCopyStarting.current = false;
  }
}

function* startCopy({ type: activity }: { readonly type: keyof typeof KINDS }) {
  // After a refusal a poll would take an older job for this one.
  const started = yield* sendStart(activity);
  if (started) yield* startPoll(KINDS[activity].direction, started.job);
}

export const watchUSBCopy = latest(USB_COPY_STARTS, untilReset(startCopy));
