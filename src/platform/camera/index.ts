import { File } from 'expo-file-system';
import { CameraType, launchCameraAsync } from 'expo-image-picker';
import { files } from '../files';
import type { TakePhoto } from './types';

export const takePhoto: TakePhoto = async (placeFor) => {
  const { assets } = await launchCameraAsync({
    mediaTypes: ['images'],
    allowsEditing: false,
    cameraType: CameraType.back,
    quality: 1,
  });
  const [photo] = assets ?? [];
  if (!photo?.uri) return null;

  // The package leaves it in the cache, which the phone may empty before it has been sent.
  const taken = new File(photo.uri);
  const path = placeFor(taken.name);
  const kept = new File(files.uri(path));
  if (!kept.parentDirectory.exists) kept.parentDirectory.create({ intermediates: true });
  await taken.move(kept);
  return { path, mimeType: photo.mimeType ?? 'image/jpeg' };
};
