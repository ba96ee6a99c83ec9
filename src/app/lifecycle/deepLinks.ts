import { leaveNotices } from '@/components/dialogs/layers';
import { isIOS } from '@/config/checks';
import { DEEP_LINK_CONSTANTS } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { getSceneBeneathLock, isLocked, navToScene } from '@/navigation/nav';
import { mayBeLedAway } from '@/navigation/setUp';
import { openPage } from '@/navigation/workflows/notificationTaps';
import { requestReview } from '@/platform/store-review';
import { store } from '@/store/access';
import { nav } from '@/store/actions/app/navigation';
import {
  getDeviceOwnerAccess,
  getPassCodeSet,
  getRefreshToken,
  getSelectedDeviceConnectionStatus,
  getToken,
  getUser,
} from '@/store/selectors';

const SCENES = ['account', 'backup', 'about', 'device', 'pip', 'settings', 'activity'] as const;

function openApps() {
  store.dispatch(nav.toDeepLinkToApps());
  navToScene(sceneKeys.apps);
}

/** Only the owner of a box is told who uses it. Anybody else comes to the page from which the owner goes there. */
const openUsers = () => navToScene(!IS_PVO && getDeviceOwnerAccess(store.getState()) ? 'users' : 'device');

/** Any app or page can send a link, so nothing but these words has an effect. */
const TARGETS = new Map<string, () => unknown>([
  ...SCENES.map((scene) => [scene, () => navToScene(scene)] as const),
  [sceneKeys.fileExplorer, () => openPage(sceneKeys.fileExplorer)],
  ['users', openUsers],
  [sceneKeys.apps, openApps],
  [DEEP_LINK_CONSTANTS.RATING, () => isIOS && !isLocked() && requestReview()],
]);

/**
 * A link is dropped, not kept for later, unless the person is signed in and their box can be reached. While the app is
 * locked, its page opens beneath the lock.
 */
export async function handleDeepLink(url: string): Promise<void> {
  const state = store.getState();
  // At the start the lock comes a moment after the stored session.
  const isLockDue = !state.isHydrateComplete && getPassCodeSet(state);
  if (getSceneBeneathLock() === sceneKeys.landing || isLockDue) return;
  const needed = [getToken, getRefreshToken, getSelectedDeviceConnectionStatus, getUser, mayBeLedAway];
  if (!needed.every((has) => has(state))) return;
  const open = TARGETS.get(url.replace(/^.*:\/\//, ''));
  if (open) leaveNotices();
  try {
    await open?.();
  } catch {
    // The person stays where they are.
  }
}
