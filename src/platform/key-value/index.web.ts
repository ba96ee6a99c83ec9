import { openBrowserStore } from '../openBrowserStore';
import type { KeyValue } from './types';

const texts = openBrowserStore<string>('sorelo-texts');

export const keyValue: KeyValue = {
  ...texts,
  get: async (key) => (await texts.get(key)) ?? null,
};
