import { chooseFiles, keepFile } from '../browserFileChooser';
import { files } from '../files';
import { readPhone, simulatorAddress, writePhone } from '../simulatedPhone';
import type { BringBackPhoto, TakePhoto } from './types';

/** The photo that the simulator holds ready; else a phone's browser opens its camera, and any other its chooser. */
export const takePhoto: TakePhoto = async (placeFor) => {
  const next = readPhone('nextPhoto');
  if (next) {
    writePhone('nextPhoto', null);
    if (next === 'none') return null;
    const path = placeFor(next.name);
    await files.download(simulatorAddress + next.uri, path);
    return { path, mimeType: 'image/jpeg' };
  }

  const [file] = await chooseFiles({ accept: 'image/*', capture: 'environment' });
  if (!file) return null;
  const path = placeFor(file.name);
  await keepFile(file, path);
  return { path, mimeType: file.type };
};

/** A page is not ended for the camera's sake. */
export const bringBackPhoto: BringBackPhoto = async () => undefined;
