import { ROOT_FOLDER } from '@/config/constants';
import { pip } from '@/features/diagnostics/state';
import type { ActionRecord } from '@/store/actions/action';
import { on, record, reducer } from '@/store/reducer';
import { errored } from '@/store/requests/outcomes';
import { settings as initial, type SettingsState, type WifiCheckState } from '@/store/state/app/settings';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { BACKUP, IMAGE_PICKER } from '@/store/types/content/uploads';
import { deviceUsers } from './deviceUsers';

/** For a setting that is what its action carries. */
const carried = <Value>(_: Value, { payload }: { readonly payload?: unknown }) => payload as Value;
const flipped = (isOn: boolean) => !isOn;

const cache = reducer(
  initial.cache,
  on(SETTINGS.SET_CACHE_SIZE, (state, { payload }) => (payload ? { ...state, size: payload as string } : state)),
  on(SETTINGS.STOP_CACHING, (state, { payload }) => (payload ? { ...state, stopCaching: true } : state)),
);

const cameraAutoBackupFolders = reducer(
  initial.cameraAutoBackupFolders,
  on(BACKUP.AUTO_BACKUP_SET_FOLDER, (state, { payload: { storage, title, path } }) => {
    if (!storage || !path) return state;
    const chosen = state[storage] ?? [];
    const others = chosen.filter((folder) => folder.path !== path);
    return { ...state, [storage]: others.length < chosen.length ? others : [...chosen, { title, path }] };
  }),
  on(BACKUP.AUTO_BACKUP_SET_FOLDERS, (state, { payload }) => payload?.data ?? state),
);

const cameraAutoBackupTo = reducer(
  initial.cameraAutoBackupTo,
  on(BACKUP.AUTO_BACKUP_TO, (state, { payload }) =>
    payload?.deviceId ? { deviceId: payload.deviceId, rootId: payload.rootId || ROOT_FOLDER } : state,
  ),
  on(BACKUP.AUTO_BACKUP_TO_CLEAR, () => initial.cameraAutoBackupTo),
);

const passcode = reducer(
  initial.passcode,
  on(SETTINGS.PASSCODE_NEED_CONFIRM, (state, { payload }) => ({ ...state, passNeedConfirm: payload })),
  on([SETTINGS.PASSCODE_SET, SETTINGS.PASSCODE_LOADED], (state) => ({ ...state, set: true })),
  on(SETTINGS.PASSCODE_REMOVE, (state) => ({ ...state, set: false })),
  on(IMAGE_PICKER.STARTED_TAKING_PHOTO, (state) => ({ ...state, takingPhoto: true })),
  // Also at every start: an app that was ended with the camera open would otherwise never lock again.
  on([IMAGE_PICKER.LIBRARY_ITEMS_SELECTED, IMAGE_PICKER.CANCELLED, REHYDRATE.DONE], (state) => ({
    ...state,
    takingPhoto: false,
  })),
);

const prevScene = reducer(initial.prevScene, on(SETTINGS.PREV_SCENE, carried));

const touchID = reducer(
  initial.touchID,
  on(SETTINGS.TOUCH_ID_TOGGLED, (state) => ({ ...state, enabled: !state.enabled })),
  on(SETTINGS.PASSCODE_REMOVE, (state) => ({ ...state, enabled: false })),
  on(SETTINGS.TOUCH_ID_STATE_LOADED, (state, { payload }) => ({ ...state, enabled: payload })),
  on(SETTINGS.TOUCH_ID_SUPPORTED, (state, { payload }) => ({ ...state, available: payload })),
  on(SETTINGS.PASSCODE_TURN_OFF, (state) => ({ ...state, turnOffPasscode: !state.turnOffPasscode })),
  on(REHYDRATE.DONE, (state) => ({ ...state, turnOffPasscode: false })),
);

const troubleShooting = reducer(
  initial.troubleShooting,
  // An earlier run may have left the flag set, and a box that still runs must not count as off.
  on(SETTINGS.TROUBLESHOOTING_SHUTDOWN_DEVICE, (state) => ({ ...state, shutDownDevice: false })),
  // The box runs on: nothing is under way any more.
  on(errored({ activity: SETTINGS.TROUBLESHOOTING_SHUTDOWN_DEVICE }), (state) => ({ ...state, shutDownDevice: null })),
  on(SETTINGS.TROUBLESHOOTING_SET_DEVICE_OFF, (state) => ({ ...state, shutDownDevice: true })),
  on(SETTINGS.TROUBLESHOOTING_PING_ZEPH_START, () => ({
    shutDownDevice: true,
    pingDeviceSuccess: false,
    timeoutReached: false,
    troubleShootingComplete: false,
  })),
  on(SETTINGS.TROUBLESHOOTING_PING_SUCCESS, (state) => ({ ...state, pingDeviceSuccess: true })),
  on(SETTINGS.TROUBLESHOOTING_TIMEOUT_REACHED, (state) => ({ ...state, timeoutReached: true })),
  on(SETTINGS.TROUBLESHOOTING_COMPLETE, (state) => ({
    ...state,
    shutDownDevice: false,
    timeoutReached: false,
    troubleShootingComplete: true,
  })),
);

function withFirmwareTiming(state: WifiCheckState, { payload }: ActionRecord): WifiCheckState {
  const { minCheckDeviceFwTimeout, isCheckDeviceFwEnabled } = (payload ?? {}) as Partial<WifiCheckState>;
  if (!minCheckDeviceFwTimeout) return state;
  return { ...state, minCheckDeviceFwTimeout, isCheckDeviceFwEnabled: !!isCheckDeviceFwEnabled };
}

const wifi = reducer(
  initial.wifi,
  on(SETTINGS.SET_WIFI_DATA, (state, { payload: { minAvgRssi, minRssiAlertTimeout } }) =>
    minAvgRssi && minRssiAlertTimeout ? { ...state, minAvgRssi, minRssiAlertTimeout } : state,
  ),
  on('GET_APP_VERSION_JSON_SUCCEEDED', withFirmwareTiming),
  on(SETTINGS.CHECK_DEVICE_FIRMWARE, (state) => ({ ...state, checkDeviceFirmwareTimestamp: Date.now() })),
  on(SETTINGS.CHECK_DEVICE_RSSI_LEVEL, (state) => ({ ...state, checkDeviceRssiTimestamp: Date.now() })),
);

export const settings = record<SettingsState>({
  cache,
  cameraAutoBackup: reducer(
    initial.cameraAutoBackup,
    on([BACKUP.AUTO_BACKUP_STATUS_RECEIVED, BACKUP.AUTO_BACKUP_UPDATED], carried),
  ),
  cameraAutoBackupFolders,
  cameraAutoBackupTo,
  deviceUsers,
  passcode,
  pip,
  prevScene,
  termsOfService: reducer(initial.termsOfService, on(SETTINGS.TERMS_OF_SERVICE_VISIBLE, carried)),
  touchID,
  troubleShooting,
  updateDeviceName: reducer(initial.updateDeviceName, on(SETTINGS.DEVICE_NAME_UPDATED, carried)),
  useCellData: reducer(
    initial.useCellData,
    on(BACKUP.CELL_DATA_FOR_BACKUP_STATUS_RECEIVED, carried),
    on(BACKUP.CELL_DATA_FOR_BACKUP_UPDATED, flipped),
  ),
  useLocationServices: reducer(
    initial.useLocationServices,
    on(BACKUP.LOCATION_SERVICES_FOR_BACKUP_STATUS_RECEIVED, carried),
    on(BACKUP.LOCATION_SERVICES_FOR_BACKUP_UPDATED, flipped),
  ),
  wifi,
});
