import type { FileRecord } from './records';

/** Which file the viewer shows, and how. */
export interface FileSliderState {
  readonly actionsVisible: boolean;
  readonly document: { readonly selectedFileInfo: Partial<FileRecord> };
  /** The file that was opened by its id; 0 once it is being deleted. */
  readonly selectedFileId: string | 0 | null;
  readonly selectedFileIndex: number | null;
  readonly zoomed: { readonly isZoomed: boolean };
}

export const fileSlider: FileSliderState = {
  actionsVisible: false,
  document: { selectedFileInfo: {} },
  selectedFileId: null,
  selectedFileIndex: null,
  zoomed: { isZoomed: false },
};

interface VideoPlayerState {
  readonly fullScreenOpen: boolean;
  readonly hdSet: boolean;
  readonly play: boolean;
  /** The box converts the video while it plays. */
  readonly transcoded: boolean;
}

export const videoPlayer: VideoPlayerState = { fullScreenOpen: false, hdSet: false, play: false, transcoded: true };

interface CastDeviceInfoState {
  readonly chromecastConnected: boolean;
  readonly chromecastStarting: boolean;
}

export const castDeviceInfo: CastDeviceInfoState = { chromecastConnected: false, chromecastStarting: false };

/** While true the viewer, opened from the bar of the cast, shows the cast video alone. */
export const castFileSliderOpen: boolean | null = null;

/** What the receiver was asked to play, and how far it has got. */
export interface CastMediaInfoState {
  readonly chromecastMediaLoaded: boolean;
  readonly chromecastPaused: boolean;
  /** In seconds. */
  readonly duration: number;
  /** The video itself. It stays after the end, because the viewer may still show it. */
  readonly file?: FileRecord;
  /** The place of the video in the viewer's list when the cast began. */
  readonly fileIndex: number;
  /** Where the last video was cut short, by a failure of the receiver or by another phone's video. */
  readonly failedAt?: number;
  /** The receiver plays the file itself, not a converted stream. */
  readonly isDirectUri: boolean;
  readonly isOptimized: boolean;
  readonly maxResolution: number;
  /** In seconds. */
  readonly progress: number | null;
  readonly resolution: number | 'original' | 'optimized';
  readonly url: string | null;
  readonly videoId: string | null;
  readonly videoName: string | null;
}

export const castMediaInfo: CastMediaInfoState = {
  chromecastMediaLoaded: false,
  chromecastPaused: true,
  duration: 0,
  fileIndex: 0,
  isDirectUri: false,
  isOptimized: false,
  maxResolution: 0,
  progress: null,
  resolution: 0,
  url: null,
  videoId: null,
  videoName: null,
};

interface ChromecastRemoteState {
  /** The bar of the cast was pressed in the timeline. */
  readonly fromMediaView: boolean;
}

export const chromecastRemote: ChromecastRemoteState = { fromMediaView: false };

/** The log record of a cast that has yet to begin to play. */
interface ChromecastSumoMessageDataState {
  readonly message: Readonly<Record<string, unknown>> | null;
  /** In milliseconds since the epoch. */
  readonly timeStamp: number | null;
}

export const chromecastSumoMessageData: ChromecastSumoMessageDataState = { message: null, timeStamp: null };

export interface ConnectedChromeCastDeviceState {
  readonly id: string | null;
  readonly name: string | null;
  readonly model: string | null;
}

export const connectedChromeCastDevice: ConnectedChromeCastDeviceState = { id: null, name: null, model: null };
