import type { Transfers } from './types';

const nothing = () => {};

/** The app cannot upload yet. Settings are taken without effect, and files are refused, so that none is thought safe. */
export const transfers: Transfers = {
  login: nothing,
  logout: nothing,
  setNotificationOptions: nothing,

  setUploadFiles: () => Promise.reject(new Error('The app cannot upload files yet')),
  getPendingFiles: async () => ({}),
  cancelUpload: nothing,
  cancelAllUploads: nothing,
  setManualUploadDeviceId: nothing,

  toggleCameraRollBackup: nothing,
  setAutoBackupDeviceId: nothing,
  setAutoBackupFolders: nothing,
  restartCameraRollBackup: nothing,
  toggleBackupPaused: nothing,
  toggleUseCellularDataForBackup: nothing,
  getAutoBackupFolders: async () => [],
  getBackupProgress: async () => undefined,
  enableAutoBackupProgress: nothing,

  toggleSumoLogEnabled: nothing,
  onAppRefresh: nothing,
  shouldUpdateDeviceInfo: nothing,
  getAnalyticsInfo: async () => ({}),
  getFileByHash: () => Promise.reject(new Error('The phone has no such file')),
  scheduleLocalNotification: nothing,

  on: () => nothing,
};
