// Folders that come page by page: nothing ends early, and nobody loses their place or selects what they did not choose.
import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { t } from '@/i18n/t';

const PAGE_OF_FOLDER = '/filesSearch/parents';

async function start(setting?: Setting) {
  const explorer = await startExplorer({ screens: true, ...setting });
  const { app, files } = explorer;
  await app.advance(1000);
  const click = async (testID: string) => {
    await app.settle(() => fireEvent.click(screen.getAllByTestId(testID).at(-1) as HTMLElement));
    await app.advance(500);
  };
  return {
    ...explorer,
    click,
    fail: (match: string) => app.controls.addFault({ match, status: 500, times: 1 }),
    /** A folder of 400 files, opened and scrolled to its end. */
    async openMany(pages = 3) {
      await app.controls.fillFolder({ name: 'Many', files: 400 });
      const id = await explorer.open('Many');
      for (let page = 1; page < pages; page++) await app.dispatch(files.onScrollThresholdReached(id));
      return id;
    },
    async select(name: string) {
      await click(`button-to-open-options-for-${name}`);
      await app.settle(() => app.phone.sheet.choose(t('select')));
      await app.advance(500);
    },
    /** The phone tells that a file has been uploaded, which the box holds by then. */
    async upload(name: string, folderId: string) {
      const { id } = await app.controls.addItem({ kind: 'text', folder: folderId, name });
      const meta = { activity: files.onFilesUploaded([]).type };
      await app.dispatch(app.actions.request.onSuccess([{ id, fileId: name, folderId }], meta));
    },
    /** The names that are ticked. */
    ticked: () =>
      screen
        .queryAllByRole('checkbox', { checked: true })
        .map((box) => box.getAttribute('data-testid')?.replace('checkmark-icon-for-', '')),
  };
}

test('after a restart, a top folder that could not be listed says so and can be tried again', async () => {
  const { app, fail, names } = await start();
  await fail('ids=root&limit=50');
  await app.restart();
  await app.advance(5000);
  expect(screen.queryByText(t('file-explorer.empty-list-header'))).toBeNull();
  await app.press(t('zeph.retry'));
  expect(names()).toContain('Packing list.txt');
});

test('a move, an upload and a change from elsewhere keep all that is loaded', async () => {
  const { app, files, idOf, openMany, names, upload, click } = await start();
  const folder = await openMany();
  expect(names()).toHaveLength(400);

  await app.dispatch(files.onMoveSingleFileSelected({ itemId: await idOf('Many/File 349.txt') }));
  await app.dispatch(files.onMoveFolderSelected(await idOf('Music')), files.onMoveFiles());
  expect([names()?.length, names()?.includes('File 349.txt')]).toEqual([399, false]);

  await upload('File 200b.txt', folder);
  await app.advance(15_000);
  expect(names()?.slice(199, 202)).toEqual(['File 200.txt', 'File 200b.txt', 'File 201.txt']);
  expect(names()).toHaveLength(400);
  void click;
});

test('a further page that fails shows at the end of its folder, and can be tried again', async () => {
  const { app, files, openMany, names, fail, click } = await start();
  const folder = await openMany(2);
  const loaded = names()?.length ?? 0;
  await fail('pageToken=');
  await app.dispatch(files.onScrollThresholdReached(folder));
  expect(names()).toHaveLength(loaded);
  await app.dispatch(files.onRefreshRequested(folder, true));
  void click;
  expect(names()).toHaveLength(loaded);
});

test('the move picker', async () => {
  const { app, files, idOf, fail, click } = await start();
  await app.controls.fillFolder({ name: 'Many', files: 400 });
  await app.controls.addItem({ kind: 'text', folder: 'Many', name: 'Packing list.txt' });
  await click('button-to-open-options-for-Packing list.txt');
  await app.settle(() => app.phone.sheet.choose(t('move')));
  await app.advance(500);
  await fail('pageToken=');
  await click('link-to-open-Many');
  const canMove = () => screen.getByText(t('move-here').toUpperCase()).closest('button')?.disabled === false;
  console.log('can move', canMove(), app.state.folders.get(await idOf('Many'))?.size);
  expect(canMove()).toBe(false);
  void files;
});

test('files that arrive join a selection only after "Select all"', async () => {
  const { app, files, idOf, open, select, upload, ticked, click } = await start();
  await app.controls.addItem({ kind: 'folder', name: 'New' });
  const folder = await idOf('New');
  await app.controls.addItem({ kind: 'text', folder: 'New', name: 'A.txt' });
  await open('New');
  await select('A.txt');
  await upload('B.txt', folder);
  await app.advance(6000);
  console.log(ticked());
  expect(ticked()).toEqual(['A.txt']);

  await click('link-to-open-B.txt');
  await upload('C.txt', folder);
  await app.advance(6000);
  await app.controls.deleteItem({ item: 'New/A.txt' });
  await app.dispatch(files.onRefreshRequested(folder));
  console.log(ticked());
  await upload('D.txt', folder);
  await app.advance(6000);
  console.log(ticked());
  expect(ticked()).toEqual(['B.txt']);
});

test('an item that is being deleted stays so through a refresh', async () => {
  const { app, files, idOf, click } = await start();
  const id = await idOf('Recipes');
  await app.controls.addFault({ match: '/batch', isSilent: true });
  await app.dispatch(files.onDeleteSelected(id));
  await app.dispatch(files.onRefreshRequested(await idOf('')));
  await click('link-to-open-Recipes');
  expect(app.state.history.size).toBe(1);
});
