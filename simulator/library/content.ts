import { join, resolve } from 'node:path';
import { drawnPictures } from './drawn';
import type { Library } from './library';
import { ownLibrary } from './own';
import { createPreviews, type Previews } from './previews';
import { sampleLibrary } from './sample';

/** What is on a box. */
export interface Content {
  readonly library: Library;
  readonly previews: Previews;
}

/** So many sample photos, or the pictures of a folder instead. */
export interface Seed {
  readonly photos?: number;
  readonly folder?: string;
}

export type Stock = (seed: Seed) => Promise<Content>;

export function createStock(data: string): Stock {
  const pictures = drawnPictures(join(data, 'pictures'));
  const previews = createPreviews(join(data, 'previews'));
  return async ({ photos = 0, folder }) => ({
    previews,
    library:
      folder === undefined
        ? await sampleLibrary(photos, pictures)
        : await ownLibrary(resolve(folder), join(data, 'indexes'), console.warn),
  });
}
