/*
 * Reads values out of two branches of the store: `ui`, for what is open, selected or under way on
 * the screens, and `spinner`, for what is loading. Each selector is a chain of keys handed to
 * `path` and computes nothing itself. The keys have to match the shape of the state, and several
 * differ from the name of their selector, so a search for one does not find the other.
 */
import { path } from '../path';

export const getDeleteModalVisible = path('ui', 'deleteModalVisible');
/**
 * The key has `file` in the singular, unlike the selector's name.
 */
export const getFilesActionsVisible = path('ui', 'fileActionsVisible');
export const getImagePickerActionSheetVisible = path('ui', 'imagePickerActionSheetVisible');
export const getImagePickerVisible = path('ui', 'imagePickerVisible');
export const getSelectModeVisible = path('ui', 'selectModeVisible');
/** The short messages over the scenes; those that the phone received are `getNotifications`. */
export const getUINotifications = path('ui', 'notifications');
export const getIsShareActionSheetVisible = path('ui', 'shareActionSheetVisible');
export const getFileExplorerOverflowItemData = path('ui', 'fileExplorerOverflowItemData');
export const getPrepareToExport = path('ui', 'prepareToExport', 'inProgress');
export const getPrepareTimeOut = path('ui', 'prepareToExport', 'timeOut');
export const getOpenInCurrentSceneFileSlider = path('ui', 'openInCurrentSceneFileSlider');
/**
 * The whole record with both toasts. The two selectors below take one field each out of it.
 */
export const getPullToRefreshToastVisibilityObj = path('ui', 'pullToRefreshToastVisibility');
export const getPullToRefreshToastVisibilityFiles = path('ui', 'pullToRefreshToastVisibility', 'fileExplorerToast');
export const getPullToRefreshToastVisibilityMedia = path('ui', 'pullToRefreshToastVisibility', 'mediaToast');
export const getUsbCopySelectAll = path('ui', 'usbCopySelectAll');
export const getCirrovaExtensionWasOpen = path('ui', 'cirrovaExtensionWasOpen');
export const getDeviceSwitchedStatus = path('ui', 'deviceSwitched');
export const getCreateFolderSelected = path('ui', 'createFolder', 'createFolderSelected');
export const getCreateSharedFolderSelected = path('ui', 'createFolder', 'createSharedFolderSelected');
export const getCreateFolderStartRequest = path('ui', 'createFolder', 'startCreateFolderRequest');
export const getCreateSharedFolderStartRequest = path('ui', 'createFolder', 'startCreateSharedFolderRequest');

/** The spinner of the settings page, of no other. */
export const getIsSpinnerVisible = path('spinner', 'settings');
export const getIsDeviceStorageSpinnerVisible = path('spinner', 'deviceStorage');
/**
 * This key and the next contain the word spinner themselves, unlike their neighbours in the
 * branch.
 */
export const getIsDeviceUpdateDataSpinnerVisible = path('spinner', 'isDeviceSpinner');
export const getIsUSBspinnerVisible = path('spinner', 'isUSBspinner');
export const getIsUserStorageSpinnerVisible = path('spinner', 'userStorage');
export const getIsSecondaryUserStorageSpinnerVisible = path('spinner', 'secondaryUserStorage');
export const getActivityRefreshing = path('spinner', 'activity');
