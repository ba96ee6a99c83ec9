/*
 * Feeds awkward ids, query fields and addresses to pure functions and compares the exact strings
 * or answers, so the tests share no state and may run in any order.
 */
import { expect, test } from 'vitest';
import { encodeId, encodeUserId, isUnder, toQueryString, url } from './urls';

test.each([
  ['../device?', '..%2Fdevice%3F'],
  ['a\\b#c&d', 'a%5Cb%23c%26d'],
  ['a b\r\nHost: x\u0000', 'a%20b%0D%0AHost:%20x%00'],
  ['auth0|5c%7C', 'auth0|5c%7C'],
  ['...', '...'],
])('the id %j stays one piece of an address', (id, encoded) => {
  expect(url`${'https://box/one'}/files/${id}/content`).toBe(`https://box/one/files/${encoded}/content`);
  // The text before this id is not empty, so even the value at index 0 is encoded and not taken
  // for a base.
  expect(url`/files/${id}`).toBe(`/files/${encoded}`);
});

test.each([
  ['auth0|5c', 'auth0%7C5c'],
  ['auth0%7C5c', 'auth0%7C5c'],
  ['a%b/c@d', 'a%25b%2Fc%40d'],
])('the account id %j is one URI component', (id, encoded) => expect(encodeUserId(id)).toBe(encoded));

// URL parsers read %2e as a dot, so as path pieces these would climb or vanish.
test.each(['.', '..', '%2e', '.%2E', '%2e%2e'])('the id %j is refused', (id) => {
  expect(() => encodeId(id)).toThrow('Invalid Url');
});

test('without a base address, the first id does not take its place', () => {
  expect(url`${''}${'a/b'}`).toBe('a%2Fb');
});

test('a query leaves out only what has no value', () => {
  const query = toQueryString({ pretty: false, limit: 0, name: '', gone: undefined, none: null, fields: ['a', 'b c'] });
  expect(query).toBe('pretty=false&limit=0&name=&fields=a%2Cb%20c');
});

test('an address lies under a base only by whole pieces', () => {
  // What follows the base is "/sdk", "?a" and "0/sdk"; the last goes on with the same piece.
  const addresses = ['https://relay/box1/sdk', 'https://relay/box1?a', 'https://relay/box10/sdk'];
  expect(addresses.map((address) => isUnder(address, 'https://relay/box1'))).toEqual([true, true, false]);
});
