import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import { HYDRATE } from '@/store/rootReducer';
import {
  type DeviceStateRecord,
  type FirmwareUpgradeState,
  firmwareUpgrade as initial,
  deviceIdSentToOTABucket as noneEnrolled,
  type OtaStatusDetails,
} from '@/store/state/box/devices';
import { SETTINGS } from '@/store/types/app/settings';
import { FIRMWARE } from '@/store/types/box/devices';

const otaRead = requestTypes(FIRMWARE.GET_DEVICE_OTA_INFO_BY_ID);

export const firmwareUpgrade = reducer<FirmwareUpgradeState>(
  initial,
  on(FIRMWARE.UPGRADE_NEEDED_CARD_TOGGLE, (state, { payload }) => ({
    ...state,
    firmwareUpgradeNeededModalVisible: payload.showModal,
  })),
  on(FIRMWARE.SHOW_FW_UPGRADE_HELPER, (state) => ({ ...state, showFwUpdateHelper: true })),
  on(FIRMWARE.HIDE_FW_UPGRADE_HELPER, () => ({ ...initial, firmwareUpgradeNeededModalVisible: true })),
  on(FIRMWARE.CLEAR_STATE, () => initial),
  on(FIRMWARE.GET_DEVICE_INFO_BY_ID, (state) => ({ ...state, otaDetailsSpinner: true })),
  on(otaRead.succeeded, (state, { payload }) => ({
    ...state,
    otaStatusDetails: (payload as { data?: OtaStatusDetails } | undefined)?.data ?? null,
    otaDetailsSpinner: false,
  })),
  on(otaRead.errored, (state) => ({ ...state, otaDetailsSpinner: false })),
  on(FIRMWARE.PING_GET_DEVICE_INFO_BY_ID, (state) => ({ ...state, deviceNotFound: false })),
  on(FIRMWARE.PING_GET_DEVICE_INFO_BY_ID_DEVICE_NOT_FOUND, (state) => ({ ...state, deviceNotFound: true })),
  on(
    succeeded<DeviceStateRecord | undefined>({ activity: SETTINGS.GET_DEVICE_STORAGE_CAPACITY }),
    (state, { payload }) => (payload ? { ...state, storage: payload.storage ?? null } : state),
  ),
  // Neither a read nor the helper outlives a restart of the app: the box may have been updated since.
  on(HYDRATE, (state) => ({ ...state, otaDetailsSpinner: null, showFwUpdateHelper: null })),
);

export const deviceIdSentToOTABucket = reducer(
  noneEnrolled,
  on(SETTINGS.DEVICE_ID_SENT_TO_OTA_BUCKET, (enrolled, { payload }) =>
    payload ? { ...enrolled, [payload]: true as const } : enrolled,
  ),
);
