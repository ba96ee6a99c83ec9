// What goes from the phone to a box: uploads, the share extension and the camera backup.
import { Map } from 'immutable';
import { DEVICES_SCREEN, FS_ROOT } from '@/config/constants';
import type { BackupProgress } from '@/platform/transfers/types';
import type { FileSystemRecord } from './files';
import type { FileRecord } from './records';

/** A photo or video of the phone, picked, taken or handed over by another app. It has a `uri` or a `source`. */
export interface LibraryItem {
  readonly id: string;
  readonly uri?: string;
  readonly source?: string;
  readonly path?: string;
  /** As the phone's library calls it. */
  readonly fileName?: string;
  /** What it is to be called on the box, if not as its file is. */
  readonly name?: string;
  readonly isVideo?: boolean;
  readonly isCamera?: boolean;
  readonly mimeType?: string;
  /** When it was made. */
  readonly timeStamp?: number;
  /** The cover of an album that is made of such items. */
  readonly isPreview?: boolean;
}

/** A file in the queue, and where it goes. */
export interface UploadQueueItem {
  readonly fileId: string;
  readonly path?: string;
  readonly folderId: string;
  /** The album or post that it joins. */
  readonly fileGroupId?: string;
  readonly fileGroupName?: string;
  readonly fileUri?: string;
  readonly isCamera?: boolean;
  readonly isPost?: boolean;
  /** It goes to `sharedDeviceId` and not to the selected box. */
  readonly isShared?: boolean;
  readonly isCirrovaExtension?: boolean;
  readonly sharedDeviceId?: string;
}

/** A file that has arrived. */
export interface UploadedFile extends UploadQueueItem {
  /** On the box. Nobody has told it of a file that the engine no longer held when the app came back to the front. */
  readonly id?: string;
  readonly message?: string;
}

export interface UploadEntry extends Omit<UploadQueueItem, 'path' | 'fileGroupName' | 'fileUri'> {
  readonly uri?: string;
  /** Exceeded: it failed for a reason of its own, so another attempt would not help. */
  readonly status: 'IN_PROGRESS' | 'PENDING' | 'ERRORED' | 'EXCEEDED';
  /** It counts as failed only because its box is away. The engine goes on by itself once the box is back. */
  readonly isWaiting?: boolean;
  /** Of the last error, as a number or the text of one. */
  readonly responseCode: number | string;
}

export interface UploadsState {
  readonly isAddButtonDisabled: boolean;
  readonly isUploadToAnotherDevice: boolean | null;
  /** The box that had no room for an upload last. */
  readonly fullDeviceId?: string | null;
  readonly uploadFiles: Map<string, UploadEntry>;
  /** What leads to uploads, such as an album of the phone's pictures that the box is still making. */
  readonly preparations: readonly number[];
}

export const uploads: UploadsState = {
  isAddButtonDisabled: false,
  isUploadToAnotherDevice: null,
  uploadFiles: Map<string, UploadEntry>(),
  preparations: [],
};

/** The way to the folder where uploads are to go. */
export const selectUploadFolderHistory: readonly string[] = [FS_ROOT];

export interface CirrovaExtensionState {
  readonly cancelled: boolean;
  readonly chosenDeviceId: string;
  readonly chosenFileSystem: string;
  readonly errored: boolean;
  /** By box. */
  readonly fileSystems: Readonly<Record<string, readonly FileSystemRecord[] | undefined>>;
  /** By box and folder. */
  readonly folders: Readonly<Record<string, Readonly<Record<string, readonly FileRecord[] | undefined>> | undefined>>;
  /** The way from the list of boxes to the folder on show. */
  readonly history: readonly string[];
}

export const cirrovaExtension: CirrovaExtensionState = {
  cancelled: false,
  chosenDeviceId: '',
  chosenFileSystem: '',
  errored: false,
  fileSystems: {},
  folders: {},
  history: [DEVICES_SCREEN],
};

/** The record of a finished run is kept with it. */
interface AutoBackupProgressState extends Omit<BackupProgress, 'isCompleted'> {
  readonly isStarted: boolean;
  readonly isCompleted: boolean | null;
  readonly isAccessDeniedError: boolean | null;
  /** The person has seen that some items failed. */
  readonly isErrorStateWasShown: boolean;
  readonly breadcrumbsAutoBackupCardIsEnabled: boolean;
  readonly breadcrumbsAutoBackupCardLastShown: number | null;
  readonly breadcrumbsDrawerIsEnabled: boolean;
}

export const autoBackupProgress: AutoBackupProgressState = {
  isStarted: false,
  isCompleted: null,
  isAccessDeniedError: null,
  isErrorStateWasShown: false,
  breadcrumbsAutoBackupCardIsEnabled: false,
  breadcrumbsAutoBackupCardLastShown: null,
  breadcrumbsDrawerIsEnabled: false,
};

export const autoBackupTips = { autoBackupTipsVisibility: false };

/** The backup folder of this phone, and others that hold the same. */
export interface DuplicateFolders {
  readonly originalABFolder: FileRecord;
  readonly otherABFolders: readonly FileRecord[];
}

/** The hints that there are duplicates: null until some were found, false once they were hidden. */
interface DdState {
  readonly folders: DuplicateFolders | null;
  readonly brdcrmb: boolean | null;
  readonly dCard: boolean | null;
  readonly pCard: boolean | null;
}

export const dd: DdState = { folders: null, brdcrmb: null, dCard: null, pCard: null };
