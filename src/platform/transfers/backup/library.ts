// Which items of the phone are to be backed up: on iOS all, on Android all but those in folders that were not chosen.
import { isAndroid } from '@/config/checks';
import { INTERNAL_STORAGE } from '@/config/constants';
import { permissions } from '../../permissions';
import { photoLibrary } from '../../photo-library';
import type { LibraryAlbum, PickerAsset } from '../../photo-library/types';
import type { StorageFolders } from '../types';

const PAGE = 1000;
/** Every camera app keeps its photos below this folder, on any storage. */
const CAMERA_ROLL = /\/DCIM(\/|$)/i;
const MEMORY_CARD = /^\/storage\/(?!emulated\/|self\/)([^/]+)/;

const readFolders = async () => (isAndroid ? photoLibrary.getAlbums() : []);

const besideCameraRoll = (folders: readonly LibraryAlbum[]) =>
  folders.flatMap(({ path, ...album }) => (path && !CAMERA_ROLL.test(path) ? { ...album, path } : []));

/** The folders that a person can add, those of the phone's own storage first. */
export async function foldersByStorage(): Promise<StorageFolders[]> {
  const storages = new Map<string, StorageFolders[1]>([[INTERNAL_STORAGE, []]]);
  for (const { path, title } of besideCameraRoll(await readFolders())) {
    const storage = MEMORY_CARD.exec(path)?.[1] ?? INTERNAL_STORAGE;
    storages.set(storage, [...(storages.get(storage) ?? []), { path, title }]);
  }
  return [...storages].filter(([, folders]) => folders.length > 0);
}

async function visit(albumId: string | undefined, signal: AbortSignal, see: (item: PickerAsset) => void) {
  let after: string | undefined;
  do {
    if (signal.aborted) throw new Error('The scan was stopped');
    const page = await photoLibrary.getPhotos({ albumId, after, first: PAGE });
    for (const item of page.assets) see(item);
    after = page.hasMore ? page.after : undefined;
  } while (after);
}

/** The whole library is compared, because old photos arrive late. Fails rather than tell of only a part of it. */
export async function findMissing(
  chosenFolders: readonly string[],
  isBackedUp: (item: PickerAsset) => boolean,
  signal: AbortSignal,
) {
  if (!(await permissions.seesAllPhotos())) throw new Error('The app may not see all photos');
  const missing = new Map<string, PickerAsset>();
  await visit(undefined, signal, (item) => isBackedUp(item) || missing.set(item.id, item));
  if (missing.size === 0) return [];

  const folders = await readFolders();
  // To send such an item might be against the person's will, and to pass it over might leave a gap in the backup.
  for (const { id } of folders.filter(({ isUndescribed }) => isUndescribed)) {
    await visit(id, signal, (item) => {
      if (missing.has(item.id)) throw new Error('It is not known in which folder an item lies');
    });
  }
  for (const { id, path, assetCount } of besideCameraRoll(folders)) {
    if (chosenFolders.includes(path)) continue;
    let seen = 0;
    await visit(id, signal, (item) => {
      seen++;
      missing.delete(item.id);
    });
    // A deletion moves the pages, and the item that is then passed over would be sent against the person's will.
    if (seen < assetCount) throw new Error('A folder has changed while it was read');
  }
  return [...missing.values()];
}
