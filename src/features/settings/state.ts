import { pip } from '@/features/diagnostics/state';
import { on, type Reducer, record, reducer } from '@/store/reducer';
import { settings as initial, type SettingsState } from '@/store/state/app/settings';
import { SETTINGS } from '@/store/types/app/settings';

type Reducers = { readonly [Name in keyof SettingsState]: Reducer<SettingsState[Name]> };

/** A setting that has no rules keeps the value that it has. */
const unchanging = Object.fromEntries(Object.entries(initial).map(([name, value]) => [name, reducer(value)]));

const wifi = reducer(
  initial.wifi,
  on(SETTINGS.CHECK_DEVICE_RSSI_LEVEL, (state) => ({ ...state, checkDeviceRssiTimestamp: Date.now() })),
);

export const settings = record<SettingsState>({ ...(unchanging as Reducers), pip, wifi });
