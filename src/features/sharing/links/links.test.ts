import { afterEach, describe, expect, test, vi } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { t } from '@/i18n/t';
import { getSelectedDeviceId } from '@/store/selectors';
import { UI } from '@/store/types/app/ui';
import { FILE_SYSTEMS } from '@/store/types/content/files';

afterEach(() => void Reflect.deleteProperty(navigator, 'share'));

const { ERROR_403 } = FILE_SYSTEMS;
const { GET_LINK_CLOSED } = UI;
const WRONG = 'Something went wrong';

/** The share sheet stays open until the test dismisses it. */
async function start(setting: Setting = {}) {
  let dismiss = () => {};
  const sheet = vi.fn(
    (_: { text: string }) =>
      new Promise((_, reject) => (dismiss = () => reject(new DOMException('Dismissed', 'AbortError')))),
  );
  Object.assign(navigator, { share: sheet });
  const app = await startApp({ photos: 6, ...setting });
  const { ui } = app.actions;
  const [one, two] = (app.state.media.files ?? []).map(({ id }) => id) as [string, string];
  return {
    app,
    ui,
    one,
    two,
    sheet,
    dismiss: () => app.settle(dismiss),
    link: (...ids: string[]) => app.dispatch(ui.onGetLinkPressed(ids)),
    open: async (nth = 0) => (await fetch(sheet.mock.calls[nth]?.[0].text ?? '')).status,
    marked: () => [one, two].filter((id) => app.state.files.get(id)?.publiclyShared),
    toasts: app.toasts,
  };
}

describe('a link', () => {
  test('opens without a sign-in while the sheet still shows, and until it is deleted', async () => {
    const { app, ui, one, two, link, open, marked, toasts, dismiss } = await start();
    await app.controls.shareItem({ item: one, receiver: 'aunt@example.com', right: 'ReadFile' });
    await link(one, two);
    expect([await open(), marked(), app.state.ui.shareActionSheetVisible]).toEqual([200, [one, two], true]);
    await dismiss();
    expect([toasts(), app.state.ui.shareActionSheetVisible]).toEqual([[], false]);

    // The second deletion does not cut the first off.
    await app.dispatch(ui.onDeleteShareLink(one, undefined, 'One'), ui.onDeleteShareLink(two, undefined, 'Two'));
    expect([await open(), marked()]).toEqual([404, []]);
    expect(toasts().sort()).toEqual(['One', 'Two'].map((name) => t('confirm-delete-share-link', { name })));
    expect(app.box.world.box.content.rights.on(one)).toMatchObject([{ entity: { type: 'user' } }]);
  });

  test('is deleted with that of a file which is gone meanwhile', async () => {
    const { app, ui, one, two, link, open, marked, toasts, dismiss } = await start();
    await link(one, two);
    await dismiss();
    await app.controls.deleteItem({ item: one });
    await app.dispatch(ui.onDeleteShareLink([one, two]));
    expect([await open(), marked()]).toEqual([404, []]);
    expect(toasts()).toEqual([t('confirm-delete-share-link-multiple-files')]);
  });

  test('to a folder stays when that to a file in it is deleted', async () => {
    const { app, ui, link, open, dismiss } = await start();
    const folder = await app.controls.findItem({ item: 'Music' });
    const file = await app.controls.findItem({ item: 'Music/Lullaby.wav' });
    for (const id of [folder, file]) {
      await link(id);
      await dismiss();
    }
    expect([await open(0), await open(1)]).toEqual([200, 200]);
    // In the timeline a selection may hold others from the folder, which have no link themselves.
    const other = await app.controls.findItem({ item: 'Music/Spring concert.mp3' });
    await app.dispatch(ui.onDeleteShareLinkMedia({ ids: [file, other] }));
    expect([await open(0), await open(1)]).toEqual([200, 404]);
  });

  test('that is made while an older one is being deleted stays', async () => {
    const { app, ui, one, link, open, marked, dismiss } = await start();
    await link(one);
    await dismiss();
    await app.controls.addFault({ match: '/sdk/v1/batch', delayMs: 3000, times: 1 });
    await app.dispatch(ui.onDeleteShareLink(one, undefined, 'One'));
    await link(one);
    await app.advance(5000);
    expect([await open(0), await open(1), marked()]).toEqual([404, 200, [one]]);
  });

  test.each([
    ['the box still grants', '/sdk/v1/batch'],
    ['has no address yet', '/v1/shares/'],
  ])('that %s is deleted with the others', async (_, match) => {
    const { app, ui, one, link, open, marked, dismiss } = await start();
    await link(one);
    await dismiss();
    await app.controls.addFault({ match, delayMs: 3000, times: 1 });
    await link(one);
    await dismiss();
    await app.dispatch(ui.onDeleteShareLink(one, undefined, 'One'));
    await app.advance(5000);
    expect([await open(0), await open(1), marked()]).toEqual([404, 404, []]);
  });

  test('that has no address yet does not hold up the deletion of another', async () => {
    const { app, ui, one, two, link, open, marked, dismiss } = await start();
    await link(one);
    await dismiss();
    await app.controls.addFault({ match: '/v1/shares/', delayMs: 50_000, times: 1 });
    await link(two);
    await app.dispatch(ui.onDeleteShareLink(one, undefined, 'One'));
    expect([await open(), marked()]).toEqual([404, []]);
    await app.advance(50_000);
    expect([await open(1), marked()]).toEqual([200, [two]]);
  });

  test('that is asked for again because nothing shows yet comes in one sheet', async () => {
    const { app, one, link, open, sheet, dismiss } = await start();
    await app.controls.addFault({ match: '/v1/shares/', delayMs: 6000 });
    await link(one);
    await app.advance(4000);
    await link(one);
    await app.advance(3000);
    await dismiss();
    await app.advance(5000);
    expect([sheet.mock.calls.length, await open(), app.state.ui.shareActionSheetVisible]).toEqual([1, 200, false]);
    await link(one);
    await app.advance(6000);
    expect(sheet).toHaveBeenCalledTimes(2);
  });

  test('that is asked for again after a deletion has a sheet of its own, as the first one goes', async () => {
    const { app, ui, one, link, open, marked } = await start();
    await app.controls.addFault({ match: '/v1/shares/', delayMs: 6000 });
    await link(one);
    await app.dispatch(ui.onDeleteShareLink(one, undefined, 'One'));
    await app.advance(2000);
    await link(one);
    await app.advance(8000);
    expect([await open(0), await open(1), marked()]).toEqual([404, 200, [one]]);
  });

  test('that is made while the box still grants another leaves that one its mark', async () => {
    const { app, one, two, link, open, marked, sheet, dismiss } = await start();
    await app.controls.addFault({ match: '/sdk/v1/batch', delayMs: 5000, times: 1 });
    await link(one);
    await dismiss();
    await link(two);
    expect(marked()).toEqual([two]);
    await app.advance(5000);
    expect([marked(), sheet.mock.calls.length, await open(0), await open(1)]).toEqual([[one, two], 2, 200, 200]);
    expect(app.state.ui.shareActionSheetVisible).toBe(true);
  });

  test('counts as made though the answer of the box is lost', async () => {
    const { app, one, link, open, marked, toasts } = await start();
    await app.controls.addFault({ match: '/sdk/v1/batch', isCut: true, times: 1 });
    await link(one);
    expect([await open(), marked(), toasts()]).toEqual([200, [one], []]);
  });

  test('opens what it is for though the line was gone as the box was to grant it', async () => {
    const { app, one, link, open, marked, toasts } = await start();
    await app.controls.addFault({ match: '/v1/shares/', delayMs: 1000, times: 1 });
    await link(one);
    await app.controls.setNetwork({ type: 'none' });
    await app.advance(8000);
    await app.controls.setNetwork({ type: 'wifi' });
    await app.advance(15_000);
    expect([await open(), marked(), toasts()]).toEqual([200, [one], []]);
  });

  test('for nothing leaves no sheet counted as open', async () => {
    const { app, link } = await start();
    await link();
    expect([app.state.ui.shareActionSheetVisible, app.box.requests('/v1/shares/')]).toEqual([false, []]);
  });

  test('covers what the press names, whatever is selected in the explorer', async () => {
    const { app, ui, one, two, link, marked } = await start();
    await link(two);
    await app.dispatch(app.actions.files.onFilesSelectAll([two]));
    await link(one);
    expect(marked()).toEqual([one, two]);
    await app.dispatch(ui.onDeleteShareLink(one));
    expect(marked()).toEqual([two]);
  });

  test('is made without a sheet while Android has the app in the background', async () => {
    const { app, one, link, marked, sheet } = await start({ screens: true });
    await app.settle(() => app.phone.appState.set('background'));
    await link(one);
    expect([marked(), sheet.mock.calls, app.state.ui.shareActionSheetVisible]).toEqual([[one], [], false]);
  });

  test('names the theme of the season only when that is asked for', async () => {
    const { app, ui, one, link, sheet, dismiss } = await start({
      before: ({ box }) => box.answer('app-theme.config.json', undefined),
    });
    await link(one);
    await dismiss();
    await app.dispatch(ui.onGetLinkPressed(one, '', '', { appTheme: true }));
    expect(sheet.mock.calls.map(([{ text }]) => new URL(text).search)).toEqual(['', '?theme=fathers-day']);
  });

  test('counts as handed out after two seconds on an old iOS, which never tells', async () => {
    const { app, one, link, marked } = await start({ os: 'ios', device: { systemVersion: '12.4' } });
    await link(one);
    expect(app.state.ui.shareActionSheetVisible).toBe(true);
    await app.advance(2000);
    expect([marked(), app.state.ui.shareActionSheetVisible]).toEqual([[one], false]);
  });

  test.each([
    ['the share', { match: '/v1/shares/', status: 403 }, 0],
    ['a share without a link', { match: '/v1/shares/', status: 200, body: { data: {} } }, 0],
    ['the batch', { match: '/sdk/v1/batch', status: 400 }, 0],
    ['one permission', { match: '/filePerms', status: 403, isPart: true, times: 1 }, 1],
  ])('that fails at %s says so, and marks only what was granted', async (_, fault, granted) => {
    const { app, one, two, link, marked, toasts, dismiss } = await start();
    await app.controls.addFault(fault);
    await link(one, two);
    await dismiss();
    expect([toasts(), marked(), app.state.ui.shareActionSheetVisible]).toEqual([[WRONG], granted ? [two] : [], false]);
  });

  test('to a file that is gone says why', async () => {
    const { link, toasts } = await start();
    await link('gone');
    expect(toasts()).toEqual([t('product-improvement.public-share-404')]);
  });

  test('that an office box answers with 404 brings its alert and no toast, and ends the sheet of no other link', async () => {
    const { app, one, link, toasts, dismiss } = await start({ edition: 'pvo' });
    const item = await app.controls.findItem({ item: 'Recipes' });
    const fault = { match: '/filePerms', method: 'POST', status: 404, isPart: true, times: 1 };
    const toldOf = () =>
      app.told.map(({ type }) => type).filter((type) => type === ERROR_403 || type === GET_LINK_CLOSED);
    await app.controls.addFault(fault);
    await link(item);
    expect([toasts(), toldOf()]).toEqual([[], [ERROR_403, GET_LINK_CLOSED]]);
    await dismiss();

    await app.controls.addFault({ match: '/sdk/v1/batch', delayMs: 5000, times: 1 });
    await link(item);
    await dismiss();
    await link(one);
    await app.controls.addFault(fault);
    await app.advance(5000);
    expect([toldOf().at(-1), app.state.ui.shareActionSheetVisible]).toEqual([ERROR_403, true]);
  });
});

describe('the deletion of links', () => {
  test.each([
    ['the whole search', { match: '/sdk/v1/batch', status: 400 }, 2],
    ['one search', { match: '/filePermsSearch', status: 403, isPart: true, times: 1 }, 1],
    ['one deletion', { match: '/filePerms/', status: 403, isPart: true, times: 1 }, 1],
  ])('that fails at %s says so, and what still has its link stays marked', async (_, fault, left) => {
    const { app, ui, one, two, link, open, marked, toasts } = await start();
    await link(one, two);
    await app.controls.addFault(fault);
    await app.dispatch(ui.onDeleteShareLinkMedia({ ids: [one, two] }));
    expect([toasts(), marked(), await open()]).toEqual([[WRONG], [one, two].slice(0, left), 200]);
  });

  test('of a file on a network share asks for the links of that file alone', async () => {
    const { app, ui, link, dismiss } = await start({ edition: 'pvo' });
    await app.advance(3000);
    const item = await app.controls.findItem({ item: 'Recipes' });
    await link(item);
    await dismiss();
    const asked = () => app.box.requests('/batch').flatMap(({ body }) => `${body}`.match(/fileID=[^&\s]*/g) ?? []);
    const before = asked().length;
    await app.dispatch(ui.onDeleteShareLink(item, undefined, 'Recipes'));
    expect(asked().slice(before)).toEqual([`fileID=${item}`]);
  });

  test('of a network share that is out of reach does not count as done', async () => {
    const { app, ui, link, toasts, dismiss } = await start({ edition: 'pvo' });
    const item = await app.controls.findItem({ item: 'Recipes' });
    await link(item);
    await dismiss();
    await app.controls.addFault({ match: '/filePermsSearch', status: 404, isPart: true });
    await app.dispatch(ui.onDeleteShareLink(item, undefined, 'Recipes'));
    expect(toasts()).toEqual([WRONG]);
  });

  test.each([
    ['just deleted', 0],
    ['deleted while the question stood open', 31_000],
  ])('of a file on a network share that somebody has %s counts as done', async (_, pause) => {
    const { app, ui, link, toasts, dismiss } = await start({ edition: 'pvo' });
    await app.advance(3000);
    const family = app.state.fileSystems.fileSystemsList?.find(({ name }) => name === 'Family');
    if (family) await app.dispatch(app.actions.fileSystems.onSelectFileSystem(family));
    const item = await app.controls.findItem({ item: 'Recipes' });
    await link(item);
    await dismiss();
    await app.controls.deleteItem({ item });
    await app.advance(pause);
    await app.dispatch(ui.onDeleteShareLink(item, undefined, 'Recipes'));
    expect(toasts()).toEqual([t('confirm-delete-share-link', { name: 'Recipes' })]);
  });

  test('counts though its answer is lost', async () => {
    const { app, ui, one, link, open, marked, toasts, dismiss } = await start();
    await link(one);
    await dismiss();
    // The first batch looks for the link, and the second deletes it.
    for (const fault of [{ delayMs: 1 }, { isCut: true }])
      await app.controls.addFault({ match: '/sdk/v1/batch', times: 1, ...fault });
    await app.dispatch(ui.onDeleteShareLink(one, undefined, 'One'));
    await app.advance(100);
    expect([await open(), marked(), toasts()]).toEqual([404, [], [t('confirm-delete-share-link', { name: 'One' })]]);
  });

  test('that still waits for a new one is dropped with its box, and asks no other for its links', async () => {
    const { app, ui, one, link, toasts } = await start();
    const { id } = await app.controls.addBox({ name: 'Attic', photos: 0 });
    await app.dispatch(app.actions.settingsActions.onRefreshRequested());
    await app.controls.addFault({ match: '/v1/shares/', delayMs: 3000, times: 1 });
    await link(one);
    await app.dispatch(ui.onDeleteShareLink(one, undefined, 'One'));
    await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: id }));
    await app.advance(5000);
    expect([app.select(getSelectedDeviceId), toasts(), app.box.requests('filePermsSearch')]).toEqual([id, [], []]);
  });

  test('that are gone already sends no deletion, and clears the marks', async () => {
    const { app, ui, one, two, link, marked, toasts } = await start();
    await link(one, two);
    const { content } = app.box.world.box;
    for (const permission of [one, two].flatMap(content.rights.on)) content.revoke(permission);
    const sent = () => app.box.requests('/sdk/v1/batch').length;
    const before = sent();
    await app.dispatch(ui.onDeleteShareLinkMedia({ ids: [one, two] }));
    expect([toasts(), marked(), sent() - before]).toEqual([[t('confirm-delete-share-link-multiple-files')], [], 1]);
  });
});
