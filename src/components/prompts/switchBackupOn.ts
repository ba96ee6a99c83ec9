// The one way to switch the camera backup on, for the side menu, the settings and the first run.
import { isAndroid } from '@/config/checks';
import { ROOT_FOLDER } from '@/config/constants';
import { IS_DEVICE_SWITCHING_ON, IS_PVO } from '@/config/flags';
import { permissions } from '@/platform/permissions';
import { store } from '@/store/access';
import { backupActions } from '@/store/actions/content/uploads';
import {
  getCameraDeviceIdAutoBackupTo,
  getCurrentDeviceID,
  getDeviceCloudConnectedStatus,
  getUserId,
} from '@/store/selectors';
import { showCannotConnectAlert } from './deviceAlerts';
import { checkMediaLocationPermission, showPermissionsAlert, withPhotoPermission } from './permissionSteps';

export interface BackupShare {
  readonly deviceId: string;
  readonly rootId: string;
}

interface Ways {
  /** On pvo the photos go to a share that the person has chosen. */
  readonly share?: BackupShare;
  /** Is called on pvo while there is no share, and the backup then stays off. */
  readonly chooseShare: () => void;
  /** Is called on Android, once the backup is on. */
  readonly chooseFolders: () => void;
}

/** Without one the stored place holds. */
function defaultDestination() {
  const state = store.getState();
  const isKept = IS_DEVICE_SWITCHING_ON && getCameraDeviceIdAutoBackupTo(state);
  return isKept ? undefined : { deviceId: getCurrentDeviceID(state), rootId: ROOT_FOLDER };
}

/** For who has seen to the access to the photos, as the first run has. Yields whether the backup is on. */
export async function startBackup(share?: BackupShare) {
  const person = getUserId(store.getState());
  // They have signed out while the phone itself was asking for their photos.
  if (!person) return false;
  await checkMediaLocationPermission().catch(() => {});
  // A sign-out takes the question away, and the next person has not asked for a backup.
  if (getUserId(store.getState()) !== person) return false;
  // Only now: the app may have learned of the box while the person was answering.
  const destination = share ?? defaultDestination();
  if (destination) store.dispatch(backupActions.onSetBackupToDevice(destination));
  store.dispatch(backupActions.onAutoBackupSet(true));
  return true;
}

/** Yields whether the backup has been switched on. */
export async function switchBackupOn(ways: Ways): Promise<boolean> {
  const { share, chooseShare, chooseFolders } = ways;
  const photosAlert = () => showPermissionsAlert({ onAllowed: () => switchBackupOn(ways) });
  const onGranted = async () => {
    // With only some photos in sight, "backed up" would not be true.
    if (!(await permissions.seesAllPhotos())) return photosAlert();
    if (IS_PVO && !getDeviceCloudConnectedStatus(store.getState())) return showCannotConnectAlert();
    if (IS_PVO && !share) return chooseShare();

    const isOn = await startBackup(share);
    if (isOn && isAndroid) chooseFolders();
    return isOn;
  };
  return (await withPhotoPermission({ onGranted, photosAlert })) === true;
}
