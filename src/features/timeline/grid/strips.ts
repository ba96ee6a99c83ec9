// In a window wider than a tablet, a row of the mosaic is a strip of several shapes side by side.
import { TABLET_MAX_WIDTH } from '@/config/constants';
import { GAP, getFlatType, getImageResolution, mosaicFrame, sideOf } from './shapes';

/** About so wide is a shape of a strip. */
const SHAPE_WIDTH = 450;
/** The last shape of a month may hold fewer. */
export const FILES_IN_SHAPE = 3;

/** How many shapes a row has. On a phone or a tablet it is one, which may then have any height. */
export const shapesAcross = (width: number) => (width > TABLET_MAX_WIDTH ? Math.round(width / SHAPE_WIDTH) : 1);

type Files = readonly { readonly id: string }[];

/** The shape of the files from `at` on. */
export const typeInStrip = (files: Files, at: number) =>
  getFlatType(Math.min(FILES_IN_SHAPE, files.length - at), files[at]?.id ?? '');

/** Where a cell lies in a strip. In a seam, which more files of the month follow, the shapes share the whole width. */
export function stripCell({ files, isSeam }: { files: Files; isSeam?: boolean }, index: number, width: number) {
  const [shape, indexInRow] = [Math.floor(index / FILES_IN_SHAPE), index % FILES_IN_SHAPE];
  const itemType = typeInStrip(files, shape * FILES_IN_SHAPE);
  const usual = sideOf(width, shapesAcross(width));
  const side = isSeam ? sideOf(width, Math.ceil(files.length / FILES_IN_SHAPE)) : usual;
  const { left, top, height, width: cell } = mosaicFrame(itemType, indexInRow, usual);
  const stretch = side / usual;
  return {
    ...{ top, height, left: shape * (side + GAP) + left * stretch, width: cell * stretch },
    size: getImageResolution({ itemType, indexInRow }),
  };
}
