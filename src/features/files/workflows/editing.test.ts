/*
 * Runs the whole app against a simulated box: a test dispatches store actions, then compares what
 * the app shows with what the box holds. `app.controls` changes the box or spoils its answers, so
 * a fault has to be added before the action whose request it should hit. `idOf` looks a path up on
 * the box and rejects when nothing is there, while `names` gives the app's own list, of the open
 * folder unless an id is passed. Time moves by `app.advance`, which is why minutes of waiting cost
 * nothing.
 */
import { expect, test, vi } from 'vitest';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { FOLDER_MIME_TYPE } from '@/config/constants';
import { getMediaFiles } from '@/store/selectors';
import { FILES } from '@/store/types/content/files';

/**
 * Lies in the root folder, so the bare name is a full path for `idOf`. One test finds it by
 * searching for "list", so a new name must still contain that word.
 */
const LIST = 'Packing list.txt';

// One batch with three fates: House is deleted, the budget is refused with 409, the slides answer
// 404. `onDeleteFiles` counts success and 404 as gone, so House and the slides leave the store and
// only the budget is complained about.
test('of a deletion, what the box deletes or no longer has goes with all below it, and the rest stays usable', async () => {
  const { app, files, idOf, open, names, toasts } = await startExplorer();
  const policy = await idOf('Documents/House/Insurance/Policy.pdf');
  // Opening the inner folders makes the store know Policy.pdf. Documents is opened last, so that
  // `names()` speaks of it afterwards.
  for (const folder of ['Documents/House/Insurance', 'Documents/House']) await open(folder);
  const documents = await open('Documents');
  const house = await idOf('Documents/House');
  const [budget, slides] = [await idOf('Documents/Budget.ods'), await idOf('Documents/Our year.odp')];
  // `isPart` aims the fault at the answer for one item inside the batch, not at the batch request
  // as a whole.
  await app.controls.addFault({ match: `/files/${budget}`, isPart: true, status: 409 });
  await app.controls.addFault({ match: `/files/${slides}`, isPart: true, status: 404 });
  expect(app.state.files.has(policy)).toBe(true);

  // The array is frozen so that code which sorts or changes the ids in place throws here.
  await app.dispatch(files.onDeleteMultipleSelected(Object.freeze([house, budget, slides]), documents));
  // The policy was not among the ids sent. It goes because `tellDeleted` widens the deleted ids by
  // all that lies below them.
  expect([house, policy, slides].filter((id) => app.state.files.has(id))).toEqual([]);
  expect(names()).toContain('Budget.ods');
  // Guards against a list that still holds an id whose record has left the store.
  expect(names()).not.toContain(undefined);
  // An item that the box kept must be usable again, not stay marked as deleted.
  expect(app.state.files.get(budget)?.trashed).toBe(false);
  expect(toasts()).toEqual(['An error occurred while deleting']);
  await expect(idOf('Documents/House')).rejects.toThrow();
});

// The app loses its line after 30 or 60 seconds, while the box needs 240 or has not heard the
// request at all. A broken line says nothing about the deletion, so no error may be shown.
test.each([
  ['the box is at work on its thousands of files', { delayMs: 240_000 }, 60_000],
  ['the phone has been put away, which breaks the line off', { delayMs: 240_000 }, 30_000],
  [
    'the request has never reached the box',
    { match: '/batch', method: 'POST', isPart: false, isSilent: true, times: 1 },
    30_000,
  ],
])('the deletion of a folder has not failed because %s', async (_, fault, breaksAfter) => {
  const { app, files, idOf, names, toasts } = await startExplorer();
  // `fault` is spread last. The first two rows only add a delay to the deletion of the item,
  // whereas the third replaces `match`, `method` and `isPart` and so swallows the batch itself,
  // once.
  await app.controls.addFault({ match: '/sdk/v2/files/', method: 'DELETE', isPart: true, ...fault });
  const send = fetch;
  // The real request runs on after the race is lost, so the box finishes its work although the app
  // has seen an error. `send` has to be taken before the stub, or the stub would call itself.
  vi.stubGlobal('fetch', (...request: Parameters<typeof fetch>) => {
    const broken = new Promise<Response>((_, reject) => setTimeout(() => reject(new Error('Lost')), breaksAfter));
    return Promise.race([send(...request), broken]);
  });
  await app.dispatch(files.onDeleteSelected(await idOf('Recipes')));
  // 240 seconds for the box and 30 more for the app to learn how it ended.
  await app.advance(270_000);
  expect([toasts(), names()?.includes('Recipes')]).toEqual([[], false]);
});

// The counterpart of the silent case above: there the folder is deleted in the end, here too much
// time has passed to send the deletion again.
test('a folder whose deletion has never reached the box is not deleted hours later, when others may have filled it', async () => {
  const { app, files, idOf, toasts } = await startExplorer();
  const id = await idOf('Recipes');
  await app.controls.addFault({ match: '/batch', isSilent: true, times: 1 });
  await app.dispatch(files.onDeleteSelected(id));
  // Moves the clock without firing timers. Whatever the app has scheduled runs only in the
  // `advance` below, and then finds that five hours have gone by.
  vi.setSystemTime(Date.now() + 5 * 3_600_000);
  await app.advance(720_000);
  expect([await idOf('Recipes'), toasts()]).toEqual([id, ['An error occurred while deleting']]);
});

// Both ways go straight to `tellDeleted`: the `true` marks news from the change feed, and the 404
// action has a watcher of its own.
test('what the change feed or the viewer finds gone leaves the lists without a word to the box', async () => {
  const { app, files, idOf, names } = await startExplorer();
  const [root, list, music] = [await idOf(''), await idOf(LIST), await idOf('Music')];
  await app.dispatch(files.onDeleteMultipleSelected([list], root, true));
  await app.dispatch(files.onDeleteSelected404(music, root));
  expect([list, music].filter((id) => app.state.files.has(id))).toEqual([]);
  expect(names()).not.toContain(undefined);
  // The box still has both items, which proves that no deletion was sent for them.
  expect([await idOf(LIST), await idOf('Music')]).toEqual([list, music]);
});

// The second column is the scene from which the viewer says it was opened, the third the scene
// expected at the end. Without a target, `deletedInViewer` does not match and the viewer stays
// open.
test.each([
  ['in the viewer closes it when a single result is left', 'activity', 'activity'],
  ['before it was opened leaves it', undefined, 'fileSlider'],
] as const)('a found photo that is deleted %s', async (_, target, scene) => {
  const { app, files, idOf } = await startExplorer();
  for (const name of ['Zebra 1.jpg', 'Zebra 2.jpg']) await app.controls.addItem({ kind: 'photo', name });
  await app.dispatch(files.onSearchShowed(), files.onSearchStringChanged('Zebra'));
  await app.advance(1000);
  // Keeps the deletion under way for two seconds, so that the viewer is already open on the second
  // photo when the answer comes. In the first row the results then shrink from 2 to 1, below the
  // two that a viewer needs.
  await app.controls.addFault({ match: '/batch', delayMs: 2000 });
  await app.dispatch(files.onDeleteSelected(await idOf('Zebra 1.jpg'), await idOf(''), target));
  await app.dispatch(app.actions.detailView.onItemSelectedById(await idOf('Zebra 2.jpg')));
  expect(app.nav.getCurrentScene()).toBe('fileSlider');
  await app.advance(3000);
  expect(app.nav.getCurrentScene()).toBe(scene);
});

// The listing is asked for first and trickles in for two seconds, so it still contains the file
// that is deleted meanwhile. The check after three seconds is the one that matters, as the old
// list has arrived by then.
test('what is deleted while its folder is being read again does not come back with the older list', async () => {
  const { app, files, open, idOf, names } = await startExplorer();
  const folder = await open('Recipes');
  await app.controls.addFault({ match: `ids=${folder}`, trickleMs: 2000, times: 1 });
  await app.dispatch(files.onRefreshRequested(folder));
  await app.dispatch(files.onDeleteSelected(await idOf('Recipes/Shopping list.csv'), folder));
  expect(names()).toEqual(['Cinnamon buns.pdf']);
  await app.advance(3000);
  expect(names()).toEqual(['Cinnamon buns.pdf']);
});

// With 2000 the listing was asked for before Soups was made and arrives without it. The new folder
// has to survive that list.
test.each([
  ['', 0],
  [', and one that a slow list does not know yet is not missing', 2000],
])('a new folder stands among the others when the person is back from it%s', async (_, trickleMs) => {
  const { app, files, open, names } = await startExplorer();
  const parent = await open('Recipes');
  await app.controls.addFault({ match: `ids=${parent}`, trickleMs, times: 1 });
  await app.dispatch(files.onRefreshRequested(parent));
  await app.dispatch(files.onCreateFolder(parent, 'Soups', FOLDER_MIME_TYPE));
  // The extra second covers the pause of `AFTER_DIALOG` and the requests after it. By then the app
  // has entered Soups, hence the step back below.
  await app.advance(trickleMs + 1000);
  await app.dispatch(files.onBackSelected());
  expect(names()).toEqual(['Soups', 'Cinnamon buns.pdf', 'Shopping list.csv']);
});

// The folder needs 2.5 seconds and the deletions come about one second apart, so several fall
// before its answer. If each one cancelled or restarted the loading, the list would not be there
// at the end.
test('a slow folder comes although one photo after the other is deleted meanwhile', async () => {
  const { app, files, open, idOf, names } = await startExplorer({ photos: 12 });
  const photos = app.select(getMediaFiles) ?? [];
  await app.controls.addFault({ match: `ids=${await idOf('Recipes')}`, delayMs: 2500 });
  await open('Recipes');
  for (const { id, parentID } of photos.slice(0, 4)) {
    await app.dispatch(files.onDeleteSelected(id, parentID));
    await app.advance(1000);
  }
  expect(names()).toHaveLength(2);
});

// The 409 would raise the error toast if it still counted as a failure. The sign-out comes first,
// and `onDeleteFiles` says nothing about a request that was cancelled.
test('a deletion that is answered after a sign-out ends in silence', async () => {
  const { app, files, idOf, toasts } = await startExplorer();
  await app.controls.addFault({ match: '/batch', delayMs: 2000, status: 409 });
  await app.dispatch(files.onDeleteSelected(await idOf(LIST)));
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(2500);
  expect(toasts()).toEqual([]);
});

// In both rows the box does the work and only its answer is lost. The wait of 80 seconds outlasts
// the delay of 70, so a late answer has come in too before anything is checked.
test.each([
  ['cut', { isCut: true }, 500],
  ['late', { delayMs: 70_000 }, 80_000],
])('what the box has moved, deleted, renamed and made counts as done when its answer is %s', async (_, fault, wait) => {
  const { app, files, idOf, names, toasts } = await startExplorer();
  const [root, list, music, recipes] = [await idOf(''), await idOf(LIST), await idOf('Music'), await idOf('Recipes')];
  // `times: 1` spoils only the next matching request, so that whatever the app asks afterwards to
  // learn the outcome gets through.
  const loseAnswer = (match = '/batch', how: object = fault) => app.controls.addFault({ match, ...how, times: 1 });
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: list }));
  await app.dispatch(files.onMoveFolderSelected(recipes));
  await loseAnswer();
  await app.dispatch(files.onMoveFiles());
  await app.advance(wait);
  // The first value is the truth on the box, the second what the app lists. Both must agree that
  // the file has moved.
  expect([await idOf(`Recipes/${LIST}`), names(recipes)?.includes(LIST)]).toEqual([list, true]);

  await loseAnswer();
  await app.dispatch(files.onDeleteSelected(music));
  await app.advance(wait);
  expect([app.state.files.has(music), toasts()]).toEqual([false, []]);

  await loseAnswer('/patch');
  await app.dispatch(
    files.onRenameFile({ id: recipes, mimeType: FOLDER_MIME_TYPE, name: 'Recipes', newName: 'Cakes' }),
  );
  // The app gives this call only half a minute.
  await loseAnswer('resolveNameConflict', wait > 500 ? { delayMs: 40_000 } : fault);
  await app.dispatch(files.onCreateFolder(root, 'Buns', FOLDER_MIME_TYPE));
  await app.advance(wait);
  const said = app.told.map(({ type }) => type);
  expect([await idOf('Cakes'), names(root)?.includes('Cakes')]).toEqual([recipes, true]);
  // The app enters a folder only after its creation has succeeded, so Buns at the end of the
  // history shows that it was counted as made.
  expect([app.state.history.last(), said.includes(FILES.FOLDER_CREATE_FAILED)]).toEqual([await idOf('Buns'), false]);
});

test.each([
  ['without a network is refused at once', 'none', 1000],
  ['that is answered when the phone has left home counts by what the box has done', 'cellular', 10_000],
] as const)('a move %s', async (_, type, wait) => {
  const { app, files, idOf, names, toasts } = await startExplorer();
  const [list, recipes] = [await idOf(LIST), await idOf('Recipes')];
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: list }));
  await app.dispatch(files.onMoveFolderSelected(recipes));
  // The second batch asks what has become of the first.
  for (const fault of [{ isCut: true }, { isCut: true, delayMs: 1000 }])
    await app.controls.addFault({ match: '/batch', times: 1, ...fault });
  // Without a network the phone must be offline before the move is sent. For the mobile row the
  // change comes only after the dispatch, so the move starts at home and is settled on the road.
  if (type === 'none') await app.controls.setNetwork({ type });
  await app.dispatch(files.onMoveFiles());
  await app.controls.setNetwork({ type });
  await app.advance(wait);
  const isMoved = type === 'cellular';
  expect([toasts().length, names(recipes)?.includes(LIST)]).toEqual([isMoved ? 0 : 1, isMoved]);
});

// The move goes out through the forwarded port, and that way is closed before the app can ask what
// became of it. The answer has to be found by another way.
test('a move on the road whose answer is lost with the forwarded port counts by what the box has done', async () => {
  const { app, files, idOf, names, toasts } = await startExplorer();
  const [list, recipes] = [await idOf(LIST), await idOf('Recipes')];
  await app.controls.setNetwork({ type: 'cellular' });
  expect(app.state.network.urlType).toBe('portForwardURL');
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: list }));
  await app.dispatch(files.onMoveFolderSelected(recipes));
  for (const fault of [{ isCut: true }, { isCut: true, delayMs: 1000 }])
    await app.controls.addFault({ match: '/batch', times: 1, ...fault });
  await app.dispatch(files.onMoveFiles());
  await app.controls.closeWay({ way: 'forwarded' });
  await app.advance(80_000);
  expect([toasts(), names(recipes)?.includes(LIST)]).toEqual([[], true]);
});

test('a name that the box takes after the relay has given up waiting for it counts as taken', async () => {
  const { app, files, idOf } = await startExplorer();
  const id = await idOf(LIST);
  // The relay answers 504 at once, and `changeItem` two seconds later plays the box that finishes
  // on its own. An app that looked only once, right after the 504, would miss the new name.
  await app.controls.addFault({ match: '/patch', status: 504, times: 1 });
  await app.dispatch(files.onRenameFile({ id, mimeType: 'text/plain', name: LIST, newName: 'Plans.txt' }));
  await app.advance(2000);
  await app.controls.changeItem({ item: id, name: 'Plans.txt' });
  await app.advance(5000);
  expect(app.state.files.get(id)?.name).toBe('Plans.txt');
  expect(app.told.filter(({ type }) => type === 'REQUEST_ERRORED')).toEqual([]);
});

test('a folder that the box makes after the relay has given up waiting for it counts as made, and a refused one does not', async () => {
  const { app, files, idOf, open, toasts } = await startExplorer();
  const root = await idOf('');
  const make = (name: string) => app.dispatch(files.onCreateFolder(root, name, FOLDER_MIME_TYPE));
  const match = 'resolveNameConflict';
  await app.controls.addFault({ match, status: 504, times: 1 });
  await make('Buns');
  await app.advance(2000);
  // Plays the box that makes the folder late. The app has to find this very id and enter it.
  const { id } = await app.controls.addItem({ kind: 'folder', name: 'Buns' });
  await app.advance(10_000);
  expect([app.state.history.last(), toasts()]).toEqual([id, []]);

  await open('');
  // Cakes exists before the app asks for it. With a plain 409 the folder of that name is somebody
  // else's, so finding it must not turn the refusal into a success.
  await app.controls.addItem({ kind: 'folder', name: 'Cakes' });
  await app.controls.addFault({ match, status: 409, times: 1 });
  await make('Cakes');
  await app.advance(10_000);
  expect(app.told.filter(({ type }) => type === FILES.FOLDER_CREATE_FAILED)).toHaveLength(1);
});

// Every request takes 800 ms. The creation, the 100 ms of `AFTER_DIALOG` and the pull of the new
// record come to about 1700 ms, but the next dialog opens at 1000. `enterInExplorer` therefore
// leaves the person in Documents, and Cakes can open from there.
test('over a mobile line, whoever names the next folder before the last has opened ends in the next', async () => {
  const { app, files, idOf, open } = await startExplorer();
  const parent = await open('Documents');
  await app.controls.addFault({ match: '/sdk/', delayMs: 800 });
  await app.dispatch(files.onCreateFolder(parent, 'Buns', FOLDER_MIME_TYPE));
  await app.advance(1000);
  await app.dispatch(app.actions.ui.onCreateFolderSelected());
  await app.advance(3000);
  await app.dispatch(files.onCreateFolder(parent, 'Cakes', FOLDER_MIME_TYPE));
  await app.advance(3000);
  expect(app.state.history.last()).toBe(await idOf('Documents/Cakes'));
});

test('a name that the box has taken is found, though its relay has moved before the answer was lost', async () => {
  const { app, files, idOf } = await startExplorer();
  const id = await idOf(LIST);
  // With the forwarded port closed, the phone on a mobile line is left with the relay. The ten
  // seconds below let the app settle on it.
  await app.controls.closeWay({ way: 'forwarded' });
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  await app.controls.addFault({ match: '/patch', status: 504, delayMs: 8000, times: 1 });
  await app.dispatch(files.onRenameFile({ id, mimeType: 'text/plain', name: LIST, newName: 'Plans.txt' }));
  // While the 504 is held back for eight seconds, the box takes the name and the relay moves. The
  // refresh lets the app learn of the new place before it has to ask about the name.
  await app.controls.changeItem({ item: id, name: 'Plans.txt' });
  await app.controls.moveWay({ way: 'relay' });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(60_000);
  // Only errors of the rename count here, since other requests may well fail while the relay
  // moves.
  expect(
    app.told.filter(({ type, meta }) => type === 'REQUEST_ERRORED' && /RENAME/.test(JSON.stringify(meta))),
  ).toEqual([]);
  expect(app.state.files.get(id)?.name).toBe('Plans.txt');
});

// The second item is chosen while the first move still waits for its answer. That answer must not
// empty the picker, or the second move would have nothing to carry.
test('a move that is answered late leaves the picker of the next one alone', async () => {
  const { app, files, idOf } = await startExplorer();
  const [list, music, recipes] = [await idOf(LIST), await idOf('Music'), await idOf('Recipes')];
  await app.controls.addFault({ match: '/batch', delayMs: 5000 });
  for (const itemId of [list, music]) {
    await app.dispatch(files.onMoveSingleFileSelected({ itemId }));
    await app.dispatch(files.onMoveFolderSelected(recipes));
    // Only the first move is sent inside the loop. Music stays in the picker until the first
    // answer has come, at five seconds of the six.
    if (itemId === list) await app.dispatch(files.onMoveFiles());
  }
  await app.advance(6000);
  await app.dispatch(files.onMoveFiles());
  await app.advance(6000);
  expect([await idOf(`Recipes/${LIST}`), await idOf('Recipes/Music')]).toEqual([list, music]);
});

// Only the first batch is slow. Sent side by side, the move to Recipes would finish first and the
// delayed one could still carry the file to Music, so their order has to be kept.
test('what goes to the wrong folder, and at once to another, ends up in that one, though the box is slow', async () => {
  const { app, files, idOf, names } = await startExplorer();
  const [list, music, recipes] = [await idOf(LIST), await idOf('Music'), await idOf('Recipes')];
  await app.controls.addFault({ match: '/batch', delayMs: 5000, times: 1 });
  for (const folder of [music, recipes]) {
    await app.dispatch(files.onMoveSingleFileSelected({ itemId: list }));
    await app.dispatch(files.onMoveFolderSelected(folder));
    await app.dispatch(files.onMoveFiles());
  }
  await app.advance(10_000);
  expect([await idOf(`Recipes/${LIST}`), names(recipes)?.includes(LIST), names(music)?.includes(LIST)]).toEqual([
    list,
    true,
    false,
  ]);
});

// Each row hits another part of `arePartOfMove`: Recipes holds the item on its way, Music is the
// folder it goes to. Either is enough to refuse the deletion.
test.each([
  ['out of it', 'Recipes', { delayMs: 5000 }],
  // The box has moved it, and has yet to say so.
  ['into it', 'Music', { trickleMs: 5000 }],
] as const)('a folder is not deleted while something is still on its way %s', async (_, name, fault) => {
  const { app, files, idOf, open, toasts } = await startExplorer();
  // Lets the store know what lies in Recipes. Without the record of the buns, the search below the
  // folder would not meet the moving file.
  await open('Recipes');
  const [root, music, folder] = [await idOf(''), await idOf('Music'), await idOf(name)];
  const buns = await idOf('Recipes/Cinnamon buns.pdf');
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: buns }));
  await app.dispatch(files.onMoveFolderSelected(music));
  await app.controls.addFault({ match: '/batch', times: 1, ...fault });
  await app.dispatch(files.onMoveFiles());
  await app.dispatch(files.onDeleteSelected(folder, root));
  expect(toasts()).toEqual(['An error occurred while deleting']);
  await app.advance(6000);
  expect(await idOf('Music/Cinnamon buns.pdf')).toBe(buns);

  // The same deletion passes once the move has been answered, so the refusal does not outlast the
  // move.
  await app.dispatch(files.onDeleteSelected(folder, root));
  await expect(idOf(name)).rejects.toThrow();
});

test('a move reloads both folders and names what stayed; a picker that was just left adds nothing to the next', async () => {
  const { app, files, idOf, names, toasts } = await startExplorer();
  const [list, music, recipes] = [await idOf(LIST), await idOf('Music'), await idOf('Recipes')];
  // Music is chosen and left again without a move. The next choice must replace it, not join it.
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: music }));
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: list }));
  expect(app.state.moveFiles.filesArr).toEqual([list]);

  // The box refuses Music alone, so the list moves, Music stays in the root, and a single toast
  // tells of it.
  await app.controls.addFault({ match: `/files/${music}`, isPart: true, status: 507 });
  await app.dispatch(files.onMoveMultiplyFilesSelected({ selectedFileIds: [list, music] }));
  await app.dispatch(files.onMoveFolderSelected(recipes));
  await app.dispatch(files.onMoveFiles());
  expect(names(recipes)).toEqual(['Cinnamon buns.pdf', LIST, 'Shopping list.csv']);
  expect([names()?.includes(LIST), names()?.includes('Music')]).toEqual([false, true]);
  expect(toasts()).toEqual([expect.stringMatching(/folder/i)]);
  expect(app.state.moveFiles).toEqual({ filesArr: [], history: [await idOf('')] });
});

// The items are deleted on the box behind the app's back. Of list and Music one can still move,
// which counts as done; Documents on its own leaves nothing to move, which is a failure.
test('a move counts as done when somebody has deleted one of the items meanwhile, and not when all have gone', async () => {
  const { app, files, idOf, names, toasts } = await startExplorer();
  const [list, music, recipes] = [await idOf(LIST), await idOf('Music'), await idOf('Recipes')];
  async function move(...selectedFileIds: string[]) {
    await app.dispatch(files.onMoveMultiplyFilesSelected({ selectedFileIds }));
    await app.dispatch(files.onMoveFolderSelected(recipes));
    await app.dispatch(files.onMoveFiles());
  }
  const documents = await idOf('Documents');
  for (const item of [music, documents]) await app.controls.deleteItem({ item });
  await move(list, music);
  expect([names(recipes)?.includes(LIST), names()?.includes('Music'), toasts()]).toEqual([true, false, []]);
  await move(documents);
  expect(toasts()).toHaveLength(1);
});

test('what a search finds in the open folder is not there any more once it has moved', async () => {
  const { app, files, idOf, names } = await startExplorer();
  await app.dispatch(files.onSearchShowed(), files.onSearchStringChanged('list'));
  await app.advance(1000);
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: await idOf(LIST) }));
  await app.dispatch(files.onMoveFolderSelected(await idOf('Music')));
  await app.dispatch(files.onMoveFiles());
  await app.dispatch(files.onSearchToggled());
  // Shows that the folder's list is really there, since an empty one would also lack the moved
  // file.
  expect(names()).toContain('Music');
  expect(names()).not.toContain(LIST);
});

// Recipes and Documents are names already taken in the root, so only Songs can succeed.
test('renames show at once and never cancel one another; a refused one brings back the name on the box', async () => {
  const { app, files, idOf } = await startExplorer();
  const [list, music] = [await idOf(LIST), await idOf('Music')];
  const nameOf = (id: string) => app.state.files.get(id)?.name ?? '';
  // Sends the name shown at the moment as the old one. The second rename of the list thus starts
  // from "Recipes", which the box has refused, and the app must fall back to the name on the box
  // instead.
  const rename = (id: string, newName: string) =>
    app.dispatch(files.onRenameFile({ id, mimeType: 'text/plain', name: nameOf(id), newName }));
  await app.controls.addFault({ match: '/patch', delayMs: 500 });

  await rename(list, 'Recipes');
  await rename(list, 'Documents');
  await rename(music, 'Recipes');
  await rename(music, 'Songs');
  expect([nameOf(list), nameOf(music)]).toEqual(['Documents', 'Songs']);
  // Two answers of 500 ms one after the other fit into 1200, so both renames of each item are
  // settled.
  await app.advance(1200);
  expect([nameOf(list), nameOf(music)]).toEqual([LIST, 'Songs']);
  expect([await idOf(LIST), await idOf('Songs')]).toEqual([list, music]);
});

test('what is renamed keeps the day on which it was made', async () => {
  const { app, files, idOf } = await startExplorer();
  const id = await idOf('Music');
  const made = app.state.files.get(id)?.cTime;
  await app.dispatch(files.onRenameFile({ id, mimeType: FOLDER_MIME_TYPE, name: 'Music', newName: 'Songs' }));
  // The refresh reads the item from the box again, so the day must hold in the listing as well as
  // in the record that the rename changed.
  await app.dispatch(files.onRefreshRequested(app.state.history.last('')));
  await app.advance(1000);
  expect(app.state.files.get(id)).toMatchObject({ name: 'Songs', cTime: made });
});

test('the information of an item tells where it lies and who has access, and its spinner always ends', async () => {
  const { app, idOf, open } = await startExplorer();
  await open('Recipes');
  const buns = await idOf('Recipes/Cinnamon buns.pdf');
  await app.dispatch(app.actions.fileInfo.onOpenFileInfoScene(buns));
  const { fileAncestors, peopleWithAccess, showSpinner } = app.state.fileInfo;
  expect([fileAncestors?.[0]?.name, peopleWithAccess.length, showSpinner]).toEqual(['Recipes', 2, false]);

  // Its people are told only after the page was closed, and must not pass for those of the next item.
  await app.controls.addFault({ match: '/granting', delayMs: 1000, times: 1 });
  // The page closes at once, but the answer about its people takes a second. It arrives within the
  // 1.5 seconds below, with no page open.
  await app.dispatch(app.actions.fileInfo.onOpenFileInfo({ fileId: buns, open: true }));
  await app.dispatch(app.actions.fileInfo.onCloseFileInfo());
  await app.advance(1500);
  // The next item has no people and its ancestors fail. Two people here would be left over from
  // the buns, and a spinner still turning would mean that the failure did not end it.
  await app.controls.addFault({ match: '/granting', status: 200, body: { filePerms: [] } });
  await app.controls.addFault({ match: '/ancestors', status: 404 });
  await app.dispatch(app.actions.fileInfo.onOpenFileInfo({ fileId: await idOf(LIST), open: true }));
  expect(app.state.fileInfo).toMatchObject({ showSpinner: false, fileAncestorsErrored: true, peopleWithAccess: [] });
});

test('in a read-only share a move is refused with the alert, and the menu of a folder selects nothing', async () => {
  const { app, files, idOf, open, toasts } = await startExplorer({ edition: 'pvo' });
  const [root, music] = [await open(''), await idOf('Music')];
  // The selection is cleared first, or Music from the earlier call would still be selected and
  // hide that the menu had added nothing.
  const selectFromMenu = async () => {
    await app.dispatch(app.actions.ui.onClearSelectedDetail());
    await app.dispatch(app.actions.ui.onOverflowPressed(music, '', '', app.state.files.get(music) ?? {}));
    await app.dispatch(app.actions.ui.onSelectButtonPressed('threeDotsSelectMode'));
    return app.state.fileExplorer.selected.toArray();
  };
  // The same menu does select while the share can be written to, so the empty result at the end
  // comes from the changed right.
  expect(await selectFromMenu()).toEqual([music]);

  await app.controls.setShareRight({ share: 'Family', right: 'ReadFile_ReadFilePerms' });
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: music, folderId: root }));
  await app.dispatch(files.onMoveFolderSelected(await idOf('Recipes')));
  await app.dispatch(files.onMoveFiles());
  expect(toasts()).toHaveLength(1);
  expect(app.phone.alert.shown?.title).toMatch(/read.only/i);
  expect(await selectFromMenu()).toEqual([]);
});
