import { useEventListener } from 'expo';
import { type AudioStatus, setAudioModeAsync, setIsAudioActiveAsync, useAudioPlayer } from 'expo-audio';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { Image, Platform, StyleSheet } from 'react-native';
import { VIDEO_STARTED_PLAYBACK_ERROR } from '@/config/constants';
import type { AddressOfClip, MayPlayType, PlaybackProps, SoundProps, UseSoundOfPhone } from './types';

export const mayPlayType: MayPlayType = () => true;

export const addressOfClip: AddressOfClip = (clip) => Image.resolveAssetSource(clip as number).uri;

/**
 * Both systems tell the cause of a failure in their message alone, an iPhone in its own language and by a code. That a
 * source has failed may before its start also mean a file that cannot be played.
 */
const BROKEN_LINE =
  /NSURLErrorDomain|network|connect|internet|socket|http|timed? ?out|end of stream|unable to resolve host|^source error/i;
/**
 * Of a track, these tell so even before its start: a box that refuses, as in its restart, says nothing of the file,
 * unless it no longer has it or gives it to nobody.
 */
const NO_LINE =
  /NSURLErrorDomain -10(0[1345689]|1[138]|20)\b|network.connection|bad_http_status(?!.* 4(03|04|10)\b)|internet connection|could not connect|timed out/i;

/** Of a video, only these do: a box that refuses may be unable to convert it. */
const NO_LINE_TO_VIDEO = /NSURLErrorDomain -10(0[134569]|18|20)\b|javax?\.net\./;

/** A video that looks for another place stands still for a moment. What the phone has paused stays so. */
const MOMENT = 300;

const errorText = (message: string, hasStarted: boolean) =>
  hasStarted && BROKEN_LINE.test(message) ? VIDEO_STARTED_PLAYBACK_ERROR : message;

/** Seconds. No phone tells of its place more seldom than each second. */
const STEP = 1.5;

/** An iPhone goes on telling of the place that it leaves until it has found the next one, on a slow line for seconds. */
function createPlace(move: (seconds: number) => void) {
  let place = 0;
  let left: number | undefined;
  let isLoaded = false;
  function seek(seconds: number) {
    if (isLoaded) {
      left ??= place;
      move(seconds);
    }
    place = seconds;
  }
  return {
    isLoaded: () => isLoaded,
    /** Whatever a phone would make of a move while it loads, the source begins at the last place that was asked for. */
    load(startAt: number) {
      [place, isLoaded] = [startAt, false];
    },
    /** The phone may have put it elsewhere by itself. */
    begin(at = 0) {
      const start = place;
      [place, left, isLoaded] = [at, undefined, true];
      if (start > 0 || at > STEP) seek(start);
    },
    seek,
    /** Where it is, or on its way to, when the phone tells of this place. */
    when(told: number) {
      if (left === undefined || Math.abs(told - left) > STEP) [place, left] = [told, undefined];
      return place;
    },
  };
}

/** Players that are open, whether they play or not, and leave the phone's sound to nobody else. */
let open = 0;

/** Android needs no telling, and would play no more. */
export const useSoundOfPhone: UseSoundOfPhone = () => {
  useEffect(() => {
    if (Platform.OS !== 'ios') return undefined;
    open++;
    return () => {
      open--;
      // The player itself goes a moment later.
      setTimeout(() => !open && setIsAudioActiveAsync(false).catch(() => {}), MOMENT);
    };
  }, []);
};

/** Fills its parent, and takes no touches. */
export function VideoSurface({ source, paused, muted = false, mixes = muted, ref, ...told }: PlaybackProps) {
  const player = useVideoPlayer(null, (made) => {
    made.timeUpdateEventInterval = 1;
    made.muted = muted;
    // An iPhone would stop the person's music even for a video without a sound.
    if (mixes) made.audioMixingMode = 'mixWithOthers';
  });
  const [place] = useState(() =>
    createPlace((seconds) => {
      player.currentTime = seconds;
    }),
  );
  const onError = useEffectEvent(told.onError);

  useImperativeHandle(ref, () => place);

  const standing = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Until then "ready" may be said of the last one, which an iPhone calls so when it is paused while it waits for data. */
  const isPutIn = useRef(true);

  useEffect(() => {
    isPutIn.current = player.status !== 'loading';
    place.load(source.startAt);
    player.pause();
    player.replaceAsync({ uri: source.uri }).catch((error: Error) => onError(error.message));
    return () => clearTimeout(standing.current);
  }, [player, source]);

  useEffect(() => {
    if (place.isLoaded()) paused ? player.pause() : player.play();
    return () => clearTimeout(standing.current);
  }, [player, paused]);

  useEventListener(player, 'sourceChange', () => {
    isPutIn.current = true;
  });
  useEventListener(player, 'statusChange', ({ status, error }) => {
    if (status === 'error') {
      const { message = '' } = error ?? {};
      const isForLine = NO_LINE_TO_VIDEO.test(message);
      return told.onError(isForLine ? VIDEO_STARTED_PLAYBACK_ERROR : errorText(message, place.isLoaded()));
    }
    if (place.isLoaded()) return told.onBuffer(status === 'loading');
    if (status !== 'readyToPlay' || !isPutIn.current) return;
    // On a return to the app an iPhone loads the last source anew by itself, and puts at its place whatever is then put in.
    place.begin(Platform.OS === 'ios' ? player.currentTime : 0);
    if (!paused) player.play();
    told.onLoad();
  });
  useEventListener(player, 'playingChange', () => {
    clearTimeout(standing.current);
    if (!place.isLoaded()) return;
    standing.current = setTimeout(() => {
      // It also stands still while it waits for data.
      if (player.status === 'readyToPlay' && player.playing === paused) told.onPausedOutside(!player.playing);
    }, MOMENT);
  });
  useEventListener(player, 'timeUpdate', ({ currentTime, bufferedPosition }) => {
    // Android tells each second, also of the beginning of a source that loads or has failed to.
    if (!place.isLoaded()) return;
    told.onProgress({
      currentTime: place.when(currentTime),
      playableDuration: Math.max(0, bufferedPosition),
      duration: player.duration || 0,
    });
  });
  useEventListener(player, 'playToEnd', () => place.isLoaded() && told.onEnd());

  return (
    <VideoView
      player={player}
      nativeControls={false}
      contentFit="contain"
      // Or an iPhone looks for texts in the picture of a paused film, and lays a button over it that nobody can press.
      allowsVideoFrameAnalysis={false}
      accessibilityIgnoresInvertColors
      style={styles.surface}
    />
  );
}

/** Plays on in the background, with the system's controls on the lock screen. */
export function Sound({ source, paused, title, ref, ...told }: SoundProps) {
  // A locked iPhone stops the app as soon as the sound is given up, which would be after every track.
  const player = useAudioPlayer(null, { keepAudioSessionActive: true });
  const isPlaying = useRef(false);
  /** It has failed, or is at its end, and stands still until it is loaded anew. */
  const isOver = useRef(false);
  const [place] = useState(() => createPlace((seconds) => void player.seekTo(seconds)));

  useSoundOfPhone();
  useImperativeHandle(ref, () => place);

  // Anew at each start: a film in between opens an iPhone's sound to others, and then its lock screen has no buttons.
  const isHeld = Platform.OS === 'ios' && paused;
  useEffect(() => {
    const mode = { playsInSilentMode: true, shouldPlayInBackground: true, interruptionMode: 'doNotMix' } as const;
    if (!isHeld) setAudioModeAsync(mode).catch(() => {});
  }, [isHeld]);

  // What has not loaded yet would count as a live stream on an iPhone, whose lock screen then shows no progress.
  useEffect(() => player.setActiveForLockScreen(true, { title }, { isLiveStream: false }), [player, title]);

  useEffect(() => {
    isPlaying.current = isOver.current = false;
    place.load(source.startAt);
    player.pause();
    player.replace({ uri: source.uri });
  }, [player, source]);

  const obey = useEffectEvent(() => {
    if (paused) return player.pause();
    try {
      player.play();
    } catch {
      // An iPhone that is in a call refuses.
      told.onPausedOutside(true);
    }
  });

  useEffect(() => {
    if (place.isLoaded()) obey();
  }, [player, paused]);

  function begin() {
    place.begin();
    if (!paused) obey();
    told.onLoad();
  }

  useEventListener(player, 'playbackStatusUpdate', (status: AudioStatus) => {
    const { currentTime, duration, playing, isBuffering } = status;
    if (status.error) {
      isOver.current = true;
      return told.onError(errorText(status.error, place.isLoaded() || NO_LINE.test(status.error)));
    }
    // A press outside the app asks for it anew. That it has stopped at its end, an iPhone may tell after the end.
    if (isOver.current) return playing && paused && told.onPausedOutside(false);
    // The status may still be that of the track before, so the player is asked.
    if (!place.isLoaded()) return player.isLoaded && begin();
    if (status.didJustFinish) {
      isOver.current = true;
      return told.onEnd();
    }
    told.onBuffer(isBuffering);
    told.onProgress({ currentTime: place.when(currentTime), playableDuration: 0, duration: duration || 0 });
    if (isBuffering || playing === isPlaying.current) return;
    isPlaying.current = playing;
    if (playing === paused) told.onPausedOutside(!playing);
  });

  return null;
}

const styles = StyleSheet.create({
  surface: { position: 'absolute', width: '100%', height: '100%', pointerEvents: 'none' },
});
