// The engine that brings files to a box. It is the same on a phone and in a browser, but for `sources` and `system`.
import { isAndroid } from '@/config/checks';
import { UPLOAD_EVENT_TYPES as EVENT } from '@/config/constants';
import { getAppState } from '../app-state';
import { wait } from '../clock';
import { files } from '../files';
import { type Backup, type BackupNotice, openBackup } from './backup/backup';
import { foldersByStorage } from './backup/library';
import { removeOldCopies } from './copies';
import { saveForgottenPhotos } from './forgotten';
import { openQueue, type Queue } from './queue';
import { system } from './system';
import type { BackupProgress, TransferEvents, TransferHost, Transfers, UploadFile, UploadProgress } from './types';

const GB = 1024 ** 3;
/** A box that does not answer keeps nobody from signing out. */
const LONGEST_CLOSING = 4000;

/** Its id, and the names of its texts. */
type Notice = readonly [id: string, title: string, body: string];

/** These end uploads for good, and in the background there may be no screen on which to say so. */
const UPLOAD_NOTICES: { readonly [Type in UploadProgress['type']]?: Notice } = {
  [EVENT.ERROR_403]: ['upload-refused', 'stoppedManualNotificationTitle', 'stoppedManualNotificationBody'],
  [EVENT.ERROR_404]: ['upload-refused', 'failedManualNotificationTitle', 'folderNotFoundNotificationBody'],
  [EVENT.ERROR_507]: ['upload-refused', 'failedManualNotificationTitle', 'deviceFullNotificationBody'],
};

const RUNNING_BACKUP = 'backup-running';
const BACKUP_NOTICES = {
  running: [RUNNING_BACKUP, 'notificationTitle', ''],
  denied: ['backup-stopped', 'stoppedNotificationTitle', 'stoppedNotificationBody'],
  rootless: ['backup-stopped', 'rootNotFoundNotificationTitle', 'rootNotFoundNotificationBody'],
} as const;

const nothing = () => {};

/** A value that callers can wait for before it is there. */
function awaited<Value>() {
  let resolve: (value: Value) => void = nothing;
  let reject: (reason: Error) => void = nothing;
  const promise = new Promise<Value>((...settlers) => ([resolve, reject] = settlers));
  promise.catch(nothing);
  return { promise, resolve, reject };
}

const connected = awaited<TransferHost>();
let signedIn = awaited<{ readonly queue: Queue; readonly backup: Backup }>();
/** By person: what they come back to is opened once their last session has cleared away its unfinished files. */
const closings = new Map<string, Promise<unknown>>();
let userId: string | undefined;
let manualDeviceId: string | undefined;
let noticeTexts: Readonly<Record<string, string>> | undefined;
let isLogging = false;
let isBackupMuted = false;
let showsRunningBackup = false;

const listeners: { readonly [Name in keyof TransferEvents]: Set<(event: TransferEvents[Name]) => void> } = {
  UploadProgress: new Set(),
  BackupProgress: new Set(),
  BackupStored: new Set(),
};

/** The record holds no name and no id, since an id may hold a name. */
async function logFailure({ type, messageCode }: UploadProgress) {
  const time = new Date().toISOString();
  const record = JSON.stringify({ time, operation: 'HVTransferManager.upload', type, messageCode });
  await files.append(`${(await connected.promise).logFolder}uploads-${time.slice(0, 10)}.log`, `${record}\n`);
}

async function showNotice([id, title, body]: Notice, isSilent?: boolean) {
  // A start in the background has no sign-in that would hand the texts over.
  const texts = noticeTexts ?? (await connected.promise).noticeTexts();
  await system.notify(id, texts[title] ?? '', texts[body] ?? '', isSilent);
}

function report(progress: UploadProgress) {
  if (isLogging && progress.type !== EVENT.COMPLETE) logFailure(progress).catch(nothing);
  const notice = UPLOAD_NOTICES[progress.type];
  // In front, the app tells of it itself.
  if (notice && getAppState() !== 'active') showNotice(notice).catch(nothing);
  for (const listener of [...listeners.UploadProgress]) listener(progress);
}

function reportBackup(progress: BackupProgress) {
  if (!isBackupMuted) for (const listener of [...listeners.BackupProgress]) listener(progress);
}

/** In front, the card of the side menu tells how the backup stands. */
async function notifyOfBackup(notice: BackupNotice) {
  if (!isAndroid) return;
  if (notice === 'over') {
    showsRunningBackup = false;
    // It may also be that of a run in the middle of which the phone has ended the app.
    await system.withdrawNotice(RUNNING_BACKUP);
    return;
  }
  const isRunning = notice === 'running';
  if (getAppState() === 'active' || (isRunning && showsRunningBackup)) return;
  showsRunningBackup ||= isRunning;
  await showNotice(BACKUP_NOTICES[notice], isRunning);
}

async function logout() {
  const close = signedIn.promise
    .then(({ queue, backup }) => Promise.all([backup.close(), queue.close()]))
    .catch(nothing);
  if (userId) closings.set(userId, Promise.all([closings.get(userId), close]));
  // What has waited for a sign-in is not meant for whoever comes next.
  signedIn.reject(new Error('Nobody is signed in'));
  signedIn = awaited();
  userId = manualDeviceId = undefined;
  // A second sign-out waits for what the first has begun.
  await Promise.race([Promise.all(closings.values()), wait(LONGEST_CLOSING)]);
}

function signIn(id: string) {
  if (id === userId) return;
  if (userId) logout();
  userId = id;
  const session = signedIn;
  const open = () => session === signedIn && session.resolve(openSession(id));
  const isClosing = closings.get(id);
  if (isClosing) isClosing.then(open);
  else open();
}

function openSession(id: string) {
  const reach = async (deviceId: string) => (await connected.promise).reach(id, deviceId);
  const queue = openQueue(id, { reach, report, placeInBackup: (...photo) => backup.placeOf(...photo) });
  const backup = openBackup(id, {
    reach,
    isUploading: queue.isAtWork,
    report: reportBackup,
    onStored(deviceId) {
      for (const listener of [...listeners.BackupStored]) listener(deviceId);
    },
    notify: (notice) => void notifyOfBackup(notice).catch(nothing),
    onNewFailure: async () => (await connected.promise).onNewBackupFailure(),
    onBoxAway: (deviceId) => void connected.promise.then((host) => host.onBoxAway(deviceId)),
  });
  return { queue, backup };
}

const withQueue = <Result>(use: (open: Queue) => Promise<Result>) => signedIn.promise.then(({ queue }) => use(queue));
const withBackup = <Result>(use: (open: Backup) => Promise<Result>) =>
  signedIn.promise.then(({ backup }) => use(backup));
const tellBackup = (use: (open: Backup) => Promise<unknown>) => void withBackup(use).catch(nothing);

/** Files go to the box that is chosen at the time of the call, even if the call has to wait for a sign-in. */
const toQueue = (how: 'announce' | 'add') => (uploads: readonly UploadFile[]) => {
  const chosen = manualDeviceId;
  return withQueue((open) => open[how](uploads, chosen ?? manualDeviceId));
};

// The system starts the app's script for this, without a screen, and the app connects as at any start.
system.defineBackgroundWork(async () => {
  await connected.promise;
  const wishes = userId ? [withQueue((open) => open.workOff()), withBackup((open) => open.workOff())] : [];
  return (await Promise.all(wishes)).includes(true);
});

export const transfers: Transfers = {
  connect(host) {
    removeOldCopies().catch(nothing);
    saveForgottenPhotos(host.userId).catch(nothing);
    connected.resolve(host);
    // A stored session counts at once: without a network the sign-in to the box would be long in coming.
    if (host.userId) signIn(host.userId);
  },
  login: ({ userID }) => signIn(userID),
  logout,
  setNotificationOptions(texts) {
    noticeTexts = texts;
  },

  announceUploadFiles: toQueue('announce'),
  setUploadFiles: toQueue('add'),
  getPendingFiles: () => withQueue((open) => open.pending()),
  getArrivals: (deviceId) => withQueue((open) => open.arrivals(deviceId)),
  cancelUpload: (fileIds) => void withQueue((open) => open.cancel(fileIds)).catch(nothing),
  cancelAllUploads: () => void withQueue((open) => open.cancel()).catch(nothing),
  setManualUploadDeviceId(deviceId) {
    manualDeviceId = deviceId;
  },

  toggleCameraRollBackup: (isOn) => tellBackup((open) => open.choose({ isOn })),
  setAutoBackupDeviceId: (deviceId, rootId) => tellBackup((open) => open.choose({ destination: { deviceId, rootId } })),
  setAutoBackupFolders: (folders) => tellBackup((open) => open.choose({ folders })),
  toggleUseCellularDataForBackup: (usesCellular) => tellBackup((open) => open.choose({ usesCellular })),
  toggleBackupPaused: (isPaused) => tellBackup((open) => open.pause(isPaused)),
  restartCameraRollBackup: () => tellBackup((open) => open.restart()),
  lookForRoom: () => tellBackup((open) => open.lookForRoom()),
  lookForBox: () => tellBackup((open) => open.lookForBox()),
  forgetBackupsTo: (deviceId) => tellBackup((open) => open.forget(deviceId)),
  getAutoBackupFolders: foldersByStorage,
  getBackupProgress: async () => (userId ? withBackup((open) => open.read()) : undefined),
  enableAutoBackupProgress(isOn) {
    isBackupMuted = !isOn;
  },

  toggleSumoLogEnabled(isOn) {
    isLogging = isOn;
  },
  onAppRefresh() {
    // The next notice asks for them, by when the new language is there.
    noticeTexts = undefined;
  },
  shouldUpdateDeviceInfo: () => void connected.promise.then((host) => host.readBoxesAgain()),
  async getAnalyticsInfo() {
    const { total, used } = await system.diskSpace();
    // Of whole numbers alone can anybody count how many phones have them.
    return { diskTotalSpace: Math.round(total / GB), diskUsedSpace: Math.round(used / GB) };
  },
  // A player is waiting for the answer, so this one does not wait for a sign-in.
  getFileByHash: (hash) =>
    userId ? withQueue((open) => open.findByHash(hash)) : Promise.reject(new Error('Nobody is signed in')),
  scheduleLocalNotification(title, message, parameters, number) {
    const values = new Map(Object.entries(parameters));
    const filled = (text: string) => text.replace(/\{\{(\w+)\}\}/g, (gap, name) => String(values.get(name) ?? gap));
    system.notify(String(number), filled(title), filled(message)).catch(nothing);
  },

  on(name, listener) {
    listeners[name].add(listener);
    return () => void listeners[name].delete(listener);
  },
};
