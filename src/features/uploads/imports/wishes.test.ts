/*
 * Plays through the asking for albums and posts while answers get lost, come late or the app ends,
 * and checks that each wish leaves one group with the right files. startWishing starts the app
 * with pictures on the phone and on the box and remembers the groups already there; a test then
 * sets a fault, asks, and moves the clock on with app.advance. library is what the box holds, so a
 * test that calls createGroup plays the box finishing a request late, or another phone. made()
 * then counts the files in the groups that are new. The order matters: faults come before the
 * asking, and restarts fall between the asking and the check.
 */
import { expect, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startUploading } from '@/app/testing/starts/startUploading';
import type { ActionRecord } from '@/store/actions/action';
import { owner } from '../../../../simulator/family';

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;

async function startWishing(setting: Setting = {}) {
  const started = await startUploading({ edition: 'ulo', photos: 6, ...setting });
  const { app, library, stage } = started;
  // Taken before a test does anything, so made() also counts groups that a test adds itself, in
  // the order in which they were added.
  const known = new Set(library.groups.values());
  const ofBox = app.state.media.files?.slice(0, 3).map(({ id }) => id) ?? [];
  const ofPhone = [await stage('a.jpg'), await stage('b.jpg')];
  const { albums, familyTab, importItems } = app.actions;
  const asking: Readonly<Record<string, () => ActionRecord>> = {
    'an album of the phone': () => albums.onCreateAlbum('Lake\b', undefined, ofPhone, 'Albums', 'In June', 'Lake'),
    'a post of the phone': () => importItems.onImportAndCreatePost({ items: ofPhone }),
    'an album of the box': () => albums.onCreateAlbum('Lake', ofBox[0], ofBox, 'Albums', 'In June'),
    'a post of the box': () => familyTab.onPostToFamily('Photos tab', ofBox),
  };
  return {
    ...started,
    ask: (wish: string) => app.dispatch(asking[wish]?.() as ActionRecord),
    /** The names of what each new album or post holds. */
    made: () => [...library.groups.values()].filter((group) => !known.has(group)).map(({ files }) => files.size),
    // Two staged pictures of the phone or the first three files of the box, as one group. A second
    // group, even an empty one, would lengthen the list and fail the test.
    expected: (wish: string) => (wish.endsWith('phone') ? [2] : [3]),
  };
}

const WISHES = ['an album of the phone', 'a post of the phone', 'an album of the box', 'a post of the box'];

/**
 * Only the albums are in this table. The tests tell a post by its lack of a name, both in `isPost:
 * !name` and in `WISHES.filter(nameOf)`. The names must equal the first argument of onCreateAlbum
 * above.
 */
const nameOf = (wish: string) => ({ 'an album of the phone': 'Lake\b', 'an album of the box': 'Lake' })[wish] ?? '';

/**
 * The fault is used up by one creation, so a second attempt gets through. That is why a wish that
 * is wrongly made anew shows up as a second group.
 */
const CREATION = { match: '/fileGroups', method: 'POST', times: 1 };

test.each(WISHES.flatMap((wish) => [true, false].map((isMade) => ({ wish, isMade }))))(
  '$wish is made once though the app ends before the box has answered (which has made it: $isMade)',
  async ({ wish, isMade }) => {
    const { app, ask, made, expected, library } = await startWishing();
    await app.controls.addFault({ ...CREATION, isSilent: true });
    await ask(wish);
    const name = nameOf(wish);
    // The silent request leaves nothing in the library, so the test adds what the box would have
    // made. Without it, the start has to be denied three times before it makes the group itself.
    if (isMade) library.createGroup({ ownerId: owner.id, name, isPost: !name });
    // The first start takes up the stored wish; the second shows that nothing is made or filled
    // once more.
    for (let start = 0; start < 2; start++) {
      await app.restart();
      await app.advance(40_000);
      expect(made()).toEqual(expected(wish));
    }
  },
);

test('a post that the end of the app has cut short is made by a start for the backup', async () => {
  const { app, ask, made, expected } = await startWishing();
  const wish = 'a post of the phone';
  await app.controls.addFault({ ...CREATION, isSilent: true });
  await ask(wish);
  // The phone stays in the background over the restart, so the wish has to be taken up without the
  // person opening the app.
  await app.settle(() => app.phone.appState.set('background'));
  await app.restart();
  await app.advance(40_000);
  expect(made()).toEqual(expected(wish));
});

test.each(['an album of the phone', 'a post of the phone'])(
  '%s is made and filled though the app does not know the box yet',
  async (wish) => {
    const { app, ask, made, expected } = await startWishing({
      before: ({ box }) => box.controls.addFault({ match: '/device/v1/user/', delayMs: 5000 }),
    });
    await ask(wish);
    // Makes sure that the wish was asked for before the box was known; otherwise the wait in
    // `granting` would not be tested.
    expect(app.state.session.devices).toEqual([]);
    await app.advance(20_000);
    expect(made()).toEqual(expected(wish));
  },
);

test.each(WISHES)('%s is filled though the box makes it only after 70 s', async (wish) => {
  const { app, ask, made, expected } = await startWishing();
  await app.controls.addFault({ ...CREATION, delayMs: 70_000 });
  await ask(wish);
  // Of the 180 s, 110 are left after the box has made the group, for the app to learn of it and
  // send the files.
  await app.advance(3 * MINUTE);
  expect(made()).toEqual(expected(wish));
});

test.each(WISHES)('%s is filled though its answer is lost and the clock of the box is hours ahead', async (wish) => {
  const { app, ask, made, expected, library } = await startWishing();
  await app.controls.addFault({ ...CREATION, isSilent: true });
  await ask(wish);
  const name = nameOf(wish);
  // Six hours ahead. `mayBe` allows a day of difference while the asking is less than an hour old,
  // so 6 h < 24 h still counts as this wish.
  library.createGroup({ ownerId: owner.id, name, isPost: !name, cTime: Date.now() + DAY / 4 });
  await app.advance(3 * MINUTE);
  expect(made()).toEqual(expected(wish));
});

test.each(WISHES)(
  '%s is filled though the box makes it only after the app has told of a failure and ended',
  async (wish) => {
    const { app, ask, made, expected, library } = await startWishing();
    await app.controls.addFault({ ...CREATION, isSilent: true });
    await ask(wish);
    // Long enough for the failure to be noted as `hasFailed`. A start then only looks for the
    // group; without that note it would make one anew, and the late one below would be the second.
    await app.advance(70_000);
    await app.restart();
    const name = nameOf(wish);
    library.createGroup({ ownerId: owner.id, name, isPost: !name });
    for (let start = 0; start < 2; start++) {
      await app.advance(MINUTE);
      expect(made()).toEqual(expected(wish));
      await app.restart();
    }
  },
);

// Albums only: when the person's posts cannot be listed, makePost gives the wish up, as a late
// post could not be told from the others.
test.each(WISHES.filter(nameOf))('%s is filled though the box has been silent for hours', async (wish) => {
  const { app, ask, made, expected, library } = await startWishing();
  await app.controls.addFault({ match: '/sdk/', isSilent: true });
  await ask(wish);
  await app.advance(130 * MINUTE);
  await app.controls.clearFaults();
  // One minute after the asking. More than an hour has passed since, so `mayBe` allows only an
  // hour of difference: 1 minute fits, while a group dated now would be 130 minutes off and be
  // refused.
  library.createGroup({ ownerId: owner.id, name: nameOf(wish), cTime: Date.now() - 129 * MINUTE });
  await app.restart();
  await app.advance(2 * MINUTE);
  expect(made()).toEqual(expected(wish));
});

test.each(WISHES)('%s is there once when it was asked for again before the app ended', async (wish) => {
  const { app, ask, made, expected, library } = await startWishing();
  await app.controls.addFault({ ...CREATION, isSilent: true });
  await ask(wish);
  await app.advance(70_000);
  // The first wish has failed by now, so this one is not dropped as a repeat; it marks the first
  // as replaced instead.
  await ask(wish);
  await app.advance(10_000);
  await app.restart();
  const name = nameOf(wish);
  library.createGroup({ ownerId: owner.id, name, isPost: !name });
  // The late group belongs to the replaced wish and is taken back while empty. For a post that
  // needs 15 s to count as settled and 60 s of patience, 75 s in all, plus the time between looks.
  await app.advance(2 * MINUTE);
  expect(made()).toEqual(expected(wish));
});

test('a post is there once when it was asked for again with its photos ticked in another order', async () => {
  const { app, ask, made, library } = await startWishing();
  await app.controls.addFault({ ...CREATION, isSilent: true });
  await ask('a post of the box');
  await app.advance(70_000);
  const ids = app.state.media.files?.slice(0, 3).map(({ id }) => id) ?? [];
  // The same three files reversed have to count as the same wish. Otherwise the first would not be
  // marked as replaced, and the late post would be filled as well.
  await app.dispatch(app.actions.familyTab.onPostToFamily('Photos tab', ids.reverse()));
  await app.advance(10_000);
  library.createGroup({ ownerId: owner.id, name: '', isPost: true });
  await app.advance(5 * MINUTE);
  expect(made()).toEqual([3]);
});

test.each(['a post of the phone', 'a post of the box'])(
  '%s whose creation is lost leaves alone what another phone of the person is about to fill',
  async (wish) => {
    const { app, ask, made, expected, library } = await startWishing();
    // Empty and of the same person, so it looks just like what the box makes for the wish.
    // makePost lists such posts before it sends the creation and sets them aside.
    const other = library.createGroup({ ownerId: owner.id, name: ' ', isPost: true });
    await app.controls.addFault({ ...CREATION, isCut: true });
    await ask(wish);
    await app.advance(10_000);
    expect([other.files.size, made()]).toEqual([0, [0, ...expected(wish)]]);
  },
);

test('a post that has failed does not go into one that another phone of the person begins later', async () => {
  const { app, ask, library } = await startWishing();
  await app.controls.addFault({ ...CREATION, isSilent: true });
  await ask('a post of the box');
  await app.advance(62_000);
  const other = library.createGroup({ ownerId: owner.id, name: ' ', isPost: true });
  // The other post is empty for 8 s, less than the 15 s after which obtainPost takes an empty post
  // for its own. Once it holds a photo, it is no longer a candidate.
  await app.advance(8000);
  const [photo] = library.tree.timeline;
  if (photo) library.putIn(other, photo);
  await app.advance(5 * MINUTE);
  expect(other.files.size).toBe(1);
});

test.each([false, true])(
  'a post that fails without a network does not go into one that is emptied (the app was started without one: %s)',
  async (isStart) => {
    const { app, ask, library } = await startWishing();
    const [older = ''] = await app.controls.addPosts({ person: owner.id });
    // The map itself is held, so clearing it empties the post on the box, and its size at the end
    // shows whether anything was put in. A missing post would give undefined and fail.
    const files = library.groups.get(older)?.files;
    await app.controls.setNetwork({ type: 'none' });
    if (isStart) await app.restart();
    await ask('a post of the phone');
    await app.advance(3000);
    files?.clear();
    await app.controls.setNetwork({ type: 'wifi' });
    await app.advance(3 * MINUTE);
    expect(files?.size).toBe(0);
    // A start without a network lacks more than that.
    app.takeErrors();
  },
);

test('a post whose creation is lost does not go into one that is emptied meanwhile, however often the app ends', async () => {
  const { app, ask, made, expected, library } = await startWishing();
  const [older = ''] = await app.controls.addPosts({ person: owner.id });
  const files = library.groups.get(older)?.files;
  // The asking and the first start each lose a creation, so the second start's gets through. The
  // older post was set aside at the asking; setAside adds to the stored ids, so it stays excluded
  // over both restarts.
  await app.controls.addFault({ ...CREATION, isSilent: true, times: 2 });
  await ask('a post of the phone');
  files?.clear();
  for (let start = 0; start < 2; start++) {
    await app.restart();
    await app.advance(50_000);
  }
  expect([files?.size, made()]).toEqual([0, [0, ...expected('a post of the phone')]]);
});

test.each(WISHES)(
  '%s that has failed neither fills nor removes what another phone begins a day later',
  async (wish) => {
    const { app, ask, library } = await startWishing();
    await app.controls.addFault({ ...CREATION, isSilent: true });
    await ask(wish);
    await app.advance(70_000);
    // Asking again marks the failed album as replaced, and a replaced wish removes an empty group
    // that it takes for its own. This is the case in which the other phone's album could be lost.
    if (nameOf(wish)) await ask(wish);
    await app.advance(10_000);
    vi.setSystemTime(Date.now() + DAY);
    await app.restart();
    const other = library.createGroup({ ownerId: owner.id, name: nameOf(wish), isPost: !nameOf(wish) });
    await app.advance(3 * MINUTE);
    // Both are checked because a removed group would still show 0 files here.
    expect([library.groups.has(other.id), other.files.size]).toEqual([true, 0]);
  },
);

test('an album that was made twice in vain stays when another phone makes and fills it', async () => {
  const { app, ask, library } = await startWishing();
  const wish = 'an album of the phone';
  await app.controls.addFault({ ...CREATION, isSilent: true });
  await ask(wish);
  await app.advance(70_000);
  await ask(wish);
  await app.advance(10_000);
  const other = library.createGroup({ ownerId: owner.id, name: nameOf(wish) });
  // Within the 60 s that takeBack waits before it removes an empty album. When it looks again, the
  // photo is there and the album stays.
  await app.advance(50_000);
  const [photo] = library.tree.timeline;
  if (photo) library.putIn(other, photo);
  await app.advance(5 * MINUTE);
  expect([...(library.groups.get(other.id)?.files.keys() ?? [])]).toEqual([photo]);
});

test('of two albums of one name, the one that was given up too early is taken back and the other filled', async () => {
  const { app, ask, made, expected } = await startWishing();
  const wish = 'an album of the phone';
  await app.controls.addFault({ ...CREATION, delayMs: 70_000 });
  await ask(wish);
  await app.advance(8000);
  // The refused uploads keep the second album empty for longer, so that it resembles the first,
  // whose creation is answered only after 70 s.
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 502, times: 3 });
  await ask(wish);
  await app.advance(4 * MINUTE);
  expect(made()).toEqual(expected(wish));
});

test('after a restart a post is not mixed with an earlier one whose pictures are still on their way', async () => {
  const { app, ask, made } = await startWishing();
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 50_000 });
  await ask('a post of the phone');
  await app.advance(5000);
  await app.controls.addFault({ ...CREATION, isSilent: true });
  await ask('a post of the box');
  // The first post is still empty on the box, as its pictures take 50 s. noteMade has to record
  // its id from the stored wishes, fillings or pending transfers, or the search for the second
  // post would take it.
  await app.restart();
  await app.advance(3 * MINUTE);
  expect(made()).toEqual([2, 3]);
});

test('pictures of the phone go into the folder that was chosen for them, though it is no longer chosen', async () => {
  const { app, folder, onBox, stage } = await startUploading({ edition: 'pvo' });
  await app.dispatch(app.actions.selectUploadFolder.onFolderSelected({ folderId: folder.id }));
  // The delay leaves a gap between the asking and the upload, in which the choice is cleared. The
  // folder is read at the asking and kept with the wish, so the picture still has a place to go.
  await app.controls.addFault({ ...CREATION, delayMs: 2000 });
  await app.dispatch(
    app.actions.albums.onCreateAlbum('Lake\b', undefined, [await stage('a.jpg')], 'Albums', '', 'Lake'),
  );
  await app.dispatch(app.actions.selectUploadFolder.onClearUploadFolderHistory());
  await app.advance(10_000);
  expect(await onBox()).toHaveLength(1);
});

test('on a phone without room an album of its pictures is filled', async () => {
  const { app, made, stage } = await startWishing();
  const items = [{ ...(await stage('c.jpg')), isPreview: true }, await stage('d.jpg')];
  // Storing the wish fails from here on. `note` also keeps each change in memory, so this run can
  // still grant it; only a restart would have nothing to take up.
  app.phone.storage.set = () => {
    throw new Error('No space left');
  };
  await app.dispatch(app.actions.albums.onCreateAlbum('Sea\b', undefined, items, 'Albums', '', 'Sea'));
  await app.advance(20_000);
  expect(made()).toEqual([2]);
  // Nor is there room for notes that nothing waits for.
  app.takeErrors();
});
