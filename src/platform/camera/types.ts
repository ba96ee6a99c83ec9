export interface Capture {
  /** One of the app's own files. */
  readonly path: string;
  readonly mimeType: string;
}

/**
 * Takes one whole photo with the rear camera, and puts it where `placeFor` says, given a name for it. Null when the
 * person leaves without one.
 */
export type TakePhoto = (placeFor: (name: string) => string) => Promise<Capture | null>;

/**
 * Puts a photo where `placeFor` says whose taking has outlived the app: Android may end it while the camera is open. Yields
 * that path, if there is such a photo.
 */
export type BringBackPhoto = (placeFor: (name: string) => string) => Promise<string | undefined>;
