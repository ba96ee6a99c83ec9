import { CONNECTION_TYPE } from '@/config/constants';
import { type TextKey, t } from '@/i18n/t';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';

const CONNECTION_TEXTS: Readonly<Record<string, TextKey>> = {
  [CONNECTION_TYPE.INTERNAL]: 'connection-local',
  [CONNECTION_TYPE.INTERNAL_DNS]: 'connection-local',
  [CONNECTION_TYPE.PF]: 'connection-port-forward',
};

/** How the app reaches the box, in words. */
export const getNetworkConnectionType = (state: RootState): string =>
  t(CONNECTION_TEXTS[select.getUrlType(state)] ?? 'connection-proxy');

/** What the page of the box and the pages behind it show. */
export const getDevicePageProps = structured({
  RAIDandJBODSpecificSize: select.getRAIDandJBODSpecificSize,
  apiVersion: select.getDeviceApiVersion,
  availableStorage: select.getDeviceAvailableStorage,
  breadcrumbs: select.getCurrentDeviceBreadCrumbsSelector,
  connectionType: getNetworkConnectionType,
  connectionTypeRaw: select.getUrlType,
  currentDeviceURL: select.getSelectedDeviceURL,
  currentSceneName: select.getCurrentSceneName,
  device: select.getCurrentDeviceObject,
  deviceCapacity: select.getDeviceCapacity,
  deviceDiskMode: select.getDeviceDiskMode,
  deviceLocalIpAddress: select.getSelectedDeviceLocalIpAddress,
  deviceOwner: select.getDeviceOwner,
  deviceUsersFromFamilyTab: select.getInvitedUsers,
  deviceUsersInPending: select.getDeviceUsersInPending,
  deviceUsersSorted: select.getDeviceUsersSorted,
  internalDNSName: select.getSelectedDeviceInternalDNSName,
  internalURL: select.getSelectedDeviceInternalUrl,
  isClientConnectedToWiFi: select.isConnectedOverWifi,
  isDeviceSpinner: select.getIsDeviceUpdateDataSpinnerVisible,
  isDeviceStorageSpinnerVisible: select.getIsDeviceStorageSpinnerVisible,
  isOnline: select.getIsOnline,
  isOwner: select.getDeviceOwnerAccess,
  isPasscodeVisible: select.getIsPasscodeVisible,
  isPipEnabled: select.getIsPipEnabled,
  isSecondaryStorageSpinnerVisible: select.getIsSecondaryUserStorageSpinnerVisible,
  isSpinnerShown: select.getIsSpinnerShown,
  isUpdatingDeviceInfo: select.getIsUpdatingDeviceInfoBool,
  isUserStorageSpinnerVisible: select.getIsUserStorageSpinnerVisible,
  isUsersDetailsUpdated: select.getIsUsersDetailsUpdated,
  selectedDeviceFirmwareVersion: select.getSelectedDeviceFirmwareVersion,
  selectedUserDetails: select.getSelectedUserDetails,
  themeColor: select.getThemeColor,
});
export const deviceSettingsSelector = getDevicePageProps;
