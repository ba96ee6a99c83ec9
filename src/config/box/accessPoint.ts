// When Bluetooth fails, the phone joins a Wi-Fi network that the box opens, and speaks to it there.

/** How the name of that network begins. */
export const SOFT_AP_SSID = 'ulo™';
/** The box's fixed address there; it knows no encrypted form. */
export const WEB_SOCKET_URL = 'ws://192.168.43.1:50000';

export const WS_MSG_TYPE = {
  AP_LIST: 'apList',
  CONNECTION_INFO: 'connectionInfo',
  SERIAL_NUMBER: 'serialNumber',
  CONNECTION_KEY: 'connectionKey',
} as const;

export const READY_STATE = { CONNECTING: 0, OPEN: 1, CLOSING: 2, CLOSED: 3 } as const;

/** Of the upload that takes the box's own logs to the object store. */
export const S3_OPTIONS = {} as const;

/** Before the phone's network is looked up again, in milliseconds. */
export const TIMEOUT_TO_CHECK_PHONE_NETWORK = 40_000;
