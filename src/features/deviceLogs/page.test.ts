import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { goHome, HELLO, joinBox, recordsOf, visitSettings } from '@/app/testing/starts/accessPoint';

const STEPS = 'Please follow these steps';
const MINUTE = 60_000;

const heading = () => screen.queryAllByRole('heading').at(-1)?.textContent;

async function open(setting: Setting = {}) {
  const app = await startApp({
    edition: 'ulo',
    screens: true,
    photos: 0,
    before: ({ box }) => box.controls.setPermission({ name: 'location', status: 'authorized' }),
    ...setting,
  });
  await app.settle(() => app.nav.navToScene('uploadDeviceLogs'));
  await app.advance(500);
  return {
    app,
    archives: () => [...app.phone.disk.stored.keys()].filter((path) => path.endsWith('.tar.gz')),
    openSockets: async () => (await app.controls.readAccessPoint()).openSockets,
    async download() {
      await joinBox(app);
      await app.press('Download');
    },
    async upload() {
      await app.press('Continue');
      await goHome(app);
    },
  };
}

test.each([
  ['android', 'documents'],
  ['ios', 'cache'],
] as const)('on %s the logs wait in the %s until the storage has them', async (os, directory) => {
  const { app, archives, download, upload } = await open({ os });
  await app.controls.addFault({ match: '/storage', status: 403, body: 'Access denied', times: 1 });
  await download();
  const code = app.state.session.sessionId.slice(-8).toLowerCase();
  expect(archives()).toEqual([expect.stringMatching(`^/${directory}/${code}-\\d{10}\\.tar\\.gz$`)]);
  expect(screen.getByText(/^File size: 29\d\.\d\d kB$/)).toBeTruthy();
  expect(await app.controls.readAccessPoint()).toMatchObject({ frames: [HELLO], openSockets: 0 });
  expect(app.box.phone.record.isBoundToWifi).toBe(false);
  expect(app.box.requests('/collector').filter(({ body }) => body.includes('sendDeviceLogsOpenWS'))).toEqual([]);

  await upload();
  expect([screen.getByText('Access denied'), archives().length]).toEqual([expect.anything(), 1]);
  await app.press('Upload again');
  const key = app.state.uploadDeviceLogs.logFileDetails.name;
  expect(await app.controls.readStoredArchives()).toEqual([{ key, ...(await app.controls.readBoxLogs()) }]);
  expect([heading(), archives()]).toEqual(['All done', []]);

  const logged = (await recordsOf(app, 'sendDeviceLogs')).map(({ operation }) => operation.slice(14));
  const milestones = ['Mounted', 'OpenWS', 'FinishDownloadDeviceLogs', 'SuccessUploadDeviceLogsToS3'];
  expect(logged.filter((name) => milestones.includes(name))).toEqual(milestones);
});

test.each([
  [{ status: 500 }, '500'],
  [{ isCut: true }, 'Failed to fetch'],
  [{ isSilent: true }, 'Nothing has moved for 10 minutes'],
])('a download that meets %j fails and leaves no file', async (fault, message) => {
  const { app, archives, openSockets, download } = await open();
  await app.controls.addFault({ match: 'logs.sh', ...fault });
  await download();
  if ('isSilent' in fault) await app.advance(10 * MINUTE);
  expect(screen.getByText(message)).toBeTruthy();
  expect([heading(), archives(), await openSockets()]).toEqual(['Download failed', [], 0]);
});

test('a phone that joins a Wi-Fi only once the person is back goes on by itself, at the box and at home', async () => {
  const { app } = await open();
  await app.press('Continue');
  await app.press('Continue');
  await visitSettings(app);
  await app.controls.joinAccessPoint();
  await app.advance(6000);
  await app.press('Download');
  await app.press('Continue');
  expect(await app.controls.readStoredArchives()).toHaveLength(0);
  await app.controls.setNetwork({ type: 'wifi', name: 'Lindholm' });
  await app.advance(6000);
  expect(await app.controls.readStoredArchives()).toHaveLength(1);
});

test('a long download renews the socket, without another hello', async () => {
  const { app, openSockets, download } = await open();
  await app.controls.addFault({ match: 'logs.sh', delayMs: 9 * MINUTE, times: 1 });
  await download();
  await app.advance(5 * MINUTE);
  expect(await openSockets()).toBe(0);
  await app.advance(8000);
  expect(await app.controls.readAccessPoint()).toMatchObject({ frames: [HELLO], openSockets: 1 });
  expect(heading()).toBe('Downloading device logs…');
});

test('after a download that has failed between two sockets, a box that is gone is not called without end', async () => {
  const { app, download } = await open();
  await app.controls.addFault({ match: 'logs.sh', delayMs: 5 * MINUTE + 4000, status: 500 });
  await download();
  await app.advance(5 * MINUTE + 4000);
  await app.press('Try again');
  await app.controls.setAccessPoint({ isRefusing: true });
  await joinBox(app);
  await app.advance(1000);
  expect(heading()).toBe('Connection failed');
});

test('a download that outlives its socket still leads home', async () => {
  const { app, download, upload } = await open();
  await app.controls.addFault({ match: 'logs.sh', delayMs: 5000 });
  await download();
  await app.controls.dropSocket();
  expect(heading()).toBe('Connection failed');
  await app.advance(5000);
  await upload();
  expect(await app.controls.readStoredArchives()).toHaveLength(1);
});

test('starting over cancels the download, and leaving lets go of the box; a later visit sends the records', async () => {
  const { app, archives, openSockets, download } = await open();
  await app.controls.addFault({ match: 'logs.sh', delayMs: 5000 });
  await download();
  await app.controls.dropSocket();
  await app.press('Try again');
  await app.advance(5000);
  expect([heading(), archives()]).toEqual([STEPS, []]);

  await download();
  await app.settle(() => app.nav.pop());
  await app.advance(6000);
  expect([archives(), await openSockets(), app.box.phone.record.isBoundToWifi]).toEqual([[], 0, false]);

  await goHome(app);
  expect(await recordsOf(app, 'sendDeviceLogsUnmount')).toEqual([]);
  await app.settle(() => app.nav.navToScene('uploadDeviceLogs'));
  expect(await recordsOf(app, 'sendDeviceLogsUnmount')).toHaveLength(1);
});

test('logs that were fetched and not sent go with the page, or with the next start', async () => {
  const { app, archives, download } = await open();
  await download();
  await app.settle(() => app.nav.pop());
  expect(archives()).toEqual([]);

  await app.settle(() => app.nav.navToScene('uploadDeviceLogs'));
  await app.advance(500);
  await download();
  const others = ['/documents/notes.tar.gz', '/documents/2026-06-15.log'];
  for (const path of others) app.phone.disk.put(path, Buffer.of());
  expect(archives()).toHaveLength(2);
  await app.restart();
  app.takeErrors(); // The maker's published files cannot be had in the box's network.
  expect([...app.phone.disk.stored.keys()]).toEqual(expect.arrayContaining(others));
  expect(archives()).toHaveLength(1);
});

test('nothing is uploaded on the box’s network, nor by a build without a storage; the file can be deleted', async () => {
  const { app, archives, download } = await open({ build: { S3_OPTIONS: {} } });
  await download();
  await app.press('Continue');
  await visitSettings(app);
  expect(heading()).toMatch(/^Now connect your phone to your home Wi-Fi/);
  await goHome(app);
  expect([heading(), app.box.requests('/storage')]).toEqual(['Upload failed', []]);
  await app.press('Delete log file');
  expect([archives(), app.nav.getCurrentScene()]).toEqual([[], 'activity']);
});

test('whoever tries again from the box’s network is led home, where the upload begins', async () => {
  const { app, download, upload } = await open();
  await app.controls.addFault({ match: '/storage', status: 403, times: 1 });
  await download();
  await upload();
  await visitSettings(app, () => app.controls.joinAccessPoint({}));
  await app.press('Upload again');
  expect(heading()).toMatch(/^Now connect your phone to your home Wi-Fi/);
  await goHome(app);
  expect([heading(), (await app.controls.readStoredArchives()).length]).toEqual(['All done', 1]);
});

test.each([
  ['android', 'Location access'],
  ['ios', 'We need location access to continue'],
] as const)('%s stays at “%s” until there is location access', async (os, title) => {
  const { app } = await open({
    os,
    before: ({ box }) => box.controls.setPermission({ name: 'location', status: 'undetermined', answer: 'denied' }),
  });
  await app.press('Allow location access');
  expect(heading()).toBe(title);
  await visitSettings(app, () => app.controls.setPermission({ name: 'location', status: 'authorized' }));
  if (os === 'android') await app.press('Allow location access');
  expect(heading()).toBe(STEPS);
});

test('a phone whose location is off names no network, so Android is to have it on before anything else', async () => {
  const { app } = await open({
    async before({ box }) {
      await box.controls.setPermission({ name: 'location', status: 'authorized' });
      await box.controls.setLocationServices({ areOn: false });
    },
  });
  await visitSettings(app);
  expect(heading()).toBe('Location');
  await visitSettings(app, () => app.controls.setLocationServices({ areOn: true }));
  expect(heading()).toBe(STEPS);
});

test.each(['undetermined', 'denied'] as const)('on iOS the page can be left while location is %s', async (status) => {
  const { app } = await open({
    os: 'ios',
    before: ({ box }) => box.controls.setPermission({ name: 'location', status }),
  });
  expect(heading()).not.toBe(STEPS);
  await app.press('Back');
  expect(app.nav.getCurrentScene()).toBe('activity');
});
