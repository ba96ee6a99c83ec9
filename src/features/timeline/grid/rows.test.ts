/*
 * Checks how files become rows: grouped by month, cut into rows by `buildRows`, and given shapes
 * and frames. Much of it concerns building on an earlier result, where rows that did not change
 * must stay the same objects and the outcome must equal a fresh build unless a month has to keep
 * its rows. `sketch` turns a build into a line of text so that whole layouts can be compared at a
 * glance. The sample photos date from noon in the middle of a month, so the time zone of the
 * machine does not matter to them.
 */
import { expect, test, vi } from 'vitest';
import type { FileRecord } from '@/store/state/content/records';
import { type Build, buildRows, filesByMonth, firstRowOf } from './rows';
import { getImageResolution, getRowType, gridFrame, mosaicFrame, type RowType, rowHeight } from './shapes';
import { stripCell } from './strips';

const MOSAIC = { isMosaicGrid: true, density: 3 };
/**
 * Three shapes side by side, so a full row takes nine photos.
 */
const WIDE = { ...MOSAIC, across: 3 };
const GRID = { isMosaicGrid: false, density: 3 };

/** One photo for each letter, all of one month of 2026, or without a date. */
const photos = (ids: string, month?: string) =>
  [...ids].map(
    (id) => ({ id, name: id, mimeType: 'image/jpeg', cTime: month && `2026-${month}-15T12:00:00Z` }) as FileRecord,
  );

/** A title as its month, a row as its ids; a seam ends in a tilde. */
const sketch = ({ rows }: Build) =>
  rows
    .map((row) => (row.files ? row.files.map(({ id }) => id).join('') + (row.isSeam ? '~' : '') : row.month))
    .join(' ');

// The mosaic deals out rows of one, three and two photos and begins anew with each month. A photo
// without a date joins the month of the one before it, as in the fifth case; with none before it,
// as in the last, such photos come first and the dated month after them gets a title.
test.each([
  [
    MOSAIC,
    [photos('abcdefg', '03'), photos('hij', '02'), photos('klmno', '01')],
    'a bcd ef g 2026-02 h ij 2026-01 k lmn o',
  ],
  [GRID, [photos('abcd', '03'), photos('e', '02')], 'abc d 2026-02 e'],
  [WIDE, [photos('abcdefghijk', '03'), photos('l', '02')], 'abcdefghi jk 2026-02 l'],
  [{ ...GRID, density: 4 }, [photos('abcde', '03')], 'abcd e'],
  [GRID, [photos('a', '03'), photos('bcd'), photos('e', '03')], 'abc de'],
  [MOSAIC, [photos('abcde'), photos('f', '03')], 'a bcd e 2026-03 f'],
])('files lie in rows under the title of their month, but for the first: %#', (arrangement, months, expected) => {
  expect(sketch(buildRows(months.flat(), arrangement))).toBe(expected);
});

// The month is that of the local time. 07:30 UTC on 1 February is still 23:30 on 31 January in Los
// Angeles, while 23:30 UTC on 28 February is already 00:30 on 1 March in Berlin.
test.each([
  ['America/Los_Angeles', '2026-02-28T23:30:00Z', '2026-02'],
  ['America/Los_Angeles', '2026-02-01T07:30:00Z', '2026-01'],
  ['Europe/Berlin', '2026-02-28T23:30:00Z', '2026-03'],
  // Summer time began there later that night.
  ['Australia/Sydney', '2023-09-30T14:30:00Z', '2023-10'],
])('in %s a photo of %s stands under %s', (zone, cTime, month) => {
  vi.stubEnv('TZ', zone);
  expect([...filesByMonth([{ id: 'a', name: 'a', mimeType: 'image/jpeg', cTime }]).keys()]).toEqual([month]);
  vi.unstubAllEnvs();
});

test('older files fill the last row, and all rows before it stay the same records', () => {
  const data = photos('abcde', '03');
  const before = buildRows(data, MOSAIC);
  const after = buildRows([...data, ...photos('fg', '03')], MOSAIC, before);
  expect(sketch(after)).toBe('a bcd ef g');
  // `includes` compares by identity: the first two rows are the very same objects, while the row
  // of e had to be replaced to take in f.
  expect(after.rows.map((row) => before.rows.includes(row))).toEqual([true, true, false, false]);
});

test.each([
  ['on screen keeps its rows', true, 'vw 2026-03 xy~ abc d 2026-02 e'],
  ['out of sight is laid out from its start', false, 'vw 2026-03 xya bcd 2026-02 e'],
])('when a newer page comes in, a month that is %s', (_, mustStay, expected) => {
  const data = [...photos('abcd', '03'), ...photos('e', '02')];
  const before = buildRows(data, GRID);
  const longer = [...photos('vw', '04'), ...photos('xy', '03'), ...data];
  // The last argument says which months must keep their rows. When March must, x and y get a short
  // row of their own, the seam, before the unchanged abc and d; otherwise a moves up to fill their
  // row.
  const after = buildRows(longer, GRID, before, () => mustStay);
  expect(sketch(after)).toBe(expected);
  expect(after.rows.at(-1)).toBe(before.rows.at(-1));
  // A later page at the other end leaves the seam where it is, although this call names no month
  // that must stay.
  expect(sketch(buildRows([...longer, ...photos('f', '02')], GRID, after))).toBe(`${expected}f`);
});

test.each([MOSAIC, WIDE, GRID])(
  'whatever is added, removed or changed, the rows are those of a fresh build: %o',
  (arrangement) => {
    let seed = 1;
    const below = (limit: number) => {
      // A fixed seed gives the same sequence of numbers on each run, so a failure can be repeated.
      // The product stays far below the largest exact integer.
      seed = (seed * 48_271) % 2_147_483_647;
      return seed % limit;
    };
    let data = [...photos('abcdefgh', '04'), ...photos('i', '03'), ...photos('jklmnop', '02')];
    let build = buildRows(data, arrangement);
    for (let step = 0; step < 200; step++) {
      const at = below(data.length);
      const file = data[at] as FileRecord;
      // About one added photo in four gets a date in 2025, which brings other months in between
      // the existing ones.
      const added = { ...file, id: `new ${step}`, cTime: below(4) ? file.cTime : `2025-0${1 + below(2)}-01T00:00:00Z` };
      const changes = [[{ ...file, name: `name ${step}` }], [added, file], [file, added], []];
      // The four changes are renaming, adding before, adding after and removing. With one photo
      // left the draw is among the first three, so the list never becomes empty.
      data = data.toSpliced(at, 1, ...(changes[below(data.length > 1 ? 4 : 3)] ?? []));
      // Each build rests on the one before, so a mistake in an early step would be carried along
      // and show in a later one.
      build = buildRows(data, arrangement, build);
      expect(build.rows).toEqual(buildRows(data, arrangement).rows);
    }
  },
);

test('a jump leads to its month, or to the next older one when that has vanished', () => {
  const data = [...photos('a', '05'), ...photos('b'), ...photos('c', '03'), ...photos('d', '01')];
  const { rows } = buildRows(data, GRID);
  const months = ['2026-06', '2026-04', '2026-03', '2025-01'];
  // The result is the first row of photos, not the title above it. June is newer than all and
  // leads to May, April has no photos and leads to March, and a month older than all leads to the
  // last one, January.
  expect(months.map((month) => rows[firstRowOf(rows, month)]?.key)).toEqual(['a', 'c', 'c', 'd']);
  // b has no date and counts with a, the photo before it.
  expect(filesByMonth(data).get('2026-05')).toEqual(data.slice(0, 2));
});

test('a row takes every shape that fits, but not that of the row before', () => {
  // The id of a photo has a say in the choice, so six ids are tried to bring out each possible
  // shape.
  const shapes = (length: number, previous: RowType) =>
    [...new Set([...'abcdef'].map((id) => getRowType(length, previous, id)))].sort();
  expect([shapes(3, 1), shapes(3, 5), shapes(2, 2), shapes(2, 4)]).toEqual([[4, 5, 6], [4, 6], [3], [2]]);
});

// Each cell reads as left edge, width and height. The row is 2 higher than its cells reach, which
// keeps it apart from the next: 240 and 242 for shape 2.
test.each([
  [1, 363, ['0 360x361'], ['1080h']],
  [2, 242, ['0 239x240', '241 119x240'], ['720h', '720h']],
  [3, 242, ['0 119x240', '121 239x240'], ['720h', '720h']],
  [4, 121, ['0 119x119', '121 119x119', '241 119x119'], ['480h', '480h', '480h']],
  [5, 242, ['0 239x240', '241 119x119', '241 119x119'], ['720h', '480h', '480h']],
  [6, 242, ['0 119x119', '121 239x240', '0 119x119'], ['480h', '720h', '480h']],
] as const)('shape %i in a width of 360', (type, height, cells, sizes) => {
  const frames = cells.map((_, index) => mosaicFrame(type, index, 360));
  expect(rowHeight(type, 360, 3)).toBe(height);
  // A third of the width is not a whole number, hence the rounding.
  expect(frames.map((cell) => `${cell.left.toFixed()} ${cell.width.toFixed()}x${cell.height.toFixed()}`)).toEqual(
    cells,
  );
  expect(cells.map((_, indexInRow) => getImageResolution({ itemType: type, indexInRow }))).toEqual(sizes);
});

test('the grid has squares, and the cells of a seam share its whole width', () => {
  expect(rowHeight(undefined, 806, 4)).toBe(202.5);
  // Three gaps of 2 leave 800 for four cells of 200, so the fourth begins at 3 × 202 = 606. With
  // two cells in a seam there is one gap, and each is 402 wide at the same height.
  expect(gridFrame(3, 806, 4)).toMatchObject({ left: 606, width: 200, height: 200 });
  expect(gridFrame(1, 806, 4, 2)).toMatchObject({ left: 404, width: 402, height: 200 });
});

test('in a wide window the shapes of the mosaic stand side by side, and those of a seam share its whole width', () => {
  const WIDTH = 1354;
  // Two gaps of 2 between three shapes leave 450 for each.
  const height = rowHeight(5, (WIDTH - 4) / 3, 3);
  const edges = (ids: string, isSeam?: boolean) => {
    const cells = photos(ids).map((_, index) => stripCell({ files: photos(ids), isSeam }, index, WIDTH));
    // No cell may stick out of the row above or below.
    for (const { top, height: cell } of cells) expect([top >= 0, top + cell <= height]).toEqual([true, true]);
    // The share of the row that the cells cover, rounded to a tenth so that the gaps do not count.
    const covered = cells.reduce((area, cell) => area + cell.width * cell.height, 0) / (WIDTH * height);
    return [Math.max(...cells.map(({ left, width }) => left + width)).toFixed(), covered.toFixed(1)];
  };
  expect(edges('abcdefghi')).toEqual(['1354', '1.0']);
  // Five photos fill two of the three shapes: 450 + 2 + 450 = 902, about two thirds of the width.
  // As a seam, four photos are stretched to the full 1354.
  expect(edges('abcde')).toEqual(['902', '0.7']);
  expect(edges('abcd', true)).toEqual(['1354', '1.0']);
});
