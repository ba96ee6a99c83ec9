/** A short pattern that says "done". A phone that cannot make it stays still. */
export type FeelSuccess = () => Promise<void>;
