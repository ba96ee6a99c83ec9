// Files of the box as copies on the phone.
import { APP_STATE, MIN_ADDITIONAL_FREE_SPACE } from '@/config/constants';
import type { ContentSource } from '@/net/endpoints/content/bytes/openIn';
import { isSuccess } from '@/net/http';
import { files } from '@/platform/files';
import { photoLibrary } from '@/platform/photo-library';
import { store } from '@/store/access';
import { detailView } from '@/store/actions/content/viewer';
import { getCurrentAppState } from '@/store/selectors';

const SMALLEST_WITH_PROGRESS = 2_000_000;
const FIRST_PROGRESS = 50_000;
/** Every report is a toast, which somebody has to be there for: it would wait, and be told long after it was true. */
const PROGRESS_INTERVAL = 30_000;

async function download({ uri, headers }: ContentSource, path: string, onProgress?: (received: number) => void) {
  const status = await files.download(uri, path, { headers, onProgress });
  if (!isSuccess(status)) throw new Error(`Download refused with code ${status}`);
  return path;
}

export const downloadFileToLocalCacheSilently = (source: ContentSource, path: string) => download(source, path);

export function downloadFileToLocalCache(
  source: ContentSource,
  path: string,
  size: number,
  onReceived?: (bytes: number) => void,
) {
  if (size < SMALLEST_WITH_PROGRESS) return downloadFileToLocalCacheSilently(source, path);
  let toldAt = Number.NEGATIVE_INFINITY;
  return download(source, path, (received) => {
    onReceived?.(received);
    if (received <= FIRST_PROGRESS || Date.now() - toldAt < PROGRESS_INTERVAL) return;
    if (getCurrentAppState(store.getState()) === APP_STATE.BACKGROUND) return;
    toldAt = Date.now();
    store.dispatch(detailView.onSaveToCameraRollProgress(String(Math.round((received / size) * 100))));
  });
}

export const saveFileLocalFileToCameraRoll = (path: string, name: string) => photoLibrary.saveToCameraRoll(path, name);

/** Does not wait, and never fails. */
export function deleteLocalCachedFile(path: string) {
  files.remove(path).catch(() => {});
}

/** For a moment the phone holds the file twice: as the download, and in its library. `promised` is the room of others. */
export const checkFreeSpaceOnDeviceAndCompare = async (size: number, promised = 0) =>
  2 * size + promised + MIN_ADDITIONAL_FREE_SPACE < (await files.freeSpace());
