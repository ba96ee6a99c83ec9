import { Directory, File, Paths } from 'expo-file-system';
import { getFreeDiskStorageAsync } from 'expo-file-system/legacy';
import { Platform } from 'react-native';
import blobs from 'react-native-blob-util';
import { unlessAborted } from '../unlessAborted';
import { pastAbsences } from './absences';
import { whileAwake } from './awake';
import type { DownloadOptions, Files } from './types';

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

/** The package tells a refused download only in words: "HTTP 404". */
const refusal = (error: unknown) => Number(/\bHTTP (\d{3})\b/.exec(String(error))?.[1]);

const cancelled = () => new Error('The download has been cancelled');

/** On Android a task that is cancelled between two pieces never settles. */
const settled = <Result>(task: Promise<Result>, signal?: AbortSignal) => unlessAborted(signal, task, cancelled);

/** The file package's limit on silence is fixed, so another package does this. That one also writes an error page. */
async function downloadPatiently(
  url: string,
  path: string,
  { headers, signal, onProgress, patience }: DownloadOptions,
) {
  if (signal?.aborted) throw cancelled();
  const file = prepared(path);
  const task = blobs.config({ path, timeout: patience }).fetch('GET', url, { ...headers });
  task.progress((received) => onProgress?.(Number(received)));
  signal?.addEventListener('abort', () => task.cancel());
  const { status } = (await settled(task, signal)).info();
  if (status >= 300 && file.exists) file.delete();
  return status;
}

async function downloadOnce(url: string, path: string, { onProgress, ...options }: DownloadOptions) {
  // A task waits a minute for a silent box, where `File.downloadFileAsync` gives up after ten seconds on Android.
  const task = File.createDownloadTask(url, prepared(path), {
    ...options,
    sessionType: 'foreground',
    onProgress: onProgress && (({ bytesWritten }) => onProgress(bytesWritten)),
  });
  try {
    await settled(task.downloadAsync(), options.signal);
    return 200;
  } catch (error) {
    const status = refusal(error);
    if (status) return status;
    throw error;
  }
}

const download = (url: string, path: string, wishes: DownloadOptions) =>
  wishes.patience
    ? downloadPatiently(url, path, wishes)
    : pastAbsences(() => downloadOnce(url, path, wishes), wishes.signal);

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
  // On Android `Paths` also counts what the system keeps for itself.
  freeSpace: getFreeDiskStorageAsync,
  download: (url, path, wishes = {}) => whileAwake(() => download(url, path, wishes)),
};
