import { isIOS } from '../checks';

// A box without a network is set up over Bluetooth Low Energy; one that has a network learns another one the same way.

export const ZEPH_UUID = '0c97e182-a555-11e7-abc4-cec278b6b50a';

// A box that lacks one of these characteristics cannot be used.
/** Each read gives the next Wi-Fi network that the box sees; an empty one ends the list. */
export const AP_LIST_CHARACTERISTIC_UUID = '0c97e52e-a555-11e7-abc4-cec278b6b50a';
export const RESET_AP_LIST_CHARACTERISTIC_UUID = '0c97e32e-a555-11e7-abc4-cec278b6b50a';
/** The box's public key, as PEM without its first and last line. */
export const CONNECT_WIFI_KEY_CHARACTERISTIC_UUID = '0c97e72c-a555-11e7-abc4-cec278b6b50a';
/** Takes the network's name and the encrypted password. */
export const CONNECT_WIFI_INFO_CHARACTERISTIC_UUID = '0c97ec2c-a555-11e7-abc4-cec278b6b50a';
/** Tells how the box fares with its Wi-Fi, and when that changes. */
export const CONNECTION_INFO_CHARACTERISTIC_UUID = '0c97edd0-a555-11e7-abc4-cec278b6b50a';
/** Gives the box's id and local code, or a code of `ZEPH_DEVICE_ID`. */
export const DEVICE_ID_CHARACTERISTIC_UUID = '0c97f0e6-a555-11e7-abc4-cec278b6b50a';
export const DEVICE_TIME_CHARACTERISTIC_UUID = '0c97f1f6-a555-11e7-abc4-cec278b6b50a';

/** Between the parts of a message. Also marks the name of an album that is still being made. */
export const DELIMITER = '\b';
export const NULL_CHAR = '\0';
/** Older boxes know only this one; their answers do not contain the byte below. */
export const OLD_DELIMITER = '&';
export const BACKSPACE_ASCII_NUMBER = 8;
/** Makes the box start its list of networks anew. */
export const RESET = 'reset';

/** What stands where the box's id should be. */
export const ZEPH_DEVICE_ID = {
  /** Not ready; also what the app notes when the id never came. */
  '0000': '0000',
  /** Not ready. */
  '0001': '0001',
  /** No internet through the chosen network. */
  '0010': '0010',
  /** No way to the cloud. */
  '0011': '0011',
  /** Noted by the app: the account could not take the box. */
  '0100': '0100',
} as const;

export const BLE_STATE = {
  ON: 'on',
  OFF: 'off',
  UNSUPPORTED: 'unsupported',
  UNAUTHORIZED: 'unauthorized',
  TURNING_OFF: 'turning_off',
  TURNING_ON: 'turning_on',
} as const;

/** How the capabilities of a network begin that the box can join. */
export const ZEPH_SUPPORTED_WIFI_LIST = [
  '[WPA-PSK-CCMP',
  '[WPA-PSK-TKIP',
  '[WPA-PSK-CCMP+TKIP',
  '[WPA2-PSK-CCMP',
  '[WPA2-PSK-TKIP',
  '[WPA2-PSK-TKIP+CCMP',
  '[ESS',
  '[WPS][ESS',
  '[WPA2-PSK+FT/PSK-CCMP',
  '[WPA2-SAE+PSK-SHA256-CCMP',
  '[WPA2-PSK+SAE-CCMP',
] as const;
export const ZEPH_AP_LIST_LIMIT = 200;

// In dBm: a box is listed when its signal lies between them.
export const ZEPH_RSSI_LIMIT = isIOS ? -75 : -81;
export const ZEPH_RSSI_MAX_LIMIT = 0;

// In seconds.
export const ZEPH_BLE_SCAN_TIMEOUT = isIOS ? 10 : 15;
export const ZEPH_BLE_WIFI_SETTINGS_SCAN_TIMEOUT = isIOS ? 10 : 25;

// In milliseconds.
export const ZEPH_IOS_CONNECTION_TIMEOUT = 20_000;
export const RETRIEVE_SERVICES_TIMEOUT = 30_000;
export const RETRIEVE_AP_LIST_TIMEOUT = 30_000;
/** On both platforms, whatever its name says. */
export const ZEPH_IOS_READ_CONNECTION_TIMEOUT = 90_000;
export const READ_ZEPH_DEVICE_ID_TIMEOUT = 20_000;
export const READ_ZEPH_DEVICE_ID_PING_TIMEOUT = 120_000;
export const READ_ZEPH_DEVICE_ID_PING_TIMEOUT_SEND_LOGS = 60_000;
export const ZEPH_CHANGE_WIFI_SCREEN_TO_ATTACING_USER_TIMEOUT = 2_000;
export const ZEPH_CHANGE_LABEL_GETTING_READY_INTERVAL = 2_000;
