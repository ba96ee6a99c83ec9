import type { OTA_STATUS } from '@/config/constants';

export interface DeviceNetwork {
  readonly proxyURL?: string;
  readonly internalURL?: string;
  readonly internalDNSName?: string;
  readonly portForwardURL?: string;
  readonly localIpAddress?: string;
  readonly lastSSID?: string;
}

export interface DeviceWifi {
  readonly ssid?: string;
  readonly frequency?: number | string;
  readonly rssi?: number;
  readonly rssiAverage?: number;
  readonly linkSpeed?: number;
  /** From 0 to 1. */
  readonly signalLevel?: number;
}

/** In bytes. */
export interface DeviceStorage {
  readonly capacity?: number;
  readonly used?: number;
}

/** What a box tells of itself. */
export interface DeviceStateRecord {
  /** The `deviceId` of its record. */
  readonly id?: string;
  readonly boot?: { readonly type: 'reboot' | 'shutdown' | 'none'; readonly time?: string };
  readonly disk?: { readonly mode?: 'single' | 'span' | 'mirror' };
  readonly features?: { readonly wifi?: boolean };
  readonly network?: DeviceNetwork;
  readonly serialNumber?: string;
  readonly storage?: DeviceStorage;
  readonly wifi?: DeviceWifi;
}

/** A box of the signed-in person, as the device registry describes it, with what the box has told of itself since. */
export interface DeviceRecord extends DeviceStateRecord {
  readonly deviceId: string;
  readonly name: string;
  readonly type: string;
  /** The number of `type` in `NAS_DEVICE_TYPE`. */
  readonly ENUM_DEVICE_TYPE?: number;
  readonly apiVersion?: string;
  readonly firmware?: { readonly wiri?: string };
  readonly attachedStatus: 'APPROVED' | 'PENDING_APPROVAL';
  readonly ownerAccess?: boolean;
  readonly cloudConnected?: boolean;
  /** It counts as offline, but nobody in the cloud has answered either, so the phone's own network may carry nothing. */
  readonly isInDoubt?: boolean;
  readonly network: DeviceNetwork;
}

interface AttachmentStatusState {
  readonly isRefreshing: boolean;
}

export const attachmentStatus: AttachmentStatusState = { isRefreshing: false };

/** The boxes that this phone has enrolled for firmware updates, by id. */
export const deviceIdSentToOTABucket: Readonly<Record<string, true>> = {};

interface DeviceMigratingProgressState {
  readonly stepProgress: number | null;
}

export const deviceMigratingProgress: DeviceMigratingProgressState = { stepProgress: null };

interface DeviceRebootState {
  readonly rebootDone: boolean;
  readonly rebootInProgress: boolean;
  readonly rebootTimedOut: boolean;
  /** When the reboot or the shut-down began, in milliseconds since the epoch. */
  readonly rebootTimeStamp: number;
  readonly shuttingDown: boolean;
  /** Who was signed in when the reboot was first seen. */
  readonly userIdStartedReboot: string | false;
}

export const deviceReboot: DeviceRebootState = {
  rebootDone: false,
  rebootInProgress: false,
  rebootTimedOut: false,
  rebootTimeStamp: 0,
  shuttingDown: false,
  userIdStartedReboot: false,
};

export type OtaStatus = keyof typeof OTA_STATUS;

/** How far the update of a box's firmware has come, as the update service tells. */
export interface OtaStatusDetails {
  readonly status?: OtaStatus;
  /** The version offered to the box. */
  readonly sentVersion?: string;
}

export interface FirmwareUpgradeState {
  /** The box did not answer after its restart. */
  readonly deviceNotFound: boolean | null;
  readonly firmwareUpgradeNeededModalVisible: boolean;
  readonly lastSetDeviceToOtaTime: number;
  readonly otaDetailsSpinner: boolean | null;
  readonly otaStatusDetails: OtaStatusDetails | null;
  readonly showFwUpdateHelper: true | null;
  readonly storage: DeviceStorage | null;
}

export const firmwareUpgrade: FirmwareUpgradeState = {
  deviceNotFound: null,
  firmwareUpgradeNeededModalVisible: false,
  lastSetDeviceToOtaTime: 0,
  otaDetailsSpinner: null,
  otaStatusDetails: null,
  showFwUpdateHelper: null,
  storage: null,
};

export type PowerChange = 'reboot' | 'shutdown';

/** The change that was asked for last. */
export const updateDeviceStatus: PowerChange | false = false;

/** The owner's answer to a person who wants to join is on its way. */
interface UserApprovalState {
  readonly approveUserRequestStarted: boolean;
  readonly rejectUserRequestStarted: boolean;
}

export const userApproval: UserApprovalState = { approveUserRequestStarted: false, rejectUserRequestStarted: false };
