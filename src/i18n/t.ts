import { en } from './texts/en';

export type TextKey = keyof typeof en;

/** The text of a key, with each {{name}} filled from the values. */
export const t = (key: TextKey, values: Readonly<Record<string, string | number>> = {}): string =>
  en[key].replace(/\{\{(\w+)\}\}/g, (placeholder, name) => String(values[name] ?? placeholder));
