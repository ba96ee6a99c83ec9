import picker from 'expo-image-picker/src/ExponentImagePicker';
import { Platform } from 'react-native';
import { bringBackPhoto, takePhoto } from '@/platform/camera';
import { files } from '@/platform/files';
import { permissions } from '@/platform/permissions';
import { photoLibrary } from '@/platform/photo-library';
import { findMissing } from '@/platform/transfers/backup/library';
import library from '../../node_modules/expo-media-library/src/ExpoMediaLibraryNext';

const asset = (id, album, changes) => ({
  id,
  album,
  filename: `${id}.jpg`,
  uri: `file:///storage/My%20photos/${id}.jpg`,
  mediaType: 'image',
  creationTime: 2000,
  modificationTime: 3000,
  ...changes,
});

beforeAll(() => {
  const many = Array.from({ length: 37 }, (_, at) => asset(`p${at}`, 'camera'));
  library.assets.push(asset('film', 'saved', { mediaType: 'video', creationTime: null }), ...many);
  library.assets.push(asset('song', 'music', { mediaType: 'audio' }));
});

test('photos and videos come page by page, and one without a time of taking has that of its change', async () => {
  const first = await photoLibrary.getPhotos({ first: 19 });
  const second = await photoLibrary.getPhotos({ first: 19, after: first.after });
  expect(first.assets[0]).toMatchObject({ uri: 'film', isVideo: true, timeStamp: 3000 });
  expect([first.hasMore, second.hasMore]).toEqual([true, false]);
  expect(new Set([...first.assets, ...second.assets].map(({ id }) => id)).size).toBe(38);
});

test('an album tells its count, its cover and on Android its folder', async () => {
  const albums = await photoLibrary.getAlbums();
  expect(albums.map(({ assetCount }) => assetCount)).toEqual([1, 37, 0]);
  expect(albums[1]).toMatchObject({ title: 'camera', previewAssets: [{ id: 'p0' }] });
  expect(albums[1].path).toBe(Platform.OS === 'ios' ? undefined : '/storage/My photos');
});

test('on Android nothing is backed up out of a folder that the library fails to describe', async () => {
  jest.spyOn(permissions, 'seesAllPhotos').mockResolvedValue(true);
  const title = jest.spyOn(library.Album.prototype, 'getTitle').mockImplementation(async function () {
    if (this.id === 'saved') throw new Error('No title');
    return this.id;
  });
  const scan = (id) => findMissing(['/storage/My photos'], (item) => item.id !== id, new AbortController().signal);
  expect(await scan('p3')).toMatchObject([{ id: 'p3' }]);
  if (Platform.OS === 'ios') expect(await scan('film')).toMatchObject([{ id: 'film' }]);
  else await expect(scan('film')).rejects.toThrow('which folder');
  title.mockRestore();
});

test('a photo that is taken moves out of the cache, and a cancel gives none', async () => {
  const { cache, documents } = files.directories();
  const placeFor = (name) => `${documents}/Waiting/1±${name}`;
  await files.write(`${cache}/shot.jpg`, 'photo');
  picker.launchCameraAsync.mockResolvedValueOnce({ assets: [{ uri: files.uri(`${cache}/shot.jpg`) }] });
  expect(await takePhoto(placeFor)).toEqual({ path: placeFor('shot.jpg'), mimeType: 'image/jpeg' });
  expect([await files.read(placeFor('shot.jpg')), await files.exists(`${cache}/shot.jpg`)]).toEqual(['photo', false]);

  picker.launchCameraAsync.mockResolvedValueOnce({ canceled: true, assets: null });
  expect(await takePhoto(placeFor)).toBeNull();
});

test('a photo whose taking has outlived the app is kept, but none that was chosen from the library', async () => {
  const { cache, documents } = files.directories();
  const placeFor = (name) => `${documents}/Waiting/2±${name}`;
  for (const name of ['late', 'chosen']) await files.write(`${cache}/${name}.jpg`, name);
  const assets = [{ uri: files.uri(`${cache}/late.jpg`), assetId: null }];
  // Only Android ends an app for its camera, and only there the package has this call.
  if (Platform.OS !== 'ios')
    picker.getPendingResultAsync = jest.fn().mockResolvedValueOnce({ canceled: false, assets });
  await bringBackPhoto(placeFor);
  expect(await files.exists(placeFor('late.jpg'))).toBe(Platform.OS !== 'ios');

  const chosen = [{ uri: files.uri(`${cache}/chosen.jpg`), assetId: '7' }];
  picker.getPendingResultAsync?.mockResolvedValueOnce({ canceled: false, assets: chosen }).mockResolvedValueOnce(null);
  for (let start = 0; start < 2; start++) await bringBackPhoto(placeFor);
  expect(await files.exists(placeFor('chosen.jpg'))).toBe(false);
});
