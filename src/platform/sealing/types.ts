/** Encrypts a text under a key that never leaves this phone. */
export type Seal = (text: string) => Promise<string>;

/** Fails when the text was sealed elsewhere, or was changed since. */
export type Unseal = (sealed: string) => Promise<string>;
