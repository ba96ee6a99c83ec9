// Fills the phone's photo library.
import { File } from 'expo-file-system';
import { Platform } from 'react-native';
import { assets } from '../node_modules/expo-media-library/src/ExpoMediaLibraryNext';

const isIOS = Platform.OS === 'ios';
let count = 0;

const toUri = (path) => `file://${path.split('/').map(encodeURIComponent).join('/')}`;

function write(uri, content) {
  const file = new File(uri);
  file.create({ intermediates: true, overwrite: true });
  file.write(content);
  return uri;
}

/**
 * The newest comes first. On iOS `edits` is the text of the file that the library keeps beside the original, and `motion`
 * that of a live photo's moving half. Android has neither: there an edited photo is another item.
 */
export function putItem({
  name,
  storage = 'emulated/0',
  folder = 'DCIM/Camera',
  content = `The bytes of ${name}`,
  edits,
  motion,
  ...facts
}) {
  const number = ++count;
  const path = isIOS ? `/var/mobile/Media/DCIM/${number}APPLE` : `/storage/${storage}/${folder}`.replace(/\/$/, '');
  const kept =
    isIOS &&
    edits &&
    `file:///var/mobile/Media/PhotoData/Mutations/${number}/FullSizeRender${name.endsWith('HEIC') ? '.jpg' : '.mov'}`;
  const moves = isIOS && motion;
  const asset = {
    id: isIOS ? `ph://${number}/L0/001` : `content://media/external/images/media/${number}`,
    album: isIOS ? 'Recents' : path,
    filename: name,
    mediaType: /\.(mov|mp4)$/i.test(name) ? 'video' : 'image',
    creationTime: Date.UTC(2024, 4, 1) + number * 1000,
    modificationTime: Date.UTC(2024, 4, 1) + number * 1000,
    subtypes: moves ? ['livePhoto'] : [],
    file: write(toUri(`${path}/${name}`), content),
    edits: kept ? write(kept, edits) : undefined,
    motion: moves,
    ...facts,
  };
  assets.unshift(asset);
  return asset;
}
