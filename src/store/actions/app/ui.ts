/*
 * Builds the actions for what a person does on screen with files, folders and links, and for the
 * dialogs and toasts that go with it. Creators with several arguments mostly gather them into one
 * payload object, so the order of the arguments matters to callers but not to handlers. The links
 * that were deleted and the list behind an item travel in `meta` instead. Optional fields inside
 * such an object remain as keys with the value undefined.
 */
import type { SceneKey } from '@/config/sceneKeys';
import type { DeviceSwitchPhase, RefreshToast } from '../../state/app/ui';
import type { FileRecord } from '../../state/content/records';
import { UI } from '../../types/app/ui';
import { action } from '../action';

/** A link that streams a video, or the copy of a file on the phone. */
type OpenedFile =
  { readonly uri: string } | { readonly url: string; readonly mimeType?: string; readonly in3rdPartyApp?: boolean };

interface LinkedItems {
  /** The album they are in. */
  readonly fileGroupId?: string;
  /** The page of the link has the theme of the season. */
  readonly appTheme?: boolean;
}

/**
 * Options that are spread into the payload of `onOpenLinkPressed`, where they lie beside the id
 * and not under a key of their own.
 */
interface WayToOpen {
  readonly selectedFile?: Partial<FileRecord>;
  readonly in3rdPartyApp?: boolean;
  readonly isSendCopy?: boolean;
  readonly isGroupFile?: boolean;
}

/** The name is there when the link belonged to a single file. */
interface DeletedLinks {
  /**
   * May also be false, which lets a caller write `isSingle && name`.
   */
  readonly name?: string | false;
  readonly ids: readonly string[];
}

export const ui = {
  // Without a scene the record carries no payload.
  onBackButtonPressed: (scene?: SceneKey) => action(UI.ANDROID_BACK_BUTTON, scene),
  onCancelExport: () => action(UI.CANCEL_EXPORT_FILE),
  onClearSelectedDetail: () => action(UI.CLEAR_SELECTED_FILES_STATE),
  onCreateFolderCancelled: () => action(UI.CREATE_FOLDER_CANCELLED),
  onCreateSharedFolderCancelled: () => action(UI.CREATE_SHARED_FOLDER_CANCELLED),
  onCreateFolderSelected: () => action(UI.CREATE_FOLDER_SELECTED),
  onCreateSharedFolderSelected: () => action(UI.CREATE_SHARED_FOLDER_SELECTED),
  onDeleteModalIsVisible: (isVisible: boolean) => action(UI.DELETE_MODAL_VISIBLE, isVisible),
  // `id` may be one id or a list, and it is passed on as given, so handlers must cope with both.
  onDeleteShareLink: (id: string | readonly string[], folderId?: string, name?: string, fileGroupId?: string) =>
    action(UI.DELETE_SHARE_LINK, { id, folderId, name, fileGroupId }),
  // The name becomes the payload and the ids become `meta`. For { ids: ["1", "2"] } there is no
  // `payload` key at all, while a name of false is kept as the payload.
  onDeleteShareLinkMedia: ({ name, ids }: DeletedLinks) => action(UI.DELETE_SHARE_LINK_MEDIA, name, ids),
  // Laid out like `onDeleteShareLinkMedia`, but takes its two values by position instead of in one
  // object.
  onDeleteShareLinkFinished: (name: DeletedLinks['name'], ids: DeletedLinks['ids']) =>
    action(UI.DELETE_SHARE_LINK_FINISHED, name, ids),
  onDeviceSwitched: (phase: DeviceSwitchPhase) => action(UI.DEVICE_SWITCHED, phase),
  onFullMobileStorage: () => action(UI.FULL_MOBILE_STORAGE),
  onGetLinkClosed: () => action(UI.GET_LINK_CLOSED),
  // The default of an empty object is needed because the fourth argument is taken apart at once.
  // It covers undefined only; null would throw. The payload has all five keys, so a call with just
  // "1" gives `selectedItems` "1" and four undefined fields.
  onGetLinkPressed: (
    selectedItems: string | readonly string[],
    folderId?: string,
    mimeType?: string,
    { fileGroupId, appTheme }: LinkedItems = {},
  ) => action(UI.GET_LINK_PRESSED, { selectedItems, folderId, mimeType, fileGroupId, appTheme }),
  onInviteUsersDialogVisible: (isVisible: boolean) => action(UI.INVITE_USERS_DIALOG_VISIBLE, isVisible),
  /** A link could not be made or deleted for all of its items. */
  onShareLinkErrored: () => action(UI.SHARE_LINK_ERRORED),
  // The payload holds a function, which JSON cannot carry. Do not keep this payload in a part of
  // the state that is written to storage.
  onShowSelectEmailOverflowSheet: (emails: readonly string[], callback: (email: string) => void) =>
    action(UI.SHOW_SELECT_EMAIL_OVERFLOW_SHEET, { emails, callback }),
  onLanguageSet: (lng: string, isoLang: string) => action(UI.LANGUAGE_SET, { lng, isoLang }),
  onLoginFailedReset: () => action(UI.LOGIN_FAILED_RESET),
  onCirrovaExtensionWasOpen: (wasOpen: boolean) => action(UI.CIRROVA_EXTENSION_WAS_OPENED, wasOpen),
  onNotificationComplete: (notificationKey: number) => action(UI.NOTIFICATION_COMPLETED, { notificationKey }),
  onOpenInSuccess: () => action(UI.EXPORT_FILE_CLOSED),
  onOpenLinkClearSceneState: () => action(UI.GET_OPEN_LINK_CLEAR_CURRENT_SCENE_STATE),
  // `way` is spread last, and its fields appear only when given: { isSendCopy: true } adds that
  // one key and no undefined ones for the rest.
  onOpenLinkPressed: (id: string, mimeType?: string, currentSceneFileSlider?: boolean, way: WayToOpen = {}) =>
    action(UI.GET_OPEN_LINK, { id, mimeType, currentSceneFileSlider, ...way }),
  // The file has either a `uri` or a `url`, so check which key is there before reading the other
  // fields.
  onOpenLinkRecieved: (file: OpenedFile) => action(UI.GET_OPEN_LINK_DONE, file),
  onOpenTimeout: () => action(UI.GET_OPEN_LINK_TIMEOUT),
  /** `files` is the list on show. */
  onOverflowPressed: (
    id: string,
    date: string,
    mimeType: string,
    item: Partial<FileRecord>,
    meta?: { readonly files: readonly FileRecord[] },
  ) => action(UI.OVERFLOW_PRESSED, { id, date, mimeType, item }, meta),
  onPasswordPdfOverlay: (isVisible: boolean) => action(UI.PASSWORD_PDF_OVERLAY, isVisible),
  onPullToRefreshToastClose: (toastLocation: RefreshToast) => action(UI.PULL_TO_REFRESH_TOAST_CLOSE, { toastLocation }),
  // The flag and the place travel together, so a handler can change one toast and leave the others
  // as they are. `onPullToRefreshToastClose` needs only the place.
  onPullToRefreshToastVisibility: (status: boolean, toastLocation: RefreshToast) =>
    action(UI.PULL_TO_REFRESH_TOAST_VISIBILITY, { status, toastLocation }),
  /** Turns the select mode over, whatever it is given. "threeDotsSelectMode" also selects the item whose menu was open. */
  onSelectButtonPressed: (payload?: boolean | 'threeDotsSelectMode') => action(UI.SELECT_BUTTON, payload),
  onShareButtonPressed: (payload?: unknown) => action(UI.SHARE_BUTTON, payload),
  // Without a message the payload is still an object, { message: undefined }, so reading
  // `payload.message` does not throw.
  onUnsupportedVideoOrAudio: (message?: string) => action(UI.UNSUPPORTED_VIDEO_OR_AUDIO, { message }),
  onPrintFileWith: (id: string, mimeType: string) => action(UI.PRINT_PHOTO_WITH, { id, mimeType }),
};
