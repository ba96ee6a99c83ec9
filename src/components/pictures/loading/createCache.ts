interface CacheLimits {
  readonly bytes: number;
  readonly count: number;
}

interface Entry<T> {
  readonly value: T;
  users: number;
  isKept: boolean;
}

/** Keeps what was used last. What goes is let go at once, or as soon as nothing on screen holds it any more. */
export function createCache<T extends { readonly bytes: number }>(limits: CacheLimits, letGo?: (value: T) => void) {
  const entries = new Map<string, Entry<T>>();
  let bytes = 0;

  const remove = (key: string, entry: Entry<T>) => {
    entries.delete(key);
    bytes -= entry.value.bytes;
    entry.isKept = false;
    if (!entry.users) letGo?.(entry.value);
  };

  const trim = () => {
    for (const [key, entry] of entries) {
      if (bytes <= limits.bytes && entries.size <= limits.count) return;
      if (!entry.users) remove(key, entry);
    }
  };

  const use = (key: string) => {
    const entry = entries.get(key);
    if (!entry) return undefined;
    entries.delete(key);
    entries.set(key, entry);
    return entry;
  };

  return {
    get: (key: string) => use(key)?.value,

    add(key: string, value: T) {
      trim();
      entries.set(key, { value, users: 0, isKept: true });
      bytes += value.bytes;
    },

    /** Holds a value that is on screen. The function that comes back gives it free. */
    hold(key: string) {
      const entry = use(key);
      if (!entry) return undefined;
      entry.users++;
      return () => {
        entry.users--;
        if (entry.isKept) use(key);
        else if (!entry.users) letGo?.(entry.value);
      };
    },

    clear() {
      for (const [key, entry] of entries) remove(key, entry);
    },
  };
}
