// Where the person finds themselves once the lock is open.
import { isAndroid } from '@/config/checks';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { getCurrentScene, getSceneBeneathLock, isLocked, navToScene, pop, refresh, unlock } from '@/navigation/nav';
import { store } from '@/store/access';
import { getCreatingAnAlbumMode, getIsMediaSelectMode, getPrevScene, getSelectedAlbumFiles } from '@/store/selectors';

const BEFORE_TARGET = 200;

const NO_TARGETS: readonly string[] = [
  'splash',
  'passcodeVerify',
  'landing',
  'createAccountA0',
  'createAccountA0Failed',
  'addUserNameA0',
  'fileExplorer',
];
const WITH_TAB_BAR: readonly SceneKey[] = ['activity', 'mediaView', 'albumsTab', sceneKeys.drawerOpen];

const showTabBar = () => refresh({ hideTabBarProp: false });

/** `covered` is the scene over which the lock was put. */
export function leaveLock(covered: SceneKey, by: 'passcode' | 'biometrics'): void {
  if (!isLocked()) return;
  const state = store.getState();
  const hasMoved = getSceneBeneathLock() !== covered;
  unlock();
  if (hasMoved) return;

  const isCreatingAlbum = getCreatingAnAlbumMode(state);
  if (isAndroid && covered === 'albumPage' && !isCreatingAlbum && getSelectedAlbumFiles(state).length === 0) {
    pop();
    showTabBar();
    return;
  }

  const previous = getPrevScene(state);
  const target = !previous || NO_TARGETS.includes(previous) ? 'activity' : previous;
  if (!isAndroid && target !== 'getDesktopApp') return;
  const isTyped = isAndroid && by === 'passcode';

  function openTarget() {
    // A quick tap may have led somewhere else by now.
    if (getCurrentScene() !== covered) return;
    navToScene(target);
    if (isTyped && WITH_TAB_BAR.includes(target) && !isCreatingAlbum && !getIsMediaSelectMode(state)) showTabBar();
  }
  setTimeout(openTarget, isTyped ? BEFORE_TARGET : 0);
}
