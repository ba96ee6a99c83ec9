// The app's picture of the session with a television, and of the video on it.
import { ROUTER } from '@/navigation/router/actions';
import { PLAYER_STATE } from '@/platform/casting/types';
import { when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import * as initial from '@/store/state/content/viewer';
import { CHROMECAST, DETAIL_VIEW } from '@/store/types/content/viewer';

const RESET_ALL = CHROMECAST.RESET_STATE_ON_NETWORK_CHANGE;

/** Up to here a television may be counting from the start of a converted stream, and not from that of the video. */
const STREAM_START = 2;

function progressAt(position: number, { isDirectUri, progress, duration }: initial.CastMediaInfoState) {
  const isKnown = Number.isFinite(position);
  if (isDirectUri) return isKnown ? Math.ceil(position) : 0;
  if (position <= STREAM_START && (progress ?? 0) < duration) return ((isKnown && progress) || 0) + 1;
  return position;
}

const ended = ({ file }: initial.CastMediaInfoState) => ({ ...initial.castMediaInfo, file });

/** The television may tell of one failure more than once, and of the progress of another phone's video. */
const failedAt = ({ videoId, progress, failedAt }: initial.CastMediaInfoState) =>
  videoId ? (progress ?? 0) : failedAt;

export const castingSlices = {
  castDeviceInfo: reducer(
    initial.castDeviceInfo,
    on(CHROMECAST.CONNECTED, (_, { payload }) => ({ chromecastConnected: payload, chromecastStarting: false })),
    on(CHROMECAST.ON_SESSION_STARTING, (state) => ({ ...state, chromecastStarting: true })),
    on(CHROMECAST.DISCONNECT, (state) => ({ ...state, chromecastConnected: false })),
    on(RESET_ALL, () => initial.castDeviceInfo),
  ),

  castFileSliderOpen: reducer<boolean | null>(
    initial.castFileSliderOpen,
    on(DETAIL_VIEW.ITEM_SELECTED_BY_ID_CHROMECAST_REMOTE, () => true),
    on([DETAIL_VIEW.ITEM_SELECTED_BY_ID_CHROMECAST_REMOTE_CANCEL, RESET_ALL], () => null),
    on(CHROMECAST.FILE_SLIDER_OPEN_STATUS, () => false),
    on(
      when(ROUTER.BACK, ({ payload }) => payload === 'close-file-slider'),
      () => false,
    ),
  ),

  castMediaInfo: reducer(
    initial.castMediaInfo,
    on(CHROMECAST.RESET, (state, { payload }) =>
      payload?.playerState === PLAYER_STATE.IDLE
        ? { ...ended(state), failedAt: payload.hasFailed ? failedAt(state) : undefined }
        : state,
    ),
    on(CHROMECAST.CAST_MEDIA, ({ chromecastMediaLoaded, chromecastPaused, progress, videoId }, { payload }) => ({
      ...initial.castMediaInfo,
      ...payload,
      chromecastMediaLoaded,
      chromecastPaused,
      progress: payload.videoId === videoId ? progress : 0,
    })),
    on(CHROMECAST.MEDIA_LOADED, (state, { payload }) => ({ ...state, chromecastMediaLoaded: payload })),
    on(CHROMECAST.PAUSED, (state, { payload }) => ({ ...state, chromecastPaused: payload })),
    on(CHROMECAST.PROGRESS, (state, { payload }) => ({ ...state, progress: progressAt(payload, state) })),
    // Nobody hears of a session that ends while the app is closed. The next one begins without its video.
    on([CHROMECAST.ON_SESSION_STARTING, CHROMECAST.DISCONNECT, RESET_ALL], ended),
  ),

  chromecastRemote: reducer(
    initial.chromecastRemote,
    on(CHROMECAST.REMOTE_PRESSED_IN_MEDIA_VIEW, (_, { payload }) => ({ fromMediaView: payload ?? false })),
    on(RESET_ALL, () => initial.chromecastRemote),
  ),

  chromecastSumoMessageData: reducer(
    initial.chromecastSumoMessageData,
    on(CHROMECAST.START_PLAYBACK_MESSAGE, (_, { payload }) => ({ message: payload, timeStamp: Date.now() })),
    on([CHROMECAST.CLEAR_START_PLAYBACK_MESSAGE, RESET_ALL], () => initial.chromecastSumoMessageData),
  ),

  connectedChromeCastDevice: reducer(
    initial.connectedChromeCastDevice,
    on(CHROMECAST.CONNECTED_CHROMECAST, (_, { payload: { id = null, name = null, model = null } }) => ({
      id,
      name,
      model,
    })),
    on([CHROMECAST.DISCONNECT, RESET_ALL], () => initial.connectedChromeCastDevice),
  ),
};
