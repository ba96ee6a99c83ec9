import { SIZE_200_C, type ThumbnailSize } from '@/config/constants';
import { typeFromMimeType } from '@/store/mediaKinds';
import type { FileRecord } from '@/store/state/content/records';

/** A file of a box, or one that still lies on the phone at `uri`. */
export type ThumbnailFile = Partial<FileRecord> & { readonly uri?: string };

/** Where a box has its pictures. Neither address may hold the token. */
export interface AddressBuilders {
  readonly getThumbnailSource: (
    id: string,
    wanted: { readonly size?: ThumbnailSize; readonly previewHeight?: number; readonly tempSizeMax?: number },
  ) => { readonly uri: string };
  readonly getThumbnailOriginalSource: (id: string) => { readonly baseImageUri: string };
}

interface Wanted extends AddressBuilders {
  readonly size: ThumbnailSize;
  readonly tempSizeMax: number;
  /** The box keeps fixed sizes, and has none of a file until it has looked into it. */
  readonly isV3Thumbnails: boolean;
}

/** The box makes no thumbnail of a picture that is no higher. */
const SMALLEST = 200;

/** All that the box makes of a lower picture is a small square, which is blurred when large and lacks the sides. */
const LOWEST_WHOLE = 480;

/**
 * A long screenshot, high as wanted, would be a strip of some fifty pixels across, of which nothing is left to be seen when
 * it fills a cell. The square shows its middle.
 */
function isStrip({ image }: ThumbnailFile, size: Exclude<ThumbnailSize, '200c'>) {
  const { width = 0, height = 0, orientation = 1 } = image ?? {};
  const [across, down] = orientation > 4 ? [height, width] : [width, height];
  return across * Number.parseInt(size, 10) < SMALLEST * down;
}

/** The content of a video or a track is no picture, whatever the size of its still or its cover. */
const isPicture = ({ mimeType }: ThumbnailFile) => !['video', 'audio'].includes(typeFromMimeType(mimeType) ?? '');

/** Where to load the thumbnail of a file from; undefined when there is none to be had. */
export function thumbnailSource(file: ThumbnailFile, wanted: Wanted) {
  const { id, uri, image } = file;
  const previewHeight = image?.previewSourceHeight || undefined;
  if (id && previewHeight && previewHeight <= SMALLEST && isPicture(file))
    return { uri: wanted.getThumbnailOriginalSource(id).baseImageUri };
  if (uri) return { uri, isLocal: true };
  if (!id || (wanted.isV3Thumbnails && !image)) return undefined;
  const { size, tempSizeMax } = wanted;
  if (size !== SIZE_200_C && !isStrip(file, size)) return wholeSource(file, { ...wanted, size });
  return wanted.getThumbnailSource(id, { size: SIZE_200_C, previewHeight, tempSizeMax });
}

interface WantedWhole extends AddressBuilders {
  readonly size: Exclude<ThumbnailSize, '200c'>;
  readonly tempSizeMax?: number;
}

/** Where to load a photo, or the still of a video, with all that is on it. */
export function wholeSource(file: ThumbnailFile, { size, tempSizeMax, ...builders }: WantedWhole) {
  const { id = '', image } = file;
  const previewHeight = image?.previewSourceHeight || undefined;
  const isLow = !!previewHeight && previewHeight < LOWEST_WHOLE;
  if (isLow && isPicture(file)) return { uri: builders.getThumbnailOriginalSource(id).baseImageUri };
  return builders.getThumbnailSource(id, {
    size,
    previewHeight: isLow ? LOWEST_WHOLE : previewHeight,
    tempSizeMax,
  });
}

/** Names a picture in the caches: the same on every way to the box, and another for each version of its file. */
export const cacheKeyOf = (boxId: string | undefined, version: string, uri: string) =>
  `${boxId} ${uri.slice(uri.indexOf('/sdk/'))} ${version}`;
