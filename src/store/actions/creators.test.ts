/*
 * Checks that two creators build records of an exact shape.
 */
import { expect, test } from 'vitest';
import { actions } from '.';

const { albums, notifications } = actions;

test.each([
  ['an album that has gone', albums.onUnavailable('a'), { type: 'ALBUMS_UNAVAILABLE', payload: 'a' }],
  [
    'the stored notifications of an owner',
    notifications.onDataAsyncReceived([], true),
    { type: 'NOTIFICATIONS_LISTED', payload: [], meta: { isOwner: true } },
  ],
])('the record of %s has its old form', (_, record, form) => {
  // Strict equality also rejects a leftover `meta: undefined` on the first record, which `toEqual`
  // would let pass.
  expect(record).toStrictEqual(form);
});
