import type { OtaStatus } from '../../state/box/devices';
import { ATTACHMENT_STATUS, FIRMWARE, USER_APPROVAL } from '../../types/box/devices';
import { action } from '../action';

export const attachmentStatus = {
  onRefreshStarted: () => action(ATTACHMENT_STATUS.REFRESH_STARTED),
};

export const firmware = {
  clearOtaFuhState: () => action(FIRMWARE.CLEAR_STATE),
  onGetDeviceInfoById: () => action(FIRMWARE.GET_DEVICE_INFO_BY_ID),
  onHideFirmwareUpgradeHelper: () => action(FIRMWARE.HIDE_FW_UPGRADE_HELPER),
  onPingDeviceInfoById: () => action(FIRMWARE.PING_GET_DEVICE_INFO_BY_ID),
  onPingDeviceInfoByIdNotFound: () => action(FIRMWARE.PING_GET_DEVICE_INFO_BY_ID_DEVICE_NOT_FOUND),
  onShowFirmwareUpgradeHelper: () => action(FIRMWARE.SHOW_FW_UPGRADE_HELPER),
  onToggleFirmwareUpgradeNeededCard: (showModal: boolean) => action(FIRMWARE.UPGRADE_NEEDED_CARD_TOGGLE, { showModal }),
  onChangeDeviceOtaStatus: (status: OtaStatus) => action(FIRMWARE.CHANGE_DEVICE_OTA_STATUS, { status }),
};

/** Who asks to join the box, for the scene that confirms the owner's answer. */
export interface Requester {
  readonly firstName: string;
  readonly fullName?: string;
  readonly email?: string;
  readonly displayPicture?: string;
}

export const userApproval = {
  onApproveUser: (requestId: string, requester: Requester) => action(USER_APPROVAL.USER_APPROVED, requestId, requester),
  onClearUserAccessRequestInfo: () => action(USER_APPROVAL.CLEAR_USER_ACCESS_REQUEST_INFO),
  onRejectUser: (requestId: string, requester: Requester) => action(USER_APPROVAL.USER_REJECTED, requestId, requester),
};
