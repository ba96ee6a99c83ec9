import { downloadOwnFile } from '../browserDownloads';
import type { PhotoLibrary } from './types';

/** A browser has no library, so what is saved goes to its downloads. */
export const photoLibrary: PhotoLibrary = {
  saveToCameraRoll: downloadOwnFile,
  canEncodeHeic: async () => false,
};
