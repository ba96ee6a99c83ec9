// Whatever happens on the way, each file arrives once and whole.
import { readFile } from 'node:fs/promises';
import { screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { startUploading, whole } from '@/app/testing/starts/startUploading';
import { owner, partner } from '../../../../simulator/family';
import { bodyOf } from '../../../../simulator/library/items';

/** All attempts of a job that fails at once. */
const ALL_TRIES = 25_000;
const TAKEN = Date.UTC(2024, 4, 1, 12);

const CREATE = { match: 'resolveNameConflict', times: 1 };
const SEND = { match: '/content', method: 'PUT', times: 1 };
const READ_BACK = { match: 'trashed%2Ccustom', method: 'GET', times: 1 };
const JOIN = { match: '/fileGroups/', method: 'PUT', times: 1 };

test('files arrive under their names with their time, a photo picked twice arrives twice, and originals stay', async () => {
  const { app, folder, library, upload, onBox, states } = await startUploading();
  await upload(['a.b.jpg', 'c.txt']);
  await upload(['a.b.jpg']);

  expect(await onBox()).toEqual([whole('a.b.jpg'), whole('c.txt'), whole('a.b.jpg', 'a.b (1).jpg')]);
  expect(library.tree.named(folder, 'a.b.jpg')).toMatchObject({ cTime: TAKEN, body: { mimeType: 'image/jpeg' } });
  expect(states()).toEqual([]);
  expect(app.phone.disk.stored.has('/library/a.b.jpg')).toBe(true);
  expect([...app.phone.storage].filter(([key, text]) => !key.startsWith('vault:') && text.includes('eyJ'))).toEqual([]);

  const { transfers } = await import('@/platform/transfers');
  expect(await transfers.getFileByHash(whole('c.txt').hash)).toBe('file:///library/c.txt');
  app.phone.disk.put('/library/c.txt', Buffer.from('edited'));
  await expect(transfers.getFileByHash(whole('c.txt').hash)).rejects.toThrow();
});

describe.each([
  ['is killed', true],
  ['runs on', false],
])('when the app %s', (_, isKilled) => {
  test.each([
    ['the box never hears the wish for a file', { ...CREATE, isSilent: true }, 1],
    ['the answer to that wish is lost', { ...CREATE, isCut: true }, 1],
    ['the send stands still', { ...SEND, isSilent: true }, 2],
    ['the answer to the send is lost', { ...SEND, isCut: true }, 1],
    ['the file cannot be read back', { ...READ_BACK, status: 502 }, 1],
    ['the answer to joining the album is lost', { ...JOIN, isCut: true }, 1],
    ['the token is refused', { ...SEND, status: 401 }, 2],
  ])('after %s, the file arrives once', async (_, fault, sent) => {
    const { app, library, upload, stage, onBox, states, sends } = await startUploading();
    const album = library.createGroup({ ownerId: owner.id, name: 'Summer' });
    const photo = await stage('new.jpg');
    app.box.faults.add(fault);
    await upload([photo], { fileGroupId: album.id, isCamera: true });
    expect(states()).toEqual(['IN_PROGRESS']);
    expect(app.phone.disk.stored.has(photo.uri)).toBe(true);

    if (isKilled) await app.restart({ atOnce: true });
    await app.advance(!isKilled && 'isSilent' in fault ? 73_000 : 3000);

    expect(await onBox()).toEqual([whole('new.jpg')]);
    expect([...album.files.keys()].map(({ name }) => name)).toEqual(['new.jpg']);
    expect(sends()).toHaveLength(sent);
    expect(states()).toEqual([]);
    expect(app.phone.disk.stored.has(photo.uri)).toBe(false);
    expect(app.phone.downloads).toEqual([]);
  });
});

test('a box that takes 45 s to make a file gets no empty one beside it', async () => {
  const { app, upload, onBox } = await startUploading();
  await app.controls.addFault({ ...CREATE, delayMs: 45_000 });
  await upload(['a.jpg']);
  await app.advance(120_000);
  expect(await onBox()).toEqual([whole('a.jpg')]);
});

test('what was chosen a moment before the app is killed arrives after the next start', async () => {
  const { app, choose, stage, onBox, sends } = await startUploading();
  // The sign-in is stored a moment after it is made.
  await app.advance(2000);
  const photo = await stage('new.jpg');
  await choose([photo], { isCamera: true });
  await choose(['a.jpg']);
  expect(sends()).toEqual([]);
  // The end of a test's app cuts the pause short, but an app that is killed hands nothing over.
  vi.spyOn((await import('@/platform/transfers')).transfers, 'setUploadFiles').mockResolvedValue();
  await app.restart({ atOnce: true });
  await app.advance(3000);

  expect(await onBox()).toHaveLength(2);
  expect(await onBox()).toEqual(expect.arrayContaining([whole('new.jpg'), whole('a.jpg')]));
  expect([app.phone.disk.stored.has(photo.uri), app.phone.downloads]).toEqual([false, []]);
});

test('all that was chosen arrives, though the app is killed before each photo has been stored', async () => {
  const { app, choose, onBox } = await startUploading();
  // The sign-in is stored a moment after it is made.
  await app.advance(2000);
  const { keyValue } = await import('@/platform/key-value');
  const { set } = keyValue;
  const storing = vi.spyOn(keyValue, 'set');
  storing.mockImplementation((key, text) => (key.includes(':job:b.jpg') ? new Promise(() => {}) : set(key, text)));
  const names = ['a.jpg', 'b.jpg', 'c.jpg'];
  await choose(names);
  storing.mockRestore();
  await app.restart({ atOnce: true });
  await app.advance(3000);
  expect(await onBox()).toEqual(names.map((name) => whole(name)));
});

test('what the old phone has sent since the new one was set up from its copy is not sent again', async () => {
  const { app, library, choose, onBox, sends } = await startUploading();
  const album = library.createGroup({ ownerId: owner.id, name: 'Summer' });
  await app.controls.unplug({});
  await choose(['a.jpg', 'b.jpg'], { fileGroupId: album.id });
  await app.advance(3000);
  const copy = [...app.phone.storage];
  await app.controls.plug({});
  await app.restart();
  await app.advance(3000);
  const arrived = [whole('a.jpg'), whole('b.jpg')];
  expect(await onBox()).toEqual(arrived);

  app.phone.storage.clear();
  for (const [key, text] of copy) app.phone.storage.set(key, text);
  await app.restart({ atOnce: true });
  await app.advance(3000);
  expect([await onBox(), sends().length, album.files.size]).toEqual([arrived, 2, 2]);
});

test('what waits for the next start is sent beside another photo of its name and size, of which the box tells no hash', async () => {
  const { app, folder, library, choose, onBox } = await startUploading();
  const { size } = whole('a.jpg');
  const body = { key: 'another', mimeType: 'image/jpeg', size, original: async () => 'another'.padEnd(size) };
  library.create({ name: 'a.jpg', ownerId: owner.id, parentID: folder.id, takenAt: TAKEN - 1000, body });
  await app.controls.unplug({});
  await choose(['a.jpg']);
  await app.advance(3000);
  await app.controls.plug({});
  await app.restart({ atOnce: true });
  await app.advance(3000);
  expect(await onBox()).toEqual([{ name: 'a.jpg', size }, whole('a.jpg', 'a (1).jpg')]);
});

test.each([
  ['the answer to its send was lost', { ...SEND, isCut: true }],
  ['it could not be read back', { ...READ_BACK, status: 502 }],
  ['it could not join its album', { ...JOIN, status: 502 }],
])('a file that somebody edits after %s is neither written over nor removed', async (_, fault) => {
  const { app, folder, library, upload, onBox } = await startUploading();
  const album = library.createGroup({ ownerId: owner.id, name: 'Summer' });
  for (const name of ['a.jpg', 'b.jpg']) {
    app.box.faults.add(fault);
    await upload([name], { fileGroupId: album.id });
    const arrived = library.tree.named(folder, name);
    if (arrived) library.write(arrived, bodyOf('image/jpeg', Buffer.from('edited')));
    if (name === 'a.jpg') await app.advance(3000);
  }
  await app.dispatch(app.actions.uploads.onCancelUploads(true));
  expect(await onBox()).toMatchObject([
    { name: 'a.jpg', size: 6 },
    whole('a.jpg', 'a (1).jpg'),
    { name: 'b.jpg', size: 6 },
  ]);
});

test('a body that was changed on the way is sent again, and a file that has vanished is made anew', async () => {
  const { app, folder, library, upload, onBox, states } = await startUploading();
  await app.controls.spoilUploads({ how: 'corrupt', times: 2 });
  await upload(['a.jpg', 'b.jpg']);
  expect(states()).toEqual(['IN_PROGRESS', 'IN_PROGRESS']);

  await app.controls.deleteItem({ item: library.tree.named(folder, 'b.jpg')?.id ?? '' });
  await app.advance(3000);
  expect(await onBox()).toEqual([whole('a.jpg'), whole('b.jpg')]);
});

test.each([
  ['comes at once', {}],
  ['comes when the engine has made it anew', { trickleMs: 12_000 }],
  ['is lost', { isCut: true }],
])('a photo that is deleted on its way does not come back, and the answer to that %s', async (_, answer) => {
  const { app, folder, library, upload, onBox } = await startUploading({ screens: true });
  await app.controls.addFault({ ...SEND, times: 2, delayMs: 7000 });
  await upload(['wrong.jpg']);
  screen.getByText('Importing 1 item');
  await app.controls.addFault({ match: '/sdk/v1/batch', method: 'POST', times: 1, ...answer });
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([library.tree.named(folder, 'wrong.jpg')?.id ?? '']));
  await app.advance(13_000);
  expect(screen.queryByText('Importing 1 item')).toBeNull();
  await app.advance(60_000);
  expect(await onBox()).toEqual([]);
});

test('who deletes a folder is told that a photo has not arrived there', async () => {
  // Android would offer the backup in between.
  const { app, folder, upload } = await startUploading({ os: 'ios' });
  await app.controls.addFault({ ...SEND, delayMs: 7000 });
  await upload(['a.jpg']);
  await app.dispatch(app.actions.files.onFolderSelected(folder.id));
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([folder.id]));
  await app.advance(20_000);
  expect(app.phone.alert.shown?.message).toBe('Destination folder not found');
});

test('after a lost answer only its own empty file is adopted', async () => {
  const { app, folder, library, upload, onBox } = await startUploading();
  const other = (name: string, cTime: number, text = '') =>
    library.create({
      name,
      cTime,
      ownerId: partner.id,
      parentID: folder.id,
      body: bodyOf('text/plain', Buffer.from(text)),
    });
  other('a.jpg', TAKEN, 'theirs');
  other('a (1).jpg', TAKEN - 1000);
  other('0.jpg', TAKEN);
  // The first job has an empty file of the same name and time when the second looks for its own.
  app.box.faults.add({ ...SEND, status: 502, times: 2 });
  await upload(['a.jpg']);
  app.box.faults.add({ ...CREATE, isCut: true });
  await upload(['a.jpg']);
  await app.advance(10_000);

  expect(await onBox()).toEqual([
    { name: 'a.jpg', size: 6 },
    { name: 'a (1).jpg', size: 0 },
    { name: '0.jpg', size: 0 },
    whole('a.jpg', 'a (2).jpg'),
    whole('a.jpg', 'a (3).jpg'),
  ]);
});

test('without a network the queue waits, also across a restart with an album that cannot be asked for', async () => {
  const { app, library, choose, onBox, states } = await startUploading();
  const album = library.createGroup({ ownerId: owner.id, name: 'Summer' });
  await choose(['a.jpg', 'b.jpg'], { fileGroupId: album.id });
  await app.settle(() => app.phone.connection.set({ type: 'none' }));
  await app.advance(ALL_TRIES);
  await app.restart();
  await app.advance(ALL_TRIES);
  expect(states()).toEqual(['IN_PROGRESS', 'IN_PROGRESS']);

  await app.settle(() => app.phone.connection.set({ type: 'wifi' }));
  await app.advance(3000);
  expect(await onBox()).toEqual([whole('a.jpg'), whole('b.jpg')]);
  expect(album.files.size).toBe(2);
  // A start without a network also fails to read the remote messages.
  app.takeErrors();
});

test('a box that has gone silent in the middle of a photo holds up no photo for another', async () => {
  const { app, upload, onBox } = await startUploading();
  const { id } = await app.controls.addBox({ name: 'Attic', photos: 0 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg', 'b.jpg']);
  await upload(['c.jpg'], { isShared: true, deviceId: id, selectedFolder: 'root' });
  expect(await onBox({ box: id, folder: undefined })).toEqual([whole('c.jpg')]);
  await app.advance(73_000);
  expect(await onBox()).toEqual([whole('a.jpg'), whole('b.jpg')]);
});

test('a send that keeps moving is never cut, however long it takes', async () => {
  const { app, upload, onBox, sends } = await startUploading();
  const sources = await import('@/platform/transfers/sources');
  vi.spyOn(sources, 'openSource').mockImplementation(async (uri) => {
    const source = await app.phone.disk.openSource(uri);
    const send: typeof source.send = async (request, signal, onProgress) => {
      for (let step = 0; step < 3; step++) {
        await new Promise((resolve) => setTimeout(resolve, 50_000));
        onProgress({ bytesSent: step });
      }
      return source.send(request, signal, onProgress);
    };
    return { ...source, send };
  });
  await upload(['long.mp4.txt']);
  await app.advance(151_000);
  expect(await onBox()).toEqual([whole('long.mp4.txt')]);
  expect(sends()).toHaveLength(1);
});

describe('a film of 4 GB whose last byte has gone out', () => {
  const size = 4e9;

  async function startWithFilm(fault: object = { isSilent: true }) {
    const uploading = await startUploading();
    const { app, folder, library, upload } = uploading;
    async function enlarge() {
      const sources = await import('@/platform/transfers/sources');
      vi.spyOn(sources, 'openSource').mockImplementation(async (uri) => {
        const source = await app.phone.disk.openSource(uri);
        if (!uri.endsWith('.mp4')) return source;
        const send: typeof source.send = (request, signal, onProgress) =>
          source.send(request, signal, () => onProgress({ bytesSent: size }));
        return { ...source, size, send };
      });
    }
    await enlarge();
    app.box.faults.add({ ...SEND, ...fault });
    app.phone.disk.put('/library/film.mp4', Buffer.from('film'));
    await upload([{ id: 'film', uri: '/library/film.mp4', timeStamp: TAKEN, isVideo: true }]);
    return {
      ...uploading,
      async restart() {
        await app.restart({ atOnce: true });
        await enlarge();
      },
      /** The box has put it into its place. */
      settle() {
        const film = library.tree.named(folder, 'film.mp4');
        if (film) library.write(film, { ...bodyOf('video/mp4', Buffer.from('film')), size });
      },
    };
  }

  test.each([false, true])(
    'is not sent again while the box may be busy with it (the app is killed: %s)',
    async (isKilled) => {
      const { app, upload, onBox, sends, states, restart, settle } = await startWithFilm();
      if (isKilled) await restart();
      await app.advance(100_000);
      await upload(['a.jpg']);
      await app.advance(3000);
      expect(await onBox()).toEqual([{ name: 'film.mp4', size: 0 }, whole('a.jpg')]);
      app.box.faults.add({ ...READ_BACK, status: 502, times: 4 });
      await app.advance(200_000);
      settle();
      await app.advance(10_000);
      expect([sends().length, states()]).toEqual([2, []]);
      expect(await onBox()).toEqual([{ name: 'film.mp4', size }, whole('a.jpg')]);
    },
  );

  test('is sent again once that has taken too long', async () => {
    const { app, sends } = await startWithFilm();
    await app.advance(380_000);
    expect(sends()).toHaveLength(1);
    await app.advance(30_000);
    expect(sends()).toHaveLength(2);
  });

  test.each([
    ['the box', 500, 2],
    ['a relay, for a box that may be busy', 504, 1],
  ])('is sent again at once only after a refusal by the box itself (%s answers %i)', async (_, status, sent) => {
    const { app, sends } = await startWithFilm({ status });
    await app.advance(3000);
    expect(sends()).toHaveLength(sent);
  });
});

test.each([
  ['a few seconds', 5000],
  ['half a minute', 30_000],
  ['an hour', 3_600_000],
])('a send that stands still while the phone lets the app sleep for %s is given time to go on', async (_, sleep) => {
  const { app, upload, onBox, sends } = await startUploading();
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg']);
  vi.setSystemTime(Date.now() + sleep);
  await app.advance(65_000);
  expect(sends()).toHaveLength(1);
  await app.advance(80_000);
  expect([sends().length, await onBox()]).toEqual([2, [whole('a.jpg')]]);
});

test('a clock that is set back holds up no further attempt', async () => {
  const { app, upload, onBox } = await startUploading();
  app.box.faults.add({ ...SEND, status: 502 });
  await upload(['a.jpg']);
  vi.setSystemTime(Date.now() - 86_400_000);
  await app.advance(5000);
  expect(await onBox()).toEqual([whole('a.jpg')]);
});

test('a file for the box of another person goes by its relay, which the cloud names after a restart', async () => {
  const { app, upload, onBox, sends } = await startUploading();
  await app.controls.addBox({ owner: 'ada@example.com' });
  const theirs = [...app.box.world.boxes.values()].at(-1) ?? app.box.world.box;
  const ownerId = theirs.owner.id;
  const folder = theirs.content.create({ name: 'Ours', ownerId, parentID: theirs.content.rootOf(ownerId).id });
  const right = 'ReadFile_WriteFile';
  await app.controls.shareItem({ box: theirs.id, person: ownerId, item: folder.id, receiver: owner.id, right });

  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg'], { selectedFolder: folder.id, isShared: true, deviceId: theirs.id });
  await app.controls.spoilUploads({ how: 'cut' });
  await app.restart({ atOnce: true });
  expect(app.state.uploads.uploadFiles.first()).toMatchObject({ isShared: true, uri: '/library/a.jpg' });
  await app.advance(3000);

  expect(await onBox({ box: theirs.id, folder: folder.id })).toEqual([whole('a.jpg')]);
  expect(sends().at(-1)?.address).toContain(`${theirs.id}/relay/`);
});

test('a photo and a video that have arrived stand in the timeline, and the box has small pictures of them', async () => {
  const { app, library, upload } = await startUploading({ photos: 40 });
  await app.controls.addSamples();
  const samples = library.tree.timeline;
  const chosen = [
    samples.find(({ body }) => !body?.duration),
    samples.find(({ body }) => body?.mimeType === 'video/mp4'),
  ];
  const uris = ['/library/new.jpg', '/library/new.mp4'];
  for (const [at, uri] of uris.entries()) {
    const original = (await chosen[at]?.body?.original(TAKEN)) ?? '';
    app.phone.disk.put(uri, typeof original === 'string' ? await readFile(original) : original);
  }
  await upload(uris.map((uri) => ({ id: uri, uri, timeStamp: TAKEN })));

  const arrived = library.tree.timeline.filter(({ name }) => name.startsWith('new.'));
  expect(arrived.map(({ name, body }) => [name, !!body?.duration]).sort()).toEqual([
    ['new.jpg', false],
    ['new.mp4', true],
  ]);
  for (const { body } of arrived) {
    const preview = body?.picture && (await library.previews(body.picture, '200c'));
    // As every JPEG begins.
    expect(preview?.toString('hex', 0, 3)).toBe('ffd8ff');
  }
});
