import { expect, test, vi } from 'vitest';
import { SWITCH_DEVICE } from '@/config/constants';
import { onLoadedState } from '@/store/rootReducer';
import { getFileSystems, getIsFolderLoading, getMediaFiles } from '@/store/selectors';
import { startApp } from '../testing/startApp';

async function withBoxes(...photos: number[]) {
  const ids: string[] = [];
  const app = await startApp({
    async before({ box }) {
      await box.controls.setPermission({ name: 'photo', status: 'authorized' });
      for (const count of photos) ids.push((await box.controls.addBox({ photos: count })).id);
    },
  });
  await app.advance(1000);
  return {
    app,
    ids,
    switchTo: (at: number) => app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: ids[at] })),
    timelinesOf: (at: number) =>
      app.box.requests().filter(({ address }) => address.includes(`/${ids[at]}/`) && address.includes('filesSearch')),
  };
}

test('of two switches in a row only the second box is loaded, and nothing is left of the first', async () => {
  const { app, switchTo, timelinesOf } = await withBoxes(5, 3);
  expect(app.select(getMediaFiles)?.length).toBeGreaterThan(5);
  await switchTo(0);
  await app.advance(2000);
  await switchTo(1);
  await app.advance(6000);
  expect([app.select(getMediaFiles)?.length, timelinesOf(0)]).toEqual([3, []]);
  expect(timelinesOf(1)).not.toEqual([]);
});

test.each(['/userinfo', '/device/v1/user/'])(
  'a switch in the middle of a slow start (%s) does not end it',
  async (match) => {
    const { app, switchTo } = await withBoxes(3);
    await app.controls.addFault({ match, delayMs: 4000, times: 1 });
    await app.restart();
    expect(app.select(getIsFolderLoading)).toBe(true);
    await switchTo(0);
    await app.advance(15_000);
    expect([app.select(getIsFolderLoading), app.select(getMediaFiles)?.length]).toEqual([false, 3]);
  },
);

test('the lists of a box do not go on loading because the one before it was off at the start', async () => {
  const { app, switchTo } = await withBoxes(3);
  await app.controls.unplug({});
  await app.restart();
  await app.advance(15_000);
  await switchTo(0);
  await app.advance(15_000);
  expect([app.select(getIsFolderLoading), app.select(getMediaFiles)?.length]).toEqual([false, 3]);
});

test('who goes to and fro between boxes keeps the pictures of both, until one is lost or they sign out', async () => {
  const { app, ids, switchTo } = await withBoxes(3, 4);
  const { caches } = await import('@/components/pictures/loading/caches');
  const clear = vi.fn();
  (caches as (() => void)[]).push(clear);
  for (const at of [0, 1, 0]) {
    await switchTo(at);
    await app.advance(10_000);
  }
  expect(clear).not.toHaveBeenCalled();
  // First the one that is not in use.
  for (const [index, at] of [1, 0].entries()) {
    app.box.world.boxes.get(ids[at] ?? '')?.members.clear();
    for (let refreshes = 0; refreshes < 2; refreshes++) {
      await app.dispatch(app.actions.settingsActions.onRefreshRequested());
      await app.advance(3000);
    }
    expect(clear).toHaveBeenCalledTimes(index + 1);
  }
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(3000);
  expect(clear.mock.calls.length).toBeGreaterThan(2);
});

test('a sign-out ends a switch', async () => {
  const { app, switchTo } = await withBoxes(3);
  await switchTo(0);
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(2000);
  const told = app.told.length;
  await app.advance(6000);
  expect(app.told.slice(told).map(({ type }) => type)).not.toContain(app.actions.albums.onAlbumsAvailable(true).type);
});

test('the spinner after a set-up ends although another list of boxes comes meanwhile', async () => {
  const { app, ids } = await withBoxes(3);
  const readBoxes = () => app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.dispatch(
    onLoadedState({ onboarding: { ...app.state.onboarding, attachedDevice: { deviceId: ids[0] } as never } }),
  );
  await app.settle(() => app.nav.navToScene('attachmentStatus'));
  await readBoxes();
  expect([app.nav.getCurrentScene(), app.state.session.currentDeviceID]).toEqual(['multiDeviceSwitchSpinner', ids[0]]);
  await app.advance(5500);
  await readBoxes();
  await app.advance(2500);
  expect(app.nav.getCurrentScene()).toBe('onboardingAllDone');
});

test('on pvo a switch ends with the network shares of the new box, and without a dialog', async () => {
  const app = await startApp({ edition: 'pvo' });
  const { id } = await app.controls.addBox({ photos: 3 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(1000);
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: id }));
  expect(app.state.ui.deviceSwitched).toBe(SWITCH_DEVICE.SPINNER);
  await app.advance(9000);
  const asked = app.box.requests().filter(({ address }) => address.includes(`/${id}/`));
  expect(asked.some(({ address }) => address.includes('/filesystems'))).toBe(true);
  expect([app.state.ui.deviceSwitched, app.select(getFileSystems)]).toEqual([SWITCH_DEVICE.DONE, expect.any(Array)]);
});

test('nobody goes back from the settings to a search on the box before, nor to a photo of it', async () => {
  const app = await startApp({
    edition: 'ulo',
    screens: true,
    before: ({ box }) => box.controls.addBox({ name: 'Cabin', photos: 4 }),
  });
  await app.press('Search');
  await app.advance(1000);
  await app.press('Harbour');
  await app.advance(1000);
  await app.press(/^IMG_20260518_1804/);
  expect(app.nav.getCurrentScene()).toBe('fileSlider');
  await app.controls.openLink({ url: 'sorelo://settings' });
  await app.advance(1000);
  await app.press(/^Open the settings for Cabin/);
  await app.advance(10_000);
  await app.press('OK');
  await app.press('Back');
  expect(app.nav.getCurrentScene()).toBe('fileExplorer');
});

test.each([
  'albumPageCameraRoll',
  'albumShare',
  'createPrivateShare',
  'familyDetails',
  'familyTabInvite',
  'fileInfo',
  'fileMove',
  'fileRename',
  'historyPathDropdown',
  'imagePicker',
  'mediaTimeLine',
  'mediaViewSelect',
  'peopleWithAccess',
  'removeMemoryModal',
  'selectUploadFolderPage',
] as const)('what was looked up or about to be done on a box (%s) ends with it', async (scene) => {
  const app = await startApp({ screens: true, before: ({ box }) => box.controls.addBox({ name: 'Cabin' }) });
  const itemId = await app.controls.findItem({ item: 'Music' });
  const { onMoveSingleFileSelected, onRenameFileSelected } = app.actions.files;
  if (scene === 'fileMove') await app.dispatch(onMoveSingleFileSelected({ itemId }));
  if (scene === 'fileRename') await app.dispatch(onRenameFileSelected(itemId));
  await app.settle(() => app.nav.navToScene(scene));
  // Another phone of the owner has erased it.
  app.box.world.box.members.clear();
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(3000);
  expect(app.nav.getCurrentScene()).toBe('activity');
});
