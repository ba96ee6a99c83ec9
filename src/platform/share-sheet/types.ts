export interface Shared {
  readonly title: string;
  /** A link, and nothing else: an iPhone takes no other text. */
  readonly message: string;
}

/** Offers a link to other apps, and ends when the sheet closes. False when the system has shown none. */
export type SystemShareSheet = (shared: Shared) => Promise<boolean>;
