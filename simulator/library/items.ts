/** The picture of a photo. Several photos may share one, as a sample library does. */
export interface Picture {
  /** Names the picture; changes whenever its bytes do. */
  readonly key: string;
  readonly mimeType: string;
  readonly extension: string;
  /** Bytes of a photo with this picture. */
  readonly size: number;
  /** As the pixels are stored, before the orientation turns them. */
  readonly width: number;
  readonly height: number;
  /** The code of the picture's own data; above 4, width and height change places. */
  readonly orientation: number;
  /** What smaller ones are made from: a file, or the bytes of one. */
  readonly source: () => Promise<string | Buffer>;
  /** What a download of a photo taken at this time holds. */
  readonly original: (takenAt: number) => Promise<string | Buffer>;
}

export interface Place {
  readonly city: string;
  readonly province: string;
}

/** Kept small: a library may hold hundreds of thousands. */
export interface Photo {
  readonly id: string;
  readonly name: string;
  readonly parentID: string;
  /** Milliseconds since 1970 by the clock on the wall, whatever zone it hung in. */
  readonly takenAt: number;
  /** The account id of whoever put it on the box. */
  readonly addedBy: string;
  readonly picture: Picture;
  readonly place?: Place;
}

export interface Folder {
  readonly id: string;
  readonly name: string;
  /** Absent for the root. */
  readonly parentID?: string;
  readonly changedAt: number;
}

export type Item = Photo | Folder;

export const isPhoto = (item: Item): item is Photo => 'picture' in item;
export const timeOf = (item: Item): number => (isPhoto(item) ? item.takenAt : item.changedAt);
