import { createSelector } from 'reselect';
import type { RootState } from '../../state';
import type { UploadEntry } from '../../state/content/uploads';
import { getDevices } from '../box/devices';
import { path } from '../path';

export const getUploads = path('uploads', 'uploadFiles');
const getPreparations = path('uploads', 'preparations');
export const getIsAddButtonDisabled = path('uploads', 'isAddButtonDisabled');
export const getIsUploadToAnotherDevice = path('uploads', 'isUploadToAnotherDevice');
/** The name of the full box, if it is one of the person's own. */
export const getFullDeviceName = (state: RootState) =>
  getDevices(state).find(({ deviceId }) => deviceId === state.uploads.fullDeviceId)?.name;
export const getSelectUploadFolderHistory = path('selectUploadFolderHistory');

/** An upload is prepared, waits, runs, or has failed and can be tried again. A switch to another box would lose it. */
export const getIsManualUploadGoingOn = createSelector(
  [getUploads, getPreparations],
  (uploads, preparations) => preparations.length > 0 || uploads.some(({ status }) => status !== 'EXCEEDED'),
);

/** Pictures of the phone are on their way into this album, which is not empty then although it holds none. */
export const getIsAwaitingUploads = (state: RootState, albumId?: string) =>
  !!albumId && getUploads(state).some(({ fileGroupId }) => fileGroupId === albumId);

/** It goes on by itself. What has failed may never come. */
export const isUploadUnderWay = ({ status, isWaiting }: UploadEntry) =>
  !!isWaiting || status === 'IN_PROGRESS' || status === 'PENDING';

/** What is on its way to posts, uploads that are being prepared included. */
export const getPostUploadsCount = createSelector(
  [getUploads, getPreparations],
  (uploads, preparations) =>
    preparations.length + uploads.count((upload) => !!upload.isPost && isUploadUnderWay(upload)),
);

// The share extension.
export const getSXEHistory = path('cirrovaExtension', 'history');
export const getSXEChosenDeviceId = path('cirrovaExtension', 'chosenDeviceId');
export const getSXEFileSystems = path('cirrovaExtension', 'fileSystems');
export const getSXEFolders = path('cirrovaExtension', 'folders');
export const getSXEErrored = path('cirrovaExtension', 'errored');
export const getSXECancelled = path('cirrovaExtension', 'cancelled');

// The camera backup.
export const getIsStarted = path('autoBackupProgress', 'isStarted');
export const getIsCompleted = path('autoBackupProgress', 'isCompleted');
export const getIsDeviceFull = path('autoBackupProgress', 'isDeviceFull');
export const getIsBackupAccessDeniedError = path('autoBackupProgress', 'isAccessDeniedError');
export const getIsErrorStateWasShown = path('autoBackupProgress', 'isErrorStateWasShown');
export const getBreadcrumbsAutoBackupCardIsEnabled = path('autoBackupProgress', 'breadcrumbsAutoBackupCardIsEnabled');
export const getBreadcrumbsAutoBackupCardLastShown = path('autoBackupProgress', 'breadcrumbsAutoBackupCardLastShown');
export const getBreadcrumbsDrawerIsEnabled = path('autoBackupProgress', 'breadcrumbsDrawerIsEnabled');
export const getAutoBackupTipsVisibility = path('autoBackupTips', 'autoBackupTipsVisibility');

// The hints that there are duplicates of the backup.
export const getDdFolders = path('dd', 'folders');
export const getDdBrdcrmb = path('dd', 'brdcrmb');
export const getDdCard = path('dd', 'dCard');
export const getDdPopup = path('dd', 'pCard');
