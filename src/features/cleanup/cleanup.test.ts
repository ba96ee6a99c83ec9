import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { nameWholeAddresses } from '@/app/testing/nameWholeAddresses';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { startScreens } from '@/app/testing/startScreens';
import { startBackup } from '@/app/testing/starts/startBackup';
import { getHasMenuNews } from '@/navigation/tabs/selectors';
import { getCurrentDeviceID, getDdFolders } from '@/store/selectors';

const OWN = "Ada's A_B Camera Roll Backup";
const [OLD, WORK] = ['Old iPhone Camera Roll Backup', 'Work iPhone Camera Roll Backup'];
const shows = (text: string | RegExp) => !!screen.queryByText(text);
const hasFailed = () => shows(/^Something went wrong while removing/);

async function startCleanUp(setting?: Setting) {
  const { app, change } = await startScreens({
    os: 'ios',
    device: { name: 'Ada’s A/B' },
    async before({ box }) {
      await box.controls.setConsent({ accepted: true });
      await box.controls.setPermission({ name: 'photo', status: 'authorized' });
      await box.controls.addDuplicateFolders({ name: OWN });
    },
    ...setting,
  });
  const rootId = await app.controls.findItem({ item: '' });

  async function finishBackup({ deviceId = app.select(getCurrentDeviceID) } = {}) {
    const cameraAutoBackupTo = { deviceId, rootId } as never;
    await change({ settings: { cameraAutoBackupTo } });
    await app.dispatch(app.actions.autoBackupNotification.onAutoBackupCompleteReceived(true));
  }
  const open = () => app.settle(() => app.nav.navToScene('dd'));
  async function choose(...names: string[]) {
    await open();
    await app.press('Continue');
    await app.press('Continue');
    for (const name of names) await app.press(new RegExp(name), 'checkbox');
  }
  async function startJob() {
    await app.controls.holdMerges({ isHeld: true });
    await choose(OLD, WORK);
    await app.press('Continue');
    await app.press('Continue');
  }
  const namesIn = async (folder: string) => (await app.controls.readFolder({ folder })).map(({ name }) => name);
  const starts = () => app.box.requests('parentsMerges').filter(({ method }) => method === 'POST');
  const found = () => app.select(getDdFolders)?.otherABFolders.map(({ name }) => name);
  return { app, finishBackup, open, choose, startJob, namesIn, starts, found };
}

test('the check needs a finished backup to this box, and folders side by side', async () => {
  const { app, finishBackup, found } = await startCleanUp({ screens: false });
  await app.controls.addItem({ kind: 'folder', folder: 'Documents', name: 'Deep Camera Roll Backup' });
  await finishBackup({ deviceId: 'another' });
  expect(app.box.requests('parentAndName')).toEqual([]);

  await app.controls.addFault({ match: 'parentAndName', status: 404, times: 1 });
  await finishBackup();
  await app.controls.addFault({ match: 'textWithFilter', status: 400, times: 1 });
  await finishBackup();
  expect([found(), app.takeErrors().length]).toEqual([undefined, 1]);

  await finishBackup();
  expect(found()).toEqual([OLD, WORK]);
});

test('nothing is moved into a backup folder in the trash, nor out of one', async () => {
  const { app, finishBackup, found } = await startCleanUp({ screens: false });
  const file = { id: 'gone', name: OWN, parentID: await app.controls.findItem({ item: '' }), trashed: true };
  for (const [match, body] of [
    ['parentAndName', file],
    ['textWithFilter', { matches: [{ file }] }],
  ] as const) {
    await app.controls.addFault({ match, status: 200, body, times: 1 });
    await finishBackup();
    expect(found()).toBeUndefined();
  }
});

test('a real backup leads to the check, but not while a photo is left', async () => {
  const { app, folder, switchOn, onPhone } = await startBackup({ os: 'ios', screens: true });
  await app.controls.addDuplicateFolders({ name: folder });
  const name = (await onPhone())[0]?.name ?? '';
  await app.controls.spoilPhonePhoto({ name, isSpoiled: true });
  await switchOn();
  await app.dispatch(app.actions.dd.onRestartDdInit());
  expect(app.box.requests('textWithFilter')).toEqual([]);

  await app.controls.spoilPhonePhoto({ name, isSpoiled: false });
  expect(app.select(getDdFolders)?.otherABFolders.map(({ name }) => name)).toEqual([OLD, WORK]);
  expect(shows(/^You can now remove/)).toBe(true);
});

test.each([
  ['on Android', { os: 'android' }],
  ['of an old box', { before: ({ box }) => Object.assign(box.world.box, { apiVersion: '2.9.0' }) }],
] satisfies [string, Setting][])('nothing is asked %s', async (_, setting) => {
  const { app, finishBackup } = await startCleanUp({ screens: false, ...setting });
  await finishBackup();
  expect(app.box.requests('parentAndName')).toEqual([]);
});

test('a switch of box forgets what was found, and a switch back finds it again', async () => {
  const { app, finishBackup, found } = await startCleanUp({ screens: false });
  const home = app.select(getCurrentDeviceID);
  const other = await app.controls.addBox({ photos: 0 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await finishBackup();
  for (const [deviceId, expected] of [
    [other.id, undefined],
    [home, [OLD, WORK]],
  ] as const) {
    await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
    await app.advance(5000);
    expect(found()).toEqual(expected);
  }
});

test('from the pop-up two folders are merged, no distinct photo is lost, and the hints stay away', async () => {
  const { app, finishBackup, namesIn, starts } = await startCleanUp();
  expect(app.select(getHasMenuNews)).toBe(false);
  await finishBackup();
  expect(app.select(getHasMenuNews)).toBe(true);
  await app.press(/^learn more/i);
  await app.press('Continue');
  await app.press('Continue');
  for (const name of [OLD, WORK]) await app.press(new RegExp(name), 'checkbox');
  await app.press('Continue');

  await app.controls.addFault({ match: 'exclusive', delayMs: 1000 });
  await app.press('Continue');
  await app.settle(() => fireEvent.click(screen.getByTestId('dd-primary')));
  await app.advance(17_000);
  expect(starts()).toHaveLength(1);
  expect(screen.getByText('Files scanned: 10').parentElement?.textContent).toMatch(/removed: 7.*Backup”: 3$/);
  expect(await namesIn(OWN)).toEqual([1, 2, 3, 4, 5, 6, '6 (1)', 8, 10].map((number) => `IMG_${number}.jpg`));
  await expect(namesIn(OLD)).rejects.toThrow('There is no');
  expect(app.box.requests('parentsMerges/')).toHaveLength(2);

  const events = (await app.controls.readReceived({ receiver: 'analytics' })).map(({ text }) => JSON.parse(text));
  expect(events.filter(({ name }) => name.startsWith('dedup')).map(({ attributes }) => attributes)).toMatchObject([
    { dedupeOnly: 'false' },
    { deletedFiles: '7', durationInSeconds: '5' },
  ]);

  await app.press('Close');
  await app.controls.addDuplicateFolders({ name: OWN });
  await finishBackup();
  expect([shows(/^You can now remove/), app.state.engagements.ddBrdcrmb.status]).toEqual([false, true]);
});

test('a folder is named in the quotation marks of the language', async () => {
  const { app, finishBackup, open } = await startCleanUp({ device: { name: 'Ada’s A/B', locale: 'de-DE' } });
  await finishBackup();
  await open();
  await app.press('Weiter');
  await app.press('Weiter');
  expect(screen.getByRole('switch', { name: / nach „.+“$/ })).toBeDefined();
});

test('on pvo, without moving, the job starts at once and leaves what is no duplicate', async () => {
  const { app, finishBackup, choose, namesIn } = await startCleanUp({ edition: 'pvo' });
  await finishBackup();
  await choose(OLD, WORK, WORK);
  expect(shows(/duplicates on: Family/)).toBe(true);
  await app.press(/^Move all/, 'switch');
  await app.press('Continue');
  await app.advance(5000);
  expect([await namesIn(OLD), (await namesIn(WORK)).length]).toEqual([['IMG_6.jpg', 'IMG_8.jpg'], 4]);
});

test('a chosen folder that is no longer on show is not sent, and a start without a location fails', async () => {
  const { app, choose, starts } = await startCleanUp();
  await choose(OLD, WORK);
  await app.press('Continue');
  await app.controls.changeItem({ item: WORK, name: 'Keep these' });
  await app.press('Go back');
  await app.press('Continue');
  await app.controls.addFault({ match: 'exclusive', status: 200, body: {} });
  await app.press('Continue');
  expect(JSON.parse(`${starts()[0]?.body}`).sourceParentIDs).toEqual([await app.controls.findItem({ item: OLD })]);
  expect(hasFailed()).toBe(true);
});

test('a job is followed though the answer to its start is lost, also when it has ended by the time the box is asked', async () => {
  const { app, startJob, choose, starts } = await startCleanUp();
  await app.controls.addFault({ match: 'exclusive', isCut: true });
  await startJob();
  await app.advance(6000);
  expect([hasFailed(), shows('Files scanned: 5'), starts().length]).toEqual([false, true, 1]);

  await app.controls.endMerge({ status: 'completed' });
  await app.controls.holdMerges({ isHeld: false });
  await app.advance(5000);
  await app.press('Close');
  await app.controls.addDuplicateFolders({ name: OWN });
  await choose(OLD);
  await app.press('Continue');
  await app.controls.addFault({ match: 'parentsMerges', method: 'GET', delayMs: 6000, times: 2 });
  await app.press('Continue');
  await app.advance(15_000);
  expect([hasFailed(), shows(/^Files scanned: 6/), starts().length]).toEqual([false, true, 2]);
});

test('a job is followed, and can be cancelled, where a relay tells its whole address', async () => {
  const { app, startJob } = await startCleanUp();
  nameWholeAddresses(app.box);
  await startJob();
  await app.advance(6000);
  expect([hasFailed(), shows('Files scanned: 5')]).toEqual([false, true]);
  await app.press('Cancel');
  await app.settle(() => app.phone.alert.press('Yes'));
  expect(shows('Process canceled')).toBe(true);
});

test('a start that has never reached the box is told as failed, though an earlier job was completed', async () => {
  const { app, choose, starts } = await startCleanUp();
  async function merge(folder: string) {
    await choose(folder);
    await app.press('Continue');
    await app.press('Continue');
    await app.advance(120_000);
  }
  await merge(OLD);
  await app.press('Close');
  await app.controls.addFault({ match: 'exclusive', isSilent: true });
  await merge(WORK);
  expect([hasFailed(), starts().length]).toEqual([true, 2]);
});

test('a folder that is renamed while the confirmation stands open is left alone', async () => {
  const { app, choose, namesIn, starts } = await startCleanUp();
  await choose(OLD, WORK);
  await app.press('Continue');
  await app.controls.changeItem({ item: WORK, name: 'Our wedding' });
  await app.press('Continue');
  await app.advance(5000);
  expect(await namesIn('Our wedding')).toHaveLength(4);
  await expect(namesIn(OLD)).rejects.toThrow('There is no');
  expect(starts()).toHaveLength(1);
});

test.each([
  ['is asked for', ({ press }: TestApp) => press('Try again')],
  [
    'follows a moment without a network',
    async ({ controls, advance }: TestApp) => {
      for (const type of ['none', 'cellular'] as const) {
        await controls.setNetwork({ type });
        await advance(5000);
      }
    },
  ],
])(
  'without any folder that was confirmed nothing starts, and a try that %s begins with another choice',
  async (_, tryAgain) => {
    const { app, choose, starts } = await startCleanUp();
    await choose(OLD);
    await app.press('Continue');
    await app.controls.changeItem({ item: OLD, name: 'Older iPhone Camera Roll Backup' });
    await app.press('Continue');
    expect([hasFailed(), starts()]).toEqual([true, []]);

    await tryAgain(app);
    await app.press('Continue');
    await app.press('Continue');
    for (const folder of screen.getAllByRole('checkbox')) expect(folder.getAttribute('aria-checked')).toBe('false');
  },
);

test.each([
  ['the old folders', [OLD, WORK]],
  ['that of this phone', [OWN]],
])('once another device has tidied away %s, the side menu leads only once to a page that fails', async (_, folders) => {
  const { app, finishBackup } = await startCleanUp();
  await finishBackup();
  await app.press(/^not now/i);
  for (const item of folders) await app.controls.deleteItem({ item });
  await finishBackup();
  await app.press('Menu');
  await app.press(/^Tap to remove duplicates/);
  await app.advance(600);
  await app.press('Continue');
  await app.press('Continue');
  expect(hasFailed()).toBe(true);
  await app.press('Close');
  await app.press('Menu');
  expect(shows(/^Tap to remove duplicates/)).toBe(false);

  await app.controls.addDuplicateFolders({ name: OWN });
  await finishBackup();
  expect(shows(/^Tap to remove duplicates/)).toBe(true);
});

test('a switch of box closes the wizard, and what it was about to start', async () => {
  const { app, choose, starts } = await startCleanUp();
  const other = await app.controls.addBox({ photos: 0 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await choose(OLD);
  await app.press('Continue');
  await app.controls.addFault({ match: 'parentAndName', delayMs: 1000, times: 1 });
  await app.press('Continue');
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: other.id }));
  await app.advance(5000);
  expect([app.nav.getCurrentScene() === 'dd', starts()]).toEqual([false, []]);
});

test('a job outlasts a hidden wizard and a lost network, and is cancelled half-way', async () => {
  const { app, open, startJob, namesIn } = await startCleanUp();
  await startJob();
  await app.press('Hide progress');
  await app.advance(5000);
  await open();
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(6000);
  expect(shows('Files scanned: 5')).toBe(false);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(3000);
  expect(shows('Files scanned: 5')).toBe(true);

  await app.press('Cancel');
  await app.settle(() => app.phone.alert.press('Yes'));
  expect([shows('Process canceled'), shows('Files scanned: 5')]).toEqual([true, true]);
  expect(await namesIn(WORK)).toHaveLength(4);
});

test('a wizard that is hidden while the box still scans, and opened again, shows the job and offers no other', async () => {
  const { app, open, startJob } = await startCleanUp();
  await startJob();
  await app.settle(() => app.nav.pop());
  await open();
  expect([shows('Files scanned: 0'), shows(/^Organizing/), shows('Auto backup folder')]).toEqual([false, true, false]);
  await app.advance(6000);
  expect(shows('Files scanned: 5')).toBe(true);
});

test('a folder that the box is still moving photos out of is not deleted with the rest of them', async () => {
  const { app, startJob, namesIn } = await startCleanUp();
  const [root, work] = [await app.controls.findItem({ item: '' }), await app.controls.findItem({ item: WORK })];
  await startJob();
  await app.press('Hide progress');
  const { onFolderSelected, onDeleteSelected } = app.actions.files;
  await app.dispatch(onFolderSelected(root));
  await app.dispatch(onDeleteSelected(work, root));
  await app.controls.endMerge({ status: 'cancelled' });
  expect(await namesIn(WORK)).toHaveLength(4);

  await app.controls.addFault({ match: 'parentsMerges', delayMs: 5000, times: 1 });
  const isBusy = () => screen.getByTestId(`button-to-open-options-for-${WORK}`).matches(':disabled');
  expect(isBusy()).toBe(false);
  await app.dispatch(onDeleteSelected(work, root));
  expect(isBusy()).toBe(true);
  await app.advance(6000);
  await expect(namesIn(WORK)).rejects.toThrow('There is no');
});

test.each([
  ['the answer to that is lost', { method: 'DELETE', isCut: true }],
  ['the box has to be told twice', { method: 'DELETE', status: 502 }],
  ['the answer to how far it had come is lost', { method: 'GET', isCut: true }],
])('a job is told as cancelled though %s', async (_, fault) => {
  const { app, startJob } = await startCleanUp();
  await startJob();
  await app.press('Cancel');
  await app.controls.addFault({ match: 'parentsMerges/', times: 1, ...fault });
  await app.settle(() => app.phone.alert.press('Yes'));
  await app.advance(1000);
  expect([hasFailed(), shows('Process canceled')]).toEqual([false, true]);
});

test('a job whose cancellation the box refuses while it repairs itself is cancelled afterwards', async () => {
  const { app, startJob } = await startCleanUp();
  await startJob();
  await app.controls.reportTrouble({ key: 'recovering' });
  await app.press('Cancel');
  await app.settle(() => app.phone.alert.press('Yes'));
  await app.advance(1000);
  expect(shows('Process canceled')).toBe(false);
  await app.controls.reportTrouble({ key: 'none' });
  await app.advance(30_000);
  expect(shows('Process canceled')).toBe(true);
});

test('that a job has failed is still told after the phone has lost its network for a moment', async () => {
  const { app, startJob } = await startCleanUp();
  await startJob();
  await app.controls.endMerge({ status: 'failed' });
  await app.advance(5000);
  for (const type of ['none', 'cellular'] as const) {
    await app.controls.setNetwork({ type });
    await app.advance(5000);
    expect(hasFailed()).toBe(type === 'cellular');
  }
});

test('after a read has failed, trying again finds the job that still runs', async () => {
  const { app, open, startJob } = await startCleanUp();
  await startJob();
  await app.controls.addFault({ match: 'parentsMerges/', status: 400, times: 1 });
  await app.advance(5000);
  expect(hasFailed()).toBe(true);
  await app.press('Try again');
  expect(shows('Files scanned: 5')).toBe(true);

  await app.press('Hide progress');
  await app.controls.addFault({ match: 'parentsMerges', status: 400, times: 1 });
  await open();
  expect(hasFailed()).toBe(true);
  await app.press('Try again');
  expect(shows('Files scanned: 5')).toBe(true);
});

test('a job that runs is not called failed for an answer or two that are lost, but for a box that stays silent', async () => {
  const { app, startJob } = await startCleanUp();
  await startJob();
  await app.controls.addFault({ match: 'parentsMerges/', isCut: true, times: 2 });
  await app.advance(16_000);
  expect([hasFailed(), shows('Files scanned: 5')]).toEqual([false, true]);

  await app.controls.addFault({ match: 'parentsMerges/', status: 502 });
  await app.advance(16_000);
  expect(hasFailed()).toBe(true);
});

test('a box that answers all but how the job stands is asked for that every five seconds, and not without a pause', async () => {
  const { app, startJob } = await startCleanUp();
  await startJob();
  await app.controls.addFault({ match: 'parentsMerges/', isCut: true });
  const reads = () => app.box.requests('parentsMerges/').length;
  await app.advance(10_000);
  const before = reads();
  await app.advance(10_000);
  expect(reads() - before).toBe(2);
});

test('a read that was left behind with the home network does not call a running job failed', async () => {
  const { app, startJob } = await startCleanUp();
  await startJob();
  await app.controls.addFault({ match: 'parentsMerges/', isSilent: true, times: 1 });
  await app.advance(5000);
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(100_000);
  expect([hasFailed(), shows('Files scanned: 5')]).toEqual([false, true]);
});

test('who goes back before the box has been asked keeps the folders, and can start after all', async () => {
  const { app, choose, starts, namesIn } = await startCleanUp();
  await choose(OLD);
  await app.press('Continue');
  await app.controls.addFault({ match: 'textWithFilter', delayMs: 2000, times: 1 });
  await app.press('Continue');
  await app.press('Back');
  await app.advance(8000);
  expect([starts(), (await namesIn(OLD)).length]).toEqual([[], 6]);

  await app.press('Continue');
  await app.press('Continue');
  expect(starts()).toHaveLength(1);
});

test.each([
  ['failed', false, /^Something went wrong while/],
  ['cancelled', false, 'Process canceled'],
  ['completed', true, /^Something went wrong while/],
] as const)('a job that the box ends as %s (then cancelled here: %s)', async (status, isCancelled, text) => {
  const { app, startJob } = await startCleanUp();
  await startJob();
  await app.controls.endMerge({ status });
  if (isCancelled) {
    await app.press('Cancel');
    await app.settle(() => app.phone.alert.press('Yes'));
  }
  await app.advance(5000);
  expect(shows(text)).toBe(true);
});
