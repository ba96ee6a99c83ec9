import type { Place } from '../types';

/** Where every row stands, known without drawing any. `tops` holds one number more: where the last row ends. */
export interface Layout<Row> {
  readonly rows: readonly Row[];
  heightOf(row: Row): number;
  readonly tops: Float64Array;
}

function countShared<Row>(rows: readonly Row[], before: readonly Row[]) {
  const end = Math.min(rows.length, before.length);
  let count = 0;
  while (count < end && rows[count] === before[count]) count++;
  return count;
}

/** The layout of `rows`. What they share with the beginning of the layout before is taken over, not asked again. */
export function layOut<Row>(rows: readonly Row[], heightOf: (row: Row) => number, before?: Layout<Row>): Layout<Row> {
  const tops = new Float64Array(rows.length + 1);
  const shared = before?.heightOf === heightOf ? countShared(rows, before.rows) : 0;
  if (before) tops.set(before.tops.subarray(0, shared + 1));
  let top = tops[shared] ?? 0;
  for (let index = shared; index < rows.length; index++) {
    top += heightOf(rows[index] as Row);
    tops[index + 1] = top;
  }
  return { rows, heightOf, tops };
}

export const topOf = ({ tops }: Layout<unknown>, index: number) => tops[index] ?? 0;
export const heightOf = ({ tops }: Layout<unknown>, index: number) => (tops[index + 1] ?? 0) - (tops[index] ?? 0);
export const totalHeight = ({ tops }: Layout<unknown>) => tops[tops.length - 1] ?? 0;

/** The row at an offset; above and below the rows, the first and the last. Of rows without height, the one after them. */
export function rowAt({ rows, tops }: Layout<unknown>, offset: number) {
  let low = 0;
  let high = rows.length - 1;
  while (low < high) {
    const middle = (low + high + 1) >> 1;
    if ((tops[middle] ?? 0) <= offset) low = middle;
    else high = middle - 1;
  }
  return low;
}

/** The numbers of the rows of which at least a `share` is on screen. */
export function rowsInView<Row>(rows: readonly Row[], heightOf: (row: Row) => number, place: Place, share: number) {
  const { offset, height, lastRow } = place;
  const inView: number[] = [];
  let top = 0;
  for (const [index, row] of rows.slice(0, lastRow + 1).entries()) {
    const bottom = top + heightOf(row);
    const shown = Math.min(bottom, offset + height) - Math.max(top, offset);
    if (shown >= share * (bottom - top)) inView.push(index);
    top = bottom;
  }
  return inView;
}
