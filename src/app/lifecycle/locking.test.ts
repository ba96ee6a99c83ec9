/*
 * Takes the app through the states a phone reports, moves the clock between them, and checks
 * whether the passcode lies on top and which scene is beneath it. A lock depends on what the store
 * says when a state arrives, on how long ago the person left or unlocked, and on what was
 * remembered at the moment of leaving. The order of states, dispatches and clock changes is
 * therefore the substance of each scenario. Unlocking begins a grace period of a quarter of an
 * hour, so whether a test unlocks at all decides what a later absence does.
 */
import { fireEvent, screen } from '@testing-library/react';
import { afterEach, describe, expect, test, vi } from 'vitest';
import type { SceneKey } from '@/config/sceneKeys';
import { SETTINGS } from '@/store/types/app/settings';
import { owner } from '../../../simulator/family';
import { type Setting, startApp, type TestApp } from '../testing/startApp';
import { startWifiSetUp } from '../testing/starts/startWifiSetUp';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/**
 * Each state waits until the app has settled on the one before. Told together, "inactive" and
 * "background" could not each be judged against its own previous state.
 */
const become = (app: TestApp, ...states: Parameters<TestApp['phone']['appState']['set']>[0][]) =>
  states.reduce<Promise<unknown>>(
    (before, state) => before.then(() => app.settle(() => app.phone.appState.set(state))),
    Promise.resolve(),
  );
const isLocked = (app: TestApp) => app.nav.getCurrentScene() === 'passcodeVerify';

/**
 * Only the date moves on; no timer runs. Whoever needs the delayed steps of a return has to
 * advance the app as well.
 */
async function awayFor(app: TestApp, ms: number) {
  await become(app, 'background');
  vi.setSystemTime(Date.now() + ms);
  await become(app, 'active');
}

/** The app in front, on the photos, with a passcode that has not been asked for yet. */
async function withPasscode(setting?: Setting) {
  const app = await startApp({ screens: true, ...setting });
  await app.advance(500);
  // Android ignores a change that has no previous state, so this first "active" is what makes a
  // later "background" count.
  await become(app, 'active');
  await app.settle(() => app.nav.navToScene('mediaView'));
  // The passcode comes last, because a change without one never locks. Nothing has been unlocked
  // either, so no grace period is running yet.
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  return app;
}

afterEach(() => void vi.restoreAllMocks());

test.each([
  ['android', ['background'], ['active']],
  ['ios', ['inactive', 'background'], ['background', 'active']],
] as const)(
  '%s locks on leaving, asks once after a long absence, and then gives a quarter of an hour',
  async (os, out, back) => {
    const app = await withPasscode({ os });
    await become(app, ...out);
    expect(isLocked(app)).toBe(true);
    // The scene noted on leaving is the one beneath the lock, not the passcode page itself.
    expect(app.told).toContainEqual({ type: SETTINGS.PREV_SCENE, payload: 'mediaView' });

    vi.setSystemTime(Date.now() + 10 * HOUR);
    await become(app, ...back);
    await app.settle(app.nav.unlock);
    // On an iPhone the prompt for a face takes the app out of the front, which it comes back to once it is open.
    await become(app, 'inactive', 'active');
    expect(isLocked(app)).toBe(false);

    await awayFor(app, 14 * MINUTE);
    expect(isLocked(app)).toBe(false);
    // The quarter of an hour counts from the unlocking, and a return does not renew it: 14 minutes
    // are within it, 14 + 2 = 16 are not.
    await awayFor(app, 2 * MINUTE);
    expect(isLocked(app)).toBe(true);
  },
);

test('the list of apps of an iPhone shows no photo, also while no code is asked for', async () => {
  const app = await withPasscode({ os: 'ios' });
  const isCovered = () => !!screen.queryByTestId('cover');
  await become(app, 'inactive', 'background', 'active', 'inactive');
  // By a face: the phone still shows its prompt.
  await app.settle(app.nav.unlock);
  // The unlocking came while the app was still "inactive", so the prompt alone must not count as a
  // new leaving.
  expect(isCovered()).toBe(false);
  await become(app, 'active');
  expect(isCovered()).toBe(false);
  await become(app, 'inactive', 'background');
  // The grace period spares the person the code, but the cover has to come all the same, as the
  // phone pictures the app now.
  expect([isLocked(app), isCovered()]).toEqual([false, true]);
  await become(app, 'active');
  expect(isCovered()).toBe(false);
});

test('whoever touches the cover sees the app, also if the phone does not tell of their return', async () => {
  const app = await withPasscode({ os: 'ios' });
  await become(app, 'inactive', 'active');
  await app.settle(app.nav.unlock);
  await become(app, 'inactive');
  const touches = [{ identifier: 0 }];
  fireEvent.touchStart(screen.getByTestId('cover'), { touches, changedTouches: touches });
  expect(screen.queryByTestId('cover')).toBeNull();
  await become(app, 'background');
  // The touch took the cover away for that moment only. This throws if the next step of leaving
  // does not bring it back.
  screen.getByTestId('cover');
});

test('an iPhone, which tells nothing of a start, is locked as soon as somebody begins to leave', async () => {
  // withPasscode would report an "active" first. Here no state has been told, so "inactive"
  // arrives without a previous one and must still be taken for leaving.
  const app = await startApp({ os: 'ios', screens: true });
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  await become(app, 'inactive');
  expect(isLocked(app)).toBe(true);
});

// The numbers are the minutes of absence by the phone's clock and by the steady one. The person
// unlocked 5 minutes before leaving, so the first row makes 5 + 5 = 10 and stays open, and the
// second 5 + 30 = 35 and locks. In the third only the steady clock shows the long absence. In the
// fourth the phone's clock stands at 5 - 1 = 4, before the moment of leaving, and the app locks
// rather than rely on it.
test.each([
  ['goes on', 5, 5, false],
  ['stands still in sleep, while the other tells of half an hour', 30, 0, true],
  ['tells of half an hour, while the other was set back to the absence', 1, 30, true],
  ['goes on, while the other was set to before the absence', -1, 5, true],
])('a steady clock that %s: %i and %i minutes, locked %s', async (_, byPhone, bySteady, locks) => {
  const app = await withPasscode();
  await become(app, 'background', 'active');
  await app.settle(app.nav.unlock);
  vi.setSystemTime(Date.now() + 5 * MINUTE);
  await become(app, 'background');
  vi.setSystemTime(Date.now() + byPhone * MINUTE);
  // The steady clock is read before the spy replaces it. From then on it stands at this one value.
  const steady = performance.now() + bySteady * MINUTE;
  vi.spyOn(performance, 'now').mockReturnValue(steady);
  await become(app, 'active');
  expect(isLocked(app)).toBe(locks);
});

describe('an errand that the app sends the person on', () => {
  const takePhoto = (app: TestApp) => app.dispatch(app.actions.imagePicker.onStartedTakingPhoto());
  const setUpBox = (app: TestApp) => app.settle(() => app.nav.navToScene('zephOnBoarding', { fromSettings: true }));

  test.each([
    ['the camera', takePhoto],
    ['the set-up of a box', setUpBox],
  ])('%s locks only after a quarter of an hour', async (_, begin) => {
    const app = await withPasscode({ edition: 'ulo' });
    await begin(app);
    const scene = app.nav.getCurrentScene();
    // Nobody has unlocked in this test, so it is the errand or the set-up that holds the lock
    // back, not the grace period.
    await awayFor(app, 14 * MINUTE);
    expect(app.nav.getCurrentScene()).toBe(scene);
    await awayFor(app, 10 * HOUR);
    expect([isLocked(app), app.nav.getSceneBeneathLock()]).toEqual([true, scene]);
  });

  test.each<[string, (app: TestApp) => unknown, (app: TestApp) => unknown]>([
    ['the camera', takePhoto, (app) => app.dispatch(app.actions.imagePicker.onCancelled())],
    [
      'another app that a photo was sent to',
      (app) => app.dispatch(app.actions.ui.onOpenLinkRecieved({ uri: '' })),
      (app) => app.dispatch(app.actions.ui.onOpenInSuccess()),
    ],
  ])(
    'whoever comes back from %s is not asked for the code, though Android tells first that it is over',
    async (_, begin, end) => {
      const app = await withPasscode();
      await begin(app);
      await become(app, 'background');
      // The end of the errand reaches the store before "active" does. The app must have remembered
      // the errand on leaving, since the store no longer tells of it.
      await end(app);
      await become(app, 'active');
      expect(isLocked(app)).toBe(false);
      // The errand was good for one return. A minute is enough now, as the code has not been
      // entered yet.
      await awayFor(app, MINUTE);
      expect(isLocked(app)).toBe(true);
    },
  );

  test('an iPhone locks for whoever leaves while it still stores their photo', async () => {
    const app = await withPasscode({ os: 'ios' });
    await takePhoto(app);
    await become(app, 'inactive');
    expect(isLocked(app)).toBe(false);
    // On an iPhone the errand is read from the store at each change. With the photo done, the
    // coming "background" is an ordinary leaving, though "inactive" was not.
    await app.dispatch(app.actions.imagePicker.onCancelled());
    await become(app, 'background');
    expect(isLocked(app)).toBe(true);
  });

  test('a set-up goes on beneath the lock', async () => {
    const { app, connect, enterPassword, heading } = await startWifiSetUp({ person: owner });
    await app.dispatch(app.actions.settingsActions.onPassCodeSet());
    await setUpBox(app);
    await connect();
    // The step is kept to compare after the unlocking. Going on to the connected network then
    // shows that the set-up still works, and not only that its heading is there.
    const reached = heading();
    await awayFor(app, 10 * HOUR);
    expect(isLocked(app)).toBe(true);
    await app.settle(app.nav.unlock);
    expect([app.nav.getCurrentScene(), heading()]).toEqual(['zephOnBoarding', reached]);
    await app.press(/Lindholm/);
    await enterPassword();
    await app.advance(2000);
    expect(heading()).toBe('Wi-Fi connected');
  });

  test('a lock that a set-up was spared comes when its page is left, and no other does', async () => {
    const app = await withPasscode({ edition: 'ulo' });
    const setUpAndLeave = async () => {
      await app.settle(() => app.nav.navToScene('settings'));
      await setUpBox(app);
      // The set-up puts the lock off, and it stays owed because nobody has unlocked recently.
      await awayFor(app, MINUTE);
      expect(isLocked(app)).toBe(false);
      await app.settle(app.nav.pop);
      return [isLocked(app), app.nav.getSceneBeneathLock()];
    };
    expect(await setUpAndLeave()).toEqual([true, 'settings']);
    await app.settle(app.nav.unlock);
    // The unlocking just before falls within the grace period, so this second set-up leaves no
    // lock owed.
    expect(await setUpAndLeave()).toEqual([false, 'settings']);
  });

  test('a lock that has come over the page of a set-up does not come again when the page is left', async () => {
    const app = await withPasscode({ edition: 'ulo' });
    await app.settle(() => app.nav.navToScene('settings'));
    await setUpBox(app);
    await awayFor(app, MINUTE);
    // An hour is more than a set-up is spared, so the lock comes over its page. That settles the
    // one owed since the first absence, and leaving the page brings no second.
    await awayFor(app, HOUR);
    expect(isLocked(app)).toBe(true);
    await app.settle(app.nav.unlock);
    await app.settle(app.nav.pop);
    expect(app.nav.getCurrentScene()).toBe('settings');
  });
});

test('whoever left with the back button finds the app locked', async () => {
  const app = await withPasscode();
  await app.dispatch(app.actions.settingsActions.onBackButtonExitApp(true));
  await become(app, 'background');
  // After the back button the lock waits for the return, unlike an ordinary leaving.
  expect(isLocked(app)).toBe(false);
  await become(app, 'active');
  // The mark of the back button is cleared 500 ms after the return, by a timer.
  await app.advance(500);
  expect(isLocked(app)).toBe(true);
  expect(app.state.backButtonExitedApp).toBe(false);
});

test('so does whoever was on an errand before, though the app hears only of its new window', async () => {
  const app = await withPasscode();
  await app.dispatch(app.actions.imagePicker.onStartedTakingPhoto());
  await become(app, 'background', 'active');
  await app.dispatch(app.actions.imagePicker.onCancelled());
  await app.dispatch(app.actions.settingsActions.onBackButtonExitApp(true));
  const { appStateHandler } = await import('./appStateHandler');
  // "active" follows "active" here. That counts as a change only for somebody who backed out, and
  // only when the view is new. The errand from before must not excuse it.
  await app.settle(() => appStateHandler('active', true));
  expect(isLocked(app)).toBe(true);
});

// The rows take different ways off the splash: from the background to activity after 100 ms, and
// after the back button to the scene it was pressed on, after 500 ms.
test.each<[string, boolean, SceneKey]>([
  ['the background', false, 'activity'],
  ['the back button', true, 'mediaView'],
])('a return from %s does not stay on the splash, and is locked', async (_, hasBackedOut, scene) => {
  const app = await withPasscode();
  await app.dispatch(app.actions.settingsActions.onBackButtonExitApp(hasBackedOut));
  await become(app, 'background');
  await app.settle(app.nav.unlock);
  // Stands for a view that Android has made anew: the session is kept, but the scenes start over
  // at the splash.
  await app.settle(() => app.nav.reset('root'));
  expect(app.nav.getCurrentScene()).toBe('splash');
  vi.setSystemTime(Date.now() + HOUR);
  await become(app, 'active');
  await app.advance(500);
  expect([isLocked(app), app.nav.getSceneBeneathLock()]).toEqual([true, scene]);
});
