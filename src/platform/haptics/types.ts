/** A short pattern that says "done". A phone that cannot make it stays still. */
export type FeelSuccess = () => Promise<void>;

/** A rougher one that says "wrong". */
export type FeelError = () => Promise<void>;

/** One light knock, as when a long press takes hold. */
export type FeelTap = () => Promise<void>;
