// What the app does when it comes to the front or leaves it.
import { dismissOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { isAndroid, isIOS } from '@/config/checks';
import {
  APP_FOREGROUND_TIMEOUT,
  APP_LAUNCH_SOURCE,
  DELTA_CHANGES_DELAY,
  DELTA_CHANGES_DELAY_1M,
  DELTA_CHANGES_DELAY_30S,
  LOGGED_OUT,
  UNSUPPORTED_SCENES,
} from '@/config/constants';
import { CHROMECAST_FEATURE_FLAG, IS_CRH, IS_FORCE_UPDATE_ON } from '@/config/flags';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { checkChromecastState } from '@/features/casting/castState';
import { drawerClose, getCurrentScene, navToScene } from '@/navigation/nav';
import { hasAcceptedLicence } from '@/navigation/state';
import { isTokenExpired } from '@/net/http/tokens';
import type { AppState } from '@/platform/app-state';
import { push } from '@/platform/push';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import {
  getAppLaunchSource,
  getCheckDeviceFirmwareTimestamp,
  getChromecastConnected,
  getCurrentSceneId,
  getIsCheckDeviceFwEnabled,
  getMinCheckDeviceFwTimeout,
  getSessionId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { type Change, guardWithPasscode } from './locking';

const { dispatch } = store;

/** Where somebody who is not signed in may stay. */
const SIGNED_OUT_SCENES: readonly SceneKey[] = [
  sceneKeys.createAccountA0,
  sceneKeys.createAccountA0Failed,
  sceneKeys.addUserNameA0,
  sceneKeys.cannotSignIn,
  sceneKeys.endUserLicenseAgreement,
  sceneKeys.forcedSignOut,
  sceneKeys.ftue,
  sceneKeys.landing,
];

/** It outlives the view of the app, which Android may take away and bring back. */
let previous: AppState | undefined;

const isSignedOut = (state: RootState) => getSessionId(state) === LOGGED_OUT;

let slowingDown: ReturnType<typeof setTimeout> | undefined;

/** The box is asked for changes more often during the first minutes in front, which begin anew with each return. */
export function slowDownLater(): void {
  clearTimeout(slowingDown);
  slowingDown = setTimeout(() => {
    DELTA_CHANGES_DELAY.TIMEOUT = DELTA_CHANGES_DELAY_1M;
  }, APP_FOREGROUND_TIMEOUT);
}

function isFirmwareCheckDue({ state, scene }: Change) {
  if (!IS_CRH || isSignedOut(state) || !getIsCheckDeviceFwEnabled(state)) return false;
  const since = Date.now() - (getCheckDeviceFirmwareTimestamp(state) ?? 0);
  return !UNSUPPORTED_SCENES.includes(scene) && since > getMinCheckDeviceFwTimeout(state);
}

function catchUp() {
  slowDownLater();
  dispatch(actions.eol.onFetchEolConfig());
  dispatch(actions.remoteMessage.onFetchRemoteMessageConfig());
  dispatch(actions.network.requestInternetConnectivityInfo());
}

function resumeSession(change: Change) {
  const { state, scene } = change;
  if (isSignedOut(state) && !SIGNED_OUT_SCENES.includes(scene)) navToScene(sceneKeys.landing);
  if (scene === sceneKeys.attachmentStatus) dispatch(actions.attachmentStatus.onRefreshStarted());
  if (isTokenExpired()) dispatch(actions.session.onRefreshToken(null, { path: 'app:347' }));
  if (isFirmwareCheckDue(change)) dispatch(actions.settingsActions.onCheckDeviceFw());
}

/** Android has started the process long before its first view, and nothing else will take the splash away. */
function leaveSplash({ state, scene }: Change) {
  if (scene !== sceneKeys.splash || getAppLaunchSource(state) !== APP_LAUNCH_SOURCE.direct) return;
  if (!isSignedOut(state) || !getCurrentSceneId(state)) return;
  navToScene(hasAcceptedLicence(state) ? sceneKeys.landing : sceneKeys.endUserLicenseAgreement);
}

async function clearBadge() {
  if (await push.getBadgeNumber().catch(() => 0)) dispatch(actions.onesignal.onClearNotifications());
}

function onActive({ state }: Change) {
  if (IS_FORCE_UPDATE_ON) dispatch(actions.forceUpdate.onCheckUpdateAvailable());
  dispatch(actions.notifications.refreshNotificationList());
  if (isIOS) clearBadge();
  else if (CHROMECAST_FEATURE_FLAG && getChromecastConnected(state)) checkChromecastState();
}

/** These would otherwise lie above the lock screen. */
function closeOverlays({ scene }: Change) {
  if (isAndroid) {
    dispatch(actions.interactions.onNotificationDetailedViewHide());
    dispatch(actions.interactions.onInteractionsViewVisibility(false, { sceneName: scene }));
    dispatch(actions.interactions.onResetComments());
  }
  dismissOverflowSheet();
}

/** `isInitial` marks the call that a new view makes itself. */
export function appStateHandler(next: AppState, isInitial = false): void {
  dispatch(actions.uploads.onCheckForegroundStatus(next));
  const change: Change = { next, previous, isInitial, scene: getCurrentScene(), state: store.getState() };
  dispatch(actions.settingsActions.onAppStateChange(next));

  const isReturn = next === 'active' && !!previous;
  // Until then the start route is still to come, and no button of another scene would work.
  const hasStarted = change.state.isHydrateComplete;
  const isLicenceDue = isReturn && hasStarted && !hasAcceptedLicence(change.state);

  if (isReturn) catchUp();
  if (isLicenceDue) navToScene(sceneKeys.endUserLicenseAgreement);
  else if (isReturn && hasStarted) resumeSession(change);
  else if (isAndroid && next === 'active' && hasStarted) leaveSplash(change);

  if (next === 'background' && change.scene === sceneKeys.drawerOpen) drawerClose();
  previous = next;
  if (guardWithPasscode(change) === 'setting up') return;

  if (next !== 'active') closeOverlays(change);
  else if (next !== change.previous && !isLicenceDue) onActive(change);
  DELTA_CHANGES_DELAY.TIMEOUT = DELTA_CHANGES_DELAY_30S;
}
