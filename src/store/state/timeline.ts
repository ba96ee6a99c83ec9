/** A file or folder of the box. */
export interface FileRecord {
  readonly id: string;
  readonly name: string;
  readonly mimeType: string;
  readonly cTime?: string;
  readonly mTime?: string;
  readonly size?: number;
  readonly image?: {
    readonly width?: number;
    readonly height?: number;
    /** When the picture was taken. */
    readonly dateTaken?: string;
  };
  readonly video?: {
    readonly width?: number;
    readonly height?: number;
    readonly duration?: number;
    readonly dateTaken?: string;
  };
}

export interface MediaState {
  /** Newest first; unset until the first page has arrived. */
  readonly files?: readonly FileRecord[];
  /** Asks for the next older page; unset at the end of the timeline. */
  readonly pageToken?: string;
  readonly mediaErrored: boolean;
}

export const media: MediaState = { mediaErrored: false };
