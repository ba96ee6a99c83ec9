import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { createFileStore } from '../files';
import { DATE_TEXT, draw, type SceneName, sizeOf, VARIATIONS } from './drawing/picture';
import type { Picture } from './items';

/** Larger than any drawing, so that a record can tell the size of a file that is not drawn yet. */
const SMALLEST_FILE = 400_000;

/** "2024:07:14 18:22:05", as a camera writes it. */
const cameraDate = (time: number) => new Date(time).toISOString().slice(0, 19).replace('T', ' ').replaceAll('-', ':');

/** The file that a camera would have saved: with the date of the photo, and larger than a drawing is. */
function cameraFile(drawing: Buffer, takenAt: number, size: number): Buffer {
  if (drawing.length > size) throw new Error(`A drawing of ${drawing.length} bytes does not fit into ${size}`);
  const file = Buffer.alloc(size);
  drawing.copy(file);
  file.write(cameraDate(takenAt), drawing.indexOf(DATE_TEXT), 'latin1');
  return file;
}

export type DrawnPictures = (scene: SceneName, variation: number) => Picture;

/** Pictures that are drawn into a folder when somebody first looks at them. */
export function drawnPictures(folder: string): DrawnPictures {
  const store = createFileStore();
  const known = new Map<string, Picture>();

  const create = (key: string, scene: SceneName, variation: number): Picture => {
    const source = () => store(join(folder, `${key}.jpg`), () => draw(scene, variation));
    const size = SMALLEST_FILE + ((variation * 7 + scene.length) % 23) * 30_011;
    const picture: Picture = {
      key,
      mimeType: 'image/jpeg',
      extension: '.jpg',
      size,
      ...sizeOf(variation),
      orientation: 1,
      source,
      original: async (takenAt) => cameraFile(await readFile(await source()), takenAt, size),
    };
    known.set(key, picture);
    return picture;
  };

  return (scene, number) => {
    const variation = number % VARIATIONS;
    const key = `${scene}-${variation}`;
    return known.get(key) ?? create(key, scene, variation);
  };
}
