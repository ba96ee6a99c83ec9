// What only the library of an iPhone has: videos that were cut, live photos, and files that lie in the cloud.
import { File } from 'expo-file-system';
import { copyAsync } from 'expo-file-system/legacy';
import { Asset, MediaSubtype, MediaType } from 'expo-media-library';
import { getAssetInfoAsync } from 'expo-media-library/legacy';
import { files } from '../files';
import { OnlyInCloud } from '../transfers/types';
import type { LivePhotos, PlaceFor } from './types';

const SCHEME = 'ph://';
/** The file that the library keeps of a video with all its edits. */
const EDITED = /\/FullSizeRender\.\w+$/;

const withoutFragment = (address: string) => address.replace(/#.*/, '');

/** iOS fetches from its cloud what is not on the phone, and says nothing of why it could not. */
async function readAsset<Value>(uri: string, read: (asset: Asset) => Promise<Value>) {
  const asset = new Asset(uri);
  return read(asset).catch(async (failure) => {
    throw (await asset.getIsInCloud()) ? new OnlyInCloud() : failure;
  });
}

/** Where a file of its own is to be made for the app. */
function prepared(path: string) {
  const file = new File(files.uri(path));
  file.parentDirectory.create({ intermediates: true, idempotent: true });
  return file;
}

/**
 * Of a video the package gives the original alone, and its older form the one that a player would get: the edited file, but
 * also a smaller one, or for slow motion an export that is made anew each time. Undefined where neither is the right one.
 */
async function addressOfVideo(asset: Asset, original: string) {
  const isSlow = (await asset.getMediaSubtypes()).includes(MediaSubtype.HIGH_FRAME_RATE);
  const info = isSlow ? undefined : await getAssetInfoAsync(asset.id.slice(SCHEME.length)).catch(() => undefined);
  const shown = withoutFragment(info?.localUri ?? '');
  return shown === original || EDITED.test(shown) ? shown : undefined;
}

export const fileOf = (uri: string, placeFor?: PlaceFor) =>
  readAsset(uri, async (asset) => {
    const original = withoutFragment(await asset.getUri());
    const isVideo = (await asset.getMediaType()) === MediaType.VIDEO;
    const address = isVideo ? await addressOfVideo(asset, original) : original;
    // iOS may name a file that it does not let the app read, as to somebody who shares only some photos with it.
    if (!placeFor || (address && new File(address).exists)) return address ?? original;
    // The file package knows which file is the right one, and can only copy it.
    const copy = prepared(placeFor(new File(original).extension));
    await copyAsync({ from: asset.id, to: copy.uri });
    return copy.uri;
  });

export const isOnlyInCloud = async (uri: string) => uri.startsWith(SCHEME) && new Asset(uri).getIsInCloud();

export const livePhotos: LivePhotos = {
  async has(uri) {
    return uri.startsWith(SCHEME) && (await new Asset(uri).getMediaSubtypes()).includes(MediaSubtype.LIVE_PHOTO);
  },
  async takeMovingHalf(uri, placeFor) {
    const made = await readAsset(uri, async (asset) => {
      const address = await asset.getLivePhotoVideoUri();
      if (!address) throw new Error('The moving half cannot be read');
      return new File(address);
    });
    const path = placeFor(made.extension);
    await made.move(prepared(path));
    return path;
  },
};
