// Time in the background, notices, power saving, staying awake, and the hash, the download and the upload of a file. A
// test plays the system's part.
const { mockHas } = require('../sources');

jest.mock('expo-task-manager', () => ({ defineTask: jest.fn() }));

jest.mock('expo-background-task', () => ({
  BackgroundTaskResult: { Success: 1, Failed: 2 },
  registerTaskAsync: jest.fn(async () => {}),
  unregisterTaskAsync: jest.fn(async () => {}),
}));

jest.mock('expo-notifications', () => {
  /** What the phone shows, by id. Android rings for each notice that does not forbid it. */
  const tray = new Map();
  let handler;
  /** Android takes an app that has only just left the front for open, and no test waits for the end of that. */
  const mayShow = async () =>
    require('react-native').Platform.OS === 'ios' || !!(await handler?.handleNotification())?.shouldShowList;
  return {
    tray,
    setNotificationHandler: jest.fn((given) => {
      handler = given;
    }),
    scheduleNotificationAsync: jest.fn(async ({ identifier, content }) => {
      if (await mayShow()) tray.set(identifier, { title: content.title, hasRung: content.sound !== false });
      return identifier;
    }),
    dismissNotificationAsync: jest.fn(async (identifier) => void tray.delete(identifier)),
    getBadgeCountAsync: jest.fn(async () => 0),
    setBadgeCountAsync: jest.fn(async () => true),
    getPresentedNotificationsAsync: jest.fn(async () => []),
  };
});

jest.mock('expo-battery/build/ExpoBattery', () => ({
  getBatteryLevelAsync: jest.fn(async () => 1),
  getBatteryStateAsync: jest.fn(async () => 1),
  isLowPowerModeEnabledAsync: jest.fn(async () => false),
  addListener: jest.fn(() => ({ remove: jest.fn() })),
}));

jest.mock('expo-keep-awake', () => {
  /** The phone falls asleep only while there is none. */
  const held = new Set();
  return {
    held,
    activateKeepAwakeAsync: async (hold) => void held.add(hold),
    deactivateKeepAwake: async (hold) => void held.delete(hold),
  };
});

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
  FileSystemFile,
  FileSystemUploadTask,
} = require('../../node_modules/expo-file-system/mocks/FileSystem');

const isIOS = () => require('react-native').Platform.OS === 'ios';

const TYPES = { jpg: 'image/jpeg', png: 'image/png', heic: 'image/heic', mov: 'video/quicktime' };

/** Android looks for it only in plain names, without a space or an accent. */
Object.defineProperty(FileSystemFile.prototype, 'type', {
  get() {
    const name = decodeURIComponent(this.uri).split('/').at(-1);
    return isIOS() || /^[\w.\-()%]+$/.test(name) ? (TYPES[name.split('.').at(-1).toLowerCase()] ?? null) : null;
  },
});

/** In the background an iPhone sends from another process, which reads the app's own folders and no others. */
const mayBeSent = ({ uri }, sessionType) =>
  !isIOS() ||
  sessionType === 'foreground' ||
  [documentDirectory, cacheDirectory, 'file:///mock/tmp/'].some((folder) => uri.startsWith(folder));

/** What an app in the background hands to that process, an iPhone sends when it sees fit. Here it never does. */
const isPutOff = (sessionType) =>
  isIOS() && sessionType === 'background' && require('react-native').AppState.currentState === 'background';

/** An iPhone goes on with the sends of an app that it has ended. */
const begun = new Map();
const UPLOADS = 'expo-file-system/ios/FileSystemUploadTask.swift';
const takesOver = (task) =>
  mockHas(UPLOADS, 'self.uploadTask = begun') && !(task.isPutOff && mockHas(UPLOADS, '$0.countOfBytesSent > 0'));

Object.assign(FileSystemUploadTask.prototype, {
  async start(url, file, { httpMethod: method, headers, sessionType }) {
    if (!file.exists || !mayBeSent(file, sessionType)) throw new Error(`Unable to upload a file: ${file.uri}`);
    const isAside = isIOS() && sessionType === 'background';
    const earlier = isAside && begun.get(url);
    if (earlier && takesOver(earlier)) {
      this.stop = earlier.stop;
      return earlier.sending;
    }
    const stop = new AbortController();
    this.stop = stop;
    const send = async () => {
      if (isPutOff(sessionType))
        await new Promise((_, reject) => stop.signal.addEventListener('abort', () => reject(new Error('Cancelled'))));
      const reply = await fetch(url, { method, headers, body: file.bytesSync(), signal: stop.signal });
      return { status: reply.status, body: await reply.text(), headers: {} };
    };
    const task = { stop, isPutOff: isPutOff(sessionType), sending: send().finally(() => begun.delete(url)) };
    if (isAside) begun.set(url, task);
    return task.sending;
  },
  cancel() {
    this.stop?.abort();
  },
});
