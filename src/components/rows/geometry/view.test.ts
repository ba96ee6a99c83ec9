/*
 * Runs the list's geometry on plain numbers, with no scroller or browser. Rows are strings that
 * serve as their own keys, and `moveTo` puts a blank view at an offset, so that shift and position
 * agree before a test begins. Scrolling then goes through `follow` and changed rows through
 * `relay`, and the outcome is often read as the top row and how far it has scrolled away.
 */
import { describe, expect, test } from 'vitest';
import { layOut, rowAt, topOf, totalHeight } from './layOut';
import { SAFE_HEIGHT, toOffset, toPosition } from './track';
import { drawnRows, follow, moveTo, offsetOf, relay, type View } from './view';

const WINDOW = 800;

/** Rows of 100 px, named by number. */
const numbers = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => String(from + index));
const hundred = () => 100;
const nameOf = (row: string) => row;

const viewOf = (rows: readonly string[], offset = 0): View<string> =>
  moveTo(
    { layout: layOut(rows, hundred), height: WINDOW, position: 0, shift: 0, below: 0, rush: 0, isNew: false },
    offset,
  );

/** The row at the top of the window, and how much of it has scrolled away. */
const topRow = (view: View<string>) => {
  const offset = offsetOf(view);
  const index = rowAt(view.layout, offset);
  return [view.layout.rows[index], Math.round(offset - (view.layout.tops[index] ?? 0))];
};

test.each([1_000, SAFE_HEIGHT, SAFE_HEIGHT + 1, 70_000_000])('a track for %i px reaches every row', (total) => {
  const track = Math.min(total, SAFE_HEIGHT);
  expect([toOffset(0, total), toOffset(track, total)]).toEqual([0, total]);
  for (const part of [0, 0.1, 0.25, 0.5, 0.9, 1]) {
    // At 70,000,000 px the offset 35,000,000 stands at 2,000,000 on the track, as 34 px of rows go
    // to each pixel there.
    expect(toOffset(toPosition(part * total, total), total)).toBeCloseTo(part * total, 3);
  }
});

describe('in a library of half a million photos', () => {
  const rows = numbers(0, 200_000);

  test('a wheel moves the rows pixel by pixel, wherever the list stands', () => {
    for (const offset of [0, 5_000_000, 15_000_000]) {
      const view = viewOf(rows, offset);
      // In the middle of this track 40 px stand for 360. Such a step is no leap, so `follow` keeps
      // the shift and the rows move by 40.
      expect(offsetOf(follow(view, view.position + 40)) - offsetOf(view)).toBe(40);
    }
  });

  test('the scrollbar leads to the last row', () => {
    // So long a way is a leap, which takes its shift from the track: 3,999,200 becomes 19,999,200,
    // one window before the end.
    const end = follow(viewOf(rows), SAFE_HEIGHT - WINDOW);
    expect(Math.round(offsetOf(end) + WINDOW)).toBe(totalHeight(end.layout));
    expect(drawnRows(end).last).toBe(rows.length - 1);
  });
});

// Where 70 goes to the top alone, 71 to 78 are the larger group: 71 stays 70 px below the window's
// top, and 69 fills the gap.
test.each([
  ['rows come in above', numbers(-50, 1000), ['70', 30]],
  ['rows come in below', numbers(0, 5000), ['70', 30]],
  ['rows above are gone', numbers(60, 1000), ['70', 30]],
  ['the top row itself goes to the top', ['70', ...numbers(0, 70), ...numbers(71, 1000)], ['69', 30]],
  ['two on screen go to the top', ['72', '75', ...numbers(0, 1000).filter((row) => !/^7[25]$/.test(row))], ['70', 30]],
])('what is on screen stays in place when %s', (_, rows, expected) => {
  const after = relay(viewOf(numbers(0, 1000), 7_030), layOut(rows, hundred), nameOf);
  expect(topRow(after)).toEqual(expected);
});

describe('in a grid, whose rows are filled anew', () => {
  const itemsOf = (row: string) => row.split(' ');
  const grid = (items: readonly string[]) =>
    layOut(
      Array.from({ length: Math.ceil(items.length / 3) }, (_, row) => items.slice(3 * row, 3 * row + 3).join(' ')),
      hundred,
    );
  const photos = numbers(0, 900);
  const without = (from: number, to: number) => [...photos.slice(0, from), ...photos.slice(to)];
  const view = moveTo({ ...viewOf([]), layout: grid(photos) }, 5_030); // at 150, 151 and 152

  // With 301 photos above, 150 gets the index 451, in row 150, and the offset becomes 15,030. In
  // the reversed order each photo found is a group of its own, so there is no anchor and the
  // offset stays. Once all on screen are gone the old order decides: 180 is nearer than 800.
  test.each([
    ['many come in above', [...numbers(1_000, 1_301), ...photos], ['149 150 151', 30]],
    [
      'many come in right after it',
      [...photos.slice(0, 151), ...numbers(1_000, 1_300), ...photos.slice(151)],
      ['150 1000 1001', 30],
    ],
    ['others come in between all', photos.flatMap((photo) => [photo, `-${photo}`]), ['150 -150 151', 30]],
    ['it is gone with the rest of its row, and the next keep their place', without(150, 153), ['147 148 149', 30]],
    ['all on screen are gone with others around them', without(90, 201), ['201 202 203', 30]],
    [
      'all on screen are gone, and another goes from far below to the top',
      ['800', ...without(150, 180).filter((photo) => photo !== '800')],
      ['149 180 181', 30],
    ],
    ['they come the other way round', [...photos].reverse(), ['749 748 747', 30]],
  ])('the photo at the top stays, or the next that is left: %s', (_, items, expected) => {
    expect(topRow(relay(view, grid(items), nameOf, { itemsOf }))).toEqual(expected);
  });

  test('it stays also when hundreds come and go one by one, in rows that are no whole pixels high', () => {
    const pitch = 411.43 / 3;
    const lay = (items: readonly string[]) => layOut(grid(items).rows, () => pitch);
    let now = moveTo({ ...view, layout: lay(photos) }, 50 * pitch);
    const counts = numbers(1, 200).map(Number);
    for (const count of [...counts, ...counts.toReversed()]) {
      // After one photo has come in, the top row reads 149 150 151. Without `followed` the next
      // step would go by 149.
      now = relay(now, lay([...numbers(1_000, 1_000 + count), ...photos]), nameOf, { itemsOf });
    }
    expect(topOf(now.layout, 50) - offsetOf(now)).toBeCloseTo(0);
  });
});

test('the top row stays when all rows get another height', () => {
  const after = relay(
    viewOf(numbers(0, 1000), 7_050),
    layOut(numbers(0, 1000), () => 40),
    nameOf,
  );
  // Half of row 70 had scrolled away, and half of its new 40 px is 20.
  expect(topRow(after)).toEqual(['70', 20]);
});

test.each([
  ['another comes in above', ['new', 'a', 'b', 'c']],
  ['the first gives way to others, as in a search', ['b', 'c', 'd', 'e']],
])('a list that fits the window shows its rows in their places at once when %s', (_, rows) => {
  // Following a asks for offset 100, but rows lower than the window leave no way to scroll, so it
  // becomes 0. Following b gives -100, which `letStray` puts into the position.
  expect(relay(viewOf(['a', 'b', 'c']), layOut(rows, hundred), nameOf).shift).toBe(0);
});

test('rows are there before a fast scroll reaches them', () => {
  // The margin of 1,000 px gives rows 490 to 518.
  const { first, last } = drawnRows(viewOf(numbers(0, 1000), 50_000));
  expect(first * 100).toBeLessThanOrEqual(50_000 - 600);
  expect((last + 1) * 100).toBeGreaterThanOrEqual(50_000 + WINDOW + 600);
});
