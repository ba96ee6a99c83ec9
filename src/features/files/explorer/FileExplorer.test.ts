import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { SEARCH_FOLDER_ID } from '@/config/constants';
import { t } from '@/i18n/t';
import { UI } from '@/store/types/app/ui';
import { owner } from '../../../../simulator/family';

async function start(setting?: Setting) {
  const explorer = await startExplorer({ screens: true, ...setting });
  const { app } = explorer;
  await app.advance(1000);
  const click = async (testID: string) => {
    await app.settle(() => fireEvent.click(screen.getAllByTestId(testID).at(-1) as HTMLElement));
    await app.advance(500);
  };
  const choose = async (entry: string) => {
    await app.settle(() => app.phone.sheet.choose(entry));
    await app.advance(500);
  };
  return {
    ...explorer,
    click,
    choose,
    tap: (name: string) => click(`link-to-open-${name}`),
    async fromMenu(name: string, entry: string) {
      await click(`button-to-open-options-for-${name}`);
      await choose(entry);
    },
    async send(testID: string, value: string) {
      await app.settle(() => fireEvent.change(screen.getByTestId(testID), { target: { value } }));
      await app.settle(() => fireEvent.keyDown(screen.getByTestId(testID), { key: 'Enter' }));
    },
    answer: (label: string) => app.settle(() => app.phone.alert.press(label)),
  };
}

const NAME = 'input-for-name-edit';
const typed = (testID: string) => screen.getByTestId<HTMLInputElement>(testID).value;
const canMoveHere = () => screen.getByText(t('move-here').toUpperCase()).closest('button')?.disabled === false;

test('a deletion takes only what its question counted, whatever joins a "Select all" meanwhile', async () => {
  const { app, files, open, names, click, fromMenu } = await start();
  await app.controls.fillFolder({ name: 'Many', files: 400 });
  const folder = await open('Many');
  await fromMenu('File 1.txt', t('select'));
  await click('select-all');
  await click('delete');
  expect(screen.getByText(t('delete-files', { count: 400 }))).toBeTruthy();

  await app.controls.addItem({ kind: 'text', folder: 'Many', name: 'A late one.txt' });
  await app.dispatch(files.onRefreshRequested(folder));
  await app.advance(1000);
  expect(app.state.fileExplorer.selected.size).toBe(401);
  await click('button-confirm-modal');
  expect([names(), app.state.ui.selectModeVisible]).toEqual([['A late one.txt'], false]);
});

test.each([
  ['confirmed while it is on its way', 0, 0, 0, true],
  ['asked for while it is on its way', 0, 0, 6000, false],
  ['asked for while its old folder is read again', 0, 4500, 6000, false],
  ['begun while its old folder is read again', 5500, 0, 0, false],
] as const)('what moves elsewhere outlives the deletion of the rest, %s', async (_, starts, asks, ends, isRestKept) => {
  const { app, files, idOf, open, click, fromMenu } = await start();
  await app.controls.addItem({ kind: 'text', folder: 'Recipes', name: 'Bread.txt' });
  const [music, buns, recipes] = [await idOf('Music'), await idOf('Recipes/Cinnamon buns.pdf'), await open('Recipes')];
  await app.dispatch(files.onMoveSingleFileSelected({ itemId: buns }), files.onMoveFolderSelected(music));
  await app.controls.addFault({ match: '/batch', delayMs: 5000, times: 1 });
  await app.controls.addFault({ match: `ids=${recipes}`, delayMs: 5000 });
  await app.dispatch(files.onMoveFiles());
  await app.advance(starts);

  await fromMenu('Shopping list.csv', t('select'));
  await click('select-all');
  await app.advance(asks);
  await click('delete');
  await app.advance(ends);
  await click('button-confirm-modal');
  await app.advance(12_000);
  const isKept = await idOf('Recipes/Shopping list.csv').then(Boolean, () => false);
  expect([await idOf('Music/Cinnamon buns.pdf'), isKept]).toEqual([buns, isRestKept]);
});

test('after a start, the new files of a box that was erased and set up anew show', async () => {
  const { app } = await start();
  await app.restart();
  const { world } = app.box;
  world.box.content = await world.fill([owner.id], { idPrefix: 'new-' });
  await app.controls.addItem({ kind: 'text', name: 'Note.txt' });
  await app.controls.addFault({ match: '/sdk/v1/changes', status: 400, times: 1 });
  await app.advance(35_000);
  screen.getByTestId('link-to-open-Note.txt');
});

test('a photo that arrives after the files have failed to load brings them, and not the files of its own folder', async () => {
  const before: Setting['before'] = async ({ box: { controls } }) => {
    for (const match of ['files/root', 'filesSearch/parents']) await controls.addFault({ match, status: 500 });
  };
  const { app } = await start({ before });
  await app.advance(10_000);
  await app.controls.clearFaults({});
  await app.controls.addItem({ kind: 'photo', folder: 'Photos', name: 'Cake.jpg' });
  await app.advance(35_000);
  screen.getByTestId('link-to-open-Recipes');
});

test('a folder that a notification opens during a selection has none of it', async () => {
  const { idOf, open, click, fromMenu } = await start();
  await fromMenu('Packing list.txt', t('select'));
  expect(screen.getByTestId('delete')).toBeTruthy();
  await open('Recipes');
  expect(screen.queryByTestId('delete')).toBeNull();
  await click('select-all');
  await click('delete');
  await click('button-confirm-modal');
  expect(await idOf('Packing list.txt')).toBeTruthy();
});

test('a folder that a notification opens is not covered by a question or a dialog about the one before', async () => {
  const { app, idOf, choose, click, fromMenu } = await start();
  const additionalData = {
    eventType: 'PRIVATE_SHARE_CONTENT_ADDED',
    deviceId: app.state.session.currentDeviceID,
    parentId: await idOf('Recipes'),
  };
  const asked = () => !!screen.queryByTestId('button-confirm-modal');
  const tapNotification = async () => {
    expect(asked()).toBe(true);
    await app.dispatch(app.actions.notifications.onMessageRead({ payload: { additionalData } }));
    await app.advance(1000);
    expect([asked(), !!screen.getByTestId('link-to-open-Shopping list.csv')]).toEqual([false, true]);
  };
  await fromMenu('Packing list.txt', t('delete'));
  await tapNotification();
  await click('file-explorer-action-button');
  await choose(t('create-folder'));
  await tapNotification();
});

test('the name of a new folder is still being typed after a look at the comment that a notification tells of', async () => {
  const { app, click, choose } = await start();
  const { id: fileGroupId } = app.box.world.box.content.createGroup({ ownerId: owner.id, name: 'Lake' });
  await click('file-explorer-action-button');
  await choose(t('create-folder'));
  await app.settle(() => fireEvent.change(screen.getByTestId(NAME), { target: { value: 'Tax' } }));
  const additionalData = { eventType: 'COMMENT_ADDED', deviceId: app.state.session.currentDeviceID, fileGroupId };
  await app.dispatch(app.actions.notifications.onMessageRead({ payload: { additionalData } }));
  await app.advance(1000);
  await app.press('Done');
  expect(typed(NAME)).toBe('Tax');
});

test('an item that is being deleted takes no press, and the network going ends select mode', async () => {
  const { app, files, idOf, click, tap, fromMenu } = await start();
  const id = await idOf('Recipes');
  await app.controls.addFault({ match: '/batch', isSilent: true });
  await app.dispatch(files.onDeleteSelected(id));
  await tap('Recipes');
  await fromMenu('Documents', t('select'));
  await tap('Recipes');
  expect([app.state.history.size, app.state.fileExplorer.selected.toArray()]).toEqual([1, [await idOf('Documents')]]);
  await click('select-all');
  expect([app.state.fileExplorer.selected.size > 1, app.state.fileExplorer.selected.has(id)]).toEqual([true, false]);

  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  expect([app.state.ui.selectModeVisible, app.state.fileExplorer.selected.size]).toEqual([false, 0]);
});

test('a box that cannot tell its network shares still shows its folders, and a failed one can be tried again', async () => {
  const { app, idOf, tap } = await start({
    before: ({ box }) => box.faults.add({ match: '/filesystems', status: 500 }),
  });
  await app.controls.addFault({ match: `ids=${await idOf('Recipes')}`, status: 500, times: 1 });
  await tap('Recipes');
  await app.press(t('zeph.retry'));
  expect(screen.getByTestId('link-to-open-Cinnamon buns.pdf')).toBeTruthy();
});

test.each(['explorer', 'picker'])(
  'a folder that failed in the %s is read again once the network is back',
  async (where) => {
    const { app, idOf, tap, fromMenu } = await start();
    if (where === 'picker') await fromMenu('Packing list.txt', t('move'));
    await app.advance(1000);
    await app.controls.addFault({ match: `ids=${await idOf('Recipes')}`, status: 500, times: 1 });
    await tap('Recipes');
    await app.controls.setNetwork({ type: 'none' });
    await app.advance(5000);
    await app.controls.setNetwork({ type: 'wifi' });
    await app.advance(15_000);
    expect(screen.getByTestId('link-to-open-Cinnamon buns.pdf')).toBeTruthy();
  },
);

const SHARE_CALLS = ['/filesystems', '/volumes', '/batch'];

test.each(SHARE_CALLS)(
  'pvo: the shares are asked for again after %s failed, and lead to their folders',
  async (match) => {
    const { app, tap } = await start({
      edition: 'pvo',
      before: ({ box }) => box.faults.add({ match, status: 500 }),
    });
    await app.controls.clearFaults();
    await app.controls.addFault({ match: '/sdk/', delayMs: 1000 });
    await app.press(t('zeph.retry'));
    // Whoever saw the button for longer would press it again, and so begin anew.
    for (const call of SHARE_CALLS) {
      expect([call, !!screen.queryByRole('progressbar'), screen.queryByTestId('zeph.retry')]).toEqual([
        call,
        true,
        null,
      ]);
      await app.advance(1000);
    }
    await app.controls.clearFaults();
    await tap('Family');
    await tap('Google Drive');
    expect(screen.getByText(t('file-explorer.empty-list-header'))).toBeTruthy();
  },
);

test('pvo: a search that lacks only the shares asks for them when it is tried again', async () => {
  const { app, files, click } = await start({
    edition: 'pvo',
    before: ({ box }) => box.faults.add({ match: '/filesystems', status: 500 }),
  });
  await click('search-button');
  await app.dispatch(files.onSearchStringChanged('Recipes'));
  await app.advance(1000);
  await app.controls.clearFaults();
  await app.press(t('zeph.retry'));
  expect(screen.getByTestId('link-to-open-Recipes')).toBeTruthy();
});

test('pvo: the owner is led to the page of the box to add a share, from its own network only', async () => {
  const { app, click, answer } = await start({ edition: 'pvo' });
  await app.press(t('add-share'));
  expect(app.phone.alert.shown?.title).toBe(t('nas-configuration-title'));
  await answer(t('nevermind'));

  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  await click('file-explorer-action-button');
  expect(app.phone.alert.shown?.title).toBe(t('not-local-title'));
});

test('pvo: a new share above the others shows at once, and the list does not scroll past it', async () => {
  const { app } = await start({ edition: 'pvo' });
  const { content } = app.box.world.box;
  const shares = content.fileSystems;
  // The window of this test has no height, so that any list is longer.
  for (const fileSystems of [shares.slice(1), shares]) {
    Object.assign(content, { fileSystems });
    await app.dispatch(app.actions.fileSystems.onRefreshFileSystems());
    await app.advance(500);
  }
  // To scroll would also put the tabs away.
  const areTabsShown = screen.queryAllByRole('tab').length > 0;
  expect([screen.getByTestId('file-systems-list').scrollTop, areTabsShown]).toEqual([0, true]);
});

test('a new folder: a bad name stays typed, a refusal has one toast, and a good one is entered', async () => {
  const { app, names, toasts, click, choose, send, answer } = await start();
  const begin = () => click('file-explorer-action-button').then(() => choose(t('create-folder')));
  await begin();
  for (const [name, fault] of [
    ['  ', 'rename-folder-no-empty'],
    ['a”b', 'file-name-no-symbols.crh'],
  ] as const) {
    await send(NAME, name);
    expect([app.phone.alert.shown?.message, typed(NAME)]).toEqual([t(fault), name]);
    await answer(t('ok'));
  }

  await app.controls.addFault({ match: 'resolveNameConflict', status: 500, times: 1 });
  await send(NAME, 'Taxes');
  expect([toasts(), names()?.includes('Taxes')]).toEqual([[t('create-folder-error')], false]);

  await begin();
  expect(typed(NAME)).toBe('Taxes');
  await send(NAME, ' Documents ');
  await app.advance(200);
  expect(app.state.files.get(app.state.history.last(''))?.name).toBe('Documents (1)');
});

test('whoever searches while a new folder is being made stays in the search', async () => {
  const { app, names, click, choose, send } = await start();
  const root = app.state.history.last('');
  await click('file-explorer-action-button');
  await choose(t('create-folder'));
  await app.controls.addFault({ match: 'filesSearch', delayMs: 2000 });
  await send(NAME, 'Trip');
  await app.press('Search');
  await app.advance(3000);
  expect(screen.getByRole('textbox')).toBeTruthy();
  expect(names(root)).toContain('Trip');
});

test('a folder whose making was lost with the network is not made twice', async () => {
  const { app, names, click, choose, send } = await start();
  const create = async () => {
    await click('file-explorer-action-button');
    await choose(t('create-folder'));
    await send(NAME, 'Trip');
  };
  await app.controls.addFault({ match: 'resolveNameConflict', isCut: true, times: 1 });
  await app.controls.addFault({ match: '/sdk/', isSilent: true });
  const root = app.state.history.last('');
  await create();
  await app.advance(60_000);
  await app.controls.clearFaults();
  await create();
  await app.advance(2000);
  expect(names(root)?.filter((name) => name?.startsWith('Trip'))).toEqual(['Trip']);
  expect(app.state.files.get(app.state.history.last(''))?.name).toBe('Trip');
});

test('the name of a new folder outlives the lock, but not its dialog', async () => {
  const { app, click, choose } = await start();
  const begin = () => click('file-explorer-action-button').then(() => choose(t('create-folder')));
  await begin();
  await app.settle(() => fireEvent.change(screen.getByTestId(NAME), { target: { value: 'Tax' } }));
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  await app.settle(() => app.phone.appState.set('background'));
  expect(screen.queryByTestId(NAME)).toBeNull();
  await app.settle(() => app.phone.appState.set('active'));
  await app.settle(app.nav.unlock);
  await app.advance(500);
  expect(typed(NAME)).toBe('Tax');
  await app.pressBack();
  await begin();
  expect(typed(NAME)).toBe('');
});

test('the return key is ignored while the folder is being made', async () => {
  const { app, send } = await start();
  await app.controls.addFault({ match: 'resolveNameConflict', isSilent: true });
  await app.dispatch(app.actions.ui.onCreateFolderSelected());
  await send(NAME, 'Taxes');
  await send(NAME, 'Taxes');
  expect(app.box.requests('resolveNameConflict')).toHaveLength(1);
  // A box that has hung up holds nobody in the dialog.
  await app.controls.addFault({ match: '/sdk/', isSilent: true });
  await app.advance(55_000);
  expect(screen.queryByTestId(NAME)).toBeNull();
});

test('a rename keeps the extension of a file, and none of a folder', async () => {
  const { app, names, fromMenu, send, answer } = await start();
  const FIELD = 'input-for-rename';
  await fromMenu('Packing list.txt', t('rename'));
  expect(typed(FIELD)).toBe('Packing list');
  await send(FIELD, 'a/b');
  await answer(t('ok'));
  expect([typed(FIELD), app.nav.getCurrentScene()]).toEqual(['a/b', 'fileRename']);
  await send(FIELD, ' Summer ');
  await app.advance(500);

  await fromMenu('Music', t('rename'));
  await send(FIELD, 'Music.2020');
  await app.advance(500);
  await fromMenu('Music.2020', t('rename'));
  await send(FIELD, 'Music.2020 ');
  expect(names()).toEqual(expect.arrayContaining(['Summer.txt', 'Music.2020']));
  expect([app.box.requests('/patch').length, app.nav.getCurrentScene()]).toEqual([2, 'activity']);
});

test('a new name that the box refuses waits in the field for the next try', async () => {
  const { app, names, fromMenu, send } = await start();
  const FIELD = 'input-for-rename';
  await app.controls.addFault({ match: '/patch', status: 403, times: 1 });
  await fromMenu('Packing list.txt', t('rename'));
  await send(FIELD, 'Summer');
  await app.advance(500);
  expect(names()).toContain('Packing list.txt');

  await fromMenu('Packing list.txt', t('rename'));
  expect(typed(FIELD)).toBe('Summer');
  await app.press(t('done'));
  await app.advance(500);
  expect(names()).toContain('Summer.txt');

  await fromMenu('Summer.txt', t('rename'));
  await app.settle(() => fireEvent.change(screen.getByTestId(FIELD), { target: { value: 'Winter' } }));
  await app.press(t('cancel'));
  await app.advance(500);
  await fromMenu('Summer.txt', t('rename'));
  expect(typed(FIELD)).toBe('Summer');
});

test('the picker refuses the own folder and a taken name, and asks before a shared folder', async () => {
  const { app, files, idOf, open, names, tap, fromMenu, answer } = await start();
  await app.controls.addItem({ kind: 'text', folder: 'Documents/Receipts', name: 'packing LIST.txt' });
  await fromMenu('Packing list.txt', t('move'));
  expect(canMoveHere()).toBe(false);
  await tap('Documents');
  await tap('Receipts');
  expect([canMoveHere(), names(await idOf('Documents/Receipts'))?.length]).toEqual([false, 241]);

  await app.press(t('link-to-parent-folder-list-move-a11y'));
  await app.press(t('link-to-parent-folder-list-move-a11y'));
  await tap('Recipes');
  // Deleted from another list, it leaves its id in this one.
  await app.dispatch(files.onDeleteSelected(await idOf('Recipes/Shopping list.csv')));
  await app.press(t('move-here').toUpperCase());
  expect(app.phone.alert.shown?.title).toBe(t('adding-files-to-shared-folder-move'));
  await answer(t('move'));
  await app.advance(500);
  await open('Recipes');
  expect(names()).toEqual(['Cinnamon buns.pdf', 'Packing list.txt']);
});

test.each([
  [
    'asks before a folder that lies in a shared one',
    undefined,
    'Packing list.txt',
    'adding-files-to-shared-folder-move',
  ],
  ['asks nothing where the same people have the file already', 'Documents', 'Minutes.txt', undefined],
  [
    'asks where a search in the shared one has found the file elsewhere',
    'Documents',
    'Packing list.txt',
    'adding-files-to-shared-folder-move',
  ],
] as const)('the picker %s', async (_, from, name, question) => {
  const { app, files, open, names, tap, fromMenu } = await start({
    async before({ box: { controls } }) {
      await controls.addItem({ kind: 'folder', folder: 'Documents', name: 'Club' });
      await controls.addItem({ kind: 'text', folder: 'Documents', name: 'Minutes.txt' });
      await controls.shareItem({ item: 'Documents', receiver: 'aunt@example.com', right: 'FileAll' });
    },
  });
  if (from) await open(from);
  if (!names()?.includes(name)) {
    await app.dispatch(files.onSearchToggled(), files.onSearchStringChanged(name));
    await app.advance(1000);
  }
  await fromMenu(name, t('move'));
  await tap('Documents');
  await tap('Club');
  await app.press(t('move-here').toUpperCase());
  expect(app.phone.alert.shown?.title).toBe(question && t(question));
});

test('who gathers what a search has found in a folder can do so, also if the file that was ticked first lies there already', async () => {
  const { app, files, tap, click, fromMenu, answer } = await start();
  await app.controls.addItem({ kind: 'text', folder: 'Recipes', name: 'Party cake.txt' });
  await app.controls.addItem({ kind: 'text', folder: 'Documents', name: 'Party guests.txt' });
  await app.dispatch(files.onSearchToggled(), files.onSearchStringChanged('Party'));
  await app.advance(1000);
  await fromMenu('Party cake.txt', t('select'));
  await tap('Party guests.txt');
  await click('move');
  await tap('Recipes');
  expect(canMoveHere()).toBe(true);
  await app.press(t('move-here').toUpperCase());
  await answer(t('move'));
  await app.advance(1000);
  expect(await app.controls.findItem({ item: 'Recipes/Party guests.txt' })).toBeTruthy();
  expect(app.toasts()).toEqual([]);
});

test('the picker enters a folder that is made in it, unless it was closed meanwhile', async () => {
  const { app, fromMenu, send } = await start();
  const create = async (name: string) => {
    await app.press(t('link-to-create-folder-on-move-a11y'));
    await send(NAME, name);
  };
  await fromMenu('Packing list.txt', t('move'));
  await create('Lists');
  // "Move here" may be pressed as soon as the dialog has closed.
  await app.advance(300);
  expect(screen.getByRole('heading', { name: 'Lists' })).toBeTruthy();

  await create('Old');
  await app.press(t('cancel'));
  await app.advance(1500);
  expect(app.state.moveFiles.history).toHaveLength(1);
});

test('the explorer enters a new folder also after a picker that a notification has closed', async () => {
  const { app, click, choose, fromMenu, send } = await start();
  await fromMenu('Packing list.txt', t('move'));
  await app.settle(() => app.nav.navToScene('activity'));
  await app.advance(500);
  await click('file-explorer-action-button');
  await choose(t('create-folder'));
  await send(NAME, 'Lists');
  await app.advance(1500);
  expect(screen.getByRole('heading', { name: 'Lists' })).toBeTruthy();
});

test('what somebody else deletes while the picker is open does not hold back the rest, nor is it a place to go', async () => {
  const { app, click, tap, fromMenu } = await start();
  await fromMenu('Packing list.txt', t('select'));
  await tap('Music');
  await click('move');
  await tap('Recipes');
  await app.controls.deleteItem({ item: 'Recipes' });
  await app.advance(65_000);
  expect([screen.getByText(t('move-to')), canMoveHere()]).toEqual([expect.anything(), false]);

  await tap('Documents');
  await app.controls.deleteItem({ item: 'Packing list.txt' });
  await app.advance(65_000);
  expect(canMoveHere()).toBe(true);
  await app.press(t('move-here').toUpperCase());
  await app.advance(1000);
  expect(await app.controls.findItem({ item: 'Documents/Music' })).toBeTruthy();
});

test('nothing moves elsewhere when the folder is deleted while the picker asks about it', async () => {
  const { app, idOf, tap, fromMenu, answer } = await start();
  await tap('Documents');
  await fromMenu('Receipts', t('move'));
  await tap('Recipes');
  await app.press(t('move-here').toUpperCase());
  await app.controls.deleteItem({ item: 'Recipes' });
  await app.advance(65_000);
  await answer(t('move'));
  await app.advance(1000);
  expect(await idOf('Documents/Receipts')).toBeTruthy();
  expect(screen.getByText(t('move-to'))).toBeTruthy();
});

test('the picker starts a copy from a USB drive into any folder', async () => {
  const { app } = await start();
  await app.settle(() => app.nav.navToScene('fileMove', { copyFromUSB: true, numberOfSelectedFiles: 3 }));
  await app.advance(500);
  expect(screen.getByText(/^Copy 3 items to/)).toBeTruthy();
  await app.press(t('copy-here').toUpperCase());
  expect(app.told).toContainEqual(app.actions.usb.onCopySelectedFilesFromUsb());
  expect(app.nav.getCurrentScene()).toBe('USB');
});

test('pvo: a failed search is sent again, and what it finds moves within its share', async () => {
  const { app, files, click, tap, fromMenu } = await start({ edition: 'pvo' });
  await app.controls.addItem({ kind: 'folder', name: 'Manuals too' });
  await click('search-button');
  await app.controls.addFault({ match: 'Manuals', status: 500, times: 1 });
  await app.dispatch(files.onSearchStringChanged('Manuals'));
  await app.advance(1000);
  await app.press(t('zeph.retry'));
  await app.advance(1000);

  await fromMenu('Manuals', t('select'));
  await tap('Manuals');
  expect(app.state.fileExplorer.selected.size).toBe(0);
  await click('select-all');
  expect([app.state.fileExplorer.selected.size, screen.getByTestId('select-all').textContent]).toEqual([
    1,
    t('deselect-all'),
  ]);
  await click('move');
  await tap('Documents');
  const family = app.state.fileSystems.fileSystemsList?.find(({ name }) => name === 'Family');
  expect([app.state.moveFiles.history[0], canMoveHere()]).toEqual([family?.rootID, true]);
});

test('pvo: what a search finds on another share moves there, and an empty folder is described by its own', async () => {
  const { app, files, click, tap, fromMenu } = await start({ edition: 'pvo' });
  await app.controls.addItem({ kind: 'folder', name: 'Empty one' });
  await tap('Archive');
  await click('search-button');
  await app.dispatch(files.onSearchStringChanged('Empty one'));
  await app.advance(1000);
  await fromMenu('Empty one', t('select'));
  await click('move');
  await tap('Documents');
  expect(canMoveHere()).toBe(true);
  await app.press(t('move-here').toUpperCase());
  await app.advance(1000);
  expect(await app.controls.findItem({ item: 'Documents/Empty one' })).toBeTruthy();

  await tap('Empty one');
  expect(screen.getByText(t('file-explorer.empty-list-header'))).toBeTruthy();
});

test.each(['in the middle of another share', 'at the launch'])(
  'pvo: a folder that a notification opens %s has its name, its whole path and its rights, and leads up through the folders above',
  async (when) => {
    const { app, idOf, tap } = await start({ edition: 'pvo' });
    const deviceId = app.state.session.currentDeviceID;
    const parentId = await idOf('Documents/House');
    if (when === 'at the launch') {
      await app.controls.addFault({ match: '/filesystems', delayMs: 3000, times: 1 });
      await app.restart();
    } else {
      await tap('Archive');
      await tap('Manuals');
    }
    await app.dispatch(app.actions.onesignal.onPrivateShareModified({ deviceId, parentId }));
    await app.advance(5000);
    expect(screen.getByRole('heading', { name: 'House' })).toBeTruthy();
    expect(screen.getByText(`${app.box.world.box.name}/Family/Documents/House`)).toBeTruthy();
    expect(screen.getByTestId('file-explorer-action-button')).toBeTruthy();
    for (const name of ['House', 'Documents']) {
      await app.press(t('link-to-parent-folder-a11y'));
      expect(screen.getByTestId(`link-to-open-${name}`)).toBeTruthy();
    }
  },
);

test('pvo: a search names the share of what it finds in the language of the app', async () => {
  const { app, files, click } = await start({ edition: 'pvo' });
  await app.dispatch(app.actions.settingsActions.onSetAppLang('fr'));
  await click('search-button');
  await app.dispatch(files.onSearchStringChanged('Manuals'));
  await app.advance(1000);
  expect(screen.getByTestId('link-to-open-Manuals').textContent).toMatch(/ dans Archive$/);
});

test('pvo: who stands in a share that is taken away is led to the others, and told so', async () => {
  const { app, tap } = await start({ edition: 'pvo' });
  await tap('Family');
  await app.controls.removeShares({ share: 'Family' });
  for (let step = 0; step < 35 && app.state.history.last('') !== 'fileSystemsRoot'; step++) await app.advance(1000);
  expect(screen.getByText('You no longer have access to this folder')).toBeTruthy();
  expect(screen.getByTestId('link-to-open-Archive')).toBeTruthy();
});

test('pvo: when the share refuses a new folder the picker closes, and the menus offer no change any more', async () => {
  const { app, click, tap, fromMenu, send, answer } = await start({ edition: 'pvo' });
  await tap('Family');
  await fromMenu('Documents', t('move'));
  await app.controls.setShareRight({ share: 'Family', right: 'ReadFile_ReadFilePerms' });
  await app.press(t('link-to-create-folder-on-move-a11y'));
  await send(NAME, 'Lists');
  expect([app.nav.getCurrentScene(), app.state.moveFiles.filesArr]).toEqual(['activity', []]);
  expect(app.phone.alert.shown?.title).toBe(t('file-system-cloud-access-disabled-403-title'));
  await answer(t('ftue.continue'));
  await click('button-to-open-options-for-Documents');
  expect(app.phone.sheet.shown?.options).toEqual([t('file-info.title')]);
});

test.each(['crh', 'pvo'] as const)('%s: the files that a link has opened lead up and out again', async (edition) => {
  const { app, tap } = await start({ edition });
  await app.controls.openLink({ url: 'sorelo://fileExplorer' });
  await app.advance(500);
  if (edition === 'pvo') await tap('Family');
  const depth = () => app.state.history.size;
  const top = depth();
  for (const goUp of [() => app.press(t('link-to-parent-folder-a11y')), app.pressBack]) {
    await tap('Documents');
    expect(depth()).toBe(top + 1);
    await goUp();
    expect([app.nav.getCurrentScene(), depth()]).toEqual(['fileExplorer', top]);
  }
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('activity');
});

test('ulo on iOS: the scene opens each kind of file, hands a selection on before emptying it, and closes', async () => {
  const { app, idOf, click, choose, tap, fromMenu } = await start({ edition: 'ulo', os: 'ios' });
  await app.controls.addItem({ kind: 'photo', folder: 'Music', name: 'Band.jpg' });
  await app.settle(() => app.nav.navToScene('fileExplorer'));
  await app.advance(500);
  await tap('Music');
  for (const [name, scene] of [
    ['Lullaby.wav', 'audioPlayer'],
    ['Band.jpg', 'fileSlider'],
  ] as const) {
    await tap(name);
    expect(app.nav.getCurrentScene()).toBe(scene);
    await app.settle(() => app.nav.pop());
    await app.advance(500);
  }
  await click('link-to-parent-folder-list');

  await fromMenu('Packing list.txt', t('select'));
  await click('share');
  expect(app.phone.sheet.shown?.options).toEqual(
    (['send-link', 'delete-share-link', 'send-copy', 'cancel'] as const).map((key) => t(key)),
  );
  await choose(t('delete-share-link'));
  const before = app.told.length;
  await click('button-confirm-modal');
  expect(
    app.told
      .slice(before)
      .filter(({ type }) => type.startsWith('UI_'))
      .slice(0, 2),
  ).toMatchObject([
    { type: UI.DELETE_SHARE_LINK, payload: { id: [await idOf('Packing list.txt')] } },
    { type: UI.CLEAR_SELECTED_FILES_STATE },
  ]);

  await click('button-back');
  expect(app.nav.getCurrentScene()).toBe('activity');
});

test('a tap opens the photo that was tapped, though one above it is being deleted', async () => {
  const { app, files, idOf, open, tap } = await start();
  for (const name of ['A.jpg', 'B.jpg', 'C.jpg'])
    await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name });
  await open('Recipes');
  await app.controls.addFault({ match: '/batch', isSilent: true });
  await app.dispatch(files.onDeleteSelected(await idOf('Recipes/A.jpg')));
  await tap('B.jpg');
  const { getSelectedFile } = await import('@/features/viewer/state/currentFiles');
  expect(app.select(getSelectedFile).name).toBe('B.jpg');
});

test('a deletion by somebody else ends no selection', async () => {
  const { app, files, fromMenu } = await start();
  await fromMenu('Packing list.txt', t('select'));
  // As the change feed does.
  await app.dispatch(files.onDeleteMultipleSelected(['gone'], undefined, true));
  expect(screen.getByTestId('delete')).toBeTruthy();
  expect([app.state.ui.selectModeVisible, app.state.fileExplorer.selected.size]).toEqual([true, 1]);
});

test('results that are still on their way when a photo goes into an album do not open any more', async () => {
  const { app, files, names, idOf } = await start();
  await app.dispatch(files.onSearchToggled(), files.onSearchStringChanged('recipes'));
  await app.advance(1000);
  await app.dispatch(files.onFolderSelected(await idOf('Recipes')));
  await app.controls.addFault({ match: 'recipes', delayMs: 3000 });
  await app.dispatch(files.onRefreshRequested(SEARCH_FOLDER_ID, false, true));
  await app.dispatch(app.actions.albums.onSaveSelectedFiles([await idOf('Recipes/Cinnamon buns.pdf')]));
  await app.advance(5000);
  expect(names()).toContain('Cinnamon buns.pdf');
});
