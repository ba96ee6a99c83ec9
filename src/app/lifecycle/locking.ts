// The app locks on its way out, so that the phone's list of apps shows no photo, and makes sure again on its return.
import { Keyboard } from 'react-native';
import { isAndroid } from '@/config/checks';
import { LOGGED_OUT } from '@/config/constants';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { navToScene, pop } from '@/navigation/nav';
import { pushToPasscodeVerifyPageThrottle as lock } from '@/navigation/passcodeLock';
import type { AppState } from '@/platform/app-state';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import {
  getApprovedDevices,
  getBackButtonExitedApp,
  getBackButtonRecentScene,
  getIsPasscodeVisible,
  getIsPassTakingPhoto,
  getIsShareActionSheetVisible,
  getIsTurnOffPasscode,
  getPassCodeSet,
  getSessionId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';

/** A change of the app's state, with the scene and the store as they were when it came. */
export interface Change {
  readonly next: AppState;
  readonly previous: AppState | undefined;
  readonly isInitial: boolean;
  readonly scene: SceneKey;
  readonly state: RootState;
}

/** The camera and Android's share sheet cover the app at its own wish. */
const wantsLock = (state: RootState) =>
  getPassCodeSet(state) && !getIsPassTakingPhoto(state) && !(isAndroid && getIsShareActionSheetVisible(state));

/** The set-up of a box sends the person to the phone's settings and back, and would not survive the lock. */
function lockScene({ next, previous, isInitial, scene, state }: Change) {
  const hasBackedOut = isAndroid && getBackButtonExitedApp(state);
  const isNews = !!previous && (next !== previous || (hasBackedOut && isInitial));
  if (!wantsLock(state) || (isAndroid && !isNews)) return undefined;

  if (getIsTurnOffPasscode(state)) store.dispatch(settingsActions.onTurnOffPasscode());
  if (!previous || scene === sceneKeys.passcodeVerify || getIsPasscodeVisible(state)) return undefined;
  if (scene === sceneKeys.zephOnBoarding) return 'setting up';

  if (next === 'background') store.dispatch(settingsActions.onAppBackground(scene));
  if (!hasBackedOut || (next === 'active' && scene !== sceneKeys.splash)) lock();
  if (isAndroid) Keyboard.dismiss();
  return undefined;
}

/** Whoever left with the back button comes back to the scene on which they pressed it. */
function returnAfterBackButton({ next, previous, isInitial, scene, state }: Change) {
  if (next === previous && !isInitial) return;
  const pressedOn = getBackButtonRecentScene(state);
  const recent = pressedOn === sceneKeys.passcodeVerify ? sceneKeys.activity : pressedOn;

  if (scene !== sceneKeys.splash && recent && wantsLock(state)) setTimeout(() => navToScene(recent), 400);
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
  const outcome = lockScene(change);
  if (outcome || !isAndroid || change.next !== 'active') return outcome;
  if (change.scene === sceneKeys.splash && change.state.isHydrateComplete) returnToSplash(change);
  if (getBackButtonExitedApp(change.state)) returnAfterBackButton(change);
  return undefined;
}
