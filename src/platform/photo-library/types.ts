export type MediaKind = 'photo' | 'video';

export interface PhotoLibrary {
  /** Copies one of the app's own files into the library. `name` is what a browser calls the download. */
  saveToCameraRoll(path: string, kind: MediaKind, name: string): Promise<void>;
  canEncodeHeic(): Promise<boolean>;
}
