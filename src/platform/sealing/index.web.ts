/*
 * Seals texts with AES-GCM under one key from the browser's store, made at first use. A sealed
 * text is the base64 of the 12-byte IV followed by the encrypted data, and unseal cuts it at the
 * same place.
 */
import { openBrowserStore } from '../openBrowserStore';
import { fromBase64, toBase64 } from './base64';
import type { Seal, Unseal } from './types';

const KEY = 'sealing-key';
const ALGORITHM = 'AES-GCM';
const IV_LENGTH = 12;

const keys = openBrowserStore<CryptoKey>('sorelo-keys');

/** The page can use the key, but not read it out. */
const makeKey = () => crypto.subtle.generateKey({ name: ALGORITHM, length: 256 }, false, ['encrypt', 'decrypt']);

async function sealingKey(): Promise<CryptoKey> {
  const kept = await keys.get(KEY);
  if (kept) return kept;
  await keys.setFirst(KEY, await makeKey()); // another tab may have been faster: all go by the one that is kept
  // Reads again instead of returning the key just made, which may not be the one that was kept.
  return sealingKey();
}

export const seal: Seal = async (text) => {
  // Fresh for each text, as GCM must not meet the same IV twice under one key.
  const iv = crypto.getRandomValues(new Uint8Array(IV_LENGTH));
  const data = await crypto.subtle.encrypt({ name: ALGORITHM, iv }, await sealingKey(), new TextEncoder().encode(text));
  const sealed = new Uint8Array(IV_LENGTH + data.byteLength);
  sealed.set(iv);
  sealed.set(new Uint8Array(data), IV_LENGTH);
  return toBase64(sealed);
};

export const unseal: Unseal = async (sealed) => {
  // Outside the try: a store that fails rejects, and only a text that cannot be decoded or
  // decrypted gives null.
  const key = await sealingKey();
  try {
    const bytes = fromBase64(sealed);
    const algorithm = { name: ALGORITHM, iv: bytes.subarray(0, IV_LENGTH) };
    return new TextDecoder().decode(await crypto.subtle.decrypt(algorithm, key, bytes.subarray(IV_LENGTH)));
  } catch {
    return null;
  }
};
