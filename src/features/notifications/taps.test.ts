import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { TestApp } from '@/app/testing/startApp';
import { startPushes } from '@/app/testing/starts/startPushes';
import { t } from '@/i18n/t';
import { getIsMediaSelectMode } from '@/store/selectors';
import { USB } from '@/store/types/box/usb';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { owner, partner } from '../../../simulator/family';

test('each event leads to its place, past a selection and a dialog', async () => {
  const { app, tap } = await startPushes({ before: ({ box }) => box.controls.setDrive({ isPlugged: true }) });
  const album = app.box.world.box.content.createGroup({ ownerId: owner.id, name: 'Lake\b', isPost: false });
  await app.advance(2000);
  await app.settle(() => app.nav.navToScene('mediaView'));
  await app.dispatch(app.actions.media.onSelectMode());

  const ways = [
    ['USB_DETECTED', {}, 'USB'],
    ['USB_COPY_ERROR', {}, 'USB'],
    ['BADGE_COUNT_SET', {}, 'USB'],
    ['USER_ATTACHED', {}, 'mediaView'],
    ['FAMILY_SHARE_CONTENT_ADDED', { deviceId: 'cabin' }, 'mediaView'],
    ['FAMILY_SHARE_CONTENT_ADDED', {}, 'activity'],
    ['PRIVATE_SHARE_CREATED', {}, 'shareTab'],
    ['SOMETHING_NEW', {}, 'activity'],
    ['ALBUM_SHARE_CONTENT_ADDED', { fileGroupId: album.id }, 'albumPage'],
    ['POOR_CONNECTIVITY', {}, 'zephWifiTroubleshooting'],
  ] as const;
  for (const [event, data, scene] of ways) {
    await tap(event, data);
    expect(app.nav.getCurrentScene(), event).toBe(scene);
  }
  expect(app.select(getIsMediaSelectMode)).toBe(false);

  const told = [
    ['USB_COPY_FINISHED', USB.FINISHED_BY_OTHER],
    ['OWNER_APPROVES', ONESIGNAL.ON_OWNER_APPROVES],
    ['OWNER_REJECTS', ONESIGNAL.ON_OWNER_REJECTS],
    ['PRIVATE_SHARE_CONTENT_ADDED', ONESIGNAL.ON_PRIVATE_SHARE_MODIFIED],
  ] as const;
  for (const [event, type] of told) {
    const before = app.told.length;
    await tap(event);
    expect(app.told.slice(before).map((action) => action.type)).toContain(type);
  }
});

test('a request to join, and one for an album, are granted from their notifications', async () => {
  const { app, tapNewest } = await startPushes({ screens: true });
  const { box, people } = app.box.world;
  await app.controls.askToJoin({ person: 'ada@example.com', firstName: 'Ada' });
  await tapNewest();
  expect(app.state.notifications.breadcrumbs[box.id]).toHaveProperty('users');
  await app.press(/^Approve/i);
  expect(box.admits(people.ofEmail('ada@example.com').id)).toBe(true);
  expect(app.state.notifications.breadcrumbs[box.id]).toEqual({});

  const album = box.content.createGroup({ ownerId: owner.id, name: 'Lake\b', isPost: false });
  await app.controls.requestAccess({ person: 'bo@example.com', item: album.id });
  await tapNewest();
  expect(screen.getByText('bo@example.com asks to see Lake')).toBeTruthy();
  await app.settle(() => screen.getByTestId('button-confirm-modal').click());
  expect(await app.controls.readShares()).toContainEqual(expect.objectContaining({ itemIds: [album.id] }));
});

test('who has several boxes is told into which of them they let somebody', async () => {
  const { app, tapNewest } = await startPushes({ screens: true });
  const { id: box } = await app.controls.addBox({ name: 'Cabin' });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.controls.askToJoin({ box, person: 'ada@example.com', firstName: 'Ada' });
  await tapNewest();
  screen.getByRole('dialog', { name: 'Cabin: Approve request' });
  await app.press(/^Approve/i);
  screen.getByText(/^Cabin: You’ve added Ada/);
});

test('of two boxes that somebody asks to join, the one is named that they are let into', async () => {
  const { app, tapNewest } = await startPushes({ screens: true });
  const { id: box } = await app.controls.addBox({ name: 'Cabin' });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  const ada = { person: 'ada@example.com', firstName: 'Ada' };
  await app.controls.askToJoin(ada);
  await app.controls.askToJoin({ ...ada, box });
  await tapNewest();
  await app.settle(() => app.nav.pop());
  await app.settle(() => app.nav.navToScene('users'));
  await app.advance(1000);
  await app.press('Open the request from Ada');
  screen.getByRole('dialog', { name: 'ulo: Approve request' });
});

test('who lets somebody in amid the first run is told so, and goes on with it', async () => {
  const { app, tapNewest } = await startPushes({ screens: true, isFirstRun: true });
  await app.controls.askToJoin({ person: 'ada@example.com', firstName: 'Ada' });
  await tapNewest();
  await app.press(/^Approve/i);
  await app.advance(5000);
  screen.getByText(/^You’ve added Ada/);
  await app.press('Cancel');
  expect(app.nav.getCurrentScene()).toBe('ftue');

  const album = app.box.world.box.content.createGroup({ ownerId: owner.id, name: 'Lake', isPost: false });
  await app.controls.requestAccess({ person: 'bo@example.com', item: album.id });
  await tapNewest();
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  screen.getByText('bo@example.com asks to see Lake');
});

test('the dot of a request to join goes with its answer, though news of who has joined interrupts the reading of the list', async () => {
  const { app, deviceId, tapNewest } = await startPushes({ screens: true });
  await app.controls.askToJoin({ person: 'ada@example.com', firstName: 'Ada' });
  await tapNewest();
  await app.controls.addFault({ match: '/user?limit', delayMs: 2000 });
  await app.press(/^Approve/i);
  await app.dispatch(app.actions.onesignal.onUserAttached());
  await app.advance(5000);
  expect(app.state.notifications.breadcrumbs[deviceId]).toEqual({});
});

test.each([
  ['', { times: 0 }],
  [', though the list of people is slow', { delayMs: 4000 }],
  [', though the list of people cannot be read', { status: 500 }],
])('of two who ask to join the second keeps their dot when the first is approved%s', async (_, fault) => {
  const { app, tapNewest } = await startPushes({ screens: true });
  await app.controls.addFault({ match: '/user?limit', ...fault });
  const ask = (firstName: string) =>
    app.controls.askToJoin({ person: `${firstName.toLowerCase()}@example.com`, firstName });
  await ask('Ada');
  await ask('Bo');
  await tapNewest();
  await app.advance(1000);
  await app.press(/^Approve/i);
  await app.advance(10_000);
  expect(app.state.notifications.breadcrumbs[app.box.world.box.id]).toHaveProperty('users');
});

test('on pvo the answer to a request to join another box takes that box’s dot along, and no other', async () => {
  const { app, deviceId, tapNewest } = await startPushes({ edition: 'pvo', screens: true });
  const { id: cabin } = await app.controls.addBox({ name: 'Cabin', photos: 1 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.controls.askToJoin({ person: 'bo@example.com', firstName: 'Bo' });
  await app.controls.askToJoin({ box: cabin, person: 'ada@example.com', firstName: 'Ada' });
  await tapNewest();
  await app.press(/^Approve/i);
  await app.advance(3000);
  const { breadcrumbs } = app.state.notifications;
  expect([breadcrumbs[deviceId], breadcrumbs[cabin]]).toEqual([{ users: 'users' }, {}]);
});

test('the dot of a request to join leads to it, though the page of the box was opened just before', async () => {
  const { app } = await startPushes({ screens: true });
  const open = async () => {
    await app.settle(() => app.nav.navToScene('device'));
    await app.advance(1000);
  };
  await open();
  await app.pressBack();
  await app.controls.askToJoin({ person: 'ada@example.com', firstName: 'Ada' });
  await open();
  await app.press(/who uses/);
  screen.getByRole('button', { name: 'Open the request from Ada' });
});

test('a request to join stays open that is tapped before the answer to another has arrived', async () => {
  const { app, tapNewest } = await startPushes({ screens: true });
  await app.controls.askToJoin({ person: 'ada@example.com', firstName: 'Ada' });
  await tapNewest();
  await app.controls.addFault({ match: '/attach/', delayMs: 5000, times: 1 });
  await app.press(/^Approve/i);
  await app.controls.askToJoin({ person: 'bo@example.com', firstName: 'Bo' });
  await tapNewest();
  await app.advance(8000);
  expect(screen.getByRole('alertdialog').textContent).toContain('Ada');
  await app.pressBack();
  expect(screen.getByRole('dialog').textContent).toContain('bo@example.com');
  await app.press(/^Approve/i);
  expect(app.box.world.box.admits(app.box.world.people.ofEmail('bo@example.com').id)).toBe(true);
});

test('a tap on the locked app waits until the lock has gone, and then takes its entry along', async () => {
  const { app, arrival } = await startPushes();
  await app.advance(2000);
  const arrived = arrival('PRIVATE_SHARE_CREATED');
  await app.settle(() => app.nav.navToScene('settings'));
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  await app.dispatch(arrived, app.actions.notifications.onMessageRead({ payload: arrived.payload }));
  await app.settle(app.nav.pop);
  await app.advance(1000);
  expect(app.nav.getSceneBeneathLock()).toBe('activity');
  expect(app.state.notifications.list).toHaveLength(1);

  await app.settle(app.nav.unlock);
  await app.advance(200);
  expect(app.nav.getCurrentScene()).toBe('shareTab');
  expect(app.state.notifications.list).toEqual([]);
  expect(app.state.onesignal.savedNotification).toEqual({});
});

test('a full phone opens what was tapped on the locked app once, and not at each unlocking', async () => {
  const { app, arrival } = await startPushes();
  await app.advance(2000);
  app.phone.storage.set = () => {
    throw new Error('No space left');
  };
  const arrived = arrival('PRIVATE_SHARE_CREATED');
  const lock = () => app.settle(() => app.nav.navToScene('passcodeVerify'));
  await lock();
  await app.dispatch(arrived, app.actions.notifications.onMessageRead({ payload: arrived.payload }));
  expect(app.state.notifications.list).toHaveLength(1);
  await app.settle(app.nav.unlock);
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), app.state.notifications.list]).toEqual(['shareTab', []]);

  await app.settle(() => app.nav.jump('albumsTab'));
  await lock();
  await app.settle(app.nav.unlock);
  await app.advance(1000);
  expect(app.nav.getCurrentScene()).toBe('albumsTab');
});

test('a tap that starts the app opens its page right after the start, and none does once the person has signed out', async () => {
  const { app, tap } = await startPushes({ screens: true });
  await app.restart();
  await app.controls.pushNotification({
    title: 'Shared',
    data: { eventType: 'PRIVATE_SHARE_CREATED' },
    isTapped: true,
  });
  await app.advance(3000);
  expect(app.nav.getCurrentScene()).toBe('shareTab');

  await app.dispatch(app.actions.session.onLogout());
  await app.advance(1000);
  await tap('OTA_ON');
  expect(app.nav.getCurrentScene()).toBe('landing');
});

test.each([
  ['briskal2', t('volume-degraded-notification.title')],
  ['arven2', undefined],
])('a degraded volume on a %s raises the alert %s', async (model, title) => {
  const { app, tap } = await startPushes({
    edition: 'crh',
    before: ({ box }) => Object.assign(box.world.box, { model }),
  });
  await tap('VOLUME_DEGRADED');
  expect(app.phone.alert.shown?.title).toBe(title);
});

test('a tap closes a document, one about news takes its entry along, and a launch record counts only with its id', async () => {
  const { app, tap, arrival } = await startPushes({ os: 'ios' });
  await app.advance(2000);
  await app.dispatch(arrival('WHATS_NEW'), arrival('OTA_ON'));
  await app.settle(() => app.nav.navToScene('documentView'));
  await tap('WHATS_NEW');
  expect(app.nav.getCurrentScene()).toBe('activity');
  expect(app.state.notifications.list).toMatchObject([{ payload: { additionalData: { eventType: 'OTA_ON' } } }]);

  for (const [i, scene] of [
    [undefined, 'activity'],
    ['launch', 'shareTab'],
  ]) {
    const initialNotification = { custom: { a: { eventType: 'PRIVATE_SHARE_CREATED' }, i }, aps: { alert: 'Shared' } };
    await app.dispatch(app.actions.notifications.parseLocalNotifications({ initialNotification }));
    expect(app.nav.getCurrentScene()).toBe(scene);
  }
});

test('who taps a notification on the way need not wait for an address at which the iPhone has last found the box', async () => {
  const { app, tap } = await startPushes({ edition: 'crh', os: 'ios', screens: true });
  const parentId = await app.controls.findItem({ item: 'Documents' });
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.addFault({ match: '/name/', isSilent: true });
  await tap('PRIVATE_SHARE_CONTENT_ADDED', { parentId });
  await app.settle(() => {
    app.phone.appState.set('active');
    // A phone that wakes up tells of its network only then.
    app.phone.connection.set({ type: 'cellular' });
  });
  await app.advance(3000);
  expect(screen.queryAllByRole('heading').map(({ textContent }) => textContent)).toContain('Documents');
});

test.each([
  ['tells of its network', (app: TestApp) => app.controls.setNetwork({ type: 'none' })],
  ['has a line', () => vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))],
])('news of a folder that is tapped a moment before the phone %s leads to the folder', async (_, sleep) => {
  const { app, tap } = await startPushes({ edition: 'crh', screens: true });
  const parentId = await app.controls.findItem({ item: 'Documents' });
  await sleep(app);
  await tap('PRIVATE_SHARE_CONTENT_ADDED', { parentId });
  vi.stubGlobal('fetch', app.box.fetch);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(3000);
  expect(screen.queryAllByRole('heading').map(({ textContent }) => textContent)).toContain('Documents');
});

test('a notification that an iPhone shows over the open app opens what it is about when it is tapped', async () => {
  const { app, tapNewest } = await startPushes({ os: 'ios', screens: true });
  const [group = ''] = await app.controls.addPosts({ photos: 1 });
  await app.controls.addComments({ group, person: partner.id, text: 'Lovely' });
  await tapNewest();
  expect(screen.getByRole('dialog', { name: t('conversation') }).textContent).toContain('Lovely');
});

test.each(['android', 'ios'] as const)(
  'on %s, who does not wait for a slow folder goes back, and stays there',
  async (os) => {
    const { app, tap } = await startPushes({ os, screens: true });
    const parentId = await app.controls.findItem({ item: 'Documents' });
    await app.settle(() => app.nav.navToScene('mediaView'));
    await app.controls.addFault({ match: `/files/${parentId}`, delayMs: 20_000 });
    await tap('PRIVATE_SHARE_CONTENT_ADDED', { parentId });
    expect(app.nav.getCurrentScene()).toBe('fullScreenSpinner');
    await (os === 'ios' ? app.press(t('back')) : app.pressBack());
    expect(app.nav.getCurrentScene()).toBe('mediaView');
    await app.advance(20_000);
    expect(app.nav.getCurrentScene()).toBe('mediaView');
  },
);

test('what the last of two taps opens stays when the slow folder of the first arrives', async () => {
  const { app, tap } = await startPushes({ screens: true });
  const parentId = await app.controls.findItem({ item: 'Documents' });
  await app.controls.addFault({ match: `/files/${parentId}`, delayMs: 10_000 });
  await tap('PRIVATE_SHARE_CONTENT_ADDED', { parentId });
  await tap('PRIVATE_SHARE_AUTHORIZATION_REQUEST');
  await app.advance(10_000);
  expect(app.nav.getCurrentScene()).toBe('shareAuthorizationRequestModal');
});

test('the invitation to post does not come back at once when news of the feed closes it', async () => {
  const { app, tap } = await startPushes({ edition: 'ulo', showsPrompts: true, screens: true });
  await app.settle(() => app.nav.navToScene('shareTab'));
  await app.advance(11_000);
  await app.settle(() => app.nav.navToScene('activity'));
  await app.advance(1000);
  expect(app.nav.getCurrentScene()).toBe('kinfoldPostMemory');
  await tap('FAMILY_SHARE_CONTENT_ADDED');
  await app.advance(5000);
  expect(app.nav.getCurrentScene()).toBe('activity');
});

test('an album that a link has led away from does not keep the next one from opening', async () => {
  const { app, tap } = await startPushes({ screens: true });
  const album = (name: string) => app.box.world.box.content.createGroup({ ownerId: owner.id, name, isPost: false }).id;
  const [lake, sea] = [album('Lake'), album('Sea')];
  await tap('ALBUM_SHARE_CONTENT_ADDED', { fileGroupId: lake });
  await app.settle(() => app.nav.navToScene('activity'));
  await app.advance(1000);
  await tap('ALBUM_SHARE_CONTENT_ADDED', { fileGroupId: sea });
  expect([app.nav.getCurrentScene(), app.state.albums.selectedAlbumId]).toEqual(['albumPage', sea]);
});

test('photos picked for an album that was opened while others were being picked for a post go into it', async () => {
  const { app, tap } = await startPushes({ screens: true, edition: 'ulo' });
  const fileGroupId = await app.controls.addAlbum({ name: 'Lake', photos: 0 });
  const pickFromBox = () => app.settle(() => app.phone.sheet.choose('From your ulo'));
  await app.dispatch(app.actions.importItems.onShowChooseImportSource({ isImportAndCreatePost: true }));
  await pickFromBox();
  await tap('ALBUM_SHARE_CONTENT_ADDED', { fileGroupId });
  await app.press('Album options');
  await app.settle(() => app.phone.sheet.choose('Add photos'));
  await pickFromBox();
  await app.press(screen.getAllByRole('checkbox')[0]?.ariaLabel ?? '', 'checkbox');
  await app.press('Add photos');
  const albums = await app.controls.readAlbums({});
  expect(albums.find(({ id }) => id === fileGroupId)?.fileIds).toHaveLength(1);
  expect(app.nav.getCurrentScene()).toBe('albumPage');
});

test('who taps the news of an album that has been deleted since is told so at once, and not when they next look at the albums', async () => {
  const { app, tap } = await startPushes({ screens: true });
  const said = () =>
    [t('interactions.reaction-errored-404'), t('share-tab-error-occurred-title')].map((text) =>
      screen.queryByText(text),
    );
  await tap('ALBUM_SHARE_CONTENT_ADDED', { fileGroupId: 'gone' });
  expect([app.nav.getCurrentScene(), ...said()]).toEqual(['activity', expect.anything(), null]);
  await app.advance(4000);
  await app.press('Albums', 'tab');
  expect(said()).toEqual([null, null]);
});

test.each([
  ['', false],
  [' with the question of an earlier notification over it', true],
])('who is led to an album while they look at a photo%s can open the photos of that album', async (_, isAsked) => {
  const { app, tap, tapNewest } = await startPushes({ edition: 'crh', screens: true });
  const fileGroupId = await app.controls.addAlbum({ name: 'Lake', photos: 2 });
  const openPhoto = () => app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
  await app.settle(() => app.nav.jump('mediaView'));
  await app.advance(500);
  await openPhoto();
  if (isAsked) {
    await app.controls.requestAccess({ person: 'bo@example.com', item: fileGroupId });
    await tapNewest();
    expect(app.nav.getCurrentScene()).toBe('shareAuthorizationRequestModal');
  }
  await tap('ALBUM_SHARE_CONTENT_ADDED', { fileGroupId });
  await openPhoto();
  await app.advance(1000);
  const seen = [app.nav.getCurrentScene()];
  await app.settle(() => app.nav.pop({ payload: 'close-file-slider' }));
  expect([...seen, app.nav.getCurrentScene()]).toEqual(['fileSlider', 'albumPage']);
});

test('a tap in the middle of picking photos for a new album leaves the tabs in reach', async () => {
  const { app, tap } = await startPushes({ edition: 'crh', screens: true });
  await app.press('Albums', 'tab');
  await app.press('Create an album');
  await app.settle(() => app.phone.sheet.choose(app.phone.sheet.shown?.options[0] ?? ''));
  await app.advance(1000);
  await app.settle(() => app.nav.navToScene('mediaTimeLine'));
  await tap('APP_UPDATE');
  await app.press('Photos', 'tab');
  expect(app.nav.getCurrentScene()).toBe('mediaView');
});

test.each(['', 'do'])(
  'a folder that is tapped during a search for "%s" opens under the tabs, and back leads up',
  async (text) => {
    const { app, tap } = await startPushes({ edition: 'crh', screens: true });
    const parentId = await app.controls.findItem({ item: 'Documents' });
    await app.press('Search');
    await app.advance(1500);
    await app.settle(() => fireEvent.change(screen.getByTestId('search-input'), { target: { value: text } }));
    await tap('PRIVATE_SHARE_CONTENT_ADDED', { parentId });
    const place = () => [screen.queryByRole('heading')?.textContent, screen.queryAllByRole('tab').length > 0];
    expect(place()).toEqual(['Documents', true]);
    await app.pressBack();
    expect(place()).toEqual(['Files and folders', true]);
  },
);

test('what a tap leads to is not hidden by a conversation that was left open', async () => {
  const { app, tap } = await startPushes({ screens: true, os: 'ios' });
  const conversation = () => screen.queryByRole('dialog', { name: t('conversation') });
  await app.settle(() => app.nav.jump('activity'));
  const [fileGroupId] = await app.controls.addPosts({ photos: 1 });
  await app.dispatch(app.actions.familyTab.onRefreshFamilyTab({}));
  const ways = [
    () => app.settle(() => screen.getAllByTestId('description-text-input-a11y')[0]?.click()),
    () => tap('COMMENT_ADDED', { fileGroupId, isPost: true }),
  ];
  for (const open of ways) {
    await open();
    expect(conversation()).not.toBeNull();
    await tap('FAMILY_SHARE_CONTENT_ADDED');
    expect([app.nav.getCurrentScene(), conversation()]).toEqual(['activity', null]);
  }
});
