// The size of every card follows from the window and the number of its files, so that none has to be measured.
import { SIZE_200_C, SIZE_480_H, SIZE_720_H, SIZE_1080_H, type ThumbnailSize } from '@/config/constants';

export const HEADER_HEIGHT = 64;
export const DESCRIPTION_HEIGHT = 52;
const ICONS_HEIGHT = 44;
export const CARD_MARGINS = { marginTop: 8, marginBottom: 50 };
export const MOST_THUMBNAILS = 5;

/** The height of the thumbnails as a part of their width, by the number of files. */
const SHAPES = [1, 0.82, 0.45, 0.29, 0.73, 0.45] as const;
const TABLET_CARD = 480;
/** What the bars and the rest of a card take of a window's height. */
const TAKEN_HEIGHT = 329;
/** A browser's window can be too low for any card. */
const NARROWEST_CARD = 280;

/** On a tablet that lies on its side, a card with one file has to fit the window's height. */
function findWidthCorrelation(width: number, height: number) {
  let factor = 1;
  while (SHAPES[1] * width * factor > height - TAKEN_HEIGHT && width * factor > NARROWEST_CARD) factor *= 0.95;
  return factor;
}

export function cardWidthOf({ width, height }: { readonly width: number; readonly height: number }, isTablet: boolean) {
  if (!isTablet) return Math.min(width, height) - 32;
  if (width > height) return width * findWidthCorrelation(width, height);
  return width > TABLET_CARD ? TABLET_CARD : width * 0.9;
}

export function cardDimensions(width: number, count: number, hasDescription: boolean) {
  const thumbnailsHeight = (SHAPES[Math.min(count, MOST_THUMBNAILS)] ?? 1) * width;
  const height = HEADER_HEIGHT + thumbnailsHeight + (hasDescription ? DESCRIPTION_HEIGHT : 0) + ICONS_HEIGHT;
  return { thumbnailsHeight, height, rowHeight: height + CARD_MARGINS.marginTop + CARD_MARGINS.marginBottom };
}

export interface Frame {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
  readonly size: ThumbnailSize;
}

/** Where the thumbnails of a post lie in an area, and the size in which each is fetched. */
export function framesOf(count: number, width: number, height: number, isTablet: boolean): Frame[] {
  const [small, medium, large] = isTablet
    ? ([SIZE_480_H, SIZE_720_H, SIZE_1080_H] as const)
    : ([SIZE_200_C, SIZE_480_H, SIZE_720_H] as const);
  const column = (left: number, across: number, size: ThumbnailSize = medium) => ({
    left,
    top: 0,
    width: across,
    height,
    size,
  });
  const quarters = (left: number, size: ThumbnailSize) => {
    const quarter = { width: (width - left) / 2 - 1, height: height / 2 - 1, size };
    const lefts = [left, width - quarter.width];
    return [0, height - quarter.height].flatMap((top) => lefts.map((each) => ({ ...quarter, left: each, top })));
  };
  const [half, third] = [width / 2, width / 3];

  if (count < 1) return [];
  if (count === 1) return [column(0, width, large)];
  if (count === 2) return [column(0, half - 1), column(half + 1, half - 1)];
  if (count === 3) return [column(0, third - 1), column(third + 1, third - 2), column(2 * third + 1, third - 1)];
  return count === 4 ? quarters(0, medium) : [column(0, half - 2), ...quarters(half, small)];
}
