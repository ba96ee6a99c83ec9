// The app locks on its way out, and makes sure again on its return. Android draws the lock only then.
import { Keyboard } from 'react-native';
import { select } from 'typed-redux-saga';
import { isAndroid } from '@/config/checks';
import { LOGGED_OUT } from '@/config/constants';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { noteLeaving, wasLeftRecently, wasUnlockedRecently } from '@/navigation/grace';
import { getSceneBeneathLock, isLocked, navToScene, pop } from '@/navigation/nav';
import { pushToPasscodeVerifyPageThrottle as lock } from '@/navigation/passcodeLock';
import { ROUTER } from '@/navigation/router/actions';
import type { AppState } from '@/platform/app-state';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import {
  getApprovedDevices,
  getBackButtonExitedApp,
  getBackButtonRecentScene,
  getIsPassTakingPhoto,
  getIsShareActionSheetVisible,
  getIsTurnOffPasscode,
  getPassCodeSet,
  getSessionId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { every } from '@/store/workflows/watch';

/** A change of the app's state, with the scene and the store as they were when it came. */
export interface Change {
  readonly next: AppState;
  readonly previous: AppState | undefined;
  readonly isInitial: boolean;
  readonly scene: SceneKey;
  readonly state: RootState;
}

/** On the way to the camera or another app, and until the return. */
let wasLeftOnErrand = false;

/** Android tells that an errand is over just before it tells of the return. An iPhone opens its camera within the app. */
const isErrand = (state: RootState) => (isAndroid ? wasLeftOnErrand : getIsPassTakingPhoto(state)) && wasLeftRecently();

/**
 * The set-up of a box sends people to the phone's settings, and is not interrupted by the lock. That comes once the page of
 * the set-up is left, unless it has come before.
 */
let isLockOwed = false;

export const watchSetUpLeft = every(ROUTER.FOCUS, function* () {
  if (isLocked()) isLockOwed = false;
  if (!isLockOwed || getSceneBeneathLock() === sceneKeys.zephOnBoarding) return;
  isLockOwed = false;
  if (yield* select(getPassCodeSet)) lock(true);
});

/** Yields "setting up" where the set-up of a box has spared it the lock. */
function lockOnChange({ next, previous, isInitial, scene, state }: Change) {
  const hasBackedOut = isAndroid && getBackButtonExitedApp(state);
  const isNews = !!previous && (next !== previous || (hasBackedOut && isInitial));
  if (!getPassCodeSet(state) || (isAndroid && !isNews)) return undefined;

  const isSettingUp = scene === sceneKeys.zephOnBoarding;
  if (isErrand(state) && !isSettingUp) return undefined;
  if (getIsTurnOffPasscode(state)) store.dispatch(settingsActions.onTurnOffPasscode());
  // An iPhone tells nothing of a start, so the first news of it may be that the person leaves.
  if ((!previous && next === 'active') || isLocked()) return undefined;
  if (isSettingUp && wasLeftRecently()) {
    isLockOwed ||= !wasUnlockedRecently();
    return 'setting up';
  }

  if (next !== 'active') store.dispatch(settingsActions.onAppBackground(getSceneBeneathLock()));
  if (!hasBackedOut || (next === 'active' && scene !== sceneKeys.splash)) lock();
  if (isAndroid) Keyboard.dismiss();
  return undefined;
}

/** Whoever left with the back button finds the scene on which they pressed it, also where the view was made anew. */
function returnAfterBackButton({ next, previous, isInitial, scene, state }: Change) {
  if (next === previous && !isInitial) return;
  const pressedOn = getBackButtonRecentScene(state);
  const recent = pressedOn === sceneKeys.passcodeVerify ? sceneKeys.activity : pressedOn;

  setTimeout(() => {
    store.dispatch(settingsActions.onBackButtonExitApp(false));
    if (scene !== sceneKeys.splash || getSessionId(state) === LOGGED_OUT) return;
    navToScene(recent ?? sceneKeys.mediaView);
    if (getPassCodeSet(state)) lock(isInitial);
  }, 500);
}

/** A view that Android has made anew may stand on the splash, which the start route leaves only once. */
function returnToSplash({ previous, isInitial, state }: Change) {
  if (state.appState === 'active' && previous && !isInitial) {
    setTimeout(() => {
      if (getPassCodeSet(state)) lock(true);
      else if (getSessionId(state) !== LOGGED_OUT) navToScene(sceneKeys.mediaView);
    }, 1800);
  }
  if (state.appState !== 'background' || getBackButtonExitedApp(state)) return;
  if (getApprovedDevices(state).length === 0) return;
  pop();
  setTimeout(() => {
    navToScene(sceneKeys.activity);
    if (getPassCodeSet(state)) lock();
  }, 100);
}

export function guardWithPasscode(change: Change): 'setting up' | undefined {
  if (change.next !== 'active' && (change.previous ?? 'active') === 'active') {
    noteLeaving();
    wasLeftOnErrand = getIsPassTakingPhoto(change.state) || getIsShareActionSheetVisible(change.state);
  }
  const outcome = lockOnChange(change);
  if (change.next === 'active') wasLeftOnErrand = false;
  if (outcome || !isAndroid || change.next !== 'active') return outcome;
  if (change.scene === sceneKeys.splash && change.state.isHydrateComplete) returnToSplash(change);
  if (getBackButtonExitedApp(change.state)) returnAfterBackButton(change);
  return undefined;
}
