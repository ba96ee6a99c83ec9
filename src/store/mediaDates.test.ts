/*
 * Checks how a file's date is chosen, which month it falls in at a given offset, and where files
 * stand in a list sorted by date.
 */
import { expect, test } from 'vitest';
import { getMTGForFile, getValidDate, insertToArray } from './mediaDates';

test.each([
  [{ image: { date: '2024-03-05T10:00:00Z' }, cTime: '2025-01-01T00:00:00Z' }, '2024-03-05T10:00:00Z'],
  [{ video: { date: '2024-03-05T12:00:00.250+02:00' } }, '2024-03-05T10:00:00Z'],
  [{ image: { date: 'never' }, cTime: '2025-01-01T00:00:00Z' }, '2025-01-01T00:00:00Z'],
  [{ image: {} }, undefined],
])('the date of %j is %s', (file, date) => {
  expect(getValidDate(file)).toBe(date);
});

// At +00:45 the moment is already 00:15 on 1 March, at -03:30 still 20:00 on 29 February. The
// bounds are written with Z at either offset.
test.each([
  ['Z', '2024-02-01T00:00:00Z', '2024-02-29T23:59:59Z'],
  ['+00:45', '2024-03-01T00:00:00Z', '2024-03-31T23:59:59Z'],
  ['-03:30', '2024-02-01T00:00:00Z', '2024-02-29T23:59:59Z'],
])('the month of a late evening at %s', (offset, minTime, maxTime) => {
  expect(getMTGForFile({ cTime: '2024-02-29T23:30:00Z' }, offset)).toEqual({ count: 1, minTime, maxTime });
});

test('files stand newest first, by id within a moment, once each, and last without a date', () => {
  const on = (id: string, day: number) => ({ id, cTime: day ? `2024-03-0${day}T10:00:00Z` : undefined });
  // The second a is newer, so it must replace the first and move to the top.
  const files = [on('x', 0), on('c', 2), on('a', 1), on('b', 2), on('a', 3)];
  let list: readonly (typeof files)[number][] | undefined;
  for (const file of files) list = insertToArray(list, file);
  // Inserting one by one and as a batch must give the same order.
  for (const inserted of [list, insertToArray(null, files)])
    expect(inserted?.map(({ id }) => id)).toEqual(['a', 'b', 'c', 'x']);
});
