import { names } from '../names';

export const UPLOAD_STATES = names('PENDING', 'IN_PROGRESS', 'SUCCEEDED', 'ERRORED', 'CANCELLED', 'EXCEEDED');

/** What the phone's transfer manager reports. */
export const UPLOAD_EVENT_TYPES = {
  PENDING: 'PENDING',
  PROGRESS: 'PROGRESS',
  COMPLETE: 'COMPLETE',
  ERROR: 'ERROR',
  ERROR_403: 'ERROR_403',
  ERROR_404: 'ERROR_404',
  ERROR_507: 'ERROR_507',
  ERROR_ICLOUD: 'ERROR_ICLOUD',
  DESTINATION_UPLOAD_FOLDER_NOT_FOUND: 'DESTINATION_UPLOAD_FOLDER_NOT_FOUND',
  AUTO_BACKUP_COMPLETE_ANDROID: 'AutoBackupComplete',
  AUTO_BACKUP_COMPLETE_IOS: 'BackupCompleted',
} as const;

/** What the card of the camera backup says. */
export const CARD = names(
  'CELL_CONNECTION_WARNING',
  'CONNECTING_TO_DEVICE',
  'DEVICE_IS_OFFLINE',
  'LOW_POWER',
  'DEVICE_FULL',
  'PREPARING_BACKUP',
  'BACKUP_COMPLETE',
  'BACKUP_COMPLETE_WITH_ERRORS',
  'BACKING_UP',
);

/** The id of the thumbnail that is reported while the backup is still being prepared. */
export const SYNCING_THUMBNAIL_ID = 'ABThumbnailKey';

/** The key of an Android phone's own storage among the backup's folders. Any other is a removable one. */
export const INTERNAL_STORAGE = 'storage1';

// Where the phone keeps what waits for its upload.
export const EXTERNAL_CAMERA_DIRECTORY_PATH = '/camera';
export const EXTERNAL_UPLOADS_DIRECTORY_PATH = '/HVUploads';
