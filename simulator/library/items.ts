import { createHash } from 'node:crypto';

/** What a file holds. Several files may share one, as copies and the photos of a sample library do. */
export interface Body {
  /** Names the bytes; changes whenever they do. */
  readonly key: string;
  readonly mimeType: string;
  readonly size: number;
  /** SHA-256 in hex, of what was uploaded. */
  readonly hash?: string;
  /** What a download of a file made at this time holds: the bytes, or a file on disk that has them. */
  readonly original: (takenAt: number) => Promise<string | Buffer>;
  /** What a photo or a video looks like. */
  readonly picture?: Picture;
  /** Seconds of a video or a sound. */
  readonly duration?: number;
  readonly footage?: Footage;
  /** What the tags of a track call it, and the picture in them. */
  readonly title?: string;
  readonly cover?: Picture;
  /** The short video of a live photo. */
  readonly motion?: Body;
  /** What the box recognises in it. */
  readonly tags?: readonly string[];
}

/** What the box has found out about a video. */
export interface Footage {
  readonly width: number;
  readonly height: number;
  readonly videoCodec?: string;
  readonly audioCodec?: string;
  readonly hasOptimized?: boolean;
}

export interface Picture {
  /** Names the picture; changes whenever its bytes do. */
  readonly key: string;
  /** As the pixels are stored, before the orientation turns them. */
  readonly width: number;
  readonly height: number;
  /** The code of the picture's own data; above 4, width and height change places. */
  readonly orientation: number;
  /** What smaller ones are made from: a file, or the bytes of one. */
  readonly source: () => Promise<string | Buffer>;
}

export interface Place {
  readonly city: string;
  readonly province: string;
  readonly country: string;
}

/** A file or a folder. Kept small, for a library may hold hundreds of thousands; only the library changes one. */
export interface Item {
  readonly id: string;
  name: string;
  /** Absent for the top of a tree: a person's root, a network share or a drive. */
  parentID?: string;
  /** The account id of whoever put it on the box. */
  readonly ownerId: string;
  /** When it was taken or made: milliseconds since 1970 by the clock on the wall, whatever zone it hung in. */
  readonly takenAt: number;
  /** Absent for a folder. */
  readonly body?: Body;
  readonly place?: Place;
  /** On the top of a tree that is nobody's root. */
  readonly storage?: 'filesystem' | 'usb';
  /** Both are `takenAt` until somebody sets them. */
  cTime?: number;
  mTime?: number;
  description?: string;
  isTrashed?: boolean;
  /** Counts the changes. */
  version?: number;
}

/** The comments and likes on an album or a post, or on one file in it. */
export interface Talk {
  readonly comments: Comment[];
  /** Account ids. */
  readonly loves: Set<string>;
}

export interface Comment {
  readonly id: string;
  readonly ownerId: string;
  readonly cTime: number;
  mTime: number;
  text: string;
}

/** An album or a post. */
export interface Group extends Talk {
  readonly id: string;
  readonly ownerId: string;
  readonly isPost: boolean;
  readonly cTime: number;
  mTime: number;
  name: string;
  description?: string;
  coverId?: string;
  /** Where an imported album comes from. */
  readonly cloudProvider?: string;
  /** In the order they were added. */
  readonly files: Map<Item, Talk>;
}

export const FOLDER_TYPE = 'application/x.hv.dir';

export const isGroup = (target: Item | Group): target is Group => 'files' in target;
export const typeOf = (item: Item): string => item.body?.mimeType ?? FOLDER_TYPE;
export const extensionOf = ({ name }: Item): string => /\.[^. ]+$/.exec(name)?.[0] ?? '';

export const bodyOf = (mimeType: string, bytes: Buffer): Body => ({
  key: createHash('sha1').update(bytes).digest('hex'),
  mimeType,
  size: bytes.length,
  original: async () => bytes,
});

/** The first place in a list where a condition holds that, once it holds, holds to the end. */
export function firstPlace<T>(list: readonly T[], holds: (entry: T) => boolean): number {
  let from = 0;
  let to = list.length;
  while (from < to) {
    const middle = (from + to) >>> 1;
    if (holds(list[middle] as T)) to = middle;
    else from = middle + 1;
  }
  return from;
}
