import type { UPLOAD_EVENT_TYPES } from '@/config/constants';

/** A file of the phone on its way to a box. */
export interface UploadFile {
  readonly fileId: string;
  /** The manager's own id, when an upload is handed over again after a restart. */
  readonly fileUploadId?: string;
  readonly fileUri: string;
  readonly folderId: string;
  /** The album or post that the file joins. */
  readonly fileGroupId?: string;
  readonly fileGroupName?: string;
  readonly isCamera?: boolean;
  readonly isCirrovaExtension?: boolean;
  readonly isPost?: boolean;
  /** The file goes to the box `sharedDeviceId`, and not to the selected one. */
  readonly isShared?: boolean;
  readonly sharedDeviceId?: string;
}

export interface PendingUpload extends Omit<UploadFile, 'fileUri' | 'fileGroupName' | 'isShared'> {
  readonly uri: string;
}

export interface UploadProgress extends Pick<UploadFile, 'fileId' | 'folderId' | 'fileGroupId'> {
  readonly type: (typeof UPLOAD_EVENT_TYPES)[keyof typeof UPLOAD_EVENT_TYPES];
  /** The id on the box, once the upload is complete. */
  readonly remoteFileId?: string;
  readonly messageCode?: number | string;
}

/** How the camera backup stands. A count that is absent is zero. */
export interface BackupProgress {
  readonly ImagesLeft?: number;
  readonly ImagesTotal?: number;
  readonly VideosLeft?: number;
  readonly VideosTotal?: number;
  readonly IsPaused?: boolean;
  readonly isPaused?: boolean;
  readonly isScanning?: boolean;
  readonly isCompleted?: boolean;
  readonly isAccessDenied?: boolean;
  readonly isRootNotFound?: boolean;
  readonly isDeviceConnected?: boolean;
  readonly isDeviceSelected?: boolean;
  readonly isDeviceOffline?: boolean;
  readonly isDeviceFull?: boolean;
  readonly isLowPowerMode?: boolean;
  /** The item that is being backed up. */
  readonly ThumbnailFileId?: string;
}

export interface TransferEvents {
  readonly UploadProgress: UploadProgress;
  readonly BackupProgress: BackupProgress;
}

/** What the manager needs to reach a box while the app is not running. */
export interface TransferLogin {
  readonly auth0Domain: string;
  readonly clientId: string;
  readonly configServiceUrl: string;
  readonly refreshToken: string;
  readonly userID: string;
  readonly auth0IdToken?: string;
  readonly clientUUID?: string;
  readonly authUrl?: string;
  readonly deviceId?: string;
  readonly deviceNetworkUrl?: string;
  readonly deviceServiceUrl?: string;
  readonly isDeviceHashSupported?: boolean;
}

type StorageFolders = readonly [storage: string, folders: readonly { readonly path: string; readonly title: string }[]];

/** Uploads files and backs up the camera's photos, also while the app is in the background. */
export interface Transfers {
  login(configuration: TransferLogin, phone: object): void;
  logout(): void;
  /** The texts of the manager's own notifications. */
  setNotificationOptions(texts: Readonly<Record<string, string>>): void;

  /** Resolves once they are taken. Each then reports through "UploadProgress". */
  setUploadFiles(files: readonly UploadFile[]): Promise<void>;
  getPendingFiles(): Promise<Readonly<Record<string, PendingUpload>>>;
  cancelUpload(fileIds: readonly string[]): void;
  cancelAllUploads(): void;
  setManualUploadDeviceId(deviceId: string): void;

  toggleCameraRollBackup(isOn: boolean): void;
  setAutoBackupDeviceId(deviceId: string, rootId: string): void;
  setAutoBackupFolders(paths: readonly string[]): void;
  restartCameraRollBackup(): void;
  toggleBackupPaused(isPaused: boolean): void;
  toggleUseCellularDataForBackup(isAllowed: boolean): void;
  /** The folders that could be backed up. "storage1" is the phone's own storage. */
  getAutoBackupFolders(): Promise<readonly StorageFolders[]>;
  getBackupProgress(): Promise<BackupProgress | undefined>;
  /** Android sends "BackupProgress" only while this is on. */
  enableAutoBackupProgress(isOn: boolean): void;

  toggleSumoLogEnabled(isOn: boolean): void;
  /** The language of the app has changed. */
  onAppRefresh(): void;
  shouldUpdateDeviceInfo(): void;
  /** Space is given in GB. */
  getAnalyticsInfo(): Promise<{ diskTotalSpace?: number; diskUsedSpace?: number; iCloudEnabled?: boolean }>;
  /** The phone's own copy of a file. Rejects when there is none. */
  getFileByHash(hash: string): Promise<string>;
  scheduleLocalNotification(title: string, message: string, parameters: object, number: number): void;

  /** Until the returned function is called. */
  on<Name extends keyof TransferEvents>(name: Name, listener: (event: TransferEvents[Name]) => void): () => void;
}
