/*
 * Builds the actions for the app's life cycle, refreshes and the change of box.
 */
import type { AppState } from '../state/app';
import type { DeviceRecord } from '../state/session';
import { SETTINGS } from '../types/session';
import { action } from './action';

export const settingsActions = {
  onAppLaunched: () => action(SETTINGS.APP_LAUNCHED),
  onAppStateChange: (state: AppState) => action(SETTINGS.APP_STATE_CHANGED, state),
  onBackButtonExitApp: (exited: boolean) => action(SETTINGS.BACK_BUTTON_EXIT_APP, exited),
  onRefreshRequested: (payload?: unknown) => action(SETTINGS.REFRESH_REQUESTED, payload),
  // The device ID alone is enough to switch. The flag shares the payload with the device, and is
  // undefined when left out.
  switchDevice: (device: Pick<DeviceRecord, 'deviceId'>, navToSettings?: boolean) =>
    action(SETTINGS.DEVICE_SWITCHED, { device, navToSettings }),
};
