import { delay, select, spawn, take } from 'typed-redux-saga';
import { isAndroid } from '@/config/checks';
import { LOGGED_OUT } from '@/config/constants';
import { FULL_ONBOARDING_ENABLED, IS_PVO, IS_ULO } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { logStep } from '@/net/logs/records';
import type { ActionRecord } from '@/store/actions/action';
import { localyticsSingleEventTag } from '@/store/analytics/bridge';
import { chooseDevice, isApproved } from '@/store/deviceAccess';
import {
  getBackButtonExitedApp,
  getCurrentSceneId,
  getDeviceIdViaLocalAttachment,
  getDevices,
  getIsSigningIn,
  getIsSigningOut,
  getPassCodeSet,
  getPipStatusForUser,
  getPrevScene,
  getSessionId,
  getToken,
  getUser,
  getZephBoardingUserFinishedPip,
  isFtueFinishedByUser,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { NAV } from '@/store/types/app/navigation';
import { REQUEST } from '@/store/types/app/requests';
import { REHYDRATE, SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { IMAGE_PICKER } from '@/store/types/content/uploads';
import { guarded, latest } from '@/store/workflows/watch';
import { getSceneBeneathLock, navToScene, reset, unlock } from '../nav';
import { clearPassCodeVerifyPageThrottle, pushToPasscodeVerifyPageThrottle } from '../passcodeLock';
import { ROUTER } from '../router/actions';
import { hasScene } from '../router/sceneTable';
import { mayBeLedAway, openDeviceSetUp } from '../setUp';
import { TABS } from '../tabs/tabs';

const FIRST_SCENE_DELAY = 250;
const FORCED_SIGN_OUT_DELAY = 2500;
const LANDING_DELAY = 100;

type SetUpStep = 'addUserNameA0' | 'productImprovement' | 'attachmentStatus' | 'deviceSetUp' | 'firstRun';

/**
 * Where a set-up was left when the app ended, if it was not finished. The stored list of boxes may be older than the set-up,
 * or none may have come yet, so the set-up counts for more. For a list that arrives it is the other way round, and
 * `destinationOf` in `src/app/session/routing.ts` has rules of its own.
 */
function unfinishedStep(state: RootState): SetUpStep | undefined {
  const devices = getDevices(state);
  if (!devices) return undefined;
  const newDeviceId = getDeviceIdViaLocalAttachment(state);
  const hasConsent = getZephBoardingUserFinishedPip(state);
  const isFirstRunDone = isFtueFinishedByUser(state);

  if (devices.length === 0) {
    // An empty list of boxes undoes the first run, so none has come yet: the app ended before.
    if (isFirstRunDone && !newDeviceId) return undefined;
    if (!getUser(state)?.user_metadata?.first_name) return 'addUserNameA0';
    return newDeviceId ? 'productImprovement' : 'deviceSetUp';
  }
  const device = chooseDevice(devices);
  const hasAnswered = hasConsent || (!newDeviceId && getPipStatusForUser(state) !== undefined);
  if (!device) return hasAnswered ? 'attachmentStatus' : 'productImprovement';
  // Whoever has another box has left the set-up by closing the app.
  const hasAnother = devices.some((other) => isApproved(other) && other.deviceId !== newDeviceId);
  if (isFirstRunDone && hasAnother) return undefined;
  if (newDeviceId && !hasConsent) return 'productImprovement';
  if (isFirstRunDone) return undefined;
  // An owner who has never answered may have to be asked first, which the list of boxes decides.
  return IS_PVO || !device.ownerAccess || hasAnswered ? 'firstRun' : undefined;
}

/** Whoever is not to stay in the tabs must not find them by going back either. */
const dropTabs = () => reset(sceneKeys.root);

function resumeSetUp(step: SetUpStep, restored: RootState) {
  // It ends in the photos unless it has followed a set-up.
  if (step === 'firstRun')
    return navToScene(sceneKeys.ftue, { fromSessionSaga: !getDeviceIdViaLocalAttachment(restored) });
  dropTabs();
  if (step !== 'deviceSetUp') return navToScene(step);
  if (IS_ULO && FULL_ONBOARDING_ENABLED) logStep('navToBleOnboarding', { source: 'getSagaRoute' });
  openDeviceSetUp();
}

const [, ...OTHER_TABS] = TABS.map(({ key }) => key);

/**
 * The pages that need nothing of what a start has taken away, such as the item of a viewer. The first tab is open
 * already.
 */
const STAND_ALONE: readonly SceneKey[] = [
  ...OTHER_TABS,
  'about',
  'account',
  'appLanguagePage',
  'backup',
  'device',
  'familyDetails',
  'getDesktopApp',
  'help',
  'settings',
  'shareTab',
  'themesPage',
];

/** Tells whether the app was locked. Beneath the lock waits the page on which it was left. */
function* lockIfDue(target: SceneKey, isPasscodeSet: boolean | undefined) {
  if (yield* select(getBackButtonExitedApp)) return false;
  const isDue = target === sceneKeys.passcodeVerify || isPasscodeSet;
  if (!isDue || !pushToPasscodeVerifyPageThrottle()) return false;
  const leftOn = yield* select(getPrevScene);
  if (STAND_ALONE.includes(leftOn)) navToScene(leftOn);
  return true;
}

function* startRoute(target: SceneKey, restored: RootState) {
  // Without a session there are no tabs to show and nothing to guard, so the splash stays until the first scene.
  if (getToken(restored)) {
    navToScene(sceneKeys.activity);
    if (yield* lockIfDue(target, isAndroid && (yield* select(getPassCodeSet)))) return;
    const step = unfinishedStep(restored);
    if (step) return resumeSetUp(step, restored);
  }
  // The tabs are on show already. To open them again would undo a quick tap, or what the list of boxes has led to.
  if (target === sceneKeys.activity) return;
  yield* delay(FIRST_SCENE_DELAY);
  // An app that was drawn only now has left the splash by itself, and a quick press may have led on from there.
  if (!getToken(restored) && getSceneBeneathLock() !== sceneKeys.splash) return;
  if (target !== sceneKeys.passcodeVerify && getSceneBeneathLock() !== sceneKeys.splash) dropTabs();
  navToScene(target);
}

/** A window that Android has made anew begins on the tabs, unless somebody is still on their way into the app. */
function* restartRoute(target: SceneKey, isPasscodeSet: boolean | undefined) {
  if (!isAndroid || !(yield* select(getToken))) return;
  if (yield* select(mayBeLedAway)) navToScene(sceneKeys.activity);
  yield* lockIfDue(target, isPasscodeSet);
}

/** The landing page comes with the end of the session, and would cover the notice. */
function* untilSignedOut() {
  if (!(yield* select(getIsSigningOut))) return;
  yield* take(SESSION.LOGOUT_CLEAR_STATE);
  yield* delay(LANDING_DELAY);
}

function* showForcedSignOut() {
  const ended = yield* select(getSessionId);
  yield* delay(FORCED_SIGN_OUT_DELAY);
  yield* untilSignedOut();
  // Whoever is on the way back in has no use for it, and would find it in the place of their photos.
  const current = yield* select(getSessionId);
  const isBack = (yield* select(getIsSigningIn)) || (current !== LOGGED_OUT && current !== ended);
  if (!isBack) navToScene(sceneKeys.forcedSignOut);
}

/** Goes where the `nav` slice, which has seen the action first, says that it leads. */
export function* getSagaRoute({ type, payload }: ActionRecord) {
  const target = yield* select(getCurrentSceneId);
  if (!target || !hasScene(target)) return;

  switch (type) {
    case REHYDRATE.DONE:
      return yield* startRoute(target, payload as RootState);
    case ROUTER.INIT:
      return yield* restartRoute(target, (payload as { isPasscodeSet?: boolean } | undefined)?.isPasscodeSet);
    // These two only take the place of a route that is still waiting.
    case SETTINGS.DEVICE_IS_REBOOTING:
    case SETTINGS.DEVICE_IS_SHUTTING_DOWN:
      return;
    case NAV.TO_FORCED_SIGN_OUT:
      yield* spawn(guarded(showForcedSignOut));
      return;
    case SESSION.LOGOUT_CLEAR_STATE:
      reset(sceneKeys.lightbox);
      unlock();
      clearPassCodeVerifyPageThrottle();
      return navToScene(sceneKeys.landing);
    default:
      return navToScene(target);
  }
}

export const watchNavActions = latest(
  [
    REHYDRATE.DONE,
    SESSION.LOGOUT_CLEAR_STATE,
    SETTINGS.ADD_DEVICE,
    SETTINGS.FEEDBACK_CLOSED,
    SETTINGS.DEVICE_IS_REBOOTING,
    SETTINGS.DEVICE_IS_SHUTTING_DOWN,
    NAV.TO_OUT_OF_SPACE,
    NAV.TO_FORCED_SIGN_OUT,
    IMAGE_PICKER.STARTED_PICKING_IMAGES,
  ],
  getSagaRoute,
);

/** Tags a start that leads straight to the tabs, and the end of the wait for an owner's approval. */
export const watchFilesScreenReached = latest([REHYDRATE.DONE, NAV.GO_TO_SCENE], function* ({ type }) {
  let scene = yield* select(getCurrentSceneId);
  if (type === NAV.GO_TO_SCENE && scene !== sceneKeys.attachmentStatus) return;
  while (scene === sceneKeys.attachmentStatus) {
    yield* take(REQUEST.SUCCEEDED);
    scene = yield* select(getCurrentSceneId);
  }
  if (scene === sceneKeys.activity || scene === sceneKeys.tabs) localyticsSingleEventTag('notification_files_screen');
});
