import { SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB } from '@/config/constants';
import { when } from '@/store/match';
import { on, record, reducer } from '@/store/reducer';
import { ended, started } from '@/store/requests/outcomes';
import { ui as initial, type UIState } from '@/store/state/app/ui';
import { UI } from '@/store/types/app/ui';
import { USB } from '@/store/types/box/usb';
import { FILES } from '@/store/types/content/files';
import { SHARE_TAB, SWM } from '@/store/types/content/shareTab';
import { IMAGE_PICKER } from '@/store/types/content/uploads';
import { notifications } from './toasts';

/** A flag that some actions raise and others lower. */
const flag = (raising: readonly string[], lowering: readonly string[]) =>
  reducer(
    false,
    on(raising, () => true),
    on(lowering, () => false),
  );

/** A rule's handler that sets some fields and keeps the others. */
export const setting =
  <const Change extends object>(change: Change) =>
  <State>(state: State): State => ({ ...state, ...change });

const createFolder = reducer<UIState['createFolder']>(
  initial.createFolder,
  on(started({ activity: FILES.FOLDER_CREATED }), setting({ startCreateFolderRequest: true })),
  on(
    ended({ activity: FILES.FOLDER_CREATED }),
    setting({ createFolderSelected: false, startCreateFolderRequest: false }),
  ),
  on(UI.CREATE_FOLDER_SELECTED, setting({ createFolderSelected: true })),
  on(UI.CREATE_FOLDER_CANCELLED, setting({ createFolderSelected: false })),
  on(started({ activity: SWM.CREATE_FOLDER }), setting({ startCreateSharedFolderRequest: true })),
  on(
    ended({ activity: SWM.CREATE_FOLDER }),
    setting({ createSharedFolderSelected: false, startCreateSharedFolderRequest: false }),
  ),
  on(UI.CREATE_SHARED_FOLDER_SELECTED, setting({ createSharedFolderSelected: true })),
  on(UI.CREATE_SHARED_FOLDER_CANCELLED, setting({ createSharedFolderSelected: false })),
);

const prepareToExport = reducer<UIState['prepareToExport']>(
  initial.prepareToExport,
  on(UI.GET_OPEN_LINK, setting({ inProgress: true })),
  on(UI.GET_OPEN_LINK_TIMEOUT, (state) => (state.inProgress ? { ...state, timeOut: true } : state)),
  on([UI.GET_OPEN_LINK_DONE, UI.CANCEL_EXPORT_FILE, UI.FULL_MOBILE_STORAGE], () => initial.prepareToExport),
);

const pullToRefreshToastVisibility = reducer<UIState['pullToRefreshToastVisibility']>(
  initial.pullToRefreshToastVisibility,
  on(UI.PULL_TO_REFRESH_TOAST_VISIBILITY, (state, { payload }) => ({
    ...state,
    [payload.toastLocation]: payload.status,
  })),
  on(UI.PULL_TO_REFRESH_TOAST_CLOSE, (state, { payload }) => ({ ...state, [payload.toastLocation]: false })),
);

const selectModeVisible = reducer<boolean>(
  false,
  on(UI.SELECT_BUTTON, (isOn) => !isOn),
  on(
    [
      FILES.MOVE_MULTIPLY_FILES_SELECTED,
      FILES.RENAME_SELECTED_FILE_SELECTED,
      UI.GET_LINK_PRESSED,
      UI.DELETE_SHARE_LINK,
      UI.GET_OPEN_LINK,
    ],
    () => false,
  ),
  // What somebody else deletes ends nobody's selection.
  on(
    when(FILES.DELETE_MULTIPLE_SELECTED, ({ payload }) => !payload.isDeltaApi),
    () => false,
  ),
);

const { CAMERA_ITEM_SELECTED, CANCELLED, LIBRARY_ITEMS_SELECTED, OPENED_ACTION_SHEET, STARTED_PICKING_IMAGES } =
  IMAGE_PICKER;

/** What several screens share for a moment. None of it outlives a restart, a sign-out or a switch of box. */
export const ui = record<UIState>({
  activeShareTab: reducer(
    initial.activeShareTab,
    on(SHARE_TAB.SET_SBM_VISIBLE, () => SHARED_BY_ME_TAB),
    on(SHARE_TAB.SET_SWM_VISIBLE, () => SHARED_WITH_ME_TAB),
  ),
  cirrovaExtensionWasOpen: reducer(
    false,
    on(UI.CIRROVA_EXTENSION_WAS_OPENED, (_, { payload }) => !!payload),
  ),
  createFolder,
  deleteModalVisible: reducer(
    false,
    on(UI.DELETE_MODAL_VISIBLE, (_, { payload }) => payload),
  ),
  deviceSwitched: reducer(
    initial.deviceSwitched,
    on(UI.DEVICE_SWITCHED, (_, { payload }) => payload),
  ),
  // No action raises it, so none has to lower it.
  fileActionsVisible: reducer(false),
  fileExplorerOverflowItemData: reducer(
    initial.fileExplorerOverflowItemData,
    on(UI.OVERFLOW_PRESSED, (_, { payload }) => payload.item),
  ),
  imagePickerActionSheetVisible: flag(
    [OPENED_ACTION_SHEET],
    [STARTED_PICKING_IMAGES, CANCELLED, LIBRARY_ITEMS_SELECTED, CAMERA_ITEM_SELECTED],
  ),
  imagePickerVisible: flag([STARTED_PICKING_IMAGES], [CANCELLED, LIBRARY_ITEMS_SELECTED]),
  notifications,
  openInCurrentSceneFileSlider: reducer(
    false,
    on(UI.GET_OPEN_LINK, (_, { payload }) => !!payload.currentSceneFileSlider),
    on(UI.GET_OPEN_LINK_CLEAR_CURRENT_SCENE_STATE, () => false),
  ),
  prepareToExport,
  pullToRefreshToastVisibility,
  selectModeVisible,
  shareActionSheetVisible: flag(
    [UI.GET_LINK_PRESSED, UI.GET_OPEN_LINK_DONE],
    [UI.GET_LINK_CLOSED, UI.EXPORT_FILE_CLOSED],
  ),
  usbCopySelectAll: flag([USB.ALL_FILES_SELECTED], [USB.FILE_SELECTED, USB.PULL_USB_FILES, USB.ALL_FILES_DESELECTED]),
});
