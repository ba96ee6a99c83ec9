import { Directory, File, Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import type { Files } from './types';

const SCHEME = 'file://';

const toUri = (path: string) => SCHEME + path.split('/').map(encodeURIComponent).join('/');
const toPath = (uri: string) => decodeURIComponent(uri.slice(SCHEME.length)).replace(/\/$/, '');
const fileAt = (path: string) => new File(toUri(path));

/** The file, in a directory that exists. */
function prepared(path: string) {
  const file = fileAt(path);
  if (!file.parentDirectory.exists) file.parentDirectory.create({ intermediates: true });
  return file;
}

function write(path: string, text: string, append: boolean) {
  const file = prepared(path);
  if (!file.exists) file.create();
  file.write(text, { append });
}

/** The package tells a refused download only in words: "response has status: 404". */
const refusal = (error: unknown) => Number(/\bstatus:? (\d{3})\b/.exec(String(error))?.[1]);

export const files: Files = {
  directories() {
    const documents = toPath(Paths.document.uri);
    const cache = toPath(Paths.cache.uri);
    const library = Platform.OS === 'ios' ? documents.replace(/[^/]+$/, 'Library') : documents;
    // The package writes, and lends to other apps, only what lies in the app's own directories.
    return { documents, library, cache, downloads: `${cache}/Download` };
  },
  uri: toUri,
  exists: async (path) => fileAt(path).exists,
  async list(path) {
    const directory = new Directory(toUri(path));
    if (!directory.exists) return [];
    return directory.list().map((entry) => ({
      name: entry.name,
      path: `${path.replace(/\/$/, '')}/${entry.name}`,
      isFile: entry instanceof File,
      ...(entry instanceof File && {
        created: entry.creationTime ?? undefined,
        modified: entry.lastModified ?? undefined,
      }),
    }));
  },
  read: async (path) => fileAt(path).text(),
  write: async (path, text) => write(path, text, false),
  append: async (path, text) => write(path, text, true),
  async remove(path) {
    const file = fileAt(path);
    if (file.exists) file.delete();
  },
  freeSpace: async () => Paths.availableDiskSpace,
  async download(url, path, { onProgress, ...options } = {}) {
    try {
      await File.downloadFileAsync(url, prepared(path), {
        ...options,
        idempotent: true,
        onProgress: onProgress && (({ bytesWritten }) => onProgress(bytesWritten)),
      });
      return 200;
    } catch (error) {
      const status = refusal(error);
      if (status) return status;
      throw error;
    }
  },
};
