import dayjs from 'dayjs';
import { File } from 'expo-file-system';
import { CameraType, getPendingResultAsync, type ImagePickerAsset, launchCameraAsync } from 'expo-image-picker';
import { files } from '../files';
import type { BringBackPhoto, TakePhoto } from './types';

/**
 * The package leaves it in the cache, which the phone may empty before it has been sent, and calls it by some forty random
 * characters. Here it is called by its time, as phones do.
 */
async function keep({ uri }: ImagePickerAsset, placeFor: (name: string) => string) {
  const taken = new File(uri);
  const path = placeFor(dayjs().format('[IMG_]YYYYMMDD_HHmmss') + taken.extension);
  const kept = new File(files.uri(path));
  if (!kept.parentDirectory.exists) kept.parentDirectory.create({ intermediates: true });
  await taken.move(kept);
  return path;
}

export const takePhoto: TakePhoto = async (placeFor) => {
  const { assets } = await launchCameraAsync({
    mediaTypes: ['images'],
    allowsEditing: false,
    cameraType: CameraType.back,
    quality: 1,
  });
  const [photo] = assets ?? [];
  if (!photo?.uri) return null;
  return { path: await keep(photo, placeFor), mimeType: photo.mimeType ?? 'image/jpeg' };
};

export const bringBackPhoto: BringBackPhoto = async (placeFor) => {
  const result = await getPendingResultAsync();
  const [photo] = (result && 'assets' in result && result.assets) || [];
  // A picture that was chosen from the library has an id there.
  return photo?.uri && !photo.assetId ? keep(photo, placeFor) : undefined;
};
