import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  CameraType,
  type ImagePickerAsset,
  type ImagePickerOptions,
  launchCameraAsync,
  launchImageLibraryAsync,
} from 'expo-image-picker';
import { forgetOpening } from '../camera/opened';
import { middleSquare, NoImageDataError, type PickCropped } from './types';

/** Only Android draws the frame as a circle; that of iOS is a square. */
const OPTIONS: ImagePickerOptions = {
  mediaTypes: ['images'],
  allowsEditing: true,
  aspect: [1, 1],
  shape: 'oval',
  cameraType: CameraType.front,
  exif: false,
};

/** iOS lets the frame reach past the picture's edge, so what it gives is not always square. */
async function scaled(asset: ImagePickerAsset, side: number) {
  const steps = ImageManipulator.manipulate(asset.uri).crop(middleSquare(asset)).resize({ width: side, height: side });
  const image = await steps.renderAsync();
  const { base64 } = await image.saveAsync({ format: SaveFormat.JPEG, compress: 0.85, base64: true });
  return base64;
}

export const pickCropped: PickCropped = async (source, side) => {
  await forgetOpening();
  const launch = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
  const { assets } = await launch(OPTIONS).catch(() => {
    throw new NoImageDataError();
  });
  if (!assets?.[0]) return null;
  const data = await scaled(assets[0], side).catch(() => undefined);
  if (!data) throw new NoImageDataError();
  return { mime: 'image/jpeg', data };
};
