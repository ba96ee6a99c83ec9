/*
 * The browser's own crypto draws the bytes and hashes a text as UTF-8.
 */
import type { RandomBytes, Sha256 } from './types';

export const randomBytes: RandomBytes = (count) => crypto.getRandomValues(new Uint8Array(count));

export const sha256: Sha256 = async (text) =>
  new Uint8Array(await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text)));
