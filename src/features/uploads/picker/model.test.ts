/*
 * Tests the picker's model by running steps through `advance` from a fresh picker. Pages are
 * written as short strings and the resulting rows are drawn back in a similar notation, so that a
 * case reads as steps in and rows out. Further tests cover which row records survive a mark, when
 * another page is wanted, and how days are titled, also in other time zones.
 */
import { expect, test, vi } from 'vitest';
import {
  advance,
  countsOf,
  getSectionHeader,
  type Picker,
  type Step,
  selectedItems,
  startPicker,
  wantsPage,
} from './model';

const DAY = 86_400_000;
/**
 * Month 5 is June, so this is 10:00 UTC on June 15, 2026. `TODAY` is counted in UTC but the model
 * goes by the local calendar. The two agree from nine hours behind UTC to thirteen ahead.
 */
const NOW = Date.UTC(2026, 5, 15, 10);
const TODAY = Math.floor(NOW / DAY);

/** A letter is a photo of today, the first the newest, and each apostrophe after it one day earlier. */
const page = (names: string, hasMore = true): Step => {
  // Destructuring splits the string into characters: "g'" gives the id 'g' and one apostrophe.
  const assets = names.split(' ').map(([id = '', ...earlier]) => {
    // The character code is taken off in milliseconds: 'a' is 97 before `NOW` and 'b' 98, so 'a'
    // is the newer. "g'" lies a day and 103 milliseconds back.
    const timeStamp = NOW - earlier.length * DAY - id.charCodeAt(0);
    return { id, uri: id, fileName: id, isVideo: id === 'v', timeStamp, modified: timeStamp };
  });
  return { type: 'page', page: { assets, after: names, hasMore } };
};
/**
 * The day is fixed, so this step can mark photos of today but none written with an apostrophe.
 */
const photo = (id: string): Step => ({ type: 'photo', id, day: TODAY });
const today: Step = { type: 'day', day: TODAY };
const change: Step = { type: 'change' };
const after = (...steps: Step[]) => steps.reduce(advance, startPicker());

/** "#" is a title, "*" one whose day is selected, and a capital a selected photo. */
const drawn = ({ rows }: Picker) =>
  rows
    .map(({ renderTitle, selectedAll, files }) => {
      const title = selectedAll ? '*' : '#';
      // The sign for a selected day shows just on rows with a title. Two selected photos below one
      // give '*AB', and a further row of that day has its letters alone.
      return (renderTitle ? title : '') + files.map(({ id, selected }) => (selected ? id.toUpperCase() : id)).join('');
    })
    .join(' ');

// Take the case where a selected day takes in what follows. `today` marks a to d and, as more
// pages exist, keeps selecting. Then e is of the same day and older than d, so it comes in
// selected, in a new row because the first is full. The photo f is a day earlier and stays
// unmarked, which gives '*ABCD E #f'.
test.each<[string, Step[], string]>([
  ['days never share a row', [page("a b c d e f g' h' i'")], '#abcd ef #ghi'],
  ['a page fills up the last row', [page("a g' h' i'"), page("j' k'")], '#a #ghij k'],
  ['and continues a full one without a title', [page('a b c d'), page("e f'")], '#abcd e #f'],
  ['the newest day of a page comes first', [page("a' b c'")], '#b #ac'],
  ['a photo that comes twice is placed once', [page('a b a'), page('b c')], '#abc'],
  ['a day that returns gets another title', [page("a b'"), page('c')], '#a #b #c'],
  ['the last mark selects the day', [page("a b c'"), photo('a'), photo('b')], '*AB #c'],
  ['but not what follows', [page('a b'), photo('a'), photo('b'), page('c')], '#ABc'],
  ['one less lets go of it', [page('a b'), today, photo('b'), page('c')], '#Abc'],
  ['a selected day takes in what follows', [page('a b c d'), today, page("e f'")], '*ABCD E #f'],
  ['the day’s button selects the rest, and then none', [page('a b'), photo('a'), today, today], '#ab'],
  ['what is read anew keeps its marks', [page("a b c'"), photo('b'), change, page("n b c'")], '#nB #c'],
  ['nobody has chosen what has come into a selected day', [page("b c'"), today, change, page("a b c'")], '#aB #c'],
  ['nor what has come in at its end', [page('a', false), today, change, page('a b', false)], '#Ab'],
  [
    'nor what has come in after all others had gone',
    [page("b c'"), today, change, page("c'"), change, page("a c'")],
    '#a #c',
  ],
  [
    'a day that is still being read takes in what follows',
    [page('b c'), today, change, page("a b c d e'")],
    '#aBCD #e',
  ],
])('%s', (_, steps, rows) => {
  expect(drawn(after(...steps))).toBe(rows);
});

test('a mark changes only its own row, and the picked photos come in the order of the list', () => {
  // The rows are a b c d and v f. Marking v touches the second, and marking b afterwards the
  // first.
  const before = after(page('a b c d v f'), photo('v'));
  const { rows } = advance(before, photo('b'));
  // `toBe` compares identity: an equal copy of the second row would fail.
  expect(rows[1]).toBe(before.rows[1]);
  expect(selectedItems(rows).map(({ id }) => id)).toEqual(['b', 'v']);
  expect(countsOf(rows)).toEqual({ photosCount: 5, videosCount: 1, selectedCount: 2 });
});

// The first page turns an empty list into one row, which clears `isNearEnd`, so 'not before' wants
// nothing. A repeated page adds no row and leaves the flag on. With "b c'" the last day changes,
// which ends the selecting, and the new row clears the flag.
test.each<[string, Step[], boolean]>([
  ['when the end comes near', [page('a'), { type: 'nearEnd' }], true],
  ['when a page has brought nothing new', [page('a'), { type: 'nearEnd' }, page('a')], true],
  ['when a list that had an end goes on', [page('a', false), { type: 'nearEnd' }, change, page('a')], true],
  ['for the rest of a selected day', [page('a'), today], true],
  ['until another day begins', [page('a'), today, page("b c'")], false],
  ['not before', [page('a')], false],
  ['not after the last', [page('a', false), { type: 'nearEnd' }], false],
  ['not after a failure', [{ type: 'failure', error: 'No' }, { type: 'nearEnd' }], false],
])('a page is wanted %s', (_, steps, isWanted) => {
  expect(wantsPage(after(...steps))).toBe(isWanted);
});

test('days are named for eight days back, and dated from then on', () => {
  // -1 is tomorrow, which gets the name of its weekday. Eight days back is Sunday, June 7, the
  // last one named, and nine is dated. Passing `NOW` keeps the real clock out.
  const titles = [-1, 0, 1, 8, 9].map((ago) => getSectionHeader(TODAY - ago, NOW));
  expect(titles).toEqual(['Tuesday', 'Today', 'Yesterday', 'Sunday', 'June 6, 2026']);
});

test.each([
  ['Pacific/Auckland', '2026-12-31T22:00:00Z', '2027-01-01T03:00:00Z', '2026-12-31T10:30:00Z'],
  ['America/Los_Angeles', '2026-12-31T20:00:00Z', '2027-01-01T01:00:00Z', '2026-12-31T06:00:00Z'],
])(
  'in %s the photos of this morning are still of today in the afternoon, and those of last night are not',
  (zone, morning, now, lastNight) => {
    // Has to come before the page is placed, because the model asks `Date` for the local offset
    // then. In Auckland the three times are 11:00 and 16:00 on January 1 and 23:30 on December 31.
    // In UTC both photos would be of December 31 and `now` of January 1, so counting days in UTC
    // would fail here.
    vi.stubEnv('TZ', zone);
    const assets = [morning, lastNight].map((time) => {
      const timeStamp = Date.parse(time);
      return { id: time, uri: time, fileName: time, isVideo: false, timeStamp, modified: timeStamp };
    });
    const { rows } = after({ type: 'page', page: { assets, after: '', hasMore: false } });
    expect(rows.map(({ day }) => getSectionHeader(day, Date.parse(now)))).toEqual(['Today', 'Yesterday']);
    vi.unstubAllEnvs();
  },
);
