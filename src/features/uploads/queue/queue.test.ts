// What the app makes of uploads that end, fail or are stopped.
import { screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { TestApp } from '@/app/testing/startApp';
import { START_PAUSE, startUploading, whole } from '@/app/testing/starts/startUploading';
import { PING_URL_DELAY } from '@/config/constants';
import { getDevices, getIsManualUploadGoingOn } from '@/store/selectors';
import { FILES } from '@/store/types/content/files';
import { owner } from '../../../../simulator/family';
import { getUploadsActionsDispatchDelay } from './driver';

const ALL_TRIES = 25_000;
const SENDS = { match: '/content', method: 'PUT' };

const batches = (app: TestApp) =>
  app.told.filter(({ type }) => type === FILES.FILES_UPLOADED).map(({ payload }) => (payload as unknown[]).length);
const saved = (app: TestApp) => app.phone.downloads.map(({ name }) => name);
const engine = async () => (await import('@/platform/transfers')).transfers;

test.each([
  [60_000, 10_000],
  [60_001, 20_000],
  [600_000, 60_000],
  [600_001, 90_000],
])('%i ms after the hand-over, completions wait %i ms', (elapsed, delay) => {
  const clock = vi.spyOn(Date, 'now').mockReturnValue(elapsed);
  expect(getUploadsActionsDispatchDelay(0)).toBe(delay);
  clock.mockRestore();
});

test('the first completion is told at once, and the others together', async () => {
  const { app, upload } = await startUploading();
  await upload(['a.jpg', 'b.jpg', 'c.jpg', 'd.jpg']);
  expect(batches(app)).toEqual([1, 3]);
});

test.each<[string, (app: TestApp) => unknown, object?]>([
  ['a long film is sent', (app) => app.advance(25_000)],
  ['the person looks away', ({ dispatch, actions }) => dispatch(actions.uploads.onCheckForegroundStatus('active'))],
  ['the rest is stopped', ({ dispatch, actions }) => dispatch(actions.uploads.onCancelUploads(true))],
  ['the rest finds the box full', (app) => app.advance(3000), { status: 507, delayMs: 3000 }],
])('what has arrived is told, and an album gets its cover, though %s', async (_, then, fate = { delayMs: 60_000 }) => {
  const { app, library, stage } = await startUploading({ edition: 'ulo' });
  const known = new Set(library.groups.keys());
  const [first, second, third, ...rest] = await Promise.all(
    ['a.jpg', 'b.jpg', 'c.jpg', 'film.mov', 'd.jpg'].map(stage),
  );
  app.box.faults.add({ ...SENDS, times: 3 });
  app.box.faults.add({ ...SENDS, times: 1, ...fate });
  const items = [first, second, { ...third, isPreview: true }, ...rest] as NonNullable<typeof first>[];
  await app.dispatch(app.actions.albums.onCreateAlbum('Lake\b', undefined, items, 'Albums', '', 'Lake'));
  await app.advance(3000);
  await then(app);
  await app.advance(1000);
  const album = [...library.groups.values()].find(({ id }) => !known.has(id));
  expect([batches(app), library.tree.find(album?.coverId)?.name]).toEqual([[1, 2], 'c.jpg']);
});

test('the bar counts, stops, tells of failures and tries again', async () => {
  const { app, upload, onBox, states } = await startUploading({ screens: true });
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg', 'b.jpg']);
  await app.advance(2000);
  await app.press(/^Importing 2 items, to /);
  await app.settle(() => app.phone.sheet.choose('Cancel'));
  await app.press(/^Importing 2 items, to /);
  await app.settle(() => app.phone.sheet.choose('Stop importing'));
  expect(screen.queryByText(/^Importing/)).toBeNull();
  expect(await onBox()).toEqual([]);

  app.box.faults.add({ ...SENDS, status: 502, times: 4 });
  await upload(['c.1.jpg']);
  screen.getByText('Importing 1 item');
  await app.advance(ALL_TRIES);
  expect(app.state.uploads.uploadFiles.first()).toMatchObject({ status: 'ERRORED', responseCode: 502 });
  await app.press(/^Items not imported: 1/);
  expect(app.phone.sheet.shown?.options).toEqual(['Try again', 'Dismiss', 'Cancel']);
  await app.settle(() => app.phone.sheet.choose('Try again'));
  expect(await onBox()).toEqual([whole('c.1.jpg')]);
  expect(states()).toEqual([]);
});

test('of several boxes the bar names the one that gets the files, also once they have failed', async () => {
  const { app, upload } = await startUploading({
    screens: true,
    before: ({ box }) => box.controls.addBox({ name: 'Cabin' }),
  });
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: app.select(getDevices)[1]?.deviceId }));
  await app.advance(10_000);
  app.box.faults.add({ ...SENDS, status: 502, times: 4 });
  await upload(['a.jpg'], { selectedFolder: 'root' });
  screen.getByRole('button', { name: 'Importing 1 item, to Cabin' });
  await app.advance(ALL_TRIES);
  screen.getByRole('button', { name: 'Items not imported: 1, to Cabin' });
});

test('a phone without room to store the queue uploads all the same, and stores it once there is room', async () => {
  const { app, upload, onBox, states } = await startUploading();
  const { keyValue } = await import('@/platform/key-value');
  const spies = [vi.spyOn(keyValue, 'set'), vi.spyOn(keyValue, 'remove')];
  const { storage } = app.phone;
  for (const spy of spies)
    spy.mockImplementation(async (key: string, text?: string) => {
      if (key.startsWith('transfers:')) throw new Error('The phone is full');
      if (text) storage.set(key, text);
    });
  await upload(['a.jpg', 'b.jpg']);
  expect([await onBox(), states()]).toEqual([[whole('a.jpg'), whole('b.jpg')], []]);

  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['c.jpg']);
  for (const spy of spies) spy.mockRestore();
  await upload(['d.jpg']);
  await app.restart({ atOnce: true });
  await app.advance(3000);
  expect(await onBox()).toEqual(['a.jpg', 'b.jpg', 'c.jpg', 'd.jpg'].map((name) => whole(name)));
});

test.each<[string, (app: TestApp) => Promise<unknown>]>([
  ['the check of the box', (app) => app.advance(11_000)],
  ['any other list', (app) => app.dispatch(app.actions.session.onUpdateDevicesStatus())],
])('uploads that have waited for their box show as running again once %s finds it', async (_, find) => {
  const { app, upload, onBox } = await startUploading({ screens: true });
  await app.advance(20_000);
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg', 'b.jpg']);
  await app.controls.unplug();
  await app.dispatch(app.actions.session.onUpdateDevicesStatus());
  await app.advance(10_500);
  screen.getByText('Items not imported: 2');

  await app.controls.plug();
  app.box.faults.add({ ...SENDS, delayMs: 60_000, times: 1 });
  await find(app);
  screen.getByText('Importing 2 items');
  await app.advance(120_000);
  expect(await onBox()).toHaveLength(2);
});

test.each([
  ['android', 0, {}],
  ['android', 60_000, {}],
  ['android', 7_200_000, { key: 'recovering' }],
  ['ios', 0, {}],
  ['ios', 60_000, {}],
] as const)(
  '%s: what a restart of the box has failed goes on by itself once it is back, and ready %i ms later %j',
  async (os, starting, body) => {
    const { app, upload, onBox, states } = await startUploading({ os });
    const names = ['a.jpg', 'b.jpg', 'c.jpg'];
    await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 5000, times: 1 });
    await upload(names);
    await app.controls.unplug();
    await app.advance(120_000);
    expect(new Set(states())).toEqual(new Set(['ERRORED']));
    await app.controls.plug();
    // Its services still start, or it puts its data in order.
    if (starting) app.box.faults.add({ match: '/sdk/', status: 503, body });
    await app.advance(starting);
    app.box.faults.clear();
    await app.advance(120_000);
    expect(states()).toEqual([]);
    expect((await onBox()).map(({ name }) => name).sort()).toEqual(names);
  },
);

test('Android: what fails though the box takes photos again after a restart is not sent without end', async () => {
  const { app, upload, onBox, states, sends } = await startUploading({ os: 'android' });
  await app.controls.unplug();
  await upload(['a.jpg', 'film.mov']);
  await app.advance(60_000);
  const before = sends().length;
  await app.controls.plug();
  app.box.faults.add({ ...SENDS, delayMs: 1000, times: 1 });
  app.box.faults.add({ ...SENDS, status: 500 });
  await app.advance(3_600_000);
  expect([await onBox(), states()]).toEqual([expect.arrayContaining([whole('a.jpg')]), ['ERRORED']]);
  expect(sends().length - before).toBeLessThan(12);
});

test('an iPhone tries again when the network changes', async () => {
  const { app, upload, onBox, states } = await startUploading({ os: 'ios' });
  await upload([{ id: 'a', uri: '/library/a.jpg' }]);
  expect(states()).toEqual(['ERRORED']);
  app.phone.disk.put('/library/a.jpg', Buffer.from('The bytes of a.jpg'));
  await app.settle(() => app.phone.connection.set({ type: 'cellular' }));
  await app.advance(5000);
  expect(await onBox()).toEqual([whole('a.jpg')]);
});

test('an iPhone at home sends by itself what was chosen while the box upgraded itself', async () => {
  const { app, upload, onBox } = await startUploading({ os: 'ios' });
  await app.advance(3 * PING_URL_DELAY);
  await app.controls.reportTrouble({ key: 'migrating' });
  await upload(['a.jpg']);
  await app.advance(600_000);
  await app.controls.reportTrouble({ key: 'none' });
  await app.advance(600_000);
  expect(await onBox()).toEqual([whole('a.jpg')]);
});

test('what an iPhone cannot send is not sent without end, and its cloud is told of once, until somebody tries again', async () => {
  const { app, upload, sends } = await startUploading({ os: 'ios' });
  const { OnlyInCloud } = await import('@/platform/transfers/types');
  const { photoLibrary } = await import('@/platform/photo-library');
  const { fileOf } = photoLibrary;
  vi.spyOn(photoLibrary, 'fileOf').mockImplementation(async (uri) => {
    if (uri === 'ph://away') throw new OnlyInCloud();
    return fileOf(uri);
  });
  app.box.faults.add({ ...SENDS, status: 502 });
  await upload([{ id: 'away', uri: 'ph://away' }, 'film.mov']);
  const answer = async () => {
    expect(app.phone.alert.shown?.message).toMatch(/iCloud library/);
    await app.settle(() => app.phone.alert.press('Cancel'));
  };
  await answer();
  await app.advance(240_000);
  expect(app.phone.alert.shown).toBeUndefined();
  expect(sends().length).toBeLessThan(20);
  await app.dispatch(app.actions.uploads.onRetryUploadsPushed());
  await answer();
});

test('nor is a film without end whose every send takes long, and a short trouble keeps no photo waiting for long', async () => {
  const { app, upload, sends, states } = await startUploading({ os: 'ios' });
  await app.settle(() => app.phone.connection.set({ type: 'cellular' }));
  app.box.faults.add({ ...SENDS, status: 502 });
  await upload(['a.jpg']);
  await app.advance(60_000);
  app.box.faults.clear();
  await app.advance(120_000);
  expect(states()).toEqual([]);

  const before = sends().length;
  app.box.faults.add({ ...SENDS, status: 502, delayMs: 20_000 });
  await upload(['film.mov']);
  for (let minutes = 0; minutes < 60; minutes++) await app.advance(60_000);
  expect(sends().length - before).toBeLessThan(40);
});

test('a file that is too large is given up, one that cannot be read can be tried again, and the rest arrives', async () => {
  const { app, upload, onBox, states } = await startUploading({ screens: true });
  const sources = await import('@/platform/transfers/sources');
  const { openSource } = app.phone.disk;
  vi.spyOn(sources, 'openSource').mockImplementationOnce(async (uri) => ({ ...(await openSource(uri)), size: 6e9 }));
  await upload(['huge.mp4', { id: 'gone', uri: '/library/gone.jpg' }, 'a.jpg']);

  expect(states()).toEqual(['EXCEEDED', 'ERRORED']);
  expect(Object.values(await (await engine()).getPendingFiles())).toMatchObject([{ uri: '/library/gone.jpg' }]);
  expect(await onBox()).toEqual([whole('a.jpg')]);

  await app.dispatch(app.actions.session.onDeviceDetectedOffline(false));
  screen.getByText('Items not imported: 1');
});

test('a full box ends all uploads, and photos just taken go to the photo library', async () => {
  const { app, choose, upload, stage, onBox, states } = await startUploading();
  await app.controls.setCapacity({ bytes: 3 });
  const photos = [await stage('one.jpg'), await stage('two.jpg'), await stage('three.jpg')];
  await choose(photos.slice(0, 2), { isCamera: true });
  await app.advance(1000);
  await upload(photos.slice(2), { isCamera: true });

  expect(app.nav.getCurrentScene()).toBe('outOfSpace');
  expect(app.state.uploads.isUploadToAnotherDevice).toBe(false);
  expect(saved(app).sort()).toEqual(['one.jpg', 'three.jpg', 'two.jpg']);
  expect(photos.filter(({ uri }) => app.phone.disk.stored.has(uri))).toEqual([]);
  expect([await onBox(), states()]).toEqual([[], []]);
});

test.each([
  ["another person's box", false],
  ['the own box', true],
])('when %s is full, what was just chosen for another arrives', async (_, isOwn) => {
  const { app, choose, upload, onBox } = await startUploading();
  const { id } = await app.controls.addBox({ name: 'Attic', photos: 0 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  const there = { isShared: true, deviceId: id, selectedFolder: 'root' };
  app.box.faults.add({ ...SENDS, status: 507, delayMs: 2000, times: 1 });
  await upload(['film.mov'], isOwn ? {} : there);
  await app.advance(1000);
  await choose(['a.jpg'], isOwn ? there : {});
  await app.advance(5000);
  expect(app.nav.getCurrentScene()).toBe('outOfSpace');
  expect(await onBox(isOwn ? { box: id, folder: undefined } : {})).toEqual([whole('a.jpg')]);
});

test.each([
  ['a lost folder', false],
  ['a sign-out', true],
])(
  'a photo that the photo library refuses after %s stays on the phone, and is saved at the next start',
  async (_, isOut) => {
    const { app, upload } = await startUploading();
    const { newPhotoPath } = await import('@/platform/transfers/staging');
    const { photoLibrary } = await import('@/platform/photo-library');
    vi.spyOn(photoLibrary, 'saveToCameraRoll').mockRejectedValue(new Error('No permission'));
    const uri = newPhotoPath('one.jpg');
    app.phone.disk.put(uri, Buffer.from('A photo'));
    if (isOut) await app.controls.spoilUploads({ how: 'stall' });
    await upload([{ id: 'one', uri }], { isCamera: true, ...(!isOut && { selectedFolder: 'gone' }) });
    if (isOut) await app.dispatch(app.actions.session.onLogout());
    await app.advance(ALL_TRIES);
    expect(app.phone.disk.stored.has(uri)).toBe(true);

    await app.restart();
    expect([saved(app), app.phone.disk.stored.has(uri)]).toEqual([['one.jpg'], false]);
  },
);

test('a photo just taken of which no upload knows is saved at the next start, and a share is not', async () => {
  const { app, choose, stage } = await startUploading();
  const { newPhotoPath } = await import('@/platform/transfers/staging');
  const shared = await stage('shared.jpg');
  const [forgotten, waiting] = [newPhotoPath('forgotten.jpg'), newPhotoPath('waiting.jpg')];
  for (const path of [forgotten, waiting]) app.phone.disk.put(path, Buffer.from(path));
  await app.settle(() => app.phone.connection.set({ type: 'none' }));
  await choose([{ id: 'waiting', uri: waiting }], { isCamera: true });
  await app.restart();
  app.takeErrors();
  expect(saved(app)).toEqual(['forgotten.jpg']);
  expect([shared.uri, waiting, forgotten].map((path) => app.phone.disk.stored.has(path))).toEqual([true, true, false]);

  const homeless = newPhotoPath('homeless.jpg');
  app.phone.disk.put(homeless, Buffer.from('A photo'));
  await choose([{ id: 'homeless', uri: homeless }], { isCamera: true, selectedFolder: undefined });
  expect(saved(app)).toEqual(['forgotten.jpg', 'homeless.jpg']);
});

test('a photo whose taking has ended the app is saved by the start that follows', async () => {
  const { app } = await startUploading();
  vi.doMock('@/platform/camera', () => ({
    // Android makes the file only when it is asked for.
    async bringBackPhoto(placeFor: (name: string) => string) {
      const path = placeFor('late.jpg');
      app.phone.disk.put(path, Buffer.from('A photo'));
      return path;
    },
  }));
  await app.restart();
  vi.doUnmock('@/platform/camera');
  expect(saved(app)).toEqual(['late.jpg']);
});

test.each([
  [404, 'android', 'Couldn’t upload'],
  [403, 'ios', 'Upload canceled'],
] as const)('a %i on %s is told once for each start', async (status, os, title) => {
  const { app, upload, stage, states } = await startUploading({ os });
  app.box.faults.add({ match: 'resolveNameConflict', status });
  for (const name of ['first', 'second']) {
    await upload([await stage(`${name} 1.jpg`), await stage(`${name} 2.jpg`)], { isCamera: true });
    expect(app.phone.alert.shown?.title).toBe(title);
    await app.settle(() => app.phone.alert.press('OK'));
    expect([app.phone.alert.shown, states()]).toEqual([undefined, []]);
  }
  expect(saved(app)).toHaveLength(4);
  expect(batches(app)).toEqual([]);
});

test('an album that has gone while the app was closed ends only its own uploads', async () => {
  const { app, library, upload, onBox } = await startUploading();
  const album = library.createGroup({ ownerId: owner.id, name: 'Summer' });
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg'], { fileGroupId: album.id });
  await upload(['b.jpg']);
  library.remove(album);
  await app.restart({ atOnce: true });

  expect(app.phone.alert.shown?.title).toBe('Import failed');
  expect(await onBox()).toEqual([whole('b.jpg')]);
});

test.each([
  ['an album', 'the rest still comes to the library', {}, 3, undefined],
  ['a post', 'the rest still comes to the library', { isPost: true }, 3, undefined],
  ['an album of another person’s', 'that is told', { isShared: true }, 2, 'Couldn’t upload'],
])('when %s is removed amid its pictures from the phone, %s', async (_, __, how, arrived, told) => {
  const { app, library, upload, onBox, states } = await startUploading({ os: 'ios' });
  const group = library.createGroup({ ownerId: owner.id, name: 'Summer', ...how });
  app.box.faults.add({ ...SENDS, delayMs: 1000 });
  await upload(['a.jpg', 'b.jpg', 'c.jpg'], { fileGroupId: group.id, deviceId: app.box.world.box.id, ...how });
  await app.advance(1500);
  expect(group.files.size).toBe(1);
  library.remove(group);
  await app.advance(10_000);

  expect(await onBox()).toEqual(['a.jpg', 'b.jpg', 'c.jpg'].slice(0, arrived).map((name) => whole(name)));
  expect([app.phone.alert.shown?.title, app.toasts(), states()]).toEqual([told, [], []]);
});

test('an empty album stays that waits for a film from the phone', async () => {
  const { app, upload } = await startUploading();
  const fileGroupId = await app.controls.addAlbum({ name: 'Trip', photos: 0 });
  app.box.faults.add({ ...SENDS, delayMs: 30_000, times: 1 });
  await upload(['film.mov'], { fileGroupId, fileGroupName: 'Trip' });
  await app.dispatch(app.actions.media.onMediaRefreshAlbums());
  await app.advance(40_000);
  const album = (await app.controls.readAlbums({})).find(({ id }) => id === fileGroupId);
  expect(album?.fileIds).toHaveLength(1);
});

test('whoever removes a new album while its cover is being set reads of no failure, and that the rest goes to the box', async () => {
  const { app, library, stage } = await startUploading({ screens: true });
  const known = new Set(library.groups.keys());
  app.box.faults.add({ match: '/patch', delayMs: 3000 });
  app.box.faults.add({ ...SENDS, times: 1 });
  app.box.faults.add({ ...SENDS, delayMs: 10_000 });
  const items = [{ ...(await stage('a.jpg')), isPreview: true }, await stage('b.jpg')];
  await app.dispatch(app.actions.albums.onCreateAlbum('Lake\b', undefined, items, 'Albums', '', 'Lake'));
  await app.advance(2000);
  screen.getByRole('button', { name: 'Importing 1 item, to Lake' });
  const id = [...library.groups.keys()].find((each) => !known.has(each)) ?? '';
  await app.dispatch(app.actions.albums.onOpenAlbum(id));
  await app.dispatch(app.actions.albums.onDeleteAlbum());
  await app.advance(4000);
  expect([library.groups.has(id), app.toasts()]).toEqual([false, []]);
  screen.getByRole('button', { name: 'Importing 1 item, to Cirrova Tamsel' });
});

test.each([
  ['arrive once it does', false],
  ['are not sent once they have been stopped', true],
])('photos that are imported before the app knows the box %s', async (_, isStopped) => {
  const { app, upload, onBox } = await startUploading({
    before: ({ box }) => box.controls.addFault({ match: '/device/v1/user/', delayMs: 5000 }),
  });
  await app.restart();
  await upload(['a.jpg']);
  expect(app.state.session.devices).toEqual([]);
  if (isStopped) await app.dispatch(app.actions.uploads.onCancelUploads(true));
  await app.advance(10_000);
  expect(await onBox()).toEqual(isStopped ? [] : [whole('a.jpg')]);
});

test('a cancel also ends a start that still waits, and deletes only staged copies', async () => {
  const { app, choose, upload, stage, onBox, sends } = await startUploading();
  const [early, late] = [await stage('early.pdf'), await stage('late.pdf')];
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg', early]);
  await choose(['b.jpg', late]);
  await app.dispatch(app.actions.uploads.onCancelUploads(true));
  await app.advance(START_PAUSE);

  expect([await onBox(), sends().length]).toEqual([[], 1]);
  expect([...app.phone.disk.stored.keys()]).toEqual(['/library/a.jpg', '/library/b.jpg']);
});

test.each<[string, (app: TestApp) => Parameters<TestApp['dispatch']>[0]]>([
  ['"Stop importing" or "Dismiss"', ({ actions }) => actions.uploads.onCancelUploads(true)],
  ['a sign-out', ({ actions }) => actions.session.onLogout()],
  [
    'a box that the backup has filled',
    ({ actions }) => actions.autoBackupNotification.onAutoBackupProgress({ isDeviceFull: true }),
  ],
])('%s leaves every photo of the camera in the photo library', async (_, end) => {
  const { app, choose, upload, stage } = await startUploading();
  await app.dispatch(app.actions.backupActions.onSetBackupToDevice({ deviceId: app.box.world.box.id }));
  const photos = [await stage('failed.jpg'), await stage('running.jpg'), await stage('waiting.jpg')];
  app.box.faults.add({ ...SENDS, status: 502, times: 4 });
  await upload(photos.slice(0, 1), { isCamera: true });
  await app.advance(ALL_TRIES);
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(photos.slice(1, 2), { isCamera: true });
  await choose(photos.slice(2), { isCamera: true });
  await app.dispatch(end(app));
  await app.advance(START_PAUSE);

  expect(saved(app).sort()).toEqual(['failed.jpg', 'running.jpg', 'waiting.jpg']);
  expect(photos.filter(({ uri }) => app.phone.disk.stored.has(uri))).toEqual([]);
});

test.each([
  ['android', 403, /^Upload canceled: /],
  ['android', 404, /: Destination folder not found$/],
  ['android', 507, /: Your device is full/],
  ['ios', 403, /^Upload canceled: /],
  ['ios', 507, /: Your device is full/],
] as const)('%s: a notice tells of a %i, but only while the app is not in front', async (os, status, said) => {
  const { app, upload } = await startUploading({ os });
  const notices = () => [...app.phone.notices.values()].map(({ title, body }) => `${title}: ${body}`);
  app.box.faults.add({ match: 'resolveNameConflict', status });
  await upload(['a.jpg']);
  expect(notices()).toEqual([]);
  await app.settle(() => app.phone.appState.set('background'));
  await upload(['b.jpg']);
  expect(notices()).toEqual([expect.stringMatching(said)]);
});

test('a notice speaks the language that was chosen last', async () => {
  const { app, upload } = await startUploading();
  await app.dispatch(app.actions.settingsActions.onSetAppLang('de'));
  await app.settle(() => app.phone.appState.set('background'));
  app.box.faults.add({ match: 'resolveNameConflict', status: 404 });
  await upload(['a.jpg']);
  expect([...app.phone.notices.values()]).toMatchObject([{ body: 'Zielordner nicht gefunden' }]);
});

test('a film that is long in coming from the phone’s cloud holds up no photo once it is stopped', async () => {
  const { app, upload, onBox } = await startUploading();
  const { photoLibrary } = await import('@/platform/photo-library');
  vi.spyOn(photoLibrary, 'fileOf').mockReturnValueOnce(new Promise(() => {}));
  await upload(['film.mov']);
  await app.dispatch(app.actions.uploads.onCancelUploads(true));
  await upload(['a.jpg']);
  expect(await onBox()).toEqual([whole('a.jpg')]);
});

test.each([
  ['for a folder', { isVideo: true }, false],
  ['where another app has shared them, which tells only their type', { mimeType: 'video/quicktime' }, false],
  ['for an album, where their order counts, once one was cut off', { isVideo: true }, true],
])('photos that were picked behind long films go before these %s', async (_, facts, isForAlbum) => {
  const { app, choose, onBox, library } = await startUploading();
  const fileGroupId = isForAlbum ? library.createGroup({ name: 'Journey', ownerId: owner.id }).id : undefined;
  const { openSource } = app.phone.disk;
  app.phone.disk.openSource = async (path) => {
    const source = await openSource(path);
    const send: typeof source.send = (_request, signal) =>
      new Promise((_resolve, reject) => signal.addEventListener('abort', () => reject(new Error('The line is dead'))));
    return path.endsWith('.mov') ? { ...source, send } : source;
  };
  const items = ['one.mov', 'two.mov', 'a.jpg', 'b.jpg'].map((name) => {
    app.phone.disk.put(`/library/${name}`, Buffer.from(`The bytes of ${name}`));
    return { id: name, uri: `/library/${name}`, ...(name.endsWith('.mov') && facts) };
  });
  await choose(items, { fileGroupId });
  await app.advance(20_000);
  const arrived = async () => (await onBox()).flatMap(({ name, size }) => (size ? name : []));
  expect(await arrived()).toEqual(isForAlbum ? [] : ['a.jpg', 'b.jpg']);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(61_000);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(20_000);
  expect(await arrived()).toEqual(['a.jpg', 'b.jpg']);
});

test('no photo waits for a film that is long in coming from the phone’s cloud, nor any film for ever', async () => {
  /** How long the phone fetches each film, in ms. */
  const times: Record<string, number | undefined> = { 'first.mov': 600_000, 'second.mov': 600_000 };
  onTestFinished(() => vi.doUnmock('@/platform/photo-library'));
  const { app, choose, onBox } = await startUploading({
    os: 'ios',
    before() {
      vi.doMock(import('@/platform/photo-library'), async (original) => {
        const { photoLibrary } = await original();
        const fileOf = async (uri: string) => {
          const time = times[uri.slice('/library/'.length)];
          if (time) await new Promise((resolve) => setTimeout(resolve, time));
          return uri;
        };
        return { photoLibrary: { ...photoLibrary, fileOf } };
      });
    },
  });
  const item = (name: string) => {
    app.phone.disk.put(`/library/${name}`, Buffer.from(`The bytes of ${name}`));
    return { id: name, uri: `/library/${name}`, isVideo: name.endsWith('.mov') };
  };
  const names = async () => (await onBox()).map(({ name }) => name);

  // Of a holiday of years ago the phone may have no film, and photos wait for one of them at most.
  await choose(['first.mov', 'second.mov', 'a.jpg', 'b.jpg'].map(item));
  await app.advance(15_000);
  expect(await names()).toEqual(['a.jpg', 'b.jpg']);
  await choose([item('c.jpg')]);
  await app.advance(20_000);
  expect(await names()).toEqual(['a.jpg', 'b.jpg', 'c.jpg']);

  // Nobody has the app open for as long as the first film takes.
  times['second.mov'] = 30_000;
  for (const _ of ['one film', 'the other']) {
    await app.restart({ atOnce: true });
    await app.advance(60_000);
  }
  expect(await names()).toEqual(['a.jpg', 'b.jpg', 'c.jpg', 'second.mov']);
});

test.each([1, 2])(
  'a photo that the cloud of an iPhone does not hand over lets the others pass, says so, and arrives once it comes (boxes: %i)',
  async (boxes) => {
    const { app, upload, onBox, states } = await startUploading({
      os: 'ios',
      before: ({ box }) => boxes > 1 && box.controls.addBox({ name: 'Cabin' }),
    });
    const { photoLibrary } = await import('@/platform/photo-library');
    let come = (_: string) => {};
    vi.spyOn(photoLibrary, 'fileOf').mockReturnValueOnce(new Promise((resolve) => (come = resolve)));
    await upload(['a.jpg', 'b.jpg', 'c.jpg']);
    await app.advance(125_000);
    expect([await onBox(), app.phone.alert.shown]).toEqual([[whole('b.jpg'), whole('c.jpg')], undefined]);
    await app.advance(60_000);
    expect(app.phone.alert.shown?.message).toMatch(/iCloud library/);

    come('/library/a.jpg');
    await app.advance(60_000);
    expect([await onBox(), states()]).toEqual([['b.jpg', 'c.jpg', 'a.jpg'].map((name) => whole(name)), []]);
  },
);

test('a photo that lies only in the cloud says so and can be tried again, and the rest arrives', async () => {
  const { app, upload, onBox, states } = await startUploading({ os: 'ios' });
  const { OnlyInCloud } = await import('@/platform/transfers/types');
  vi.spyOn(await import('@/platform/transfers/sources'), 'openSource').mockRejectedValueOnce(new OnlyInCloud());
  await upload(['a.jpg', 'b.jpg']);
  expect([await onBox(), states()]).toEqual([[whole('b.jpg')], ['ERRORED']]);
  expect(app.phone.alert.shown?.message).toMatch(/iCloud library/);

  await app.dispatch(app.actions.uploads.onRetryUploadsPushed());
  expect([await onBox(), states()]).toEqual([[whole('b.jpg'), whole('a.jpg')], []]);
});

test.each([
  [
    'the network',
    async (app: TestApp) => {
      await app.controls.setNetwork({ type: 'none' });
      await app.advance(61_000);
      await app.controls.setNetwork({ type: 'wifi' });
    },
  ],
  ['the end of the app', (app: TestApp) => app.restart()],
])('a long film that %s has cut off lets what stands behind it pass', async (_, cut) => {
  const { app, upload, sends } = await startUploading();
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['film.mp4', 'a.jpg', 'b.jpg']);
  await cut(app);
  await app.advance(20_000);
  const [film, ...photos] = ['film.mp4', 'a.jpg', 'b.jpg'].map((name) => `The bytes of ${name}`);
  expect(sends().map(({ body }) => `${body}`)).toEqual([film, ...photos, film]);
});

test('a cancel in the share extension leaves the app its own uploads', async () => {
  const { app, upload, stage, onBox } = await startUploading();
  app.box.faults.add({ ...SENDS, delayMs: 5000, times: 1 });
  await upload(['a.jpg']);
  await app.dispatch(app.actions.ui.onCirrovaExtensionWasOpen(true));
  await upload([await stage('shared.pdf')], { isCirrovaExtension: true });
  await app.dispatch(app.actions.uploads.onCancelUploads(true));
  await app.advance(5000);
  expect([await onBox(), batches(app)]).toEqual([[whole('a.jpg')], [1]]);
});

test('the unfinished file of an upload that is stopped without a network leaves the box once that is back', async () => {
  const { app, upload, onBox } = await startUploading();
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg']);
  await app.settle(() => app.phone.connection.set({ type: 'none' }));
  await app.dispatch(app.actions.uploads.onCancelUploads(true));
  await app.advance(1000);
  expect(await onBox()).toHaveLength(1);
  await app.settle(() => app.phone.connection.set({ type: 'wifi' }));
  await app.advance(10_000);
  expect(await onBox()).toEqual([]);
});

test.each([
  ['before the session ends', { delayMs: 500 }, 0],
  ['at the next sign-in if the box is silent', { isSilent: true }, 1],
])('a sign-out ends the uploads, and the unfinished file leaves the box %s', async (_, fault, left) => {
  const { app, upload, onBox, states, sends } = await startUploading();
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg', 'b.jpg']);
  app.box.faults.add({ match: '/sdk/', ...fault });
  for (let press = 0; press < 2; press++) await app.dispatch(app.actions.session.onLogout());
  await app.advance(5000);
  expect(app.nav.getCurrentScene()).toBe('landing');
  app.box.faults.clear();
  expect(await onBox()).toHaveLength(left);

  await app.signIn(owner);
  await app.restart();
  expect([await onBox(), states(), sends().length]).toEqual([[], [], 1]);
});

test('who signs out right after a start is warned of what the last run has left to upload', async () => {
  const { app, upload, onBox } = await startUploading({ screens: true });
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg', 'b.jpg']);
  app.box.faults.add({ match: '/identity/', delayMs: 8000 });
  await app.restart({ atOnce: true });
  await app.settle(() => app.nav.navToScene('account'));
  await app.press(/^Sign out/);
  expect(app.phone.alert.shown?.message).toContain('the upload is canceled');

  await app.advance(30_000);
  expect([await onBox(), app.select(getIsManualUploadGoingOn)]).toEqual([[whole('a.jpg'), whole('b.jpg')], false]);
});

test('back in front, what the engine no longer holds counts as finished', async () => {
  const { app, upload, states } = await startUploading();
  app.box.faults.add({ ...SENDS, status: 502, times: 1 });
  await upload(['a.jpg', 'b.jpg', 'c.jpg']);
  expect(states()).toHaveLength(2);
  await app.dispatch(app.actions.uploads.onCheckForegroundStatus('active'));
  expect([...app.state.uploads.uploadFiles.values()]).toMatchObject([{ uri: '/library/a.jpg' }]);
  await app.advance(3000);
  expect(batches(app)).toEqual([1, 1, 1]);
});

test('what has failed and then arrives in the background no longer counts as not imported', async () => {
  const { app, upload, onBox, states } = await startUploading();
  const { system } = await import('@/platform/transfers/system');
  const define = vi.spyOn(system, 'defineBackgroundWork');
  await app.restart();
  app.box.faults.add({ ...SENDS, status: 502, times: 4 });
  await upload(['a.jpg']);
  await app.advance(ALL_TRIES);
  expect(states()).toEqual(['ERRORED']);

  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => define.mock.lastCall?.[0]());
  await app.advance(1000);
  expect([await onBox(), states()]).toEqual([[whole('a.jpg')], []]);
});

test('failures are logged only while that is switched on, and without names', async () => {
  const { app, upload } = await startUploading();
  const logs = () =>
    [...app.phone.disk.stored].filter(([path]) => path.endsWith('.log')).map(([, log]) => `${log.content}`);
  const missing = [{ id: 'secret', uri: '/library/secret.jpg' }];
  (await engine()).toggleSumoLogEnabled(false);
  await upload(missing);
  expect(logs()).toEqual([]);
  (await engine()).toggleSumoLogEnabled(true);
  await upload(missing);
  expect(logs()).toEqual([expect.stringContaining('"type":"ERROR"')]);
  expect(logs()[0]).not.toContain('secret');
});

test('pvo: an empty file in a share that has become read-only goes once the person may write there again', async () => {
  const { app, upload, onBox } = await startUploading({ edition: 'pvo' });
  const share = 'Family';
  const folder = app.state.fileSystems.fileSystemsList?.find(({ name }) => name === share)?.rootID ?? '';
  const isThere = async () => (await onBox({ folder })).some(({ name }) => name === 'a.jpg');
  await app.controls.addFault({ ...SENDS, status: 502, times: 1 });
  await upload(['a.jpg'], { selectedFolder: folder });
  await app.controls.setShareRight({ share, right: 'ReadFile_ReadFilePerms' });
  await app.advance(5000);
  expect(await isThere()).toBe(true);

  await app.controls.setShareRight({ share, right: 'FileAll' });
  await app.restart();
  await app.advance(5000);
  expect(await isThere()).toBe(false);
});
