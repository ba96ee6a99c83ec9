// Time in the background, notices, power saving, and the hash, the download and the upload of a file. A test plays the
// system's part.
jest.mock('expo-task-manager', () => ({ defineTask: jest.fn() }));

jest.mock('expo-background-task', () => ({
  BackgroundTaskResult: { Success: 1, Failed: 2 },
  registerTaskAsync: jest.fn(async () => {}),
  unregisterTaskAsync: jest.fn(async () => {}),
}));

jest.mock('expo-notifications', () => ({
  scheduleNotificationAsync: jest.fn(async () => ''),
  dismissNotificationAsync: jest.fn(async () => {}),
  getBadgeCountAsync: jest.fn(async () => 0),
  setBadgeCountAsync: jest.fn(async () => true),
  getPresentedNotificationsAsync: jest.fn(async () => []),
}));

jest.mock('expo-battery', () => ({
  isLowPowerModeEnabledAsync: jest.fn(async () => false),
  addLowPowerModeListener: jest.fn(() => ({ remove: jest.fn() })),
}));

jest.mock('react-native-blob-util', () => ({
  config: jest.fn(),
  fs: {
    dirs: { CacheDir: '/cache' },
    async hash(path, algorithm) {
      const { File } = require('expo-file-system');
      const file = new File(`file://${path.split('/').map(encodeURIComponent).join('/')}`);
      if (!file.exists) throw new Error(`ENOENT: No such file '${path}'`);
      return require('node:crypto').createHash(algorithm).update(file.bytesSync()).digest('hex');
    },
    unlink: jest.fn(async () => {}),
  },
}));

const {
  cacheDirectory,
  documentDirectory,
  FileSystemUploadTask,
} = require('../../node_modules/expo-file-system/mocks/FileSystem');

/** An iPhone sends from another process, which reads the app's own folders and no others. */
const mayBeSent = ({ uri }) =>
  require('react-native').Platform.OS !== 'ios' ||
  [documentDirectory, cacheDirectory, 'file:///mock/tmp/'].some((folder) => uri.startsWith(folder));

Object.assign(FileSystemUploadTask.prototype, {
  async start(url, file, { httpMethod: method, headers }) {
    if (!file.exists || !mayBeSent(file)) throw new Error(`Unable to upload a file: ${file.uri}`);
    this.stop = new AbortController();
    const reply = await fetch(url, { method, headers, body: file.bytesSync(), signal: this.stop.signal });
    return { status: reply.status, body: await reply.text(), headers: {} };
  },
  cancel() {
    this.stop?.abort();
  },
});
