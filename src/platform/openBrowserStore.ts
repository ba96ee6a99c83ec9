interface BrowserStore<T> {
  get(key: string): Promise<T | undefined>;
  set(key: string, value: T): Promise<void>;
  /** Leaves an entry that is there as it is. */
  setFirst(key: string, value: T): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<string[]>;
}

const ENTRIES = 'entries';

type Entries = Readonly<Record<string, unknown>>;

const open = (name: string, first: Entries, onClose: () => void) =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open(name);
    request.onupgradeneeded = () => {
      const entries = request.result.createObjectStore(ENTRIES);
      for (const [key, value] of Object.entries(first)) entries.add(value, key);
    };
    request.onerror = () => reject(request.error);
    request.onsuccess = () => {
      const database = request.result;
      database.onclose = onClose;
      // Another tab wants to delete the database, and waits until everybody has let go of it.
      database.onversionchange = () => {
        database.close();
        onClose();
      };
      resolve(database);
    };
  });

/**
 * A database of the browser with nothing but named entries, of which it has the `first` from the start. Each has one of
 * its own, so that none needs versions.
 */
export function openBrowserStore<T>(name: string, first: Readonly<Record<string, T>> = {}): BrowserStore<T> {
  let opened: Promise<IDBDatabase> | undefined;
  const forget = () => {
    opened = undefined;
  };
  const database = () => {
    opened ??= open(name, first, forget);
    opened.catch(forget);
    return opened;
  };

  /** Fulfilled once the change is stored, not merely asked for. */
  async function run<R>(mode: IDBTransactionMode, ask: (entries: IDBObjectStore) => IDBRequest<R>): Promise<R> {
    const transaction = (await database()).transaction(ENTRIES, mode);
    const request = ask(transaction.objectStore(ENTRIES));
    return new Promise((resolve, reject) => {
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error);
    });
  }

  return {
    get: (key) => run('readonly', (entries) => entries.get(key)),
    set: async (key, value) => void (await run('readwrite', (entries) => entries.put(value, key))),
    setFirst: async (key, value) => {
      await run('readwrite', (entries) => entries.add(value, key)).catch((error) => {
        if (error?.name !== 'ConstraintError') throw error;
      });
    },
    remove: (key) => run('readwrite', (entries) => entries.delete(key)),
    keys: async () => (await run('readonly', (entries) => entries.getAllKeys())) as string[],
  };
}
