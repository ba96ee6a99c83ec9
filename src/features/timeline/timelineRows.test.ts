/*
 * Checks how a list of files, taken in the order given, becomes month titles and rows of files,
 * and which row records survive when the list grows. Both tests use two columns.
 */
import { expect, test } from 'vitest';
import type { FileRecord } from '@/store/state/content/records';
import { keepRows, timelineRows } from './timelineRows';

const photo = (id: string, date?: string, cTime?: string) =>
  ({ id, name: id, mimeType: 'image/jpeg', cTime, image: { date } }) as FileRecord;

test('each month has a title and rows of its own; a file is dated by when it was taken, else by when it came', () => {
  const files = [
    photo('a', '2026-12-24T18:00:00Z', '2027-01-02T00:00:00Z'),
    photo('b', 'not a date', '2026-12-03T00:00:00Z'),
    photo('c', '2026-12-01T00:00:00Z'),
    photo('d', '2026-11-30T23:59:59Z'),
    photo('e'),
  ];
  // The third December file starts a second row, as two fill the first; 'e' has no date at all and
  // so falls under the empty month.
  const rows = timelineRows(files, 2).map((row) => (row.kind === 'month' ? row.month : row.files.map(({ id }) => id)));
  expect(rows).toEqual(['2026-12', ['a', 'b'], ['c'], '2026-11', ['d'], '', ['e']]);
});

test('when older files come, the rows that they leave as they were stay the same records', () => {
  const files = ['a', 'b', 'c'].map((id) => photo(id, '2026-12-01T00:00:00Z'));
  const before = timelineRows(files, 2);
  const longer = timelineRows([...files, photo('d', '2026-12-01T00:00:00Z')], 2);
  const rows = keepRows(longer, before);
  expect(rows).toEqual(longer);
  // The last row goes from one file to two, so it is a new record.
  expect(rows.map((row, index) => row === before[index])).toEqual([true, true, false]);
});
