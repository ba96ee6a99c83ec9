/*
 * Random bytes and SHA-256 by expo-crypto; a text is hashed as its UTF-8 bytes.
 */
import { CryptoDigestAlgorithm, digest, getRandomBytes } from 'expo-crypto';
import type { RandomBytes, Sha256 } from './types';

export const randomBytes: RandomBytes = getRandomBytes;

export const sha256: Sha256 = async (text) =>
  new Uint8Array(await digest(CryptoDigestAlgorithm.SHA256, new TextEncoder().encode(text)));
