// The engine that brings files to a box. It is the same on a phone and in a browser, but for `sources` and `system`.
import { isAndroid } from '@/config/checks';
import { UPLOAD_EVENT_TYPES as EVENT } from '@/config/constants';
import { getAppState } from '../app-state';
import { files } from '../files';
import { openQueue, type Queue } from './queue';
import { system } from './system';
import type { TransferEvents, TransferHost, Transfers, UploadProgress } from './types';

const GB = 1024 ** 3;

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
let queue = awaited<Queue>();
let userId: string | undefined;
let manualDeviceId: string | undefined;
let noticeTexts: Readonly<Record<string, string>> | undefined;
let isLogging = false;

const listeners: { readonly [Name in keyof TransferEvents]: Set<(event: TransferEvents[Name]) => void> } = {
  UploadProgress: new Set(),
  BackupProgress: new Set(),
};

/** The record holds no name and no id, since an id may hold a name. */
async function logFailure({ type, messageCode }: UploadProgress) {
  const time = new Date().toISOString();
  const record = JSON.stringify({ time, operation: 'HVTransferManager.upload', type, messageCode });
  await files.append(`${(await connected.promise).logFolder}uploads-${time.slice(0, 10)}.log`, `${record}\n`);
}

/** In front, the app tells of a refusal itself. */
async function notifyOfRefusal() {
  const { stoppedManualNotificationTitle: title, stoppedManualNotificationBody: body } = noticeTexts ?? {};
  if (isAndroid && title && body && getAppState() !== 'active') await system.notify('upload-refused', title, body);
}

function report(progress: UploadProgress) {
  if (isLogging && progress.type !== EVENT.COMPLETE) logFailure(progress).catch(nothing);
  if (progress.type === EVENT.ERROR_403) notifyOfRefusal().catch(nothing);
  for (const listener of [...listeners.UploadProgress]) listener(progress);
}

function logout() {
  queue.promise.then((left) => left.close()).catch(nothing);
  // What has waited for a sign-in is not meant for whoever comes next.
  queue.reject(new Error('Nobody is signed in'));
  queue = awaited();
  userId = manualDeviceId = undefined;
}

function signIn(id: string) {
  if (id === userId) return;
  if (userId) logout();
  userId = id;
  const reach = async (deviceId: string) => (await connected.promise).reach(id, deviceId);
  queue.resolve(openQueue(id, { reach, report }));
}

const withQueue = <Result>(use: (open: Queue) => Promise<Result>) => queue.promise.then(use);

// The system starts the app's script for this, without a screen, and the app connects as at any start.
system.defineBackgroundWork(async () => {
  await connected.promise;
  const isAnyLeft = !!userId && (await withQueue((open) => open.workOff()));
  if (!isAnyLeft) await system.wantBackgroundTime(false);
});

/** The app backs nothing up yet, so these settings are taken without effect. */
const backup = {
  toggleCameraRollBackup: nothing,
  setAutoBackupDeviceId: nothing,
  setAutoBackupFolders: nothing,
  restartCameraRollBackup: nothing,
  toggleBackupPaused: nothing,
  toggleUseCellularDataForBackup: nothing,
  getAutoBackupFolders: async () => [],
  getBackupProgress: async () => undefined,
  enableAutoBackupProgress: nothing,
} satisfies Partial<Transfers>;

export const transfers: Transfers = {
  connect(host) {
    connected.resolve(host);
    // A stored session counts at once: without a network the sign-in to the box would be long in coming.
    if (host.userId) signIn(host.userId);
  },
  login: ({ userID }) => signIn(userID),
  logout,
  setNotificationOptions(texts) {
    noticeTexts = texts;
  },

  setUploadFiles(uploads) {
    const chosen = manualDeviceId;
    return withQueue((open) => open.add(uploads, chosen ?? manualDeviceId));
  },
  getPendingFiles: () => withQueue((open) => open.pending()),
  cancelUpload: (fileIds, options) => void withQueue((open) => open.cancel(fileIds, options?.isGivenUp)).catch(nothing),
  cancelAllUploads: () => void withQueue((open) => open.cancel()).catch(nothing),
  setManualUploadDeviceId(deviceId) {
    manualDeviceId = deviceId;
  },

  ...backup,

  toggleSumoLogEnabled(isOn) {
    isLogging = isOn;
  },
  onAppRefresh: () => void connected.promise.then((host) => (noticeTexts &&= host.noticeTexts())),
  shouldUpdateDeviceInfo: () => void connected.promise.then((host) => host.readBoxesAgain()),
  async getAnalyticsInfo() {
    const { total, used } = await system.diskSpace();
    return { diskTotalSpace: total / GB, diskUsedSpace: used / GB };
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
