/*
 * Builds the store actions for the full-screen viewer, its video player and casting to a
 * Chromecast. The viewer selects items by index or by id, the player reports its state mostly as
 * booleans, and the cast group passes on what the receiver tells. The request about how a video
 * can be played travels as meta with an undefined payload, since it describes who is to be
 * answered and not a new state.
 */
import type { FileRecord } from '../../state/content/records';
import type { CastMediaInfoState, ConnectedChromeCastDeviceState } from '../../state/content/viewer';
import { CHROMECAST, DETAIL_VIEW, PLAYBACK, VIDEO } from '../../types/content/viewer';
import { action } from '../action';

export const detailView = {
  onAudioSelected: () => action(DETAIL_VIEW.AUDIO_SELECTED),
  onDismissActivate: () => action(DETAIL_VIEW.DISMISS_ACTIVATED),
  onDismissDeactivate: () => action(DETAIL_VIEW.DISMISS_DEACTIVATED),
  /** Opens the viewer, or with `refresh` moves on in the open one. */
  onItemSelected: (
    item: {
      /**
       * A position in the list, not an id, so it loses its meaning when the list changes;
       * `isMoved` covers the same item at a new index. The range is not checked here.
       */
      readonly selectedIdx: number;
      readonly refresh?: boolean;
      readonly clear?: boolean;
      /** It is the item on show, at its new place in the list. */
      readonly isMoved?: boolean;
    },
    meta?: { readonly activity?: string },
  ) => action(DETAIL_VIEW.ITEM_SELECTED, item, meta),
  // Selects by id, which survives a reordered list. The creator for the Chromecast remote has the
  // same payload under its own type, so a handler can tell where the choice came from.
  onItemSelectedById: (id: string) => action(DETAIL_VIEW.ITEM_SELECTED_BY_ID, { id }),
  onItemSelectedByIdChromecastRemote: (id: string) => action(DETAIL_VIEW.ITEM_SELECTED_BY_ID_CHROMECAST_REMOTE, { id }),
  // The name is optional and wrapped: a tap without one gives `{ fileName: undefined }` and not an
  // empty payload.
  onMediaTap: (fileName?: string) => action(DETAIL_VIEW.MEDIA_TAPPED, { fileName }),
  onMediaZoom: (status: boolean) => action(DETAIL_VIEW.MEDIA_ZOOMED, { status }),
  // Just this creator of the saving group carries the file. Start, progress, success and error do
  // not name it, so two files saved at once could not be told apart by these actions.
  onSaveToCameraRoll: (file: FileRecord) => action(DETAIL_VIEW.SAVED_TO_CAMERA_ROLL, file),
  onSaveToCameraRollError: (error?: unknown) => action(DETAIL_VIEW.SAVING_TO_CAMERA_ROLL_ERROR, error),
  // The percentage is a string, so it has to be converted before it is compared or added up.
  onSaveToCameraRollProgress: (percent: string) => action(DETAIL_VIEW.SAVING_TO_CAMERA_ROLL_PROGRESS, percent),
  onSaveToCameraRollStarted: () => action(DETAIL_VIEW.SAVING_TO_CAMERA_ROLL_STARTED),
  onSaveToCameraRollSuccess: () => action(DETAIL_VIEW.SAVING_TO_CAMERA_ROLL_SUCCEEDED),
  // The wrapper object is the payload, so the file is read from `payload.selectedFile` and not
  // from the payload itself.
  onOpenDocumentView: (document: { readonly selectedFile: FileRecord }) =>
    action(DETAIL_VIEW.OPEN_DOCUMENT_VIEW, document),
};

export const videoPlayer = {
  onFullVideoOpen: (isOpen: boolean) => action(VIDEO.FULL_SCREEN_VIDEO_OPEN, isOpen),
  /** True when the controls of the video are gone, and the bars of the viewer with them. */
  onVideoActionsToggle: (isHidden: boolean) => action(VIDEO.ACTIONS_VISIBLE, isHidden),
  onVideoError: () => action(VIDEO.TRANSCODE_FAILURE),
  onVideoPlay: (isPlaying: boolean) => action(VIDEO.PLAY, isPlaying),
  /** Asks the box how a video can be played. The request says who hears the answer. */
  onVideoProbe: (request: object) => action(PLAYBACK.PROBE, undefined, request),
  onVideoToggleHD: (isHD: boolean) => action(VIDEO.TOGGLE_HD, isHD),
};

export const chromecast = {
  // Partial, so a handler must not take a missing field for a cleared one without knowing how the
  // state is merged.
  onCastMedia: (media: Partial<CastMediaInfoState>) => action(CHROMECAST.CAST_MEDIA, media),
  // One type serves connecting and disconnecting, with the boolean as payload;
  // `onDisconnectChromecast` is a separate action without a payload.
  onChromecastConnected: (isConnected: boolean) => action(CHROMECAST.CONNECTED, isConnected),
  onChromeCastFileSliderOpenStatus: () => action(CHROMECAST.FILE_SLIDER_OPEN_STATUS),
  onChromecastMediaLoaded: (isLoaded: boolean) => action(CHROMECAST.MEDIA_LOADED, isLoaded),
  onChromecastPaused: (isPaused: boolean) => action(CHROMECAST.PAUSED, isPaused),
  onChromecastProgress: (seconds: number) => action(CHROMECAST.PROGRESS, seconds),
  // The argument is optional, so undefined arrives besides true and false.
  onChromecastRemotePressedInMediaView: (isPressed?: boolean) =>
    action(CHROMECAST.REMOTE_PRESSED_IN_MEDIA_VIEW, isPressed),
  /** The receiver's player is idle in state 1. */
  onChromecastReset: (status?: { readonly playerState?: number; readonly hasFailed?: boolean }) =>
    action(CHROMECAST.RESET, status),
  // The message is an open record of unknown values, so its fields need checking before use.
  // `onChromecastSumoMessageClear` has a type of its own instead of an empty message.
  onChromecastSumoMessage: (message: Readonly<Record<string, unknown>>) =>
    action(CHROMECAST.START_PLAYBACK_MESSAGE, message),
  onChromecastSumoMessageClear: () => action(CHROMECAST.CLEAR_START_PLAYBACK_MESSAGE),
  onConnectedChromecast: (device: Partial<ConnectedChromeCastDeviceState>) =>
    action(CHROMECAST.CONNECTED_CHROMECAST, device),
  onDisconnectChromecast: () => action(CHROMECAST.DISCONNECT),
  onSessionStarting: () => action(CHROMECAST.ON_SESSION_STARTING),
};
