/** The phone's own network, in the words of its system. */
export const CONNECTION = {
  WIFI_CONNECTION: 'wifi',
  CELLULAR_CONNECTION: 'cellular',
  NONE_CONNECTION: 'none',
  UNKNOWN_CONNECTION: 'unknown',
} as const;

/** With these the phone counts as offline. */
export const OFFLINE_CONNECTIONS: readonly string[] = [CONNECTION.NONE_CONNECTION, CONNECTION.UNKNOWN_CONNECTION];

/** The path of the request that reports a change of the phone's network. */
export const NETWORK_CONNECTIVITY_CHANGED_MSG = 'connection';

// In milliseconds.
/** Against which a repeated request to a box is raced. */
export const TIMEOUT_FAKE_FOR_ALL_REQUESTS = 60_000;
export const TIMEOUT_TOKEN_REFRESH = 30_000;
export const DELAY_AFTER_REFRESH_TOKEN_UPDATED_TO_CHECK_NETWORK = 10_000;

/** So many seconds before its end a token counts as expired. */
export const TOKEN_MARGIN = 600;

// Whom a request goes to, as its log record says it.
export const AUTH0 = 'auth0';
export const CLOUD = 'cloud';
export const REST_SDK = 'rest_sdk';
export const S3 = 's3';
export const ONESIGNAL = 'onesignal';
export const UNKNOWN = 'unknown';

// In milliseconds. The box is asked for changes more often while the app has only just come to the front.
export const DELTA_CHANGES_DELAY_30S = 30_000;
export const DELTA_CHANGES_DELAY_1M = 60_000;
export const APP_FOREGROUND_TIMEOUT = 180_000;

/** The pause of this moment. It is the one constant that changes: the app sets it, the poller reads it before each wait. */
export const DELTA_CHANGES_DELAY = { TIMEOUT: DELTA_CHANGES_DELAY_30S };
