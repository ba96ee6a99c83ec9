// The transfer engine alone, on a phone that may end it at any moment, with a box of the simulator.
import { FileSystemUploadTask } from '../node_modules/expo-file-system/mocks/FileSystem';
import { controlsAt } from '../simulator/controls/remote';

/** What the phone keeps while the app is closed. */
const KEPT = [
  'expo-file-system',
  'expo-file-system/legacy',
  'expo-sqlite/kv-store',
  'expo-media-library',
  'expo-media-library/legacy',
  'expo-notifications',
];

export const controls = controlsAt(SIMULATOR);

const forEver = () => new Promise(() => {});

/** An app that was ended neither hears nor says anything more. */
const whileRunning = (life, calls) =>
  Object.fromEntries(
    Object.entries(calls).map(([name, call]) => [
      name,
      async (...how) => {
        const answer = life.isOver ? undefined : await call(...how);
        return life.isOver ? forEver() : answer;
      },
    ]),
  );

export async function addBox() {
  const person = 'ada@example.com';
  const { id, network } = await controls.addBox({ owner: person });
  const token = await controls.tokenFor({ person });
  const where = { box: id, person };
  const files = async (folder) => (await controls.readFolder({ ...where, folder })).map(({ id: _, ...file }) => file);
  return { id, where, base: network.proxyURL, token, files };
}

export async function until(isSo) {
  while (!(await isSo())) await new Promise((resolve) => setTimeout(resolve, 20));
}

/** The phone puts the app to sleep in the middle of the first sends of a file, and wakes it a day later. */
export function cutSends({ name, times, onWake }) {
  const { now } = Date;
  const { start } = FileSystemUploadTask.prototype;
  const sent = [];
  let nights = 0;
  Date.now = () => now() + nights * 24 * 3_600_000;
  FileSystemUploadTask.prototype.start = async function (url, file, options) {
    sent.push(file.name);
    if (file.name !== name || nights === times) return start.call(this, url, file, options);
    nights++;
    onWake?.();
    throw new Error('Unable to upload a file: The network connection was lost.');
  };
  const restore = () => {
    Date.now = now;
    FileSystemUploadTask.prototype.start = start;
  };
  return { sent, restore };
}

const engines = [];

afterEach(async () => {
  for (const { transfers, kill } of engines.splice(0)) {
    transfers.logout();
    kill();
  }
  // The last run takes its notice back.
  await new Promise((resolve) => setTimeout(resolve, 100));
});

/** What an old box tells of its files. */
function withoutHashes({ read, list, ...calls }) {
  const bare = (file) => file && { ...file, hash: undefined };
  return {
    ...calls,
    read: async (id) => bare(await read(id)),
    list: (id, see) => list(id, (file) => see(bare(file))),
  };
}

/** `name` is what the phone calls itself. */
export function startEngine({ id, base, token, isOld }, name = 'Acme') {
  const natives = KEPT.map((name) => [name, require(name)]);
  jest.resetModules();
  for (const [name, native] of natives) jest.doMock(name, () => native);
  const { initialState } = require('@/store/state');
  require('@/store/access').bindStore({ getState: () => initialState, dispatch() {} });
  const { uploadCalls } = require('@/net/upload');
  const { transfers } = require('@/platform/transfers');

  Object.assign(require('@/platform/device').device, { name, manufacturer: name, model: 'One' });

  const life = { isOver: false };
  const calls = uploadCalls(() => ({ base, token }));
  const box = whileRunning(life, isOld ? withoutHashes(calls) : calls);
  const outcomes = new Map();
  transfers.on('UploadProgress', ({ fileId, type }) => outcomes.set(fileId, type));
  transfers.connect({
    userId: 'ada',
    reach: async () => box,
    noticeTexts: () => ({ notificationTitle: 'Auto backup' }),
    onNewBackupFailure: async () => {},
    onBoxAway() {},
  });
  transfers.setManualUploadDeviceId(id);
  const engine = {
    transfers,
    /** Yields how each upload has ended. */
    async upload(items, target) {
      const uploads = items.map((item) => ({ fileId: item.id, fileUri: item.id, folderId: 'root', ...target }));
      await transfers.setUploadFiles(uploads);
      await until(() => life.isOver || items.every((item) => outcomes.has(item.id)));
      return items.map((item) => outcomes.get(item.id));
    },
    /** Resolves once a run has gone through all that it could, and yields how the backup then stands. */
    async backUp(folders = [], { usesCellular = true } = {}) {
      transfers.setAutoBackupFolders(folders);
      transfers.toggleUseCellularDataForBackup(usesCellular);
      transfers.setAutoBackupDeviceId(id, 'root');
      transfers.toggleCameraRollBackup(true);
      await until(async () => life.isOver || (await transfers.getBackupProgress()).isCompleted);
      return transfers.getBackupProgress();
    },
    kill() {
      life.isOver = true;
    },
  };
  engines.push(engine);
  return engine;
}
