/*
 * Builds the actions that ask for a move to another screen or for the overlay of the action sheet.
 * They only name the goal.
 */
import type { SceneKey } from '@/config/sceneKeys';
import { NAV } from '../../types/app/navigation';
import { USB } from '../../types/box/usb';
import { action } from '../action';

export const nav = {
  onCloseActionSheetOverlay: () => action(NAV.ACTION_SHEET_OVERLAY_CLOSE),
  onGoToScene: (scene: SceneKey) => action(NAV.GO_TO_SCENE, scene),
  onSetHistoryPathPrevScene: (currentScene: SceneKey | null) =>
    action(NAV.SET_HISTORY_PATH_PREV_SCENE, { currentScene }),
  onShowActionSheetOverlay: () => action(NAV.ACTION_SHEET_OVERLAY_SHOW),
  toDeepLink: (deepLink: string) => action(NAV.TO_DEEP_LINK, { deepLink }),
  toDeepLinkToApps: () => action(NAV.TO_DEEP_LINK_TO_APPS),
  toGetDesktopApp: () => action(NAV.TO_GET_DESKTOP_APP),
  // The device id goes into `meta`, not the payload. A null id is kept there, an undefined one
  // leaves `meta` out.
  toOutOfSpace: (isUploadToAnotherDevice?: boolean, deviceId?: string | null) =>
    action(NAV.TO_OUT_OF_SPACE, isUploadToAnotherDevice, deviceId),
  toUSB: () => action(USB.OPENED),
};
