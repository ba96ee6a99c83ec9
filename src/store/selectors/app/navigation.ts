import { path } from '../path';

export const getCurrentSceneId = path('nav', 'scene');
export const getIsPasscodeVisible = path('nav', 'isPasscodeVisible');
export const getPasswordPdfOverlay = path('nav', 'passwordPdfOverlay');
export const getFileSliderTargetScene = path('nav', 'fileSliderTargetScene');
export const getPrevHistoryPathScene = path('nav', 'prevHistoryPathScene');
export const getPrevImagePickerScene = path('nav', 'prevImagePickerScene');
export const getIsDrawerOpen = path('nav', 'isDrawerOpen');
export const getBackButtonExitedApp = path('backButtonExitedApp');
export const getBackButtonRecentScene = path('backButtonRecentScene');
