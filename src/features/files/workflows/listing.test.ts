/*
 * Runs the app against a simulated box and checks how folders and network shares are listed,
 * paged, sorted, refreshed and cancelled. Each test gets its app and helpers from startExplorer:
 * `open` enters a folder and gives its id, `names` tells what is listed, and `listings` tells what
 * the box was asked for. Faults make matching requests slow or let them fail, and app.advance
 * moves the time on. The order of fault, dispatch and advance therefore decides which request is
 * still under way when the next step comes.
 */
import { expect, test } from 'vitest';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { onLoadedState } from '@/store/rootReducer';
import { getHasFolderErrored } from '@/store/selectors';

const RECEIPTS = 'Documents/Receipts';

test('the root is listed under its real id, and a restart comes back to it', async () => {
  const { app, idOf, open, names } = await startExplorer();
  const root = await idOf('');
  // Both histories must hold the id that the box gives the root, not a placeholder such as 'root'.
  expect([app.state.history.toArray(), app.state.moveFiles.history]).toEqual([[root], [root]]);
  await open('Recipes');
  expect(names()).toEqual(['Cinnamon buns.pdf', 'Shopping list.csv']);

  await app.restart();
  await app.advance(1000);
  expect([app.state.history.toArray(), app.state.moveFiles.history]).toEqual([[root], [root]]);
  expect(names()).toContain('Packing list.txt');
});

test('a folder is paged to its end, no page twice, and a failed page is asked for again', async () => {
  const { app, files, open, names, listings } = await startExplorer();
  const folder = await open(RECEIPTS);
  const firstPage = names();
  await app.controls.addFault({ match: 'pageToken=', status: 404, times: 1 });
  await app.dispatch(files.onScrollThresholdReached(folder));
  expect(names()).toEqual(firstPage);

  // More scrolls than there are pages, so that a request after the last page would show up in the
  // count below.
  for (let scrolls = 0; scrolls < 6; scrolls++) await app.dispatch(files.onScrollThresholdReached(folder));
  expect(new Set(names()).size).toBe(240);
  // The first listing has brought the first page and the second has met the 404, so `pages` begins
  // with the retry, which must carry the same token.
  const [, failed, ...pages] = listings(folder).map(({ pageToken }) => pageToken);
  expect(pages[0]).toBe(failed);
  // With 150 names on the first page, 240 / 150 rounds up to 2, and less the first page one
  // request is left. A missing first page would give Infinity and fail.
  expect(pages).toHaveLength(Math.ceil(240 / (firstPage?.length ?? 0)) - 1);
});

test('a refresh keeps the page under way, and a step back cancels the load', async () => {
  const { app, files, open, names } = await startExplorer();
  const folder = await open(RECEIPTS);
  // The delay keeps the page and the refresh under way together. Without `times` the fault also
  // holds for Recipes further down, whose load is thus still open when the person steps back.
  await app.controls.addFault({ match: '/filesSearch/parents', delayMs: 1000 });
  await app.dispatch(files.onScrollThresholdReached(folder));
  await app.dispatch(files.onRefreshRequested(folder, true));
  const loads = () => Object.keys(app.state.requests.onGoing).filter((path) => path.startsWith('fileExplorer'));
  expect(loads()).toEqual(['.pagination', '.refresh'].map((end) => `fileExplorer.folders.${folder}${end}`));
  await app.advance(1100);
  expect(names()).toHaveLength(240);

  const recipes = await open('Recipes');
  await app.dispatch(files.onBackSelected());
  expect(loads()).toEqual([]);
  await app.advance(1100);
  // The delay has passed by now, so a load that had not been cancelled would have filled this
  // list.
  expect(names(recipes)).toEqual([]);
});

test('a refresh that was asked for before the first page came, and is answered late, takes no further page away', async () => {
  const { app, files, idOf, names } = await startExplorer();
  await app.controls.fillFolder({ name: 'Many', files: 400 });
  const folder = await idOf('Many');
  // Each fault is used up by one request, so the opening and the refresh can be given delays of
  // their own.
  const delayNext = (delayMs: number) => app.controls.addFault({ match: `ids=${folder}`, delayMs, times: 1 });
  await delayNext(500);
  await app.dispatch(app.actions.sharedByMe.onOpenFolder(folder));
  await delayNext(6000);
  await app.dispatch(files.onRefreshRequested(folder));
  // At 600 ms the first page, delayed by 500, is there, while the refresh still has more than five
  // seconds to go. The scrolls then complete the list before the late answer comes.
  await app.advance(600);
  for (let scrolls = 0; scrolls < 2; scrolls++) await app.dispatch(files.onScrollThresholdReached(folder));
  expect(names(folder)).toHaveLength(400);
  await app.advance(6000);
  expect(names(folder)).toHaveLength(400);
});

test('a folder that was left before its first page came, and to which others add files meanwhile, is whole when it is opened again', async () => {
  const { app, files, idOf, open, names } = await startExplorer();
  await app.controls.fillFolder({ name: 'Many', files: 400 });
  await app.controls.addFault({ match: `ids=${await idOf('Many')}`, delayMs: 2000, times: 1 });
  const parentID = await open('Many');
  await app.dispatch(files.onBackSelected());
  // One name belongs before the 400 others and one after them. The store hears of both while it
  // has no page of the folder, and must not take these two for the whole content: 400 + 2 = 402.
  for (const name of ['File 0.txt', 'Zebra.txt']) {
    const { id } = await app.controls.addItem({ kind: 'text', folder: 'Many', name });
    const file = { id, name, mimeType: 'text/plain', parentID };
    await app.dispatch(app.actions.changes.onFilesUpdated([{ fileID: id, file }]));
  }
  await open('Many');
  for (let scrolls = 0; scrolls < 4; scrolls++) await app.dispatch(files.onScrollThresholdReached(parentID));
  expect(names()).toHaveLength(402);
});

test('the box sorts every open folder anew, and a folder that was left begins at its first page again', async () => {
  const { app, files, open, names, listings } = await startExplorer();
  const recipes = await open('Recipes');
  await app.dispatch(files.onBackSelected());
  const documents = await open('Documents');
  const before = names();
  // The order is by name already, so choosing the name again turns ascending into descending.
  await app.dispatch(app.actions.multiSort.onOrderByChanged('name', 'file-explorer'));
  expect(listings(documents).at(-1)).toMatchObject({ order: 'desc', orderBy: 'name' });
  expect(names()?.slice(0, 2)).toEqual(before?.slice(0, 2).reverse());
  expect(names(app.state.history.first())).toContain('Documents');

  // The folder that was left has lost its list altogether, rather than keeping one in the old
  // order. Opening it reads it anew.
  expect(names(recipes)).toBeUndefined();
  await app.dispatch(app.actions.sharedByMe.onOpenFolder(recipes));
  expect(names(recipes)).toEqual(['Shopping list.csv', 'Cinnamon buns.pdf']);
});

test('a page that is on its way when the folder gets another order comes in that order', async () => {
  const { app, files, open, names } = await startExplorer();
  await app.controls.fillFolder({ name: 'Many', files: 400 });
  const folder = await open('Many');
  const firstPage = names()?.length ?? 0;
  await app.controls.addFault({ match: 'pageToken=', delayMs: 1000 });
  await app.dispatch(files.onScrollThresholdReached(folder));
  await app.dispatch(app.actions.multiSort.onOrderByChanged('name', 'file-explorer'));
  await app.advance(2000);
  // Two pages counted down from the highest number: with 150 names to a page, from File 400.txt to
  // File 101.txt. A page in the old order would break the row.
  const newOrder = Array.from({ length: 2 * firstPage }, (_, at) => `File ${400 - at}.txt`);
  expect(names()).toEqual(newOrder);
});

test('a box that refuses an order is asked without one, and not again whether it sorts', async () => {
  const { app, open, names, listings } = await startExplorer({
    // The fault is laid before the app starts, because the start already asks the root for an
    // order. It has no `times`, so the refusal lasts.
    before: ({ box }) => box.controls.addFault({ match: '&orderBy=', status: 400 }),
  });
  await app.advance(6000);
  // Six seconds are enough for a retry, as the next test shows, so a single ordered request means
  // that the 400 was taken as final.
  expect(listings('root').filter(({ order }) => order)).toHaveLength(1);
  expect(app.state.multiSort).toMatchObject({ isMultiSortAvailable: false, isFileGroupsSortAvailable: false });
  expect(listings(await open('Recipes'))).toEqual([expect.not.objectContaining({ order: 'asc' })]);
  expect(names()).toHaveLength(2);
});

// Unlike the 400 above, these statuses say nothing about whether the box can sort, so they must
// not settle the question.
test.each([
  ['was not heard at first', 503],
  ['the relay has lost for a moment', 502],
  ['is in trouble for a moment', 500],
])('a box that %s is asked again soon whether it sorts', async (_, status) => {
  const { app, open, listings } = await startExplorer({
    // Two requests fail before the box answers properly.
    before: ({ box }) => box.controls.addFault({ match: '&orderBy=', status, times: 2 }),
  });
  expect(app.state.multiSort).toMatchObject({ isMultiSortAvailable: false, isFileGroupsSortAvailable: false });
  await app.advance(6000);
  expect(app.state.multiSort).toMatchObject({ isMultiSortAvailable: true, isFileGroupsSortAvailable: true });
  expect(listings(await open('Recipes'))).toEqual([expect.objectContaining({ order: 'asc', orderBy: 'name' })]);
});

test('a sign-out forgets which pages were listed', async () => {
  const { app, open, names } = await startExplorer();
  const recipes = await open('Recipes');
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(3000);
  await app.signIn();
  await app.advance(200);
  // The folder was listed before the sign-out. If the record of its pages outlived the session, it
  // could pass for loaded and stay empty here.
  await app.dispatch(app.actions.selectUploadFolder.onFolderSelected({ folderId: recipes }));
  expect(names(recipes)).toHaveLength(2);
});

test('network shares come with their rights; a refused write brings the alert and the new right', async () => {
  const { app, files, idOf, names } = await startExplorer({ edition: 'pvo' });
  const shares = () => app.state.fileSystems.fileSystemsList ?? [];
  expect(Object.fromEntries(shares().map(({ name, permValue }) => [name, permValue]))).toEqual({
    Family: 'FileAll',
    Archive: 'ReadFile_ReadFilePerms',
    USB: 'ReadFile_ReadFilePerms_WriteFile',
  });
  for (const share of shares().filter(({ name }) => name === 'Family')) {
    await app.dispatch(app.actions.fileSystems.onSelectFileSystem(share));
  }
  // The right changes on the box alone. The app still holds FileAll for the share and so finds out
  // through the refused delete.
  await app.controls.setShareRight({ share: 'Family', right: 'ReadFile_ReadFilePerms' });
  await app.dispatch(files.onDeleteSelected(await idOf('Packing list.txt'), await idOf('')));
  expect(names()).toContain('Packing list.txt');
  expect(app.phone.alert.shown?.title).toMatch(/read.only/i);
  expect(app.state.fileSystems.selectedFileSystem?.permValue).toBe('ReadFile_ReadFilePerms');

  // Only volume-1 is connected, so the share on the USB volume drops out of the list.
  const volumes = [{ volID: 'volume-1', connected: 1 }, { volID: 'volume-usb' }, { volID: 3 }];
  await app.controls.addFault({ match: '/volumes', status: 200, body: { volumes }, times: 1 });
  await app.dispatch(files.onRefreshRequested('fileSystemsRoot', true));
  expect(shares().map(({ name }) => name)).toEqual(['Family', 'Archive']);

  const { id, network } = await app.controls.addBox({ photos: 1 });
  const before = app.state.fileSystems;
  await app.dispatch(app.actions.cirrovaExtension.onDeviceChosen({ deviceId: id, deviceProxyURL: network.proxyURL }));
  expect(app.told.findLast(({ type }) => type.endsWith('SYSTEMS_LOADED'))?.meta).toMatchObject({ deviceId: id });
  await app.controls.addFault({ match: '/filesystems', status: 404, times: 1 });
  await app.dispatch(app.actions.cirrovaExtension.onDeviceChosen({ deviceId: id, deviceProxyURL: network.proxyURL }));
  expect(app.told.findLast(({ type }) => type.endsWith('SYSTEMS_ERRORED'))?.meta).toEqual({ isOtherDevice: true });
  // The same object, not just an equal one: neither the list of the other box nor its failure may
  // touch the state of the selected box.
  expect(app.state.fileSystems).toBe(before);
  expect(getHasFolderErrored(app.state)).toBe(false);

  // The shares themselves can be read and the second request fails. The old list has to stay, with
  // nothing but the error flag added.
  await app.controls.addFault({ match: '/volumes', status: 404 });
  await app.dispatch(app.actions.fileSystems.onRefreshFileSystems());
  expect(app.state.fileSystems).toEqual({ ...before, fileSystemsListErrored: true });
});

test('the share extension lists a box through its relay, and going back cancels the listing', async () => {
  const { app, idOf } = await startExplorer();
  const { cirrovaExtension: picker } = app.actions;
  const [deviceId, before] = [app.state.session.currentDeviceID, app.state.cirrovaExtension];
  // The folder listing finds its relay through the chosen device in the store, and throws if that
  // device is not among the person's boxes.
  await app.dispatch(onLoadedState({ cirrovaExtension: before && { ...before, chosenDeviceId: deviceId } }));
  const outcome = () => app.told.findLast(({ type }) => type.includes('GET_FOLDERS'));

  await app.dispatch(picker.onDeviceChosen({ deviceId }));
  expect(app.box.requests('ids=root&limit=1000').map(({ address }) => address)).toEqual([
    expect.stringContaining('/relay/'),
  ]);
  // The request asks for 'root', which stays in the meta, while the payload names the folder by
  // its real id.
  expect(outcome()).toMatchObject({ payload: { parentId: await idOf('') }, meta: { deviceId, parentId: 'root' } });

  await app.controls.addFault({ match: '/filesSearch/parents', delayMs: 1000 });
  await app.dispatch(picker.onFolderChosen({ folderId: await idOf('Documents') }));
  await app.dispatch(picker.onBack());
  await app.advance(1100);
  expect(outcome()?.type).toMatch(/CANCELLED$/);
});

test('finished uploads reload their folder, at most once in five seconds', async () => {
  const { app, open, names } = await startExplorer();
  const folderId = await open('Recipes');
  // Puts the file on the box first and then reports the upload as succeeded, so that a reload can
  // find it.
  const upload = async (name: string) => {
    const { id } = await app.controls.addItem({ kind: 'text', folder: folderId, name });
    const meta = { activity: app.actions.files.onFilesUploaded([]).type };
    await app.dispatch(app.actions.request.onSuccess([{ id, fileId: name, folderId }], meta));
  };
  await upload('A.txt');
  await upload('B.txt');
  // A.txt has caused a reload at once. B.txt came within the five seconds, so its reload is put
  // off and the old second name still stands there.
  expect(names()?.slice(0, 2)).toEqual(['A.txt', 'Cinnamon buns.pdf']);
  await app.advance(5000);
  expect(names()?.slice(0, 2)).toEqual(['A.txt', 'B.txt']);
});

test.each(['the person', 'somebody else'])(
  'a folder with news that %s deletes at once is not asked for again',
  async (who) => {
    const { app, files, idOf, open, names, listings } = await startExplorer();
    const [folder, root] = [await open('Recipes'), await idOf('')];
    const id = await idOf('Recipes/Shopping list.csv');
    const file = { id, name: 'A list.csv', mimeType: 'text/csv', parentID: folder };
    // The news reaches the folder while it is open, and the step back leaves it. The count is
    // taken after that, so that a later request for the deleted folder would raise it.
    await app.dispatch(app.actions.changes.onFilesUpdated([{ fileID: id, file }]), files.onBackSelected());
    const asked = listings(folder).length;
    await app.dispatch(files.onDeleteMultipleSelected([folder], root, who !== 'the person'));
    await app.advance(10_000);
    expect([names()?.includes('Recipes'), listings(folder).length]).toEqual([false, asked]);
  },
);
