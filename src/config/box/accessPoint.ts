// When Bluetooth fails, the phone joins a Wi-Fi network that the box opens, and speaks to it there.
import { buildConfig } from '../build';

/** How the name of that network begins. */
export const SOFT_AP_SSID = 'ulo™';
/** The box's fixed address there; it knows no encrypted form. */
export const WEB_SOCKET_URL = buildConfig.WEB_SOCKET_URL ?? 'ws://192.168.43.1:50000';
export const DEVICE_LOGS_PORT = buildConfig.DEVICE_LOGS_PORT ?? 33_284;

/** The first frame on that socket. The other commands have the ids that they have over Bluetooth. */
export const SERIAL_NUMBER_REQUEST = '0c97f1e6-a555-11e7-abc4-cec278b6b50a';

export const WS_MSG_TYPE = {
  AP_LIST: 'apList',
  CONNECTION_INFO: 'connectionInfo',
  SERIAL_NUMBER: 'serialNumber',
  CONNECTION_KEY: 'connectionKey',
} as const;

export const READY_STATE = { CONNECTING: 0, OPEN: 1, CLOSING: 2, CLOSED: 3 } as const;

/** Of the upload that takes the box's own logs to the object store. */
export const S3_OPTIONS = buildConfig.S3_OPTIONS ?? {};

/** Before the phone's network is looked up again, in milliseconds. */
export const TIMEOUT_TO_CHECK_PHONE_NETWORK = 40_000;
