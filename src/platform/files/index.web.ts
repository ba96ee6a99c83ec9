import { readPhone } from '../simulatedPhone';
import { directoryAt, fileAt, namesOf, placeOf } from './browserPaths';
import { piecesOf } from './browserStreams';
import type { Entry, Files } from './types';

/** Takes this value in place of the failure to find something. */
const whenMissing =
  <Value>(value: Value) =>
  (error: unknown) => {
    if (error instanceof DOMException && error.name === 'NotFoundError') return value;
    throw error;
  };

async function write(path: string, data: string, append: boolean) {
  const file = await fileAt(path, true);
  const position = append ? (await file.getFile()).size : 0;
  const stream = await file.createWritable({ keepExistingData: append });
  await stream.write({ type: 'write', position, data });
  await stream.close();
}

async function list(path: string) {
  const names = namesOf(path);
  const entries: Entry[] = [];
  for await (const handle of (await directoryAt(names)).values()) {
    const isFile = handle instanceof FileSystemFileHandle;
    const modified = isFile ? (await handle.getFile()).lastModified : undefined;
    entries.push({ name: handle.name, path: `/${[...names, handle.name].join('/')}`, isFile, modified });
  }
  return entries;
}

async function fill(path: string, body: Response['body'], onProgress?: (received: number) => void) {
  const file = await (await fileAt(path, true)).createWritable();
  let received = 0;
  try {
    for await (const piece of body ? piecesOf(body) : []) {
      await file.write(piece);
      received += piece.length;
      onProgress?.(received);
    }
    await file.close();
  } catch (error) {
    await file.abort().catch(() => {});
    throw error;
  }
}

export const files: Files = {
  directories: () => ({ documents: '/documents', library: '/documents', cache: '/cache', downloads: '/Download' }),
  uri: (path) => path,
  exists: (path) => fileAt(path).then(() => true, whenMissing(false)),
  list: (path) => list(path).catch(whenMissing([])),
  read: async (path) => (await (await fileAt(path)).getFile()).text(),
  write: (path, text) => write(path, text, false),
  append: (path, text) => write(path, text, true),
  remove: (path) =>
    placeOf(path)
      .then(({ directory, name }) => directory.removeEntry(name))
      .catch(whenMissing(undefined)),
  async freeSpace() {
    const simulated = readPhone('freeSpace');
    if (typeof simulated === 'number') return simulated;
    const { quota, usage = 0 } = await navigator.storage.estimate();
    if (quota === undefined) throw new Error('The browser does not tell its free space');
    return quota - usage;
  },
  async download(url, path, { headers, signal, onProgress } = {}) {
    const reply = await fetch(url, { headers, signal });
    if (!reply.ok) return reply.status;
    await fill(path, reply.body, onProgress);
    return reply.status;
  },
};
