// Time in the background, notices, power saving, and the hash and the download of a file. A test plays the system's part.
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
  fs: { dirs: { CacheDir: '/cache' }, hash: jest.fn(), unlink: jest.fn(async () => {}) },
}));
