import type { SceneKey } from '@/config/sceneKeys';

/** What workflows and screens remember of the way through the app; the scene on show is asked of the router. */
export interface NavState {
  /** The scene that the navigation workflows route to next. */
  readonly scene: SceneKey | null;
  readonly fileSliderTargetScene: SceneKey | null;
  readonly isDrawerOpen: boolean | null;
  readonly isPasscodeVisible: boolean;
  readonly passwordPdfOverlay: boolean | null;
  readonly prevHistoryPathScene: SceneKey | null;
  readonly prevImagePickerScene: SceneKey | null;
}

export const nav: NavState = {
  scene: null,
  fileSliderTargetScene: null,
  isDrawerOpen: null,
  isPasscodeVisible: false,
  passwordPdfOverlay: null,
  prevHistoryPathScene: null,
  prevImagePickerScene: null,
};

export const backButtonExitedApp: boolean | null = null;
export const backButtonRecentScene: SceneKey | null = null;
