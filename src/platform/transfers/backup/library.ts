// Which items of the phone are to be backed up: on iOS all, on Android all but those in folders that were not chosen.
import { isAndroid } from '@/config/checks';
import { INTERNAL_STORAGE } from '@/config/constants';
import { permissions } from '../../permissions';
import { photoLibrary } from '../../photo-library';
import { storageOf } from '../../photo-library/storages';
import type { LibraryAlbum, PickerAsset } from '../../photo-library/types';
import type { StorageFolders } from '../types';

const PAGE = 1000;
/** Every camera app keeps its photos below this folder, on any storage. */
const CAMERA_ROLL = /\/DCIM(\/|$)/i;

const isWanted = (path: string | undefined, chosenFolders: readonly string[]) =>
  !!path && (CAMERA_ROLL.test(path) || chosenFolders.includes(path));

/** Whether the backup sends this item of the phone, too. */
export const isCovered = async (uri: string, chosenFolders: readonly string[]) =>
  !isAndroid || isWanted(await photoLibrary.folderOf(uri), chosenFolders);

const readFolders = async () => (isAndroid ? photoLibrary.getAlbums() : []);

/** The folders that a person can add, those of the phone's own storage first. */
export async function foldersByStorage(): Promise<StorageFolders[]> {
  const storages = new Map<string, StorageFolders[1]>([[INTERNAL_STORAGE, []]]);
  for (const { path, title } of await readFolders()) {
    if (!path || CAMERA_ROLL.test(path)) continue;
    const storage = storageOf(path);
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

export interface MissingItem extends PickerAsset {
  /** It lies in a folder that cannot be read, so to send it might be against the person's will. */
  readonly isUnplaced?: boolean;
}

/** The whole library is compared, because old photos arrive late. Fails rather than tell of only a part of it. */
export async function findMissing(
  chosenFolders: readonly string[],
  isBackedUp: (item: PickerAsset) => boolean,
  signal: AbortSignal,
): Promise<MissingItem[]> {
  if (!(await permissions.seesAllPhotos())) throw new Error('The app may not see all photos');
  const missing = new Map<string, MissingItem>();
  await visit(undefined, signal, (item) => isBackedUp(item) || missing.set(item.id, item));
  if (missing.size === 0) return [];

  const isChosen = ({ path }: LibraryAlbum) => isWanted(path, chosenFolders);
  const folders = await readFolders();
  let isAnyHidden = false;
  for (const { id, path, isUndescribed, assetCount } of folders.filter((folder) => !isChosen(folder))) {
    if (!path && !isUndescribed) continue;
    let seen = 0;
    const visiting = visit(id, signal, (item) => {
      seen++;
      if (!isUndescribed) missing.delete(item.id);
      else if (missing.has(item.id)) missing.set(item.id, { ...item, isUnplaced: true });
    });
    await visiting.catch(() => {
      isAnyHidden = true;
    });
    // A deletion moves the pages, so that an item is passed over.
    isAnyHidden ||= seen < assetCount;
  }
  if (!isAnyHidden) return [...missing.values()];

  const placed = new Set<string>();
  for (const { id } of folders.filter(isChosen)) await visit(id, signal, (item) => placed.add(item.id)).catch(() => {});
  return Array.from(missing.values(), (item) => ({ ...item, isUnplaced: !placed.has(item.id) }));
}
