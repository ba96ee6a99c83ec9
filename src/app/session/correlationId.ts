import { randomBytes } from '@/platform/random';

const GROUPS = [4, 2, 2, 2, 6];

/** A random id of the form 8-4-4-4-12, in lower-case hexadecimal. */
export function generateCorrelationId(): string {
  const digits = Array.from(randomBytes(16), (byte) => byte.toString(16).padStart(2, '0'));
  return GROUPS.map((length) => digits.splice(0, length).join('')).join('-');
}
