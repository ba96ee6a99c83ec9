/*
 * Runs the whole app against a simulated box and checks that an album ends up with the right files
 * when replies are late, cut or missing, or when the person acts meanwhile. Each test sets faults,
 * dispatches the creation, moves the clock with app.advance and then compares the box's content
 * with the app's state or toasts. A fault has to be added before the request it should meet. All
 * tests but the last start from startMaking, whose albums are made of photos on the box; the last
 * starts from startUploading and takes a picture from the phone.
 */
import { expect, test } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startAlbums } from '@/app/testing/starts/startAlbums';
import { startUploading } from '@/app/testing/starts/startUploading';

async function startMaking(setting: Setting = {}) {
  let otherBox = '';
  const started = await startAlbums({
    ...setting,
    // Standing after the spread, this replaces a before given in the setting. The second box is
    // there for the test that switches to it.
    async before({ box }) {
      otherBox = (await box.controls.addBox({ photos: 1 })).id;
    },
  });
  const { app, albums, photoIds, onBox } = started;
  const photos = photoIds();
  // Goes through the same state as a person choosing photos: selection, creating mode, then the
  // album page. The creation tells by the selection and the mode whether its own draft is still on
  // show.
  async function draft(ids: readonly string[]) {
    await app.dispatch(albums.onSaveSelectedFiles(ids), albums.onCreatingAlbumMode(true));
    await app.settle(() => app.nav.navToScene('albumPage'));
  }
  // The first id serves as the cover, and having a cover is what sends the creation down the path
  // that fills from the box. It returns without waiting for slow replies, so tests can act in
  // between.
  async function make(name: string, ids: readonly string[]) {
    await draft(ids);
    await app.dispatch(albums.onAlbumCreationStarted(true), albums.onCreateAlbum(name, ids[0], ids, 'Albums'));
  }
  // Gives undefined, not an empty list, when the box has no album of that name.
  const filesOf = async (name: string) => (await onBox(name))?.fileIds;
  return { ...started, otherBox, photos, draft, make, filesOf };
}

test('two albums that are made at once are both filled, and leave the next draft alone', async () => {
  const { app, photos, make, draft, filesOf } = await startMaking();
  const [a = '', b = '', c = ''] = photos;
  // One photo each means one batch per album, so two delays cover both. The third draft then
  // begins while both fillings are still waiting.
  await app.controls.addFault({ match: '/batch', delayMs: 5000, times: 2 });
  await make('First', [a]);
  await make('Second', [b]);
  await draft([c]);
  await app.advance(12_000);
  expect([await filesOf('First'), await filesOf('Second')]).toEqual([[a], [b]]);
  // If either creation cleared a draft that isn't its own, filesToAdd would be empty and the mode
  // off.
  expect(app.state.albums).toMatchObject({ creatingAnAlbumMode: true, filesToAdd: [c] });
  expect(app.nav.getCurrentScene()).toBe('albumPage');
});

test.each([
  ['does not answer an addition', { match: '/batch', isSilent: true, times: 2 }],
  ['needs 70 s for it', { match: '/batch', trickleMs: 70_000, times: 1 }],
  ['has its reply cut', { match: '/batch', isCut: true, times: 1 }],
])('an album stays and is filled when the box %s', async (_, fault) => {
  const { app, photos, make, filesOf, refresh, shownIds, toasts } = await startMaking();
  await app.controls.addFault(fault);
  await make('New', photos);
  // The refresh comes while the addition is unanswered, and the album must go on showing the
  // chosen files in their chosen order.
  await refresh();
  expect(shownIds()).toEqual(photos);
  await app.advance(200_000);
  expect(await filesOf('New')).toEqual(photos);
  // Sorted, since after the filling only the set of files matters here, not their order.
  expect([...shownIds()].sort()).toEqual([...photos].sort());
  expect(toasts()).not.toContain('Couldn’t create the album');
  // A DELETE would mean that the album was withdrawn, which is right only when the box is known to
  // have accepted nothing.
  expect(app.box.requests('/fileGroups/').filter(({ method }) => method === 'DELETE')).toEqual([]);
});

test.each([
  ['none', 12, 0, ['Couldn’t add to album']],
  ['only a thousand', 1050, 1, ['Album created', 'Couldn’t add to album']],
])('when the box takes %s of its photos, an album is told of as it is', async (_, photos, times, told) => {
  const { app, make, toasts } = await startMaking({ photos });
  const ids = app.box.world.box.content.tree.timeline.map(({ id }) => id);
  // Files go in by the thousand, so 1050 photos make batches of 1000 and 50. With times 1 the
  // first batch is only slowed and the 50 meet the silent fault below; with times 0 all batches
  // meet it.
  await app.controls.addFault({ match: '/batch', delayMs: 1000, times });
  await app.controls.addFault({ match: '/batch', isSilent: true });
  await make('New', ids);
  await app.advance(400_000);
  expect(toasts()).toEqual(told);
});

test.each([
  ['comes late', { delayMs: 8000 }],
  ['is cut', { isCut: true }],
])('an album is filled though the answer to its creation %s', async (_, fault) => {
  const { app, photos, make, filesOf } = await startMaking();
  await app.controls.addFault({ match: '/fileGroups', method: 'POST', times: 1, ...fault });
  await make('New', photos);
  await app.advance(20_000);
  expect(await filesOf('New')).toEqual(photos);
  // A creation that was simply sent again would leave two albums here.
  expect(await app.controls.readAlbums({})).toHaveLength(1);
});

test('one that the person has made again meanwhile is not there twice', async () => {
  const { app, photos, make, filesOf, toasts } = await startMaking();
  await app.controls.addFault({ match: '/fileGroups', method: 'POST', times: 1, delayMs: 8000 });
  await make('New', photos);
  // At 7 s the app has given up and told of the failure, but the box's reply is due only at 8 s.
  // The second try thus starts while the first may still succeed.
  await app.advance(7000);
  expect(toasts()).toEqual(['Couldn’t create the album']);
  await make('New', photos);
  await app.advance(5000);
  expect(await app.controls.readAlbums({})).toHaveLength(1);
  expect(await filesOf('New')).toEqual(photos);
});

test('an album whose filling the end of the app has cut short is filled at the next start', async () => {
  const { app, albums, photos, filesOf, refresh } = await startMaking();
  await app.controls.addFault({ match: '/batch', isSilent: true, times: 1 });
  // Dispatched directly because make passes no description, and this one has to survive the
  // restart too.
  await app.dispatch(albums.onCreateAlbum('New', photos[0], photos, 'Albums', 'At the lake'));
  await app.restart();
  await refresh();
  await app.advance(10_000);
  expect(await filesOf('New')).toEqual(photos);
  expect((await app.controls.readAlbums({}))[0]).toMatchObject({ description: 'At the lake' });
  // The extra time lets a repeated filling show itself. The array match also checks the length, so
  // a second album would fail it.
  await app.advance(30_000);
  expect(app.state.albums.albums).toMatchObject([{ name: 'New', count: photos.length }]);
});

test('a photo that was taken out of a new album does not come back, though the box has never answered', async () => {
  const { app, albums, photos, make, filesOf, open } = await startMaking();
  const [a = '', b = '', ...others] = photos;
  // Looks the album up anew at each call, straight in the box's data, because it doesn't exist
  // until make has run.
  const album = () => [...app.box.world.box.content.groups.values()].find(({ name }) => name === 'New');
  await app.controls.addFault({ match: '/batch', trickleMs: 70_000, times: 1 });
  await make('New', photos);
  // Removes the photo on the box without the app's knowledge, while the reply to the batch is
  // still trickling in. The filling that is resumed after the restart must not put it back.
  for (const file of album()?.files.keys() ?? []) if (file.id === a) album()?.files.delete(file);
  await app.restart();
  await app.advance(10_000);
  expect(await filesOf('New')).toEqual([b, ...others]);

  await app.controls.addFault({ match: '/batch', isSilent: true, times: 1 });
  await make('Newer', [a, b]);
  await open((await app.controls.readAlbums({})).find(({ name }) => name === 'Newer')?.id ?? '');
  // Here the removal goes through the app instead, so a repeated addition has to leave out b and
  // keep a.
  await app.dispatch(albums.onDeleteFilesFromAlbum([b]));
  await app.advance(90_000);
  expect(await filesOf('Newer')).toEqual([a]);
});

test('a photo that is taken out of a long album before its turn does not follow', async () => {
  const { app, albums, make, open, toasts } = await startMaking({ photos: 1100 });
  const { groups, tree } = app.box.world.box.content;
  const ids = tree.timeline.slice(0, 1050).map(({ id }) => id);
  // The last of the 1050 photos belongs to the second batch. The 4 s delay of the first leaves
  // time to take it out before that batch is sent.
  await app.controls.addFault({ match: '/batch', delayMs: 4000 });
  await make('New', ids);
  const album = [...groups.values()].find(({ name }) => name === 'New');
  await open(album?.id ?? '');
  await app.dispatch(albums.onDeleteFilesFromAlbum(ids.slice(-1)));
  await app.advance(30_000);
  expect([...(album?.files.keys() ?? [])].map(({ id }) => id)).toEqual(ids.slice(0, -1));
  // A photo taken out on purpose must not be told of as a failed addition.
  expect(toasts()).toEqual(['Item removed', 'Album created']);
});

// The empty case lets the reply through; the other loses it, so the app can't learn from it what
// was added.
test.each([{}, { isCut: true }])(
  'a photo that is taken out of a new album while the box puts it in does not come back (%j)',
  async (fault) => {
    const { app, albums, photos, make, filesOf, open } = await startMaking();
    // Slows the single additions within the batch, so that after 1 s the box is still busy and the
    // last photo can be removed in the midst of it.
    await app.controls.addFault({ match: '/files/', method: 'PUT', isPart: true, delayMs: 500 });
    await app.controls.addFault({ match: '/batch', times: 1, ...fault });
    await make('New', photos);
    await open((await app.controls.readAlbums({})).find(({ name }) => name === 'New')?.id ?? '');
    await app.advance(1000);
    await app.dispatch(albums.onDeleteFilesFromAlbum(photos.slice(-1)));
    await app.advance(60_000);
    expect(await filesOf('New')).toEqual(photos.slice(0, -1));
  },
);

test('a photo that is taken out of a new album and put back stays, though the box is still filling it', async () => {
  const { app, albums, photos, make, filesOf, open } = await startMaking();
  await app.controls.addFault({ match: '/files/', method: 'PUT', isPart: true, delayMs: 500 });
  await make('New', photos);
  const id = (await app.controls.readAlbums({})).find(({ name }) => name === 'New')?.id ?? '';
  await open(id);
  await app.dispatch(albums.onDeleteFilesFromAlbum(photos.slice(0, 1)));
  await app.dispatch(albums.onAddFilesToAlbum(photos.slice(0, 1), id));
  await app.advance(60_000);
  // Sorted because a photo that is put back may land at another place.
  expect((await filesOf('New'))?.toSorted()).toEqual(photos.toSorted());
});

test.each(['a sign-out', 'a switch of box'])('an album that is being made is finished after %s', async (leave) => {
  const { app, otherBox, photos, make, filesOf } = await startMaking();
  // The reply takes 3 s, so the person has left before the album's id is known, and both its
  // finding and its filling happen afterwards.
  await app.controls.addFault({ match: '/fileGroups', method: 'POST', times: 1, delayMs: 3000 });
  await make('New', photos);
  if (leave === 'a sign-out') await app.dispatch(app.actions.session.onLogout());
  else await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: otherBox }));
  await app.advance(20_000);
  expect(await filesOf('New')).toEqual(photos);
  // The album is finished on its own box without being opened or shown in the session that
  // follows.
  expect(app.state.albums).toMatchObject({ selectedAlbumId: '', addFilesStarted: false });
});

test("a new album of the phone's pictures is known to hold them though another upload arrives while the box is asked", async () => {
  const { app, stage, upload } = await startUploading();
  // While a post is on its way, the feed of changes says nothing of the album either.
  await app.controls.addFault({ match: '/changes', status: 500 });
  // With times 1 only the first content sent, that of a.jpg, is held back for 3 s, so b.jpg
  // arrives while it is under way.
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 3000, times: 1 });
  const { albums, media } = app.actions;
  await app.dispatch(media.onMediaRefreshAlbums());
  // No cover is given, which marks the album as one of the phone's pictures.
  await app.dispatch(albums.onCreateAlbum('Lake\b', undefined, [await stage('a.jpg')], 'Albums', '', 'Lake'));
  // Slows the reading of albums so that the answer overlaps with the second upload.
  await app.controls.addFault({ match: '/fileGroups/', method: 'GET', delayMs: 2500 });
  await app.advance(1000);
  await upload(['b.jpg']);
  await app.advance(10_000);
  // The count stays 1: b.jpg is uploaded outside the album and must neither add to it nor reset
  // it.
  expect(app.state.albums.albums).toMatchObject([{ count: 1 }]);
});
