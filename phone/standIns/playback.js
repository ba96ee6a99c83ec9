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

jest.mock('expo-audio/build/AudioModule', () => {
  const isIOS = require('react-native').Platform.OS === 'ios';
  /** Whether the phone's sound is the app's. On Android it is the app's while something plays. */
  const session = { isActive: false, isAllowed: true };

  class AudioPlayer extends mockPlayerClass(['seekTo', 'setActiveForLockScreen']) {
    constructor(_source, _interval, keepsSession) {
      super();
      this.keepsSession = isIOS && keepsSession;
    }
    play() {
      super.play();
      session.isActive = session.isAllowed;
    }
    pause() {
      super.pause();
      if (!this.keepsSession) session.isActive = false;
    }
    emit(name, status) {
      super.emit(name, status);
      if (status.didJustFinish && !this.keepsSession) session.isActive = false;
    }
  }

  return {
    session,
    AudioPlayer,
    AudioRecorder: class {},
    setAudioModeAsync: jest.fn(async () => {}),
    async setIsAudioActiveAsync(isActive) {
      session.isActive = isIOS && isActive;
      session.isAllowed = isIOS || isActive;
    },
  };
});
