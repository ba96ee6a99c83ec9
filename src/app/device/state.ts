import { on, reducer } from '@/store/reducer';
import { type PowerChange, deviceReboot as running } from '@/store/state/box/devices';
import { SETTINGS } from '@/store/types/app/settings';

/** How far a restart or a shut-down of the box has come. */
export const deviceReboot = reducer(
  running,
  on(SETTINGS.DEVICE_IS_REBOOTING, (state, { payload, meta }) =>
    payload
      ? { ...state, rebootInProgress: true, userIdStartedReboot: meta?.userId ?? false }
      : { ...state, rebootInProgress: false, userIdStartedReboot: false as const, rebootTimedOut: false },
  ),
  on(SETTINGS.DEVICE_REBOOT_DATE, (state, { payload }) => ({ ...state, rebootTimeStamp: payload })),
  on(SETTINGS.DEVICE_IS_SHUTTING_DOWN, (state, { payload }) => ({
    ...state,
    shuttingDown: payload,
    rebootTimeStamp: payload ? Date.now() : 0,
  })),
  on(SETTINGS.DEVICE_IS_REBOOTED, (state, { payload }) => ({ ...state, rebootDone: payload })),
  on(SETTINGS.DEVICE_REBOOTING_TIMED_OUT, (state, { payload }) => ({ ...state, rebootTimedOut: payload })),
);

/** What the box was last asked to do. */
export const updateDeviceStatus = reducer<PowerChange | false>(
  false,
  on(SETTINGS.UPDATE_DEVICE_STATUS, (_, { payload }) => payload),
);
