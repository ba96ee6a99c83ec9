import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { reduce } from '@/app/testing/reduce';
import type { Setting } from '@/app/testing/startApp';
import { giveSize } from '@/app/testing/startScreens';
import { startShareTab } from '@/app/testing/starts/startShareTab';
import { PRIVATE_SHARE_ROOT as ROOT } from '@/config/constants';
import { t } from '@/i18n/t';
import { actions } from '@/store/actions';
import { onLoadedState } from '@/store/rootReducer';
import { sharedWithMe } from '@/store/state/content/shareTab';
import { FILES } from '@/store/types/content/files';
import { SHARED_ALBUM } from '@/store/types/content/shareTab';
import { neighbour, owner, partner } from '../../../../simulator/family';
import type { Group, Item } from '../../../../simulator/library/items';

const NAME = 'A weekend at the lake';

/** The neighbour's album holds more than one page. */
const withLongAlbum: Setting = {
  before({ box }) {
    const next = [...box.world.boxes.values()].find(({ owner: { id } }) => id === neighbour.id);
    const album = [...(next?.content.groups.values() ?? [])].find(({ name }) => name === NAME);
    const [photo] = next?.content.tree.timeline ?? [];
    for (let at = 0; at < 1200; at++) {
      if (next && album && photo) next.content.putIn(album, next.content.create({ ...photo, name: `Lake ${at}.jpg` }));
    }
  },
};

async function startAlbum(setting?: Setting) {
  const started = await startShareTab(setting);
  const { app, next, idOf } = started;
  const id = idOf(NAME);
  await app.press(`Open ${NAME}`);
  return {
    ...started,
    id,
    shown: () => app.state.sharedWithMe.album,
    items: () => app.state.sharedWithMe.albumItems.map((file) => file.id),
    onBox: () => next.content.groups.get(id),
    async pick(entry: string) {
      await app.press('Album options');
      await started.choose(entry);
    },
  };
}

test('a removal that does not name its album is told, and changes none', () => {
  const removed = { activity: SHARED_ALBUM.REMOVE_ITEMS, fileIds: ['a'] };
  const { ui, sharedWithMe: items } = reduce(undefined, actions.request.onSuccess(undefined, removed));
  expect([ui.notifications.first()?.message, items]).toEqual(['Item removed', sharedWithMe]);
});

test('is none once the page of an album of the selected box has closed', () => {
  const opened = reduce(undefined, actions.albums.onOpenAlbum('own'));
  expect(reduce(opened, actions.albums.onClearSelectedAlbumData()).sharedWithMe.album).toBeNull();
});

test('counts its photos again after a refusal that does not tell what it held', () => {
  const album = { id: 'a', name: NAME, mimeType: '', count: 2 };
  const removal = { activity: SHARED_ALBUM.REMOVE_ITEMS, album, fileIds: ['x'] };
  const open = reduce(undefined, onLoadedState({ sharedWithMe: { ...sharedWithMe, album } }));
  const told = [actions.request.onStart(removal), actions.request.onError(null, removal)];
  expect(told.reduce((state, each) => reduce(state, each), open).sharedWithMe.album?.count).toBe(2);
});

test('is renamed, and loses its cover to the next item, on its own box', async () => {
  const { app, shown, items, onBox, pick, names } = await startAlbum();
  expect([app.nav.getCurrentScene(), items().length]).toEqual(['sharedAlbumPage', 14]);

  await pick('Rename');
  await app.settle(() => fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Summer' } }));
  await app.press('Confirm');
  expect([onBox()?.name, names()[0]]).toEqual(['Summer', 'Summer']);

  const cover = shown()?.previewFile;
  await pick('Remove items');
  await app.press(cover?.name ?? '', 'checkbox');
  await app.press(t('remove-photo'));
  // Nothing of it stays on the person's own box.
  expect(screen.getByRole('alertdialog').textContent).toMatch(/^Remove 1 item\?remove/i);
  await app.settle(() =>
    fireEvent.click(within(screen.getByRole('alertdialog')).getByRole('button', { name: /^remove$/i })),
  );
  expect(items()).not.toContain(cover?.id);
  expect(shown()).toMatchObject({ count: 13, previewFile: { id: items()[0] } });
});

test('gets its new cover by a button that says so', async () => {
  const { app, shown, onBox, pick } = await startAlbum();
  const photo = app.state.sharedWithMe.albumItems.find(({ id }) => id !== shown()?.previewFile?.id);
  await pick('Set cover');
  expect(screen.getByTestId('album-page-edit').ariaDisabled).toBe('true');
  await app.press(photo?.name ?? '', 'checkbox');
  await app.press('SET COVER');
  expect(onBox()?.coverId).toBe(photo?.id);
});

test('a refused name is told and goes back, also when another has been given since', async () => {
  const { app, onBox, shown } = await startAlbum();
  const { sharedAlbum } = app.actions;
  await app.controls.addFault({ match: '/patch', status: 403, delayMs: 5000, times: 1 });
  await app.dispatch(sharedAlbum.onSharedAlbumSetTitle('Refused'));
  await app.dispatch(sharedAlbum.onSharedAlbumSetTitle('Taken'));
  await app.advance(4900);
  expect(app.toasts().at(-1)).not.toBe('Something went wrong');
  await app.advance(200);
  expect(app.toasts().at(-1)).toBe('Something went wrong');
  expect([onBox()?.name, shown()?.name]).toEqual(['Taken', 'Taken']);
});

test('of two refused names neither stays, though its box cannot be read', async () => {
  const { app, onBox, shown, names } = await startAlbum();
  await app.controls.addFault({ match: '/relay/', status: 503, delayMs: 1000 });
  for (const name of ['First', 'Second']) await app.dispatch(app.actions.sharedAlbum.onSharedAlbumSetTitle(name));
  await app.advance(60_000);
  expect([onBox()?.name, shown()?.name, names()[0]]).toEqual([NAME, NAME, NAME]);
});

test('descriptions show at once, and leave it when its box refuses, although it was read meanwhile', async () => {
  const { app, id, shown } = await startAlbum({ edition: 'ulo' });
  const { interactions, sharedAlbum, sharedWithMe } = app.actions;
  const item = () => app.state.sharedWithMe.albumItems[0];
  const describe = (text: string) =>
    app.dispatch(interactions.onSetSharedFileGroupDescription(id, text, shown() ?? undefined));
  await describe('At the lake');
  await app.controls.addFault({ match: '', method: 'PATCH', delayMs: 5000, status: 403 });
  await describe('In the hills');
  await app.dispatch(interactions.onSetSharedFileDescription(item()?.id ?? '', 'Ours', 'sharedAlbumPage', item()));
  expect([shown()?.description, item()?.description]).toEqual(['In the hills', 'Ours']);
  await app.dispatch(sharedAlbum.onSharedAlbumRefreshData(id));
  await app.dispatch(sharedWithMe.onGetAlbumItems(true));
  await app.advance(6000);
  expect([shown()?.description, item()?.description]).toEqual(['At the lake', '']);
});

test('has the second of two names, though the box is slow with the first', async () => {
  const { app, onBox, shown } = await startAlbum();
  const { sharedAlbum } = app.actions;
  await app.controls.addFault({ match: '/patch', delayMs: 5000, times: 1 });
  for (const name of ['First', 'Second']) await app.dispatch(sharedAlbum.onSharedAlbumSetTitle(name));
  await app.advance(10_000);
  expect([onBox()?.name, shown()?.name]).toEqual(['Second', 'Second']);
});

test('keeps the name that others have given it meanwhile when the person picks a cover', async () => {
  const { app, id, items, onBox, onNext, shown } = await startAlbum();
  await app.controls.changeAlbum({ box: onNext.box, album: id, name: 'Summer' });
  await app.dispatch(app.actions.sharedAlbum.onSharedAlbumSetCover(items()[3] ?? ''));
  expect([onBox()?.name, onBox()?.coverId, shown()?.name]).toEqual(['Summer', items()[3], 'Summer']);
});

test('keeps its photos when a further page fails, and skips none after a removal', async () => {
  const { app, next, idOf } = await startShareTab({ ...withLongAlbum, screens: false });
  const { sharedWithMe, sharedAlbum } = app.actions;
  const items = () => app.state.sharedWithMe.albumItems.map((file) => file.id);
  await app.dispatch(sharedWithMe.onRefreshShareTabFolder(ROOT));
  const id = idOf(NAME);
  await app.dispatch(sharedWithMe.onOpenAlbum(id));
  await app.controls.addFault({ match: 'pageToken=', status: 500, times: 1 });
  await app.dispatch(sharedWithMe.onGetAlbumItems());
  expect(items()).toHaveLength(1000);
  await app.dispatch(sharedAlbum.onSharedAlbumRemoveItems(items().slice(0, 3)));
  await app.dispatch(sharedWithMe.onGetAlbumItems());
  expect([items().length, new Set(items()).size]).toEqual([1211, next.content.groups.get(id)?.files.size]);
});

test.each([
  ['taken', undefined],
  ['refused', 403],
])('lacks a photo whose removal is on its way, though it is read meanwhile, until that is %s', async (_, status) => {
  const { app, items } = await startAlbum();
  const before = items();
  const [gone = '', ...others] = before;
  await app.controls.addFault({ match: '/batch', method: 'POST', delayMs: 3000, status, times: 1 });
  await app.dispatch(app.actions.sharedAlbum.onSharedAlbumRemoveItems([gone]));
  await app.dispatch(app.actions.sharedWithMe.onGetAlbumItems(true));
  await app.advance(1000);
  expect(items()).toEqual(others);
  await app.advance(3000);
  expect(items()).toEqual(status ? before : others);
});

test('offers to try again when what is left after a removal does not come, and asks its box no further by itself', async () => {
  const { app, items } = await startAlbum(withLongAlbum);
  await app.controls.addFault({ match: 'filesSearch/fileGroup', status: 500, delayMs: 100 });
  await app.dispatch(app.actions.sharedAlbum.onSharedAlbumRemoveItems(items()));
  await app.advance(10_000);
  expect(app.box.requests('filesSearch/fileGroup').length).toBeLessThan(5);

  await app.controls.clearFaults();
  await app.press('Try again');
  expect(items()).toHaveLength(214);
});

test('stays when all that is on show leaves it, while others have added more', async () => {
  const { app, next, items, onBox, pick } = await startAlbum();
  await app.dispatch(app.actions.sharedAlbum.onSharedAlbumRemoveItems(items().slice(1)));
  const album = onBox();
  for (const photo of next.content.tree.timeline.slice(0, 5)) if (album) next.content.putIn(album, photo);
  await app.controls.addFault({ match: 'filesSearch/fileGroup', status: 403, times: 1 });
  await app.dispatch(app.actions.sharedWithMe.onGetAlbumItems(true));
  await app.dispatch(app.actions.sharedAlbum.onSharedAlbumRefreshData(album?.id ?? ''));
  expect(items()).toHaveLength(1);

  await pick('Remove items');
  await app.press(app.state.sharedWithMe.albumItems[0]?.name ?? '', 'checkbox');
  await app.press(t('remove-photo'));
  await app.settle(() =>
    fireEvent.click(within(screen.getByRole('alertdialog')).getByRole('button', { name: /^remove$/i })),
  );
  await app.advance(1000);
  expect(onBox()?.files.size).toBeGreaterThan(0);
});

test.each([
  ['stays when others add to it before all that is on show leaves it', true],
  ['goes with its last photo, though its box is still at work on the others', false],
])('%s', async (_, isFilled) => {
  const { app, next, items, onBox, pick } = await startAlbum();
  const album = onBox();
  if (!isFilled) await app.controls.addFault({ match: '/batch', delayMs: 6000, times: 1 });
  await app.dispatch(app.actions.sharedAlbum.onSharedAlbumRemoveItems(items().slice(1)));
  if (isFilled) for (const photo of next.content.tree.timeline.slice(0, 5)) if (album) next.content.putIn(album, photo);
  await pick('Remove items');
  await app.press(app.state.sharedWithMe.albumItems[0]?.name ?? '', 'checkbox');
  await app.press(t('remove-photo'));
  expect(screen.getByRole('alertdialog').textContent).toContain(t('remove-album-description-shared'));
  await app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal')));
  await app.advance(10_000);
  expect(!!onBox()).toBe(isFilled);
});

test('keeps its place, and what is selected in it, through a moment without a network', async () => {
  giveSize();
  const { app, pick } = await startAlbum(withLongAlbum);
  const grid = () => screen.queryByTestId('album-grid');
  await pick('Remove items');
  await app.press(app.state.sharedWithMe.albumItems[0]?.name ?? '', 'checkbox');
  await app.settle(() => {
    const list = screen.getByTestId('album-grid');
    list.scrollTop = 5000;
    fireEvent.scroll(list);
  });
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(2000);
  expect(grid()).toBeNull();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  expect(grid()?.scrollTop).toBeGreaterThan(4000);
  await app.press(t('remove-photo'));
  expect(screen.getByRole('alertdialog').textContent).toContain('Remove 1 item?');
});

test('takes back what the box refuses, also of two removals', async () => {
  const { app, id, shown, items, names, toasts } = await startAlbum();
  const [before, album] = [items(), shown() ?? {}];
  const [first = '', second = ''] = before;
  const { sharedAlbum } = app.actions;

  await app.controls.addFault({ match: `${id}/patch`, status: 403, delayMs: 500 });
  await app.dispatch(sharedAlbum.onSharedAlbumSetTitle('Summer'));
  expect(shown()?.name).toBe('Summer');
  await app.advance(600);
  expect([shown()?.name, toasts()]).toEqual([NAME, [t('something-went-wrong')]]);

  await app.controls.addFault({ match: '/sdk/v1/batch', status: 403, delayMs: 500, times: 1 });
  await app.dispatch(sharedAlbum.onSharedAlbumRemoveItems([first]), sharedAlbum.onSharedAlbumRemoveItems([second]));
  expect(items()).toEqual(before.slice(2));
  await app.advance(600);
  expect([items(), shown()?.count]).toEqual([before.filter((each) => each !== second), 13]);
  expect(toasts()).toContain(t('delete-from-album-fail'));

  await app.controls.addFault({ match: `/fileGroups/${id}`, status: 403, times: 1 });
  const reads = app.box.requests('/sdk/v1/batch').length;
  await app.dispatch(sharedAlbum.onSharedAlbumDelete(album));
  expect([names().at(-1), app.box.requests('/sdk/v1/batch').length]).toEqual([NAME, reads + 1]);
});

test('shows every photo that its box holds after a removal, though it was read meanwhile or cannot be', async () => {
  const { app, items, onBox, shown } = await startAlbum();
  const before = items();
  const remove = (...ids: string[]) => app.dispatch(app.actions.sharedAlbum.onSharedAlbumRemoveItems(ids));
  await app.controls.addFault({ match: 'filesSearch', trickleMs: 4000, times: 1 });
  await app.dispatch(app.actions.sharedWithMe.onGetAlbumItems(true));
  await remove(...before.slice(0, 1));
  await app.advance(8000);
  expect([items(), onBox()?.files.size]).toEqual([before.slice(1), 13]);

  await app.controls.addFault({ match: '/relay/sdk/', status: 503 });
  await remove(...before.slice(2, 4));
  await app.advance(60_000);
  expect([items(), shown()?.count]).toEqual([before.slice(1), 13]);
});

test('stays away after its deletion, though the list is read before its box has done it', async () => {
  const { app, id, shown, names } = await startAlbum();
  await app.controls.addFault({ match: `/fileGroups/${id}`, method: 'DELETE', delayMs: 30_000, times: 1 });
  await app.dispatch(app.actions.sharedAlbum.onSharedAlbumDelete(shown() ?? {}));
  for (const wait of [10_000, 25_000]) {
    await app.dispatch(app.actions.sharedWithMe.onRefreshShareTabFolder(ROOT, true));
    await app.advance(wait);
    expect(names()).not.toContain(NAME);
  }
});

test('a late refusal leaves the album alone that is open by then', async () => {
  const { app, id, shown, idOf } = await startAlbum({
    before: ({ box }) => box.controls.seedShares({ receiver: owner.id, shares: 2 }),
  });
  await app.controls.addFault({ match: `${id}/patch`, status: 403, delayMs: 2000 });
  await app.dispatch(app.actions.sharedAlbum.onSharedAlbumSetTitle('Summer'));
  await app.dispatch(app.actions.sharedWithMe.onOpenAlbum(idOf('Share 2')));
  await app.advance(2500);
  expect([shown()?.name, idOf(NAME)]).toEqual(['Share 2', id]);
});

test('spins only when it is pulled down, and not when the app reads it again by itself', async () => {
  const { app, id } = await startAlbum();
  const grid = screen.getByTestId('album-grid');
  const isSpinning = () => !!within(grid).queryByRole('progressbar');
  await app.controls.addFault({ match: id, delayMs: 1000 });
  const uploads = [{ id: 'a', fileId: 'a.jpg', fileGroupId: id, folderId: 'root', isShared: true }];
  await app.dispatch(app.actions.request.onSuccess(uploads, { activity: FILES.FILES_UPLOADED }));
  expect(isSpinning()).toBe(false);
  await app.advance(10_000);

  const fingerAt = (pageY: number) => ({ touches: [{ pageY }], changedTouches: [{ pageY }] });
  await app.settle(() => fireEvent.touchStart(grid, fingerAt(0)));
  await app.settle(() => fireEvent.touchMove(grid, fingerAt(200)));
  await app.settle(() => fireEvent.touchEnd(grid, fingerAt(200)));
  expect(isSpinning()).toBe(true);
  await app.advance(10_000);
  expect(isSpinning()).toBe(false);
});

test('shows what has been added to it while one of its photos was on show', async () => {
  const { app, next, onNext, id, items, onBox } = await startAlbum();
  await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
  const photo = await app.controls.addItem({ ...onNext, kind: 'photo' });
  next.content.putIn(onBox() as Group, next.content.tree.find(photo.id) as Item);
  const uploads = [{ id: photo.id, fileId: photo.name, fileGroupId: id, folderId: 'root', isShared: true }];
  await app.dispatch(app.actions.request.onSuccess(uploads, { activity: FILES.FILES_UPLOADED }));
  await app.advance(10_000);
  expect(items()).toHaveLength(14);
  await app.press('Close this view');
  await app.advance(6000);
  expect(items()).toContain(photo.id);
});

test('that is gone closes its page, and leaves the list', async () => {
  const { app, next, id, names } = await startAlbum();
  next.content.groups.delete(id);
  await app.dispatch(
    app.actions.sharedWithMe.onGetAlbumItems(true),
    app.actions.sharedAlbum.onSharedAlbumRefreshData(id),
  );
  expect([app.nav.getCurrentScene(), names().includes(NAME)]).toEqual(['shareTab', false]);
  expect(screen.getAllByText(t('share-tab-error-occurred-title'))).toHaveLength(1);
});

test('that is no longer shared closes its page, and leaves the list', async () => {
  const { app, names, revoke } = await startAlbum();
  await revoke(NAME);
  await app.dispatch(app.actions.sharedWithMe.onGetAlbumItems(true));
  expect([app.nav.getCurrentScene(), names().includes(NAME)]).toEqual(['shareTab', false]);
  expect(screen.getAllByText(t('share-tab-error-occurred-title'))).toHaveLength(1);
});

test('counts a like at once, and takes it back when it is refused', async () => {
  const { app, shown } = await startAlbum({ edition: 'ulo' });
  const like = () => app.press('Like', 'checkbox');
  await like();
  expect(shown()).toMatchObject({ myReactions: ['love'], reactions: [{ count: 1 }] });
  await app.controls.addFault({ match: '/reactions', status: 403 });
  await like();
  expect(shown()).toMatchObject({ myReactions: ['love'], reactions: [{ count: 1 }] });
});

test.each([
  ['both of two', 2, {}, ['', 'false', 0]],
  ['the first of three', 3, { times: 1 }, ['1', 'true', 1]],
  ['all of three', 3, {}, ['', 'false', 0]],
])('shows what the box holds when it refuses %s quick presses on the heart', async (_, presses, fault, shown) => {
  const { app, onBox } = await startAlbum({ edition: 'ulo' });
  const heart = () => screen.getByRole('checkbox', { name: 'Like' });
  await app.controls.addFault({ match: '/reactions', status: 403, delayMs: 2000, ...fault });
  for (let press = 0; press < presses; press++) {
    await app.press('Like', 'checkbox');
    await app.advance(400);
  }
  await app.advance(8000);
  expect([heart().textContent, heart().ariaChecked, onBox()?.loves.size]).toEqual(shown);
});

test('shows the likes that came while its conversation was open, and those of the person', async () => {
  const { app, next, id } = await startAlbum({ edition: 'ulo' });
  const likes = () => screen.getByRole('checkbox', { name: 'Like' });
  await app.controls.addLikes({ box: next.id, group: id, person: neighbour.email });
  await app.press('Comment');
  await app.press('Done');
  expect([likes().textContent, likes().ariaChecked]).toEqual(['1', 'false']);

  await app.controls.addFault({ match: '/reactions', delayMs: 3000, times: 1 });
  await app.press('Like', 'checkbox');
  await app.press('Comment');
  await app.press('Done');
  expect([likes().textContent, likes().ariaChecked]).toEqual(['2', 'true']);
  await app.advance(5000);
  expect([likes().textContent, likes().ariaChecked]).toEqual(['2', 'true']);
});

test.each([{ trickleMs: 3000 }, { delayMs: 3000 }])(
  'keeps a like that is given while it is read (%j)',
  async (fault) => {
    const { app, id, next } = await startAlbum({ edition: 'ulo' });
    await app.controls.addFault({ match: '/batch', times: 1, ...fault });
    await app.dispatch(app.actions.sharedAlbum.onSharedAlbumRefreshData(id));
    await app.press('Like', 'checkbox');
    await app.advance(4000);
    expect([
      screen.getByRole('checkbox', { name: 'Like', checked: true }).textContent,
      next.content.groups.get(id)?.loves.size,
    ]).toEqual(['1', 1]);
  },
);

test('of the selected box opens the page of the albums, and the list follows what is changed there', async () => {
  const { app, names, idOf } = await startShareTab({
    person: partner,
    async before({ box }) {
      await box.controls.addAlbum({ name: 'Garden', photos: 3 });
      const item = [...box.world.box.content.groups.values()].find(({ name }) => name === 'Garden')?.id ?? '';
      await box.controls.shareItem({ item, receiver: partner.id, right: 'FileGroupAll' });
    },
  });
  await app.press('Open Garden');
  expect([app.nav.getCurrentScene(), app.state.albums.selectedAlbumFiles.length]).toEqual(['albumPage', 3]);

  const id = idOf('Garden');
  const [newest, next, last] = app.state.albums.selectedAlbumFiles;
  const { onMediaEditAlbum, onDeleteFilesFromAlbum, onDeleteAlbum } = app.actions.albums;
  await app.dispatch(onMediaEditAlbum({ id, name: 'Orchard' }));
  await app.dispatch(onMediaEditAlbum({ id, heroShot: last?.id }));
  await app.dispatch(onDeleteFilesFromAlbum([newest?.id ?? '']));
  expect(names()).toContain('Orchard');
  expect(app.state.sharedWithMe.sharedFilesInfo[id]).toMatchObject({
    previewFile: { id: last?.id },
    maxTime: next?.cTime,
  });

  await app.dispatch(onDeleteAlbum());
  expect(names()).not.toContain('Orchard');
});

test.each([
  [NAME, 'sharedAlbumPage'],
  ['Garden', 'albumPage'],
])('opens at once after an album of the selected box was left, and stays (%s)', async (name, page) => {
  const { app } = await startShareTab({
    person: partner,
    async before({ box }) {
      const next = [...box.world.boxes.values()].find(({ owner: { id } }) => id === neighbour.id);
      const lake = [...(next?.content.groups.values() ?? [])].find(({ name }) => name === NAME)?.id ?? '';
      const right = { receiver: partner.id, right: 'FileGroupAll' };
      await box.controls.shareItem({ ...right, item: await box.controls.addAlbum({ name: 'Garden', photos: 3 }) });
      await box.controls.shareItem({ ...right, item: lake, box: next?.id, person: neighbour.id });
    },
  });
  await app.press('Open Garden');
  await app.settle(() => fireEvent.click(screen.getByTestId('albums-back')));
  await app.press(`Open ${name}`);
  await app.advance(2000);
  expect([app.nav.getCurrentScene(), app.state.sharedWithMe.album?.name]).toEqual([page, name]);
});

test('a photo in it is talked about on its own box, though the list behind it is being read again', async () => {
  const { app, next, items } = await startAlbum();
  await app.controls.addFault({ match: '/sdk/v1/batch', status: 500 });
  await app.dispatch(app.actions.sharedWithMe.onRefreshShareTabFolder(ROOT));
  await app.dispatch(app.actions.detailView.onItemSelectedById(items()[0] ?? ''));
  await app.advance(1000);
  await app.settle(() => screen.getAllByRole('button', { name: 'Comment' }).at(-1)?.click());
  expect(app.state.interactions.activeItem.sharedAlbumData?.deviceId).toBe(next.id);
});

test('an iPhone keeps its conversation open through a moment without a network, as that of an own album', async () => {
  const { app } = await startAlbum({ os: 'ios' });
  await app.press('Comment');
  const field = () => screen.getByLabelText<HTMLTextAreaElement>(t('comment-text-field-a11y'));
  await app.settle(() => fireEvent.change(field(), { target: { value: 'Lovely' } }));
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(1000);
  expect(field().value).toBe('Lovely');
  await app.press('Done');
  expect(screen.queryByRole('button', { name: 'Comment' })).toBeNull();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(1000);
  expect(screen.queryByRole('button', { name: 'Comment' })).not.toBeNull();
});
