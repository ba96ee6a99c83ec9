import { chooseFiles } from '../browserFileChooser';
import { middleSquare, NoImageDataError, type PickCropped } from './types';

const MIME = 'image/jpeg';

/** A browser has no frame to move about, so the middle of the photo is taken. */
export const pickCropped: PickCropped = async (source, side) => {
  const [file] = await chooseFiles({ accept: 'image/*', ...(source === 'camera' && { capture: 'user' }) });
  if (!file) return null;
  const photo = await createImageBitmap(file).catch(() => {
    throw new NoImageDataError();
  });
  const { originX, originY, width, height } = middleSquare(photo);
  const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side });
  canvas.getContext('2d')?.drawImage(photo, originX, originY, width, height, 0, 0, side, side);
  photo.close();
  return { mime: MIME, data: canvas.toDataURL(MIME, 0.85).replace(/^.*,/, '') };
};
