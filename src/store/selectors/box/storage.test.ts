/*
 * Checks how byte counts turn into the texts on the storage pages: sizes with a unit, the used
 * share in percent, and what one box or two drives hold. The first two tables hand plain numbers
 * to functions; the last two put one current box into a whole state and read it through selectors,
 * so they cover the way from the device record to the text.
 */
import { expect, test } from 'vitest';
import { initialState, type RootState } from '../../state';
import type { DeviceRecord } from '../../state/box/devices';
import * as select from './storage';

const GB = 1e9;
const TB = 1e12;

/**
 * The same id goes into `currentDeviceID` and the list, so the record is the current box. The cast
 * lets a row leave out required fields.
 */
const withBox = (box: Partial<DeviceRecord>): RootState => ({
  ...initialState,
  session: { ...initialState.session, currentDeviceID: 'b', devices: [{ deviceId: 'b', ...box } as DeviceRecord] },
});

// 999.7 GB without decimals would read "1000 GB". The loop compares the rounded number with the
// step, so it divides once more and 0.9997 TB becomes "1 TB".
test.each<[what: string, bytes: number, decimals: number, expected: string]>([
  ['bytes have no fraction', 999, 2, '999 B'],
  ['the unit is the largest that fits', 1_500_000, 2, '1.50 MB'],
  ['a number that is rounded up to a thousand takes the next unit', 999.7 * GB, 0, '1 TB'],
])('size: %s', (_, bytes, decimals, expected) => {
  expect(select.getSizeText(bytes, decimals)).toBe(expected);
});

// 500 of 1,000,000 is 0.05 percent, which is raised to "0.1". A missing or zero value gives a bare
// "0" before anything is divided.
test.each<[capacity: number | undefined, used: number | undefined, expected: string]>([
  [1_000_000, 500, '0.1'],
  [1_000_000, 0, '0'],
  [1_000_000, undefined, '0'],
  [0, 5, '0'],
  [undefined, 5, '0'],
  [200, 25, '12.5'],
  [200, 200, '100.0'],
])('of %s bytes %s are %s percent', (capacity, used, expected) => {
  expect(select.getPercentage(capacity, used)).toBe(expected);
});

// A use of 0 counts as not known, so the free space stays empty instead of showing the full 4 TB.
test.each<[what: string, state: RootState, capacity: string, available: string]>([
  ['no box', initialState, '', ''],
  ['a box that has not told', withBox({}), '', ''],
  ['a box that has told only its size', withBox({ storage: { capacity: 4 * TB } }), '4 TB', ''],
  ['a box that has not reckoned its use yet', withBox({ storage: { capacity: 4 * TB, used: 0 } }), '4 TB', ''],
  ['a box in use', withBox({ storage: { capacity: 4 * TB, used: 1.5 * TB } }), '4 TB', '2.50 TB'],
])('the space of %s', (_, state, capacity, available) => {
  expect([select.getDeviceCapacity(state), select.getDeviceAvailableStorage(state)]).toEqual([capacity, available]);
});

// Only "span" is halved: 500 GB gives 250 GB each and 500 GB together, while "single" keeps 500 GB
// and doubles to "1 TB". For 3.7 TB the rounding to 4 comes first, hence 8 and not 7.
test.each<[mode: 'single' | 'span' | 'mirror', bytes: number | undefined, mirrored: string, joined: string]>([
  ['mirror', 4 * TB, '4 TB', '8 TB'],
  ['mirror', 3.7 * TB, '4 TB', '8 TB'],
  ['span', 8 * TB, '4 TB', '8 TB'],
  ['single', 500 * GB, '500 GB', '1 TB'],
  ['span', 500 * GB, '250 GB', '500 GB'],
  ['mirror', undefined, '', ''],
])('two drives in mode "%s" with %s bytes', (mode, bytes, capacity, doubleCapacity) => {
  const state = withBox({ disk: { mode }, storage: { capacity: bytes } });
  expect(select.getRAIDandJBODSpecificSize(state)).toEqual({ capacity, doubleCapacity });
});
