/*
 * Checks which scene the app ends on after a start, a new window, an event, a forced sign-out or a
 * tapped notification. Most tests start a simulated app, bring it to a scene with go, dispatch an
 * action and read the scene again with sceneOf. Starts are mostly replayed by startOn, which
 * announces a changed state without restarting anything, while a dispatched ROUTER.INIT plays the
 * part of a new window. Many routes are taken after a delay, so the calls to advance decide
 * whether a test looks before or after the move.
 */
import { cleanup, render } from '@testing-library/react';
import { createElement } from 'react';
import { describe, expect, test } from 'vitest';
import { EULA_VERSION } from '@/config/legal';
import type { SceneKey } from '@/config/sceneKeys';
import { ROUTER } from '@/navigation/router/actions';
import { action } from '@/store/actions/action';
import { getIsMediaSelectMode } from '@/store/selectors';
import { onboarding } from '@/store/state/box/onboarding';
import { NAV } from '@/store/types/app/navigation';
import { REHYDRATE } from '@/store/types/app/session';
import { ENTER_DEVICE_CODE } from '@/store/types/box/onboarding';
import { USB } from '@/store/types/box/usb';
import { ALBUMS } from '@/store/types/content/albums';
import { FILES } from '@/store/types/content/files';
import { ONESIGNAL } from '@/store/types/content/notifications';
import { IMAGE_PICKER } from '@/store/types/content/uploads';
import { DETAIL_VIEW } from '@/store/types/content/viewer';
import { newcomer, partner } from '../../../simulator/family';
import { type Setting, startApp, type TestApp } from '../testing/startApp';
import { startLogging } from '../testing/starts/startLogging';
import { startPushes } from '../testing/starts/startPushes';

const sceneOf = (app: TestApp) => app.nav.getCurrentScene();
/**
 * The scenes are opened in the order given within one settle, so the last one ends up in front.
 */
const go = (app: TestApp, ...scenes: SceneKey[]) => app.settle(() => scenes.map((scene) => app.nav.navToScene(scene)));
/**
 * The payloads of the recorded actions of one type, in the order they were dispatched.
 */
const told = (app: TestApp, type: string) => app.told.filter((one) => one.type === type).map(({ payload }) => payload);

/** Announces a start on what the app holds now, with these changes, and waits for the route. */
async function startOn(app: TestApp, session: object, more: object = {}) {
  // The fields of session are replaced one by one, but a slice given in more replaces the old one
  // whole. That is why inSetUp spreads the initial onboarding state itself.
  const state = { ...app.state, session: { ...app.state.session, ...session }, ...more };
  await app.dispatch(action(REHYDRATE.DONE, state));
}

/**
 * Without a deviceId this describes a set-up that has no box attached yet.
 */
const inSetUp = (userFinishedPip: boolean, deviceId?: string) => ({
  onboarding: {
    ...onboarding,
    attachedDevice: { deviceId },
    zephBoarding: { ...onboarding.zephBoarding, userFinishedPip },
  },
});

describe('the start', () => {
  const approved = { deviceId: 'a', attachedStatus: 'APPROVED' };
  const pending = { deviceId: 'a', attachedStatus: 'PENDING_APPROVAL' };

  test('takes up a set-up where it was left, with no tabs to go back to', async () => {
    const app = await startApp();
    // The attached box decides when a set-up is resumed. With box a approved and the questions
    // unfinished, an attached a leads to productImprovement, but an attached b leads to activity.
    // With no boxes listed and no set-up under way, an empty finishedFtue makes the difference
    // between soreloOnBoarding and the tabs.
    const cases: [session: object, more: object, scene: SceneKey][] = [
      [{ devices: [], user: {} }, inSetUp(true, 'a'), 'addUserNameA0'],
      [{ devices: [] }, inSetUp(true, 'a'), 'productImprovement'],
      [{ devices: [] }, { finishedFtue: {} }, 'soreloOnBoarding'],
      [{ devices: [] }, {}, 'activity'],
      [{ devices: [pending] }, inSetUp(false), 'productImprovement'],
      [{ devices: [pending] }, inSetUp(true), 'attachmentStatus'],
      [{ devices: [approved] }, inSetUp(false, 'a'), 'productImprovement'],
      [{ devices: [approved] }, inSetUp(true, 'a'), 'activity'],
      [{ devices: [{ ...approved, ownerAccess: true }] }, { finishedFtue: {} }, 'activity'],
      [{ devices: [approved] }, inSetUp(false, 'b'), 'activity'],
      [{ devices: [{ ...pending, deviceId: 'b' }, approved] }, inSetUp(false, 'b'), 'activity'],
      [{ devices: [{ ...pending, deviceId: 'b' }, approved] }, inSetUp(false, 'a'), 'productImprovement'],
    ];
    for (const [session, more, scene] of cases) {
      await startOn(app, session, more);
      await app.advance(300);
      // Going back must change nothing: if the tabs lay beneath a set-up scene, this would uncover
      // them.
      await app.settle(app.nav.pop);
      // The second argument names the failing case, as the whole table runs inside one test.
      expect(sceneOf(app), JSON.stringify([session, more])).toBe(scene);
    }
  });

  test.each<[Setting, SceneKey]>([
    [{ edition: 'ulo' }, 'zephOnBoarding'],
    [{ edition: 'pvo', os: 'ios' }, 'pvoNoConnectedDevice'],
    [{ build: { FEATURE_FLAGS: { FULL_ONBOARDING_ENABLED: false } } }, 'enterDeviceCode'],
  ])('without a box, %j leads to %s', async (setting, scene) => {
    const app = await startApp(setting);
    await startOn(app, { devices: [] }, { finishedFtue: {} });
    expect(sceneOf(app)).toBe(scene);
  });

  test.each(['ulo', 'crh', 'pvo'] as const)(
    'in %s leads somebody whose boxes were not told before the app ended to their box, and not to a set-up',
    async (edition) => {
      const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: '/device/v1/user', delayMs: 5000 });
      const app = await startApp({ edition, before });
      await app.restart();
      // The scene is read right after the restart and again once the delayed list has had time to
      // arrive. An empty list at first must not be mistaken for a person without a box.
      const first = sceneOf(app);
      await app.advance(12_000);
      expect([first, sceneOf(app), app.state.session.devices.length]).toEqual(['activity', 'activity', 1]);
    },
  );

  test.each(['crh', 'ulo', 'pvo'] as const)(
    'on %s goes on with the first run without waiting for the list of boxes, as does a new window',
    async (edition) => {
      const app = await startApp({ edition, person: partner, isFirstRun: true });
      // The list of boxes is never answered, so a first run that waited for it would not reach
      // ftue.
      await app.controls.addFault({ match: '/device/v1/user', isSilent: true });
      await app.restart();
      expect(sceneOf(app)).toBe('ftue');
      await app.dispatch(action(ROUTER.INIT));
      await app.advance(2000);
      expect(sceneOf(app)).toBe('ftue');
    },
  );

  test('does not take back a tab that was chosen at once', async () => {
    const app = await startApp();
    await startOn(app, {});
    // Chosen right after the start was announced; a route that came late would pull the person
    // back to activity within the next 300 ms.
    await go(app, 'mediaView');
    await app.advance(300);
    expect(sceneOf(app)).toBe('mediaView');
  });

  test('on a phone that draws late does not bring back the licence that was agreed to at once', async () => {
    const app = await startApp({ person: null, before: ({ phone }) => phone.storage.set('EULAAgreed', 'older') });
    await app.settle(() => app.nav.reset('lightbox'));
    await startOn(app, {});
    const { appStateHandler } = await import('../lifecycle/appStateHandler');
    await app.settle(() => appStateHandler('active', true));
    expect(sceneOf(app)).toBe('endUserLicenseAgreement');
    // Stands for the moment after agreeing. The start must not lead to the licence a second time,
    // although the stored version is still the older one.
    await go(app, 'landing');
    await app.advance(300);
    expect(sceneOf(app)).toBe('landing');
  });

  test('is ended by a sign-out while it waits', async () => {
    const app = await startApp();
    // A version that differs from the current one gives the start a reason to show the licence.
    // The sign-out that follows has to end that start before it gets there.
    await startOn(app, { token: {} }, { eula: { EULAVersion: `before ${EULA_VERSION}` } });
    await app.dispatch(app.actions.session.onLogoutClearState());
    await app.advance(300);
    expect(sceneOf(app)).toBe('landing');
  });

  test.each(['android', 'ios'] as const)('on %s ends on the lock, which only a sign-out takes away', async (os) => {
    const app = await startApp({ os });
    const settings = { ...app.state.settings, passcode: { ...app.state.settings.passcode, set: true } };
    await startOn(app, { devices: [] }, { settings });
    await app.dispatch(app.actions.nav.onGoToScene('settings'));
    await app.dispatch(app.actions.ui.onBackButtonPressed());
    await app.advance(1000);
    // The scene that was opened later lies beneath the lock, and the back button has taken away
    // neither of the two.
    expect([sceneOf(app), app.nav.getSceneBeneathLock()]).toEqual(['passcodeVerify', 'settings']);
    await app.dispatch(app.actions.session.onLogoutClearState());
    expect([sceneOf(app), app.state.nav.isPasscodeVisible]).toEqual(['landing', false]);
  });

  test('is tagged when it leads to the tabs, as is the end of the wait for approval', async () => {
    const { app, events } = await startLogging(true);
    const tags = async () => (await events()).filter(({ name }) => name === 'notification_files_screen').length;
    // Reports the list of boxes as a finished request would, with the first box changed as given.
    const listed = (device: object) =>
      app.dispatch(
        app.actions.request.onSuccess([{ ...app.state.session.devices[0], ...device }], { path: 'devices' }),
      );
    await startOn(app, {});
    expect(await tags()).toBe(1);
    await app.dispatch(app.actions.nav.onGoToScene('attachmentStatus'));
    await listed({ attachedStatus: 'PENDING_APPROVAL' });
    expect(await tags()).toBe(1);
    await listed({ attachedStatus: 'APPROVED' });
    // The same news again finds the person already past the gate, so the count goes from one to
    // two and not to three.
    await listed({ attachedStatus: 'APPROVED' });
    expect(await tags()).toBe(2);
  });

  test('never shows the tabs to somebody who is signed out, nor does a new window', async () => {
    const app = await startApp({ person: null });
    await app.dispatch(action(ROUTER.INIT));
    await app.advance(2000);
    // The whole record of focused scenes is compared, so tabs that showed only for a moment would
    // fail this too.
    expect(told(app, ROUTER.FOCUS)).toEqual([{ routeName: 'landing' }]);
  });

  test('in a new window ends the modes of the old one, and leads to the tabs behind the lock', async () => {
    const app = await startApp();
    await go(app, 'mediaView');
    await app.dispatch(app.actions.media.onSelectMode());
    await app.dispatch(app.actions.settingsActions.onPassCodeSet());
    expect(app.select(getIsMediaSelectMode)).toBe(true);
    await app.dispatch(action(ROUTER.INIT));
    // The selection ends with the action itself, before any time passes; the scenes are read only
    // after the wait.
    expect(app.select(getIsMediaSelectMode)).toBe(false);
    await app.advance(1200);
    expect([sceneOf(app), app.nav.getSceneBeneathLock()]).toEqual(['passcodeVerify', 'activity']);
  });

  test('in a new window leaves somebody without a box in the set-up', async () => {
    const app = await startApp({
      person: newcomer,
      // Makes the newcomer known to the box without giving them access, so they can sign in and
      // still have no box.
      before: ({ box }) => box.controls.addPerson({ email: newcomer.email, firstName: 'Nora' }),
    });
    await app.dispatch(action(ROUTER.INIT));
    await app.advance(2000);
    expect(sceneOf(app)).toBe('soreloOnBoarding');
  });

  test('in a new window leaves people in the first run, in the set-up of a further box, and at their name', async () => {
    const app = await startApp({ isFirstRun: true });
    for (const scene of ['ftue', 'soreloOnBoarding', 'addUserNameA0'] as const) {
      // A first run already stands on ftue. The other two scenes are opened on top of the tabs,
      // where a new window could wrongly fall back to activity.
      if (scene !== 'ftue') await go(app, 'activity', scene);
      await app.dispatch(action(ROUTER.INIT));
      await app.advance(2000);
      expect(sceneOf(app)).toBe(scene);
    }
  });
});

test('events open their scenes', async () => {
  const app = await startApp();
  const { nav, onBoarding, request } = app.actions;
  const deviceId = app.state.session.currentDeviceID;
  // The event travels as the callLocation of a finished request for the drives. Its payload tells
  // which box it came from and what happened; the list of drives itself is empty here.
  const drive = (payload?: object) =>
    request.onSuccess([], { activity: USB.OPENED, path: 'usb', callLocation: action(USB.OPENED, payload) });
  // An event without a payload or from another box moves nobody, while a finished copy on the
  // current box leads from copyToUSB to USB. A selected item opens the slider unless it is merely
  // a refresh.
  const cases: [from: SceneKey, event: Parameters<TestApp['dispatch']>[0], to: SceneKey][] = [
    ['activity', nav.toOutOfSpace(), 'outOfSpace'],
    ['activity', action(IMAGE_PICKER.STARTED_PICKING_IMAGES), 'imagePicker'],
    ['activity', action(DETAIL_VIEW.ITEM_SELECTED, { refresh: true }), 'activity'],
    ['activity', action(DETAIL_VIEW.ITEM_SELECTED, {}), 'fileSlider'],
    ['activity', request.onSuccess({}, { activity: ONESIGNAL.ON_USER_ACCESS_REQUEST_FETCH_USER }), 'userApproval'],
    ['activity', drive(), 'activity'],
    ['activity', drive({ deviceId: 'another', eventType: 'USB_DETECTED' }), 'activity'],
    ['copyToUSB', drive({ deviceId, eventType: 'USB_COPY_FINISHED' }), 'USB'],
    ['soreloOnBoarding', onBoarding.onGetLocalDevicesDone(false), 'soreloOnBoarding'],
    ['soreloOnBoarding', onBoarding.onGetLocalDevicesDone(true), 'enterDeviceCode'],
  ];
  for (const [from, event, to] of cases) {
    // Passing through activity first gives the cases a common ground, whatever scene the one
    // before has left open.
    await go(app, 'activity', from);
    await app.dispatch(event);
    expect(sceneOf(app), JSON.stringify(event)).toBe(to);
  }
});

test('an attached box leads on to the consent, unless the set-up has been left', async () => {
  const app = await startApp();
  for (const [left, scene] of [
    [false, 'productImprovement'],
    [true, 'activity'],
  ] as const) {
    await go(app, 'enterDeviceCode');
    await app.dispatch(app.actions.request.onSuccess({}, { activity: ENTER_DEVICE_CODE.SEARCH_FOR_SECURITY_CODE }));
    expect(sceneOf(app)).toBe('enterDeviceCode');
    // Leaving falls into the pause before the consent is shown, and has to cancel it.
    if (left) await go(app, 'activity');
    await app.advance(2000);
    expect(sceneOf(app)).toBe(scene);
  }
});

describe('the notice of a forced sign-out', () => {
  test.each([0, 8000])('outlasts a sign-out that takes %i ms', async (delayMs) => {
    const { app } = await startPushes();
    app.box.faults.add({ match: '/client/', method: 'DELETE', delayMs });
    await app.dispatch(action(NAV.TO_FORCED_SIGN_OUT), app.actions.session.onLogout());
    await app.advance(2400);
    // At 2400 ms the quick sign-out has reached landing, while the slow one still waits for the
    // answer to its DELETE and shows the tabs.
    expect(sceneOf(app)).toBe(delayMs ? 'activity' : 'landing');
    // With no delay the notice is looked for at 2400 + 100 = 2500 ms. With a delay of 8000 it is
    // looked for at 10,400 ms, when the sign-out is through.
    await app.advance(delayMs || 100);
    expect(sceneOf(app)).toBe('forcedSignOut');
    await app.advance(10_000);
    expect(sceneOf(app)).toBe('forcedSignOut');
  });

  test('comes to the front whatever has been opened meanwhile', async () => {
    const app = await startApp();
    await app.dispatch(action(NAV.TO_FORCED_SIGN_OUT));
    await app.dispatch(app.actions.nav.onGoToScene('settings'));
    await app.advance(2400);
    expect(sceneOf(app)).toBe('settings');
    // The notice comes between 2400 and 2500 ms after the action, and it covers the settings that
    // were opened in the meantime.
    await app.advance(100);
    expect(sceneOf(app)).toBe('forcedSignOut');
  });

  test('does not take the place of the photos when the person is on the way back in', async () => {
    const app = await startApp();
    await app.dispatch(action(NAV.TO_FORCED_SIGN_OUT), app.actions.session.onLogout());
    // The token takes five seconds, so the moment for the notice falls into the new sign-in. By
    // the end of the wait the photos must be in front.
    app.box.faults.add({ match: '/oauth/token', delayMs: 5000 });
    await app.signIn();
    await app.advance(6000);
    expect(sceneOf(app)).toBe('activity');
  });
});

describe('a tapped notification', () => {
  test('opens what it tells of, if that is on the current box', async () => {
    const app = await startApp({ edition: 'ulo' });
    const { onesignal } = app.actions;
    const deviceId = app.state.session.currentDeviceID;
    // A folder that the box really has, as opposed to the id gone further down, which ends on
    // shareTab.
    const parentId = await app.controls.findItem({ item: 'Documents' });
    const fileGroupId = (await app.controls.readAlbums({}))[0]?.id ?? '';
    // News from another box leaves the person on mediaView when it is about the family share or
    // the connection. For an album or a private share it leads to shareTab, since the content
    // cannot be opened from here.
    const cases: [Parameters<TestApp['dispatch']>[0], SceneKey][] = [
      [onesignal.onFamilyShareModified({ deviceId }), 'activity'],
      [onesignal.onFamilyShareModified({ deviceId: 'another' }), 'mediaView'],
      [onesignal.onPoorConnectionNotification({ deviceId }), 'zephWifiTroubleshooting'],
      [onesignal.onPoorConnectionNotification({ deviceId: 'another' }), 'mediaView'],
      [onesignal.onShareNotification(), 'shareTab'],
      [onesignal.onShareAuthorizationRequest({}), 'shareAuthorizationRequestModal'],
      [onesignal.onAlbumShareModified({ deviceId: 'another', fileGroupId: 'other' }), 'shareTab'],
      [onesignal.onAlbumShareModified({ deviceId, fileGroupId }), 'albumPage'],
      [onesignal.onPrivateShareModified({ deviceId, parentId: 'gone' }), 'shareTab'],
      [onesignal.onPrivateShareModified({ deviceId, parentId }), 'fileExplorer'],
    ];
    for (const [tap, scene] of cases) {
      // None of the taps leads to mediaView, so finding it afterwards means that the tap moved
      // nobody.
      await go(app, 'mediaView');
      await app.dispatch(tap);
      expect(sceneOf(app), JSON.stringify(tap)).toBe(scene);
    }
    // Of the album taps just the one for the current box may open an album, and likewise for the
    // folders below.
    expect(told(app, ALBUMS.OPEN_ALBUM)).toEqual([fileGroupId]);
    expect(told(app, FILES.SELECTED_FOLDER)).toEqual([{ folderId: parentId }]);
  });

  async function expectNoneLeadsAway({ app, tap }: Awaited<ReturnType<typeof startPushes>>, deviceId?: string) {
    const scene = sceneOf(app);
    for (const [event, data] of [
      ['PRIVATE_SHARE_CONTENT_ADDED', { deviceId: 'another', parentId: 'folder' }],
      ['ALBUM_SHARE_CONTENT_ADDED', { fileGroupId: 'album' }],
      ['FAMILY_SHARE_CONTENT_ADDED'],
      ['PRIVATE_SHARE_CREATED'],
      ['POOR_CONNECTIVITY'],
      ['NEW_UPDATES'],
      ['UNHEARD_OF'],
    ] as const) {
      // The event's own data is spread last, so the first event keeps the box called another even
      // when a deviceId is passed in. The others take the one that was passed.
      await tap(event, { deviceId, ...data });
      expect(sceneOf(app), event).toBe(scene);
    }
  }

  test.each<[string, SceneKey, Setting['before']]>([
    ['has no box yet in their set-up', 'zephOnBoarding', () => {}],
    [
      'waits to be let in at the gate',
      'attachmentStatus',
      ({ box }) => box.controls.askToJoin({ person: newcomer.email, firstName: 'Nora' }),
    ],
  ])('leaves who %s', async (_, scene, before) => {
    const started = await startPushes({
      person: newcomer,
      async before(world) {
        await world.box.controls.addPerson({ email: newcomer.email, firstName: 'Nora' });
        // Runs after the person has been added, because asking to join needs somebody the box
        // knows.
        await before?.(world);
      },
    });
    expect(sceneOf(started.app)).toBe(scene);
    await expectNoneLeadsAway(started);
  });

  test.each(['zephSoftApOnboarding', 'ftue'] as const)('and a link leave an owner on %s', async (scene) => {
    const started = await startPushes({ screens: true });
    const { app, deviceId } = started;
    // With settings beneath, a scene that was closed by mistake would show as a change.
    await go(app, 'settings', scene);
    await expectNoneLeadsAway(started, deviceId);
    await app.controls.openLink({ url: 'sorelo://settings' });
    await app.advance(1000);
    expect(sceneOf(app)).toBe(scene);
  });

  test('leaves no spinner behind when another takes its place, and leads nowhere after a sign-out', async () => {
    const app = await startApp();
    const tap = (deviceId: string) =>
      app.dispatch(app.actions.onesignal.onPrivateShareModified({ deviceId, parentId: 'slow' }));
    // The folder is never answered, so the spinner stays until something else takes it away.
    await app.controls.addFault({ match: '/files/slow', isSilent: true });
    await tap(app.state.session.currentDeviceID);
    expect(sceneOf(app)).toBe('fullScreenSpinner');
    await tap('another');
    expect(sceneOf(app)).toBe('shareTab');
    await tap(app.state.session.currentDeviceID);
    // The second spinner is still up at the sign-out, which must clear it and leave nothing that
    // could open the folder later.
    await app.dispatch(app.actions.session.onLogoutClearState());
    expect(sceneOf(app)).toBe('landing');
  });

  test.each([
    ['away', 'background', false],
    ['in front', 'active', true],
  ] as const)(
    'that came while the app was %s opens a page that stays when Android makes a new view',
    async (_, state, isAppInFocus) => {
      const { app } = await startPushes({ screens: true });
      await app.settle(() => app.phone.appState.set('background'));
      // Unmounts the view while the rest of the app lives on, as when Android drops a view and
      // keeps the process.
      await app.settle(cleanup);
      await app.controls.pushNotification({ title: 'Shared', data: { eventType: 'PRIVATE_SHARE_CREATED' } });
      // The tap comes while no view is mounted, so the page it asks for has to survive until Root
      // is rendered below.
      await app.controls.tapNotification({ isAppInFocus });
      app.phone.appState.set(state);
      const { Root } = await import('../Root');
      await app.settle(() => void render(createElement(Root)));
      await app.settle(() => app.phone.appState.set('active'));
      await app.advance(3000);
      // Three seconds are enough for the new window to choose its own route, which must not
      // replace the page from the notification.
      expect(sceneOf(app)).toBe('shareTab');
    },
  );
});
