import { expect, test, vi } from 'vitest';
import { startApp } from '@/app/testing/startApp';
import { NOTIFICATION_EVENT_TYPE } from '@/config/constants';
import { NOTIFICATIONS, ONESIGNAL } from '@/store/types/content/notifications';

test('five seconds after the start the app has its push ids, and hears notifications and taps', async () => {
  const app = await startApp({ person: null, screens: true });
  const told = (type: string) => app.told.filter((action) => action.type === type).map(({ payload }) => payload);
  expect(told(ONESIGNAL.ON_IDS_AVAILABLE)).toEqual([]);
  await app.advance(5000);
  expect(told(ONESIGNAL.ON_IDS_AVAILABLE)).toEqual([{ userId: 'push-subscription', pushToken: 'push-token' }]);

  await app.controls.pushNotification({
    title: 'Silent',
    data: { eventType: NOTIFICATION_EVENT_TYPE.BADGE_COUNT_SET },
  });
  await app.controls.pushNotification({ title: 'New photos' });
  expect(told(NOTIFICATIONS.RECEIVED)).toMatchObject([{ title: 'New photos' }]);

  await app.controls.pushNotification({ title: 'Woke the app', isTapped: true });
  await app.advance(2700);
  expect(app.state.appLaunchSource).toBe('Push Notification');
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.pushNotification({ title: 'Brought it back', isTapped: true });
  await app.advance(700);
  expect(told(NOTIFICATIONS.READ)).toMatchObject([
    { payload: { title: 'Woke the app' } },
    { payload: { title: 'Brought it back' } },
  ]);
  expect(told(NOTIFICATIONS.APP_LAUNCHED)).toHaveLength(1);
});

test('an app that cannot read its push ids still hears taps, and keeps one for later while it is inactive', async () => {
  const app = await startApp({ screens: true });
  const { push } = await import('@/platform/push');
  vi.spyOn(push, 'getIds').mockRejectedValue(new Error('The service is not ready'));
  await app.advance(5000);
  const count = (type: string) => app.told.filter((action) => action.type === type).length;
  expect(count(ONESIGNAL.ON_IDS_AVAILABLE)).toBe(0);

  await app.controls.pushNotification({ title: 'Update', data: { eventType: NOTIFICATION_EVENT_TYPE.APP_UPDATE } });
  expect(app.state.notifications.list).toHaveLength(1);
  app.phone.storage.delete('notitification_centr');
  await app.settle(() => app.phone.appState.set('inactive'));
  await app.controls.tapNotification({ isAppInFocus: true });
  await app.advance(3000);
  expect(count(NOTIFICATIONS.READ)).toBe(0);
  expect(app.phone.storage.get('notitification_centr')).toContain(NOTIFICATION_EVENT_TYPE.APP_UPDATE);
});

test('an iPhone that has refused notifications is offered its settings once a month at most, and not at each start', async () => {
  const app = await startApp({ os: 'ios', screens: true });
  async function start() {
    const { push } = await import('@/platform/push');
    const ask = vi.spyOn(push, 'requestPermission').mockResolvedValue(false);
    await app.advance(8000);
    // To opt in also asks.
    const { isOptedIn, ...subscription } = app.box.phone.record.push;
    await app.controls.setPhone({ changes: { push: subscription } });
    return [!!isOptedIn, ...ask.mock.calls.flat()];
  }
  const starts = [await start()];
  for (const days of [0, 29, 2]) {
    vi.setSystemTime(Date.now() + days * 86_400_000);
    await app.restart();
    starts.push(await start());
  }
  expect(starts).toEqual([
    [true, false],
    [false, false],
    [false, false],
    [false, true],
  ]);
});
