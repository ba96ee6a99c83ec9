import { join } from 'node:path';
import sharp from 'sharp';
import { createFileStore, createQueue } from '../files';
import type { Picture } from './items';

/** The sizes that a box makes: a square of 200 pixels, and pictures of a certain height. */
export const previewSizes = ['200c', '480h', '720h', '1080h'] as const;
export type PreviewSize = (typeof previewSizes)[number];

/** As many as Node works on at once. */
const AT_ONCE = 4;

/** Yields the file of a small picture. */
export type Previews = (picture: Picture, size: PreviewSize) => Promise<string>;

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

/** Small pictures, made when first asked for and kept in a folder. */
export function createPreviews(folder: string): Previews {
  const store = createFileStore();
  const inTurn = createQueue(AT_ONCE);
  return (picture, size) => store(join(folder, `${picture.key}-${size}.jpg`), () => inTurn(() => make(picture, size)));
}
