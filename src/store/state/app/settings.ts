import { APP_LAUNCH_SOURCE, MIN_RSSI_ALERT_TIMEOUT, type ThemeName, ZERO_BYTES } from '@/config/constants';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import type { AppState } from '@/platform/app-state';
import type { DeviceUser } from './users';

/** A folder of the phone whose pictures are backed up. */
export interface BackupFolder {
  readonly title: string;
  readonly path: string;
}

/** Where the pictures of the phone are backed up to. */
interface BackupTarget {
  readonly deviceId: string | null;
  readonly rootId: string | null;
}

export interface WifiCheckState {
  /** In dBm; a weaker signal of the box is reported. 0 leaves the limit to the app. */
  readonly minAvgRssi: number;
  /** The least time between two checks of the signal, in milliseconds. */
  readonly minRssiAlertTimeout: number;
  readonly checkDeviceRssiTimestamp: number;
  /** The least time between two checks of the firmware, in milliseconds. */
  readonly minCheckDeviceFwTimeout: number;
  readonly checkDeviceFirmwareTimestamp: number;
  readonly isCheckDeviceFwEnabled: boolean;
}

export interface SettingsState {
  readonly cache: { readonly size: string; readonly stopCaching: boolean };
  /** Null until the stored choice has been read. */
  readonly cameraAutoBackup: boolean | null;
  /** By the phone's storage. */
  readonly cameraAutoBackupFolders: Readonly<Record<string, readonly BackupFolder[]>>;
  readonly cameraAutoBackupTo: BackupTarget;
  readonly deviceUsers: {
    readonly deviceUsers: readonly DeviceUser[];
    readonly selectedDevice: string | null;
    readonly selectedDeviceExternalURI?: string;
    readonly selectedUserDetails: DeviceUser | null;
    readonly showSpinner: boolean;
    readonly usersDetailsUpdated: boolean;
    /** Kept until the request has ended: a failure brings the person back. */
    readonly userToRemoveFromDevice: DeviceUser | null;
  };
  readonly passcode: {
    readonly passNeedConfirm: boolean;
    readonly set: boolean;
    /** The camera is open for an upload; the lock stays away meanwhile. */
    readonly takingPhoto: boolean;
  };
  /** The person's consent to analytics: the product-improvement programme. */
  readonly pip: {
    readonly accepted?: boolean | null;
    readonly agreementId?: string;
    readonly previousAcceptedStatus?: boolean | null;
    readonly showUpdatedAnalyticsScreen: boolean;
  };
  /** The scene to return to once the lock is open. */
  readonly prevScene: SceneKey;
  /** The terms of service are still to be accepted. */
  readonly termsOfService: boolean;
  readonly touchID: { readonly available: boolean; readonly enabled: boolean; readonly turnOffPasscode: boolean };
  readonly troubleShooting: {
    readonly pingDeviceSuccess: boolean | null;
    readonly shutDownDevice: boolean | null;
    readonly timeoutReached: boolean | null;
    readonly troubleShootingComplete: boolean | null;
  };
  /** The new name of the box. */
  readonly updateDeviceName: string | false;
  readonly useCellData: boolean;
  readonly useLocationServices: boolean;
  readonly wifi: WifiCheckState;
}

export const settings: SettingsState = {
  cache: { size: ZERO_BYTES, stopCaching: false },
  cameraAutoBackup: null,
  cameraAutoBackupFolders: {},
  cameraAutoBackupTo: { deviceId: null, rootId: null },
  deviceUsers: {
    deviceUsers: [],
    selectedDevice: null,
    selectedUserDetails: null,
    showSpinner: false,
    usersDetailsUpdated: false,
    userToRemoveFromDevice: null,
  },
  passcode: { passNeedConfirm: false, set: false, takingPhoto: false },
  pip: { accepted: null, agreementId: '', previousAcceptedStatus: null, showUpdatedAnalyticsScreen: false },
  prevScene: sceneKeys.fileExplorer,
  termsOfService: true,
  touchID: { available: false, enabled: false, turnOffPasscode: false },
  troubleShooting: {
    pingDeviceSuccess: null,
    shutDownDevice: null,
    timeoutReached: null,
    troubleShootingComplete: null,
  },
  updateDeviceName: false,
  useCellData: false,
  useLocationServices: false,
  wifi: {
    minAvgRssi: 0,
    minRssiAlertTimeout: MIN_RSSI_ALERT_TIMEOUT,
    checkDeviceRssiTimestamp: 0,
    minCheckDeviceFwTimeout: 180_000,
    checkDeviceFirmwareTimestamp: 0,
    isCheckDeviceFwEnabled: true,
  },
};

interface ThemeColorState {
  readonly autoDarkMode: boolean;
  /** The theme to return to when the phone leaves its dark mode. */
  readonly persistedTheme: ThemeName;
  readonly themeColor: ThemeName;
}

export const themeColor: ThemeColorState = { autoDarkMode: true, persistedTheme: 'black', themeColor: 'black' };

export type AppLaunchSource = (typeof APP_LAUNCH_SOURCE)[keyof typeof APP_LAUNCH_SOURCE];

export const appLaunchSource: AppLaunchSource = APP_LAUNCH_SOURCE.direct;
export const appState: AppState = 'active';
