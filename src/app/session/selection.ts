// Keeps the app on a box that the person may use, and tells them when one of theirs has gone.
import { all, call, delay, fork, put, select, spawn, take } from 'typed-redux-saga';
import { clearPictures } from '@/components/pictures/loading/clearPictures';
import { showAccessEndedAlert } from '@/components/prompts/deviceAlerts';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { giveUpBackupTo } from '@/features/backup/initialState';
import { getSceneBeneathLock, isOpen } from '@/navigation/nav';
import { ROUTER } from '@/navigation/router/actions';
import { SETUP_SCENES } from '@/navigation/setUp';
import type { RequestMeta } from '@/store/actions/app/requests';
import { session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { chooseDevice, isApproved } from '@/store/deviceAccess';
import { carrying } from '@/store/match';
import {
  getAutoBackupSettings,
  getCameraDeviceIdAutoBackupTo,
  getCurrentDeviceID,
  getDevices,
} from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { REQUEST } from '@/store/types/app/requests';
import { SESSION } from '@/store/types/app/session';
import { BACKUP } from '@/store/types/content/uploads';
import { guarded, latest } from '@/store/workflows/watch';
import { isDeviceList } from '../connection/state';

type Devices = readonly DeviceRecord[];

/** These tell somebody without a box how things stand, and have their own way out. */
const WITHOUT_A_BOX: readonly SceneKey[] = [sceneKeys.attachmentStatus, sceneKeys.secondaryUserDenied];

/** A switch would make the store forget the box that is being set up here. */
const SETTING_UP: readonly SceneKey[] = [
  ...SETUP_SCENES.filter((scene) => !WITHOUT_A_BOX.includes(scene)),
  sceneKeys.productImprovement,
  sceneKeys.multiDeviceSwitchSpinner,
];

/** The page to which the list leads somebody without a box is on show by then. */
const BEFORE_SIGN_OUT = 1000;

const hasGone = (devices: Devices, id: string) => !devices.some(({ deviceId }) => deviceId === id);

/** Yields whether the person's photos were backed up to the box. */
export function* endBackupTo(id: string) {
  const isTarget = id === (yield* select(getCameraDeviceIdAutoBackupTo));
  const isOn = !!(yield* select(getAutoBackupSettings));
  yield* guarded(giveUpBackupTo)(id);
  return isTarget && isOn;
}

/** Runs on its own, so that the next list does not keep the person from hearing of it. */
const endAccess = guarded(function* (id: string, lost: DeviceRecord | undefined, isNews: boolean) {
  const wasBackedUpTo = yield* endBackupTo(id);
  if (isNews || wasBackedUpTo) showAccessEndedAlert(lost, wasBackedUpTo);
});

const signOutWithout = guarded(function* (lost: DeviceRecord | undefined, wasBackedUpTo: boolean) {
  yield* all([take(SESSION.LOGOUT_CLEAR_STATE), put(session.onLogout())]);
  showAccessEndedAlert(lost, wasBackedUpTo);
});

/** The selected box has been erased, or its owner has removed the person. Without another one they are signed out. */
function* leaveLostDevice(id: string, lost: DeviceRecord | undefined, devices: Devices) {
  const hadAccess = !lost || isApproved(lost);
  if (chooseDevice(devices)) return yield* spawn(endAccess, id, lost, hadAccess);
  // Of several owners who were asked, one has refused. The others may still let the person in.
  if (devices.length > 0 && !hadAccess) return;
  yield* delay(BEFORE_SIGN_OUT);
  if ((yield* select(getCurrentDeviceID)) !== id) return;
  const isTold = devices.length === 0 && WITHOUT_A_BOX.includes(getSceneBeneathLock());
  // Here and now, or the check of the backup would tell the person all of it once more.
  const wasBackedUpTo = yield* endBackupTo(id);
  if (!isTold) yield* spawn(signOutWithout, lost, wasBackedUpTo);
  else if (wasBackedUpTo) showAccessEndedAlert(lost, true);
}

/** Once the person has left the set-up, nothing else may ask which boxes they have. */
function* askAfterSetUp() {
  while (SETTING_UP.some(isOpen)) yield* take(ROUTER.FOCUS);
  yield* put(session.onUpdateDevicesStatus());
}

/** Keeps the selected box while it lets the person in, and else goes over to one that does. */
function* checkSelection(devices: Devices, known: ReadonlyMap<string, DeviceRecord>) {
  const selected = yield* select(getCurrentDeviceID);
  const next = chooseDevice(devices, selected);
  if (!selected || next?.deviceId === selected) return;
  if (next && SETTING_UP.includes(getSceneBeneathLock())) return yield* fork(askAfterSetUp);
  if (next) yield* put(settingsActions.switchDevice({ deviceId: next.deviceId }));
  if (hasGone(devices, selected)) yield* leaveLostDevice(selected, known.get(selected), devices);
}

/** The photos may go to another box than the selected one. Without it the backup would save nothing, and not say so. */
function* checkBackup(devices: Devices, known: ReadonlyMap<string, DeviceRecord>) {
  const target = yield* select(getCameraDeviceIdAutoBackupTo);
  // Right after a sign-in it is not known yet whether the backup is on.
  if (!target || !hasGone(devices, target) || (yield* select(getAutoBackupSettings)) === null) return;
  yield* spawn(endAccess, target, known.get(target), false);
}

const listed = carrying<Devices, RequestMeta | undefined>(REQUEST.SUCCEEDED, isDeviceList);

export function* watchDevicesReceived(): Generator {
  /** No list names a box that has gone. */
  const known = new Map<string, DeviceRecord>();
  const learn = (devices: Devices) => {
    for (const device of devices) known.set(device.deviceId, device);
  };
  learn(yield* select(getDevices));
  let approved = (yield* select(getDevices)).filter(isApproved);

  yield* latest(listed, function* ({ payload: devices }) {
    learn(devices);
    const before = approved;
    approved = devices.filter(isApproved);
    // The pictures of a box, selected or not, stay on the phone no longer than the right to see them.
    if (before.some(({ deviceId }) => hasGone(approved, deviceId))) yield* call(clearPictures);
    yield* checkSelection(devices, known);
    yield* checkBackup(devices, known);
  })();
  yield* latest(BACKUP.AUTO_BACKUP_STATUS_RECEIVED, function* () {
    const devices = yield* select(getDevices);
    // After a sign-in without an answer from the registry, none is known yet.
    if (devices.length > 0) yield* checkBackup(devices, known);
  })();
}
