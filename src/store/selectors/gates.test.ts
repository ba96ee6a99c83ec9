/*
 * Checks the gates against a store that holds a single box. Each test loads the module anew for
 * its build, because the gates take in their switches while the module is evaluated.
 */
import { expect, test } from 'vitest';
import type { BuildConfig } from '@/config/build';
import { loadAs } from '@/config/loadAs';
import { initialState, type RootState } from '../state';
import type { DeviceRecord } from '../state/box/devices';

/**
 * The import is handed over as a function, so that it runs only when loadAs calls it; a static
 * import would evaluate the gates before the build is chosen.
 */
const load = (build: Partial<BuildConfig> = {}) => loadAs({ build }, () => import('./gates'));

const stateWith = (device: Pick<DeviceRecord, 'firmware' | 'apiVersion'>): RootState => ({
  ...initialState,
  session: {
    ...initialState.session,
    currentDeviceID: 'box',
    devices: [{ deviceId: 'box', ...device } as DeviceRecord],
  },
});

test('a gate asks the box of this moment, and needs the switch of its feature', async () => {
  const old = stateWith({ firmware: { wiri: '5.1.0' } });
  const recent = stateWith({ firmware: { wiri: '5.1.0' }, apiVersion: '2.9.0-1' });

  const gates = await load({ FEATURE_FLAGS: { IS_TAGGING_ENABLED: false } });
  expect([old, recent].map(gates.areAlbumsAvailable)).toEqual([true, true]);
  // Both boxes tell firmware 5.1.0, so the API version 2.9.0-1 alone makes the difference.
  expect([old, recent].map(gates.isDescriptionsAvailable)).toEqual([false, true]);
  expect([old, recent].map(gates.isTaggingAvailable)).toEqual([false, false]);
  expect(gates.areAlbumsAvailable(initialState)).toBe(false);
});

test('the PVO edition has descriptions, but no comments and reactions', async () => {
  const { isDescriptionsAvailable, isInteractionsAvailable } = await load({ PROJECT_TYPE: 'pvo' });
  const state = stateWith({ apiVersion: '2.13.0-1645' });
  // Both gates share one threshold, so only their switches can set the results apart.
  expect([isDescriptionsAvailable(state), isInteractionsAvailable(state)]).toEqual([true, false]);
});

test('two gates can be asked for the firmware of another box', async () => {
  const { isFirmwareVersionNeedsUpgrade, isFixedSizeThumbnailsAvailable } = await load();
  const state = stateWith({ firmware: { wiri: '4.4.0' } });
  expect(isFixedSizeThumbnailsAvailable(state)).toBe(false);
  // The given 4.5.0 takes the place of the stored 4.4.0.
  expect(isFixedSizeThumbnailsAvailable(state, '4.5.0')).toBe(true);
  expect(isFirmwareVersionNeedsUpgrade(state)).toBe(true);
  expect(isFirmwareVersionNeedsUpgrade(state, { firmware: '5.1.0' })).toBe(false);
});
