// The native players. A test finds the newest in `globalThis.nativePlayers`, and lets it speak with `emit`.
function mockPlayerClass(methods) {
  class Player extends globalThis.expo.SharedObject {
    calls = [];
    constructor() {
      super();
      globalThis.nativePlayers = [...(globalThis.nativePlayers ?? []), this];
    }
    release() {
      this.calls.push(['release']);
    }
  }
  for (const name of ['play', 'pause', 'replace', ...methods])
    Player.prototype[name] = function (...args) {
      this.calls.push([name, ...args]);
      return /Async|seekTo/.test(name) ? Promise.resolve() : undefined;
    };
  return Player;
}

jest.mock('expo-video/build/NativeVideoModule', () => ({
  VideoPlayer: mockPlayerClass(['replaceAsync']),
}));

jest.mock('expo-audio/build/AudioModule', () => ({
  AudioPlayer: mockPlayerClass(['seekTo', 'setActiveForLockScreen']),
  AudioRecorder: class {},
  setAudioModeAsync: jest.fn(async () => {}),
}));
