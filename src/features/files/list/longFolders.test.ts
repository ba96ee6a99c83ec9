// Folders that come page by page: nothing ends early, and nobody loses their place or selects what they did not choose.
import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { t } from '@/i18n/t';

/** Long enough for a folder to be read again after the last change. */
const AT_REST = 12_000;
const FAILED = t('media-list.error-list-body');

/**
 * Starts the app with a folder of 400 files, which come in three pages: after openMany(2) there is
 * still one to read. The empty folder "New" is the target for moves, and the root is read again at
 * the end so that both are in the list.
 */
async function start() {
  const explorer = await startExplorer({ screens: true });
  const { app, files, idOf } = explorer;
  await app.advance(1000);
  await app.controls.fillFolder({ name: 'Many', files: 400 });
  await app.controls.addItem({ kind: 'folder', name: 'New' });
  await app.dispatch(files.onRefreshRequested(await idOf('')));
  // Several elements can carry the same test id, so the last in the document is pressed. It throws
  // when there is none, which keeps a test from going on without its press.
  const click = async (testID: string) => {
    await app.settle(() => fireEvent.click(screen.getAllByTestId(testID).at(-1) as HTMLElement));
    await app.advance(500);
  };
  return {
    ...explorer,
    click,
    // One answer only fails, so that a retry of the same request gets through.
    fail: (match: string) => app.controls.addFault({ match, status: 500, times: 1 }),
    // Opening the folder brings the first page, so the loop asks for one page less than the number
    // given; openMany(1) asks for none.
    async openMany(pages: number) {
      const id = await explorer.open('Many');
      for (let page = 1; page < pages; page++) await app.dispatch(files.onScrollThresholdReached(id));
      return id;
    },
    async fromMenu(name: string, entry: string) {
      await click(`button-to-open-options-for-${name}`);
      await app.settle(() => app.phone.sheet.choose(entry));
      await app.advance(500);
    },
    /** A file arrives in a folder, and the phone tells that it has sent it. */
    async upload(name: string, folder: string) {
      // The file has to be on the box before the success is told, because the folder is read again
      // during the rest that follows. onFilesUploaded is called with an empty list just for its
      // type, which marks the request as an upload.
      const [{ id }, folderId] = [await app.controls.addItem({ kind: 'text', folder, name }), await idOf(folder)];
      const meta = { activity: files.onFilesUploaded([]).type };
      await app.dispatch(app.actions.request.onSuccess([{ id, fileId: name, folderId }], meta));
      await app.advance(AT_REST);
    },
    // Gives the names of the ticked rows in the order of the document, cut out of their test ids;
    // an empty list when nothing is ticked.
    ticked: () =>
      screen
        .queryAllByRole('checkbox', { checked: true })
        .map((box) => box.getAttribute('data-testid')?.slice('checkmark-icon-for-'.length)),
  };
}

test('a top folder that could not be listed at the start says so, and can be tried again', async () => {
  const { app, fail, names } = await start();
  // Set before the restart, so that it meets the first listing of the root.
  await fail('ids=root&limit=50');
  await app.restart();
  await app.advance(5000);
  // A failed listing must not pass for an empty folder.
  expect(screen.queryByText(t('file-explorer.empty-list-header'))).toBeNull();
  await app.press(t('zeph.retry'));
  expect(names()).toContain('Packing list.txt');
});

test('a move, an upload and news from elsewhere leave all that was loaded, in its order', async () => {
  const { app, files, idOf, openMany, names, upload } = await start();
  const folder = await openMany(2);
  const [loaded, last] = [names()?.length ?? 0, names()?.at(-1) ?? ''];
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: await idOf(`Many/${last}`) }));
  await app.dispatch(files.onMoveFolderSelected(await idOf('New')), files.onMoveFiles());
  // The count stays the same although one file has left, so a file from further on has filled its
  // place. The last page then brings the total to 399, the 400 less the one that was moved.
  expect([names()?.length, names()?.includes(last)]).toEqual([loaded, false]);
  await app.dispatch(files.onScrollThresholdReached(folder));
  expect(names()).toHaveLength(399);

  await upload('File 200b.txt', 'Many');
  // File 200 stands at index 199, so the new file has to be at 200, in its order and not at the
  // end.
  expect(names()?.slice(199, 202)).toEqual(['File 200.txt', 'File 200b.txt', 'File 201.txt']);

  const told = await app.controls.addItem({ kind: 'text', folder: 'Many', name: 'File 300b.txt' });
  const file = { id: told.id, name: 'File 300b.txt', mimeType: 'text/plain', parentID: await idOf('Many') };
  await app.dispatch(app.actions.changes.onFilesUpdated([{ fileID: told.id, file }]));
  // News of a single file puts it at the end at first. Once the folder has been read again it
  // stands in its order, and File 400 is last.
  expect([names()?.length, names()?.at(-1)]).toEqual([401, 'File 300b.txt']);
  await app.advance(AT_REST);
  expect([names()?.length, names()?.at(-1)]).toEqual([401, 'File 400.txt']);
});

test('what others have put into a long folder while it was closed takes its place after the folder is opened', async () => {
  const { app, files, openMany, names } = await start();
  await openMany(3);
  await app.dispatch(files.onBackSelected());
  await app.controls.addItem({ kind: 'text', folder: 'Many', name: 'File 300b.txt' });
  // A minute passes with the folder closed, so what was loaded of it is out of date when it is
  // opened again.
  await app.advance(60_000);
  // Who looks in for a moment does not keep it from that.
  await openMany(1);
  await app.dispatch(files.onBackSelected());
  // No further page is asked for here, yet rows 300 to 302 are expected: all that was loaded
  // before has to be kept and brought up to date, not just the first page.
  await openMany(1);
  await app.advance(AT_REST);
  expect(names()?.slice(299, 302)).toEqual(['File 300.txt', 'File 300b.txt', 'File 301.txt']);
});

test('what others have put into a network share while it was closed takes its place after the share is opened', async () => {
  const { app, files, names } = await startExplorer({ edition: 'pvo' });
  const family = app.state.fileSystems.fileSystemsList?.find(({ name }) => name === 'Family');
  // Does nothing when the share is not found; the names expected at the end would then be missing.
  const openFamily = () => family && app.dispatch(app.actions.fileSystems.onSelectFileSystem(family));
  await openFamily();
  await app.dispatch(files.onBackSelected());
  await app.controls.addItem({ kind: 'text', name: 'Address book.txt' });
  await app.advance(60_000);
  await openFamily();
  await app.advance(AT_REST);
  expect(names()?.slice(-2)).toEqual(['Address book.txt', 'Packing list.txt']);
});

test('all photos of a long folder that move to another outlive the deletion of the emptied one', async () => {
  const { app, files, idOf, openMany } = await start();
  const { id: last } = await app.controls.addItem({ kind: 'photo', folder: 'Many', name: 'Zebra.jpg' });
  // The timeline has to know the photo before the move, or there would be no entry to look at in
  // the end.
  await app.dispatch(app.actions.media.onRefreshMedia());
  const folder = await openMany(3);
  const selectedFileIds = app.state.folders.get(folder)?.toArray() ?? [];
  // "Zebra" sorts behind the 400 files, so it comes with the third page. This makes sure that the
  // move really includes it.
  expect(selectedFileIds).toContain(last);
  await app.dispatch(files.onMoveMultiplyFilesSelected({ selectedFileIds }));
  await app.dispatch(files.onMoveFolderSelected(await idOf('New')), files.onMoveFiles());
  await app.dispatch(files.onDeleteSelected(folder, await idOf('')));
  const { files: timeline, removedItems } = app.state.media;
  // An entry that is gone from the timeline fails here too, since its trashed would be undefined
  // and not false.
  expect([timeline?.find(({ id }) => id === last)?.trashed, removedItems.includes(last)]).toEqual([false, false]);
});

test('a page that fails leaves what is on show, and can be tried again at the end of the folder', async () => {
  const { app, files, openMany, names, fail, click } = await start();
  const folder = await openMany(2);
  const loaded = names()?.length ?? 0;
  // The first round fails the next page, the second a new reading from the start. After both there
  // must be the same rows and exactly one message, so the second failure may not add another.
  for (const [match, ask] of [
    ['pageToken=', files.onScrollThresholdReached(folder)],
    [`ids=${folder}`, files.onRefreshRequested(folder, true)],
  ] as const) {
    await fail(match);
    await app.dispatch(ask);
    expect([names()?.length, screen.queryAllByText(FAILED).length]).toEqual([loaded, 1]);
  }
  await click('list-end.retry');
  // One press makes up for both failures: the 400 rows include the page that failed first.
  expect([names()?.length, screen.queryByText(FAILED)]).toEqual([400, null]);
});

test('a further page that failed comes by itself once the phone has told its network', async () => {
  const { app, files, openMany, names, fail } = await start();
  const folder = await openMany(2);
  await fail('pageToken=');
  await app.dispatch(files.onScrollThresholdReached(folder));
  await app.dispatch(app.actions.network.requestInternetConnectivityInfo());
  // Nobody presses retry here; the news of the network and some time have to be enough.
  await app.advance(15_000);
  expect([names()?.length, screen.queryByText(FAILED)]).toEqual([400, null]);
});

test('what an open folder could not list while the box was off comes once that is back', async () => {
  const { app, files, openMany, names } = await start();
  // Asks for something while the box is unplugged, and leaves time for it to fail and, once the
  // box is back, to be asked for again without a press.
  const outage = async (ask: () => Promise<unknown>) => {
    await app.controls.unplug({});
    await ask();
    await app.advance(60_000);
    await app.controls.plug({});
    await app.advance(30_000);
    app.takeErrors();
  };
  await outage(() => openMany(1));
  const loaded = names()?.length ?? 0;
  // The next comparison would say little if the first outage had left no rows.
  expect(loaded).toBeGreaterThan(0);
  await outage(() => app.dispatch(files.onScrollThresholdReached(app.state.history.last(''))));
  expect(names()?.length).toBeGreaterThan(loaded);
  expect(screen.queryByText(FAILED)).toBeNull();
});

test('all that was loaded is deleted, and the rest of the folder follows', async () => {
  const { app, files, openMany, names } = await start();
  const folder = await openMany(1);
  const loaded = app.state.folders.get(folder)?.toArray() ?? [];
  await app.dispatch(files.onDeleteMultipleSelected(loaded, folder));
  // The files are numbered from 1 in the order of the list, so with n of them deleted the first
  // one left is File n + 1.
  expect(names()?.[0]).toBe(`File ${loaded.length + 1}.txt`);
});

test('the picker for a move goes on after a page that failed, and counts the names on it', async () => {
  const { app, fromMenu, click, fail } = await start();
  // Has the name of the file that is to be moved, and sorts behind the "File" names, so it is
  // found only on a later page.
  await app.controls.addItem({ kind: 'text', folder: 'Many', name: 'Packing list.txt' });
  // The button exists in both cases, so its disabled state is what tells. No button at all counts
  // as false.
  const canMoveHere = () => screen.getByText(t('move-here').toUpperCase()).closest('button')?.disabled === false;
  await fromMenu('Packing list.txt', t('move'));
  await click('link-to-open-New');
  expect(canMoveHere()).toBe(true);
  await app.press(t('link-to-parent-folder-list-move-a11y'));

  await fail('pageToken=');
  await click('link-to-open-Many');
  // As long as a page is missing, the name could be on it, so the move stays closed.
  expect(canMoveHere()).toBe(false);
  await click('list-end.retry');
  // Still closed after the retry, now because the name has been found in the folder.
  expect([screen.queryByText(FAILED), canMoveHere()]).toEqual([null, false]);
});

test('files that arrive join a selection only after "Select all", until a row is pressed', async () => {
  const { app, files, idOf, open, fromMenu, upload, ticked, click } = await start();
  await app.controls.addItem({ kind: 'text', folder: 'New', name: 'A.txt' });
  const folder = await open('New');
  await fromMenu('A.txt', t('select'));
  await upload('B.txt', 'New');
  expect(ticked()).toEqual(['A.txt']);

  // One of two that are selected is deleted by somebody else.
  await upload('C.txt', 'New');
  await click('link-to-open-B.txt');
  await app.controls.deleteItem({ item: await idOf('New/A.txt') });
  await app.dispatch(files.onRefreshRequested(folder));
  await upload('D.txt', 'New');
  // The ticks show the rows, the size shows the store. A deleted id that stayed selected would
  // have no row, and only the size would give it away.
  expect([ticked(), app.state.fileExplorer.selected.size]).toEqual([['B.txt'], 1]);

  await click('select-all');
  await upload('E.txt', 'New');
  expect(ticked()).toEqual(['B.txt', 'C.txt', 'D.txt', 'E.txt']);
  // The first press takes B out and the second puts it back. The ticks are the same as before, but
  // choosing by hand has ended "Select all", so F stays out.
  await click('link-to-open-B.txt');
  await click('link-to-open-B.txt');
  await upload('F.txt', 'New');
  expect(ticked()).toEqual(['B.txt', 'C.txt', 'D.txt', 'E.txt']);
});

test('"Select all" can be used once the folder is read to its end, or at once with what is ticked when a row is pressed', async () => {
  const { app, openMany, fromMenu, ticked, click } = await start();
  await openMany(1);
  await fromMenu('File 1.txt', t('select'));
  // Holds back the further pages, so that there is a time in which "Select all" is still reading.
  await app.controls.addFault({ match: 'pageToken=', delayMs: 3000 });
  const canDelete = () => !!screen.queryByTestId('delete');
  await click('select-all');
  expect(canDelete()).toBe(false);
  // "Select all" had ticked this row, so the press takes it out. It also ends the wait: deleting
  // is possible at once, with the rows ticked by then.
  await click('link-to-open-File 2.txt');
  const count = app.state.fileExplorer.selected.size;
  expect(canDelete()).toBe(true);
  await app.advance(AT_REST);
  // The same count after the rest shows that pages arriving late no longer join the selection.
  expect([app.state.fileExplorer.selected.size, ticked().includes('File 2.txt')]).toEqual([count, false]);

  await click('select-all');
  await app.advance(AT_REST);
  expect([app.state.fileExplorer.selected.size, canDelete()]).toEqual([400, true]);
});

test('an item that is being deleted takes no press, also after its folder was read again', async () => {
  const { app, files, idOf, click } = await start();
  // The deletion gets no answer and so stays under way for the whole test.
  await app.controls.addFault({ match: '/batch', isSilent: true });
  await app.dispatch(files.onDeleteSelected(await idOf('New')));
  // The box still has the folder and lists it again; that must not wipe out the mark of the
  // running deletion.
  await app.dispatch(files.onRefreshRequested(await idOf('')));
  await click('link-to-open-New');
  // The root is the one entry, so the press has opened nothing.
  expect(app.state.history.size).toBe(1);
});
