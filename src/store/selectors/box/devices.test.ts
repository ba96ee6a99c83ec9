import { describe, expect, test } from 'vitest';
import { initialState, type RootState } from '../../state';
import type { DeviceRecord } from '../../state/box/devices';
import * as select from './devices';

const box = (more: Partial<DeviceRecord> = {}): DeviceRecord => ({
  deviceId: 'b',
  name: 'Attic',
  type: 'briskal2',
  attachedStatus: 'APPROVED',
  network: {},
  ...more,
});

const withDevices = (devices: readonly DeviceRecord[], currentDeviceID = 'b'): RootState => ({
  ...initialState,
  session: { ...initialState.session, devices, currentDeviceID },
});

test.each<[what: string, RootState]>([
  ['nobody is signed in', initialState],
  ['the list is missing', { ...initialState, session: undefined as never }],
  ['the box has left the list', withDevices([box({ deviceId: 'a' })])],
])('every question has an answer when %s', (_, state) => {
  const answers = Object.entries(select).map(([name, selector]) => [name, selector(state)]);
  expect(Object.fromEntries(answers)).toMatchObject({
    getCurrentDeviceObject: {},
    getCurrentDeviceObjectOrFalse: false,
    getSelectedDeviceName: '',
    getDeviceType: '',
    getIsLinuxDeviceType: false,
    getDeviceApiVersion: '',
    getDeviceFirmwareVersion: '',
    getSelectedDeviceFirmwareVersion: 'n/a',
    getDeviceOwnerAccess: false,
    getSelectedDeviceConnectionStatus: undefined,
    getSelectedDeviceConnectionStatusRaw: 'no',
    getSelectedDeviceAttachmentStatus: '',
    getSelectedDeviceProxyUrl: undefined,
    getCurrentDeviceWifiRssi: 'n/a',
  });
});

test.each<[type: string, firmware: string | undefined, apiVersion: string | undefined, expected: boolean]>([
  ['briskal2', '8.3.0', '2.13.0-1645', true],
  ['arven2', '8.10', '2.13.0-1645-rc', true],
  ['zephplus2', '9.1', '2.13.0-1', true],
  ['briskal2', '8.3.0', '2.13.0-1644', false],
  ['briskal2', '8.2.9', '2.13.0-1700', false],
  ['briskal2', '8', '2.13.0-1645', false],
  ['briskal2', '8.3.0', '2.13.0', false],
  ['briskal2', '9.1', '2.13.0-', false],
  ['briskal2', '9.1', '2.13.0-1645b', false],
  ['briskal2', '9.1', undefined, false],
  ['briskal2', 'v9.1', '2.13.0-1645', false],
  ['briskal2', undefined, '2.13.0-1645', false],
  ['arven', '9.1', '2.13.0-1645', false],
])('%s with firmware %s and API %s runs Linux: %s', (type, wiri, apiVersion, expected) => {
  expect(select.getIsLinuxDeviceType(withDevices([box({ type, apiVersion, firmware: { wiri } })]))).toBe(expected);
});

describe('the box of the moment', () => {
  const first = box({ cloudConnected: false, wifi: { rssi: 0, signalLevel: 0.4 } });
  const state = withDevices([box({ deviceId: 'a', attachedStatus: 'PENDING_APPROVAL' }), first, box()]);

  test('is the first of its id, and the stored record itself', () => {
    expect(select.getCurrentDeviceObject(state)).toBe(first);
    expect(select.getSelectedDeviceConnectionStatus(state)).toBe(false);
    expect([select.getCurrentDeviceWifiRssi(state), select.getCurrentDeviceWifiSignalLevel(state)]).toEqual([
      'n/a',
      0.4,
    ]);
  });

  test('gives screens nothing new when something else has changed', () => {
    const later = { ...state, language: 'de', session: { ...state.session, sessionId: 'x' } };
    expect(select.getApprovedDevices(state)).toEqual([first, box()]);
    expect(select.getApprovedDevices(later)).toBe(select.getApprovedDevices(state));
    const gone = { ...later, session: { ...later.session, currentDeviceID: '' } };
    expect(select.getCurrentDeviceObject({ ...gone })).toBe(select.getCurrentDeviceObject(initialState));
  });
});
