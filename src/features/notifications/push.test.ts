import { expect, test } from 'vitest';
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
