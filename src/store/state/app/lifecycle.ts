/*
 * Gives the launch source and the app state their starting values: direct and active.
 */
import { APP_LAUNCH_SOURCE } from '@/config/constants';
import type { AppState } from '@/platform/app-state';

export type AppLaunchSource = (typeof APP_LAUNCH_SOURCE)[keyof typeof APP_LAUNCH_SOURCE];

export const appLaunchSource: AppLaunchSource = APP_LAUNCH_SOURCE.direct;
export const appState: AppState = 'active';
