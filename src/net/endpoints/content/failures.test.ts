import { expect, test } from 'vitest';
import { startCalls } from '@/app/testing/starts/startCalls';
import { getFileGroupIdFromLocation } from './records';

const status = (code: number) => `"status":${code}`;

test('a listing that is cut, of another type or has a broken entry fails, and one without a list is empty', async () => {
  const { app, files, at } = await startCalls();
  const list = () => files.searchFiles(...at, 'root', { limit: 50, msgid: 'M' });
  const answer = (body: unknown) => app.box.faults.add({ match: 'parents', status: 200, body, times: 1 });

  for (const body of ['<html>', [], { files: 'none' }, { files: [{ id: 'a' }, null] }, { files: [], pageToken: 7 }]) {
    answer(body);
    await expect(list(), JSON.stringify(body)).rejects.toThrow(/^'Fetch Error' Error: \{"msg"/);
  }
  app.box.faults.add({ match: 'parents', isCut: true, times: 1 });
  await expect(list()).rejects.toThrow("'Fetch Error' ");

  answer({});
  expect(await list()).toEqual({ files: [], parentId: 'root' });
  answer({ files: [{ id: 'a', parentID: 'abc', newInFirmware: 1 }] });
  expect(await list()).toEqual({ files: [{ id: 'a', parentID: 'abc', newInFirmware: 1 }], parentId: 'abc' });
});

test('a search that fails is not one without results', async () => {
  const { app, search, at } = await startCalls();
  const find = () => search.filesSearch(...at, 'sea', { msgid: 'M' });
  app.box.faults.add({ match: 'filesSearch/text', status: 400, times: 1 });
  await expect(find()).rejects.toThrow(status(400));
  app.box.answer('filesSearch/text', { pageToken: 'more' });
  expect(await find()).toEqual({ files: [], pageToken: 'more' });
});

test('a refused start of a copy, link or folder fails', async () => {
  const { app, usb, permissions, files, at } = await startCalls();
  app.box.faults.add({ match: '/sdk/', method: 'POST', status: 403, body: { message: 'No' } });
  for (const started of [
    () => usb.startUSBCopy(...at, 'd', 'M'),
    () => usb.startCopyAllToUsb(...at, 'a', { ids: ['b'], destinationId: 'd', msgid: 'M' }),
    () => usb.startCopyToUSB(...at, 'a', { destinationId: 'd', msgid: 'M' }),
    () => usb.startUSBCopyFiles(...at, 'a', { msgid: 'M' }),
    () => permissions.createAlbumSharePermissions(...at, 'g', 's', 'M'),
  ]) {
    await expect(started()).rejects.toThrow(status(403));
  }
  await expect(files.createFile(...at, 'N', { parentID: 'd', mimeType: 'a/b', msgid: 'M' })).rejects.toThrow(
    'Error creating the file. Message: No, statusCode: 403',
  );
});

test('a file that its box has put into the trash is deleted, also when the answer was lost', async () => {
  const { app, files, at } = await startCalls();
  app.box.faults.add({ match: '/batch', isCut: true, times: 1 });
  app.box.faults.add({ match: '/files/a', method: 'GET', isPart: true, status: 200, body: { id: 'a', trashed: true } });
  expect((await files.deleteFiles(...at, ['a'], 'M')).results).toEqual([{ _status: 204 }]);
});

test('a link or a file that stays in its album fails the removal, and one that is gone does not', async () => {
  const { app, albums, permissions, at } = await startCalls();
  for (const remove of [
    () => permissions.deleteAlbumShareLinks(...at, ['gone', 'stays'], 'M'),
    () => albums.deleteFilesFromAlbum(...at, 'album', ['gone', 'stays'], 'M'),
  ]) {
    expect((await remove()).results.map(({ _status }) => _status)).toEqual([404, 404]);
    app.box.faults.add({ match: 'stays', isPart: true, status: 403, times: 1 });
    await expect(remove()).rejects.toThrow(status(403));
  }
});

test('the calls that somebody waits for end after their time', async () => {
  const { app, albums, files, usb, at } = await startCalls();
  for (const match of ['fileGroups', 'fileCopies', 'resolveNameConflict'])
    app.box.faults.add({ match, isSilent: true });
  const failures = [
    albums.createMediaAlbum(...at, { name: 'N' }, 'M'),
    albums.getAlbumData(...at, { id: 'g' }, 'M'),
    usb.getUSBCopiesStatus(...at, 'M'),
    files.createFile(...at, 'N', { parentID: 'd', mimeType: 'a/b', msgid: 'M' }),
  ].map((call) => call.catch((failure) => failure));
  await app.advance(30_000);
  expect(await Promise.all(failures)).toEqual([6000, 10_000, 10_000, 30_000].map((ms) => `${ms}ms ping timed out`));
});

test('the state of the copies is the first copy, else the count of running ones, else nothing', async () => {
  const { app, usb, at } = await startCalls();
  for (const [body, expected] of [
    [{ fileCopies: [{ id: 'a' }, { id: 'b' }], runningCount: 2 }, { id: 'a' }],
    [
      { fileCopies: [], runningCount: 2 },
      { fileCopies: [], runningCount: 2 },
    ],
    [{ fileCopies: [], runningCount: 0 }, {}],
  ]) {
    app.box.faults.add({ match: 'fileCopies', status: 200, body, times: 1 });
    expect(await usb.getUSBCopiesStatus(...at, 'M')).toEqual(expected);
  }
});

test('the id of a new group is the end of its location', () => {
  const locations = ['/sdk/v1/fileGroups/g', ['/a/g', '/a/h'], 'g', [], undefined];
  expect(locations.map(getFileGroupIdFromLocation)).toEqual(['g', 'g', 'g', '', '']);
});
