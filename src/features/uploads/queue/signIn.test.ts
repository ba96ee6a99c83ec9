import { expect, test, vi } from 'vitest';
import { startApp, type TestApp } from '@/app/testing/startApp';
import { startUploading, whole } from '@/app/testing/starts/startUploading';
import { getDevices } from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { owner } from '../../../../simulator/family';

const told = (app: TestApp, name: string) => app.phone.transfers.calls.find(([called]) => called === name)?.[1];

test.each(['android', 'ios'] as const)('%s signs the engine in with what it needs there', async (os) => {
  const app = await startApp({ os });
  const isAndroid = os === 'android';
  expect(told(app, 'login')).toMatchObject({
    userID: owner.id,
    ...(isAndroid ? { deviceId: app.box.world.box.id } : { auth0IdToken: app.state.session.token?.idToken }),
  });
  expect(told(app, 'setNotificationOptions')).toEqual(
    isAndroid ? expect.objectContaining({ stoppedManualNotificationTitle: 'Upload canceled' }) : undefined,
  );
});

test('a missing credential is logged as present or not, never as itself', async () => {
  const app = await startApp();
  const sendToSumo = vi.spyOn(await import('@/net/logs/collector'), 'sendToSumo').mockReturnValue(undefined);
  const { runSaga } = await import('redux-saga');
  const { setConfigHVTransferManager } = await import('./signIn');
  const { session } = app.state;
  const state = { ...app.state, session: { ...session, token: { ...session.token, refreshToken: '' } } };
  runSaga({ getState: () => state }, setConfigHVTransferManager, 'onDeviceSwitched');

  const present = { clientUUID: true, deviceInfo: true, token: true, userID: true };
  expect(sendToSumo.mock.calls).toEqual([
    [
      {
        operation: 'HVTransferManager.failed',
        parentFnName: 'onDeviceSwitched',
        phase: 0,
        refreshToken: false,
        ...present,
      },
    ],
  ]);
});

test('a switch of box ends the uploads to the old one, and the next go to the new one at once', async () => {
  const { app, upload, onBox } = await startUploading({ before: ({ box }) => box.controls.addBox({}) });
  const device = app.select(getDevices).at(-1) as DeviceRecord;
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['a.jpg']);
  await app.dispatch(app.actions.settingsActions.switchDevice(device));
  await upload(['b.jpg'], { selectedFolder: 'root' });

  expect(await onBox()).toEqual([]);
  expect(await onBox({ box: device.deviceId, folder: '' })).toEqual([whole('b.jpg')]);
});
