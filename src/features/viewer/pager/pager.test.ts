/*
 * Checks the arithmetic behind paging and zooming with plain numbers, without rendering anything:
 * where a drag rests, how the ends give way, and how a picture is scaled and held to its page.
 */
import { expect, test } from 'vitest';
import { draggedTo, restingPage } from './paging';
import { bounded, followed, gripOf, isZoomedIn, WHOLE } from './zoom';

// The numbers are position, speed, page on show and expected page, in a list of ten. From a speed
// of 0.3 the direction decides, so 5.8 at speed 0.5 goes back to 5.
test.each([
  ['short of halfway', 5.49, 0, 5, 5],
  ['halfway', 5.5, 0, 5, 6],
  ['back past halfway', 4.4, 0, 5, 4],
  ['a flick', 5.1, -0.5, 5, 6],
  ['a flick back', 4.9, 0.5, 5, 4],
  ['a flick against a long drag', 5.8, 0.5, 5, 5],
  ['a flick while the page before is still leaving', 5.05, -2, 5, 6],
  ['no further than a neighbour', 6.2, -2, 5, 6],
  ['before the first', -0.2, 2, 0, 0],
  ['past the last', 9.2, -2, 9, 9],
])('where the pages come to rest: %s', (_, position, speed, page, expected) => {
  expect(restingPage(position, speed, page, 10)).toBeCloseTo(expected);
});

// Past an end only a quarter shows: 0.8 beyond page 1 is drawn at 1.2.
test('the pages follow the finger, and hold back at the ends of the list', () => {
  expect([draggedTo(0.6, 0, 2), draggedTo(-0.8, 0, 2), draggedTo(1.8, 1, 2)]).toEqual([0.6, -0.2, 1.2]);
});

test('a pinch keeps the spot between the fingers under them', () => {
  const from = gripOf({ x: 50, y: 20 }, { x: 150, y: 20 });
  const to = gripOf({ x: 10, y: 30 }, { x: 210, y: 30 });
  const { scale, x, y } = followed(WHOLE, from, to);
  expect([scale, x + 100 * scale, y + 20 * scale]).toEqual([2, 110, 30]);
});

// At scale 1 the picture fits the page as 400 by 300. At scale 2 it is 800 by 600, which leaves
// 200 to either side and no room up or down.
test.each([
  ['wider than the page, but not as high', 2, { x: 200, y: 0 }],
  ['larger both ways', 4, { x: 600, y: -200 }],
  ['whole', 1, { x: 0, y: 0 }],
])('a picture that is %s cannot be moved off an edge', (_, scale, expected) => {
  const moved = { scale, x: 5000, y: -5000 };
  expect(bounded(moved, { width: 400, height: 800 }, { width: 960, height: 720 })).toEqual({ scale, ...expected });
});

test('a hair above the whole picture does not count as zoomed', () => {
  expect([1.01, 1.011].map((scale) => isZoomedIn({ ...WHOLE, scale }))).toEqual([false, true]);
});
