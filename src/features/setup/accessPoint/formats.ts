// What the texts mean that pass between the phone and a box's access point.
import { CONNECT_WIFI_INFO_CHARACTERISTIC_UUID, DELIMITER, OLD_DELIMITER } from '@/config/constants';
import { isSsidMatch } from '@/net/logs/wifiSignal';
import { accessPointOf, stringToNumber, type ZephAccessPoint } from '../link/formats';
import type { ZephPublicKey } from '../link/rsa';

export interface DeviceKey extends ZephPublicKey {
  readonly _type: string;
}

/** Reads a text such as "RSAPublicKey{modulus=ab,publicExponent=3}". One without these two numbers is no key. */
export function parseStruct(text: unknown): DeviceKey | null {
  if (typeof text !== 'string' || !text.includes('{')) return null;
  const start = text.indexOf('{');
  try {
    const key = JSON.parse(text.slice(start).replace(/(\w+)=(\w+)/g, '"$1":"$2"'));
    return key.modulus && key.publicExponent ? { ...key, _type: text.slice(0, start) } : null;
  } catch {
    return null;
  }
}

const textOr = (value: unknown) => (typeof value === 'string' ? value : '');

/** In the box's order, duplicates included. It throws over what is no list of records. */
export function _massageApList(entries: unknown): ZephAccessPoint[] {
  if (!Array.isArray(entries)) throw new Error('The networks are no list');
  return entries.map(({ name, capabilities, level, currentWifi }) => ({
    ...accessPointOf({ name: textOr(name), capabilities: textOr(capabilities), rssi: stringToNumber(level) }, ''),
    currentWifi: currentWifi === true,
  }));
}

export const commandWith = (id: string, argument: string | number) => id + OLD_DELIMITER + argument;

/** An open network has no password. */
export const credentialMessage = (name: string, encryptedPassword: string) =>
  commandWith(CONNECT_WIFI_INFO_CHARACTERISTIC_UUID, encryptedPassword ? name + DELIMITER + encryptedPassword : name);

/** Whether two names, in whatever case, may be those of one router. */
export const _isSsidMatch = (one: string, other: string) => isSsidMatch(one.toLowerCase(), other.toLowerCase());
