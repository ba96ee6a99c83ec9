// After a sign-in the camera backup is brought back to what the person chose on this phone.
import { shallowEqual } from 'react-redux';
import { call, delay, fork, put, type SagaGenerator, select, spawn, take } from 'typed-redux-saga';
import {
  checkMediaLocationPermission,
  requestPhotos,
  showPermissionsAlert,
  withPhotoPermission,
} from '@/components/prompts/permissionSteps';
import { switchBackupOn } from '@/components/prompts/switchBackupOn';
import { isAndroid, isIOS } from '@/config/checks';
import { DELAY_BEFORE_CHECK_BACKUP_STATUS, ROOT_FOLDER } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { askForNotifications } from '@/features/notifications/permission';
import { navToScene } from '@/navigation/nav';
import { opened, ROUTER } from '@/navigation/router/actions';
import { mayBeLedAway } from '@/navigation/setUp';
import { permissions } from '@/platform/permissions';
import { transfers } from '@/platform/transfers';
import * as stored from '@/storage/cameraBackup';
import { UnreadableError } from '@/storage/perUser';
import { store } from '@/store/access';
import { action } from '@/store/actions/action';
import { backupActions } from '@/store/actions/content/uploads';
import { anyOf, when } from '@/store/match';
import { succeeded } from '@/store/requests/outcomes';
import {
  getAbAndroidAlertCounter,
  getAppLaunched,
  getAutoBackupSettings,
  getCameraAutoBackupTo,
  getCameraDeviceIdAutoBackupTo,
  getCurrentDeviceID,
  getIsOnline,
  getSelectedDeviceConnectionStatus,
  getUserId,
  isFtueFinishedByUser,
} from '@/store/selectors';
import { SESSION } from '@/store/types/app/session';
import { BACKUP } from '@/store/types/content/uploads';
import { accepts, every, guarded, latest, untilReset } from '@/store/workflows/watch';
import { showAndroidAbAlert } from './alerts';
import { keep, lastChoice } from './keeping';
import { handOverFolders } from './workflows';

/** The person sees their photos before they are asked anything. */
const BEFORE_QUESTIONS = 5000;
const MAX_OFFERS = 2;

interface Switch {
  readonly payload: boolean;
}

const getUsePhotoServicesPermissionStatus = () => permissions.seesAllPhotos();

function nothingIfUnreadable(failure: unknown): null {
  if (failure instanceof UnreadableError) return null;
  throw failure;
}

/**
 * Undefined for somebody who has signed out meanwhile: their choices are not the next person's. Null where no choice can
 * be read.
 */
function* read<Choice>(what: string, choiceOf: (userId: string) => Promise<Choice>) {
  const userId = yield* select(getUserId);
  if (!userId) return undefined;
  const last = () => lastChoice(`${what} ${userId}`, () => choiceOf(userId));
  const choice = (yield* call(() => last().catch(nothingIfUnreadable))) as Choice | null;
  return userId === (yield* select(getUserId)) ? choice : undefined;
}

/** Stores a choice on the side, so that its switch need not wait for the phone's storage. */
function* keepAside(what: string, choice: unknown, write: (userId: string) => Promise<void>) {
  const userId = yield* select(getUserId);
  if (userId) yield* spawn(keep, `${what} ${userId}`, choice, () => write(userId));
}

export function* setCameraAutoBackup({ payload: isOn }: Switch) {
  transfers.toggleCameraRollBackup(isOn);
  yield* keepAside('switch', isOn, (userId) =>
    isOn ? stored.beginAutoCameraBackup(userId) : stored.setAutoCameraBackup(userId, false),
  );
  yield* put(action(BACKUP.AUTO_BACKUP_UPDATED, isOn));
}

export function* setCellDataForBackup({ payload: isAllowed }: Switch) {
  transfers.toggleUseCellularDataForBackup(isAllowed);
  yield* keepAside('cellular data', isAllowed, (userId) =>
    isAllowed ? stored.beginUseCellDataForBackup(userId) : stored.setUseCellDataForBackup(userId, false),
  );
  yield* put(backupActions.onUseCellDataForBackupStatusReceived(isAllowed));
}

/** The box is gone. If the photos were backed up to it, the backup ends and its place is forgotten. */
export function* giveUpBackupTo(deviceId: string) {
  if (deviceId !== (yield* select(getCameraDeviceIdAutoBackupTo))) return transfers.forgetBackupsTo(deviceId);
  yield* put(backupActions.onAutoBackupSet(false));
  yield* put(backupActions.onUseCellDataForBackupSet(false));
  yield* put(backupActions.onUseLocationServicesForBackupSet(false));
  yield* put(backupActions.onClearBackupToDevice());
  transfers.forgetBackupsTo(deviceId);
  yield* keepAside('place', undefined, (userId) => stored.setCameraBackUpToStorage(userId, null, null));
}

function* getUseCellDataForBackupInitState() {
  const isAllowed = !!(yield* read('cellular data', stored.getUseCellDataForBackupStatus));
  if (isIOS && isAllowed) transfers.toggleUseCellularDataForBackup(true);
  yield* put(backupActions.onUseCellDataForBackupStatusReceived(isAllowed));
}

export function* getCameraAutoBackupFoldersInitState() {
  const folders = yield* read('folders', stored.getCameraBackUpFolders);
  if (!folders) return;
  handOverFolders(folders);
  yield* put(backupActions.onSetAutoBackupFolders(folders));
}

/** Tells whether the person has chosen where their photos go. */
export function* getCameraAutoBackupToInitState() {
  const target = yield* read('place', stored.getCameraBackUpToIds);
  if (!target) return false;
  transfers.setAutoBackupDeviceId(target.deviceId, target.rootId);
  // Told again, it would pass for a new choice: stored anew, and rid of what is known of its folder.
  if (!shallowEqual(target, yield* select(getCameraAutoBackupTo)))
    yield* put(backupActions.onSetBackupToDevice(target));
  return true;
}

/** Who is quicker with the switch than the list of their boxes means the one that it tells of. */
const choosePlaceOnceKnown = untilReset(function* () {
  yield* take(accepts(succeeded({ path: 'devices' })));
  const deviceId = yield* select(getCurrentDeviceID);
  if (!deviceId || !(yield* select(getAutoBackupSettings))) return;
  if (!(yield* getCameraAutoBackupToInitState()))
    yield* put(backupActions.onSetBackupToDevice({ deviceId, rootId: ROOT_FOLDER }));
});

const openBackupPage = () => navToScene(sceneKeys.backup, { isFromDrawer: true, isFromStartAbSaga: true });

function* startAutoBackup() {
  if (yield* getCameraAutoBackupToInitState()) {
    transfers.toggleCameraRollBackup(true);
    yield* put(backupActions.onAutoBackupStatusReceived(true));
    yield* getUseCellDataForBackupInitState();
  } else if (yield* select(getUserId)) {
    yield* put(backupActions.onAutoBackupStatusReceived(false));
    openBackupPage();
  }
}

/** Who accepts the offer has a backup from then on. On pvo they have to choose its share first; else the page shows its place. */
function* startOfferedBackup() {
  const hasPlace = yield* getCameraAutoBackupToInitState();
  const deviceId = yield* select(getCurrentDeviceID);
  if (!hasPlace && (IS_PVO || !deviceId)) return yield* startAutoBackup();
  if (!hasPlace) yield* put(backupActions.onSetBackupToDevice({ deviceId, rootId: ROOT_FOLDER }));
  yield* put(backupActions.onAutoBackupSet(true));
  yield* getUseCellDataForBackupInitState();
  if (!hasPlace) openBackupPage();
}

/** For who has allowed all photos in the phone's settings, and was to come back to a backup. It goes on as without that way. */
function* startWishedBackup() {
  yield* getCameraAutoBackupToInitState();
  yield* getUseCellDataForBackupInitState();
  const chooseShare = () => navToScene(sceneKeys.backup, { isFromDrawer: true });
  yield* call(switchBackupOn, { chooseShare, chooseFolders: () => navToScene(sceneKeys.autoBackupFolders) });
}

async function askForPhotos() {
  if (await getUsePhotoServicesPermissionStatus()) return 'authorized';
  const person = getUserId(store.getState());
  const onAllowed = () => store.dispatch(action(BACKUP.AUTO_BACKUP_ANDROID_CHECK_PERMS));
  const photosAlert = () => showPermissionsAlert({ cancelable: false, onAllowed });
  // An iPhone asks only once. Without a word, the backup would end unseen, and stay off when the access is back.
  const ask = isIOS ? withPhotoPermission : requestPhotos;
  await ask({ onGranted: () => {}, photosAlert });
  // They have signed out while the phone was asking them.
  if (getUserId(store.getState()) !== person) return;
  const status = await permissions.check('photo');
  if (status !== 'authorized' || (await permissions.seesAllPhotos())) return status;
  photosAlert();
  return 'denied';
}

function* checkPhotoPermissions(start: () => SagaGenerator<void>) {
  const status = yield* call(askForPhotos);
  if (status === 'denied') yield* setCameraAutoBackup({ payload: false });
  if (status !== 'authorized') return;
  yield* call(checkMediaLocationPermission);
  yield* start();
}

function* offerBackup() {
  const offers = (yield* select(getAbAndroidAlertCounter)) ?? 0;
  // Amid a set-up its end would cover the page to which a yes leads. A later start offers it again.
  if (offers < MAX_OFFERS && (yield* select(isFtueFinishedByUser)) && (yield* select(mayBeLedAway)))
    showAndroidAbAlert();
}

function* switchOff() {
  transfers.toggleCameraRollBackup(false);
  yield* put(backupActions.onAutoBackupStatusReceived(false));
}

function* resumeBackup(isAllowed: boolean) {
  if (isAllowed) yield* startAutoBackup();
  // A new iPhone that was set up from the old one knows the choice, and the first run has yet to say what it takes.
  else if (yield* select(isFtueFinishedByUser)) yield* checkPhotoPermissions(startAutoBackup);
}

function* getCameraAutoBackupInitState(isFromLogin: boolean) {
  const isAllowed = yield* call(getUsePhotoServicesPermissionStatus);
  const isOn = yield* read('switch', stored.getBackUpStatus);
  if (isOn === undefined) return;
  const isWished = yield* call(stored.takeBackupWish, yield* select(getUserId));
  if (isOn) return yield* resumeBackup(isAllowed);
  if (isAllowed && isWished) return yield* startWishedBackup();
  // What cannot be read is left as it is until the person switches their backup on again.
  if (isOn === null) return yield* switchOff();
  if (isAndroid && isFromLogin && !isAllowed) return yield* offerBackup();
  yield* switchOff();
  yield* setCellDataForBackup({ payload: false });
}

/** Who has never switched the backup on, or has refused it, need not wait to see that it is off. */
function* tellWhatIsOff() {
  const isUnknown = (yield* select(getAutoBackupSettings)) === null;
  const isOn = isUnknown ? yield* read('switch', stored.getBackUpStatus) : undefined;
  if (isOn === false || isOn === null) yield* put(backupActions.onAutoBackupStatusReceived(false));
}

export function* checkInitPermissionsAndSettings(isFromLogin = false) {
  yield* tellWhatIsOff();
  if (isFromLogin) {
    const isFirstRunDone = yield* select(isFtueFinishedByUser);
    if (isFirstRunDone || !isAndroid) yield* delay(BEFORE_QUESTIONS);
    if (isFirstRunDone && (yield* select(getUserId))) yield* askForNotifications();
  }
  yield* fork(guarded(getCameraAutoBackupInitState), isFromLogin);
}

/** Makes up for a sign-in after which the state of the backup has stayed unknown. */
function* getCameraBackupStatusAfterLogin({ type }: { readonly type: string }) {
  if ((yield* select(getAutoBackupSettings)) !== null) return;
  yield* tellWhatIsOff();
  const isReachable = (yield* select(getIsOnline)) && (yield* select(getSelectedDeviceConnectionStatus));
  const isOverdue = Date.now() - (yield* select(getAppLaunched)) > DELAY_BEFORE_CHECK_BACKUP_STATUS;
  if (isOverdue && (isReachable || type === SESSION.DEVICE_DETECTED_OFFLINE)) yield* checkInitPermissionsAndSettings();
}

const statusWanted = anyOf(
  opened(sceneKeys.settings),
  ROUTER.OPEN_DRAWER,
  SESSION.DEVICE_DETECTED_ONLINE,
  SESSION.DEVICE_DETECTED_OFFLINE,
);

export const watchAutoBackupAndroidPermsCheck = every(BACKUP.AUTO_BACKUP_ANDROID_CHECK_PERMS, () =>
  checkPhotoPermissions(startOfferedBackup),
);
export const watchAutoBackupStatusReceiveAction = latest(statusWanted, getCameraBackupStatusAfterLogin);
export const watchPlaceUnknown = latest(
  when(BACKUP.AUTO_BACKUP_TO, ({ payload }) => !payload.deviceId),
  choosePlaceOnceKnown,
);
export const watchForCameraBackupSet = every(BACKUP.AUTO_BACKUP_SET, setCameraAutoBackup);
export const watchForUseCellDataForBackupSet = every(BACKUP.CELL_DATA_FOR_BACKUP_SET, setCellDataForBackup);
