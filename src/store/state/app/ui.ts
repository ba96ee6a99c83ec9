/*
 * Describes the transient state of the interface and its starting values: menus, pickers, dialogs
 * and toasts in one object, loading flags in another. At the start nothing is open and nothing
 * loads. The fields are readonly, so a change builds a new object instead of editing these shared
 * defaults.
 */
import { List } from 'immutable';
import { type SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB, SWITCH_DEVICE } from '@/config/constants';
import type { FileRecord } from '../content/records';

/** A short message over every scene. */
export interface ToastNotification {
  readonly key: number;
  readonly message: string;
}

export type ShareTab = typeof SHARED_BY_ME_TAB | typeof SHARED_WITH_ME_TAB;

/** The lists that show how to refresh them. */
export type RefreshToast = 'fileExplorerToast' | 'mediaToast' | 'shareTabToast';

/**
 * Taken from the values of SWITCH_DEVICE, so a phase added there is accepted here too.
 */
export type DeviceSwitchPhase = (typeof SWITCH_DEVICE)[keyof typeof SWITCH_DEVICE];

export interface UIState {
  readonly activeShareTab: ShareTab;
  readonly cirrovaExtensionWasOpen: boolean;
  /**
   * Plain and shared folders each have their own pair of flags, one for the choice and one for the
   * request.
   */
  readonly createFolder: {
    readonly createFolderSelected: boolean;
    readonly createSharedFolderSelected: boolean;
    readonly startCreateFolderRequest: boolean;
    readonly startCreateSharedFolderRequest: boolean;
  };
  readonly deleteModalVisible: boolean;
  readonly deviceSwitched: DeviceSwitchPhase;
  readonly fileActionsVisible: boolean;
  /** The item whose menu was opened last. */
  readonly fileExplorerOverflowItemData: Partial<FileRecord>;
  readonly imagePickerActionSheetVisible: boolean;
  readonly imagePickerVisible: boolean;
  /** Oldest first; the first one shows. */
  readonly notifications: List<ToastNotification>;
  /** The file on its way to another app was opened in the viewer. */
  readonly openInCurrentSceneFileSlider: boolean;
  /**
   * Starts as an empty object, so a flag that was never set reads as undefined, not false.
   */
  readonly prepareToExport: { readonly inProgress?: boolean; readonly timeOut?: boolean };
  /**
   * An entry may be missing: at the start shareTabToast has none and reads as undefined, while the
   * other two are false.
   */
  readonly pullToRefreshToastVisibility: Readonly<Partial<Record<RefreshToast, boolean>>>;
  readonly selectModeVisible: boolean;
  readonly shareActionSheetVisible: boolean;
  readonly usbCopySelectAll: boolean;
}

/**
 * The list of notifications is immutable: push returns a new list, which has to be stored for the
 * toast to appear.
 */
export const ui: UIState = {
  activeShareTab: SHARED_WITH_ME_TAB,
  cirrovaExtensionWasOpen: false,
  createFolder: {
    createFolderSelected: false,
    createSharedFolderSelected: false,
    startCreateFolderRequest: false,
    startCreateSharedFolderRequest: false,
  },
  deleteModalVisible: false,
  deviceSwitched: SWITCH_DEVICE.DONE,
  fileActionsVisible: false,
  fileExplorerOverflowItemData: {},
  imagePickerActionSheetVisible: false,
  imagePickerVisible: false,
  notifications: List<ToastNotification>(),
  openInCurrentSceneFileSlider: false,
  prepareToExport: {},
  pullToRefreshToastVisibility: { fileExplorerToast: false, mediaToast: false },
  selectModeVisible: false,
  shareActionSheetVisible: false,
  usbCopySelectAll: false,
};

/**
 * One flag for each kind of wait, so that several can run at once and end independently.
 */
export interface SpinnerState {
  readonly activity: boolean;
  readonly deviceStorage: boolean;
  readonly isDeviceSpinner: boolean;
  readonly isUSBspinner: boolean;
  readonly secondaryUserStorage: boolean;
  readonly settings: boolean;
  readonly userStorage: boolean;
}

export const spinner: SpinnerState = {
  activity: false,
  deviceStorage: false,
  isDeviceSpinner: false,
  isUSBspinner: false,
  secondaryUserStorage: false,
  settings: false,
  userStorage: false,
};
