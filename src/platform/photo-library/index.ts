import {
  Album,
  Asset,
  AssetField,
  type AssetMetadata,
  addListener,
  MediaType,
  Query,
  requestPermissionsAsync,
} from 'expo-media-library';
import { isIOS, phoneSystem } from '@/config/checks';
import { files } from '../files';
import { fileOf, isOnlyInCloud, livePhotos } from './apple';
import { isTopOfStorage, storageOf } from './storages';
import type { LibraryAlbum, PhotoLibrary, PickerAsset } from './types';

/** From Android 10 on, every phone's library takes HEIC. No package asks the encoder itself. */
const HEIC_API_LEVEL = 29;
/** From Android 11 on, an app needs no leave to add photos of its own. */
const OPEN_API_LEVEL = 30;

/** Android knows no time of taking for a picture that was downloaded or drawn. */
function extractAsset({ id: named, filename, mediaType, creationTime, modificationTime }: AssetMetadata): PickerAsset {
  // On Android 10 the package looks for everything in the phone's own storage, also for what is on a memory card.
  const id = named.replace('//media/external_primary/', '//media/external/');
  return {
    id,
    uri: id,
    fileName: filename ?? '',
    isVideo: mediaType === MediaType.VIDEO,
    timeStamp: creationTime || modificationTime || 0,
    modified: modificationTime ?? 0,
  };
}

async function read(albumId: string | undefined, offset: number, limit: number) {
  const all = new Query().within(AssetField.MEDIA_TYPE, [MediaType.IMAGE, MediaType.VIDEO]);
  const found = await (albumId ? all.album(new Album(albumId)) : all)
    .orderBy({ key: AssetField.CREATION_TIME, ascending: false })
    .limit(limit)
    .offset(offset)
    .exeForMetadata();
  return found.map(extractAsset);
}

/** The package has no count. To look for the last photo is far less work than to fetch the records of them all. */
async function countOf(albumId: string) {
  const holds = async (count: number) => (await read(albumId, count - 1, 1)).length > 0;
  let [least, tooMany] = [0, 1];
  while (await holds(tooMany)) [least, tooMany] = [tooMany, tooMany * 2];
  while (tooMany - least > 1) {
    const middle = (least + tooMany) / 2;
    if (await holds(middle)) least = middle;
    else tooMany = middle;
  }
  return least;
}

const addressOf = (uri: string) => new Asset(uri).getUri();

const folderOf = async ({ uri }: PickerAsset) =>
  decodeURIComponent((await addressOf(uri)).replace(/^file:\/\/|\/[^/]*$/g, ''));

/** One that has just been deleted names no file, so a few are asked. */
async function findFolder(items: readonly PickerAsset[]) {
  for (const item of items) {
    const path = await folderOf(item).catch(() => undefined);
    if (path) return path;
  }
  throw new Error('No photo of the album names its file');
}

async function describe(album: Album): Promise<LibraryAlbum> {
  const { id } = album;
  const [newest, assetCount] = await Promise.all([read(id, 0, 10), countOf(id)]);
  const path = newest.length > 0 && !isIOS ? await findFolder(newest) : undefined;
  const title = await album.getTitle().catch((failure) => {
    if (path && isTopOfStorage(path)) return storageOf(path);
    throw failure;
  });
  return { id, title, assetCount, previewAssets: newest.slice(0, 1), path };
}

const bare = ({ id }: Album): LibraryAlbum => ({
  id,
  title: '',
  assetCount: 0,
  previewAssets: [],
  isUndescribed: true,
});

export const photoLibrary: PhotoLibrary = {
  // An album that is deleted meanwhile does not take the others with it.
  getAlbums: async () => Promise.all((await Album.getAll()).map((album) => describe(album).catch(() => bare(album)))),
  async getPhotos({ albumId, after, first }) {
    const offset = Number(after ?? 0);
    const found = await read(albumId, offset, first + 1);
    const assets = found.slice(0, first);
    return { assets, after: String(offset + assets.length), hasMore: found.length > first };
  },
  fileOf: isIOS ? fileOf : addressOf,
  ...(isIOS && { isOnlyInCloud, livePhotos }),
  onChange(listener) {
    const subscription = addListener(() => listener());
    return () => subscription.remove();
  },
  async saveToCameraRoll(path) {
    // Who has only taken photos with the app, or signed in, has not been asked yet. An answer that was given stands.
    if (isIOS || phoneSystem.apiLevel < OPEN_API_LEVEL) await requestPermissionsAsync(true, ['photo', 'video']);
    await Asset.create(files.uri(path));
  },
  canEncodeHeic: async () => isIOS || phoneSystem.apiLevel >= HEIC_API_LEVEL,
};
