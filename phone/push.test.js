/*
 * Checks `push` from both sides: what it passes on to the native module, and what its listeners
 * get when that module emits an event. The tests share one `push`, so what it remembers, such as
 * being started or opted in, lasts from one test to the next.
 */
import { getPresentedNotificationsAsync, setBadgeCountAsync } from 'expo-notifications';
import { NativeModules } from 'react-native';
import { push } from '@/platform/push';

const { OneSignal: native } = NativeModules;

test('the service is started once, and gives the ids that it has', async () => {
  push.initialize('app');
  push.initialize('app');
  push.login('ada@example.com');
  await push.requestPermission(true);
  expect(native.initialize.mock.calls).toEqual([['app']]);
  expect(native.login).toHaveBeenCalledWith('ada@example.com');
  expect(native.requestNotificationPermission).toHaveBeenCalledWith(true);
  native.getPushSubscriptionToken.mockResolvedValueOnce(null);
  expect(await push.getIds()).toEqual({ userId: 'subscription', pushToken: undefined });
});

test('the service is told once that the phone opts in, and again after a sign-out', () => {
  const told = [];
  native.optIn.mockImplementation(() => told.push('in'));
  native.optOut.mockImplementation(() => told.push('out'));
  // The first true tells 'in' and the second nothing; false tells 'out', so the next true counts
  // again and the last does not.
  for (const isOptedIn of [true, true, false, true, true]) push.setOptedIn(isOptedIn);
  expect(told).toEqual(['in', 'out', 'in']);
});

test('events bring plain records, and a tap knows whether its notification came in front', () => {
  const heard = [];
  const hear = ({ notification }) => heard.push(notification);
  const stops = [push.on('foregroundWillDisplay', hear), push.on('click', hear)];
  const said = { title: 'Jonas', body: 'Lovely', additionalData: { eventType: 'COMMENT_ADDED' } };
  const tap = (notificationId) => native.emit('onNotificationClicked', { notification: { ...said, notificationId } });

  // `rawPayload` is there to be left out: `toStrictEqual` below would fail if it came through.
  native.emit('onNotificationWillDisplay', { ...said, notificationId: 'seen', rawPayload: {} });
  tap('seen');
  tap('unseen');
  for (const stop of stops) stop();
  tap('late');
  expect(heard).toStrictEqual([
    { ...said, notificationID: 'seen', isAppInFocus: true },
    { ...said, notificationID: 'seen', isAppInFocus: true },
    { ...said, notificationID: 'unseen', isAppInFocus: false },
  ]);
  expect(native.displayNotification).toHaveBeenCalledWith('seen');
});

test('a notification that is tapped while the app has no view is heard by the next one, and no other twice', () => {
  const heard = [];
  const listen = () => push.on('click', ({ notification }) => heard.push(notification.notificationID));
  const tap = (notificationId) => native.emit('onNotificationClicked', { notification: { notificationId } });
  // Listens and stops at once, so that the next tap finds nobody.
  push.on('click', () => {})();
  tap('between two views');
  const leaveOld = listen();
  // The new view listens before the old one leaves, as the tap kept from before must not reach it
  // too.
  const leaveNew = listen();
  leaveOld();
  tap('in a view');
  leaveNew();
  // A last listener would hear again whatever was still kept.
  listen()();
  expect(heard).toEqual(['between two views', 'in a view']);
});

test('the badge and the delivered notifications are the system’s', async () => {
  await push.setBadgeNumber(0);
  expect(setBadgeCountAsync).toHaveBeenCalledWith(0);
  const payload = { custom: { i: 'one' } };
  // The second has no push trigger, and so no payload, but must still be counted.
  const requests = [{ trigger: { type: 'push', payload } }, { trigger: null }];
  getPresentedNotificationsAsync.mockResolvedValueOnce(requests.map((request) => ({ request })));
  expect(await push.getDelivered()).toEqual([{ userInfo: payload }, { userInfo: undefined }]);
});
