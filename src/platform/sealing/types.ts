/** Encrypts a text under a key that never leaves this phone. */
export type Seal = (text: string) => Promise<string>;

/** Null when the text was sealed elsewhere, or was changed since. Fails while the key is out of reach. */
export type Unseal = (sealed: string) => Promise<string | null>;
