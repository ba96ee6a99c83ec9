import { PASS_CODE_PUSH_THROTTLE } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { navToScene } from './nav';

let lastLocked = 0;

/**
 * The one way to the lock screen. Whoever was asked for the code within the last quarter of an hour is not asked again,
 * unless it is forced. Tells whether the app was locked.
 */
export function pushToPasscodeVerifyPageThrottle(force = false): boolean {
  const since = Date.now() - lastLocked;
  // Turning the phone's clock back must not buy more time.
  if (!force && since >= 0 && since <= PASS_CODE_PUSH_THROTTLE) return false;
  lastLocked = Date.now();
  navToScene(sceneKeys.passcodeVerify);
  return true;
}

/** The next occasion locks the app, however soon it comes. */
export function clearPassCodeVerifyPageThrottle(): void {
  lastLocked = 0;
}
