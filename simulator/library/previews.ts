import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import sharp from 'sharp';
import { createFileStore, createQueue } from '../files';
import type { Picture } from './items';

/** The sizes that a box makes: a square of 200 pixels, and pictures of a certain height. */
export const previewSizes = ['200c', '480h', '720h', '1080h'] as const;
export type PreviewSize = (typeof previewSizes)[number];

/** As many as Node works on at once. */
const AT_ONCE = 4;

/** How many wait in memory, some 30 MB, so that a screen of them is answered for in no time. */
const AT_HAND = 1_000;

export type Previews = (picture: Picture, size: PreviewSize) => Promise<Buffer>;

async function make(picture: Picture, size: PreviewSize): Promise<Buffer> {
  const edge = Number.parseInt(size, 10);
  const form = size === '200c' ? { width: edge, height: edge } : { height: edge, withoutEnlargement: true };
  // Half a picture is better than none, so damaged files are shown as far as they go.
  return sharp(await picture.source(), { failOn: 'none' })
    .rotate()
    .resize(form)
    .flatten({ background: '#ffffff' })
    .jpeg({ quality: 80 })
    .toBuffer();
}

/** Small pictures, made when first asked for and kept in a folder. Those asked for last are also at hand in memory. */
export function createPreviews(folder: string): Previews {
  const store = createFileStore();
  const inTurn = createQueue(AT_ONCE);
  const atHand = new Map<string, Buffer>();
  return async (picture, size) => {
    const name = `${picture.key}-${size}.jpg`;
    const bytes =
      atHand.get(name) ?? (await readFile(await store(join(folder, name), () => inTurn(() => make(picture, size)))));
    atHand.delete(name);
    atHand.set(name, bytes);
    const [longestUnused = name] = atHand.keys();
    if (atHand.size > AT_HAND) atHand.delete(longestUnused);
    return bytes;
  };
}
