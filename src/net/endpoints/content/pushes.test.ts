import { expect, test } from 'vitest';
import { startCalls } from '@/app/testing/starts/startCalls';
import { action } from '@/store/actions/action';
import { HYDRATE } from '@/store/rootReducer';

test('the answer to a request for access goes to a service of the cloud, and nowhere else', async () => {
  const { app, permissions, pushes, token } = await startCalls();
  await app.dispatch(action(HYDRATE, { context: { share: 'https://share.example/v1', ota: 'http://plain.example' } }));

  for (const link of ['https://share.example/requests/1', 'HTTPS://Share.example:443?id=1']) {
    expect(pushes.isServiceAddress(link), link).toBe(true);
  }
  for (const link of [
    'https://other.example/share.example',
    'https://share.example.other.example/',
    'https://share.example@other.example/',
    'https://share.example\\@other.example/',
    'https://share.example:8443/',
    'http://share.example/',
    'http://plain.example/',
    'http://localhost/',
    '',
  ]) {
    await expect(permissions.getSharedAuthorizationRequestApprove(link, token, 'M'), link).rejects.toThrow(
      'Invalid Url',
    );
    await expect(permissions.getSharedAuthorizationRequestDeny(link, token, 'M'), link).rejects.toThrow('Invalid Url');
  }
});

test("a push is followed to the relay that the cloud knows for its box, never to the push's own", async () => {
  const { app, pushes, base } = await startCalls();
  const from = (deviceId?: string) =>
    pushes.withKnownRelay({ deviceId, fileId: 'f', network: { proxyUrl: 'https://other.example' } }, 'M');
  const sharing = (deviceID: string) => ({ deviceID, deviceNetwork: { network: { proxyURL: `https://${deviceID}` } } });
  const readings = () => app.box.requests('deviceparents').length;
  const before = readings();

  expect((await from(app.box.world.box.id)).network).toEqual({ proxyUrl: base });
  expect(await from(undefined)).toEqual({ fileId: 'f' });
  expect(readings()).toBe(before);

  app.box.answer('pageToken=more', { sharedFiles: [{ deviceID: 'aunt' }, sharing('aunt')], pageToken: 'more' });
  app.box.answer('deviceparents', { sharedFiles: [sharing('uncle')], pageToken: 'more' });
  expect((await from('aunt')).network).toEqual({ proxyUrl: 'https://aunt' });
  expect(await from('stranger')).toEqual({ deviceId: 'stranger', fileId: 'f' });
  expect(readings()).toBe(before + 4);

  app.box.faults.clear();
  app.box.faults.add({ match: 'deviceparents', status: 400 });
  expect(await from('aunt')).toEqual({ deviceId: 'aunt', fileId: 'f' });
});
