import { createHash } from 'node:crypto';
import { registerTaskAsync, unregisterTaskAsync } from 'expo-background-task';
import { isLowPowerModeEnabledAsync } from 'expo-battery';
import { File } from 'expo-file-system';
import { Asset } from 'expo-media-library';
import { scheduleNotificationAsync } from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { Platform } from 'react-native';
import blobs from 'react-native-blob-util';
import { uploadCalls } from '@/net/upload';
import { files } from '@/platform/files';
import { photoLibrary } from '@/platform/photo-library';
import { transfers } from '@/platform/transfers';
import { storedBackupOf } from '@/platform/transfers/backup/stored';
import { jobsOf } from '@/platform/transfers/jobs';
import { openSource } from '@/platform/transfers/sources';
import { newStagedPath } from '@/platform/transfers/staging';
import { OnlyInCloud } from '@/platform/transfers/types';
import library from '../../node_modules/expo-media-library/src/ExpoMediaLibraryNext';

const TEXT = 'What the camera saw';
const HASH = createHash('sha256').update(TEXT).digest('hex');
const [[taskName, runInBackground]] = defineTask.mock.calls;

blobs.fs.hash.mockImplementation(async (path) =>
  createHash('sha256')
    .update(await files.read(path))
    .digest('hex'),
);

const box = {
  ...uploadCalls(() => ({ base: 'https://box', token: 'token' })),
  create: jest.fn(async () => 'made'),
  read: async () => ({ size: TEXT.length, hash: HASH }),
  realId: async () => 'top',
  findByName: async () => 'folder',
  list: async () => {},
};

test('time in the background sends what an earlier run has left, and is then given back', async () => {
  const fileUri = newStagedPath('../50% of it.jpg');
  await files.write(fileUri, TEXT);
  const file = { fileId: 'one', fileUri, folderId: 'root' };
  await jobsOf('ada').change('one', () => ({ file, deviceId: 'box', state: 'open', order: [0, 0] }));
  const task = jest.spyOn(File.prototype, 'createUploadTask');
  const heard = jest.fn();
  transfers.on('UploadProgress', heard);

  const done = runInBackground();
  transfers.connect({ userId: 'ada', reach: async () => box, noticeTexts: () => ({}) });
  expect(await done).toBe(1);

  expect(box.create.mock.calls).toMatchObject([[{ name: '_50% of it.jpg', folderId: 'root' }]]);
  expect(task.mock.contexts[0].uri).toBe(files.uri(fileUri));
  expect(task.mock.calls).toMatchObject([
    ['https://box/sdk/v2/files/made/content', { httpMethod: 'PUT', headers: { Authorization: 'Bearer token' } }],
  ]);
  expect(heard.mock.calls).toMatchObject([[{ fileId: 'one', type: 'COMPLETE', remoteFileId: 'made' }]]);
  expect(await files.exists(fileUri)).toBe(false);
  expect(registerTaskAsync).toHaveBeenCalledWith(taskName, { minimumInterval: 15 });
  expect(unregisterTaskAsync).toHaveBeenCalledWith(taskName);
});

test('the backup goes on in the background, unless power is saved or only some photos may be seen', async () => {
  const uri = `${files.directories().documents}/DCIM/IMG_2.jpg`;
  await files.write(uri, TEXT);
  const assets = [{ id: '2', uri, fileName: 'IMG_2.jpg', isVideo: false, timeStamp: 2000, modified: 2000 }];
  const getPhotos = jest.spyOn(photoLibrary, 'getPhotos').mockResolvedValue({ assets, hasMore: false });
  jest.spyOn(photoLibrary, 'getAlbums').mockResolvedValue([]);
  const choices = { isOn: true, destination: { deviceId: 'box', rootId: 'root' }, folders: [], usesCellular: true };
  await storedBackupOf('ada').keepChoices(choices);
  unregisterTaskAsync.mockClear();
  const afterRun = () => runInBackground().then(transfers.getBackupProgress);

  library.getPermissionsAsync.mockResolvedValue({ granted: true, accessPrivileges: 'limited' });
  expect(await afterRun()).toMatchObject({ isCompleted: false });
  expect(getPhotos).not.toHaveBeenCalled();

  library.getPermissionsAsync.mockResolvedValue({ granted: true, accessPrivileges: 'all' });
  isLowPowerModeEnabledAsync.mockResolvedValue(true);
  expect(await afterRun()).toMatchObject({ isLowPowerMode: true, isCompleted: false, ImagesLeft: 1 });

  isLowPowerModeEnabledAsync.mockResolvedValue(false);
  expect(await afterRun()).toMatchObject({ isCompleted: true, ImagesLeft: 0, ThumbnailFileId: 'made' });
  expect(box.create).toHaveBeenLastCalledWith(expect.objectContaining({ name: 'IMG_2.jpg', folderId: 'folder' }));
  expect(unregisterTaskAsync).not.toHaveBeenCalled();
  transfers.logout();
});

test('an item of the library is opened as its original, unless that lies only in the cloud', async () => {
  const path = `${files.directories().documents}/DCIM/FullSizeRender.mov`;
  await files.write(path, TEXT);
  const getUri = jest.fn(async () => `${files.uri(path)}#fragment`);
  const facts = {
    getFilename: async () => 'IMG_1.MOV',
    getCreationTime: async () => 1000,
    getIsInCloud: async () => true,
  };
  Object.assign(Asset.prototype, { getUri, ...facts });

  const source = await openSource('ph://1');
  expect(source).toMatchObject({ name: 'IMG_1.MOV', takenAt: 1000, size: TEXT.length });
  expect(await source.hash()).toBe(HASH);

  getUri.mockRejectedValue(new Error('No file'));
  await expect(openSource('ph://1')).rejects.toThrow(Platform.OS === 'ios' ? OnlyInCloud : 'No file');
});

test('a notice is shown with its values filled in', async () => {
  const shown = new Promise((resolve) =>
    scheduleNotificationAsync.mockImplementation(async (notice) => resolve(notice)),
  );
  transfers.scheduleLocalNotification('Found {{productName}}', 'Come back', { productName: 'Ulo' }, 400);
  expect(await shown).toEqual({ identifier: '400', content: { title: 'Found Ulo', body: 'Come back' }, trigger: null });
});
