/** Each is a path without a closing slash. A path below one is made by adding "/" and a name as it is written. */
interface Directories {
  /** Stays until the app is removed. */
  readonly documents: string;
  /** On iOS the app's library; elsewhere the documents. */
  readonly library: string;
  /** The phone empties it when it runs short of space. */
  readonly cache: string;
  /** Where Android keeps the copies that other apps are handed. */
  readonly downloads: string;
}

export interface Entry {
  readonly name: string;
  readonly path: string;
  readonly isFile: boolean;
  /** In milliseconds since the epoch, where the system knows them. */
  readonly created?: number;
  readonly modified?: number;
}

export interface DownloadOptions {
  readonly headers?: Readonly<Record<string, string>>;
  readonly signal?: AbortSignal;
  /** Told again and again how many bytes have arrived. */
  readonly onProgress?: (received: number) => void;
  /** For a peer that may be silent for longer than a phone's usual minute, in milliseconds. `signal` must end the wait. */
  readonly patience?: number;
}

/** The app's own files. Whatever writes makes the directories that are missing on its way. */
export interface Files {
  directories(): Directories;
  /** The address under which other packages and apps find a file. */
  uri(path: string): string;
  exists(path: string): Promise<boolean>;
  /** A directory that does not exist is empty. */
  list(directory: string): Promise<Entry[]>;
  /** Texts are UTF-8. */
  read(path: string): Promise<string>;
  write(path: string, text: string): Promise<void>;
  append(path: string, text: string): Promise<void>;
  /** Removes a file, if there is one. */
  remove(path: string): Promise<void>;
  /** In bytes. */
  freeSpace(): Promise<number>;
  /**
   * Writes what an address answers straight to a file, and yields the reply's status. Only a status of 2xx is written.
   * Fails when no whole reply arrives, and may then leave a part of the file behind.
   */
  download(url: string, path: string, options?: DownloadOptions): Promise<number>;
}
