// Steers the television for the video that the viewer has on show. The store says what the television does; this is
// what the page and the controls in the toolbar know beyond that.
import { useSyncExternalStore } from 'react';
import { HIGH_PROFILE, OPTIMIZED, ORIGINAL } from '@/config/constants';
import { getVideoDetailProperties } from '@/features/viewer/state/items';
import { sendVideoPlayBackLogs } from '@/features/viewer/video/logs';
import { askForPlayback } from '@/features/viewer/video/probe';
import { createSeekFilter } from '@/features/viewer/video/seeking';
import type { Resolution } from '@/net/endpoints/content/bytes/video';
import { isUnder } from '@/net/http/urls';
import { generateCorrelationId } from '@/net/logs/collector';
import { store } from '@/store/access';
import { videoPlayer } from '@/store/actions/content/viewer';
import { createListeners } from '@/store/listeners';
import { getCastMediaInfo, getChromecastConnected, getSelectedDeviceConnectionType } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import type { CastMediaInfoState } from '@/store/state/content/viewer';
import { seekToEnd, togglePauseCast } from './castState';
import { type Choice, castMedia, getCastInitialRes, heightsUpTo } from './handOver';

/** In ms, without a further change of the way to the box. */
const SETTLED_AFTER = 5000;

interface CastPlayerState {
  /** Absent until the video has been cast. It stays after the end, and the controls with it. */
  readonly choice?: Choice;
  /** The box has been asked how the video can be played. */
  readonly isDeciding?: boolean;
  /** Where the finger holds the seek bar. */
  readonly seekingTo?: number;
  /** Where the video was paused when its session ended. The next session goes on from there. */
  readonly leftAt?: number;
  /** Where the television could not go on, as while the box restarts. The next press does, if the box has the video. */
  readonly lostAt?: number;
  /** Where the television was told to begin. Until it has, the store knows of no position. */
  readonly sentFrom?: number;
  /** The television could not even begin with the stored file. */
  readonly isUnread?: boolean;
  readonly isListOpen?: boolean;
}

/** What the television holds, if it is this video. */
export function getCastOf(state: RootState, id: string) {
  const cast = getCastMediaInfo(state);
  return getChromecastConnected(state) && cast.videoId === id ? cast : undefined;
}

const isPlaying = (cast: CastMediaInfoState | undefined) => !!cast && !cast.chromecastPaused;

const castRestoreState = ({ isDirectUri, isOptimized, maxResolution, resolution }: CastMediaInfoState): Choice => ({
  isDirectUri,
  isOptimized,
  isShowResolutionOptions: true,
  maxResolution: maxResolution || null,
  resolution: resolution || undefined,
});

function createCastPlayer(file: FileRecord, onChange: () => void) {
  const last = getCastMediaInfo(store.getState());
  let state: CastPlayerState = last.file?.id === file.id ? { lostAt: last.failedAt } : {};
  let isOpen = true;
  let videoEventID = generateCorrelationId();
  let followed: CastMediaInfoState | undefined;
  let settling: ReturnType<typeof setTimeout> | undefined;
  const seeks = createSeekFilter();

  const isCasting = () => getChromecastConnected(store.getState());
  const onAir = () => getCastOf(store.getState(), file.id);
  /** The box is now called at another address than the one that the television was sent. */
  const hasMoved = ({ url }: CastMediaInfoState) =>
    !!url && !isUnder(url, getVideoDetailProperties(store.getState())(file).source.baseUrl);
  const logged = () => ({ videoEventID, progress: onAir()?.progress ?? 0, resolution: state.choice?.resolution });

  function set(changes: CastPlayerState) {
    state = { ...state, ...changes };
    onChange();
  }

  function handOver(choice: Choice, position: number) {
    set({ choice, sentFrom: position, leftAt: undefined, lostAt: undefined });
    castMedia(file, choice, position);
  }

  function start(choice: Choice, position: number) {
    const resolution = getCastInitialRes(file, choice, getSelectedDeviceConnectionType(store.getState()));
    handOver({ ...choice, resolution }, position);
  }

  /**
   * A television may lack the codec of a file that the phone can play, as that of an iPhone's films. Of those the person can
   * choose no other stream, so after a failure the next press asks for a converted one.
   */
  function readable(choice: Choice): Choice {
    const isForCodec = state.isUnread && file.video?.videoCodec !== HIGH_PROFILE;
    if (!isForCodec || choice.resolution !== ORIGINAL || !choice.isShowResolutionOptions) return choice;
    const [resolution = ORIGINAL] = heightsUpTo(choice.maxResolution);
    return { ...choice, resolution };
  }

  function decide(prefersOptimized: boolean, position = 0) {
    set({ isDeciding: true });
    askForPlayback({
      file,
      player: logged(),
      prefersOptimized,
      isWanted: () => isOpen,
      onAnswer(playback) {
        set({ isDeciding: false });
        if (!playback || !isCasting()) return;
        sendVideoPlayBackLogs({ ...logged(), resolution: playback.resolution }, 'ON_VIDEO_CHECK');
        start(readable(playback), position);
      },
    });
  }

  /** The television has the video no more, whatever has taken it. */
  function onGone({ chromecastPaused, progress }: CastMediaInfoState) {
    if (chromecastPaused && !isCasting()) set({ leftAt: progress ?? 0 });
    else {
      videoEventID = generateCorrelationId();
      set({ seekingTo: undefined, isListOpen: false });
    }
    const { failedAt } = getCastMediaInfo(store.getState());
    if (failedAt === undefined) return;
    const isUnread = failedAt > 0 ? state.isUnread : state.choice?.resolution === ORIGINAL;
    set({ lostAt: failedAt || state.sentFrom, isUnread });
  }

  function play() {
    if (state.choice && state.leftAt !== undefined) start(state.choice, state.leftAt);
    else if (!state.isDeciding) decide(true, state.lostAt);
  }

  function goOn(cast: CastMediaInfoState) {
    if (state.choice && hasMoved(cast)) handOver(state.choice, cast.progress ?? 0);
    else togglePauseCast(false);
  }

  function pause() {
    sendVideoPlayBackLogs(logged(), 'VIDEO_PAUSE');
    togglePauseCast(true);
  }

  function onPlay() {
    const cast = onAir();
    if (!cast) play();
    else if (cast.chromecastPaused) goOn(cast);
    else if (cast.progress) pause();
  }

  return {
    file,
    getState: () => state,
    close() {
      isOpen = false;
    },
    onPlay,
    onPressPlayButton() {
      sendVideoPlayBackLogs(logged(), 'ON_PLAY_BUTTON_PRESSED', undefined, file);
      onPlay();
    },

    /** To be called with each new value of `getCastOf`. */
    follow(cast: CastMediaInfoState | undefined) {
      const before = followed;
      followed = cast;
      if (isPlaying(cast) !== isPlaying(before)) store.dispatch(videoPlayer.onVideoPlay(isPlaying(cast)));
      if (cast && !state.choice) set({ choice: castRestoreState(cast) });
      if (before && !cast) onGone(before);
    },

    onSeekStart: (seekingTo: number) => set({ seekingTo }),
    onSeek(position: number) {
      const { choice } = state;
      const isAtEnd = position >= Math.trunc(file.video?.duration ?? 0) - 1;
      set({ seekingTo: undefined, isListOpen: false });
      if (!choice || !seeks.accepts(position, isAtEnd || position === 0)) return;
      if (position > 0 && !isAtEnd) return handOver(choice, position);
      set({ leftAt: undefined, lostAt: undefined });
      seekToEnd();
      if (position === 0) decide(choice.resolution === OPTIMIZED);
    },

    toggleList: () => set({ isListOpen: !state.isListOpen }),
    onResolution(resolution: Resolution) {
      set({ isListOpen: false });
      const { choice } = state;
      const cast = onAir();
      if (choice && cast?.chromecastMediaLoaded && resolution !== choice.resolution) {
        handOver({ ...choice, resolution }, cast.progress ?? 0);
      } else if (!isPlaying(cast)) onPlay();
    },

    /**
     * A failed request sends the app to the relay and, moments later, back. What plays well is not begun anew for that. A
     * television plays whatever it is sent, so a paused video gets the new address when it goes on.
     */
    onAddressChange() {
      clearTimeout(settling);
      settling = setTimeout(() => {
        const cast = onAir();
        if (isOpen && state.choice && cast?.progress && isPlaying(cast) && hasMoved(cast))
          handOver(state.choice, cast.progress);
      }, SETTLED_AFTER);
    },
    onOffline() {
      if (isPlaying(onAir())) onPlay();
    },
  };
}

export type CastPlayer = ReturnType<typeof createCastPlayer>;

// One page is on show, so there is one player at most.
let current: CastPlayer | undefined;
const { subscribe, tell } = createListeners();

/** Steers this video until the returned function is called. The television plays on after that. */
export function openCastPlayer(file: FileRecord) {
  const player = createCastPlayer(file, tell);
  current = player;
  tell();
  return () => {
    player.close();
    if (current === player) current = undefined;
    tell();
  };
}

const UNTOUCHED: CastPlayerState = {};

export const useCastPlayer = () => ({
  player: useSyncExternalStore(subscribe, () => current),
  state: useSyncExternalStore(subscribe, () => current?.getState() ?? UNTOUCHED),
});
