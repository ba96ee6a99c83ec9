type Value = string | number | boolean | readonly string[] | null | undefined;

/** `{ limit: 50, fields: ['id', 'name'] }` as "limit=50&fields=id%2Cname"; a field without a value is left out. */
export const toQueryString = (fields: Readonly<Record<string, Value>>): string =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
    .join('&');
