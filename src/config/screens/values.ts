export const EMPTY = '';
/** One list for all, so that a selector that has nothing to give always gives the same thing. */
export const EMPTY_ARRAY: readonly never[] = [];

/** The size of the cache until it has been measured. */
export const ZERO_BYTES = 'zero bytes';
/** Keeps letters joined where a part of a name is highlighted. */
export const _zwj = '\u200d';

export const ITEM_NAME_MAX_LENGTH = 200;

export const HAPTIC_FEEDBACK_OPTIONS = { enableVibrateFallback: false, ignoreAndroidSystemSettings: true } as const;
