import { call, race, take } from 'typed-redux-saga';
import { IS_PVO } from '@/config/flags';
import { closeFilesOfBox } from '@/navigation/nav';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { latest } from '@/store/workflows/watch';
import { runSequence, type Sequence } from './steps';

/**
 * The store has forgotten the old box by now. The first pause leaves time to choose an address of the new one, and to
 * learn where its feed of changes stands before the lists are loaded.
 */
const SWITCH: Sequence = [
  'onCancelUploads',
  'startPing',
  'initChanges',
  'setConfigHVTransferManagerOnSwitch',
  2300,
  'initFamilyTab',
  'checkContext',
  'checkMultiSortOnDevice',
  'onPipCheckStatus',
  'getCameraAutoBackupToInitState',
  'checkAutoUpdateDeviceStatus',
  'getUSBInfoOnSwitch',
  'refreshFiles',
  'crashReporterConfig',
  'pingDeviceReboot',
  'resetDeviceAutoUpdateOnLogOut',
  ...(IS_PVO ? (['getAllFileSystems', 'onRefreshSBM'] as const) : []),
  2000,
  'onAlbumsAvailable',
  'pullMediaAlbums',
  'isAlbumFtueModalSeen',
  'initDD',
  'checkChromecastState',
  'refreshAllMediaTabs',
  'refreshMTG',
  'getUsersByDevice',
  'setManualUploadDeviceId',
  'updateDevices',
  ...(IS_PVO ? ([4000, 'tagSwitchNas'] as const) : []),
];

/** The next switch or a sign-out ends it, with all that it has started. */
function* onDeviceSwitched() {
  closeFilesOfBox();
  yield* race([call(runSequence, SWITCH, { isAttached: true }), take(SESSION.LOGOUT_CLEAR_STATE)]);
}

export const onDeviceSwitchedWatcher = latest(SETTINGS.DEVICE_SWITCHED, onDeviceSwitched);
