/*
 * Checks how MIME types map to kinds, when consent counts, and which attributes the selectors
 * gather for analytics. The selector tests share one state with a single, sparsely filled box, so
 * that gaps in the record show up in the results.
 */
import { expect, test } from 'vitest';
import { typeFromMimeType, typeFromMimeTypeAnalytics } from '../mediaKinds';
import { getAppLaunchSelector, getHasConsent, getOfflineDeviceSelectorUlo, getSwitchNasSelector } from '../selectors';
import { initialState, type RootState } from '../state';
import type { DeviceRecord } from '../state/box/devices';

// The two mappings differ on purpose in the rows here: a device directory is a folder to the app
// only, and a PDF is a document to analytics only.
test.each([
  ['image/heic', 'image', 'image'],
  ['video/mp4', 'video', 'video'],
  ['audio/mpeg', 'audio', 'audio'],
  ['application/x.hv.dir', 'folder', 'folder'],
  ['application/x.hv.devicedir', 'folder', undefined],
  ['application/pdf', undefined, 'document'],
  ['application/zip', undefined, undefined],
  [undefined, undefined, undefined],
])('%s is %s to the app and %s to analytics', (mimeType, kind, analyticsKind) => {
  expect([typeFromMimeType(mimeType), typeFromMimeTypeAnalytics(mimeType)]).toEqual([kind, analyticsKind]);
});

/**
 * The cast lets the record leave out fields such as the firmware, which the last test relies on.
 */
const box = { deviceId: 'b', type: 'zephplus2', ownerAccess: true, wifi: { rssi: -61 } } as DeviceRecord;
const state: RootState = {
  ...initialState,
  session: { ...initialState.session, devices: [box], currentDeviceID: 'b' },
  settings: { ...initialState.settings, useCellData: true, pip: { ...initialState.settings.pip, accepted: true } },
  connectionInfo: { ...initialState.connectionInfo, connectionType: 'wifi' },
};

test('a restored yes does not count before the start is complete', () => {
  // Both states hold the same accepted answer and differ only in `isHydrateComplete`.
  expect([getHasConsent(state), getHasConsent({ ...state, isHydrateComplete: true })]).toEqual([false, true]);
});

test('the attributes of the phone and the box say what is not known', () => {
  const connection = { Device: 'zephplus2', 'Connection Type': '', 'Network Type': 'wifi' };
  expect(getAppLaunchSelector(state)).toEqual({
    ...connection,
    'Auto-Backup': 'OFF',
    'Cellular Data for AutoBackup': 'ON',
    'Location Services': 'OFF',
    'Number of Devices': '1',
    Source: 'Direct',
    'User Type': 'Owner',
  });
  expect(getSwitchNasSelector(state)).toEqual({
    ...connection,
    'Number of Devices': '1',
    'Number of network share folders': '0',
  });
  // Firmware, frequency and signal level are not in the record and come out as 'n/a', while the
  // known RSSI stays a number, unlike the counts above, which are strings.
  expect(getOfflineDeviceSelectorUlo(state)).toEqual({
    ...connection,
    'Cloud Connected': 'no',
    Firmware: 'n/a',
    Frequency: 'n/a',
    RSSI: -61,
    'Signal Level': 'n/a',
  });
});
