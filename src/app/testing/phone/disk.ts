// For tests: the files of the phone, in memory.
import { createHash } from 'node:crypto';
import { extname } from 'node:path';
import type { Entry, Files } from '@/platform/files/types';
import type { UploadToStorage } from '@/platform/object-storage/types';
import type { OpenSource } from '@/platform/transfers/types';

/**
 * Looked up with what extname gives, dot and case included, so any other extension leaves the type
 * undefined.
 */
const TYPES: Readonly<Record<string, string>> = { '.jpg': 'image/jpeg', '.png': 'image/png', '.mp4': 'video/mp4' };

interface Stored {
  readonly content: Buffer;
  readonly created: number;
  readonly modified: number;
}

/** `files` is the facility itself, through which a test writes and reads as the app does. */
export function createDisk(getFreeSpace: () => number | null) {
  const stored = new Map<string, Stored>();
  const plain = (path: string) => path.replace(/\/+/g, '/');
  const at = (path: string) => stored.get(plain(path));
  // Writing over a file keeps its first creation time and renews only the modification time.
  const put = (path: string, content: Buffer) =>
    void stored.set(plain(path), { content, created: at(path)?.created ?? Date.now(), modified: Date.now() });

  const files: Files = {
    directories: () => ({ documents: '/documents', library: '/library', cache: '/cache', downloads: '/Download' }),
    uri: (path) => `file://${path}`,
    exists: async (path) => at(path) !== undefined,
    async list(directory) {
      // The closing slash keeps "/documents/ab/1.jpg" out of a listing of "/documents/a".
      const start = plain(`${directory}/`);
      const entries = new Map<string, Entry>();
      for (const [path, { created, modified }] of stored) {
        if (!path.startsWith(start)) continue;
        // Folders exist only as parts of paths. For "/documents", the file
        // "/documents/album/1.jpg" gives the name "album" and below "1.jpg", hence an entry that
        // is no file. A second file in the album replaces that entry under the same name, so the
        // folder is listed once.
        const [name = '', below] = path.slice(start.length).split('/');
        entries.set(name, { name, path: start + name, isFile: below === undefined, created, modified });
      }
      return [...entries.values()];
    },
    async read(path) {
      const file = at(path);
      if (!file) throw new Error(`There is no file ${path}`);
      return file.content.toString();
    },
    write: async (path, text) => put(path, Buffer.from(text)),
    append: async (path, text) => put(path, Buffer.concat([at(path)?.content ?? Buffer.of(), Buffer.from(text)])),
    remove: async (path) => void stored.delete(plain(path)),
    // Only null falls back to the default; 0 stays a full disk.
    freeSpace: async () => getFreeSpace() ?? 64e9,
    async download(url, path, options) {
      // As on Android, the file is there before the whole reply is.
      put(path, Buffer.of());
      const reply = await fetch(url, options);
      // After a refusal the empty file stays, and the caller has only the status to tell by.
      if (reply.ok) put(path, Buffer.from(await reply.arrayBuffer()));
      options?.onProgress?.(at(path)?.content.length ?? 0);
      return reply.status;
    },
  };

  /** How the transfer engine opens these files. As on a phone, each step reads the file as it then is. */
  const openSource: OpenSource = async (path) => {
    const file = at(path);
    if (!file) throw new Error(`There is no file ${path}`);
    const { content, modified } = file;
    // If the file has been removed since it was opened, the content from then still serves.
    const bytesNow = () => at(path)?.content ?? content;
    return {
      address: files.uri(path),
      name: path.slice(path.lastIndexOf('/') + 1),
      mimeType: TYPES[extname(path)],
      size: content.length,
      modified,
      hash: async () => createHash('sha256').update(bytesNow()).digest('hex'),
      async send({ url, ...request }, signal, onProgress) {
        const reply = fetch(url, { ...request, signal, body: bytesNow() as BodyInit });
        // Told once the request has started but before its reply, so full progress does not mean
        // success.
        onProgress({ bytesSent: bytesNow().length });
        return (await reply).status;
      },
    };
  };

  const uploadToStorage: UploadToStorage = async ({ uri, name, type }, { url, fields }, { signal, onProgress }) => {
    const file = at(uri.replace('file://', ''));
    if (!file) throw new Error(`There is no file ${uri}`);
    const body = new FormData();
    // The name comes after the spread, so it replaces any key among the fields.
    for (const [field, value] of Object.entries({ ...fields, key: name })) body.append(field, value);
    body.append('file', new File([file.content as BlobPart], name, { type }));
    onProgress(0.5);
    const reply = await fetch(url, { method: 'POST', body, signal });
    return { status: reply.status, text: await reply.text() };
  };
  // This is the live map, not a copy, and a direct lookup needs a path with single slashes.
  return { files, put, openSource, uploadToStorage, stored: stored as ReadonlyMap<string, Stored> };
}
