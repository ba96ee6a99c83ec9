/*
 * Runs the app's screens against a simulated box and phone, and checks what selecting photos leads
 * to. The tests start from startSelecting, which opens the photos tab in select mode and hands out
 * helpers to tap photos and read dispatched actions. Results are read from the screen, the store,
 * the navigation and the recorded payloads. Faults delay or fail chosen requests, and app.advance
 * moves time on, so a test can act while an answer is still under way.
 */
import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { giveSize, startScreens } from '@/app/testing/startScreens';
import { FS_ROOT } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { UI } from '@/store/types/app/ui';
import { ALBUMS } from '@/store/types/content/albums';
import { FAMILY_TAB } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { IMPORT } from '@/store/types/content/uploads';
import { partner } from '../../../../simulator/family';
import type { Item } from '../../../../simulator/library/items';

/**
 * Gives the button texts in the order shown, so tests can check order as well as presence. It
 * throws if there is no toolbar, so an empty result means a toolbar without buttons.
 */
const offered = () =>
  within(screen.getByRole('toolbar'))
    .queryAllByRole('button')
    .map(({ textContent }) => textContent);

/**
 * The setting is spread after the default of six photos, so a test can replace that number. The
 * returned photos are a snapshot from the start: indexes keep pointing to the same records,
 * whatever the list loads or drops later.
 */
async function startSelecting(setting?: Setting) {
  giveSize();
  const { app, change, toldBy } = await startScreens({ photos: 6, ...setting });
  await app.press(t('photos-page-title'), 'tab');
  await app.dispatch(app.actions.media.onSelectMode());
  const photos = app.state.media.files ?? [];
  return {
    app,
    change,
    toldBy,
    photos,
    // Finds the photo by its name, not by its position on screen. Several checkboxes can carry one
    // name, as when records are copied under new ids, and then the last in the document is
    // clicked.
    tap: (index: number) =>
      app.settle(() =>
        fireEvent.click(screen.getAllByRole('checkbox', { name: photos[index]?.name }).at(-1) as Element),
      ),
    // Reads the latest action of this type, so an earlier one of the same kind does not get in the
    // way.
    payloadOf: (wanted: string) => app.told.findLast(({ type }) => type === wanted)?.payload,
  };
}

// The question is asked twice. The first time the back button must close only the dialog and leave
// select mode on. The second time another photo arrives before the answer.
test('a deletion takes what its question counted, and the back button closes the question', async () => {
  const { app, change, photos, payloadOf } = await startSelecting();
  const [first] = photos;
  await change({ media: { files: photos.slice(0, 1) } });
  await app.press(new RegExp(`^${t('picker.select-all')}`));
  await app.press(t('delete'));
  await app.dispatch({ type: UI.ANDROID_BACK_BUTTON, scene: 'mediaView' } as never);
  expect([screen.queryByRole('alertdialog'), app.state.media.isSelectMode]).toEqual([null, true]);

  await app.press(t('delete'));
  // The late photo copies the first one's date, so it falls into the month that was selected as a
  // whole and joins the selection. The title then counts two, while the deletion below must still
  // carry the one id that its question was worded for.
  await change({ media: { files: [first, { ...first, id: 'late' }] as never } });
  expect(screen.getByText(t('select-mode-title-items-selected', { numberOfSelectedFiles: 2 }))).toBeTruthy();
  await app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal')));
  expect(payloadOf(FILES.DELETE_MULTIPLE_SELECTED)).toMatchObject({ ids: [first?.id] });
  expect([app.state.media.isSelectMode, app.state.ui.deleteModalVisible]).toEqual([false, false]);
});

test('a double tap on a photo of the bottom row selects it, and presses nothing of the toolbar that comes up over it', async () => {
  const { app, tap } = await startSelecting();
  await tap(0);
  await app.advance(400);
  // The detail of a click is its count within a quick series: 2 is the second click of a double
  // tap, which must do nothing here, and 1 is a press of its own.
  const pressDelete = (detail: number) =>
    app.settle(() => fireEvent.click(screen.getByRole('button', { name: t('delete') }), { detail }));
  await pressDelete(2);
  expect(screen.queryByRole('alertdialog')).toBeNull();
  await pressDelete(1);
  expect(screen.getByRole('alertdialog')).toBeTruthy();
});

test('photos that the box is still deleting do not come back with another month, nor as the network shares are read', async () => {
  const { app, photos, tap } = await startSelecting({ edition: 'pvo' });
  // The deletion is held for 20 seconds and the month's reading for one. Advancing by three
  // seconds therefore lands after the lists were read anew and before the box has finished
  // deleting.
  await app.controls.addFault({ match: '/files/', method: 'DELETE', isPart: true, delayMs: 20_000 });
  await app.controls.addFault({ match: 'mediaTime', delayMs: 1000 });
  await tap(0);
  await app.press(t('delete'));
  await app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal')));
  const { files, media } = app.actions;
  await app.dispatch(
    media.onSetMtPaginationMonth({ month: '2026-07-01T00:00:00.000Z' }),
    files.onRefreshRequested(FS_ROOT),
  );
  await app.advance(3000);
  // The record is still first in the list, but it is shown as a deleted item, and just once.
  expect(app.state.media.files?.[0]?.id).toBe(photos[0]?.id);
  expect(screen.getAllByTestId('media-deleted-item')).toHaveLength(1);
});

test('of a month that is loaded in part, only its own link also marks what comes later', async () => {
  const { app, change, photos, tap } = await startSelecting();
  // The four records differ only in id, so they share one month and one name. A tap on index 0
  // therefore hits whichever of them stands last in the document at that moment.
  const ofMonth = ['one', 'two', 'three', 'four'].map((id) => ({ ...photos[0], id }));
  const load = (count: number) => change({ media: { files: ofMonth.slice(0, count) as never } });
  const marked = () => screen.getAllByRole('checkbox', { checked: true }).length;
  await load(1);
  await tap(0);
  await load(2);
  // The first photo was tapped by itself. The month was fully selected while it held one photo,
  // yet the second stays unmarked because the month's link was never used.
  expect(marked()).toBe(1);

  await app.press(new RegExp(`^${t('picker.select-all')}`));
  await load(3);
  expect(marked()).toBe(3);
  // The first tap takes a photo out and the second puts it back. All three are marked again, but
  // the month no longer counts as taken whole, so the fourth photo stays out and the count remains
  // 3.
  await tap(0);
  await tap(0);
  await load(4);
  expect(marked()).toBe(3);
});

/**
 * Adds 900 copies of the newest photo before the app starts. They share its date, so its month
 * holds 901 photos: the 900 and the one they were copied from.
 */
const WEDDING: Setting = {
  before({ box }) {
    const { content } = box.world.box;
    const [{ id: _, ...photo } = { id: '' }] = content.tree.timeline;
    for (let shot = 0; shot < 900; shot++) content.create({ ...photo, name: `Wedding ${shot}.jpg` } as never);
  },
};

async function startWedding() {
  const selecting = await startSelecting(WEDDING);
  const { app, payloadOf } = selecting;
  return {
    ...selecting,
    async selectMonth() {
      // More than one month can show such a link. The wedding's month stands above the others, so
      // its link is the first match.
      const [month] = screen.getAllByRole('button', { name: new RegExp(`^${t('picker.select-all')}`) });
      await app.settle(() => month?.click());
    },
    // The footer saves the selected ids when this button is pressed, so the length of the payload
    // tells how many photos were really selected, loaded or not at the time of the press on the
    // link.
    async addToAlbum() {
      await app.press(t('album-add-to-existing'));
      return payloadOf(ALBUMS.SAVE_SELECTED_FILES) as readonly string[];
    },
  };
}

test('"Select all" takes a whole month, however little of it is loaded', async () => {
  const { app, selectMonth, addToAlbum } = await startWedding();
  await selectMonth();
  await app.advance(5000);
  expect(await addToAlbum()).toHaveLength(901);
});

test('"Select all" also takes what lies above the top of the list, after a jump to the month before', async () => {
  const { app, selectMonth, addToAlbum } = await startWedding();
  // The last time group is the oldest month, so the list now begins below the wedding. Scrolling
  // up by 1000 then brings part of it back, with the rest still above the top.
  await app.dispatch(app.actions.media.onSetMtPaginationMonth({ month: app.state.media.MTG?.at(-1)?.maxTime ?? '' }));
  const list = screen.getByTestId('timeline');
  await app.settle(() => {
    list.scrollTop -= 1000;
    fireEvent.scroll(list);
  });
  await selectMonth();
  await app.advance(5000);
  expect(await addToAlbum()).toHaveLength(901);
});

test('no jump cuts a month short that is being read, but a press on one of its photos does, and nothing joins it later', async () => {
  const { app, tap, photos, selectMonth, addToAlbum } = await startWedding();
  const canJump = () => screen.getByRole<HTMLButtonElement>('button', { name: t('select-date') }).disabled === false;
  // Only requests for further pages carry a page token. The first page is there at once, and the
  // rest of the month is held back long enough to press something in between.
  await app.controls.addFault({ match: 'pageToken=', delayMs: 2000 });
  await selectMonth();
  // While the month is being read there is no toolbar and the date button is disabled. The tap
  // below takes one photo out, which ends the reading and gives both back.
  expect([screen.queryByRole('toolbar'), canJump()]).toEqual([null, false]);
  await tap(1);
  expect([!!screen.queryByRole('toolbar'), canJump()]).toEqual([true, true]);
  const count = app.state.media.files?.length ?? 0;
  await app.advance(30_000);
  const added = await addToAlbum();
  // The tapped photo is missing, so fewer ids are handed over than were loaded at the tap. Had the
  // 30 seconds brought more pages into the selection, the number would have grown past that count.
  expect([added.length < count, added.includes(photos[1]?.id ?? '')]).toEqual([true, false]);
});

test('"Select all" takes a whole month also while the first page is being read anew', async () => {
  const { app, selectMonth, addToAlbum } = await startWedding();
  // Only one request is delayed, the one that reads the first page anew. The month is selected
  // while that answer is still out, and the selection must wait for it and for the pages that
  // follow.
  await app.controls.addFault({ match: '/sdk/v2/files', delayMs: 5000, times: 1 });
  await app.dispatch(app.actions.media.onSelectType('ALL'));
  await selectMonth();
  expect(screen.queryByRole('toolbar')).toBeNull();
  await app.advance(10_000);
  expect(await addToAlbum()).toHaveLength(901);
});

test('what is loaded of a month can be used when the rest does not come, also after a refresh that failed', async () => {
  const { app, selectMonth } = await startWedding();
  await app.controls.addFault({ match: '/sdk/v2/files', status: 500 });
  await selectMonth();
  // The rest of the month cannot come, so the toolbar must not wait for it: the part already
  // loaded can be used.
  expect(screen.queryByRole('toolbar')).not.toBeNull();
  await app.dispatch(app.actions.media.onRefreshMedia());
  expect(screen.queryByRole('toolbar')).not.toBeNull();
});

test('a photo that others were given is deleted only after a warning', async () => {
  const { app, tap, photos } = await startSelecting({
    async before({ box }) {
      const { id } = await box.controls.addItem({ kind: 'photo', name: 'Shared.jpg' });
      await box.controls.shareItem({ item: id, receiver: partner.email, right: 'ReadFile' });
    },
  });
  await tap(photos.findIndex(({ name }) => name === 'Shared.jpg'));
  await app.press(t('delete'));
  expect(screen.getByText(t('delete-shared-file-alert-title'))).toBeTruthy();
});

test('a month in a share that can only be read is neither shared nor deleted', async () => {
  const { app, change, photos } = await startSelecting({ edition: 'pvo' });
  const locked = { ...photos[0], storageType: 'filesystem', storageID: 'not-writable' };
  await change({ media: { files: [locked] as never } });
  await app.press(new RegExp(`^${t('picker.select-all')}`));
  // The save button shows that the selection reached the toolbar, so the missing share and delete
  // buttons below are not due to an empty one.
  expect(offered()).toContain(t('save-to-device'));
  expect(offered().filter((text) => text === t('share') || text === t('delete'))).toEqual([]);
});

test('saving asks for the photos, says when it may not, and keeps the selection', async () => {
  const { app, tap } = await startSelecting();
  await app.controls.setPermission({ name: 'photo', status: 'undetermined', answer: 'denied' });
  await tap(0);
  await app.press(t('save-to-device'));
  expect([app.phone.alert.shown?.title, app.phone.downloads]).toEqual([t('photos-access-needed'), []]);

  await app.controls.setPermission({ name: 'photo', status: 'undetermined' });
  await app.press(t('save-to-device'));
  expect(app.phone.downloads).toHaveLength(1);
  // A second photo joins the first, and saving is offered for a single photo only. Had the failed
  // or the finished save dropped the selection, this tap would leave one photo selected and the
  // save button would still be there.
  await tap(1);
  expect(offered()).toEqual([t('share'), t('album-add-to-existing'), t('delete')]);
});

test('a photo is saved also where the app may only add photos to the library', async () => {
  const { app, tap } = await startSelecting({ os: 'ios' });
  await app.controls.setPermission({ name: 'photo', status: 'denied' });
  const { permissions } = await import('@/platform/permissions');
  // Reading the library stays denied, and only the right to add is granted. The save must go by
  // the latter: no alert, and one download.
  vi.spyOn(permissions, 'mayAddPhotos').mockResolvedValue(true);
  await tap(0);
  await app.press(t('save-to-camera-roll'));
  expect([app.phone.alert.shown, app.phone.downloads.length]).toEqual([undefined, 1]);
});

test('the sheet fits the selection, and sending a copy ends select mode', async () => {
  const { app, change, photos, tap } = await startSelecting();
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await change({
    appTheme: { appThemeEnabled: true },
    media: { files: photos.map((file, index) => ({ ...file, publiclyShared: index === 1 })) },
  });
  await tap(0);
  await tap(1);
  await app.press(t('share'));
  expect(app.phone.sheet.shown?.options).toEqual([
    t('holiday-theme.send-link'),
    t('send-link'),
    t('delete-share-link'),
  ]);
  await app.settle(app.phone.sheet.close);

  await change({ appTheme: { appThemeEnabled: false } });
  await tap(1);
  await app.press(t('share'));
  expect(app.phone.sheet.shown?.options).toEqual([t('send-link'), t('send-copy')]);
  await app.settle(() => app.phone.sheet.choose(t('send-copy')));
  expect([app.phone.downloads.length, app.state.media.isSelectMode]).toEqual([1, false]);
});

// Each row gives the scene the page is opened from, the text of its button, the action that must
// carry the ids, and the scene shown at the end.
test.each([
  ['activity', 'family-tab.post-to-kinfold', FAMILY_TAB.POST_TO_FAMILY, 'activity'],
  ['mediaView', 'album-create-new', ALBUMS.SAVE_SELECTED_FILES, 'albumPage'],
  ['albumPage', 'album-add-photos', ALBUMS.ADD_FILES_TO_ALBUM, 'albumPage'],
  ['DrawerOpen', 'add-button', IMPORT.CHOOSE_IMPORT_TO_OVERFLOW_SHEET_SHOW, 'mediaViewSelect'],
] as const)('photos picked from %s are handed over by "%s"', async (scene, text, type, end) => {
  const { app, photos, tap, payloadOf, toldBy } = await startSelecting({ edition: 'ulo' });
  if (scene !== 'DrawerOpen') await app.settle(() => app.nav.navToScene(scene as SceneKey));
  await app.advance(1000);
  if (!app.state.media.isSelectMode) await app.dispatch(app.actions.media.onSelectMode());
  await app.settle(() => app.nav.navToScene('mediaViewSelect', { scene }));
  await app.advance(1000);
  expect(screen.queryByTestId('media-select-button')).toBeNull();
  await tap(1);

  const types = await toldBy(() => app.press(t(text)).then(() => app.advance(1000)));
  const stays = end === 'mediaViewSelect';
  // The payloads differ in shape, some a bare list and some an object around it. Searching the
  // text for the list with its brackets works for both, and fails if a second id was handed over.
  expect(JSON.stringify(payloadOf(type))).toContain(`["${photos[1]?.id}"]`);
  expect([app.nav.getCurrentScene(), app.state.media.isSelectMode]).toEqual([end, stays]);
  // Leaving the page resets the list's type once. For the drawer the page stays open, so no reset
  // may happen yet.
  expect(types.filter((told) => told === MEDIA.TYPE_SELECTED)).toHaveLength(stays ? 0 : 1);
});

test('the page for picking photos can be closed offline, also when select mode has ended beneath it', async () => {
  const { app } = await startSelecting();
  await app.settle(() => app.nav.navToScene('mediaViewSelect', { scene: 'DrawerOpen' }));
  await app.advance(1000);
  // The action that began select mode ends it here, while the picking page is still open above.
  await app.dispatch(app.actions.media.onSelectMode());
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  await app.press(t('cancel'));
  expect(app.nav.getCurrentScene()).toBe('mediaView');
});

test('who looks at an album while they pick photos for a post goes on with their picks', async () => {
  const { app, tap, photos, payloadOf } = await startSelecting({ edition: 'ulo' });
  await app.settle(() => app.nav.navToScene('activity'));
  await app.dispatch(app.actions.importItems.onShowChooseImportSource({ isImportAndCreatePost: true }));
  await app.settle(() => app.phone.sheet.choose(app.phone.sheet.shown?.options[0] ?? ''));
  await app.advance(1000);
  await tap(1);

  const fileGroupId = await app.controls.addAlbum({ name: 'Lake', photos: 3 });
  const deviceId = app.box.world.box.id;
  // The notice about a changed album leads away to that album's page while the picking page waits
  // beneath.
  await app.dispatch(app.actions.onesignal.onAlbumShareModified({ deviceId, fileGroupId }));
  await app.advance(1000);
  expect(app.nav.getCurrentScene()).toBe('albumPage');
  await app.press(t('albums-back'));
  expect(screen.getByRole<HTMLButtonElement>('button', { name: t('select-date') }).disabled).toBe(false);
  const onShow = () => screen.getAllByRole('checkbox').map((photo) => photo.ariaLabel);
  const before = onShow();
  const { content } = app.box.world.box;
  const { id: _, ...newest } = content.tree.timeline[0] as Item;
  // The new photo is in the box, but while photos are being picked the list must not shift under
  // the finger, even after a minute.
  content.create({ ...newest, name: 'Late.jpg' });
  await app.advance(60_000);
  expect(onShow(), 'the list keeps still').toEqual(before);
  await app.settle(() => fireEvent.click(screen.getByTestId('media-select-button')));
  expect(JSON.stringify(payloadOf(FAMILY_TAB.POST_TO_FAMILY))).toContain(`["${photos[1]?.id}"]`);
});

test('whoever is led away by a link while selecting, picking or choosing finds the tabs with their bars', async () => {
  const { app, tap } = await startSelecting();
  // Goes to another tab as a link would, and reports whether the tabs are there and whether select
  // mode, the choice of an album or the making of one is still on.
  const follow = async () => {
    await app.settle(() => app.nav.navToScene('activity'));
    await app.advance(1000);
    const { isSelectMode, selectAlbumFromPage } = app.state.media;
    return [
      screen.queryAllByRole('tab').length > 0,
      isSelectMode,
      selectAlbumFromPage,
      app.state.albums.creatingAnAlbumMode,
    ];
  };
  const free = [true, false, '', false];
  expect(await follow(), 'from a selection').toEqual(free);

  await app.press('Photos', 'tab');
  await app.press(t('edit-and-organize').toUpperCase());
  await tap(0);
  await app.press(t('album-add-to-existing'));
  expect(await follow(), 'from the choice of an album').toEqual(free);

  await app.press('Albums', 'tab');
  await app.press(t('create-an-album'));
  await app.settle(() => app.phone.sheet.choose(app.phone.sheet.shown?.options[0] ?? ''));
  await app.advance(1000);
  expect(app.nav.getCurrentScene()).toBe('mediaViewSelect');
  expect(await follow(), 'from picking photos').toEqual(free);
});

test('what was picked for an album outlives a moment without a network, also behind the lock', async () => {
  const { app, tap, payloadOf, photos } = await startSelecting();
  // Ends the select mode of the photos tab, so that picking starts from the albums tab.
  await app.dispatch(app.actions.media.onSelectMode());
  await app.press('Albums', 'tab');
  await app.press(t('create-an-album'));
  await app.settle(() => app.phone.sheet.choose(app.phone.sheet.shown?.options[0] ?? ''));
  await app.advance(1000);
  await tap(1);
  await tap(4);
  const look = () => [
    !!screen.queryByText(t('select-mode-title-items-selected', { numberOfSelectedFiles: 2 })),
    !!screen.queryByTestId('media-select-button'),
  ];

  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
  expect(app.nav.isLocked()).toBe(true);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  await app.settle(() => app.nav.unlock());
  // The count of two is kept without a network, but the button that hands the photos over is gone
  // until the network returns.
  expect(look(), 'without a network').toEqual([true, false]);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(60_000);
  expect(look(), 'with the network back').toEqual([true, true]);
  await app.settle(() => fireEvent.click(screen.getByTestId('media-select-button')));
  expect(payloadOf(ALBUMS.SAVE_SELECTED_FILES)).toEqual([photos[1]?.id, photos[4]?.id]);
});
