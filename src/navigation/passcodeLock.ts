import { sceneKeys } from '@/config/sceneKeys';
import { wasUnlockedRecently } from './grace';
import { navToScene } from './nav';

export { clearPassCodeVerifyPageThrottle } from './grace';

/**
 * The one way to the lock screen. Whoever has unlocked the app within the last quarter of an hour is not asked again,
 * unless it is forced. Tells whether the app was locked.
 */
export function pushToPasscodeVerifyPageThrottle(force = false): boolean {
  if (!force && wasUnlockedRecently()) return false;
  navToScene(sceneKeys.passcodeVerify);
  return true;
}
