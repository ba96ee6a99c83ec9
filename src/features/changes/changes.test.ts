/*
 * Runs the app against a simulated box and checks how it takes in the change feed. A test brings
 * the app up with a page token in its state, changes the box through `app.controls` or plants an
 * answer, moves the clock on until the next poll, and then compares the state, the timeline or the
 * actions told. Faults have to be planted before the advance in which their request is made. Much
 * of the work lies in timing: polls that overlap with the person's own deletions, renames,
 * uploads, selections and absences. One test near the end leaves the polling out and calls the
 * functions of `./news` directly.
 */
import { screen } from '@testing-library/react';
import { OrderedMap } from 'immutable';
import { expect, test, vi } from 'vitest';
import type { TestApp } from '@/app/testing/startApp';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { startUploading } from '@/app/testing/starts/startUploading';
import { SEARCH_FOLDER_ID } from '@/config/constants';
import type { FileRecord } from '@/store/state/content/records';
import { owner, partner } from '../../../simulator/family';
import { userEntity } from '../../../simulator/library/rights';
import { text } from '../../../simulator/library/samples/documents';

const FEED = '/sdk/v1/changes';
/**
 * Advancing by this much brings one more poll when nothing holds it up: the first test counts one
 * request from `start` and three from three such steps, four in all.
 */
const PERIOD = 30_100;

/**
 * Counts from the start of the app, so the request made inside `start` is included. Expected
 * numbers are therefore one higher than the polls a test has waited for.
 */
const polls = (app: TestApp) => app.box.requests(FEED).length;
/**
 * A removed photo may still stand in `media.files` and be hidden through `removedItems`, so both
 * have to be read to know what is on show. The result holds names, not IDs, and is undefined as
 * long as no files are loaded.
 */
const timeline = ({ state: { media } }: TestApp) =>
  media.files?.filter(({ id }) => !media.removedItems.includes(id)).map(({ name }) => name);
/**
 * Gives undefined when no such action was told, which one test relies on to show that nothing was
 * announced.
 */
const lastTold = (app: TestApp, type: string) => app.told.findLast((action) => action.type === type);

/**
 * Plants one made-up page and waits for the poll that fetches it. The page repeats the token that
 * the state holds at this moment, so the cursor does not move and the next poll asks from the same
 * place. Because of `times: 1`, later polls reach the simulated box again. The token must already
 * be there, which `start` makes sure of.
 */
async function answerWith(app: TestApp, changes: readonly unknown[]) {
  const body = { changes, pageToken: app.state.changes.pageToken };
  await app.controls.addFault({ match: FEED, status: 200, body, times: 1 });
  await app.advance(PERIOD);
}

/**
 * The wait lets the first feed answer arrive. Without a token there is no point from which later
 * changes could be told, so a test that went on would fail for a reason hard to find; the check
 * stops it here.
 */
async function start(...setting: Parameters<typeof startExplorer>) {
  const explorer = await startExplorer(...setting);
  await explorer.app.advance(3000);
  expect(explorer.app.state.changes.pageToken).toBeTruthy();
  return explorer;
}

test('what another client adds, renames, trashes and deletes shows after one poll, and nothing is deleted for it', async () => {
  const { app, open, names } = await start();
  await open('Recipes');
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Cake.jpg' });
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Pie.jpg' });
  await app.controls.changeItem({ item: 'Recipes/Shopping list.csv', name: 'Groceries.csv' });
  await app.advance(PERIOD);
  // The renamed file keeps its place in the open list, and new files are put behind the old ones.
  expect(names()).toEqual(['Cinnamon buns.pdf', 'Groceries.csv', 'Cake.jpg', 'Pie.jpg']);
  expect(timeline(app)).toEqual(expect.arrayContaining(['Cake.jpg', 'Pie.jpg']));

  await app.controls.deleteItem({ item: 'Recipes/Cake.jpg', toTrash: true });
  await app.controls.deleteItem({ item: 'Recipes/Pie.jpg' });
  await app.advance(PERIOD);
  expect(names()).toEqual(['Cinnamon buns.pdf', 'Groceries.csv']);
  // The library starts with four photos; two came and two went, one to the trash and one for good.
  expect(timeline(app)).toHaveLength(4);

  await app.controls.deleteItem({ item: 'Recipes', toTrash: true });
  await app.advance(PERIOD);
  // Recipes is the open folder here. When it goes, it must leave the history as well, or the
  // person would stay in a folder that is gone; one entry is left, and `names()` then reads that
  // one.
  expect(app.state.history.size).toBe(1);
  expect(names()).not.toContain('Recipes');
  // A deletion learned from the feed must be applied to the state without being sent to the box.
  // The whole `meta` is turned into text, so the word is found at whatever depth the request keeps
  // its method.
  expect(
    app.told.filter(({ type, meta }) => type === 'REQUEST_STARTED' && /DELETE/.test(JSON.stringify(meta))),
  ).toEqual([]);
  // One request from `start` and one for each of the three periods: these small batches needed no
  // second page.
  expect(polls(app)).toBe(4);
});

test('a burst of changes is read to its end in one poll, unless the cursor stands still', async () => {
  const { app, open, names } = await start();
  await open('Recipes');
  for (let count = 0; count < 45; count++) await app.controls.addItem({ kind: 'text', folder: 'Recipes' });
  await app.advance(PERIOD);
  // Two files that were there and 45 new ones make 47. The requests go from one to four within a
  // single period, so the pages are read one after another without waiting for the next poll.
  expect([names()?.length, polls(app)]).toEqual([47, 4]);

  // Twenty entries could look like a page with more behind it, but the token is the one already
  // held. Asking on from there would lead nowhere new, so the count rises by just one, from 4 to
  // 5.
  await answerWith(app, Array(20).fill({ fileID: 'unknown' }));
  expect(polls(app)).toBe(5);
});

test('a folder of photos that somebody else deletes goes a page at a time, and does not redraw the app for each', async () => {
  const { app, names } = await start();
  for (let count = 0; count < 60; count++) await app.controls.addItem({ kind: 'photo', folder: 'Recipes' });
  await app.advance(PERIOD);
  expect(timeline(app)).toHaveLength(64);
  await app.controls.deleteItem({ item: 'Recipes' });
  // Marks where the actions of the next period begin, so that those told while the photos were
  // added are not counted.
  const before = app.told.length;
  await app.advance(PERIOD);
  expect([timeline(app)?.length, names()?.includes('Recipes')]).toEqual([4, false]);
  // Sixty photos go with fewer than ten of these actions, so deletions have to be gathered. One
  // action for each photo would make the app redraw sixty times.
  expect(app.told.slice(before).filter(({ type }) => type === 'FILES_DELETE_SUCCEEDED').length).toBeLessThan(10);
});

test('photos deep in a folder that the person deletes leave the timeline within seconds', async () => {
  const { app, idOf } = await start();
  await app.controls.addItem({ kind: 'folder', folder: 'Recipes', name: 'Cakes' });
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes/Cakes', name: 'Cake.jpg' });
  await app.advance(PERIOD);
  expect(timeline(app)).toContain('Cake.jpg');
  // After the restart the test opens neither Recipes nor Cakes, so the timeline has to find out
  // that the photo lies two levels below the deleted folder without help from an opened list.
  await app.restart();
  await app.advance(3000);
  expect(timeline(app)).toContain('Cake.jpg');
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([await idOf('Recipes')]));
  // Together with the 3000 ms after the restart this makes 5000 ms, well short of a period, so the
  // photo must not wait for the next regular poll to leave.
  await app.advance(2000);
  expect(timeline(app)).not.toContain('Cake.jpg');
});

test('a photo deleted on the timeline leaves its folder too', async () => {
  const { app, open, idOf } = await start();
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Cake.jpg' });
  // The photo is added before the folder is opened, so it is in the list as first read. The array
  // is worked through from left to right, and the ID is looked up after the folder has opened.
  const [folder, cake] = [await open('Recipes'), await idOf('Recipes/Cake.jpg')];
  const isListed = () => app.state.folders.get(folder)?.includes(cake);
  expect(isListed()).toBe(true);
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([cake]));
  // The clock is not advanced after the deletion, so the folder list must be put right by the
  // deletion itself and not by a later poll.
  expect(isListed()).toBe(false);
});

test('a result of a search that is renamed stays among the results', async () => {
  const { app, idOf } = await start();
  const buns = await idOf('Recipes/Cinnamon buns.pdf');
  await app.dispatch(app.actions.files.onSearchStringChanged('Cinnamon'));
  await app.controls.changeItem({ item: buns, name: 'Cinnamon rolls.pdf' });
  await app.advance(PERIOD + 5000);
  // The search keeps its results as a list of IDs under a folder ID of its own. Looking the names
  // up in `files` checks two things at once: the ID is still among the results, and its record has
  // the new name.
  const results = app.state.folders.get(SEARCH_FOLDER_ID)?.map((id) => app.state.files.get(id)?.name);
  expect(results?.toArray()).toEqual(['Cinnamon rolls.pdf']);
});

test('an empty entry is skipped, a permission is no deletion, and the last word on a file holds', async () => {
  const { app, open, names, idOf } = await start();
  const parentID = await open('Recipes');
  const [buns, list] = [await idOf('Recipes/Cinnamon buns.pdf'), await idOf('Recipes/Shopping list.csv')];
  const file = { ...app.state.files.get(buns), publiclyShared: true };
  // The null must not stop the page. The entry with `filePermID` changes how the file is shared
  // but does not remove it. `brief` is added and then told without a file, which is a deletion,
  // and the later entry wins. A file with an empty ID counts as a deletion too, so the shopping
  // list goes and one name is left.
  await answerWith(app, [
    null,
    { fileID: buns, filePermID: 'link', filePerm: { fileId: buns, file } },
    { fileID: 'brief', file: { id: 'brief', name: 'Brief.txt', mimeType: 'text/plain', parentID } },
    { fileID: 'brief' },
    { fileID: list, file: { id: '' } },
  ]);
  expect(names()).toEqual(['Cinnamon buns.pdf']);
  expect(app.state.files.get(buns)?.publiclyShared).toBe(true);

  // The entry names neither a file nor its content. That `link` belongs to the buns is known from
  // the page before, so the app must have kept it; afterwards the file is no longer public and the
  // kept permission is gone.
  await answerWith(app, [{ filePermID: 'link' }]);
  expect([app.state.files.get(buns)?.publiclyShared, app.state.permissions.size]).toEqual([false, 0]);
});

test('albums and posts are told as their own requests would tell them', async () => {
  const { app } = await start();
  // Both groups arrive in the same kind of entry. The `post` flag tells them apart, not the name,
  // which is blank here.
  const post = { fileGroupID: 'p', fileGroup: { id: 'p', name: ' ', post: true, files: [{ id: 'f' }] } };
  const album = { fileGroupID: 'a', fileGroup: { id: 'a', name: 'Summer', cTime: '2026-06-01T00:00:00Z' } };
  await answerWith(app, [album, post, { fileGroupID: 'old' }]);
  // The post's ID stands among the deletions because a group known to be a post must not be listed
  // as an album. `old` comes without content, so its kind is unknown and it is taken out of albums
  // and posts alike.
  expect(lastTold(app, 'MEDIA_GET_MEDIA_ALBUMS_SUCCEEDED')?.payload).toEqual({
    add: [{ id: 'a', name: 'Summer', description: '' }],
    delete: ['p', 'old'],
  });
  // This action is found by its `delta` mark. The post is passed on as it came, album `a` is left
  // out, and just `old` is removed.
  expect(app.told.find(({ meta }) => (meta as { delta?: boolean })?.delta)?.payload).toEqual({
    fileGroups: [post],
    remove: ['old'],
  });
});

test('an entry about a permission takes away no album and no post, and makes no album of a post', async () => {
  const { app } = await start({ edition: 'ulo' });
  const album = await app.controls.addAlbum({ name: 'Summer', photos: 2 });
  const [post] = await app.controls.addPosts({ photos: 1 });
  await app.advance(PERIOD);
  // Every direct question about this album now fails with 404. An app that took this for the
  // album's end, while looking up what the permission entry means, would drop an album that still
  // exists.
  await app.controls.addFault({ match: `/fileGroups/${album}`, status: 404 });
  const shown = () =>
    [app.state.albums.albums, app.state.familyTab.posts.posts].map((list) => list?.map(({ id }) => id));
  const before = shown();
  expect(before).toEqual([expect.arrayContaining([album]), expect.arrayContaining([post])]);

  // Each group gets two entries, one with the content of a permission and one without, four in
  // all. The second kind carries a bare `fileGroupID`, which alone would mean that the group was
  // deleted; the `fileGroupPermID` beside it makes it the loss of a permission instead.
  const told = [album, post].flatMap((fileGroupID) => [
    { fileGroupPermID: `given-${fileGroupID}`, fileGroupPerm: { id: `given-${fileGroupID}`, fileGroupID } },
    { fileGroupPermID: `taken-${fileGroupID}`, fileGroupID },
  ]);
  await answerWith(app, told);
  expect(shown()).toEqual(before);
});

test('who may no longer open a folder still sees its photos in a post and in their open album', async () => {
  const { app } = await start({ edition: 'ulo' });
  const { content } = app.box.world.box;
  const { id: item } = content.create({ name: 'Sea', ownerId: partner.id, parentID: content.rootOf(partner.id).id });
  // Kept without a right, so that the same object serves twice: with a right added it opens the
  // folder to the owner, and passed as it is later on it takes that right away.
  const share = { person: partner.id, item, receiver: owner.id };
  await app.controls.shareItem({ ...share, right: 'ReadFile_ReadFilePerms' });
  // Runs twice, once for each letter, and so puts two photos into the shared folder.
  for (const _ of 'ab') await app.controls.addItem({ kind: 'photo', person: partner.id, folder: item });
  await app.controls.addPosts({ person: partner.id, photos: 2 });
  const id = await app.controls.addAlbum({ name: 'Summer', photos: 3 });
  const { albums } = app.actions;
  // The album must be open with its files loaded before the right is withdrawn, or there would be
  // no list from which photos could wrongly vanish.
  await app.dispatch(albums.onOpenAlbum(id), albums.onGetAlbumData({ id }), albums.onMediaGetAlbumFiles({ id }));
  await app.advance(PERIOD);
  const shown = () => [app.state.familyTab.posts.posts?.[0]?.count, app.state.albums.selectedAlbumFiles.length];
  expect(shown()).toEqual([2, 3]);

  await app.controls.shareItem(share);
  await app.advance(PERIOD + 1000);
  // The folder's record is gone while both counts stand as before: losing a folder must not be
  // carried over to the photos that the person can still reach through a post or an album.
  expect([app.state.files.has(item), ...shown()]).toEqual([false, 2, 3]);
});

/**
 * The keys become test titles further down, and two later tests call single entries by name. An
 * entry that has no use for the target folder ignores it, so those tests can pass an empty string.
 */
const change: Record<string, (app: TestApp, id: string, folder: string) => Promise<void>> = {
  deletes: ({ dispatch, actions }, id) => dispatch(actions.files.onDeleteMultipleSelected([id])),
  'deletes with its folder': ({ dispatch, actions, state }, id) =>
    dispatch(actions.files.onDeleteMultipleSelected([state.files.get(id)?.parentID ?? ''])),
  renames: ({ dispatch, actions }, id) =>
    dispatch(actions.files.onRenameFile({ id, mimeType: 'image/jpeg', name: 'Cake.jpg', newName: 'Mine.jpg' })),
  // The order matters: `onMoveFiles` takes no arguments and relies on the files and the target
  // that the two actions before it have set.
  moves: ({ dispatch, actions: { files } }, id, folder) =>
    dispatch(
      files.onMoveMultiplyFilesSelected({ selectedFileIds: [id] }),
      files.onMoveFolderSelected(folder),
      files.onMoveFiles(),
    ),
  describes: ({ dispatch, actions }, id) => dispatch(actions.interactions.onSetFileDescription(id, 'Yummy')),
};

test.each(Object.keys(change))('what the person %s while the box is asked stays so', async (what) => {
  const { app, open, names, idOf } = await start({ edition: 'ulo' });
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Cake.jpg' });
  // Recipes is opened last and so is the folder on show, while Documents is loaded as well and
  // serves as the target of the move. Both lists are compared, since a move must show in the one
  // and in the other.
  const folders = [await open('Documents'), await open('Recipes')] as const;
  await app.advance(PERIOD);
  const cake = await idOf('Recipes/Cake.jpg');
  const shown = () => ({
    folders: folders.map((folder) => names(folder)?.sort()),
    photos: timeline(app)?.length,
    description: app.state.files.get(cake)?.description,
  });

  // Gives the feed an entry about this very photo with a name from before the person's own change.
  // If that entry were applied as it comes, it would undo a rename or bring back a deleted photo.
  await app.controls.changeItem({ item: cake, name: 'Apple cake.jpg' });
  // Stretches the answer over five seconds, so the person's change falls between the question and
  // the end of the answer.
  await app.controls.addFault({ match: FEED, trickleMs: 5000, times: 1 });
  await app.advance(PERIOD);
  await change[what]?.(app, cake, folders[0]);
  // Taken after the person's change, because that is the state that has to last. It is checked
  // after 6000 ms, when the slow page has come in, and again after one more poll.
  const before = shown();
  await app.advance(6000);
  expect(shown()).toEqual(before);
  await app.advance(PERIOD);
  expect(shown()).toEqual(before);
});

test('what others add shows while a film that the person has deleted is still being saved to the phone', async () => {
  const { app } = await start();
  const film = app.state.media.files?.[0] as FileRecord;
  // The download takes 35,100 ms and the test waits 30,100, so the film is still being saved at
  // the end. The download count of 0 below confirms this.
  await app.controls.addFault({ match: '/content', delayMs: PERIOD + 5000, times: 1 });
  await app.dispatch(app.actions.detailView.onSaveToCameraRoll(film));
  await app.dispatch(app.actions.files.onDeleteSelected(film.id, film.parentID));
  await app.controls.addItem({ kind: 'photo', name: 'Cake.jpg' });
  await app.advance(PERIOD);
  // The running download and the pending deletion may protect the film itself, but they must not
  // hold back news about other photos.
  expect([timeline(app)?.includes('Cake.jpg'), app.phone.downloads.length]).toEqual([true, 0]);
});

test.each(['Recipes', 'Recipes/Pie.jpg'])(
  'what others add shows while the box is at work for minutes on %s, which the person has deleted',
  async (doomed) => {
    const { app, names, idOf } = await start();
    await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Pie.jpg' });
    // The deletion takes five periods, 150,500 ms. One period in, the new photo has to be there
    // already; the second wait then lets the deletion finish.
    await app.controls.addFault({ match: '/sdk/v2/files/', method: 'DELETE', isPart: true, delayMs: 5 * PERIOD });
    await app.dispatch(app.actions.files.onDeleteSelected(await idOf(doomed)));
    await app.controls.addItem({ kind: 'photo', name: 'Cake.jpg' });
    await app.advance(PERIOD);
    expect(timeline(app)).toContain('Cake.jpg');
    await app.advance(5 * PERIOD);
    // The folder is gone when it was itself deleted and stays when just the photo in it was. The
    // photo has left the timeline in both cases.
    expect([names()?.includes('Recipes'), timeline(app)?.includes('Pie.jpg')]).toEqual([doomed !== 'Recipes', false]);
  },
);

test('of two photos that the person deletes, only the one that the box still has comes back when the line breaks off', async () => {
  const { app, open, idOf } = await start();
  for (const name of ['Cake.jpg', 'Pie.jpg']) await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name });
  await open('Recipes');
  await app.advance(PERIOD);
  const before = timeline(app);
  const [cake, pie] = [await idOf('Recipes/Cake.jpg'), await idOf('Recipes/Pie.jpg')];
  await app.controls.addFault({ match: '/batch', isSilent: true });
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([cake, pie]));
  // While the person's own request is still open, one of the two photos really goes from the box.
  // When the request fails in the end, bringing back both would show a photo that no longer
  // exists.
  await app.controls.deleteItem({ item: cake });
  await app.advance(PERIOD);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5 * PERIOD);
  // The expected list is the old one without the cake, in the same order, so the pie must return
  // to its former place and not to the end.
  expect(timeline(app)).toEqual(before?.filter((name) => name !== 'Cake.jpg'));
});

test('a film that the person has deleted does not come back while it is still being saved to the phone', async () => {
  const { app } = await start();
  const film = app.state.media.files?.[0] as FileRecord;
  await app.controls.addFault({ match: '/content', delayMs: PERIOD + 5000, times: 1 });
  await app.dispatch(app.actions.detailView.onSaveToCameraRoll(film));
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([film.id]));
  const left = timeline(app);
  // Makes the next page carry a full record of the film the person has just deleted. Taken for a
  // new photo, it would put the film back into the timeline.
  await app.controls.changeItem({ item: film.id, name: 'Seen.jpg' });
  await app.advance(PERIOD);
  expect([timeline(app), app.phone.downloads.length]).toEqual([left, 0]);
});

test('a photo that reaches the phone while the box is asked, and then is deleted, does not come back', async () => {
  const { app, open, names, idOf } = await start();
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Cake.jpg' });
  await open('Recipes');
  await app.advance(PERIOD);
  const cake = await idOf('Recipes/Cake.jpg');
  await app.controls.changeItem({ item: cake, name: 'Apple cake.jpg' });
  await app.controls.addFault({ match: FEED, trickleMs: 5000, times: 1 });
  // The download ends after 29,100 ms, within the 33,100 ms waited below, and the feed's answer is
  // slowed so that the two can overlap. The end of the download must not lift the deletion's
  // protection while an older page is still coming in.
  await app.controls.addFault({ match: '/content', delayMs: PERIOD - 1000, times: 1 });
  await app.dispatch(app.actions.detailView.onSaveToCameraRoll(app.state.files.get(cake) as FileRecord));
  await app.dispatch(app.actions.files.onDeleteSelected(cake, app.state.files.get(cake)?.parentID));
  await app.advance(PERIOD + 3000);
  // The count of 1 proves that the download did finish, unlike in the test before, so the photo
  // had every chance to come back.
  expect([app.phone.downloads.length, names()]).toEqual([1, ['Cinnamon buns.pdf', 'Shopping list.csv']]);
});

test('a photo that somebody else deletes goes, though the person gives it a name while the box is asked', async () => {
  const { app, open, idOf } = await start({ edition: 'ulo' });
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Cake.jpg' });
  await open('Recipes');
  await app.advance(PERIOD);
  const cake = await idOf('Recipes/Cake.jpg');
  await app.controls.deleteItem({ item: cake });
  await app.controls.addFault({ match: FEED, trickleMs: 5000, times: 1 });
  await app.advance(PERIOD);
  // The rename reaches the app while the page with the deletion is under way. A person's own
  // change outweighs an older name from the feed, but not the fact that the file is gone.
  await change.renames?.(app, cake, '');
  await app.advance(PERIOD + 5000);
  // Back to the four photos that the library starts with.
  expect(timeline(app)).toHaveLength(4);
});

test('a page is held during a selection, and comes again when the app was left meanwhile', async () => {
  const { app, open, names } = await start();
  await open('Recipes');
  await app.controls.addItem({ kind: 'text', folder: 'Recipes', name: 'Note.txt' });
  // The answer is still missing when the selection starts 30,100 ms later, so the page comes in
  // while the person is selecting.
  await app.controls.addFault({ match: FEED, delayMs: 5000, times: 1 });
  await app.advance(PERIOD);
  await app.dispatch(app.actions.ui.onSelectButtonPressed());
  await app.advance(2 * PERIOD);
  // Two requests are the one from `start` and the delayed one. During the two further periods no
  // new question is asked and the list keeps its two files, so nothing moves under the person's
  // finger.
  expect([polls(app), names()?.length]).toEqual([2, 2]);

  await app.dispatch(app.actions.settingsActions.onAppStateChange('background'));
  // The same action that began the selection ends it. The app is in the background by now, so
  // neither the end of the selection nor the time that passes may set off a poll.
  await app.dispatch(app.actions.ui.onSelectButtonPressed());
  await app.advance(2 * PERIOD);
  expect([polls(app), names()?.length]).toEqual([2, 2]);
  await app.dispatch(app.actions.settingsActions.onAppStateChange('active'));
  await app.advance(PERIOD);
  // The page was not applied before the app was left, so the cursor must not have moved past it;
  // otherwise the note would be lost for good.
  expect(names()).toContain('Note.txt');
});

test('a page that is held on the share tab leads to no more questions once the person signs out', async () => {
  const { app } = await start();
  await app.settle(() => app.nav.navToScene('shareTab'));
  // A permission that was taken away, without a word on which group it belonged to. The app can't
  // apply this from the entry alone and may have to ask the box.
  const body = { changes: [{ fileGroupPermID: 'taken' }], pageToken: app.state.changes.pageToken };
  await app.controls.addFault({ match: FEED, status: 200, body, delayMs: 4000, times: 1 });
  await app.advance(PERIOD);
  await app.dispatch(app.actions.ui.onSelectButtonPressed());
  await app.advance(5000);
  const before = app.told.length;
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(PERIOD);
  // The page was still held at the sign-out. Neither it nor the polling may start a request
  // afterwards, when there is no session to ask for.
  expect(app.told.slice(before).filter(({ type }) => type === 'REQUEST_STARTED')).toEqual([]);
});

test('what others add shows soon after a selection in which the person deletes a photo', async () => {
  const { app, open, idOf } = await start({ edition: 'ulo' });
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Cake.jpg' });
  await open('Recipes');
  await app.advance(PERIOD);
  const cake = await idOf('Recipes/Cake.jpg');
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Pie.jpg' });
  await app.controls.addFault({ match: FEED, trickleMs: 5000, times: 1 });
  await app.advance(PERIOD);
  await app.dispatch(app.actions.ui.onSelectButtonPressed());
  await app.advance(6000);
  // The page has come in by now, 6000 ms after an answer stretched over 5000, and is held by the
  // selection. Deleting ends the wait, and the new photo must show within the next 6000 ms instead
  // of a whole period later.
  await change.deletes?.(app, cake, '');
  await app.advance(6000);
  expect(timeline(app)).toContain('Pie.jpg');
});

test.each(['ERRORED', 'EXCEEDED'])('an upload that is %s keeps no photo of others from the person', async (status) => {
  const { app, upload, states } = await startUploading({ photos: 1 });
  await app.advance(3000);
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 500 });
  await upload(['mine.jpg']);
  // The first fault alone leads to ERRORED. For the other status the phone's transfer reports the
  // file limit for the upload already in the list, whose ID is therefore read from the state.
  if (status === 'EXCEEDED') {
    const { fileId = '' } = app.state.uploads.uploadFiles.first() ?? {};
    const event = { type: 'ERROR', fileId, folderId: '', messageCode: 'ErrorFileLimit' } as const;
    await app.settle(() => app.phone.transfers.emit('UploadProgress', event));
  }
  await app.controls.addItem({ kind: 'photo', name: 'Cake.jpg' });
  await app.advance(2 * PERIOD);
  // An upload that has ended badly stays in the list. It must not count as one still running, or
  // news of others would be held back for as long as it stands there.
  expect([states(), timeline(app)]).toEqual([[status], expect.arrayContaining(['Cake.jpg'])]);
});

test.each(['only imports', 'puts into an album'])(
  'what has arrived of the photos that the person %s, and what others add, shows while the rest takes hours',
  async (what) => {
    const { app, library, upload, states } = await startUploading({ photos: 1 });
    // Borrows the bytes of a photo in the library, so that the uploads have real picture content.
    const picture = (await library.tree.timeline[0]?.body?.original(Date.now())) as Buffer;
    const album = library.createGroup({ ownerId: owner.id, name: 'Summer' });
    const items = ['first.jpg', 'film.jpg'].map((name) => {
      app.phone.disk.put(`/library/${name}`, picture);
      return { id: name, uri: `/library/${name}`, timeStamp: Date.now() };
    });
    await app.advance(3000);
    // The two faults work in this order: the first upload request uses up the one-time fault and
    // takes a second, and those after it take an hour each.
    await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 1000, times: 1 });
    await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 3_600_000 });
    await upload(items, what === 'only imports' ? {} : { fileGroupId: album.id });
    await app.controls.addItem({ kind: 'photo', name: 'Cake.jpg' });
    await app.advance(PERIOD);
    // One batch is still in progress after the period, yet its finished photo and the one from
    // somebody else are both on show.
    expect([states(), timeline(app)]).toEqual([['IN_PROGRESS'], expect.arrayContaining(['first.jpg', 'Cake.jpg'])]);
  },
);

test('a photo that the person uploads shows in the timeline seconds after the last upload has ended', async () => {
  const { app, library, upload } = await startUploading({ photos: 1 });
  const taken = Date.now();
  const picture = (await library.tree.timeline[0]?.body?.original(taken)) as Buffer;
  // Makes a batch of its own for each photo, so two calls can overlap, as the slow and the quick
  // one do below.
  const send = async (name: string) => {
    app.phone.disk.put(`/library/${name}`, picture);
    await upload([{ id: name, uri: `/library/${name}`, timeStamp: taken }]);
  };
  await app.advance(3000);
  await send('first.jpg');
  await app.advance(3000);
  expect(timeline(app)).toContain('first.jpg');

  // Used up by the first photo sent afterwards, so `slow.jpg` takes 12 seconds and `quick.jpg`
  // meets no delay.
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 12_000, times: 1 });
  await send('slow.jpg');
  await send('quick.jpg');
  await app.advance(5000);
  // After five seconds the slow upload is still running, so the quick one is not in the timeline
  // yet. Ten seconds later, 15 in all, the 12 have passed and both show, without waiting for a
  // regular poll.
  expect(timeline(app)).not.toContain('quick.jpg');
  await app.advance(10_000);
  expect(timeline(app)).toEqual(expect.arrayContaining(['slow.jpg', 'quick.jpg']));
});

test('a sign-out ends the polling', async () => {
  const { app } = await start();
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(2 * PERIOD);
  // The one request is that of `start`. The state is emptied too, so no cursor is left over for
  // whoever signs in next.
  expect([polls(app), app.state.changes]).toEqual([1, {}]);
});

// None of these answers says that the cursor is bad, so it must be kept. The tests below use 400
// and 410 for a cursor that the box refuses.
test.each([{ status: 500 }, { status: 503 }, { status: 429 }, { status: 403 }, { isCut: true }])(
  'after %j the feed goes on from where it was',
  async (fault) => {
    const { app, open, names, listings } = await start();
    const folder = await open('Recipes');
    await app.controls.addItem({ kind: 'text', folder: 'Recipes', name: 'Note.txt' });
    await app.controls.addFault({ match: FEED, times: 1, ...fault });
    await app.advance(PERIOD);
    expect(names()).not.toContain('Note.txt');
    await app.advance(PERIOD);
    // The note arrives one poll later, and the folder has been listed just once, when it was
    // opened. So it came through the feed from the old cursor and not by reading the list again.
    expect([names()?.at(-1), listings(folder).length]).toEqual(['Note.txt', 1]);
  },
);

test('after a refused cursor the loaded lists are read again, once the person has ended a selection', async () => {
  const { app, open, names, idOf } = await start({ edition: 'ulo' });
  const { media, settingsActions, ui } = app.actions;
  const album = await app.controls.addAlbum({ name: 'Summer', photos: 2 });
  await app.dispatch(media.onMediaRefreshAlbums());
  const top = await idOf('');
  await open('Recipes');
  await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Cake.jpg' });
  await app.controls.deleteItem({ item: 'Recipes/Shopping list.csv' });
  await app.controls.addItem({ kind: 'text', name: 'Note.txt' });
  await app.controls.changeAlbum({ album, name: 'Autumn' });
  const [post] = await app.controls.addPosts({ person: partner.id, photos: 1 });
  // One look at five views, since each is loaded in its own way and could be forgotten on its own
  // when the lists are read again.
  const shown = () => ({
    folder: names(),
    hasNote: names(top)?.includes('Note.txt'),
    photo: timeline(app)?.[0],
    album: app.state.albums.albums?.find(({ id }) => id === album)?.name,
    hasPost: app.state.familyTab.posts.posts?.some(({ id }) => id === post),
  });
  const before = shown();

  // The refusal takes five seconds, so it arrives after the selection has begun and the reading
  // has to be put off.
  await app.controls.addFault({ match: FEED, status: 400, delayMs: 5000, times: 1 });
  await app.advance(PERIOD);
  await app.dispatch(ui.onSelectButtonPressed());
  await app.advance(PERIOD);
  expect(shown()).toEqual(before);

  await app.dispatch(settingsActions.onAppStateChange('background'));
  // The selection ends while the app is in the background. The need to read the lists again has to
  // outlast both, because nothing else would bring it up once the app is active.
  await app.dispatch(ui.onSelectButtonPressed());
  await app.dispatch(settingsActions.onAppStateChange('active'));
  await app.advance(PERIOD);
  // The deleted shopping list is missing, so old entries are replaced and not just added to. The
  // cake stands first here, while the feed alone puts new files at the end.
  expect(shown()).toEqual({
    folder: ['Cake.jpg', 'Cinnamon buns.pdf'],
    hasNote: true,
    photo: 'Cake.jpg',
    album: 'Autumn',
    hasPost: true,
  });
});

test('who comes back to a box that was erased and set up anew finds its new files, and none of the old ones', async () => {
  const { app, files, names } = await start();
  const { world } = app.box;
  // The new content has other IDs, the top folder's included, so whatever the app still remembers
  // by ID leads nowhere.
  world.box.content = await world.fill([owner.id], { idPrefix: 'new-' });
  await app.controls.addFault({ match: FEED, status: 400, times: 1 });
  await app.advance(PERIOD);
  expect(names()).toEqual([]);
  await app.controls.addItem({ kind: 'text', name: 'Note.txt' });
  // Asks for the last folder in the history. The note can turn up only if that entry has become
  // the new top folder.
  await app.dispatch(files.onRefreshRequested(app.state.history.last(''), true));
  expect(names()).toEqual(['Note.txt']);
});

test('after a refused cursor it is known whom the albums far down the list are shared with, though the box is slow', async () => {
  const { app } = await start({ edition: 'ulo' });
  const { albums, media } = app.actions;
  await app.controls.addAlbum({ name: 'Trip', photos: 1, albums: 100 });
  await app.dispatch(media.onMediaRefreshAlbums());
  await app.dispatch(albums.onMediaAlbumsLoadMore());
  const last = app.state.albums.albums?.at(-1)?.id ?? '';
  // Set directly on the content, on the last album loaded so far, so the app can learn of it just
  // by asking for that album's permissions again.
  app.box.world.box.content.grant({ on: last, entity: userEntity(partner.id), value: 'ReadFileGroup' });
  await app.controls.addFault({ match: 'fileGroupPermsSearch', isPart: true, delayMs: 1000 });
  await app.controls.addFault({ match: FEED, status: 410, times: 1 });
  // Even if the permissions of 100 albums were asked for one by one, at a second each, the 100
  // seconds would fit into this wait.
  await app.advance(PERIOD + 150_000);
  expect(app.state.albums.albumsShares[last]?.map(({ entity }) => entity?.id)).toEqual([owner.id, partner.id]);
});

test('after a refused cursor nothing stays that is gone from far down a list', async () => {
  const { app } = await start({ edition: 'ulo' });
  const { albums, familyTab, media } = app.actions;
  await app.controls.addAlbum({ name: 'Trip', photos: 1, albums: 60 });
  await app.controls.addPosts({ posts: 30, photos: 1 });
  await app.dispatch(media.onMediaRefreshAlbums(), familyTab.onRefreshFamilyTab({}));
  await app.dispatch(albums.onMediaAlbumsLoadMore(), familyTab.onScrollThresholdReachedFamily());
  const shown = () =>
    [app.state.albums.albums, app.state.familyTab.posts.posts].map((list) => list?.map(({ id }) => id));
  const before = shown();
  // Positions far down both lists, which have been lengthened by loading more. Reading just the
  // beginning again would leave these two standing.
  const [album = '', post = ''] = [before[0]?.[55], before[1]?.[25]];

  await app.controls.deleteAlbum({ album });
  await app.controls.deletePosts({ post });
  await app.controls.addFault({ match: FEED, status: 410, times: 1 });
  await app.advance(PERIOD);
  // Everything else must stay in its order, so the lists may neither shrink to their first part
  // nor be shuffled.
  expect(shown()).toEqual(before.map((ids) => ids?.filter((id) => id !== album && id !== post)));
});

test.each([
  ['a list of boxes', (app: TestApp) => app.actions.session.onUpdateDevicesStatus()],
  ['the settings', (app: TestApp) => app.actions.settingsActions.onRefreshRequested()],
])('goes on when %s finds the box back', async (_, read) => {
  const { app, open, names } = await start();
  await open('Recipes');
  await app.controls.unplug({});
  // Lets the app find out that the box is away. The same reading is repeated after plugging it in,
  // and polling has to take up again from that alone.
  await app.dispatch(read(app));
  await app.advance(2 * PERIOD);
  await app.controls.plug({});
  await app.controls.addItem({ kind: 'text', folder: 'Recipes', name: 'Note.txt' });
  await app.dispatch(read(app));
  await app.advance(PERIOD);
  expect(names()).toContain('Note.txt');
});

test('goes on after another box was given its Wi-Fi', async () => {
  const { app, open, names } = await start({ edition: 'ulo' });
  await open('Recipes');
  // Setting up another box interrupts the usual work of the app. On the way back no restart or
  // return from the background happens that could set the polling going again.
  await app.settle(() => app.nav.navToScene('zephSoftApOnboarding'));
  await app.advance(PERIOD);
  await app.settle(() => app.nav.pop());
  await app.controls.addItem({ kind: 'text', folder: 'Recipes', name: 'Note.txt' });
  await app.advance(PERIOD);
  expect(names()).toContain('Note.txt');
});

test('after a switch of box, what changes while its lists are loading shows', async () => {
  const { app } = await start();
  const { onRefreshRequested, switchDevice } = app.actions.settingsActions;
  const { id } = await app.controls.addBox({ photos: 2 });
  await app.dispatch(onRefreshRequested());
  await app.controls.addFault({ match: 'mediaTime', trickleMs: 6000 });
  await app.dispatch(switchDevice({ deviceId: id }));
  await app.advance(8000);
  await app.controls.addItem({ box: id, kind: 'photo', name: 'Cake.jpg' });
  await app.advance(PERIOD);
  expect(timeline(app)).toContain('Cake.jpg');
});

test('what others add after the lists have loaded shows, though the box is slow with its first answer', async () => {
  const { app } = await start();
  await app.controls.addFault({ match: FEED, delayMs: 8000, times: 1 });
  await app.restart();
  await app.advance(3000);
  // Three seconds after the restart the first feed answer, due after eight, is still out. The
  // photo came too late for the lists and possibly too early for the first cursor, so it could
  // slip between the two.
  await app.controls.addItem({ kind: 'photo', name: 'Cake.jpg' });
  await app.advance(2 * PERIOD);
  expect(timeline(app)).toContain('Cake.jpg');
});

test.each([
  ['the feed answers a moment after the photos', FEED, 700],
  ['each answer is slow', '/box/', 2500],
])('a start reads the lists once, also when %s', async (_, match, delayMs) => {
  const { app } = await start();
  const count = async () => {
    const before = app.box.requests('/sdk/').length;
    await app.restart();
    await app.advance(15_000);
    // Leaves out what was asked before the restart, so that the two counts can be compared.
    const asked = app.box.requests('/sdk/').slice(before);
    return asked.filter(({ address }) => /mediaTime|filesSearch/.test(address)).length;
  };
  const atOnce = await count();
  await app.controls.addFault({ match, delayMs });
  // Measured against an undisturbed start instead of a fixed number. A slow answer must not make
  // the app load its lists a second time to be sure that it missed nothing.
  expect(await count()).toBe(atOnce);
});

test.each([
  ['the return', 0],
  ['a return with a network that needs some to wake up, and carried nothing before either', 5000],
])('what others have added while the app was away shows seconds after %s', async (_, ms) => {
  const { app } = await start();
  const { onAppStateChange } = app.actions.settingsActions;
  // Only in the second case does every call fail, before the absence and for the first five
  // seconds after the return. A long row of failures must not leave the app waiting long before it
  // tries again.
  if (ms) vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  await app.advance(5 * PERIOD);
  await app.dispatch(onAppStateChange('background'));
  await app.controls.addItem({ kind: 'photo', name: 'Cake.jpg' });
  await app.advance(2 * PERIOD);
  await app.dispatch(onAppStateChange('active'));
  await app.advance(ms);
  vi.stubGlobal('fetch', app.box.fetch);
  // Three seconds are far less than a period, so the return itself has to set off a question.
  await app.advance(3000);
  expect(timeline(app)).toContain('Cake.jpg');
});

// The last column is the time allowed in seconds. It leaves room for the fault: of the 100 in the
// last row, 70 may pass in waiting for an answer that takes too long.
test.each([
  ['tells much at a time', {}, 10],
  ['refuses to', { status: 400 }, 10],
  ['fails at it', { status: 500 }, 40],
  ['takes too long for it', { delayMs: 70_000 }, 100],
])('after a night of backups what is newest shows soon after the return, if the box %s', async (_, fault, seconds) => {
  const { app } = await start();
  const { onAppStateChange } = app.actions.settingsActions;
  await app.dispatch(onAppStateChange('background'));
  const { content } = app.box.world.box;
  const place = { parentID: content.rootOf(owner.id).id, ownerId: owner.id, takenAt: Date.now() };
  for (let at = 0; at < 1000; at++) content.create({ ...place, name: `Night ${at}.txt`, body: text('A line.') });
  // Comes after a thousand other files, so an app that worked through the changes from the oldest
  // on would reach the photo last.
  await app.controls.addItem({ kind: 'photo', name: 'Breakfast.jpg' });
  await app.advance(2 * PERIOD);
  // A call meets the first fault that matches.
  if (Object.keys(fault).length > 0) await app.controls.addFault({ match: '00%2C50', ...fault });
  // Has to be planted after the fault above: a question that matches both meets that one, and the
  // remaining ones take half a second each.
  await app.controls.addFault({ match: FEED, delayMs: 500 });
  await app.dispatch(onAppStateChange('active'));
  await app.advance(seconds * 1000);
  expect(timeline(app)).toContain('Breakfast.jpg');
});

test('of thousands of photos of all years that a computer has copied to the box, none is missing in the timeline', async () => {
  const { app } = await start({ edition: 'crh', photos: 250 });
  const loadMore = () => app.dispatch(app.actions.media.onScrollThresholdReachedMedia('SCROLL_DOWN'));
  // Loads a further part before the app is left, so the timeline has a reading position of its own
  // that the mass of new photos could upset.
  await loadMore();
  const { onAppStateChange } = app.actions.settingsActions;
  await app.dispatch(onAppStateChange('background'));
  const { content } = app.box.world.box;
  const place = { parentID: content.rootOf(owner.id).id, ownerId: owner.id, body: content.drawn('city', 0) };
  // The dates below jump about: copies 0, 1, 2 and 3 lie 0, 379, 758 and 137 days back. As 379 and
  // 1000 share no factor, the first thousand copies fall on a thousand different days; later ones
  // meet those days again but differ by the second taken off for each number.
  const [now, day] = [Date.now(), 86_400_000];
  // Their order on the computer is not that of their dates.
  for (let at = 0; at < 2700; at++)
    content.create({ ...place, name: `Copy ${at}.jpg`, takenAt: now - ((at * 379) % 1000) * day - at * 1000 });
  await app.advance(2 * PERIOD);
  await app.dispatch(onAppStateChange('active'));
  await app.advance(10_000);
  // Reads on until no token is left, since a photo counts as missing just when it is not on any
  // page.
  while (app.state.media.pageToken) await loadMore();
  const shown = new Set(app.state.media.files?.map(({ id }) => id));
  const own = content.tree.timeline.filter(({ ownerId }) => ownerId === owner.id);
  // Compares by ID and expects an empty list, so a failure shows which photos were lost. Those of
  // other people are left out beforehand.
  expect(own.filter(({ id }) => !shown.has(id))).toEqual([]);
});

test.each([
  ['waits for the end', false],
  ['hears of the end later', true],
])('photos on a USB drive stand in the timeline once they are copied, and the person %s', async (_, isLater) => {
  const { app } = await start();
  // Counts instead of looking for the name, because the photo exists twice after copying. The one
  // on the drive must not show, so the count goes from 0 to 1 and not to 2.
  const shown = () => timeline(app)?.filter((name) => name === 'Lake.jpg').length;
  const { usb } = app.actions;
  const drive = String(await app.controls.setDrive({ isPlugged: true }));
  await app.controls.addItem({ kind: 'photo', folder: drive, name: 'Lake.jpg' });
  await app.advance(PERIOD);
  expect(shown()).toBe(0);

  await app.dispatch(usb.onOpened());
  await app.dispatch(usb.onCopy());
  // Here the person leaves the copying to itself and comes back later. The timeline has to take in
  // the copies on this path as well.
  if (isLater) {
    await app.dispatch(usb.onUSBtoBackground());
    await app.advance(5000);
    await app.dispatch(usb.onOpened());
  }
  await app.advance(5000);
  expect([app.state.usb.status.status, shown()]).toEqual(['done', 1]);
});

test('what changes after a start during which the app was left shows on the return', async () => {
  const { app } = await start();
  const { onAppStateChange } = app.actions.settingsActions;
  // Slows an early answer, so the app goes into the background while it is still starting. The
  // start is then cut short, and polling has to begin on the return.
  await app.controls.addFault({ match: '/device/v1/user/', delayMs: 3000, times: 1 });
  await app.restart();
  await app.dispatch(onAppStateChange('background'));
  await app.advance(10_000);
  expect(timeline(app)).not.toContain('Cake.jpg');
  await app.controls.addItem({ kind: 'photo', name: 'Cake.jpg' });
  await app.dispatch(onAppStateChange('active'));
  await app.advance(PERIOD);
  expect(timeline(app)).toContain('Cake.jpg');
});

test('a network share that becomes read-only or goes away is told at once', async () => {
  const { app } = await start({ edition: 'pvo' });
  const family = app.state.fileSystems.fileSystemsList?.find(({ name }) => name === 'Family');
  if (family) await app.dispatch(app.actions.fileSystems.onSelectFileSystem(family));
  await app.controls.setShareRight({ share: 'Family', right: 'ReadFile_ReadFilePerms' });
  await app.advance(PERIOD);
  expect(app.state.fileSystems.selectedFileSystem?.permValue).toBe('ReadFile_ReadFilePerms');
  expect(lastTold(app, app.actions.fileSystems.onFileSystemPermAccessChanged().type)).toBeDefined();

  const other = app.state.fileSystems.fileSystemsList?.find(({ name }) => name !== 'Family');
  // The end of a share that is not open must leave the history alone. When the open one goes two
  // lines below, the person is led back to the list of shares.
  await answerWith(app, [{ fileID: other?.rootID }]);
  expect(app.state.history.toArray()).toEqual([family?.rootID]);
  await answerWith(app, [{ fileID: family?.rootID }]);
  expect(app.state.history.toArray()).toEqual(['fileSystemsRoot']);
});

test('a drive that was plugged in or out while the app was away is so in the list of network shares', async () => {
  const { app } = await start({ edition: 'pvo', screens: true });
  const shares = () =>
    ['Family', 'Archive', 'USB'].filter((name) => screen.queryByRole('button', { name: `Open ${name}` }));
  async function goAway() {
    await app.settle(() => app.phone.appState.set('background'));
    // Moves the clock an hour ahead without running the timers in between, much as a phone that
    // has put the app to sleep.
    vi.setSystemTime(Date.now() + 3_600_000);
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(5000);
  }
  // The answer names one connected volume and not the USB drive, so that share must vanish from
  // the list. Once the faults are cleared, the simulated box answers for itself and the drive is
  // back.
  const volumes = [{ volID: 'volume-1', connected: true }];
  await app.controls.addFault({ match: '/volumes', status: 200, body: { volumes } });
  await goAway();
  expect(shares()).toEqual(['Family', 'Archive']);
  await app.controls.clearFaults({});
  await goAway();
  expect(shares()).toEqual(['Family', 'Archive', 'USB']);
});

test('what somebody else may do on a network share is no news of the person’s own right', async () => {
  const { app } = await start({ edition: 'pvo' });
  const family = app.state.fileSystems.fileSystemsList?.find(({ name }) => name === 'Family');
  if (family) await app.dispatch(app.actions.fileSystems.onSelectFileSystem(family));
  await app.controls.setShareRight({ person: partner.id, share: 'Family', right: 'ReadFile_ReadFilePerms' });
  await app.advance(PERIOD);
  // The change concerns the partner's right on the same share that the owner has open, so just the
  // person in the entry tells the two cases apart.
  expect(app.state.fileSystems.selectedFileSystem?.permValue).toBe('FileAll');
  expect(lastTold(app, app.actions.fileSystems.onFileSystemPermAccessChanged().type)).toBeUndefined();
});

test('the open folder of another box follows, and only items under an unknown folder call for a refresh', async () => {
  const { app } = await start();
  const { newsOf, getIsFreshIdsThatRequireRefresh } = await import('./news');
  const item = (id: string, parentID?: string, mimeType = 'application/x.hv.dir') => ({
    id,
    name: id,
    parentID,
    mimeType,
  });
  // The open folder lies on another box. A file added to it needs these details as well, or it
  // would be looked for on the person's own box; the entry itself does not carry them.
  const itsBox = { deviceId: 'other', network: { proxyURL: 'https://other.example' } };
  const sharedWithMe = {
    history: ['sharedWithMeRoot', 'trip'],
    sharedFilesInfo: { trip: { ...item('trip'), ...itsBox }, old: item('old'), kept: item('kept') },
    folders: { trip: OrderedMap({ old: item('old'), kept: item('kept') }) },
  };
  // `new` names the open folder as its parent and is added. `old` comes without a file and is
  // removed. `kept` still exists but now lies in `attic`, so it leaves this folder too, and its
  // new name does not matter here.
  const news = newsOf({ ...app.state, sharedWithMe } as never, [
    { fileID: 'new', file: item('new', 'trip') },
    { fileID: 'old' },
    { fileID: 'kept', file: { ...item('kept', 'attic'), name: 'renamed' } },
  ]);
  expect(news).toMatchObject({
    isShareTabStale: true,
    shareTab: {
      add: [{ id: 'new', folder: 'trip', file: { file: itsBox } }],
      remove: ['old', 'kept'].map((id) => ({ id, folder: 'trip' })),
    },
  });

  // Just `box` is known. `a` lies in it, `b` in `a` and `c` in `b`, so these three can be placed
  // through one another, although each child comes before its parent. `x` lies in a folder that
  // nobody knows, which gives the count of 1.
  const shared = [item('c', 'b'), item('b', 'a'), item('a', 'box'), item('x', 'elsewhere')];
  const entries = shared.map((file) => ({ filePerm: { file } }));
  expect(getIsFreshIdsThatRequireRefresh(entries as never, [{ fileID: 'box' }])).toBe(1);
});

test('after a refused cursor the files are on show, and not a search that was left', async () => {
  const { app, files, names } = await start({ edition: 'ulo' });
  await app.dispatch(files.onSearchShowed('mediaView'));
  await app.dispatch(files.onSearchStringChanged('cinnamon'));
  await app.advance(600);
  // The search is left, but its results have been loaded. Reading the lists again must not bring
  // them up in place of the files.
  await app.dispatch(files.onSearchHide());
  expect(names()).toContain('Recipes');
  await app.controls.addFault({ match: FEED, status: 410, times: 1 });
  await app.advance(PERIOD + 5000);
  expect(names()).toContain('Recipes');
});

test('after a refused cursor the list of network shares stays, though something lies beside them', async () => {
  const { app } = await start({ edition: 'pvo', screens: true });
  const { id: folder } = app.box.world.box.content.rootOf(owner.id);
  // Puts a folder next to the shares, in the owner's top folder. Reading that folder again after
  // the refusal must not replace the list of shares with what lies there.
  await app.controls.addItem({ kind: 'folder', name: 'Old backup', folder });
  await app.controls.addFault({ match: FEED, status: 410, times: 1 });
  await app.advance(PERIOD + 5000);
  // This is the check itself: `getByRole` throws when there is no such button.
  screen.getByRole('button', { name: 'Open Family' });
});
