// A copy of a file on the phone, for another app to open, send or print.
import { isAndroid, isIOS } from '@/config/checks';
import { files } from '@/platform/files';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import type { FileRecord } from '@/store/state/content/records';
import { startSumo } from '../../../logs/startSumo';
import { getMediaSource, getSharedContentURI } from './sources';

export interface ContentSource {
  readonly uri: string;
  readonly headers?: Readonly<Record<string, string>>;
}

/** A name that every file system and every app takes, and that cannot lead out of its directory. */
export function stripUnsafeSymbols(name: string) {
  const pieces = name.split('.');
  const extension = pieces.pop();
  const safe = `${pieces.join('_')}.${extension}`.replace(/[^ -~]|[,=&[\]{}:;+^%$@`/\\]/g, '_');
  return safe === '.' ? '_' : safe;
}

/** Of the download that was started last; only that one can be cancelled. */
let slot: AbortController | undefined;

const beingWritten = new Set<string>();

/** Takes the path, or else the first free one of "name_1.jpg", "name_2.jpg" and so on. */
async function reserve(wanted: string) {
  for (let copy = 0; ; copy++) {
    const path = copy ? wanted.replace(/(\.[^./]*)?$/, `_${copy}$1`) : wanted;
    // What lies in the cache of iOS is a leftover. On Android another app may still be working on it.
    const isThere = isAndroid && (await files.exists(path));
    if (isThere || beingWritten.has(path)) continue;
    beingWritten.add(path);
    return path;
  }
}

/** How a download has failed that the person did not want any more. */
export const GIVEN_UP = 'Download given up';

const toError = (failure: unknown) => (failure instanceof Error ? failure : new Error(String(failure)));

async function download({ uri, headers }: ContentSource, wanted: string) {
  slot = new AbortController();
  const { signal } = slot;
  let path: string | undefined;
  let status: number | undefined;
  try {
    path = await reserve(wanted);
    status = await files.download(uri, path, { headers, signal });
    if (status < 200 || status > 299) throw new Error(`Download refused with code ${status}`);
    return { result: path, status };
  } catch (failure) {
    // Asked first, because the answer to the action below is to abort.
    const isCancelled = signal.aborted;
    if (path) await files.remove(path).catch(() => undefined);
    store.dispatch(ui.onCancelExport());
    return { result: isCancelled ? new Error(GIVEN_UP) : toError(failure), status, isCancelled };
  } finally {
    if (path) beingWritten.delete(path);
  }
}

/** Yields the path that was written, or the failure. It never fails itself, and leaves no part of a file behind. */
export const downloadFileToLocalCache = async (source: ContentSource, path: string) =>
  (await download(source, path)).result;

export const cancelOpenIn = () => slot?.abort();

type Described = Partial<Pick<FileRecord, 'parentID' | 'name' | 'mimeType' | 'size'>>;

async function fetchCopy(source: ContentSource, fileName: string, { parentID, name, mimeType, size }: Described) {
  const { cache, downloads } = files.directories();
  const path = `${isIOS ? cache : downloads}/${stripUnsafeSymbols(fileName).replaceAll(' ', '_')}`;
  const { endSumo } = startSumo(
    source,
    { httpMethod: 'GET', method: 'GET', operation: 'openIn', headers: { msgid: 'OPEN_IN' } },
    { folder: parentID, name, type: mimeType, size },
  );
  const { result, status, isCancelled } = await download(source, path);
  // A record without a status counts as a time-out, which a download that the person gave up is not.
  if (!isCancelled) endSumo({ status, err: status === undefined });
  return result;
}

export const openIn = (base: string, token: string, firmware: string, id: string, name: string, file: Described) =>
  fetchCopy(getMediaSource(base, token, firmware, id), name, file);

/** Videos are not copied: the other app plays them from the box. */
export const openInSharedVideo = (token: string, base: string, id: string) => ({
  uri: getSharedContentURI(token, base, id),
});

export const openInVideo = (base: string, token: string, _firmware: string, id: string) =>
  openInSharedVideo(token, base, id);

export const openInSharedFile = (token: string, base: string, id: string, name: string, file: Described) =>
  fetchCopy({ uri: getSharedContentURI(token, base, id) }, name, file);

/** Yields the failure when the phone does not tell, which callers take as room enough. */
export const checkFreeSpace = (bytes: number) => files.freeSpace().then((free) => bytes < Math.abs(free), toError);

/** On Android the other app reads the copy after this one has lost sight of it, so it stays. */
export async function deleteLocalCachedFile(path: string) {
  if (isIOS) await files.remove(path).catch(() => undefined);
}
