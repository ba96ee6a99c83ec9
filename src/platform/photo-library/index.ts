import { Asset } from 'expo-media-library';
import { isIOS, phoneSystem } from '@/config/checks';
import { files } from '../files';
import type { PhotoLibrary } from './types';

/** From Android 10 on, every phone's library takes HEIC. No package asks the encoder itself. */
const HEIC_API_LEVEL = 29;

export const photoLibrary: PhotoLibrary = {
  saveToCameraRoll: async (path) => void (await Asset.create(files.uri(path))),
  canEncodeHeic: async () => isIOS || phoneSystem.apiLevel >= HEIC_API_LEVEL,
};
