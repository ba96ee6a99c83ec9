/*
 * Checks the rules by which single photos and whole months enter and leave a selection, and the
 * wording of the question before a deletion. Short strings of ids stand for lists of files,
 * grouped into months by the same function the app uses. Each step returns a new selection that is
 * passed on to the next.
 */
import { expect, test } from 'vitest';
import { deletePhotosWording } from '@/features/files/explorer/confirmations';
import { t } from '@/i18n/t';
import type { FileRecord } from '@/store/state/content/records';
import {
  followList,
  isMonthSelected,
  monthsOf,
  NO_SELECTION,
  type Selection,
  toggleItem,
  toggleMonth,
} from './selection';

const [MAY, APRIL] = ['2026-05', '2026-04'];

/** Those whose id begins with "m" are of May, the others of April. */
const file = (id: string): FileRecord => ({
  id,
  name: id,
  mimeType: 'image/jpeg',
  image: { date: `${id.startsWith('m') ? MAY : APRIL}-10T10:00:00Z` },
});
/**
 * Returns the months and the removed ids in the order followList takes them, so the result can be
 * spread into its call. The filter makes an empty string an empty list and not one nameless file.
 */
const list = (ids: string, removed: string[] = []) =>
  [monthsOf(ids.split(' ').filter(Boolean).map(file), new Set(removed)), new Set(removed)] as const;
/**
 * Ids come in the order they were selected, followed by the months taken whole: "m2 m1" means m2
 * was first.
 */
const told = ({ files, wholeMonths }: Selection) => [[...files.keys()].join(' '), ...wholeMonths];

test('a month is selected when all its files are, one by one or at once, and whole only by its link', () => {
  const [months] = list('m1 m2 a1 a2');
  const one = toggleItem(NO_SELECTION, months, file('m2'));
  const both = toggleItem(one, months, file('m1'));
  expect([one, both].map((selection) => isMonthSelected(selection, months, MAY))).toEqual([false, true]);
  expect([told(one), told(both)]).toEqual([['m2'], ['m2 m1']]);
  expect(told(toggleMonth(one, months, MAY))).toEqual(['m2 m1', MAY]);
  expect(told(toggleMonth(both, months, MAY))).toEqual(['']);
  expect(told(toggleItem(toggleMonth(both, months, APRIL), months, file('m1')))).toEqual(['m2 a1 a2', APRIL]);
});

test('later pages join a whole month only, also after a jump has emptied the list', () => {
  const [months] = list('m2 m3 a1 a2');
  const chosen = toggleItem(toggleMonth(NO_SELECTION, months, MAY), months, file('a1'));
  const jumped = followList(chosen, ...list(''));
  // m1 joins May, which was taken whole, and comes last because it is new. a2 and a3 stay out, as
  // only a1 of April was picked.
  expect(told(followList(jumped, ...list('m1 m2 m3 a1 a2 a3')))).toEqual(['m2 m3 a1 m1', MAY]);
});

test('a month is deselected as a whole, though a jump has left only a part of it in the list', () => {
  const [months] = list('m1 m2 m3 a1');
  const chosen = toggleItem(toggleMonth(NO_SELECTION, months, MAY), months, file('a1'));
  const [part, removed] = list('m1 m2');
  // m3 is no longer in the list but still selected, and it must go along with m1 and m2.
  expect(told(toggleMonth(followList(chosen, part, removed), part, MAY))).toEqual(['a1']);
});

test('deleted files leave the selection, and cannot enter it', () => {
  const [months, removed] = list('m1 m2 a1', ['m1', 'a1']);
  expect(told(toggleMonth(NO_SELECTION, months, MAY))).toEqual(['m2', MAY]);
  // The only file of April is deleted, so nothing changes and the very same object comes back.
  expect(toggleMonth(NO_SELECTION, months, APRIL)).toBe(NO_SELECTION);
  const all = [MAY, APRIL].reduce((before, month) => toggleMonth(before, list('m1 m2 a1')[0], month), NO_SELECTION);
  expect(told(followList(all, months, removed))).toEqual(['m2', MAY]);
});

// One shared file among several is enough for the warning, and its plural follows the number of
// files selected, not of those shared.
test.each([
  [[{}], 'Delete 1 item?'],
  [[{}, {}, {}], 'Delete 3 items?'],
  [[{ privatelyShared: true }], t('delete-shared-file-alert-title')],
  [[{}, { publiclyShared: true }], t('delete-shared-files-alert-title')],
])('deleting %j asks "%s"', (files, title) => {
  expect(deletePhotosWording(files).title).toBe(title);
});
