/** A photo or a video of the phone. Times are in milliseconds since the epoch. */
export interface PickerAsset {
  readonly id: string;
  /** `LocalImage` shows it, and `fileOf` leads to its file. */
  readonly uri: string;
  readonly fileName: string;
  readonly isVideo: boolean;
  /** When it was taken. */
  readonly timeStamp: number;
  readonly modified: number;
  /** In bytes. A phone tells it only of a file that is opened. */
  readonly size?: number;
  /** Of a video, in milliseconds. Some have none. */
  readonly duration?: number;
}

export interface AssetPage {
  /** The newest first. */
  readonly assets: readonly PickerAsset[];
  /** Where the next page begins. Photos that have come in meanwhile make it repeat some of this one. */
  readonly after: string;
  readonly hasMore: boolean;
}

export interface PageRequest {
  /** Without one, all photos of the phone. */
  readonly albumId?: string;
  readonly after?: string;
  readonly first: number;
}

export interface LibraryAlbum {
  readonly id: string;
  /** On Android the photos at the top of a storage lie in no folder. They go by the storage: see `storages.ts`. */
  readonly title: string;
  readonly assetCount: number;
  /** Its newest photo, if it has any. */
  readonly previewAssets: readonly PickerAsset[];
  /** On Android an album is a folder, and this is where it lies. */
  readonly path?: string;
  /** The library has named it, but has failed to tell more than its id. */
  readonly isUndescribed?: boolean;
}

/** Where a copy is to be made, given its extension. */
export type PlaceFor = (extension: string) => string;

/** Photos with a moving half, a short video. Only an iPhone has them. */
export interface LivePhotos {
  has(uri: string): Promise<boolean>;
  /** Copies the moving half to where `placeFor` says, and yields that path. */
  takeMovingHalf(uri: string, placeFor: PlaceFor): Promise<string>;
}

export interface PhotoLibrary {
  getAlbums(): Promise<LibraryAlbum[]>;
  getPhotos(request: PageRequest): Promise<AssetPage>;
  /** The folder of an asset, as the `path` of its album has it. Only Android has them. */
  folderOf(uri: string): Promise<string | undefined>;
  /**
   * Where the file of an asset can be read, as it is after all edits: on a phone a "file://" address, in a browser a path
   * of `files`. An iPhone cannot always name the library's own file, and then makes a copy where `placeFor` says.
   */
  fileOf(uri: string, placeFor?: PlaceFor): Promise<string>;
  /** An iPhone that is short of room leaves some originals to its cloud, and `fileOf` then fetches them. */
  isOnlyInCloud?(uri: string): Promise<boolean>;
  readonly livePhotos?: LivePhotos;
  /**
   * Tells that something was added, changed or removed, until the returned function is called. An iPhone says when it is
   * only an edit, or something that it has noted about a photo itself, and nothing has come or gone.
   */
  onChange(listener: (isOnlyEdit?: boolean) => void): () => void;
  /** Lets the person put files into the library. Only a browser has it, where nothing else would. */
  addChosenFiles?(): Promise<void>;
  /**
   * Copies one of the app's own files into the library, which tells a photo from a video by the path's extension.
   * `name` is what a browser calls the download.
   */
  saveToCameraRoll(path: string, name: string): Promise<void>;
  canEncodeHeic(): Promise<boolean>;
}
