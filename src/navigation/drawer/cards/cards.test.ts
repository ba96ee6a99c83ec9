import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { startScreens } from '@/app/testing/startScreens';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import type { BackupProgress } from '@/platform/transfers/types';
import { getCameraDeviceIdAutoBackupTo, getCurrentDeviceID, getDevices, getToken } from '@/store/selectors';
import { BACKUP, DD } from '@/store/types/content/uploads';

const running = {
  isDeviceConnected: true,
  isDeviceSelected: true,
  ImagesLeft: 20,
  ImagesTotal: 40,
  VideosLeft: 5,
  VideosTotal: 10,
  ThumbnailFileId: '',
};
const DONE = { ...running, ImagesLeft: 0, VideosLeft: 0, isCompleted: true };
const shows = (text: string | RegExp) => !!screen.queryByText(text);

async function startBackup(setting?: Parameters<typeof startScreens>[0]) {
  const { app, change, toldBy } = await startScreens(setting);
  await change({ settings: { cameraAutoBackup: true } });
  await app.press('Menu');
  const emit = (record: BackupProgress) =>
    app.settle(() => app.phone.transfers.emit('BackupProgress', { ...running, ...record }));
  const lastCall = (name: string) => app.phone.transfers.calls.findLast(([called]) => called === name)?.[1];
  return { app, change, toldBy, emit, lastCall };
}

test('on Android the backup card counts while the menu is open, and catches up when it opens again', async () => {
  const { app, change, emit, lastCall } = await startBackup();
  await emit({});
  expect(screen.getByRole('progressbar', { name: '25 left' }).getAttribute('aria-valuenow')).toBe('50');

  await app.settle(app.nav.drawerClose);
  expect(lastCall('enableAutoBackupProgress')).toBe(false);
  await emit({ isLowPowerMode: true });
  expect(shows('25 left')).toBe(true);

  app.phone.transfers.progress = { ...running, ImagesLeft: 1 };
  await app.press('Menu');
  expect([shows('6 left'), lastCall('enableAutoBackupProgress')]).toEqual([true, true]);

  // Turned off while the card sleeps, and on again with the menu open.
  await app.settle(app.nav.drawerClose);
  await change({ settings: { cameraAutoBackup: false } });
  await app.press('Menu');
  await change({ settings: { cameraAutoBackup: true } });
  await emit({ ImagesLeft: 2 });
  expect(shows('7 left')).toBe(true);
});

test('a backup that is through before its switch has been read still shows', async () => {
  const { app, change } = await startBackup();
  await change({ settings: { cameraAutoBackup: null } });
  app.phone.transfers.progress = DONE;
  await change({ settings: { cameraAutoBackup: true } });
  expect(shows(/backed up to/i)).toBe(true);
});

test('of several boxes the card names the one that gets the photos, whichever is on show', async () => {
  const { app, change, emit } = await startBackup({
    before: ({ box }) => box.controls.addBox({ name: 'Cabin', photos: 1 }),
  });
  const boxes = app.select(getDevices);
  expect(boxes.map(({ name }) => name)).toEqual([DEFAULT_DEVICE_NAME, 'Cabin']);
  for (const { deviceId: currentDeviceID } of boxes) {
    await change({ session: { currentDeviceID } });
    for (const { deviceId, name } of boxes) {
      await app.dispatch(app.actions.backupActions.onSetBackupToDevice({ deviceId }));
      await emit({ ...DONE, isDeviceFull: false });
      screen.getByText(`Photos backed up to ${name}`);
      await emit({ isDeviceFull: true });
      screen.getByText(new RegExp(`^${name} is full`));
      await emit({ isDeviceOffline: true });
      screen.getByText(`${name}: Device is offline`);
      await emit({ isDeviceOffline: false });
    }
  }
});

test.each([
  ['migrating', 'Upgrading…'],
  ['recovering', 'Device recovering'],
] as const)('a box that is %s is not called offline, so that nobody unplugs it', async (key, told) => {
  const { app, emit } = await startBackup();
  await app.dispatch(app.actions.backupActions.onSetBackupToDevice({ deviceId: app.select(getCurrentDeviceID) }));
  await app.controls.reportTrouble({ key });
  await app.dispatch(app.actions.media.onRefreshMedia());
  await emit({ isDeviceOffline: true });
  const shown = () => {
    const onShow = screen.queryAllByText(told).filter((text) => !text.closest('[inert]'));
    return [onShow.length, shows('Device is offline')];
  };
  expect(shown()).toEqual([1, false]);
  // It restarts meanwhile, and the cloud has lost touch with it.
  await app.controls.unplug({});
  await app.advance(10_000);
  expect(app.select(getDevices)[0]?.cloudConnected).toBe(false);
  expect(shown()).toEqual([1, false]);
  // After a power cut, too, but for longer.
  for (let minutes = 0; minutes < 11; minutes++) await app.advance(60_000);
  expect(shown()).toEqual([0, true]);

  await app.controls.plug({});
  await app.controls.reportTrouble({ key: 'none' });
  await app.dispatch(app.actions.media.onRefreshMedia());
  expect(shows('Device is offline')).toBe(true);
});

test('a card that hears of the end just after going to sleep does not stay at "backed up"', async () => {
  const { app, emit } = await startBackup();
  await emit({});
  await app.settle(app.nav.drawerClose);
  const { transfers } = await import('@/platform/transfers');
  vi.spyOn(transfers, 'getBackupProgress').mockImplementationOnce(
    () => new Promise((resolve) => setTimeout(resolve, 5000, DONE)),
  );
  await app.press('Menu');
  await app.settle(app.nav.drawerClose);
  await app.advance(5000);

  app.phone.transfers.progress = running;
  await app.press('Menu');
  expect([shows(/backed up to/i), shows('25 left')]).toEqual([false, true]);
});

test('on iOS a pause is pending until a record shows it, and failed items are offered an explanation', async () => {
  const { app, emit, lastCall, toldBy } = await startBackup({ os: 'ios' });
  await emit({});
  await app.press('Pause the backup');
  expect([shows('Pausing…'), lastCall('toggleBackupPaused')]).toEqual([true, true]);
  await emit({ isPaused: true });
  expect(shows('Paused')).toBe(true);
  await app.press('Resume the backup');
  expect([shows('Resuming…'), lastCall('toggleBackupPaused')]).toEqual([true, false]);
  await emit({ isPaused: false });
  expect(shows('25 left')).toBe(true);

  await emit({ isCompleted: true });
  expect(await toldBy(() => app.press(/couldn’t be backed up/))).toContain(BACKUP.SOME_ITEMS_FAILED_STATE_WAS_SHOWN);
  expect([shows(/couldn’t be backed up/), shows('Learn more'), shows(/backed up to/i)]).toEqual([true, false, false]);
});

test('the switch turns the backup on for the selected box, but not without the photos', async () => {
  const { app, change, toldBy } = await startBackup({ os: 'ios' });
  await change({ settings: { cameraAutoBackup: false } });
  const turnOn = () => toldBy(() => app.press('Turn auto backup ON', 'switch'));
  await app.controls.setPermission({ name: 'photo', status: 'denied' });
  expect(await turnOn()).not.toContain(BACKUP.AUTO_BACKUP_SET);
  expect(app.phone.alert.shown?.message).toMatch(/^To back up automatically/);

  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  expect(await turnOn()).toContain(BACKUP.AUTO_BACKUP_SET);
  expect(app.select(getCameraDeviceIdAutoBackupTo)).toBe(app.select(getCurrentDeviceID));
});

test('on pvo a lost folder stops the card, and its alert turns the backup off', async () => {
  const { app, change, emit, toldBy } = await startBackup({ edition: 'pvo' });
  expect(await toldBy(() => emit({ isRootNotFound: true }))).toContain(BACKUP.SET_BACKUP_FOLDER_ACCESS_DENIED);
  await change({ autoBackupProgress: { isAccessDeniedError: true } });
  await app.press(/Backup has stopped/);
  expect(await toldBy(() => app.settle(() => app.phone.alert.press('OK')))).toEqual(
    expect.arrayContaining([BACKUP.SET_BACKUP_FOLDER_ACCESS_ENABLED, BACKUP.AUTO_BACKUP_SET]),
  );
});

async function startCleanUp() {
  const started = await startScreens({ os: 'ios' });
  const { app } = started;
  const merges = await import('@/net/endpoints/content/merges');
  const at = [app.box.world.box.network.proxyURL, app.select(getToken) ?? '', 'test'] as const;
  const [to, from] = [
    await app.controls.findItem({ item: 'Documents' }),
    await app.controls.findItem({ item: 'Recipes' }),
  ];
  const startJob = () => merges.postParentsMerges(...at, to, [from], false);
  const polls = () => app.box.requests('parentsMerges').filter(({ method }) => method === 'GET').length;
  return { ...started, merges, at, startJob, polls };
}

test('the clean-up card follows a job from its start to its end, and then asks to be hidden', async () => {
  const { app, change, toldBy, startJob, polls, merges, at } = await startCleanUp();
  await change({ dd: { dCard: true, brdcrmb: true } });
  await app.advance(4000);
  expect([shows(/^Tap to remove duplicates/), polls()]).toEqual([true, 1]);

  expect((await startJob()).status).toBe(201);
  expect((await startJob()).status).toBe(409);
  await change({ dd: { brdcrmb: false } });
  await app.advance(3000);
  expect(shows('Removing duplicates…')).toBe(true);
  await app.advance(2500);
  expect([shows('Done'), polls()]).toEqual([true, 3]);
  expect(await toldBy(() => app.advance(3700))).toContain(DD.DD_CARD_HIDE);
  expect(polls()).toBe(3);

  const [job] = (await merges.getParentsMergesAll(...at)).parentsMerges;
  expect(job?.movedFiles).toBeGreaterThan(0);
});

test('a job that still scans leaves the invitation in its place', async () => {
  const { app, change, startJob, polls } = await startCleanUp();
  await startJob();
  await change({ dd: { dCard: true } });
  await app.advance(4000);
  expect([shows(/^Tap to remove duplicates/), polls()]).toEqual([true, 1]);
});

test('a job that runs already is followed, until the box fails or the job is cancelled', async () => {
  const { app, change, startJob, merges, at } = await startCleanUp();
  await startJob();
  await app.advance(1000);
  await change({ dd: { dCard: true } });
  expect(shows('Removing duplicates…')).toBe(true);
  await app.controls.addFault({ match: 'parentsMerges', status: 400, times: 1 });
  await app.advance(2000);
  expect(shows(/^Tap to remove duplicates/)).toBe(true);

  const [job] = (await merges.getParentsMergesAll(...at)).parentsMerges;
  const location = merges.locationOfMerge(job?.id ?? '');
  await merges.deleteParentsMergesByID(...at, location);
  expect(await merges.getParentsMergesByID(...at, location)).toMatchObject({ status: 'cancelled' });

  await app.press('Menu');
  await app.press(/^Tap to remove duplicates/);
  await app.advance(200);
  expect(app.nav.getCurrentScene()).toBe('dd');
});
