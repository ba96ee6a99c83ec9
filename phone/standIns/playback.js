const { mockHas } = require('../sources');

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

jest.mock('expo-video/build/NativeVideoModule', () => {
  const isIOS = require('react-native').Platform.OS === 'ios';
  /** Of another app. */
  const music = { isPlaying: true };
  const sparesOthers = mockHas('expo-video/ios/NowPlayingManager.swift', 'guard players.contains(player) else {');

  class VideoPlayer extends mockPlayerClass(['replaceAsync']) {
    muted = false;
    // The package's types name 'auto' for both systems, but its Swift begins otherwise.
    audioMixingMode = isIOS ? 'doNotMix' : 'auto';
    play() {
      super.play();
      const { audioMixingMode: mode, muted } = this;
      if (mode === 'doNotMix' || (mode === 'auto' && !muted)) music.isPlaying = false;
    }
    pause() {
      super.pause();
      if (!isIOS) return;
      // Where no film plays, others may, and then the lock screen shows no buttons.
      require('expo-audio/build/AudioModule').session.isShared = true;
      // An iPhone then calls a film ready that has waited for data, and tells of its place.
      if (this.status !== 'loading') return;
      queueMicrotask(() => {
        super.emit('statusChange', { status: 'readyToPlay' });
        super.emit('timeUpdate', { currentTime: this.currentTime, bufferedPosition: 0 });
      });
    }
    release() {
      super.release();
      // With no buttons of its own to name, it would ask an iPhone to forget those of everybody.
      if (isIOS && !sparesOthers) require('expo-audio/build/AudioModule').remote.handlers = [];
    }
    replaceAsync(source) {
      this.next = source;
      return super.replaceAsync(source);
    }
    /** What a test lets it tell is of the source that was put in last. */
    emit(name, event) {
      if (this.next) super.emit('sourceChange', { source: this.next });
      this.next = undefined;
      if (name === 'statusChange') this.status = event.status;
      super.emit(name, event);
    }
  }
  return { music, VideoPlayer };
});

jest.mock('expo-audio/build/AudioModule', () => {
  const isIOS = require('react-native').Platform.OS === 'ios';
  /** Whether the phone's sound is the app's. On Android it is the app's while something plays. */
  const session = { isActive: false, isAllowed: true, isInCall: false, isShared: false };

  const addsHandlersOnce = mockHas('expo-audio/ios/MediaController.swift', 'guard !hasHandlers else { return }');
  /** Outside the app: the lock screen, and the one button of headphones. An iPhone never forgets a handler of its. */
  const remote = {
    player: undefined,
    hasHandlers: false,
    handlers: [],
    press() {
      for (const handle of remote.handlers) handle();
    },
  };

  /** What has failed never plays again. An iPhone tells of the press alone; Android, here up to version 12, loads it. */
  const hearsOfPress = isIOS
    ? mockHas('expo-audio/ios/AudioPlayer.swift', "updateStatus(with: ['playing': true])")
    : mockHas(
        'expo-audio/android/src/main/java/expo/modules/audio/service/AudioControlsService.kt',
        'currentPlayerRef.prepare()',
      );

  class AudioPlayer extends mockPlayerClass(['seekTo', 'setActiveForLockScreen']) {
    constructor(_source, _interval, keepsSession) {
      super();
      this.keepsSession = isIOS && keepsSession;
    }
    play() {
      super.play();
      if (isIOS && session.isInCall) throw new Error('Session activation failed');
      this.playing = true;
      session.isActive = session.isAllowed;
    }
    pause() {
      super.pause();
      // It is told once the caller is done, which may have put in the next track by then.
      if (this.playing) queueMicrotask(() => super.emit('playbackStatusUpdate', { isLoaded: true, playing: false }));
      this.playing = false;
      if (!this.keepsSession) session.isActive = false;
    }
    replace(source) {
      super.replace(source);
      this.isLoaded = this.hasFailed = false;
    }
    setActiveForLockScreen(isActive, about, options) {
      super.setActiveForLockScreen(isActive, about, options);
      remote.player = isActive ? this : undefined;
      // An iPhone sees to it a moment later, and takes what has no length yet for live.
      queueMicrotask(() => (remote.isLive = options?.isLiveStream ?? (isIOS && this.isLoaded === false)));
      if (!isActive || (remote.hasHandlers && (addsHandlersOnce || !isIOS))) return;
      remote.hasHandlers = true;
      remote.handlers.push(() => {
        const { player } = remote;
        if (player?.playing) player.pause();
        else if (!player?.hasFailed) player?.play();
        else if (hearsOfPress) player.emit('playbackStatusUpdate', { isLoaded: !isIOS, playing: true });
      });
    }
    emit(name, status) {
      this.isLoaded = status.isLoaded;
      this.hasFailed ||= !!status.error;
      super.emit(name, status);
      if (status.didJustFinish && !this.keepsSession) session.isActive = false;
    }
  }

  return {
    session,
    remote,
    AudioPlayer,
    AudioRecorder: class {},
    setAudioModeAsync: jest.fn(async ({ interruptionMode }) => {
      session.isShared = interruptionMode !== 'doNotMix';
    }),
    async setIsAudioActiveAsync(isActive) {
      session.isActive = isIOS && isActive;
      session.isAllowed = isIOS || isActive;
      if (isIOS && !isActive) require('expo-video/build/NativeVideoModule').music.isPlaying = true;
    },
  };
});
