/** In dBm: a box whose Wi-Fi is weaker on average has a poor connection. The remote configuration may set another limit. */
export const MIN_AVG_RSSI = -60;
/** One day between two warnings, unless the remote configuration says otherwise. */
export const MIN_RSSI_ALERT_TIMEOUT = 86_400_000;
/** Every tenth stored log record starts a check of the signal. */
export const PERSIST_LOGS_COUNT_TO_CHECK_RSSI = 10;

export const POOR_CONNECTION_MSGID = { POOR_CONNECTION_DETECTED: 'POOR_CONNECTION_DETECTED' } as const;
