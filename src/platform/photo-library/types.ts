export interface PhotoLibrary {
  /**
   * Copies one of the app's own files into the library, which tells a photo from a video by the path's extension.
   * `name` is what a browser calls the download.
   */
  saveToCameraRoll(path: string, name: string): Promise<void>;
  canEncodeHeic(): Promise<boolean>;
}
