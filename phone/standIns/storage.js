jest.mock('expo-sqlite/kv-store', () => {
  const stored = new Map();
  return {
    getItem: async (key) => stored.get(key) ?? null,
    setItem: async (key, text) => void stored.set(key, text),
    removeItem: async (key) => void stored.delete(key),
    getAllKeys: async () => [...stored.keys()],
  };
});

jest.mock('expo-secure-store/build/ExpoSecureStore', () => {
  const stored = new Map();
  const get = (key) => stored.get(key) ?? null;
  const set = (value, key) => void stored.set(key, value);
  return {
    getValueWithKeySync: get,
    setValueWithKeySync: set,
    getValueWithKeyAsync: async (key) => get(key),
    setValueWithKeyAsync: async (value, key) => set(value, key),
  };
});

jest.mock('expo-crypto/build/ExpoCrypto', () => {
  const { createHash, randomFillSync, randomUUID } = require('node:crypto');
  const digest = (algorithm, output, data) => output.set(createHash(algorithm).update(data).digest());
  return { randomUUID, getRandomValues: randomFillSync, digest };
});

// The package's browser form does the same work with Node's cryptography. Up to Android 9 the native one gives back an
// array with room for the tag, of 16 bytes, whose end stays zero.
jest.mock('expo-crypto/build/aes/ExpoCryptoAES', () => {
  const { default: aes } = jest.requireActual('expo-crypto/build/aes/ExpoCryptoAES.web');
  const decrypt = aes.decryptAsync.bind(aes);
  const room = require('react-native').Platform.OS === 'android' ? 16 : 0;
  aes.decryptAsync = async (...given) => {
    const text = await decrypt(...given);
    return Uint8Array.from({ length: text.length + room }, (_, index) => text[index] ?? 0);
  };
  return { __esModule: true, default: aes };
});
