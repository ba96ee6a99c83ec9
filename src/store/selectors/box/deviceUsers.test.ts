/*
 * Runs the selectors for the people of a box against small states built by hand. `user` makes an
 * approved person with an email address, and `withUsers` puts such people into a state whose only
 * box is the current one. Each test then changes just the fields that decide its case: pictures,
 * list membership and order, names by language, the ids of an applicant, and a box with incomplete
 * storage data.
 */
import { expect, test } from 'vitest';
import { initialState, type RootState } from '../../state';
import type { DeviceUser } from '../../state/app/users';
import type { DeviceRecord, DeviceStorage } from '../../state/box/devices';
import * as select from './deviceUsers';

/**
 * `more` is spread last, so a test can override a default, even with undefined, as it does to take
 * away the email address.
 */
const user = (userId: string, more: Partial<DeviceUser> = {}): DeviceUser => ({
  userId,
  status: 'APPROVED',
  email: `${userId}@example.com`,
  nickname: userId,
  ...more,
});

interface Setting {
  readonly storage?: DeviceStorage;
  readonly language?: string;
}

function withUsers(deviceUsers: readonly DeviceUser[], setting: Setting = {}): RootState {
  // The spread lets a `storage` that is given as undefined replace the default, which a default in
  // the destructuring would not. The last test needs this for a box without storage data.
  const { storage, language } = { storage: { capacity: 200 }, language: 'en', ...setting };
  return {
    ...initialState,
    language,
    session: { ...initialState.session, currentDeviceID: 'b', devices: [{ deviceId: 'b', storage } as DeviceRecord] },
    settings: { ...initialState.settings, deviceUsers: { ...initialState.settings.deviceUsers, deviceUsers } },
  };
}

test('everybody shows the picture of their own choice, and the store keeps what it had', () => {
  // Frozen records make a selector that writes into the store's own objects throw, since modules
  // run in strict mode.
  const ada = Object.freeze(user('ada', { user_metadata: { profile_picture_data: 'data:own' }, profile_image: 'old' }));
  const bob = Object.freeze(user('bob', { picture: 'bob.png' }));
  const pictures = select
    .getUsersWithProperProfilePicture(withUsers([ada, bob, user('eve')]))
    .map(({ profile_image }) => profile_image);
  expect(pictures).toEqual(['data:own', 'bob.png', undefined]);
  expect([ada.profile_image, bob.profile_image]).toEqual(['old', undefined]);
});

test('those who have joined are listed behind the owner, with their share of the space', () => {
  const state = withUsers([
    user('a', { storageUsed: 25 }),
    user('owner', { adminFlag: true }),
    user('waiting', { status: 'PENDING_APPROVAL' }),
    user('b'),
    user('nobody', { email: undefined }),
  ]);
  // `toMatchObject` also compares the length, so the person who waits and the one without an email
  // address must be absent. With a capacity of 200, the 25 bytes used make 12.5 percent.
  expect(select.getDeviceUsersSorted(state)).toMatchObject([
    { userId: 'owner', storageUsedString: '0 B', storageUsedPercent: '0' },
    { userId: 'a', storageUsedString: '25 B', storageUsedPercent: '12.5' },
    { userId: 'b' },
  ]);
  expect(select.getDeviceOwner(state)?.userId).toBe('owner');
});

test.each<[what: string, language: string, Partial<DeviceUser>, expected: string]>([
  ['both names', 'en', { user_metadata: { first_name: 'Ada', last_name: 'Byron' } }, 'Ada Byron'],
  ['both names in Japanese', 'ja', { user_metadata: { first_name: 'Ada', last_name: 'Byron' } }, 'Byron Ada'],
  [
    'three words in Japanese',
    'ja',
    { user_metadata: { first_name: 'Ada', last_name: 'King Byron' } },
    'Ada King Byron',
  ],
  ['the first name alone', 'ja', { user_metadata: { first_name: 'Ada' } }, 'Ada'],
  ['the last name alone', 'en', { user_metadata: { last_name: 'Byron' } }, 'ada'],
  ['no account data', 'en', {}, 'ada'],
])('a person with %s', (_, language, names, expected) => {
  const state = withUsers([user('ada', names)], { language });
  expect(select.getDeviceUsersSorted(state)[0]?.fullName).toBe(expected);
});

test('somebody who waits for the owner comes with the ids that the answer needs', () => {
  // `requestId` is no field of `DeviceUser`, so it is added outside the helper.
  const applicant = { ...user('new', { status: 'PENDING_APPROVAL', user_metadata: {} }), requestId: 'r1' };
  expect(select.getDeviceUsersInPending(withUsers([applicant, user('a')]))).toMatchObject([
    { fullName: 'new', requestorId: 'new', approveId: 'r1' },
  ]);
});

// An empty storage record is enough for the list of those who have joined, while the list of
// applicants also needs a capacity.
test.each<[what: string, storage: DeviceStorage | undefined, joined: number, waiting: number]>([
  ['has told of no storage', undefined, 0, 0],
  ['has not told how large it is', {}, 1, 0],
])('the lists of a box that %s', (_, storage, joined, waiting) => {
  const state = withUsers([user('a'), user('new', { status: 'PENDING_APPROVAL', user_metadata: {} })], { storage });
  expect(select.getDeviceUsersSorted(state)).toHaveLength(joined);
  expect(select.getDeviceUsersInPending(state)).toHaveLength(waiting);
});
