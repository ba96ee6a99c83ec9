/** A file or folder of the box. */
export interface FileRecord {
  readonly id: string;
  readonly name: string;
  readonly mimeType: string;
  readonly parentID?: string;
  readonly cTime?: string;
  readonly mTime?: string;
  readonly size?: number;
  /** `date` is when the picture was taken. */
  readonly image?: { readonly width?: number; readonly height?: number; readonly date?: string };
  readonly video?: {
    readonly width?: number;
    readonly height?: number;
    readonly duration?: number;
    readonly date?: string;
  };
}

/** A page of the timeline, newest first. Without a token it is the last one. */
export interface MediaPage {
  readonly files: readonly FileRecord[];
  readonly pageToken?: string;
}

export interface MediaState {
  /** Newest first; unset until the first page has arrived. */
  readonly files?: readonly FileRecord[];
  readonly pageToken?: string;
  /** The last request for a page failed. */
  readonly mediaErrored: boolean;
}

export const media: MediaState = { mediaErrored: false };
