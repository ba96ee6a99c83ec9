import storage from 'expo-sqlite/kv-store';
import { Platform } from 'react-native';
import library from '../../node_modules/expo-media-library/src/ExpoMediaLibraryNext';
import { addBox, controls, startEngine } from '../engine';
import { putItem } from '../items';

const isIOS = Platform.OS === 'ios';
const inFolder = isIOS ? 'Acme Camera Roll Backup' : 'Acme One Camera Backup';
const TOP = '/storage/emulated/0';

beforeEach(async () => {
  library.assets.length = 0;
  library.getPermissionsAsync.mockResolvedValue({ granted: true, accessPrivileges: 'all' });
  for (const key of await storage.getAllKeys()) await storage.removeItem(key);
});

const namesIn = async (box, folder = inFolder) => (await box.files(folder)).map(({ name }) => name).sort();

test('what cannot be read is left, and all else arrives', async () => {
  const box = await addBox();
  putItem({ name: 'A.HEIC', motion: 'It moves' });
  putItem({ name: 'B.MOV', edits: 'shorter' });
  const away = putItem({ name: 'C.HEIC', isInCloud: true });
  const { backUp, transfers } = startEngine(box);
  expect(await backUp()).toMatchObject({ ImagesLeft: 1, VideosLeft: 0 });
  const arrived = isIOS ? ['A.HEIC', 'A.MOV', 'B.MOV'] : ['A.HEIC', 'B.MOV'];
  expect(await namesIn(box)).toEqual(arrived);

  away.isInCloud = false;
  transfers.restartCameraRollBackup();
  expect(await backUp()).toMatchObject({ ImagesLeft: 0 });
  expect(await namesIn(box)).toEqual([...arrived, 'C.HEIC']);
});

(isIOS ? test.skip : test)('of the folders of Android only the chosen ones go, also the top of a storage', async () => {
  const box = await addBox();
  putItem({ name: 'shot.png', folder: '' });
  putItem({ name: 'camera.jpg' });
  putItem({ name: 'meme.jpg', folder: 'Pictures/Memes' });
  const hidden = putItem({ name: 'hidden.jpg', folder: 'Pictures/Odd', isInCloud: true });

  const { backUp, transfers } = startEngine(box);
  expect(await transfers.getAutoBackupFolders()).toEqual([
    [
      'storage1',
      [
        { path: `${TOP}/Pictures/Memes`, title: 'Memes' },
        { path: TOP, title: 'storage1' },
      ],
    ],
  ]);
  expect(await backUp()).toMatchObject({ ImagesLeft: 1 });
  expect(await namesIn(box)).toEqual(['camera.jpg']);

  // Now its folder cannot even be searched.
  const search = library.Query.prototype.album;
  jest.spyOn(library.Query.prototype, 'album').mockImplementation(function (album) {
    if (album.id === hidden.album) this.exeForMetadata = () => Promise.reject(new Error('No cursor'));
    return search.call(this, album);
  });
  expect(await startEngine(box).backUp([TOP])).toMatchObject({ ImagesLeft: 1 });
  expect(await namesIn(box)).toEqual(['camera.jpg', 'shot.png']);
});

(isIOS ? test : test.skip)(
  'an iPhone with another name finds its photos in the folder beside its own, and in no other',
  async () => {
    const box = await addBox();
    putItem({ name: 'A.HEIC', motion: 'It moves' });
    putItem({ name: 'B.MOV' });
    await startEngine(box, 'iPhone').backUp();
    const elsewhere = putItem({ name: 'C.HEIC' });
    await startEngine(box, 'iPhone').upload([elsewhere]);

    for (const key of await storage.getAllKeys()) await storage.removeItem(key);
    expect(await startEngine(box, 'Ada’s iPhone').backUp()).toMatchObject({ ImagesLeft: 0, VideosLeft: 0 });
    expect(await namesIn(box, "Ada's iPhone Camera Roll Backup")).toEqual(['C.HEIC']);
  },
);
