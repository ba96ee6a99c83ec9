/** One of the app's own files, by the address that `files.uri` gives for it. */
export interface FileRecord {
  readonly uri: string;
  /** The storage keeps it under this name. */
  readonly name: string;
  readonly type: string;
}

export interface Storage {
  readonly url: string;
  /** What the storage wants to be told with every file, such as a signed policy. */
  readonly fields?: Readonly<Record<string, string>>;
}

export interface Watching {
  readonly signal: AbortSignal;
  readonly onProgress: (amount: number) => void;
}

/**
 * One multipart POST of the storage's fields, `key` and `file`, which is read from the disk as it goes. Progress runs
 * from 0 to 1. It fails when no reply comes.
 */
export type UploadToStorage = (
  file: FileRecord,
  storage: Storage,
  watching: Watching,
) => Promise<{ readonly status: number; readonly text: string }>;
