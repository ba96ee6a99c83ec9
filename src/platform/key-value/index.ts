import AsyncStorage from '@react-native-async-storage/async-storage';
import type { KeyValue } from './types';

export const keyValue: KeyValue = {
  get: (key) => AsyncStorage.getItem(key),
  set: (key, text) => AsyncStorage.setItem(key, text),
  remove: (key) => AsyncStorage.removeItem(key),
  keys: async () => [...(await AsyncStorage.getAllKeys())],
};
