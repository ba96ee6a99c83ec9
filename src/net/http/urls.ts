// How values become part of an address. Ids come from boxes, links and push messages, so none is trusted.

type Value = string | number | boolean | readonly string[] | null | undefined;
export type Query = Readonly<Record<string, Value>>;

/** A text may have been cut in the middle of an emoji, and half of one has no place in an address. */
export const encodeText = (text: string) => encodeURIComponent(text.replace(/[\uD800-\uDFFF]/gu, ''));

/** `{ limit: 50, fields: ['id', 'name'] }` as "limit=50&fields=id%2Cname"; a field without a value is left out. */
export const toQueryString = (fields: Query): string =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${name}=${encodeText(String(value))}`)
    .join('&');

/** `%` and `|` stay as they are, because some ids arrive encoded already. */
const UNSAFE = /[/\\?#&\s\p{Cc}]/gu;
const DOTS = /^(\.|%2e){1,2}$/i;

/** An id as one piece of a path or a query. Unencoded, the id "../device?" would turn any DELETE into a factory reset. */
export function encodeId(id: string | number): string {
  const text = String(id);
  if (DOTS.test(text)) throw new Error('Invalid Url');
  return text.replace(UNSAFE, encodeURIComponent);
}

/** An account's id as the services want it that take it as one URI component. An id that is encoded already stays so. */
export const encodeUserId = (id: string) => encodeURIComponent(id).replace(/%25(?=[\dA-F]{2})/gi, '%');

/** url`${base}/sdk/v2/files/${id}`: a value at the very start is the base address, and every other is encoded as an id. */
export const url = (pieces: TemplateStringsArray, ...values: readonly (string | number)[]): string =>
  values.reduce<string>(
    (made, value, index) => `${made}${index === 0 && !made ? value : encodeId(value)}${pieces[index + 1]}`,
    pieces[0] ?? '',
  );

export const isUrlValid = (address: string) => /^https?:\/\//i.test(address);

/** The name of a request in its log record. The request itself goes to the address unchanged. */
export const setPrettyToFalse = (address: string) => `${address}${address.includes('?') ? '&' : '?'}pretty=false`;

/** Whether an address lies under a base: "https://relay/box1/sdk" does under ".../box1", and ".../box10/sdk" does not. */
export const isUnder = (address: string, base: string) =>
  address.startsWith(base) && (base.endsWith('/') || /^($|[/?])/.test(address.slice(base.length)));
