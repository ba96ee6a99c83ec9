import { List, Map } from 'immutable';
import { expect, test } from 'vitest';
import { reduce } from '@/app/testing/reduce';
import { showLanguage } from '@/i18n/currentLanguage';
import { request } from '@/store/actions/app/requests';
import { settingsActions } from '@/store/actions/app/settings';
import { onLoadedState } from '@/store/rootReducer';
import { bindScenes } from '@/store/scenes';
import { getDeviceServiceCredentials, getGroupsPageProps } from '@/store/selectors';
import { initialState } from '@/store/state';
import type { DeviceUser } from '@/store/state/app/users';
import type { DeviceRecord } from '@/store/state/box/devices';
import type { FileRecord } from '@/store/state/content/records';
import { getDevicePageProps } from '../device/selectors';
import { getFileExplorerProps, getFileInfoDetails, getFilesAndFolders } from './selectors';

const file = (id: string, mimeType: string, more: Partial<FileRecord> = {}): FileRecord => ({
  id,
  name: id,
  mimeType,
  mTime: '2019-05-14T10:00:00Z',
  ...more,
});

const files = [
  file('Trips', 'application/x.hv.dir'),
  file('photo', 'image/jpeg', { image: {} }),
  file('scan', 'application/pdf', { image: {} }),
  file('film', 'video/mp4', { video: { duration: 12.5 } }),
  file('note', 'text/plain', { mTime: undefined }),
];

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
    files: Map(files.map((record) => [record.id, record])),
    folders: Map([['root', List(files.map(({ id }) => id))]]),
    network: { ...network, urlType: 'portForwardURL' },
    session: { ...session, devices: [box], currentDeviceID: 'b' },
    settings: { ...settings, deviceUsers: { ...settings.deviceUsers, deviceUsers: [owner] } },
  }),
);

test('a row tells the place of its file in the viewer, which shows photos and videos only', () => {
  expect(getFilesAndFolders(state)).toMatchObject([
    { id: 'Trips', isFolder: true, fileIdx: undefined, source: null },
    { id: 'photo', fileIdx: 0, source: { uri: expect.stringContaining('https://relay') } },
    { id: 'scan', fileIdx: undefined, source: { uri: expect.any(String) } },
    { id: 'film', fileIdx: 1, duration: 12.5 },
    { id: 'note', fileIdx: undefined, formattedDate: '' },
  ]);
  expect(getFilesAndFolders({ ...state, history: List(['root', 'Trips']) })).toBeNull();
});

test('the dates of the rows and the way to the box are in the language of the app', async () => {
  const words = (language: string) => {
    const { connectionType, filesAndFolders } = getFileExplorerProps({ ...state, language });
    return [connectionType, filesAndFolders?.[0]?.formattedDate];
  };
  expect(words('en')).toEqual(['Direct', 'May 2019']);
  await showLanguage('de');
  expect(words('de')).toEqual(['Direkt', 'Mai 2019']);
  await showLanguage('en');
});

test('the information of an item prefers the date of its taking, and leaves out what is not known', () => {
  const image = { date: '2011-06-15T12:00:00Z', width: 300, height: 400 };
  expect(getFileInfoDetails(file('photo', 'image/jpeg', { image, size: 1_500_000 }))).toEqual({
    cTime: expect.stringContaining('2011'),
    mTime: expect.stringContaining('2019'),
    description: null,
    dimensions: '400x300',
    name: 'photo',
    size: '1.50 MB',
    tags: [],
  });
  expect(getFileInfoDetails({ id: 'bare' })).toMatchObject({ cTime: null, dimensions: null, size: null });
});

const records = { getDevicePageProps, getDeviceServiceCredentials, getFileExplorerProps, getGroupsPageProps };

test.each(Object.entries(records))('%s gives the same record until something of it has changed', (_, select) => {
  const before = select(state);
  const inBackground = reduce(state, settingsActions.onAppStateChange('background'));
  const later = reduce(inBackground, request.onStart({ activity: 'ALBUMS_FETCH', path: 'albums' }));
  expect([later.appState, later.requests.onGoing]).toEqual(['background', { albums: 'ALBUMS_FETCH' }]);
  expect(select(later)).toBe(before);

  const user = { ...session.user, user_id: 'bob' };
  const themeColor = { ...initialState.themeColor, themeColor: 'cyan' } as const;
  expect(select({ ...later, themeColor, session: { ...later.session, user } })).not.toBe(before);
});

test('a screen learns of another scene even while the store stays as it is', () => {
  expect(getFileExplorerProps(state).isFileSliderMounted).toBe(false);
  bindScenes(() => 'fileSlider');
  expect(getFileExplorerProps(state).isFileSliderMounted).toBe(true);
  bindScenes(() => '');
});
