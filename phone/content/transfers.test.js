import { createHash } from 'node:crypto';
import { Directory, File } from 'expo-file-system';
import { Platform } from 'react-native';
import { FileSystemUploadTask } from '../../node_modules/expo-file-system/mocks/FileSystem';
import { addBox, controls, cutSends, startEngine, until } from '../engine';
import { putItem } from '../items';

const isIOS = Platform.OS === 'ios';

/**
 * The default text also applies where undefined is passed, which the expectations below use for
 * "not edited". The size counts UTF-8 bytes and not characters, so "é" adds two.
 */
const whole = (name, text = `The bytes of ${name}`) => ({
  name,
  size: Buffer.byteLength(text),
  hash: createHash('sha256').update(text).digest('hex'),
});

/**
 * Sorts in place and returns the same array. Files may arrive in another order than they were
 * chosen in, so both sides are sorted before they are compared.
 */
const byName = (files) => files.sort((one, other) => one.name.localeCompare(other.name));

/** All that the app holds among its own files. */
const ownFiles = (directory = new Directory('file:///mock/document/')) =>
  directory.list().flatMap((entry) => (entry instanceof File ? entry : ownFiles(entry)));

/** No file gets through before the line is let go. */
function holdLine() {
  // The real fetch is kept here before it is replaced; held sends still go through it once they
  // are let go.
  const { fetch } = globalThis;
  let sends = 0;
  let letGo;
  // The executor runs at once, so letGo is set before anyone can call it.
  const isFree = new Promise((resolve) => (letGo = resolve));
  globalThis.fetch = async (url, how) => {
    if (how?.method === 'PUT') {
      // Counted before the wait, so a count of 1 means that a send is under way and stuck, not
      // that it is done.
      sends++;
      await isFree;
    }
    return fetch(url, how);
  };
  return {
    sends: () => sends,
    letGo() {
      // The real fetch returns first, so sends made from here on are neither held nor counted.
      globalThis.fetch = fetch;
      // This calls the outer variable that resolves isFree; a method written in this short form is
      // not in scope under its own name.
      letGo();
    },
  };
}

test('an item arrives as the library keeps it, and leaves no copy on the phone', async () => {
  const box = await addBox();
  const { upload } = startEngine(box);
  // Sixty times "é" alone takes 120 bytes, and the rest adds an emoji, spaces and the signs % and
  // #, which mean something of their own in an address.
  const long = `${'é'.repeat(60)} 🏔️ 50% #1.JPG`;
  const items = [
    putItem({ name: long }),
    putItem({ name: 'EDITED.HEIC', edits: 'brighter' }),
    putItem({ name: 'WHOLE.MOV' }),
    putItem({ name: 'CUT.MOV', edits: 'shorter' }),
    putItem({ name: 'SLOW.MOV', subtypes: ['highFrameRate'] }),
    putItem({ name: 'SLOW_AND_CUT.MOV', subtypes: ['highFrameRate'], edits: 'shorter, too' }),
    // The phone was short of room, and has a smaller one at hand.
    putItem({ name: 'FETCHED.MOV', isSmall: true }),
    putItem({ name: 'CUT_AND_FETCHED.MOV', edits: 'also shorter', isSmall: true }),
    // An iPhone names its file, but does not let the app read it.
    putItem({ name: 'CLOSED.JPG', isClosed: true }),
  ];
  // The spy lets the real method run, and only records the headers given as its third argument.
  const sent = jest.spyOn(FileSystemUploadTask.prototype, 'start');
  expect(await upload(items)).toEqual(items.map(() => 'COMPLETE'));
  const types = new Set(sent.mock.calls.map(([, , { headers }]) => headers['Content-Type']));
  expect([...types].sort()).toEqual(
    isIOS ? ['image/jpeg', 'video/quicktime'] : ['image/heic', 'image/jpeg', 'video/quicktime'],
  );
  // An edited item is expected with its edited bytes on an iPhone, and with its original bytes on
  // Android. There EDITED.HEIC also keeps its name, while an iPhone sends the picture as a JPEG,
  // which is why no image/heic appears among its types above.
  const kept = [
    whole(long),
    isIOS ? whole('EDITED.jpg', 'brighter') : whole('EDITED.HEIC'),
    whole('WHOLE.MOV'),
    whole('CUT.MOV', isIOS ? 'shorter' : undefined),
    whole('SLOW.MOV'),
    whole('SLOW_AND_CUT.MOV', isIOS ? 'shorter, too' : undefined),
    whole('FETCHED.MOV'),
    whole('CUT_AND_FETCHED.MOV', isIOS ? 'also shorter' : undefined),
    whole('CLOSED.JPG'),
  ];
  // One whose first request fails, as on a slow start, lets the others pass.
  expect(byName(await box.files())).toEqual(byName(kept));
  expect(ownFiles()).toEqual([]);
});

test('after a kill in the middle of a send the phone has room again, and the file arrives once', async () => {
  const box = await addBox();
  const photo = putItem({ name: 'IMG_1.JPG' });
  // The line is held before the engine starts, so that not even the first send can slip through.
  const line = holdLine();
  const { upload, kill } = startEngine(box);
  // Not awaited: this cannot end while the line is held, and the engine is killed first.
  upload([photo]);
  await until(() => line.sends() === 1);
  // An iPhone sends from a copy among the app's files, here 22 bytes for "The bytes of IMG_1.JPG".
  // Android sends without one.
  expect(ownFiles().map(({ size }) => size)).toEqual(isIOS ? [whole('IMG_1.JPG').size] : []);

  kill();
  const { transfers, upload: uploadAgain } = startEngine(box);
  // Waited for before the photo is chosen again, so it is the start of the new engine alone that
  // clears the copy.
  await until(() => ownFiles().length === 0);
  // Spying on a method that is already spied on returns the same spy with its old calls, hence the
  // clearing.
  const started = jest.spyOn(FileSystemUploadTask.prototype, 'start').mockClear();
  const uploaded = uploadAgain([photo]);
  await until(() => started.mock.calls.length > 0);
  // Read while the line is still held. Both engines use the same global fetch, so the count holds
  // the stuck send of the first one as well.
  const sends = line.sends();
  line.letGo();
  // An iPhone goes on with the send by itself, and makes no other beside that.
  expect(sends).toBe(isIOS ? 1 : 2);
  expect(await uploaded).toEqual(['COMPLETE']);
  expect(await box.files()).toEqual([whole('IMG_1.JPG')]);
  expect(await transfers.getFileByHash(whole('IMG_1.JPG').hash)).toBe(photo.file);
  photo.isInCloud = 'reachable';
  // Once the photo lies in the cloud, even within reach, an iPhone must refuse it as a local copy.
  if (isIOS) await expect(transfers.getFileByHash(whole('IMG_1.JPG').hash)).rejects.toThrow();
});

(isIOS ? describe : describe.skip)('the moving half of a live photo', () => {
  // The picture comes first, and the box's list is compared unsorted. Its size is 23 bytes and
  // that of the movement 8, so room for HALVES[0].size alone shuts the movement out.
  const HALVES = [whole('IMG_2.HEIC'), whole('IMG_2.MOV', 'It moves')];
  const live = (facts) => putItem({ name: 'IMG_2.HEIC', motion: 'It moves', ...facts });

  test('lands beside the picture, which alone joins the album', async () => {
    const box = await addBox();
    const album = await controls.addAlbum({ ...box.where, name: 'Summer', photos: 0 });
    expect(await startEngine(box).upload([live()], { fileGroupId: album })).toEqual(['COMPLETE']);
    expect(await box.files()).toEqual(HALVES);
    // Two files lie in the box, yet the album counts one.
    expect((await controls.readAlbums({ box: box.id }))[0].fileIds).toHaveLength(1);
  });

  test('comes also where somebody has made a loop of it', async () => {
    const box = await addBox();
    expect(await startEngine(box).upload([live({ isLoop: true })])).toEqual(['COMPLETE']);
    expect(await box.files()).toEqual(HALVES);
  });

  test('follows later if there was no room for it, and until then the upload is not complete', async () => {
    const box = await addBox();
    const [kept, stopped] = [live(), live()];
    await controls.setCapacity({ box: box.id, bytes: HALVES[0].size });
    const { upload, kill } = startEngine(box);
    // The picture fits and its movement does not, so the whole upload ends with 507, the HTTP
    // status for insufficient storage.
    expect(await upload([kept])).toEqual(['ERROR_507']);

    kill();
    await controls.setCapacity({ box: box.id });
    // A new engine is needed here: the first one remembers how this item ended, and its upload
    // would return the old ERROR_507 at once.
    const { transfers, upload: uploadAgain } = startEngine(box);
    expect(await uploadAgain([kept])).toEqual(['COMPLETE']);
    // The picture must not be there twice, although the item was uploaded twice.
    expect(await box.files()).toEqual(HALVES);

    await controls.setCapacity({ box: box.id, bytes: HALVES[0].size });
    // A folder of its own tells this upload from the one before, since both items bear the same
    // name.
    await uploadAgain([stopped], {
      folderId: (await controls.addItem({ ...box.where, kind: 'folder', name: 'Inbox' })).id,
    });
    transfers.cancelUpload([stopped.id]);
    await until(async () => (await box.files('Inbox')).length === 1);
    // Calling off the upload gives up the movement, but the picture that has arrived stays.
    expect(await box.files('Inbox')).toEqual([HALVES[0]]);
  });
});

test('a film that goes to two boxes at once gets to both, and leaves no copy on the phone', async () => {
  const box = await addBox();
  const { transfers } = startEngine(box);
  const outcomes = [];
  transfers.on('UploadProgress', ({ type }) => outcomes.push(type));
  const { id: fileUri } = putItem({ name: 'SLOW.MOV', subtypes: ['highFrameRate'] });
  const film = { fileId: 'one', fileUri, folderId: 'root' };
  // Handed over directly, because the upload helper takes the item's id as fileId, and two uploads
  // of one film would then share one outcome. startEngine reaches the same box under any device
  // id, so the second id only makes the engine treat it as another target.
  await transfers.setUploadFiles([film, { ...film, fileId: 'other', sharedDeviceId: 'another box' }]);
  await until(() => outcomes.length === 2);
  expect(outcomes).toEqual(['COMPLETE', 'COMPLETE']);
  expect(ownFiles()).toHaveLength(0);
});

(isIOS ? test : test.skip)('a film that is stopped while an iPhone still copies it leaves no copy behind', async () => {
  const box = await addBox();
  const { transfers, upload } = startEngine(box);
  const { copyAsync } = require('expo-file-system/legacy');
  // The usual copy is kept, so that the delayed one can still do the real work. Only the next call
  // is delayed, and later ones copy as usual.
  const copy = copyAsync.getMockImplementation();
  let letGo;
  const isFree = new Promise((resolve) => (letGo = resolve));
  const copied = new Promise((resolve) => {
    copyAsync.mockImplementationOnce(async (how) => {
      await isFree;
      await copy(how);
      resolve();
    });
  });
  const film = putItem({ name: 'SLOW.MOV', subtypes: ['highFrameRate'] });
  upload([film]);
  // Looks for this film's own id, as the mock may also hold calls for other items.
  await until(() => copyAsync.mock.calls.some(([{ from }]) => from === film.id));
  transfers.cancelAllUploads();
  // Another photo must get through while the cancelled copy still hangs, so the engine may not
  // wait for that copy.
  expect(await upload([putItem({ name: 'IMG_9.JPG' })])).toEqual(['COMPLETE']);

  // Only now does the copy write its file, long after the cancel, and the engine has to remove it
  // even so.
  letGo();
  await copied;
  await until(() => ownFiles().length === 0);
  expect(await box.files()).toEqual([whole('IMG_9.JPG')]);
});

test('a phone without room for a copy sends all the same', async () => {
  const box = await addBox();
  jest.spyOn(File.prototype, 'copy').mockRejectedValue(new Error('No space left on device'));
  expect(await startEngine(box).upload([putItem({ name: 'IMG_4.JPG' })])).toEqual(['COMPLETE']);
  expect(await box.files()).toEqual([whole('IMG_4.JPG')]);
  // The tests below share this prototype, and their copies would fail too.
  File.prototype.copy.mockRestore();
});

(isIOS ? test.skip : test)(
  'the app stops no send before Android has learnt, after a minute, that its line is dead',
  async () => {
    const box = await addBox();
    const { upload } = startEngine(box);
    const { setTimeout } = globalThis;
    const { start } = FileSystemUploadTask.prototype;
    const MINUTE = 60_000;
    // Waits of a minute or more pass a hundred times faster: 62,000 ms become 620, while 5,000 ms
    // stay as they are.
    jest
      .spyOn(globalThis, 'setTimeout')
      .mockImplementation((then, ms) => setTimeout(then, ms < MINUTE ? ms : ms / 100));
    let starts = 0;
    FileSystemUploadTask.prototype.start = async function (...how) {
      starts++;
      this.stop = new AbortController();
      // Two seconds more than the minute, through the shortened timer, so an engine that gives up
      // at a minute or sooner has stopped the send before the check below.
      await new Promise((resolve) => globalThis.setTimeout(resolve, MINUTE + 2000));
      if (this.stop.signal.aborted) throw new Error('Cancelled');
      return start.apply(this, how);
    };
    const uploaded = upload([putItem({ name: 'FAR.JPG' })]);
    // Ends on a second start as well as on arrival, so a needless restart fails the count below
    // instead of hanging the test.
    await until(async () => starts > 1 || (await box.files())[0]?.size > 0);
    FileSystemUploadTask.prototype.start = start;
    expect([await uploaded, starts]).toEqual([['COMPLETE'], 1]);
    globalThis.setTimeout.mockRestore();
  },
);

test('a look for the copy of the phone leaves no other behind, and waits for none from its cloud', async () => {
  const box = await addBox();
  const { transfers, upload } = startEngine(box);
  const film = putItem({ name: 'FILM.MOV' });
  await upload([film, putItem({ name: 'SLOW.MOV', subtypes: ['highFrameRate'] })]);
  // Whether this film is found does not matter here, only that the look leaves no file behind.
  await transfers.getFileByHash(whole('SLOW.MOV').hash).catch(() => {});
  expect(ownFiles()).toHaveLength(0);
  const { hash } = whole('FILM.MOV');
  expect(await transfers.getFileByHash(hash)).toBe(film.file);
  // The phone has run short of room since, and has a smaller one at hand.
  film.isSmall = true;
  if (isIOS) await expect(transfers.getFileByHash(hash)).rejects.toThrow();
});

test('time in the background sends what an earlier run has left, and is then given back', async () => {
  const box = await addBox();
  const { kill, upload } = startEngine(box);
  const { registerTaskAsync } = require('expo-background-task');
  const photo = putItem({ name: 'IMG_3.JPG' });
  await controls.spoilUploads({ how: 'stall' });
  upload([photo]);
  // The box lists the file although its upload has stalled, which shows that the send has begun.
  await until(async () => (await box.files()).length > 0);
  kill();

  startEngine(box);
  require('react-native').AppState.currentState = 'background';
  // Required after startEngine, which resets the modules, so that this is the task defined by the
  // engine now running.
  const [taskName, runInBackground] = require('expo-task-manager').defineTask.mock.lastCall;
  const tasks = require('expo-background-task');
  expect(await runInBackground()).toBe(tasks.BackgroundTaskResult.Success);
  // An iPhone must hear of the end of the task while it still knows it. Android puts the app to sleep with that end.
  expect(tasks.unregisterTaskAsync).toHaveBeenCalledTimes(isIOS ? 0 : 1);
  expect(await box.files()).toEqual([whole('IMG_3.JPG')]);
  expect(registerTaskAsync).toHaveBeenCalledWith(taskName, { minimumInterval: 15 });
  await until(() => tasks.unregisterTaskAsync.mock.calls.length > 0);
  expect(tasks.unregisterTaskAsync).toHaveBeenCalledWith(taskName);
});

test('what was chosen just before the app was left is sent in the background', async () => {
  const box = await addBox();
  const { transfers } = startEngine(box);
  const photo = putItem({ name: 'IMG_5.JPG' });
  const { registerTaskAsync } = require('expo-background-task');
  // Drops earlier registrations, so that the one seen below comes from this announcement.
  registerTaskAsync.mockClear();
  await transfers.announceUploadFiles([{ fileId: photo.id, fileUri: photo.id, folderId: 'root' }]);
  // Android runs no timer from now on, and so the hand-over waits.
  require('react-native').AppState.currentState = 'background';
  const [taskName, runInBackground] = require('expo-task-manager').defineTask.mock.lastCall;
  expect(registerTaskAsync).toHaveBeenCalledWith(taskName, expect.anything());
  await runInBackground();
  // Read at once, without waiting: the task may not end before the file is in the box whole.
  expect(await box.files()).toEqual([whole('IMG_5.JPG')]);
});

(isIOS ? test : test.skip)(
  'what an iPhone has put off is sent as soon as the person is back',
  async () => {
    const box = await addBox();
    const { upload } = startEngine(box);
    const { AppState } = require('react-native');
    const started = jest.spyOn(FileSystemUploadTask.prototype, 'start').mockClear();
    AppState.currentState = 'background';
    const uploaded = upload([putItem({ name: 'IMG_6.JPG' })]);
    // The send has begun in the background, and the person returns only after that.
    await until(() => started.mock.calls.length > 0);
    AppState.currentState = 'active';
    // Each call holds an event name and its listener. The state is set before they are told, so a
    // listener that reads it finds the new one.
    for (const [, tell] of AppState.addEventListener.mock.calls) tell('active');
    expect(await uploaded).toEqual(['COMPLETE']);
    expect(await box.files()).toEqual([whole('IMG_6.JPG')]);
  },
  20_000,
);

(isIOS ? test : test.skip).each(['plays music', 'grants time'])(
  'what an iPhone has put off is sent while it %s in the background',
  async (what) => {
    const box = await addBox();
    const { upload } = startEngine(box);
    const { now } = Date;
    const since = now();
    // The clock runs five times as fast, so two real seconds count as ten. Timers keep their own
    // pace.
    const hurried = jest.spyOn(Date, 'now').mockImplementation(() => since + 5 * (now() - since));
    const started = jest.spyOn(FileSystemUploadTask.prototype, 'start').mockClear();
    require('react-native').AppState.currentState = 'background';
    const uploaded = upload([putItem({ name: 'IMG_10.JPG' }), putItem({ name: 'IMG_11.JPG' })]);
    await until(() => started.mock.calls.length > 0);
    const [, runInBackground] = require('expo-task-manager').defineTask.mock.lastCall;
    // In the other case nothing wakes the engine from outside, and it has to send again by itself.
    if (what === 'grants time') await runInBackground();
    expect(await uploaded).toEqual(['COMPLETE', 'COMPLETE']);
    // Only the first was put off.
    expect(started).toHaveBeenCalledTimes(3);
    hurried.mockRestore();
  },
  40_000,
);

(isIOS ? test : test.skip)(
  'what an iPhone had put off when it ended the app is sent as soon as that is opened again',
  async () => {
    const box = await addBox();
    const photo = putItem({ name: 'IMG_8.JPG' });
    const { upload, kill } = startEngine(box);
    const started = jest.spyOn(FileSystemUploadTask.prototype, 'start').mockClear();
    require('react-native').AppState.currentState = 'background';
    upload([photo]);
    await until(() => started.mock.calls.length > 0);
    // The app ends while the send is still put off, so only the next engine can finish it.
    kill();
    const { upload: uploadAgain } = startEngine(box);
    require('react-native').AppState.currentState = 'active';
    expect(await uploadAgain([photo])).toEqual(['COMPLETE']);
    expect(await box.files()).toEqual([whole('IMG_8.JPG')]);
  },
  20_000,
);

(isIOS ? test : test.skip)(
  'what an iPhone has sent while the app slept does not begin anew on the return',
  async () => {
    const box = await addBox();
    const { upload } = startEngine(box);
    const { AppState } = require('react-native');
    const { start } = FileSystemUploadTask.prototype;
    let starts = 0;
    FileSystemUploadTask.prototype.start = async function (...how) {
      starts++;
      this.stop = new AbortController();
      await until(() => AppState.currentState === 'active');
      // Half a second after the return leaves the engine time to stop the send or start another,
      // which the count of starts or the signal would show.
      await new Promise((resolve) => setTimeout(resolve, 500));
      if (this.stop.signal.aborted) throw new Error('Cancelled');
      return start.apply(this, how);
    };
    AppState.currentState = 'background';
    const uploaded = upload([putItem({ name: 'LONG.MOV' })]);
    await until(() => starts > 0);
    AppState.currentState = 'active';
    for (const [, tell] of AppState.addEventListener.mock.calls) tell('active');
    expect([await uploaded, starts]).toEqual([['COMPLETE'], 1]);
    FileSystemUploadTask.prototype.start = start;
  },
);

test('the phone stays awake while somebody uploads, and neither before nor longer', async () => {
  const box = await addBox();
  const { upload } = startEngine(box);
  const { addEventListener, fetch } = require('@react-native-community/netinfo');
  const { held } = require('expo-keep-awake');
  const hold = jest.spyOn(held, 'add');
  fetch.mockClear().mockResolvedValue({ type: 'none' });
  const uploaded = upload([putItem({ name: 'IMG_7.JPG' })]);
  // Once the engine has asked for the network it knows that there is none. Without this wait the
  // next check could pass merely by coming too early.
  await until(() => fetch.mock.calls.length > 0);
  expect(hold).not.toHaveBeenCalled();

  fetch.mockResolvedValue({ type: 'wifi' });
  // Told again on each round, so a listener that is added late hears of the network too.
  await until(() => {
    for (const [hear] of addEventListener.mock.calls) hear({ type: 'wifi' });
    return hold.mock.calls.length > 0;
  });
  await uploaded;
  await until(() => held.size === 0);
});

test('an upload that the phone cuts off night after night has not failed', async () => {
  const box = await addBox();
  const { upload } = startEngine(box);
  const { addEventListener } = require('@react-native-community/netinfo');
  const [, runInBackground] = require('expo-task-manager').defineTask.mock.lastCall;
  require('react-native').AppState.currentState = 'background';
  // The queue looks again as soon as the network is back.
  const reconnect = () => {
    for (const [hear] of addEventListener.mock.calls) hear({ type: 'wifi' });
  };
  // The first five sends fail, each moving the clock on by a day, and the sixth goes through. The
  // network returns 100 ms later, because onWake is called before the send throws.
  const { restore } = cutSends({ name: 'LONG.MOV', times: 5, onWake: () => setTimeout(reconnect, 100) });
  const uploaded = upload([putItem({ name: 'LONG.MOV' })]);
  await runInBackground();
  expect(await uploaded).toEqual(['COMPLETE']);
  restore();
  expect(await box.files()).toEqual([whole('LONG.MOV')]);
});

test('what lies only in the cloud of an iPhone is told as that', async () => {
  const { upload } = startEngine(await addBox());
  const items = [putItem({ name: 'A.HEIC', isInCloud: true }), putItem({ name: 'B.MOV', isInCloud: true })];
  // Android has no such cloud to name, and so tells a plain error.
  expect(await upload(items)).toEqual(items.map(() => (isIOS ? 'ERROR_ICLOUD' : 'ERROR')));
});

test('a notice is shown with its values filled in', async () => {
  const { transfers } = startEngine(await addBox());
  const { scheduleNotificationAsync } = require('expo-notifications');
  // The number 400 reaches the phone as the text '400', and the null trigger shows the notice at
  // once.
  transfers.scheduleLocalNotification('Found {{productName}}', 'Come back', { productName: 'Ulo' }, 400);
  await until(() => scheduleNotificationAsync.mock.calls.length > 0);
  const content = { title: 'Found Ulo', body: 'Come back' };
  expect(scheduleNotificationAsync).toHaveBeenCalledWith({ identifier: '400', content, trigger: null });
});
