import { expect, test } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { recordsOf } from '@/app/testing/starts/accessPoint';

const ADDRESS = '127.0.0.1';

async function start(setting: Setting = {}) {
  const app = await startApp({ edition: 'ulo', photos: 0, ...setting });
  return {
    app,
    send: (address = ADDRESS) => app.dispatch(app.actions.onBoarding.onSendDeviceLogs(address)),
    archives: () => [...app.phone.disk.stored.keys()].filter((path) => path.endsWith('.tar.gz')),
  };
}

test('the logs go from the box to the storage, and the record of it does not tell where the box is', async () => {
  const { app, send, archives } = await start({ build: { PROJECT_ENV: 'prod' } });
  await send();
  const stored = await app.controls.readStoredArchives();
  expect([stored, archives()]).toMatchObject([[await app.controls.readBoxLogs()], []]);
  const records = await recordsOf(app, 'bleUploadedDeviceLogsS3');
  const key = stored[0]?.key;
  expect(records).toMatchObject([{ body: { fileName: key, postResponse: { key }, logsUrl: expect.anything() } }]);
  expect(JSON.stringify(records)).not.toContain(ADDRESS);
});

test.each([
  [{ match: 'logs.sh', status: 404 }, 1, 0, 0],
  [{ match: '/storage', status: 403 }, 0, 1, 0],
  [{ match: '/storage', isCut: true }, 0, 1, 1],
])('with the fault %j there are %i errors, %i uploads and %i files left', async (fault, ...counts) => {
  const { app, send, archives } = await start();
  await app.controls.addFault(fault);
  await send();
  expect([app.takeErrors().length, app.box.requests('/storage').length, archives().length]).toEqual(counts);
  expect(await recordsOf(app, 'bleUploadedDeviceLogsS3')).toEqual([]);
});

test('nothing is fetched from what is no IPv4 address', async () => {
  const { app, send } = await start();
  const addresses = ['simulator.test', `${ADDRESS}/cloud?`, `me@${ADDRESS}`, '127.0.0.256', '0177.0.0.1', ''];
  for (const address of addresses) await send(address);
  expect(app.takeErrors()).toEqual(addresses.map(() => new Error('The box has told no IPv4 address')));
});

test('a later run ends the download of an earlier one, but not its upload', async () => {
  const { app, send, archives } = await start();
  await app.controls.addFault({ match: 'logs.sh', delayMs: 5000, times: 1 });
  await app.controls.addFault({ match: '/storage', delayMs: 5000, times: 1 });
  for (let run = 0; run < 3; run++) {
    await send();
    await app.advance(2000);
  }
  await app.advance(5000);
  expect([(await app.controls.readStoredArchives()).length, archives()]).toEqual([2, []]);
});
