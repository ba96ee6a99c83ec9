import { isOpenable } from '@/config/constants';

/** Takes out of a value from outside what the app expects there; of anything else it makes nothing. */
export type Reader<T> = (value: unknown) => T | undefined;

type Fields<T> = { readonly [Name in keyof T]: Reader<T[Name]> };

const only =
  <T>(isExpected: (value: unknown) => value is T): Reader<T> =>
  (value) =>
    isExpected(value) ? value : undefined;

export const text = only((value) => typeof value === 'string');
export const number = only((value) => typeof value === 'number');
export const flag = only((value) => typeof value === 'boolean');
/** An address that may leave the app. */
export const address = only((value): value is string => typeof value === 'string' && isOpenable(value));
export const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const oneOf = <const T>(...values: readonly T[]) => only((value): value is T => values.includes(value as T));

type Found<R> = R extends Reader<infer T> ? T : never;

/** Tries one reading after the other. */
export const either =
  <Readers extends readonly Reader<unknown>[]>(...readers: Readers): Reader<Found<Readers[number]>> =>
  (value) => {
    for (const read of readers) {
      const found = read(value);
      if (found !== undefined) return found as Found<Readers[number]>;
    }
  };

/** What cannot be read of a list is left out. */
export const listOf =
  <T>(entry: Reader<T>): Reader<readonly T[]> =>
  (value) =>
    Array.isArray(value) ? value.map(entry).filter((read) => read !== undefined) : undefined;

const readEntries = (entries: readonly (readonly [name: string, reader: Reader<unknown>, value: unknown])[]) =>
  Object.fromEntries(
    entries.map(([name, reader, value]) => [name, reader(value)]).filter(([, read]) => read !== undefined),
  );

/** A record whose names are not known ahead: texts by language. What cannot be read of it is left out. */
export const byName =
  <T>(entry: Reader<T>): Reader<Readonly<Record<string, T>>> =>
  (value) =>
    isRecord(value) ? readEntries(Object.entries(value).map(([name, field]) => [name, entry, field])) : undefined;

/** A record is none without all that it needs; what else cannot be read of it is left out. */
export function record<Needed extends object, Optional extends object>(
  needed: Fields<Needed>,
  optional = {} as Fields<Optional>,
): Reader<Needed & Partial<Optional>> {
  const fields = Object.entries<Reader<unknown>>({ ...needed, ...optional });
  return (value) => {
    if (!isRecord(value)) return undefined;
    const read = readEntries(fields.map(([name, reader]) => [name, reader, value[name]]));
    return Object.keys(needed).every((name) => name in read) ? (read as Needed & Partial<Optional>) : undefined;
  };
}

/** A record that has these texts. It is kept whole, because its fields depend on the request and on the firmware. */
export const having =
  <Item>(...texts: (keyof Item & string)[]): Reader<Item> =>
  (value) =>
    isRecord(value) && texts.every((name) => typeof value[name] === 'string') ? (value as Item) : undefined;

export const partial = <Optional extends object>(optional: Fields<Optional>) => record({}, optional);
