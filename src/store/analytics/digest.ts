import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { HASH_LOGS, SALT } from '@/config/constants';

const digest = (value: unknown) => bytesToHex(md5(utf8ToBytes(`${value}${SALT}`)));

/** The salted digest of a value. A record or a list keeps its shape, and nothing stays nothing. */
export function deepHash(value: unknown): unknown {
  if (value === null || value === undefined) return value;
  if (Array.isArray(value)) return value.map(deepHash);
  if (typeof value !== 'object') return digest(value);
  return Object.fromEntries(Object.entries(value).map(([name, member]) => [name, deepHash(member)]));
}

/** What stands for a person or a box in analytics and crash reports. It is the same as in the logs. */
export const hashPersonalData = (id: string) => (HASH_LOGS ? digest(id) : id);
