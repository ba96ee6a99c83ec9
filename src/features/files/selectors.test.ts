/*
 * Checks the texts made for an item's information page, and that three selectors keep handing back
 * the identical object while nothing they depend on has changed. The first test needs only plain
 * records; the second starts from one shared state, built by sending a loaded session through the
 * reducer.
 */
import { expect, test } from 'vitest';
import { reduce } from '@/app/testing/reduce';
import { request } from '@/store/actions/app/requests';
import { settingsActions } from '@/store/actions/app/settings';
import { onLoadedState } from '@/store/rootReducer';
import { getDeviceServiceCredentials, getGroupsPageProps } from '@/store/selectors';
import { initialState } from '@/store/state';
import type { DeviceUser } from '@/store/state/app/users';
import type { DeviceRecord } from '@/store/state/box/devices';
import type { FileRecord } from '@/store/state/content/records';
import { getDevicePageProps } from '../device/selectors';
import { getFileInfoDetails } from './selectors';

const file = (id: string, mimeType: string, more: Partial<FileRecord> = {}): FileRecord => ({
  id,
  name: id,
  mimeType,
  mTime: '2019-05-14T10:00:00Z',
  ...more,
});

const box: DeviceRecord = {
  deviceId: 'b',
  name: 'Attic',
  type: 'briskal2',
  attachedStatus: 'APPROVED',
  network: { proxyURL: 'https://relay' },
  storage: { capacity: 4e12, used: 1e12 },
};
const owner: DeviceUser = { userId: 'ada', status: 'APPROVED', email: 'ada@example.com', adminFlag: true };
const { network, settings, session } = initialState;

const state = reduce(
  undefined,
  onLoadedState({
    network: { ...network, urlType: 'portForwardURL' },
    session: { ...session, devices: [box], currentDeviceID: 'b' },
    settings: { ...settings, deviceUsers: { ...settings.deviceUsers, deviceUsers: [owner] } },
  }),
);

test('the information of an item prefers the date of its taking, and leaves out what is not known', () => {
  const image = { date: '2011-06-15T12:00:00Z', width: 300, height: 400 };
  // The date in the picture details comes before the file's own dates, so cTime shows 2011
  // although mTime says 2019. Height is written first: width 300 and height 400 give 400x300.
  expect(getFileInfoDetails(file('photo', 'image/jpeg', { image, size: 1_500_000 }))).toEqual({
    cTime: expect.stringContaining('2011'),
    mTime: expect.stringContaining('2019'),
    description: null,
    dimensions: '400x300',
    name: 'photo',
    size: '1.50 MB',
    tags: [],
  });
  // A date of zeros does not count as valid, so the choice passes over it and falls to cTime, in
  // 2012.
  const unset = { image: { date: '0000:00:00 00:00:00' }, cTime: '2012-06-15T12:00:00Z' };
  expect(getFileInfoDetails(file('unset clock', 'image/jpeg', unset)).cTime).toContain('2012');
  // An id alone is enough to get past the early empty result, and what is unknown then comes as
  // null.
  expect(getFileInfoDetails({ id: 'bare' })).toMatchObject({ cTime: null, dimensions: null, size: null });
});

const records = { getDevicePageProps, getDeviceServiceCredentials, getGroupsPageProps };

test.each(Object.entries(records))('%s gives the same record until something of it has changed', (_, select) => {
  const before = select(state);
  const inBackground = reduce(state, settingsActions.onAppStateChange('background'));
  const later = reduce(inBackground, request.onStart({ activity: 'ALBUMS_FETCH', path: 'albums' }));
  // Proves that both actions did change the state; otherwise the identity check below would pass
  // without showing anything.
  expect([later.appState, later.requests.onGoing]).toEqual(['background', { albums: 'ALBUMS_FETCH' }]);
  expect(select(later)).toBe(before);

  const user = { ...session.user, user_id: 'bob' };
  const themeColor = { ...initialState.themeColor, themeColor: 'cyan' } as const;
  // User and colour change together so that one body serves all three selectors. It does not tell
  // which of the two a selector depends on.
  expect(select({ ...later, themeColor, session: { ...later.session, user } })).not.toBe(before);
});
