// The cloud's services wrap what they answer in `data`.
import { partial, record, text } from '../../readers';

export interface Envelope<Data> {
  readonly data?: Data;
}

/**
 * The list in a reply, each entry known by a text under `key`; nothing where the service sent none. Any other reply
 * fails, because an empty or a shorter list in its place would read as boxes or people that are gone.
 */
export function listIn<Entry>(reply: unknown, key: keyof Entry & string): Entry[] | undefined {
  const list = partial({})(reply) ? ((reply as Envelope<unknown>).data ?? undefined) : false;
  if (list === undefined) return undefined;
  const entries = Array.isArray(list) ? list.filter(Boolean) : undefined;
  if (!entries?.every(record({ [key]: text }))) throw new Error('The reply holds no list');
  return entries;
}
