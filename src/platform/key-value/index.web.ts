import { openBrowserStore } from '../openBrowserStore';
import { readPhone } from '../simulatedPhone';
import type { KeyValue } from './types';

const texts = openBrowserStore('sorelo-texts', readPhone('firstTexts'));

export const keyValue: KeyValue = {
  ...texts,
  get: async (key) => (await texts.get(key)) ?? null,
};
