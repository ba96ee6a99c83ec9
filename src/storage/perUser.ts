// Several people may sign in on one phone. What each has chosen outlives their sign-out, filed under their user id.
import { keyValue } from '@/platform/key-value';
import { inTurn } from './inTurn';

export class UnreadableError extends Error {}

/**
 * A value kept as JSON, with the choices of several people. So one that cannot be read is not written over, unless each of
 * them would only be asked once more (`mayForget`), or somebody has just chosen (`beginsAnew`).
 */
function stored<Value>(key: string, empty: Value, mayForget = false) {
  const write = (value: Value) => keyValue.set(key, JSON.stringify(value));

  function parse(text: string): Value {
    try {
      const value = JSON.parse(text);
      if (value && typeof value === 'object' && Array.isArray(value) === Array.isArray(empty)) return value;
    } catch {}
    throw new UnreadableError(`What is stored as "${key}" has the wrong form`);
  }

  async function read(beginsAnew = mayForget): Promise<Value> {
    const text = await keyValue.get(key);
    try {
      if (text) return parse(text);
    } catch (error) {
      if (!beginsAnew) throw error;
    }
    await write(empty).catch(() => {});
    return empty;
  }

  return {
    get: () => inTurn(key, () => read()),
    set: (value: Value) => inTurn(key, () => write(value)),
    update: (change: (value: Value) => Value, beginsAnew?: boolean) =>
      inTurn(key, async () => write(change(await read(beginsAnew)))),
  };
}

/** The people who have said yes to something. */
export function userList(key: string, { mayForget = false } = {}) {
  const { get, set, update } = stored<readonly string[]>(key, [], mayForget);
  const choose = (userId: string, isListed: (wasListed: boolean) => boolean, beginsAnew?: boolean) =>
    update((ids) => {
      const wasListed = ids.includes(userId);
      if (!isListed(wasListed)) return ids.filter((id) => id !== userId);
      return wasListed ? ids : [...ids, userId];
    }, beginsAnew);
  return {
    ids: get,
    has: async (userId: string) => (await get()).includes(userId),
    set: (userId: string, isListed: boolean) => choose(userId, () => isListed),
    /** For a yes that the person has just said themselves: a list that cannot be read begins anew with it. */
    addAnew: (userId: string) => choose(userId, () => true, true),
    toggle: (userId: string) => choose(userId, (wasListed) => !wasListed),
    /** Notes each yes, also a second one of the same person. */
    append: (userId: string) => update((ids) => [...ids, userId]),
    replace: (ids: readonly string[] = []) => set(ids),
  };
}

type ByUser<Value> = Readonly<Record<string, Value>>;

/** How the people's values lie under their key. */
interface Form<Value, Whole> {
  readonly empty: Whole;
  find(whole: Whole, userId: string): Value | undefined;
  put(whole: Whole, userId: string, value: Value): Whole;
}

export const oneRecord = <Value>(): Form<Value, ByUser<Value>> => ({
  empty: {},
  find: (record, userId) => record[userId],
  put: (record, userId, value) => ({ ...record, [userId]: value }),
});

export const recordEach = <Value>(): Form<Value, readonly ByUser<Value>[]> => ({
  empty: [{}],
  find: (records, userId) => records.find((record) => record[userId])?.[userId],
  put(records, userId, value) {
    const own = { [userId]: value };
    if (!records.some((record) => userId in record)) return [...records, own];
    return records.map((record) => (userId in record ? own : record));
  },
});

/** One value for each person. */
export function userRecord<Value, Whole>(key: string, form: Form<Value, Whole>) {
  const { get, update } = stored(key, form.empty);
  return {
    get: async (userId: string) => form.find(await get(), userId),
    set: (userId: string, value: Value, beginsAnew?: boolean) =>
      update((whole) => form.put(whole, userId, value), beginsAnew),
    /** For changes that must not undo one another. */
    change: (userId: string, change: (value?: Value) => Value) =>
      update((whole) => form.put(whole, userId, change(form.find(whole, userId)))),
  };
}
