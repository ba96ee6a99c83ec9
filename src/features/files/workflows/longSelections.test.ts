// What is done with many things at once reaches the box in parts, and what it has done by a failure stays done.
import { expect, test } from 'vitest';
import { startExplorer } from '@/app/testing/starts/startExplorer';

/**
 * The first test below expects 1000 of these to be done and 200 to be left, so its numbers must
 * change with this one.
 */
const COUNT = 1200;

/**
 * Scrolls until the listing has no page token, because the acts work on the ids held by the store
 * and would otherwise get only the pages loaded so far. A listing that is missing ends the loop
 * too, which the count of ids then catches. The folder "New" serves only the move, which looks it
 * up by that name.
 */
async function start() {
  const explorer = await startExplorer();
  const { app, files, open } = explorer;
  await app.controls.fillFolder({ name: 'Many', files: COUNT });
  await app.controls.addItem({ kind: 'folder', name: 'New' });
  const folder = await open('Many');
  while (app.state.folderListings.get(folder)?.pageToken) await app.dispatch(files.onScrollThresholdReached(folder));
  const ids = app.state.folders.get(folder)?.toArray() ?? [];
  expect(ids).toHaveLength(COUNT);
  return { ...explorer, folder, ids };
}

type Started = Awaited<ReturnType<typeof start>>;

const ALBUM = 'Summer';
/**
 * The callback gets undefined for an id that the store no longer holds; that is how the deletion
 * counts its items.
 */
const isThere = ({ app, ids }: Started, isDone: (file?: { parentID?: string; publiclyShared?: boolean }) => boolean) =>
  ids.filter((id) => isDone(app.state.files.get(id))).length;

/** Each does something with all of them, and tells with how many it is done for the person. */
const ACTS = {
  async delete(started: Started) {
    const { app, files, folder, ids } = started;
    await app.dispatch(files.onDeleteMultipleSelected(ids, folder));
    return () => isThere(started, (file) => !file);
  },
  async move(started: Started) {
    const { app, files, idOf, ids } = started;
    const destination = await idOf('New');
    // The selection and the destination go into the store first, because the move reads both from
    // there when it starts.
    await app.dispatch(files.onMoveMultiplyFilesSelected({ selectedFileIds: ids }));
    await app.dispatch(files.onMoveFolderSelected(destination), files.onMoveFiles());
    return () => isThere(started, (file) => file?.parentID === destination);
  },
  async link(started: Started) {
    await started.app.dispatch(started.app.actions.ui.onGetLinkPressed(started.ids));
    return () => isThere(started, (file) => !!file?.publiclyShared);
  },
  // The count comes from the list of the selected album, so the album is opened before the files
  // are added.
  async 'add to an album'({ app, ids }: Started) {
    const id = await app.controls.addAlbum({ name: ALBUM, photos: 0 });
    await app.dispatch(app.actions.albums.onOpenAlbum(id));
    await app.dispatch(app.actions.albums.onAddFilesToAlbum(ids));
    return () => app.state.albums.selectedAlbumFiles.length;
  },
};

test.each(Object.entries(ACTS))(
  'many files to %s go in parts, and what was done by a failure stays done',
  async (_, act) => {
    const started = await start();
    // The faults are set only now, after the folder has been filled and listed.
    const { app, toasts } = started;
    await app.controls.addFault({ match: '/batch', times: 1 });
    await app.controls.addFault({ match: '/batch', status: 413, times: 1 });
    const countDone = await act(started);
    // The act hands back a function, not a number, so that the count is taken after this wait.
    await app.advance(10_000);
    expect([countDone(), toasts().length]).toEqual([1000, 1]);
  },
);

test.each([
  ['the answer to a part is lost', { isCut: true }],
  ['a part is lost', { isSilent: true }],
])('many files are all deleted though %s on the way', async (_, fault) => {
  const started = await start();
  await started.app.controls.addFault({ match: '/batch', times: 1 });
  await started.app.controls.addFault({ match: '/batch', times: 1, ...fault });
  const countDone = await ACTS.delete(started);
  await started.app.advance(90_000);
  expect([countDone(), started.toasts()]).toEqual([COUNT, []]);
});
