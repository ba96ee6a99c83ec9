import type { UPLOAD_EVENT_TYPES } from '@/config/constants';

/** A file of the phone on its way to a box. */
export interface UploadFile {
  readonly fileId: string;
  /** The manager's own id, when an upload is handed over again after a restart. */
  readonly fileUploadId?: string;
  /** A path among the app's own files; on a phone also a "file://" address, or the id of an item of the library. */
  readonly fileUri: string;
  /** Where these three are absent, the file itself tells them. */
  readonly name?: string;
  readonly mimeType?: string;
  readonly timeStamp?: number;
  /** Its phone may fetch it from a cloud for hours, and lets photos pass meanwhile. */
  readonly isVideo?: boolean;
  readonly folderId: string;
  /** The person has not chosen the folder. */
  readonly isAnywhere?: boolean;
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

export interface PendingUpload
  extends Omit<UploadFile, 'fileUri' | 'name' | 'mimeType' | 'timeStamp' | 'fileGroupName' | 'isShared'> {
  readonly uri: string;
  readonly deviceId: string;
  /** What the box has of it, or had until that vanished. */
  readonly remoteIds: readonly string[];
}

export interface UploadProgress extends Pick<UploadFile, 'fileId' | 'folderId' | 'fileGroupId'> {
  readonly type: (typeof UPLOAD_EVENT_TYPES)[keyof typeof UPLOAD_EVENT_TYPES];
  /** The id on the box, once the upload is complete. */
  readonly remoteFileId?: string;
  readonly messageCode?: number | string;
}

/** An upload that is complete. */
export interface Arrival extends Pick<UploadFile, 'fileId' | 'fileGroupId' | 'isPost'> {
  /** On the box. */
  readonly id?: string;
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
  /** The id on the box of the item that was stored last. */
  readonly ThumbnailFileId?: string;
}

export interface TransferEvents {
  readonly UploadProgress: UploadProgress;
  readonly BackupProgress: BackupProgress;
  /** The box of this id has got an item of the backup. */
  readonly BackupStored: string;
}

/** Who has signed in. The engine keeps none of the tokens: it takes the session's own for each call. */
interface TransferLogin {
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

/** A box has answered, and said no. */
export class Refusal extends Error {
  constructor(readonly status: number) {
    super(`The box answered ${status}`);
  }
}

/** What a file is to be on the box. `cTime` is in milliseconds, and counts whole seconds. */
export interface NewFile {
  readonly folderId: string;
  readonly name: string;
  readonly mimeType: string;
  readonly cTime: number;
}

/** What a box holds under an id. */
export interface RemoteFile {
  readonly size: number;
  /** SHA-256 in lower-case hex, where the box tells it. */
  readonly hash?: string;
  readonly cTime?: number;
  /** Both halves of it are in this one file. */
  readonly isLivePhoto?: boolean;
}

export interface ListedFile extends RemoteFile {
  readonly id: string;
  readonly name?: string;
}

/** The request whose body is a whole file. */
export interface ContentRequest {
  readonly url: string;
  readonly method: 'PUT';
  readonly headers: Readonly<Record<string, string>>;
  /** An iPhone goes on sending while the app sleeps, and hears of no other network. */
  readonly avoidsCellular?: boolean;
}

/** The calls to one box. Each fails with a `Refusal` when the box says no, and with another error when it is silent. */
export interface Box {
  /** Makes an empty file, and yields its id. */
  create(file: NewFile): Promise<string>;
  /** The ids of the empty files that `create` may have made of this. */
  findEmpty(file: NewFile): Promise<string[]>;
  /** Shows every file of a folder to `see`, page by page, or only the few hundred that have changed last. */
  list(folderId: string, see: (file: ListedFile) => void, isOnlyLatest?: boolean): Promise<void>;
  /** Nothing only when the box says that the folder holds no such name. */
  findByName(folderId: string, name: string): Promise<string | undefined>;
  /** Of a folder that may be named by an alias such as "root". */
  realId(folderId: string): Promise<string>;
  /** Nothing when the file is gone. */
  read(id: string): Promise<RemoteFile | undefined>;
  /** Which of hundreds of files are gone, or lie in this folder, which has gone itself. */
  findGone(ids: readonly string[], folderId: string): Promise<ReadonlySet<string>>;
  /** `transmit` makes the request, and yields the status of the reply. */
  send(id: string, mimeType: string, transmit: (request: ContentRequest) => Promise<number>): Promise<void>;
  join(groupId: string, id: string): Promise<void>;
  remove(id: string): Promise<void>;
  /** How many bytes it has left, as far as it tells. */
  room(): Promise<number | undefined>;
}

/** What the engine needs of the app. */
export interface TransferHost {
  /** Whose session was stored, if anybody's. */
  readonly userId?: string;
  readonly logFolder: string;
  /** Nothing while this person's token, or the box's address, is not at hand. */
  reach(userId: string, deviceId: string): Promise<Box | undefined>;
  readBoxesAgain(): void;
  /** The backup has not found its box where that was last. */
  onBoxAway(deviceId: string): void;
  /** The backup has failed for an item for which it had not before. Resolves once the app has stored that. */
  onNewBackupFailure(): Promise<void>;
  noticeTexts(): Readonly<Record<string, string>>;
}

export type OnProgress = (progress: { readonly bytesSent: number }) => void;

/** A file of the phone, as it is at this moment. */
export interface Source {
  /** Where a player finds it. */
  readonly address: string;
  readonly name: string;
  readonly mimeType?: string;
  readonly size: number;
  readonly modified: number;
  readonly takenAt?: number;
  /** SHA-256 in lower-case hex. Neither this nor `send` holds the file in memory. */
  hash(signal: AbortSignal): Promise<string>;
  /** Yields the status of the reply, and fails when there is none. */
  send(request: ContentRequest, signal: AbortSignal, onProgress: OnProgress): Promise<number>;
}

/** The original lies in the cloud of the phone's maker, and could not be fetched. */
export class OnlyInCloud extends Error {}

/** That cloud has kept others waiting for a photo for too long. It may hand it over later, or never. */
export class SlowCloud extends Error {}

/** A file lets others go first, or the phone has put the app to sleep in the middle of its send. That is no failure. */
export class CutOff extends Error {}

/** No timer is as late as this, in milliseconds, while the phone lets the app run. */
export const SLEEP = 10_000;

/** Fails when the file cannot be read. */
export type OpenSource = (uri: string) => Promise<Source>;

/** What the engine needs of the phone, or of the browser. */
export interface TransferSystem {
  /** Runs a step while no other tab of the browser runs one. */
  alone<T>(step: () => Promise<T>): Promise<T>;
  /** Runs a step during which the phone does not fall asleep by itself. */
  whileAwake<T>(step: () => Promise<T>): Promise<T>;
  /** Names what is to be done whenever the system grants time in the background. Yields whether it is to grant more. */
  defineBackgroundWork(work: () => Promise<boolean>): void;
  /** Whether the app runs in such time now, and not because somebody has opened it. */
  hasGrantedTime(): boolean;
  /** Music keeps the app awake in the background. Until the person returns, that counts as such time. */
  noteMusic(): void;
  /** Whether the system is to grant such time. */
  wantBackgroundTime(isWanted: boolean): Promise<void>;
  /** A notice takes the place of an earlier one with the same id. One that tells of no event is silent. */
  notify(id: string, title: string, body: string, isSilent?: boolean): Promise<void>;
  withdrawNotice(id: string): Promise<void>;
  /** In bytes. */
  diskSpace(): Promise<{ readonly total: number; readonly used: number }>;
}

export type StorageFolders = readonly [
  storage: string,
  folders: readonly { readonly path: string; readonly title: string }[],
];

/** Uploads files and backs up the camera's photos, also while the app is in the background. */
export interface Transfers {
  /** Called once, when the stored session is back. */
  connect(host: TransferHost): void;
  /** A repeat changes nothing. Calls about uploads that come before anybody is signed in wait for it. */
  login(configuration: TransferLogin, phone: object): void;
  /**
   * Resolves once no unfinished file is left on a box, or after a few seconds. Until then the session must keep its
   * token.
   */
  logout(): Promise<void>;
  /** The texts of the manager's own notifications. */
  setNotificationOptions(texts: Readonly<Record<string, string>>): void;

  /** Stores them ahead of their hand-over, so that they are pending at the next start if the app ends before it. */
  announceUploadFiles(files: readonly UploadFile[]): Promise<void>;
  /** Resolves once they are stored. Each then reports through "UploadProgress"; one that is known goes on. */
  setUploadFiles(files: readonly UploadFile[]): Promise<void>;
  getPendingFiles(): Promise<Readonly<Record<string, PendingUpload>>>;
  /** Those of the last days to this box. An app that was ended has not heard of each. */
  getArrivals(deviceId: string): Promise<readonly Arrival[]>;
  /** A photo just taken, which exists nowhere else, goes to the photo library. */
  cancelUpload(fileIds: readonly string[]): void;
  cancelAllUploads(): void;
  setManualUploadDeviceId(deviceId: string): void;

  toggleCameraRollBackup(isOn: boolean): void;
  setAutoBackupDeviceId(deviceId: string, rootId: string): void;
  setAutoBackupFolders(paths: readonly string[]): void;
  restartCameraRollBackup(): void;
  /** A box that was full may take photos again. */
  lookForRoom(): void;
  /** A box that was away may be back. */
  lookForBox(): void;
  /** The box has been erased or has left the account: it is no destination, and nothing counts as stored on it. */
  forgetBackupsTo(deviceId: string): void;
  toggleBackupPaused(isPaused: boolean): void;
  toggleUseCellularDataForBackup(isAllowed: boolean): void;
  /** The folders that could be backed up. "storage1" is the phone's own storage. */
  getAutoBackupFolders(): Promise<readonly StorageFolders[]>;
  getBackupProgress(): Promise<BackupProgress | undefined>;
  /** Off mutes "BackupProgress", and never the work. */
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
