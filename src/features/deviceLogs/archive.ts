// The archive of a box's logs on its way to support: from the box into a file, and from that file to the storage.
import { isIOS } from '@/config/checks';
import { S3_OPTIONS } from '@/config/constants';
import { isSuccess } from '@/net/http';
import { files } from '@/platform/files';
import { uploadToStorage } from '@/platform/object-storage';
import type { Watching } from '@/platform/object-storage/types';
import type { DeviceLogFileDetails } from '@/store/state/app/diagnostics';

/** A box may take minutes to pack its logs, so only a transfer that stands still has a time limit. */
const LONGEST_STANDSTILL = 10 * 60_000;

/** The status with which the storage says that it has the file. */
export const STORED = 201;

export interface Archive {
  readonly path: string;
  readonly details: DeviceLogFileDetails;
}

const folder = () => files.directories()[isIOS ? 'cache' : 'documents'];

/** Support finds an archive by the session code with which its name begins. */
export function newArchive(sessionId: string): Archive {
  const name = `${sessionId.slice(-8).toLowerCase()}-${Math.round(Date.now() / 1000)}.tar.gz`;
  const path = `${folder()}/${name}`;
  return { path, details: { uri: files.uri(path), name, type: 'application/gzip' } };
}

const NAME = /^.{8}-\d{10}\.tar\.gz$/;

export const deleteArchive = ({ path }: Pick<Archive, 'path'>) => files.remove(path).catch(() => {});

/** For a start of the app, when none is on its way. */
export async function deleteArchives() {
  const left = (await files.list(folder())).filter(({ name }) => NAME.test(name));
  await Promise.all(left.map(deleteArchive));
}

async function whileMoving<Result>(
  transfer: (watching: Watching) => Promise<Result>,
  { signal, onProgress }: Partial<Watching>,
) {
  const end = new AbortController();
  const abort = () => end.abort();
  let timer = setTimeout(abort, LONGEST_STANDSTILL);
  let isOver = false;
  signal?.addEventListener('abort', abort);
  try {
    return await transfer({
      signal: end.signal,
      onProgress(amount) {
        if (isOver) return;
        clearTimeout(timer);
        timer = setTimeout(abort, LONGEST_STANDSTILL);
        if (!end.signal.aborted) onProgress?.(amount);
      },
    });
  } catch (error) {
    throw end.signal.aborted && !signal?.aborted ? new Error('Nothing has moved for 10 minutes') : error;
  } finally {
    isOver = true;
    clearTimeout(timer);
    signal?.removeEventListener('abort', abort);
  }
}

/** Progress is in bytes. An error page is no archive: it fails with its status, and no failure leaves a file behind. */
export async function downloadArchive(url: string, archive: Archive, watching: Partial<Watching>): Promise<number> {
  try {
    const download = (options: Watching) =>
      files.download(url, archive.path, { ...options, patience: LONGEST_STANDSTILL });
    const status = await whileMoving(download, watching);
    if (!isSuccess(status)) throw new Error(String(status));
    return status;
  } catch (error) {
    await deleteArchive(archive);
    throw error;
  }
}

/** Progress goes from 0 to 1. It fails when no reply comes. */
export async function uploadArchive({ details }: Archive, watching: Partial<Watching> = {}) {
  const { url, fields } = S3_OPTIONS;
  if (!url) throw new Error('This build knows no storage');
  return whileMoving((options) => uploadToStorage(details, { url, fields }, options), watching);
}
