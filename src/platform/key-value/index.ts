import Storage from 'expo-sqlite/kv-store'; // Android's usual store cannot read back an entry of more than 2 MB
import type { KeyValue } from './types';

const underWay = new Map<string, Promise<void>>();

/** Both systems run the package's calls side by side, so that the earlier of two values could be the one that stays. */
function inTurn<Result>(key: string, call: () => Promise<Result>): Promise<Result> {
  const result = (underWay.get(key) ?? Promise.resolve()).then(call);
  const end: Promise<void> = result
    .catch(() => {})
    .then(() => {
      if (underWay.get(key) === end) underWay.delete(key);
    });
  underWay.set(key, end);
  return result;
}

export const keyValue: KeyValue = {
  get: (key) => inTurn(key, () => Storage.getItem(key)),
  set: (key, text) => inTurn(key, () => Storage.setItem(key, text)),
  remove: (key) => inTurn(key, () => Storage.removeItem(key).then(() => undefined)),
  keys: () => Storage.getAllKeys(),
};
