import type { FileGroupRecord, FileRecord, PermissionRecord } from './records';

/** One entry of a box's change feed. An id without its record tells that the thing is gone. */
export interface ChangeRecord {
  readonly fileID?: string;
  readonly file?: FileRecord;
  readonly filePermID?: string;
  readonly filePerm?: PermissionRecord;
  readonly fileGroupID?: string;
  readonly fileGroup?: FileGroupRecord;
  readonly fileGroupPermID?: string;
  readonly fileGroupPerm?: PermissionRecord;
}

interface ChangesState {
  /** Where the next reading of the feed begins. */
  readonly pageToken?: string;
  readonly lastUpdate?: number;
}

export const changes: ChangesState = {};

export interface ChangesRequestsState {
  /** Lists that are being loaded. */
  readonly activeRequests: number;
  /** 1 once files were uploaded, 2 once the folder has been listed again, 0 once the timeline has. */
  readonly fileUploadedState: 0 | 1 | 2;
  readonly isDeltaApiLocked: boolean;
}

export const changesRequests: ChangesRequestsState = {
  activeRequests: 0,
  fileUploadedState: 0,
  isDeltaApiLocked: false,
};
