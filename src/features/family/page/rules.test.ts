/*
 * Checks the card geometry by plain arithmetic, with nothing drawn. One table pairs windows with
 * the card width they give; the other pairs file counts with the height of a card 328 wide, then
 * hands the thumbnail height on to the frames, as both must agree on the same area.
 */
import { expect, test } from 'vitest';
import { cardDimensions, cardWidthOf, framesOf } from './geometry';

// At 1280 by 800, sixteen steps of 0.95 bring 0.82 of the width under 800 - 329 = 471. At 1280 by
// 200 nothing is left of the height, so only the floor of 280 ends the loop.
test.each([
  [360, 800, false, 328],
  [800, 360, false, 328],
  [800, 1280, true, 480],
  [1280, 800, true, 563.4],
  [1280, 200, true, 274.7],
])('in a window of %i by %i (tablet: %s) a card is %d wide', (width, height, isTablet, expected) => {
  expect(cardWidthOf({ width, height }, isTablet)).toBeCloseTo(expected, 1);
});

// Sixty files take the shape of five: 64 + 0.45 * 328 + 52 + 44 = 307.6.
test.each([
  [1, 428.96],
  [2, 307.6],
  [3, 255.12],
  [4, 399.44],
  [60, 307.6],
])('a card with %i files is %d high, and its thumbnails fill their area without touching', (count, expected) => {
  const { height, thumbnailsHeight } = cardDimensions(328, count, true);
  expect(height).toBeCloseTo(expected);
  const frames = framesOf(count, 328, thumbnailsHeight, false);
  expect(frames).toHaveLength(Math.min(count, 5));
  expect(Math.max(...frames.map(({ left, width }) => left + width))).toBeCloseTo(328);
  expect(Math.max(...frames.map((frame) => frame.top + frame.height))).toBeCloseTo(thumbnailsHeight);
  const covered = frames.reduce((sum, frame) => sum + frame.width * frame.height, 0) / (328 * thumbnailsHeight);
  expect([covered > 0.97, covered <= 1]).toEqual([true, true]);
});
