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
