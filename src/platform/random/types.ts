/**
 * Random bytes come at once, while a hash has to be awaited.
 */
export type RandomBytes = (count: number) => Uint8Array;
export type Sha256 = (text: string) => Promise<Uint8Array>;
