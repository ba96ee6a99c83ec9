import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { createFileStore } from '../files';
import { DATE_TEXT, draw, type SceneName, sizeOf, VARIATIONS } from './drawing/picture';
import type { Body } from './items';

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

export type DrawnPhotos = (scene: SceneName, variation: number) => Body;

/** Photos that are drawn into a folder when somebody first looks at them. */
export function drawnPhotos(folder: string): DrawnPhotos {
  const store = createFileStore();
  const known: Partial<Record<SceneName, Body[]>> = {};

  const create = (scene: SceneName, variation: number): Body => {
    const key = `${scene}-${variation}`;
    const source = () => store(join(folder, `${key}.jpg`), () => draw(scene, variation));
    const size = SMALLEST_FILE + ((variation * 7 + scene.length) % 23) * 30_011;
    return {
      key,
      mimeType: 'image/jpeg',
      size,
      picture: { key, ...sizeOf(variation), orientation: 1, source },
      tags: [scene.replace(/[A-Z]/, ' $&').toLowerCase()],
      original: async (takenAt) => cameraFile(await readFile(await source()), takenAt, size),
    };
  };

  return (scene, number) => {
    known[scene] ??= Array.from({ length: VARIATIONS }, (_, variation) => create(scene, variation));
    return known[scene][number % VARIATIONS] as Body;
  };
}
