import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';
import { AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY, getItemAsync, setItemAsync } from 'expo-secure-store';
import { isAndroid } from '@/config/checks';
import type { Seal, Unseal } from './types';

const KEY = 'sealing-key';
const PLACE = { keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };
/**
 * Android guards what lies in a place with a key of its own. Once that is damaged, as an update of the system may leave it,
 * the package can neither read there nor store anything new.
 */
const SPARE_PLACE = { ...PLACE, keychainService: 'spare' };

/** The secure storage takes short texts only, so it holds the key and not what is sealed. */
async function findKey(place: typeof PLACE) {
  const kept = (isAndroid && (await getItemAsync(KEY, SPARE_PLACE))) || (await getItemAsync(KEY, place));
  if (kept) return AESEncryptionKey.import(kept, 'base64');
  const made = await AESEncryptionKey.generate();
  await setItemAsync(KEY, await made.encoded('base64'), place);
  return made;
}

let found: Promise<AESEncryptionKey> | undefined;

/** Found once: two that looked at the same time would make a key each, and one would be lost with all it sealed. */
function sealingKey(place = PLACE) {
  found ??= findKey(place).catch((failure) => {
    found = undefined;
    throw failure;
  });
  return found;
}

/**
 * Nothing could be unsealed, but what is new can be kept. What the first key has sealed is then lost, also if the phone has
 * failed only for a moment. So a start that could read nothing seals nothing before somebody signs in anew. An iPhone only
 * opens its storage later.
 */
function keyInSparePlace(failure: unknown) {
  if (!isAndroid) throw failure;
  return sealingKey(SPARE_PLACE);
}

export const seal: Seal = async (text) => {
  const key = await sealingKey().catch(keyInSparePlace);
  const sealed = await aesEncryptAsync(new TextEncoder().encode(text), key);
  return sealed.combined('base64');
};

/** The 12 bytes in front of the data take 16 characters in base64, so the text comes apart without being decoded. */
const IV_CHARS = 16;

export const unseal: Unseal = async (sealed) => {
  const key = await sealingKey();
  try {
    // Not fromCombined: on Android it takes no text.
    const data = AESSealedData.fromParts(sealed.slice(0, IV_CHARS), sealed.slice(IV_CHARS));
    const bytes = await aesDecryptAsync(data, key);
    // Up to Android 9 zeros follow the text, because the package makes room for the tag as well.
    return new TextDecoder().decode(bytes.subarray(0, data.combinedSize - data.ivSize - data.tagSize));
  } catch {
    return null;
  }
};
