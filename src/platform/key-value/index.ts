import Storage from 'expo-sqlite/kv-store'; // Android's usual store cannot read back an entry of more than 2 MB
import type { KeyValue } from './types';

export const keyValue: KeyValue = {
  get: (key) => Storage.getItem(key),
  set: (key, text) => Storage.setItem(key, text),
  remove: (key) => Storage.removeItem(key).then(() => undefined),
  keys: () => Storage.getAllKeys(),
};
