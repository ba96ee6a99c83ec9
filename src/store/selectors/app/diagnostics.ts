import { APP_LAUNCH, DEVICE_OFFLINE_TAG_FIELDS as BOX, PVO_FILE_SYSTEMS } from '@/config/constants';
import type { RootState } from '../../state';
import {
  getCurrentDeviceWifiFrequency,
  getCurrentDeviceWifiRssi,
  getCurrentDeviceWifiSignalLevel,
  getDeviceOwnerAccess,
  getDevices,
  getDeviceType,
  getSelectedDeviceConnectionStatusRaw,
  getSelectedDeviceFirmwareVersion,
} from '../box/devices';
import { getFileSystems } from '../content/files';
import { path } from '../path';
import { structured } from '../structured';
import { getConnectionType, getUrlType } from './connection';
import { getIsHydrateComplete } from './session';
import {
  getAppLaunchSource,
  getAutoBackupSettings,
  getIsPipEnabled,
  getUseCellDataSettings,
  getUseLocationServicesSettings,
} from './settings';

/** The person said yes. The answer of the last run lies in the store until the start is complete, and does not count. */
export const getHasConsent = (state: RootState) => getIsHydrateComplete(state) && getIsPipEnabled(state) === true;

export const getBrowsedItem = path('localyticsBrowsing');
export const getBrowsedSource = path('localyticsBrowsing', 'Source');
export const getBrowsedTime = path('localyticsBrowsing', 'Time spent [seconds]');

export const getDeviceOwnerAccessLabel = (state: RootState) =>
  getDeviceOwnerAccess(state) ? 'Owner' : 'Secondary User';

// The attributes of the events about the phone and the box, put together from these groups.

const onOrOff = (getSetting: (state: RootState) => unknown) => (state: RootState) => (getSetting(state) ? 'ON' : 'OFF');

const phoneSettings = {
  [APP_LAUNCH.autoBackup]: onOrOff(getAutoBackupSettings),
  [APP_LAUNCH.cellDataForBackup]: onOrOff(getUseCellDataSettings),
  [APP_LAUNCH.locationServices]: onOrOff(getUseLocationServicesSettings),
};
const boxAndNetwork = { [BOX.device]: getDeviceType, [BOX.networkType]: getConnectionType };
const connection = { ...boxAndNetwork, [BOX.connectionType]: getUrlType };
const boxCount = { [APP_LAUNCH.numberOfDevices]: (state: RootState) => String(getDevices(state).length) };
const firmware = { [BOX.firmware]: getSelectedDeviceFirmwareVersion };
const cloud = { [BOX.cloudConnected]: getSelectedDeviceConnectionStatusRaw };
const wifi = {
  [BOX.frequency]: getCurrentDeviceWifiFrequency,
  [BOX.rssi]: getCurrentDeviceWifiRssi,
  [BOX.signalLevel]: getCurrentDeviceWifiSignalLevel,
};

export const getPhoneInfoSelector = structured(phoneSettings);
export const getAppLaunchSelector = structured({
  ...phoneSettings,
  ...connection,
  ...boxCount,
  [APP_LAUNCH.source]: getAppLaunchSource,
  [APP_LAUNCH.userType]: getDeviceOwnerAccessLabel,
});
export const getSwitchNasSelector = structured({
  ...boxCount,
  ...connection,
  [PVO_FILE_SYSTEMS.numberOfFileSystems]: (state: RootState) => String(getFileSystems(state)?.length ?? 0),
});
export const getOfflineDeviceSelectorCrhPvo = structured({ ...cloud, ...connection, ...firmware });
export const getOfflineDeviceSelectorUlo = structured({ ...cloud, ...connection, ...firmware, ...wifi });
export const getShutDownDeviceSelectorCrhPvo = structured({ ...connection, ...firmware });
export const getShutDownDeviceSelectorUlo = structured({ ...connection, ...firmware, ...wifi });
export const getRebootDeviceDurationSelectorCrhPvo = structured({ ...cloud, ...boxAndNetwork, ...firmware });
