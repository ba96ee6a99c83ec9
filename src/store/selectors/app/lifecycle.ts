import { path } from '../path';

export const getCurrentAppState = path('appState');
export const getAppLaunchSource = path('appLaunchSource');
export const getAppLaunched = path('appLaunched');
export const getIsHydrateComplete = path('isHydrateComplete');
