// The full-screen player without its view. Whether it plays or pauses is the store's flag; all else is kept here.
import { isAndroid } from '@/config/checks';
import {
  OPTIMIZED,
  ORIGINAL,
  VIDEO_STARTED_PLAYBACK_ERROR,
  VIDEO_TRANSCODER_TRY_ONE_MORE_TIME,
} from '@/config/constants';
import { getVideoDirectUri, getVideoUri, type Resolution, type VideoSource } from '@/net/endpoints/content/bytes/video';
import { hasTokenEnded, renewIfExpired } from '@/net/http/tokens';
import { generateCorrelationId } from '@/net/logs/collector';
import type { PlaybackHandle, PlaybackSource, Progress } from '@/platform/playback/types';
import { transfers } from '@/platform/transfers';
import { store } from '@/store/access';
import { videoPlayer } from '@/store/actions/content/viewer';
import { createListeners } from '@/store/listeners';
import { memory } from '@/store/memory';
import { getPlayVideoState } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { getVideoDetailProperties } from '../state/items';
import type { Preference } from './decision';
import { sendVideoPlayBackLogs } from './logs';
import { askForPlayback } from './probe';
import { createSeekFilter } from './seeking';

export interface PlayerState {
  readonly videoEventID: string;
  /**
   * A stream is chosen first, then it loads until it shows a picture. Once its connection may be gone it is stale, and the
   * next play press loads it anew.
   */
  readonly phase: 'idle' | 'choosing' | 'loading' | 'ready' | 'stale';
  /** What the view plays, from the loading on. */
  readonly source?: PlaybackSource;
  /** Where in the video the source begins. This and all other times are whole seconds. */
  readonly lastSeek: number;
  readonly resolution?: Resolution;
  readonly isDirectUri: boolean;
  /** The phone's own copy, when that is what plays. */
  readonly localUri?: string;
  readonly progress: number;
  readonly playableDuration: number;
  /** Where the finger holds the seek bar. */
  readonly seekingTo?: number;
  readonly isBuffering: boolean;
  readonly hasTriedAgain: boolean;
}

const idle = (): PlayerState => ({
  videoEventID: generateCorrelationId(),
  phase: 'idle',
  lastSeek: 0,
  isDirectUri: false,
  progress: 0,
  playableDuration: 0,
  isBuffering: false,
  hasTriedAgain: false,
});

/** There is no picture of it yet. */
export const isOnItsWay = ({ phase }: PlayerState) => phase === 'choosing' || phase === 'loading';

/** On Android such files end this many seconds early, unless that would be a good part of them. */
const STOPS_SHORT = /^\.(mkv|mov|mp4)/i;
const SHORT_BY = 2;
const LONGEST_CLIP = 10;

/**
 * The video that nobody has closed, and where it was: the network went, or the page was taken away or drawn anew. It goes on
 * from there, unless another has played since.
 */
const lost = memory<{ readonly id?: string; readonly position: number }>(() => ({ position: 0 }));

const setPlaying = (isPlaying: boolean) => void store.dispatch(videoPlayer.onVideoPlay(isPlaying));
const isPlaying = () => getPlayVideoState(store.getState());

export function createPlayer(file: FileRecord) {
  const { videoCodec = '', frameRate = 0 } = file.video ?? {};
  const duration = Math.round(file.video?.duration ?? 0);
  const view: { current: PlaybackHandle | null } = { current: null };
  const seeks = createSeekFilter();
  const { subscribe, tell } = createListeners();
  let state = idle();
  let loadingSince = 0;
  let loadedFrom: VideoSource | undefined;
  /** Where the first stream begins. */
  let beginning = 0;
  /** The chosen stream has shown a picture. */
  let hasPlayed = false;
  /** Counts up whenever the answers that are still on their way have lost their meaning. */
  let turn = 0;

  function become(next: PlayerState) {
    state = next;
    tell();
  }
  const set = (changes: Partial<PlayerState>) => become({ ...state, ...changes });
  const log = (type: Parameters<typeof sendVideoPlayBackLogs>[1], value?: string | number) =>
    sendVideoPlayBackLogs(state, type, value);

  const findOnBox = () => getVideoDetailProperties(store.getState())(file).source;

  /**
   * Loads the video from a position, at the address and with the token of this moment. What the box converts comes in this
   * resolution, or else in the video's own size.
   */
  function load(position: number, resolution?: Resolution) {
    const box = findOnBox();
    const isWhole = state.resolution === ORIGINAL;
    const uri = isWhole
      ? (state.localUri ?? getVideoDirectUri(box))
      : getVideoUri(box, file.video, position, resolution);
    loadingSince = Date.now();
    loadedFrom = box;
    set({
      phase: 'loading',
      source: { uri, startAt: isWhole ? position : 0 },
      lastSeek: isWhole ? 0 : position,
      progress: position,
      playableDuration: 0,
      isBuffering: false,
    });
  }

  /** The box is now called at another address than the one from which the stream comes. */
  const hasMoved = () =>
    !!state.source && !state.localUri && !file.network && loadedFrom?.baseUrl !== findOnBox().baseUrl;

  /** Android tells only after some seconds that the box refuses, and by then the session may have been renewed. */
  const hasOldToken = () => !state.localUri && (hasTokenEnded() || loadedFrom?.token !== findOnBox().token);

  const goOver = () => load(state.progress);

  /** A stream that plays well goes on from the address that it has. One that is paused changes it unheard. */
  function followBox() {
    const isDry = !isPlaying() || state.phase !== 'ready' || state.isBuffering;
    // A transcoding that has only just been asked for is not worth another.
    if (isDry && hasMoved() && (state.progress > 0 || state.resolution === ORIGINAL)) goOver();
  }

  /** Gives up what was on its way. The result tells whether what begins now is still wanted. */
  function beginTurn() {
    const own = ++turn;
    hasPlayed = false;
    set({ phase: 'choosing', source: undefined, isBuffering: false });
    return () => turn === own;
  }

  function playNetVideo(preference: Preference, isWanted: () => boolean) {
    // The view asks by the address that it is given to the end of the video, so the token in it has to last that long.
    const renewal = renewIfExpired(duration);
    askForPlayback({
      ...preference,
      file,
      player: state,
      isWanted,
      async onAnswer(playback) {
        if (!playback) return end();
        await renewal;
        if (!isWanted()) return;
        const { stream, resolution, isDirectUri } = playback;
        // A first transcoding has the video's own size; the chosen height holds from the first seek on.
        const earlierHeight = typeof state.resolution === 'number' ? state.resolution : undefined;
        set({ resolution, isDirectUri, localUri: undefined });
        load(beginning, stream === OPTIMIZED ? OPTIMIZED : earlierHeight);
        log(preference.isFurtherAttempt ? 'ON_ERROR_RETRY_ONE_MORE_TIME' : 'ON_VIDEO_CHECK');
      },
    });
  }

  async function playLocalVideo(hash: string, preference: Preference, isWanted: () => boolean) {
    const localUri = await transfers.getFileByHash(hash).catch(() => undefined);
    if (!isWanted()) return;
    if (!localUri) return playNetVideo(preference, isWanted);
    set({ resolution: ORIGINAL, isDirectUri: true, localUri });
    load(beginning);
    log('ON_VIDEO_CHECK');
  }

  function play(preference: Preference = {}) {
    setPlaying(true);
    if (state.phase === 'stale') load(state.progress, state.resolution);
    if (state.phase !== 'idle') return;
    if (file.custom) void playLocalVideo(file.custom, preference, beginTurn());
    else playNetVideo(preference, beginTurn());
  }

  function end() {
    turn++;
    beginning = 0;
    if (state.source) log('ON_END', state.videoEventID);
    const { resolution, isDirectUri, localUri } = state;
    become({ ...idle(), resolution, isDirectUri, localUri });
    setPlaying(false);
    store.dispatch(videoPlayer.onVideoActionsToggle(false));
  }

  function close() {
    end();
    store.dispatch(videoPlayer.onFullVideoOpen(false));
  }

  function keepPlace() {
    const position = state.progress || beginning;
    if (position > 0) lost.current = { id: file.id, position };
  }

  function lose() {
    keepPlace();
    close();
  }

  function suspend() {
    set({ phase: state.source ? 'stale' : state.phase, isBuffering: false });
    setPlaying(false);
  }

  /** That a token has run out over night says nothing about the video, which goes on with the next one. */
  async function untilRenewed() {
    const own = turn;
    set({ phase: 'loading' });
    await renewIfExpired();
    if (own !== turn || state.phase === 'stale') return;
    if (hasTokenEnded()) suspend();
    else load(state.progress, state.resolution);
  }

  /** Another press goes on as soon as the line is back, but never with a video that somebody has deleted meanwhile. */
  function askWhetherGone() {
    const own = turn;
    const { progress } = state;
    // A new address changes nothing for whoever has pressed, but another press or a move does.
    const isWanted = () => own === turn && !isPlaying() && state.progress === progress;
    askForPlayback({ file, player: state, hasFailed: true, isForLine: true, isPaused: true, isWanted, onAnswer() {} });
  }

  function restart() {
    const wasPlaying = isPlaying();
    const prefersOptimized = state.resolution === OPTIMIZED;
    end();
    if (wasPlaying) play({ prefersOptimized });
  }

  const isPastEnd = (progress: number) =>
    isAndroid && duration > LONGEST_CLIP && STOPS_SHORT.test(file.extension ?? '')
      ? progress + SHORT_BY >= duration
      : duration > 0 && progress > duration;

  const canPlayOnError = () =>
    !state.hasTriedAgain &&
    (Math.round(frameRate) === 60 || state.isDirectUri || VIDEO_TRANSCODER_TRY_ONE_MORE_TIME.includes(videoCodec));

  return {
    duration,
    view,
    getState: () => state,
    subscribe,

    /** Starts, and returns what to call when the player is taken off the screen. */
    open() {
      // When the app is drawn anew, the player before this one goes only after this one was made.
      if (lost.current.id === file.id) beginning = lost.current.position;
      play();
      return () => {
        turn++;
        keepPlace();
        state = idle();
        if (isPlaying()) setPlaying(false);
      };
    },
    close,
    /** Closes it because the phone has no network. */
    lose,
    /** Whoever starts it, a stream that was lost is loaded again. */
    goOn: () => play(),
    pause: () => setPlaying(false),
    /** Pauses in a way that the stream may not outlive. */
    suspend,

    onPlay() {
      if (!isPlaying()) return play();
      log('VIDEO_PAUSE');
      setPlaying(false);
    },

    onSeekStart: (seekingTo: number) => set({ seekingTo }),

    onSeek(position: number) {
      set({ seekingTo: undefined });
      const isAtEnd = position >= duration;
      if (!seeks.accepts(position, isAtEnd || position === 0)) return;
      if (position === 0) return restart();
      if (isAtEnd) {
        log('ON_SEEK', position);
        return end();
      }
      // Until a stream is chosen there is nothing to seek in.
      if (!state.source && (state.phase === 'choosing' || !state.resolution)) return;
      const isWithinStored = state.resolution === ORIGINAL && !!state.source;
      if (!isWithinStored || state.phase === 'stale' || hasMoved()) load(position, state.resolution);
      else {
        view.current?.seek(position);
        set({ progress: position });
      }
      if (isWithinStored) log('ON_SEEK', position);
    },

    onAddressChange: followBox,

    /** What the view reports. */
    events: {
      onLoad() {
        hasPlayed = true;
        lost.forget();
        // The app may just have been left.
        if (state.phase === 'loading') set({ phase: 'ready' });
        log('ON_LOAD', Date.now() - loadingSince);
      },
      onBuffer(isBuffering: boolean) {
        set({ isBuffering });
        followBox();
      },
      onPausedOutside: (isPaused: boolean) => setPlaying(!isPaused),
      onEnd: end,

      onProgress({ currentTime, playableDuration }: Progress) {
        // An iPhone may load a stale one anew by itself, from its beginning.
        if (state.phase !== 'ready' || state.seekingTo !== undefined) return;
        const progress = state.lastSeek + Math.round(currentTime);
        if (isPastEnd(progress)) return end();
        const loaded = state.lastSeek + Math.round(playableDuration);
        if (progress !== state.progress || loaded !== state.playableDuration)
          set({ progress, playableDuration: loaded });
      },

      onError(message: string) {
        // A phone may take the decoder from a video that was left behind. The next press loads that anew in any case.
        if (!state.source || state.phase === 'stale') return;
        if (hasMoved()) return goOver();
        if (hasOldToken()) return void untilRenewed();
        const isLoading = state.phase === 'loading';
        // What has played before can be played, so a failure to go on is the line's. The phone's own copy has none.
        if (isLoading && hasPlayed && !state.localUri) {
          if (isPlaying()) askWhetherGone();
          return suspend();
        }
        const isBeginning = isLoading && !hasPlayed;
        const isForLine = message === VIDEO_STARTED_PLAYBACK_ERROR;
        if (isForLine && !isBeginning) return suspend();
        if (canPlayOnError()) {
          set({ hasTriedAgain: true, isDirectUri: false });
          return playNetVideo({ isFurtherAttempt: true, isForLine }, beginTurn());
        }
        end();
        playNetVideo({ hasFailed: true, isForLine }, beginTurn());
      },
    },
  };
}

export type Player = ReturnType<typeof createPlayer>;
