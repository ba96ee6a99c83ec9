import { describe, expect, test } from 'vitest';
import { layOut, rowAt, totalHeight } from './layOut';
import { SAFE_HEIGHT, toOffset, toPosition } from './track';
import { drawnRows, follow, moveTo, offsetOf, relay, type View } from './view';

const WINDOW = 800;

/** Rows of 100 px, named by number. */
const numbers = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => String(from + index));
const hundred = () => 100;
const nameOf = (row: string) => row;

const viewOf = (rows: readonly string[], offset = 0): View<string> =>
  moveTo({ layout: layOut(rows, hundred), height: WINDOW, position: 0, shift: 0, rush: 0, isNew: false }, offset);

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
    expect(toOffset(toPosition(part * total, total), total)).toBeCloseTo(part * total, 3);
  }
});

describe('in a library of half a million photos', () => {
  const rows = numbers(0, 200_000);

  test('a wheel moves the rows pixel by pixel, wherever the list stands', () => {
    for (const offset of [0, 5_000_000, 15_000_000]) {
      const view = viewOf(rows, offset);
      expect(offsetOf(follow(view, view.position + 40)) - offsetOf(view)).toBe(40);
    }
  });

  test('the scrollbar leads to the last row', () => {
    const end = follow(viewOf(rows), SAFE_HEIGHT - WINDOW);
    expect(Math.round(offsetOf(end) + WINDOW)).toBe(totalHeight(end.layout));
    expect(drawnRows(end).last).toBe(rows.length - 1);
  });
});

test.each([
  ['rows come in above', numbers(-50, 1000), ['70', 30]],
  ['rows come in below', numbers(0, 5000), ['70', 30]],
  ['rows above are gone', numbers(60, 1000), ['70', 30]],
  ['the top row itself goes to the top', ['70', ...numbers(0, 70), ...numbers(71, 1000)], ['69', 30]],
])('what is on screen stays in place when %s', (_, rows, expected) => {
  const after = relay(viewOf(numbers(0, 1000), 7_030), layOut(rows, hundred), nameOf);
  expect(topRow(after)).toEqual(expected);
});

test('the top row stays when all rows get another height', () => {
  const after = relay(
    viewOf(numbers(0, 1000), 7_050),
    layOut(numbers(0, 1000), () => 40),
    nameOf,
  );
  expect(topRow(after)).toEqual(['70', 20]);
});

test('rows are there before a fast scroll reaches them', () => {
  const { first, last } = drawnRows(viewOf(numbers(0, 1000), 50_000));
  expect(first * 100).toBeLessThanOrEqual(50_000 - 600);
  expect((last + 1) * 100).toBeGreaterThanOrEqual(50_000 + WINDOW + 600);
});
