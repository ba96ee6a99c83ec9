// The share tab together with its neighbours: uploads, comments, notifications and a switch of box.
import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { startShareTab } from '@/app/testing/starts/startShareTab';
import { START_PAUSE } from '@/app/testing/starts/startUploading';
import { CAN_VIEW, PRIVATE_SHARE_ROOT, SBM_ROOT, SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB } from '@/config/constants';
import { t } from '@/i18n/t';
import { getActiveShareTabScene } from '@/store/selectors';
import { neighbour, owner } from '../../../simulator/family';

const ALBUM = 'A weekend at the lake';

/** Lists are read again at most every five seconds while uploads arrive. */
const UNTIL_SHOWN = START_PAUSE + 5500;

const type = (app: TestApp, field: HTMLElement, value: string) =>
  app.settle(() => fireEvent.change(field, { target: { value } }));

async function startWithPhotos(setting?: Setting) {
  const started = await startShareTab(setting);
  const { app } = started;
  await app.controls.fillPhoneLibrary({ photos: 2, aDay: 2 });
  for (const name of ['photo', 'camera', 'media_location'] as const) {
    await app.controls.setPermission({ name, status: 'authorized' });
  }
  return {
    ...started,
    async uploadBoth() {
      await app.press(/^Select all/);
      await app.press(/^(Upload|Add)$/);
      await app.advance(UNTIL_SHOWN);
    },
  };
}

test.each([
  ['crh', 'Shared with me', 'Street party'],
  ['pvo', 'Shared by me', 'Recipes'],
] as const)('on %s, photos and a shot arrive in the open folder of "%s", and show', async (edition, list, folder) => {
  const { app, choose, onNext, uploadBoth } = await startWithPhotos({ edition });
  const isOwn = list === 'Shared by me';
  if (isOwn) await app.dispatch(app.actions.shareTab.onSetSBM());
  await app.press(`Open ${folder}`);
  const id = (isOwn ? app.state.sharedByMe : app.state.sharedWithMe).history.at(-1);
  const onBox = () => app.controls.readFolder({ ...(!isOwn && onNext), folder: id });
  const held = (await onBox()).length;
  const add = t(isOwn ? 'file-explorer-action-button' : 'share-tab-action-button');

  await app.press(add);
  await choose(t('action-upload-photos-videos'));
  await uploadBoth();
  const shot = await app.controls.setNextPhoto();
  await app.press(add);
  await choose(t('action-take-photo'));
  await app.advance(UNTIL_SHOWN);

  const arrived = (await onBox()).slice(held);
  expect(arrived).toMatchObject([{}, {}, { hash: shot?.sha256 }]);
  for (const { name } of arrived) screen.getByRole('button', { name: `Open ${name}` });
});

test('which of its lists is on show is told only while the share tab is', async () => {
  const { app } = await startShareTab({ edition: 'pvo', screens: false });
  const lists = [app.select(getActiveShareTabScene)];
  await app.dispatch(app.actions.shareTab.onSetSBM());
  lists.push(app.select(getActiveShareTabScene));
  await app.settle(() => app.nav.pop());
  lists.push(app.select(getActiveShareTabScene));
  expect(lists).toEqual([SHARED_WITH_ME_TAB, SHARED_BY_ME_TAB, null]);
});

test.each(['crh', 'pvo'] as const)('on %s a phone without a network does not blame the box', async (edition) => {
  const { app } = await startShareTab({ edition });
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  expect(app.nav.getCurrentScene()).toBe('shareTab');
  // The tab beneath says the same.
  expect(screen.getAllByText(t('no-connection-body'))).toHaveLength(2);
});

test('photos of the phone join a shared album on its own box, and show', async () => {
  const { app, choose, next, idOf, uploadBoth } = await startWithPhotos();
  await app.press(`Open ${ALBUM}`);
  await app.press('Album options');
  await choose(t('album-add-photos'));
  await choose(t('import.from-mobile-device'));
  await uploadBoth();

  const { album, albumItems } = app.state.sharedWithMe;
  expect([next.content.groups.get(idOf(ALBUM))?.files.size, app.nav.getCurrentScene()]).toEqual([
    16,
    'sharedAlbumPage',
  ]);
  expect([album?.count, albumItems.length]).toEqual([16, 16]);
});

// The right to an album does not reach as far as the descriptions of other people's photos.
test.each([
  ['album', 'In June', []],
  ['photo', '', ['interactions.description-add-failed-update-error']],
] as const)(
  'a shared %s takes a comment on its own box, and is then described as "%s"',
  async (kind, description, told) => {
    const { app, next, idOf, toasts } = await startShareTab({ edition: 'ulo' });
    await app.press(`Open ${ALBUM}`);
    const file = kind === 'photo' ? app.state.sharedWithMe.albumItems[0]?.id : undefined;
    if (file) await app.dispatch(app.actions.detailView.onItemSelectedById(file));
    await app.advance(1000);
    const where = { box: next.id, group: idOf(ALBUM), file };
    const said = (await app.controls.readComments(where)).comments;

    await app.press(/^Comment/);
    await type(app, screen.getByLabelText(t('comment-text-field-a11y')), 'Lovely');
    await app.press(t('send-btn-a11y'));
    await type(app, screen.getByTestId('input-for-item-description'), 'In June');
    await app.press('Done');

    expect((await app.controls.readComments(where)).comments).toEqual([...said, 'Lovely']);
    const { album, albumItems } = app.state.sharedWithMe;
    expect(file ? albumItems[0] : album).toMatchObject({ description, commentsCount: said.length + 1 });
    expect(toasts()).toEqual(told.map((key) => t(key)));
  },
);

test('a description of a shared album can be taken back while it is on its way', async () => {
  const { app, next, idOf } = await startShareTab({ edition: 'ulo' });
  await app.press(`Open ${ALBUM}`);
  await app.press(/^Comment/);
  const field = () => screen.getByTestId<HTMLTextAreaElement>('input-for-item-description');
  const describe = async (text: string) => {
    await type(app, field(), text);
    await app.settle(() => fireEvent.blur(field()));
  };
  await describe('At the lake');
  await app.controls.addFault({ match: idOf(ALBUM), method: 'PATCH', delayMs: 3000, times: 1 });
  await describe('At the sea');
  await describe('At the lake');
  await app.advance(5000);
  expect([next.content.groups.get(idOf(ALBUM))?.description, field().value]).toEqual(['At the lake', 'At the lake']);
});

test.each(['PRIVATE_SHARE_CREATED', 'PRIVATE_SHARE_CONTENT_ADDED', 'ALBUM_SHARE_CONTENT_ADDED'])(
  'a notification of %s leads from any folder to the top, which holds what is new',
  async (eventType) => {
    const { app, next, onNext, names, dimmed } = await startShareTab({ edition: 'pvo' });
    await app.press('Open Allotment');
    await app.dispatch(app.actions.ui.onCreateSharedFolderSelected());
    await app.dispatch(app.actions.shareTab.onSetSBM());
    await app.controls.shareItem({ ...onNext, item: 'Street party/Next year', receiver: owner.id, right: CAN_VIEW });
    const additionalData = { eventType, deviceId: next.id, parentId: 'folder', fileGroupId: 'album' };
    await app.dispatch(app.actions.notifications.onMessageRead({ payload: { additionalData } }));
    await app.advance(1000);

    expect([app.state.sharedWithMe.history, dimmed()]).toEqual([[PRIVATE_SHARE_ROOT], []]);
    expect(names()).toContain('Next year');
    screen.getByRole('button', { name: 'Open Next year' });
    expect(screen.queryByRole('textbox')).toBeNull();
  },
);

test('a switch of box keeps the folder of somebody else open, and starts afresh with what the person shares', async () => {
  let deviceId = '';
  const { app, dimmed } = await startShareTab({
    edition: 'pvo',
    async before({ box }) {
      deviceId = (await box.controls.addBox({ owner: owner.id, photos: 1 })).id;
    },
  });
  await app.press('Open Allotment');
  await app.dispatch(app.actions.shareTab.onSetSBM());
  await app.press('Open Recipes');

  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
  await app.advance(6000);
  await app.settle(() => app.nav.navToScene('shareTab'));
  await app.advance(1000);
  screen.getByRole('button', { name: 'Open Watering plan.pdf' });
  expect([dimmed(), app.state.sharedByMe.history]).toEqual([[], [SBM_ROOT]]);
  const own = app.state.folders.get(SBM_ROOT)?.map((id) => app.state.files.get(id)?.name);
  expect(own?.toArray()).toEqual(['Packing list.txt']);
});

test('the return key makes one folder, however often it is pressed', async () => {
  const { app, choose } = await startShareTab();
  await app.press('Open Street party');
  await app.press('Add to this folder');
  await choose('Create folder');
  await app.controls.addFault({ match: 'resolveNameConflict', delayMs: 2000 });
  const field = screen.getByRole('textbox');
  await type(app, field, 'Games');
  for (const _ of [1, 2]) {
    await app.settle(() => fireEvent.keyDown(field, { key: 'Enter' }));
    await app.advance(600);
  }
  expect(app.box.requests('resolveNameConflict')).toHaveLength(1);
});

test('on pvo the path of an open folder stands under its name, and leads back to each of its levels', async () => {
  const { app } = await startShareTab({ edition: 'pvo' });
  const path = () => screen.queryByRole('button', { name: /^Shared (with|by) me\// });
  expect(path()).toBeNull();
  await app.press('Open Street party');
  await app.press('Shared with me/Street party');
  expect(app.nav.getCurrentScene()).toBe('historyPathDropdown');
  await app.press('Shared with me');
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), path()]).toEqual(['shareTab', null]);

  await app.dispatch(app.actions.shareTab.onSetSBM());
  await app.press('Open Recipes');
  expect(path()?.textContent).toMatch(/Recipes$/);
  await app.press(/^Shared by me\//);
  await app.pressBack();
  expect([app.nav.getCurrentScene(), !!path()]).toEqual(['shareTab', true]);
});

test.each([
  ['A weekend at the lake', 'shareTab'],
  ['Our apple tree.jpg', 'fileSlider'],
] as const)('what is no longer shared has gone after a return to "%s"', async (name, scene) => {
  const { app, names, revoke } = await startShareTab();
  await app.press(`Open ${name}`);
  await app.settle(() => app.phone.appState.set('background'));
  await revoke(name);
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(1000);
  expect(app.nav.getCurrentScene()).toBe(scene);

  if (scene === 'fileSlider') await app.press('Close this view');
  await app.advance(1000);
  expect([names().length, names().includes(name)]).toEqual([6, false]);
});

test.each(['deviceparents', '/batch'])(
  'who comes back to the viewer and closes it can open the next item at once, however slow %s is',
  async (match) => {
    const { app, dimmed, names } = await startShareTab();
    const before = names();
    await app.press('Open Our apple tree.jpg');
    await app.settle(() => app.phone.appState.set('background'));
    await app.settle(() => app.phone.appState.set('active'));
    await app.controls.addFault({ match, delayMs: 6000 });
    await app.press('Close this view');
    await app.advance(1000);
    expect([names(), dimmed()]).toEqual([before, []]);
  },
);

test('an album that was taken back closes also after a return without a network, and one that was not shows no failure', async () => {
  const { app, revoke } = await startShareTab();
  const returnTo = async (type: 'none' | 'wifi') => {
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.setNetwork({ type });
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(1000);
  };
  await app.press(`Open ${ALBUM}`);
  await returnTo('none');
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(3000);
  expect([app.nav.getCurrentScene(), screen.queryAllByText('Try again')]).toEqual(['sharedAlbumPage', []]);

  await returnTo('none');
  await revoke(ALBUM);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(3000);
  expect(app.nav.getCurrentScene()).toBe('shareTab');
  app.takeErrors();
});

test.each(['Fence quote.pdf', 'Our apple tree.jpg'])(
  'what turns out to be gone when it is opened (%s) leaves the list',
  async (name) => {
    const { app, names, next, idOf } = await startShareTab();
    await app.press(`Open ${name}`);
    await app.controls.deleteItem({ box: next.id, person: neighbour.id, item: idOf(name) });
    // In tests neither a PDF nor a picture is loaded.
    const { showNotFound } = await import('@/features/viewer/leaving');
    await app.settle(() =>
      name.endsWith('pdf') ? app.phone.pdf?.onFailure('gone') : showNotFound({ title: 'Gone', message: '' }),
    );
    await app.settle(() => app.phone.alert.press('OK'));
    await app.advance(1000);
    expect([app.nav.getCurrentScene(), names().length, names().includes(name)]).toEqual(['shareTab', 6, false]);
  },
);
