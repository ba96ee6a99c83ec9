// What the phone keeps outside the store, brought into it: the lock and the terms of service.
import { call, delay, put, race, select } from 'typed-redux-saga';
import { isAndroid } from '@/config/checks';
import { isLocked } from '@/navigation/nav';
import { pushToPasscodeVerifyPageThrottle } from '@/navigation/passcodeLock';
import { biometrics } from '@/platform/biometrics';
import { clearTouchIdState, getPasscode, getTouchIDState, isPasscodeGone, saveTouchIDState } from '@/storage/passcode';
import { getTermsOfServiceStatusByUserId } from '@/storage/person';
import { settingsActions } from '@/store/actions/app/settings';
import { getIsTouchIdEnabled, getPassCodeSet, getUserId } from '@/store/selectors';
import { SETTINGS } from '@/store/types/app/settings';
import { every } from '@/store/workflows/watch';

/** The start of the app waits for the sensor, so its silence has to end. */
const SENSOR_TIMEOUT = 1000;

/** Undefined when the phone fails to say. */
function* askSensor() {
  const { isAvailable } = yield* race({
    isAvailable: call(() => biometrics.isAvailable().catch(() => undefined)),
    silence: delay(SENSOR_TIMEOUT),
  });
  return isAvailable;
}

/** A phone without room lets go of a passcode that is turned off, but cannot note that in the stored state. */
export function* unlockWithoutPasscode() {
  if ((yield* select(getPassCodeSet)) && (yield* call(isPasscodeGone))) yield* put(settingsActions.onPassCodeRemove());
}

/** The store learns that there is a passcode, and never what it is. */
export function* checkPassTouchAvailability() {
  if (yield* call(() => getPasscode().catch(() => null))) yield* put(settingsActions.onPassCodeLoaded());

  const isAvailable = yield* askSensor();
  yield* put(settingsActions.onTouchIdSupported(!!isAvailable));
  if (isAvailable) {
    if (yield* call(getTouchIDState)) yield* put(settingsActions.onTouchIdStateLoaded(true));
    return;
  }
  // A phone that has only failed to answer keeps the person's choice for the next time.
  if (isAvailable === false) yield* call(clearTouchIdState);
  yield* put(settingsActions.onTouchIdStateLoaded(false));
}

export function* shouldTermsOfServicesAppear() {
  const userId = yield* select(getUserId);
  if (!userId) return;
  yield* put(settingsActions.onTermsOfServiceShow(!(yield* call(getTermsOfServiceStatusByUserId, userId))));
}

/** A lock that is open stays as it is: closed here, the quarter of an hour of grace would keep it from opening again. */
function* onCheckForPasscodeEnable({ payload }: { readonly payload: unknown }) {
  if (!isAndroid || payload !== 'active' || !(yield* select(getPassCodeSet))) return;
  if (isLocked()) return;
  yield* delay(500);
  pushToPasscodeVerifyPageThrottle();
}

export const watchForRouteInitialAction = every('RootContainerInitialAction', onCheckForPasscodeEnable);

export const watchFingerPrintChecking = every(SETTINGS.CHECK_FINGERPRINT, checkPassTouchAvailability);

export const watchTouchIdStateChange = every(SETTINGS.TOUCH_ID_TOGGLED, function* onTouchIdStateChange() {
  yield* call(saveTouchIDState, !!(yield* select(getIsTouchIdEnabled)));
});

export const lockWatchers = [watchForRouteInitialAction, watchFingerPrintChecking, watchTouchIdStateChange];
