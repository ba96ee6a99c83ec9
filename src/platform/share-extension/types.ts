/** The app's own copy of a file that another app has handed over. */
export interface SharedItem {
  readonly id: string;
  /** Where the copy is staged. */
  readonly uri: string;
  /** What the other app calls it. The copy's own name may be shorter. */
  readonly name: string;
  /** An address from which a picture can be drawn. */
  readonly path: string;
  readonly mimeType?: string;
}

export const PERMISSION_DENIED = 'PERMISSION_DENIED';
export const PHONE_FULL = 'PHONE_FULL';

/** The window in which other apps hand files to this one. */
export interface ShareExtension {
  /** Tells when a share arrives or ends, until the returned function is called. */
  watch(listener: () => void): () => void;
  /** The number of the share that is open. A later one takes its place. */
  current(): number | undefined;
  /** Fails with the code `PERMISSION_DENIED` when the app may not read the files, and `PHONE_FULL` without room for copies. */
  data(): Promise<readonly SharedItem[] | undefined>;
  /** The copies have gone to the upload queue. Otherwise they are removed when the share ends. */
  keepCopies(): void;
  /** Goes back to the app that shared, unless the person has come to this one. */
  close(isStaying?: boolean): void;
}
