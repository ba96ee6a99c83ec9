import { ENTER_DEVICE_CODE, MULTI_DEVICE, ONBOARDING } from '../../types/box/onboarding';
import { action } from '../action';

export const enterSecurityCodeAction = {
  onSecurityCodeEntered: (code: string) => action(ENTER_DEVICE_CODE.SECURITY_CODE, code),
  onSearchForSecurityCode: () => action(ENTER_DEVICE_CODE.SEARCH_FOR_SECURITY_CODE),
  onSecurityCodeInvalidError: () => action(ENTER_DEVICE_CODE.SECURITY_CODE_INVALID_ERROR),
  onClearState: () => action(ENTER_DEVICE_CODE.CLEAR_STATE),
  onClearSecurityCodeErrors: () => action(ENTER_DEVICE_CODE.CLEAR_ALL_SECURITY_CODE_ERRORS),
};

export const multiDevice = {
  onClearState: () => action(MULTI_DEVICE.CLEAR_STATE),
  onMultiDeviceAttachToDeviceId: (deviceId: string) => action(MULTI_DEVICE.ATTACHED_TO_DEVICE_ID, deviceId),
};

interface DeviceCodes {
  readonly id: string;
  readonly localCode: string;
  readonly securityCode: string | null;
}

export const onBoarding = {
  cleanFoundLocalSoreloDevices: () => action(ONBOARDING.CLEAN_FOUND_LOCAL_SORELO_DEVICES),
  onConnectZephToCloud: ({ localCode, id, securityCode }: DeviceCodes) =>
    action(ONBOARDING.CONNECT_ZEPH_TO_CLOUD, { localCode, id, securityCode }),
  onLocalCodeAttachment: (device: { localCode: string; deviceId: string }) =>
    action(ONBOARDING.LOCAL_CODE_ATTACHMENT, device),
  onGetLocalDevices: (isRetry?: boolean) => action(ONBOARDING.GET_LOCAL_DEVICES, isRetry),
  onGetLocalDevicesDone: (isRetry: boolean) => action(ONBOARDING.GET_LOCAL_DEVICES_DONE, isRetry),
  onClearErroredAttachUserToDevice: () => action(ONBOARDING.CLEAR_ERRORED_ATTACH_USER_TO_DEVICE),
  onFtueFinished: (userId?: string) => action(ONBOARDING.FTUE_FINISHED, userId),
  onClearFtueForUser: (userId?: string) => action(ONBOARDING.FTUE_CLEAR_FOR_USER, userId),
  onClearOnboardingState: () => action(ONBOARDING.CLEAR_ONBOARDING_STATE),
  /** "" once the box has been disconnected. */
  onPeripheralConnectedId: (id: string) => action(ONBOARDING.SET_BLE_CONNECTED_ULO_ID, id),
  /** The address of the box on the home network. */
  onSendDeviceLogs: (address: string) => action(ONBOARDING.SEND_DEVICE_LOGS, address),
  onShowKinfoldOnboarding: () => action(ONBOARDING.SHOW_KINFOLD_ONBOARDING),
  onAttachAdminError: () => action(ONBOARDING.ATTACH_ADMIN_ERROR),
};
