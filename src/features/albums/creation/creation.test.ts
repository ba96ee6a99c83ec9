/*
 * Runs the making of an album through the whole app against a simulated box, once with files of
 * the box and once with pictures of the phone. `startCreating` brings the app to the first
 * question, the name; a test then answers the steps in their order and looks at the box's library,
 * the app's state or the screen. Time passes only as far as a test advances it, so the waits are
 * matched to the delays of uploads and of the poller. Faults are set before the request that they
 * are meant to hit.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startAlbumPage } from '@/app/testing/starts/startAlbumPage';
import { t } from '@/i18n/t';
import { getMediaFiles } from '@/store/selectors';
import { ALBUMS } from '@/store/types/content/albums';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { SELECT_UPLOAD_FOLDER } from '@/store/types/content/uploads';
import { partner } from '../../../../simulator/family';

/**
 * Opens the page with its pictures already chosen. Selection and creating mode have to be in the
 * store before the scene opens, since the page reads both from there.
 */
async function startCreating(scene: 'albumPage' | 'albumPageCameraRoll', setting?: Setting) {
  const started = await startAlbumPage(setting);
  const { app, library, photos } = started;
  const onPhone = ['a.jpg', 'b.jpg', 'c.jpg'].map((name) => ({
    id: name,
    fileName: name,
    uri: `/library/${name}`,
    timeStamp: 1,
  }));
  // The uploads need contents to read, so each picture also gets bytes on the phone's disk, here
  // simply its own path.
  for (const { uri } of onPhone) app.phone.disk.put(uri, Buffer.from(uri));
  await app.press('Albums', 'tab');
  if (scene === 'albumPage') await app.dispatch(app.actions.media.onRefreshMedia());
  async function begin() {
    // The two pages take different selections: ids for files of the box, whole records for
    // pictures of the phone. `AlbumPageCameraRoll` drops plain strings, so ids would leave it
    // empty.
    const chosen = scene === 'albumPage' ? photos.map(({ id }) => id) : onPhone;
    await app.dispatch(app.actions.albums.onSaveSelectedFiles(chosen));
    await app.dispatch(app.actions.albums.onCreatingAlbumMode(true));
    await app.settle(() => app.nav.navToScene(scene));
    await app.advance(500);
  }
  await begin();
  return {
    ...started,
    begin,
    // Compares only the beginning, because an album of the phone's pictures carries a marker
    // behind its name. Gives undefined as long as the box has no such album.
    made: () => [...library.groups.values()].find(({ name }) => name.startsWith('Summer')),
    async name() {
      await started.type(' Summer ');
      await started.answer('confirm');
    },
  };
}

// Goes through each step once: a blank name is refused, then come the name, the tip about covers,
// the cover, the offer of a description and the description itself. The blanks typed around both
// texts must not reach the box.
test('an album of files gets its name, its cover and its description, and then shows', async () => {
  const { app, photos, made, name, answer, tap, type } = await startCreating('albumPage');
  await type('  ');
  await app.settle(() => fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter' }));
  expect(app.phone.alert.shown?.title).toBe(t('rename-album-error'));
  await app.advance(500);
  await name();
  await answer('confirm');
  await tap(2);
  await app.press('CONTINUE');
  await answer('confirm');
  await type(' At the lake ');
  await app.press('Done');

  expect(made()).toMatchObject({ name: 'Summer', coverId: photos[2]?.id, files: { size: 4 } });
  expect([app.nav.getCurrentScene(), app.state.albums.seenFtueModal]).toEqual(['albumPage', true]);
  const described = app.told.find(({ type }) => type === INTERACTIONS.SET_FILE_GROUP_DESCRIPTION);
  expect(described?.payload).toMatchObject({ fileGroupID: made()?.id, description: 'At the lake' });
});

test('below a new album nothing spins for ever where the box names a further page that is empty', async () => {
  const { app, name, answer, tap } = await startCreating('albumPage');
  // The first page holds all the files and still names a further one, whose answer has neither
  // files nor a token. The list has to take that for its end.
  app.box.answer('pageToken=more', {});
  app.box.answer('filesSearch/fileGroup', { files: app.select(getMediaFiles), pageToken: 'more' });
  await name();
  await answer('confirm');
  await tap(2);
  await app.press('CONTINUE');
  // At this step "cancel" is the button "later" of the description offer. It sends the album with
  // an empty description and does not give it up, and so it is used in the tests below.
  await answer('cancel');
  expect(screen.queryByRole('progressbar')).toBeNull();
});

test('a new album can begin with a photo that somebody has just posted', async () => {
  const { app, library, photos, answer, type } = await startAlbumPage({ edition: 'ulo' });
  await app.settle(() => app.nav.jump('activity'));
  await app.advance(3000);
  // In their own folder, which only they can see.
  const parentID = library.rootOf(partner.id).id;
  const photo = library.create({ name: 'Boat.jpg', ownerId: partner.id, parentID, body: photos[0]?.body });
  const post = library.createGroup({ ownerId: partner.id, name: ' ', isPost: true });
  library.putIn(post, photo);
  // Longer than one pause of 30 seconds between two requests for changes, so the app has learnt of
  // the post.
  await app.advance(31_000);

  await app.dispatch(app.actions.familyTab.onOpenFamilyPost(post.id, photo.id));
  await app.advance(500);
  await app.press(t('album-add-to-existing'));
  await app.press(t('new-album'));
  await type('Summer');
  await answer('confirm');
  // With a single photo there is no cover to choose: the name is followed at once by the
  // description offer, which this declines.
  await answer('cancel');
  const made = [...library.groups.values()].find(({ name }) => name === 'Summer');
  expect([...(made?.files.keys() ?? [])]).toEqual([photo]);
});

test("an album of the phone's pictures is marked, and filled by their uploads", async () => {
  const { app, made, name, answer } = await startCreating('albumPageCameraRoll');
  await name();
  await answer('confirm');
  await app.press('b.jpg', 'checkbox');
  await app.press('CONTINUE');
  await answer('cancel');
  expect(app.told.find(({ type }) => type === ALBUMS.CREATE_ALBUM)?.payload).toMatchObject({
    originalName: 'Summer',
    fileIDs: [{ isPreview: false }, { isPreview: true }, { isPreview: false }],
  });
  await app.advance(5000);
  // The name still ends in the marker, while `originalName` above is without it. The box gives ids
  // of its own to the uploads, so the cover has to be looked up by its file name.
  expect(made()).toMatchObject({ name: 'Summer\b', files: { size: 3 } });
  const picked = [...(made()?.files.keys() ?? [])].find(({ name: file }) => file === 'b.jpg');
  expect(made()?.coverId).toBe(picked?.id);
  expect([app.nav.getCurrentScene(), app.state.albums.filesToAdd]).toEqual(['albumsTab', []]);
});

test("an album of the phone's pictures is listed from the first one on, though its cover comes last", async () => {
  const { app, name, answer } = await startCreating('albumPageCameraRoll');
  await name();
  await answer('confirm');
  await app.press('c.jpg', 'checkbox');
  // Each upload now takes 15 seconds. The 25 seconds below are more than one such delay and less
  // than two, so a first picture is there but the cover, picked as the last, is not.
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 15_000 });
  await app.press('CONTINUE');
  await answer('cancel');
  await app.advance(25_000);
  expect(screen.queryAllByTestId('album-tile').map(({ ariaLabel }) => ariaLabel)).toContain('Summer');
});

test.each([
  ['the picked cover, though the app ends right after its arrival', 'ended', 'b.jpg'],
  ['the picked cover, though the box refuses it before a restart', 'refused', 'b.jpg'],
  ['a cover that is picked before the first one has arrived', 'replaced', 'a.jpg'],
])('an album keeps %s', async (_, event, cover) => {
  const { app, made, name, answer } = await startCreating('albumPageCameraRoll');
  const arrived = () => [...(made()?.files.keys() ?? [])];
  // Steps on by half a second until the box holds so many pictures, which stops the test close
  // behind an arrival. It returns only when that count is reached.
  const until = async (count: number) => {
    while (arrived().length < count) await app.advance(500);
  };
  await name();
  await answer('confirm');
  await app.press('b.jpg', 'checkbox');
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 3000 });
  await app.press('CONTINUE');
  await answer('cancel');
  await until(1);
  // The picture that arrived first, a.jpg. In the case "replaced" it becomes the cover while b.jpg
  // is still on its way, and the later arrival of b.jpg must not undo that choice.
  const heroShot = arrived()[0]?.id;
  // The path holds the album's id, so this can be set only once the album exists. Just one edit
  // fails, and the one after the restart gets through.
  if (event === 'refused') await app.controls.addFault({ match: `${made()?.id}/patch`, status: 500, times: 1 });
  if (event === 'replaced') await app.dispatch(app.actions.albums.onMediaEditAlbum({ id: made()?.id, heroShot }));
  await until(2);
  await app.advance(500);
  if (event === 'ended') await app.restart({ atOnce: true });
  await until(3);
  if (event === 'refused') await app.restart();
  await app.advance(15_000);
  expect(arrived().find(({ id }) => id === made()?.coverId)?.name).toBe(cover);
});

// The last number says how many further edits the restart brings. After a 404 the count stays at
// 1; after a 429 it goes from 1 to 2.
test.each([
  ['for good is not asked for at each start', 404, 0],
  ['for the moment is asked for at the next start', 429, 1],
])('a cover that the box refuses %s', async (_, status, more) => {
  const { app, made, name, answer } = await startCreating('albumPageCameraRoll');
  await name();
  await answer('confirm');
  await app.press('b.jpg', 'checkbox');
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 3000 });
  await app.press('CONTINUE');
  await answer('cancel');
  const edit = `${made()?.id}/patch`;
  await app.controls.addFault({ match: edit, status, times: 1 });
  await app.advance(20_000);
  const before = app.box.requests(edit).length;
  await app.restart();
  await app.advance(15_000);
  expect([before, app.box.requests(edit).length]).toEqual([1, 1 + more]);
});

test('an album that somebody else makes meanwhile is there afterwards', async () => {
  const { app, name, answer } = await startCreating('albumPageCameraRoll');
  await app.advance(3000);
  await app.controls.addAlbum({ name: 'Harbour', photos: 2 });
  // Passes one pause of the poller while the page still asks for the name, so the news of the
  // other album comes in the middle of the creation.
  await app.advance(30_100);
  await name();
  await answer('confirm');
  await app.press('CONTINUE');
  await answer('cancel');
  await app.advance(5000);
  expect(app.nav.getCurrentScene()).toBe('albumsTab');
  expect(screen.getByText('Harbour')).toBeTruthy();
});

test('the name of a new album outlives a moment without network, and a refusal', async () => {
  const { app, made, begin, answer, type } = await startCreating('albumPage');
  const field = () => screen.getByRole<HTMLInputElement>('textbox').value;
  await type('Summ');
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  expect(screen.queryByRole('textbox')).toBeNull();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(5000);
  expect(field()).toBe('Summ');

  await type('Summer');
  await app.controls.addFault({ match: '/fileGroups', method: 'POST', status: 403, times: 1 });
  // Two rounds with the same name. The box refuses the first, so no album exists and the field
  // shows "Summer" again without typing; it accepts the second, and the field is empty. `left` is
  // the text expected afterwards and also tells the rounds apart.
  for (const left of ['Summer', '']) {
    await answer('confirm');
    // The hint about covers, which shows once.
    if (left) await answer('confirm');
    await app.press('CONTINUE');
    await answer('cancel');
    await app.advance(2000);
    expect(!!made()).toBe(!left);
    await app.settle(() => app.nav.popTo('albumsTab'));
    await begin();
    expect(field()).toBe(left);
  }
});

test.each([
  ['albumPage', 'crh'],
  ['albumPageCameraRoll', 'pvo'],
] as const)(
  'whoever is led away from %s while a slow box makes an album sees another go with its last photo',
  async (scene, edition) => {
    const { app, library, photos, made, makeAlbum, name, open, answer } = await startCreating(scene, { edition });
    // The link leads away while the box still works on its answer. `tidyUp` then ends the waiting,
    // and the 9 seconds below outlast the delay, so the album is made without its page.
    await app.controls.addFault({ match: '/fileGroups', method: 'POST', delayMs: 5000, times: 1 });
    await name();
    await answer('confirm');
    await app.press('CONTINUE');
    await answer('cancel');
    await app.controls.openLink({ url: 'sorelo://activity' });
    await app.advance(9000);
    expect(made()).toBeTruthy();

    const album = makeAlbum(1);
    await open(album);
    // Takes out the only photo of another album. That the box loses the album too shows that
    // nothing left over from the interrupted creation stands in the way.
    await app.dispatch(app.actions.albums.onDeleteFilesFromAlbum([photos[0]?.id ?? '']));
    await app.advance(1000);
    expect(library.groups.has(album.id)).toBe(false);
  },
);

test('without a network the draft stays where it is, and goes on when that is back', async () => {
  const { app, made, name, answer } = await startCreating('albumPage', { os: 'ios' });
  await name();
  await answer('confirm');
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(2000);
  // Sending needs the box, so this press brings up the alert and leaves the draft at the cover.
  // The same press further down goes through, with name and cover step kept.
  await app.press('CONTINUE');
  expect([app.phone.alert.shown?.message, made()]).toEqual([t('offline-alert-album-edit-text'), undefined]);

  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(5000);
  await app.press('CONTINUE');
  await answer('cancel');
  expect(made()?.files.size).toBe(4);
});

// The two ways out differ. Cancelling the tip is an answer to the draft and runs `leave`, which
// clears the folder history in the edition pvo. "Cancel" at the cover closes the page instead and
// leaves that history alone. The tip counts as seen only once it has been confirmed, hence
// `seenFtueModal` is true just for the cover.
test.each([
  { scene: 'albumPage', edition: 'crh', at: 'the tip', forgetsFolder: false },
  { scene: 'albumPage', edition: 'crh', at: 'the cover', forgetsFolder: false },
  { scene: 'albumPageCameraRoll', edition: 'pvo', at: 'the tip', forgetsFolder: true },
  { scene: 'albumPageCameraRoll', edition: 'pvo', at: 'the cover', forgetsFolder: false },
] as const)('giving up on $scene at $at leaves nothing behind', async ({ scene, edition, at, forgetsFolder }) => {
  const { app, made, name, answer } = await startCreating(scene, { edition });
  await name();
  await answer(at === 'the tip' ? 'cancel' : 'confirm');
  if (at === 'the cover') await app.press('Cancel');
  await app.advance(1000);

  const seenFtueModal = at === 'the cover';
  expect(app.state.albums).toMatchObject({ creatingAnAlbumMode: false, filesToAdd: [], seenFtueModal });
  expect([app.nav.getCurrentScene(), made()]).toEqual(['albumsTab', undefined]);
  expect(app.told.some(({ type }) => type === SELECT_UPLOAD_FOLDER.CLEAR_HISTORY)).toBe(forgetsFolder);
});
