export interface Shared {
  readonly title: string;
  readonly message: string;
}

/** Offers a text to other apps, and ends when the sheet closes. False when the system has shown none. */
export type SystemShareSheet = (shared: Shared) => Promise<boolean>;
