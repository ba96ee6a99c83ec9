import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startShareTab } from '@/app/testing/starts/startShareTab';
import { CAN_VIEW, FOLDER_MIME_TYPE, SBM_ROOT } from '@/config/constants';
import { t } from '@/i18n/t';
import { action } from '@/store/actions/action';
import { CHANGES } from '@/store/types/content/changes';
import { neighbour } from '../../../../simulator/family';
import type { Item } from '../../../../simulator/library/items';
import { menus } from './menus';

const FACTS = {
  ...{ isUlo: false, hasFileInfo: true, hasAlbums: true, hasPrivateSharing: true, isSearch: false, isOnUsb: false },
  ...{
    isWritable: true,
    isReadOnly: false,
    isMedia: false,
    isFolder: false,
    hasLink: false,
    isSavable: true,
    count: 1,
  },
};

test.each([
  [{ isMedia: true }, 'addToAlbum deleteSelected sharePhotoVideo more'],
  [{ isMedia: true, isReadOnly: true }, 'addToAlbum saveToCamera openIn'],
  [{ isMedia: true, hasAlbums: false }, 'deleteSelected renameSelected sharePhotoVideo more'],
  [{ isMedia: true, hasAlbums: false, isReadOnly: true, isSavable: false }, 'openIn'],
  [{ isMedia: true, isReadOnly: true, count: 2 }, 'addToAlbum'],
  [{ isFolder: true }, 'shareGeneric deleteSelected renameSelected'],
  [{ isReadOnly: true, count: 2 }, ''],
  [{ isMedia: true, count: 2 }, 'shareGeneric deleteSelected'],
  [{ isReadOnly: true }, 'openIn'],
  [{}, 'shareGeneric deleteSelected renameSelected more'],
])('the footer for %o is "%s"', (facts, buttons) => {
  expect(menus.footerButtons({ ...FACTS, ...facts }).join(' ')).toBe(buttons);
});

test.each([
  [{ isMedia: true, hasLink: true }, 'info select addToAlbum shareMenu deleteLink openIn save rename delete'],
  [{ isFolder: true, hasPrivateSharing: false, isSavable: false }, 'info select sendLink rename delete'],
  [{ isWritable: false, hasLink: true, hasPeople: true, isSavable: false }, 'info select openIn people'],
])('the sheet for %o is "%s"', (facts, entries) => {
  expect(menus.itemSheet({ ...FACTS, ...facts }).join(' ')).toBe(entries);
});

async function startByMe() {
  const started = await startShareTab({ edition: 'pvo' });
  const { app, choose } = started;
  const { content } = app.box.world.box;
  const parentID = content.fileSystems[0]?.root.id ?? '';
  const switchTo = async (list: string) => {
    await app.press(/^Shared (with|by) me$/);
    await choose(list);
  };
  await switchTo('Shared by me');
  return {
    ...started,
    switchTo,
    top: () =>
      app.state.folders
        .get(SBM_ROOT)
        ?.map((id) => app.state.files.get(id)?.name)
        .toArray(),
    pull: () => app.dispatch(app.actions.sharedByMe.onRefreshSMBRoot(true)),
    async shareFolders(...folders: string[]) {
      const ids = folders.map((name) => content.create({ name, parentID, ownerId: app.box.world.box.owner.id }).id);
      for (const item of ids) await app.box.controls.shareItem({ item, receiver: neighbour.id, right: CAN_VIEW });
      return ids;
    },
  };
}

test('is listed at the sign-in, page by page, and again after a failure', async () => {
  const { app, top, pull, shareFolders } = await startByMe();
  expect(top()).toEqual(expect.arrayContaining(['Music', 'Recipes']));
  const held = top()?.length ?? 0;
  await shareFolders(...Array.from({ length: 25 }, (_, at) => `Folder ${at}`));
  const onEnd = app.actions.sharedByMe.onScrollThresholdReachedSBMRoot();

  await app.controls.addFault({ match: 'grantingEntity', status: 400, times: 1 });
  await pull();
  const asked = app.box.requests('grantingEntity').length;
  await app.press(t('zeph.retry'));
  await app.dispatch(onEnd, onEnd);
  await app.dispatch(onEnd);
  expect([top()?.length, app.box.requests('grantingEntity').length - asked]).toEqual([held + 25, 2]);
});

test('keeps what is on show when a page fails, and what was loaded when it is read again', async () => {
  const { app, top, pull, shareFolders } = await startByMe();
  await shareFolders(...Array.from({ length: 45 }, (_, at) => `Folder ${at}`));
  await pull();
  const { onScrollThresholdReachedSBMRoot: onEnd } = app.actions.sharedByMe;
  await app.controls.addFault({ match: 'pageToken=', status: 500, times: 1 });
  await app.dispatch(onEnd());
  const names = top() ?? [];
  expect(screen.getByRole('button', { name: `Open ${names[0]}` })).toBeTruthy();
  await app.press(t('zeph.retry'));
  await app.dispatch(onEnd());
  const all = top()?.length ?? 0;
  expect(all).toBeGreaterThan(45);
  await pull();
  expect(top()).toHaveLength(all);
});

test('keeps its top through another order, and each list keeps its path through a switch', async () => {
  const { app, top } = await startByMe();
  const before = top();
  await app.press('Open Recipes');
  await app.dispatch(app.actions.multiSort.onOrderByChanged('size', 'file-explorer'));
  await app.dispatch(app.actions.shareTab.onSetSWM());
  await app.press('Open Allotment');
  await app.dispatch(app.actions.shareTab.onSetSBM());
  expect(screen.getByRole('heading', { name: 'Recipes' })).toBeTruthy();
  await app.press(t('link-to-parent-folder-a11y'));
  expect([top(), app.state.sharedWithMe.history.length]).toEqual([before, 2]);
});

test.each([
  [['Rename'], 'input-for-rename', 'Recipes'],
  [['Share folder', t('invite-to-collaborate')], 'input-share-with-emails', ''],
])(
  '%s is for the folder that is chosen, though a notification has led here from the same page of another',
  async (entries, field, value) => {
    const { app, switchTo, menuOf, choose } = await startByMe();
    const fields = () => screen.getAllByTestId<HTMLInputElement>(field);
    async function begin(folder: string) {
      await menuOf(folder);
      for (const entry of entries) await choose(entry);
    }
    await app.settle(() => app.nav.jump('activity'));
    await app.press('Open Family');
    await begin('Music');
    await app.settle(() => fireEvent.change(fields()[0] as Element, { target: { value: 'bo@example.com' } }));
    await app.dispatch(app.actions.onesignal.onShareNotification());
    await switchTo('Shared by me');
    await begin('Recipes');
    expect(fields().map((input) => input.value)).toEqual([value]);
    await app.settle(app.nav.pop);
    expect(app.nav.getCurrentScene()).toBe('shareTab');
  },
);

test('deletes the links of all that is selected, and an item itself', async () => {
  const { app, top, pull, shareFolders, menuOf, choose } = await startByMe();
  const [, ...linked] = await shareFolders('A', 'B', 'C');
  for (const id of linked) await app.dispatch(app.actions.ui.onGetLinkPressed(id));
  await app.advance(2000);
  await pull();
  const links = () =>
    linked
      .flatMap((id) => app.box.world.box.content.rights.on(id))
      .filter(({ entity }) => entity.type === 'cloudShare');
  expect(links()).toHaveLength(2);

  await menuOf('A');
  await choose(t('select'));
  for (const name of ['B', 'C']) await app.press(`Open ${name}`);
  await app.press(t('share'));
  await choose('Delete shared link');
  await app.press(/^delete link$/i);
  expect([links(), app.state.sharedByMe.selected, app.state.ui.selectModeVisible]).toEqual([[], [], false]);

  await menuOf('A');
  await choose('Delete');
  expect(screen.getByText('Delete shared item?')).toBeTruthy();
  await app.press(/^delete$/i);
  expect(top()).not.toContain('A');
});

test('the list on show is listed anew on a return to the app, and under a thin bar when that is to be silent', async () => {
  const { app, top, shareFolders, switchTo, names, revoke } = await startByMe();
  const comeBack = async () => {
    for (const state of ['background', 'active'] as const) await app.settle(() => app.phone.appState.set(state));
  };
  await shareFolders('New');
  await comeBack();
  expect(top()).toContain('New');

  await switchTo('Shared with me');
  await revoke('Allotment');
  await app.controls.addFault({ match: '/deviceparents', delayMs: 500 });
  await app.dispatch(app.actions.shareTab.onSetAllowRefresh('sharedWithMeTab'));
  expect(screen.queryByTestId('progress-bar')).toBeTruthy();
  await app.advance(600);
  expect([names().includes('Allotment'), screen.queryByTestId('progress-bar')]).toEqual([false, null]);
});

test('keeps an item that the change feed tells of, for as long as it is shared', async () => {
  const { app, top, pull, shareFolders } = await startByMe();
  const [id = ''] = await shareFolders('Plans');
  await pull();
  const moved = { ...app.state.files.get(id), id, parentID: 'elsewhere' };
  const tell = (privatelyShared: boolean) =>
    app.dispatch(action(CHANGES.FILES_UPDATED, [{ fileID: id, file: { ...moved, privatelyShared } }]));

  await tell(true);
  expect(top()).toContain('Plans');
  moved.parentID = 'further on';
  await tell(false);
  expect(top()).not.toContain('Plans');
});

test('a folder that cannot be listed says so, and a photo in it is described on the own box', async () => {
  const { app, pull } = await startByMe();
  const { content } = app.box.world.box;
  const photo = [...content.tree.all()].find(({ name }) => name.endsWith('.jpg'));
  await app.controls.shareItem({ item: photo?.id ?? '', receiver: neighbour.id, right: CAN_VIEW });
  await pull();

  await app.controls.addFault({ match: '/filesSearch/parents', status: 400, times: 1 });
  await app.press('Open Music');
  await app.press(t('zeph.retry'));
  screen.getByRole('button', { name: 'Open Lullaby.wav' });
  await app.press(t('link-to-parent-folder-a11y'));
  await app.advance(1000);

  await app.press(`Open ${photo?.name}`);
  await app.advance(1000);
  await app.settle(() => screen.getByText(t('description-add-title')).click());
  await app.settle(() =>
    fireEvent.change(screen.getByTestId('input-for-item-description'), { target: { value: 'June' } }),
  );
  await app.press('Done');
  expect(content.tree.find(photo?.id)?.description).toBe('June');
});

test('the back button ends a selection before it leaves the folder', async () => {
  const { app, menuOf, choose } = await startByMe();
  await app.press('Open Music');
  await menuOf('Lullaby.wav');
  await choose(t('select'));
  expect(app.state.sharedByMe.selected).toHaveLength(1);
  await app.pressBack();
  const { ui, sharedByMe } = app.state;
  expect([ui.selectModeVisible, sharedByMe.selected, sharedByMe.history.length]).toEqual([false, [], 2]);
});

test('a tap opens the photo that was tapped, though a track above it has a cover', async () => {
  const { app } = await startByMe();
  const { content } = app.box.world.box;
  const all = [...content.tree.all()];
  const parentID = all.find(({ name }) => name === 'Music')?.id ?? '';
  const { id: _, ...photo } = all.find(({ name }) => name.endsWith('.jpg')) as Item;
  for (const name of ['Zebra.jpg', 'Zoo.jpg']) content.create({ ...photo, parentID, name });
  await app.press('Open Music');
  await app.press('Open Zebra.jpg');
  const { getSelectedFile } = await import('@/features/viewer/state/currentFiles');
  expect(app.select(getSelectedFile).name).toBe('Zebra.jpg');
});

test('an item leaves it with the last who had access, though its folder is open in the files', async () => {
  const { app, top, pull, shareFolders } = await startByMe();
  const [id = ''] = await shareFolders('Plans');
  await pull();
  await app.dispatch(app.actions.files.onRefreshRequested(app.state.files.get(id)?.parentID ?? ''));
  await app.controls.shareItem({ item: id, receiver: neighbour.id });
  await app.advance(60_000);
  expect(top()).not.toContain('Plans');
});

test('an item stays when a change of it says nothing of who has access', async () => {
  const { app, top, pull, shareFolders } = await startByMe();
  const [id = ''] = await shareFolders('Plans');
  await pull();
  const { parentID, mimeType = '' } = app.state.files.get(id) ?? {};
  await app.dispatch(
    action(CHANGES.FILES_UPDATED, [{ fileID: id, file: { id, parentID, mimeType, name: 'Travels' } }]),
  );
  expect(top()).toContain('Travels');
});

test('what is shared in the files is there when the list is opened next, and goes with the last who had access', async () => {
  const { app, menuOf, choose } = await startByMe();
  const { nav, controls, actions } = app;
  const open = () => screen.queryByRole('button', { name: 'Open Documents' });
  const item = await controls.findItem({ item: 'Documents' });
  await app.settle(() => nav.navToScene('activity'));
  await app.dispatch(actions.privateShare.onSetPrivateShareIDs(item));
  await app.dispatch(actions.privateShare.onPrivateShareAddEmails('guest@example.com'));
  await app.settle(() => nav.navToScene('shareTab'));
  await app.advance(1000);
  expect(open()).toBeTruthy();

  await menuOf('Documents');
  await choose(t('people-with-access'));
  const guest = within(screen.getByTestId('person-guest@example.com'));
  await app.settle(() => fireEvent.click(guest.getByRole('button')));
  await app.press(/^remove$/i);
  await app.press(t('close'));
  await app.advance(1000);
  expect(open()).toBeNull();
});

test('an item that the box does not delete comes back, and a toast tells why', async () => {
  const { app, top, menuOf, choose, pull, shareFolders, toasts } = await startByMe();
  await shareFolders('Plans');
  await pull();
  await app.controls.addFault({ match: '/batch', status: 409 });
  await menuOf('Plans');
  await choose(t('delete'));
  await app.press(/^delete$/i);
  await app.advance(1000);
  expect([top()?.includes('Plans'), toasts()]).toEqual([true, [t('delete-single-error')]]);
});

test('what could not be listed without a network is there once it is back', async () => {
  const { app, shareFolders, pull, top } = await startByMe();
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  await shareFolders('Travels');
  await pull();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  expect([top()?.includes('Travels'), screen.queryByText(t('zeph.retry'))]).toEqual([true, null]);
});

test('a new folder stands above the files as soon as it is made', async () => {
  const { app } = await startByMe();
  await app.press('Open Recipes');
  await app.dispatch(
    app.actions.files.onCreateFolder(await app.controls.findItem({ item: 'Recipes' }), 'Soups', FOLDER_MIME_TYPE),
  );
  await app.advance(1000);
  const rows = screen.getAllByRole('button', { name: /^Open / }).map((row) => row.getAttribute('aria-label'));
  expect(rows).toEqual(['Open Soups', 'Open Cinnamon buns.pdf', 'Open Shopping list.csv']);
});

test('a folder that somebody deletes closes', async () => {
  const { app } = await startByMe();
  const { content } = app.box.world.box;
  await app.press('Open Music');
  content.remove([...content.tree.all()].find(({ name }) => name === 'Music') as Item);
  await app.advance(60_000);
  expect(app.state.sharedByMe.history).toEqual([SBM_ROOT]);
  expect(screen.queryByText(t('shared-by-me-list-empty'))).toBeNull();
});
