/*
 * Pins the end of the following month for a leap February, an ordinary month and the turn of a
 * year.
 */
import { expect, test } from 'vitest';
import { topDateOfNextMonth } from './timeline';

test.each([
  [new Date(2024, 0, 31), '2024-02-29T23:59:59.999'],
  [new Date(2024, 10, 30), '2024-12-31T23:59:59.999'],
  [new Date(2024, 11, 15), '2025-01-31T23:59:59.999'],
])('on %s the timeline begins at %s', (now, expected) => {
  expect(topDateOfNextMonth(now)).toBe(expected);
});
