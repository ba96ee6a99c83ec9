import { createHash } from 'node:crypto';
import { File } from 'expo-file-system';
import storage from 'expo-sqlite/kv-store';
import { Platform } from 'react-native';
import { FileSystemUploadTask } from '../../node_modules/expo-file-system/mocks/FileSystem';
import library from '../../node_modules/expo-media-library/src/ExpoMediaLibraryNext';
import { addBox, controls, cutSends, startEngine, until } from '../engine';
import { putItem } from '../items';

const isIOS = Platform.OS === 'ios';
const folderOf = (name) => `${name} ${isIOS ? 'Camera Roll' : 'One Camera'} Backup`;
const inFolder = folderOf('Acme');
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
  // So Android 10 names them.
  putItem({ name: 'card.jpg', storage: '1A2B-3C4D', id: 'content://media/external_primary/images/media/9' });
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
  expect(await namesIn(box)).toEqual(['camera.jpg', 'card.jpg']);

  // Now its folder cannot even be searched.
  const search = library.Query.prototype.album;
  jest.spyOn(library.Query.prototype, 'album').mockImplementation(function (album) {
    if (album.id === hidden.album) this.exeForMetadata = () => Promise.reject(new Error('No cursor'));
    return search.call(this, album);
  });
  expect(await startEngine(box).backUp([TOP])).toMatchObject({ ImagesLeft: 1 });
  expect(await namesIn(box)).toEqual(['camera.jpg', 'card.jpg', 'shot.png']);
});

test('a photo that joins a post before its backup goes where that would put it', async () => {
  const box = await addBox();
  const { backUp, upload, transfers } = startEngine(box);
  await backUp();
  const items = [putItem({ name: 'camera.jpg' }), putItem({ name: 'meme.jpg', folder: 'Pictures/Memes' })];
  await upload(items, { fileGroupId: 'post' });
  transfers.restartCameraRollBackup();
  await backUp();
  expect(await namesIn(box)).toEqual(isIOS ? ['camera.jpg', 'meme.jpg'] : ['camera.jpg']);
});

(isIOS ? test : test.skip)(
  'an iPhone with another name finds its photos in the folder beside its own, and in no other',
  async () => {
    const box = await addBox();
    const elsewhere = putItem({ name: 'C.HEIC' });
    const unnamed = startEngine(box, 'iPhone');
    await unnamed.upload([elsewhere]);
    library.assets.length = 0;
    putItem({ name: 'A.HEIC', motion: 'It moves' });
    putItem({ name: 'B.MOV' });
    await unnamed.backUp();
    unnamed.kill();

    library.assets.push(elsewhere);
    for (const key of await storage.getAllKeys()) await storage.removeItem(key);
    expect(await startEngine(box, 'Ada’s iPhone').backUp()).toMatchObject({ ImagesLeft: 0, VideosLeft: 0 });
    expect(await namesIn(box, "Ada's iPhone Camera Roll Backup")).toEqual(['C.HEIC']);
  },
);

(isIOS ? test : test.skip)('both halves of a live photo lie in one folder, whatever the iPhone is called', async () => {
  const box = await addBox();
  const forgetAll = async () => {
    for (const key of await storage.getAllKeys()) await storage.removeItem(key);
  };
  const held = putItem({ name: 'A.HEIC' });
  putItem({ name: 'B.HEIC', motion: 'It moves too' });
  const unnamed = startEngine(box, 'iPhone');
  await unnamed.backUp();
  unnamed.kill();
  await forgetAll();

  // The app had been ended before the second half of the first. The other has been edited since, in its picture alone.
  Object.assign(held, { subtypes: ['livePhoto'], motion: 'It moves' });
  library.assets.splice(0, 1);
  putItem({ name: 'B.HEIC', content: 'Brighter', motion: 'It moves too' });
  await startEngine(box, 'Ada’s iPhone').backUp();
  expect(await namesIn(box, 'iPhone Camera Roll Backup')).toEqual(['A.HEIC', 'A.MOV', 'B.HEIC', 'B.MOV']);
  expect(await namesIn(box, "Ada's iPhone Camera Roll Backup")).toEqual(['B.HEIC', 'B.MOV']);
});

(isIOS ? test : test.skip)('a photo that an iPhone has just taken and sent is not sent again by an iPad', async () => {
  const box = await addBox();
  const taken = { content: 'A cake', motion: 'Candles', creationTime: Date.now() };
  // A phone counts to 9999, and then begins anew.
  putItem({ name: 'IMG_0341.MOV', content: 'A film' });
  const phone = startEngine(box, 'iPhone');
  await phone.backUp();
  putItem({ ...taken, name: 'IMG_0341.HEIC' });
  phone.transfers.restartCameraRollBackup();
  await phone.backUp();
  phone.kill();
  for (const key of await storage.getAllKeys()) await storage.removeItem(key);
  library.assets.length = 0;
  // An earlier phone has used each number too, and its folder takes megabytes to read.
  const earlier = putItem({ name: 'IMG_0341.HEIC', content: 'Years ago' });
  const { id: folderId } = await controls.addItem({ ...box.where, kind: 'folder', name: folderOf('Earlier') });
  await startEngine(box).upload([earlier], { folderId });
  library.assets.length = 0;
  putItem({ ...taken, name: '6E1A8E4F-0C5B-4D52-9A37-1B7C3D9F2E10.HEIC', originalName: 'IMG_0341.HEIC' });
  const asking = jest.spyOn(global, 'fetch');
  expect(await startEngine(box, 'iPad').backUp()).toMatchObject({ ImagesLeft: 0 });
  const addresses = asking.mock.calls.map(([address]) => address);
  asking.mockRestore();
  expect(addresses.filter((address) => address.includes(`parents?ids=${folderId}`))).toEqual([]);
  const sent = ['IMG_0341 (1).MOV', 'IMG_0341.HEIC', 'IMG_0341.MOV'];
  expect(await namesIn(box, 'iPhone Camera Roll Backup')).toEqual(sent);
  expect(await namesIn(box, 'iPad Camera Roll Backup')).toEqual([]);
});

(isIOS ? test : test.skip)(
  'a photo that is edited on an iPhone or an iPad is sent by the first of them alone',
  async () => {
    const box = await addBox();
    const kept = { iPhone: [], iPad: [] };
    async function backUpFrom(name, edits) {
      for (const key of await storage.getAllKeys()) await storage.removeItem(key);
      for (const [key, text] of kept[name]) await storage.setItem(key, text);
      library.assets.length = 0;
      const id = `ph://${name}/L0/001`;
      const filename = name === 'iPad' ? '6E1A8E4F-0C5B-4D52-9A37-1B7C3D9F2E10.HEIC' : 'IMG_0341.HEIC';
      putItem({ name: filename, originalName: 'IMG_0341.HEIC', content: 'A cake', id, modificationTime: 1, ...edits });
      const { backUp, kill } = startEngine(box, name);
      await backUp();
      kill();
      kept[name] = await Promise.all(
        (await storage.getAllKeys()).map(async (key) => [key, await storage.getItem(key)]),
      );
    }
    // The phone keeps some edits as another kind of file, and some as the same.
    const states = [{}, { edits: 'Brighter', modificationTime: 2 }, { content: 'Darker', modificationTime: 3 }];
    for (const state of states) for (const name of ['iPhone', 'iPad']) await backUpFrom(name, state);
    expect(await namesIn(box, 'iPhone Camera Roll Backup')).toEqual([
      'IMG_0341 (1).HEIC',
      'IMG_0341.HEIC',
      'IMG_0341.jpg',
    ]);
    expect(await namesIn(box, 'iPad Camera Roll Backup')).toEqual([]);
  },
);

(isIOS ? test : test.skip)('an iPhone and an iPad that are at work on the same photos share them', async () => {
  const box = await addBox();
  const { id: folderId } = await controls.addItem({ ...box.where, kind: 'folder', name: 'iPhone Camera Roll Backup' });
  const items = Array.from({ length: 48 }, (_, at) => putItem({ name: `${at}.HEIC`, motion: `${at} moves` })).reverse();
  const phone = startEngine(box, 'iPhone');
  const pad = startEngine(box, 'iPad');
  const { create } = require('@/net/upload').uploadCalls(() => box);

  // While the iPad sends the newest, the iPhone sends a dozen, and begins one more.
  const { start } = FileSystemUploadTask.prototype;
  const sending = jest.spyOn(FileSystemUploadTask.prototype, 'start').mockImplementationOnce(async function (...how) {
    await phone.upload(items.slice(36), { folderId });
    const { filename: name, creationTime: cTime } = items[3];
    await create({ folderId, name, mimeType: 'image/heic', cTime });
    return start.apply(this, how);
  });
  await pad.backUp();
  sending.mockRestore();
  const sent = (await box.files('iPad Camera Roll Backup')).filter(({ name }) => /HEIC/.test(name));
  const down = (from, to) => Array.from({ length: from - to + 1 }, (_, at) => from - at);
  // Once the two have met, the iPad goes on further down, or both would begin with the same photo now and then.
  const order = [...down(47, 45), ...down(23, 12), ...down(43, 24), 44];
  expect(sent.map(({ name }) => name)).toEqual(order.map((at) => `${at}.HEIC`));
});

(isIOS ? test : test.skip)('what moves in photos that another device has sent as stills goes at once', async () => {
  const box = await addBox();
  for (const name of ['A.HEIC', 'B.HEIC']) putItem({ name, content: name });
  const phone = startEngine(box, 'iPhone');
  await phone.backUp();
  phone.kill();
  for (const key of await storage.getAllKeys()) await storage.removeItem(key);
  library.assets.length = 0;
  putItem({ name: 'Old.HEIC' });
  for (const name of ['A.HEIC', 'B.HEIC']) putItem({ name, content: name, motion: `${name} moves` });
  const { start } = FileSystemUploadTask.prototype;
  const own = [];
  const sending = jest.spyOn(FileSystemUploadTask.prototype, 'start').mockImplementation(async function (...how) {
    own.push(await namesIn(box, 'iPad Camera Roll Backup'));
    return start.apply(this, how);
  });
  await startEngine(box, 'iPad').backUp();
  sending.mockRestore();
  expect(own).toEqual([[], [], ['Old.HEIC']]);
});

test('of photos that another device has sent before, the box is not asked for each', async () => {
  const box = await addBox();
  for (let at = 0; at < 21; at++) putItem({ name: `${at}.HEIC`, motion: `${at} moves` });
  const phone = startEngine(box, 'iPhone');
  await phone.backUp();
  phone.kill();
  for (const key of await storage.getAllKeys()) await storage.removeItem(key);
  const fetching = jest.spyOn(global, 'fetch');
  // The phone fetches each from its cloud.
  const { now } = performance;
  let looks = 0;
  performance.now = () => now() + 20_000 * looks++;
  expect(await startEngine(box, 'iPad').backUp()).toMatchObject({ ImagesLeft: 0 });
  performance.now = now;
  const requests = fetching.mock.calls.length;
  fetching.mockRestore();
  // A live photo takes one, for its still.
  expect(requests).toBeLessThan(isIOS ? 30 : 10);
});

test.each([false, true])(
  'a photo that the phone holds twice is sent once (to a box without hashes: %s)',
  async (isOld) => {
    const box = { ...(await addBox()), isOld };
    for (const name of ['A.HEIC', 'B.HEIC', 'C.HEIC']) putItem({ name, content: 'The same' });
    await startEngine(box).backUp();
    expect(await namesIn(box)).toEqual(['C.HEIC']);
  },
);

// Within the hour a plain photo counts as backed up, as it would if the other device had been there before. What is missing
// of a live photo joins what is left of it.
test.each([
  [0, isIOS ? ['5.HEIC', '5.MOV'] : [], []],
  [1, [], isIOS ? ['5.HEIC', '5.MOV'] : ['5.HEIC']],
])(
  'what somebody deletes from the box during the backup of another device is sent whole by that, %s hours on',
  async (hours, again, own) => {
    const box = await addBox();
    for (let at = 0; at < 21; at++) putItem({ name: `${at}.HEIC`, motion: `${at} moves` });
    const phone = startEngine(box, 'First');
    await phone.backUp();
    phone.kill();
    for (const key of await storage.getAllKeys()) await storage.removeItem(key);

    putItem({ name: 'New.HEIC' });
    const doomed = isIOS ? ['5.HEIC', '5.MOV'] : ['5.HEIC'];
    const { start } = FileSystemUploadTask.prototype;
    const { now } = performance;
    const sending = jest.spyOn(FileSystemUploadTask.prototype, 'start').mockImplementationOnce(async function (...how) {
      for (const name of doomed) await controls.deleteItem({ ...box.where, item: `${folderOf('First')}/${name}` });
      performance.now = () => now() + hours * 3_600_000;
      return start.apply(this, how);
    });
    await startEngine(box, 'Second').backUp();
    sending.mockRestore();
    performance.now = now;
    const first = await namesIn(box, folderOf('First'));
    expect(first.filter((name) => /^5\./.test(name))).toEqual(again);
    expect(await namesIn(box, folderOf('Second'))).toEqual([...own, 'New.HEIC']);
  },
);

(isIOS ? test : test.skip)('the moving half that an iPhone is about to send is not sent by an iPad too', async () => {
  const box = await addBox();
  const folder = 'iPhone Camera Roll Backup';
  const { id: folderId } = await controls.addItem({ ...box.where, kind: 'folder', name: folder });
  const pad = startEngine(box, 'iPad');
  const { create, send } = require('@/net/upload').uploadCalls(() => box);
  const cTime = Math.floor(Date.now() / 1000) * 1000;
  async function sendFromPhone(name, body) {
    const id = await create({ folderId, name, mimeType: 'image/heic', cTime });
    await send(id, 'image/heic', async ({ url, ...how }) => (await fetch(url, { ...how, body })).status);
  }
  await sendFromPhone('A.HEIC', 'A cake');
  putItem({ name: 'A.HEIC', content: 'A cake', motion: 'Candles', creationTime: cTime });

  const { fetch: ask } = global;
  let half;
  const asking = jest.spyOn(global, 'fetch').mockImplementation(async (url, ...how) => {
    const answer = await ask(url, ...how);
    if (/name=A.MOV/.test(url)) half ??= sendFromPhone('A.MOV', 'Candles');
    return answer;
  });
  await pad.backUp();
  await half;
  asking.mockRestore();
  expect([await namesIn(box, folder), await namesIn(box, 'iPad Camera Roll Backup')]).toEqual([
    ['A.HEIC', 'A.MOV'],
    [],
  ]);
});

test.each([
  ['that keeps its date', undefined],
  ['without a date, which the phone files under today', Date.now()],
])('a photo %s is not sent again when it was deleted from the phone, and saved back', async (_, creationTime) => {
  const box = await addBox();
  putItem({ name: 'IMG_0341.JPG', content: 'A cake' });
  const { backUp, transfers } = startEngine(box);
  await backUp();
  library.assets.length = 0;
  putItem({ name: 'IMG_0900.JPG', content: 'A cake', ...(creationTime && { creationTime }) });
  transfers.restartCameraRollBackup();
  expect(await backUp()).toMatchObject({ ImagesLeft: 0 });
  expect(await namesIn(box)).toEqual(['IMG_0341.JPG']);
});

test('a new phone does not send again what the move to it has dated today', async () => {
  const box = await addBox();
  const received = Array.from({ length: 21 }, (_, at) => `Received ${at}.jpg`);
  const late = ['IMG-20240501-WA0003.jpg', 'Screenshot_2024-05-01-10-12-14.png'];
  for (const name of [...received, ...late]) putItem({ name });
  const old = startEngine(box, 'Old');
  await old.backUp();
  old.kill();
  for (const key of await storage.getAllKeys()) await storage.removeItem(key);
  library.assets.length = 0;

  const creationTime = Date.now();
  putItem({ name: 'Taken.jpg', creationTime });
  const { backUp, transfers } = startEngine(box, 'New');
  await backUp();
  // They arrive, or their folder is chosen, when the backup has begun already.
  for (const name of received) putItem({ name, creationTime });
  transfers.restartCameraRollBackup();
  expect(await backUp()).toMatchObject({ ImagesLeft: 0 });
  for (const name of late) {
    putItem({ name, creationTime });
    transfers.restartCameraRollBackup();
    expect(await backUp()).toMatchObject({ ImagesLeft: 0 });
  }
  expect(await namesIn(box, isIOS ? 'New Camera Roll Backup' : 'New One Camera Backup')).toEqual(['Taken.jpg']);
});

(isIOS ? test.skip : test)('a received picture that is saved from the box to the phone is not sent back', async () => {
  const box = await addBox();
  const content = 'A cat';
  putItem({ name: 'Received.jpg', content });
  const earlier = startEngine(box);
  await earlier.backUp();
  earlier.kill();
  for (const key of await storage.getAllKeys()) await storage.removeItem(key);
  library.assets.length = 0;

  // It holds no date of its own.
  putItem({ name: 'aB3xY-file-9.jpg', folder: 'DCIM', content, creationTime: Date.now() });
  expect(await startEngine(box).backUp()).toMatchObject({ ImagesLeft: 0 });
  expect(await namesIn(box)).toEqual(['Received.jpg']);
});

(isIOS ? test : test.skip)(
  'what the cloud has just brought is sent without a look through all sent before',
  async () => {
    const box = await addBox();
    const addFolder = (name) => controls.addItem({ ...box.where, kind: 'folder', name: folderOf(name) });
    const folders = [await addFolder('iPhone'), await addFolder('iPad')];
    putItem({ name: 'IMG_0340.HEIC' });
    const { backUp, transfers } = startEngine(box, 'iPad');
    await backUp();

    const name = '6E1A8E4F-0C5B-4D52-9A37-1B7C3D9F2E10.HEIC';
    putItem({ name, originalName: 'IMG_0341.HEIC', content: 'A cake', creationTime: Date.now() });
    const asking = jest.spyOn(global, 'fetch');
    transfers.restartCameraRollBackup();
    await backUp();
    const addresses = asking.mock.calls.map(([address]) => address);
    asking.mockRestore();
    expect(await namesIn(box, folderOf('iPad'))).toEqual(['IMG_0340.HEIC', 'IMG_0341.HEIC']);
    expect(addresses.filter((address) => folders.some(({ id }) => address.includes(`parents?ids=${id}`)))).toEqual([]);
  },
);

(isIOS ? test : test.skip)('what the cloud has brought is called on the box as where it was taken', async () => {
  const box = await addBox();
  const name = '6E1A8E4F-0C5B-4D52-9A37-1B7C3D9F2E10.HEIC';
  putItem({ name, originalName: 'Ada/Ben.heic', motion: 'It moves' });
  await startEngine(box).backUp();
  expect(await namesIn(box)).toEqual(['Ada_Ben.MOV', 'Ada_Ben.heic']);
});

(isIOS ? test : test.skip)(
  'on a box without hashes, what an earlier version has sent under a UUID is not sent again, and stands for no other photo',
  async () => {
    const box = { ...(await addBox()), isOld: true };
    const [first, live, second] = [1, 2, 3].map((at) => `6E1A8E4F-0C5B-4D52-9A37-1B7C3D9F2E1${at}`);
    // Some cameras make all files equally large, and several in a second.
    const taken = { creationTime: Date.UTC(2024, 4, 1), content: 'One of a burst' };
    putItem({ ...taken, name: `${first}.ARW` });
    putItem({ name: `${live}.HEIC`, edits: 'Brighter', motion: 'It moves' });
    const earlier = startEngine(box);
    await earlier.backUp();
    earlier.kill();
    const sent = [`${first}.ARW`, `${live}.MOV`, `${live}.jpg`];
    expect(await namesIn(box)).toEqual(sent);

    for (const key of await storage.getAllKeys()) await storage.removeItem(key);
    for (const [at, item] of library.assets.entries()) item.originalName = at === 0 ? 'IMG_0341.HEIC' : 'DSC01.ARW';
    putItem({ ...taken, name: `${second}.ARW`, originalName: 'DSC02.ARW', content: 'Two of a burst' });
    expect(await startEngine(box).backUp()).toMatchObject({ ImagesLeft: 0 });
    expect(await namesIn(box)).toEqual([...sent, 'DSC02.ARW']);
  },
);

(isIOS ? test : test.skip)(
  'a live photo that is edited just after it was taken sends only its picture again',
  async () => {
    const box = await addBox();
    const taken = { name: 'A.HEIC', motion: 'It moves', creationTime: Date.now() };
    const { id } = putItem({ ...taken, modificationTime: Date.now() });
    const first = startEngine(box);
    await first.backUp();
    first.kill();
    library.assets.length = 0;
    putItem({ ...taken, id, modificationTime: Date.now() + 1000, content: 'Brighter' });
    await startEngine(box).backUp();
    expect(await namesIn(box)).toEqual(['A (1).HEIC', 'A.HEIC', 'A.MOV']);
  },
);

(isIOS ? test : test.skip)(
  'both halves of a live photo just taken are found again after a new installation',
  async () => {
    const box = await addBox();
    putItem({ name: 'A.HEIC', motion: 'It moves', creationTime: Date.now() });
    const first = startEngine(box);
    await first.backUp();
    first.kill();
    for (const key of await storage.getAllKeys()) await storage.removeItem(key);
    await startEngine(box).backUp();
    expect(await namesIn(box)).toEqual(['A.HEIC', 'A.MOV']);
  },
);

(isIOS ? test.skip : test)(
  'in the background a run shows itself without a sound, and no notice outlives it',
  async () => {
    const box = await addBox();
    const { tray } = require('expo-notifications');
    putItem({ name: 'A.JPG' });
    putItem({ name: 'B.JPG' });
    const cut = startEngine(box);
    require('react-native').AppState.currentState = 'background';
    cut.backUp();
    await until(() => tray.size > 0);
    expect([...tray.values()]).toEqual([{ title: 'Auto backup', hasRung: false }]);

    // The phone needs the memory, and the person comes back.
    cut.kill();
    const { backUp } = startEngine(box);
    require('react-native').AppState.currentState = 'active';
    await backUp();
    await until(() => tray.size === 0);
  },
);

test('what the phone cuts off in the background goes on after the others, and has not failed', async () => {
  const box = await addBox();
  putItem({ name: 'SHORT.MOV' });
  putItem({ name: 'LONG.MOV' });
  const { backUp } = startEngine(box);
  const [, runInBackground] = require('expo-task-manager').defineTask.mock.lastCall;
  require('react-native').AppState.currentState = 'background';
  const { sent, restore } = cutSends({ name: 'LONG.MOV', times: 4 });
  const backedUp = backUp();
  await runInBackground();
  expect(await backedUp).toMatchObject({ ImagesLeft: 0, VideosLeft: 0 });
  restore();
  expect(sent).toEqual(['LONG.MOV', 'SHORT.MOV', ...Array(4).fill('LONG.MOV')]);
  expect(await namesIn(box)).toEqual(['LONG.MOV', 'SHORT.MOV']);
});

test('a box that is not found at first is looked for again: by an iPhone in the same night, by Android the next time', async () => {
  const box = await addBox();
  putItem({ name: 'A.JPG' });
  const { backUp, kill } = startEngine(box);
  await backUp();
  kill();
  putItem({ name: 'B.JPG' });
  require('react-native').AppState.currentState = 'background';
  // So ends what was being asked when the phone fell asleep.
  const ask = jest.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new Error('The network connection was lost.'));
  startEngine(box);
  const [, runInBackground] = require('expo-task-manager').defineTask.mock.lastCall;
  await runInBackground();
  expect(await namesIn(box)).toEqual(isIOS ? ['A.JPG', 'B.JPG'] : ['A.JPG']);
  await runInBackground();
  ask.mockRestore();
  expect(await namesIn(box)).toEqual(['A.JPG', 'B.JPG']);
}, 30_000);

(isIOS ? test : test.skip)('a sleeping iPhone sends the backup over a cellular network only with leave', async () => {
  const box = await addBox();
  const sent = jest.spyOn(FileSystemUploadTask.prototype, 'start');
  const { backUp, upload } = startEngine(box);
  require('@react-native-community/netinfo').fetch.mockResolvedValue({ type: 'wifi' });
  putItem({ name: 'A.MOV' });
  await backUp([], { usesCellular: false });
  putItem({ name: 'B.MOV' });
  await backUp();
  await upload([putItem({ name: 'C.MOV' })]);
  expect(sent.mock.calls.map(([, , { allowsCellularAccess }]) => allowsCellularAccess)).toEqual([false, true, true]);
});

const COUNT = Number(process.env.ITEMS ?? 60);

/** Each is one of the things that a person's library holds, and has bytes of its own. */
const KINDS = [
  (at) => ({ name: `IMG_${at}.JPG` }),
  (at) => ({ name: `EDITED_${at}.JPG`, edits: `brighter ${at}` }),
  (at) => ({ name: `LIVE_${at}.HEIC`, motion: `It moves ${at}` }),
  (at) => ({ name: `CUT_${at}.MOV`, edits: `shorter ${at}` }),
  (at) => ({ name: `SLOW_${at}.MOV`, subtypes: ['highFrameRate'] }),
  (at) => ({ name: `Screenshot ${at}.png`, folder: '' }),
  (at) => ({ name: `${at}${'ü'.repeat(90)}.jpg` }),
  (at) => ({ name: `🏔️👩‍👩‍👧 ${at} 100%.jpg` }),
  (at) => ({ name: 'IMG_0001.JPG', folder: `DCIM/${at}`, content: `A namesake ${at}` }),
  (at) => ({ name: `CLOUD_${at}.HEIC`, isInCloud: true }),
];

const hashOf = (text) => createHash('sha256').update(text).digest('hex');

test(
  `${COUNT} items of every kind are each on the box once and whole, or left, whatever happens on the way`,
  async () => {
    const box = await addBox();
    const items = Array.from({ length: COUNT }, (_, at) => putItem(KINDS[at % KINDS.length](at)));
    const readable = items.filter(({ isInCloud }) => !isInCloud);
    const texts = readable.flatMap(({ file, edits, motion }) => [new File(edits ?? file).textSync(), motion]);
    const sent = jest.spyOn(FileSystemUploadTask.prototype, 'start');
    const after = (share) => until(() => sent.mock.calls.length >= readable.length * share);
    let engine = startEngine(box);
    const shows = (flag) => until(async () => (await engine.transfers.getBackupProgress())[flag]);

    engine.backUp([TOP]);
    await after(0.2);
    engine.kill();
    engine = startEngine(box);

    await after(0.4);
    await controls.unplug({ box: box.id });
    await shows('isDeviceOffline');
    await controls.plug({ box: box.id });

    await after(0.6);
    await controls.setCapacity({ box: box.id, bytes: 0 });
    await shows('isDeviceFull');
    await controls.setCapacity({ box: box.id });
    engine.transfers.restartCameraRollBackup();

    await after(0.8);
    engine.transfers.logout();
    engine.transfers.login({ userID: 'ada' });
    const { ImagesLeft, VideosLeft } = await engine.backUp([TOP]);

    const files = await box.files(inFolder);
    expect(files.map(({ hash }) => hash).sort()).toEqual(texts.filter(Boolean).map(hashOf).sort());
    expect([ImagesLeft, VideosLeft]).toEqual([COUNT - readable.length, 0]);
  },
  60_000 + COUNT * 100,
);
