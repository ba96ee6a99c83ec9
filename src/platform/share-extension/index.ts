export interface SharedItem {
  readonly uri: string;
  readonly mimeType?: string;
}

/** The window in which other apps hand files to this one. */
export interface ShareExtension {
  /** Fails with the code `PERMISSION_DENIED` when the app may not read them. */
  data(): Promise<readonly SharedItem[]>;
  /** Goes back to the app that shared. */
  close(): void;
}

/** No app can share with this one yet, so there is never such a window. */
export const shareExtension: ShareExtension = { data: async () => [], close: () => {} };
