import { all, call, delay, select, spawn } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { getAppState } from '@/platform/app-state';
import { untilInFront } from '@/platform/untilInFront';
import type { RequestMeta } from '@/store/actions/app/requests';
import { isUsable } from '@/store/deviceAccess';
import { anyOf, type Carried, carrying } from '@/store/match';
import { getAppLaunched, getCurrentDeviceID, getIsOnline, getToken } from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { REQUEST } from '@/store/types/app/requests';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { ATTACHMENT_STATUS } from '@/store/types/box/devices';
import { throttled } from '@/store/workflows/watch';
import { settleOnAddress } from '../connection/addressChoice';
import { updateDevices } from '../connection/deviceList';
import { isDeviceList } from '../connection/state';
import { runSequence, type Sequence } from './steps';

/** What a signed-in person needs at once comes first. The rest waits, to spread the load. */
const LOGIN: Sequence = [
  'setConfigHVTransferManager',
  'onAppLaunched',
  'getCameraAutoBackupFoldersInitState',
  'setManualUploadDeviceId',
  'checkMultiSortOnDevice',
  'analyticsOptInUpdateScenario',
  'privacyStatementUpdates',
  'onPipCheckStatus',
  'eulaLanguageChange',
  'checkInitPermissionsAndSettings',
  'getCameraAutoBackupToInitState',
  'getNotificationsFromStore',
  'getDeviceStorageCapacity',
  'checkAutoUpdateDeviceStatus',
  'getUSBInfo',
  'refreshFiles',
  'readFailedLists',
  'crashReporterConfig',
  'shouldTermsOfServicesAppear',
  'startPing',
  'pingDeviceReboot',
  'initChanges',
  'initFamilyTab',
  'getUsersByDeviceFamilyTab',
  'checkAppForUpdates',
  'onAlbumsAvailable',
  'refreshShareTabOrSpecificFolder',
  'onRefreshSBM',
  'pullAllMediaTabs',
  'pullMTG',
  'getAllFileSystems',
  'getAppThemeConfig',
  2000,
  'checkConfigURLExpiration',
  'isAlbumFtueModalSeen',
  3000,
  'onInitApptentiveModule',
  ...(isIOS ? [3000] : []),
  'getSignInTimeObj',
  'tagAppLaunch',
  5000,
  'tagPhoneInfo',
  'addCurrentDeviceToOTA',
  'initGroupsRequest',
  'amazonReviewDialog',
  'getPopUpsJson',
];

/**
 * What the transfers need, for which a phone may start the app hours before anybody opens it. The last step takes up
 * albums and posts that the end of the app has cut short.
 */
const WITHOUT_PERSON: Sequence = [
  'setConfigHVTransferManager',
  'setManualUploadDeviceId',
  'crashReporterConfig',
  'startPing',
  'onAlbumsAvailable',
];

/**
 * In ms. The list of boxes that is read on each return starts the rest sooner, unless the cloud fails. By then the app
 * has also left the address of the box at home, where the phone may no longer be.
 */
const LIST_AWAITED = 1500;

export function* onLoginSuccess() {
  if (getAppState() === 'background') {
    const launched = yield* select(getAppLaunched);
    yield* runSequence(WITHOUT_PERSON);
    yield* call(untilInFront);
    do yield* delay(LIST_AWAITED);
    while (!(yield* select(getIsOnline)));
    // They may have signed out meanwhile, or another list may have been quicker.
    if (!(yield* select(getToken)) || (yield* select(getAppLaunched)) !== launched) return;
  }
  yield* runSequence(LOGIN);
}

/** A list of boxes has come, or a box that the list called offline has answered after all. */
const isLoginSaga = anyOf(
  carrying<readonly DeviceRecord[], RequestMeta | undefined>(REQUEST.SUCCEEDED, isDeviceList),
  SESSION.DEVICE_PINGED_ONLINE,
);

const MERE_UPDATES: readonly unknown[] = [SESSION.UPDATE_DEVICE, SETTINGS.REFRESHING];

function* loginSaga({ payload, meta }: Carried<typeof isLoginSaga>) {
  // These lists start nothing anew, unless they bring the first news of a box that can be used, or can be used again:
  // what was asked of it meanwhile has failed.
  const isOneOfSeveral = meta?.activity === SESSION.CHECK_ONLINE_DEVICE && payload.length > 1;
  const isMereUpdate = isOneOfSeveral || MERE_UPDATES.includes(meta?.activity);
  if (isMereUpdate && !meta?.wasOffline && (yield* select(getAppLaunched))) return;
  // Also whoever waits for their box, or to be let into it, is to hear of that.
  yield* runSequence(['setExternalUserId']);
  const usable = payload.filter(isUsable).map(({ deviceId }) => deviceId);
  if (usable.length === 0) return;
  // The list that ends the wait for an approval is not stored, so the steps would still find the box pending.
  if (meta?.activity === ATTACHMENT_STATUS.REFRESH_STARTED) yield* updateDevices();
  yield* all([delay(100), call(settleOnAddress)]);
  // Read only now, because the same list may have led to another box, or the person may have signed out.
  const selected = yield* select(getCurrentDeviceID);
  if ((yield* select(getToken)) && (!selected || usable.includes(selected))) yield* spawn(onLoginSuccess);
}

export const watchLoginSuccess = throttled(250, isLoginSaga, loginSaga);
