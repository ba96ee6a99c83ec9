/*
 * Drives the camera, crop picker and photo library modules through fake Expo modules, on either
 * platform. One set of items is put in before the tests, and the tests that count them rely on it,
 * so the items that a later test adds must come after those counts. The camera tests share one
 * cache folder and one camera mock, hence the different folder numbers and the clearing of the
 * mock's calls before they are counted.
 */
import { waitFor } from '@testing-library/react-native';
import picker from 'expo-image-picker/src/ExponentImagePicker';
import { Platform } from 'react-native';
import { bringBackPhoto, takePhoto } from '@/platform/camera';
import { pickCropped } from '@/platform/crop-picker';
import { files } from '@/platform/files';
import { photoLibrary } from '@/platform/photo-library';
import library from '../../node_modules/expo-media-library/src/ExpoMediaLibraryNext';
import { putItem } from '../items';

const isIOS = Platform.OS === 'ios';
const TODAY = Date.UTC(2024, 5, 1);

// The 137 photos and the film make 138 items, exactly two pages of 69. The song is in the library
// too, but must not be counted among them.
beforeAll(() => {
  for (let number = 0; number < 137; number++) putItem({ name: `p${number}.jpg`, folder: 'My photos' });
  // An empty folder puts the film at the top of the storage. On Android it has no time of taking,
  // so its place at the head of the list rests on the time of its change.
  putItem({ name: 'film.mp4', folder: '', creationTime: isIOS ? TODAY : null, modificationTime: TODAY });
  // On an iPhone it stands for an album that holds nothing.
  putItem({ name: 'song.mp3', folder: 'Music', mediaType: 'audio', ...(isIOS && { album: 'Emptied' }) });
});

test('photos and videos come page by page, and one without a time of taking has that of its change', async () => {
  const first = await photoLibrary.getPhotos({ first: 69 });
  const second = await photoLibrary.getPhotos({ first: 69, after: first.after });
  expect(first.assets[0]).toMatchObject({ fileName: 'film.mp4', isVideo: true, timeStamp: TODAY });
  // The second page is full, 69 of 69, and still has to say that nothing follows.
  expect([first.hasMore, second.hasMore]).toEqual([true, false]);
  // A set of ids drops duplicates, so 138 proves that no item came twice or was lost where the
  // pages meet.
  expect(new Set([...first.assets, ...second.assets].map(({ id }) => id)).size).toBe(138);
});

test('an album tells its count, its cover and on Android its folder, or the storage; an empty one is left out', async () => {
  const albums = await photoLibrary.getAlbums();
  const facts = albums.map(({ title, path, assetCount, previewAssets: [cover] }) => [
    title,
    path,
    assetCount,
    cover?.fileName,
  ]);
  const top = '/storage/emulated/0';
  // The cover is the newest item of the album: p136.jpg was put in last of the 137. The album that
  // holds the song alone appears on neither platform.
  expect(facts).toEqual(
    isIOS
      ? [['Recents', undefined, 138, 'film.mp4']]
      : [
          ['storage1', top, 1, 'film.mp4'],
          ['My photos', `${top}/My photos`, 137, 'p136.jpg'],
        ],
  );
});

test('a photo that is taken moves out of the cache and is called by its time, and a cancel gives none', async () => {
  const { cache, documents } = files.directories();
  const placeFor = (name) => `${documents}/Waiting/1±${name}`;
  const shot = `${cache}/3b241101-e2bb-4255-8caf-4136c567a962.jpg`;
  await files.write(shot, 'photo');
  picker.launchCameraAsync.mockResolvedValueOnce({ assets: [{ uri: files.uri(shot) }] });
  const { path, mimeType } = await takePhoto(placeFor);
  // The name that the cache gave is gone: placeFor is handed one made of IMG_, a date of eight
  // digits and a time of six.
  expect([path, mimeType]).toEqual([expect.stringMatching(/\/1±IMG_20\d{6}_\d{6}\.jpg$/), 'image/jpeg']);
  // The content is at the new place and the old file no longer exists, so the photo was moved and
  // not copied.
  expect([await files.read(path), await files.exists(shot)]).toEqual(['photo', false]);

  picker.launchCameraAsync.mockResolvedValueOnce({ canceled: true, assets: null });
  expect(await takePhoto(placeFor)).toBeNull();
});

test('a photo that was being taken when the phone ended the app is kept, but no picture that was there before', async () => {
  const { cache, documents } = files.directories();
  const placeFor = (name) => `${documents}/Waiting/2±${name}`;
  const inCache = (name) => `${cache}/ImagePicker/${name}.jpeg`;
  await files.write(inCache('profile'), 'profile');
  // With no photo under way, a picture that lies in the camera's folder is somebody else's and is
  // left there.
  expect(await bringBackPhoto(placeFor)).toBeUndefined();

  // The camera writes into the file that the package has made for it, and nobody hears of its end.
  picker.launchCameraAsync.mockClear().mockReturnValueOnce(new Promise(() => {}));
  // Not awaited, as the camera's promise never settles. The wait below is needed before a file is
  // written, since a picture counts as taken only if it was not there when the camera opened.
  takePhoto(placeFor);
  await waitFor(() => expect(picker.launchCameraAsync).toHaveBeenCalled());
  // An empty file is one that the camera has not filled yet. It gives nothing, but must not end
  // the search either: the same file is found once it has content.
  await files.write(inCache('taken'), '');
  expect(await bringBackPhoto(placeFor)).toBeUndefined();
  await files.write(inCache('taken'), 'photo');
  const path = await bringBackPhoto(placeFor);
  expect(path && (await files.read(path))).toBe('photo');
  // A second call finds nothing more, so one photo cannot be brought back twice, and the older
  // profile picture is still in its place.
  expect([await bringBackPhoto(placeFor), await files.read(inCache('profile'))]).toEqual([undefined, 'profile']);
});

test('a photo that the start came too early for is kept when the next one is taken', async () => {
  const { cache, documents } = files.directories();
  const taken = `${cache}/ImagePicker/early.jpeg`;
  picker.launchCameraAsync.mockClear().mockReturnValueOnce(new Promise(() => {}));
  takePhoto((name) => name);
  await waitFor(() => expect(picker.launchCameraAsync).toHaveBeenCalled());
  await files.write(taken, 'early');
  picker.launchCameraAsync.mockResolvedValueOnce({ canceled: true, assets: null });
  // The camera is cancelled this time, so the file that turns up at this place can only be the one
  // left by the earlier, unfinished call.
  await takePhoto(() => `${documents}/Waiting/early.jpeg`);
  expect(await files.read(`${documents}/Waiting/early.jpeg`)).toBe('early');
});

test('what the camera or a profile has left behind in a running app is no photo that was being taken', async () => {
  const { cache, documents } = files.directories();
  const placeFor = (name) => `${documents}/Waiting/3±${name}`;
  const leave = (name) => files.write(`${cache}/ImagePicker/${name}.jpeg`, name);
  // The camera fails after it has written part of a file. The app was running and heard of the
  // failure, so that remnant must not pass for a photo later.
  picker.launchCameraAsync.mockClear().mockImplementationOnce(async () => {
    await leave('the half for which there was room');
    throw new Error('No space left on device');
  });
  await expect(takePhoto(placeFor)).rejects.toThrow('No space');
  expect(await bringBackPhoto(placeFor)).toBeUndefined();

  // The phone has ended the app behind its camera, and nobody has taken a photo there.
  picker.launchCameraAsync.mockReturnValueOnce(new Promise(() => {}));
  takePhoto(placeFor);
  // The calls were cleared at the start of this test: the first was the failed one, and the second
  // is the one that stays open.
  await waitFor(() => expect(picker.launchCameraAsync).toHaveBeenCalledTimes(2));
  picker.launchImageLibraryAsync.mockImplementationOnce(async () => {
    await leave('profile');
    return { canceled: true, assets: null };
  });
  // The crop picker leaves its file in the same folder while the camera's call is still open,
  // which is the case where the two could be confused.
  await pickCropped('library', 400);
  expect(await bringBackPhoto(placeFor)).toBeUndefined();
});

test('on Android, what has no time of taking lies among the others by its last change, on whatever page', async () => {
  if (isIOS) return;
  const day = (number) => Date.UTC(2023, 0, number);
  // The number in a name is the day that decides its place. 'taken 8' was changed on day 30 and
  // the scan of 1960 too, and neither may move up for that.
  const times = {
    'taken 8': { creationTime: day(8), modificationTime: day(30) },
    'received 4': { creationTime: null, modificationTime: day(4) },
    'received 9': { creationTime: null, modificationTime: day(9) },
    'taken 3': { creationTime: day(3), modificationTime: day(3) },
    'received 1': { creationTime: null, modificationTime: day(1) },
    'taken 2': { creationTime: day(2), modificationTime: day(2) },
    'scanned, of 1960': { creationTime: Date.UTC(1960), modificationTime: day(30) },
  };
  const items = Object.entries(times).map(([name, facts]) => putItem({ name, folder: 'Mixed', ...facts }));
  const [{ album: albumId }] = items;
  const sorted = ['received 9', 'taken 8', 'received 4', 'taken 3', 'taken 2', 'received 1', 'scanned, of 1960'];
  // Different page sizes put the break at different spots between dated and undated items. With 2
  // the pages are received 9 and taken 8, received 4 and taken 3, taken 2 and received 1, then the
  // scan alone.
  for (const first of [1, 2, 3, 7]) {
    const pages = [];
    // The first round has no page before it, so it asks with an undefined cursor, which means from
    // the start.
    do pages.push(await photoLibrary.getPhotos({ albumId, after: pages.at(-1)?.after, first }));
    while (pages.at(-1).hasMore);
    expect(pages.flatMap(({ assets }) => assets.map(({ fileName }) => fileName))).toEqual(sorted);
  }
  const albums = await photoLibrary.getAlbums();
  const album = albums.find(({ id }) => id === albumId);
  // The cover follows the same order as the list: an item without a time of taking can be the
  // newest.
  expect(album).toMatchObject({ assetCount: 7, previewAssets: [{ fileName: 'received 9' }] });
});

test.each([
  [
    'one was looked at',
    { hasIncrementalChanges: true, insertedAssets: [], deletedAssets: [], updatedAssets: ['a'] },
    true,
  ],
  ['one has come', { hasIncrementalChanges: true, insertedAssets: ['a'], deletedAssets: [], updatedAssets: [] }, false],
  ['one has gone', { hasIncrementalChanges: true, insertedAssets: [], deletedAssets: ['a'], updatedAssets: [] }, false],
  ['others may be seen', { hasIncrementalChanges: false }, false],
])('whoever follows the library learns whether photos have come or gone: %s', (_, event, isOnlyEdit) => {
  const listener = jest.fn();
  photoLibrary.onChange(listener);
  // The last registered call is the one that onChange has just made, and its second argument is
  // the function that the system would call with the event.
  library.addListener.mock.lastCall[1](event);
  // True stands for a mere edit. Without incremental changes the event carries no lists, and the
  // answer must then be false.
  expect(listener).toHaveBeenCalledWith(isOnlyEdit);
});
