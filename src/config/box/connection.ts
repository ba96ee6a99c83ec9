/** The ways to reach a box, each under the name of its field in the box's network record. */
export const CONNECTION_TYPE = {
  INTERNAL: 'internalURL',
  INTERNAL_DNS: 'internalDNSName',
  PF: 'portForwardURL',
  PROXY: 'proxyURL',
} as const;

export type ConnectionType = (typeof CONNECTION_TYPE)[keyof typeof CONNECTION_TYPE];

/** In the order in which they are tried; the relay is what remains when none of them answers. */
export const devicePingableAccessUrlTypes = [
  CONNECTION_TYPE.INTERNAL,
  CONNECTION_TYPE.PF,
  CONNECTION_TYPE.INTERNAL_DNS,
] as const;

/** Picks the box's transcoding profile for the way that a video takes. The local host name has none. */
export const TRANSCODER_SUFFIX = { INTERNAL: '-high', PF: '-medium', PROXY: '-low' } as const;

// In milliseconds.
export const PING_URL_DELAY = 50_000;
export const TIMEOUT_INTERNAL_URL_PING = 5_000;
export const TIMEOUT_FOR_PING_DEVICE_ZEPH_OVER_PROXY = 120_000;
export const REBOOT_TIME_LIMIT = 90_000;

/** Whether the cloud is asked for the boxes on the phone's network. */
export const SORELO_DISCOVERY_FLAG: boolean = true;
export const MAX_PING_DEVICES = 100;

// In milliseconds.
export const TIMEOUT_BEFORE_LOCAL_DISCOVERY = 15_000;
export const TIMEOUT_FOR_LOCAL_DISCOVERY = 10_000;

/** In dBm: a box whose Wi-Fi is weaker on average has a poor connection. The remote configuration may set another limit. */
export const MIN_AVG_RSSI = -60;
/** One day between two warnings, unless the remote configuration says otherwise. */
export const MIN_RSSI_ALERT_TIMEOUT = 86_400_000;
/** Every tenth stored log record starts a check of the signal. */
export const PERSIST_LOGS_COUNT_TO_CHECK_RSSI = 10;

export const POOR_CONNECTION_MSGID = { POOR_CONNECTION_DETECTED: 'POOR_CONNECTION_DETECTED' } as const;
