// Small workers that keep a running session in step with the world around it.
import { delay, put, select } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { CONNECTION_TYPE, MIN_AVG_RSSI } from '@/config/constants';
import { PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT } from '@/config/flags';
import { PRIVACY_STATEMENT_VERSION } from '@/config/legal';
import { sceneKeys } from '@/config/sceneKeys';
import { getCurrentScene, isOpen, navToSceneCb, prevScene, refresh } from '@/navigation/nav';
import { ROUTER } from '@/navigation/router/actions';
import { mayBeLedAway } from '@/navigation/setUp';
import { isTab } from '@/navigation/tabs/tabs';
import { getSagaRoute } from '@/navigation/workflows/startRoute';
import { getDeviceUri } from '@/net/binder';
import { updateUserAccount } from '@/net/endpoints/cloud/account';
import { fetchDeviceStorageCapacity } from '@/net/endpoints/deviceState';
import { logStep, poorNetworkConnectionLogsUpload } from '@/net/logs/records';
import { updateMemoizedCheckRssiTimestamp } from '@/net/logs/wifiSignal';
import { action } from '@/store/actions/action';
import { ui } from '@/store/actions/app/ui';
import { albums } from '@/store/actions/content/albums';
import { media } from '@/store/actions/content/timeline';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getBackButtonExitedApp,
  getBaseUrls,
  getCreatingAnAlbumMode,
  getCurrentDeviceID,
  getDeviceOwnerAccess,
  getIsMediaSelectMode,
  getIsOnline,
  getIsPasscodeVisible,
  getIsPassTakingPhoto,
  getPassCodeSet,
  getPoorConnectionCoolDownTime,
  getSelectAlbumMode,
  getSelectedAlbumId,
  getSelectedDeviceConnectionType,
  getSelectModeVisible,
  getToken,
  getUserId,
  getWifiData,
  isFirmwareVersionNeedsUpgrade,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { PRIVACY_STATEMENT } from '@/store/types/app/agreements';
import { SETTINGS } from '@/store/types/app/settings';
import { every, latest } from '@/store/workflows/watch';
import { readDevices } from '../../connection/deviceList';
import { tokenOrSignOut } from '../signIn';

/** A box on old firmware may have been updated while the app was away. */
function* checkDeviceFw() {
  // Without a token, or with the phone offline, nothing is read. The token is asked for first, so
  // the network is not even looked at when there is none.
  if (!(yield* tokenOrSignOut()) || !(yield* select(getIsOnline))) return;
  if (!(yield* select((state: RootState) => isFirmwareVersionNeedsUpgrade(state)))) return;
  // Only a box whose firmware still needs an upgrade by the stored state gets here, so the device
  // list is not read again on each check.
  yield* readDevices(`${SETTINGS.REFRESHING}_devices`, { activity: SETTINGS.REFRESHING, path: 'devices' });
}

/**
 * Does nothing unless the cloud keeps the statement's version. The version sent is the constant
 * the app was built with, not one carried by the action.
 */
function* updateUserPrivacyStatementVersion() {
  if (!PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT) return;
  const { authCloud = '' } = yield* select(getBaseUrls);
  const token = (yield* select(getToken)) ?? '';
  const userId = (yield* select(getUserId)) ?? '';
  const activity = PRIVACY_STATEMENT.SAVE_PRIVACY_STATEMENT;
  const userData = { user_metadata: { privacy_statement_version: PRIVACY_STATEMENT_VERSION } };
  // The first array holds the request function followed by its arguments in order; the object
  // after it describes the request. The activity has to be the same in both.
  yield* requestSequence([updateUserAccount, authCloud, token, userId, userData, 'v2', activity], {
    activity,
    userData,
  });
}

/**
 * Works on the state handed in, not on the live one, so what an earlier put changes does not
 * affect the checks after it. Each mode is ended only if it was on in that snapshot.
 */
function* endModes(state: RootState) {
  if (getSelectedAlbumId(state)) yield* put(albums.onClearSelectedAlbumData());
  if (getSelectAlbumMode(state) || getCreatingAnAlbumMode(state)) {
    yield* put(albums.onCreatingAlbumMode(false));
    yield* put(albums.onSaveSelectedFiles([]));
    yield* put(media.onMediaRefreshAlbums());
    yield* put(media.onOpenAlbumsFromSelectMode(''));
  }
  if (getIsMediaSelectMode(state)) yield* put(media.onSelectMode());
  if (getSelectModeVisible(state)) {
    yield* put(ui.onSelectButtonPressed());
    yield* put(ui.onClearSelectedDetail());
  }
}

/** The scenes are drawn anew, so the modes that the old ones were in have nobody left to end them. */
function* handleNavInit() {
  // One snapshot serves the whole run. After the pause below, state.appState, isCreating and
  // isSelecting still tell how things stood when the navigation began, even though endModes may
  // have ended those modes meanwhile.
  const state = yield* select((all: RootState) => all);
  const scene = getCurrentScene();
  const [isCreating, isSelecting] = [getCreatingAnAlbumMode(state), getIsMediaSelectMode(state)];
  // The page on which photos are picked is still open, and ends what they are for when it closes.
  if (!isOpen(sceneKeys.mediaViewSelect)) yield* endModes(state);

  logStep('navigationInit', { source: 'handleNavInit', currentScene: scene, prevScene: prevScene() });
  // On iOS, or after the back button has left the app, the work ends here: the modes are cleared,
  // but no start route is sought.
  if (isIOS || getBackButtonExitedApp(state)) return;

  yield* delay(1200);
  // For example, albumsTab with an album being created counts as busy, so the tab bar is not
  // brought back over it. The start route below is sought all the same.
  const isBusy = (scene === sceneKeys.mediaView && isSelecting) || (scene === sceneKeys.albumsTab && isCreating);
  if (state.appState === 'background' && isTab(scene) && !isBusy) refresh({ hideTabBarProp: false });
  // Read after the pause, unlike the snapshot, so a passcode set in the meantime counts. The INIT
  // action is handed over as an argument and not put here.
  yield* getSagaRoute(action(ROUTER.INIT, { isPasscodeSet: yield* select(getPassCodeSet) }));
}

/** The advice begins with shutting the box down. Only its owner can do that, and not amid a set-up or the first run. */
function* showPoorConnectionNotificationDialog() {
  if (!(yield* select(getDeviceOwnerAccess)) || !(yield* select(mayBeLedAway))) return;
  // The stored value is a moment in milliseconds, not a duration. With none stored it counts as 0,
  // and the advice is shown at once.
  if (Date.now() > ((yield* select(getPoorConnectionCoolDownTime)) ?? 0)) navToSceneCb.poorConnectionEducation();
}

/**
 * Asked twice by checkDeviceRssiLevel, before the request and again after it, because the passcode
 * page or the camera may open while the box is answering.
 */
const mayInterrupt = (state: RootState) => !getIsPasscodeVisible(state) && !getIsPassTakingPhoto(state);

/** A weak signal of the box is only worth advice at home, where something can be done about it. */
function* checkDeviceRssiLevel() {
  // Noted before any check, so a run that gives up early counts as a check too.
  updateMemoizedCheckRssiTimestamp();
  const token = yield* select(getToken);
  if (!token || !(yield* select(getIsOnline)) || !(yield* select(mayInterrupt))) return;

  const activity = SETTINGS.GET_DEVICE_STORAGE_CAPACITY;
  const address = (yield* select(getDeviceUri)) ?? '';
  const answer = yield* requestSequence([fetchDeviceStorageCapacity, address, token, activity], { activity });
  const wifi = hasSucceeded(answer) ? answer.payload?.wifi : undefined;
  // A failed request, an answer without wifi and a reading of 0 all end here, without advice or
  // log.
  if (!wifi?.rssi) return;

  // The average is preferred to the single reading, which steps in when the average is missing or
  // 0.
  const signal = wifi.rssiAverage || wifi.rssi;
  const limit = (yield* select(getWifiData)).minAvgRssi || MIN_AVG_RSSI;
  // Signals are negative, and nearer to 0 is stronger. With a limit of -70, an average of -75 goes
  // on to the advice, while -70 itself is still good enough.
  if (signal >= limit || (yield* select(getSelectedDeviceConnectionType)) !== CONNECTION_TYPE.INTERNAL) return;
  if (yield* select(mayInterrupt)) yield* showPoorConnectionNotificationDialog();
  // Sent whether or not the dialog was shown, so a weak signal is logged even for somebody who is
  // not the owner or is still within the cool-down.
  poorNetworkConnectionLogsUpload(yield* select(getCurrentDeviceID), wifi, signal);
}

export const watchRequestRefreshUserDevices = latest(SETTINGS.CHECK_DEVICE_FIRMWARE, checkDeviceFw);
export const watchUserUpdatePrivacyStatementVersion = latest(
  PRIVACY_STATEMENT.SAVE_PRIVACY_STATEMENT,
  updateUserPrivacyStatementVersion,
);
export const watchForNavInit = latest(ROUTER.INIT, handleNavInit);
export const watchCheckDeviceRssiLevel = every(SETTINGS.CHECK_DEVICE_RSSI_LEVEL, checkDeviceRssiLevel);

/**
 * The session's own list spreads this one, so a watcher added here needs no further entry there.
 */
export const upkeepWatchers = [
  watchRequestRefreshUserDevices,
  watchUserUpdatePrivacyStatementVersion,
  watchForNavInit,
  watchCheckDeviceRssiLevel,
];
