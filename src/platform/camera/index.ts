import dayjs from 'dayjs';
import { File } from 'expo-file-system';
import { CameraType, launchCameraAsync } from 'expo-image-picker';
import { files } from '../files';
import type { Entry } from '../files/types';
import { keyValue } from '../key-value';
import { forgetOpening, OPENED } from './opened';
import type { BringBackPhoto, TakePhoto } from './types';

/** Where the package has Android's camera write. It also leaves there what was chosen for a profile. */
const listCameraFolder = () => files.list(`${files.directories().cache}/ImagePicker`);

async function noteOpening() {
  const before = await listCameraFolder();
  await keyValue.set(OPENED, JSON.stringify(before.map(({ name }) => name)));
}

/**
 * The package leaves it in the cache, which the phone may empty before it has been sent, and calls it by some forty random
 * characters. Here it is called by its time, as phones do.
 */
async function keep(uri: string, placeFor: (name: string) => string) {
  const taken = new File(uri);
  const path = placeFor(dayjs().format('[IMG_]YYYYMMDD_HHmmss') + taken.extension);
  const kept = new File(files.uri(path));
  if (!kept.parentDirectory.exists) kept.parentDirectory.create({ intermediates: true });
  await taken.move(kept);
  return path;
}

export const takePhoto: TakePhoto = async (placeFor) => {
  // An app that the phone has started for the backup, while the camera was open, has come too early for the photo.
  await bringBackPhoto(placeFor).catch(() => {});
  await noteOpening().catch(() => {});
  const { assets } = await launchCameraAsync({
    mediaTypes: ['images'],
    allowsEditing: false,
    cameraType: CameraType.back,
    quality: 1,
  }).finally(forgetOpening);
  const [photo] = assets ?? [];
  if (!photo?.uri) return null;
  return { path: await keep(photo.uri, placeFor), mimeType: photo.mimeType ?? 'image/jpeg' };
};

/**
 * The package has a call for this, but it knows of a photo only where Android has closed the app's window in good order. An
 * app that was ended finds it where the camera has put it.
 */
export const bringBackPhoto: BringBackPhoto = async (placeFor) => {
  const before = await keyValue.get(OPENED);
  if (!before) return undefined;
  // Whoever has taken none leaves an empty file.
  const isPhoto = ({ name, path }: Entry) => !before.includes(`"${name}"`) && !!new File(files.uri(path)).size;
  const photo = (await listCameraFolder()).find(isPhoto);
  const path = photo && (await keep(files.uri(photo.path), placeFor));
  if (path) await forgetOpening();
  return path;
};
