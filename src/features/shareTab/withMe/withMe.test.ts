import { act, fireEvent, screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { reduce } from '@/app/testing/reduce';
import { startApp } from '@/app/testing/startApp';
import { startShareTab } from '@/app/testing/starts/startShareTab';
import { CAN_VIEW, FOLDER_MIME_TYPE, PRIVATE_SHARE_ROOT as ROOT } from '@/config/constants';
import { t } from '@/i18n/t';
import { actions } from '@/store/actions';
import { getSWMDevicesContext, getSWMFiles, getSWMFolders } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { FILES } from '@/store/types/content/files';
import { SWM } from '@/store/types/content/shareTab';
import { owner, partner } from '../../../../simulator/family';
import type { InProcess } from '../../../../simulator/inProcess';
import type { Item } from '../../../../simulator/library/items';

const SHARED = [
  'A weekend at the lake',
  'Allotment',
  'Choir practice.wav',
  'Fence quote.pdf',
  'Our apple tree.jpg',
  'Photos',
  'Street party',
];
const addButton = () => screen.queryByRole('button', { name: 'Add to this folder' });
const goneDialog = () => screen.queryByText(t('share-tab-error-occurred-title'));

describe('the top list', () => {
  test('what lies on the own box can be opened once that is repaired, by whoever has waited for it here', async () => {
    const app = await startApp({
      screens: true,
      before: ({ box }) => box.controls.addNeighbours({ withShares: true }),
    });
    await app.controls.reportTrouble({ key: 'recovering' });
    await app.settle(() => app.nav.navToScene('shareTab'));
    await app.advance(10_000);
    screen.getByRole('heading', { name: /recovering$/ });
    await app.controls.reportTrouble({ key: 'none' });
    await app.advance(20_000);
    expect(screen.queryAllByRole('button', { name: 'That item is disabled' })).toEqual([]);
    screen.getByRole('button', { name: 'Open Photos' });
  });

  test('asks each box once for each kind and page, and dims only the rows of a box that is off or slow', async () => {
    const { app, names } = await startShareTab({ screens: false });
    const [off = '', slow = '', well = ''] = await app.controls.seedShares({
      receiver: owner.id,
      shares: 72,
      boxes: 3,
    });
    await app.controls.unplug({ box: off });
    await app.controls.addFault({ match: slow, delayMs: 5000 });
    const { onRefreshShareTabFolder, onScrollThresholdReachedShareTab: onEnd } = app.actions.sharedWithMe;
    const batchesOf = (id: string) =>
      app.box.requests('/sdk/v1/batch').filter(({ address }) => address.includes(id)).length;
    const waiting = () => names().filter((name) => !name).length;

    await app.dispatch(onRefreshShareTabFolder(ROOT), onEnd(ROOT));
    expect([names().length, batchesOf(off), batchesOf(well)]).toEqual([50, 0, 2]);
    expect(waiting()).toBe(30);

    await app.dispatch(onEnd(ROOT), onEnd(ROOT));
    await app.advance(6000);
    await app.dispatch(onEnd(ROOT));
    expect([names().length, waiting()]).toEqual([79, 24]);
    expect(app.box.requests('/deviceparents')).toHaveLength(2);
  });

  test('comes also when the app goes over to another box while it is loading', async () => {
    let cabin = '';
    const { app, names } = await startShareTab({
      async before({ box: { controls } }) {
        cabin = (await controls.addBox({ name: 'Cabin', photos: 1 })).id;
        await controls.addFault({ match: '/deviceparents', delayMs: 4000, times: 1 });
      },
    });
    expect(names()).toEqual([]);
    await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: cabin }));
    await app.advance(2000);
    expect(names()).toEqual(SHARED);
  });

  test('goes on behind a page of which the service has left everything out', async () => {
    const before = ({ box }: { box: InProcess }) =>
      box.controls.addFault({ match: '/deviceparents', status: 200, body: { pageToken: '0' }, times: 1 });
    const { names } = await startShareTab({ before });
    expect(names()).toEqual(SHARED);
    screen.getByRole('button', { name: 'Open Photos' });
  });

  test('dims its old rows during a pull, keeps a refused item dimmed, and can be retried after a failure', async () => {
    const { app, names, dimmed, next, idOf } = await startShareTab();
    expect([names(), dimmed()]).toEqual([SHARED, []]);
    const pull = () => app.dispatch(app.actions.sharedWithMe.onRefreshShareTabFolder(ROOT, true));

    await app.controls.addFault({ match: idOf('Allotment'), status: 403, isPart: true });
    await app.controls.addFault({ match: '/deviceparents', delayMs: 2000, times: 1 });
    await pull();
    expect([names(), dimmed().length]).toEqual([SHARED, 7]);
    await app.advance(3000);
    expect([names()[1], dimmed().length]).toEqual(['', 1]);

    await app.controls.addFault({ match: '/deviceparents', status: 400, times: 1 });
    await pull();
    await app.press(t('zeph.retry'));
    expect(names()).toHaveLength(7);

    await app.controls.addFault({ match: next.id, status: 503, body: { key: 'migrating' } });
    await pull();
    expect([app.state.isDeviceMigrating, dimmed().length]).toEqual([false, 6]);
  });

  test('has all its names again soon after a return to the app in which a box was not heard at first', async () => {
    const { app, names, dimmed, next } = await startShareTab();
    await app.controls.addFault({ match: `${next.id}/relay/sdk/v1/batch`, status: 503, times: 3 });
    await app.settle(() => app.phone.appState.set('background'));
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(1000);
    expect(dimmed()).toHaveLength(6);
    await app.advance(20_000);
    expect([names(), dimmed()]).toEqual([SHARED, []]);
  });

  test('has one row for an item that two pages name, and keeps the way to a box that the first has told', () => {
    const wayBy = (proxyURL: string) => ({ cloudConnected: true, network: { proxyURL } });
    const [first, second, third] = ['a', 'b', 'c'].map((fileID) => ({ fileID, deviceID: 'box' }));
    const page = (sharedFiles: readonly unknown[], pageToken: string, asked?: string) =>
      actions.request.onSuccess(
        { sharedFiles, pageToken },
        { path: SWM.GET_PARENTS_FROM_SHARE_SERVICE, folderId: ROOT, pageToken: asked },
      );
    const begun = reduce(undefined, page([{ ...first, deviceNetwork: wayBy('one') }, second], 'next'));
    const state = reduce(begun, page([{ ...third, deviceNetwork: wayBy('two') }, first], '', 'next'));
    expect(getSWMFiles(state).map(({ fileID }) => fileID)).toEqual(['a', 'b', 'c', 'a']);
    expect([...(getSWMFolders(state)[ROOT]?.keys() ?? [])]).toEqual(['a', 'b', 'c']);
    expect(getSWMDevicesContext(state)).toEqual({ box: wayBy('one') });
  });

  test('names all items of a box that is back by the time of the next page', async () => {
    const { app, names } = await startShareTab({ screens: false });
    const [box] = await app.controls.seedShares({ receiver: owner.id, shares: 60 });
    await app.controls.unplug({ box });
    await app.dispatch(app.actions.sharedWithMe.onRefreshShareTabFolder(ROOT));
    expect(names()).toContain('');
    await app.controls.plug({ box });
    await app.dispatch(app.actions.sharedWithMe.onScrollThresholdReachedShareTab(ROOT));
    expect([names().length, names().includes('')]).toEqual([67, false]);
  });

  test('shows a new share, however far down it stands', async () => {
    const { app, next, onNext, names } = await startShareTab({ screens: false });
    await app.controls.seedShares({ receiver: owner.id, shares: 60 });
    const { onRefreshShareTabFolder: refresh, onScrollThresholdReachedShareTab: onEnd } = app.actions.sharedWithMe;
    await app.dispatch(refresh(ROOT));
    await app.dispatch(onEnd(ROOT));
    const { id } = next.content.create({
      name: 'Zoo',
      ownerId: next.owner.id,
      parentID: next.content.rootOf(next.owner.id).id,
    });
    await app.controls.shareItem({ ...onNext, item: id, receiver: owner.id, right: CAN_VIEW });
    await app.dispatch(refresh(ROOT, true));
    expect([names().length, names().at(-1)]).toEqual([68, 'Zoo']);
  });

  test('shows an album that somebody in the family shares while the list is open', async () => {
    const { app, names } = await startShareTab({ person: partner, screens: false });
    await app.advance(3000);
    const item = await app.controls.addAlbum({ name: 'Garden', photos: 3 });
    await app.controls.shareItem({ item, receiver: partner.id, right: 'ReadFileGroup' });
    expect(names()).not.toContain('Garden');
    await app.advance(40_000);
    expect(names()).toContain('Garden');
  });

  test('keeps its rows when the login sequence lists it again', async () => {
    const { app, names } = await startShareTab({ edition: 'pvo', screens: false });
    const [asked, before] = [app.box.requests('/deviceparents').length, names()];
    expect(before).toContain('Allotment');
    await app.signIn();
    await app.advance(5000);
    expect([app.box.requests('/deviceparents').length > asked, names()]).toEqual([true, before]);
  });

  test('opens each kind of file, and lets the person leave', async () => {
    const { app, names, menuOf, choose, next } = await startShareTab();
    for (const [name, scene] of [
      ['Our apple tree.jpg', 'fileSlider'],
      ['Choir practice.wav', 'audioPlayer'],
      ['Fence quote.pdf', 'documentView'],
    ] as const) {
      await app.press(`Open ${name}`);
      expect(app.nav.getCurrentScene()).toBe(scene);
      await app.settle(() => app.nav.pop());
      await app.advance(1000);
    }

    expect(await menuOf('Allotment')).toEqual(['People with access', t('file-info.title'), 'Remove from my account']);
    await choose('Remove from my account');
    expect(names()).not.toContain('Allotment');
    expect(next.content.rights.heldBy(owner.id)).toHaveLength(5);

    await app.controls.addFault({ match: 'filePerms', method: 'DELETE', status: 403, times: 1 });
    await menuOf('Fence quote.pdf');
    await choose('Remove from my account');
    expect(screen.getByRole('button', { name: 'Open Fence quote.pdf' }).getAttribute('aria-disabled')).not.toBe('true');

    await menuOf('Fence quote.pdf');
    await choose('Remove from my account');
    expect(names()).not.toContain('Fence quote.pdf');
    expect(next.content.rights.heldBy(owner.id)).toHaveLength(4);
  });

  test('does not get back what the person has just given up, though its box still tells of it', async () => {
    const { app, names, menuOf, choose } = await startShareTab();
    await app.controls.addFault({ match: '/sdk/v1/batch', trickleMs: 4000 });
    await app.dispatch(app.actions.sharedWithMe.onRefreshShareTabFolder(ROOT));
    await menuOf('Allotment');
    await choose('Remove from my account');
    await app.advance(5000);
    expect(names()).toEqual(SHARED.filter((name) => name !== 'Allotment'));
  });
});

test('the folder of a friend whose box is too old to sort opens', async () => {
  const { app, names } = await startShareTab();
  await app.advance(6000);
  await app.controls.addFault({ match: '&orderBy=', status: 400 });
  await app.press('Open Street party');
  await app.advance(1000);
  expect(names()).toContain('Next year');
});

test('a folder that is opening does not mind what becomes of the top list', async () => {
  const { app, names } = await startShareTab({
    before: ({ box }) => box.controls.seedShares({ receiver: owner.id, shares: 60 }),
  });
  const { onRefreshShareTabFolder: refresh, onScrollThresholdReachedShareTab: onEnd } = app.actions.sharedWithMe;
  const top = names().length;
  await app.controls.addFault({ match: '/filesSearch/parents', delayMs: 2000 });
  await app.controls.addFault({ match: '/deviceparents', delayMs: 1000, status: 500, times: 2 });
  await app.dispatch(onEnd(ROOT));
  await app.press('Open Allotment');
  await app.advance(1000);
  expect([names(), screen.queryByText(t('media-list.empty-list-header'))]).toEqual([[], null]);
  await app.advance(1500);
  expect(names()).toContain('Watering plan.pdf');

  await app.press(t('link-to-parent-folder-a11y'));
  await app.advance(2000);
  expect(names()).toHaveLength(top);
  await app.press(t('zeph.retry'));
  await app.dispatch(refresh(ROOT));
  expect(names()).toHaveLength(67);
});

describe('a shared folder', () => {
  test('shows what has been added to it while one of its photos was on show', async () => {
    const { app, onNext, names } = await startShareTab();
    await app.press('Open Street party');
    await app.press('Open Party 1.jpg');
    const { id, name, parentID } = await app.controls.addItem({ ...onNext, folder: 'Street party', kind: 'photo' });
    const uploads = [{ id, fileId: name, folderId: parentID, isShared: true }];
    await app.dispatch(app.actions.request.onSuccess(uploads, { activity: FILES.FILES_UPLOADED }));
    await app.advance(10_000);
    expect(names()).not.toContain(name);
    await app.press('Close this view');
    await app.advance(6000);
    expect(names()).toContain(name);
  });

  test('loses what others move to a folder in it, which could still be deleted from here, and stays listed when it is moved', async () => {
    const { app, names, idOf } = await startShareTab({
      person: partner,
      screens: false,
      async before({ box: { controls } }) {
        await controls.addItem({ folder: 'Recipes', kind: 'folder', name: 'Tried' });
        await controls.shareItem({ item: 'Recipes', receiver: partner.id, right: CAN_VIEW });
      },
    });
    const { onOpenFolder, onRefreshShareTabFolder } = app.actions.sharedWithMe;
    const move = async (item: string, folder: string) => {
      await app.controls.changeItem({ item, folder });
      await app.advance(31_000);
    };
    await app.dispatch(onRefreshShareTabFolder(ROOT));
    await move('Recipes', 'Documents');
    expect(names()).toContain('Recipes');

    await app.dispatch(onOpenFolder(idOf('Recipes')));
    const [before, file] = [names(), idOf('Shopping list.csv')];
    expect(before).toContain('Shopping list.csv');
    await move(file, 'Documents/Recipes/Tried');
    expect(names()).toEqual(before.filter((name) => name !== 'Shopping list.csv'));
    await move(file, 'Documents/Recipes');
    expect(names()).toEqual(expect.arrayContaining(before));
  });

  test('gets one new folder, though the return key comes twice before a busy phone has drawn anything', async () => {
    const { app, choose, names } = await startShareTab();
    await app.press('Open Street party');
    await app.press('Add to this folder');
    await choose('Create folder');
    const field = screen.getByRole('textbox');
    await app.settle(() => fireEvent.change(field, { target: { value: 'Songs' } }));
    await app.settle(() => act(() => [1, 2].forEach(() => void fireEvent.keyDown(field, { key: 'Enter' }))));
    await app.advance(500);
    await app.press(t('link-to-parent-folder-a11y'));
    expect(names().filter((name) => name.startsWith('Songs'))).toEqual(['Songs']);
  });

  test('is changed on its own box: a new folder, a name, a deletion', async () => {
    const { app, names, menuOf, choose, idOf, onNext } = await startShareTab();
    const exists = (item: string) =>
      app.box.controls.findItem({ ...onNext, item: `Street party/${item}` }).then(Boolean, () => false);
    const type = (text: string) =>
      app.settle(() => fireEvent.change(screen.getByRole('textbox'), { target: { value: text } }));
    await app.press('Open Street party');

    await app.press('Add to this folder');
    await choose('Create folder');
    await type('a/b');
    await app.press('Confirm');
    expect(app.box.requests('resolveNameConflict')).toEqual([]);
    await app.settle(() => app.phone.alert.dismiss());
    await type(' Games ');
    await app.press('Confirm');
    await app.advance(500);
    expect(screen.getByRole('heading', { name: 'Games' })).toBeTruthy();
    expect(addButton()).toBeTruthy();
    await app.press(t('link-to-parent-folder-a11y'));

    // A name that is refused waits for the next try.
    await app.controls.addFault({ match: idOf('Party 1.jpg'), status: 403, times: 1 });
    await menuOf('Party 1.jpg');
    await choose('Rename');
    await type('Cake');
    expect(screen.getByTestId('rename-shared-item').textContent).toContain(t('done'));
    await app.press(t('done'));
    await app.advance(500);
    await menuOf('Party 1.jpg');
    await choose('Rename');
    await app.press(t('done'));
    await menuOf('Party 2.jpg');
    await choose('Delete');
    await app.press(/^delete$/i);
    expect(await Promise.all(['Games', 'Cake.jpg', 'Party 2.jpg'].map(exists))).toEqual([true, true, false]);
    expect(
      names()
        .filter((name) => /Games|Cake|Party [12]/.test(name))
        .sort(),
    ).toEqual(['Cake.jpg', 'Games']);
  });

  test('a photo that is deleted there on its way does not come back', async () => {
    const { app, names, next, idOf, menuOf, choose } = await startShareTab();
    const place = { selectedFolder: idOf('Street party'), isShared: true, deviceId: next.id };
    await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 7000 });
    app.phone.disk.put('/library/wrong.jpg', Buffer.from('A photo'));
    const items = [{ id: 'wrong', uri: '/library/wrong.jpg' }];
    await app.dispatch(app.actions.imagePicker.onLibraryItemsSelected({ ...place, items }));
    await app.advance(2000);
    await app.press('Open Street party');
    await menuOf('wrong.jpg');
    await choose('Delete');
    await app.press(/^delete$/i);
    await app.advance(60_000);
    await app.dispatch(app.actions.sharedWithMe.onRefreshShareTabFolder(place.selectedFolder, true));
    expect([names().length > 0, names().includes('wrong.jpg')]).toEqual([true, false]);
  });

  test('takes back what its box refuses', async () => {
    const { app, names, idOf, toasts } = await startShareTab();
    await app.press('Open Street party');
    const [before, itemId] = [names(), idOf('Party 1.jpg')];
    const { onRenameSharedItem, onDeleteSharedItem } = app.actions.sharedWithMe;
    const row = () => app.state.sharedWithMe.folders[idOf('Street party')]?.get(itemId);

    await app.controls.addFault({ match: itemId, status: 403, delayMs: 1000 });
    await app.dispatch(onRenameSharedItem({ itemId, newName: 'Cake.jpg' }), onDeleteSharedItem(itemId));
    expect(row()).toMatchObject({ name: 'Cake.jpg', trashed: true });
    await app.advance(1100);
    expect([names(), row()]).toMatchObject([before, { trashed: false }]);
    expect(new Set(toasts())).toEqual(new Set([t('rename-file-error'), t('delete-single-error')]));
  });

  test.each([
    ['New photo.jpg', 0],
    ['Games', 1],
    ['Next year', 2],
  ])('loses no photo with %s before it is on the phone', async (doomed, levelsUp) => {
    const { app, names, idOf, onNext } = await startShareTab();
    await app.controls.addItem({ ...onNext, folder: 'Street party/Next year', kind: 'folder', name: 'Games' });
    await app.controls.addItem({ ...onNext, folder: 'Street party/Next year/Games', kind: 'photo' });
    for (const folder of ['Street party', 'Next year', 'Games']) await app.press(`Open ${folder}`);
    const item = app.state.sharedWithMe.sharedFilesInfo[idOf('New photo.jpg')] as FileRecord;
    await app.controls.addFault({ match: '/content', delayMs: 3000, times: 1 });
    await app.dispatch(app.actions.detailView.onSaveToCameraRoll(item));
    for (let level = 0; level < levelsUp; level++) await app.press(t('link-to-parent-folder-a11y'));
    await app.dispatch(app.actions.sharedWithMe.onDeleteSharedItem(idOf(doomed)));
    await app.advance(4000);
    expect([names().includes(doomed), app.phone.downloads.length]).toEqual([false, 1]);
  });

  test('has the last of two names, and what its box has done counts as done when the answer is lost', async () => {
    const { app, names, idOf, toasts } = await startShareTab();
    await app.press('Open Street party');
    const { onRenameSharedItem, onDeleteSharedItem, onCreateSharedFolder } = app.actions.sharedWithMe;
    const [folder, cake, games] = [idOf('Street party'), idOf('Party 1.jpg'), idOf('Party 2.jpg')];
    await app.controls.addFault({ match: `${cake}/patch`, delayMs: 3000, times: 1 });
    await app.dispatch(onRenameSharedItem({ itemId: cake, newName: 'Cakes.jpg' }));
    await app.dispatch(onRenameSharedItem({ itemId: cake, newName: 'Cake.jpg' }));
    await app.advance(4000);
    expect(names()).toContain('Cake.jpg');

    for (const match of [`${cake}/patch`, `/files/${games}`, 'resolveNameConflict'])
      await app.controls.addFault({ match, isCut: true, times: 1 });
    await app.dispatch(onRenameSharedItem({ itemId: cake, newName: 'Pie.jpg' }), onDeleteSharedItem(games));
    await app.dispatch(onCreateSharedFolder(folder, 'Songs', FOLDER_MIME_TYPE));
    await app.advance(500);
    expect(app.state.sharedWithMe.history.at(-1)).toBe(idOf('Songs'));
    await app.press(t('link-to-parent-folder-a11y'));
    expect(names()).toEqual(expect.arrayContaining(['Pie.jpg', 'Songs']));
    expect(names()).not.toContain('Party 2.jpg');
    expect(toasts()).not.toEqual(expect.arrayContaining([t('rename-file-error')]));
  });

  test('shows what its box holds after a change that was made while it was read', async () => {
    const { app, names, idOf, next } = await startShareTab();
    await app.press('Open Street party');
    const { onRenameSharedItem, onDeleteSharedItem, onRefreshShareTabFolder } = app.actions.sharedWithMe;
    const [folder, itemId, games] = [idOf('Street party'), idOf('Party 1.jpg'), idOf('Party 2.jpg')];
    const { tree } = next.content;
    for (const change of [onRenameSharedItem({ itemId, newName: 'Cake.jpg' }), onDeleteSharedItem(games)]) {
      await app.controls.addFault({ match: '/filesSearch/parents', trickleMs: 4000, times: 1 });
      await app.dispatch(onRefreshShareTabFolder(folder));
      await app.dispatch(change);
      await app.advance(9000);
      expect(names().sort()).toEqual(
        tree
          .children(tree.find(folder) as Item)
          .map(({ name }) => name)
          .sort(),
      );
    }
  });

  test('has a page that is on its way when it gets another order in that order', async () => {
    const { app, names, idOf, next } = await startShareTab({ screens: false });
    await app.dispatch(app.actions.sharedWithMe.onRefreshShareTabFolder(ROOT));
    const parentID = idOf('Allotment');
    for (let at = 100; at < 300; at++) next.content.create({ name: `Bed ${at}`, parentID, ownerId: next.owner.id });
    await app.dispatch(app.actions.sharedWithMe.onOpenFolder(parentID));
    await app.controls.addFault({ match: 'pageToken=', delayMs: 1000 });
    await app.dispatch(app.actions.sharedWithMe.onScrollThresholdReachedShareTab(parentID));
    await app.dispatch(app.actions.multiSort.onOrderByChanged('name', 'file-explorer'));
    await app.advance(2000);
    expect(names()).toEqual(Array.from({ length: 100 }, (_, at) => `Bed ${299 - at}`));
  });

  test('takes presses again soon after a return to the app, however much of it is loaded', async () => {
    const { app, names, dimmed, idOf, next } = await startShareTab();
    const parentID = idOf('Allotment');
    for (let at = 0; at < 300; at++) next.content.create({ name: `Bed ${at}`, parentID, ownerId: next.owner.id });
    await app.press('Open Allotment');
    const loadMore = app.actions.sharedWithMe.onScrollThresholdReachedShareTab(parentID);
    for (let pages = 1; pages < 7; pages++) await app.dispatch(loadMore);
    const loaded = names().length;
    expect(loaded).toBeGreaterThan(300);

    await app.controls.addFault({ match: '/filesSearch/parents', delayMs: 1000 });
    await app.settle(() => app.phone.appState.set('background'));
    await app.settle(() => app.phone.appState.set('active'));
    expect(dimmed()).not.toEqual([]);
    await app.advance(2500);
    expect([names().length, dimmed()]).toEqual([loaded, []]);
  });

  test('that may only be viewed offers no change', async () => {
    const { app, menuOf } = await startShareTab();
    await app.press('Open Allotment');
    expect(addButton()).toBeNull();
    expect(await menuOf('Watering plan.pdf')).toEqual(['People with access', t('file-info.title')]);
  });

  test('goes by the highest right, also after another order has listed its parent again', async () => {
    const { app, onNext } = await startShareTab();
    await app.controls.shareItem({ ...onNext, item: 'Street party/Next year', receiver: owner.id, right: CAN_VIEW });
    await app.press('Open Street party');
    await app.press('Open Next year');
    await app.controls.addFault({ match: '/filesSearch/parents', delayMs: 500 });
    await app.dispatch(app.actions.multiSort.onOrderByChanged('size', 'file-explorer'));
    await app.advance(1000);
    expect(addButton()).toBeTruthy();
  });

  test('is checked before every page, and leads back to the top once it is taken away', async () => {
    const { app, names, idOf, revoke, next } = await startShareTab();
    const parentID = idOf('Allotment');
    for (let at = 0; at < 110; at++) next.content.create({ name: `Bed ${at}`, parentID, ownerId: next.owner.id });
    const scroll = () => app.dispatch(app.actions.sharedWithMe.onScrollThresholdReachedShareTab(parentID));
    await app.press('Open Allotment');
    await scroll();
    expect(names()).toHaveLength(100);

    await revoke('Allotment');
    await scroll();
    expect(names()).toEqual(SHARED.filter((name) => name !== 'Allotment'));
    expect(goneDialog()).toBeTruthy();
    await app.press(/^ok$/i);
    expect(goneDialog()).toBeNull();
  });

  test('is listed by itself, and so are its further files, once its box is back', async () => {
    const { app, names, idOf, next } = await startShareTab();
    const parentID = idOf('Allotment');
    for (let at = 0; at < 60; at++) next.content.create({ name: `Bed ${at}`, parentID, ownerId: next.owner.id });
    const outage = async (ask: () => Promise<unknown>) => {
      await app.controls.addFault({ match: next.id, status: 503 });
      await ask();
      await app.advance(1000);
      const loaded = names().length;
      await app.controls.clearFaults();
      await app.advance(130_000);
      expect(names().length).toBeGreaterThan(loaded);
      return names().length;
    };
    expect(await outage(() => app.press('Open Allotment'))).toBe(50);
    const loadMore = app.actions.sharedWithMe.onScrollThresholdReachedShareTab(parentID);
    expect(await outage(() => app.dispatch(loadMore))).toBeGreaterThan(60);
  });

  test.each([
    ['list', 'media-list.error-list-body', 'Open Allotment'],
    ['people', 'people-with-access-error-1', 'People with access'],
  ] as const)(
    'of a box that does not answer says so of its %s, and not only between two tries',
    async (_, text, wanted) => {
      const { app, next, menuOf, choose } = await startShareTab();
      await app.controls.addFault({ match: next.id, isSilent: true });
      if (wanted.startsWith('Open')) await app.press(wanted);
      else {
        await menuOf('Allotment');
        await choose(wanted);
      }
      await app.advance(70_000);
      for (let times = 0; times < 5; times++) {
        expect(screen.getByText(t(text))).toBeTruthy();
        await app.advance(20_000);
      }
    },
  );

  test('that somebody in the family deletes leads back to the top, and does not seem to be empty', async () => {
    const { app, names } = await startShareTab({
      person: partner,
      async before({ box: { controls } }) {
        await controls.addItem({ folder: 'Recipes', kind: 'folder', name: 'Tried' });
        await controls.shareItem({ item: 'Recipes', receiver: partner.id, right: CAN_VIEW });
      },
    });
    for (const folder of ['Recipes', 'Tried']) await app.press(`Open ${folder}`);
    await app.controls.deleteItem({ item: 'Recipes/Tried' });
    await app.advance(31_000);
    expect(names()).toContain('Recipes');
    expect(goneDialog()).toBeTruthy();
  });

  test('that is taken away under the viewer says so', async () => {
    const { app, idOf, revoke, next } = await startShareTab();
    const parentID = idOf('Allotment');
    const { id: _, ...photo } = [...next.content.tree.all()].find(({ name }) => name.endsWith('.jpg')) as Item;
    for (let at = 0; at < 60; at++) next.content.create({ ...photo, parentID, name: `Bed ${at}.jpg` });
    await app.press('Open Allotment');
    const last = [...(app.state.sharedWithMe.folders[parentID]?.keys() ?? [])].at(-1) ?? '';
    await revoke('Allotment');
    await app.dispatch(app.actions.detailView.onItemSelectedById(last));
    await app.advance(2000);
    expect([app.nav.getCurrentScene(), !!goneDialog()]).toEqual(['shareTab', true]);
  });

  test('that is found gone only after it was left does not close the one that is open', async () => {
    const { app, idOf, revoke } = await startShareTab();
    const party = idOf('Street party');
    await app.controls.addFault({ match: idOf('Allotment'), delayMs: 5000, times: 1 });
    await revoke('Allotment');
    await app.press('Open Allotment');
    await app.advance(500);
    await app.press(t('link-to-parent-folder-a11y'));
    await app.press('Open Street party');
    await app.advance(6000);
    expect([app.state.sharedWithMe.history.at(-1), goneDialog()]).toEqual([party, null]);
  });

  test('is not taken for gone when a sign-out cuts its check short', async () => {
    const { app, idOf } = await startShareTab();
    await app.controls.addFault({ match: idOf('Allotment'), delayMs: 60_000 });
    await app.press('Open Allotment');
    await app.dispatch(app.actions.session.onLogout());
    await app.advance(5000);
    expect(app.told.map(({ type }) => type)).not.toContain(SWM.NO_FOLDER_NO_PERMISSION);
  });

  test('whose box is unknown takes no new folder, and says so', async () => {
    const { app, toasts } = await startShareTab();
    await app.dispatch(app.actions.sharedWithMe.onCreateSharedFolder('unknown', 'Games', FOLDER_MIME_TYPE));
    expect(toasts()).toEqual([t('create-folder-error')]);
  });
});
