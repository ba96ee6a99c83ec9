import { createSelector } from 'reselect';
import { DRIVE_MODE } from '@/config/constants';
import type { RootState } from '../../state';
import { getCurrentDeviceObject, getCurrentDeviceObjectOrFalse } from './devices';

const UNITS = ['B', 'kB', 'MB', 'GB', 'TB', 'PB'];

/** `getSizeText(1_500_000, 2)` is "1.50 MB". */
export function getSizeText(bytes: number, decimals: number, step = 1000): string {
  // Some servers write large numbers as texts.
  let size = Number(bytes);
  let unit = 0;
  while (Number(size.toFixed(decimals)) >= step && unit < UNITS.length - 1) {
    size /= step;
    unit += 1;
  }
  return `${size.toFixed(unit ? decimals : 0)} ${UNITS[unit]}`;
}

/** The used share in percent. Whatever is used at all shows. */
export function getPercentage(capacity?: number, used?: number): string {
  if (!used || !capacity) return '0';
  const share = (used / capacity) * 100;
  return share < 0.1 ? '0.1' : share.toFixed(1);
}

/** Of the current box; unset until it has told. */
export const getCurrentStorage = (state: RootState) => getCurrentDeviceObject(state).storage;

export function getDeviceCapacity(state: RootState): string {
  const { capacity } = getCurrentStorage(state) ?? {};
  return capacity ? getSizeText(capacity, 0) : '';
}

export function getDeviceAvailableStorage(state: RootState): string {
  const { capacity, used } = getCurrentStorage(state) ?? {};
  return capacity && used ? getSizeText(capacity - used, 2) : '';
}

export function getDeviceDiskMode(state: RootState) {
  const device = getCurrentDeviceObjectOrFalse(state);
  return device ? device.disk?.mode : '';
}

/**
 * What two drives hold when each mirrors the other, and what they hold together. Both come from the capacity as it is shown:
 * of 3.7 TB, which reads "4 TB", the double would read "7 TB".
 */
export const getRAIDandJBODSpecificSize = createSelector([getDeviceCapacity, getDeviceDiskMode], (shown, mode) => {
  if (!shown) return { capacity: '', doubleCapacity: '' };
  const [size, unit = ''] = shown.split(' ');
  const capacity = Number(size) * 1000 ** UNITS.indexOf(unit);
  const mirrored = mode === DRIVE_MODE.span ? capacity / 2 : capacity;
  return { capacity: getSizeText(mirrored, 0), doubleCapacity: getSizeText(2 * mirrored, 0) };
});
