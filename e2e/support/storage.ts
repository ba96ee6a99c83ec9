// All that a browser keeps for the app, as text. What is handed to `evaluate` runs in the page, and stands alone.
import type { Page } from '@playwright/test';

export interface Entry {
  /** Where it lies, such as "sorelo-texts/EULAAgreed". */
  readonly place: string;
  readonly text: string;
  /** It rests in the vault, and the text is what the app's key makes of it. */
  readonly isSealed?: boolean;
}

/** The entries of every database. They are unsealed in the page, as the key cannot be taken out of it. */
export const readDatabases = (page: Page): Promise<Entry[]> =>
  page.evaluate(async () => {
    const done = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const values = new Map<string, unknown>();
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await done(indexedDB.open(name));
      for (const store of database.objectStoreNames) {
        const entries = database.transaction(store).objectStore(store);
        const [keys, all] = await Promise.all([done(entries.getAllKeys()), done(entries.getAll())]);
        for (const [at, key] of keys.entries()) values.set(`${name}/${key}`, all[at]);
      }
      database.close();
    }

    const decode = (bytes: AllowSharedBufferSource) => new TextDecoder().decode(bytes);
    const readable = (_: string, value: unknown) =>
      value instanceof ArrayBuffer || ArrayBuffer.isView(value) ? decode(value) : value;
    async function unseal(sealed: string) {
      const bytes = Uint8Array.from(atob(sealed), (letter) => letter.charCodeAt(0));
      const key = values.get('sorelo-keys/sealing-key') as CryptoKey;
      return decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv: bytes.slice(0, 12) }, key, bytes.slice(12)));
    }
    async function read([place, value]: [string, unknown]) {
      const text = typeof value === 'string' ? value : (JSON.stringify(value, readable) ?? '');
      const plain = place.includes('/vault:') ? await unseal(text).catch(() => undefined) : undefined;
      return { place, text: plain ?? text, isSealed: plain !== undefined };
    }
    return Promise.all([...values].map(read));
  });

const readTheRest = (page: Page): Promise<Entry[]> =>
  page.evaluate(async () => {
    const entries = [{ place: 'cookies', text: document.cookie }];
    for (const store of ['localStorage', 'sessionStorage'] as const)
      for (const [key, text] of Object.entries(window[store])) entries.push({ place: `${store}/${key}`, text });

    for (const name of await caches.keys()) {
      const cache = await caches.open(name);
      for (const request of await cache.keys()) {
        const text = `${[...request.headers]} ${await (await cache.match(request))?.text()}`;
        entries.push({ place: `caches/${name}/${request.url}`, text });
      }
    }

    async function walk(place: string, handle: FileSystemDirectoryHandle | FileSystemFileHandle) {
      if (handle.kind === 'file') return void entries.push({ place, text: await (await handle.getFile()).text() });
      // The app may remove a temporary file while the others are read.
      for await (const [name, inner] of handle.entries()) await walk(`${place}/${name}`, inner).catch(() => {});
    }
    await walk('files', await navigator.storage.getDirectory());
    return entries;
  });

/** The databases, the cookies, both web storages, the caches and the app's own files. */
export const readStorage = async (page: Page) => [...(await readDatabases(page)), ...(await readTheRest(page))];

/** Each entry whose place or text holds what is looked for, with the words around it. */
export const findIn = (entries: readonly Entry[], sought: RegExp) =>
  entries.flatMap(({ place, text }) => {
    const whole = `${place} ${text}`;
    const at = whole.search(sought);
    return at < 0 ? [] : [`${place}: …${whole.slice(Math.max(0, at - 60), at + 60)}…`];
  });

/** A pattern for any of these texts, to the letter. */
export const anyOf = (...texts: string[]) =>
  new RegExp(texts.map((text) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')).join('|'));
