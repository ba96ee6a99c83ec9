import { expect, test, vi } from 'vitest';
import { getDeviceUsers, getDeviceUsersSorted } from '@/store/selectors';
import { SETTINGS } from '@/store/types/app/settings';
import { newcomer, owner } from '../../../simulator/family';
import { startApp } from '../testing/startApp';

async function start() {
  const app = await startApp({ photos: 3 });
  await app.advance(5000);
  // The family's page asks the registry the same question, so the requests alone would count its reads too.
  const reads = () => app.told.filter(({ type }) => type === SETTINGS.GET_ALL_USER_DETAILS).length;
  /** How often the people of the box are read because of something. */
  async function readsAfter(step: () => Promise<unknown>) {
    const before = reads();
    await step();
    await app.advance(1000);
    return reads() - before;
  }
  return { app, settings: app.actions.settingsActions, readsAfter };
}

test('opening the page reads the box once in five minutes, and pulling it down every time', async () => {
  const { app, settings, readsAfter } = await start();
  const open = () => app.dispatch(settings.onSelectDeviceRow());
  // The second opening comes while the first refresh is still running, and must not end it.
  expect(await readsAfter(() => open().then(open))).toBe(1);
  expect(await readsAfter(open)).toBe(0);
  expect(await readsAfter(() => app.dispatch(settings.onUpdateDeviceData()))).toBe(1);
  await app.advance(5000);
  expect(app.state.spinner.isDeviceSpinner).toBe(false);
  vi.setSystemTime(Date.now() + 300_000);
  expect(await readsAfter(open)).toBe(1);
  // Who had set the clock by hand lets the phone set it again.
  vi.setSystemTime(Date.now() - 12 * 3_600_000);
  expect(await readsAfter(open)).toBe(1);

  const { id } = await app.controls.addBox({});
  await app.dispatch(settings.onRefreshRequested());
  await app.advance(5000);
  await app.dispatch(settings.switchDevice({ deviceId: id }));
  await app.advance(7000);
  expect(await readsAfter(open)).toBe(1);
});

test('who has deleted something sees at once how much room there is', async () => {
  const { app, settings, readsAfter } = await start();
  const open = () => app.dispatch(settings.onSelectDeviceRow());
  await readsAfter(open);
  const [film] = app.state.media.files ?? [];
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([film?.id ?? '']));
  expect([await readsAfter(open), await readsAfter(open)]).toEqual([1, 0]);
});

test.each([
  ['the page of the box', 'device', 0],
  ['their own page', 'users', 0],
  ['the page of the box, which is then opened again,', 'device', 1],
] as const)(
  'the people who did not come to %s for want of a network come once it is back',
  async (_, page, reopened) => {
    const { app, settings } = await start();
    await app.controls.setNetwork({ type: 'none' });
    await app.settle(() => app.nav.navToScene(page));
    await app.dispatch(settings.onSelectDeviceRow());
    await app.advance(5000);
    if (reopened) await app.settle(() => app.nav.close(page));
    await app.controls.setNetwork({ type: 'wifi' });
    await app.advance(15_000);
    expect(app.select(getDeviceUsersSorted)).toHaveLength(reopened ? 0 : 2);
    await app.dispatch(settings.onSelectDeviceRow());
    await app.advance(1000);
    expect(app.select(getDeviceUsersSorted)).toHaveLength(2);
  },
);

test('the people are read again for news of one who has joined or asks to, and for no other', async () => {
  const { app, readsAfter } = await start();
  const list = (eventType: string) => () =>
    app.dispatch(
      app.actions.notifications.onDataAsyncReceived([
        { userId: owner.id, payload: { additionalData: { eventType } } as never },
      ]),
    );
  expect(await readsAfter(list('COMMENT_ADDED'))).toBe(0);
  expect(await readsAfter(list('USER_ATTACHED'))).toBe(1);
  expect(await readsAfter(list('USER_REQUEST'))).toBe(1);
  expect(await readsAfter(() => app.dispatch(app.actions.onesignal.onUserAttached()))).toBe(1);
});

test('who has joined is no reason to read all the people again on each return to the app, nor at each start', async () => {
  const { app, readsAfter } = await start();
  const { notifications } = app.actions;
  const additionalData = { eventType: 'USER_ATTACHED', deviceId: app.box.world.box.id };
  const joined = notifications.onPushNotificationsReceived({ notificationID: 'push', additionalData });
  const onReturn = notifications.refreshNotificationList();
  expect(await readsAfter(() => app.dispatch(joined))).toBe(1);
  expect(await readsAfter(() => app.dispatch(onReturn))).toBe(0);
  expect(await readsAfter(() => app.restart())).toBe(0);
});

test('the people of the old box are gone after a switch to that of somebody else', async () => {
  const { app, settings } = await start();
  const { id } = await app.controls.addBox({ owner: newcomer.email });
  await app.controls.setMember({ box: id, person: owner.email, status: 'APPROVED' });
  await app.dispatch(settings.onUpdateDeviceData());
  await app.advance(1000);
  expect(app.select(getDeviceUsers)).toHaveLength(2);
  await app.dispatch(settings.switchDevice({ deviceId: id }));
  await app.advance(7000);
  expect(app.select(getDeviceUsers)).toEqual([]);
});

test.each([
  ['migrating', { isDeviceMigrating: true, isDbRecovering: false, deviceMigratingProgress: { stepProgress: 0 } }],
  ['recovering', { isDeviceMigrating: false, isDbRecovering: true }],
] as const)('a box that is %s is known to be so until it serves again', async (key, state) => {
  const { app } = await start();
  await app.controls.reportTrouble({ key, stepProgress: 0 });
  await app.dispatch(app.actions.media.onRefreshMedia());
  expect(app.state).toMatchObject(state);
  await app.controls.reportTrouble({ key: 'none' });
  await app.advance(65_000);
  expect(app.state).toMatchObject({
    isDeviceMigrating: false,
    isDbRecovering: false,
    deviceMigratingProgress: { stepProgress: null },
  });
});
