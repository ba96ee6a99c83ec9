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

export interface VideoPlayerState {
  readonly fullScreenOpen: boolean;
  readonly hdSet: boolean;
  readonly play: boolean;
  /** The box converts the video while it plays. */
  readonly transcoded: boolean;
}

export const videoPlayer: VideoPlayerState = { fullScreenOpen: false, hdSet: false, play: false, transcoded: true };
