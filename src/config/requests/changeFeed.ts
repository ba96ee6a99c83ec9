// In milliseconds. The box is asked for changes more often while the app has only just come to the front.
export const DELTA_CHANGES_DELAY_30S = 30_000;
export const DELTA_CHANGES_DELAY_1M = 60_000;
export const APP_FOREGROUND_TIMEOUT = 180_000;

/** The pause of this moment. It is the one constant that changes: the app sets it, the poller reads it before each wait. */
export const DELTA_CHANGES_DELAY = { TIMEOUT: DELTA_CHANGES_DELAY_30S };
