// The sizes that a box keeps: pixels of height, or the side of a cropped square.
export const SIZE_200_C = '200c';
export const SIZE_480_H = '480h';
export const SIZE_720_H = '720h';
export const SIZE_1080_H = '1080h';

export const EXPECTABLE_SIZE = { 200: SIZE_200_C, 480: SIZE_480_H, 720: SIZE_720_H, 1080: SIZE_1080_H } as const;

export type ThumbnailSize = (typeof EXPECTABLE_SIZE)[keyof typeof EXPECTABLE_SIZE];

/** What may serve in place of a size that is too large, the best first. */
export const VALID_SIZES_FOR: Readonly<Record<ThumbnailSize, readonly (keyof typeof EXPECTABLE_SIZE)[]>> = {
  '200c': [200],
  '480h': [480, 200],
  '720h': [720, 480, 200],
  '1080h': [1080, 720, 480, 200],
};
