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
import type { LibraryAlbum, PhotoLibrary, PickerAsset } from './types';

/** From Android 10 on, every phone's library takes HEIC. No package asks the encoder itself. */
const HEIC_API_LEVEL = 29;
/** From Android 11 on, an app needs no leave to add photos of its own. */
const OPEN_API_LEVEL = 30;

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

const fileOf = (uri: string) => new Asset(uri).getUri();

const folderOf = async ({ uri }: PickerAsset) =>
  decodeURIComponent((await fileOf(uri)).replace(/^file:\/\/|\/[^/]*$/g, ''));

async function describe(album: Album): Promise<LibraryAlbum> {
  const { id } = album;
  const [title, previewAssets, assetCount] = await Promise.all([album.getTitle(), read(id, 0, 1), countOf(id)]);
  const [newest] = previewAssets;
  return { id, title, assetCount, previewAssets, path: newest && !isIOS ? await folderOf(newest) : undefined };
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
