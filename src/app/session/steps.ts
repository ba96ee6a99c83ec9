// All that is started or stopped when a person reaches their box, moves to another, or signs out. Each of these is a
// sequence: a list of the names below, with pauses between them.

import { all, call, delay, fork, put, select, spawn, take } from 'typed-redux-saga';
import { clearPictures } from '@/components/pictures/loading/clearPictures';
import { isIOS } from '@/config/checks';
import { LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { CHROMECAST_FEATURE_FLAG, IS_CRH, IS_FORCE_UPDATE_ON, IS_MTG_ON, IS_PVO, IS_ULO } from '@/config/flags';
import { isAlbumFtueModalSeen } from '@/features/albums/workflows/creating';
import { pullMediaAlbums } from '@/features/albums/workflows/loading';
import {
  checkInitPermissionsAndSettings,
  getCameraAutoBackupFoldersInitState,
  getCameraAutoBackupToInitState,
} from '@/features/backup/initialState';
import { checkChromecastState } from '@/features/casting/castState';
import { initChanges } from '@/features/changes/poller';
import { initDD } from '@/features/cleanup/detection';
import { onPipCheckStatus } from '@/features/diagnostics/agreements';
import { crashReporterConfig } from '@/features/diagnostics/workflows';
import { getSignInTimeObj } from '@/features/engagements/hints';
import { getUsersByDeviceFamilyTab } from '@/features/family/workflows/members';
import { initFamilyTab } from '@/features/family/workflows/paging';
import { removeCopies } from '@/features/files/copies/openIn';
import { getAllFileSystems } from '@/features/files/workflows/fileSystems';
import { refreshFiles } from '@/features/files/workflows/listing';
import { checkMultiSortOnDevice } from '@/features/files/workflows/sorting';
import { addCurrentDeviceToOTA, checkAutoUpdateDeviceStatus } from '@/features/firmware/workflows';
import { getNotificationsFromStore } from '@/features/notifications/dots/workflows';
import { emptyTray, loginOneSignal, logoutOneSignal, toggleOneSignal } from '@/features/notifications/push';
import { onInitApptentiveModule } from '@/features/rating/question';
import { amazonReviewDialog } from '@/features/rating/review';
import { getPopUpsJson } from '@/features/remoteConfig/files';
import { getAppThemeConfig } from '@/features/remoteConfig/season/workflows';
import { checkAppForUpdates } from '@/features/remoteConfig/update/workflows';
import { initGroupsRequest } from '@/features/search/groups';
import { onRefreshSBM } from '@/features/shareTab/byMe/workflows';
import { cancelRootFolderTasks, refreshShareTabOrSpecificFolder } from '@/features/shareTab/withMe/loading';
import { pullAllMediaTabs, pullMTG } from '@/features/timeline/workflows';
import { setConfigHVTransferManager, setManualUploadDeviceId } from '@/features/uploads/queue/signIn';
import { getUSBInfo } from '@/features/usb/workflows/drive';
import { transfers } from '@/platform/transfers';
import { clearPasscode, clearTouchIdState } from '@/storage/passcode';
import { removeUserName } from '@/storage/person';
import { settingsActions } from '@/store/actions/app/settings';
import { albums } from '@/store/actions/content/albums';
import { uploads } from '@/store/actions/content/uploads';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { areAlbumsAvailable, getAppLaunched, getIsPasscodeVisible, getUserEmail } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { UPLOADS } from '@/store/types/content/uploads';
import { guarded, type Workflow } from '@/store/workflows/watch';
import { chooseDeviceAddress } from '../connection/addressChoice';
import { updateDevices } from '../connection/deviceList';
import { analyticsOptInUpdateScenario, privacyStatementUpdates } from '../consent/prompts';
import { pingDeviceReboot } from '../device/power';
import { resetDeviceAutoUpdateOnLogOut } from '../device/refresh';
import { getDeviceStorageCapacity } from '../device/settings';
import { getUsersByDevice } from '../device/users';
import { eulaLanguageChange } from '../language/workflows';
import { shouldTermsOfServicesAppear } from '../start/checks';
import { checkConfigURLExpiration, checkContext } from '../start/serviceUrls';
import { readFailedLists } from './upkeep/missingLists';

/** What is more than a workflow that always runs, beside those that follow. */
interface Step {
  /**
   * Gets no arguments from runSequence, so an entry whose workflow needs some wraps it in an arrow
   * function that fills them in.
   */
  readonly run: Workflow;
  /** Without a condition, always. */
  readonly when?: boolean | ((state: RootState) => boolean);
  /** The sequence waits for its end. */
  readonly isAwaited?: boolean;
}

/** A step that is a plain function, and no workflow. */
const calling = (run: () => unknown): Workflow =>
  function* () {
    // When the function returns a promise, call waits for it, so an awaited step such as
    // clearPasscode holds the sequence until the promise has settled, and a rejection is thrown
    // inside the step.
    yield* call(run);
  };

/**
 * Awaited in the table below, so the action has gone through the store before the condition of the
 * next entry is read.
 */
function* announceLaunch() {
  yield* put(settingsActions.onAppLaunched());
}

/**
 * The payload is what the selector gives at the moment the step runs. pullMediaAlbums has the same
 * selector as its condition, so a sequence that names both should keep this one first.
 */
function* announceAlbums() {
  yield* put(albums.onAlbumsAvailable(yield* select(areAlbumsAvailable)));
}

/** Waits until the transfer engine has been told, because a later step may sign the engine out. */
function* cancelUploads() {
  // The order inside all matters: the take has to be listening before the put goes out, or an
  // answer dispatched during the put would be missed. There is no time limit, so a sequence stays
  // here until ALL_CANCELLED comes.
  yield* all([take(UPLOADS.ALL_CANCELLED), put(uploads.onCancelUploads())]);
}

/**
 * The address is looked up when the step runs and not when the sequence begins, so whatever stores
 * it has to come first.
 */
function* setExternalUserId() {
  const email = yield* select(getUserEmail);
  // Without an address nobody is signed in to notifications, and the step just ends. The call is
  // not yielded, so the step does not wait for anything it may return.
  if (email) loginOneSignal(email);
}

/**
 * Each key is a name that a sequence can use. The order and the groups here have no effect,
 * because a sequence brings its own order. A bare workflow runs without a condition and is not
 * waited for; anything else needs the object form. The check with satisfies keeps the exact keys,
 * which makes a misspelt name in a Sequence a type error, where an annotation as a Record would
 * let every string pass.
 */
const steps = {
  // The app and the person
  onAppLaunched: { run: announceLaunch, isAwaited: true },
  checkContext,
  checkConfigURLExpiration,
  checkAppForUpdates: { run: checkAppForUpdates, when: IS_FORCE_UPDATE_ON },
  getAppThemeConfig: { run: getAppThemeConfig, when: !IS_PVO },
  getPopUpsJson: { run: getPopUpsJson, when: !IS_PVO },
  removeUserName: calling(removeUserName),

  // The lock
  clearPasscode: { run: calling(clearPasscode), isAwaited: true },
  clearTouchIdState: calling(clearTouchIdState),

  // Agreements
  analyticsOptInUpdateScenario: {
    run: analyticsOptInUpdateScenario,
    // A function, because the lock can come and go while the app runs. It is asked once, when the
    // sequence gets here: with the lock on show the step is left out of this run, not put off.
    when: (state) => !IS_PVO && !getIsPasscodeVisible(state),
  },
  privacyStatementUpdates: { run: privacyStatementUpdates, when: IS_CRH },
  onPipCheckStatus,
  eulaLanguageChange,
  shouldTermsOfServicesAppear,

  // The box
  startPing: chooseDeviceAddress,
  /** After a start with a box that was off, the steps of the sign-in are still to come. The list starts them. */
  updateDevices: { run: updateDevices, when: (state) => !getAppLaunched(state) },
  getDeviceStorageCapacity,
  getUsersByDevice,
  pingDeviceReboot,
  checkAutoUpdateDeviceStatus,
  resetDeviceAutoUpdateOnLogOut: calling(resetDeviceAutoUpdateOnLogOut),
  addCurrentDeviceToOTA: { run: addCurrentDeviceToOTA, when: IS_ULO },
  getUSBInfo: { run: () => getUSBInfo('init', 'loginSuccess'), when: !IS_PVO },
  getUSBInfoOnSwitch: { run: () => getUSBInfo('init'), when: !IS_PVO },

  // Photos
  pullAllMediaTabs,
  pullMTG: { run: pullMTG, when: IS_MTG_ON },
  // The same workflow as pullAllMediaTabs with a fixed argument, so the two names are not
  // interchangeable. refreshMTG stands to pullMTG in the same way and has to repeat its flag.
  refreshAllMediaTabs: () => pullAllMediaTabs(true),
  refreshMTG: { run: () => pullMTG(true), when: IS_MTG_ON },
  // The reason is fixed here, whichever sequence names the step.
  initDD: () => initDD('deviceSwitched'),

  // Files
  checkMultiSortOnDevice,
  refreshFiles: { run: refreshFiles, when: !IS_PVO },
  readFailedLists,
  getAllFileSystems,

  // What the last person has looked at, which lies outside the store
  clearPictures: calling(clearPictures),
  removeCopies: calling(() => removeCopies()),

  // The change feed and the search
  initChanges,
  initGroupsRequest,

  // Albums, the family and sharing
  onAlbumsAvailable: { run: announceAlbums, isAwaited: true },
  pullMediaAlbums: { run: pullMediaAlbums, when: (state) => !!areAlbumsAvailable(state) },
  isAlbumFtueModalSeen,
  initFamilyTab: { run: () => initFamilyTab({ payload: { isRefresh: true } }), when: IS_ULO },
  getUsersByDeviceFamilyTab: { run: getUsersByDeviceFamilyTab, when: IS_CRH },
  refreshShareTabOrSpecificFolder: { run: refreshShareTabOrSpecificFolder, when: IS_PVO },
  onRefreshSBM: { run: onRefreshSBM, when: IS_PVO },
  cancelRootFolderTasks,

  // Backup
  getCameraAutoBackupFoldersInitState,
  // Wrapped for the sake of the argument: named bare, the workflow would be run without it.
  checkInitPermissionsAndSettings: () => checkInitPermissionsAndSettings(true),
  getCameraAutoBackupToInitState,
  toggleCameraRollBackup: calling(() => transfers.toggleCameraRollBackup(false)),

  // Uploads
  onCancelUploads: { run: cancelUploads, isAwaited: true },
  // This name and the next run one workflow and differ only in the occasion they hand over, so a
  // sequence has to pick the one that fits it.
  setConfigHVTransferManager: () => setConfigHVTransferManager('onLoginSuccess'),
  setConfigHVTransferManagerOnSwitch: () => setConfigHVTransferManager('onDeviceSwitched'),
  setManualUploadDeviceId,
  cleanConfigHVTransferManager: calling(() => transfers.logout()),

  // Notifications and casting
  setExternalUserId,
  removeExternalUserId: calling(logoutOneSignal),
  toggleOneSignal: calling(() => toggleOneSignal(false)),
  emptyTray: calling(emptyTray),
  getNotificationsFromStore,
  checkChromecastState: { run: calling(() => checkChromecastState()), when: CHROMECAST_FEATURE_FLAG },
  endCastSession: {
    run: calling(() => checkChromecastState(true)),
    when: CHROMECAST_FEATURE_FLAG,
    isAwaited: true,
  },

  // Reports and prompts
  crashReporterConfig,
  // The three tags differ only in their event. None is awaited, so the sequence goes on without
  // waiting for the tag to be dealt with.
  tagAppLaunch: () => localyticsTagEvent(EVENT.notification_app_launch_complete),
  tagSwitchNas: () => localyticsTagEvent(EVENT.switch_nas),
  tagPhoneInfo: () => localyticsTagEvent(EVENT.notification_phone_info),
  onInitApptentiveModule,
  getSignInTimeObj: { run: getSignInTimeObj, when: isIOS },
  amazonReviewDialog: { run: amazonReviewDialog, when: IS_CRH },
} satisfies Record<string, Workflow | Step>;

/** A number is a pause in milliseconds. */
export type Sequence = readonly (keyof typeof steps | number)[];

/** A step that fails stops no other. Steps outlive a sequence that is cancelled, unless they are attached to it. */
export function* runSequence(sequence: Sequence, { isAttached = false } = {}) {
  // Entries are taken strictly one after the other. With ['clearPasscode', 500, 'checkContext']
  // the passcode step runs to its end, half a second passes, then checkContext is started and the
  // loop is over while that step may still be running. An empty list does nothing.
  for (const entry of sequence) {
    if (typeof entry === 'number') {
      // Counted from the end of an awaited step, but from the start of any other, which may still
      // be busy when the pause is over.
      yield* delay(entry);
      continue;
    }
    // The annotation widens the exact type of the entry. Without it, when and isAwaited could not
    // be read from entries that lack them.
    const step: Workflow | Step = steps[entry];
    // Brings both forms of an entry to one shape. The default for when applies only to undefined,
    // so a flag that is false still keeps its step out.
    const { run, when = true, isAwaited }: Step = typeof step === 'function' ? { run: step } : step;
    // A condition on the state is read only now, after the pauses and awaited steps before it, and
    // so sees what they have changed. A step that is left out does not take its neighbouring
    // pauses with it: those still pass.
    if (!(typeof when === 'function' ? yield* select(when) : when)) continue;
    // An awaited step runs inside the sequence itself, so cancelling the sequence ends it too,
    // whatever isAttached says. Any other is started and left to run. With fork it belongs to the
    // task that runs the sequence, which then is not over until the step is, and takes the step
    // along when cancelled. With spawn it is on its own.
    if (isAwaited) yield* guarded(run)();
    else yield* (isAttached ? fork : spawn)(guarded(run));
  }
}
