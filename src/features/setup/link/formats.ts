// What the bytes mean that a box reads and writes over Bluetooth.
import {
  BACKSPACE_ASCII_NUMBER,
  DELIMITER,
  NULL_CHAR,
  OLD_DELIMITER,
  ZEPH_SUPPORTED_WIFI_LIST,
} from '@/config/constants';
import type { Bytes } from '@/platform/bluetooth/types';

export interface AccessPointEntry {
  readonly name: string;
  /** As Android writes them, such as "[WPA2-PSK-CCMP][ESS]". */
  readonly capabilities: string;
  /** The level of the signal, from 0 to 4. */
  readonly rssi: number;
}

export interface ConnectionInfoRecord {
  readonly ip: string;
  readonly name: string;
  readonly rssi?: string;
  readonly cloudConnected?: string;
  readonly errorCode: string;
}

export interface DeviceIdRecord {
  /** One of `ZEPH_DEVICE_ID` while the box is not ready. */
  readonly id: string;
  readonly localCode: string | null;
}

/** The address of a box that is in no network. */
export const NO_ADDRESS = '0.0.0.0';

const END_OF_LIST_LENGTH = 2;

export const bytesOf = (text: string): Bytes => [...new TextEncoder().encode(text)];

export const detectDelimiter = (bytes: Bytes) => (bytes.includes(BACKSPACE_ASCII_NUMBER) ? DELIMITER : OLD_DELIMITER);

export const removeNullFromArrayEnd = (bytes: Bytes) => (bytes.at(-1) === 0 ? bytes.slice(0, -1) : bytes);

export const textOf = (bytes: Bytes) => new TextDecoder().decode(Uint8Array.from(removeNullFromArrayEnd(bytes)));

const fieldsOf = (bytes: Bytes) => textOf(bytes).split(detectDelimiter(bytes));

/** A finite number as it is, the whole part of a text that is a decimal number, and 0 for all else. */
export function stringToNumber(value: unknown): number {
  if (typeof value === 'number') return Number.isFinite(value) ? value : 0;
  if (typeof value !== 'string' || !Number.isFinite(Number(value))) return 0;
  return Number.parseInt(value, 10) || 0;
}

export function charCodeArrayToWifiObj(bytes: Bytes = []): AccessPointEntry {
  const [name = '', capabilities = '', rssi] = bytes.length === END_OF_LIST_LENGTH ? [] : fieldsOf(bytes);
  return { name, capabilities, rssi: stringToNumber(rssi) };
}

export function parseNotificationEventCharCodeArrayToString(bytes: Bytes = []): ConnectionInfoRecord {
  const [ip = '', name = '', rssi, cloudConnected, errorCode = ''] = fieldsOf(bytes);
  return { ip, name, rssi: rssi || undefined, cloudConnected: cloudConnected || undefined, errorCode };
}

export function idAndLocalCodeFromByteArray(bytes: Bytes): DeviceIdRecord {
  const [id = '', localCode] = fieldsOf(bytes);
  return { id, localCode: localCode || null };
}

/** An open network has no password. Older firmware, known by its delimiter, takes no NUL at the end. */
export function credentialRecord(name: string, encryptedPassword: string | undefined, delimiter: string): Bytes {
  const fields = encryptedPassword ? [name, encryptedPassword] : [name];
  return bytesOf(fields.join(delimiter) + (delimiter === DELIMITER ? NULL_CHAR : ''));
}

type Verdict = 'online' | 'refused' | 'notJoined' | 'noInternet' | 'unclear';

/** How a box fares with its Wi-Fi. Only "refused" comes with an error code. */
export function judge({ ip, cloudConnected, errorCode }: ConnectionInfoRecord): Verdict {
  const hasAddress = ip !== NO_ADDRESS;
  if (cloudConnected === '1' && hasAddress) return 'online';
  if (cloudConnected !== '0') return 'unclear';
  if (errorCode) return 'refused';
  return hasAddress ? 'noInternet' : 'notJoined';
}

type Capable = { readonly capabilities?: string };

const beginsWithOneOf = ({ capabilities = '' }: Capable, prefixes: readonly string[]) =>
  prefixes.some((prefix) => capabilities.startsWith(prefix));

export const _checkIsWiFiSupported = (entry: Capable) => beginsWithOneOf(entry, ZEPH_SUPPORTED_WIFI_LIST);

export const _checkIsWiFiSecured = (entry: Capable) => beginsWithOneOf(entry, ['[WPA', '[WEP']);

/** A network as a list shows it. */
export interface ZephAccessPoint extends AccessPointEntry {
  readonly notSupported: boolean;
  readonly secured: boolean;
  /** The phone is in it. */
  readonly currentWifi: boolean;
}

export const isCurrentWifi = (name: string, currentName: string) => name.toLowerCase() === currentName.toLowerCase();

export const isWifiDuplicate = (list: readonly AccessPointEntry[], { name, capabilities }: AccessPointEntry) =>
  list.some((listed) => listed.name === name && listed.capabilities === capabilities);

/** A router with two bands, or a home with several routers, is one network, of which the strongest signal counts. */
export function addNetwork(list: ZephAccessPoint[], network: ZephAccessPoint) {
  const at = list.findIndex((listed) => isWifiDuplicate([listed], network));
  const known = list[at];
  if (!known) list.push(network);
  else if (known.rssi < network.rssi) list[at] = network;
}

/** A hidden network has no name to choose it by. It is joined through the form for another network. */
export const isNamed = ({ name }: AccessPointEntry) => name.replaceAll(NULL_CHAR, '').trim() !== '';

export const accessPointOf = (entry: AccessPointEntry, phoneWifi: string): ZephAccessPoint => ({
  ...entry,
  notSupported: !_checkIsWiFiSupported(entry),
  secured: _checkIsWiFiSecured(entry),
  currentWifi: isCurrentWifi(entry.name, phoneWifi),
});

/** The phone's own network stands first, and only once: of several with its name, the strongest that the box can use. */
export const orderNetworks = (networks: readonly ZephAccessPoint[]) => [
  ...networks
    .filter(({ currentWifi }) => currentWifi)
    .sort((one, other) => Number(one.notSupported) - Number(other.notSupported) || other.rssi - one.rssi)
    .slice(0, 1),
  ...networks.filter(({ currentWifi }) => !currentWifi),
];

/** A serial number, or its tail, as a person may see it: its first four characters never show. */
export function snToStr(serialNumber: unknown): string {
  const isKnown = typeof serialNumber === 'string' && [4, 8, 12].includes(serialNumber.length);
  const tail = (isKnown ? serialNumber : '').slice(-8).padStart(8, 'X');
  return `XXXX-${tail.slice(0, 4)}-${tail.slice(4)}`.toUpperCase();
}
