/*
 * Checks the list rules on lists written as short strings. `list` parses such a string, the rule
 * under test runs on the result, and `written` or a plain join of ids makes a string of it again,
 * so one comparison covers which items are left and in what order. The last table compares the
 * word for what a screen shows instead.
 */
import { describe, expect, test } from 'vitest';
import { type Ask, allPlaced, goneWith, joined, type Listed, placed, shownOf } from './rules';

type Letter = { readonly id: string; readonly from?: string };

/** "a b c >2" is a list of three with more behind the token "2"; "a b c" has ended. */
function list(text: string, from?: string): Listed<Letter> {
  const words = text.split(' ').filter(Boolean);
  const token = words.find((word) => word.startsWith('>'));
  // Without a token word the token is '' and not undefined, because only '' marks a list as ended.
  return {
    items: words.filter((word) => word !== token).map((id) => (from ? { id, from } : { id })),
    pageToken: token?.slice(1) ?? '',
  };
}

/**
 * A token of '', null or undefined leaves no trace here, so these cases look alike in the result.
 */
const written = ({ items, pageToken }: Listed<Letter>) =>
  [...items.map(({ id }) => id), ...(pageToken ? [`>${pageToken}`] : [])].join(' ');

describe('a page joins what is loaded', () => {
  const further = { pageToken: '2' };
  // In "f a b >3" over a to g, the balance of shared against lacking items peaks at b with 2 and
  // is back at only 0 by f. So the page reaches down to b, and c d e g stay below it with the old
  // token.
  test.each<[what: string, held: string | undefined, page: string, ask: Ask, becomes: string]>([
    ['the first page', undefined, 'a b >2', {}, 'a b >2'],
    ['an empty first page', undefined, '', {}, ''],
    ['a further page', 'a b >2', 'c d >4', further, 'a b c d >4'],
    ['the last page', 'a b >2', 'c', further, 'a b c'],
    ['a page that repeats an item', 'a b >2', 'b c >4', further, 'a b c >4'],
    ['a page of the list as it was before', 'x y >9', 'c d >4', further, 'x y >9'],
    ['a refresh without news', 'a b c d >4', 'a b >2', {}, 'a b c d >4'],
    ['a refresh of a list that has ended', 'a b c d', 'a b >2', {}, 'a b c d'],
    ['a refresh that is all there is', 'a b c d >4', 'a b', {}, 'a b'],
    ['a refresh with new items', 'a b c d >4', 'x a b >3', {}, 'x a b c d >4'],
    ['a refresh without one that is gone', 'a b c d e >5', 'a c d >3', {}, 'a c d e >5'],
    ['a refresh without the last of the page', 'a b c d e >5', 'a b d >3', {}, 'a b d e >5'],
    ['an item that came up from far below', 'a b c d e f g >7', 'f a b >3', {}, 'f a b c d e g >7'],
    ['pages that no longer meet', 'a b c d >4', 'w x y >3', {}, 'w x y >3'],
    ['pages that meet only in an item that came up', 'a b c d e f >6', 'x y f >3', {}, 'x y f >3'],
    ['another order', 'a b c d >4', 'd c >2', { isAnew: true }, 'd c >2'],
    ['all that was loaded, read again', 'a b c d >4', 'a c d e >5', { reach: 4 }, 'a c d e >5'],
    ['the same without the last item', 'a b c d >4', 'a b c e >5', { reach: 4 }, 'a b c e >5'],
    ['the same with a new item', 'a b c d >4', 'a b x c >3', { reach: 4 }, 'a b x c d >4'],
  ])('%s', (_, held, page, ask, becomes) => {
    expect(written(joined(held === undefined ? undefined : list(held), list(page), ask))).toBe(becomes);
  });

  // The token is overwritten after the spread. With the '' that `list` gives, c and d would stay.
  test.each([null, undefined])('a list of which nobody knows how it goes on (%s) starts anew', (pageToken) => {
    expect(written(joined({ ...list('a b c d'), pageToken }, list('a b >2'), {}))).toBe('a b >2');
  });

  test('the latest record of an item wins, and keeps its place', () => {
    // The empty ask goes through a refresh and the other through `continued`, as its token matches
    // the held ">2". The refresh drops a, but both must take b and d from the page and leave c as
    // it was.
    for (const ask of [{}, further]) {
      const { items } = joined(list('a b c >2', 'old'), list('b d >3', 'new'), ask);
      expect(items.filter(({ from }) => from === 'new').map(({ id }) => id)).toEqual(['b', 'd']);
      expect(items.find(({ id }) => id === 'c')).toEqual({ id: 'c', from: 'old' });
    }
  });
});

// "a c >2" reaches down to c, so b is gone, while d lies below and nothing is known of it.
test.each<[what: string, page: string, ask: Ask, gone: string]>([
  ['a refresh without one of them', 'a c >2', {}, 'b'],
  ['a refresh that is all there is', 'b', {}, 'a c d'],
  ['a refresh that does not meet the list', 'x y >2', {}, ''],
  ['a refresh that reaches as far as the list', 'a c x y >5', { reach: 4 }, 'b d'],
  ['the last page', 'e', { pageToken: '4' }, ''],
  ['another order', 'd c >2', { isAnew: true }, ''],
])('what is gone from a b c d after %s', (_, page, ask, gone) => {
  expect(written({ items: goneWith(list('a b c d >4'), list(page), ask) })).toBe(gone);
});

// An open end turns away a record that would land there, as its page will bring it. The known d is
// taken out first, then fits between b and f, so open ends don't matter to it.
test.each<[record: string, open: object, becomes: string]>([
  ['c', {}, 'b c d f'],
  ['a', {}, 'a b d f'],
  ['g', {}, 'b d f g'],
  ['g', { below: true }, 'b d f'],
  ['a', { above: true }, 'b d f'],
  ['c', { above: true, below: true }, 'b c d f'],
  ['d', { above: true, below: true }, 'b d f'],
])('the new record %s in a list that is open %o', (id, open, becomes) => {
  const items = placed(list('b d f').items, { id }, (a, b) => a.id < b.id, open);
  expect(items.map((item) => item.id).join(' ')).toBe(becomes);
});

test('of a batch each record takes its own place, and the last one told of an item counts', () => {
  // The second c replaces the first, and h is left out because it would land at the open lower
  // end.
  const records = ['h', 'a', 'e', 'd', 'c', 'c'].map((id, at) => ({ id, from: `${at}` }));
  const items = allPlaced<Letter>(list('b d f').items, records, (a, b) => a.id < b.id, { below: true });
  expect(items.map(({ id, from = '' }) => id + from).join(' ')).toBe('a1 b c5 d3 e2 f');
});

// An ended empty list shows "nothing", but an empty one with a token is still loading.
test.each([
  [undefined, false, 'loading'],
  [undefined, true, 'failure'],
  ['', false, 'nothing'],
  ['', true, 'failure'],
  ['>2', false, 'loading'],
  ['a', true, 'items'],
] as const)('the list %j shows, after a failure: %s', (held, hasFailed, expected) => {
  expect(shownOf(held === undefined ? {} : list(held), hasFailed)).toBe(expected);
});
