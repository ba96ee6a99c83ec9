import { expect, test } from 'vitest';
import { CAN_EDIT, CAN_VIEW, FILE_PERMISSION } from '@/config/constants';
import type { PermissionRecord } from '../state/content/records';
import { getAvatarSource } from './avatars';
import { extendUserWithFullName, matchesUser, sortContacts } from './names';
import { getMergedUsers, getPermissionLevel, getSortedUsersInfo } from './permissions';

test.each([
  [{ picture: 'https://a/own.png', email: 'al@example.com' }, 'own.png'],
  [{ user_metadata: { first_name: 'Alpha', last_name: 'Beta' }, givenName: 'Zed' }, 'ab.png'],
  [{ familyName: 'Berg', email: 'al@example.com' }, 'be.png'],
  [{ email: 'Al@example.com' }, 'al.png'],
  [{ email: 'a1@example.com' }, 'default.png'],
  [{ user_metadata: { first_name: 'Émile', last_name: 'Beta' } }, 'default.png'],
  [{}, undefined],
])('the picture of %j', (person, file) => {
  expect(getAvatarSource(person)?.split('/').at(-1)).toBe(file);
});

test.each([
  [{ email: 'Ann@example.com' }, { email: 'ann@EXAMPLE.com' }, true],
  [{ user_id: '1', email: 'old@example.com' }, { user_id: '1' }, true],
  [{ user_id: '', email: '' }, { user_id: '', email: '' }, false],
  [{}, undefined, false],
])('%j and %j are one person: %s', (one, other, isSame) => {
  expect(matchesUser(one)(other)).toBe(isSame);
});

test('contacts go by name, then by address, the nameless last, and the given list stays as it is', () => {
  const given = Object.freeze([
    { email: 'a@x.se', userFullName: '' },
    { email: 'z@x.se', userFullName: 'Bo' },
    { email: 'y@x.se', userFullName: 'Bo' },
    extendUserWithFullName(Object.freeze({ email: 'x@x.se', user_metadata: { last_name: 'alm' } })),
  ]);
  expect(sortContacts(given).map(({ email }) => email[0])).toEqual(['x', 'y', 'z', 'a']);
});

test('the holders of permissions are people with an address, in the order of their standing', () => {
  const ids = ['invited', 'other', 'member', 'self', 'owner', 'unlisted'];
  const users = ids.map((id, at) => ({
    user_id: id,
    email: id === 'unlisted' ? undefined : `${id}@example.com`,
    isPreUser: id === 'invited',
    user_metadata: { first_name: 'ABCDEF'[at] },
  }));
  const permissions = [...ids, 'link'].map(
    (id): PermissionRecord => ({
      id: `of-${id}`,
      entity: { id, type: id === 'link' ? 'cloudShare' : 'user' },
      value: FILE_PERMISSION.OWNER,
      creatorEntity: id === 'owner' ? undefined : { id: 'owner', type: 'user' },
    }),
  );
  const holders = getMergedUsers(permissions, users, [{ email: 'MEMBER@example.com' }]);
  const order = (selfId?: string) => getSortedUsersInfo(holders, selfId).map(({ user_id }) => user_id);
  expect(order('self')).toEqual(['owner', 'self', 'member', 'other', 'invited']);
  expect(order()).toEqual(['owner', 'member', 'other', 'self', 'invited']);
  expect([FILE_PERMISSION.OWNER, CAN_EDIT, CAN_VIEW, FILE_PERMISSION.ONGOING].map(getPermissionLevel)).toEqual([
    3, 2, 1, 0,
  ]);
});
