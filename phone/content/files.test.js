/*
 * Checks the file module on texts, free space and downloads, and then the upload to the storage.
 * An ordinary download runs through the start of a native task, which the tests spy on or replace,
 * while one with a `patience` goes through react-native-blob-util. Either gives back the HTTP
 * status when there is one and rejects when there is none. Stubs of start that are meant for a
 * single call are used up by it, and the lasting one is restored by its test.
 */
import { File, Paths, UploadType } from 'expo-file-system';
import { AppState } from 'react-native';
import blobs from 'react-native-blob-util';
import { files } from '@/platform/files';
import { uploadToStorage } from '@/platform/object-storage';
import { FileSystemDownloadTask } from '../../node_modules/expo-file-system/mocks/FileSystem';

// The package brings a file system in memory as the stand-in for its native part.
const { documents, downloads } = files.directories();

test('a text is written, added to, listed and removed, also under a name that an address must escape', async () => {
  const directory = `${documents}/Logs/of today`;
  const path = `${directory}/50% #1.log`;
  // A directory that does not exist is listed as empty and does not fail.
  expect(await files.list(directory)).toEqual([]);

  // Adding to a file that is not there creates it. The write after it replaces 'old', so only the
  // later two texts are read back.
  await files.append(path, 'old');
  await files.write(path, 'Grüße');
  await files.append(path, ', more');
  expect(await files.read(path)).toBe('Grüße, more');
  // The slash at the end of the directory must not show up doubled in the path.
  expect(await files.list(`${directory}/`)).toMatchObject([{ name: '50% #1.log', path, isFile: true }]);
  expect(await files.list(`${documents}/Logs`)).toEqual([{ name: 'of today', path: directory, isFile: false }]);

  await files.remove(path);
  // Removing a file that is already gone does not fail.
  await files.remove(path);
  expect(await files.exists(path)).toBe(false);
});

test('the free room is what an app may write, without what the system keeps for itself', async () => {
  expect(Paths.availableDiskSpace).toBe(500_000_000);
  // This is 100,000,000 less than the figure above, so the disk's own number is not simply passed
  // on.
  expect(await files.freeSpace()).toBe(400_000_000);
});

test('a download tells its status, and fails when there is none', async () => {
  const path = `${downloads}/photo.jpg`;
  const native = jest.spyOn(FileSystemDownloadTask.prototype, 'start');
  const headers = { authorization: 'Bearer token' };
  expect(await files.download('https://box/photo', path, { headers })).toBe(200);
  const [url, file, options] = native.mock.calls[0];
  expect([url, file.uri, options.headers]).toEqual(['https://box/photo', files.uri(path), headers]);

  // The status is read out of the error's words, in either wording, and returned. The timeout
  // further down names no status, so its error is thrown.
  for (const words of ['HTTP 404', 'server returned HTTP 404']) {
    native.mockRejectedValueOnce(new Error(`Unable to download a file: ${words}`));
    expect(await files.download('https://box/gone', path)).toBe(404);
  }
  native.mockRejectedValueOnce(new Error('Unable to download a file: timeout'));
  await expect(files.download('https://box/photo', path)).rejects.toThrow('timeout');
});

test('the phone stays awake for each download, or an iPhone would break it off', async () => {
  const { held } = require('expo-keep-awake');
  const ends = [];
  jest
    .spyOn(FileSystemDownloadTask.prototype, 'start')
    .mockImplementation(() => new Promise((resolve) => ends.push(resolve)));
  const [first, second] = ['film.mp4', 'photo.jpg'].map((name) =>
    files.download('https://box/1', `${downloads}/${name}`),
  );
  // The downloads reach the native start only after pending promises have run. The same wait is
  // needed before each count of what is held.
  await new Promise(setImmediate);
  expect(held.size).toBe(2);
  ends[0]();
  await first;
  await new Promise(setImmediate);
  // Each download holds the phone awake on its own. With one shared hold, the end of the first
  // would let the phone sleep during the second.
  expect(held.size).toBe(1);
  ends[1]();
  await second;
  await new Promise(setImmediate);
  expect(held.size).toBe(0);
  // The stub answers every call with a promise that waits for `ends`, so the package's own start
  // is put back for the tests that follow.
  FileSystemDownloadTask.prototype.start.mockRestore();
});

// The columns are the name, the milliseconds spent away, whether the download is begun again, and
// whether the app had already been left when it was called.
test.each([
  ['begins anew after a look into another app', 60_000, true, false],
  ['begins anew, also if that was right after the press', 60_000, true, true],
  ['has failed after an hour', 3_600_000, false, false],
])('what was broken off while the app was left %s', async (_, away, beginsAnew, isBegunAway) => {
  const download = () => files.download('https://box/film', `${downloads}/film.mp4`);
  const native = jest.spyOn(FileSystemDownloadTask.prototype, 'start').mockClear();
  const turn = (state) => {
    AppState.currentState = state;
    // This calls each listener ever registered with the mock, also those of earlier downloads.
    for (const [, tell] of AppState.addEventListener.mock.calls) tell(state);
  };
  native.mockImplementationOnce(async () => {
    if (!isBegunAway) turn('background');
    throw new Error('The network connection was lost.');
  });
  if (isBegunAway) turn('background');
  // The catch is attached at once, so a rejection is handled whenever it comes and can be compared
  // as 'lost'.
  const outcome = download().catch(() => 'lost');
  await new Promise(setImmediate);
  // While the app is away nothing is tried again. The decision falls only on its return, by the
  // time that has passed.
  expect(native).toHaveBeenCalledTimes(1);
  // The argument is worked out after the spy is in place but before it has a fixed value, so it is
  // the real time plus the time away.
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + away);
  turn('active');
  expect(await outcome).toBe(beginsAnew ? 200 : 'lost');
  now.mockRestore();

  // The app is in front now, and the same error fails at once, without a second attempt.
  native.mockClear().mockRejectedValueOnce(new Error('The network connection was lost.'));
  await expect(download()).rejects.toThrow('lost');
  expect(native).toHaveBeenCalledTimes(1);
});

test('a download ends when it is aborted, even if the phone never says so', async () => {
  jest.spyOn(FileSystemDownloadTask.prototype, 'start').mockReturnValueOnce(new Promise(() => {}));
  const cancel = jest.spyOn(FileSystemDownloadTask.prototype, 'cancel');
  const wish = new AbortController();
  const download = () => files.download('https://box/photo', `${downloads}/photo.jpg`, { signal: wish.signal });

  const underWay = download();
  wish.abort();
  await expect(underWay).rejects.toThrow();
  expect(cancel).toHaveBeenCalledTimes(1);
  // The signal is already aborted, and the stub that never settles is used up, so it is the signal
  // that makes this download fail.
  await expect(download()).rejects.toThrow();
});

test('a patient download sets its own limit, keeps no error page, and can be aborted', async () => {
  const path = `${downloads}/logs.tar.gz`;
  const [cancel, onProgress, wish] = [jest.fn(), jest.fn(), new AbortController()];
  const download = (reply) => {
    // The reply is a promise and the task at once, as it also gets cancel and progress. Progress
    // arrives as texts, and '512' is to be told as the number 512.
    const task = Object.assign(reply, { cancel, progress: (listener) => listener('512', '-1') });
    blobs.config.mockReturnValueOnce({ fetch: () => task });
    return files.download('http://box/logs', path, { patience: 600_000, signal: wish.signal, onProgress });
  };
  // The body is written to the path before the status is known, as with a real reply. That is why
  // an error page has to be removed afterwards.
  const answer = (status) => files.write(path, 'body').then(() => ({ info: () => ({ status }) }));

  expect([await download(answer(200)), await files.exists(path)]).toEqual([200, true]);
  expect([blobs.config.mock.lastCall, onProgress.mock.lastCall]).toEqual([[{ path, timeout: 600_000 }], [512]]);
  // The status 500 is still returned, but the body that came with it is gone from the path.
  expect([await download(answer(500)), await files.exists(path)]).toEqual([500, false]);

  const silent = download(new Promise(() => {}));
  wish.abort();
  await expect(silent).rejects.toThrow('cancelled');
  expect(cancel).toHaveBeenCalled();
});

test('a file goes to the storage as a form, with its progress', async () => {
  const path = `${documents}/logs.tar.gz`;
  await files.write(path, 'archive');
  // The stub reports 1 of 4 bytes, which is to be told as the share 0.25. A refusal such as 403 is
  // returned with its text and not thrown.
  const task = jest.spyOn(File.prototype, 'createUploadTask').mockImplementationOnce((_, { onProgress }) => ({
    async uploadAsync() {
      onProgress({ bytesSent: 1, totalBytes: 4 });
      return { status: 403, body: 'Access denied' };
    },
  }));
  const watching = { signal: new AbortController().signal, onProgress: jest.fn() };
  const file = { uri: files.uri(path), name: 'logs.tar.gz', type: 'application/gzip' };

  const reply = await uploadToStorage(file, { url: 'https://storage', fields: { policy: 'logs' } }, watching);
  expect([reply, watching.onProgress.mock.calls]).toEqual([{ status: 403, text: 'Access denied' }, [[0.25]]]);
  expect(task.mock.contexts[0].uri).toBe(file.uri);
  // The fields of the form are sent on, and the file's name is added to them as `key`.
  expect(task.mock.calls).toMatchObject([
    ['https://storage', { uploadType: UploadType.MULTIPART, parameters: { policy: 'logs', key: 'logs.tar.gz' } }],
  ]);
});
