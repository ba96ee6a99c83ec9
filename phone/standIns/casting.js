// The native side of casting. A test lets it speak through `DeviceEventEmitter`, under the names of these constants.
const { NativeModules } = require('react-native');

/**
 * Each event's constant is its own name, so a test emits 'SESSION_STARTED' as it stands. Each
 * answer becomes a mocked method that resolves to it, the same object at every call.
 */
const nativeModule = (events, answers) => ({
  // These do nothing, because the events do not come from this module.
  addListener() {},
  removeListeners() {},
  ...Object.fromEntries(events.map((name) => [name, name])),
  ...Object.fromEntries(Object.entries(answers).map(([name, answer]) => [name, jest.fn(async () => answer)])),
});

// Adds to the native modules that are there already, and leaves the others in place.
Object.assign(NativeModules, {
  RNGCCastContext: nativeModule([], { getCastState: 'noDevicesAvailable' }),
  RNGCCastSession: nativeModule([], { getCastDevice: null }),
  RNGCSessionManager: nativeModule(
    ['STARTING', 'STARTED', 'START_FAILED', 'RESUMED', 'ENDED'].map((name) => `SESSION_${name}`),
    { getCurrentCastSession: null, endCurrentSession: null },
  ),
  RNGCRemoteMediaClient: nativeModule(['MEDIA_STATUS_UPDATED', 'MEDIA_PROGRESS_UPDATED'], {
    loadMedia: null,
    play: null,
    pause: null,
    stop: null,
    requestStatus: null,
    getMediaStatus: { playerState: 'playing' },
    setProgressUpdateInterval: null,
  }),
});
