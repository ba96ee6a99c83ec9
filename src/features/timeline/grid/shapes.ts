import { SIZE_200_C, SIZE_480_H, SIZE_720_H, SIZE_1080_H, type ThumbnailSize } from '@/config/constants';

export const titleHeight = 50;
export const GAP = 2;

/** A cell of the mosaic in its units: the column and the line where it begins, and how many of each it covers. */
type Span = readonly [column: number, line: number, columns: number, lines: number];

const MOSAIC_COLUMNS = 3;

// biome-ignore format: one shape a line.
const SHAPES = {
  1: [[0, 0, 3, 3]],
  2: [[0, 0, 2, 2], [2, 0, 1, 2]],
  3: [[0, 0, 1, 2], [1, 0, 2, 2]],
  4: [[0, 0, 1, 1], [1, 0, 1, 1], [2, 0, 1, 1]],
  5: [[0, 0, 2, 2], [2, 0, 1, 1], [2, 1, 1, 1]],
  6: [[0, 0, 1, 1], [1, 0, 2, 2], [0, 1, 1, 1]],
  7: [[0, 0, 3, 2]],
} as const satisfies Record<number, readonly Span[]>;

export type RowType = keyof typeof SHAPES;

const linesOf = (type: RowType) => Math.max(...SHAPES[type].map(([, line, , lines]) => line + lines));
const LINES = [0, ...([1, 2, 3, 4, 5, 6, 7] as const).map(linesOf)];

function hash(text: string) {
  let sum = 0;
  for (let index = 0; index < text.length; index++) sum = (Math.imul(sum, 31) + text.charCodeAt(index)) >>> 0;
  return sum;
}

/**
 * The shape of a row of one to three files, never that of the row before where there is a choice. The lot is drawn from
 * the id of its first file, so that a row looks the same each time it is laid out.
 */
export function getRowType(length: number, previous: RowType | undefined, id: string): RowType {
  if (length === 1) return 1;
  if (length === 2) return previous === 2 ? 3 : 2;
  const choice = ([4, 5, 6] as const).filter((type) => type !== previous);
  return choice[hash(id) % choice.length] as RowType;
}

export const rowHeight = (type: RowType | undefined, width: number, density: number) =>
  type ? (LINES[type] ?? 1) * (width / MOSAIC_COLUMNS + 1) : width / density + 1;

/** The shape of up to three files that is two lines high, so that it can stand beside others. */
export function getFlatType(length: number, id: string): RowType {
  if (length === 1) return 7;
  const choice = length === 2 ? ([2, 3] as const) : ([5, 6] as const);
  return choice[hash(id) % 2] as RowType;
}

export interface Frame {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

export const sideOf = (width: number, columns: number) => (width - GAP * (columns - 1)) / columns;

/** Where a cell lies in a row of the mosaic. */
export function mosaicFrame(type: RowType, index: number, width: number): Frame {
  const [column, line, columns, lines] = SHAPES[type][index] ?? SHAPES[type][0];
  const side = sideOf(width, MOSAIC_COLUMNS);
  const unit = width / MOSAIC_COLUMNS + 1;
  const height = lines === 1 ? side : lines * unit - GAP;
  const top = line * unit + (lines * unit - height) / 2;
  return { left: column * (side + GAP), top, width: columns * (side + GAP) - GAP, height };
}

/** Where a cell lies in a row of the grid that is shared out among `columns` cells. */
export function gridFrame(index: number, width: number, density: number, columns = density): Frame {
  const cell = sideOf(width, columns);
  const height = sideOf(width, density);
  return { left: index * (cell + GAP), top: (rowHeight(undefined, width, density) - height) / 2, width: cell, height };
}

const SIZE_BY_LINES = [SIZE_720_H, SIZE_480_H, SIZE_720_H, SIZE_1080_H] as const;

/** The size of picture for a cell of the mosaic on a tablet. */
export const getImageResolution = ({ itemType, indexInRow }: { itemType?: RowType; indexInRow: number }) =>
  SIZE_BY_LINES[(itemType && SHAPES[itemType][indexInRow]?.[3]) ?? 0];

export function thumbnailSize(itemType: RowType | undefined, indexInRow: number, isTablet: boolean): ThumbnailSize {
  if (!itemType) return SIZE_200_C;
  return isTablet ? getImageResolution({ itemType, indexInRow }) : SIZE_480_H;
}
