// What the engine keeps from one run of the app to the next. A phone without room for it must still upload, so what it
// refuses is held here until it takes it.
import { keyValue } from '../key-value';

/** Null stands for an entry that is to go: a full phone may refuse that as well. */
const refused = new Map<string, string | null>();

async function store(key: string) {
  const text = refused.get(key);
  // Another call has stored it meanwhile.
  if (text === undefined) return true;
  try {
    if (text === null) await keyValue.remove(key);
    else await keyValue.set(key, text);
  } catch {
    return false;
  }
  // It may have changed meanwhile.
  if (refused.get(key) === text) refused.delete(key);
  return true;
}

async function put(key: string, text: string | null) {
  refused.set(key, text);
  if (!(await store(key))) return;
  for (const other of [...refused.keys()]) if (!(await store(other))) return;
}

export const kept = {
  async get<Value>(key: string): Promise<Value | undefined> {
    const held = refused.get(key);
    const text = held === undefined ? await keyValue.get(key) : held;
    return text === null ? undefined : JSON.parse(text);
  },
  set: (key: string, value: unknown) => put(key, JSON.stringify(value)),
  remove: (key: string) => put(key, null),
  async keysBelow(...prefixes: readonly string[]) {
    const keys = new Set(await keyValue.keys());
    for (const [key, text] of refused)
      if (text === null) keys.delete(key);
      else keys.add(key);
    return [...keys].filter((key) => prefixes.some((start) => key.startsWith(start)));
  },
};
