import { expect, test, vi } from 'vitest';
import { reduce } from '@/app/testing/reduce';
import { startApp, type TestApp } from '@/app/testing/startApp';
import { startPushes } from '@/app/testing/starts/startPushes';
import { notifications } from '@/store/actions/content/notifications';
import { getCurrentDeviceBreadCrumbsSelector } from '@/store/selectors';
import type { StoredNotification } from '@/store/state/content/notifications';
import { owner, partner } from '../../../../simulator/family';

const KEY = 'notitification_centr';
const POST = 'FAMILY_SHARE_CONTENT_ADDED';

const dots = (app: TestApp) => Object.keys(app.select(getCurrentDeviceBreadCrumbsSelector)).sort();
const stored = (app: TestApp): StoredNotification[] => JSON.parse(app.phone.storage.get(KEY) ?? '[]');
const events = (app: TestApp) => stored(app).map(({ payload }) => payload.additionalData?.eventType);
const entryOf = (userId: string, eventType: string) => ({ userId, payload: { additionalData: { eventType } } });

test('each box has its own dots, which outlive a restart and go with a visit', async () => {
  const { app, deviceId, arrival } = await startPushes();
  const all = [POST, 'APP_UPDATE', 'HARDDISK_OUT_OF_STORAGE', 'USER_REQUEST', 'USER_ATTACHED', 'WHATS_NEW', 'OTA_ON'];
  await app.dispatch(...all.map((event) => arrival(event)), arrival(POST, { deviceId: 'cabin' }));
  await app.restart();
  await app.advance(1000);
  expect(dots(app)).toEqual(['activity', 'apps', 'storageAvailable', 'users']);

  const visit = app.actions.settingsActions.onRemoveBreadcrumbs;
  await app.dispatch(app.actions.notifications.refreshNotificationList(), visit('activity', deviceId));
  await app.dispatch(visit('users', deviceId), visit('apps', deviceId), visit('storageAvailable', deviceId));
  expect(app.state.notifications.breadcrumbs).toEqual({ [deviceId]: {}, cabin: { activity: 'activity' } });
  expect(events(app)).toEqual([POST, 'OTA_ON', 'WHATS_NEW']);
});

test('a visit to one album leaves the request for access to another', async () => {
  const { app, deviceId, arrival } = await startPushes();
  const ask = (fileGroupId: string) => arrival('PRIVATE_SHARE_AUTHORIZATION_REQUEST', { fileGroupId });
  await app.dispatch(ask('lake'), ask('sea'));
  await app.dispatch(app.actions.albums.onOpenAlbum('sea', { breadcrumbs: 'albumsTab', deviceId }));
  await app.restart();
  await app.advance(1000);
  expect(app.state.albums.albumsBreadcrumbs).toEqual({ lake: true });
});

test('the dot of a request for an album goes with the answer from the notification, unless others ask too', async () => {
  const { app } = await startPushes({ edition: 'crh', screens: true });
  const item = await app.controls.addAlbum({ name: 'Lake', photos: 1 });
  for (const person of ['ada@example.com', 'bo@example.com']) await app.controls.requestAccess({ person, item });
  await app.advance(500);
  const marked = () => Object.keys(app.state.albums.albumsBreadcrumbs);
  const requests = stored(app).map(({ payload }) => payload.additionalData ?? {});
  expect([requests.length, marked()]).toEqual([2, [item]]);
  for (const [request, left] of [
    [requests[1], [item]],
    [requests[0], []],
  ] as const) {
    await app.dispatch(app.actions.onesignal.onShareAuthorizationRequest({ ...request, body: 'Somebody asks.' }));
    await app.advance(500);
    await app.press('Approve');
    await app.advance(1000);
    expect(marked()).toEqual(left);
  }
  await app.restart();
  await app.advance(1000);
  expect(marked()).toEqual([]);
});

test('an answer to one request for an album leaves the notifications of others on the phone', async () => {
  const { app } = await startPushes({ edition: 'crh', os: 'android', screens: true });
  const item = await app.controls.addAlbum({ name: 'Lake', photos: 1 });
  for (const person of ['ada@example.com', 'bo@example.com']) await app.controls.requestAccess({ person, item });
  await app.advance(500);
  // The first tab asks for a drive, and without one the tray is emptied.
  await app.press('Albums', 'tab');
  const request = stored(app)[1]?.payload.additionalData ?? {};
  await app.dispatch(app.actions.onesignal.onShareAuthorizationRequest({ ...request, body: 'Ada asks.' }));
  await app.advance(500);
  await app.press('Approve');
  await app.advance(1000);
  expect([stored(app).length, (await app.controls.readTray({})).length]).toEqual([1, 2]);
});

test('Android: what came while the app was closed leaves the phone’s notifications once its tab has been seen', async () => {
  const { app } = await startPushes({ os: 'android', screens: true });
  await app.restart();
  await app.controls.pushNotification({ title: 'Ada has posted a photo', data: { eventType: POST } });
  await app.press('Photos', 'tab');
  await app.advance(1000);
  await app.settle(() => app.nav.jump('activity'));
  await app.advance(1000);
  expect(await app.controls.readTray({})).toEqual([]);
});

test('each person has their own, and what comes after a sign-out waits for the last one', async () => {
  const { app, arrival } = await startPushes();
  async function changeTo(person: typeof owner, meanwhile: string) {
    await app.dispatch(app.actions.session.onLogout());
    await app.advance(1000);
    await app.dispatch(arrival(meanwhile));
    await app.signIn(person);
    await app.advance(1000);
  }
  await changeTo(partner, POST);
  await app.dispatch(arrival('USER_REQUEST'));
  expect(dots(app)).toEqual([]);
  await changeTo(owner, 'APP_UPDATE');
  expect(dots(app)).toEqual(['activity']);
});

test('fifty at once lose none, and the oldest of anybody make room', async () => {
  const { app, arrival } = await startPushes();
  app.phone.storage.set(KEY, JSON.stringify(Array(60).fill(entryOf(partner.id, POST))));
  await app.dispatch(...Array.from({ length: 50 }, () => arrival(POST)));
  expect(stored(app).map(({ userId }) => userId)).toEqual([...Array(50).fill(owner.id), ...Array(50).fill(partner.id)]);
  expect(app.state.notifications.list[0]?.payload.notificationID).toBe('push 50');
});

test('a person has one entry about a drive and one about news', async () => {
  const { app, arrival } = await startPushes();
  app.phone.storage.set(KEY, JSON.stringify([entryOf(partner.id, 'USB_COPYING')]));
  const all = ['WHATS_NEW', 'USB_COPY_ERROR', 'OTA_ON', 'WHATS_NEW', 'USB_COPY_FINISHED'];
  await app.dispatch(...all.map((event) => arrival(event)));
  expect(events(app)).toEqual(['USB_COPY_FINISHED', 'OTA_ON', 'WHATS_NEW', 'USB_COPYING']);
  expect(stored(app)[2]?.payload.notificationID).toBe('push 4');
});

test('a spoilt list is replaced, and one that cannot be read is left alone', async () => {
  const { app, arrival } = await startPushes();
  for (const text of ['{"cut', '{}', '[null, 7, {"payload": "none"}]']) {
    app.phone.storage.set(KEY, text);
    await app.dispatch(arrival(POST));
    expect(events(app)).toEqual([POST]);
  }
  vi.spyOn(app.phone.storage, 'get').mockImplementationOnce(() => {
    throw new Error('Busy');
  });
  await app.dispatch(arrival('APP_UPDATE'));
  expect(app.takeErrors()).toHaveLength(1);
  expect(events(app)).toEqual([POST]);
});

test('pushes of any form are harmless, whether they arrive or are tapped', async () => {
  const { app } = await startPushes({ screens: true });
  const odd = [
    {},
    { eventType: 7 },
    { eventType: 'constructor', deviceId: '__proto__' },
    { eventType: POST },
    { eventType: 'COMMENT_ADDED', deviceId: {}, fileGroupId: [], mimeType: 3, network: 'far' },
  ];
  for (const data of odd) {
    await app.controls.pushNotification({ title: 'Odd', data });
    await app.controls.tapNotification({ isAppInFocus: true });
    await app.advance(1000);
  }
  expect(events(app)).toEqual(['COMMENT_ADDED', POST, 'constructor']);
  expect(stored(app)[0]?.payload.additionalData).toEqual({ eventType: 'COMMENT_ADDED' });
  expect(app.state.notifications.breadcrumbs).toEqual({});
});

test('a request to join one’s own box sets its dot while somebody else’s is selected', async () => {
  const { app, arrival } = await startPushes({ person: partner });
  const { id } = await app.controls.addBox({ owner: partner.email, name: 'Cabin', photos: 1 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(3000);
  await app.dispatch(arrival('USER_REQUEST', { deviceId: id }), arrival('USER_REQUEST'));
  expect(app.state.notifications.breadcrumbs).toEqual({ [id]: { users: 'users' } });
});

test.each<[boolean, object]>([
  [true, { box: { users: 'users' } }],
  [false, {}],
])('a request to join a box that no list names yet has a dot for its owner: %s', (isOwner, dots) => {
  const entry = { userId: 'u', payload: { additionalData: { eventType: 'USER_REQUEST', deviceId: 'box' } } };
  const state = reduce(undefined, notifications.onDataAsyncReceived([entry], isOwner));
  expect(state.notifications.breadcrumbs).toEqual(dots);
});

test('on iOS a request to join that came while the app was closed sets its dot, and is not stored', async () => {
  const app = await startApp({
    os: 'ios',
    photos: 1,
    async before({ box }) {
      await box.controls.setPhone({ changes: { push: { isOptedIn: true, externalId: owner.email } } });
      await box.controls.addPosts({ person: partner.id });
      await box.controls.askToJoin({ person: 'ada@example.com' });
    },
  });
  expect(dots(app)).toEqual(['users']);
  expect(stored(app)).toEqual([]);
});
