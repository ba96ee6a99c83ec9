/*
 * Builds the store actions that bring files from the phone to a box: picking or taking photos,
 * choosing a destination, queueing and cancelling uploads, automatic backup and the hints around
 * it. A choice of items is described by `Upload`, whose optional fields select the box, folder,
 * album or post. The actions for starting the picker or the camera also record the scene at the
 * time of the call, so they must be created before the scene changes. Optimistic updates have
 * types of their own, apart from the uploads they anticipate.
 */
import type { AppState } from '@/platform/app-state';
import type { BackupProgress } from '@/platform/transfers/types';
import { getCurrentScene, getCurrentSceneWithDrawerOpened } from '../../scenes';
import type { BackupFolder } from '../../state/app/settings';
import type { OptimisticPostRecord } from '../../state/content/family';
import type { FileRecord } from '../../state/content/records';
import type { DuplicateFolders, LibraryItem, UploadQueueItem } from '../../state/content/uploads';
import {
  AUTO_BACKUP_NOTIFICATION,
  AUTO_BACKUP_TIPS,
  BACKUP,
  CIRROVA_EXTENSION,
  DD,
  IMAGE_PICKER,
  IMPORT,
  SELECT_UPLOAD_FOLDER,
  UPLOADS,
} from '../../types/content/uploads';
import { action } from '../action';

export const uploads = {
  // The payload is true or absent, never false, so a handler may test it for truth. The start of
  // cancelling and the cancelled state are separate types, this one and that of
  // `onCancelUploadsStarted`.
  onCancelUploads: (payload?: true) => action(UPLOADS.START_ALL_CANCEL, payload),
  onCancelUploadsStarted: () => action(UPLOADS.ALL_CANCELLED),
  // The list is optional, and a missing one reaches the handler as undefined, which is not the
  // same as an empty list.
  onCancelUploadsFromExtension: (fileIds?: readonly string[]) => action(UPLOADS.CANCELLED_FROM_EXTENSION, fileIds),
  /** That box is full: for the app's own uploads, or for those of shares. Without a box, they are no longer wanted. */
  onUploadsEnded: (fileIds: readonly string[], deviceId?: string | null, isOfShare = false) =>
    action(UPLOADS.ENDED, fileIds, { deviceId, isOfShare }),
  onRetryUploads: () => action(UPLOADS.RESTARTED_ALL_ERRORED),
  onRetryUploadsPushed: () => action(UPLOADS.RESTARTED_ALL_ERRORED_UPLOADS_PUSHED),
  onCheckForegroundStatus: (appState: AppState) => action(UPLOADS.CHECK_APP_FOREGROUND_STATUS, { appState }),
  // Restored items have the same shape but a type of their own in the next creator, so a handler
  // can tell a fresh queue from one that is brought back.
  onUploadMultiplyFilesStarted: (items: readonly UploadQueueItem[]) => action(UPLOADS.MULTIPLY_FILES_STARTED, items),
  onUploadRestoredMultiplyFilesStarted: (items: readonly UploadQueueItem[]) =>
    action(UPLOADS.MULTIPLY_FILES_RESTORE_STARTED, items),
  /** Files are on their way to the queue, or have arrived there. Each preparation has a number of its own. */
  onPreparing: (id: number, isUnderWay: boolean) => action(UPLOADS.PREPARING, { id, isUnderWay }),
  onCloudConnectedFalse: () => action(UPLOADS.SET_ALL_ERRORED),
  // Either id may be missing, since the destination can be a folder or an album. The payload still
  // has both keys.
  onDestinationFolderNotFound: ({ folderId, fileGroupId }: { folderId?: string; fileGroupId?: string }) =>
    action(UPLOADS.DESTINATION_FOLDER_NOT_FOUND, { folderId, fileGroupId }),
};

/** Without a folder nothing is uploaded. The files can join an album or a post, and go to a box that is not the selected one. */
interface Upload {
  /**
   * Optional because the choice of files and the choice of a folder can be separate; a handler has
   * to check it before using it.
   */
  readonly selectedFolder?: string;
  /**
   * The only required field. The type allows an empty list, so a handler cannot count on a first
   * item.
   */
  readonly items: readonly LibraryItem[];
  readonly isCamera?: boolean;
  /**
   * Left out for the selected box; set when the files go to another one.
   */
  readonly deviceId?: string;
  readonly isShared?: boolean;
  /**
   * Album or post is told apart by `isPost`, as this id alone does not say which of the two it
   * names.
   */
  readonly fileGroupId?: string;
  readonly isPost?: boolean;
  readonly fileGroupName?: string;
  /** Another app has shared them. */
  readonly isCirrovaExtension?: boolean;
  /** Of what is asked for again after a start, so that the engine knows it. */
  readonly chosenAt?: number;
}

export const imagePicker = {
  // Takes a single item under `item`, whereas a choice from the library has a list under `items`.
  // The folder is required here.
  onCameraItemSelected: (selectedFolder: string, item: LibraryItem) =>
    action(IMAGE_PICKER.CAMERA_ITEM_SELECTED, { selectedFolder, item }),
  onCancelled: () => action(IMAGE_PICKER.CANCELLED),
  onClearPaths: () => action(IMAGE_PICKER.CLEAR_EDITED_IMAGE_PATHS),
  onClearPathsOnError: () => action(IMAGE_PICKER.CLEAR_FILES_WHEN_ERROR),
  // The path and the item it belongs to travel together, so a handler need not look up which one
  // was edited.
  onEditCompleted: (path: string, item: unknown) => action(IMAGE_PICKER.EDIT_COMPLETED, { path, item }),
  onFileDownloadTask: (task: unknown) => action(IMAGE_PICKER.FILE_DOWNLOAD_TASK, task),
  /** With `isAnywhere` the items are to be on the box, wherever that is. */
  onLibraryItemsSelected: (upload: Upload, meta?: { readonly isAnywhere: boolean }) =>
    action(IMAGE_PICKER.LIBRARY_ITEMS_SELECTED, upload, meta),
  onOpenedActionSheet: () => action(IMAGE_PICKER.OPENED_ACTION_SHEET),
  onSetOriginalImagePath: (path: string) => action(IMAGE_PICKER.ORIGINAL_IMAGE_PATH, path),
  /** The scene from which they are picked decides where they go. */
  onStartedPickingImages: () =>
    action(IMAGE_PICKER.STARTED_PICKING_IMAGES, getCurrentSceneWithDrawerOpened(false, true)),
  // The scene is the third argument and so the meta, because folder and item already fill the
  // payload. In `onStartedPickingImages` the scene is the payload itself. Both are read when the
  // creator runs, not when a handler does.
  onStartedTakingPhoto: (selectedFolder?: string, item?: unknown) =>
    action(IMAGE_PICKER.STARTED_TAKING_PHOTO, { selectedFolder, item }, getCurrentScene(true)),
  onAddButtonDisabled: (inProgress: boolean) => action(IMAGE_PICKER.ADD_BUTTON_DISABLED, { inProgress }),
  onEditPressSendLocalyticsEvent: (payload?: unknown) => action(IMAGE_PICKER.USER_PRESSED_EDIT, payload),
};

/** What the photos are for. */
interface ImportPurpose {
  /**
   * The flags are independent as far as the type goes: none or several may be set, so a handler's
   * order of checks decides when more than one is true.
   */
  readonly isImportAndCreateAlbum?: boolean;
  readonly isImportAndCreatePost?: boolean;
  readonly isImportAndAddPhotoToAlbum?: boolean;
}

interface ImportToAlbum {
  readonly items: readonly LibraryItem[];
  /**
   * Tells the picker as the origin of the items from the box, which `fromHVDevice` marks; neither
   * needs to be set.
   */
  readonly fromImagePicker?: boolean;
  readonly fromHVDevice?: boolean;
}

/** Photos of the phone, or of the box. */
interface ImportItems {
  /**
   * The list may mix plain strings, items of the phone and records of the box. A consumer has to
   * tell them apart per entry; `isFromCameraRoll` is optional and does not narrow the type.
   */
  readonly items?: readonly (string | LibraryItem | FileRecord)[];
  readonly isFromCameraRoll?: boolean;
}

export const importItems = {
  // Both the items and the album are required here. The variant for shared albums takes its fields
  // from `Upload`, where the album id is optional.
  onAlbumOptimisticUpdate: (items: readonly LibraryItem[], fileGroupId: string) =>
    action(IMPORT.ALBUM_OPTIMISTIC_UPDATE, { items, fileGroupId }),
  onImportAndAddToAlbum: ({ items, fromImagePicker, fromHVDevice }: ImportToAlbum) =>
    action(IMPORT.IMPORT_AND_ADD_TO_ALBUM, { items, fromImagePicker, fromHVDevice }),
  onImportAndCreatePost: ({ items }: { items: readonly LibraryItem[] }) =>
    action(IMPORT.IMPORT_AND_CREATE_POST, { items }),
  onPostOptimisticCreate: (post: OptimisticPostRecord) => action(IMPORT.POST_OPTIMISTIC_CREATE, post),
  // The default lets the sheet be shown without a purpose: the payload then has the three flags,
  // with undefined in them. Fields are copied by name, so other properties of the argument are
  // left out.
  onShowChooseImportSource: ({
    isImportAndCreateAlbum,
    isImportAndCreatePost,
    isImportAndAddPhotoToAlbum,
  }: ImportPurpose = {}) =>
    action(IMPORT.CHOOSE_SOURCE_OVERFLOW_SHEET_SHOW, {
      isImportAndCreateAlbum,
      isImportAndCreatePost,
      isImportAndAddPhotoToAlbum,
    }),
  // Without an argument the items are undefined rather than an empty list, so a handler must not
  // read their length unchecked.
  onShowImportToSource: ({ items, isFromCameraRoll }: ImportItems = {}) =>
    action(IMPORT.CHOOSE_IMPORT_TO_OVERFLOW_SHEET_SHOW, { items, isFromCameraRoll }),
  onSharedAlbumOptimisticUpdate: ({
    items,
    fileGroupId,
    deviceId,
  }: Pick<Upload, 'items' | 'fileGroupId' | 'deviceId'>) =>
    action(IMPORT.SHARED_ALBUM_OPTIMISTIC_UPDATE, { items, fileGroupId, deviceId }),
};

export const selectUploadFolder = {
  onBackFromFolder: () => action(SELECT_UPLOAD_FOLDER.BACK_FROM_FOLDER),
  onClearUploadFolderHistory: () => action(SELECT_UPLOAD_FOLDER.CLEAR_HISTORY),
  // The key is `rootID` here and `rootId` in `onFileSystemChosen`. The two payloads are not
  // interchangeable, although the steps are alike.
  onFileSystemSelected: ({ rootID }: { rootID: string }) =>
    action(SELECT_UPLOAD_FOLDER.FILE_SYSTEM_SELECTED, { rootID }),
  onFolderSelected: ({ folderId }: { folderId: string }) => action(SELECT_UPLOAD_FOLDER.FOLDER_SELECTED, { folderId }),
};

/** Where files go that other apps hand over. */
export const cirrovaExtension = {
  onBack: () => action(CIRROVA_EXTENSION.BACK),
  // The address is optional, so a box can be chosen before its address is known; the key is then
  // present with undefined.
  onDeviceChosen: ({ deviceId, deviceProxyURL }: { deviceId: string; deviceProxyURL?: string }) =>
    action(CIRROVA_EXTENSION.DEVICE_CHOSEN, { deviceId, deviceProxyURL }),
  onFileSystemChosen: ({ rootId }: { rootId: string }) => action(CIRROVA_EXTENSION.FILE_SYSTEM_CHOSEN, { rootId }),
  onFolderChosen: ({ folderId }: { folderId: string }) => action(CIRROVA_EXTENSION.FOLDER_CHOSEN, { folderId }),
  // The three resets are separate, for the box, the file system and the folder. None names what
  // was chosen, and nothing here chains them, so clearing a later step along with an earlier one
  // is up to the handler.
  onResetDeviceSelection: () => action(CIRROVA_EXTENSION.RESET_DEVICE_SELECTION),
  onResetFileSystemSelection: () => action(CIRROVA_EXTENSION.RESET_FILE_SYSTEM_SELECTION),
  onResetFolderSelection: () => action(CIRROVA_EXTENSION.RESET_FOLDER_SELECTION),
};

/** What is asked for ends in "Set", what the phone has stored in "Received". */
export const backupActions = {
  // This and `onAutoBackupStatusReceived` have the same payload: `true` in either case. Just the
  // type tells a request from a report, so dispatching the wrong one would mix up what is wanted
  // with what is in force.
  onAutoBackupSet: (isOn: boolean) => action(BACKUP.AUTO_BACKUP_SET, isOn),
  onAutoBackupStatusReceived: (isOn: boolean) => action(BACKUP.AUTO_BACKUP_STATUS_RECEIVED, isOn),
  onChoiceNotStored: () => action(BACKUP.CHOICE_NOT_STORED),
  onClearBackupToDevice: () => action(BACKUP.AUTO_BACKUP_TO_CLEAR),
  onErrorStateWasShown: (wasShown: boolean) => action(BACKUP.SOME_ITEMS_FAILED_STATE_WAS_SHOWN, wasShown),
  // Three strings in a row: the compiler cannot notice when title and path are swapped. They are
  // named in the payload, so the order matters at the call alone.
  onSetAutoBackupFolder: (storage: string, title: string, path: string) =>
    action(BACKUP.AUTO_BACKUP_SET_FOLDER, { storage, title, path }),
  /** By the storage of the phone that holds them. */
  onSetAutoBackupFolders: (data: Readonly<Record<string, readonly BackupFolder[]>>) =>
    action(BACKUP.AUTO_BACKUP_SET_FOLDERS, { data }),
  onSetBackupFolderAccessDenied: () => action(BACKUP.SET_BACKUP_FOLDER_ACCESS_DENIED),
  onSetBackupFolderAccessEnabled: () => action(BACKUP.SET_BACKUP_FOLDER_ACCESS_ENABLED),
  // The root is optional: a box may be set as the target without one, and the handler then
  // receives undefined for it.
  onSetBackupToDevice: ({ deviceId, rootId }: { deviceId: string; rootId?: string }) =>
    action(BACKUP.AUTO_BACKUP_TO, { deviceId, rootId }),
  // Mobile data and location follow the same pair of request and report as the backup switch
  // itself.
  onUseCellDataForBackupSet: (isOn: boolean) => action(BACKUP.CELL_DATA_FOR_BACKUP_SET, isOn),
  onUseCellDataForBackupStatusReceived: (isOn: boolean) => action(BACKUP.CELL_DATA_FOR_BACKUP_STATUS_RECEIVED, isOn),
  onUseLocationServicesForBackupSet: (isOn: boolean) => action(BACKUP.LOCATION_SERVICES_FOR_BACKUP_SET, isOn),
  onUseLocationServicesForBackupStatusReceived: (isOn: boolean) =>
    action(BACKUP.LOCATION_SERVICES_FOR_BACKUP_STATUS_RECEIVED, isOn),
  // Has no fixed new state: the payload is of unknown type and must be checked before use. To
  // demand on or off, `onAutoBackupSet` takes a boolean.
  onAutoBackupToggle: (payload?: unknown) => action(BACKUP.AUTO_BACKUP_TOGGLE, payload),
  /** The dot of the drawer's button, or that and the dot of the card. */
  onAutoBackupToggleBreadcrumbs: (breadcrumb: 'drawer' | 'all', status: boolean) =>
    action(BACKUP.TOGGLE_BREADCRUMBS, { breadcrumb, status }),
  onAutoBackupCardHide: () => action(BACKUP.AUTO_BACKUP_CARD_HIDE),
};

export const autoBackupNotification = {
  // Tells whether the finished run had items, so an empty run can be handled differently from one
  // that had something to do.
  onAutoBackupCompleteReceived: (hadItems: boolean) =>
    action(AUTO_BACKUP_NOTIFICATION.AUTOBACKUP_COMPLETE_RECEIVED, hadItems),
  // Progress may be missing, so a handler must accept undefined as well as a measured state.
  onAutoBackupProgress: (progress?: BackupProgress) => action(AUTO_BACKUP_NOTIFICATION.PROGRESS, progress),
};

export const autoBackupTips = {
  onAutoBackupTipsShow: () => action(AUTO_BACKUP_TIPS.SHOW),
  onAutoBackupTipsHide: () => action(AUTO_BACKUP_TIPS.HIDE),
};

/** Folders with the same pictures: the dot, the pop-up ("toast") and the card that tell of them. */
export const dd = {
  // The result is the payload as found. The show and hide creators below are separate, so this one
  // does not by itself say that a hint should appear.
  onDDFoldersRetrieved: (found: DuplicateFolders) => action(DD.FOLDERS_RETRIEVED, found),
  // The payloads of the hints are of unknown type and are just passed on; a handler must not
  // assume a shape.
  onDDBrdcrmbShow: (payload?: unknown) => action(DD.BRDCRMB_SHOW, payload),
  onDDBrdcrmbHide: (payload?: unknown) => action(DD.BRDCRMB_HIDE, payload),
  onDDToastShow: (payload?: unknown) => action(DD.TST_SHOW, payload),
  onDDToastHide: (payload?: unknown) => action(DD.TST_HIDE, payload),
  onHideDrawerDDCard: (payload?: unknown) => action(DD.DD_CARD_HIDE, payload),
  onRestartDdInit: () => action(DD.RESTART_DD_INIT),
};
