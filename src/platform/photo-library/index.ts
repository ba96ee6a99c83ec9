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
import type { AssetPage, LibraryAlbum, PageRequest, PhotoLibrary, PickerAsset } from './types';

/** From Android 10 on, every phone's library takes HEIC. No package asks the encoder itself. */
const HEIC_API_LEVEL = 29;
/** From Android 11 on, an app needs no leave to add photos of its own. */
const OPEN_API_LEVEL = 30;

/** Android knows no time of taking for a picture that was downloaded or drawn. */
function extractAsset({
  id: named,
  filename,
  mediaType,
  creationTime,
  modificationTime,
  duration,
}: AssetMetadata): PickerAsset {
  // On Android 10 the package looks for everything in the phone's own storage, also for what is on a memory card.
  const id = named.replace('//media/external_primary/', '//media/external/');
  return {
    id,
    uri: id,
    fileName: filename ?? '',
    isVideo: mediaType === MediaType.VIDEO,
    timeStamp: creationTime || modificationTime || 0,
    modified: modificationTime ?? 0,
    duration: duration ?? undefined,
  };
}

function select(albumId: string | undefined, offset: number, limit: number) {
  const all = new Query().within(AssetField.MEDIA_TYPE, [MediaType.IMAGE, MediaType.VIDEO]);
  return (albumId ? all.album(new Album(albumId)) : all).limit(limit).offset(offset);
}

async function readPage({ albumId, after, first }: PageRequest): Promise<AssetPage> {
  const offset = Number(after ?? 0);
  const found = await select(albumId, offset, first + 1)
    .orderBy({ key: AssetField.CREATION_TIME, ascending: false })
    .exeForMetadata();
  const assets = found.slice(0, first).map(extractAsset);
  return { assets, after: String(offset + assets.length), hasMore: found.length > first };
}

/** Where to go on among what has a time of taking, and among what has none. Null where nothing is left. */
type Offsets = readonly [dated: number | null, undated: number | null];

/** Sorted by the time of taking, what has none comes first, and in the reverse order last. */
async function readSome(isDated: boolean, albumId: string | undefined, offset: number | null, limit: number) {
  if (offset === null) return [];
  const found = await select(albumId, offset, limit)
    .orderBy({ key: AssetField.CREATION_TIME, ascending: !isDated })
    .orderBy({ key: AssetField.MODIFICATION_TIME, ascending: false })
    .exeForMetadata();
  return found.filter(({ creationTime }) => (creationTime ?? 0) > 0 === isDated).map(extractAsset);
}

/** Android would lay a picture that was received today behind the oldest photo. So both kinds are read, and joined. */
async function readAndroidPage({ albumId, after, first }: PageRequest): Promise<AssetPage> {
  const [datedFrom, undatedFrom]: Offsets = after ? JSON.parse(after) : [0, 0];
  const [dated, undated] = await Promise.all([
    readSome(true, albumId, datedFrom, first + 1),
    readSome(false, albumId, undatedFrom, first + 1),
  ]);
  // Each kind keeps its order, or the next page would pass over some.
  const passed = { dated: 0, undated: 0 };
  const assets: PickerAsset[] = [];
  while (assets.length < first) {
    const [one, other] = [dated[passed.dated], undated[passed.undated]];
    const isDated = !other || (!!one && one.timeStamp >= other.timeStamp);
    const next = isDated ? one : other;
    if (!next) break;
    passed[isDated ? 'dated' : 'undated']++;
    assets.push(next);
  }
  const offsets: Offsets = [
    passed.dated < dated.length ? Number(datedFrom) + passed.dated : null,
    passed.undated < undated.length ? Number(undatedFrom) + passed.undated : null,
  ];
  return { assets, after: JSON.stringify(offsets), hasMore: offsets.some((offset) => offset !== null) };
}

const getPhotos = isIOS ? readPage : readAndroidPage;

/**
 * The package has no count. To look for the last photo is far less work than to fetch the records of them all, and in no
 * order far less again: Android would sort them anew for each look.
 */
async function countOf(albumId: string) {
  const holds = async (count: number) => (await select(albumId, count - 1, 1).exeForMetadata()).length > 0;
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

const folderOf = async (uri: string) => decodeURIComponent((await addressOf(uri)).replace(/^file:\/\/|\/[^/]*$/g, ''));

/** One that has just been deleted names no file, so a few are asked. */
async function findFolder(items: readonly PickerAsset[]) {
  for (const { uri } of items) {
    const path = await folderOf(uri).catch(() => undefined);
    if (path) return path;
  }
  throw new Error('No photo of the album names its file');
}

/** Most albums hold no more. They are read with one look, and their photos need not be counted. */
const FEW = 100;

async function describe(album: Album): Promise<LibraryAlbum> {
  const { id } = album;
  const { assets: newest, hasMore } = await getPhotos({ albumId: id, first: FEW });
  const assetCount = hasMore ? await countOf(id) : newest.length;
  const path = newest.length > 0 && !isIOS ? await findFolder(newest.slice(0, 10)) : undefined;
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

/** An iPhone also names the albums that hold nothing, and Android the folders that hold only music or documents. */
const isAlbum = ({ isUndescribed, previewAssets }: LibraryAlbum) => isUndescribed || previewAssets.length > 0;

export const photoLibrary: PhotoLibrary = {
  async getAlbums() {
    // An album that is deleted meanwhile does not take the others with it.
    const found = (await Album.getAll()).map((album) => describe(album).catch(() => bare(album)));
    return (await Promise.all(found)).filter(isAlbum);
  },
  getPhotos,
  folderOf,
  fileOf: isIOS ? fileOf : addressOf,
  ...(isIOS && { isOnlyInCloud, livePhotos }),
  onChange(listener) {
    const subscription = addListener(({ hasIncrementalChanges, insertedAssets, deletedAssets }) =>
      listener(hasIncrementalChanges && !insertedAssets?.length && !deletedAssets?.length),
    );
    return () => subscription.remove();
  },
  async saveToCameraRoll(path) {
    // Who has only taken photos with the app, or signed in, has not been asked yet. An answer that was given stands.
    if (isIOS || phoneSystem.apiLevel < OPEN_API_LEVEL) await requestPermissionsAsync(true, ['photo', 'video']);
    await Asset.create(files.uri(path));
  },
  canEncodeHeic: async () => isIOS || phoneSystem.apiLevel >= HEIC_API_LEVEL,
};
