import { IS_PSEUDO_LOCALE_ENABLED } from '@/config/flags';
import { getCurrentLanguage, getTables } from './currentLanguage';
import { dayjs } from './dates';
import { pseudoLocalise } from './pseudoLocale';
import type { en } from './texts/en';

type Value = string | number | Date;

/** The names in "{{photos}} of {{day, LL}}": photos and day. */
type NamesIn<Text extends string> = Text extends `${string}{{${infer Placeholder}}}${infer Rest}`
  ? (Placeholder extends `${infer Name},${string}` ? Name : Placeholder) | NamesIn<Rest>
  : never;

type Names = { readonly [K in keyof typeof en]: NamesIn<(typeof en)[K]> } & { readonly '': never };

type Key = keyof Names;

/** The key of a text without placeholders, as components take it. */
export type TextKey = { [K in keyof typeof en]: Names[K] extends never ? K : never }[keyof typeof en];

/** A key that does not exist is taken for `Key`. Without values the compiler names it, and does not ask for them. */
type Arguments<K extends Key> = [Key] extends [K]
  ? []
  : [Names[K]] extends [never]
    ? []
    : [values: { readonly [Name in Names[K]]: Value }];

type Values = Readonly<Record<string, Value>>;

function templateOf(key: string, { count }: Values): string {
  const forms = count === undefined || count === 1 ? [key] : [`${key}_plural`, key];
  for (const table of getTables()) {
    const form = forms.find((name) => table[name] !== undefined);
    if (form) return table[form] ?? key;
  }
  return key;
}

/** A placeholder, with a date's format if it has one, or another text with its own values: $t(key, {"count": 3}). */
const INSERTIONS = /\{\{(\w+)(?:, *([^}]+))?\}\}|\$t\(([^,)]+)(?:, *([^)]+))?\)/g;

const written = (value: Value = '', format?: string) =>
  value instanceof Date ? dayjs(value).format(format) : String(value);

function lookUp(key: string, values: Values): string {
  const fill = (template: string): string =>
    template.replace(INSERTIONS, (_, name, format, innerKey, innerValues = '{}') =>
      name ? written(values[name], format) : lookUp(innerKey, JSON.parse(fill(innerValues))),
    );
  return fill(templateOf(key, values));
}

/**
 * The text of a key in the language of the app, with its placeholders filled; none for an empty key. Call it while
 * drawing: a text that is kept stays in the language of that moment. Nothing is escaped: whoever puts a text into HTML
 * escapes it there.
 */
export function t<K extends Key>(key: K, ...values: Arguments<K>): string;
export function t(key: string, values: Values = {}): string {
  const text = lookUp(key, values);
  return IS_PSEUDO_LOCALE_ENABLED && getCurrentLanguage() === 'en-NZ' ? pseudoLocalise(text) : text;
}
