export type PictureSource = 'camera' | 'library';

export interface CroppedPicture {
  readonly mime: string;
  /** In Base64. */
  readonly data: string;
}

/** One photo, cut to a square of `side` pixels and without its EXIF data. Null when the person changes their mind. */
export type PickCropped = (source: PictureSource, side: number) => Promise<CroppedPicture | null>;

/** What was chosen cannot be read as a picture. */
export class NoImageDataError extends Error {
  readonly code = 'E_NO_IMAGE_DATA_FOUND';
}

/** The largest square in the middle of a picture. */
export function middleSquare({ width, height }: { readonly width: number; readonly height: number }) {
  const side = Math.min(width, height);
  return {
    originX: Math.floor((width - side) / 2),
    originY: Math.floor((height - side) / 2),
    width: side,
    height: side,
  };
}
