import { File } from 'expo-file-system';
import {
  Album,
  Asset,
  AssetField,
  type AssetMetadata,
  addListener,
  MediaSubtype,
  MediaType,
  Query,
} from 'expo-media-library';
import { getAssetInfoAsync } from 'expo-media-library/legacy';
import { isIOS, phoneSystem } from '@/config/checks';
import { files } from '../files';
import { OnlyInCloud } from '../transfers/types';
import { isTopOfStorage, storageOf } from './storages';
import type { LibraryAlbum, LivePhotos, PhotoLibrary, PickerAsset } from './types';

/** From Android 10 on, every phone's library takes HEIC. No package asks the encoder itself. */
const HEIC_API_LEVEL = 29;

/** Android knows no time of taking for a picture that was downloaded or drawn. */
const extractAsset = ({ id, filename, mediaType, creationTime, modificationTime }: AssetMetadata): PickerAsset => ({
  id,
  uri: id,
  fileName: filename ?? '',
  isVideo: mediaType === MediaType.VIDEO,
  timeStamp: creationTime || modificationTime || 0,
  modified: modificationTime ?? 0,
});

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

const IN_IOS_LIBRARY = 'ph://';

/** iOS fetches from its cloud what is not on the phone, and says nothing of why it could not. */
async function readAsset<Value>(uri: string, read: (asset: Asset) => Promise<Value>) {
  const asset = new Asset(uri);
  return read(asset).catch(async (failure) => {
    throw isIOS && (await asset.getIsInCloud()) ? new OnlyInCloud() : failure;
  });
}

/**
 * Of a video the package gives the original alone, and its older form the edited one that the library keeps. That one
 * would export a video in slow motion anew each time, and never to the same bytes.
 */
async function editedVideoOf(asset: Asset) {
  if (!isIOS || (await asset.getMediaType()) !== MediaType.VIDEO) return undefined;
  if ((await asset.getMediaSubtypes()).includes(MediaSubtype.HIGH_FRAME_RATE)) return undefined;
  const video = await getAssetInfoAsync(asset.id.slice(IN_IOS_LIBRARY.length)).catch(() => undefined);
  if (video && !video.localUri) throw new Error('The video is not on the phone');
  // Anything else is such an export, made or failed.
  return video?.localUri?.startsWith('file:') ? video.localUri : undefined;
}

const fileOf = (uri: string) =>
  readAsset(uri, async (asset) => {
    const address = (await editedVideoOf(asset)) ?? (await asset.getUri());
    // iOS adds a fragment to the address of a video.
    return address.replace(/#.*/, '');
  });

const livePhotos: LivePhotos = {
  async has(uri) {
    return (
      uri.startsWith(IN_IOS_LIBRARY) && (await new Asset(uri).getMediaSubtypes()).includes(MediaSubtype.LIVE_PHOTO)
    );
  },
  async takeMovingHalf(uri, placeFor) {
    const address = await readAsset(uri, async (asset) => {
      const copied = await asset.getLivePhotoVideoUri();
      if (!copied) throw new Error('The photo does not move');
      return copied;
    });
    const half = new File(address);
    const path = placeFor(half.extension);
    const place = new File(files.uri(path));
    place.parentDirectory.create({ intermediates: true, idempotent: true });
    await half.move(place);
    return path;
  },
};

const folderOf = async ({ uri }: PickerAsset) =>
  decodeURIComponent((await fileOf(uri)).replace(/^file:\/\/|\/[^/]*$/g, ''));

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
  fileOf,
  livePhotos: isIOS ? livePhotos : undefined,
  onChange(listener) {
    const subscription = addListener(() => listener());
    return () => subscription.remove();
  },
  saveToCameraRoll: async (path) => void (await Asset.create(files.uri(path))),
  canEncodeHeic: async () => isIOS || phoneSystem.apiLevel >= HEIC_API_LEVEL,
};
