import { downloadOwnFile } from '../browserDownloads';
import type { PhotoLibrary } from './types';

/** A browser has no library, so what is saved goes to its downloads. */
export const photoLibrary: PhotoLibrary = {
  saveToCameraRoll: (path, _kind, name) => downloadOwnFile(path, name),
  canEncodeHeic: async () => false,
};
