import { SWITCH_DEVICE } from '@/config/constants';
import { IS_PVO, IS_WHATS_NEW_ON } from '@/config/flags';
import type { SceneKey } from '@/config/sceneKeys';
import {
  getActiveSharedAlbumData,
  getAutoBackupTipsVisibility,
  getCurrentDeviceID,
  getDdPopup,
  getDdPopupStatus,
  getDeviceSwitchedStatus,
  getIsDrawerOpen,
  getIsShowEolPopUp,
  getIsShowFwUpdateHelper,
  getIsShowRemoteMessagePopUp,
  getIsShowWhatsNewPopUp,
  getIsSigningOut,
  getNotificationDetailedViewDeviceID,
  getNotificationDetailedViewFileGroupID,
  getPrivacyStatementShow,
  getShowUpdatedAnalyticsScreen,
  isFtueFinishedByUser,
} from '@/store/selectors';
import type { RootState } from '@/store/state';

const WITHOUT_WHATS_NEW: readonly SceneKey[] = [
  'productImprovement',
  'onboardingAllDone',
  'zephOnBoarding',
  'zephSoftApOnboarding',
];

/** What a notification points to must be on this box, or in an album that somebody has shared. */
function isNotificationDetailedViewShown(state: RootState) {
  const [current, named] = [getCurrentDeviceID(state), getNotificationDetailedViewDeviceID(state)];
  if (!current || !named || !getNotificationDetailedViewFileGroupID(state)) return false;
  return current === named || !!getActiveSharedAlbumData(state);
}

/** When each overlay is due, the most urgent first. */
const DUE = {
  signingOut: getIsSigningOut,
  privacyStatement: getPrivacyStatementShow,
  updatedAnalytics: getShowUpdatedAnalyticsScreen,
  autoBackupTips: (state, scene) => !IS_PVO && getAutoBackupTipsVisibility(state) && scene !== 'fileSlider',
  endOfLife: getIsShowEolPopUp,
  remoteMessage: getIsShowRemoteMessagePopUp,
  whatsNew: (state, scene) =>
    IS_WHATS_NEW_ON &&
    getIsShowWhatsNewPopUp(state) &&
    !WITHOUT_WHATS_NEW.includes(scene) &&
    (scene !== 'ftue' || isFtueFinishedByUser(state)),
  notificationDetail: (state) => isNotificationDetailedViewShown(state) && !getIsShowWhatsNewPopUp(state),
  firmwareUpdateHelper: (state) => !IS_PVO && getIsShowFwUpdateHelper(state),
  connecting: (state) => IS_PVO && getDeviceSwitchedStatus(state) === SWITCH_DEVICE.SPINNER,
  duplicates: (state, scene) =>
    getDdPopup(state) && !getIsDrawerOpen(state) && scene !== 'dd' && !getDdPopupStatus(state),
} satisfies Record<string, (state: RootState, scene: SceneKey) => unknown>;

export type Place = keyof typeof DUE;

const SHOWN_WHILE_LOCKED: readonly Place[] = ['signingOut'];

/**
 * The overlays that are due over a scene, the most urgent first. Nearly all wait while the app is locked: a
 * stranger would read the names in them, and answer them for the person.
 */
export const dueOverlays = (state: RootState, scene: SceneKey): Place[] =>
  (scene === 'passcodeVerify' ? SHOWN_WHILE_LOCKED : (Object.keys(DUE) as Place[])).filter((place) =>
    DUE[place](state, scene),
  );
